using Oathfield.Engine.Collisions;

namespace Oathfield.Engine;

/// <summary>The axis of its object along which a capsule lies.</summary>
public enum CapsuleAxis
{
    X,
    Y,
    Z,
}

/// <summary>A cylinder with round ends, the cheapest shape; one lower than it is wide is a ball.</summary>
public sealed class CapsuleCollider : Collider
{
    private Vector3 center;
    private float height = 2;
    private float radius = 0.5f;
    private CapsuleAxis axis = CapsuleAxis.Y;

    public Vector3 Center
    {
        get => center;
        set => Change(ref center, value);
    }

    /// <summary>From tip to tip.</summary>
    public float Height
    {
        get => height;
        set => Change(ref height, value);
    }

    public float Radius
    {
        get => radius;
        set => Change(ref radius, value);
    }

    public CapsuleAxis Axis
    {
        get => axis;
        set => Change(ref axis, value);
    }

    internal override Extent Place(out Convex shape)
    {
        var scale = AbsoluteScale;
        var (along, lengthScale, widthScale) = axis switch
        {
            CapsuleAxis.X => (Vector3.UnitX, scale.X, float.MaxNative(scale.Y, scale.Z)),
            CapsuleAxis.Y => (Vector3.UnitY, scale.Y, float.MaxNative(scale.X, scale.Z)),
            _ => (Vector3.UnitZ, scale.Z, float.MaxNative(scale.X, scale.Y)),
        };
        float width = radius * widthScale;
        float shaft = float.MaxNative(0, height * lengthScale * 0.5f - width);
        shape = Convex.Capsule(Entity.PointToWorld(center), Vector3.Transform(along * shaft, Entity.Rotation), width);
        return shape.Extent;
    }
}
