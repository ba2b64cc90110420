/// <summary>The oldest defence tower: a turret that follows the nearest enemy. An archers' tower is only seen and heard to shoot.</summary>
public class sc_tower_old : OldThrower
{
    public const int Archers = 0;
    public const int Stones = 1;

    private const int Force = 58000;
    private const float SafeRadius = 10;

    /// <summary>Clips move the turret too, so it is turned after them.</summary>
    public bool skin;
    public int type;

    /// <summary>The share of the remaining turn that it makes in a second.</summary>
    public float rotation_speed = 50;
    public Vector3 angle_correct;
    public Renderer? roof;
    public Renderer body;
    public Entity turret;

    /// <summary>The part that pitches.</summary>
    public Entity? turret2;
    public Entity see_point;
    public AudioClip[] sound = [];
    public Vector3 angle2;

    // For a scene's author; no rule reads this.
    public int arrow;

    public void FindEnemy()
    {
        Invoke(nameof(FindEnemy), SearchSeconds);
        if (type == Stones && enemy.Alive() && enemy.ActiveInScene && IsInRange(enemy)
            && enemy.Root.Get<sc_siege>() is var kept && kept.Alive() && kept.Enabled)
        {
            return;
        }

        var found = type == Stones ? NearestEngine(inRangeOnly: true) : null;
        found = found.Alive() ? found : NearestSoldier();
        enemy = found.Alive() && !(type == Stones && HasFriendWithin(found, SafeRadius)) ? found : null;
        script_enemy = enemy.Alive() ? enemy.Get<sc_man>() : null;
    }

    public void Shoot()
    {
        SiegeSound.PlayAny(Get<AudioSource>(), sound);
        SetFiring(false);
        if (type == Stones)
        {
            Throw(Force, ownPitch: 0);
        }
    }

    public void SetTower(int _roof, Material _body_material, Material _roof_material, int _team)
    {
        (script_siege.team, script_siege.team_enemy, body.Material) = (_team, Math.Abs(_team - 1), _body_material);
        if (roof.Alive() && _roof != 0)
        {
            roof.Material = _roof_material;
        }
        else if (roof.Alive())
        {
            roof.Entity.Active = false;
        }
    }

    protected override void OnStart()
    {
        base.OnStart();

        // Left at zero, a rigged turret would face north until it had an enemy.
        angle = turret.Euler;
        Invoke(nameof(FindEnemy), Rand.Range(2f, 5f));
    }

    protected override void OnFrame()
    {
        if (enemy.Alive())
        {
            Follow(enemy_old_position = enemy.Position);
            enemy = script_enemy.Alive() && script_enemy.death ? null : enemy;
        }

        CountPause();
    }

    protected override void OnAnimated()
    {
        if (!skin)
        {
            return;
        }

        turret.Euler = turret.Euler.WithY(angle.Y);
        if (turret2.Alive())
        {
            turret2.LocalEuler = turret2.LocalEuler.WithX(angle2.X);
        }
    }

    private void Follow(Vector3 mark)
    {
        distance = Vector3.Distance(shoot_point.Position, mark);
        var wanted = Steering.AnglesTo(see_point, mark) + angle_correct;
        (float error, float share) = (Steering.YawError(turret, wanted), MathF.Min(rotation_speed * Time.Delta, 1));
        angle = Maths.Slerp(turret.Rotation, Quaternion.FromEuler(0, wanted.Y, 0), share).Euler;
        if (turret2.Alive())
        {
            angle2 = Maths.Slerp(turret2.LocalRotation, Quaternion.FromEuler(wanted.X, 0, 0), share).Euler;
        }

        if (!skin)
        {
            turret.Euler = turret.Euler.WithY(angle.Y);
        }

        if (can_fire && MathF.Abs(error) < AimTolerance)
        {
            SetFiring(true);
            BeginPause();
        }
    }

    private Entity? NearestSoldier()
    {
        (Entity? found, float nearest) = (null, range);
        foreach (var soldier in EnemySoldiers)
        {
            if (IsLiving(soldier) && DistanceTo(soldier.Entity) is var away && away < nearest
                && (type == Archers ? Sees(soldier.Entity) : type == Stones && away > range_min))
            {
                (found, nearest) = (soldier.Entity, away);
            }
        }

        return found;
    }

    private bool Sees(Entity soldier) =>
        Physics.Linecast(see_point.Position, soldier.Position + Vector3.Up * 1.5f, out var hit, script_game.layer_mask_unit)
        && hit.Root == soldier;

    private void SetFiring(bool firing)
    {
        if (animator.Alive())
        {
            animator.SetBool("fire", firing);
        }
    }
}
