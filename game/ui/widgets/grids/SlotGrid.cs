/// <summary>A scrolling grid of square slots, some of which hold one of its owner's objects.</summary>
public abstract class SlotGrid<T> : ScrollWidget
{
    /// <summary>A slot's side as a fraction of the screen's width, and the inset of its picture.</summary>
    public float slot_size = 1;
    public float slot_step;
    /// <summary>A bar's height as a fraction of the slot, and its inset in pixels.</summary>
    public float bar_scale = 0.1f;
    public float border = 5;
    /// <summary>Columns and rows.</summary>
    public Vector2 scale;
    public bool draw_texture = true;
    public bool draw_nums;
    /// <summary>Taps select.</summary>
    public bool select = true;
    public Texture? texture_bar = WidgetLook.Picture(WidgetLook.Filling);
    public Texture? texture_bar_back = Sprite.White;
    public List<T> objects = [];
    /// <summary>Slots below this number cannot be sold.</summary>
    public int not_sell_index;
    public int inventory_max;

    /// <summary>An object was tapped; the owner lowers it.</summary>
    public bool selected;
    /// <summary>The width of a bar.</summary>
    public float border_scale;

    // For a scene's author; no rule reads this.
    public Rect rect_slot;

    protected SlotGrid()
    {
        scroll_size = new Vector2(0.15f, 0.3f);
        res_skin_0 = WidgetLook.GridSkin;
    }

    protected bool HasBars => texture_bar is not null && texture_bar_back is not null;

    public void Reset()
    {
        objects = [];
        Rewind();
    }

    /// <summary>Makes room for so many slots, and at least for all objects.</summary>
    public void ReScale(int count)
    {
        inventory_max = Math.Max(count, objects.Count);
        scale.Y = (inventory_max + Columns(scale) - 1) / Columns(scale);
    }

    protected abstract void DrawSlot(int number, Rect slot, bool tapped);

    protected override void Draw()
    {
        Frame();
        DrawBackground(Background, draw_texture);
        int columns = Columns(scale);
        var side = new Vector2(slot_size * Screen.Width + pixel_size.X / columns);
        border_scale = side.X - 2 * border;
        PullBack(objects.Count);
        BeginView(side * new Vector2(columns, scale.Y));
        foreach (var (number, slot) in Cells(side, columns, scale.Y))
        {
            rect_slot = slot;
            DrawSlot(number, slot, Press(slot));
        }

        Gui.EndScrollView();
    }

    /// <summary>A bar along the slot's lower edge, or so many bars above it.</summary>
    protected void DrawBar(Rect slot, int level, float share, Color color, Color back)
    {
        float height = slot.Height * bar_scale;
        var bar = new Rect(slot.X + border, slot.YMax - border - height * (level + 1), border_scale, height);
        DrawPicture(bar, texture_bar_back, back);
        DrawPicture(bar with { Width = bar.Width * Maths.Clamp01(share) }, texture_bar, color);
    }
}

/// <summary>Orders goods by price. Equal prices keep their order, and the list that was given is left empty.</summary>
public static class PriceOrder
{
    /// <summary>From here up prices count as equal when the cheapest come first.</summary>
    private const int Priceless = 10_000_000;

    /// <summary>Prices of 0 and less count as equal.</summary>
    public static List<T> DearestFirst<T>(List<T> goods, Func<T, int> price) => Drain(goods, each => -Math.Max(price(each), 0));

    public static List<T> CheapestFirst<T>(List<T> goods, Func<T, int> price) => Drain(goods, each => Math.Min(price(each), Priceless));

    private static List<T> Drain<T>(List<T> goods, Func<T, int> key)
    {
        var ordered = goods.OrderBy(key).ToList();
        goods.Clear();
        return ordered;
    }
}
