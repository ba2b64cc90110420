/*
 * Builds the dressings of walls and streets as KitPieces: a name, a callback that draws the mesh
 * for a style and, for some, solids. Pieces of one size are static properties; those that take a
 * size are methods that make a new piece when called and write their parameters into its name, so
 * that two sizes are told apart. The callbacks drive a MeshBuilder that keeps its state, so paint
 * and wind are set before the shapes they apply to. Laundry, and Bunting outside the south, go
 * through Strung, which lays rope along OnRope's curve and has Cloth hang something at its joints.
 */
using Oathfield.Art.Models.Buildings;
using Oathfield.Art.Models.Nature;
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Kit;

/// <summary>What hangs on walls, leans against them and spans the streets between them. The wall is at the origin, the air at +z.</summary>
public static class Trimmings
{
    private const float HoardingEaves = Walls.Height + 3;

    /// <summary>From a sconce's foot to its flame.</summary>
    public static readonly Vector3 Flame = new(0, 0.62f, 0.42f);

    /// <summary>
    /// Bunting walks through the six in order. Laundry takes i * 5 % 6, which gives 5, 4, 3, 2, 1,
    /// 0 for i from 1 to 6; it reaches every dye only while the count shares no factor with 5.
    /// </summary>
    private static readonly Colour[] Dyes = [0xA8443A, 0xD0C4A8, 0x44608C, 0xC49A40, 0xD0C4A8, 0x58784C];

    public static KitPiece Sconce { get; } = new("sconce", (mesh, style) =>
    {
        mesh.Paint(Surface.Steel, 0x38363A);
        mesh.Box(Vector3.Zero, new Vector3(0.14f, 0.45f, 0.1f));
        mesh.Bar(6, Flame - new Vector3(0, 0.2f, 0.1f), Flame, 0.05f, 0.1f);
        mesh.Paint(Surface.Wood, style.Timber);
        mesh.Bar(5, Vector3.Zero, Flame, 0.03f, 0.04f);
    });

    /// <summary>A roof on posts against a wall, 6 m by 2.4 m, over the garrison's stores.</summary>
    public static KitPiece LeanTo { get; } = new("lean-to", BuildLeanTo,
        Solid.Box(new Vector3(0, 0, 0.8f), new Vector3(6, 1, 1.6f), Stuff.Wood),
        Solid.Box(new Vector3(0, 0, 1.15f), new Vector3(6, 3.4f, 2.3f), Stuff.Guard));

    /// <summary>A stone trough of flowers, 2 m long.</summary>
    public static KitPiece Planter { get; } = new("planter", BuildPlanter, Clutter.Low(2, 0.5f, 0.7f, Stuff.Stone))
    {
        Tint = style => style.IsNorthern ? 0x4A6044 : 0x66843C,
    };

    /// <summary>A tall pole with the holder's arms on a crossbar.</summary>
    public static KitPiece Gonfalon { get; } = new("gonfalon", (mesh, style) =>
    {
        mesh.Paint(Surface.Rock, style.Trim);
        mesh.Box(new Vector3(0, -0.1f, 0), new Vector3(0.6f, 0.6f, 0.6f), 0.08f);
        mesh.Paint(Surface.Wood, style.Timber.Shade(1.4f));
        mesh.Bar(7, Vector3.Zero, new(0, 7.2f, 0), 0.09f, 0.05f);
        // The cloth has one face only, so BothEnds draws it again turned about, and the arms are
        // seen from either side.
        mesh.BothEnds(() => mesh.Hanging(new Vector3(0, 6.7f, 0.08f), 1.3f, 2.6f, twoSided: false));
        mesh.Paint(Surface.Steel, 0xC9A254);
        mesh.Blob(8, new Vector3(0, 7.3f, 0), new Vector3(0.13f));
    }, Solid.Box(Vector3.Zero, new Vector3(0.6f, 3, 0.6f), Stuff.Guard));

    /// <summary>Climbs so high. It is bare in the north and does not grow in the south.</summary>
    /// <param name="radius">Of the tower that it clings to, whose middle is then the origin; 0 for a straight wall.</param>
    public static KitPiece Ivy(float height, float radius = 0) =>
        new($"ivy {height} {radius}", (mesh, style) => BuildIvy(mesh, style, height, radius));

    /// <summary>A string of pennons across a street, along x; in the south, cloths against the sun.</summary>
    /// <param name="gathered">It hangs from poles, so the cloths are drawn together at their ends.</param>
    public static KitPiece Bunting(float span, bool gathered = false) => new($"bunting {span} {gathered}", (mesh, style) =>
    {
        if (style.IsSouthern)
        {
            SunCloths(mesh, span, gathered);
        }
        else
        {
            Strung(mesh, span, step: 0.52f, (i, at) => Cloth(mesh, at, Dyes[i % Dyes.Length], 0.38f, 0.55f, taper: 0.95f));
        }
    });

    /// <summary>Linen on a line across a lane, along x.</summary>
    public static KitPiece Laundry(float span) => new($"laundry {span}", (mesh, _) => Strung(mesh, span, step: 1.15f, (i, at) =>
        Cloth(mesh, at, Dyes[i * 5 % Dyes.Length].Mix(0xD8D0BC, 0.55f), 0.6f + 0.35f * Noise.At(i, 1), 0.6f + Noise.At(i, 2),
            taper: 0.1f)));

    /// <summary>A roofed timber gallery before the battlements of a plain wall. It stands where that wall stands.</summary>
    public static KitPiece Hoarding(float length) => new($"hoarding {length}", (mesh, style) => BuildHoarding(mesh, style, length),
        Solid.Box(new Vector3(0, HoardingEaves, 0.75f), new Vector3(length, 0.4f, 5.6f), Stuff.Wood));

    /// <summary>
    /// The rope sags by 9 % of its span along half a sine wave: shares 0 and 1 give the ends at
    /// height 0, and for a span of 10 the middle is at (0, -0.9, 0).
    /// </summary>
    private static Vector3 OnRope(float span, float share) => new((share - 0.5f) * span, -0.09f * span * MathF.Sin(share * MathF.PI), 0);

    private static void Strung(MeshBuilder mesh, float span, float step, Action<int, Vector3> hang)
    {
        // Rounding down makes the spacing at least the step: a span of 6 at 0.52 gives 11
        // stretches of 0.545, with 10 cloths between them. A span shorter than one step gives no
        // rope.
        int count = (int)(span / step);
        mesh.Grounded = false;
        for (int i = 0; i < count; i++)
        {
            // Set again for each stretch, because hang has left the paint of its cloth behind.
            mesh.Paint(Surface.Rope, 0x6E604C);
            mesh.Bar(3, OnRope(span, i / (float)count), OnRope(span, (i + 1f) / count), 0.014f, 0.014f);
            if (i > 0)
            {
                hang(i, OnRope(span, i / (float)count));
            }
        }
    }

    private static void Cloth(MeshBuilder mesh, Vector3 top, Colour dye, float width, float length, float taper)
    {
        mesh.Paint(Surface.Cloth, dye);
        // The sway is nothing at the rope, grows by 0.6 a metre below it and stops at 0.5, reached
        // 0.83 m down. It is cleared after the sheet so that the next stretch of rope stays still.
        mesh.Wind = place => Math.Clamp((top.Y - place.Y) * 0.6f, 0, 0.5f);
        // v is 1 at the rope and 0 at the hem, so the taper and the billow both grow downwards.
        // Adding top.X to the wave's phase gives neighbours different folds.
        mesh.Sheet(2, 2, new Vector2(width, length), (u, v) => top + new Vector3(
            (0.5f - u) * width * (1 - taper * (1 - v)), (v - 1) * length, 0.1f * (1 - v) * MathF.Sin(u * 5 + top.X)), twoSided: true);
        mesh.Wind = null;
    }

    private static void SunCloths(MeshBuilder mesh, float span, bool gathered)
    {
        mesh.Grounded = false;
        for (int i = 0; i < 3; i++)
        {
            float z = (i - 1) * 0.9f;
            mesh.Paint(Surface.Cloth, Dyes[i]);
            // When gathered, the sine squeezes z to 0 at both ends, where the three strips meet on
            // the rope, and leaves them their full width in the middle.
            mesh.Sheet(10, 1, new Vector2(span, 0.8f), (u, v) => OnRope(span, u)
                + Vector3.UnitZ * (z + v * 0.8f) * (gathered ? MathF.Sin(u * MathF.PI) : 1), twoSided: true);
        }
    }

    private static void BuildIvy(MeshBuilder mesh, Style style, float height, float radius)
    {
        if (style.IsSouthern)
        {
            return;
        }

        // Leaves grow as their number falls, so the covered area stays about equal: 2200 times
        // 0.13 squared is 37, 800 times 0.22 squared is 39, and 260 times 0.4 squared is 42.
        var (leaves, size) = mesh.Detail switch { Detail.Near => (2200, 0.13f), Detail.Middle => (800, 0.22f), _ => (260, 0.4f) };
        for (int i = 0; i < leaves * height / (style.IsNorthern ? 24 : 6); i++)
        {
            // Seven runners fan out from the root, each to its own height, and thin out towards their tips.
            var (runner, along) = (i % 7, MathF.Pow(Noise.At(i, 1), 1.3f));
            // Noise is read by runner, not by leaf, so the leaves of one runner agree on its tip,
            // between half and full height for noise from 0 to 1.
            float y = along * height * (0.5f + 0.5f * Noise.At(runner, (int)height));
            float x = (runner - 3) * (0.35f + 0.3f * along) + 0.3f * MathF.Sin(y * 1.3f + runner)
                + (Noise.At(i, 2) - 0.5f) * (1.3f - along);
            float proud = 0.1f + 0.16f * Noise.At(i, 3) + 0.32f * Maths.Ease(2.4f, 0, y);
            // On a tower x is an arc length and becomes an angle: 1.5 at radius 3 is 0.5 radians,
            // or 28.6 degrees. The next frame moves the leaf out by the radius, so the turn must
            // come first.
            using var round = mesh.At(radius > 0 ? Vector3.Zero : new Vector3(x, 0, 0), radius > 0 ? x / radius * Maths.RadToDeg : 0);
            using var _ = mesh.At(new Vector3(0, y, radius + proud), (Noise.At(i, 4) - 0.5f) * 60, -40 * Noise.At(i, 5), i * 47);
            Colour leaf = style.IsNorthern ? 0x5A4A38 : Noise.At(i, 7) < 0.15f ? 0x6C8038 : 0x44602E;
            mesh.Paint(Surface.Leaves, leaf.Shade(0.8f + 0.4f * Noise.At(i, 6)));
            mesh.Quad(new(0, -size, 0), new(-size * 0.8f, 0, 0), new(0, size, 0), new(size * 0.8f, 0, 0));
        }
    }

    private static void BuildLeanTo(MeshBuilder mesh, Style style)
    {
        mesh.Paint(Surface.Wood, style.Timber);
        for (int i = -1; i <= 1; i++)
        {
            mesh.Box(new Vector3(i * 2.72f, -0.2f, 2.1f), new Vector3(0.2f, 2.75f, 0.2f), 0.03f);
            mesh.Beam(new(i * 2.72f, 3.5f, 0), new(i * 2.72f, 2.4f, 2.4f), 0.14f, 0.14f);
            mesh.Beam(new(i * 2.72f, 1.8f, 2.1f), new(i * 2.72f, 2.9f, 1.3f), 0.1f, 0.1f);
        }

        mesh.Box(new Vector3(0, 2.35f, 2.1f), new Vector3(6, 0.16f, 0.16f));
        mesh.Paint(style.IsSouthern ? Surface.Thatch : Surface.Tiles, style.Roofs[0]);
        // v climbs from the eaves, 2.44 high and 2.6 out, to the wall at 3.64. The slope is nearly
        // that of the rafters, so the sheet lies just above them.
        mesh.Sheet(4, 2, new Vector2(6.4f, 2.9f), (u, v) => new Vector3((0.5f - u) * 6.4f, 2.44f + v * 1.2f, 2.6f * (1 - v)),
            twoSided: true);
        foreach (var (i, kind) in new[] { "barrel", "barrel", "grain", "crate", "sack", "crate", "barrel" }.Index())
        {
            Clutter.Ware(mesh, kind, new Vector3((i - 3) * 0.8f, 0, 0.9f + i % 2 * 0.55f), i * 71, 1.25f);
        }
    }

    private static void BuildPlanter(MeshBuilder mesh, Style style)
    {
        mesh.Paint(Surface.Rock, style.Trim.Shade(0.85f));
        mesh.Box(new Vector3(0, -0.1f, 0), new Vector3(2, 0.55f, 0.7f), 0.06f);
        for (int i = -1; i <= 1; i++)
        {
            Foliage.Clump(mesh, new Vector3(i * 0.6f, 0.6f, 0), new Vector3(0.45f, 0.34f, 0.34f), 0xE0E0E0, 90, 0.07f, i + 5);
        }

        for (int i = 0; i < (style.IsNorthern || !mesh.IsNear ? 0 : 40); i++)
        {
            // Within 1.3 radians of straight up, so a blossom sits on the upper side of the
            // leaves, between 0.70 and 0.96 high.
            var (sin, cos) = MathF.SinCos((Noise.At(i, 2) - 0.5f) * 2.6f);
            mesh.Paint(Surface.Plain, i % 3 == 0 ? 0xE0D8C0 : 0xC04438);
            mesh.Blob(4, new Vector3((Noise.At(i, 1) - 0.5f) * 1.8f, 0.6f + cos * 0.36f, sin * 0.36f), new Vector3(0.05f));
        }
    }

    private static void BuildHoarding(MeshBuilder mesh, Style style, float length)
    {
        // These come to 3.4, 6.7 and 10: the front stands 1.1 beyond the walk, and the floor lies
        // 0.3 under it.
        const float face = Walls.Edge + 1.1f, floor = Walls.Height - 0.3f, eaves = HoardingEaves;
        // The length must round to at least one bay, since the posts below divide by this number.
        int bays = (int)MathF.Round(length / Stonework.Bay);
        mesh.Paint(Surface.Planks, style.Timber.Shade(1.55f));
        mesh.Yielding = true;
        // This board ends at 7.85 and the next one starts at 9.1, which leaves an open slit 1.25
        // high between them.
        mesh.Box(new Vector3(0, floor, face), new Vector3(length, 1.15f, 0.1f));
        mesh.Box(new Vector3(0, eaves - 0.9f, face), new Vector3(length, 0.9f, 0.1f));
        mesh.Yielding = false;
        mesh.Box(new Vector3(0, floor, face - 0.55f), new Vector3(length, 0.12f, 1.1f));
        mesh.Paint(Surface.Wood, style.Timber.Shade(1.4f));
        for (int i = 0; i <= bays; i++)
        {
            float x = (i / (float)bays - 0.5f) * (length - 0.2f);
            mesh.Box(new Vector3(x, floor - 0.15f, face + 0.04f), new Vector3(0.18f, eaves - floor + 0.15f, 0.22f));
            mesh.Beam(new(x, floor - 1.6f, Walls.HalfThick), new(x, floor, face), 0.16f, 0.16f);
            mesh.Box(new Vector3(x, Walls.Height, 0.1f - Walls.HalfThick), new Vector3(0.2f, eaves - Walls.Height, 0.2f));
            // Centred on 0.75, the tie reaches from the wall's inner face at -2.05 to 3.55, a
            // little past the front. The roof and the solid share that middle.
            mesh.Box(new Vector3(x, eaves - 0.2f, 0.75f), new Vector3(0.16f, 0.2f, 5.6f));
        }

        using var _ = mesh.At(new Vector3(0, 0, 0.75f));
        mesh.Crease = 50;
        mesh.Paint(style.IsSouthern ? Surface.Thatch : Surface.Tiles, style.Roofs[0]);
        Roofs.Gable(mesh, eaves, length / 2, 2.9f, style.IsSouthern ? 0.9f : 1.9f, 0.14f);
        mesh.Paint(Surface.Planks, style.Timber.Shade(2.8f));
        // The ceiling lies 0.02 above the eaves so that it is not in one plane with the tops of
        // the ties.
        mesh.Sheet(bays, 4, new Vector2(length, 5.5f),
            (u, v) => new Vector3((u - 0.5f) * (length - 0.1f), eaves + 0.02f, (v - 0.5f) * 5.5f), twoSided: true);
    }
}
