/// <summary>Takes a manned ram along its path to the gate and batters that; afterwards the ram backs out of the way.</summary>
public class sc_ram : SiegeBrain
{
    private const float PointReached = 1;
    private const float RetreatDistance = 20;

    /// <summary>The path to the gate.</summary>
    public Entity[] point = [];
    public int current_point;

    /// <summary>Ends the ram's service; its crew leaves at the next count.</summary>
    public void GateDeath()
    {
        script_siege.activate = false;
        script_siege.Stop();
    }

    public void NextPoint()
    {
        if (current_point < point.Length - 1)
        {
            current_point++;
        }
    }

    protected override void OnFrame()
    {
        var engine = script_siege;
        if (engine.death || !engine.IsOwnedHere)
        {
            return;
        }

        var gate = engine.script_game.game_setting.gate;
        if (!engine.activate)
        {
            BackAway(engine);
        }
        else if (!gate.Alive() || !gate.Stands)
        {
            GateDeath();
        }
        else if (BattleIsOver)
        {
            Halt();
        }
        else if (engine.controll_man.Alive() && engine.enemy_siege.Alive())
        {
            Advance(engine, engine.enemy_siege.Entity.Position);
        }
    }

    private void Advance(sc_siege engine, Vector3 gate)
    {
        target_distance = (gate - Entity.Position).Flat.Length();
        if (target_distance < 2 * engine.stop_distance)
        {
            bool inReach = target_distance < engine.stop_distance;
            target_angle = AnglesTo(gate);
            Approach(mayDrive: !inReach);
            if (inReach)
            {
                engine.Fire();
            }
        }
        else if (point.Length > 0)
        {
            FollowPath();
        }
    }

    private void FollowPath()
    {
        // Measured on the level: a point set a little above or below the ground could never be reached.
        Measure(point[current_point]);
        target_distance = (point[current_point].Position - Entity.Position).Flat.Length();
        if (target_distance > PointReached || current_point == point.Length - 1)
        {
            Approach(mayDrive: target_distance > PointReached);
        }
        else
        {
            NextPoint();
        }
    }

    private void BackAway(sc_siege engine)
    {
        if (engine.controll_man.Alive() || point.Length == 0)
        {
            return;
        }

        bool inTheWay = DistanceTo(point[^1].Position) < RetreatDistance;
        engine.throttle = inTheWay ? -1 : 0;
        if (inTheWay)
        {
            engine.mans_throttle = 1;
        }
    }
}
