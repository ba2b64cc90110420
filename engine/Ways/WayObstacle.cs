using Oathfield.Engine.Collisions;
using Oathfield.Engine.Walking;

namespace Oathfield.Engine;

/// <summary>A box that no way leads through while it is switched on and at rest. Bodies and rays do not notice it.</summary>
public sealed class WayObstacle : Component
{
    public Vector3 Center { get; init; }

    public Vector3 Size { get; init; } = Vector3.One;

    /// <summary>The box as the ways last saw it.</summary>
    internal Convex Shape { get; private set; }

    internal int SeenVersion { get; private set; }

    internal void TakePose()
    {
        Shape = Convex.Box(Entity.PointToWorld(Center), Entity.Rotation, Vector3.Abs(Size * Entity.Scale) * 0.5f);
        SeenVersion = Entity.PoseVersion;
    }

    protected override void OnEnable() => Stage.Get<WayMap>().Add(this);

    protected override void OnDisable() => Stage.Get<WayMap>().Remove(this);
}
