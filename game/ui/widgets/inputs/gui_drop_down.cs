using Oathfield.Engine.Widgets;

/// <summary>A field that shows the chosen entry and opens into a scrolling grid of all.</summary>
public class gui_drop_down : ScrollWidget
{
    private const int NoEntry = -1;

    /// <summary>How far in front of its neighbours the open list lies.</summary>
    private const int OpenLift = 50;
    private const float GroundUnits = 4;

    /// <summary>The arrow's side as a fraction of an entry's height.</summary>
    public float arrow_size = 1;
    /// <summary>Columns and rows of the open grid.</summary>
    public Vector2 scale;
    public Vector2 slot_size = new(0.1f);
    public bool draw_texture = true;
    public Texture? texture_arrow = WidgetLook.Picture("skin/arrow");
    /// <summary>Hidden while the list is open.</summary>
    public Entity?[] deactivate_elements = [];
    public List<string> names = [];
    public List<Color> colors = [];
    /// <summary>The chosen entry; -1 is none.</summary>
    public int select_index;
    public string text_none = "X";
    /// <summary>The open list begins with an entry that chooses none.</summary>
    public bool none;

    public bool open;
    /// <summary>An entry was chosen.</summary>
    public bool down_pressed;

    public void Reset()
    {
        names.Clear();
        colors.Clear();
        select_index = 0;
        open = false;
    }

    public void Close()
    {
        open = false;
        ActivateComponents(true);
    }

    public void ActivateComponents(bool activate)
    {
        foreach (var element in deactivate_elements)
        {
            if (element.Alive())
            {
                element.Active = activate;
            }
        }
    }

    protected override void OnLateFrame() => down_pressed = false;

    protected override void Draw()
    {
        scale.Y = names.Count > 0 ? names.Count / (float)Columns(scale) : 1;
        Gui.Depth = open ? depth - OpenLift : depth;
        Frame();
        if (draw_texture)
        {
            DrawBackground(Background, orBox: true);
        }

        var field = new Rect(rect.Position, slot_size * Screen.Size);
        if (open)
        {
            DrawOpen(field);
        }
        else
        {
            DrawClosed(field);
        }
    }

    private void DrawClosed(Rect field)
    {
        if (Gui.Button(field))
        {
            open = true;
            scrollPosition.Y = select_index / Columns(scale) * field.Height - MathF.Floor(rect.Height / field.Height / 2) * field.Height;
            ActivateComponents(false);
        }

        float margin = field.Height * (1 - arrow_size) / 2;
        if (names.Count > 1)
        {
            Gui.DrawTexture(new Rect(field.XMax - field.Height, field.Y, field.Height, field.Height).Shrunk(margin), texture_arrow);
        }

        if (names.Count == 0)
        {
            return;
        }

        int entry = Math.Min(select_index, names.Count - 1);
        var style = entry >= 0 && entry < colors.Count ? RowStyle(colors[entry]) : RowStyle();
        DrawShadowed(field with { Width = field.Width - field.Height * arrow_size }, entry < 0 ? text_none : names[entry], style);
    }

    private void DrawOpen(Rect field)
    {
        if (none)
        {
            if (Gui.Button(field))
            {
                Choose(NoEntry);
            }

            DrawShadowed(field, text_none, RowStyle());
            rect.Y += field.Height;
        }

        // A click beside the list closes it and does nothing else.
        Gui.Depth++;
        if (HiddenButton(new Rect(Vector2.Zero, Screen.Size)))
        {
            Close();
        }

        Gui.Depth--;
        rect.Height = MathF.Min(rect.Height, field.Height * MathF.Ceiling(scale.Y) + temp_scroll_size.Y);
        if (!draw_texture)
        {
            Gui.Box(rect.Shrunk(-MathF.Round(GroundUnits * Gui.Scale)), null, GuiSkin.Default.Box);
        }

        if (names.Count > 0)
        {
            select_index = Math.Min(select_index, names.Count - 1);
        }

        BeginView(field.Size * new Vector2(Columns(scale), scale.Y));
        foreach (var (i, cell) in Cells(field.Size, Columns(scale), scale.Y))
        {
            if (i < names.Count)
            {
                DrawEntry(i, cell);
            }
        }

        Gui.EndScrollView();
    }

    private void DrawEntry(int entry, Rect cell)
    {
        bool tapped = Press(cell);
        DrawShadowed(cell, names[entry], colors.Count > 0 ? RowStyle(colors[Math.Min(entry, colors.Count - 1)]) : RowStyle());
        if (entry == select_index)
        {
            Gui.DrawTexture(cell, SelectionPicture);
        }

        if (tapped)
        {
            Choose(entry);
        }
    }

    private void Choose(int entry)
    {
        Close();
        down_pressed = true;
        PlaySound();
        select_index = entry;
    }
}
