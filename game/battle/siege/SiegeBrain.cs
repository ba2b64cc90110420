/// <summary>What drives an engine while no player does. It only works the engine's controls; the engine does the rest.</summary>
public abstract class SiegeBrain : Component
{
    /// <summary>It shoots when it points within this many degrees of its mark.</summary>
    protected const float AimTolerance = 2;

    public sc_siege script_siege;
    public float target_distance;
    public Vector3 target_angle;

    protected static readonly Vector3 ChestHeight = new(0, 1.5f, 0);

    /// <summary>The victors cheer, and nothing is left that would be worth a stone.</summary>
    protected bool BattleIsOver => script_siege.script_game.scrip_fight is var fight && fight.Alive() && fight.restart;

    /// <summary>
    /// Whether a living bot is in control and has work to do.
    /// When he has fallen, or the battle has ended, the engine stops.
    /// </summary>
    protected bool BotIsInControl()
    {
        var driver = script_siege.controll_man;
        if (script_siege.death || !script_siege.controlled || !driver.Alive() || !driver.script_bot.Alive())
        {
            return false;
        }

        if (driver.death)
        {
            script_siege.controll_man = null;
        }

        if (driver.death || BattleIsOver)
        {
            Halt();
            return false;
        }

        return true;
    }

    protected Vector3 AnglesTo(Vector3 place) => Steering.AnglesTo(Entity, place);

    protected float DistanceTo(Vector3 place) => Vector3.Distance(Entity.Position, place);

    protected void Measure(Entity goal)
    {
        target_distance = DistanceTo(goal.Position);
        target_angle = AnglesTo(goal.Position);
    }

    /// <summary>Turns towards what was last measured, and drives if it may and points that way.</summary>
    protected void Approach(bool mayDrive) => script_siege.Approach(target_angle, mayDrive);

    protected void Halt() => script_siege.throttle = script_siege.steer = 0;

    protected void CountDownEnemySearch()
    {
        if ((script_siege.find_enemy_timer -= Time.Delta) <= 0)
        {
            script_siege.FindEnemy();
        }
    }

    protected void CountDownTargetSearch()
    {
        if (script_siege.rigid_body.Alive() && (script_siege.find_target_timer -= Time.Delta) <= 0)
        {
            script_siege.FindTarget();
        }
    }
}
