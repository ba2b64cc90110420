/// <summary>The joystick of the battle screen. Its base jumps under the finger, unless it is static; its knob is a canvas image.</summary>
public class in_joystick : Widget
{
    private const float HeldReach = 1.5f;

    public bool statical;
    /// <summary>While no finger holds it, the movement keys deflect it.</summary>
    public bool keyboard;
    /// <summary>The dead zone.</summary>
    public float min_magnitude = 0.6f;
    /// <summary>The deflection, -1 to 1 on each axis, y downwards.</summary>
    public Vector2 direction;
    /// <summary>The knob's travel and the reach of the base, in units of <see cref="scale"/>.</summary>
    public float radius_min = 0.4f;
    public float radius_max = 1;
    public float size_diff = 0.45f;
    public float alpha = 1;
    public Texture? tex_joystick = WidgetLook.Picture("skin/disc");
    public Texture? tex_joystick_back = WidgetLook.Picture("skin/ring");
    public Color normalColor = Color.White;
    public Color pressedColor = Color.Gray;
    public UiRect? image;
    /// <summary>A second joystick that is given this one's output and gives it its own settings.</summary>
    public in_joystick? double_joystick;

    /// <summary>The centres of base and knob.</summary>
    public Vector2 position1;
    public Vector2 position2;
    public Vector2 touch_position;
    public Vector2 in_side_touch_position;
    public Vector2 joystick_position;
    /// <summary>From the base to its home, in fractions of the screen.</summary>
    public Vector2 offset_position;
    public Vector2 touch_pos;
    public float size1;
    public float size2;
    public float radius;
    public float scale;
    public bool pressed;

    public Vector2 GetTouchPos() => in_side_touch_position;

    /// <summary>Draws base and knob, for an owner that has no canvas image to show them.</summary>
    public void DrawJoystick()
    {
        Gui.Depth = depth;
        var tint = (pressed ? pressedColor : normalColor).WithAlpha(alpha);
        DrawPicture(new Rect(position1 - new Vector2(size1 / 2), new Vector2(size1)), tex_joystick_back, tint);
        DrawPicture(new Rect(position2 - new Vector2(size2 / 2), new Vector2(size2)), tex_joystick, tint);
    }

    protected override void OnEnable() => Switch(true);

    protected override void OnDisable() => Switch(false);

    protected override void OnFrame()
    {
        position1 = (LocalPosition - offset_position) * Screen.Size;
        touch_position = Hold();
        Deflect(radius_min * scale);
        scale = (Screen.Width + Screen.Height) / 10;
        size1 = LocalScale.X * scale;
        size2 = size1 * size_diff;
        position2 = position1 + joystick_position;
        if (double_joystick.Alive())
        {
            Mirror(double_joystick);
        }

        if (image.Alive())
        {
            image.SetAnchor(new Vector2(position2.X / Screen.Width, 1 - position2.Y / Screen.Height));
        }
    }

    private void Switch(bool on)
    {
        direction = Vector2.Zero;
        if (image.Alive())
        {
            image.Entity.Active = on;
        }
    }

    private void Deflect(float travel)
    {
        joystick_position = Maths.MoveTowards(Vector2.Zero, touch_position, travel);
        direction = travel > 0 ? Vector2.Clamp(touch_position / travel, -Vector2.One, Vector2.One) : Vector2.Zero;
        if (keyboard && !pressed && !InputGated && !Gui.IsTyping)
        {
            direction = new Vector2(Input.Axis("Horizontal"), -Input.Axis("Vertical"));
        }

        if (direction.Length() <= min_magnitude)
        {
            direction = Vector2.Zero;
        }
    }

    private void Mirror(in_joystick other)
    {
        other.direction = direction;
        other.in_side_touch_position = in_side_touch_position;
        Entity.LocalPosition = other.Entity.LocalPosition;
        statical = other.statical;
        radius_max = other.radius_max;
    }

    /// <summary>From the base to the touch that holds the joystick.</summary>
    private Vector2 Hold()
    {
        if (InputGated)
        {
            return Vector2.Zero;
        }

        foreach (var touch in Input.Touches)
        {
            touch_pos = OnScreen(touch);
            if (Vector2.Distance(touch_pos, position1) > radius * scale)
            {
                continue;
            }

            in_side_touch_position = touch_pos;
            if (touch.Phase == TouchPhase.Began && !statical)
            {
                offset_position = LocalPosition - touch_pos / Screen.Size;
            }

            (pressed, radius) = (true, HeldReach * radius_max);
            return touch_pos - position1;
        }

        if (!pressed)
        {
            offset_position = Vector2.Zero;
        }

        (pressed, radius, in_side_touch_position) = (false, radius_max, Vector2.Zero);
        return Vector2.Zero;
    }
}
