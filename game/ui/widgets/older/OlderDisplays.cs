/*
 * Draws simple displays, each on its own: pictures, a label, a bar and a list of text buttons,
 * with two components at the end that hold only data. Each Draw turns fractions, scales or pixels
 * into rectangles anew. Two widgets also depend on OnFrame: Label tests touches there against the
 * rectangle its last Draw stored, and sc_gui_scroll calls Place there for the position and size
 * that its Draw uses.
 */
using Oathfield.Engine.Widgets;

/// <summary>A picture placed by fractions of the screen.</summary>
public class ClassGUITexture
{
    public Texture? texture;
    public Vector2 _position = Vector2.One;
    public Vector2 size = Vector2.One;
}

/// <summary>Pictures on the screen, drawn in their order.</summary>
public class sc_texture : Widget
{
    public ClassGUITexture[] texture = [];

    protected override void Draw()
    {
        foreach (var entry in texture)
        {
            // Position 0.5 and size 0.25 on a screen of 1000 by 600 give a picture of 250 by 150
            // with its corner at 500, 300.
            Gui.DrawTexture(new Rect(entry._position * Screen.Size, entry.size * Screen.Size), entry.texture);
        }
    }
}

/// <summary>A picture over the whole screen at twice its brightness.</summary>
public class gui_test : Widget
{
    public Texture? texture;

    protected override bool IgnoresGate => true;

    public Color ColorLinear(float r, float g, float b, float a) => new(2 * r, 2 * g, 2 * b, a);

    protected override void Draw() => DrawPicture(new Rect(Vector2.Zero, Screen.Size), texture, new Color(2, 2, 2));
}

/// <summary>The older label: a background, a text, and touches if wanted.</summary>
public class Label : Widget
{
    /// <summary>
    /// The side of the square in which the text is laid out, in pixels, whatever the label's own
    /// size.
    /// </summary>
    private const float TextBox = 100;

    public Texture? texture;
    /// <summary>It reads touches.</summary>
    public bool button;
    /// <summary>
    /// Takes the size from the object's scale times the mean of the screen's sides, in place of
    /// LocalBox.
    /// </summary>
    public bool proporce;
    public bool center;
    public bool Shadow;
    /// <summary>In pixels.</summary>
    public float shadow_size = 0.3f;
    public float font_size;
    public string text = "";
    public Vector2 label_position;
    public GuiStyle? gui_stile = new() { Alignment = Align.TopLeft, Shrink = false };

    public bool pressed;
    public bool downPressed;
    public Vector2 pointPressed;
    public Rect rect;

    public bool IsPressed() => pressed;

    public bool IsDownPressed() => downPressed;

    protected override void OnFrame()
    {
        if (!button || InputGated)
        {
            return;
        }

        var touch = TouchIn(rect);
        (pressed, downPressed) = (touch is not null, touch is { Phase: TouchPhase.Began });
        pointPressed = touch?.Position ?? pointPressed;
    }

    protected override void Draw()
    {
        float sides = Screen.Width + Screen.Height;
        var size = proporce ? LocalScale * sides / 2 : LocalBox.Size;
        rect = new Rect(LocalBox.Position - (center ? size / 2 : Vector2.Zero), size);
        Gui.DrawTexture(rect, texture);

        // On a screen of 1000 by 600 with font_size 0 the letters are 16 high. label_position is a
        // share of the label's size, so 0.5 starts the text's square at the label's middle.
        var (style, area) =
            (Sized(gui_stile, sides / 100 * (font_size + 1)), new Rect(rect.Position + size * label_position, new Vector2(TextBox)));
        if (Shadow)
        {
            DrawText(area.Shifted(-shadow_size, -shadow_size), text, style, Color.Black);
        }

        DrawText(area, text, style, Color.White);
    }
}

/// <summary>The older bar: one picture over another, as wide as its count's share of the maximum.</summary>
public class sc_bar : Widget
{
    public Texture? texture_0 = WidgetLook.Picture("skin/groove");
    public Texture? texture_1 = WidgetLook.Picture(WidgetLook.Filling);
    /// <summary>The maximum, and the count.</summary>
    public float count_0 = 100;
    public float count_1 = 100;

    protected override void Draw()
    {
        var corner = new Vector2(Entity.Position.X, Entity.Position.Y) * Screen.Size;
        // The object's position is the bar's corner, not its centre, and a scale of 1 spans half
        // the screen each way.
        var full = new Rect(corner, LocalScale * new Vector2(Screen.Width / 2, Screen.Height / 2));
        Gui.DrawTexture(full, texture_0);
        // A maximum of zero would mean dividing by zero, so just the groove is drawn.
        if (count_0 != 0)
        {
            // A count of 25 out of 100 on a bar 400 wide fills 100 pixels. The share is not
            // clamped, so the filling stays inside the groove as long as count_1 lies between 0
            // and count_0.
            Gui.DrawTexture(full with { Width = count_1 * full.Width / count_0 }, texture_1);
        }
    }
}

/// <summary>The older list: text buttons of which one is chosen. Its sizes are pixels.</summary>
public class sc_gui_scroll : PlacedWidget
{
    private const float ShadowPixels = 3;

    public string[] button = [];
    public float scroll_size = 30;
    public float button_size = 30;
    public GuiStyle? gui_style;
    public GuiStyle? gui_style_text = WidgetLook.Text();
    public GuiSkin? gui_skin = Resources.Load<GuiSkin>(WidgetLook.ListSkin);
    public int select;
    public Vector2 scrollPosition;

    protected override bool IgnoresGate => true;

    protected override void OnFrame() => Place(Third);

    protected override void Draw()
    {
        UseSkin(gui_skin);
        Gui.Skin.SizeBars(new Vector2(scroll_size));
        var (row, style) = (new Vector2(size.X - scroll_size, button_size), CaptionStyle(gui_style_text));
        // Half a row's width leaves no need for a sideways bar, and the height is at least the
        // view's: 20 buttons of 30 pixels in a view 400 high give 600.
        var content = new Vector2(row.X / 2, MathF.Max(size.Y, button_size * button.Length));
        scrollPosition = Gui.BeginScrollView(rect, scrollPosition, content, BarMode.WhenNeeded, BarMode.Always);
        foreach (var (i, cell) in new CellWalk(row, 1, button.Length))
        {
            // Chosen before the button is tested, so a newly tapped row turns yellow on the next
            // call.
            Gui.Color = i == select ? Color.Yellow : Color.White;
            if (Gui.Button(cell, null, gui_style))
            {
                select = i;
            }

            // The shadow's cell is 3 pixels lower and 3 wider, which moves centred letters right
            // by half of that.
            DrawText(cell.Shifted(0, ShadowPixels) with { Width = cell.Width + ShadowPixels }, button[i], style, Color.Black);
            DrawText(cell, button[i], style, Color.White);
        }

        Gui.EndScrollView();
    }
}

/// <summary>Holds a set of buttons and does nothing with them.</summary>
public class sc_gui1 : Component
{
    public gui_button[] button = [];
    public sc_language? language;
}

/// <summary>Holds the place of an icon and draws nothing.</summary>
public class sc_gui_icon : Component
{
    public Vector2 _position;
    public float size = 0.5f;
    public bool activate;
}
