namespace Oathfield.Engine.Collisions;

/// <summary>An axis-aligned box kept as its two corners, the form that overlap and ray tests want.</summary>
internal readonly record struct Extent(Vector3 Min, Vector3 Max)
{
    public static Extent Empty => new(new Vector3(float.MaxValue), new Vector3(float.MinValue));

    public bool IsEmpty => Min.X > Max.X;

    public Vector3 Center => (Min + Max) * 0.5f;

    public Vector3 Size => Max - Min;

    public static Extent Around(Vector3 center, Vector3 half) => new(center - half, center + half);

    public Extent Grown(float margin) => new(Min - new Vector3(margin), Max + new Vector3(margin));

    public Extent With(Vector3 point) => new(Vector3.Min(Min, point), Vector3.Max(Max, point));

    public Extent With(in Extent other) => new(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    public bool Overlaps(in Extent other) =>
        Vector3.LessThanOrEqualAll(Vector3.MaxNative(Min, other.Min), Vector3.MinNative(Max, other.Max));

    public Extent Transformed(in Matrix4x4 matrix)
    {
        var half = Size * 0.5f;
        var reach = Vector3.Abs(new Vector3(matrix.M11, matrix.M12, matrix.M13)) * half.X
            + Vector3.Abs(new Vector3(matrix.M21, matrix.M22, matrix.M23)) * half.Y
            + Vector3.Abs(new Vector3(matrix.M31, matrix.M32, matrix.M33)) * half.Z;
        return Around(Vector3.Transform(Center, matrix), reach);
    }

    /// <summary>The stretch of a ray, within 0..length, that lies inside; its direction is given through <see cref="Invert"/>.</summary>
    public bool Clip(Vector3 origin, Vector3 inverse, float length, out float enter, out float leave)
    {
        var toMin = (Min - origin) * inverse;
        var toMax = (Max - origin) * inverse;
        var near = Vector3.MinNative(toMin, toMax);
        var far = Vector3.MaxNative(toMin, toMax);
        enter = float.MaxNative(float.MaxNative(near.X, near.Y), float.MaxNative(near.Z, 0f));
        leave = float.MinNative(float.MinNative(far.X, far.Y), float.MinNative(far.Z, length));
        return enter <= leave;
    }

    /// <summary>One over each part of a direction, finite also where a part is zero.</summary>
    public static Vector3 Invert(Vector3 direction) => new(Invert(direction.X), Invert(direction.Y), Invert(direction.Z));

    private static float Invert(float value) => MathF.Abs(value) < 1e-20f ? 1e20f : 1f / value;
}
