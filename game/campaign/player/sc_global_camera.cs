/// <summary>The gesture that the map's camera is being moved by.</summary>
public enum EnumCameraCondition
{
    None = 0,
    Zooming = 1,
    Rotate = 2,
}

/// <summary>The map's camera rig: it follows the player's army, and is zoomed, tilted and turned around it.</summary>
public class sc_global_camera : Component
{
    private const float LeastDrag = 5;
    private const float PinchSpeed = 5;
    private const float KeySpeed = 50;
    private const float Clearance = 6;

    public sc_global_input script_input;
    public Entity? target;
    public Camera main_camera;
    public Entity camera_child;
    public Entity camera_main;
    public EnumCameraCondition condition;
    public bool controll = true;
    public float speed = 10;
    public float angle = 45;
    public float distance = 10;
    public float distance_max = 100;
    public float distance_min = 5;
    public float angle_max = 90;
    public float angle_min = 10;
    public float touch_delta;
    public float touch_rotate;

    /// <summary>Times the frame time: the distance of one notch of the wheel, and the degrees of one pixel dragged.</summary>
    public float wheel_speed = 50;
    public float drag_speed = 5;

    /// <summary>The camera stays above whatever lies on these layers.</summary>
    public LayerMask ground;

    private float touchTurn;
    private float pitch;
    private float heading;

    public float GetAngle() => pitch;

    /// <summary>Tilts the view and turns it north.</summary>
    public void SetAngle(float _angle) => Look(_angle, 0);

    public void DoubleTouch()
    {
        touch_delta = touch_rotate = touchTurn = 0;
        switch (Input.Touches)
        {
            case []:
                condition = EnumCameraCondition.None;
                break;
            case [{ Phase: TouchPhase.Moved } one] when IsDrag(one) && script_input.CanPress(one.Position):
                Drag(one.Delta);
                condition = EnumCameraCondition.Rotate;
                break;
            case [var one, var other] when script_input.CanPress(one.Position) && script_input.CanPress(other.Position):
                touch_delta = PinchSpeed * (Vector2.Distance(one.Position, other.Position)
                    - Vector2.Distance(one.Position + one.Delta, other.Position + other.Delta));
                condition = EnumCameraCondition.Zooming;
                break;
        }
    }

    protected override void OnStart() => camera_child.LocalEuler = new Vector3(angle, 0, 0);

    protected override void OnFrame()
    {
        // While a window hides the display, keys and wheel are the window's.
        if (controll && script_input.IsRunning)
        {
            DoubleTouch();
            if (Input.Held(Key.Mouse1))
            {
                Drag(Input.MouseDelta);
            }

            Zoom();
            Turn();
        }

        if (target.Alive())
        {
            Follow(target.Position);
        }
    }

    private static float Keys(Key more, Key less) => Input.Held(more) ? KeySpeed : Input.Held(less) ? -KeySpeed : 0;

    /// <summary>A hand on a mouse moves slowly too, so a drag that has begun goes on at any pace.</summary>
    private bool IsDrag(Touch touch) => touch.Delta.Length() > LeastDrag || script_input.target_press_area.drag;

    private void Drag(Vector2 pixels) => (touch_rotate, touchTurn) = (-drag_speed * pixels.Y, drag_speed * pixels.X);

    private void Zoom()
    {
        float change = touch_delta != 0 ? touch_delta : script_input.IsCovered ? 0 : -Input.Wheel * wheel_speed;
        if (change != 0)
        {
            distance = Math.Clamp(distance + change * Time.Delta, distance_min, distance_max);
        }
    }

    private void Turn()
    {
        float tilt = touch_rotate != 0 ? touch_rotate : Keys(Key.W, Key.S);
        float turn = touchTurn != 0 ? touchTurn : 2 * Keys(Key.A, Key.D);
        if (tilt != 0 || turn != 0)
        {
            Look(Math.Clamp(pitch + tilt * Time.Delta, angle_min, angle_max), heading + turn * Time.Delta);
        }
    }

    private void Look(float down, float around)
    {
        (pitch, heading) = (down, around);
        Entity.Euler = new Vector3(pitch, heading, 0);
    }

    private void Follow(Vector3 place)
    {
        float share = Math.Clamp(speed * Time.Delta, 0, 1);
        Entity.Position = Vector3.Lerp(Entity.Position, place, share);
        camera_main.LocalPosition = new Vector3(0, 0, float.Lerp(camera_main.LocalPosition.Z, -distance, share));
        KeepAboveGround();
    }

    /// <summary>Where a mountain stands behind the army, the view is tilted over it for as long as it must be.</summary>
    private void KeepAboveGround()
    {
        const float Above = 500;
        float reach = MathF.Max(-camera_main.LocalPosition.Z, 1);
        float least = 0;
        if (Physics.Raycast(camera_main.Position + Vector3.Up * Above, -Vector3.Up, out var hit, 2 * Above, ground))
        {
            least = float.RadiansToDegrees(MathF.Asin(Math.Clamp((hit.Point.Y + Clearance - Entity.Position.Y) / reach, 0, 1)));
        }

        float lift = MathF.Max(least - pitch - angle, 0);
        camera_child.LocalRotation = Quaternion.Slerp(camera_child.LocalRotation, Quaternion.FromEuler(angle + lift, 0, 0), 0.2f);
    }
}
