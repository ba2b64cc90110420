using Oathfield.Engine.Rendering;

namespace Oathfield.Engine.Modelling;

/// <summary>A cross-section of a lofted body: half its width and half its depth around a centre.</summary>
/// <param name="Square">2 is an ellipse; more makes it boxier.</param>
public readonly record struct Ring(Vector3 Centre, float Width, float Depth, float Square = 2)
{
    /// <summary>A level ring at a height, as most of a standing body has them.</summary>
    public Ring(float y, float width, float depth, float z = 0, float x = 0, float square = 2)
        : this(new Vector3(x, y, z), width, depth, square)
    {
    }
}

/// <summary>Bodies spanned between cross-sections.</summary>
public static class Lofts
{
    /// <summary>The cosine from which on a path counts as folded back on itself, and not as a sharp bend.</summary>
    private const float FoldedBack = -0.9f;

    /// <summary>
    /// Spans a skin over rings along a path. Width lies along x (or along z for a path that runs along x).
    /// The first and last ring are closed unless <paramref name="open"/>.
    /// </summary>
    public static void Loft(this MeshBuilder mesh, int sides, ReadOnlySpan<Ring> allRings, bool open = false)
    {
        var rings = Needed(mesh, allRings);
        sides = mesh.Sides(sides);
        float girth = 0f;
        foreach (var ring in rings)
        {
            girth = MathF.Max(girth, MathF.Tau * MathF.Sqrt((ring.Width * ring.Width + ring.Depth * ring.Depth) / 2));
        }

        var frames = Frames(rings);
        Span<Vector3> below = new Vector3[sides + 1];
        Span<Vector3> above = new Vector3[sides + 1];
        float length = 0f;
        for (int i = 0; i < rings.Count; i++)
        {
            Outline(rings[i], frames[i], above);
            if (i > 0)
            {
                float step = Vector3.Distance(rings[i].Centre, rings[i - 1].Centre)
                    + MathF.Abs(rings[i].Width - rings[i - 1].Width) * 0.7f;
                for (int side = 0; side < sides; side++)
                {
                    var (u0, u1) = (girth * side / sides, girth * (side + 1) / sides);
                    mesh.Quad(
                        below[side], below[side + 1], above[side + 1], above[side],
                        new(u0, length), new(u1, length), new(u1, length + step), new(u0, length + step));
                }

                length += step;
            }

            if (!open && (i == 0 || i == rings.Count - 1))
            {
                Close(mesh, rings[i].Centre, above, bottom: i == 0);
            }

            above.CopyTo(below);
        }
    }

    /// <summary>Turns a profile of (radius, height) points around the y axis, from the bottom up.</summary>
    public static void Lathe(this MeshBuilder mesh, int sides, ReadOnlySpan<Vector2> profile, bool open = false)
    {
        Span<Ring> rings = stackalloc Ring[profile.Length];
        for (int i = 0; i < profile.Length; i++)
        {
            rings[i] = new Ring(profile[i].Y, profile[i].X, profile[i].X);
        }

        mesh.Loft(sides, rings, open);
    }

    /// <summary>A round bar between two points, such as a pole, a limb of a tree or a rope.</summary>
    public static void Bar(this MeshBuilder mesh, int sides, Vector3 from, Vector3 to, float thickFrom, float thickTo) =>
        mesh.Loft(sides, [new Ring(from, thickFrom, thickFrom), new Ring(to, thickTo, thickTo)]);

    /// <summary>A ball, or an egg, with lumps and dents of a share of its size.</summary>
    public static void Blob(this MeshBuilder mesh, int sides, Vector3 centre, Vector3 radius, float rough = 0, int seed = 0)
    {
        int first = mesh.CornerCount;
        int levels = Math.Max(3, mesh.Sides(sides) / 2);
        Span<Vector2> profile = stackalloc Vector2[levels + 1];
        for (int i = 0; i <= levels; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * i / levels);
            profile[i] = new Vector2(sin, -cos);
        }

        using (mesh.Within(Matrix4x4.CreateScale(radius) * Matrix4x4.CreateTranslation(centre)))
        {
            mesh.Lathe(sides, profile, open: true);
        }

        if (rough > 0)
        {
            mesh.Rework(first, corner => corner with { Position = Lumpy(corner.Position, radius.X * rough, seed) });
        }
    }

    /// <summary>Moves a point by noise of its place, so that triangles that meet stay together.</summary>
    private static Vector3 Lumpy(Vector3 p, float amount, int seed)
    {
        var (x, y, z) = ((int)MathF.Round(p.X * 50), (int)MathF.Round(p.Y * 50), (int)MathF.Round(p.Z * 50));
        var push = new Vector3(
            Noise.At(x, y + z * 977, seed), Noise.At(y, z + x * 977, seed), Noise.At(z, x + y * 977, seed));
        return p + (push - new Vector3(0.5f)) * 2 * amount;
    }

    /// <summary>Leaves out rings that hardly change the shape at this level of detail.</summary>
    private static List<Ring> Needed(MeshBuilder mesh, ReadOnlySpan<Ring> rings)
    {
        float widest = 0f;
        foreach (var ring in rings)
        {
            widest = MathF.Max(widest, MathF.Max(ring.Width, ring.Depth));
        }

        float tolerance = widest * mesh.Detail switch { Detail.Near => 0, Detail.Middle => 0.18f, _ => 0.45f };
        var kept = new List<Ring> { rings[0] };
        int last = 0;
        for (int i = 1; i < rings.Length - 1; i++)
        {
            if (Bend(rings[last..(i + 2)]) >= tolerance)
            {
                kept.Add(rings[i]);
                last = i;
            }
        }

        kept.Add(rings[^1]);
        return kept;
    }

    /// <summary>How far the rings in between stray from a straight span between the first and the last.</summary>
    private static float Bend(ReadOnlySpan<Ring> rings)
    {
        var (from, to) = (rings[0], rings[^1]);
        float whole = Vector3.Distance(from.Centre, to.Centre);
        float most = 0f;
        foreach (var ring in rings[1..^1])
        {
            float share = whole > 0 ? Vector3.Distance(from.Centre, ring.Centre) / whole : 0;
            float bend = Vector3.Distance(ring.Centre, Vector3.Lerp(from.Centre, to.Centre, share))
                + MathF.Abs(ring.Width - float.Lerp(from.Width, to.Width, share))
                + MathF.Abs(ring.Depth - float.Lerp(from.Depth, to.Depth, share));
            most = MathF.Max(most, bend);
        }

        return most;
    }

    /// <summary>
    /// How each ring lies across the path. The points of neighbours face each other, wherever the path turns or folds back on itself,
    /// as the profile of a basin does; and the skin looks outwards.
    /// </summary>
    private static Frame[] Frames(List<Ring> rings)
    {
        var frames = new Frame[rings.Count];
        float volume = 0f;
        for (int i = 0; i < frames.Length; i++)
        {
            var path = Way(rings, i);
            frames[i] = Frame.Across(i > 0 && Vector3.Dot(path, frames[i - 1].Path) < FoldedBack ? -path : path);
            if (i > 0)
            {
                var (last, ring) = (rings[i - 1], rings[i]);
                volume += (last.Width * last.Depth + ring.Width * ring.Depth)
                    * Vector3.Dot(ring.Centre - last.Centre, frames[i - 1].Path + frames[i].Path);
            }
        }

        for (int i = 0; i < frames.Length; i++)
        {
            if (volume < 0)
            {
                frames[i] = Frame.Across(-frames[i].Path);
            }

            if (i > 0)
            {
                frames[i] = frames[i].Facing(frames[i - 1]);
            }
        }

        return frames;
    }

    /// <summary>Where the path leads at a ring; where neighbours share their centre, those farther off tell.</summary>
    private static Vector3 Way(List<Ring> rings, int index)
    {
        for (int reach = 1; reach < rings.Count; reach++)
        {
            var way = rings[Math.Min(index + reach, rings.Count - 1)].Centre - rings[Math.Max(index - reach, 0)].Centre;
            if (way.LengthSquared() > 1e-10f)
            {
                return Vector3.Normalize(way);
            }
        }

        return Vector3.UnitY;
    }

    /// <summary>The points of a ring, from the back round by way of +x; the last repeats the first.</summary>
    private static void Outline(Ring ring, Frame frame, Span<Vector3> points)
    {
        for (int i = 0; i < points.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * (i % (points.Length - 1) / (float)(points.Length - 1) + frame.Quarter / 4f));
            float reach = ring.Square == 2
                ? 1
                : MathF.Pow(
                    MathF.Pow(MathF.Abs(cos), ring.Square) + MathF.Pow(MathF.Abs(sin), ring.Square), -1 / ring.Square);
            points[i] = ring.Centre + frame.Side * (cos * ring.Width * reach) + frame.Front * (sin * ring.Depth * reach);
        }
    }

    private static void Close(MeshBuilder mesh, Vector3 centre, ReadOnlySpan<Vector3> points, bool bottom)
    {
        for (int i = 0; i < points.Length - 1; i++)
        {
            if (bottom)
            {
                mesh.Triangle(centre, points[i + 1], points[i]);
            }
            else
            {
                mesh.Triangle(centre, points[i], points[i + 1]);
            }
        }
    }

    /// <summary>The axes of a ring's width and depth, and the quarter turn at which its points begin.</summary>
    private readonly record struct Frame(Vector3 Path, Vector3 Side, Vector3 Front, int Quarter)
    {
        private Vector3 Start => Quarter switch { 0 => Side, 1 => Front, 2 => -Side, _ => -Front };

        public static Frame Across(Vector3 path)
        {
            var reference = MathF.Abs(path.X) > 0.8f ? Vector3.UnitZ : Vector3.UnitX;
            var side = Vector3.Normalize(reference - path * Vector3.Dot(reference, path));
            return new Frame(path, side, Vector3.Cross(side, path), Quarter: 3);
        }

        /// <summary>The same ring, beginning where the last one does.</summary>
        public Frame Facing(Frame last)
        {
            var best = this;
            for (int quarter = 0; quarter < 4; quarter++)
            {
                var turned = this with { Quarter = quarter };
                best = Vector3.Dot(turned.Start, last.Start) > Vector3.Dot(best.Start, last.Start) ? turned : best;
            }

            return best;
        }
    }
}
