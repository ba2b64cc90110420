// Zooming and moving the map, and dragging out a squad's target on it.
public partial class sc_squad_controll
{
    private const float ZoomSpeed = 50;
    private const float RayLength = 5000;

    /// <summary>A shorter drag than this, in metres, is a click and tells no facing.</summary>
    private const float LeastDrag = 0.5f;

    /// <summary>A drag that began on the free map is under way.</summary>
    private bool placing;

    /// <summary>The camera's size or height, kept within its limits.</summary>
    public float Zoom
    {
        get => orthographic ? main_camera.OrthographicSize : main_camera.Entity.LocalPosition.Y;
        set
        {
            float zoom = Maths.Clamp(value, zoom_max.X, zoom_max.Y);
            if (orthographic)
            {
                main_camera.OrthographicSize = zoom;
            }
            else
            {
                main_camera.Entity.LocalPosition = main_camera.Entity.LocalPosition.WithY(zoom);
            }
        }
    }

    private static bool UsesTouch => sc_camera2.instance.Alive() && sc_camera2.instance.mobile;

    /// <summary>Moves the camera along x and z, within its limits.</summary>
    public void Pan(Vector2 metres)
    {
        var place = main_camera.Entity.Position;
        place.X = Maths.Clamp(place.X + metres.X, size_max_x.X, size_max_x.Y);
        place.Z = Maths.Clamp(place.Z + metres.Y, size_max_y.X, size_max_y.Y);
        main_camera.Entity.Position = place;
    }

    /// <summary>A band in pixels from the bottom left.</summary>
    private static Rect Band(Vector2 x, Vector2 y)
    {
        (float width, float height) = (Screen.Width, Screen.Height);
        return new Rect(x.X * width, height - y.X * height, width * (1 - x.X - x.Y), y.X * height - y.Y * width);
    }

    private void SteerMap()
    {
        if (button_zoom_plus.pressed || button_zoom_minus.pressed)
        {
            Zoom += (button_zoom_plus.pressed ? -ZoomSpeed : ZoomSpeed) * Time.Delta;
            return;
        }

        Pan(-DragInBand() * (main_camera.OrthographicSize / 20) * Time.Delta);
        if (target_pos && SelectedSquad.Alive())
        {
            PlaceTarget(SelectedSquad);
        }

        if (WindowKit.Take(ref but_target_close.down_pressed))
        {
            TargetPos(false);
        }
    }

    private Vector2 DragInBand()
    {
        const float TouchGain = 15;
        const float MouseGain = 120;
        var band = Band(current_limits_x, current_limits_y);
        if (UsesTouch)
        {
            return touch_mobile is { } touch && band.Contains(touch.Position) ? touch.Delta * TouchGain : default;
        }

        bool drags = !placing && Input.Held(Key.Mouse0) && band.Contains(Input.MousePosition);
        return drags ? new Vector2(Input.Axis("Mouse X"), Input.Axis("Mouse Y")) * MouseGain : default;
    }

    private void PlaceTarget(sc_squad_soldiers squad)
    {
        // On a desktop the left button is also the first touch, a tick later; it must count once.
        var touch = UsesTouch ? touch_mobile : null;
        var button = UsesTouch ? Key.Mouse1 : Key.Mouse0;
        var pointer = touch?.Position ?? Input.MousePosition;
        bool released = touch?.Phase == TouchPhase.Ended || Input.Released(button);
        if (Band(limits_x, limits_y).Contains(pointer) && !Band(limits_target_x, limits_target_y).Contains(pointer)
            && Physics.Raycast(main_camera.ScreenRay(pointer), out var hit, RayLength))
        {
            if (touch?.Phase == TouchPhase.Began || Input.Pressed(button))
            {
                placing = true;
                start_mouse_pos = hit.Point;
                target_arrow.Position = hit.Point;
            }

            if (placing)
            {
                Drag(squad, hit.Point, released);
            }
        }

        if (released)
        {
            EndPlacing();
        }
    }

    private void Drag(sc_squad_soldiers squad, Vector3 to, bool released)
    {
        var drag = (to - start_mouse_pos).Flat;
        float heading = (drag.Length() < LeastDrag ? start_mouse_pos - squad.Entity.Position : drag).Heading;
        target_arrow.Active = true;
        target_arrow.Rotation = SquadRules.Yawed(heading);
        if (released)
        {
            squad.SetPosition(start_mouse_pos, heading);
        }
    }

    private void EndPlacing()
    {
        placing = false;
        target_arrow.Active = false;
    }
}
