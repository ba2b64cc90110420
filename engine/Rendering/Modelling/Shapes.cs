namespace Oathfield.Engine.Modelling;

/// <summary>Boxes, plates and sheets.</summary>
public static class Shapes
{
    /// <summary>A box standing on <paramref name="foot"/>. The bevel catches the light along the edges.</summary>
    public static void Box(this MeshBuilder mesh, Vector3 foot, Vector3 size, float bevel = 0)
    {
        var half = size / 2;
        var centre = foot + new Vector3(0, half.Y, 0);
        bevel = mesh.IsNear ? bevel : 0;
        var inner = half - new Vector3(bevel);
        Span<Vector3> axes = [Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ];
        for (int axis = 0; axis < 3; axis++)
        {
            var (outward, along, up) = (axes[axis], axes[(axis + 1) % 3], axes[(axis + 2) % 3]);
            for (int side = -1; side <= 1; side += 2)
            {
                var middle = centre + outward * half * side;
                var (a, u) = (along * inner * side, up * inner);
                mesh.Quad(middle - a - u, middle - a + u, middle + a + u, middle + a - u);
            }
        }

        if (bevel > 0)
        {
            Bevels(mesh, centre, half, inner, axes);
        }
    }

    /// <summary>A squared timber between two points, wide along x and deep along z.</summary>
    public static void Beam(this MeshBuilder mesh, Vector3 from, Vector3 to, float width, float depth, float bevel = 0)
    {
        var up = Vector3.Normalize(to - from);
        var across = MathF.Abs(up.X) > 0.8f ? Vector3.UnitY : Vector3.UnitX;
        across = Vector3.Normalize(across - up * Vector3.Dot(across, up));
        var front = Vector3.Cross(across, up);
        using var _ = mesh.Within(new Matrix4x4(
            across.X, across.Y, across.Z, 0, up.X, up.Y, up.Z, 0, front.X, front.Y, front.Z, 0, from.X, from.Y, from.Z, 1));
        mesh.Box(Vector3.Zero, new Vector3(width, Vector3.Distance(from, to), depth), bevel);
    }

    /// <summary>A plate from an outline in x and y, counter-clockwise as seen from -z, with a thickness along z.</summary>
    public static void Plate(this MeshBuilder mesh, ReadOnlySpan<Vector2> outline, float thickness, float edge = 0)
    {
        var middle = Vector2.Zero;
        foreach (var point in outline)
        {
            middle += point / outline.Length;
        }

        edge = mesh.IsNear ? edge : 0;
        float half = thickness / 2;
        for (int i = 0; i < outline.Length; i++)
        {
            var (a, b) = (outline[i], outline[(i + 1) % outline.Length]);
            var (innerA, innerB) = (Vector2.Lerp(a, middle, edge), Vector2.Lerp(b, middle, edge));
            mesh.Triangle(new(middle, -half), new(innerA, -half), new(innerB, -half));
            mesh.Triangle(new(middle, half), new(innerB, half), new(innerA, half));
            if (edge > 0)
            {
                mesh.Quad(new(innerA, -half), new(a, 0), new(b, 0), new(innerB, -half));
                mesh.Quad(new(innerB, half), new(b, 0), new(a, 0), new(innerA, half));
            }
            else
            {
                mesh.Quad(new(a, -half), new(a, half), new(b, half), new(b, -half));
            }
        }
    }

    /// <summary>
    /// A sheet over a grid: <paramref name="point"/> gives the place for a share across and a share up (0..1).
    /// </summary>
    /// <param name="size">Metres that the pattern spans across and up.</param>
    /// <param name="twoSided">Gives the sheet a back as well.</param>
    public static void Sheet(
        this MeshBuilder mesh, int columns, int rows, Vector2 size, Func<float, float, Vector3> point,
        bool twoSided = false)
    {
        for (int row = 0; row < rows; row++)
        {
            for (int column = 0; column < columns; column++)
            {
                var (u0, u1) = (column / (float)columns, (column + 1) / (float)columns);
                var (v0, v1) = (row / (float)rows, (row + 1) / (float)rows);
                var (a, b, c, d) = (point(u0, v0), point(u1, v0), point(u1, v1), point(u0, v1));
                Vector2 atA = new(u0, v0), atB = new(u1, v0), atC = new(u1, v1), atD = new(u0, v1);
                mesh.Quad(a, b, c, d, atA * size, atB * size, atC * size, atD * size);
                if (twoSided)
                {
                    mesh.Quad(b, a, d, c, atB * size, atA * size, atD * size, atC * size);
                }
            }
        }
    }

    private static void Bevels(MeshBuilder mesh, Vector3 centre, Vector3 half, Vector3 inner, ReadOnlySpan<Vector3> axes)
    {
        var colour = mesh.Colour;
        mesh.Colour = colour.Shade(1.12f);
        for (int axis = 0; axis < 3; axis++)
        {
            var (one, other, along) = (axes[axis], axes[(axis + 1) % 3], axes[(axis + 2) % 3] * inner);
            for (int corner = 0; corner < 4; corner++)
            {
                var (s, t) = ((corner & 1) == 0 ? 1 : -1, (corner & 2) == 0 ? 1 : -1);
                var first = centre + one * half * s + other * inner * t;
                var second = centre + one * inner * s + other * half * t;
                if (s * t > 0)
                {
                    mesh.Quad(first - along, first + along, second + along, second - along);
                }
                else
                {
                    mesh.Quad(second - along, second + along, first + along, first - along);
                }
            }
        }

        for (int corner = 0; corner < 8; corner++)
        {
            var sign = new Vector3((corner & 1) == 0 ? 1 : -1, (corner & 2) == 0 ? 1 : -1, (corner & 4) == 0 ? 1 : -1);
            var x = centre + sign * new Vector3(half.X, inner.Y, inner.Z);
            var y = centre + sign * new Vector3(inner.X, half.Y, inner.Z);
            var z = centre + sign * new Vector3(inner.X, inner.Y, half.Z);
            if (sign.X * sign.Y * sign.Z > 0)
            {
                mesh.Triangle(x, z, y);
            }
            else
            {
                mesh.Triangle(x, y, z);
            }
        }

        mesh.Colour = colour;
    }
}
