/*
 * Models a hen and a goose as Beast records, each pairing joints and feeding angles with the
 * function that builds the shape. Beasts.Build calls that function with an Anatomy, which holds
 * the mesh and remembers the head rings. Paint, colour and bone are settings of the mesh that last
 * until changed, and a mark recolours only what is already built, so the order of calls decides
 * how a part looks and moves. Wings and Feet serve both birds.
 */
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Animals;

/// <summary>The birds of a farmyard. The variant chooses the plumage.</summary>
internal static class Fowl
{
    public static Beast Hen { get; } = new(BuildHen, new(0.08f, 0.25f), new(0.15f, 0.43f), new(-0.12f, 0.28f), Tilt: 6, Stoop: 72)
    {
        Lean = 36, Hip = new(0, 0.17f), Tempo = 3,
    };

    public static Beast Goose { get; } = new(BuildGoose, new(0.15f, 0.32f), new(0.235f, 0.7f), new(-0.22f, 0.32f), Tilt: 8, Stoop: 100)
    {
        Lean = 20, Hip = new(0, 0.2f), Tempo = 1.6f,
    };

    private static void BuildHen(Anatomy hen)
    {
        var mesh = hen.Mesh;
        var plumage = hen.Design.Pick<Colour>(0x84441F, 0xCCC4B4, 0x3A3634);
        var hackle = hen.Design.Pick<Colour>(0xA46830, 0xD8D0C0, 0xA8A090);
        var quills = hen.Design.Pick<Colour>(0x2E2A26, 0x4A4644, 0x222826);
        mesh.Paint(Surface.Coat, plumage);
        hen.Trunk(2, (-0.19f, 0.3f, 0.015f, 0.025f), (-0.14f, 0.265f, 0.06f, 0.075f), (-0.06f, 0.225f, 0.1f, 0.108f),
            (0.03f, 0.22f, 0.11f, 0.112f), (0.11f, 0.24f, 0.088f, 0.095f), (0.165f, 0.255f, 0.045f, 0.055f),
            (0.178f, 0.258f, 0.01f, 0.012f));
        hen.Legs(0.048f, (0, 0.2f, 0.045f, 0.06f), (0, 0.13f, 0.034f, 0.042f), (-0.008f, 0.085f, 0.012f, 0.014f));
        // Speckles the trunk and legs only, as the neck, head and wings are built later. The casts
        // hold the noise steady within cells of 1/300 unit.
        hen.Mark(plumage.Shade(0.65f), p => Noise.At((int)(p.Z * 300), (int)(p.Y * 300)) * 0.7f);
        mesh.Colour = hackle;
        hen.Neck((0.075f, 0.26f, 0.07f, 0.078f), (0.115f, 0.33f, 0.052f, 0.06f), (0.138f, 0.39f, 0.036f, 0.04f),
            (0.15f, 0.435f, 0.028f, 0.03f));
        // A ring of loose feathers over the neck, skipped at a distance. Step 0 lies at the front
        // and step 7 at the back, and they bend with the neck because Neck leaves its binding set.
        for (int i = 0; i < (mesh.IsNear ? 14 : 0); i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 14);
            mesh.Colour = hackle.Shade(0.82f + 0.25f * Noise.At(i, 1));
            mesh.Bar(4, new(sin * 0.036f, 0.345f - cos * 0.016f, 0.12f + cos * 0.04f),
                new(sin * 0.08f, 0.285f - cos * 0.035f, 0.09f + cos * 0.085f), 0.022f, 0.008f);
        }

        mesh.Colour = hackle;
        hen.Head(2, (-0.034f, 0, 0.008f, 0.008f), (-0.02f, 0, 0.026f, 0.028f), (0.008f, 0, 0.031f, 0.034f),
            (0.036f, -0.003f, 0.02f, 0.022f), (0.046f, -0.004f, 0.008f, 0.01f));
        // Reddens the face from z 0.002 on, fully from 0.018. It comes before the eyes, bill and
        // comb, which would otherwise be tinted too.
        hen.MarkHead(0xB03428, p => Maths.Ease(0.002f, 0.018f, p.Z));
        Wings(hen, new Vector3(0.105f, 0.24f, 0.1f), 0.25f, plumage.Shade(0.85f), plumage.Mix(quills, 0.6f));

        hen.On(BeastBone.Tail);
        for (int i = 0; i < 6; i++)
        {
            mesh.Paint(Surface.Coat, quills.Mix(plumage, i % 2 * 0.3f));
            mesh.BothSides(() => Feather(hen, new Vector3(0.02f - i * 0.003f, 0.27f, -0.11f), 0.15f + i * 0.01f, 0.026f, 18 + i * 10, -6));
        }

        Feet(hen, 0.048f, 0.1f, 0xC09840, webbed: false);
        hen.Eyes(0.017f, 20, 0.0055f, rim: 0xD8A030);
        // Head space lasts to the end of the method. Eyes opens the same space itself, so it has
        // to be called before this or it would be placed twice.
        using var _ = hen.OnHead();
        mesh.Paint(Surface.Leather, 0xCCA448);
        // Horn thins toward its last point: 0.013 at the root, about 0.009 in the middle and
        // 0.0013 at the tip.
        hen.Horn(0.013f, new(0, -0.002f, 0.036f), new(0, -0.004f, 0.058f), new(0, -0.014f, 0.078f));
        mesh.Paint(Surface.Skin, 0xB82C22);
        mesh.BothSides(() => mesh.Blob(6, new Vector3(0.008f, -0.036f, 0.032f), new Vector3(0.007f, 0.021f, 0.013f)));
        for (int i = 0; i < 4; i++)
        {
            using var tooth = mesh.At(new Vector3(0, 0.002f, 0.008f), pitch: 42 - i * 25);
            mesh.Blob(6, Vector3.UnitY * 0.04f, new Vector3(0.006f, i is 1 or 2 ? 0.027f : 0.02f, 0.011f));
        }
    }

    private static void BuildGoose(Anatomy goose)
    {
        var mesh = goose.Mesh;
        Colour white = 0xD0CCC2, back = goose.Design.Pick<Colour>(0xC4C0B6, 0x7C7468), bill = 0xD07C28;
        mesh.Paint(Surface.Coat, white);
        goose.Trunk(2, (-0.29f, 0.35f, 0.02f, 0.012f), (-0.21f, 0.31f, 0.075f, 0.07f), (-0.09f, 0.27f, 0.125f, 0.13f),
            (0.05f, 0.28f, 0.135f, 0.135f), (0.17f, 0.31f, 0.105f, 0.11f), (0.235f, 0.325f, 0.055f, 0.06f), (0.25f, 0.33f, 0.01f, 0.012f));
        goose.Tail((-0.22f, 0.32f, 0.06f, 0.04f), (-0.3f, 0.36f, 0.05f, 0.02f), (-0.36f, 0.41f, 0.008f, 0.004f));
        goose.Legs(0.06f, (-0.01f, 0.24f, 0.05f, 0.07f), (-0.01f, 0.16f, 0.036f, 0.046f), (-0.01f, 0.115f, 0.014f, 0.016f));
        mesh.Colour = back.Mix(white, 0.4f);
        goose.Neck((0.13f, 0.31f, 0.08f, 0.09f), (0.2f, 0.41f, 0.055f, 0.062f), (0.205f, 0.52f, 0.038f, 0.041f),
            (0.2f, 0.62f, 0.033f, 0.035f), (0.23f, 0.7f, 0.031f, 0.033f));
        goose.Head(2, (-0.04f, 0, 0.008f, 0.008f), (-0.024f, 0, 0.03f, 0.032f), (0.015f, 0, 0.037f, 0.042f),
            (0.055f, -0.006f, 0.025f, 0.03f), (0.066f, -0.008f, 0.016f, 0.02f));
        Wings(goose, new Vector3(0.125f, 0.31f, 0.15f), 0.38f, back, back.Shade(0.72f));
        Feet(goose, 0.06f, 0.13f, bill, webbed: true);
        goose.Eyes(0.03f, 26, 0.006f, rim: bill);
        using var _ = goose.OnHead();
        mesh.Paint(Surface.Leather, bill);
        // The bill starts at z 0.052, inside the head, whose last ring is at 0.066, so no gap
        // shows between them.
        goose.Form(8, 0, (0.052f, -0.005f, 0.022f, 0.027f), (0.09f, -0.014f, 0.018f, 0.015f), (0.125f, -0.02f, 0.014f, 0.008f),
            (0.135f, -0.022f, 0.004f, 0.003f));
    }

    /// <summary>Folded: long quills under two rows of shorter coverts.</summary>
    private static void Wings(Anatomy bird, Vector3 shoulder, float length, Colour coverts, Colour quills)
    {
        bird.On(BeastBone.Trunk);
        bird.Mesh.BothSides(() =>
        {
            // Row 0 holds the long quills and is all that is built at a distance. Higher rows
            // start further forward, are shorter and take more of the coverts' colour.
            for (int row = 0; row < (bird.Mesh.IsNear ? 3 : 1); row++)
            {
                for (int i = 0; i < 4; i++)
                {
                    bird.Mesh.Paint(Surface.Coat, quills.Mix(coverts, row / 2f).Shade(1.1f - 0.1f * i));
                    var root = shoulder
                        + new Vector3(row * 0.012f + i * 0.012f - 0.03f, (1.2f - i) * 0.05f, (row - 2) * 0.07f) * length;
                    // From 0.95 of the wing's length for the top quill down to 0.34 for the lowest
                    // feather of the last row: 0.2375 and 0.085 for the hen.
                    Feather(bird, root, length * (0.95f - row * 0.2f - i * 0.07f), length * 0.1f, 12 - i * 4, 3 - row * 4);
                }
            }
        });
    }

    /// <summary>It points backward, so many degrees up and inward.</summary>
    private static void Feather(Anatomy bird, Vector3 root, float length, float width, float rise, float inward)
    {
        using var _ = bird.Mesh.At(root, yaw: inward, pitch: rise);
        bird.Mesh.Loft(6, [new(Vector3.Zero, width * 0.1f, width * 0.3f), new(-Vector3.UnitZ * length * 0.3f, width * 0.35f, width),
            new(-Vector3.UnitZ * length * 0.82f, width * 0.25f, width * 0.85f), new(-Vector3.UnitZ * length, width * 0.1f, width * 0.2f)]);
    }

    private static void Feet(Anatomy bird, float aside, float height, Colour colour, bool webbed)
    {
        var mesh = bird.Mesh;
        bird.On(BeastBone.Feet);
        mesh.Paint(Surface.Leather, colour);
        mesh.BothSides(() =>
        {
            var heel = new Vector3(aside, 0.007f, 0.005f);
            // Only the toe at 180 degrees passes the test and points back, at 0.3 of the height;
            // the front three get 0.65, which is 0.065 for the hen.
            Vector3 Toe(float yaw) => heel + Quaternion.FromEuler(0, yaw, 0) * Vector3.Forward * height * (yaw > 90 ? 0.3f : 0.65f);
            mesh.Bar(6, new Vector3(aside, height, -0.01f), heel, height * 0.09f, height * 0.075f);
            foreach (float yaw in (ReadOnlySpan<float>)[-32, 4, 40, 180])
            {
                mesh.Bar(4, heel, Toe(yaw), 0.007f, 0.004f);
            }

            if (webbed)
            {
                // Two cuts across put u at 0, 0.5 and 1, which gives yaws of -32, 4 and 40, so the
                // web's edges and middle follow the front toes. Changing the toes' angles means
                // changing this formula.
                mesh.Sheet(2, 1, Vector2.One * height, (u, v) => Vector3.Lerp(heel, Toe(u * 72 - 32), v), twoSided: true);
            }
        });
    }
}
