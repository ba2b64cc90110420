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
    public bool can_press_ver = true;
    public Vector2 start_touch;

    // No rule reads this.
    public bool can_press_hor = true;
}

/// <summary>Binds a row of a text table to the one widget that is set.</summary>
public class ClassGuiLabel
{
    public gui_label? label;
    public gui_button2? button;
    public gui_new_label? new_label;
    public gui_new_button? new_button;
    public gui_tumbler? tumbler;
    public EnumLanguageType language_type;
    public int language_index;
    /// <summary>The sub-table, for the kinds that have several.</summary>
    public int language_type_index;
}

/// <summary>A group of buttons.</summary>
public class ClassButton2
{
    public gui_button2[] button = [];
}

/// <summary>An item and the list element that shows it.</summary>
public class ClassInventorySlot
{
    public ClassInventoryItem item = new();
    public ui_inventory_item? slot;
}

/// <summary>An item and the plain list element that shows it.</summary>
public class ClassInventorySlotSimple
{
    public ClassInventoryItem item = new();
    public ui_inventory_item_simple? slot;
}
