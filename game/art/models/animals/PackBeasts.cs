/*
 * Shapes four laden beasts of burden and the baggage they bear. Each static Beast pairs a build
 * method with the joints and feeding angles from which LivingBeast works out a pose. Donkey, mule
 * and packhorse share one body, shaped by Equine from a few colours and lengths, while the camel
 * has rings of its own. Joints, and the first two numbers of a body ring, are (z, y) in the
 * model's units before Size. A build shapes the body first, then marks and trims it, and ends with
 * Load, which finds its places on the finished flanks.
 */
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Animals;

/// <summary>What carries an army's baggage, under its load.</summary>
internal static class PackBeasts
{
    private static readonly Colour Mealy = 0xCCC4B4, Strap = 0x4A3222;

    /// <summary>
    /// LivingBeast lets a feeding face point 68 degrees down. Tilt and Stoop here make 84, so it
    /// turns the head back by 16, before any Lean is counted.
    /// </summary>
    public static Beast Donkey { get; } =
        new(BuildDonkey, new(0.36f, 0.84f), new(0.8f, 1.3f), new(-0.62f, 1), Tilt: 42, Stoop: 42);

    /// <summary>
    /// Static initialisers run from top to bottom, so Donkey must stand above Mule, and Mule above
    /// Packhorse, or the copy would be taken from an unset value. Poll is unscaled: LivingBeast
    /// multiplies joints by Size, which puts this one 1.42 * 1.22 = 1.73 high.
    /// </summary>
    public static Beast Mule { get; } = Donkey with { Shape = BuildMule, Poll = new(0.8f, 1.42f), Size = 1.22f };

    public static Beast Packhorse { get; } = Mule with { Shape = BuildPackhorse, Size = 1.32f };

    /// <summary>
    /// Tilt and Stoop make only 20 degrees, well under 68, so the camel's head needs no turning
    /// back when it feeds. Tempo multiplies the time and so slows all its movements together.
    /// </summary>
    public static Beast Camel { get; } =
        new(BuildCamel, new(0.6f, 1.42f), new(1.36f, 2.12f), new(-0.8f, 1.6f), Tilt: 4, Stoop: 16) { Tempo = 0.7f };

    /// <summary>A bordered blanket, a wicker pannier on either flank and a roll across them.</summary>
    internal static void Load(Anatomy beast, float z, float size, Colour dye)
    {
        // Each layer stands prouder than the last, 0.022, 0.032 and then 0.04, so the later one
        // shows on top. The dyed cloth is also shorter than the pale one, which leaves the border:
        // 0.04 * 0.9 = 0.036 at either end for a size of 0.9.
        var mesh = beast.Mesh;
        mesh.Paint(Surface.Cloth, 0xC4A860);
        beast.Drape(z - 0.3f * size, z + 0.3f * size, down: 24, proud: 0.022f);
        mesh.Colour = dye;
        beast.Drape(z - 0.26f * size, z + 0.26f * size, down: 16, proud: 0.032f);
        mesh.Paint(Surface.Leather, Strap);
        beast.Drape(z - 0.03f, z + 0.03f, down: 90, proud: 0.04f);
        // The angle climbs from the side of the body, so 8 lies just above the middle of the flank
        // and 90 is the top of the back.
        Vector3 flank = beast.Flank(z, 8), back = beast.Flank(z, 90);
        mesh.BothSides(() =>
        {
            // The scale acts before the shift, so the shift has to carry size itself. Its 0.11
            // equals the pannier's half-width at the top ring, which brings the inner side right
            // up to the flank.
            using var _ = mesh.Within(Matrix4x4.CreateScale(size) * Matrix4x4.CreateTranslation(flank + Vector3.UnitX * 0.11f * size));
            mesh.Paint(Surface.Rope, 0x9C7C48);
            mesh.Loft(12, [new(-0.17f, 0.07f, 0.12f, square: 3), new(-0.05f, 0.1f, 0.16f, square: 3),
                new(0.12f, 0.11f, 0.175f, square: 3)]);
            // Changing only the colour keeps the rope surface. The rim is 0.012 wider than the
            // basket and starts 0.01 below its top, so it wraps the edge.
            mesh.Colour = 0x70542E;
            mesh.Loft(12, [new(0.11f, 0.122f, 0.187f, square: 3), new(0.145f, 0.122f, 0.187f, square: 3)]);
            mesh.Paint(Surface.Cloth, 0xB8A880);
            mesh.Blob(8, new Vector3(0, 0.17f, -0.06f), new Vector3(0.09f, 0.1f, 0.1f), 0.08f);
            mesh.Paint(Surface.Plain, 0x9A5434);
            mesh.Loft(8, [new(0.13f, 0.065f, 0.065f, 0.09f), new(0.2f, 0.06f, 0.06f, 0.09f), new(0.25f, 0.025f, 0.025f, 0.09f),
                new(0.29f, 0.036f, 0.036f, 0.09f)]);
        });
        // The roll's centre is 0.11 above the back and its radius 0.095, both times size. At size
        // 0.9 that leaves 0.0135 beneath it, less than the blanket's 0.032, so the roll presses
        // into the cloth and no gap shows.
        Vector3 roll = back + Vector3.UnitY * 0.11f * size, half = Vector3.UnitX * size;
        mesh.Paint(Surface.Cloth, 0x8C8468);
        mesh.Bar(10, roll - half * 0.27f, roll + half * 0.27f, 0.095f * size, 0.095f * size);
        mesh.Paint(Surface.Leather, Strap);
        // The straps are 0.006 thicker in radius than the roll, or they would be buried in it.
        mesh.BothSides(() => mesh.Bar(10, roll + half * 0.13f, roll + half * 0.165f, 0.101f * size, 0.101f * size));
    }

    private static void BuildDonkey(Anatomy donkey)
    {
        Equine(donkey, coat: 0x746C66, hair: 0x302A28, ears: 0.34f, poll: Donkey.Poll, isMealy: true);
        Load(donkey, -0.08f, 0.9f, 0x9A3A30);
    }

    private static void BuildMule(Anatomy mule)
    {
        Equine(mule, coat: 0x503626, hair: 0x221C1A, ears: 0.24f, poll: Mule.Poll, isMealy: true);
        Load(mule, -0.08f, 0.95f, 0x3A5C84);
    }

    private static void BuildPackhorse(Anatomy horse)
    {
        // Packhorse copies Mule's Poll, so this height is its own too. If Packhorse is given
        // another Poll, it must be passed here instead.
        Equine(horse, coat: 0x8C6C44, hair: 0x342820, ears: 0.12f, poll: Mule.Poll, isMealy: false);
        Load(horse, -0.08f, 0.95f, 0x4E6040);
    }

    /// <param name="isMealy">Has the pale muzzle, eyes and belly of an ass, and its tufted tail.</param>
    private static void Equine(Anatomy beast, Colour coat, Colour hair, float ears, Vector2 poll, bool isMealy)
    {
        var mesh = beast.Mesh;
        // Height from the neck's root to the poll: 0.44 for the donkey, 0.56 for the mule. Neck
        // and mane take shares of it and so climb together. Only poll.Y is read; the z of each
        // ring is fixed for a poll at about 0.8.
        float rise = poll.Y - 0.86f;
        mesh.Paint(Surface.Coat, coat);
        beast.Trunk(2.1f, (-0.66f, 0.86f, 0.05f, 0.07f), (-0.6f, 0.86f, 0.15f, 0.17f), (-0.42f, 0.85f, 0.215f, 0.225f),
            (-0.12f, 0.79f, 0.25f, 0.25f), (0.14f, 0.79f, 0.235f, 0.25f), (0.34f, 0.82f, 0.19f, 0.25f), (0.48f, 0.82f, 0.14f, 0.18f),
            (0.54f, 0.82f, 0.04f, 0.07f));
        beast.Neck((0.28f, 0.84f, 0.14f, 0.21f), (0.5f, 0.86f + rise * 0.33f, 0.11f, 0.18f), (0.68f, 0.86f + rise * 0.68f, 0.082f, 0.135f),
            (0.81f, poll.Y - 0.02f, 0.07f, 0.095f));
        beast.Head(2.3f, (-0.06f, 0, 0.03f, 0.03f), (-0.025f, -0.015f, 0.078f, 0.085f), (0.09f, -0.045f, 0.102f, 0.135f),
            (0.22f, -0.04f, 0.082f, 0.112f), (0.34f, -0.03f, 0.064f, 0.078f), (0.42f, -0.032f, 0.07f, 0.078f),
            (0.465f, -0.034f, 0.054f, 0.058f), (0.48f, -0.034f, 0.012f, 0.012f));
        Livestock.Slender(beast, aside: 0.125f, height: 1, fore: 0.33f, hind: -0.43f, stout: 1.25f);
        beast.Tail((-0.57f, 1, 0.03f, 0.03f), (-0.68f, 0.96f, 0.026f, 0.026f), (-0.73f, 0.8f, 0.02f, 0.02f),
            (-0.74f, 0.62f, 0.016f, 0.016f));
        if (isMealy)
        {
            beast.Mark(Mealy, p => Anatomy.Spot(p, new Vector3(0, 0.5f, -0.05f), new Vector3(0.3f, 0.17f, 0.36f)) * 0.85f);
            beast.MarkHead(Mealy, p => Maths.Ease(0.31f, 0.37f, p.Z));
        }

        // Ease with its edges given high to low falls as the value grows. The sum darkens the legs
        // below 0.4, draws a stripe along the spine and adds a thin bar over the shoulders. The
        // stripe's three factors are multiplied, so it ends wherever one of them reaches zero.
        beast.Mark(hair, p => Maths.Ease(0.4f, 0.1f, p.Y) * 0.65f + Maths.Ease(0.05f, 0.01f, MathF.Abs(p.X)) * Maths.Ease(0.98f, 1.02f, p.Y)
            * Maths.Ease(0.4f, 0.3f, p.Z) + Anatomy.Spot(p, new Vector3(0.1f, 1.02f, 0.29f), new Vector3(0.2f, 0.22f, 0.04f)) * 0.7f);
        mesh.Paint(Surface.Hair, hair);
        // An ass has hair only from 0.72 down, near the end of the fleshy tail at 0.62, which
        // makes a tuft. A horse's hair starts at 0.96 and hides nearly all of it.
        beast.Tail((-0.72f, isMealy ? 0.72f : 0.96f, 0.02f, 0.02f), (-0.755f, 0.56f, 0.045f, 0.05f), (-0.75f, 0.34f, 0.006f, 0.006f));
        beast.OnNeck();
        beast.Form(6, 0, (0.22f, 1.05f, 0.01f, 0.02f), (0.39f, 1 + rise * 0.35f, 0.024f, 0.06f),
            (0.58f, 0.98f + rise * 0.7f, 0.026f, 0.065f), (0.75f, poll.Y + 0.07f, 0.022f, 0.05f), (0.88f, poll.Y + 0.06f, 0.008f, 0.01f));
        // Width grows more slowly than length, so short ears stay broad: 0.34 long gives 0.051,
        // and 0.12 gives 0.032.
        beast.Ears(new Vector3(0.055f, 0.05f, 0), ears, 0.022f + ears * 0.085f, spread: 22, lean: -56, coat, Mealy, tip: hair);
        beast.Eyes(0.135f, 32, 0.018f, isMealy ? Mealy : hair);
        beast.Muzzle(0.452f, 0.015f, 0.09f);
        beast.Hooves(0x342C26, cloven: false);
        beast.Halter(0.3f, 0x8C3428);
    }

    private static void BuildCamel(Anatomy camel)
    {
        var mesh = camel.Mesh;
        Colour coat = 0xA4845A, wool = 0x70522F;
        mesh.Paint(Surface.Coat, coat);
        // The hump is no separate part. The middle rings are simply taller: at z 0 the back
        // reaches 1.58 + 0.56 = 2.14, against 1.82 at z -0.52.
        camel.Trunk(2, (-0.84f, 1.46f, 0.05f, 0.08f), (-0.76f, 1.47f, 0.19f, 0.21f), (-0.52f, 1.52f, 0.28f, 0.3f),
            (-0.25f, 1.58f, 0.33f, 0.47f), (0, 1.58f, 0.345f, 0.56f), (0.25f, 1.53f, 0.32f, 0.48f), (0.5f, 1.44f, 0.26f, 0.35f),
            (0.7f, 1.42f, 0.17f, 0.24f), (0.76f, 1.42f, 0.05f, 0.08f));
        camel.Neck((0.5f, 1.46f, 0.17f, 0.25f), (0.82f, 1.36f, 0.135f, 0.19f), (1.1f, 1.42f, 0.11f, 0.15f), (1.27f, 1.66f, 0.092f, 0.12f),
            (1.32f, 1.92f, 0.082f, 0.1f), (1.38f, 2.12f, 0.08f, 0.09f));
        camel.Head(2.3f, (-0.11f, 0, 0.03f, 0.03f), (-0.06f, 0, 0.09f, 0.095f), (0.07f, -0.005f, 0.112f, 0.125f),
            (0.2f, -0.01f, 0.082f, 0.1f), (0.32f, -0.012f, 0.07f, 0.092f), (0.4f, -0.03f, 0.066f, 0.08f), (0.44f, -0.045f, 0.045f, 0.05f),
            (0.45f, -0.05f, 0.01f, 0.01f));
        camel.Legs(0.19f, (0.46f, 1.62f, 0.02f, 0.06f), (0.48f, 1.36f, 0.11f, 0.18f), (0.48f, 1.04f, 0.08f, 0.105f),
            (0.49f, 0.72f, 0.046f, 0.054f), (0.5f, 0.62f, 0.066f, 0.074f), (0.49f, 0.5f, 0.04f, 0.044f), (0.48f, 0.2f, 0.035f, 0.04f),
            (0.5f, 0.1f, 0.056f, 0.064f), (0.52f, 0.045f, 0.075f, 0.085f));
        camel.Legs(0.18f, (-0.56f, 1.68f, 0.02f, 0.06f), (-0.58f, 1.42f, 0.115f, 0.21f), (-0.55f, 1.1f, 0.09f, 0.14f),
            (-0.68f, 0.8f, 0.05f, 0.068f), (-0.75f, 0.68f, 0.056f, 0.074f), (-0.73f, 0.54f, 0.038f, 0.045f), (-0.69f, 0.2f, 0.035f, 0.04f),
            (-0.66f, 0.1f, 0.054f, 0.062f), (-0.64f, 0.045f, 0.07f, 0.08f));
        camel.Tail((-0.76f, 1.6f, 0.035f, 0.035f), (-0.88f, 1.5f, 0.028f, 0.028f), (-0.91f, 1.2f, 0.022f, 0.022f),
            (-0.92f, 1.06f, 0.04f, 0.045f), (-0.91f, 0.9f, 0.006f, 0.006f));
        // Dark wool goes on the throat, in a band around height 0.64 that takes in the knees at
        // 0.62 and the hocks at 0.68, and on the tail beyond z -0.87.
        camel.Mark(wool, p => 0.7f * (Anatomy.Spot(p, new Vector3(0, 1.3f, 1.2f), new Vector3(0.3f, 0.3f, 0.25f))
            + Maths.Ease(0.1f, 0.03f, MathF.Abs(p.Y - 0.64f)) + Maths.Ease(-0.87f, -0.91f, p.Z)));
        camel.MarkHead(Mealy, p => 0.5f * Maths.Ease(0.26f, 0.4f, p.Z));
        camel.Ears(new Vector3(0.08f, 0.06f, -0.03f), 0.1f, 0.032f, spread: 40, lean: -30, coat, wool);
        camel.Eyes(0.12f, 30, 0.02f, rim: wool);
        camel.Muzzle(0.41f, 0.014f, 0.17f);
        camel.Hooves(wool, cloven: true);
        camel.Halter(0.26f, 0x8C3428);
        Load(camel, -0.02f, 1.25f, 0x8C2C30);
    }
}
