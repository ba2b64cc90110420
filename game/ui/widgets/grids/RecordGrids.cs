using Oathfield.Engine.Widgets;

/// <summary>What every cell of a record grid has.</summary>
public abstract class GridRecord
{
    /// <summary>The owner's key.</summary>
    public int index;
    public Texture? image;
    /// <summary>Shown when above 0.</summary>
    public int price;
    public string text_0 = "";
    public string text_1 = "";
    public Color color = Color.White;
}

/// <summary>A cell with one picture.</summary>
public class ClassISObject : GridRecord
{
    public ResourcesTexture res_image = new();
}

/// <summary>A cell with a second picture at its right edge.</summary>
public class ClassISObjectHard : GridRecord
{
    public Texture? image2;
}

/// <summary>A grid of records that its owner makes; the owner polls the selection.</summary>
public abstract class RecordGrid<T> : ScrollWidget where T : GridRecord
{
    public Vector2 slot_size = new(0.24f);
    /// <summary>The picture's inset.</summary>
    public float slot_step;
    /// <summary>Columns and rows, both set by the layout or the owner. Without rows there are as many as the records need.</summary>
    public Vector2 scale;
    public List<T> objects = [];

    protected RecordGrid()
    {
        res_skin_0 = WidgetLook.GridSkin;
        gui_style_text = WidgetLook.OverPicture(Align.BottomRight);
    }

    /// <summary>Columns and rows as they are drawn.</summary>
    protected Vector2 Extent => new(Columns(scale), scale.Y > 0 ? scale.Y : (objects.Count + Columns(scale) - 1) / Columns(scale));

    public void Reset()
    {
        objects = [];
        Rewind();
    }

    public void Sort() => objects = PriceOrder.DearestFirst(objects, record => record.price);

    public void Sort2() => objects = PriceOrder.CheapestFirst(objects, record => record.price);

    protected Rect PictureIn(Rect area) => area.Shrunk(slot_step * FineUnit);

    protected string? PriceOf(T record) => record.price > 0 ? Decimal(record.price) : null;
}

/// <summary>Cells with a picture, a price and a text.</summary>
public class gui_inventory_simple : RecordGrid<ClassISObject>
{
    /// <summary>Without a picture for it, the chosen cell is marked with a box.</summary>
    public bool select_box;
    /// <summary>A cell was tapped; the owner lowers it.</summary>
    public bool select;
    /// <summary>The style of the text; the other one is that of the price.</summary>
    public GuiStyle? gui_style_text1 = WidgetLook.OverPicture(Align.Top);
    public sc_info? script_info;

    protected override void OnCreate() => script_info = script_info.Alive() ? script_info : sc_info.instance;

    protected override void Draw()
    {
        Frame();
        PullBack(objects.Count);
        var size = slot_size * Screen.Width + new Vector2(pixel_size.X / Columns(scale), 0);
        BeginView(size * Extent);
        foreach (var (number, cell) in Cells(size, Columns(scale), Extent.Y))
        {
            bool tapped = Press(cell);
            if (number < objects.Count)
            {
                DrawCell(number, cell, tapped);
            }
        }

        Gui.EndScrollView();
    }

    private void DrawCell(int number, Rect cell, bool tapped)
    {
        var record = objects[number];
        if (number == select_num && select_box && SelectionPicture is null)
        {
            Gui.DrawTexture(cell, Gui.Skin.Box.Background, Look.Selected);
        }

        Gui.DrawTexture(PictureIn(cell), Picture(record.image, record.res_image));
        DrawShadowed(cell, PriceOf(record), RowStyle());
        DrawShadowed(cell, record.text_0, Sized(gui_style_text1, (font_size + 1) * TextUnit));
        if (number == select_num)
        {
            Gui.DrawTexture(cell, SelectionPicture);
        }

        if (!tapped)
        {
            return;
        }

        PlaySound();
        (select_num, select) = (number, true);
    }
}

/// <summary>A record grid whose cells are apart from their pictures' boxes, with three texts at offsets of their own.</summary>
public abstract class CaptionedGrid<T> : RecordGrid<T> where T : GridRecord
{
    /// <summary>The cell, which is also the button.</summary>
    public Vector2 fon_size = new(0.24f);
    /// <summary>The offsets of the price and the two texts, in tenths of what cells count in.</summary>
    public Vector2 price_pos;
    public Vector2 text_pos1;
    public Vector2 text_pos2;
    public Vector2 text_max_size;
    /// <summary>The thumb's length in scale values; 0 lets it follow the content.</summary>
    public float scroll_height;
    /// <summary>Taps select.</summary>
    public bool select = true;
    public bool box;
    /// <summary>The cells' buttons are seen.</summary>
    public bool box_element = true;
    /// <summary>Pictures are tinted with their record's colour.</summary>
    public bool image_color;
    /// <summary>The colours of the price and the two texts.</summary>
    public Color color = Color.White;
    public Color color1 = Color.White;
    public Color color2 = Color.White;

    /// <summary>A cell was tapped; the owner lowers it.</summary>
    public bool selected;

    protected abstract void DrawRecord(T record, Rect cell, Vector2 place, Vector2 boxSize);

    /// <summary>Draws the background and the cells, and leaves the scroll view open.</summary>
    protected void BeginCells(Vector2 cellSize, Vector2 boxSize)
    {
        int columns = Columns(scale);
        DrawBackground(Widened(back_round_size * Third), box);
        Gui.Skin.VerticalThumb.FixedHeight = scroll_height * Third;
        PullBack(objects.Count);
        BeginView(boxSize * Extent);
        foreach (var (number, cell) in Cells(cellSize, columns, Extent.Y))
        {
            bool tapped = box_element ? Press(cell) : PressUnseen(cell);
            if (number >= objects.Count)
            {
                continue;
            }

            DrawRecord(objects[number], cell, new Vector2(number % columns, number / columns), boxSize);
            if (select)
            {
                Mark(number, cell, tapped);
            }
        }
    }

    protected Color TintOf(T record) => image_color ? record.color : Color.White;

    protected void DrawCaption(Rect area, string? text, float fontSize, Vector2 wrapped, Color tint)
    {
        var style = Sized(gui_style_text, (fontSize + 1) * TextUnit);
        if (style is { WordWrap: true })
        {
            (style.FixedWidth, style.FixedHeight) = (wrapped.X * text_max_size.X, wrapped.Y * text_max_size.Y);
        }

        DrawShadowed(area, text, style, tint);
    }

    private void Mark(int number, Rect cell, bool tapped)
    {
        if (number == select_num)
        {
            Gui.DrawTexture(cell, SelectionPicture);
        }

        if (!tapped)
        {
            return;
        }

        PlaySound();
        (select_num, selected) = (number, true);
    }
}

/// <summary>Cells with two pictures, a price and two texts, and an extra button after the last one.</summary>
public class gui_inventory_hard : CaptionedGrid<ClassISObjectHard>
{
    public float font_size_price = 1;
    public EnumAxis axis;
    public Texture? texture_button;
    public ResourcesTexture res_texture_button = new();

    // For a scene's author; no rule reads this.
    /// <summary>The extra button was tapped; it lasts for one frame's updates.</summary>
    public bool button_pressed;

    /// <summary>What cells count in: width and height of the screen, or one of them both ways.</summary>
    public enum EnumAxis
    {
        none = 0,
        width = 1,
        height = 2,
    }

    private Vector2 Lengths => axis == EnumAxis.none ? Screen.Size : new Vector2(axis == EnumAxis.width ? Screen.Width : Screen.Height);

    protected override void OnLateFrame() => button_pressed = false;

    protected override void Draw()
    {
        Frame(lowerBarInside: true);
        var cell = fon_size * Lengths;
        BeginCells(cell, slot_size * Lengths.Y);
        if (Picture(texture_button, res_texture_button) is { } picture)
        {
            button_pressed = Gui.Button(new Rect(cell.X * Extent.X, cell.Y * (Extent.Y - 1), cell.Y, cell.Y), picture);
        }

        Gui.EndScrollView();
    }

    protected override void DrawRecord(ClassISObjectHard record, Rect cell, Vector2 place, Vector2 boxSize)
    {
        var (area, tenths) = (new Rect(cell.Position, boxSize), Lengths / 10);
        var picture = PictureIn(area);
        DrawPicture(picture, record.image, TintOf(record));
        DrawPicture(picture.Shifted(cell.Width - area.Width, 0), record.image2, TintOf(record));
        DrawCaption(area.Shifted(price_pos * tenths), PriceOf(record), font_size * font_size_price, cell.Size, color);
        DrawCaption(cell.Shifted(text_pos1 * tenths), record.text_0, font_size, cell.Size, color1);
        DrawCaption(cell.Shifted(text_pos2 * tenths), record.text_1, font_size, cell.Size, color2);
    }
}

/// <summary>
/// A small anchored grid that is not dragged: colours to choose from. Its bars are <c>scroll_size.X</c> scale values thick.
/// </summary>
public class gui_inventory_simple1 : CaptionedGrid<ClassISObject>
{
    public EnumOrintation orintation = EnumOrintation.top_left;
    /// <summary>Cells count in heights of the screen instead of widths.</summary>
    public bool height_scale;
    /// <summary>The anchor holds the cells instead of the box.</summary>
    public bool slots_orintation;

    public Vector2 size;
    public Vector2 center_pos;

    private float Length => height_scale ? Screen.Height : Screen.Width;

    protected override void OnFrame()
    {
    }

    protected override void Draw()
    {
        var extra = pixel_size / Vector2.Max(Extent, Vector2.One);
        var cell = fon_size * Length + extra;
        float bar = scroll_size.X * Third;
        size = LocalBox.Size + pixel_size;
        center_pos = Functions.GetOrintation(orintation, slots_orintation ? cell * Extent : size);
        temp_scroll_size = new Vector2(bar);
        rect = new Rect(LocalBox.Position + center_pos + pixel_position, size + new Vector2(bar, -bar));
        TakeSkin();
        BeginCells(cell, slot_size * Length + extra);
        Gui.EndScrollView();
    }

    protected override void DrawRecord(ClassISObject record, Rect cell, Vector2 place, Vector2 boxSize)
    {
        var (area, tenth) = (new Rect(place * boxSize, boxSize), Length / 10);
        DrawPicture(PictureIn(area with { Y = cell.Y }), record.image, TintOf(record));
        DrawCaption(area.Shifted(price_pos * tenth), PriceOf(record), font_size, boxSize, color);
        DrawCaption(area.Shifted(text_pos1 * tenth), record.text_0, font_size, boxSize, color1);
        DrawCaption(area.Shifted(text_pos2 * tenth), record.text_1, font_size, boxSize, color2);
    }
}
