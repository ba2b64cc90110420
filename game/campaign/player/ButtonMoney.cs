/*
 * Pays money through script_info when a touch begins on the button, then switches the button off
 * until a delayed call enables it again. OnStart reads the network state into intrnetAn, which
 * sets whether the button is enabled and whether Show pays. Each late frame lays out rect and
 * tests the touch against it, and Draw then paints from that same rect and pressed state.
 */
using Oathfield.Engine.Widgets;

/// <summary>A button that grants a little money, at most once a minute, while the machine is online.</summary>
public class ButtonMoney : Widget
{
    private const float RestSeconds = 60;

    public int money = 500;

    /// <summary>The size follows the screen's scale value instead of its sides.</summary>
    public bool proporce;
    public bool center;
    public bool Shadow;
    public bool shadow_button;
    public float shadow_size = 0.3f;
    public float font_size;
    public float alpha = 1;
    public Vector2 font_position;
    public Texture? texture;
    public AudioClip? sound;
    public GuiStyle? gui_style_text;
    public Color normalColor = Color.White;
    public Color pressedColor = new(0.5f, 0.5f, 0.5f, 1);
    public string text = "";
    public sc_info? script_info;
    public bool pressed;
    public bool down_pressed;
    public Rect rect;
    public bool intrnetAn;

    public void wwwGETUrl() => Enabled = intrnetAn = App.NetworkReachable;

    public void Show()
    {
        if (!intrnetAn)
        {
            return;
        }

        if (script_info.Alive())
        {
            script_info.AddMoney(money);
        }

        // The rest begins even if there was no script_info to pay into.
        Enabled = false;
        Invoke(nameof(ButtonTrue), RestSeconds);
    }

    public void ButtonTrue() => Enabled = true;

    public void EnabledFalse() => pressed = down_pressed = Enabled = false;

    public bool IsDownPressed() => down_pressed;

    protected override void OnStart() => wwwGETUrl();

    protected override void OnLateFrame()
    {
        var size = proporce ? LocalScale * Third : LocalBox.Size;
        // With center set, the position marks the middle: a size of 100 by 40 starts 50 and 20
        // before it.
        rect = new Rect(LocalBox.Position - (center ? size / 2 : Vector2.Zero), size);
        var touch = TouchIn(rect);
        (pressed, down_pressed) = (touch is not null, touch is { Phase: TouchPhase.Began });
        // Only the frame in which the touch begins goes on, so a held finger pays once.
        if (!down_pressed)
        {
            return;
        }

        PlaySound(sound, Entity.Position);
        Show();
    }

    protected override void Draw()
    {
        Gui.Block(rect, wheelToo: false);
        if (shadow_button)
        {
            DrawPicture(rect.Shifted(new Vector2(shadow_size)), texture, HalfBlack);
        }

        DrawPicture(rect, texture, (pressed ? pressedColor : normalColor).WithAlpha(alpha));

        var style = Sized(gui_style_text, (font_size + 1) * Third / 100);
        // font_position is a share of the button's size: 0.5 moves the caption by half the width
        // or height.
        var caption = rect.Shifted(rect.Size * font_position);
        if (Shadow)
        {
            // Drawn before the caption so that the white text lies on top.
            DrawText(caption.Shifted(new Vector2(shadow_size * Third / 1000)), text, style, Color.Black);
        }

        DrawText(caption, text, style, Color.White);
    }
}
