/// <summary>Rolls a catapult into range, turns it to where its enemy will be, and throws.</summary>
public class sc_catapult : SiegeBrain
{
    /// <summary>How near to its goal a fully manned catapult stops; a slower one rolls on less, and goes nearer.</summary>
    private const float FullCrewStop = 4;

    public float stop_point_distance;
    public float enemy_distance;
    public Vector3 enemy_angle;

    private float StopDistance => FullCrewStop * script_siege.mans_throttle;

    protected override void OnFrame()
    {
        if (!BotIsInControl())
        {
            return;
        }

        var engine = script_siege;
        if (engine.enemy.Alive())
        {
            if (engine.other_doing && engine.target.Alive() && IsOnTheWayTo(engine.target))
            {
                engine.NullEnemy();
                return;
            }

            Attack(engine);
        }
        else if (engine.target.Alive())
        {
            DriveTo(engine.target);
        }
        else
        {
            Halt();
            if (!engine.other_doing)
            {
                CountDownTargetSearch();
            }
        }

        CountDownEnemySearch();
    }

    private void Attack(sc_siege engine)
    {
        engine.throttle = 0;
        (var place, var velocity) =
            engine.enemy_man.Alive() ? (engine.enemy_man.Entity.Position, engine.enemy_man.current_velocity)
            : engine.enemy_siege.Alive() ? (engine.enemy_siege.center_point.Position, engine.enemy_siege.velocity)
            : (engine.enemy!.Position, Vector3.Zero);
        enemy_distance = DistanceTo(place);
        engine.target_point.Position = place + velocity * engine.FlightSeconds(enemy_distance);
        enemy_angle = AnglesTo(engine.target_point.Position);
        script_siege.SteerTowards(enemy_angle, deadZone: 0.5f);
        if (MathF.Abs(Steering.YawError(Entity, enemy_angle)) < AimTolerance && engine.AllowsPitch(enemy_angle))
        {
            engine.Fire();
        }
    }

    private void DriveTo(Entity goal)
    {
        Measure(goal);
        if (target_distance <= StopDistance)
        {
            Halt();
            return;
        }

        Approach(MayDriveTo(goal));
    }

    private bool IsOnTheWayTo(Entity goal) => DistanceTo(goal.Position) > StopDistance && MayDriveTo(goal);

    /// <summary>Before a castle catapults halt at a line. Only an order takes them back from there.</summary>
    private bool MayDriveTo(Entity goal)
    {
        var limit = script_siege.script_game.game_setting.catapult_stop_point;
        if (!limit.Alive())
        {
            return true;
        }

        stop_point_distance = DistanceTo(limit.Entity.Position);
        return stop_point_distance >= limit.radius
            || script_siege.other_doing && Vector3.Distance(goal.Position, limit.Entity.Position) > limit.radius;
    }
}
