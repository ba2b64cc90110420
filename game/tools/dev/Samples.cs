using Oathfield.Tools;

/// <summary>Shoots at each click, at the pitch that a trial formula gives for a range.</summary>
public class sc_test : ToolComponent, IOutlined
{
    private const int MarkSpacing = 10;

    /// <summary>The projectile.</summary>
    public Template? target;

    /// <summary>A bar as long as the range.</summary>
    public Entity? cube;
    public float distance = 50;
    public float force = 5000;
    public float force_index = 5000;
    public float sqr_index = 5000;
    public float delta = 5;
    public float delta2 = 5;

    /// <summary>The point above a target to aim an arrow at, or the angles that look there.</summary>
    public Vector3 CalcArrow(Vector3 _position1, Vector3 _position2, bool _angle)
    {
        float away = Vector3.Distance(_position1, _position2);
        float lift = away * away / (delta * 870);
        float climb = _position2.Y - _position1.Y;
        if (climb > 15)
        {
            lift *= climb / (delta * 410) + 1;
        }
        else if (climb < -5)
        {
            lift /= -climb / (delta * 450) + 1;
        }

        var aim = _position2 + Vector3.Up * lift;
        return _angle ? Quaternion.Look(aim - _position1).Euler : aim;
    }

    public void DrawOutline()
    {
        Gizmos.Line(Vector3.Zero, Vector3.Forward * distance, Color.White);
        for (int mark = 0; mark <= Maths.CeilToInt(distance / MarkSpacing); mark++)
        {
            Gizmos.Line(new Vector3(0, 1, mark * MarkSpacing), new Vector3(0, -1, mark * MarkSpacing), Color.Red);
        }
    }

    protected override void OnFrame()
    {
        if (cube.Alive())
        {
            cube.LocalScale = new Vector3(1, 1, distance);
        }

        if (Input.Pressed(Key.Mouse0))
        {
            Shoot();
        }
    }

    private void Shoot()
    {
        float forHeight = delta2 * (Entity.Position.Y * delta / MathF.Sqrt(distance));
        float pitch = distance * force_index + distance * distance / sqr_index - forHeight;
        if (target is null || !float.IsFinite(pitch))
        {
            Log.Warning($"{this} needs a projectile, and a distance above 0.");
            return;
        }

        Entity.Euler = new Vector3(-pitch, 0, 0);
        if (target.Instantiate(Entity.Position, Entity.Rotation).Get<Body>() is var body && body.Alive())
        {
            body.AddRelativeForce(Vector3.Forward * force);
        }
        else
        {
            Log.Warning($"{target} has no body to push.");
        }
    }
}

/// <summary>Shows how its object lines up with the ground below: the normal, its forward way, and that way along the slope.</summary>
public class sc_test2 : ToolComponent
{
    private const float Reach = 10;

    public void EnemyHit(int _d) => Log.Info($"EnemyHit{_d}");

    protected override void OnFrame()
    {
        if (!Physics.Raycast(Entity.Position, Vector3.Down, out var ground, Reach))
        {
            return;
        }

        var left = Quaternion.FromEuler(0, -90, 0) * Entity.Forward;
        Gizmos.Ray(ground.Point, ground.Normal, Color.Red);
        Gizmos.Ray(ground.Point, Entity.Forward, Color.Blue);
        Gizmos.Ray(ground.Point, Vector3.Cross(ground.Normal, left), Color.Green);
    }
}

/// <summary>Moves a point by a fixed step in every frame, and tells when the game ends.</summary>
public class sc_test3 : ToolComponent
{
    private const float Step = 0.01f;

    private static readonly Vector3 Goal = new(40, 5, 90);

    public Entity? bone;
    public Entity? target;
    public Vector3 temp;

    public void UnpackPrefab() => Log.Info(nameof(UnpackPrefab));

    protected override void OnCreate() => App.Ending += Farewell;

    protected override void OnDestroy() => App.Ending -= Farewell;

    protected override void OnFrame() => temp = Maths.MoveTowards(temp, Goal, Step);

    private void Farewell(float seconds) => Log.Info($"Application ending after {seconds} seconds");
}

/// <summary>Rides its body up and down.</summary>
public class sc_test_script_0 : ToolComponent
{
    private const float Top = 2;

    public Body? rigid_body;
    public float target_pos = Top;
    public float current_pos;

    protected override void OnStart() => rigid_body = Get<Body>();

    protected override void OnFrame()
    {
        current_pos = Maths.MoveTowards(current_pos, target_pos, Time.Delta);
        if (MathF.Abs(current_pos - target_pos) < 0.1f)
        {
            target_pos = target_pos == 0 ? Top : 0;
        }

        if (rigid_body.Alive())
        {
            rigid_body.Position = rigid_body.Position.WithY(current_pos);
        }
    }
}

/// <summary>Shows that a delayed call of a method that does not exist does no harm.</summary>
public class sc_test_empty : ToolComponent
{
    public static readonly IReadOnlyList<int> st_list = [];
    public static readonly float UpdateCount;

    public float FixedUpdateCount;
    public float DrawUpdateCount;
    public float DrawFixedUpdateCount;

    protected override void OnStart() => Invoke("UpdateCounts", 1);
}

// Components without behaviour, to weigh what merely having one costs.
public class sc_test_script_1 : ToolComponent
{
    public Entity? target;
}

public class sc_test_script_a : ToolComponent;

public class Versions : ToolComponent;

public class sc_utils : ToolComponent
{
    public static class Functions
    {
        /// <summary>The same direction, between -180 and 180 degrees.</summary>
        public static float Angle180Single(float angle) => Maths.DeltaAngle(0, angle);
    }
}
