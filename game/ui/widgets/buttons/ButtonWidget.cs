using Oathfield.Engine.Widgets;

/// <summary>What the buttons placed by screen fractions share: their flags, their images and their colours.</summary>
public abstract class ButtonWidget : PlacedWidget
{
    public bool shadow_button;
    /// <summary>Without an image it looks like the skin's button instead of its box.</summary>
    public bool skin_button = true;
    /// <summary>The scale value follows the screen's width, or its height.</summary>
    public bool size_x;
    public bool size_y;
    /// <summary>The selected look lies behind the image instead of over it.</summary>
    public bool select_back;
    public float alpha = 1;
    public Texture? texture;
    public ResourcesTexture res_texture = new();
    public Texture? texture_select;
    public GuiStyle? gui_style_text = WidgetLook.Strong();
    public GuiSkin? gui_skin;
    public ResourcesSkin res_gui_skin = new();
    public Color normalColor = Color.White;
    public Color pressedColor = Color.Gray;

    /// <summary>A touch is on the button.</summary>
    public bool pressed;
    /// <summary>It was tapped. Whoever acts on that lowers it.</summary>
    public bool down_pressed;
    /// <summary>Set by windows: it is the chosen one.</summary>
    public bool select;

    // For a scene's author; no rule reads these.
    public bool button_pressed;

    /// <summary>Its number in a set; set by windows.</summary>
    public int index;

    protected Texture? Image => Picture(texture, res_texture);

    protected Color Tint => (pressed ? pressedColor : normalColor).WithAlpha(alpha);

    public void EnabledFalse()
    {
        pressed = down_pressed = false;
        Enabled = false;
    }

    /// <summary>The plain rule: pressed under any touch, tapped at touch-down.</summary>
    protected void Poll()
    {
        var touch = TouchIn(Seen(rect));
        pressed = touch is not null;
        down_pressed = touch is { Phase: TouchPhase.Began };
    }

    protected void DrawImageShadow()
    {
        if (shadow_button)
        {
            DrawPicture(rect.Shifted(ShadowOffset), Image, HalfBlack);
        }
    }

    /// <summary>The image, or without one the skin's button or box.</summary>
    protected void DrawFace(Rect box, Color tint, Look look)
    {
        if (Image is { } image)
        {
            DrawPicture(box, image, look == Look.Hovered ? Gui.Lit(tint) : tint, look);
            return;
        }

        Gui.Color = tint;
        if (skin_button)
        {
            Gui.ButtonLook(box, look);
        }
        else
        {
            Gui.Box(box);
        }

        Gui.Color = Color.White;
    }

    protected void DrawSelection(bool behind)
    {
        if (select && select_back == behind)
        {
            DrawPicture(rect, texture_select, Tint);
        }
    }
}
