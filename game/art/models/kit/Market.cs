/*
 * Builds the furniture of a market square, from stalls and carts to a maypole, each as a KitPiece
 * with a drawing routine and one rough box, if any, for bodies and rays. The pieces made by a
 * method put their arguments into the name, since pieces of one name share their models. The
 * routines set up timber with Frame, add goods with Ware and hang cloth with Sheet. Paint, Colour,
 * Yielding and Wind are state on the mesh that holds for the shapes added next, so the order of
 * calls matters and Wind is cleared after use.
 */
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;
using static Oathfield.Art.Models.Kit.Clutter;

namespace Oathfield.Art.Models.Kit;

/// <summary>What is carried out on to a square in peace.</summary>
public static class Market
{
    /// <summary>
    /// Not the tip of the pole: the shaft ends 0.2 above it and the gilt ball is centred 0.25 above
    /// it.
    /// </summary>
    public const float PoleHeight = 5.6f;

    /// <summary>
    /// Booth and Spread wrap their dye number round this list, so 6 gives the same cloth as 1,
    /// though under another name and so with another model. The number must not be negative, as -1
    /// % 5 is -1. The drying cloth and the maypole pick from the first four by position, so
    /// reordering recolours them.
    /// </summary>
    private static readonly Colour[] Dyes = [0x9C3A30, 0x3C5C8C, 0xC09438, 0x4A7450, 0x6A3C68];
    private static readonly Colour Canvas = 0xCCC0A4, Gilt = 0xC9A254;

    /// <summary>A dyer's lengths of cloth on a frame, along x.</summary>
    public static KitPiece DryingCloth { get; } = new("drying cloth", BuildDryingCloth, Low(3.6f, 0.3f, 0.8f));

    /// <summary>Split fish on rails, along x.</summary>
    public static KitPiece DryingFish { get; } = new("drying fish", BuildDryingFish, Low(3.6f, 0.3f, 0.8f));

    /// <summary>
    /// Of takes the name from the routine's class and method. No solids are given, so nothing here
    /// stops bodies or rays.
    /// </summary>
    public static KitPiece Washing { get; } = KitPiece.Of(Buildings.Farm.Washing);

    public static KitPiece Bench { get; } = new("bench", (mesh, style) =>
    {
        mesh.Paint(Surface.Wood, style.Timber.Shade(1.8f));
        mesh.Box(new Vector3(0, 0.42f, 0), new Vector3(1.8f, 0.07f, 0.38f), 0.015f);
        mesh.BothSides(() => mesh.Box(new Vector3(0.7f, -0.1f, 0), new Vector3(0.08f, 0.52f, 0.32f)));
        Ware(mesh, "apples", new Vector3(0.5f, 0.49f, 0), scale: 0.8f);
    }, Low(1.8f, 0.5f, 0.4f));

    /// <summary>Carries one end of a string of pennons.</summary>
    public static KitPiece Pole { get; } = new("market pole", (mesh, style) =>
    {
        mesh.Paint(Surface.Wood, style.Timber.Shade(1.6f));
        mesh.Bar(7, Vector3.UnitY * -0.2f, Vector3.UnitY * (PoleHeight + 0.2f), 0.085f, 0.05f);
        mesh.Paint(Surface.Steel, Gilt);
        mesh.Blob(8, Vector3.UnitY * (PoleHeight + 0.25f), new Vector3(0.11f));
    }, Solid.Box(Vector3.Zero, new Vector3(0.25f, 3, 0.25f), Stuff.Guard));

    /// <summary>A tall pole under a wreath and ribbons.</summary>
    public static KitPiece Maypole { get; } =
        new("maypole", BuildMaypole, Solid.Box(Vector3.Zero, new Vector3(0.4f, 3, 0.4f), Stuff.Guard));

    /// <summary>A hitching rail and a trough along x, with room behind them for beasts that look along +z.</summary>
    public static KitPiece HitchingRail { get; } = new("hitching rail", (mesh, style) =>
    {
        // The rail is at z 1.2, but the guard box runs from -1.2 to 1.8, so that it also closes
        // off the room where the beasts stand.
        Frame(mesh, style, 1.6f, 1, z: 1.2f);
        Ware(mesh, "trough", new Vector3(-0.6f, 0, 1.55f), scale: 1.3f);
        Ware(mesh, "hay", new Vector3(0.9f, 0, 1.6f), 10, 1.2f);
    }, Solid.Box(new Vector3(0, 0, 0.3f), new Vector3(3.2f, 3, 3), Stuff.Guard));

    /// <summary>Wattle hurdles round 4 m by 3 m.</summary>
    public static KitPiece Fold { get; } = new("fold", BuildFold, Solid.Box(Vector3.Zero, new Vector3(4.1f, 3, 3.1f), Stuff.Guard));

    /// <summary>A straw man on a post, for the garrison's drill.</summary>
    public static KitPiece Pell { get; } = new("pell", BuildPell, Low(0.6f, 1.8f, 0.6f)) { InLivery = true };

    /// <summary>A trestle heaped with wares under a ridged awning. Its name gets it a keeper.</summary>
    public static KitPiece Booth(int dye, params string[] wares) => new($"stall {dye} {string.Join(' ', wares)}",
        (mesh, style) => BuildBooth(mesh, style, Dyes[dye % Dyes.Length], wares), Low(3, 0.9f, 2));

    /// <summary>Wares spread on a rug under a sunshade.</summary>
    public static KitPiece Spread(int dye, params string[] wares) => new($"spread {dye} {string.Join(' ', wares)}",
        (mesh, style) => BuildSpread(mesh, style, Dyes[dye % Dyes.Length], wares), Low(2.3f, 0.5f, 1.8f));

    /// <summary>A handcart with its handles towards +z.</summary>
    public static KitPiece Barrow(params string[] wares) =>
        new($"barrow {string.Join(' ', wares)}", (mesh, style) => BuildBarrow(mesh, style, wares), Low(1.3f, 0.9f, 1.8f));

    /// <summary>Two posts and a rail along x.</summary>
    private static void Frame(MeshBuilder mesh, Style style, float half, float height, float z = 0)
    {
        mesh.Paint(Surface.Wood, style.Timber.Shade(1.5f));
        // Posts go 0.2 into the ground and 0.15 above the rail, so whatever is stretched over a
        // frame must clear height + 0.15.
        mesh.BothSides(() => mesh.Bar(6, new(half, -0.2f, z), new(half, height + 0.15f, z), 0.06f, 0.05f));
        mesh.Bar(6, new(-half - 0.15f, height, z), new(half + 0.15f, height, z), 0.04f, 0.04f);
    }

    private static void BuildBooth(MeshBuilder mesh, Style style, Colour dye, string[] wares)
    {
        const int stripes = 9;
        const float width = 3.3f, eaves = 2.25f;
        mesh.BothEnds(() => Frame(mesh, style, 1.45f, eaves - 0.1f, z: 0.95f));
        // The ridge: its posts end at 2.89, just under the awning's top at 2.95.
        Frame(mesh, style, 1.45f, 2.74f);
        mesh.Paint(Surface.Planks, style.Timber.Shade(1.9f));
        mesh.Box(new Vector3(0, 0.72f, 0.45f), new Vector3(2.8f, 0.06f, 1));
        mesh.Box(new Vector3(0, 0, -0.3f), new Vector3(2.8f, 1.05f, 0.5f));
        mesh.Paint(Surface.Cloth, dye.Shade(0.8f));
        // The ripple is scaled by 1 - v, so the cloth is straight where it meets the counter and
        // waves most at the hem.
        mesh.Sheet(mesh.Cuts(14), 1, new Vector2(2.8f, 0.6f),
            (u, v) => new Vector3((0.5f - u) * 2.8f, 0.15f + v * 0.6f, 0.97f + 0.03f * (1 - v) * MathF.Sin(u * 22)), twoSided: true);
        // Holds for the awning alone; it is switched off again before the wares are laid out.
        mesh.Yielding = true;
        for (int i = 0; i < stripes; i++)
        {
            // The cast keeps the division from being done in whole numbers. The stripes run from
            // -1.65 to 1.65, and as their number is odd, both outer ones are dyed.
            float left = width * (i / (float)stripes - 0.5f), step = width / stripes;
            mesh.Paint(Surface.Cloth, i % 2 == 0 ? dye : Canvas);
            mesh.BothEnds(() =>
            {
                // The power of 1.4 makes the cloth sag: halfway down it is at about 2.52, where a
                // straight slope would be at 2.6.
                mesh.Sheet(1, 3, new Vector2(step, 1.4f),
                    (u, v) => new Vector3(left + u * step, eaves + 0.7f * MathF.Pow(1 - v, 1.4f), v * 1.25f), twoSided: true);
                mesh.Sheet(4, 1, new Vector2(step, 0.2f),
                    (u, v) => new Vector3(left + u * step, eaves - v * (0.12f + 0.12f * MathF.Sin(u * MathF.PI)), 1.25f), twoSided: true);
            });
        }

        mesh.Yielding = false;
        // Wares repeat when there are fewer than four. There must be at least one, or the
        // remainder divides by zero, and that shows only when the model is built, not when the
        // piece is made.
        for (int i = 0; i < 4; i++)
        {
            Ware(mesh, wares[i % wares.Length], new Vector3((i - 1.5f) * 0.68f, 0.78f, 0.55f), i * 40);
        }

        for (int i = 0; i < 3; i++)
        {
            // Counts from the end, so the shelf shows the wares in the reverse order of the
            // counter: of a, b and c it gets c, b, a. The index runs from ^1 to ^Length and so
            // stays in range.
            Ware(mesh, wares[^(1 + i % wares.Length)], new Vector3((i - 1) * 0.85f, 1.05f, -0.3f), i * 70);
            Ware(mesh, i == 1 ? "sack" : "crate", new Vector3((i - 1) * 0.85f, 0, -0.85f), i * 8, 0.9f);
        }
    }

    private static void BuildSpread(MeshBuilder mesh, Style style, Colour dye, string[] wares)
    {
        mesh.Paint(Surface.Cloth, Canvas.Shade(0.8f));
        mesh.Box(Vector3.Zero, new Vector3(2.4f, 0.045f, 1.9f));
        mesh.Colour = dye.Shade(0.75f);
        // Thicker than the canvas by 0.01, so that it shows on top and leaves a pale border round
        // it.
        mesh.Box(Vector3.Zero, new Vector3(2.15f, 0.055f, 1.65f));
        for (int i = 0; i < 6; i++)
        {
            var place = new Vector3((i % 3 - 1) * 0.72f + 0.12f * Noise.At(i, 1), 0.055f, i < 3 ? 0.45f : -0.3f);
            Ware(mesh, wares[i % wares.Length], place, i * 67, i < 3 ? 1 : 1.4f);
        }

        // Pole and gores share this tilt. It comes last because the frame and Yielding stay in
        // force to the end of the method.
        using var _ = mesh.At(new Vector3(0.3f, 0, -0.8f), pitch: 11);
        mesh.Paint(Surface.Wood, style.Timber.Shade(1.5f));
        mesh.Yielding = true;
        mesh.Bar(6, Vector3.Zero, Vector3.UnitY * 2.85f, 0.035f, 0.025f);
        for (int gore = 0; gore < 10; gore++)
        {
            using var turned = mesh.At(Vector3.Zero, gore * 36);
            mesh.Paint(Surface.Cloth, gore % 2 == 0 ? Canvas : dye);
            mesh.Sheet(1, 3, Vector2.One, (u, v) =>
            {
                // With three rows v is 0, 1/3, 2/3 and 1, and the reach 0, 0.65, 1.3 and 1.3. The
                // last row goes no further out but drops 0.15, which makes the hanging edge. The
                // gore's width of 0.65 times its reach is 2 tan 18°, so ten of them close the
                // circle.
                float reach = MathF.Min(v * 1.5f, 1) * 1.3f;
                return new Vector3((u - 0.5f) * 0.65f * reach, 2.75f - 0.3f * reach - (v > 0.9f ? 0.15f : 0), reach);
            }, twoSided: true);
        }
    }

    private static void BuildBarrow(MeshBuilder mesh, Style style, string[] wares)
    {
        mesh.Paint(Surface.Planks, style.Timber.Shade(1.9f));
        mesh.Box(new Vector3(0, 0.55f, 0), new Vector3(0.95f, 0.06f, 1.5f));
        mesh.BothEnds(() => mesh.Box(new Vector3(0, 0.55f, 0.75f), new Vector3(0.95f, 0.18f, 0.04f)));
        mesh.BothSides(() =>
        {
            mesh.Paint(Surface.Wood, style.Timber.Shade(1.5f));
            mesh.Box(new Vector3(0.48f, 0.55f, 0), new Vector3(0.04f, 0.18f, 1.5f));
            // The handles run on to z 1.4, well past the bed's end at 0.75.
            mesh.Beam(new(0.4f, 0.52f, -0.7f), new(0.34f, 0.62f, 1.4f), 0.05f, 0.05f);
            mesh.Beam(new(0.4f, 0.55f, 0.6f), new(0.4f, 0, 0.7f), 0.05f, 0.05f);
            Wheel(mesh, new Vector3(0.57f, 0.44f, -0.25f), scale: 0.7f);
        });
        for (int i = 0; i < 3; i++)
        {
            Ware(mesh, wares[i % wares.Length], new Vector3(i % 2 == 0 ? -0.14f : 0.16f, 0.61f, (i - 1) * 0.46f), i * 50, 1.1f);
        }
    }

    private static void BuildDryingCloth(MeshBuilder mesh, Style style)
    {
        const float top = 2.7f;
        Frame(mesh, style, 1.7f, top);
        // Set after the frame, so that the posts stand still. The sway is nil at the rail and
        // grows by 0.12 for each metre below it; Max keeps it from going negative above.
        mesh.Wind = point => 0.12f * Math.Max(top - point.Y, 0);
        foreach (var (i, dye) in Dyes[..4].Index())
        {
            float drop = 1.6f + 0.6f * Noise.At(i, 1);
            mesh.Paint(Surface.Cloth, dye);
            // Both halves start 0.05 above the rail's axis, clear of its radius of 0.04, and fall
            // on either side of it. The square root takes them outwards quickly at first, then
            // lets them hang nearly straight.
            mesh.BothEnds(() => mesh.Sheet(3, 3, new Vector2(0.7f, drop), (u, v) => new Vector3(
                i * 0.8f - 1.55f + u * 0.7f, top + 0.05f - v * drop, MathF.Sqrt(v) * (0.12f + 0.04f * MathF.Sin(u * 8))), twoSided: true));
        }

        mesh.Wind = null;
    }

    private static void BuildDryingFish(MeshBuilder mesh, Style style)
    {
        foreach (float height in (float[])[1.25f, 2])
        {
            Frame(mesh, style, 1.7f, height);
            for (int i = 0; i < 12; i++)
            {
                // The rail's whole metres, 1 and 2, seed the noise, so the two rows differ in
                // length. Rails within the same metre would get equal rows.
                float x = (i - 5.5f) * 0.26f, length = 0.45f + 0.15f * Noise.At(i, (int)height);
                mesh.Paint(Surface.Leather, ((Colour)0x94A0A0).Mix(0xA88C58, Noise.At(i, 4)));
                // Sections go from the bottom up: a narrow end, the belly, a thin neck just under
                // the rail and a flare that ends 0.03 above it, as if hooked over.
                mesh.Loft(4, [new(height - length, 0.015f, 0.01f, 0.05f, x), new(height - length * 0.72f, 0.08f, 0.025f, 0.05f, x),
                    new(height - 0.08f, 0.018f, 0.01f, 0.05f, x), new(height + 0.03f, 0.07f, 0.005f, 0.05f, x)]);
            }
        }
    }

    private static void BuildMaypole(MeshBuilder mesh, Style style)
    {
        const int ribbons = 12, bands = 16;
        const float wreath = 6, band = 0.48f;
        for (int i = 0; i < bands; i++)
        {
            mesh.Paint(Surface.Wood, i % 2 == 0 ? Dyes[1] : Canvas);
            mesh.Lathe(7, [new(0.1f, band * i - 0.1f), new(0.1f, band * (i + 1) - 0.1f)], open: true);
        }

        mesh.Paint(Surface.Steel, Gilt);
        mesh.Blob(8, Vector3.UnitY * bands * band, new Vector3(0.18f));
        for (int i = 0; i < ribbons; i++)
        {
            using var _ = mesh.At(Vector3.Zero, i * 360f / ribbons);
            mesh.Paint(Surface.Hair, style.IsSouthern ? 0xA88C48 : 0x446430);
            mesh.Blob(6, new Vector3(0, wreath, 0.95f), new Vector3(0.36f, 0.15f, 0.15f), 0.12f, i);
            mesh.Paint(Surface.Cloth, Dyes[i % 4]);
            mesh.Bar(3, new(0, 7.3f, 0.08f), new(0, wreath, 0.95f), 0.02f, 0.02f);
            // Only the ribbon may sway, so this follows the wreath and its cord and is cleared
            // before the next turn of the loop.
            mesh.Wind = point => 0.25f * Math.Max(wreath - point.Y, 0);
            // Lengths go round in threes, 2.2, 2.6 and 3, and dyes in fours, so no two of the
            // twelve ribbons share both.
            mesh.Sheet(1, 4, new Vector2(0.13f, 2.6f), (u, v) => new Vector3(u * 0.13f, wreath - v * (2.2f + i % 3 * 0.4f), 1),
                twoSided: true);
            mesh.Wind = null;
        }
    }

    private static void BuildFold(MeshBuilder mesh, Style style)
    {
        // Eight bays on 4 m and six on 3 m both put the stakes 0.5 apart.
        mesh.BothEnds(() => Hurdle(new Vector3(-2, 0, 1.5f), new Vector3(2, 0, 1.5f), 8));
        mesh.BothSides(() => Hurdle(new Vector3(2, 0, -1.5f), new Vector3(2, 0, 1.5f), 6));

        void Hurdle(Vector3 from, Vector3 to, int bays)
        {
            var across = Vector3.Cross((to - from).Normalized, Vector3.UnitY) * 0.035f;
            Vector3[] stakes = [.. Enumerable.Range(0, bays + 1).Select(i => Vector3.Lerp(from, to, i / (float)bays))];
            mesh.Paint(Surface.Wood, style.Timber.Shade(1.4f));
            Array.ForEach(stakes, stake => mesh.Bar(4, stake - Vector3.UnitY * 0.2f, stake + Vector3.UnitY * 0.82f, 0.03f, 0.025f));
            for (int rod = 0; rod < 5; rod++)
            {
                mesh.Colour = style.Timber.Shade(1.7f + 0.6f * Noise.At(rod, bays));
                // The sign flips from stake to stake and from rod to rod, which weaves them: rod 0
                // passes at -1, +1, -1, and rod 1 at +1, -1, +1. The offset of 0.035 is a little
                // more than a stake's radius.
                mesh.Cord(4, 0.028f, 0.028f,
                    [.. stakes.Select((stake, i) => stake + across * ((i + rod) % 2 * 2 - 1) + Vector3.UnitY * (0.12f + rod * 0.135f))]);
            }
        }
    }

    private static void BuildPell(MeshBuilder mesh, Style style)
    {
        mesh.Paint(Surface.Wood, style.Timber.Shade(1.5f));
        mesh.Bar(6, Vector3.UnitY * -0.2f, Vector3.UnitY * 1.7f, 0.08f, 0.06f);
        mesh.Bar(5, new(-0.62f, 1.38f, 0), new(0.62f, 1.38f, 0), 0.035f, 0.035f);
        mesh.Paint(Surface.Quilt, 0xAC9860);
        mesh.Loft(10, [new(0.7f, 0.22f, 0.17f), new(0.95f, 0.17f, 0.13f), new(1.35f, 0.26f, 0.17f), new(1.5f, 0.1f, 0.08f)]);
        mesh.Paint(Surface.Cloth, 0xAC9860);
        mesh.Blob(8, Vector3.UnitY * 1.64f, new Vector3(0.13f, 0.15f, 0.13f));
        mesh.Paint(Surface.Steel, 0x6C6C70);
        mesh.Lathe(10, [new(0.22f, 1.68f), new(0.14f, 1.73f), new(0.1f, 1.82f), new(0.01f, 1.86f)]);
        // The one tinted part, so the side's colour from InLivery goes to the shield and leaves
        // the straw and steel as they are.
        mesh.Paint(Surface.Planks, Colour.White.Shade(0.8f), tinted: true);
        mesh.Bar(12, new(-0.52f, 1.25f, 0.04f), new(-0.52f, 1.25f, 0.08f), 0.3f, 0.3f);
        mesh.Paint(Surface.Steel, 0x6C6C70);
        mesh.Blob(6, new Vector3(-0.52f, 1.25f, 0.08f), new Vector3(0.07f));
    }
}
