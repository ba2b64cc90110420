using Oathfield.Engine.Collisions;

namespace Oathfield.Engine;

/// <summary>Ground whose first sample lies at the object's position; it neither turns nor scales. Rays down cost one look-up.</summary>
public sealed class HeightFieldCollider : Collider
{
    /// <summary>What has sunk less than this into the ground is lifted out; rooms deeper down are left alone.</summary>
    private const float Thickness = 4;

    private HeightField? ground;

    public HeightField? Field
    {
        get => ground;
        set => Change(ref ground, value);
    }

    internal override bool IsConvex => false;

    internal Vector3 Origin { get; private set; }

    internal override Extent Place(out Convex shape)
    {
        Origin = Entity.Position;
        var local = ground?.Extent ?? default;
        var extent = new Extent(Origin + local.Min - Vector3.UnitY * Thickness, Origin + local.Max);
        shape = Convex.Box(extent.Center, Quaternion.Identity, extent.Size * 0.5f);
        return extent;
    }

    internal override bool Raycast(Vector3 origin, Vector3 direction, float length, out float distance, out Vector3 normal)
    {
        distance = 0;
        normal = default;
        return ground != null && ground.Raycast(origin - Origin, direction, length, out distance, out normal);
    }

    internal override void Collide(in Convex visitor, in Extent area, TouchPoints touches)
    {
        if (visitor.IsBox)
        {
            for (int i = 0; i < 8; i++)
            {
                CollideBall(visitor.Corner(i), 0, touches);
            }

            return;
        }

        bool upright = MathF.Abs(visitor.Half.X) + MathF.Abs(visitor.Half.Z) < 0.01f;
        CollideBall(visitor.Half.Y > 0 ? visitor.EndA : visitor.EndB, visitor.Radius, touches);
        if (!upright)
        {
            CollideBall(visitor.Half.Y > 0 ? visitor.EndB : visitor.EndA, visitor.Radius, touches);
        }
    }

    private void CollideBall(Vector3 center, float radius, TouchPoints touches)
    {
        var local = center - Origin;
        if (ground == null || !ground.Covers(local.X, local.Z))
        {
            return;
        }

        float above = local.Y - ground.Sample(local.X, local.Z, out var slope);
        if (above > -Thickness)
        {
            var normal = HeightField.NormalOf(slope);
            touches.Add(center - normal * radius, normal, above * normal.Y - radius);
        }
    }
}
