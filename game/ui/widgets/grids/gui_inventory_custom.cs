using Oathfield.Engine.Widgets;

/// <summary>One cell of the skill grid. White colours mean the grid's own.</summary>
public class ClassICObject
{
    public int index;
    public ResourcesTexture res_image = new();
    public string text_0 = "";
    /// <summary>Shown over the cell after a tap.</summary>
    public string info = "";
    public int bar_value;
    public int bar_value_max;
    public Color color_bar = Color.White;
    public Color color_text_0 = Color.White;
}

/// <summary>A grid of skills: a picture, a bar and a short text each, and the skill's name under the pointer or after a tap.</summary>
public class gui_inventory_custom : SlotGrid<ClassICObject>
{
    private const float InfoSeconds = 3;
    private const int InfoLift = 100;

    private static readonly Vector2 InfoMargin = new(28, 14);

    public bool draw_bar;
    public bool draw_text_0;
    public bool draw_info;
    public Color color_bar = Color.White;
    public Color color_bar_back = Color.Black;
    public Color color_text_0 = Color.White;
    public ClassTextParams params_num = WidgetLook.Params(WidgetLook.OverPicture(Align.TopLeft));
    public ClassTextParams params_info = WidgetLook.Params(WidgetLook.OverPicture());
    public ClassTextParams params_text_0 = WidgetLook.Params(WidgetLook.OverPicture(Align.TopRight));

    public Rect rect_info;
    public float temp_scale_simple;
    public float timer_info;

    // For a scene's author; no rule reads this.
    /// <summary>The key of the record that was tapped last.</summary>
    public int select_object;

    /// <summary>The record under the pointer in this pass, and its place on the screen.</summary>
    private (ClassICObject? Record, Rect Place) hovered;

    // A name is wider than its cell, and may run over it.
    public gui_inventory_custom() => params_info.gui_style.Shrink = false;

    /// <summary>The selected slot.</summary>
    public int select_index { get => select_num; set => select_num = value; }

    public void SetObjects(List<ClassICObject> records)
    {
        objects = records;
        ReScale(0);
    }

    protected override void OnFrame()
    {
        UpdateScroll();
        timer_info = MathF.Max(0, timer_info - Time.Delta);
    }

    protected override void Draw()
    {
        temp_scale_simple = Functions.GetAxis(EnumGuiAxis.xy);
        foreach (var style in (ReadOnlySpan<ClassTextParams>)[params_num, params_info, params_text_0])
        {
            Functions.SetTextParams(style, LocalBox.Size + pixel_size, temp_scale_simple);
        }

        hovered = default;
        base.Draw();
        Gui.Depth = depth - InfoLift;
        if (hovered.Record is not null)
        {
            DrawInfo(hovered.Record.info, hovered.Place);
        }
        else if (timer_info > 0 && select_num >= 0 && select_num < objects.Count)
        {
            DrawInfo(objects[select_num].info, rect_info);
        }
    }

    protected override void DrawSlot(int number, Rect slot, bool tapped)
    {
        if (draw_nums)
        {
            Functions.DrawText(Decimal(number + 1), slot, params_num, params_num.color_shadow);
        }

        if (number >= objects.Count)
        {
            return;
        }

        var record = objects[number];
        DrawRecord(record, slot);
        if (draw_info && Gui.IsHovered(slot))
        {
            hovered = (record, slot.Shifted(rect.Position - scrollPosition));
        }

        if (select && tapped)
        {
            PlaySound();
            (selected, select_num, select_object, timer_info) = (true, number, record.index, draw_info ? InfoSeconds : 0);
        }

        if (number != select_num)
        {
            return;
        }

        if (draw_info)
        {
            rect_info = slot.Shifted(rect.Position - scrollPosition);
        }

        if (select)
        {
            Gui.DrawTexture(slot, SelectionPicture);
        }
    }

    /// <summary>On a plate of its own, to be read over the pictures; at the grid's sides it moves inwards.</summary>
    private void DrawInfo(string info, Rect slot)
    {
        if (!Gui.IsDrawing || info == "")
        {
            return;
        }

        var size = Gui.Measure(info, Sized(params_info.gui_style, params_info.temp_size)!, rect.Width) + InfoMargin * Gui.Scale;
        var plate = new Rect(slot.Center - size / 2, size);
        plate.X = MathF.Max(rect.X, MathF.Min(plate.X, rect.XMax - size.X));
        Gui.Box(plate, null, GuiSkin.Default.Box);
        Functions.DrawText(info, plate, params_info, Color.White);
    }

    private void DrawRecord(ClassICObject record, Rect slot)
    {
        Gui.DrawTexture(slot.Shrunk(slot_step * FineUnit + border), record.res_image.LoadAsync());
        if (draw_bar && HasBars)
        {
            float share = record.bar_value_max > 0 ? record.bar_value / (float)record.bar_value_max : 0;
            DrawBar(slot, 0, share, record.color_bar == Color.White ? color_bar : record.color_bar, color_bar_back);
        }

        if (draw_text_0)
        {
            Functions.DrawText(record.text_0, slot, params_text_0, record.color_text_0 == Color.White ? color_text_0 : record.color_text_0);
        }
    }
}
