/// <summary>What the oldest catapult and the oldest tower share: their range, the pause between shots, and the throw.</summary>
public abstract class OldThrower : Component
{
    protected const float AimTolerance = 5;
    protected const float SearchSeconds = 2;

    public int range = 100;
    public int range_min = 20;
    public int accuracy = 5;
    public int damage = 500;
    public float shoot_timer_max = 0.5f;
    public Entity shoot_point;
    public Template bullet;
    public Template bullet_fire;
    public Animator? animator;
    public sc_game script_game;
    public sc_siege_old script_siege;
    public sc_man? script_enemy;
    public Entity? enemy;

    /// <summary>Aimed at when the enemy has gone by the time of the throw.</summary>
    public Vector3 enemy_old_position;
    public Vector3 angle;
    public float distance;
    public float shoot_timer;
    public bool can_fire;

    protected List<sc_man> EnemySoldiers => script_game.team[script_siege.team_enemy].man;

    /// <summary>The elevation that carries a stone from one point to the other: a fitted curve.</summary>
    public static float SetAngle(Vector3 p0, Vector3 p1)
    {
        float way = MathF.Max(Vector3.Distance(p0, p1), Maths.Tiny);
        return 0.23f * way + way * way / 1200 - 7.5f * (p0.Y - p1.Y) / MathF.Sqrt(way);
    }

    protected static bool IsLiving(sc_man? soldier) => soldier.Alive() && !soldier.death;

    protected override void OnStart() => script_game = script_game.Alive() ? script_game : sc_game.instance;

    protected void BeginPause() => (shoot_timer, can_fire) = (0, false);

    protected void CountPause() => can_fire = can_fire || (shoot_timer += Time.Delta) >= shoot_timer_max;

    protected float DistanceTo(Entity other) => Vector3.Distance(Entity.Position, other.Position);

    protected bool IsInRange(Entity other) => DistanceTo(other) is var away && away > range_min && away < range;

    protected bool HasFriendWithin(Entity mark, float radius)
    {
        foreach (var friend in script_game.team[script_siege.team].man)
        {
            if (IsLiving(friend) && Vector3.Distance(friend.Entity.Position, mark.Position) < radius)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>The nearest of the other side's present engines.</summary>
    protected Entity? NearestEngine(bool inRangeOnly)
    {
        Entity? nearest = null;
        foreach (var engine in script_game.siege)
        {
            if (engine.Alive() && engine.Enabled && engine.team == script_siege.team_enemy && (!inRangeOnly || IsInRange(engine.Entity))
                && (!nearest.Alive() || DistanceTo(engine.Entity) < DistanceTo(nearest)))
            {
                nearest = engine.Entity;
            }
        }

        return nearest;
    }

    /// <param name="ownPitch">How far the engine itself leans forward, where that is made up for.</param>
    protected void Throw(int force, float ownPitch)
    {
        var kind = TakeFireStone() ? bullet_fire : bullet;
        var mark = enemy.Alive() ? enemy.Position : enemy_old_position;
        shoot_point.LocalEuler = new Vector3(-SetAngle(shoot_point.Position, mark) - ownPitch, 0, 0);
        var thrown = kind.Instantiate(shoot_point.Position, shoot_point.Rotation, script_game.game_setting.projectiles);
        var stone = thrown.Get<sc_stone>()!;
        (stone.script_game, stone.team, stone.damage) = (script_game, script_siege.team_enemy, damage);
        stone.Activate();
        var body = stone.Get<Body>()!;
        body.AddRelativeForce(StoneThrow.Force(accuracy, force));
        body.AddTorque(StoneThrow.Spin());
    }

    private bool TakeFireStone()
    {
        (var fight, var handOff) = (script_game.scrip_fight, script_game.script_fight_info);
        if (script_siege.player && !(fight.Alive() && fight.fire_stone_active))
        {
            return false;
        }

        if (!handOff.Alive())
        {
            return true;
        }

        if (handOff.team_set.ElementAtOrDefault(script_siege.team) is not { fire_stone: > 0 } stores)
        {
            return false;
        }

        stores.fire_stone--;
        if (script_siege.player)
        {
            fight!.RemoveStone();
        }

        return true;
    }
}

/// <summary>Passes the events of a throwing clip on to a catapult or a tower, and hides the stone in the arm while there is none.</summary>
public class sc_tower_shoot : Component
{
    public sc_tower_old? script_tower;
    public sc_catapult_old? script_catapult;
    public Entity bullet;

    public void Shoot()
    {
        if (script_tower.Alive())
        {
            script_tower.Shoot();
        }

        if (script_catapult.Alive())
        {
            script_catapult.Shoot();
        }

        bullet.Active = false;
    }

    public void ShootFalse() => bullet.Active = true;
}
