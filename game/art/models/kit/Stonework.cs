/*
 * Draws the masonry and fittings that larger buildings are put together from, as extensions of
 * MeshBuilder, and gives solids to match parapets and railings. Work happens in the mesh's current
 * frame, and a frame opened here closes with its using scope. Mass, Floor, Arched and Spandrels
 * take the paint the caller has set, while Parapet, Door and Light set their own and leave the
 * last one behind, so paint again after them. Merlons places the battlements for the drawing, the
 * solids and the posts alike, which keeps the three in step.
 */
using Oathfield.Art.Models.Buildings;
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Kit;

/// <summary>The details that the kit's buildings share. All face +z.</summary>
internal static class Stonework
{
    public const float BreastHeight = 0.8f;
    public const float ParapetThick = 0.45f;

    /// <summary>From one embrasure to the next.</summary>
    public const float Bay = 2;

    private const float MerlonWidth = 0.85f;
    private const float MerlonHeight = 1.05f;
    /// <summary>
    /// Guard solids rise this far above the walk, well over the merlons, whose solids end at 0.8 +
    /// 1.05 = 1.85 m.
    /// </summary>
    private const float GuardHeight = 3;

    public static readonly Colour Dark = 0x1E1A17;

    /// <summary>A block laid in courses, so that the shade at its foot and in its corners does not spread over all of it.</summary>
    public static void Mass(this MeshBuilder mesh, Vector3 foot, Vector3 size)
    {
        // The step is an upper limit, since the counts are rounded up. A wall 15 m wide and 18 m
        // high gets 7 by 9 cells, or 3 by 3 when Far.
        float step = mesh.Detail == Detail.Far ? 6 : 2.2f;
        int rows = (int)MathF.Ceiling(size.Y / step);
        for (int side = 0; side < 4; side++)
        {
            var (width, depth) = side % 2 == 0 ? (size.X, size.Z) : (size.Z, size.X);
            using var _ = mesh.At(foot, side * 90);
            // With u running towards -x and v upwards the sheet faces out along +z; turning one of
            // them round would make it face inwards. The block has a top but no underside, so its
            // foot must stay out of sight.
            mesh.Sheet((int)MathF.Ceiling(width / step), rows, new Vector2(width, size.Y),
                (u, v) => new Vector3((0.5f - u) * width, v * size.Y, depth / 2));
        }

        mesh.Floor(foot + new Vector3(0, size.Y, 0), size.X, size.Z);
    }

    /// <summary>Ages what was built since a corner: damp and moss at the foot, or blown sand, and long stains from the rain.</summary>
    public static void Weather(this MeshBuilder mesh, Style style, int firstCorner)
    {
        Colour foot = style.IsSouthern ? 0xB8A078 : style.IsNorthern ? 0x565C5C : 0x585E44;
        mesh.Rework(firstCorner, corner =>
        {
            // On a wall along x only x changes, and on one along z only z, so the sum runs along
            // both. Noise is stretched about four times as far in height as in width, which draws
            // the stains out into streaks. Damp reaches up to 2 + 4 * stain, or 4 m for a stain of
            // 0.5, measured from y = 0 and not from the foot of the block.
            var (along, y) = (corner.Position.X + corner.Position.Z, corner.Position.Y);
            float stain = Noise.Smooth(along / 1.7f, y / 7, 12);
            float damp = Maths.Ease(2 + 4 * stain, -1, y) * 0.75f;
            return corner with { Colour = corner.Colour.Mix(foot, damp).Shade(1.1f - 0.26f * stain) };
        });
    }

    public static void Floor(this MeshBuilder mesh, Vector3 centre, float width, float depth) =>
        mesh.Sheet((int)MathF.Ceiling(width / 1.5f), (int)MathF.Ceiling(depth / 1.5f), new Vector2(width, depth),
            (u, v) => centre + new Vector3((u - 0.5f) * width, 0, (v - 0.5f) * depth));

    /// <summary>A breastwork on corbels with merlons, along x, its outer face at <paramref name="middle"/>.</summary>
    public static void Parapet(this MeshBuilder mesh, Style style, Vector3 middle, float length, float yaw = 0, bool merlons = true)
    {
        using var _ = mesh.At(middle, yaw);
        mesh.Paint(Surface.Stone, style.Stone);
        // In this frame z = 0 is the outer face and the walk is y = 0. The wall starts 0.4 m
        // lower, so that it covers the edge of the walk.
        mesh.Box(new Vector3(0, -0.4f, -ParapetThick / 2), new Vector3(length, BreastHeight + 0.4f, ParapetThick));
        mesh.Paint(Surface.Rock, style.Trim);
        mesh.Box(new Vector3(0, -0.5f, -0.2f), new Vector3(length - 0.03f, 0.2f, 0.56f), 0.04f);
        mesh.Box(new Vector3(0, BreastHeight - 0.06f, -ParapetThick / 2), new Vector3(length - 0.03f, 0.1f, ParapetThick + 0.08f), 0.02f);
        // One corbel to the metre, half a metre in from the end: a length of 12 gives x = -5.5 to
        // 5.5. The test for Far sits in the condition, so then the loop does not run at all.
        for (float x = 0.5f - length / 2; x < length / 2 && mesh.Detail != Detail.Far; x++)
        {
            mesh.Box(new Vector3(x, -0.85f, -0.2f), new Vector3(0.32f, 0.36f, 0.42f));
            mesh.Box(new Vector3(x, -1.1f, -0.25f), new Vector3(0.32f, 0.26f, 0.26f));
        }

        foreach (float x in merlons ? Merlons(length) : [])
        {
            mesh.Merlon(style, new Vector3(x, BreastHeight, -ParapetThick / 2));
        }
    }

    /// <summary>
    /// Repeats by hand the frame that Parapet opens with At, so both must be given the same middle
    /// and yaw. Merlons are always included; a parapet drawn without them needs solids of its own.
    /// </summary>
    public static IEnumerable<Solid> ParapetSolids(Vector3 middle, float length, float yaw = 0)
    {
        var turn = Quaternion.FromEuler(0, yaw, 0);
        Vector3 At(float x, float y) => middle + turn * new Vector3(x, y, -ParapetThick / 2);
        return
        [
            Solid.Box(At(0, -0.4f), new Vector3(length, BreastHeight + 0.4f, ParapetThick), yaw: yaw),
            Solid.Box(At(0, 0), new Vector3(length, GuardHeight, ParapetThick), Stuff.Guard, yaw),
            .. Merlons(length).Select(x => Solid.Box(At(x, BreastHeight), new Vector3(MerlonWidth, MerlonHeight, ParapetThick), yaw: yaw)),
        ];
    }

    /// <summary>A place behind each embrasure.</summary>
    public static IEnumerable<Vector4> ParapetPosts(Vector3 middle, float length) =>
        Merlons(length).Skip(1).Select(x => new Vector4(middle + new Vector3(x - length / Merlons(length).Count() / 2, 0, -0.95f), 0));

    public static void Merlon(this MeshBuilder mesh, Style style, Vector3 foot)
    {
        mesh.Paint(Surface.Stone, style.Stone);
        // A southern merlon is 0.735 m high before its two steps of 0.26 m, which bring it to
        // 1.255 m. Elsewhere the cap brings it to 1.17 m, low enough for the eaves in
        // Towers.Crown.
        float height = style.IsSouthern ? MerlonHeight * 0.7f : MerlonHeight;
        mesh.Box(foot, new Vector3(MerlonWidth, height, ParapetThick), 0.04f);
        mesh.Paint(Surface.Rock, style.Trim);
        if (style.IsSouthern)
        {
            mesh.Box(foot + new Vector3(0, height, 0), new Vector3(0.56f, 0.26f, ParapetThick));
            mesh.Box(foot + new Vector3(0, height + 0.26f, 0), new Vector3(0.26f, 0.26f, ParapetThick));
        }
        else
        {
            mesh.Box(foot + new Vector3(0, height, 0), new Vector3(MerlonWidth + 0.1f, 0.12f, ParapetThick + 0.12f), 0.03f);
        }
    }

    /// <summary>A wooden railing; it may climb.</summary>
    public static void Rail(this MeshBuilder mesh, Style style, Vector3 from, Vector3 to)
    {
        // Set for the whole railing and left false at the end, whatever it was before.
        mesh.Yielding = true;
        mesh.Paint(Surface.Wood, style.Timber.Shade(1.35f));
        // Counts the spans, so there is one post more: 16 m gives 8 spans and 9 posts. The minimum
        // of 1 also keeps the division below from being by zero on a very short railing.
        int posts = Math.Max(1, (int)MathF.Round(Vector3.Distance(from, to) / 2));
        for (int i = 0; i <= posts; i++)
        {
            // The last post takes in the first one of a railing that goes on from there.
            float thick = i == posts ? 0.18f : 0.15f;
            mesh.Box(Vector3.Lerp(from, to, i / (float)posts), new Vector3(thick, 1 + thick, thick), 0.02f);
        }

        mesh.Beam(from + Vector3.Up, to + Vector3.Up, 0.1f, 0.1f);
        mesh.Beam(from + Vector3.Up / 2, to + Vector3.Up / 2, 0.07f, 0.07f);
        mesh.Yielding = false;
    }

    /// <summary>
    /// The ends of a ramp give its upper face, so they are raised by the guard's height and the
    /// solid reaches down again to the line of the railing.
    /// </summary>
    public static Solid RailSolid(Vector3 from, Vector3 to) =>
        Solid.Ramp(from + Vector3.Up * GuardHeight, to + Vector3.Up * GuardHeight, 0.2f, GuardHeight, Stuff.Guard);

    /// <summary>A flat shape with a round head, such as a door or a window.</summary>
    public static void Arched(this MeshBuilder mesh, Vector3 foot, float width, float height, float thick)
    {
        const int steps = 8;
        // Two feet and the nine points of the arch, from right to left. The arch springs at height
        // - half, so height must be at least half the width. A door of 1.4 by 2.4 springs at 1.7
        // and peaks at 2.4.
        Span<Vector2> outline = stackalloc Vector2[steps + 3];
        float half = width / 2;
        (outline[0], outline[^1]) = (new Vector2(half, 0), new Vector2(-half, 0));
        for (int i = 0; i <= steps; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * i / steps);
            outline[i + 1] = new Vector2(cos * half, height - half + sin * half);
        }

        using var _ = mesh.At(foot);
        mesh.Plate(outline, thick);
    }

    /// <summary>Wedge stones round the head of an opening, and dressed stones down its sides.</summary>
    public static void Surround(this MeshBuilder mesh, Style style, Vector3 foot, float width, float height, float band)
    {
        using var _ = mesh.At(foot);
        // Both counts are odd, so that one stone sits at the very top of the arch.
        var (half, stones) = (width / 2, width > 2 ? 11 : 5);
        float spring = height - half;
        for (int i = 0; i < stones; i++)
        {
            var (from, to) = (Way((i + 0.03f) / stones), Way((i + 0.97f) / stones));
            var (centre, outer) = (new Vector2(0, spring), half + band);
            mesh.Paint(Surface.Rock, style.IsSouthern && i % 2 == 1 ? 0x9A5840 : style.Trim);
            mesh.Plate([centre + from * half, centre + from * outer, centre + to * outer, centre + to * half], 0.3f);
        }

        mesh.Paint(Surface.Rock, style.Trim);
        // Near by, a spring of 3 m gives 6 courses of 0.5 m. The minimum of 1 covers an opening
        // whose sides are lower than half a metre.
        int courses = mesh.IsNear ? Math.Max(1, (int)(spring / 0.5f)) : 1;
        for (int i = 0; i < courses; i++)
        {
            // They stand out into the opening a little, before the wall's own edge.
            var (wide, y) = (band * (i % 2 == 0 ? 1 : 1.3f), i * spring / courses);
            mesh.BothSides(() =>
                mesh.Box(new Vector3(half + wide / 2 - 0.02f, y, 0), new Vector3(wide, spring / courses - 0.02f, 0.28f)));
        }

        static Vector2 Way(float share) => new(MathF.Cos(MathF.PI * share), MathF.Sin(MathF.PI * share));
    }

    /// <summary>Fills the corners between a square opening and its arch.</summary>
    public static void Spandrels(this MeshBuilder mesh, float width, float height, float z)
    {
        const int steps = 5;
        float radius = width / 2;
        using var _ = mesh.At(new Vector3(0, height - radius, z));
        for (int i = 0; i < steps; i++)
        {
            // A fan of thin triangles from the square corner to the arch, in steps of 18 degrees,
            // from the side at i = 0 to the crown at i = 5.
            mesh.BothSides(() => mesh.Plate([OnArch(i), new Vector2(radius, radius), OnArch(i + 1)], 0.4f));
        }

        Vector2 OnArch(int i) => new Vector2(MathF.Cos(MathF.PI * i / steps / 2), MathF.Sin(MathF.PI * i / steps / 2)) * radius;
    }

    public static void Door(this MeshBuilder mesh, Style style, Vector3 foot, float width = 1.4f, float height = 2.4f)
    {
        mesh.Surround(style, foot, width, height, 0.3f);
        mesh.Paint(Surface.Planks, style.Timber.Shade(1.25f));
        mesh.Arched(foot, width, height, 0.12f);
        mesh.Paint(Surface.Steel, 0x34343A);
        // The iron bands are as wide as the door, so both must lie below the spring of its arch.
        // At 2.4 m high the upper one is at 1.49 m and the arch starts at 1.7 m.
        mesh.Box(foot + new Vector3(0, height * 0.2f, 0.04f), new Vector3(width, 0.08f, 0.08f));
        mesh.Box(foot + new Vector3(0, height * 0.62f, 0.04f), new Vector3(width, 0.08f, 0.08f));
    }

    public static void Light(this MeshBuilder mesh, Style style, Vector3 foot, float width = 0.8f, float height = 1.9f)
    {
        mesh.Paint(Surface.Rock, style.Trim);
        mesh.Arched(foot + new Vector3(0, -0.15f, 0), width + 0.4f, height + 0.35f, 0.14f);
        mesh.Box(foot + new Vector3(0, -0.2f, 0), new Vector3(width + 0.6f, 0.18f, 0.36f), 0.03f);
        mesh.Paint(Surface.Plain, Dark);
        mesh.Arched(foot, width, height, 0.2f);
    }

    /// <summary>The holder's arms on a cloth that hangs from a bar.</summary>
    public static void Hanging(this MeshBuilder mesh, Vector3 top, float width, float length, bool twoSided = true)
    {
        mesh.Paint(Surface.Wood, 0x4A3626);
        mesh.Bar(6, top - new Vector3(width / 2 + 0.2f, 0, 0), top + new Vector3(width / 2 + 0.2f, 0, 0), 0.05f, 0.05f);
        mesh.Paint(Surface.Arms, Colour.White);
        // v is 1 at the bar and 0 at the foot. The middle hangs to the full length and the edges
        // stop 0.35 m short, which makes a point. The ripple is nil at the bar and 5 cm at the
        // foot, less than the 6 cm offset, so the cloth stays in front.
        mesh.Sheet(6, 3, Vector2.One, (u, v) => top + new Vector3(
            (0.5f - u) * width, (v - 1) * (length - MathF.Abs(u - 0.5f) * 0.7f), 0.06f + 0.05f * (1 - v) * MathF.Sin(u * 11)),
            twoSided);
    }

    /// <summary>A pointed roof, or a dome in the south.</summary>
    public static void Spire(this MeshBuilder mesh, Style style, float y, float radius)
    {
        if (!style.IsSouthern)
        {
            Masonry.Cone(mesh, y, radius, radius * 2.1f, style.Spires);
            return;
        }

        // The dome's profile is drawn for a radius of 1. Scaling comes before the move, so y
        // itself is not scaled.
        using var _ = mesh.Within(Matrix4x4.CreateScale(radius) * Matrix4x4.CreateTranslation(0, y, 0));
        mesh.Paint(Surface.Rock, style.Trim);
        mesh.Lathe(20, [new(1.04f, -0.04f), new(1.04f, 0.06f), new(0.8f, 0.07f), new(0.8f, 0.2f)]);
        mesh.Paint(Surface.Silk, style.Spires);
        mesh.Lathe(20, [new(0.8f, 0.2f), new(0.9f, 0.45f), new(0.84f, 0.75f), new(0.6f, 1.05f), new(0.25f, 1.28f), new(0.02f, 1.45f)]);
        mesh.Paint(Surface.Steel, 0xC9A254);
        mesh.Lathe(8, [new(0.02f, 1.4f), new(0.07f, 1.52f), new(0.02f, 1.6f), new(0.005f, 1.85f)]);
    }

    public static void Flag(this MeshBuilder mesh, Vector3 foot, float scale = 1.5f)
    {
        using var _ = mesh.Within(Scenery.Place(foot, 70, scale));
        War.Banners.Standing(mesh);
        mesh.Crease = 42;
    }

    /// <summary>A flag high on a building. It is seen from afar and against the sky, so its pole is stout and dark.</summary>
    public static void RoofFlag(this MeshBuilder mesh, Vector3 foot)
    {
        float radius = 0.08f + 0.06f * (int)mesh.Detail;
        mesh.Paint(Surface.Wood, 0x3A2C22);
        mesh.Bar(5, foot, foot + new Vector3(0, 5.85f, 0), radius * 1.3f, radius);
        mesh.Flag(foot);
    }

    /// <summary>
    /// Rounds to whole bays and then stretches them to fit. A length of 16 gives 8 merlons from -7
    /// to 7, with half a bay left at each end, so parapets laid end to end keep the rhythm.
    /// </summary>
    private static IEnumerable<float> Merlons(float length)
    {
        int count = Math.Max(1, (int)MathF.Round(length / Bay));
        return Enumerable.Range(0, count).Select(i => ((i + 0.5f) / count - 0.5f) * length);
    }
}
