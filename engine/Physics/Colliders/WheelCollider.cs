namespace Oathfield.Engine;

/// <summary>
/// A sprung wheel below its object, which carries, drives, brakes and steers the <see cref="Body"/> above it. It feels for the ground
/// with a ray, and its spring is made to fit the body's mass. Torques are true newton metres, acting for as long as they are set.
/// </summary>
public sealed class WheelCollider : Component
{
    private const float DampingRatio = 0.7f;

    /// <summary>The share of its slip that a wheel takes away in a step. All of it would rock the body above it.</summary>
    private const float Bite = 0.5f;

    /// <summary>How far the ray steps into something that it does not roll on.</summary>
    private const float Skin = 0.001f;

    private Body? body;
    private int wheels;
    private (Vector3 Force, Vector3 Point) push;

    public float Radius { get; set; } = 0.5f;

    /// <summary>How far the hub can sink below the object. At rest it stands half way.</summary>
    public float Travel { get; set; } = 0.2f;

    /// <summary>What it can push or hold along the ground, as a share of its load.</summary>
    public float Grip { get; set; } = 1;

    public float MotorTorque { get; set; }

    public float BrakeTorque { get; set; }

    /// <summary>Degrees to the right.</summary>
    public float SteerAngle { get; set; }

    public bool IsGrounded { get; private set; }

    protected override void OnStart()
    {
        body = Entity.GetInParents<Body>();
        wheels = body.Alive() ? body.Entity.GetAllInChildren<WheelCollider>().Count : 0;
    }

    protected override void OnFrame()
    {
        RayHit ground = default;
        IsGrounded = body.Alive() && FindGround(out ground);
        if (!IsGrounded || Time.Delta == 0)
        {
            return;
        }

        float mass = body!.Mass / wheels;
        var velocity = body.VelocityAt(ground.Point);
        float load = mass * Lift(ground, velocity);
        push = (ground.Normal * load + Traction(ground.Normal, velocity, mass).Limited(load * Grip), ground.Point);
    }

    /// <summary>Only after all wheels have felt the ground: one that felt its neighbour's push would make the body creep.</summary>
    protected override void OnLateFrame()
    {
        if (IsGrounded && body.Alive())
        {
            body.AddForceAt(push.Force * (Time.Delta / Physics.ForceTime), push.Point);
        }
    }

    /// <summary>The acceleration that the spring and its damper give to the wheel's share of the body.</summary>
    private float Lift(in RayHit ground, Vector3 velocity)
    {
        float stiffness = Physics.Gravity.Length() / (Travel / 2);
        float squeeze = Radius + Travel - Vector3.Distance(Entity.Position, ground.Point);
        float rising = Vector3.Dot(velocity, ground.Normal);
        return MathF.Max(0, stiffness * squeeze - 2 * DampingRatio * MathF.Sqrt(stiffness) * rising);
    }

    private Vector3 Traction(Vector3 normal, Vector3 velocity, float mass)
    {
        var ahead = (Entity.Rotation * Quaternion.FromEuler(0, SteerAngle, 0) * Vector3.Forward).OnPlane(normal).Normalized;
        var stopping = -velocity.OnPlane(normal) * (mass * Bite / Time.Delta);
        float braking = Maths.Clamp(Vector3.Dot(stopping, ahead), -BrakeTorque / Radius, BrakeTorque / Radius);
        return ahead * (MotorTorque / Radius + braking) + stopping.OnPlane(ahead);
    }

    /// <summary>Looks past triggers and the body's own colliders.</summary>
    private bool FindGround(out RayHit ground)
    {
        var from = Entity.Position;
        var lowest = from - Entity.Up * (Radius + Travel);
        while (Physics.Linecast(from, lowest, out ground))
        {
            if (!ground.Collider.IsTrigger && ground.Collider.Body != body && Physics.LayersTouch(Entity.Layer, ground.Entity.Layer))
            {
                return true;
            }

            from = Maths.MoveTowards(ground.Point, lowest, Skin);
        }

        return false;
    }
}
