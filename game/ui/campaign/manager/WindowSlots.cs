/// <summary>One slot of the campaign's window table: the window, and what becomes of the map while it is open.</summary>
public class ClassGWSit
{
    public Entity? window;
    public ResourcesTransform window_ui = new();

    /// <summary>The time scale: 0 also freezes animations and the preview. The map is paused either way.</summary>
    public int time;

    /// <summary>A canvas window, which gets hints as popups; an immediate-mode window gets the hint line.</summary>
    public bool UI;
    public bool _camera;
    public bool empty_camera;
    public bool light;
    public bool input;
    public bool pause = true;
    public bool camera_controll;
    public bool fon_windows;
    public bool play_sound = true;
}

/// <summary>One slot of the table of background windows.</summary>
public class ClassFGWN
{
    public Entity? window;
    public ResourcesTransform window_ui = new();
    public bool camera_controll;
    public ClassGWNTouchLimit touch_limit = new();
}

/// <summary>The margins of the screen in which the map takes no touches.</summary>
public class ClassGWNTouchLimit
{
    public bool activate;
    public Vector2 x;
    public Vector2 y;
}

/// <summary>A campaign window without the canvas base class that sets itself up at every opening.</summary>
public interface ICampaignWindow
{
    void Activate();
}

/// <summary>A window that is not simply left for the one before it when Escape is pressed.</summary>
public interface IEscapeHandler
{
    /// <summary>Does what the window's own back button does, or nothing where the player must choose.</summary>
    void Escape();
}

/// <summary>Shows a cross on a back button that closes the last window, and an arrow otherwise.</summary>
public class ui_button_back : Component
{
    public Sprite? image_back;
    public Sprite? image_close;

    protected override void OnEnable() => StartRoutine(ChoosePicture());

    // The manager records a window in its history only after showing it.
    private IEnumerator<Wait> ChoosePicture()
    {
        yield return Wait.RealSeconds(0.01f);
        var image = Entity.Get<UiImage>();
        if (image_back is not null && image_close is not null && image.Alive())
        {
            image.Sprite = global_windows.instance.Alive() && global_windows.instance.history.Count < 2 ? image_close : image_back;
        }
    }
}
