// The cycle of firing and loading, which keeps time with the engine's clips, and what each kind of engine lets fly.
public partial class sc_siege
{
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

    public void LoadSound()
    {
        load_sound = true;
        LoadSoundNet();
        net_view.TrySend(nameof(LoadSoundNet), NetTarget.Others);
    }

    public void CreateProjectile()
    {
        if (type == EnumSiegeType.catapult)
        {
            ChooseStone();
        }

        ThrowStone(Functions.GetItemConditionInfo(item, damage));
    }

    public void CreateArrow()
    {
        var angles = enemy.Alive() ? script_game.CalcArrow(shot_point.Position, enemy, true) : shot_point.Euler;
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
    public void LoadSoundNet() => SiegeSound.PlayAny(audio_source, sound_load);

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

        // One that has thrown its last stone stays as it is, and looks it.
        bool hasLoadClip = ClipOf(EnumAnim.load) is not null;
        if (TakeClipEnd() && projectile_count > 0)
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

    private void ChooseStone()
    {
        var fight = script_game.scrip_fight;
        projectile = EnumProjectile.stone;
        if (fight.Alive() && fight.fire_stones.HasIndex(team) && fight.fire_stones[team] > 0)
        {
            projectile = EnumProjectile.fire_stone;
            fight.FireStone(this);
        }
    }
}
