// An engine's tick: steering, driving, the turret, and the clips and sounds that go with them.
public partial class sc_siege
{
    /// <summary>Leaves red as the colour of whatever is drawn next without the canvas.</summary>
    public void OnGUI1() => Gui.Color = Color.Red;

    protected override void OnCreate()
    {
        if (!script_game.Alive())
        {
            script_game = sc_game.instance;
        }
    }

    protected override void OnStart()
    {
        Enlist();
        script_game.AddShadow(shadow);
        if (projectile is EnumProjectile.stone or EnumProjectile.fire_stone)
        {
            projectile_mass = script_game.ProjectileMass(projectile);
        }

        if (type == EnumSiegeType.ram)
        {
            enemy_siege = script_game.game_setting.gate;
        }

        findman_timer = findman_timer_start;

        // The turret's angles are the world's: left at zero, it would begin by swinging round from the north.
        turret_angle = new Vector3(0, Entity.Euler.Y, 0);
    }

    protected override void OnFrame()
    {
        HealthDisplay.Show(this, health_parent, health_mesh, script_game);
        if (RunsHere)
        {
            TakeOverFromPeer();
            RunFireCycle();
            FollowClip();
            Steer(can_steer);
            Drive();
            TurnTurret();
            CountDownReload();
            KeepCrew();
        }
        else
        {
            ShowRemoteCopy();
        }

        if (script_game.game_mod != EnumGameMod.Battle)
        {
            ApplyStreamedValues();
        }
    }

    protected override void OnAnimated()
    {
        if (turret_horizontal.Alive())
        {
            turret_horizontal.Euler = turret_horizontal.Euler.WithY(turret_horizontal_angle + turret_angle.Y);
        }

        if (turret_vertical.Alive())
        {
            turret_vertical.Euler = turret_vertical.Euler.WithX(turret_vertical_angle - turret_angle.X);
        }
    }

    protected override void OnClipStarted() => anim_condition = EnumAnimCondition.start;

    protected override void SetFriction(float sliding)
    {
        if (collision.Alive())
        {
            collision.StaticFriction = StandingFriction;
            collision.Friction = sliding;
        }
    }

    private void FollowClip()
    {
        if (ClipOf(current_anim) is not { } clip)
        {
            return;
        }

        if (clip.Time > 0 && anim_condition == EnumAnimCondition.start)
        {
            anim_condition = EnumAnimCondition.play;
        }
        else if (clip.Time <= 0 && anim_condition == EnumAnimCondition.play)
        {
            anim_condition = EnumAnimCondition.stop;
        }
    }

    private void TurnTurret()
    {
        if (!turret_horizontal.Alive() && !turret_vertical.Alive())
        {
            return;
        }

        var wanted = Functions.Angle180(Quaternion.Look(target_point.Position - shot_point.Position).Euler);
        turret_target_angle = wanted.WithX(Maths.Clamp(wanted.X, angle_max.X, angle_max.Y));
        turret_angle =
            Maths.RotateTowards(Quaternion.FromEuler(turret_angle), Quaternion.FromEuler(turret_target_angle), mobility * Time.Delta).Euler;
    }

    /// <summary>
    /// Handed over between two shots, it would wait for the end of a clip that has long gone; and a crew of whom nobody is known to
    /// control it, for the next recount.
    /// </summary>
    private void TakeOverFromPeer()
    {
        if (wasCopy)
        {
            (wasCopy, reload_timer) = (false, 0);
            timer_5 = controll_man.Alive() ? timer_5 : RecountSeconds;
            Loaded();
        }
    }

    private void ShowRemoteCopy()
    {
        wasCopy = true;
        RepeatOwnersClip();
        FindManID();
        controll_man = place.HasIndex(controll_place) ? place[controll_place].man : null;

        // Whoever drives it, only the master has bots to help him.
        if (net_view.Alive() && Network.IsMaster)
        {
            CallCrew();
        }
    }

    private void ApplyStreamedValues()
    {
        if (health < 1 && !death)
        {
            Death();
        }

        if (team_spawn != team_spawn_old)
        {
            SetTeamSpawn(team_spawn);
        }

        if (spawn_defence_index != spawn_defence_index_old)
        {
            SetSpawnDefenceIndex(spawn_defence_index);
        }
    }
}
