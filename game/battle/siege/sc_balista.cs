/// <summary>Lays a ballista on an enemy soldier and shoots; engines and gates are no mark for it.</summary>
public class sc_balista : SiegeBrain
{
    public Vector3 enemy_angle;

    // For a scene's author; no rule reads this.
    public float enemy_distance;

    protected override void OnFrame()
    {
        if (!BotIsInControl())
        {
            return;
        }

        if (script_siege.enemy_man.Alive())
        {
            Attack(script_siege, script_siege.enemy_man.Entity.Position);
        }
        else if (script_siege.target.Alive())
        {
            Measure(script_siege.target);
            Approach(mayDrive: target_distance > 1);
        }
        else
        {
            Halt();
            CountDownTargetSearch();
        }

        CountDownEnemySearch();
    }

    private void Attack(sc_siege engine, Vector3 feet)
    {
        engine.throttle = 0;
        enemy_distance = DistanceTo(feet);
        engine.target_point.Position = feet + ChestHeight;
        enemy_angle = AnglesTo(feet + ChestHeight);
        if (MathF.Abs(Steering.YawError(engine.shot_point, enemy_angle)) < AimTolerance && engine.AllowsPitch(enemy_angle))
        {
            engine.Fire();
        }
    }
}
