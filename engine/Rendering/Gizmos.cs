using Raylib_cs;

namespace Oathfield.Engine;

/// <summary>Lines for developers, drawn over the main camera's picture of this tick.</summary>
public static class Gizmos
{
    private const int CircleSides = 24;

    /// <summary>The lines of this tick. Without a window they are kept only for a developer.</summary>
    public static IReadOnlyList<(Vector3 From, Vector3 To, Color Color)> Drawn => Stage.Get<GizmoLines>().Lines;

    public static void Line(Vector3 from, Vector3 to, Color color)
    {
        if (Stage.HasDisplay || App.Developer)
        {
            Stage.Get<GizmoLines>().Lines.Add((from, to, color));
        }
    }

    public static void Ray(Vector3 from, Vector3 way, Color color) => Line(from, from + way, color);

    public static void WireSphere(Vector3 centre, float radius, Color color)
    {
        Circle(centre, Vector3.UnitX * radius, Vector3.UnitY * radius, color);
        Circle(centre, Vector3.UnitY * radius, Vector3.UnitZ * radius, color);
        Circle(centre, Vector3.UnitZ * radius, Vector3.UnitX * radius, color);
    }

    /// <summary>The twelve edges of a box that stands along the world's axes.</summary>
    public static void WireBox(Vector3 least, Vector3 most, Color color)
    {
        Vector3 Corner(int bits) => least + (most - least) * new Vector3(bits & 1, (bits >> 1) & 1, bits >> 2);
        for (int corner = 0; corner < 8; corner++)
        {
            for (int axis = 1; axis < 8; axis <<= 1)
            {
                if ((corner & axis) == 0)
                {
                    Line(Corner(corner), Corner(corner | axis), color);
                }
            }
        }
    }

    /// <summary>Lines from each corner to the next, and from the last to the first.</summary>
    public static void Loop(ReadOnlySpan<Vector3> corners, Color color)
    {
        for (int i = 0; i < corners.Length; i++)
        {
            Line(corners[i], corners[(i + 1) % corners.Length], color);
        }
    }

    /// <summary>A level rectangle, by its half extents along x and z.</summary>
    public static void Rectangle(Vector3 centre, Vector2 half, Color color) =>
        WireBox(centre - new Vector3(half.X, 0, half.Y), centre + new Vector3(half.X, 0, half.Y), color);

    /// <summary>A solid ball, drawn under the lines.</summary>
    public static void Sphere(Vector3 centre, float radius, Color color)
    {
        if (Stage.HasDisplay)
        {
            Stage.Get<GizmoLines>().Balls.Add((centre, radius, color));
        }
    }

    private static void Circle(Vector3 centre, Vector3 across, Vector3 up, Color color)
    {
        var last = centre + across;
        for (int side = 1; side <= CircleSides; side++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * side / CircleSides);
            var next = centre + across * cos + up * sin;
            Line(last, next, color);
            last = next;
        }
    }

    private sealed class GizmoLines : StageSystem
    {
        private const float Thickness = 1.5f;

        public List<(Vector3 From, Vector3 To, Color Color)> Lines { get; } = [];

        public List<(Vector3 Centre, float Radius, Color Color)> Balls { get; } = [];

        public override int Order => 1;

        public override void DrawWorld()
        {
            var camera = Camera.Main;
            if (!camera.Alive())
            {
                return;
            }

            foreach (var (centre, radius, color) in Balls)
            {
                if (Ahead(centre) > MathF.Abs(radius))
                {
                    var (r, g, b, a) = color.ToBytes();
                    float across = Vector2.Distance(Pixel(centre), Pixel(centre + camera.Entity.Up * radius));
                    Raylib.DrawCircleV(Pixel(centre), across, new(r, g, b, a));
                }
            }

            foreach (var (from, to, color) in Lines)
            {
                var (fromAhead, toAhead) = (Ahead(from), Ahead(to));
                if (fromAhead > 0 || toAhead > 0)
                {
                    // What reaches behind the camera ends at its near plane.
                    var cut = Vector3.Lerp(from, to, fromAhead / (fromAhead - toAhead));
                    var (r, g, b, a) = color.ToBytes();
                    Raylib.DrawLineEx(Pixel(fromAhead > 0 ? from : cut), Pixel(toAhead > 0 ? to : cut), Thickness, new(r, g, b, a));
                }
            }

            float Ahead(Vector3 point) => Vector3.Dot(point - camera.Entity.Position, camera.Entity.Forward) - camera.Near;

            Vector2 Pixel(Vector3 point)
            {
                var seen = camera.WorldToScreen(point);
                return new Vector2(seen.X, Screen.Height - seen.Y);
            }
        }

        public override void EndTick()
        {
            Lines.Clear();
            Balls.Clear();
        }
    }
}
