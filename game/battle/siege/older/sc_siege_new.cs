/// <summary>The forerunner of <see cref="sc_siege"/>: a catapult or a ram that is its own brain, and stands on nobody's lists.</summary>
public partial class sc_siege_new : SiegeEngine
{
    public enum EnumSiegeType
    {
        catapult,
        ram,
    }

    /// <summary>Only men are ever searched for.</summary>
    public enum EnumTarget
    {
        all,
        man,
        siege,
        gate,
    }

    /// <summary>From this share on a clip counts as played.</summary>
    private const float ClipEnd = 0.9f;

    /// <summary>Metres a second at which the aim point is moved by hand.</summary>
    private const float AimSpeed = 10;

    public sc_gate? enemy_gate;

    /// <summary>The ram's path; at its last point the ram has done its work.</summary>
    public Entity[] point = [];
    public EnumSiegeType type;
    public EnumTarget[] target_type = [];
    public int current_point;
    public float target_distance;
    public Vector3 enemy_angle;
    public Vector3 target_angle;

    /// <summary>
    /// Until the first recount sets the true share, the engine counts as fully manned.
    /// </summary>
    public sc_siege_new() => mans_throttle = 1;

    /// <summary>
    /// Only starts the stroke, here and on the other machines. Shot follows from KeepTimeWithClip
    /// when the clip gets there, and the change of condition keeps a second call from starting
    /// another stroke.
    /// </summary>
    public void Fire()
    {
        if (have_projectile && condition == EnumCondition.idle)
        {
            condition = EnumCondition.fire;
            FireNet();
            net_view.TrySend(nameof(FireNet), NetTarget.Others);
        }
    }

    /// <summary>
    /// A ram uses have_projectile too, as the sign that its blow is ready. Clearing it stops
    /// KeepTimeWithClip from shooting again within the same clip.
    /// </summary>
    public void Shot()
    {
        if (type == EnumSiegeType.ram)
        {
            GateDamage();
        }
        else
        {
            CreateProjectile();
        }

        (have_projectile, reload_timer) = (false, 0);
    }

    public void CreateProjectile()
    {
        ShowProjectile(false);
        ThrowStone(damage);
    }

    public void GateDamage()
    {
        // Tested again at the moment of the blow, because the gate may have fallen or the ram
        // moved since Fire.
        if (enemy_gate.Alive() && !enemy_gate.death && LevelDistanceTo(enemy_gate.Entity) < stop_distance)
        {
            enemy_gate.Damage(damage, Entity.Forward, 0, null);
        }
    }

    public void TargetPosPlus() => MoveAim(AimSpeed, range);

    public void TargetPosMinus() => MoveAim(-AimSpeed, range_min);

    public void SetViewID() => net_view.TrySend(nameof(SetViewIDNet), NetTarget.Owner, Network.LocalPlayer);

    /// <summary>
    /// The owner hands the engine over only to the player who sent the call; a request in another
    /// player's name does nothing.
    /// </summary>
    [Remote(Caller.Anyone)]
    public void SetViewIDNet(NetPlayer _player)
    {
        if (net_view.Alive() && net_view.IsMine && _player == Network.Sender)
        {
            net_view.Transfer(_player);
        }
    }

    public override void Damage(float _damage, Vector3 _force, int _material, sc_man? _killer)
    {
        // A hit of 100 costs between 100 and 150, cut to a whole number. The same number goes to
        // the owner, so both sides subtract alike.
        int lost = (int)Rand.Range(_damage, _damage * 1.5f);
        health -= lost;
        // Health may go on falling below 0, so death is tested as well, or each later hit would
        // count as fatal.
        bool fatal = health <= 0 && !death;
        ShowMarker(HitMarker.Engine, fatal, _damage, _killer);
        if (fatal)
        {
            Death();
        }

        // The owner has just taken the hit himself: told of it, he would take it twice.
        if (net_view.Alive() && net_view.IsMine)
        {
            RemoveIfWrecked();
        }
        else
        {
            net_view.TrySend(nameof(DamageNet), NetTarget.Owner, lost);
        }
    }

    [Remote(Caller.Anyone)]
    public void DamageNet(int _damage)
    {
        // A zero or negative number is ignored, so this cannot heal. A wreck already at 0 takes no
        // more, which keeps its removal from being booked again here.
        if (_damage > 0 && health > 0 && IsOwnedHere)
        {
            health -= _damage;
            RemoveIfWrecked();
        }
    }

    /// <summary>
    /// When the owner runs this, the others get DeathNet and run it too; they do not own the
    /// engine, so they send nothing on.
    /// </summary>
    public void Death()
    {
        death = true;
        LeaveDebris(null);
        Entity.Active = false;

        // A hidden object streams nothing: the others would see it stand whole until it vanished.
        if (IsOwnedHere)
        {
            net_view.TrySend(nameof(DeathNet), NetTarget.Others);
        }
    }

    [Remote(Caller.Owner)]
    public void DeathNet()
    {
        if (!death)
        {
            Death();
        }
    }

    protected override void OnStart()
    {
        // A game set in the scene is kept; the shared instance only fills a gap. Both branches
        // below need it.
        script_game = script_game.Alive() ? script_game : sc_game.instance;
        if (type == EnumSiegeType.ram)
        {
            enemy_gate = script_game.game_setting.gate;
        }
        else
        {
            projectile_mass = script_game.ProjectileMass(projectile);
        }
    }

    protected override void OnFrame()
    {
        if (App.Developer && Input.Pressed(Key.K))
        {
            Death();
            return;
        }

        HealthDisplay.Show(this, health_parent, health_mesh, script_game);
        if (IsOwnedHere)
        {
            // Think sets throttle and steer, which the steps below turn into movement, so it has
            // to come first.
            Think();
            CountDownReload();
            KeepTimeWithClip();
            Steer(mayTurn: true);
            if (rigid_body.Alive())
            {
                Drive();
            }

            KeepCrew();
        }
        else
        {
            RepeatOwnersClip();
        }

        // Catches an owner's engine brought down by DamageNet, which lowers health without calling
        // Death.
        if (health < 1 && !death)
        {
            Death();
        }
    }

    /// <summary>
    /// The barrel never aims below level: a pitch of -5 becomes 0.
    /// </summary>
    protected override float PitchForHeight(float height) => MathF.Max(0, base.PitchForHeight(height));

    private void KeepTimeWithClip()
    {
        // Shot sets reload_timer to 0; a load clip that has played out lifts it straight to its
        // maximum.
        if (condition == EnumCondition.load && HasPlayed(EnumAnim.load, ClipEnd))
        {
            reload_timer = reload_timer_max;
        }

        if (condition != EnumCondition.fire)
        {
            return;
        }

        // anim_event_projectile is a share of the clip: at 0.5, a clip of 2 seconds lets go after
        // 1. The test for a projectile makes this happen once per stroke.
        if (have_projectile && HasPlayed(EnumAnim.fire, anim_event_projectile))
        {
            Shot();
        }

        // With a load clip, loading takes as long as that clip. Without one, the reload timer is
        // filled as soon as the stroke has played.
        if (HasPlayed(EnumAnim.fire, ClipEnd) && ClipOf(EnumAnim.load) is not null)
        {
            Load();
        }
        else if (HasPlayed(EnumAnim.fire, ClipEnd))
        {
            reload_timer = reload_timer_max;
        }
    }

    /// <summary>
    /// False when there is no such clip. A clip of 2 seconds has played its 0.9 after 1.8.
    /// </summary>
    private bool HasPlayed(EnumAnim anim, float share) => ClipOf(anim) is { } clip && clip.Time > clip.Length * share;

    private void MoveAim(float pace, float limit)
    {
        if (target_point.Alive())
        {
            var aim = target_point.LocalPosition.WithX(0) + Vector3.Forward * pace * Time.Delta;
            // The sign of pace lets one test serve both limits. Moving in at -10 with a limit of
            // 20, an aim at 19.8 gives -0.2 * -10 = 2, so it is set to 20; at 25 the product is
            // negative and the aim stays.
            target_point.LocalPosition = (aim.Length() - limit) * pace >= 0 ? aim.WithZ(limit) : aim;
        }
    }

    private void RemoveIfWrecked()
    {
        if (health < 1)
        {
            // The removal is delayed, so the wreck's entity exists for RemovalSeconds after its
            // health has run out.
            Invoke(nameof(DestroyObjectNet), RemovalSeconds);
        }
    }

    /// <summary>
    /// Ignores height, so a gate whose origin lies higher or lower than the ram's does not seem
    /// farther away.
    /// </summary>
    private float LevelDistanceTo(Entity other) => (other.Position - Entity.Position).Flat.Length();
}

/// <summary>A stand-in for a catapult, which only tells the log when it is hit.</summary>
public class sc_catapult_new : sc_unit
{
    // For a scene's author; no rule reads this.
    public int power;

    /// <summary>
    /// Health is left untouched, so hits never wear it down.
    /// </summary>
    public override void Damage(float _damage, Vector3 _force, int _material, sc_man? _killer) => Log.Info($"UnitDamage{_damage}");
}
