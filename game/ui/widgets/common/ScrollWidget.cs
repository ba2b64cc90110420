using Oathfield.Engine.Widgets;

/// <summary>Scrolling by dragging the content: a flick glides on and slows evenly.</summary>
public static class DragScroll
{
    /// <summary>Pixels per frame lost each second.</summary>
    private const float Braking = 100;

    /// <summary>This frame's step in pixels, for a view whose bars take no part in it.</summary>
    public static float Step(Widget owner, ClassUpdateScroll state, Rect view, Vector2 bars)
    {
        state.rect_without_scroll = new Rect(view.Position, view.Size - bars);
        state.move_delta_temp = Functions.IsMoved(owner, state.rect_without_scroll).Y;
        return state.move_delta = state.move_delta_temp != 0
            ? state.move_delta_temp
            : Maths.MoveTowards(state.move_delta, 0, Braking * Functions.GetDeltaTime());
    }
}

/// <summary>What lists, grids and tables share: frame, background, scrolling, the walk over cells, and shadowed texts.</summary>
public abstract class ScrollWidget : Widget
{
    /// <summary>The owner's own number for the widget.</summary>
    public int index;
    /// <summary>Letters are this many text units high, plus one.</summary>
    public float font_size = 1;
    public float shadow_size = 0.3f;
    public bool shadow;
    /// <summary>The width of the vertical and the height of the horizontal bar, as fractions of the screen.</summary>
    public Vector2 scroll_size = new(0.1f);
    /// <summary>How far the background reaches beyond the list.</summary>
    public Vector2 back_round_size = new(0.01f);
    public Vector2 pixel_position;
    public Vector2 pixel_size;
    /// <summary>The bar is shown even when the content fits.</summary>
    public bool scroll_hor;
    public bool scroll_ver;
    /// <summary>The background, and what is laid over the chosen cell.</summary>
    public Texture? texture;
    public Texture? texture_select;
    public ResourcesTexture res_texture = new();
    public ResourcesTexture res_texture_select = WidgetLook.Selection;
    public GuiSkin? skin_0;
    public ResourcesSkin res_skin_0 = WidgetLook.ListSkin;
    public GuiStyle? gui_style_text = WidgetLook.Text(Align.Left);
    public sc_gui_setting_font? font_setting;

    public int select_num;
    public Vector2 scrollPosition;
    public Vector2 temp_scroll_size;
    public Rect rect;
    public ClassUpdateScroll update_scroll = new();

    protected float ShadowOffset => (font_setting.Alive() ? font_setting.shadow_size : shadow_size) * FineUnit;

    protected float FontStep => font_setting.Alive() ? font_setting.font_size : font_size;

    protected Texture? SelectionPicture => Picture(texture_select, res_texture_select);

    /// <summary>The frame with its margin of fractions of the screen.</summary>
    protected Rect Background => Widened(back_round_size * Screen.Size);

    /// <summary>Columns are a whole number, and at least one.</summary>
    protected static int Columns(Vector2 scale) => Math.Max(1, Maths.CeilToInt(scale.X));

    /// <summary>The cells in those of a grid's rows that can be seen.</summary>
    protected static CellWalk Cells(Vector2 pitch, int columns, float rows) => new(pitch, columns, Maths.CeilToInt(rows));

    public void UpdateScroll()
    {
        scrollPosition.Y += DragScroll.Step(this, update_scroll, rect, temp_scroll_size);
        Functions.CanPress(update_scroll);
    }

    protected override void OnFrame() => UpdateScroll();

    /// <summary>Back to the first row.</summary>
    protected void Rewind()
    {
        select_num = 0;
        scrollPosition = Vector2.Zero;
    }

    /// <summary>A choice beyond the rows moves to the last one; without rows it stays.</summary>
    protected void PullBack(int count)
    {
        if (count > 0 && select_num >= count)
        {
            select_num = count - 1;
        }
    }

    /// <summary>Places the frame: the layout with the bars beside it. Some grids take the lower bar out of their height instead.</summary>
    protected void Frame(bool lowerBarInside = false)
    {
        temp_scroll_size = scroll_size * Screen.Size;
        var bars = new Vector2(temp_scroll_size.X, lowerBarInside ? -temp_scroll_size.Y : temp_scroll_size.Y);
        rect = new Rect(LocalBox.Position + pixel_position, LocalBox.Size + pixel_size + bars);
        TakeSkin();
    }

    protected void TakeSkin()
    {
        UseSkin(skin_0, res_skin_0);
        Gui.Skin.SizeBars(temp_scroll_size);
    }

    protected Rect Widened(Vector2 margin) => rect.Shrunk(-margin.X, -margin.Y);

    /// <summary>The background picture, or without one a dark panel if that is wanted.</summary>
    protected void DrawBackground(Rect area, bool orBox)
    {
        if (Picture(texture, res_texture) is { } picture)
        {
            Gui.DrawTexture(area, picture);
        }
        else if (orBox)
        {
            Gui.Box(area, null, GuiSkin.Default.Box);
        }
    }

    /// <summary>Opens the scroll view. A bar without thickness is left out.</summary>
    protected void BeginView(Vector2 content)
    {
        static BarMode Mode(float thickness, bool always) => thickness == 0 ? BarMode.Never : always ? BarMode.Always : BarMode.WhenNeeded;

        scrollPosition = Gui.BeginScrollView(
            rect, scrollPosition, content, Mode(temp_scroll_size.Y, scroll_hor), Mode(temp_scroll_size.X, scroll_ver));
    }

    /// <summary>A cell's button, which lets go when the touch has become a drag.</summary>
    protected bool Press(Rect cell, Color tint, bool selected = false, GuiStyle? style = null)
    {
        Functions.GUIEnabled(update_scroll.can_press && !InputGated);
        Gui.Color = tint;
        bool tapped = Gui.Button(cell, null, style, selected);
        Gui.Color = Color.White;
        Functions.GUIEnabled(!InputGated);
        return tapped;
    }

    protected bool Press(Rect cell, bool selected = false) => Press(cell, Color.White, selected);

    /// <summary>Lights a cell under the pointer whose own button is unseen or hidden by a picture.</summary>
    protected static void DrawHover(Rect cell)
    {
        if (Gui.IsHovered(cell))
        {
            DrawPicture(cell.Shrunk(MathF.Round(2 * Gui.Scale)), Sprite.White, WidgetLook.Hover);
        }
    }

    /// <summary>A cell's button that is seen only as a light under the pointer.</summary>
    protected bool PressUnseen(Rect cell)
    {
        DrawHover(cell);
        return Press(cell, Color.Clear);
    }

    /// <summary>The text style of this pass: the shared font settings' or the list's own.</summary>
    protected GuiStyle? RowStyle() => Sized(font_setting.Alive() ? font_setting.gui_style : gui_style_text, (FontStep + 1) * TextUnit);

    protected GuiStyle? RowStyle(Color color)
    {
        var style = RowStyle();
        style?.TextColor = color.WithAlpha(1);
        return style;
    }

    protected void DrawShadowed(Rect box, string? text, GuiStyle? style) => DrawShadowed(box, text, style, Color.White);

    protected void DrawShadowed(Rect box, string? text, GuiStyle? style, Color tint)
    {
        if (shadow)
        {
            DrawText(box.Shifted(new Vector2(ShadowOffset)), text, style, Color.Black);
        }

        DrawText(box, text, style, tint);
    }
}

/// <summary>Walks the cells of a grid row by row, leaving out the rows that have scrolled away.</summary>
public struct CellWalk
{
    private readonly Vector2 pitch;
    private readonly int columns;
    private readonly int end;
    private int index;

    public CellWalk(Vector2 pitch, int columns, int rows)
    {
        var seen = Gui.Visible;
        int first = pitch.Y > 0 ? Math.Max(0, Maths.FloorToInt(seen.Y / pitch.Y)) : 0;
        int last = pitch.Y > 0 ? Math.Min(rows, Maths.CeilToInt(seen.YMax / pitch.Y)) : rows;
        (this.pitch, this.columns, index, end) = (pitch, columns, first * columns - 1, last * columns);
    }

    public readonly (int Index, Rect Cell) Current => (index, new Rect(pitch * new Vector2(index % columns, index / columns), pitch));

    public readonly CellWalk GetEnumerator() => this;

    public bool MoveNext() => ++index < end;
}

/// <summary>A list that tells a window manager which row was tapped.</summary>
public abstract class ReportingList : ScrollWidget
{
    public windows? script_windows;
    public global_windows? script_global_windows;
    /// <summary>Which of the campaign window manager's two list slots it reports to.</summary>
    public int select_index;

    protected void Choose(int row)
    {
        PlaySound();
        select_num = row;
        if (script_windows.Alive())
        {
            script_windows.SelectList(row);
        }
        else if (script_global_windows.Alive())
        {
            script_global_windows.SelectList(row, select_index);
        }
    }
}
