using Oathfield.Engine.Widgets;

/// <summary>A widget placed by fractions of the screen, with a caption. Each kind reads only the options that it has.</summary>
public abstract class FractionWidget : Widget
{
    /// <summary>The size counts in scale values instead of fractions of the screen.</summary>
    public bool proporce;
    public bool center;
    /// <summary>The anchor is <see cref="orintation"/>, whatever <see cref="center"/> says.</summary>
    public bool set_orintation;
    public EnumOrintation orintation;
    public Vector2 offset_position;
    public Vector2 pixel_position;
    public Vector2 pixel_size;
    public gui_scroll_window? scroll_window;

    public string text = "";
    /// <summary>The caption casts a shadow.</summary>
    public bool Shadow;
    /// <summary>Letters are this many hundredths of the scale value high, plus one.</summary>
    public float font_size;
    public float shadow_size = 0.3f;
    /// <summary>The caption's offset and its word-wrap box, as fractions of the size.</summary>
    public Vector2 font_position;
    public Vector2 text_max_size;
    public sc_gui_setting_font? font_setting;

    public Vector2 global_position;
    public Vector2 position;
    public Vector2 size;
    public Vector2 center_pos;
    public Vector2 font_pos;
    public Rect rect;

    /// <summary>The scale value of this frame.</summary>
    protected float Unit { get; private set; }

    protected virtual bool Scrolls => true;

    protected Vector2 ShadowOffset => new((font_setting.Alive() ? font_setting.shadow_size : shadow_size) * FineUnit);

    /// <summary>The scroll window around it has been dragged, so the touch is not a tap.</summary>
    protected bool ScrollCancels => scroll_window.Alive() && !scroll_window.update_scroll.can_press;

    /// <summary>The part of a rectangle that its scroll window lets be seen.</summary>
    protected Rect Seen(Rect box) => scroll_window.Alive() && scroll_window.clip ? box.Within(scroll_window.rect) : box;

    /// <summary>The scale value by an axis: the screen's width or height over a divisor, else the usual third.</summary>
    public static float UnitOf(EnumGuiAxis axis, float divisor = 1) => axis switch
    {
        EnumGuiAxis.x => Screen.Width / divisor,
        EnumGuiAxis.y => Screen.Height / divisor,
        _ => Third,
    };

    protected static int UnitOf(bool byWidth, bool byHeight) => byWidth ? 2 * Screen.Width / 3 : byHeight ? 2 * Screen.Height / 3 : Third;

    /// <summary>What sizes count in, and the offsets of labels and boxes.</summary>
    protected Vector2 Measure(float unit) => proporce ? new Vector2(unit) : Screen.Size;

    protected void Place(float unit, Vector2 offset = default) => Place(unit, offset, LocalScale * Measure(unit) + pixel_size);

    protected void Place(float unit, Vector2 offset, Vector2 pixels)
    {
        if (Scrolls && scroll_window.Alive())
        {
            global_position = scroll_window.global_position;
        }

        Unit = unit;
        position = LocalPosition * Screen.Size + offset + pixel_position - global_position;
        size = pixels;
        center_pos = set_orintation ? Functions.GetOrintation(orintation, size) : center ? -size / 2 : Vector2.Zero;
        rect = new Rect(position + center_pos, size);
        font_pos = size * font_position;
    }

    protected void ClipToWindow()
    {
        if (scroll_window.Alive() && scroll_window.clip)
        {
            Gui.Clip(scroll_window.rect);
        }
    }

    /// <summary>The style of this pass: the shared font settings' or the widget's own, sized and given its wrap box.</summary>
    protected GuiStyle? CaptionStyle(GuiStyle? own)
    {
        bool shared = font_setting.Alive();
        var style = Sized(shared ? font_setting!.gui_style : own, ((shared ? font_setting!.font_size : font_size) + 1) * (Unit / 100));
        if (style is { WordWrap: true })
        {
            (style.FixedWidth, style.FixedHeight) = (size.X * text_max_size.X, size.Y * text_max_size.Y);
        }

        return style;
    }

    protected void DrawCaption(GuiStyle? own, float alpha = 1) => DrawCaption(own, text, text, Color.Black.WithAlpha(alpha), alpha);

    protected void DrawCaption(GuiStyle? own, string caption, string shadowCaption, Color shadowColor, float alpha)
    {
        if (!Gui.IsDrawing)
        {
            return;
        }

        var (style, box) = (CaptionStyle(own), rect.Shifted(font_pos));
        if (Shadow)
        {
            DrawText(box.Shifted(ShadowOffset), shadowCaption, style, shadowColor);
        }

        DrawText(box, caption, style, Color.White.WithAlpha(alpha));
    }
}

/// <summary>A widget placed by fractions of the screen that tells its scale value as <see cref="scale"/>.</summary>
public abstract class PlacedWidget : FractionWidget
{
    public float scale => Unit;
}
