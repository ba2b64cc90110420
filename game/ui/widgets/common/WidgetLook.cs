using Oathfield.Art.Skinning;

/// <summary>What widgets look like until a layout says otherwise.</summary>
public static class WidgetLook
{
    public const string ListSkin = "skins/list";
    public const string GridSkin = "skins/grid";
    public const string Selection = "skin/selection";
    public const string Filling = "skin/filling";
    public const string Frame = "skin/frame";

    public static readonly Color Hover = Palette.Gold.WithAlpha(0.16f);

    public static Texture? Picture(string path) => Resources.Load<Texture>(path);

    /// <summary>Cream letters for wood and dark rows. Texts at an edge keep a little away from it.</summary>
    public static GuiStyle Text(Align align = Align.Center, bool wrap = false) => new()
    {
        TextColor = Palette.Cream,
        Alignment = align,
        WordWrap = wrap,
        Edge = TextEdge.Shadow,
        Padding = new Vector2(10, align is Align.Left or Align.Center or Align.Right ? 0 : 4),
    };

    public static GuiStyle Strong(Align align = Align.Center)
    {
        var style = Text(align);
        style.Font = Typeface.Strong;
        return style;
    }

    /// <summary>Rimmed letters for whatever lies over a picture or the battlefield.</summary>
    public static GuiStyle OverPicture(Align align = Align.Center) => new()
    {
        Font = Typeface.Strong,
        TextColor = Palette.Cream,
        Alignment = align,
        Edge = TextEdge.Outline,
        Padding = align == Align.Center ? Vector2.Zero : new Vector2(7, 4),
    };

    /// <summary>Ink for a field that is typed into.</summary>
    public static GuiStyle Typed() =>
        new() { TextColor = Palette.Ink, Alignment = Align.Left, Padding = new Vector2(10, 0), RichText = false };

    /// <summary>A text record whose letters are a percentage of the screen high.</summary>
    public static ClassTextParams Params(GuiStyle style, float size = 1.6f) =>
        new() { gui_style = style, size = size, shadow = EnumTextShadow.none };
}

/// <summary>Font settings that several widgets share in place of their own.</summary>
public class sc_gui_setting_font : Component
{
    public float font_size = 1;
    public float shadow_size = 0.5f;
    public ClassTextParams text_params = WidgetLook.Params(WidgetLook.Text());
    public GuiStyle gui_style = WidgetLook.Text();
}
