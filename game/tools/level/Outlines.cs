namespace Oathfield.Tools;

/// <summary>The circles, rectangles and boxes of the level tools. No object's scale plays a part.</summary>
internal static class Outlines
{
    private static readonly Vector3[] CornerSigns = [new(-1, 0, 1), new(1, 0, 1), new(1, 0, -1), new(-1, 0, -1)];

    /// <summary>Level, from its +x side towards +z.</summary>
    public static void Circle(Vector3 centre, float radius, int segments, Color color)
    {
        var corners = new Vector3[Math.Max(segments, 0)];
        for (int i = 0; i < corners.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(360f / segments * i * Maths.DegToRad);
            corners[i] = centre + new Vector3(cos, 0, sin) * radius;
        }

        Gizmos.Loop(corners, color);
    }

    /// <summary>In the turned plane of x and z.</summary>
    public static void Rectangle(Vector3 centre, Quaternion turn, Vector3 size, Color color) =>
        Gizmos.Loop(Corners(centre, turn, size), color);

    /// <summary>Standing on that rectangle.</summary>
    public static void Box(Vector3 foot, Quaternion turn, Vector3 size, Color color)
    {
        var rise = turn * (Vector3.Up * size.Y);
        Rectangle(foot, turn, size, color);
        Rectangle(foot + rise, turn, size, color);
        Array.ForEach(Corners(foot, turn, size), corner => Gizmos.Ray(corner, rise, color));
    }

    private static Vector3[] Corners(Vector3 centre, Quaternion turn, Vector3 size) =>
        Array.ConvertAll(CornerSigns, sign => centre + turn * (sign * size / 2));
}
