/*
 * Shapes the boar, deer and hare that are hunted. Each static Beast joins a build method to the
 * joints and feeding angles with which LivingBeast poses it, so the joints must agree with the
 * rings of trunk, neck and tail built below. The three builds go the same way: paint the coat,
 * form the body from rings that start with (z, y), blend in markings by weight, then add ears,
 * eyes and finer parts in their own colours. Head markings, tusks and antlers are measured in the
 * head's own space, not the body's.
 */
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Animals;

/// <summary>The beasts of the hunt.</summary>
internal static class Quarry
{
    private static readonly Colour Pale = 0xD0C4AC, Dark = 0x28221E;

    /// <summary>
    /// Tilt and Stoop make 58 degrees, under the 68 that LivingBeast allows a feeding face, so no
    /// turning back of the head is needed unless Lean adds more than 10.
    /// </summary>
    public static Beast Boar { get; } =
        new(BuildBoar, new(0.22f, 0.56f), new(0.52f, 0.66f), new(-0.56f, 0.64f), Tilt: 28, Stoop: 30) { Tempo = 1.4f };

    /// <summary>
    /// The long neck must swing 105 degrees to bring the mouth to the ground. With the tilt that
    /// makes 123, so LivingBeast turns the head back by 55 against the neck, before any Lean.
    /// </summary>
    public static Beast Deer { get; } = new(BuildDeer, new(0.38f, 0.92f), new(0.74f, 1.54f), new(-0.6f, 1.1f), Tilt: 18, Stoop: 105);

    /// <summary>
    /// The quick Tempo hurries the nibbling, glancing and tail alike, since LivingBeast multiplies
    /// the time by it.
    /// </summary>
    public static Beast Hare { get; } =
        new(BuildHare, new(0.07f, 0.2f), new(0.13f, 0.33f), new(-0.19f, 0.08f), Tilt: 20, Stoop: 60) { Tempo = 2.4f };

    private static void BuildBoar(Anatomy boar)
    {
        var mesh = boar.Mesh;
        Colour coat = 0x524236;
        mesh.Paint(Surface.Hair, coat);
        boar.Trunk(2, (-0.59f, 0.54f, 0.04f, 0.06f), (-0.53f, 0.54f, 0.14f, 0.16f), (-0.34f, 0.55f, 0.195f, 0.22f),
            (-0.05f, 0.57f, 0.23f, 0.28f), (0.2f, 0.6f, 0.235f, 0.325f), (0.4f, 0.6f, 0.17f, 0.26f), (0.47f, 0.6f, 0.05f, 0.08f));
        boar.Neck((0.18f, 0.6f, 0.2f, 0.29f), (0.38f, 0.6f, 0.2f, 0.275f), (0.55f, 0.58f, 0.145f, 0.2f));
        boar.Head(2, (-0.1f, -0.06f, 0.08f, 0.08f), (-0.04f, -0.06f, 0.16f, 0.2f), (0.08f, -0.065f, 0.155f, 0.19f),
            (0.21f, -0.065f, 0.1f, 0.125f), (0.33f, -0.06f, 0.064f, 0.075f), (0.43f, -0.05f, 0.052f, 0.052f),
            (0.455f, -0.048f, 0.06f, 0.058f));
        Livestock.Slender(boar, aside: 0.125f, height: 0.7f, fore: 0.24f, hind: -0.36f, stout: 1.7f);
        boar.Tail((-0.54f, 0.65f, 0.018f, 0.018f), (-0.63f, 0.6f, 0.012f, 0.012f), (-0.66f, 0.46f, 0.01f, 0.01f),
            (-0.67f, 0.4f, 0.024f, 0.026f), (-0.67f, 0.31f, 0.004f, 0.004f));
        // The noise changes about three times as fast along z as along y, which draws the grizzle
        // out into upright streaks. Adding 30 keeps both coordinates above zero over the whole
        // body: the tail at z -0.67 gives 15.3. The last factor keeps the streaks off the legs.
        boar.Mark(0x84745E, p => 0.6f * Noise.Smooth(p.Z * 22 + 30, p.Y * 7 + p.X * 5 + 30) * Maths.Ease(0.4f, 0.7f, p.Y));
        boar.Mark(Dark, p => Maths.Ease(0.42f, 0.2f, p.Y));
        boar.MarkHead(0x948670, p => 0.8f * Anatomy.Spot(p, new Vector3(0.12f, -0.13f, 0.13f), new Vector3(0.12f, 0.1f, 0.1f)));
        boar.MarkHead(0x5A4640, p => Maths.Ease(0.38f, 0.44f, p.Z));

        // The crest of bristles, highest over the shoulders.
        boar.OnNeck();
        for (int i = 0; i < 24; i++)
        {
            // Bristles run from z 0.4 back to -0.382 while the factor for height falls from 1.25
            // to about 0.37.
            float z = 0.4f - i * 0.034f, height = (0.06f + 0.05f * Noise.At(i, 1)) * (1.25f - i / 26f);
            // The remainder sets three rows, at 84, 90 and 96 degrees, so the crest has some
            // breadth. Roots are sunk by 0.025 to hide their ends, and the bar's height adds the
            // same 0.025 again.
            var root = boar.Flank(z, 90 + (i % 3 - 1) * 6, proud: -0.025f);
            mesh.Paint(Surface.Hair, Dark.Shade(1 + 0.6f * Noise.At(i, 2)));
            mesh.Bar(4, root, root + new Vector3(0, height + 0.025f, -0.06f), 0.036f, 0.003f);
        }

        boar.Ears(new Vector3(0.1f, 0.08f, 0.02f), 0.16f, 0.052f, spread: 28, lean: -22, Dark.Shade(1.3f), 0x6A5448);
        boar.Eyes(0.17f, 36, 0.014f, rim: 0x8C6C40);
        boar.Hooves(Dark, cloven: true);
        // The place of the snout repeats the z and y of the head's last ring; move them together.
        Livestock.Snout(boar, 0.455f, -0.048f);
        // The head's space lasts until the method returns, so body parts have to be added above
        // this line.
        using var _ = boar.OnHead();
        mesh.Paint(Surface.Leather, 0xE0D8BC);
        mesh.BothSides(() => boar.Horn(0.018f, new(0.045f, -0.1f, 0.33f), new(0.09f, -0.07f, 0.365f), new(0.11f, 0, 0.35f),
            new(0.1f, 0.05f, 0.3f)));
    }

    private static void BuildDeer(Anatomy deer)
    {
        var mesh = deer.Mesh;
        Colour coat = 0x785030;
        mesh.Paint(Surface.Coat, coat);
        deer.Trunk(2.1f, (-0.64f, 0.97f, 0.04f, 0.06f), (-0.58f, 0.97f, 0.13f, 0.15f), (-0.4f, 0.96f, 0.18f, 0.195f),
            (-0.15f, 0.93f, 0.19f, 0.2f), (0.12f, 0.91f, 0.2f, 0.235f), (0.34f, 0.93f, 0.175f, 0.245f), (0.49f, 0.94f, 0.125f, 0.18f),
            (0.55f, 0.94f, 0.04f, 0.06f));
        deer.Neck((0.3f, 0.93f, 0.13f, 0.2f), (0.52f, 1.1f, 0.12f, 0.175f), (0.65f, 1.3f, 0.09f, 0.12f), (0.71f, 1.45f, 0.068f, 0.082f),
            (0.75f, 1.54f, 0.06f, 0.065f));
        deer.Head(2.1f, (-0.07f, 0, 0.02f, 0.02f), (-0.03f, -0.005f, 0.068f, 0.07f), (0.06f, -0.015f, 0.084f, 0.094f),
            (0.16f, -0.025f, 0.058f, 0.07f), (0.27f, -0.03f, 0.04f, 0.046f), (0.32f, -0.03f, 0.033f, 0.036f),
            (0.335f, -0.03f, 0.008f, 0.008f));
        Livestock.Slender(deer, aside: 0.105f, height: 1.1f, fore: 0.34f, hind: -0.42f, stout: 0.85f);
        deer.Tail((-0.57f, 1.09f, 0.03f, 0.025f), (-0.67f, 1.04f, 0.04f, 0.028f), (-0.7f, 0.9f, 0.008f, 0.008f));
        // The first product darkens the front of the neck: it needs both z beyond 0.42 and a
        // height below 1.5, so the back and the upper neck keep their coat. The second term
        // darkens the legs downwards from 0.55.
        deer.Mark(0x4E3826, p => 0.75f * (Maths.Ease(0.42f, 0.6f, p.Z) * Maths.Ease(1.5f, 1.3f, p.Y) + Maths.Ease(0.55f, 0.2f, p.Y)));
        deer.Mark(Pale, p => Anatomy.Spot(p, new Vector3(0, 0.94f, -0.66f), new Vector3(0.25f, 0.2f, 0.13f))
            + 0.8f * Anatomy.Spot(p, new Vector3(0, 0.66f, -0.05f), new Vector3(0.25f, 0.13f, 0.32f)));
        deer.MarkHead(Pale, p => Maths.Ease(-0.04f, -0.08f, p.Y));
        // This follows the pale chin so that the nose is dark on its underside as well.
        deer.MarkHead(Dark, p => Maths.Ease(0.285f, 0.315f, p.Z));
        deer.Ears(new Vector3(0.06f, 0.035f, -0.02f), 0.18f, 0.044f, spread: 58, lean: -35, coat, Pale);
        deer.Eyes(0.1f, 26, 0.016f, rim: Pale);
        deer.Hooves(Dark, cloven: true);
        using var _ = deer.OnHead();
        mesh.Paint(Surface.Leather, 0xB09C78);
        // Points of the main beam from brow to tip. The tines below take their roots from this
        // list, so moving a point carries its tine along.
        Vector3[] beam = [new(0.04f, 0.06f, 0.02f), new(0.1f, 0.17f, -0.06f), new(0.21f, 0.31f, -0.2f), new(0.27f, 0.48f, -0.27f),
            new(0.22f, 0.68f, -0.24f)];
        mesh.BothSides(() =>
        {
            deer.Horn(0.024f, beam);
            // The last point is left out because the beam ends there in a tip of its own. Each of
            // the other four bears a tine that rises forwards, and 0.01 * i spreads the upper ones
            // further outwards, by 0.03 for the fourth.
            foreach (var (i, fork) in beam[..^1].Index())
            {
                deer.Horn(0.015f, fork + Vector3.UnitY * 0.01f, fork + new Vector3(0.015f, 0.06f, 0.1f),
                    fork + new Vector3(0.01f * i, 0.16f, 0.15f));
            }

            // A second tine from the fourth point leans backwards and makes the fork at the top.
            // With the beam's end and the four tines above, an antler has six tips.
            deer.Horn(0.013f, beam[3], beam[3] + new Vector3(0.03f, 0.04f, -0.08f), beam[3] + new Vector3(0.05f, 0.12f, -0.15f));
        });
    }

    private static void BuildHare(Anatomy hare)
    {
        var mesh = hare.Mesh;
        Colour coat = 0x7C644A;
        mesh.Paint(Surface.Coat, coat);
        hare.Trunk(2, (-0.2f, 0.085f, 0.02f, 0.02f), (-0.17f, 0.1f, 0.07f, 0.075f), (-0.08f, 0.13f, 0.092f, 0.112f),
            (0.02f, 0.17f, 0.076f, 0.092f), (0.09f, 0.205f, 0.06f, 0.07f), (0.13f, 0.225f, 0.02f, 0.025f));
        hare.Neck((0.06f, 0.19f, 0.055f, 0.065f), (0.11f, 0.26f, 0.046f, 0.052f), (0.135f, 0.32f, 0.036f, 0.04f));
        hare.Head(2, (-0.04f, 0, 0.01f, 0.01f), (-0.022f, 0, 0.034f, 0.036f), (0.025f, -0.004f, 0.046f, 0.05f),
            (0.075f, -0.008f, 0.033f, 0.037f), (0.11f, -0.01f, 0.021f, 0.023f), (0.12f, -0.01f, 0.005f, 0.005f));
        // Only the forelegs are made as legs. The hare sits, so its hind legs are the thigh and
        // long foot formed below.
        hare.Legs(0.036f, (0.08f, 0.22f, 0.02f, 0.03f), (0.09f, 0.14f, 0.022f, 0.028f), (0.105f, 0.06f, 0.013f, 0.015f),
            (0.112f, 0.018f, 0.014f, 0.016f), (0.15f, 0.01f, 0.012f, 0.009f));
        // LivingBeast keeps the Feet bone still while the trunk rocks, so the folded hind legs
        // stay planted. The foot's centre at 0.017 and half-height of 0.018 set its sole on the
        // ground.
        hare.On(BeastBone.Feet);
        mesh.BothSides(() =>
        {
            mesh.Blob(12, new Vector3(0.065f, 0.095f, -0.07f), new Vector3(0.045f, 0.082f, 0.092f));
            mesh.Blob(8, new Vector3(0.078f, 0.017f, -0.02f), new Vector3(0.022f, 0.018f, 0.095f));
        });
        // Taking 0.4 * z off the height tilts the edge of the speckles along the rising back: they
        // begin at height 0.02 where z is -0.2, but at 0.14 where z is 0.1.
        hare.Mark(0x4A3A2C, p => 0.7f * Noise.Smooth(p.Z * 70 + 30, p.Y * 70 + p.X * 40 + 30) * Maths.Ease(0.1f, 0.22f, p.Y + 0.4f * -p.Z));
        hare.Mark(Pale, p => Anatomy.Spot(p, new Vector3(0, 0.14f, 0.11f), new Vector3(0.04f, 0.13f, 0.09f)));
        hare.MarkHead(Pale, p => Maths.Ease(-0.012f, -0.032f, p.Y));
        hare.MarkHead(0x4A302C, p => Maths.Ease(0.108f, 0.118f, p.Z));
        // The scut is hung on the tail bone so that it flicks with the swish. It sits close to the
        // Dock joint at (-0.19, 0.08), about which that bone turns.
        hare.On(BeastBone.Tail);
        mesh.Colour = 0xDCD8CC;
        mesh.Blob(8, new Vector3(0, 0.085f, -0.215f), new Vector3(0.028f, 0.036f, 0.03f), 0.1f);
        hare.Ears(new Vector3(0.02f, 0.03f, -0.005f), 0.18f, 0.024f, spread: 14, lean: -38, coat, 0xBC9484, tip: Dark);
        hare.Eyes(0.045f, 24, 0.009f, rim: 0xC8A45C);
    }
}
