namespace Oathfield.Engine;

/// <summary>Pins the body of its object to the world along one axis. A hinge that breaks is destroyed, and so counts as missing.</summary>
public class Hinge : Component
{
    /// <summary>With the force that broke it, just before it is destroyed.</summary>
    public event Action<float>? Broke;

    /// <summary>A point of the axis, in the object's own space.</summary>
    public Vector3 Anchor { get; set; }

    public Vector3 Axis { get; set; } = Vector3.UnitY;

    /// <summary>Degrees from the pose in which the body first hung.</summary>
    public float MinAngle { get; set; } = -180;

    public float MaxAngle { get; set; } = 180;

    /// <summary>The force at the anchor that breaks the hinge, measured as <see cref="Body.AddForce"/> gives it.</summary>
    public float BreakForce { get; set; } = float.PositiveInfinity;

    internal Jitter2.Dynamics.Constraints.HingeJoint? Joint { get; set; }

    protected override void OnStart() => Hang();

    protected override void OnEnable() => Hang();

    protected override void OnDisable()
    {
        Release();
        var body = Entity.Get<Body>();
        if (body.Alive())
        {
            body.Hinge = null;
        }
    }

    internal virtual void Break(float force)
    {
        Stage.Raise(Broke, force);
        DestroyNow();
    }

    internal void Release()
    {
        Joint?.Remove();
        Joint = null;
    }

    private void Hang()
    {
        var body = Entity.Get<Body>();
        if (body.Alive())
        {
            body.Hinge = this;
        }
    }
}

/// <summary>A hinge for things that move in the plane of x and y. Its listeners can read what it bore when it broke.</summary>
public sealed class Hinge2D : Hinge
{
    public Hinge2D() => Axis = Vector3.UnitZ;

    /// <summary>What it exerted on its body in the step that broke it.</summary>
    public Vector2 ReactionForce { get; private set; }

    /// <summary>About its axis, which only its stops resist.</summary>
    public float ReactionTorque { get; private set; }

    internal override void Break(float force)
    {
        if (Joint is { } joint)
        {
            ReactionForce = ((Vector3)joint.BallSocket.Impulse).AsVector2() / Physics.ForceTime;

            // The solver limits the sine of half the angle, so its impulse is twice the body's.
            ReactionTorque = joint.HingeAngle.Impulse.Z / 2 / Physics.ForceTime;
        }

        base.Break(force);
    }
}
