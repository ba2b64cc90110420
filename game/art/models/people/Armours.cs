/*
 * Builds the armours of a human figure as thin shells laid over one another on a shared mesh, from
 * the clothes next to the body out to belts, sashes and straps. The mesh keeps a current material:
 * a call such as Metal, Cloth or Paint governs the shapes after it until the next such call, so
 * the order of lines decides what a piece is made of. Shells differ by their offset from the body,
 * and where two overlap the larger offset hides the smaller. The private helpers lay the layers
 * that several armours share. The public methods return a number from 0.018 to 0.04, on the scale
 * of those offsets.
 */
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.People;

/// <summary>Armour of the body. Each has cloth in its colour somewhere large, so that a man's side can be read from afar.</summary>
internal static class Armours
{
    public static float Leather(MeshBuilder mesh, Design design)
    {
        Under(mesh, design, 0.64f);
        mesh.Leather(design, 1.1f);
        Garment.Body(mesh, 0.02f, to: 1.5f);
        Garment.Pauldrons(mesh, 2);
        Garment.Sleeves(mesh, 0.01f, 0.93f, from: 1.1f);
        Strips(mesh, 0.8f);
        // The darker leather is set only now, because the breast, shoulders, forearms and skirt
        // strips above share the lighter one. The two bands lie at 0.024 over a body at 0.02, so
        // they stand clear of it.
        mesh.Leather(design, 0.65f);
        Garment.Body(mesh, 0.024f, 1.2f, 1.225f);
        Garment.Body(mesh, 0.024f, 1.32f, 1.345f);
        Clothes.Belt(mesh, design, 0.022f);
        return 0.024f;
    }

    public static float Studded(MeshBuilder mesh, Design design)
    {
        Under(mesh, design, 0.66f, Surface.Quilt);
        mesh.Leather(design, 0.85f);
        Garment.Body(mesh, 0.02f, to: 1.5f);
        Garment.Flaps(mesh, 0.01f, 0.76f, 4, 86);
        Garment.Flaps(mesh, 0.01f, 0.76f, 92, 178);
        Garment.Gloves(mesh);
        mesh.Metal(design, shade: 1.2f);
        // The studs take the offset of the leather body, 0.02, and so sit on its surface. Change
        // the two together.
        Garment.Studs(mesh, 0.02f, 6, 0, 360, 16);
        Clothes.Belt(mesh, design, 0.022f);
        return 0.022f;
    }

    public static float Byrnie(MeshBuilder mesh, Design design)
    {
        Under(mesh, design, 0.58f);
        // The sleeve value is the height at which the sleeve ends, so a smaller one gives a longer
        // sleeve: 1.24 here stops high on the arm, while the hauberk's 1.02 goes well down it.
        Mail(mesh, design, design.Vary(0.74f, 0.82f), sleeves: 1.24f);
        Clothes.Belt(mesh, design, 0.018f);
        return 0.018f;
    }

    public static float Hauberk(MeshBuilder mesh, Design design)
    {
        Under(mesh, design, 0.5f, Surface.Quilt);
        Mail(mesh, design, design.Vary(0.62f, 0.7f), sleeves: 1.02f);
        mesh.Cloth(design);
        Garment.Strip(mesh, 0.018f, new(1.5f, -58), new(1.07f, 58), 36);
        // The back half of the sash ends at -238, which is the same place as 122. Written so, the
        // angle runs 116 degrees from -122 through -180 across the back, as the front half runs
        // 116 degrees from -58 through 0. With 122 it would sweep across the front.
        Garment.Strip(mesh, 0.018f, new(1.5f, -122), new(1.07f, -238), 36);
        mesh.Leather(design);
        Garment.Gloves(mesh);
        Clothes.Belt(mesh, design, 0.02f);
        return 0.022f;
    }

    public static float Surcoat(MeshBuilder mesh, Design design)
    {
        MailLimbs(mesh, design);
        // The hem is taken once and kept, because the trim below must end at the same height as
        // the skirt.
        float hem = design.Vary(0.46f, 0.6f);
        Blazoned(mesh, design, () =>
        {
            Garment.Body(mesh, 0.02f, to: 1.505f);
            Garment.Skirt(mesh, 0.02f, hem, 0.085f, 8, 0.075f);
        });
        if (design.Grade > 0)
        {
            mesh.Trim(design);
            // Repeats the skirt with the same fold values so that the border follows its folds,
            // 0.004 further out and only over the lowest 0.04.
            Garment.Skirt(mesh, 0.024f, hem, 0.085f, 8, 0.075f, from: hem + 0.04f);
        }

        Clothes.Belt(mesh, design, 0.023f);
        return 0.022f;
    }

    public static float Tabard(MeshBuilder mesh, Design design)
    {
        Legs.Hose(mesh, design);
        // The padded coat is built here and not through Under, as it has a colour of its own. The
        // blazoned flaps over it hang to 0.58, below its skirt at 0.7, and leave the sides open
        // between 48 and 132 degrees.
        mesh.Paint(Surface.Quilt, design.Pick<Colour>(0xA49270, 0x8C7A5E, 0x6A625A));
        Garment.Body(mesh, 0.01f);
        Garment.Neckband(mesh);
        Garment.Sleeves(mesh, 0.012f, 0.92f);
        Garment.Skirt(mesh, 0.01f, 0.7f, 0.06f, 5, 0.02f);
        Blazoned(mesh, design, () =>
        {
            Garment.Body(mesh, 0.019f, to: 1.5f);
            Garment.Flaps(mesh, 0.012f, 0.58f, 0, 48);
            Garment.Flaps(mesh, 0.012f, 0.58f, 132, 180);
        });
        Clothes.Belt(mesh, design, 0.022f);
        return 0.022f;
    }

    public static float Brigandine(MeshBuilder mesh, Design design)
    {
        MailLimbs(mesh, design, hose: false);
        // No material is set before this skirt: it comes out in the mail that MailLimbs leaves as
        // the current one.
        Garment.Skirt(mesh, 0.01f, 0.68f, 0.06f, 7, 0.03f);
        mesh.Cloth(design, Surface.Leather, 0.9f);
        Garment.Body(mesh, 0.022f, to: 1.5f);
        Garment.Flaps(mesh, 0.012f, 0.8f, 2, 180);
        mesh.Fitting(design);
        Garment.Studs(mesh, 0.022f, 7, 0, 360, 18);
        mesh.Metal(design);
        Garment.Elbows(mesh);
        Clothes.Belt(mesh, design, 0.026f);
        return 0.024f;
    }

    public static float CoatOfPlates(MeshBuilder mesh, Design design)
    {
        MailLimbs(mesh, design);
        Garment.Skirt(mesh, 0.01f, 0.64f, 0.07f, 7, 0.03f);
        Blazoned(mesh, design, () =>
        {
            Garment.Body(mesh, 0.026f, to: 1.5f);
            Garment.Flaps(mesh, 0.016f, 0.62f, 0, 50);
            Garment.Flaps(mesh, 0.016f, 0.62f, 130, 180);
        });
        mesh.Metal(design);
        // A metal band round the waist, 0.004 outside the blazoned cloth. It comes after Blazoned
        // has returned, so its corners get no charge laid on them.
        Garment.Body(mesh, 0.03f, 1.08f, 1.13f);
        Garment.Pauldrons(mesh, 2);
        Garment.Sleeves(mesh, 0.018f, 0.93f, from: 1.1f);
        Clothes.Belt(mesh, design, 0.028f);
        return 0.028f;
    }

    public static float Cuirass(MeshBuilder mesh, Design design)
    {
        Under(mesh, design, 0.6f, Surface.Quilt);
        Breastplate(mesh, design);
        mesh.Leather(design);
        Garment.Gloves(mesh);
        return 0.036f;
    }

    public static float Plate(MeshBuilder mesh, Design design)
    {
        MailLimbs(mesh, design);
        mesh.Cloth(design);
        // The cloth skirt goes in before Breastplate, which sets materials of its own. Its hem at
        // 0.62 shows below the lowest lame, which ends at 0.84.
        Garment.Skirt(mesh, 0.008f, 0.62f, 0.07f, 9, 0.05f);
        Breastplate(mesh, design);
        // Needed again, since Breastplate changes to the fittings' metal before it returns.
        mesh.Metal(design);
        Garment.Pauldrons(mesh, 3);
        Garment.Sleeves(mesh, 0.017f, 0.9f, 0.014f, from: 1.36f);
        Garment.Elbows(mesh);
        Garment.Gloves(mesh);
        mesh.Cloth(design);
        Garment.Strip(mesh, 0.042f, new(1.49f, -56), new(1.09f, 58), 28);
        Garment.Strip(mesh, 0.042f, new(1.49f, -124), new(1.09f, -238), 28);
        return 0.04f;
    }

    public static float Scale(MeshBuilder mesh, Design design)
    {
        Under(mesh, design, 0.54f);
        mesh.Metal(design, Surface.Scales);
        Garment.Body(mesh, 0.02f, to: 1.51f);
        Garment.Sleeves(mesh, 0.018f, 1.28f, 0.008f);
        Garment.Flaps(mesh, 0.01f, design.Vary(0.7f, 0.8f), 0, 180);
        Bracers(mesh, design);
        Clothes.Belt(mesh, design, 0.022f);
        return 0.022f;
    }

    public static float Lamellar(MeshBuilder mesh, Design design)
    {
        Under(mesh, design, 0.52f);
        // The mail is the middle layer. It shows at the sleeves and from 0.84, where the lamellar
        // flaps end, down to 0.68.
        Mail(mesh, design, 0.68f, sleeves: 1.2f);
        mesh.Metal(design, Surface.Lamellae, 1.1f);
        Garment.Body(mesh, 0.026f, to: 1.46f);
        Garment.Flaps(mesh, 0.018f, 0.84f, 0, 180);
        mesh.Leather(design);
        Braces(mesh, 0.028f);
        Bracers(mesh, design);
        Clothes.Belt(mesh, design, 0.028f);
        return 0.028f;
    }

    public static float Klivanion(MeshBuilder mesh, Design design)
    {
        Under(mesh, design, 0.58f);
        mesh.Metal(design, Surface.Lamellae, 1.1f);
        Garment.Body(mesh, 0.024f, to: 1.5f);
        mesh.Paint(Surface.Quilt, design.Grade > 0 ? 0xDCD0B0 : design.Leather);
        Garment.Sleeves(mesh, 0.02f, 1.27f, 0.012f);
        Strips(mesh, 0.74f);
        mesh.Metal(design);
        Garment.Pauldrons(mesh, 1);
        mesh.Cloth(design);
        // A band of the wearer's cloth round the chest. It lies at 0.031, outside the lamellae at
        // 0.024, for it would vanish inside them otherwise.
        Garment.Body(mesh, 0.031f, 1.27f, 1.315f);
        Bracers(mesh, design);
        Clothes.Belt(mesh, design, 0.026f);
        return 0.028f;
    }

    public static float MailKaftan(MeshBuilder mesh, Design design)
    {
        Legs.Hose(mesh, design, baggy: true);
        mesh.Metal(design, Surface.Mail);
        Garment.Sleeves(mesh, 0.008f, 0.92f, from: 1.34f);
        // This mail skirt ends at 0.5, above the cloth flaps' 0.46, and so shows only through the
        // opening that the flaps leave in front.
        Garment.Skirt(mesh, 0.006f, 0.5f, 0.08f, 7, 0.03f);
        mesh.Cloth(design);
        Garment.Body(mesh, 0.018f);
        Garment.Sleeves(mesh, 0.018f, 1.25f, 0.012f);
        Garment.Flaps(mesh, 0.012f, 0.46f, 20, 180);
        mesh.Metal(design, Surface.Mail);
        // The mail strip runs down the middle at angle 0, over the cloth body, and the flaps start
        // at 20 degrees. Together they make the coat look open in front, though its body goes all
        // the way round.
        Garment.Strip(mesh, 0.018f, new(1.51f, 0), new(1.06f, 0), 36);
        mesh.Trim(design);
        Garment.Sleeves(mesh, 0.027f, 1.248f, 0.006f, from: 1.3f);
        // The border uses the flaps' angles, 20 to 180, so that it stops at the same opening. It
        // hangs 0.002 lower and lies 0.004 further out, which covers the cloth edge.
        Garment.Flaps(mesh, 0.016f, 0.458f, 20, 180, top: 0.51f);
        Garment.Sash(mesh, 0.02f);
        return 0.024f;
    }

    public static float Mirror(MeshBuilder mesh, Design design)
    {
        Under(mesh, design, 0.46f, baggy: true);
        Mail(mesh, design, 0.68f, sleeves: 1.12f);
        mesh.Metal(design, Surface.Lamellae, 1.15f);
        Garment.Body(mesh, 0.024f, 1.1f, 1.22f);
        mesh.Leather(design);
        Braces(mesh, 0.018f);
        mesh.Fitting(design);
        Garment.Discs(mesh, 0.018f, 0.102f, y: 1.31f);
        mesh.Metal(design, shade: 1.2f);
        // Smaller than the disc before it, 0.086 against 0.102, and further out, so that the
        // fittings' metal shows as a rim of 0.016 round it.
        Garment.Discs(mesh, 0.026f, 0.086f, y: 1.31f);
        Bracers(mesh, design);
        mesh.Cloth(design);
        Garment.Sash(mesh, 0.02f);
        return 0.026f;
    }

    public static float Steppe(MeshBuilder mesh, Design design)
    {
        Under(mesh, design, 0.42f, baggy: true);
        mesh.Metal(design, Surface.Lamellae);
        Garment.Body(mesh, 0.024f, to: 1.49f);
        Garment.Flaps(mesh, 0.02f, 0.54f, 12, 160);
        Garment.ShoulderBoards(mesh, 0.085f, 1.2f);
        mesh.Paint(Surface.Hair, 0x6A543C);
        Garment.Collar(mesh, 0.04f, 0.012f);
        mesh.Trim(design);
        // Covers the lower edge of the lamellar flaps. The angles 12 to 160 must match theirs.
        Garment.Flaps(mesh, 0.025f, 0.535f, 12, 160, top: 0.57f);
        Clothes.Belt(mesh, design, 0.028f);
        return 0.026f;
    }

    public static float Song(MeshBuilder mesh, Design design)
    {
        Under(mesh, design, 0.4f, baggy: true);
        mesh.Metal(design, Surface.Scales);
        Garment.Body(mesh, 0.024f, to: 1.5f);
        Garment.Flaps(mesh, 0.02f, 0.52f, 8, 170);
        Garment.Sleeves(mesh, 0.022f, 1.22f, 0.02f);
        mesh.Fitting(design);
        Garment.Discs(mesh, 0.026f, 0.05f, 28, 1.33f);
        Garment.Discs(mesh, 0.026f, 0.05f, -28, 1.33f);
        Garment.Pauldrons(mesh, 1);
        mesh.Cloth(design);
        Garment.Collar(mesh, 0.05f);
        Garment.Body(mesh, 0.03f, 1.05f, 1.2f);
        // The cloth flaps begin at 36 degrees and end at 0.84, so the scale flaps beneath, from 8
        // degrees down to 0.52, stay in view in front and below.
        Garment.Flaps(mesh, 0.028f, 0.84f, 36, 180);
        Bracers(mesh, design);
        Clothes.Belt(mesh, design, 0.034f);
        return 0.032f;
    }

    public static float Haramaki(MeshBuilder mesh, Design design)
    {
        Legs.Hose(mesh, design, baggy: true, 0x3C3C48);
        mesh.Cloth(design);
        Garment.Body(mesh, 0.004f);
        Garment.Sleeves(mesh, 0.014f, 1.08f, 0.012f);
        mesh.Paint(Surface.Lamellae, 0x3A3634);
        Garment.Sleeves(mesh, 0.006f, 0.92f, from: 1.14f);
        mesh.Metal(design, Surface.Lamellae, 0.8f);
        Garment.Body(mesh, 0.026f, to: 1.42f);
        Braces(mesh, 0.02f);
        for (int flap = 0; flap < 3; flap++)
        {
            // Each flap takes 60 degrees less 3 at either end: 3 to 57, 63 to 117, 123 to 177.
            // Slits of 6 degrees remain between them.
            Garment.Flaps(mesh, 0.022f, 0.74f, flap * 60 + 3, flap * 60 + 57);
        }

        mesh.Paint(Surface.Cloth, 0xB8B09C);
        Garment.Sash(mesh, 0.024f);
        return 0.028f;
    }

    // The lacing, in the wearer's colour, covers most of the plates.
    public static float Yoroi(MeshBuilder mesh, Design design)
    {
        Legs.Hose(mesh, design, baggy: true, 0x4A3C34);
        mesh.Paint(Surface.Silk, 0x3A3440);
        Garment.Body(mesh, 0.004f);
        Garment.Sleeves(mesh, 0.01f, 0.92f);
        mesh.Cloth(design, Surface.Lamellae);
        Garment.Body(mesh, 0.032f, to: 1.44f);
        Garment.ShoulderBoards(mesh, 0.125f, 1.19f, top: 1.52f);
        // Three flaps with slits of 8 degrees between them. The material is set twice in each
        // round, because the trim of one flap would otherwise colour the next.
        foreach ((float from, float to) in (ReadOnlySpan<(float, float)>)[(0, 40), (48, 132), (140, 180)])
        {
            mesh.Cloth(design, Surface.Lamellae);
            Garment.Flaps(mesh, 0.03f, 0.66f, from, to);
            mesh.Trim(design, Surface.Lamellae);
            Garment.Flaps(mesh, 0.034f, 0.655f, from, to, top: 0.72f);
        }

        mesh.Paint(Surface.Coat, 0x2A2626);
        Garment.Body(mesh, 0.035f, 1.4f, 1.45f);
        Braces(mesh, 0.026f);
        Garment.Gloves(mesh);
        mesh.Fitting(design);
        Garment.Discs(mesh, 0.036f, 0.035f);
        Bracers(mesh, design);
        mesh.Paint(Surface.Rope, 0xB8B09C);
        Garment.Sash(mesh, 0.03f);
        return 0.034f;
    }

    /// <summary>What shows of the coat under the armour: its sleeves and its skirt.</summary>
    private static void Under(MeshBuilder mesh, Design design, float hem, Surface surface = Surface.Cloth, bool baggy = false)
    {
        // The hose comes first, as the coat hangs over it. The hem is the height of the coat's
        // lower edge, so 0.4 makes a longer coat than 0.66.
        Legs.Hose(mesh, design, baggy);
        Clothes.Coat(mesh, design, hem, surface, thick: 0.002f);
    }

    private static void Mail(MeshBuilder mesh, Design design, float hem, float sleeves)
    {
        mesh.Metal(design, Surface.Mail);
        Garment.Body(mesh, 0.015f);
        Garment.Neckband(mesh);
        Garment.Sleeves(mesh, 0.014f, sleeves, 0.008f);
        Garment.Flaps(mesh, 0.008f, hem, 0, 180);
        // Better grades get a border in the fittings' colour. With a hem of 0.7 it runs from 0.74
        // down to 0.698, just past the mail's edge and 0.003 outside it, so that the two surfaces
        // do not coincide.
        if (design.Grade > 0)
        {
            mesh.Paint(Surface.Mail, design.Fitting);
            Garment.Flaps(mesh, 0.011f, hem - 0.002f, 0, 180, top: hem + 0.04f);
            Garment.Sleeves(mesh, 0.021f, sleeves - 0.002f, 0.004f, from: sleeves + 0.035f);
        }
    }

    /// <summary>
    /// With hose the legs are clad in mail as plain tubes; without it they get the common cloth
    /// hose. Mail is the current material on return, and callers build on that.
    /// </summary>
    private static void MailLimbs(MeshBuilder mesh, Design design, bool hose = true)
    {
        if (!hose)
        {
            Legs.Hose(mesh, design);
        }

        mesh.Leather(design);
        Garment.Gloves(mesh);
        mesh.Metal(design, Surface.Mail);
        if (hose)
        {
            mesh.BothSides(() => Legs.Tube(mesh, 0.97f, 0.09f, 0));
        }

        // Only the top of the trunk is made, from 1.44 up. The armours that call this cover the
        // trunk to 1.5 or a little higher, so the lower part would never show.
        Garment.Body(mesh, 0.012f, from: 1.44f);
        Garment.Neckband(mesh);
        Garment.Sleeves(mesh, 0.012f, 0.91f);
    }

    private static void Breastplate(MeshBuilder mesh, Design design)
    {
        mesh.Metal(design);
        // The count marks where the new corners begin, and so must be taken before the shell is
        // built. Rework then shapes these and leaves earlier layers alone.
        int first = mesh.CornerCount;
        Garment.Body(mesh, 0.024f, 1.05f, 1.505f);
        mesh.Rework(first, corner =>
        {
            var p = corner.Position;
            // Presses a groove along the spine: 0.008 deep at the middle, 0.004 at 0.025 to either
            // side, nothing from 0.05 on. It fades out between heights 1.4 and 1.48. Keel is zero
            // behind, so ridge and groove never add up.
            float furrow = p.Z < 0 ? MathF.Max(0, 1 - MathF.Abs(p.X) / 0.05f) * (1 - Maths.Ease(1.4f, 1.48f, p.Y)) : 0;
            return corner with { Position = p + Vector3.UnitZ * (Keel(p) + furrow * 0.008f) };
        });
        for (int lame = 0; lame < 3; lame++)
        {
            // The lames hang to 0.97, 0.905 and 0.84, at offsets 0.028, 0.021 and 0.014. Each one
            // lies inside the one above, so the upper edge of the lower is hidden.
            float hem = 0.97f - lame * 0.065f, top = Garment.Waist - lame * 0.07f;
            first = mesh.CornerCount;
            Garment.Flaps(mesh, 0.028f - lame * 0.007f, hem, 0, 180, top, rows: 2);
            mesh.Lap(first, hem, top);
        }

        if (mesh.IsNear)
        {
            Plackart(mesh, design);
            // The rim of the lowest lame, whose hem is at 0.84. It takes the fittings' metal that
            // Plackart leaves set, so it has to follow that call.
            Garment.Flaps(mesh, 0.018f, 0.836f, 0, 180, top: 0.85f, rows: 1);
        }

        mesh.Fitting(design);
        Garment.Body(mesh, 0.028f, 1.492f, 1.508f);
        Garment.Belt(mesh, 0.03f, design.Fitting);
    }

    /// <summary>The plate that rises from the waist to a point on chest and back, with an edge of the fittings' metal.</summary>
    private static void Plackart(MeshBuilder mesh, Design design)
    {
        mesh.Skin = Human.Torso;
        mesh.Metal(design, shade: 0.82f);
        // Twenty columns put corners exactly on both points, at 0 and 10, and on the lowest places
        // at the sides, at 5 and 15. Another count could cut the points off.
        mesh.Sheet(20, 2, new Vector2(1, 0.2f), (u, v) => On(u, float.Lerp(1.07f, Edge(u), v)));
        mesh.Fitting(design);
        // The edging starts on the same curve as the plate's top, so no gap can open between them.
        mesh.Sheet(20, 1, new Vector2(1, 0.01f), (u, v) => On(u, Edge(u) + v * 0.012f));

        // Gives 1.28 at u of 0, 0.5 and 1, which are the points on chest and back, and 1.14 at the
        // sides, at 0.25 and 0.75. The power draws the slopes in: at 1/12 the height is only about
        // 1.19.
        static float Edge(float u) => 1.14f + 0.14f * MathF.Pow(1 - MathF.Abs(MathF.Sin(u * MathF.Tau)), 1.5f);

        static Vector3 On(float u, float y)
        {
            var p = Garment.OnTrunk(y, 360 - u * 360, 0.029f);
            // Adds the same ridge that the breastplate has, or the breastplate would come through
            // at the middle. The ridge is 0.02 at a height of 1.26, half that at 0.075 to either
            // side.
            return p + Vector3.UnitZ * Keel(p);
        }
    }

    /// <summary>How far a breastplate stands out to its ridge.</summary>
    private static float Keel(Vector3 p) =>
        p.Z > 0 ? 0.02f * MathF.Max(0, 1 - MathF.Abs(p.X) / 0.15f) * MathF.Exp(-MathF.Pow((p.Y - 1.26f) / 0.16f, 2)) : 0;

    private static void Strips(MeshBuilder mesh, float hem)
    {
        int count = mesh.IsNear ? 8 : 1;
        for (int strip = 0; strip < count; strip++)
        {
            // Seen near, each strip has 22.5 degrees less 2 at either end, so the first runs from
            // 2 to 20.5 and the second from 24.5 to 43. Otherwise a single flap goes from 2 to
            // 178.
            Garment.Flaps(mesh, 0.012f, hem, 180f * strip / count + 2, 180f * (strip + 1) / count - 2);
        }
    }

    private static void Braces(MeshBuilder mesh, float thick)
    {
        foreach (float angle in (ReadOnlySpan<float>)[38, -38, 142, -142])
        {
            // The upper end is turned 30 degrees towards the shoulder: 38 starts at 68, 142 at
            // 112, and the negative angles mirror them. The straps take the caller's material.
            Garment.Strip(mesh, thick, new(1.505f, angle + MathF.CopySign(30, angle) * (MathF.Abs(angle) < 90 ? 1 : -1)),
                new(1.38f, angle), 18);
        }
    }

    private static void Bracers(MeshBuilder mesh, Design design)
    {
        // Sets the material itself, so callers must set theirs again before any further shape that
        // relies on it.
        if (design.Grade > 0)
        {
            mesh.Metal(design);
        }
        else
        {
            mesh.Leather(design);
        }

        Garment.Sleeves(mesh, 0.013f, 0.915f, from: 1.09f);
    }

    /// <summary>Cloth with the wearer's charge on a square of the chest, and mirrored on the back.</summary>
    private static void Blazoned(MeshBuilder mesh, Design design, Action build)
    {
        mesh.Cloth(design, Surface.Badge);
        // The count, the build and the rework must keep this order, for the charge is laid on just
        // the corners that build adds.
        int first = mesh.CornerCount;
        build();
        // The square is 0.28 wide and centred at height 1.28, so it spans 1.14 to 1.42. A corner
        // at X 0.07 and height 1.35 gets (0.25, 0.75). Only X and Y count, which is why the back
        // shows the charge reversed.
        mesh.Rework(first, corner => corner with
        {
            Pattern = new Vector2(0.5f) + new Vector2(-corner.Position.X, corner.Position.Y - 1.28f) / 0.28f,
        });
    }
}
