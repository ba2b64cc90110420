/// <summary>Rolls a siege tower along its path as fast as its crew can push, and drops its bridge on the wall.</summary>
public class sc_siege_tower : Component
{
    private const float PointReached = 0.1f;
    private const float PatienceSeconds = 30;

    public sc_siege script_siege;
    public bool open_platform;

    /// <summary>Its arrival is the signal to storm.</summary>
    public bool can_attack = true;

    /// <summary>The bridge's pitch on the way, and on the wall.</summary>
    public float platform_angle = -60;
    public float platform_angle_open = -60;

    /// <summary>The path; its last point is the pose at the wall.</summary>
    public Entity[] target_point = [];

    /// <summary>Parts that turn with the bridge.</summary>
    public Entity[] platforms = [];
    public Entity[] wheels = [];

    /// <summary>Keeps bots from planning a way over a tower that is not there yet.</summary>
    public WayObstacle? stop_ob;
    public Entity platform;
    public Entity archer_points;
    public Entity swordsman_points;
    public Entity? point;
    public int current_point;
    public float angle_temp;
    public float current_throttle;
    public float current_speed;
    public float target_distance;
    public Vector3 start_position;
    public Vector3 start_rotation;
    public Vector3 old_position;
    public Vector3 target_angle;

    // The ground under it.
    public Vector3 raycast_position;
    public Vector3 raycast_direction = Vector3.Up;

    // For a scene's author; no rule reads this.
    public Vector3 raycast_rotation;

    private float stalledSeconds;

    private bool IsOnLastLeg => current_point >= target_point.Length - 1;

    /// <summary>Puts it back at its start, whole and ready to roll.</summary>
    public void Restart()
    {
        script_siege.Revive();
        if (start_position != Vector3.Zero)
        {
            Entity.Position = old_position = start_position;
        }

        if (start_rotation != Vector3.Zero)
        {
            Entity.Euler = start_rotation;
        }

        (current_point, stalledSeconds) = (0, 0);
        point = target_point.FirstOrDefault();
        SetLanded(false);
        archer_points.Active = swordsman_points.Active = true;
        Entity.Active = true;
        Invoke(nameof(AddPoints), 0.1f);
    }

    public void AddPoints() => CarriedPoints.Offer(script_siege.script_game, script_siege.team, swordsman_points, archer_points);

    public void NextPoint()
    {
        if (IsOnLastLeg)
        {
            OpenPlatform();
        }
        else
        {
            point = target_point[++current_point];
        }
    }

    public void OpenPlatform()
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
        if (target_point.Length > 0)
        {
            current_point = target_point.Length - 1;
            point = target_point[^1];
            Entity.SetPose(point.Position, point.Rotation);
        }
    }

    public void CalculateVelocity()
    {
        if (Time.Delta > 0)
        {
            script_siege.velocity = Maths.Slerp(script_siege.velocity, (Entity.Position - old_position) / Time.Delta, Time.Delta * 10);
        }

        old_position = Entity.Position;
    }

    /// <summary>A degree a tick for each metre a second: right for wheels of 0.95 m radius.</summary>
    public void RotateWheels()
    {
        float turn = Entity.DirectionToLocal(script_siege.velocity).Z * Time.Delta * Time.TicksPerSecond;
        foreach (var wheel in wheels)
        {
            wheel.Rotate(turn, 0, 0);
        }
    }

    public void RaycastPosition()
    {
        if (Physics.Raycast(Entity.Position + Vector3.Up * 2, -Entity.Up, out var ground, 100,
            script_siege.script_game.layer_mask_static))
        {
            raycast_position = ground.Point;
            raycast_direction = ground.Normal;
            raycast_rotation = Quaternion.Look(ground.Normal).Euler + new Vector3(90, 0, 0);
        }
    }

    protected override void OnCreate()
    {
        start_position = old_position = raycast_position = Entity.Position;
        start_rotation = Entity.Euler;
    }

    protected override void OnFrame()
    {
        if (script_siege.death || !script_siege.IsOwnedHere)
        {
            return;
        }

        CalculateVelocity();
        RotateWheels();
        if (point.Alive())
        {
            RollTowards(point);
        }

        if (!open_platform && target_distance < PointReached)
        {
            NextPoint();
        }

        Drawbridge.Swing(platform, platforms, angle_temp);
        ReleaseRidersWhenStalled();
    }

    /// <summary>With nobody left to push it, those aboard would stand there for ever and the siege could not end.</summary>
    private void ReleaseRidersWhenStalled()
    {
        stalledSeconds = current_speed > 0 ? 0 : stalledSeconds + Time.Delta;
        if (stalledSeconds > PatienceSeconds && swordsman_points.Active)
        {
            CarriedPoints.Release(archer_points);
            CarriedPoints.Release(swordsman_points);
        }
    }

    private void SetLanded(bool landed)
    {
        open_platform = script_siege.unkillable = script_siege.invisible = landed;
        script_siege.activate = script_siege.collision.Enabled = !landed;
        script_siege.ActivateHealth(!landed);
        angle_temp = landed ? platform_angle_open : platform_angle;
    }

    private void RollTowards(Entity goal)
    {
        current_throttle = Maths.MoveTowards(current_throttle, script_siege.mans_throttle, script_siege.ThrottleStep);
        current_speed = current_throttle * script_siege.speed;
        var way = goal.Position - Entity.Position;
        target_angle = way == Vector3.Zero ? target_angle : Quaternion.Look(way).Euler;
        target_distance = way.Flat.Length();

        // The ways take in only what has come to rest.
        if (open_platform)
        {
            return;
        }

        float step = current_speed * Time.Delta;
        var position = Maths.MoveTowards(Entity.Position, IsOnLastLeg ? goal.Position : goal.Position.WithY(Entity.Position.Y), step);
        var wanted = goal.Rotation;
        if (!IsOnLastLeg)
        {
            RaycastPosition();
            position.Y = Maths.MoveTowards(position.Y, raycast_position.Y, script_siege.mobility * Time.Delta);
            wanted = Quaternion.FromTo(Vector3.Up, raycast_direction) * Quaternion.FromEuler(0, target_angle.Y, 0);
        }

        Entity.SetPose(position, Maths.RotateTowards(Entity.Rotation, wanted, step * script_siege.mobility));
    }
}
