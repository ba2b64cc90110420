using Jitter2.Collision;
using Jitter2.LinearMath;
using Oathfield.Engine.Collisions;

namespace Oathfield.Engine;

/// <summary>
/// One solid of several convex parts, for scenery that is neither square nor round. Each part fills the space between its corners,
/// and the fewer they are, the cheaper it is.
/// </summary>
public sealed class HullCollider : Collider
{
    private Vector3[][] parts = [];
    private Hull[] hulls = [];

    /// <summary>The corners of each part in the object's space; colliders may share them.</summary>
    public Vector3[][] Parts
    {
        get => parts;
        set => Change(ref parts, value);
    }

    internal override bool IsConvex => false;

    internal override Extent Place(out Convex shape)
    {
        hulls = hulls.Length == parts.Length ? hulls : new Hull[parts.Length];
        var extent = Extent.Empty;
        for (int i = 0; i < parts.Length; i++)
        {
            hulls[i] = new Hull(parts[i], Entity);
            extent = extent.With(hulls[i].Extent);
        }

        shape = Convex.Box(extent.Center, Quaternion.Identity, extent.Size * 0.5f);
        return extent;
    }

    internal override bool Raycast(Vector3 origin, Vector3 direction, float length, out float distance, out Vector3 normal)
    {
        (distance, normal) = (length, default);
        bool meets = false;
        var inverse = Extent.Invert(direction);
        foreach (ref readonly var hull in hulls.AsSpan())
        {
            if (hull.Extent.Clip(origin, inverse, distance, out _, out _) && NarrowPhase.RayCast(
                hull, (JQuaternion)hull.Rotation, (JVector)hull.Position, (JVector)origin, (JVector)direction, out float entered,
                out var face))
            {
                if (entered <= 0)
                {
                    return false;
                }

                if (entered <= distance)
                {
                    (meets, distance, normal) = (true, entered, face);
                }
            }
        }

        return meets;
    }

    internal override void Collide(in Convex visitor, in Extent area, TouchPoints touches)
    {
        foreach (ref readonly var hull in hulls.AsSpan())
        {
            if (hull.Extent.Overlaps(area))
            {
                ShapeTests.Collide(visitor, hull, touches);
            }
        }
    }
}
