using Oathfield.Engine.Widgets;

/// <summary>A row of a list of records.</summary>
public class ClassGUIList
{
    public string name = "";
    /// <summary>The owner's key for the row.</summary>
    public int index;
    public Color _color;
    public Texture? icon;
}

/// <summary>A row with a bar that runs from -100 to <see cref="bar_count_0"/>.</summary>
public class ClassGUIListBar
{
    public string name = "";
    public Color _color;
    public Texture? icon;
    public int bar_count_0;
    /// <summary>The value shown.</summary>
    public int bar_count_1;
}

/// <summary>Rows of equal cells in one or more columns.</summary>
public abstract class RowList : ReportingList
{
    /// <summary>The columns, and the rows as last worked out.</summary>
    public Vector2 scale;
    public Vector2 slot_size = new(0.1f);
    public Vector2 pixel_slot_size;
    /// <summary>The tint of the chosen row's button.</summary>
    public Color select_color = Color.White;
    /// <summary>Off for a list that is only read.</summary>
    public bool marks_choice = true;

    protected abstract int Count { get; }

    protected virtual float RowGap => 0;

    /// <summary>What the content has beyond its cells.</summary>
    protected virtual Vector2 ExtraContent => Vector2.Zero;

    protected abstract void DrawBackground();

    protected abstract void DrawRow(int row, Rect cell);

    protected bool PressRow(int row, Rect cell) => marks_choice && row == select_num ? Press(cell, select_color, true) : Press(cell);

    /// <summary>A picture in a square at the row's left end; gives the rest of the row.</summary>
    protected static Rect DrawIcon(Rect cell, Texture? icon)
    {
        Gui.DrawTexture((cell with { Width = cell.Height }).Shrunk(cell.Height / 8), icon);
        return icon is null ? cell : cell with { X = cell.X + cell.Height, Width = cell.Width - cell.Height };
    }

    protected void MarkIfChosen(int row, Rect cell)
    {
        if (marks_choice && row == select_num)
        {
            Gui.DrawTexture(cell, SelectionPicture);
        }
    }

    protected override void Draw()
    {
        Frame();
        DrawBackground();
        var size = slot_size * Screen.Size + pixel_slot_size;
        var (pitch, columns) = (size + new Vector2(0, RowGap), Columns(scale));
        scale.Y = Count / (float)columns;
        PullBack(Count);
        BeginView(pitch * new Vector2(columns, scale.Y) + ExtraContent);
        foreach (var (row, cell) in Cells(pitch, columns, scale.Y))
        {
            if (row < Count)
            {
                DrawRow(row, new Rect(cell.Position, size));
            }
        }

        Gui.EndScrollView();
    }
}

/// <summary>Rows of text, each with a colour if wanted.</summary>
public class gui_list : RowList
{
    public bool draw_texture = true;
    /// <summary>Without a picture for it, the chosen row is marked with a box.</summary>
    public bool box_select = true;
    public List<string> names = [];
    /// <summary>May be shorter than the names.</summary>
    public List<Color> colors = [];
    public List<Texture?> icons = [];
    /// <summary>A row was tapped; the owner lowers it.</summary>
    public bool selected;

    protected override int Count => names.Count;

    public void Reset()
    {
        (names, colors, icons) = ([], [], []);
        Rewind();
    }

    protected override void DrawBackground()
    {
        if (draw_texture)
        {
            DrawBackground(Background, orBox: true);
        }
    }

    protected override void DrawRow(int row, Rect cell)
    {
        bool tapped = PressRow(row, cell);

        // The skin's boxes are opaque, so this mark goes under the text.
        if (row == select_num && box_select && SelectionPicture is null)
        {
            Gui.Box(cell);
        }

        var line = DrawIcon(cell, row < icons.Count ? icons[row] : null);
        DrawShadowed(line, names[row], row < colors.Count ? RowStyle(colors[row]) : RowStyle());
        MarkIfChosen(row, cell);
        if (!tapped)
        {
            return;
        }

        selected = true;
        Choose(row);
    }
}

/// <summary>Rows with an icon and three texts, which their styles' alignments place.</summary>
public class gui_list2 : RowList
{
    public bool draw_texture = true;
    /// <summary>The second and the third text against the first.</summary>
    public float font_size2 = 1;
    public float font_size3 = 1;
    public GuiStyle? gui_style_text_0 = WidgetLook.Strong(Align.Top);
    public GuiStyle? gui_style_text_1 = WidgetLook.Strong(Align.Right);
    public GuiStyle? gui_style_text_2 = WidgetLook.Text(Align.Bottom);
    /// <summary>The first list sets the number of rows.</summary>
    public List<string> text_0 = [];
    public List<string> text_1 = [];
    public List<string> text_2 = [];
    public List<Texture?> texture_icon = [];
    /// <summary>The colours of the second text.</summary>
    public List<Color> colors = [];

    protected override int Count => text_0.Count;

    protected override Vector2 ExtraContent => pixel_size;

    public void Reset()
    {
        (text_0, text_1, text_2, texture_icon, colors) = ([], [], [], [], []);
        Rewind();
    }

    protected override void DrawBackground()
    {
        if (draw_texture)
        {
            DrawBackground(Background, orBox: SkinOf(skin_0, res_skin_0) is not null);
        }
    }

    protected override void DrawRow(int row, Rect cell)
    {
        bool tapped = PressRow(row, cell);
        DrawIcon(cell, row < texture_icon.Count ? texture_icon[row] : null);
        DrawShadowed(cell, text_0[row], Sized(gui_style_text_0, (font_size + 1) * TextUnit));
        var second = Sized(gui_style_text_1, (font_size * font_size2 + 1) * TextUnit);
        if (row < colors.Count)
        {
            second?.TextColor = colors[row];
        }

        DrawShadowed(cell, row < text_1.Count ? text_1[row] : null, second);
        DrawShadowed(cell, row < text_2.Count ? text_2[row] : null, Sized(gui_style_text_2, (font_size * font_size3 + 1) * TextUnit));
        MarkIfChosen(row, cell);
        if (tapped)
        {
            Choose(row);
        }
    }
}

/// <summary>Rows with a name above a bar of relations.</summary>
public class gui_list_bar : RowList
{
    private const int Lowest = -100;
    private const int Neutral = 33;

    /// <summary>The gap between rows, as a fraction of the screen's height.</summary>
    public float step;
    /// <summary>The background is a box instead of the picture.</summary>
    public bool box;
    /// <summary>The bar's filling and its frame.</summary>
    public Texture? texture_bar_0;
    public Texture? texture_bar_1;
    public ResourcesTexture res_texture_bar_0 = "skin/dull-filling";
    public ResourcesTexture res_texture_bar_1 = WidgetLook.Frame;
    /// <summary>The offsets of the name and of the value, in tenths of the screen.</summary>
    public Vector2 text_pos;
    public Vector2 text_pos1;
    public List<ClassGUIListBar> element = [];

    // For a scene's author; no rule reads this.
    /// <summary>A row was tapped; the owner lowers it.</summary>
    public bool select;

    protected override int Count => element.Count;

    protected override float RowGap => step * Screen.Height;

    public static Color ColorOf(int respect) => respect < -Neutral ? Color.Red : respect > Neutral ? Color.Green : Color.Yellow;

    public void Reset()
    {
        element.Clear();
        Rewind();
    }

    protected override void DrawBackground() =>
        Gui.DrawTexture(Background, box ? GuiSkin.Default.Box.Background : Picture(texture, res_texture));

    protected override void DrawRow(int row, Rect cell)
    {
        var record = element[row];
        cell = DrawIcon(cell, record.icon);
        var upper = cell with { Height = cell.Height / 2 };
        bool tapped = Press(upper, marks_choice && row == select_num);
        DrawShadowed(cell.Shifted(text_pos * Screen.Size / 10), record.name, RowStyle(Color.White), record._color);
        MarkIfChosen(row, cell);
        DrawBar(upper.Shifted(0, upper.Height), record);
        DrawShadowed(cell.Shifted(text_pos1 * Screen.Size / 10), Decimal(record.bar_count_1), RowStyle(Color.White));
        if (!tapped)
        {
            return;
        }

        PlaySound();
        (select_num, select) = (row, true);
    }

    private void DrawBar(Rect bar, ClassGUIListBar record)
    {
        var tint = ColorOf(record.bar_count_1);
        float share = Maths.InverseLerp(Lowest, record.bar_count_0, record.bar_count_1);
        DrawPicture(bar with { Width = bar.Width * share }, Picture(texture_bar_0, res_texture_bar_0), tint);
        Gui.DrawTexture(bar, Picture(texture_bar_1, res_texture_bar_1) ?? Gui.Skin.Box.Background);
    }
}

/// <summary>Rows of records, each in its own colour.</summary>
public class gui_list_box : RowList
{
    /// <summary>The background is a box instead of the picture.</summary>
    public bool box;
    public List<ClassGUIList> element = [];
    /// <summary>A row was tapped; the owner lowers it.</summary>
    public bool select;

    protected override int Count => element.Count;

    protected override Vector2 ExtraContent => pixel_size;

    public void Reset()
    {
        element.Clear();
        Rewind();
    }

    protected override void DrawBackground() =>
        Gui.DrawTexture(Background, box ? GuiSkin.Default.Box.Background : Picture(texture, res_texture));

    protected override void DrawRow(int row, Rect cell)
    {
        bool tapped = PressRow(row, cell);
        DrawShadowed(DrawIcon(cell, element[row].icon), element[row].name, RowStyle(element[row]._color));
        MarkIfChosen(row, cell);
        if (!tapped)
        {
            return;
        }

        select = true;
        Choose(row);
    }
}

/// <summary>Lines in boxes, only to be looked at.</summary>
public class gui_list_simple : ScrollWidget
{
    public Vector2 slot_size = new(0.1f);
    /// <summary>The gap between rows, as a fraction of the screen's height.</summary>
    public float slot_step;
    /// <summary>Opacity and tint of the boxes.</summary>
    public float alpha = 1;
    public Color color = Color.White;
    public List<ClassGLS> element = [];

    public gui_list_simple() => res_texture_select = new();

    public void Reset()
    {
        element = [];
        Rewind();
    }

    // It is not dragged.
    protected override void OnFrame()
    {
    }

    protected override void Draw()
    {
        Frame();
        DrawBackground(Background, orBox: false);
        PullBack(element.Count);
        var size = slot_size * Screen.Size;
        var pitch = size + new Vector2(0, slot_step * Screen.Height);
        BeginView(pitch * new Vector2(1, element.Count));
        foreach (var (row, cell) in Cells(pitch, 1, element.Count))
        {
            var (line, area) = (element[row], new Rect(cell.Position, size));
            var style = RowStyle(line.color);
            DrawBox(area, color.WithAlpha(alpha));
            if (shadow)
            {
                DrawText(area.Shifted(new Vector2(ShadowOffset)), line.text_shadow is null or "" ? line.text : line.text_shadow, style,
                    Color.Black);
            }

            DrawText(area, line.text, style, Color.White);
            if (row == select_num)
            {
                Gui.DrawTexture(area, SelectionPicture);
            }
        }

        Gui.EndScrollView();
    }
}
