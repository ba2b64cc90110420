// How any engine moves, sounds, loads and throws.
public abstract partial class SiegeEngine
{
    private const float LeastSpeed = 0.1f;
    private const float FastestMoveClip = 5;

    protected const float StandingFriction = 0.6f;

    /// <summary>The drive sets the speed outright; any grip would only bend a slow engine's course towards the world's axes.</summary>
    private const float RollingFriction = 0;

    /// <summary>Degrees by which the aim is lowered for each metre that the engine stands above its mark.</summary>
    private const float PitchPerMetre = 0.07f;

    /// <summary>An engine that leans further than this no longer corrects its aim.</summary>
    private const float SteepestStand = 45;

    /// <summary>It drives only while it points within this many degrees of its goal.</summary>
    private const float DriveTolerance = 20;
    private const float SteerPerDegree = 0.3f;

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
            OnClipStarted();
        }
    }

    public void PlaySound(AudioClip? _clip, float _volume, bool _loop) => SiegeSound.Play(audio_source, _clip, _volume, _loop);

    public void StopSound() => SiegeSound.Stop(audio_source);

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

    public void Loaded()
    {
        Stop();
        have_projectile = true;
        LoadedNet();
        net_view.TrySend(nameof(LoadedNet), NetTarget.Others);
    }

    /// <summary>Raises the shot point so far that a stone comes down at that place; one out of reach leaves the pitch as it was.</summary>
    public void SetShotAngle(Vector3 _position)
    {
        var way = _position - shot_point.Position;
        float launchSpeed = force / projectile_mass * Physics.ForceTime;
        float rise = 0.5f * MathF.Asin(way.Length() * -Physics.Gravity.Y / (launchSpeed * launchSpeed)) * Maths.RadToDeg;
        float angle = PitchForHeight(-way.Y) + Quaternion.Look(way).Euler.X - rise;
        if (!float.IsNaN(angle))
        {
            fire_angle = angle;
        }

        if (!shot_point_parent.Alive())
        {
            return;
        }

        var lean = Functions.Angle180Abs(Entity.LocalEuler);
        if (lean.Z < SteepestStand)
        {
            shot_point_parent.Euler = new Vector3(shot_point_parent.Euler.X, Entity.Euler.Y, 0);
        }

        if (lean.X < SteepestStand)
        {
            shot_point_parent.Euler = new Vector3(fire_angle, Entity.Euler.Y, shot_point_parent.Euler.Z);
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
        SiegeSound.PlayAny(audio_source, sound_load);

        // Other peers hear of a stone which engine threw it, but not of a bolt.
        ShowProjectile(false);
    }

    [Remote(Caller.Owner)]
    public void LoadedNet() => ShowProjectile(true);

    /// <summary>Shows the owner's stone; the battle manager throws nothing for a kind that is no stone.</summary>
    [Remote(Caller.Owner, MostASecond = 10)]
    public void CreateProjectileNet(int _projectile, Vector3 _position, Vector3 _rotation, Vector3 _force, Vector3 _torque)
    {
        ShowProjectile(false);
        script_game.CreateProjectileFake(_projectile, _position, _rotation, _force, _torque, this);
    }

    /// <summary>Whether it can look up or down as far as these angles do.</summary>
    public bool AllowsPitch(Vector3 angles)
    {
        float pitch = Functions.AngleSingle180(angles.X);
        return pitch > angle_max.X && pitch < angle_max.Y;
    }

    /// <summary>Turns towards those angles, unless it is within the dead zone of them.</summary>
    public void SteerTowards(Vector3 angles, float deadZone)
    {
        float error = Steering.YawError(Entity, angles);
        steer = MathF.Abs(error) > deadZone ? -Maths.Clamp(SteerPerDegree * error, -1, 1) : 0;
    }

    /// <summary>Turns towards those angles, and drives if it may and points that way.</summary>
    public void Approach(Vector3 angles, bool mayDrive)
    {
        throttle = mayDrive && MathF.Abs(Steering.YawError(Entity, angles)) < DriveTolerance ? 1 : 0;
        SteerTowards(angles, deadZone: 1);
    }

    /// <summary>A curve fitted to the time from the order to the landing.</summary>
    public float FlightSeconds(float distance) => (5 * distance * distance + 5000 * MathF.Sqrt(distance)) / (50f * force / projectile_mass);

    protected virtual void OnClipStarted()
    {
    }

    protected virtual void SetFriction(float sliding)
    {
    }

    /// <summary>The part of the pitch that makes up for standing so many metres above the mark.</summary>
    protected virtual float PitchForHeight(float height) => PitchPerMetre * height;

    /// <summary>Lets a stone fly at the aim point, and shows it to the other peers.</summary>
    protected void ThrowStone(int power)
    {
        SetShotAngle(target_point.Position);
        var launch = shot_point.DirectionToWorld(StoneThrow.Force(accuracy, force));
        var spin = StoneThrow.Spin();
        (int kind, var from, var angles) = ((int)projectile, shot_point.Position, shot_point.Euler);
        script_game.CreateProjectile(kind, from, angles, launch, spin, power, this, controll_man);
        net_view.TrySend(nameof(CreateProjectileNet), NetTarget.Others, kind, from, angles, launch, spin);
    }

    /// <summary>Sets the time of the next search from the seconds that may pass before an enemy can be in range.</summary>
    protected void SearchAgainIn(float wait)
    {
        float least = Maths.Clamp(wait, SoonestSearch, LatestSearch);
        find_enemy_timer = wait == NobodyComing ? Rand.Range(5f, 10f) : Rand.Range(least, least + 2);
    }

    /// <summary>What an engine does on a peer that does not run it.</summary>
    protected void RepeatOwnersClip()
    {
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
    }

    protected void ShowMarker(HitMarker kind, bool ended, float lost, sc_man? attacker)
    {
        if (controll_man.Alive() && controll_man.player)
        {
            DamageMarkers.Taken(script_game, kind, ended, lost, health_max);
        }
        else if (attacker.Alive() && attacker.player)
        {
            DamageMarkers.Dealt(script_game, kind, ended, lost, health_max);
        }
    }

    protected void LeaveDebris(Material? look)
    {
        StopSound();
        var voice = audio_source;
        if (death_object is not null)
        {
            var debris = death_object.Instantiate(Entity.Position, Entity.Rotation);
            Debris.ClearAway(debris, look);
            voice = debris.Get<AudioSource>() is var own && own.Alive() ? own : voice;
        }

        SiegeSound.PlayAny(voice, sound_death);
    }

    protected bool IsFreeToServe(sc_man soldier) =>
        soldier.Alive() && !soldier.death && (team == NoTeam || soldier.team == team)
        && soldier.script_bot.Alive() && !soldier.script_bot.script_siege.Alive()
        && !soldier.script_horse.Alive() && !soldier.script_horse_network.Alive()
        && !soldier.Served.Alive() && !soldier.position_point.Alive();

    protected static void ClearDead(ClassPlace post)
    {
        post.man = post.man.Alive() && !post.man.death ? post.man : null;
        post.busy_man = post.busy_man.Alive() && !post.busy_man.death ? post.busy_man : null;
    }

    /// <summary>The first in line controls it; but a bot who joins a player takes nothing out of his hands.</summary>
    protected void OfferControl(int index)
    {
        var soldier = place[index].man;
        if (soldier.Alive() && (!controll_man.Alive() || controll_man.IsBot && !soldier.IsBot))
        {
            controll_man = soldier;
            controll_place = index;
            team = soldier.team;
        }
    }

    protected ClipState? ClipOf(EnumAnim anim) =>
        anim_component.Alive() && anim_component.Has(ClipNames[(int)anim]) ? anim_component[ClipNames[(int)anim]] : null;

    protected void Steer(bool mayTurn)
    {
        if (mayTurn && steer != 0)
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

    protected void Drive()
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

    protected void CountDownReload()
    {
        if (reload_timer > 0 && (reload_timer -= Time.Delta) <= 0)
        {
            Loaded();
        }
    }

    protected void ShowProjectile(bool shown)
    {
        if (visual_projectile.Alive())
        {
            visual_projectile.Active = shown;
        }
    }

    protected float DistanceTo(Entity other) => Vector3.Distance(Entity.Position, other.Position);

    protected float SecondsToRange(Entity other, float otherSpeed) =>
        (DistanceTo(other) - range) / MathF.Max(speed + otherSpeed, Maths.Tiny);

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

        var drive = Entity.Forward * speed * current_throttle;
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

    private void PlayMoveSound() => PlaySound(sound_move.audio, sound_move.volume, true);

    private void StopMoveSound()
    {
        if (audio_source.Alive() && audio_source.Clip == sound_move.audio)
        {
            StopSound();
        }
    }
}
