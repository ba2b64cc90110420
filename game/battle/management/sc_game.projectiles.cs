// Launching arrows and stones from their pools, aiming at a moving man, and breaking shields.
public partial class sc_game
{
    private const string BreakableTag = "breakable";

    /// <summary>A projectile of that kind, from its pool if one is ready.</summary>
    public Entity CreateProjectile(EnumProjectile projectile, Vector3 position, Vector3 rotation)
    {
        var pool = this.projectile[(int)projectile]._transform;
        while (pool.Count > 0)
        {
            var ready = pool.TakeAt(0);
            if (ready.Alive())
            {
                ready.SetParent(game_setting.projectiles);
                ready.Position = position;
                ready.Euler = rotation;
                ready.LocalScale = Vector3.One;
                ready.Active = true;
                return ready;
            }
        }

        return res_projectile.LoadAsync((int)projectile)!.Instantiate(position, Quaternion.FromEuler(rotation), game_setting.projectiles);
    }

    /// <summary>Takes back a projectile that is done.</summary>
    public void ReturnProjectile(EnumProjectile kind, Entity done)
    {
        done.Active = false;

        // Out of whatever it stuck in, which may be destroyed before the projectile is needed again.
        done.SetParent(game_setting.projectiles);
        projectile[(int)kind]._transform.Add(done);
    }

    /// <summary>
    /// Looses a soldier's shot; at accuracy (<paramref name="metkost"/>) 0 it strays by up to 2 degrees, at 100 not at all.
    /// </summary>
    public void AttackArcher(sc_man? man, Vector3 pos, Vector3 rot, int power, int metkost, int arrow)
    {
        var aimed = Scattered(rot, metkost);
        if (LaunchArrow(arrow, pos, aimed, man, power, fake: false) && net_view.Alive())
        {
            net_view.Send(nameof(AttackArcherFake), NetTarget.Others, pos, aimed, arrow);
        }
    }

    /// <summary>Shows another player's shot, which does no damage here.</summary>
    [Remote(Caller.Anyone, MostASecond = 100)]
    public void AttackArcherFake(Vector3 pos, Vector3 rot, int arrow) => LaunchArrow(arrow, pos, rot, null, 0, fake: true);

    public void AttackTowerArrow(int arrow, Vector3 pos, Vector3 rot, int power, int metkost) =>
        LaunchArrow(arrow, pos, Scattered(rot, metkost), null, power, fake: false);

    /// <summary>Throws a stone from an engine with a force (<paramref name="dir"/>) and a torque (<paramref name="tor"/>).</summary>
    public Entity? CreateProjectile(
        int projectile, Vector3 pos, Vector3 rot, Vector3 dir, Vector3 tor, int dam, sc_unit? unit, sc_man? killer)
    {
        var stone = LaunchStone(projectile, pos, rot, dir, tor, unit);
        if (!stone.Alive())
        {
            return null;
        }

        stone.killer = killer;
        stone.fake = false;
        stone.damage = dam;
        if (killer.Alive())
        {
            stone.team = killer.team_enemy;
        }

        return stone.Entity;
    }

    /// <summary>Shows another player's stone, which does no damage here.</summary>
    public void CreateProjectileFake(int projectile, Vector3 pos, Vector3 rot, Vector3 dir, Vector3 tor, sc_unit? unit)
    {
        var stone = LaunchStone(projectile, pos, rot, dir, tor, unit);
        if (stone.Alive())
        {
            stone.killer = null;
            stone.fake = true;
        }
    }

    /// <summary>Where to aim so that a falling arrow meets a moving target: the point, or the angles that look at it.</summary>
    public Vector3 CalcArrow(Vector3 position1, Entity enemy, bool angle)
    {
        float distance = Vector3.Distance(position1, enemy.Position);
        float rise = enemy.Position.Y - position1.Y;
        float lift = distance * distance / 870;
        if (rise > 15)
        {
            lift *= 1 + rise / 410;
        }
        else if (rise < -5)
        {
            lift /= 1 - rise / 450;
        }

        var soldier = enemy.Get<sc_man>();
        var lead = soldier.Alive() ? soldier.current_velocity * distance * 0.0165f : Vector3.Zero;
        var point = enemy.Position + lead + Vector3.Up * (lift + 1.5f);
        return angle ? Quaternion.Look(point - position1).Euler : point;
    }

    public void DestroyShield(Entity shield)
    {
        if (sound_destroy_shield.Length > 0)
        {
            Sound.PlayAt(Rand.Pick(sound_destroy_shield), shield.Position, 1);
        }

        var board = shield.Find("root/root/default");
        if (board.Alive())
        {
            board.SetParent(null);
            board.Tag = BreakableTag;
            Shatter.Break(board, shield.Forward);
        }

        shield.Destroy();
    }

    private static bool IsStone(int kind) => (EnumProjectile)kind is EnumProjectile.stone or EnumProjectile.fire_stone;

    private static Vector3 Scattered(Vector3 angles, int accuracy)
    {
        float spread = Math.Abs(2 - 0.02f * accuracy);
        return angles + new Vector3(Rand.Range(-spread, spread), Rand.Range(-spread, spread), 0);
    }

    private bool LaunchArrow(int kind, Vector3 position, Vector3 rotation, sc_man? shooter, int power, bool fake)
    {
        if (!projectile.HasIndex(kind) || IsStone(kind))
        {
            return false;
        }

        var arrow = CreateProjectile((EnumProjectile)kind, position, rotation).Get<sc_arrow>()!;
        arrow.script_game = this;
        arrow.script_man = shooter;
        arrow.power = power;
        arrow.fake = fake;
        arrow.SetVelocity();
        return true;
    }

    private sc_stone? LaunchStone(int kind, Vector3 position, Vector3 rotation, Vector3 force, Vector3 torque, sc_unit? engine)
    {
        if (!IsStone(kind))
        {
            return null;
        }

        var stone = CreateProjectile((EnumProjectile)kind, position, rotation).Get<sc_stone>()!;
        stone.script_game = this;
        stone.Activate();
        var body = stone.Entity.Get<Body>()!;
        body.AddForce(force);
        body.AddTorque(torque);
        stone.Spare(engine.Alive() ? engine.collision : null);
        return stone;
    }
}
