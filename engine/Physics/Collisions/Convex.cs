/*
 * Gives boxes and capsules one shape type with world bounds, corners and ray tests. Raycast
 * branches on IsBox: a box turns the ray into its own space and clips it there, while a capsule
 * takes the nearest entry into its two end spheres and the shaft between them. The capsule path
 * needs a direction of unit length, because EnterSphere solves its equation on that footing.
 */
namespace Oathfield.Engine.Collisions;

/// <summary>A box or a capsule as it stands in the world; a sphere is a capsule whose ends meet.</summary>
internal struct Convex
{
    public bool IsBox;
    public Vector3 Center;

    /// <summary>Of a box: half its size. Of a capsule: the way from its centre to the middle of one cap.</summary>
    public Vector3 Half;

    /// <summary>
    /// Must be of unit length, as ToLocal uses the conjugate for the inverse. Capsules carry their
    /// direction in Half instead.
    /// </summary>
    public Quaternion Rotation;
    public float Radius;

    public readonly Vector3 EndA => Center - Half;

    public readonly Vector3 EndB => Center + Half;

    /// <summary>
    /// A turned box reaches further along the axes: half sizes of 1, turned 45 degrees about y,
    /// give about 1.41 in x and z.
    /// </summary>
    public readonly Extent Extent => IsBox
        ? Extent.Around(Center, Extent.Around(default, Half).Transformed(Matrix4x4.CreateFromQuaternion(Rotation)).Max)
        : Extent.Around(Center, Vector3.Abs(Half) + new Vector3(Radius));

    public static Convex Box(Vector3 center, Quaternion rotation, Vector3 half) =>
        new() { IsBox = true, Center = center, Rotation = rotation, Half = half };

    public static Convex Capsule(Vector3 center, Vector3 half, float radius) =>
        new() { Center = center, Rotation = Quaternion.Identity, Half = half, Radius = radius };

    /// <summary>Corner 0..7 of a box: bits 0, 1 and 2 choose the upper x, y and z.</summary>
    public readonly Vector3 Corner(int index)
    {
        // Index 5 is 0b101 and gives (1, -1, 1): upper x, lower y, upper z.
        var side = new Vector3((index & 1) * 2 - 1, (index & 2) - 1, ((index & 4) >> 1) - 1);
        return Center + Vector3.Transform(side * Half, Rotation);
    }

    public readonly Vector3 ToLocal(Vector3 point) => Vector3.Transform(point - Center, Quaternion.Conjugate(Rotation));

    /// <summary>A ray that starts inside meets nothing.</summary>
    public readonly bool Raycast(Vector3 origin, Vector3 direction, float length, out float distance, out Vector3 normal) =>
        IsBox ? RaycastBox(origin, direction, length, out distance, out normal)
            : RaycastCapsule(origin, direction, length, out distance, out normal);

    private readonly bool RaycastBox(Vector3 origin, Vector3 direction, float length, out float distance, out Vector3 normal)
    {
        normal = default;
        var from = ToLocal(origin);
        var along = Vector3.Transform(direction, Quaternion.Conjugate(Rotation));
        var inverse = Extent.Invert(along);
        // Clip never enters before 0, so a distance of 0 means the ray starts inside or on the
        // surface.
        if (!Extent.Around(default, Half).Clip(from, inverse, length, out distance, out _) || distance <= 0)
        {
            return false;
        }

        // Clip tells how far but not through which side. The ray is inside once it has passed the
        // near plane of all three axes, so the axis with the latest entry is the face it struck;
        // ties go to x, then y.
        var entries = Vector3.Min((-Half - from) * inverse, (Half - from) * inverse);
        int axis = entries.X >= entries.Y && entries.X >= entries.Z ? 0 : entries.Y >= entries.Z ? 1 : 2;
        normal[axis] = along[axis] > 0 ? -1 : 1;
        normal = Vector3.Transform(normal, Rotation);
        return true;
    }

    private readonly bool RaycastCapsule(Vector3 origin, Vector3 direction, float length, out float distance, out Vector3 normal)
    {
        normal = default;
        distance = 0;
        if (Vector3.DistanceSquared(origin, Segments.Nearest(EndA, EndB, origin)) <= Radius * Radius)
        {
            return false;
        }

        // Squares of long distances drown a small radius in rounding, so the ray is restarted close by.
        float skipped = MathF.Max(0, Vector3.Dot(Center - origin, direction) - Half.Length() - Radius * 2);
        var from = origin + direction * skipped - Center;
        float nearest = MathF.Min(EnterSphere(from - Half, direction), EnterSphere(from + Half, direction));
        distance = skipped + MathF.Min(nearest, EnterShaft(from, direction));
        // The negated form also turns away infinity, which stands for no entry, and NaN.
        if (!(distance <= length))
        {
            return false;
        }

        var point = origin + direction * distance;
        // Measuring from the nearest point of the middle line serves caps and shaft alike.
        normal = Vector3.Normalize(point - Segments.Nearest(EndA, EndB, point));
        return true;
    }

    /// <summary>
    /// Takes the start relative to the sphere's centre and returns the smaller root. A sphere whose
    /// centre lies behind the start counts as missed; a start inside can give a negative result.
    /// </summary>
    private readonly float EnterSphere(Vector3 from, Vector3 direction)
    {
        float toward = -Vector3.Dot(from, direction);
        float square = toward * toward - from.LengthSquared() + Radius * Radius;
        return toward < 0 || square < 0 ? float.PositiveInfinity : toward - MathF.Sqrt(square);
    }

    private readonly float EnterShaft(Vector3 from, Vector3 direction)
    {
        float halfSquared = Half.LengthSquared();
        // A sphere has no shaft, and dividing by its near-zero length would fail.
        if (halfSquared < 1e-10f)
        {
            return float.PositiveInfinity;
        }

        var across = direction - Half * (Vector3.Dot(direction, Half) / halfSquared);
        float pace = across.Length();
        // A ray along the shaft can enter only through a cap.
        if (pace < 1e-5f)
        {
            return float.PositiveInfinity;
        }

        // Seen along the shaft, the cylinder is a circle, so the sphere test serves once both
        // vectors are flattened. Dividing by pace turns the flat distance back into one along the
        // ray: 2 at a pace of 0.5 is 4.
        float distance = EnterSphere(from - Half * (Vector3.Dot(from, Half) / halfSquared), across / pace) / pace;
        // The dot product is the offset along the shaft times Half's length, hence the squared
        // limit. Entries past the ends are left to the caps.
        bool onShaft = distance >= 0 && MathF.Abs(Vector3.Dot(from + direction * distance, Half)) <= halfSquared;
        return onShaft ? distance : float.PositiveInfinity;
    }
}
