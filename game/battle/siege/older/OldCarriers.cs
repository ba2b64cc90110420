/// <summary>What the oldest ship and siege tower share: men ride on them along a path, and leave over a platform at its end.</summary>
public abstract class OldCarrier : RestartingEngine
{
    protected const float PointReached = 0.1f;

    /// <summary>The platform's pitch on the way, and at the end.</summary>
    public float platform_angle = -60;
    public float platform_angle_open = -60;

    /// <summary>Its arrival is the signal to storm.</summary>
    public bool can_attack = true;
    public Entity platform;

    /// <summary>Parts that turn with the platform.</summary>
    public Entity[] platforms = [];
    public WayObstacle? stop_ob;
    public Entity[] target_point = [];
    public Entity archer_points;
    public Entity swordsman_points;
    public Entity? point;
    public Collider _collider;
    public bool open_platform;
    public float angle_temp;

    protected abstract int Team { get; }

    /// <summary>The body or the engine that carries it.</summary>
    protected abstract Component Hull { get; }

    public void AddPoints() => CarriedPoints.Offer(sc_game.instance, Team, swordsman_points, archer_points);

    public void RestartShip() => AddPoints();

    public void Death() => sc_game.instance.AddSiegeDestroy(ReportText.TowerDestroyed, Team);

    public virtual void OpenPlatform()
    {
        SetLanded(true);
        if (stop_ob.Alive())
        {
            stop_ob.Enabled = false;
        }

        if (can_attack && sc_fight.instance.Alive())
        {
            sc_fight.instance.can_attack = true;
        }

        CarriedPoints.Release(archer_points);
        CarriedPoints.Release(swordsman_points);
    }

    protected void SetOutAgain()
    {
        point = target_point.FirstOrDefault();
        SetLanded(false);
        archer_points.Active = swordsman_points.Active = true;
        ReturnToStart();
        Invoke(nameof(AddPoints), 0.1f);
    }

    protected void SwingPlatform() => Drawbridge.Swing(platform, platforms, angle_temp);

    /// <summary>Moves so many metres, and as many degrees, into a point's pose; answers the distance that is left.</summary>
    protected float GlideTo(Entity goal, float step)
    {
        Entity.Position = Maths.MoveTowards(Entity.Position, goal.Position, step);
        Entity.Euler = Maths.MoveTowards(Functions.Angle180(Entity.Euler), Functions.Angle180(goal.Euler), step);
        return Vector3.Distance(Entity.Position, goal.Position);
    }

    private void SetLanded(bool landed)
    {
        open_platform = landed;
        Hull.Enabled = _collider.Enabled = !landed;
        angle_temp = landed ? platform_angle_open : platform_angle;
    }
}

/// <summary>The oldest siege ship, which glides along its path by itself.</summary>
public class sc_ship : OldCarrier
{
    /// <summary>Metres, and degrees, a second.</summary>
    public float speed = 5;

    /// <summary>Restarted while it is afloat, it offers its points again.</summary>
    public bool ship;
    public int point_index;
    public sc_siege_old script_siege;

    // For a scene's author; no rule reads this.
    public Vector3 so_start_position;

    protected override int Team => script_siege.team;

    protected override Component Hull => script_siege;

    public void NextPoint()
    {
        if (point_index >= target_point.Length - 1)
        {
            OpenPlatform();
        }
        else
        {
            point = target_point[++point_index];
        }
    }

    public void Restart()
    {
        if (!Entity.Active)
        {
            script_siege.Revive();
            point_index = 0;
            SetOutAgain();
        }
        else if (ship)
        {
            AddPoints();
        }
    }

    protected override void OnStart()
    {
        (point, angle_temp) = (target_point.ElementAtOrDefault(point_index), platform_angle);
        so_start_position = stop_ob.Alive() ? stop_ob.Entity.Position : default;
    }

    protected override void OnFrame()
    {
        SwingPlatform();
        if (point.Alive() && GlideTo(point, speed * Time.Delta) < PointReached && !open_platform)
        {
            NextPoint();
        }
    }
}

/// <summary>The oldest brain of a siege tower: its crew drives it like a ram, and then slides it into place at the wall.</summary>
public class sc_siege_tower_old : OldCarrier
{
    private const float PointPassed = 1;

    public sc_siege script_siege;

    /// <summary>The last point of the path, once it has come near.</summary>
    public Entity? end_point;

    /// <summary>The deck and the stair, which are solid only at the wall.</summary>
    public Collider mesh_collider;

    /// <summary>Also the speed of the last slide, in metres a second.</summary>
    public float current_throttle;
    public Vector3 old_position;
    public int current_point;
    public float target_distance;
    public Vector3 target_angle;

    // For a scene's author; no rule reads this.
    public sc_fight? script_fight;

    protected override int Team => script_siege.team;

    protected override Component Hull => script_siege;

    public void NextPoint()
    {
        if (current_point >= target_point.Length - 1)
        {
            EndPoint();
        }
        else
        {
            point = target_point[++current_point];
        }
    }

    public void EndPoint()
    {
        end_point = point;
        SetSliding(true);
    }

    public override void OpenPlatform()
    {
        base.OpenPlatform();
        current_point = target_point.Length - 1;
        Entity.SetPose(target_point[^1].Position, target_point[^1].Rotation);
    }

    public void Restart()
    {
        script_siege.Revive();
        (current_point, end_point) = (0, null);
        SetSliding(false);
        SetOutAgain();
        old_position = Entity.Position;
    }

    protected override void OnStart() => Restart();

    protected override void OnFrame()
    {
        SwingPlatform();
        var engine = script_siege;
        if (!engine.IsOwnedHere || engine.death || Time.Delta == 0)
        {
            return;
        }

        engine.velocity = Maths.Slerp(engine.velocity, (Entity.Position - old_position) / Time.Delta, Time.Delta * 10);
        old_position = Entity.Position;
        if (engine.controll_man.Alive() && !open_platform && point.Alive())
        {
            current_throttle = Maths.MoveTowards(current_throttle, engine.mans_throttle, engine.ThrottleStep);
            MoveTo(point);
        }
    }

    private void MoveTo(Entity goal)
    {
        if (end_point.Alive())
        {
            target_angle = Functions.Angle180(goal.Euler);
            if ((target_distance = GlideTo(goal, current_throttle * Time.Delta)) < PointReached)
            {
                OpenPlatform();
            }
        }
        else if ((target_distance = Vector3.Distance(Entity.Position, goal.Position)) > PointPassed)
        {
            script_siege.Approach(target_angle = Steering.AnglesTo(Entity, goal.Position), mayDrive: true);
        }
        else
        {
            NextPoint();
        }
    }

    private void SetSliding(bool slides)
    {
        mesh_collider.Enabled = script_siege.rigid_body!.IsKinematic = slides;
        script_siege.throttle = script_siege.steer = 0;
    }
}
