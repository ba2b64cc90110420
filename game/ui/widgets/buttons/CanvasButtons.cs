/// <summary>A canvas element that is polled like an immediate button: it mirrors its place into a touch rectangle.</summary>
public class gui_convas_button : Widget
{
    /// <summary>Pixels of touch rectangle for each canvas unit, over the scale value.</summary>
    public const float SizeFactor = 0.002f;

    /// <summary>A key that presses it too.</summary>
    public Key key;
    public bool pressed;
    public bool down_pressed;
    /// <summary>Flipped by every touch-down.</summary>
    public bool pressing;
    /// <summary>The image is coloured by <see cref="pressing"/>.</summary>
    public bool activate;
    public Color color_normal = Color.White;
    public Color color_pressing = Color.White;
    public Vector2 in_side_touch_position;
    public bool pressing_old;
    public Rect rect;
    public UiImage? image;
    public UiRect? canvas_transform;

    // For a scene's author; no rule reads this.
    public Vector2 touch_position;

    private UiRect element;
    private int canvasDepth;

    protected override int TouchDepth => canvasDepth;

    /// <summary>Shows or hides the button, picture and all.</summary>
    public void SetEnabled(bool on)
    {
        image = image.Alive() ? image : Get<UiImage>();
        if (image.Alive())
        {
            image.Enabled = on;
        }

        // What is drawn on the button goes with it.
        foreach (var child in Entity.Children)
        {
            child.Active = on;
        }

        Enabled = on;
    }

    public Vector2 GetTouchPos() => in_side_touch_position;

    protected override void OnCreate()
    {
        var (own, canvas) = (Get<UiRect>(), Entity.GetInParents<UiCanvas>());
        element = own.Alive() ? own : Entity.Add<UiRect>();
        canvasDepth = canvas.Alive() ? canvas.Depth : depth;
        image = Get<UiImage>();
        pressing_old = !pressing;
    }

    protected override void OnDisable() => pressed = down_pressed = false;

    protected override void OnLateFrame()
    {
        Place();
        Poll();
        if (!image.Alive())
        {
            return;
        }

        image.Look = LookOf(rect, pressed);
        if (activate && pressing != pressing_old)
        {
            pressing_old = pressing;
            image.Color = pressing ? color_pressing : color_normal;
        }
    }

    private void Place()
    {
        var upwards = element.AnchorMin + (canvas_transform.Alive() ? element.AnchoredPosition / canvas_transform.Size : Vector2.Zero);
        var size = element.SizeDelta * SizeFactor * Third;
        rect = new Rect(new Vector2(upwards.X, 1 - upwards.Y) * Screen.Size - size / 2, size);
    }

    private void Poll()
    {
        var touch = TouchIn(rect);
        bool keyed = key != Key.None && !InputGated && !Gui.IsTyping;
        pressed = touch is not null || keyed && Input.Held(key);
        down_pressed = touch is { Phase: TouchPhase.Began } || keyed && Input.Pressed(key);
        pressing ^= down_pressed;
        in_side_touch_position = touch is { } inside ? OnScreen(inside) : Vector2.Zero;
        if (!InputGated && Input.TouchCount > 0)
        {
            touch_position = OnScreen(touch ?? Input.Touches[^1]);
        }
    }
}

/// <summary>Tells whether a canvas element is held, so that the map under it can ignore the touch.</summary>
public class gui_button_ui : Component, IPointerHandler
{
    private const float ReleaseSeconds = 0.01f;

    public bool pressed;

    public void OnPointerDown(PointerEvent pointer) => pressed = true;

    public void OnPointerUp(PointerEvent pointer) => Invoke(nameof(PressedFalse), ReleaseSeconds);

    public void OnPointerExit(PointerEvent pointer) => Invoke(nameof(PressedFalse), ReleaseSeconds);

    public void PressedFalse() => pressed = false;

    protected override void OnEnable() => pressed = false;

    protected override void OnDisable() => pressed = false;
}

/// <summary>Turns canvas events into flags that last for one frame's updates.</summary>
public class gui_canvas_button_event : Component
{
    public bool down_pressed;

    // For a scene's author; no rule reads this.
    public bool pressed;

    public void Pressed() => pressed = true;

    public void DownPressed() => down_pressed = true;

    protected override void OnLateFrame() => pressed = down_pressed = false;
}

/// <summary>Spins a canvas element.</summary>
public class gui_convas_edit : Component
{
    /// <summary>Degrees a second.</summary>
    public float rotate;
    public UiRect? rect_transform;

    protected override void OnStart() => rect_transform = Get<UiRect>();

    protected override void OnFrame()
    {
        if (rotate != 0 && rect_transform.Alive())
        {
            rect_transform.Entity.Rotate(0, 0, rotate * Time.Delta);
        }
    }
}

/// <summary>Widens a canvas element by the number of characters in a text.</summary>
public class gui_convas_width_text : Component
{
    public UiRect? rect_transform;
    public UiText? text;
    public float minimal;
    public float offset;
    public float scale = 1;
    public float text_scale;

    protected override void OnFrame()
    {
        if (!rect_transform.Alive() || !text.Alive())
        {
            return;
        }

        text_scale = offset + scale * text.Text.Length;
        rect_transform.SizeDelta = new Vector2(MathF.Max(text_scale, minimal), rect_transform.SizeDelta.Y);
    }
}
