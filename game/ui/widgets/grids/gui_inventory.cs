using Oathfield.Art.Skinning;
using Oathfield.Engine.Widgets;

/// <summary>Items in a grid, with their bars, marks and prices. It shows its owner's list itself, not a copy.</summary>
public class gui_inventory : SlotGrid<ClassInventoryItem>
{
    /// <summary>The slot numbers against the prices.</summary>
    public float font_size_nums = 1;
    public bool draw_price = true;
    public bool draw_health_bar = true;
    public bool draw_condition_bar = true;
    public Texture? texture_not_sell;
    /// <summary>The corner marks of new and of bought goods, and what tints their slots.</summary>
    public Texture? texture_new;
    public Texture? texture_purchase;
    public Texture? texture_new_fon;
    public Texture? texture_dellete;
    public Texture? texture_price_high;
    public Texture? texture_price_middle;
    public Texture? texture_price_low;
    public ResourcesTexture res_texture_not_sell = "icons/lock";
    public ResourcesTexture res_texture_new = "icons/star";
    public ResourcesTexture res_texture_fon = WidgetLook.Selection;
    public ResourcesTexture res_texture_purchase = "icons/check";
    public ResourcesTexture res_texture_dellete = "icons/cross";
    /// <summary>The style of the slot numbers.</summary>
    public GuiStyle? gui_style_text2 = WidgetLook.OverPicture(Align.TopLeft);
    public Color color_new = Palette.Cream.WithAlpha(0.3f);
    public Color color_purchase = Palette.Leaf;
    public Color color_item_condition = Palette.Leaf;
    public Color color_item_health = Palette.Blood;
    /// <summary>The shade of items that the unit may not use.</summary>
    public Color color_skill_factor = Palette.Vermilion.WithAlpha(0.35f);
    public sc_windows? script_windows;
    public ClassGlobalUnit? unit;

    public Rect rect_price;

    // For a scene's author; no rule reads this.
    public ClassInventoryItem? select_object;

    private readonly DoubleClick clicks = new();
    private bool doubleClicked;

    public gui_inventory() => gui_style_text = WidgetLook.OverPicture(Align.BottomRight);

    public ClassInventoryItem? Chosen => objects.ElementAtOrDefault(select_num);

    /// <summary>Whether the chosen item was clicked twice in quick succession; the news is used up.</summary>
    public bool TakeDoubleClick()
    {
        bool clicked = doubleClicked;
        doubleClicked = false;
        return clicked;
    }

    public void SetObjects(List<ClassInventoryItem> items, sc_global_build? town, bool buy)
    {
        objects = items;
        ReScale(0);
        CalculatePrice(town, buy);
    }

    public void CalculatePrice(sc_global_build? town, bool buy)
    {
        foreach (var item in objects.Where(each => each.index != 0))
        {
            if (town.Alive())
            {
                sc_info.instance.CalculateItemPrice(item, town, true, buy);
            }
            else
            {
                sc_info.instance.CalculateItemPrice(item, 1f);
            }
        }
    }

    /// <summary>Shows one new item of each catalogue number.</summary>
    public void SetObjectsArray(int[] indices)
    {
        objects.Clear();
        objects.AddRange(indices.Select(number => new ClassInventoryItem { index = number }));
        CalculatePrice(null, true);
    }

    public void SelectCurrentObject(bool raise) => SelectObject(select_num, raise);

    public void SelectObject(int slot, bool raise)
    {
        if (objects.Count == 0)
        {
            return;
        }

        selected |= raise;
        select_num = Math.Clamp(slot, 0, objects.Count - 1);
        select_object = objects[select_num];
    }

    /// <summary>Tells the window manager what is selected.</summary>
    public void SelectObject()
    {
        if (script_windows.Alive())
        {
            script_windows.SelectObject(index, objects, select_num);
        }
    }

    public void ResetSelectObject() => (select_num, selected) = (0, false);

    public void Sort() => objects = PriceOrder.DearestFirst(objects, item => item.price);

    protected override void OnFrame()
    {
        SelectCurrentObject(false);
        UpdateScroll();
    }

    protected override void DrawSlot(int number, Rect slot, bool tapped)
    {
        bool filled = number < objects.Count && objects[number].index != 0;
        if (filled && Gui.IsDrawing)
        {
            DrawItem(number, slot);
        }

        if (draw_nums && number < inventory_max)
        {
            var style = Sized(gui_style_text2, font_size_nums * (font_size + 1) * TextUnit);
            DrawText(slot.Shifted(new Vector2(2 * ShadowOffset)), Decimal(number + 1), style, Color.White);
        }

        if (!filled || !tapped || !select)
        {
            return;
        }

        PlaySound();
        doubleClicked = clicks.Completes(number);
        SelectObject(number, true);
        SelectObject();
    }

    private void DrawItem(int number, Rect slot)
    {
        var item = objects[number];
        var entry = sc_info.instance.objects[item.index];
        if (unit is not null && !sc_info.instance.CheckSkillPermissionSimple(unit, item.index))
        {
            DrawPicture(slot.Shrunk(border), texture_bar_back, color_skill_factor);
        }

        if (select && number == select_num)
        {
            Gui.DrawTexture(slot, SelectionPicture);
        }

        Gui.DrawTexture(slot.Shrunk(slot_step * FineUnit), entry.image_res.LoadAsync());
        if (HasBars)
        {
            DrawBars(slot, item, entry);
        }

        DrawMarks(number, slot, entry);
        if (draw_price)
        {
            DrawPrice(slot, Decimal(item.price));
        }
    }

    private void DrawBars(Rect slot, ClassInventoryItem item, ClassObject entry)
    {
        if (draw_condition_bar && entry.condition_type != 0)
        {
            DrawBar(slot, 0, item.condition / 100, color_item_condition, HalfBlack);
        }

        bool owned = script_windows.Alive() && script_windows.inventory_type != EnumGwnInventoryType.shop;
        if (draw_health_bar && owned && entry.health_type != 0)
        {
            DrawBar(slot, 1, item.health / 100, color_item_health, HalfBlack);
        }
    }

    private void DrawMarks(int number, Rect slot, ClassObject entry)
    {
        float side = slot.Width;
        if (number < not_sell_index)
        {
            var quarter = new Rect(slot.Center.X, slot.Y, side / 2, side / 2);
            Gui.DrawTexture(quarter.Shrunk(MathF.Min(slot_step * FineUnit, side / 12)), Picture(texture_not_sell, res_texture_not_sell));
        }

        if (entry.purchase || entry.newest)
        {
            var mark = entry.purchase ? Picture(texture_purchase, res_texture_purchase) : Picture(texture_new, res_texture_new);
            DrawPicture(slot, Picture(texture_new_fon, res_texture_fon), entry.purchase ? color_purchase : color_new);
            Gui.DrawTexture(new Rect(slot.XMax - side / 2.5f, slot.Y, side / 2.5f, side / 2.5f), mark);
        }

        if (texture_price_high is not null && texture_price_middle is not null && texture_price_low is not null)
        {
            rect_price = new Rect(slot.X + border, slot.YMax - border - side / 4, side / 4, side / 4);
            Gui.DrawTexture(rect_price, texture_price_high);
        }

        if (entry.dellete)
        {
            Gui.DrawTexture(slot, Picture(texture_dellete, res_texture_dellete));
        }
    }

    private void DrawPrice(Rect slot, string price)
    {
        var (style, aside) = (RowStyle(), ShadowOffset);
        if (shadow)
        {
            foreach (var offset in (ReadOnlySpan<Vector2>)[new(aside, 0), new(-aside, 0), new(0, aside), new(0, -aside)])
            {
                DrawText(slot.Shifted(offset), price, style, Color.Black);
            }
        }

        DrawText(slot, price, style, Color.White);
    }
}

/// <summary>An equipment slot: one item with its bars and a caption. Every touch-down flips <see cref="pressed"/>.</summary>
public class gui_inventory_button : PlacedWidget
{
    private static readonly Color ConditionColor = new(0, 1, 0, 0.3f);
    private static readonly Color HealthColor = new(1, 0, 0, 0.3f);

    public sc_info? script_info;
    public bool draw_box;
    /// <summary>The picture's box against the button.</summary>
    public float offset_scale = 1;
    public float alpha = 1;
    public float alpha_emty = 1;
    public float bar_scale = 0.1f;
    public EnumOrintationSize orintation_size;
    /// <summary>The item's picture, and what is shown without one.</summary>
    public Texture? texture;
    public Texture? texture_empty;
    public Texture? texture_backround;
    public Texture? texture_select;
    public Texture? texture_bar = Sprite.White;
    public Texture? texture_bar_back = Sprite.White;
    public ResourcesTexture res_texture_empty = new();
    public ResourcesTexture res_texture_backround = "skin/slot";
    public ResourcesTexture res_texture_select = WidgetLook.Selection;
    public ResourcesTexture res_texture_blocked = "icons/lock";
    public GuiStyle? gui_style_text = WidgetLook.OverPicture(Align.Bottom);
    public GuiSkin? gui_skin;
    public Color normalColor = Color.White;
    public ClassInventoryItem item = new();
    public bool blocked;

    public bool pressed;
    public bool down_pressed;
    /// <summary>The picture's box.</summary>
    public Rect rect2;

    // For a scene's author; no rule reads this.
    public bool button_pressed;

    public gui_inventory_button() => set_orintation = true;

    protected override void OnLateFrame()
    {
        var measure = orintation_size switch
        {
            EnumOrintationSize.horizontal => new Vector2(Screen.Width),
            EnumOrintationSize.vertical => new Vector2(Screen.Height),
            EnumOrintationSize.hor_ver => new Vector2(Third),
            _ => Screen.Size,
        };
        Place(Third, Vector2.Zero, LocalScale * measure);
        rect2 = new Rect(rect.Center - size * offset_scale / 2, size * offset_scale);
        down_pressed = TouchIn(rect) is { Phase: TouchPhase.Began };
        pressed ^= down_pressed;
        if (down_pressed)
        {
            PlaySound();
        }
    }

    protected override void Draw()
    {
        Gui.Block(rect, wheelToo: false);
        if (!Gui.IsDrawing)
        {
            return;
        }

        var ground = Picture(texture_backround, res_texture_backround) ?? (draw_box ? (gui_skin ?? GuiSkin.Default).Box.Background : null);
        DrawPicture(rect, ground, Color.White.WithAlpha(alpha), LookOf(rect, held: false, selected: pressed));
        if (texture is not null)
        {
            DrawPicture(rect2, texture, Color.White.WithAlpha(alpha));
        }
        else
        {
            DrawPicture(rect2, Picture(texture_empty, res_texture_empty), normalColor.WithAlpha(alpha_emty));
        }

        if (script_info.Alive() && texture_bar is not null && texture_bar_back is not null)
        {
            DrawBars(script_info.objects[item.index]);
        }

        Gui.DrawTexture(
            rect2, (blocked ? res_texture_blocked.LoadAsync() : null) ?? (pressed ? Picture(texture_select, res_texture_select) : null));
        var (style, line) = (CaptionStyle(gui_style_text), rect.Shifted(font_pos));
        if (Shadow)
        {
            DrawText(line.Shifted(shadow_size, shadow_size), text, style, Color.Black);
        }

        DrawText(line, text, style, Color.White);
    }

    private void DrawBars(ClassObject entry)
    {
        if (entry.condition_type != 0)
        {
            DrawBar(0, item.condition, ConditionColor);
        }

        if (entry.health_type != 0)
        {
            DrawBar(1, item.health, HealthColor);
        }
    }

    private void DrawBar(int level, float percent, Color color)
    {
        float height = rect2.Height * bar_scale;
        var bar = new Rect(rect2.X, rect2.YMax - height * (level + 1), rect2.Width, height);
        DrawPicture(bar, texture_bar_back, HalfBlack);
        DrawPicture(bar with { Width = bar.Width * Maths.Clamp01(percent / 100) }, texture_bar, color);
    }
}
