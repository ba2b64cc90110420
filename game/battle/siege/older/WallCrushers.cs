/// <summary>An older ram without a crew: it drives at a gate, hammers it down and backs away.</summary>
public class sc_wall_crusher2 : RestartingEngine
{
    private const int Idle = 0, Driving = 1, Hammering = 2;
    private const float SecondsBetweenBlows = 5;
    private const float RetreatDistance = 15;

    public float speed = 10;
    public float rotation_speed = 2;
    public float gate_distance = 6;
    public int damage = 100;
    public AudioClip[] sound_hit = [];
    public sc_gate gate_script;
    public sc_siege_old script_siege;

    /// <summary>With one it strikes on its clip's event; without, by the clock.</summary>
    public Animator? animator;
    public Vector3 target_position;
    public Vector3 angle;
    public float distance;
    public float angle_diff;
    public float timer;

    /// <summary>The heading that it turns to as it backs away.</summary>
    public float end_angle;
    public bool rotate = true;

    private Body Chassis => Get<Body>()!;

    public void Shoot()
    {
        SiegeSound.PlayAny(Get<AudioSource>(), sound_hit);
        if (gate_script.Alive())
        {
            // With damage at 100 the blow is drawn between 100 and 200. The sound above is heard
            // even when the gate has gone.
            gate_script.Damage(Rand.Range(damage, 2 * damage), Entity.Forward, 0, null);
        }
    }

    public void Anim(int doing)
    {
        if (animator.Alive())
        {
            animator.SetInteger("doing", doing);
        }
    }

    /// <summary>
    /// Works only on a ram that has been switched off while its gate still stands. The body is
    /// freed and the turning allowed again, because hammering and the end of a retreat leave them
    /// the other way.
    /// </summary>
    public void Restart()
    {
        if (!Entity.Active && gate_script.Alive())
        {
            script_siege.Revive();
            (Chassis.IsKinematic, rotate, timer) = (false, true, 0);
            ReturnToStart();
        }
    }

    public void Death() => script_siege.script_game.AddSiegeDestroy(ReportText.RamDestroyed, script_siege.team);

    /// <summary>
    /// The gate's place is read once, so OnFrame can still measure the retreat from it after the
    /// gate has gone. A ram that starts at heading 30 turns towards 120 as it backs away.
    /// </summary>
    protected override void OnStart() => (target_position, end_angle) = (gate_script.Entity.Position, Entity.Euler.Y + 90);

    protected override void OnFrame()
    {
        distance = (target_position - Entity.Position).Flat.Length();
        angle = Steering.AnglesTo(Entity, target_position);
        // While the gate stands, the ram drives until it is within gate_distance and then hammers.
        // Once the gate is gone, it backs off to RetreatDistance from the remembered place and
        // rests.
        if (gate_script.Alive() && distance > gate_distance)
        {
            Drive(speed, angle);
        }
        else if (gate_script.Alive())
        {
            Hammer();
        }
        else if (distance < RetreatDistance)
        {
            // Hammer leaves the body kinematic, and such a body does not move by its velocity.
            Chassis.IsKinematic = false;
            Drive(-speed, Vector3.Up * end_angle);
        }
        else
        {
            Anim(Idle);
            // Only Drive renews angle_diff, so without this the ram would go on turning by its
            // last value while at rest.
            rotate = false;
        }

        if (rotate)
        {
            Steering.Turn(Entity, angle_diff, rotation_speed);
        }
    }

    private void Drive(float pace, Vector3 heading)
    {
        angle_diff = Steering.YawError(Entity, heading);
        Chassis.Velocity = Entity.Forward * pace;
        Anim(Driving);
    }

    private void Hammer()
    {
        Anim(Hammering);
        Chassis.IsKinematic = true;
        // The time is added before the animator is looked at. By the clock, the first blow falls
        // after five seconds of hammering.
        if ((timer += Time.Delta) >= SecondsBetweenBlows && !animator.Alive())
        {
            Shoot();
            timer = 0;
        }
    }
}

/// <summary>Passes the blow of a hammering clip on to its crusher.</summary>
public class sc_wc_animator : Component
{
    public sc_wall_crusher2 script;

    public void Shoot() => script.Shoot();
}

/// <summary>The oldest ram, on sprung wheels: it drives up to the object "Gate" and is heard to hammer there, but does no harm.</summary>
public class sc_well_crusher : Component
{
    private const float Reach = 5;
    private const float RetreatDistance = 20;
    private const int BlowsInRound = 7;
    private const float BlowsAfter = 2;
    private const float RoundSeconds = 5;

    public float torque = 2;
    public float speed_max = 5;

    /// <summary>The first two steer.</summary>
    public WheelCollider[] wheel_collider = [];
    public AudioClip[] sound_hit = [];
    public Entity? gate;
    public sc_gate? script_gate;
    public float throttle;
    public float steer;
    public float distance;
    public float angle;
    public float sound_timer;
    public float speed;
    public bool stop;

    /// <summary>This round of blows has been heard.</summary>
    public bool sound;
    public bool gate_death;

    // For a scene's author; no rule reads these.
    public Entity[] wheel = [];
    public AudioSource? sound_crush;
    public Entity? body;
    public ClipPlayer? anim_attck;

    /// <summary>Kept, so that it still knows what to back away from when the gate has gone.</summary>
    private Vector3 gatePlace;

    /// <summary>
    /// One wrap is enough for the difference of two angles between 0 and 360: 270 gives -90 and
    /// -200 gives 160. A larger input can stay out of range, as 600 gives 240.
    /// </summary>
    public static float AngleSingle180(float angle) => angle > 180 ? angle - 360 : angle < -180 ? angle + 360 : angle;

    protected override void OnStart()
    {
        gate = Entity.FindByName("Gate");
        script_gate = gate.Alive() ? gate.Get<sc_gate>() : null;
        // If no gate is found, this stays its starting point, and it backs away from there.
        gatePlace = Entity.Position;
    }

    protected override void OnFrame()
    {
        gatePlace = gate.Alive() ? gate.Position : gatePlace;
        distance = Vector3.Distance(Entity.Position, gatePlace);
        speed = Get<Body>()!.Velocity.Length();
        // The flag covers a gate whose script has gone while its entity remains; Approach sets it
        // at the end of a round.
        if (!gate.Alive() || gate_death)
        {
            // Nearer than 20 it reverses with the brake released; from 20 on, the torque is 0 and
            // the loop below brakes.
            stop = distance >= RetreatDistance;
            (steer, throttle) = stop ? (steer, 0f) : (-20f, -torque);
        }
        else
        {
            Approach();
        }

        for (int index = 0; index < wheel_collider.Length; index++)
        {
            var wheel = wheel_collider[index];
            // Speed is capped here: at speed_max or above, the motor gets 0 and the brake 100,
            // whatever throttle and stop say. Below that, throttle applies, with a brake of 500
            // while stop is set.
            wheel.SteerAngle = index < 2 ? steer : 0;
            (wheel.MotorTorque, wheel.BrakeTorque) = speed < speed_max ? (throttle, stop ? 500f : 0) : (0f, 100f);
        }
    }

    private void Approach()
    {
        angle = Steering.AnglesTo(Entity, gatePlace).Y;
        // Facing 350 with the gate at 10, the raw difference is 340; wrapped, it is -20, the short
        // way round.
        steer = 10 * Steering.Against(AngleSingle180(Entity.Euler.Y - angle));
        if (distance > Reach)
        {
            throttle = torque;
            return;
        }

        (throttle, stop) = (0, true);
        // A round lasts five seconds within reach. After two of them the blows are started
        // together in a single frame, and the flag keeps the following frames from starting them
        // again.
        if ((sound_timer += Time.Delta) >= BlowsAfter && !sound && script_gate.Alive() && script_gate.health >= 1)
        {
            sound = true;
            for (int blow = 0; blow < BlowsInRound; blow++)
            {
                Sound.PlayAt(Rand.Pick(sound_hit), Entity.Position);
            }
        }

        // A gate script that has gone is noticed only here, so that retreat waits for the end of a
        // round; a gate entity that has gone is seen by OnFrame in the next frame.
        if (sound_timer >= RoundSeconds)
        {
            (gate_death, sound_timer, sound) = (!script_gate.Alive(), 0, false);
        }
    }
}
