using Oathfield.Engine.Widgets;

/// <summary>A line of text with its colour.</summary>
public class ClassGLS
{
    public string text = "";
    /// <summary>Drawn as the shadow in place of the text, when not empty.</summary>
    public string text_shadow = "";
    public Color color;
}

/// <summary>Lines one below the other, each in a box as high as its text needs.</summary>
public abstract class LineBox : Widget
{
    public float alpha = 1;
    public float font_size = 1;
    public Vector2 back_round_size = new(0.01f);
    public Texture? texture;
    public Color color = Color.White;
    public GuiStyle? gui_style_text = new() { Alignment = Align.Left, WordWrap = true, Edge = TextEdge.Shadow };
    public GuiSkin? skin_0;
    public ResourcesSkin res_skin_0 = WidgetLook.ListSkin;
    public List<ClassGLS> element = [];

    // Set like those of a list, but lines size themselves and take their shadow from their style.
    public bool shadow;
    public float shadow_size = 0.3f;
    public Vector2 slot_size = new(0.1f);

    public void Reset() => element = [];

    protected void DrawBackground(Rect area)
    {
        UseSkin(skin_0, res_skin_0);
        Gui.DrawTexture(area.Shrunk(-back_round_size.X * Screen.Width, -back_round_size.Y * Screen.Height), texture);
    }

    protected void DrawLines()
    {
        if (Sized(gui_style_text, (font_size + 1) * TextUnit) is not { } style)
        {
            return;
        }

        Gui.Color = color.WithAlpha(alpha);
        foreach (var line in element)
        {
            style.TextColor = line.color.WithAlpha(1);
            Gui.BeginGroup(Gui.Skin.Find("Box"));
            Gui.LayoutLabel(line.text, style);
            Gui.EndGroup();
        }
    }
}

/// <summary>The box of info lines, with a button that clears it.</summary>
public class gui_info : LineBox
{
    public gui_new_button? button_clear;
    /// <summary>Has no effect: the button places itself.</summary>
    public Vector2 button_size = new(0.1f);

    protected override void OnEnable() => ShowButton(true);

    protected override void OnDisable() => ShowButton(false);

    protected override void OnFrame()
    {
        if (!button_clear.Alive() || !button_clear.down_pressed)
        {
            return;
        }

        button_clear.down_pressed = false;
        element.Clear();
        Enabled = false;
    }

    protected override void Draw()
    {
        if (!Gui.IsDrawing)
        {
            return;
        }

        DrawBackground(LocalBox);
        Gui.BeginArea(LocalBox);
        DrawLines();
        Gui.EndArea();
    }

    private void ShowButton(bool shown)
    {
        if (button_clear.Alive())
        {
            button_clear.Enabled = shown;
        }
    }
}

/// <summary>
/// Lines that scroll: the chat. Other players write them, so tags are shown as they stand. Whoever reads the last line goes on seeing it.
/// </summary>
public class gui_info_scroll : LineBox
{
    /// <summary>The bars' thickness in tenths of the screen.</summary>
    public Vector2 scroll_size = new(0.1f);
    public Vector2 scroll;
    public Vector2 temp_scroll_size;
    public Rect rect;
    public ClassUpdateScroll update_scroll = new();

    /// <summary>How far the lines can be scrolled.</summary>
    private float end;

    public gui_info_scroll() => gui_style_text!.RichText = false;

    public void UpdateScroll() => scroll.Y += DragScroll.Step(this, update_scroll, rect, temp_scroll_size);

    public void ScrollToEnd() => (scroll.Y, end) = (float.MaxValue, 0);

    protected override void OnFrame() => UpdateScroll();

    protected override void Draw()
    {
        rect = LocalBox;
        temp_scroll_size = scroll_size * Screen.Size / 10;
        DrawBackground(rect);
        Gui.Skin.SizeBars(temp_scroll_size);
        Gui.BeginArea(rect);
        scroll = Gui.BeginLayoutScrollView(scroll);
        bool atEnd = scroll.Y > end - 1;
        DrawLines();
        end = MathF.Max(0, Gui.EndLayoutScrollView() - rect.Height);
        scroll.Y = atEnd ? end : scroll.Y;
        Gui.EndArea();
    }
}
