using Oathfield.Engine.Collisions;

namespace Oathfield.Engine;

/// <summary>A box that turns and scales with its object.</summary>
public sealed class BoxCollider : Collider
{
    private Vector3 center;
    private Vector3 size = Vector3.One;

    public Vector3 Center
    {
        get => center;
        set => Change(ref center, value);
    }

    public Vector3 Size
    {
        get => size;
        set => Change(ref size, value);
    }

    internal override Extent Place(out Convex shape)
    {
        shape = Convex.Box(Entity.PointToWorld(center), Entity.Rotation, Vector3.Abs(size) * AbsoluteScale * 0.5f);
        return shape.Extent;
    }
}
