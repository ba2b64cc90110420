namespace Oathfield.Engine;

/// <summary>How an immediate control looks: its ground and its text. Sizes are pixels unless said otherwise.</summary>
public sealed class GuiStyle
{
    private const float DefaultFontUnits = 16;

    public Typeface Font { get; set; }

    /// <summary>0 is the size of running text.</summary>
    public int FontSize { get; set; }

    public bool Bold { get; set; }

    public Align Alignment { get; set; } = Align.Center;

    public bool WordWrap { get; set; }

    /// <summary>When not 0, it replaces the width of the rectangle that the control is given.</summary>
    public float FixedWidth { get; set; }

    public float FixedHeight { get; set; }

    /// <summary>Room around the control in a layout group; for a slider's thumb, how far it is moved down.</summary>
    public float MarginTop { get; set; }

    /// <summary>Room between the control's edge and its text, at the sides and at the ends, in units.</summary>
    public Vector2 Padding { get; set; }

    public Color TextColor { get; set; } = Color.White;

    /// <summary>Colour tags are obeyed. Turn it off for whatever another player typed.</summary>
    public bool RichText { get; set; } = true;

    /// <summary>A text too long for its rectangle is set smaller.</summary>
    public bool Shrink { get; set; } = true;

    public TextEdge Edge { get; set; }

    public Sprite? Background { get; set; }

    public GuiStyle Copy() => new GuiStyle().CopyFrom(this);

    /// <summary>Becomes a copy of another style without making a new object.</summary>
    public GuiStyle CopyFrom(GuiStyle other)
    {
        Font = other.Font;
        FontSize = other.FontSize;
        Bold = other.Bold;
        Alignment = other.Alignment;
        WordWrap = other.WordWrap;
        FixedWidth = other.FixedWidth;
        FixedHeight = other.FixedHeight;
        MarginTop = other.MarginTop;
        Padding = other.Padding;
        TextColor = other.TextColor;
        RichText = other.RichText;
        Shrink = other.Shrink;
        Edge = other.Edge;
        Background = other.Background;
        return this;
    }

    internal TextStyle ToText()
    {
        int size = FontSize > 0 ? FontSize : (int)MathF.Round(DefaultFontUnits * Gui.Scale);
        return new TextStyle(Bold && Font == Typeface.Text ? Typeface.Strong : Font, size, TextColor)
        {
            Align = Alignment,
            Edge = Edge,
            Wrap = WordWrap,
            Plain = !RichText,
            Shrink = Shrink,
        };
    }

    internal Rect Fix(Rect box) => new(box.X, box.Y, FixedWidth > 0 ? FixedWidth : box.Width, FixedHeight > 0 ? FixedHeight : box.Height);
}
