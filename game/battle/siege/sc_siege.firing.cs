// The cycle of firing and loading, which keeps time with the engine's clips, and what each kind of engine lets fly.
public partial class sc_siege
{
    /// <summary>The sideways force that one point of <see cref="accuracy"/> may add to a stone.</summary>
    private const int StrayForce = 1000;
    private const int MostSpin = 1000;

    /// <summary>Degrees by which the aim is lowered for each metre that the engine stands above its mark.</summary>
    private const float PitchPerMetre = 0.07f;

    /// <summary>An engine that leans further than this no longer corrects its aim.</summary>
    private const float SteepestStand = 45;

    /// <summary>How far the loading has come, from 0 at the shot to 1 when it can shoot again.</summary>
    public float LoadedShare
    {
        get
        {
            if (have_projectile || condition != EnumCondition.load || ClipOf(EnumAnim.load) is not { } winding)
            {
                return have_projectile ? 1 : 0;
            }

            // The clip rewinds when it ends, a tick or two before the countdown begins.
            bool wound = anim_condition != EnumAnimCondition.start && winding.Time <= 0;
            float rested = reload_timer > 0 ? reload_timer_max - reload_timer : 0;
            return ((wound ? winding.Length : winding.Time) + rested) / (winding.Length + reload_timer_max);
        }
    }

    /// <summary>Starts a shot, if the engine stands still and is loaded.</summary>
    public void Fire()
    {
        // A copy never finishes the cycle, and would be stuck in it when it becomes this peer's.
        if (!have_projectile || projectile_count < 1 || condition != EnumCondition.idle || !RunsHere)
        {
            return;
        }

        condition = EnumCondition.fire;
        FireNet();
        net_view.TrySend(nameof(FireNet), NetTarget.Others);
    }

    public void Shot()
    {
        switch (type)
        {
            case EnumSiegeType.balista or EnumSiegeType.tower:
                CreateArrow();
                break;
            case EnumSiegeType.ram:
                GateDamage();
                break;
            case EnumSiegeType.catapult:
                CreateProjectile();
                projectile_count--;
                break;
        }

        ShowProjectile(false);
        load_sound = false;
        have_projectile = false;
        reload_timer = 0;
    }

    public void Load()
    {
        if (condition == EnumCondition.load)
        {
            return;
        }

        condition = EnumCondition.load;
        LoadNet();
        net_view.TrySend(nameof(LoadNet), NetTarget.Others);
    }

    public void LoadSound()
    {
        load_sound = true;
        LoadSoundNet();
        net_view.TrySend(nameof(LoadSoundNet), NetTarget.Others);
    }

    public void Loaded()
    {
        Stop();
        have_projectile = true;
        LoadedNet();
        net_view.TrySend(nameof(LoadedNet), NetTarget.Others);
    }

    public void CreateProjectile()
    {
        if (type == EnumSiegeType.catapult)
        {
            ChooseStone();
        }

        SetShotAngle(target_point.Position);
        Vector3 launch = shot_point.DirectionToWorld(new Vector3(Stray(), Stray(), force));
        var spin = new Vector3(Spin(), Spin(), Spin());
        (int kind, Vector3 from, Vector3 angles) = ((int)projectile, shot_point.Position, shot_point.Euler);
        script_game.CreateProjectile(kind, from, angles, launch, spin, Functions.GetItemConditionInfo(item, damage), this, controll_man);
        net_view.TrySend(nameof(CreateProjectileNet), NetTarget.Others, kind, from, angles, launch, spin);

        int Stray() => Rand.Range(-accuracy, accuracy) * StrayForce;

        static int Spin() => Rand.Range(-MostSpin, MostSpin);
    }

    /// <summary>Raises the shot point so far that a stone comes down at that place; one out of reach leaves the pitch as it was.</summary>
    public void SetShotAngle(Vector3 _position)
    {
        Vector3 way = _position - shot_point.Position;
        float launchSpeed = force / projectile_mass * Physics.ForceTime;
        float rise = 0.5f * MathF.Asin(way.Length() * -Physics.Gravity.Y / (launchSpeed * launchSpeed)) * Maths.RadToDeg;
        float angle = PitchPerMetre * -way.Y + Quaternion.Look(way).Euler.X - rise;
        if (!float.IsNaN(angle))
        {
            fire_angle = angle;
        }

        if (!shot_point_parent.Alive())
        {
            return;
        }

        Vector3 lean = Functions.Angle180Abs(Entity.LocalEuler);
        if (lean.Z < SteepestStand)
        {
            shot_point_parent.Euler = new Vector3(shot_point_parent.Euler.X, Entity.Euler.Y, 0);
        }

        if (lean.X < SteepestStand)
        {
            shot_point_parent.Euler = new Vector3(fire_angle, Entity.Euler.Y, shot_point_parent.Euler.Z);
        }
    }

    public void CreateArrow()
    {
        Vector3 angles = enemy.Alive() ? script_game.CalcArrow(shot_point.Position, enemy, true) : shot_point.Euler;
        script_game.AttackArcher(controll_man, shot_point.Position, angles, damage + accuracy, accuracy, (int)projectile);
    }

    public void GateDamage()
    {
        if (enemy_siege.Alive() && enemy_siege is sc_gate { Stands: true } gate
            && (gate.Entity.Position - Entity.Position).Flat.Length() < stop_distance)
        {
            gate.Damage(Functions.GetItemConditionInfo(item, damage), Entity.Forward * force, 0, null);
        }
    }

    [Remote(Caller.Owner)]
    public void FireNet()
    {
        PlayAnim(EnumAnim.fire, anim_fire_speed);
        SiegeSound.PlayAny(audio_source, sound_fire);
    }

    [Remote(Caller.Owner)]
    public void LoadNet()
    {
        PlayAnim(EnumAnim.load, anim_load_speed);
        LoadSoundNet();
    }

    [Remote(Caller.Owner)]
    public void LoadSoundNet() => SiegeSound.PlayAny(audio_source, sound_load);

    [Remote(Caller.Owner)]
    public void LoadedNet() => ShowProjectile(true);

    /// <summary>Shows the owner's stone; the battle manager throws nothing for a kind that is no stone.</summary>
    [Remote(Caller.Owner)]
    public void CreateProjectileNet(int _projectile, Vector3 _position, Vector3 _rotation, Vector3 _force, Vector3 _torque)
    {
        ShowProjectile(false);
        script_game.CreateProjectileFake(_projectile, _position, _rotation, _force, _torque, this);
    }

    private void RunFireCycle()
    {
        if (condition == EnumCondition.load && TakeClipEnd())
        {
            reload_timer = reload_timer_max;
        }
        else if (condition == EnumCondition.fire && ClipOf(EnumAnim.fire) is { } clip)
        {
            FireInTimeWith(clip);
        }
        else if (condition == EnumCondition.fire && have_projectile)
        {
            Shot();
            reload_timer = reload_timer_max;
        }
    }

    private void FireInTimeWith(ClipState clip)
    {
        if (have_projectile && clip.Time > clip.Length * anim_event_projectile)
        {
            Shot();
        }

        bool hasLoadClip = ClipOf(EnumAnim.load) is not null;
        if (TakeClipEnd())
        {
            if (hasLoadClip)
            {
                Load();
            }
            else
            {
                reload_timer = reload_timer_max;
            }
        }

        if (!hasLoadClip && !load_sound && sound_load.sound.Length > 0 && audio_source.Alive() && !audio_source.IsPlaying)
        {
            LoadSound();
        }
    }

    /// <summary>True once for each clip that has played out.</summary>
    private bool TakeClipEnd()
    {
        bool ended = anim_condition == EnumAnimCondition.stop;
        if (ended)
        {
            anim_condition = EnumAnimCondition.none;
        }

        return ended;
    }

    private void CountDownReload()
    {
        if (reload_timer > 0 && (reload_timer -= Time.Delta) <= 0)
        {
            Loaded();
        }
    }

    private void ChooseStone()
    {
        sc_fight? fight = script_game.scrip_fight;
        projectile = EnumProjectile.stone;
        if (fight.Alive() && fight.fire_stones.HasIndex(team) && fight.fire_stones[team] > 0)
        {
            projectile = EnumProjectile.fire_stone;
            fight.FireStone(this);
        }
    }

    private void ShowProjectile(bool shown)
    {
        if (visual_projectile.Alive())
        {
            visual_projectile.Active = shown;
        }
    }
}
