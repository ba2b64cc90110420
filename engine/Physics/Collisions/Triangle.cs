using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Oathfield.Engine.Collisions;

/// <summary>A two-sided triangle of a collision mesh or height field.</summary>
internal readonly record struct Triangle(Vector3 A, Vector3 B, Vector3 C) : ISupportMappable
{
    /// <summary>Rays may miss an edge by this share and still hit, so that none slips between two neighbours.</summary>
    private const float Seam = 1e-4f;

    public Vector3 Normal => Vector3.Normalize(Vector3.Cross(B - A, C - A));

    public Extent Extent => new(Vector3.Min(A, Vector3.Min(B, C)), Vector3.Max(A, Vector3.Max(B, C)));

    public Triangle Transformed(in Matrix4x4 matrix) =>
        new(Vector3.Transform(A, matrix), Vector3.Transform(B, matrix), Vector3.Transform(C, matrix));

    /// <summary>The normal of the side that a ray along <paramref name="direction"/> meets.</summary>
    public Vector3 NormalAgainst(Vector3 direction)
    {
        var normal = Normal;
        return Vector3.Dot(normal, direction) > 0 ? -normal : normal;
    }

    /// <summary>The distance is counted in lengths of <paramref name="direction"/>.</summary>
    public bool Raycast(Vector3 origin, Vector3 direction, float length, out float distance)
    {
        distance = 0;
        var ab = B - A;
        var ac = C - A;
        var across = Vector3.Cross(direction, ac);
        float determinant = Vector3.Dot(ab, across);
        if (MathF.Abs(determinant) < 1e-12f)
        {
            return false;
        }

        var offset = (origin - A) / determinant;
        float u = Vector3.Dot(offset, across);
        if (u is < -Seam or > 1 + Seam)
        {
            return false;
        }

        var along = Vector3.Cross(offset, ab);
        float v = Vector3.Dot(direction, along);
        distance = Vector3.Dot(ac, along);
        return v >= -Seam && u + v <= 1 + Seam && distance >= 0 && distance <= length;
    }

    /// <summary>Whether the point lies straight over or under the face.</summary>
    public bool Covers(Vector3 point, Vector3 normal) =>
        Vector3.Dot(Vector3.Cross(B - A, point - A), normal) >= 0
        && Vector3.Dot(Vector3.Cross(C - B, point - B), normal) >= 0
        && Vector3.Dot(Vector3.Cross(A - C, point - C), normal) >= 0;

    public void SupportMap(in JVector direction, out JVector result)
    {
        Vector3 along = direction;
        var best = Vector3.Dot(A, along) > Vector3.Dot(B, along) ? A : B;
        result = Vector3.Dot(best, along) > Vector3.Dot(C, along) ? best : C;
    }

    public void GetCenter(out JVector point) => point = (A + B + C) / 3f;
}
