// How a horse that is simulated here runs, turns and keeps to the ground.
public partial class sc_horse
{
    private const float ReverseThrottle = -0.3f;

    /// <summary>
    /// Only stores targets, which AnswerReins approaches step by step. A throttle of -1 is held to
    /// -0.3, and in reverse a steer of 1 becomes -0.6, so the horse backs round gently.
    /// </summary>
    public void SetThrottle(float _throttle, float _steer)
    {
        throttle_temp = MathF.Max(_throttle, ReverseThrottle);
        steer_temp = _throttle < 0 ? -0.6f * _steer : _steer;
    }

    /// <summary>The most throttle from which it still comes to a halt within so many metres.</summary>
    public float ThrottleToHaltIn(float distance) => MathF.Min(1, MathF.Sqrt(quckly * distance / speed));

    /// <summary>With ray grounding the body's own collider does the pushing, and the one that would stand on the ground is off.</summary>
    public void OptimizeGrounded(bool _enabled)
    {
        optimize_grounded = _enabled;
        collision_move.Enabled = !_enabled;
        collision.IsTrigger = !_enabled;
    }

    public void Interpolate(bool _interpolate) => interpolate = _interpolate;

    public void InterpolateSwitch() => Interpolate(!interpolate);

    public void Grounded(bool _grounded) => Footing.SetGrounded(rigid_body, ref grounded, _grounded);

    protected override void OnContact(in Contact contact)
    {
        // Raises the timer to at least 1, so any further urge makes ProbeGround cast its ray at
        // the next step instead of waiting.
        if (!death)
        {
            grounded_ray_timer = MathF.Max(grounded_ray_timer, 1);
        }
    }

    private void Simulate()
    {
        // Read first because the later steps work from this copy. Speed is measured only on the
        // slow ticks, so magnitude and current_speed may lag behind velocity.
        velocity = rigid_body.Velocity;
        if (update_timer_01 < 1)
        {
            MeasureSpeed();
            CheckLod();
        }

        AnswerReins(Time.Delta);
        if (optimize_grounded)
        {
            // The probe precedes FollowGround, which builds on the normal, point and height it
            // leaves behind.
            ProbeGround();
            if (grounded)
            {
                FollowGround(script_game.DeltaTime);
            }
        }

        if (IsLodTick && steer != 0)
        {
            Turn();
        }

        Thrust(Time.Delta);
        if (visible)
        {
            Lean(Time.Delta);
            if (IsLodTick)
            {
                ChooseGait();
            }
        }
    }

    private void MeasureSpeed()
    {
        magnitude = velocity.Length();
        // Signed: negative when moving backward, and zero for a purely sideways slide.
        current_speed = Vector3.Dot(velocity, this_transform.Forward);
    }

    private void AnswerReins(float dt)
    {
        // A hard turn above 7 m/s eases the throttle factor down to 0.2, which takes about 2.7
        // seconds from 1. Recovering takes 1.6 seconds.
        bool turnsSharplyAtSpeed = throttle_temp > 0 && magnitude > 7 && MathF.Abs(steer_temp) > 0.8f;
        steer_throttle = turnsSharplyAtSpeed
            ? Functions.MoveTowards(steer_throttle, 0.2f, 0.3f * dt)
            : Functions.MoveTowards(steer_throttle, 1, 0.5f * dt);
        // With quckly at 20 the throttle moves by at most 1 per second and the steer by at most 2.
        throttle = Functions.MoveTowards(throttle, throttle_temp * steer_throttle, quckly * 0.05f * dt);
        steer = Functions.MoveTowards(steer, steer_temp, quckly * 0.1f * dt);
    }

    private void ProbeGround()
    {
        float pace = velocity.Length();
        grounded_ray_timer += Footing.RayUrge(pace, lod_visible);
        // Turning on the spot brings little pace to urge the timer on, so it forces a ray at each
        // call.
        bool turnsOnTheSpot = pace < 1 && MathF.Abs(steer) > 0.5f;
        if (grounded_ray_timer <= 1 && !turnsOnTheSpot)
        {
            return;
        }

        // Starting above the position lets the ray find ground that has risen over the feet.
        var above = this_transform.Position + Vector3.Up;
        bool found = Physics.Raycast(above, Vector3.Down, out ray_cast, 11.3f, script_game.layer_mask_static_default);
        if (found)
        {
            normal = ray_cast.Normal;
            normal_point = ray_cast.Point;
            normal_angle = (Quaternion.FromTo(this_transform.Up, normal) * this_transform.Rotation).Euler.X;
            // On landing the smoothed height starts at the hit instead of gliding in from an old
            // value. This has to be tested before Grounded changes the flag.
            if (!grounded)
            {
                ray_position_lerp = normal_point.Y;
            }
        }

        Grounded(found);
        grounded_ray_timer = 0;
    }

    private void FollowGround(float dt)
    {
        normal_direction = Footing.AlongSlope(normal, velocity);
        // Between rays the last hit point is carried along the slope, so the height keeps changing
        // without a new cast.
        normal_point += Footing.Advance(normal_direction, dt);
        // At lod 0 the height is always set; further away, differences up to 0.01 are left alone.
        if (lod == 0 || MathF.Abs(this_transform.Position.Y - normal_point.Y) > 0.01f)
        {
            ray_position_lerp = Maths.Lerp(ray_position_lerp, normal_point.Y, dt * 20);
            Footing.SetHeight(rigid_body, ray_position_lerp, interpolate);
        }

        if (IsLodTick)
        {
            Footing.StopFalling(rigid_body);
        }
    }

    private void Turn()
    {
        // Full turning up to 5 m/s, then less with speed: at 10 m/s it is half.
        speed_steer = Math.Clamp(5 / MathF.Max(current_speed, 1), 0, 1);
        float step = steer * quckly * speed_steer;
        float heading = this_transform.Euler.Y;
        if (interpolate)
        {
            // Turn runs only on lod ticks, so the step grows with lod to cover the longer gap. The
            // clamp limits the jump after a slow frame.
            temp_angle = heading + 5 * step * Math.Clamp(script_game.DeltaTime * (TicksPerLod * lod + 1), 0, 1);
            rigid_body.MoveRotation(Quaternion.FromEuler(0, temp_angle, 0));
        }
        else
        {
            this_transform.Rotation *= Quaternion.FromEuler(0, step * Time.Delta, 0);
        }
    }

    private void Thrust(float dt)
    {
        temp_direction = this_transform.Forward * (throttle * speed * 0.2f);
        // The push fades to nothing when velocity reaches a tenth of throttle times speed:
        // throttle 1 and speed 100 settle at 10, if nothing else acts on the body.
        temp_velocity = temp_direction - 2 * velocity;
        if (temp_velocity.Length() > 0.001f)
        {
            temp_force = temp_velocity.Flat * (dt * 100);
            rigid_body.AddAcceleration(temp_force);
        }
    }
}
