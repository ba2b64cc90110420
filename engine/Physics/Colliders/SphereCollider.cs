using Oathfield.Engine.Collisions;

namespace Oathfield.Engine;

/// <summary>A ball that grows with its object's largest scale.</summary>
public sealed class SphereCollider : Collider
{
    private Vector3 center;
    private float radius = 0.5f;

    public Vector3 Center
    {
        get => center;
        set => Change(ref center, value);
    }

    public float Radius
    {
        get => radius;
        set => Change(ref radius, value);
    }

    internal override Extent Place(out Convex shape)
    {
        var scale = AbsoluteScale;
        shape = Convex.Capsule(Entity.PointToWorld(center), default, radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)));
        return shape.Extent;
    }
}
