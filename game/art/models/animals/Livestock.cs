/*
 * Shapes five farm animals by lofting slices given as z, y, width and depth. Each Beast record
 * names its build function, which lays down the coat, then alters its colour, and adds ears, eyes,
 * hooves and horns late, since a mark reaches everything built before it. Anatomy remembers the
 * head and the leg ends, so Eyes and Muzzle need Head before them and Hooves needs Legs. Cattle
 * and CattlePoints serve both cow and ox, on either side of their own markings, and SmallHead
 * serves sheep and goat.
 */
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Animals;

/// <summary>Cattle, swine, sheep and goats. The variant chooses the coat.</summary>
internal static class Livestock
{
    private static readonly Colour Cream = 0xD4CCBA, Pink = 0xC08C7C;

    /// <summary>
    /// The joints have to follow the slices in Cattle: the poll at z 1.12 lies by the neck's last
    /// slice at 1.13, so moving one without the other puts the head or its bend out of place.
    /// </summary>
    public static Beast Cow { get; } = new(BuildCow, new(0.56f, 0.96f), new(1.12f, 1.35f), new(-0.84f, 1.28f), Tilt: 38, Stoop: 72);

    /// <summary>
    /// Copies the cow's joints, so it must stay below Cow, which would still be null if initialised
    /// later. The joints fit because both shapes come from Cattle.
    /// </summary>
    public static Beast Ox { get; } = Cow with { Shape = BuildOx, Size = 1.1f, Stoop = 30 };

    public static Beast Pig { get; } =
        new(BuildPig, new(0.25f, 0.46f), new(0.52f, 0.56f), new(-0.56f, 0.6f), Tilt: 16, Stoop: 38) { Tempo = 1.5f };

    public static Beast Sheep { get; } =
        new(BuildSheep, new(0.26f, 0.54f), new(0.56f, 0.86f), new(-0.48f, 0.68f), Tilt: 30, Stoop: 88) { Tempo = 1.2f };

    public static Beast Goat { get; } =
        new(BuildGoat, new(0.26f, 0.56f), new(0.5f, 0.96f), new(-0.4f, 0.72f), Tilt: 34, Stoop: 100) { Tempo = 1.4f };

    private static void BuildCow(Anatomy cow)
    {
        var mesh = cow.Mesh;
        var coat = cow.Design.Pick<Colour>(0x643C22, 0x2E2A28, 0x8C6A44);
        Cattle(cow, coat);
        // Patches cover about this share of the hide for each variant and fade out between z 0.8
        // and 0.95, so the head is left to MarkHead.
        cow.Mark(Cream, p => cow.Patches(p, 0.42f, cow.Design.Pick(0.46f, 0.5f, 0.3f)) * Maths.Ease(0.95f, 0.8f, p.Z));
        cow.Mark(Cream, p => Maths.Ease(0.4f, 0.3f, p.Y));
        // A blaze: full within 0.045 of the middle of the face, gone at 0.075, and only on its
        // upper side, as it fades to nothing at y -0.06.
        cow.MarkHead(Cream, p => Maths.Ease(0.075f, 0.045f, MathF.Abs(p.X)) * Maths.Ease(-0.06f, 0, p.Y));
        cow.MarkHead(Pink, p => Maths.Ease(0.42f, 0.46f, p.Z));
        CattlePoints(cow, coat, horns: 1);

        cow.On(BeastBone.Trunk);
        mesh.Paint(Surface.Skin, Pink);
        mesh.Blob(12, new Vector3(0, 0.58f, -0.42f), new Vector3(0.16f, 0.17f, 0.2f));
        foreach (float z in (float[])[-0.48f, -0.33f])
        {
            mesh.BothSides(() => mesh.Bar(5, new(0.07f, 0.48f, z), new(0.08f, 0.35f, z + 0.01f), 0.024f, 0.015f));
        }

        cow.OnNeck();
        mesh.Paint(Surface.Leather, 0x3E2C20);
        mesh.Loft(14, [new(new Vector3(0, 1.145f, 0.91f), 0.142f, 0.245f), new(new Vector3(0, 1.175f, 0.96f), 0.134f, 0.228f)], open: true);
        mesh.Paint(Surface.Steel, 0xB08850);
        mesh.Loft(8, [new(0.8f, 0.06f, 0.05f, 1.06f), new(0.9f, 0.045f, 0.036f, 1.06f), new(0.96f, 0.015f, 0.015f, 1.05f)]);
    }

    private static void BuildOx(Anatomy ox)
    {
        Colour coat = 0x8C8274;
        Cattle(ox, coat);
        ox.On(BeastBone.Trunk);
        ox.Mesh.Blob(12, new Vector3(0, 1.22f, 0.5f), new Vector3(0.19f, 0.22f, 0.3f));
        // The two shares can add up to 1.4 where the front is also low; Mark clamps the sum to 1.
        ox.Mark(0x4A443E, p => 0.8f * Maths.Ease(0.1f, 0.9f, p.Z) + 0.6f * Maths.Ease(0.6f, 0.2f, p.Y));
        ox.MarkHead(Cream, p => Maths.Ease(0.05f, 0.02f, MathF.Abs(p.Z - 0.42f)));
        CattlePoints(ox, 0x4A443E, horns: 2);
        PackBeasts.Load(ox, -0.12f, 1.2f, 0x4E6040);
    }

    private static void Cattle(Anatomy beast, Colour coat)
    {
        beast.Mesh.Paint(Surface.Coat, coat);
        // A square above 2 pushes the section out toward a box: by the sum in OnRing, 2.4 reaches
        // about 6 percent further than an ellipse at 45 degrees. Slices must run from rump to
        // breast, because Section looks for the first ring at or beyond a given z.
        beast.Trunk(2.4f, (-0.87f, 1.04f, 0.07f, 0.14f), (-0.81f, 1.04f, 0.21f, 0.27f), (-0.6f, 1.01f, 0.3f, 0.34f),
            (-0.27f, 0.93f, 0.36f, 0.38f), (0.08f, 0.91f, 0.37f, 0.39f), (0.42f, 0.95f, 0.29f, 0.4f), (0.66f, 0.93f, 0.22f, 0.34f),
            (0.78f, 0.92f, 0.07f, 0.16f));
        beast.Neck((0.42f, 1, 0.2f, 0.33f), (0.72f, 1.05f, 0.16f, 0.3f), (0.96f, 1.18f, 0.12f, 0.21f), (1.13f, 1.3f, 0.1f, 0.13f));
        beast.Form(8, 0, (0.55f, 0.66f, 0.05f, 0.1f), (0.76f, 0.78f, 0.05f, 0.15f), (0.93f, 1, 0.03f, 0.1f), (1.08f, 1.16f, 0.02f, 0.04f));
        beast.Head(2.5f, (-0.07f, 0, 0.05f, 0.05f), (-0.03f, -0.02f, 0.12f, 0.115f), (0.1f, -0.05f, 0.145f, 0.16f),
            (0.24f, -0.055f, 0.118f, 0.14f), (0.37f, -0.045f, 0.09f, 0.1f), (0.46f, -0.045f, 0.102f, 0.1f),
            (0.51f, -0.045f, 0.085f, 0.078f), (0.525f, -0.045f, 0.02f, 0.02f));
        // The first slice must be the highest, as Legs takes its y as the top: with 1.22 the leg
        // passes from the feet's bone to the trunk's between about 0.55 and 0.98. The last slice
        // is where Hooves sets the hoof.
        beast.Legs(0.2f, (0.44f, 1.22f, 0.02f, 0.06f), (0.46f, 1, 0.1f, 0.19f), (0.47f, 0.72f, 0.1f, 0.135f), (0.48f, 0.48f, 0.06f, 0.072f),
            (0.49f, 0.38f, 0.062f, 0.068f), (0.48f, 0.24f, 0.044f, 0.05f), (0.48f, 0.13f, 0.054f, 0.06f), (0.5f, 0.07f, 0.052f, 0.056f));
        beast.Legs(0.2f, (-0.6f, 1.32f, 0.04f, 0.09f), (-0.62f, 1.12f, 0.12f, 0.23f), (-0.6f, 0.84f, 0.125f, 0.22f),
            (-0.67f, 0.6f, 0.07f, 0.11f), (-0.75f, 0.46f, 0.056f, 0.078f), (-0.73f, 0.28f, 0.043f, 0.052f), (-0.71f, 0.13f, 0.053f, 0.06f),
            (-0.69f, 0.07f, 0.052f, 0.056f));
        beast.Tail((-0.74f, 1.3f, 0.045f, 0.04f), (-0.88f, 1.27f, 0.035f, 0.035f), (-0.95f, 1.05f, 0.022f, 0.022f),
            (-0.96f, 0.7f, 0.018f, 0.018f), (-0.97f, 0.56f, 0.05f, 0.055f), (-0.96f, 0.36f, 0.008f, 0.008f));
    }

    /// <summary>
    /// The factor horns stretches both curve and thickness: 1 gives a thickness of 0.036 and a tip
    /// at x 0.23, y 0.27, and 2 gives 0.044 with x 0.38, y 0.48. Head and Legs must have run. The
    /// coat colours only the ears.
    /// </summary>
    private static void CattlePoints(Anatomy beast, Colour coat, float horns)
    {
        beast.Ears(new Vector3(0.12f, 0, 0), 0.2f, 0.06f, spread: 92, lean: -20, coat, Pink);
        beast.Eyes(0.16f, 28, 0.023f);
        beast.Muzzle(0.5f, 0.022f, 0.12f);
        beast.Hooves(0x3A322C, cloven: true);
        using var _ = beast.OnHead();
        beast.Mesh.Paint(Surface.Leather, 0xD4C8A8);
        var root = new Vector3(0.08f, 0.06f, -0.01f);
        beast.Mesh.BothSides(() => beast.Horn(0.028f + 0.008f * horns, root, root + new Vector3(0.11f, 0.03f, -0.02f) * horns,
            root + new Vector3(0.17f, 0.12f, -0.04f) * horns, root + new Vector3(0.15f, 0.21f, -0.1f) * horns));
    }

    private static void BuildPig(Anatomy pig)
    {
        var mesh = pig.Mesh;
        Colour skin = 0xC09482;
        mesh.Paint(Surface.Coat, skin);
        pig.Trunk(2.2f, (-0.59f, 0.48f, 0.05f, 0.06f), (-0.53f, 0.48f, 0.17f, 0.18f), (-0.34f, 0.48f, 0.25f, 0.26f),
            (-0.05f, 0.46f, 0.275f, 0.285f), (0.24f, 0.47f, 0.25f, 0.26f), (0.42f, 0.48f, 0.17f, 0.19f), (0.48f, 0.48f, 0.05f, 0.06f));
        pig.Neck((0.2f, 0.47f, 0.22f, 0.235f), (0.4f, 0.48f, 0.212f, 0.225f), (0.56f, 0.48f, 0.16f, 0.175f));
        pig.Head(2, (-0.1f, -0.07f, 0.08f, 0.08f), (-0.04f, -0.07f, 0.17f, 0.18f), (0.07f, -0.075f, 0.17f, 0.18f),
            (0.17f, -0.08f, 0.12f, 0.125f), (0.25f, -0.07f, 0.074f, 0.078f), (0.32f, -0.055f, 0.064f, 0.06f),
            (0.345f, -0.05f, 0.072f, 0.066f));
        pig.Legs(0.15f, (0.25f, 0.48f, 0.03f, 0.08f), (0.26f, 0.35f, 0.085f, 0.12f), (0.27f, 0.23f, 0.068f, 0.078f),
            (0.28f, 0.13f, 0.044f, 0.048f), (0.29f, 0.05f, 0.04f, 0.042f));
        pig.Legs(0.15f, (-0.34f, 0.66f, 0.02f, 0.06f), (-0.36f, 0.47f, 0.115f, 0.19f), (-0.37f, 0.29f, 0.09f, 0.125f),
            (-0.44f, 0.16f, 0.045f, 0.055f), (-0.42f, 0.05f, 0.039f, 0.042f));
        pig.On(BeastBone.Tail);
        // A curl of radius 0.042: twelve points 0.8 radians apart span 8.8 radians, or 1.4 turns,
        // while each point drifts aside and back, which keeps the turns apart.
        mesh.Cord(5, 0.018f, 0.007f, [.. Enumerable.Range(0, 12).Select(i =>
            new Vector3(i * 0.005f, 0.64f - 0.042f * MathF.Cos(i * 0.8f), -0.55f - i * 0.007f - 0.042f * MathF.Sin(i * 0.8f)))]);
        pig.Mark(0x4A403E, p => 0.9f * pig.Patches(p, 0.2f, pig.Design.Pick(0.4f, 0.05f, 0.55f)) * Maths.Ease(0.45f, 0.3f, p.Z));
        pig.Mark(0x6A5238, p => 0.7f * Maths.Ease(0.26f, 0.04f, p.Y));
        pig.MarkHead(0xB87468, p => Maths.Ease(0.27f, 0.33f, p.Z));
        pig.Ears(new Vector3(0.1f, 0.06f, 0.02f), 0.21f, 0.08f, spread: 34, lean: 12, skin.Shade(0.94f), 0xA86C64);
        pig.Eyes(0.15f, 34, 0.016f);
        pig.Hooves(0x4A3C34, cloven: true);
        // The numbers repeat the z and y of the head's last ring, so that the nostrils sit on its
        // flat end.
        Snout(pig, 0.345f, -0.05f);
    }

    /// <summary>The nostrils in the flat end of a swine's snout, and its mouth.</summary>
    internal static void Snout(Anatomy swine, float z, float y)
    {
        using var _ = swine.OnHead();
        swine.Mesh.Paint(Surface.Plain, 0x3A2420);
        swine.Mesh.BothSides(() =>
        {
            swine.Mesh.Blob(6, new Vector3(0.026f, y, z), new Vector3(0.014f, 0.02f, 0.008f));
            swine.Mesh.Cord(4, 0.004f, 0.005f, swine.Cheek(z - 0.17f, -12), swine.Cheek(z - 0.11f, -28), swine.Cheek(z - 0.04f, -45));
        });
    }

    private static void BuildSheep(Anatomy sheep)
    {
        var mesh = sheep.Mesh;
        var wool = sheep.Design.Pick<Colour>(0xC8BEA6, 0xBCB098, 0x5E5046);
        var face = sheep.Design.Pick<Colour>(0x38302C, 0xB8A890, 0x2E2826);
        mesh.Paint(Surface.Cloth, wool);
        sheep.Trunk(2.3f, (-0.5f, 0.55f, 0.06f, 0.07f), (-0.43f, 0.55f, 0.18f, 0.19f), (-0.25f, 0.54f, 0.25f, 0.24f),
            (0, 0.53f, 0.26f, 0.245f), (0.22f, 0.54f, 0.235f, 0.24f), (0.38f, 0.55f, 0.16f, 0.19f), (0.44f, 0.55f, 0.05f, 0.07f));
        sheep.Neck((0.22f, 0.54f, 0.17f, 0.2f), (0.39f, 0.67f, 0.15f, 0.17f), (0.5f, 0.79f, 0.115f, 0.125f), (0.55f, 0.87f, 0.07f, 0.08f));
        sheep.Tail((-0.45f, 0.68f, 0.04f, 0.04f), (-0.53f, 0.6f, 0.05f, 0.045f), (-0.55f, 0.46f, 0.04f, 0.035f),
            (-0.54f, 0.4f, 0.01f, 0.01f));

        // Locks: the fleece swells and parts, and is dark where it parts.
        mesh.Rework(0, corner =>
        {
            var p = corner.Position;
            // One lock spans about 1/19 of a unit. The x terms make the two sides differ, and the
            // offset of 40 keeps both coordinates above zero over the whole body.
            float curl = Noise.Smooth(p.Z * 19 + p.X * 7 + 40, p.Y * 19 + p.X * 13 + 40, 2);
            // Outward is measured from a line through the trunk's core, so the fleece swells
            // sideways along the trunk and backward or forward past its ends.
            var outward = (p - new Vector3(0, 0.55f, Math.Clamp(p.Z, -0.25f, 0.3f))).Normalized;
            // A curl of 0.8 lifts the wool by 0.0275 and shades it by 1.04; a curl of 0 sinks it
            // by 0.0165 and darkens it to 0.8.
            return corner with { Position = p + outward * (curl - 0.3f) * 0.055f, Colour = corner.Colour.Shade(0.8f + 0.3f * curl) };
        });
        // Head and legs start only now, after the fleece pass, which would otherwise ruffle and
        // shade them too.
        mesh.Paint(Surface.Coat, face);
        SmallHead(sheep);
        sheep.Legs(0.11f, (0.24f, 0.46f, 0.06f, 0.07f), (0.25f, 0.28f, 0.036f, 0.042f), (0.255f, 0.2f, 0.03f, 0.033f),
            (0.25f, 0.11f, 0.022f, 0.025f), (0.26f, 0.04f, 0.026f, 0.028f));
        sheep.Legs(0.12f, (-0.28f, 0.48f, 0.07f, 0.1f), (-0.32f, 0.31f, 0.042f, 0.058f), (-0.37f, 0.22f, 0.028f, 0.036f),
            (-0.35f, 0.11f, 0.022f, 0.026f), (-0.34f, 0.04f, 0.026f, 0.028f));
        sheep.Ears(new Vector3(0.06f, 0.015f, 0.03f), 0.12f, 0.032f, spread: 95, lean: -20, face, Pink.Shade(0.7f));
        sheep.Eyes(0.095f, 28, 0.012f, rim: 0xA88C50);
        sheep.Muzzle(0.255f, 0.008f, 0.06f);
        sheep.Hooves(0x26221E, cloven: true);
        using var _ = sheep.OnHead();
        mesh.Paint(Surface.Cloth, wool);
        mesh.Blob(10, new Vector3(0, 0.04f, 0.01f), new Vector3(0.07f, 0.05f, 0.07f), 0.12f);
    }

    private static void BuildGoat(Anatomy goat)
    {
        var mesh = goat.Mesh;
        Colour coat = goat.Design.Pick<Colour>(0x7C5634, 0xC4BCAC, 0x3A3430), dark = 0x2E2622;
        mesh.Paint(Surface.Coat, coat);
        goat.Trunk(2.1f, (-0.44f, 0.61f, 0.04f, 0.05f), (-0.38f, 0.61f, 0.11f, 0.13f), (-0.2f, 0.58f, 0.165f, 0.175f),
            (0, 0.55f, 0.185f, 0.19f), (0.22f, 0.57f, 0.145f, 0.195f), (0.36f, 0.58f, 0.1f, 0.14f), (0.4f, 0.58f, 0.03f, 0.05f));
        goat.Neck((0.22f, 0.58f, 0.1f, 0.15f), (0.36f, 0.72f, 0.076f, 0.105f), (0.45f, 0.85f, 0.06f, 0.078f), (0.5f, 0.95f, 0.055f, 0.06f));
        SmallHead(goat);
        Slender(goat, aside: 0.09f, height: 0.72f, fore: 0.25f, hind: -0.29f, stout: 1);
        goat.Tail((-0.38f, 0.7f, 0.025f, 0.025f), (-0.46f, 0.76f, 0.03f, 0.025f), (-0.48f, 0.86f, 0.006f, 0.006f));
        goat.Mark(Cream, p => Anatomy.Spot(p, new Vector3(0, 0.5f, -0.02f), new Vector3(0.4f, 0.2f, 0.15f)));
        // Two marks in one: stockings that are full below y 0.16, and a stripe along the spine at
        // 0.8, held to the back because it fades to nothing at y 0.66.
        goat.Mark(dark, p => Maths.Ease(0.3f, 0.16f, p.Y)
            + Maths.Ease(0.05f, 0.015f, MathF.Abs(p.X)) * Maths.Ease(0.66f, 0.7f, p.Y) * 0.8f);
        goat.MarkHead(Cream, p => Maths.Ease(0.21f, 0.25f, p.Z));
        goat.Ears(new Vector3(0.055f, 0.015f, 0.02f), 0.14f, 0.034f, spread: 80, lean: -30, coat, Pink);
        goat.Eyes(0.095f, 28, 0.011f, rim: 0xC09C48);
        goat.Muzzle(0.255f, 0.008f, 0.06f);
        goat.Hooves(dark, cloven: true);
        using var _ = goat.OnHead();
        mesh.Paint(Surface.Hair, dark);
        goat.Form(6, 0, (0.18f, -0.06f, 0.015f, 0.025f), (0.22f, -0.12f, 0.02f, 0.03f), (0.28f, -0.19f, 0.003f, 0.003f));
        mesh.Paint(Surface.Rope, 0x8C7C64);
        mesh.BothSides(() => goat.Horn(0.026f, new(0.03f, 0.04f, 0.04f), new(0.04f, 0.13f, -0.05f), new(0.07f, 0.13f, -0.18f),
            new(0.11f, 0.03f, -0.28f)));
    }

    /// <summary>The four thin legs of a goat or a deer.</summary>
    internal static void Slender(Anatomy beast, float aside, float height, float fore, float hind, float stout)
    {
        // Slices are fractions of height, set out from fore or hind. For the goat, the fore slice
        // at 0.8 lands at y 0.576 and z 0.25, with a width of 0.061.
        Pair(fore, (-0.02f, 1, 0.02f, 0.05f), (0, 0.8f, 0.085f, 0.14f), (0, 0.58f, 0.062f, 0.08f), (0.005f, 0.39f, 0.033f, 0.038f),
            (0.01f, 0.33f, 0.038f, 0.042f), (0, 0.2f, 0.025f, 0.029f), (0, 0.1f, 0.032f, 0.035f), (0.015f, 0.05f, 0.029f, 0.031f));
        Pair(hind, (0.01f, 1.02f, 0.02f, 0.06f), (0, 0.84f, 0.1f, 0.19f), (0.01f, 0.64f, 0.082f, 0.145f), (-0.08f, 0.48f, 0.042f, 0.064f),
            (-0.15f, 0.39f, 0.036f, 0.05f), (-0.13f, 0.23f, 0.025f, 0.031f), (-0.12f, 0.1f, 0.032f, 0.035f),
            (-0.1f, 0.05f, 0.029f, 0.031f));

        void Pair(float z, params (float Z, float Y, float Width, float Depth)[] slices) => beast.Legs(aside,
        [
            .. slices.Select(slice =>
            {
                // Stoutness alters only the lower leg: the hind slice at 0.64 keeps its width and
                // the one at 0.48 is scaled, so the thighs still fit the trunk.
                float thick = height * (slice.Y < 0.6f ? stout : 1);
                return (z + slice.Z * height, slice.Y * height, slice.Width * thick, slice.Depth * thick);
            }),
        ]);
    }

    /// <summary>
    /// Takes whatever paint is set, the face colour for the sheep and the coat for the goat. Eyes
    /// and Muzzle in both builders use z values that fit these slices.
    /// </summary>
    private static void SmallHead(Anatomy beast) => beast.Head(2.2f, (-0.05f, 0, 0.02f, 0.02f), (-0.02f, -0.01f, 0.06f, 0.062f),
        (0.06f, -0.02f, 0.074f, 0.086f), (0.15f, -0.022f, 0.054f, 0.068f), (0.23f, -0.026f, 0.04f, 0.047f),
        (0.265f, -0.026f, 0.03f, 0.034f), (0.275f, -0.026f, 0.008f, 0.008f));
}
