/*
 * Builds the leavings of a siege: a burnt cottage, a bare tree, litter and a fire basket. The
 * pieces are static KitPieces, most of which pair a drawing method with solids written out by
 * hand. Nothing ties those solids to the mesh, so a change to a drawn size must be carried over to
 * the boxes as well.
 */
using Oathfield.Art.Models.Nature;
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Kit;

/// <summary>What a long siege leaves on the land. Litter is not solid, so it may lie in an engine's lane.</summary>
public static class Ravages
{
    private static readonly Colour Charcoal = 0x2A2624;

    /// <summary>A burnt-out cottage, 8 m by 5.5 m.</summary>
    public static KitPiece Ruin { get; } = new("ruin", BuildRuin,
        Solid.Box(Vector3.Down, new Vector3(8.4f, 2, 5.9f)), Solid.Box(Vector3.Zero, new Vector3(8.4f, 4, 5.9f), Stuff.Guard));

    public static KitPiece DeadTree { get; } =
        KitPiece.Of(Woods.BareOak, Solid.Box(Vector3.Down, new Vector3(0.8f, 6, 0.8f), Stuff.Wood));

    /// <summary>Spent arrows, a thrown stone and a split plank.</summary>
    public static KitPiece Litter { get; } = new("litter", BuildLitter);

    /// <summary>An iron fire basket; its flame belongs 1.2 m up.</summary>
    public static KitPiece Brazier { get; } =
        new("brazier", BuildBrazier, Solid.Box(Vector3.Zero, new Vector3(0.6f, 2.5f, 0.6f), Stuff.Guard));

    private static void BuildRuin(MeshBuilder mesh, Style style)
    {
        for (int side = 0; side < 4; side++)
        {
            using var _ = mesh.At(Vector3.Zero, side * 90);
            // Walls are 0.5 m thick about these distances, so their outer faces lie at 2.85 m and
            // 4.1 m. That makes 5.7 m by 8.2 m over all, just inside the solids of 5.9 m by 8.4 m.
            var (length, away) = side % 2 == 0 ? (8f, 2.6f) : (5.5f, 3.85f);
            for (int i = 0; i < 6; i++)
            {
                var (x, height) = (((i + 0.5f) / 6 - 0.5f) * length, 0.5f + 2 * Noise.Smooth(i * 0.6f, side * 5, 3));
                mesh.Paint(Surface.Rubble, style.Stone.Mix(Charcoal, 0.25f + 0.4f * Noise.At(i, side)));
                mesh.Box(new Vector3(x, -1, away), new Vector3(length / 6, height + 1, 0.5f), 0.05f);
            }
        }

        mesh.Paint(Surface.Bark, Charcoal);
        for (int i = 0; i < 5; i++)
        {
            float x = i * 1.8f - 3.6f;
            mesh.Beam(new(x, 0, 2.4f), new(x, 2.7f, 2.4f), 0.22f, 0.22f);
            // Even rafters still reach the ridge line at y = 5, odd ones have slid down inside. On
            // the far side the first three are whole (x = -3.6, -1.8 and 0), which is why the
            // ridge beam ends at 0.8.
            mesh.Beam(new(x, 2.6f, 2.5f), i % 2 == 0 ? new(x, 5, 0) : new(x + 1, 0.3f, -1.5f), 0.18f, 0.18f);
            mesh.Beam(new(x, 1, -2.5f), new(x, i < 3 ? 5 : 2.8f, i < 3 ? 0 : -1.6f), 0.18f, 0.18f);
        }

        mesh.Beam(new(-3.9f, 5, 0), new(0.8f, 4.9f, 0), 0.2f, 0.2f);
        mesh.Blob(12, Vector3.Zero, new Vector3(3.1f, 0.7f, 1.9f), 0.3f);
    }

    private static void BuildLitter(MeshBuilder mesh, Style style)
    {
        mesh.Paint(Surface.Rock, style.Stone.Shade(0.75f));
        mesh.Blob(8, new Vector3(0.6f, 0.08f, -0.4f), new Vector3(0.3f), 0.2f);
        mesh.Paint(Surface.Wood, style.Timber.Shade(1.4f));
        mesh.Beam(new(-1.8f, 0.02f, 0.6f), new(-0.4f, 0.08f, 1.3f), 0.05f, 0.2f);
        for (int i = 0; i < 9; i++)
        {
            // The shaft starts 0.15 m under the ground and ends 0.55 m above it, so the arrow
            // looks stuck in.
            var foot = new Vector3((Noise.At(i, 1) - 0.5f) * 7, -0.15f, (Noise.At(i, 2) - 0.5f) * 7);
            var nock = foot + new Vector3((Noise.At(i, 3) - 0.5f) * 0.3f, 0.7f, 0.4f);
            mesh.Paint(Surface.Wood, 0x8A7050);
            mesh.Bar(3, foot, nock, 0.009f, 0.009f);
            mesh.Paint(Surface.Cloth, 0xD8D0C0);
            mesh.Bar(3, Vector3.Lerp(foot, nock, 0.82f), nock, 0.01f, 0.028f);
        }
    }

    private static void BuildBrazier(MeshBuilder mesh, Style style)
    {
        mesh.Paint(Surface.Steel, 0x3A3838);
        mesh.Lathe(10, [new(0.12f, 0.85f), new(0.34f, 1), new(0.4f, 1.25f)]);
        for (int leg = 0; leg < 3; leg++)
        {
            using var _ = mesh.At(Vector3.Zero, leg * 120);
            // The top of the leg, 0.14 m from the axis, ends inside the bowl, which is about 0.27
            // m in radius at that height.
            mesh.Bar(5, new(0, -0.1f, 0.38f), new(0, 0.95f, 0.14f), 0.03f, 0.03f);
        }
    }
}
