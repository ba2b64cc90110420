using Oathfield.Engine.Widgets;

namespace Oathfield.Engine;

/// <summary>A text on a canvas. It never catches the pointer.</summary>
public sealed class UiText : UiElement
{
    [System.Diagnostics.CodeAnalysis.AllowNull]
    public string Text { get; set => field = value ?? ""; } = "";

    public Color Color { get; set; } = Color.White;

    public Typeface Font { get; set; }

    /// <summary>In units.</summary>
    public float FontSize { get; set; } = 16;

    public Align Alignment { get; set; } = Align.Left;

    public TextEdge Edge { get; set; }

    public bool WordWrap { get; set; }

    /// <summary>Colour tags are obeyed. Turn it off for whatever another player typed.</summary>
    public bool RichText { get; set; } = true;

    /// <summary>A text too long for its rectangle is set smaller; otherwise it runs over.</summary>
    public bool Shrink { get; set; } = true;

    /// <summary>The rectangle becomes as wide as the text.</summary>
    public bool FitsWidth { get; set; }

    /// <summary>The rectangle becomes as high as the text.</summary>
    public bool FitsHeight { get; set; }

    /// <summary>The units that the text needs, wrapped to its rectangle if it wraps.</summary>
    public Vector2 PreferredSize
    {
        get
        {
            float scale = Gui.Scale;
            return Stage.Get<GuiSystem>().Texts.Set(Text, StyleAt(scale), WordWrap ? Rect.Size.X * scale : 0).Size / scale;
        }
    }

    internal override void Show(in UiPass pass) => pass.List.Text(Text, pass.Box, StyleAt(MathF.Abs(pass.Place.Scale.Y)), pass.Tint);

    private TextStyle StyleAt(float scale) => new(Font, (int)MathF.Round(FontSize * scale), Color)
    {
        Align = Alignment,
        Edge = Edge,
        Wrap = WordWrap,
        Plain = !RichText,
        Shrink = Shrink,
    };
}
