/// <summary>The hints that teach a new player the map's camera.</summary>
public enum EnumInputHelp
{
    None = 0,
    Zoom = 1,
    Rotate = 2,
}

/// <summary>The campaign map's head-up display: its buttons, its hints and the area in which a press is meant for the map.</summary>
public class sc_global_input : Component
{
    /// <summary>The preference that counts the hints that the player has followed.</summary>
    public const string HintsKey = "InputHelp";

    /// <summary>By so much the distance or the pitch must change before its hint goes.</summary>
    private const float Learnt = 20;

    public sc_language language;
    public global_windows global_windows;
    public ui_info info;
    public EnumInputHelp current_help;
    public Drel.sc_input_area target_press_area;
    public UiImage image_avatar;
    public UiText?[] text_button = [];
    public UiRect rect_transform_task;
    public UiRect?[] rect_transform_help = [];
    public gui_button_ui[] ignore_elements = [];

    /// <summary>Left and right margin, as shares of the screen's width.</summary>
    public Vector2 touch_limit_x;

    /// <summary>Bottom and top margin, as shares of the screen's width plus its height.</summary>
    public Vector2 touch_limit_y = new(0.024f);
    public Vector2 current_touch_limit_x;
    public Vector2 current_touch_limit_y = new(0.024f);
    public float help_zoom;
    public float help_rotate;

    /// <summary>The pointer is on a window that lies over the display.</summary>
    public bool IsCovered => IsCoveredAt(Input.Pointer);

    private static sc_global_camera Rig => sc_global_game.instance.script_camera;

    /// <summary>Whether such a window lies at a point, counted in pixels from the top left.</summary>
    public bool IsCoveredAt(Vector2 point) => Gui.IsCovered(point, Get<UiCanvas>()!.Depth);

    /// <summary>Whether a touch at a pixel, counted from the bottom left, is meant for the map.</summary>
    public bool CanPress(Vector2 _position)
    {
        // A mouse that went down on a window over the display, such as the siege camp's, drags nothing behind it.
        if (Array.Exists(ignore_elements, element => element.pressed) || Input.Held(Key.Mouse0) && !target_press_area.pressed)
        {
            return false;
        }

        var sides = current_touch_limit_x * Screen.Width;
        var ends = current_touch_limit_y * (Screen.Width + Screen.Height);
        return _position.X > sides.X && _position.X < Screen.Width - sides.Y
            && _position.Y > ends.X && _position.Y < Screen.Height - ends.Y;
    }

    public void SetTouchLimit(Vector2 _x, Vector2 _y) => (current_touch_limit_x, current_touch_limit_y) = (_x, _y);

    public void ReSetTouchLimit() => SetTouchLimit(touch_limit_x, touch_limit_y);

    public void PressTargetArea() => sc_global_player.instance.PressTarget(target_press_area.pressed_position);

    /// <summary>A press of a head-up button, by click or by key. It need not blink for attention any more.</summary>
    public void Button(int _button)
    {
        global_windows.Button(_button);
        if (Get<sc_button_help>() is var blinking && blinking.Alive())
        {
            blinking.ButtonPressed(_button);
        }
    }

    public void OpenWindow(int _window) => global_windows.ActivateWindow(_window, true);

    public void SetAvatar() => image_avatar.Sprite = sc_info_simple.instance.GetAvatar().sprite.LoadAsync();

    public void ActivateHelp(EnumInputHelp _help)
    {
        current_help = _help;
        foreach (var (index, hint) in rect_transform_help.Index())
        {
            if (hint.Alive())
            {
                hint.Entity.Active = index == (int)_help;
            }
        }
    }

    public void LoadHelp()
    {
        (help_zoom, help_rotate) = (Rig.distance, Rig.GetAngle());
        ActivateHelp(Prefs.GetInt(HintsKey) switch { 0 => EnumInputHelp.Zoom, 1 => EnumInputHelp.Rotate, _ => EnumInputHelp.None });
    }

    protected override void OnStart()
    {
        SetAvatar();
        Invoke(nameof(LoadHelp), 1);
    }

    /// <summary>The options can change the language while the display is hidden behind them.</summary>
    protected override void OnEnable()
    {
        foreach (var (row, caption) in text_button.Index())
        {
            if (caption.Alive())
            {
                caption.Text = language.global_menu[row];
            }
        }
    }

    protected override void OnFrame()
    {
        bool followed = current_help switch
        {
            EnumInputHelp.Zoom => MathF.Abs(Rig.distance - help_zoom) > Learnt,
            EnumInputHelp.Rotate => MathF.Abs(Rig.GetAngle() - help_rotate) > Learnt,
            _ => false,
        };
        if (!followed)
        {
            return;
        }

        Prefs.SetInt(HintsKey, (int)current_help);
        LoadHelp();
    }
}
