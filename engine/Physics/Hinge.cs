namespace Oathfield.Engine;

/// <summary>Pins the body of its object to the world along one axis. A hinge that breaks is destroyed, and so counts as missing.</summary>
public sealed class Hinge : Component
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
        Body? body = Entity.Get<Body>();
        if (body.Alive())
        {
            body.Hinge = null;
        }
    }

    internal void Break(float force)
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
        Body? body = Entity.Get<Body>();
        if (body.Alive())
        {
            body.Hinge = this;
        }
    }
}
