/// <summary>The shadow drawn under a text.</summary>
public enum EnumTextShadow
{
    none = -1,
    simple = 0,
    around = 1,
    around_cross = 2,
}

/// <summary>The style of an immediate-mode text.</summary>
public class ClassTextParams
{
    public bool use;
    public EnumTextShadow shadow;
    /// <summary>The font size, relative to the screen.</summary>
    public float size;
    public Vector2 shadow_offset;
    /// <summary>The box that the text wraps in.</summary>
    public Vector2 max_size;
    public Color color_text = Color.White;
    public Color color_shadow = Color.Black;
    public GuiStyle gui_style = new();
    /// <summary>The size and the shadow's offset, scaled to the present screen.</summary>
    public float temp_size;
    public Vector2 temp_shadow_offset;
}

/// <summary>The drag state of a scroll list.</summary>
public class ClassUpdateScroll
{
    public Rect rect_without_scroll;
    public float move_delta;
    public float move_delta_temp;
    public bool can_press = true;
    public bool can_press_hor = true;
    public bool can_press_ver = true;
    public Vector2 start_touch;
}
