using Oathfield.Engine.Widgets;

/// <summary>An empty scroll view. Widgets attach to it and subtract its offset from their own place.</summary>
public class gui_scroll_window : Widget
{
    /// <summary>On an axis, the scale value is that side of the screen over this.</summary>
    public const float AxisDivisor = 1.5f;

    public EnumGuiAxis axis;
    /// <summary>A box is drawn over it.</summary>
    public bool draw;
    public bool proporce;
    /// <summary>Attached widgets are seen and pressed only within it.</summary>
    public bool clip;
    /// <summary>It is placed by these fractions of the screen, not by its object.</summary>
    public Vector2 position;
    public Vector2 size = Vector2.One;
    public Vector2 pixel_position;
    public Vector2 pixel_size;
    public Vector2 scroll_size;
    public Vector2 content_size = Vector2.One;
    /// <summary>The scroll offset in pixels.</summary>
    public Vector2 global_position;
    public ResourcesSkin skin = new();
    public gui_scroll_end_element? end_element;

    public Vector2 position_temp;
    public Vector2 size_temp;
    public Vector2 scroll_size_temp;
    public Vector2 content_size_temp;
    public float scale_temp;
    public Rect rect;
    public ClassUpdateScroll update_scroll = new();

    protected override bool IgnoresGate => true;

    protected override void OnLateFrame()
    {
        scale_temp = FractionWidget.UnitOf(axis, AxisDivisor);
        position_temp = position * Screen.Size + pixel_position;
        size_temp = size * (proporce ? new Vector2(scale_temp) : Screen.Size) + pixel_size;
        scroll_size_temp = scroll_size * Screen.Size;
        rect = new Rect(position_temp, size_temp);
        global_position.Y += DragScroll.Step(this, update_scroll, rect, scroll_size_temp);
        Functions.CanPress(update_scroll);
        Functions.CanPressVer(update_scroll);

        // Attached widgets read the offset before the next pass would bring it back.
        if (content_size_temp != Vector2.Zero)
        {
            global_position.Y = Maths.Clamp(global_position.Y, 0, MathF.Max(0, content_size_temp.Y - rect.Height + scroll_size_temp.Y));
        }
    }

    protected override void Draw()
    {
        UseSkin(null, skin);
        if (scroll_size != Vector2.Zero)
        {
            Gui.Skin.SizeBars(scroll_size_temp);
        }

        if (draw)
        {
            Gui.Box(rect);
        }

        // The end element scrolls along with everything else; the content does not get shorter by that.
        var bar = new Vector2(Gui.Skin.VerticalBar.FixedWidth, Gui.Skin.VerticalBar.FixedHeight);
        content_size_temp = end_element.Alive()
            ? end_element.end_pixel_position + end_element.global_position - bar
            : content_size * Screen.Size - bar + pixel_size - Vector2.One;
        global_position = Gui.BeginScrollView(rect, global_position, content_size_temp, BarMode.WhenNeeded, BarMode.Always);
        Gui.EndScrollView();
    }
}

/// <summary>Marks where the content of a scroll window ends. It is never seen in the game.</summary>
public class gui_scroll_end_element : AxisWidget
{
    public Vector2 end_pixel_position;

    protected override void OnFrame()
    {
        Place();
        end_pixel_position = rect.Position + rect.Size;
    }
}

/// <summary>What the two scrolling texts share: their bars, whose sizes count in tenths of the screen.</summary>
public abstract class ScrollingText : PlacedWidget
{
    public Vector2 scroll_size = new(30);
    public Vector2 scroll_size_thumb = new(30);
    public GuiStyle? gui_style = WidgetLook.Text(Align.TopLeft, wrap: true);

    protected static Vector2 Tenths => new(Screen.Width / 10, Screen.Height / 10);

    protected void SizeBar()
    {
        var (bar, thumb, skin) = (scroll_size * Tenths, scroll_size_thumb * Tenths, Gui.Skin);
        (skin.VerticalBar.FixedWidth, skin.VerticalBar.FixedHeight) = (bar.X, bar.Y);
        (skin.VerticalThumb.FixedWidth, skin.VerticalThumb.FixedHeight) = (thumb.X, thumb.Y);
    }
}

/// <summary>A boxed text that scrolls by dragging.</summary>
public class gui_box_scroll : ScrollingText
{
    public bool box = true;
    public GuiSkin? skin_0;
    public ResourcesSkin res_skin_0 = new();
    public Vector2 scroll;
    public ClassUpdateScroll update_scroll = new();

    // Set like those of a plain box, but this one is always drawn untinted.
    public bool shadow_label;
    public float alpha = 1;
    public Color color = Color.White;
    public Color color_shadow = Color.Black;

    protected override void OnFrame()
    {
        Place(Third);
        scroll.Y += DragScroll.Step(this, update_scroll, rect, scroll_size * Tenths);
    }

    protected override void Draw()
    {
        UseSkin(skin_0, res_skin_0);
        if (box)
        {
            Gui.Box(rect);
        }

        SizeBar();
        Gui.BeginArea(rect);
        scroll = Gui.BeginLayoutScrollView(scroll);
        if (CaptionStyle(gui_style) is { } style)
        {
            // The text is always shadowed; its own edge does that without a second view.
            style.Edge = TextEdge.Shadow;
            Gui.LayoutLabel(text, style);
        }

        Gui.EndLayoutScrollView();
        Gui.EndArea();
    }
}

/// <summary>A text in a scroll view, without dragging.</summary>
public class gui_label_scroll : ScrollingText
{
    private const float ShadowPixels = 3;

    /// <summary>Pixels added to the label's height.</summary>
    public int height;
    public GuiSkin? gui_skin;
    public Vector2 scrollPosition;

    protected override bool IgnoresGate => true;

    protected override void OnFrame() => Place(Third);

    protected override void Draw()
    {
        Gui.Skin = gui_skin;
        SizeBar();
        if (CaptionStyle(gui_style) is not { } style)
        {
            return;
        }

        if (style.WordWrap)
        {
            style.FixedWidth -= scroll_size.X;
        }

        style.Shrink = false;
        var padding = 2 * style.Padding * Gui.Scale;
        float length = Gui.Measure(text, style, (style.FixedWidth > 0 ? style.FixedWidth : size.X) - padding.X).Y + padding.Y;
        scrollPosition = Gui.BeginScrollView(rect, scrollPosition, new Vector2((size.X - scroll_size.X) / 2, length));
        var label = new Rect(0, 0, size.X, size.Y + height);
        DrawText(label.Shifted(ShadowPixels, ShadowPixels), text, style, Color.Black);
        DrawText(label, text, style, Color.White);
        Gui.EndScrollView();
    }
}
