/// <summary>An area in which a swipe gives the direction of a strike; holding long enough or letting go strikes.</summary>
public class gui_attack_area : PlacedWidget
{
    private const int SwipesWithHelp = 3;

    /// <summary>The swipe, in pixels, at which the arrow has its own length.</summary>
    private const float ArrowLength = 200;

    /// <summary>The hint, the arrow, and the marker at the swipe's start.</summary>
    public UiRect area;
    public UiRect? arrow;
    public UiRect? arrow_point;
    /// <summary>Seconds that a swipe must be held before it strikes.</summary>
    public float press_timer_max;
    /// <summary>Shorter swipes, in tenths of the scale value, have no direction.</summary>
    public float radius_max;

    // A layout may give it a look, but it shows itself only through the canvas parts above.
    public Texture? texture;
    public Texture? texture_arrow;
    public bool box;
    public bool shadow;
    public float alpha = 1;
    public float alpha_text = 1;
    public Color color = Color.White;
    public GuiSkin? gui_skin;
    public GuiStyle? gui_style;

    /// <summary>Strike now.</summary>
    public bool pressed;
    /// <summary>The finger was lifted in this frame.</summary>
    public bool pressed_end;
    public bool start_pressed;
    public bool draw_help;
    public bool draw_arrow;
    /// <summary>The swipe in pixels, y downwards.</summary>
    public Vector2 kick_direction;
    public Vector2 delta;
    /// <summary>The finger and the swipe's start, y upwards.</summary>
    public Vector2 touch_position;
    public Vector2 start_position;
    public Vector2 in_side_touch_position;
    public int press_count;
    public int touch_id;
    public float press_timer;

    // For a scene's author; no rule reads this.
    /// <summary>The finger, y downwards.</summary>
    public Vector2 touch_invert_position;

    public void Reset()
    {
        EndArrow();
        pressed = pressed_end = false;
    }

    public Vector2 GetTouchPos() => in_side_touch_position;

    public void StartArrow(float x, float y)
    {
        draw_arrow = true;
        start_position = new Vector2(x, y);
        Show(arrow, true);
        Show(arrow_point, true);
        if (press_count < SwipesWithHelp)
        {
            press_count++;
            return;
        }

        draw_help = false;
        Prefs.SetInt(PrefKey.FireHelp, 1);
    }

    public void EndArrow()
    {
        draw_arrow = false;
        Show(arrow, false);
        Show(arrow_point, false);
    }

    protected override void OnFrame()
    {
        if (!InputGated)
        {
            Poll();
        }

        Place(Third, Vector2.Zero, LocalBox.Size);
        if (gui_style is { WordWrap: true })
        {
            (gui_style.FixedWidth, gui_style.FixedHeight) = (size.X * text_max_size.X, size.Y * text_max_size.Y);
        }

        kick_direction = delta.Length() > radius_max * scale / 10 ? delta : Vector2.Zero;
        var swipe = draw_arrow ? touch_position - start_position : Vector2.Zero;
        delta = new Vector2(swipe.X, -swipe.Y);
        if (!draw_arrow || !arrow.Alive())
        {
            return;
        }

        arrow.Entity.LocalEuler = new Vector3(0, 0, -MathF.Atan2(swipe.X, swipe.Y) * Maths.RadToDeg);
        arrow.Entity.LocalScale = new Vector3(1, swipe.Length() / ArrowLength, 1);
    }

    private void Show(UiRect? part, bool shown)
    {
        if (!part.Alive())
        {
            return;
        }

        if (shown)
        {
            part.ScreenPosition = start_position;
        }

        part.Entity.Active = shown;
    }

    private void Poll()
    {
        pressed_end = false;
        foreach (var touch in Input.Touches)
        {
            if (touch.Phase == TouchPhase.Began && rect.Contains(OnScreen(touch)))
            {
                (start_pressed, touch_id) = (true, touch.FingerId);
                StartArrow(touch.Position.X, touch.Position.Y);
            }

            if (!draw_arrow || touch.FingerId != touch_id)
            {
                continue;
            }

            if (touch.Phase != TouchPhase.Canceled)
            {
                Track(touch);
                return;
            }

            // A cancelled touch ends the swipe without a strike.
            start_pressed = false;
            EndArrow();
        }

        (press_timer, pressed, in_side_touch_position) = (press_timer_max, false, Vector2.Zero);
    }

    private void Track(in Touch touch)
    {
        pressed_end = touch.Phase == TouchPhase.Ended && start_pressed;
        if (pressed_end)
        {
            EndArrow();
        }

        touch_position = touch.Position;
        in_side_touch_position = touch_invert_position = OnScreen(touch);
        if (press_timer > 0)
        {
            press_timer -= Time.Delta;
        }

        if (start_pressed && (press_timer <= 0 || pressed_end))
        {
            pressed = true;
        }

        if (pressed_end)
        {
            start_pressed = false;
        }
    }
}

/// <summary>A round button with a knob: dragging the knob gives the direction of a strike or a block.</summary>
public class gui_button_fire : Widget
{
    private const float HeldReach = 1.5f;
    private const float SoonSeconds = 0.3f;
    private const float LaterSeconds = 1;

    /// <summary>Its reach at rest, which is also the knob's travel, and two thirds of its reach while held.</summary>
    public float radius_min = 1;
    public float radius_max = 3;
    public float press_timer_max;
    public UiRect? image;

    // A layout may give it a look, but it shows itself only through the knob.
    public float alpha = 1;
    public Texture? tex_joystick;
    public Color normalColor = Color.White;
    public Color pressedColor = Color.Gray;

    /// <summary>Strike now.</summary>
    public bool pressed;
    public bool pressed_end;
    public bool down_pressed;
    public bool can_pressed;
    public bool start_pressed;
    /// <summary>The knob's drag in pixels, y downwards.</summary>
    public Vector2 kick_direction;
    public Vector2 in_side_touch_position;
    public float radius;
    public float scale;
    public float press_timer;
    /// <summary>The centres of button and knob.</summary>
    public Vector2 position1;
    public Vector2 position2;
    public Vector2 touch_position;
    public Vector2 joystick_position;

    // For a scene's author; no rule reads this.
    public float size1;

    public Vector2 GetTouchPos() => in_side_touch_position;

    public void CheckPressed()
    {
        can_pressed = Entity.ActiveInScene;
        Invoke(nameof(CheckPressed), can_pressed ? LaterSeconds : SoonSeconds);
    }

    protected override void OnStart() => Invoke(nameof(CheckPressed), SoonSeconds);

    protected override void OnEnable() => Switch(true);

    protected override void OnDisable() => Switch(false);

    protected override void OnFrame()
    {
        position1 = LocalPosition * Screen.Size;
        touch_position = InputGated ? Vector2.Zero : Poll();
        kick_direction = touch_position.Length() > radius_min * scale / 3 ? touch_position : Vector2.Zero;
        if (radius_min < radius_max)
        {
            joystick_position = Maths.MoveTowards(Vector2.Zero, touch_position, radius_min * scale);
        }
        else
        {
            radius_max = radius_min;
        }

        scale = (Screen.Width + Screen.Height) / 10;
        size1 = LocalScale.X * scale;
        position2 = position1 + joystick_position;
        if (image.Alive())
        {
            image.SetAnchor(new Vector2(position2.X / Screen.Width, 1 - position2.Y / Screen.Height));
        }
    }

    private void Switch(bool on)
    {
        pressed = false;
        if (image.Alive())
        {
            image.Entity.Active = on;
        }
    }

    /// <summary>From the centre to the finger that holds the button.</summary>
    private Vector2 Poll()
    {
        pressed_end = down_pressed = false;
        foreach (var touch in Input.Touches)
        {
            if (can_pressed && Vector2.Distance(OnScreen(touch), position1) <= radius * scale)
            {
                return Follow(touch);
            }
        }

        (press_timer, radius, in_side_touch_position) = (press_timer_max, radius_min, Vector2.Zero);
        pressed = start_pressed = false;
        return Vector2.Zero;
    }

    private Vector2 Follow(in Touch touch)
    {
        in_side_touch_position = OnScreen(touch);
        pressed_end = touch.Phase == TouchPhase.Ended;
        down_pressed = touch.Phase == TouchPhase.Began;
        start_pressed |= down_pressed;
        if (press_timer > 0)
        {
            press_timer -= Time.Delta;
        }

        if (!start_pressed)
        {
            return Vector2.Zero;
        }

        pressed |= press_timer <= 0 || pressed_end;
        radius = HeldReach * radius_max;
        return in_side_touch_position - position1;
    }
}
