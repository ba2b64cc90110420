using Oathfield.Engine.Widgets;

/// <summary>Square cells in a row or a column, which shrink when the strip would grow too long.</summary>
public abstract class IconStrip : Widget
{
    /// <summary>A cell's side, and the longest strip, as fractions of the screen.</summary>
    public float slot_size;
    public float max_slot_size = 1;
    /// <summary>The margin in each cell, as a fraction of its side.</summary>
    public float slot_step = 0.1f;
    public int select_index;
    /// <summary>A cell was tapped.</summary>
    public bool select;

    public Vector2 temp_position;
    public float temp_slot_size;
    public float temp_slot_step;

    protected void Measure(int count, bool byWidth)
    {
        var (across, along) = byWidth ? (Screen.Width, Screen.Height) : (Screen.Height, Screen.Width);
        temp_position = LocalBox.Position;
        temp_slot_size = count > 0 ? MathF.Min(slot_size * across, max_slot_size * along / count) : slot_size * across;
        temp_slot_step = temp_slot_size * slot_step;
    }

    protected Rect Cell(int number, bool inRow)
    {
        var corner = temp_position + (inRow ? Vector2.UnitX : Vector2.UnitY) * temp_slot_size * number;
        return new Rect(corner, new Vector2(temp_slot_size)).Shrunk(temp_slot_step);
    }
}

/// <summary>One icon of a command strip.</summary>
public class ClassGiuInvListST
{
    public ResourcesTexture res_texture = new();
}

/// <summary>A strip of icons for commanding a squad.</summary>
public class gui_list_squad_type : IconStrip
{
    public EnumGuiAxis axis;
    public ResourcesTexture texture_select = WidgetLook.Selection;
    /// <summary>Drawn behind each icon, if set.</summary>
    public ResourcesTexture texture_back = new();
    public List<ClassGiuInvListST> element = [];

    public enum EnumGuiAxis
    {
        none = 0,
        x = 1,
        y = 2,
    }

    protected override void OnFrame() => Measure(element.Count, axis == EnumGuiAxis.y);

    protected override void Draw()
    {
        for (int i = 0; i < element.Count; i++)
        {
            var cell = Cell(i, axis == EnumGuiAxis.x);
            if (HiddenButton(cell))
            {
                (select, select_index) = (true, i);
            }

            Gui.DrawTexture(cell, texture_back.LoadAsync(), LookOf(cell, held: false));
            if (i == select_index)
            {
                Gui.DrawTexture(cell, texture_select.LoadAsync());
            }

            Gui.DrawTexture(texture_back.Has() ? cell.Shrunk(cell.Width / 7) : cell, element[i].res_texture.LoadAsync());
        }
    }
}

/// <summary>One cell of a strip of pictures.</summary>
public class ClassGiuInvList
{
    public Texture? texture;
    public string text_0 = "";
    public string text_1 = "";
}

/// <summary>A strip of pictures, each with two texts. Nothing is marked until the first tap.</summary>
public class gui_inv_list : IconStrip
{
    /// <summary>The letters' height, in fifths of a cell.</summary>
    public float font_size_0 = 1;
    public float font_size_1 = 1;
    public float shadow_size = 0.3f;
    public bool shadow;
    /// <summary>The mark lies behind the picture.</summary>
    public bool texture_select_back;
    public bool box = true;
    /// <summary>The cells' buttons are seen.</summary>
    public bool button_element = true;
    public EnumGuiAxis axis;
    public Texture? texture_select;
    public ResourcesTexture res_texture_select = WidgetLook.Selection;
    public List<ClassGiuInvList> element = [];
    public GuiStyle? gui_style_text_0 = WidgetLook.OverPicture(Align.TopLeft);
    public GuiStyle? gui_style_text_1 = WidgetLook.OverPicture(Align.BottomRight);
    public GuiSkin? skin;
    public ResourcesSkin res_skin = "skins/battle";

    public enum EnumGuiAxis
    {
        none = 0,
        x = 1,
        y = 2,
    }

    public void Reset()
    {
        element.Clear();
        (select, select_index) = (false, 0);
    }

    protected override void OnFrame() => Measure(element.Count, axis == EnumGuiAxis.y);

    protected override void Draw()
    {
        UseSkin(skin, res_skin);
        var cells = axis == EnumGuiAxis.x ? new Vector2(element.Count, 1) : new Vector2(1, element.Count);
        if (box && element.Count > 0)
        {
            Gui.Box(new Rect(temp_position, cells * temp_slot_size).Shrunk(-temp_slot_step));
        }

        for (int i = 0; i < element.Count; i++)
        {
            DrawCell(i, Cell(i, axis == EnumGuiAxis.x));
        }
    }

    private void DrawCell(int number, Rect cell)
    {
        if (button_element ? Gui.Button(cell) : HiddenButton(cell))
        {
            (select, select_index) = (true, number);
        }

        var mark = select && number == select_index ? Picture(texture_select, res_texture_select) : null;
        Gui.DrawTexture(cell, texture_select_back ? mark : element[number].texture);
        Gui.DrawTexture(cell, texture_select_back ? element[number].texture : mark);
        DrawLabel(cell, element[number].text_0, gui_style_text_0, font_size_0);
        DrawLabel(cell, element[number].text_1, gui_style_text_1, font_size_1);
    }

    private void DrawLabel(Rect cell, string text, GuiStyle? own, float size)
    {
        var style = Sized(own, temp_slot_size * size / 5);
        if (shadow)
        {
            DrawText(cell.Shifted(new Vector2(shadow_size * FineUnit)), text, style, Color.Black);
        }

        DrawText(cell, text, style, Color.White);
    }
}

/// <summary>Texts in equal cells that share the widget's length between them.</summary>
public class gui_inventory_clamp : Widget
{
    public bool shadow;
    /// <summary>An entry was tapped; the owner lowers it.</summary>
    public bool selected;
    public int select_index;
    public int select_index_old;
    /// <summary>Letters are this many twentieths of a cell's width high, plus one.</summary>
    public float font_size = 1;
    public float shadow_size = 0.3f;
    /// <summary>A cell, in multiples of its share of the length.</summary>
    public Vector2 slot_size = Vector2.One;
    public Vector2 slot_step;
    public Vector2 text_offset_pos;
    /// <summary>
    /// When above 0, cells are this many pixels thick and letters <see cref="font_pixels"/> high, however many share the length.
    /// </summary>
    public float thickness;
    public float font_pixels;
    public EnumAxis axis;
    public EnumOrintation orintation;
    public Texture? texture_select;
    public ResourcesTexture res_texture_select = WidgetLook.Selection;
    public GuiStyle? gui_style_text = WidgetLook.Strong();
    public GuiSkin? gui_skin;
    public ResourcesSkin res_gui_skin = WidgetLook.ListSkin;
    public Color color_shadow;
    public List<ClassEement> element = [];

    public Vector2 position;
    public Vector2 size;
    public Vector2 current_slot_size;
    public Vector2 current_text_offset_pos;
    public float current_size_shadow;
    public float scale;

    // For a scene's author; no rule reads this.
    public Vector2 current_slot_step;

    private bool InRow => axis == EnumAxis.horizontal;

    protected override void OnFrame()
    {
        (scale, position, size) = (Third, LocalBox.Position, LocalBox.Size);
        current_size_shadow = shadow_size * FineUnit;
        current_slot_step = slot_step * scale / 10;
        current_slot_size = slot_size * (InRow ? size.X : size.Y) / Math.Max(1, element.Count);
        if (thickness > 0)
        {
            current_slot_size[InRow ? 1 : 0] = thickness;
        }

        current_text_offset_pos = current_slot_size * text_offset_pos;
    }

    protected override void Draw()
    {
        UseSkin(gui_skin, res_gui_skin);
        if (element.Count == 0)
        {
            return;
        }

        select_index = Math.Min(select_index, element.Count - 1);
        var step = current_slot_size * (InRow ? Vector2.UnitX : Vector2.UnitY);
        var corner = position + Functions.GetOrintation(orintation, current_slot_size + step * (element.Count - 1));
        for (int i = 0; i < element.Count; i++)
        {
            DrawEntry(i, new Rect(corner + step * i, current_slot_size));
        }
    }

    private void DrawEntry(int number, Rect cell)
    {
        var entry = element[number];
        if (Gui.Button(cell, null, Gui.Skin.Box))
        {
            (selected, select_index_old, select_index) = (true, select_index, number);
        }

        if (number == select_index)
        {
            DrawPicture(cell, Picture(texture_select, res_texture_select), entry.color);
        }

        var style = Sized(gui_style_text, thickness > 0 ? font_pixels : cell.Width / 20 * (font_size + 1));
        var line = cell.Shifted(current_text_offset_pos);
        if (shadow)
        {
            DrawText(line.Shifted(current_size_shadow, current_size_shadow), entry.text, style, color_shadow);
        }

        DrawText(line, entry.text, style, entry.color);
    }

    /// <summary>One entry; its colour tints its text and its mark.</summary>
    public class ClassEement
    {
        public string text = "";
        public Color color;
    }
}
