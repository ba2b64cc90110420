/*
 * Builds the clothed body as shells of cloth, leather and metal, each lying a little further out
 * than the one it covers. Build looks up the design's kind, runs it, and uses the thickness it
 * returns to place the baldric, sash, mantle and scarf above it. The kinds share helpers such as
 * Coat, Belt, Lapels and Woman, which lay down the cuts in Garment. The mesh holds the current
 * paint, so a paint call must come before the pieces it colours and lasts until the next one.
 * Cloak is not reached from Build and has to be called for itself.
 */
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.People;

/// <summary>Whole bodies in their clothes and armour, from neck to ankle. Head, hands and feet are models of their own.</summary>
internal static class Clothes
{
    /// <summary>
    /// Build and Wraps ask for each of these words through design.Has, so a new word shows nothing
    /// until it has a branch there.
    /// </summary>
    public static readonly string[] Words = ["cloak", "mantle", "fur", "sash", "scarf", "pauldrons", "baldric"];

    /// <summary>Each kind builds itself and answers how thick it lies on the trunk, for what is worn over it.</summary>
    public static readonly Dictionary<string, Func<MeshBuilder, Design, float>> Kinds = new()
    {
        ["rags"] = Rags, ["shirt"] = Shirt, ["tunic"] = Tunic, ["jerkin"] = Jerkin, ["gambeson"] = Gambeson, ["furs"] = Furs,
        ["kaftan"] = Kaftan, ["robe"] = Robe, ["dhoti"] = Dhoti, ["jama"] = Jama, ["deel"] = Deel, ["hanfu"] = Hanfu,
        ["kimono"] = Kimono, ["attush"] = Attush, ["dress"] = Dress, ["gown"] = Gown, ["apron"] = Apron, ["merchant"] = Merchant,
        ["noble"] = Noble, ["monk"] = Monk, ["abaya"] = Abaya, ["wrap-gown"] = WrapGown,
        ["leather"] = Armours.Leather, ["studded"] = Armours.Studded, ["byrnie"] = Armours.Byrnie, ["hauberk"] = Armours.Hauberk,
        ["surcoat"] = Armours.Surcoat, ["tabard"] = Armours.Tabard, ["brigandine"] = Armours.Brigandine,
        ["coat-of-plates"] = Armours.CoatOfPlates, ["cuirass"] = Armours.Cuirass, ["plate"] = Armours.Plate, ["scale"] = Armours.Scale,
        ["lamellar"] = Armours.Lamellar, ["klivanion"] = Armours.Klivanion, ["mail-kaftan"] = Armours.MailKaftan,
        ["mirror"] = Armours.Mirror, ["steppe-lamellar"] = Armours.Steppe, ["song-armour"] = Armours.Song,
        ["haramaki"] = Armours.Haramaki, ["yoroi"] = Armours.Yoroi,
    };

    /// <summary>
    /// The kinds read this only when they run. Filling Kinds merely stores the methods, so this
    /// field may stand below the table although static fields are set in written order.
    /// </summary>
    private static readonly Colour Linen = 0xB0A284;

    public static void Build(MeshBuilder mesh, Design design)
    {
        mesh.Crease = 60;
        // A kind that is missing from the table throws here. The kind must run first, because the
        // extras below are measured from the thickness it returns.
        float thick = Kinds[design.Kind](mesh, design);
        if (design.Has("baldric"))
        {
            mesh.Leather(design, 0.8f);
            // Each pair is a height and an angle in degrees from the front toward +x, the right
            // side. The strap thus runs from the right shoulder across the chest to the left hip.
            Garment.Strip(mesh, thick + 0.004f, new(1.49f, 52), new(1.07f, -62), 20);
            // The same strap behind. It ends at 242 and not at -118, the same place on the circle,
            // because Strip blends angles as plain numbers: 128 to 242 passes 180, the back, while
            // 128 to -118 would cross the chest.
            Garment.Strip(mesh, thick + 0.004f, new(1.49f, 128), new(1.07f, 242), 20);
        }

        if (design.Has("sash"))
        {
            mesh.Trim(design);
            // Sash adds 12 mm of its own and so lies 20 mm out. The baldric lies 11 mm out, and
            // its lower end at 1.07 disappears under the cloth.
            Garment.Sash(mesh, thick + 0.008f);
        }

        if (design.Has("pauldrons"))
        {
            mesh.Metal(design);
            Garment.Pauldrons(mesh, 2 + design.Variant % 2);
        }

        Wraps(mesh, design, thick);
    }

    /// <summary>A coat with sleeves and a skirt, bordered at hem and cuffs unless it is poor.</summary>
    public static void Coat(MeshBuilder mesh, Design design, float hem, Surface surface = Surface.Cloth, float thick = 0.002f,
        float cuffs = 0)
    {
        // A longer coat gets a wider hem: one ending at 0.68 flares by 0.05 + 0.37 * 0.07, about
        // 0.076, and one ending at 0.26 by about 0.105.
        float flare = 0.05f + (Garment.Waist - hem) * 0.07f;
        int folds = surface == Surface.Quilt ? 5 : 7 + design.Variant % 3;
        float depth = surface == Surface.Quilt ? 0.025f : 0.06f;
        mesh.Cloth(design, surface);
        Garment.Body(mesh, thick);
        Garment.Sleeves(mesh, thick, 0.92f, cuffs);
        Garment.Skirt(mesh, thick, hem, flare, folds, depth);
        if (surface == Surface.Quilt)
        {
            Garment.Neckband(mesh);
        }

        if (design.Grade >= 0 && !mesh.IsFar())
        {
            mesh.Trim(design);
            // The border is a second skirt 4 mm further out that starts just above the hem. It
            // must get the same hem, flare, folds and depth as the first, or its waves would cut
            // through the cloth. Grade 2 makes it 0.065 high.
            Garment.Skirt(mesh, thick + 0.004f, hem, flare, folds, depth, from: hem + 0.035f + 0.015f * design.Grade);
            // Half the flare goes into the thickness and half into the cuff, so the band widens
            // with the sleeve and ends 4 mm outside it. It reaches 2 mm below the cuff at 0.92 to
            // cover the edge.
            Garment.Sleeves(mesh, thick + 0.004f + cuffs * 0.5f, 0.918f, cuffs * 0.5f, from: 0.96f);
            Garment.Body(mesh, thick + 0.004f, from: 1.506f);
        }
    }

    /// <summary>
    /// The thickness is that of the layer beneath. Garment.Belt chooses its own paints, so the
    /// leather for the pouch has to be set after it.
    /// </summary>
    public static void Belt(MeshBuilder mesh, Design design, float thick)
    {
        Garment.Belt(mesh, thick + 0.004f, design.Fitting);
        mesh.Leather(design);
        Garment.Pouch(mesh, thick);
    }

    /// <summary>A front that closes across the chest, under the right arm.</summary>
    public static void Lapels(MeshBuilder mesh, Design design, float thick, float width = 16)
    {
        mesh.Trim(design);
        // The right edge comes down to the middle of the chest first. The left one lies 3 mm above
        // it, and the third strip carries that upper edge on to the right side at the same
        // thickness, so the two read as one border.
        Garment.Strip(mesh, thick, new(1.52f, 48), new(1.36f, 2), width);
        Garment.Strip(mesh, thick + 0.003f, new(1.52f, -48), new(1.36f, 2), width);
        Garment.Strip(mesh, thick + 0.003f, new(1.36f, 2), new(1.1f, 55), width);
    }

    /// <summary>
    /// Hangs the cloth itself; for the word "cloak" Wraps adds only the roll at the neck. Crease is
    /// set again here because this method does not pass through Build.
    /// </summary>
    public static void Cloak(MeshBuilder mesh, Design design, bool seated)
    {
        mesh.Crease = 60;
        PaintWrap(mesh, design);
        // The chosen length counts only for a standing figure, since Garment.Cloak puts a fixed
        // hem in its place when seated.
        Garment.Cloak(mesh, design.Vary(0.49f, 0.74f, 5), design.Grade > 0 ? 0xBC9844 : Linen, seated);
    }

    /// <summary>
    /// Cloak and Wraps both paint through here, so the hanging cloth and its roll match. Without a
    /// second colour a darkened Brushes.Dyed stands in, and only then is the last argument true.
    /// </summary>
    private static void PaintWrap(MeshBuilder mesh, Design design) =>
        mesh.Paint(Surface.Cloth, design.Second ?? Brushes.Dyed.Shade(0.8f), design.Second is null);

    /// <summary>
    /// The branches don't exclude one another. Cloak, mantle and scarf share the paint set at the
    /// top, so the fur, which brings its own, has to come last.
    /// </summary>
    private static void Wraps(MeshBuilder mesh, Design design, float thick)
    {
        PaintWrap(mesh, design);
        if (design.Has("cloak"))
        {
            Garment.Collar(mesh, 0.035f);
        }

        if (design.Has("mantle"))
        {
            Garment.Mantle(mesh, thick + 0.008f, 1.35f);
        }

        if (design.Has("scarf"))
        {
            // The scarf grows with the clothing beneath it: over a coat of 0.014 its width is
            // 0.034.
            Garment.Collar(mesh, 0.02f + thick);
        }

        if (design.Has("fur"))
        {
            mesh.Paint(Surface.Hair, design.Pick<Colour>(0x7A6248, 0x8C8478, 0x4E3C2C, 0xC0B49C));
            Garment.Collar(mesh, 0.11f, tufts: 0.025f);
        }
    }

    /// <summary>
    /// Two layers show on the arms: a pale sleeve from 1.32 to the wrist, and over it a torn one
    /// that ends at 1.22, above the elbow.
    /// </summary>
    private static float Rags(MeshBuilder mesh, Design design)
    {
        Legs.Hose(mesh, design);
        mesh.Paint(Surface.Cloth, 0x8E8068);
        Garment.Sleeves(mesh, -0.002f, 0.92f, from: 1.32f);
        mesh.Cloth(design, shade: 0.8f);
        Garment.Body(mesh, 0.002f);
        Garment.Sleeves(mesh, 0.005f, 1.22f, 0.012f);
        // Marks where the skirt begins, so that the ragged hem below moves the skirt and its
        // lining but not the sleeves and body already built.
        int first = mesh.CornerCount;
        Garment.Skirt(mesh, 0.002f, design.Vary(0.68f, 0.76f), 0.06f, 9, 0.06f);
        // Only corners below 0.8 move, up or down by as much as 4 cm depending on their direction
        // from the middle. The hem lies between 0.68 and 0.76, so it is always among them.
        mesh.Rework(first, corner => corner with
        {
            Position = corner.Position
                + Vector3.UnitY * (corner.Position.Y < 0.8f ? 0.04f * MathF.Sin(corner.Position.Heading * 0.23f) : 0),
        });
        mesh.Paint(Surface.Cloth, 0x74644C);
        Garment.Strip(mesh, 0.002f, new(1.34f, 30), new(1.24f, 34), 28);
        mesh.Paint(Surface.Rope, 0xB09C70);
        // A narrow piece of trunk, 25 mm high, serves as the rope around the waist in place of a
        // belt.
        Garment.Body(mesh, 0.012f, 1.04f, 1.065f);
        return 0.004f;
    }

    /// <summary>
    /// Apron builds on this method too, so a change here also alters what is seen around the apron.
    /// </summary>
    private static float Shirt(MeshBuilder mesh, Design design)
    {
        Legs.Hose(mesh, design);
        Coat(mesh, design, design.Vary(0.78f, 0.84f), cuffs: 0.008f);
        mesh.Paint(Surface.Cloth, 0x4A3A2C);
        Garment.Strip(mesh, 0.003f, new(1.51f, 0), new(1.36f, 0), 5);
        Belt(mesh, design, 0.002f);
        return 0.004f;
    }

    private static float Tunic(MeshBuilder mesh, Design design)
    {
        Legs.Hose(mesh, design);
        Coat(mesh, design, design.Vary(0.56f, 0.7f));
        mesh.Trim(design);
        Garment.Strip(mesh, 0.003f, new(1.51f, 0), new(1.34f, 0), 14);
        Belt(mesh, design, 0.002f);
        return 0.004f;
    }

    /// <summary>
    /// Leather over a full coat, whose sleeves and lower skirt stay in sight.
    /// </summary>
    private static float Jerkin(MeshBuilder mesh, Design design)
    {
        Legs.Hose(mesh, design);
        Coat(mesh, design, 0.68f);
        mesh.Leather(design, 1.15f);
        Garment.Body(mesh, 0.012f, to: 1.5f);
        // Flaps are made on both sides, so 6 to 176 degrees goes nearly all the way round and
        // leaves a slit of 12 degrees in front and 8 behind.
        Garment.Flaps(mesh, 0.004f, 0.84f, 6, 176);
        mesh.Paint(Surface.Rope, Linen);
        Garment.Strip(mesh, 0.012f, new(1.48f, 0), new(1.08f, 0), 8);
        Belt(mesh, design, 0.012f);
        return 0.014f;
    }

    private static float Gambeson(MeshBuilder mesh, Design design)
    {
        Legs.Hose(mesh, design);
        Coat(mesh, design, design.Vary(0.6f, 0.72f), Surface.Quilt, 0.012f);
        mesh.Leather(design);
        // One column between 0 and 0 puts the six studs in a single line down the front. They and
        // the gloves take the leather set just before.
        Garment.Studs(mesh, 0.014f, 6, 0, 0, 1);
        Garment.Gloves(mesh);
        Belt(mesh, design, 0.014f);
        return 0.014f;
    }

    private static float Furs(MeshBuilder mesh, Design design)
    {
        Legs.Hose(mesh, design, baggy: true);
        Coat(mesh, design, 0.64f);
        mesh.Paint(Surface.Hair, design.Pick<Colour>(0x80664A, 0x8C8478, 0x5A4634));
        // One count taken before body, skirt and mantle lets a single Tuft roughen all three. The
        // coat comes earlier and the belt later, so both stay smooth.
        int first = mesh.CornerCount;
        Garment.Body(mesh, 0.014f, from: 1.08f);
        Garment.Skirt(mesh, 0.016f, 0.8f, 0.07f, 11, 0.05f);
        Garment.Mantle(mesh, 0.02f, 1.38f);
        mesh.Tuft(first, 0.02f);
        Belt(mesh, design, 0.024f);
        return 0.026f;
    }

    private static float Kaftan(MeshBuilder mesh, Design design)
    {
        Legs.Hose(mesh, design, baggy: true);
        Coat(mesh, design, design.Vary(0.42f, 0.56f));
        mesh.Trim(design);
        Garment.Strip(mesh, 0.003f, new(1.52f, 0), new(1.06f, 0), 12);
        // Starting at 1.34 and ending at 1.29, this is no sleeve but a band around each upper arm.
        // It must clear the coat's 0.002.
        Garment.Sleeves(mesh, 0.006f, 1.29f, from: 1.34f);
        Garment.Sash(mesh, 0.004f);
        mesh.Fitting(design);
        Garment.Studs(mesh, 0.008f, 6, 0, 0, 1);
        return 0.006f;
    }

    private static float Robe(MeshBuilder mesh, Design design)
    {
        Legs.Hose(mesh, design, baggy: true);
        Coat(mesh, design, design.Vary(0.26f, 0.38f), cuffs: 0.035f);
        mesh.Trim(design);
        // Two borders run down either side of the middle, 34 degrees out at the neck and 22 at the
        // waist, so the robe looks open in front.
        Garment.Strip(mesh, 0.003f, new(1.5f, 34), new(1.06f, 22), 11);
        Garment.Strip(mesh, 0.003f, new(1.5f, -34), new(1.06f, -22), 11);
        Garment.Sash(mesh, 0.004f);
        return 0.006f;
    }

    private static float Dhoti(MeshBuilder mesh, Design design)
    {
        Legs.Hose(mesh, design, baggy: true, 0xC0B8A4);
        mesh.Paint(Surface.Cloth, 0xBCB29C);
        Garment.Body(mesh, 0);
        Garment.Sleeves(mesh, -0.002f, 0.92f);
        mesh.Cloth(design);
        Garment.Skirt(mesh, 0.004f, 0.78f, 0.07f, 12, 0.07f);
        Garment.Strip(mesh, 0.004f, new(1.5f, -60), new(1.07f, 55), 52);
        // The cloth goes on round the back. From -120 to -235 the angle passes -180; written as
        // 125, the same place, it would swing across the chest.
        Garment.Strip(mesh, 0.004f, new(1.5f, -120), new(1.07f, -235), 52);
        Garment.Sash(mesh, 0.004f);
        mesh.Fitting(design);
        Garment.Sleeves(mesh, 0.004f, 1.3f, from: 1.33f);
        return 0.008f;
    }

    /// <summary>
    /// Builds its own shells instead of using Coat: at a hem of 0.46 Coat would flare by about
    /// 0.091 with at most nine folds, and this skirt has 0.13 and fourteen.
    /// </summary>
    private static float Jama(MeshBuilder mesh, Design design)
    {
        Legs.Hose(mesh, design, colour: 0xBCB29C);
        mesh.Cloth(design);
        Garment.Body(mesh, 0.002f);
        Garment.Sleeves(mesh, 0, 0.92f);
        Garment.Skirt(mesh, 0.002f, 0.46f, 0.13f, 14, 0.07f);
        Lapels(mesh, design, 0.002f, 9);
        // Lapels leaves the trim paint set, and this hem border and the sash below both use it.
        // The shape values must stay equal to those of the skirt above.
        Garment.Skirt(mesh, 0.006f, 0.46f, 0.13f, 14, 0.07f, from: 0.5f);
        Garment.Sash(mesh, 0.004f);
        return 0.006f;
    }

    private static float Deel(MeshBuilder mesh, Design design)
    {
        Legs.Hose(mesh, design, baggy: true);
        Coat(mesh, design, design.Vary(0.42f, 0.52f), thick: 0.01f, cuffs: 0.012f);
        mesh.Trim(design);
        // The flap crosses from just left of the neck to the right side, and the next strip
        // follows its edge down to the belt.
        Garment.Strip(mesh, 0.01f, new(1.51f, -10), new(1.38f, 50), 26);
        Garment.Strip(mesh, 0.01f, new(1.39f, 52), new(1.1f, 66), 12);
        Garment.Sash(mesh, 0.012f);
        return 0.014f;
    }

    private static float Hanfu(MeshBuilder mesh, Design design)
    {
        Legs.Hose(mesh, design, baggy: true, Linen);
        Coat(mesh, design, design.Vary(0.4f, 0.6f), cuffs: 0.04f);
        Lapels(mesh, design, 0.002f);
        mesh.Paint(Surface.Cloth, 0x2E2A2C);
        // Lapels has changed the paint to trim, so the dark cloth of the sash must be set after
        // it.
        Garment.Sash(mesh, 0.004f);
        return 0.006f;
    }

    private static float Kimono(MeshBuilder mesh, Design design)
    {
        Legs.Hose(mesh, design, baggy: true, design.Pick<Colour>(0x34384A, 0x4A4038, 0x5C5C58));
        mesh.Cloth(design);
        Garment.Body(mesh, 0.004f);
        Garment.Sleeves(mesh, 0.018f, 0.98f, 0.035f);
        // An under-sleeve from 1.1 to the wrist at 0.92. The wide outer one stops at 0.98, and
        // without this the arm would be bare below it.
        Garment.Sleeves(mesh, -0.002f, 0.92f, from: 1.1f);
        Garment.Skirt(mesh, 0.004f, 0.8f, 0.07f, 6, 0.03f);
        Lapels(mesh, design, 0.004f);
        Garment.Sash(mesh, 0.004f);
        return 0.008f;
    }

    // Bark cloth with broad dark bands on which the clan's pattern is stitched.
    private static float Attush(MeshBuilder mesh, Design design)
    {
        Legs.Hose(mesh, design);
        mesh.Paint(Surface.Cloth, design.Main ?? 0x9C8058);
        Garment.Body(mesh, 0.004f);
        Garment.Sleeves(mesh, 0.008f, 0.92f, 0.02f);
        Garment.Skirt(mesh, 0.004f, 0.46f, 0.09f, 6, 0.04f);
        mesh.Paint(Surface.Lamellae, design.Second ?? Colour.White, design.Second is null);
        Garment.Skirt(mesh, 0.009f, 0.46f, 0.09f, 6, 0.04f, from: 0.6f);
        // The band must clear the flared sleeve at both ends. At the cuff the sleeve stands out
        // 0.008 + 0.02 = 0.028 and the band 0.018 + 0.016 = 0.034.
        Garment.Sleeves(mesh, 0.018f, 0.918f, 0.016f, from: 1.03f);
        Garment.Body(mesh, 0.008f, from: 1.42f);
        Lapels(mesh, design, 0.008f, 20);
        Belt(mesh, design, 0.006f);
        return 0.01f;
    }

    private static float Dress(MeshBuilder mesh, Design design)
    {
        Woman(mesh, design, 0.004f);
        mesh.Paint(Surface.Cloth, Linen);
        // From 0 to 42 degrees on both sides makes an apron 84 degrees wide. The large thickness
        // keeps it clear of the folds of the skirt.
        Garment.Flaps(mesh, 0.035f, 0.42f, 0, 42);
        mesh.Leather(design);
        Garment.Body(mesh, 0.007f, 1.04f, 1.24f);
        return 0.006f;
    }

    private static float Gown(MeshBuilder mesh, Design design)
    {
        Woman(mesh, design, 0.05f);
        mesh.Trim(design);
        Garment.Strip(mesh, 0.012f, new(1.5f, 0), new(1.06f, 0), 22);
        mesh.Fitting(design);
        Garment.Body(mesh, 0.008f, 1.04f, 1.07f);
        return 0.006f;
    }

    /// <summary>A wide-sleeved gown of the south, embroidered on the breast and the arms.</summary>
    private static float Abaya(MeshBuilder mesh, Design design)
    {
        Woman(mesh, design, 0.045f);
        mesh.Trim(design);
        Garment.Strip(mesh, 0.012f, new(1.5f, 0), new(1.06f, 0), 26);
        Garment.Sleeves(mesh, 0.006f, 1.2f, from: 1.24f);
        Garment.Sash(mesh, 0.002f);
        return 0.006f;
    }

    /// <summary>The long gown of the far east, crossed over the breast and held by a broad girdle.</summary>
    private static float WrapGown(MeshBuilder mesh, Design design)
    {
        Woman(mesh, design, 0.06f);
        Lapels(mesh, design, 0.014f);
        Garment.Body(mesh, 0.012f, 1.04f, 1.2f);
        return 0.006f;
    }

    /// <summary>
    /// The common base of Dress, Gown, Abaya and WrapGown: a coat to the ankles, 4 mm closer than
    /// the plain trunk, then shaped at the breast. Whatever those methods add afterwards is not
    /// pushed out with it.
    /// </summary>
    private static void Woman(MeshBuilder mesh, Design design, float cuffs)
    {
        Legs.Hose(mesh, design);
        int first = mesh.CornerCount;
        Coat(mesh, design, 0.1f, thick: -0.004f, cuffs: cuffs);
        mesh.Rework(first, corner =>
        {
            var p = corner.Position;
            // A bell curve around 1.32: 25 mm there, about 9 mm at 1.26 or 1.38, and under 1 mm at
            // 1.2. The limits on X and Z keep the sleeves and the back out of it.
            float bust = p.Z > 0.04f && MathF.Abs(p.X) < 0.14f ? 0.025f * MathF.Exp(-MathF.Pow((p.Y - 1.32f) / 0.06f, 2)) : 0;
            return corner with { Position = p + Vector3.UnitZ * bust };
        });
    }

    private static float Apron(MeshBuilder mesh, Design design)
    {
        // The thickness the shirt returns is dropped, since the apron's own 0.012 is what later
        // layers must clear.
        Shirt(mesh, design);
        mesh.Paint(Surface.Leather, design.Pick<Colour>(0x7A5638, 0xC8BCA0));
        Garment.Strip(mesh, 0.008f, new(1.42f, 0), new(1.04f, 0), 80);
        Garment.Flaps(mesh, 0.02f, 0.56f, 0, 52);
        return 0.012f;
    }

    private static float Merchant(MeshBuilder mesh, Design design)
    {
        Legs.Hose(mesh, design);
        // The coat is already 0.016 thick, so the fur edge and the belt below start from there and
        // not from the usual 0.002.
        Coat(mesh, design, 0.4f, thick: 0.016f, cuffs: 0.02f);
        mesh.Paint(Surface.Hair, 0x6A5038);
        Garment.Strip(mesh, 0.018f, new(1.5f, 0), new(1.06f, 0), 26);
        Garment.Collar(mesh, 0.06f, 0.012f);
        Belt(mesh, design, 0.02f);
        return 0.02f;
    }

    private static float Noble(MeshBuilder mesh, Design design)
    {
        Legs.Hose(mesh, design, colour: design.Second ?? 0x38303C);
        Coat(mesh, design, 0.5f, Surface.Silk, 0.006f, 0.012f);
        mesh.Trim(design, Surface.Silk);
        Garment.Sleeves(mesh, 0.018f, 1.28f, 0.01f);
        mesh.Paint(Surface.Steel, 0xE0B850);
        // Two strips meet at the middle of the chest to form a chain, and the disc hangs 2 cm
        // below that point. Discs puts a second one on the back.
        Garment.Strip(mesh, 0.008f, new(1.49f, 55), new(1.33f, 0), 9);
        Garment.Strip(mesh, 0.008f, new(1.49f, -55), new(1.33f, 0), 9);
        Garment.Discs(mesh, 0.014f, 0.03f, y: 1.31f);
        Belt(mesh, design, 0.008f);
        return 0.01f;
    }

    private static float Monk(MeshBuilder mesh, Design design)
    {
        Legs.Hose(mesh, design);
        mesh.Paint(Surface.Cloth, design.Main ?? 0x5E4632);
        Garment.Body(mesh, 0.008f);
        Garment.Sleeves(mesh, 0.012f, 0.92f, 0.03f);
        Garment.Skirt(mesh, 0.008f, 0.14f, 0.11f, 8, 0.07f);
        // Hood and habit are one colour because no paint call comes between them; the rope is
        // painted only afterwards.
        Garment.Mantle(mesh, 0.016f, 1.33f);
        mesh.Paint(Surface.Rope, Linen);
        Garment.Body(mesh, 0.02f, 1.04f, 1.065f);
        return 0.012f;
    }
}
