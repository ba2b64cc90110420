/*
 * Builds the small trees, bushes and rocks of the campaign map into a MeshBuilder. The public tree
 * methods fix the seed and the snow, then call Broadleaf or Fir once, or hand it to Clump, which
 * repeats it with a new seed for each copy. Both trees keep one order: the trunk first, then
 * Leaves, which changes to leaf paint and marks the corner count, then the crown, and then Deepen,
 * which shades from that mark on and so leaves the bark alone.
 */
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Map;

/// <summary>The campaign map's trees, alone and in clumps that make a forest with a sixth of the copies. The tint is their green.</summary>
public static class Groves
{
    private const int InClump = 6;

    public static void Broadleaf(MeshBuilder mesh) => Broadleaf(mesh, 0);

    public static void Broadleaves(MeshBuilder mesh) => Clump(mesh, Broadleaf);

    public static void Fir(MeshBuilder mesh) => Fir(mesh, 0, snowy: false);

    public static void Firs(MeshBuilder mesh) => Clump(mesh, (tree, seed) => Fir(tree, seed, snowy: false));

    public static void SnowyFir(MeshBuilder mesh) => Fir(mesh, 0, snowy: true);

    public static void SnowyFirs(MeshBuilder mesh) => Clump(mesh, (tree, seed) => Fir(tree, seed, snowy: true));

    public static void Palm(MeshBuilder mesh)
    {
        const int Fronds = 7;
        var top = new Vector3(0.5f, 3.4f, 0);
        mesh.Paint(Surface.Bark, 0x84684A);
        mesh.Bar(4, -Vector3.Up, top, 0.2f, 0.12f);
        mesh.Paint(Surface.Leaves, Colour.White, tinted: true);
        for (int frond = 0; frond < Fronds; frond++)
        {
            // The frame is disposed at the end of each turn of the loop, so the yaws of the fronds
            // don't add up.
            using var _ = mesh.At(top, yaw: frond * 360f / Fronds);
            // Along the frond, v * (1.4 - 2v) rises to about 0.25 at v = 0.35 and falls to -0.6 at
            // the end, which makes the droop. The sine keeps the frond narrow at both ends and
            // widest near the middle.
            mesh.Sheet(1, 3, Vector2.One, (u, v) =>
                new Vector3((u - 0.5f) * 0.8f * MathF.Sin(0.3f + v * 2.7f), v * (1.4f - 2 * v), v * 1.9f), twoSided: true);
        }
    }

    public static void Scrub(MeshBuilder mesh)
    {
        mesh.Crease = 180;
        mesh.Paint(Surface.Leaves, Colour.White, tinted: true);
        mesh.Blob(7, new(0, 0.25f, 0), new(0.85f, 0.6f, 0.8f), 0.2f, 1);
        mesh.Blob(6, new(1.2f, 0.15f, 0.6f), new(0.5f, 0.4f, 0.5f), 0.2f, 2);
    }

    public static void Rocks(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Rock, Colour.White, tinted: true);
        mesh.Blob(6, new(0, 0.1f, 0), new(1, 0.8f, 0.75f), 0.3f, 1);
        mesh.Blob(5, new(1.2f, 0, -0.5f), new(0.55f, 0.45f, 0.5f), 0.3f, 2);
    }

    private static void Clump(MeshBuilder mesh, Action<MeshBuilder, int> tree)
    {
        for (int i = 0; i < InClump; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            // Steps of 2.4 radians with a square root for the distance spread the trees evenly.
            // The 0.3 keeps the first off the centre: it stands 0.74 out, and the sixth 3.1.
            var foot = new Vector3(sin, 0, cos) * 1.35f * MathF.Sqrt(i + 0.3f);
            using var _ = mesh.Within(Scenery.Place(foot, i * 100, float.Lerp(0.72f, 1.15f, Noise.At(i, 9))));
            tree(mesh, i);
        }
    }

    private static void Broadleaf(MeshBuilder mesh, int seed)
    {
        Trunk(mesh);
        int first = Leaves(mesh, seed);
        // A core that stops one seeing through the crown. It is larger from afar, where only two
        // boughs cover it.
        mesh.Blob(8, new(0, 2.4f, 0), new Vector3(mesh.IsFar() ? 1.3f : 1.1f), 0.15f, seed);

        // Boughs of leaves spread evenly over the crown: the nearer, the more and the smaller.
        var (boughs, size) = mesh.Detail switch { Detail.Near => (22, 0.5f), Detail.Middle => (8, 0.7f), _ => (2, 0.85f) };
        // Kept aside because the loop overwrites mesh.Colour; shading that instead would darken
        // each bough by the one before.
        var green = mesh.Colour;
        for (int bough = 0; bough < boughs; bough++)
        {
            // With 22 boughs this runs from 0.97 down to -0.47, so the underside of the crown
            // stays bare.
            float up = 1 - 1.5f * (bough + 0.5f) / boughs;
            var (sin, cos) = MathF.SinCos(bough * 2.4f + seed);
            var outward = (new Vector3(sin, 0, cos) * MathF.Sqrt(1 - up * up)).WithY(up);
            mesh.Colour = green.Shade(float.Lerp(0.84f, 1, Noise.At(bough, seed)));
            // Taking the size off the distance keeps the crown's outline near 1.55 whatever the
            // detail.
            var centre = new Vector3(0, 2.35f, 0) + outward * (1.55f - size);
            mesh.Blob(6, centre, new Vector3(1.1f, 0.9f, 1.1f) * size, 0.25f, seed + bough + 1);
        }

        Deepen(mesh, first, top: 3.6f);
    }

    private static void Fir(MeshBuilder mesh, int seed, bool snowy)
    {
        Trunk(mesh);
        int first = Leaves(mesh, seed);
        for (int tier = 0; tier < 3; tier++)
        {
            var (radius, hem) = (1.2f - 0.3f * tier, 0.6f + 1.1f * tier);
            mesh.Lathe(mesh.Sides(9), [new(radius, hem), new(0.02f, hem + 2.1f)], open: true);
        }

        // Must come before the snow, which would otherwise be darkened with the needles.
        Deepen(mesh, first, top: 4.4f);
        mesh.Paint(Surface.Plain, 0xD4DCE6);
        for (int tier = 1; tier < 3 && snowy; tier++)
        {
            // Each snow cone lies just outside the tier it covers: at height 2.25 the first has
            // radius 0.73, and the needles there about 0.67.
            mesh.Lathe(mesh.Sides(9), [new(0.95f - 0.22f * tier, 1.15f + 1.1f * tier), new(0.03f, 2.8f + 1.1f * tier)], open: true);
        }
    }

    /// <summary>It reaches well below the ground, as a clump stands level on a slope.</summary>
    private static void Trunk(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Bark, 0x5E4834);
        mesh.Bar(mesh.Sides(5), new(0, -1.6f, 0), new(0, 1.8f, 0), 0.2f, 0.14f);
    }

    private static int Leaves(MeshBuilder mesh, int seed)
    {
        mesh.Crease = 180;
        mesh.Paint(Surface.Leaves, Colour.White.Mix(0xC4D8C0, Noise.At(seed, 3)), tinted: true);
        // Taken before any leaf is built, so that it is the index of the crown's first corner.
        return mesh.CornerCount;
    }

    /// <summary>A crown is dark below and catches the light above.</summary>
    private static void Deepen(MeshBuilder mesh, int first, float top) => mesh.Rework(first, corner =>
        corner with { Colour = corner.Colour.Shade(float.Lerp(0.62f, 1, Maths.Clamp01(corner.Position.Y / top))) });
}
