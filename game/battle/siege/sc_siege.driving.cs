// An engine's tick: steering, driving, the turret, and the clips and sounds that go with them.
public partial class sc_siege
{
    private const float LeastSpeed = 0.1f;
    private const float FastestMoveClip = 5;
    private const float StandingFriction = 0.6f;

    /// <summary>The drive sets the speed outright; any grip would only bend a slow engine's course towards the world's axes.</summary>
    private const float RollingFriction = 0;

    private static readonly string[] ClipNames = Enum.GetNames<EnumAnim>();

    /// <summary>How far the throttle can change in this tick.</summary>
    public float ThrottleStep => mobility * Time.Delta * 0.01f;

    public void Stop()
    {
        SetFriction(StandingFriction);
        StopMoveSound();
        condition = EnumCondition.idle;
        PlayAnim(EnumAnim.idle, 1);
    }

    public void PlayAnim(EnumAnim _anim, float _speed)
    {
        if (!anim_component.Alive())
        {
            return;
        }

        ClipOf(_anim)?.Speed = _speed;
        anim_speed = _speed;
        if (_anim != current_anim)
        {
            network_anim = current_anim = _anim;
            anim_component.CrossFade(ClipNames[(int)_anim]);
            anim_condition = EnumAnimCondition.start;
        }
    }

    public void PlaySound(AudioClip? _clip, float _volume, bool _loop) => SiegeSound.Play(audio_source, _clip, _volume, _loop);

    public void StopSound() => SiegeSound.Stop(audio_source);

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
            Steer();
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

    private ClipState? ClipOf(EnumAnim anim) =>
        anim_component.Alive() && anim_component.Has(ClipNames[(int)anim]) ? anim_component[ClipNames[(int)anim]] : null;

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

    private void Steer()
    {
        if (can_steer && steer != 0)
        {
            steering = true;
            Entity.LocalEuler += new Vector3(0, steer * mobility * Time.Delta, 0);
            if (condition == EnumCondition.idle && MathF.Abs(steer) > 0.2f)
            {
                PlayAnim(EnumAnim.move, 0.5f);
                PlayMoveSound();
            }
        }
        else if (steering && condition == EnumCondition.idle)
        {
            steering = false;
            Stop();
        }
    }

    private void Drive()
    {
        if (rigid_body.Alive() ? Push(rigid_body) : velocity.Length() > LeastSpeed)
        {
            condition = EnumCondition.move;
            float pace = rigid_body.Alive() ? current_speed : velocity.Length();
            PlayAnim(EnumAnim.move, Maths.Clamp(pace * anim_move_speed, -FastestMoveClip, FastestMoveClip));
            PlayMoveSound();
        }
        else if (condition == EnumCondition.move)
        {
            Stop();
        }
    }

    /// <summary>Gives the body the speed that its crew makes; false when that is none to speak of.</summary>
    private bool Push(Body body)
    {
        velocity = body.Velocity;
        magnitude = velocity.Length();
        current_speed = Entity.DirectionToLocal(velocity).Z;
        if (condition is not (EnumCondition.load or EnumCondition.fire))
        {
            current_throttle = Maths.MoveTowards(current_throttle, throttle * mans_throttle, ThrottleStep);
        }

        Vector3 drive = Entity.Forward * speed * current_throttle;
        if (drive.Length() <= LeastSpeed)
        {
            return false;
        }

        if (condition != EnumCondition.move)
        {
            SetFriction(RollingFriction);
        }

        body.Velocity = drive.WithY(velocity.Y);
        return true;
    }

    private void SetFriction(float sliding)
    {
        if (collision.Alive())
        {
            collision.StaticFriction = StandingFriction;
            collision.Friction = sliding;
        }
    }

    private void TurnTurret()
    {
        if (!turret_horizontal.Alive() && !turret_vertical.Alive())
        {
            return;
        }

        Vector3 wanted = Functions.Angle180(Quaternion.Look(target_point.Position - shot_point.Position).Euler);
        turret_target_angle = wanted.WithX(Maths.Clamp(wanted.X, angle_max.X, angle_max.Y));
        turret_angle =
            Maths.RotateTowards(Quaternion.FromEuler(turret_angle), Quaternion.FromEuler(turret_target_angle), mobility * Time.Delta).Euler;
    }

    /// <summary>Handed over between two shots, it would wait for the end of a clip that has long gone.</summary>
    private void TakeOverFromPeer()
    {
        if (wasCopy)
        {
            (wasCopy, reload_timer) = (false, 0);
            Loaded();
        }
    }

    private void ShowRemoteCopy()
    {
        wasCopy = true;
        if (network_anim is EnumAnim.idle or EnumAnim.move)
        {
            PlayAnim(network_anim, anim_speed);
        }

        if (current_anim == EnumAnim.idle)
        {
            StopMoveSound();
        }
        else if (current_anim == EnumAnim.move)
        {
            PlayMoveSound();
        }

        FindManID();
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

    private void PlayMoveSound() => PlaySound(sound_move.audio, sound_move.volume, true);

    private void StopMoveSound()
    {
        if (audio_source.Alive() && audio_source.Clip == sound_move.audio)
        {
            StopSound();
        }
    }
}
