/*
 * Builds headgear on a mesh from a design: the kind chooses a builder, and the design's words add
 * mail, curtains and ornaments. Build runs the builder, which returns the height of its top, then
 * hangs a coif or aventail, then lets Adorn fix plumes and the like at that height. Most metal
 * helmets start with Bowl and add ribs, guards and curtains to it. Paint, Skin, Crease and Wind
 * are state on the mesh that lasts from one step to the next, so the order of calls matters:
 * whatever changes the binding to the body must be followed by OnHead before rigid parts are
 * added.
 */
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.People;

/// <summary>What people wear on their heads.</summary>
internal static partial class Helmets
{
    /// <summary>Middle of the skull, seen from above.</summary>
    private const float Z = -0.008f;

    /// <summary>Where a helmet's rim lies, and half its width there; it is deeper than wide by <see cref="Longer"/>.</summary>
    private const float Brow = 1.722f, Rim = 0.106f, Longer = 1.15f;

    /// <summary>
    /// Extras that a design may carry besides its kind. Build handles coif, veil and aventail, and
    /// Adorn the other seven; a new word needs a branch in one of them.
    /// </summary>
    public static readonly string[] Words = ["aventail", "plume", "crest", "horns", "fur", "wrap", "tassel", "coif", "veil", "mask"];

    /// <summary>They show some hair, and those of <see cref="Open"/> all of it.</summary>
    public static readonly string[] Hats =
        ["cap", "straw-hat", "felt-hat", "fur-cap", "bandana", "turban", "steppe-hat", "douli", "futou", "eboshi", "jingasa"];

    public static readonly string[] Open = ["headband", "crown"];

    /// <summary>Each kind builds itself and answers how high its top is, for what is stuck on there.</summary>
    public static readonly Dictionary<string, Func<MeshBuilder, Design, float>> Kinds = new()
    {
        ["hood"] = Hood, ["cap"] = Cap, ["straw-hat"] = StrawHat, ["felt-hat"] = FeltHat, ["fur-cap"] = FurCap, ["headband"] = Headband,
        ["bandana"] = Bandana, ["crown"] = Crown, ["arming-cap"] = ArmingCap, ["turban"] = Turban, ["keffiyeh"] = Keffiyeh,
        ["steppe-hat"] = SteppeHat, ["douli"] = Douli, ["futou"] = Futou, ["eboshi"] = Eboshi, ["wimple"] = Wimple,
        ["shawl"] = Shawl,
        ["skullcap"] = Skullcap, ["spangen"] = Spangen, ["nasal"] = Nasal, ["kettle"] = Kettle, ["phrygian"] = Phrygian, ["ridge"] = Ridge,
        ["spired"] = Spired, ["turban-helm"] = TurbanHelm, ["steppe-helm"] = SteppeHelm, ["song-helm"] = SongHelm, ["jingasa"] = Jingasa,
        ["kabuto"] = Kabuto, ["coif"] = BareCoif, ["bascinet"] = Bascinet, ["spectacle"] = Spectacle, ["great"] = Great,
        ["sugarloaf"] = Sugarloaf, ["hounskull"] = Hounskull,
    };

    private static readonly Colour Slit = 0x14110F;

    /// <summary>
    /// The design's kind must be a key of Kinds, or the lookup throws. A coif or veil takes the
    /// place of an aventail when a design has both.
    /// </summary>
    public static void Build(MeshBuilder mesh, Design design)
    {
        OnHead(mesh);
        float top = Kinds[design.Kind](mesh, design);
        if (design.Has("coif") || design.Has("veil"))
        {
            // The chin height is the lower end of the face opening, which ends at 1.735 above. A
            // veil's 1.665 leaves the eyes, at 1.685, free but covers the tip of the nose and the
            // mouth.
            Coif(mesh, design, chin: design.Has("veil") ? 1.665f : 1.585f);
        }
        else if (design.Has("aventail"))
        {
            mesh.Metal(design, Surface.Mail);
            Curtain(mesh, 1.52f, 0.035f, gap: 52);
        }

        // Coif and Curtain leave bindings that follow the body, while ornaments have to move with
        // the head alone.
        OnHead(mesh);
        Adorn(mesh, design, top);
    }

    private static void Adorn(MeshBuilder mesh, Design design, float top)
    {
        if (design.Has("mask"))
        {
            mesh.Metal(design);
            // Only the face below the eyes gets a positive thickness; the rest is negative, so
            // Shell cuts it away.
            Head.Plain.Shell(mesh, p => p is { Z: > 0.02f, Y: > 1.555f and < 1.672f } ? 0.011f : -0.006f);
        }

        if (design.Has("fur"))
        {
            FurBrim(mesh, design);
        }

        if (design.Has("wrap"))
        {
            mesh.Cloth(design);
            Coils(mesh, 2, 0.012f);
        }

        if (design.Has("horns"))
        {
            mesh.Paint(Surface.Leather, 0xD8CCAC);
            // The horns' roots at 0.085 are buried: at that height DomeRing makes any dome at
            // least 0.092 wide to each side.
            mesh.BothSides(() => mesh.Cord(
                7, 0.026f, 0.003f, new(-0.085f, 1.77f, 0), new(-0.14f, 1.8f, 0.005f), new(-0.172f, 1.86f, 0.02f),
                new(-0.16f, 1.94f, 0.045f)));
        }

        // One brush for plume, crest and tassel. It has to be set after the wrap and horns, which
        // paint with their own.
        mesh.Cloth(design, Surface.Hair, 1.1f);
        if (design.Has("plume"))
        {
            Plume(mesh, top);
        }

        if (design.Has("crest"))
        {
            // Turned a quarter so that the flat plate stands along the head from front to back,
            // and sunk 0.03 below the top so that no gap shows. The placement ends with this
            // block, before the tassel is made.
            using var _ = mesh.At(new Vector3(0, top - 0.03f, Z), yaw: 90);
            mesh.Plate([new(0.13f, -0.07f), new(0.19f, 0), new(0.13f, 0.09f), new(0, 0.13f), new(-0.11f, 0.1f), new(-0.09f, -0.02f)],
                0.03f, 0.3f);
        }

        if (design.Has("tassel"))
        {
            Tassel(mesh, top);
        }
    }

    private static float Skullcap(MeshBuilder mesh, Design design)
    {
        float top = Bowl(mesh, design, design.Vary(1.825f, 1.845f), 0);
        // Ribs needs the same top and point as Bowl, or they leave the metal's surface. Two ribs
        // stand at 0 and 180 degrees and make one ridge from brow to nape.
        Ribs(mesh, design, top, 0, 2);
        return top;
    }

    private static float Spangen(MeshBuilder mesh, Design design)
    {
        float top = Bowl(mesh, design, design.Vary(1.85f, 1.88f), 0.45f);
        Ribs(mesh, design, top, 0.45f, design.Pick(4, 6));
        Cheeks(mesh, design);
        return top;
    }

    private static float Nasal(MeshBuilder mesh, Design design)
    {
        float top = Bowl(mesh, design, design.Vary(1.86f, 1.9f), 0.65f);
        NoseGuard(mesh);
        return top;
    }

    private static float Kettle(MeshBuilder mesh, Design design)
    {
        float point = design.Pick(0, 0.5f, 0.2f);
        // A more pointed bowl is also taller: 1.85 for a point of 0, 1.87 for 0.5.
        float top = Bowl(mesh, design, 1.85f + point * 0.04f, point);
        Ribs(mesh, design, top, point, design.Pick(2, 4));
        // Ribs leaves the fittings' brush set, so the metal is taken up again for the brim.
        mesh.Metal(design);
        Brim(mesh, design.Vary(0.16f, 0.19f), design.Vary(0.02f, 0.04f, 1));
        return top;
    }

    private static float Phrygian(MeshBuilder mesh, Design design)
    {
        int first = mesh.CornerCount;
        float top = Bowl(mesh, design, 1.9f, 0.4f);
        // Bends the crown forwards: nothing moves below 1.79, so the rim stays on the brow, and
        // the shift grows towards the tip. It touches every corner made since first, so parts that
        // should stay put are added afterwards.
        mesh.Rework(first, corner =>
            corner with { Position = corner.Position + Vector3.UnitZ * 0.06f * Maths.Ease(1.79f, 1.93f, corner.Position.Y) });
        NoseGuard(mesh);
        // The tip has moved forwards while ornaments still stand over the middle of the skull, so
        // they are set a little lower.
        return top - 0.02f;
    }

    private static float Ridge(MeshBuilder mesh, Design design)
    {
        float top = Bowl(mesh, design, 1.85f, 0.15f);
        // The ribs follow a slightly taller dome than the bowl's, so the ridge rises further from
        // the metal towards the top.
        Ribs(mesh, design, top + 0.008f, 0.15f, 2);
        Cheeks(mesh, design);
        mesh.Paint(Surface.Quilt, design.Leather);
        Curtain(mesh, 1.56f, 0.03f, gap: 95);
        return top;
    }

    private static float Spired(MeshBuilder mesh, Design design)
    {
        float top = Bowl(mesh, design, design.Vary(1.93f, 1.98f), 1.25f);
        NoseGuard(mesh);
        mesh.Bar(5, new(0, top - 0.03f, Z), new(0, top + 0.05f, Z), 0.007f, 0.003f);
        // Answers a height partway up the spike, so that ornaments sit around it and not on its
        // point.
        return top + 0.03f;
    }

    private static float TurbanHelm(MeshBuilder mesh, Design design)
    {
        float top = Bowl(mesh, design, 1.92f, 0.9f);
        NoseGuard(mesh);
        mesh.Bar(5, new(0, top - 0.02f, Z), new(0, top + 0.05f, Z), 0.008f, 0.002f);
        mesh.Cloth(design);
        Coils(mesh, 2, 0.016f);
        return top;
    }

    private static float SteppeHelm(MeshBuilder mesh, Design design)
    {
        float top = Bowl(mesh, design, 1.89f, 0.75f);
        Ribs(mesh, design, top, 0.75f, 8);
        mesh.Bar(5, new(0, top - 0.02f, Z), new(0, top + 0.07f, Z), 0.008f, 0.005f);
        // Only a grade above 0 has metal plates; the others have leather ones.
        mesh.Paint(Surface.Lamellae, design.Grade > 0 ? design.Metal : design.Leather);
        Curtain(mesh, 1.54f, 0.05f, gap: 55);
        return top + 0.06f;
    }

    private static float SongHelm(MeshBuilder mesh, Design design)
    {
        float top = Bowl(mesh, design, 1.86f, 0.25f);
        mesh.BothSides(() =>
        {
            using var _ = mesh.At(new Vector3(-0.118f, 1.73f, 0), yaw: 70);
            mesh.Plate([new(-0.04f, -0.04f), new(0.04f, -0.03f), new(0.09f, 0.04f), new(0.1f, 0.1f), new(0.02f, 0.06f),
                new(-0.04f, 0.02f)], 0.01f);
        });
        mesh.Bar(5, new(0, top - 0.01f, Z), new(0, top + 0.08f, Z), 0.008f, 0.003f);
        mesh.Metal(design, Surface.Scales);
        Curtain(mesh, 1.53f, 0.055f, gap: 55);
        mesh.Cloth(design, Surface.Hair);
        // The curtain's binding is still set, but its blend ends at 1.62 and the tassel hangs far
        // above that, so it moves with the head.
        Tassel(mesh, top + 0.05f);
        return top + 0.05f;
    }

    private static float Jingasa(MeshBuilder mesh, Design design)
    {
        mesh.Metal(design, shade: 0.6f);
        Cone(mesh, 0.22f, 1.85f);
        mesh.Cloth(design);
        // A gap of 100 degrees to either side leaves cloth only from 100 to 260 degrees, behind
        // the ears and over the nape.
        Curtain(mesh, 1.56f, 0.04f, gap: 100);
        return 1.85f;
    }

    private static float Kabuto(MeshBuilder mesh, Design design)
    {
        float top = Bowl(mesh, design, 1.84f, 0);
        Ribs(mesh, design, top, 0, 12);
        mesh.Cloth(design, Surface.Lamellae);
        Curtain(mesh, 1.59f, 0.105f, gap: 58);
        // The curtain has just bound the mesh partly to the chest; peak, side plates and crest
        // must be rigid on the head.
        OnHead(mesh);
        mesh.Metal(design, shade: 0.6f);
        // These rings are given by their centres and run forwards, from 0.09 to 0.165, which makes
        // a flat peak over the brow.
        mesh.Loft(8, [new(new Vector3(0, 1.735f, 0.09f), 0.09f, 0.006f), new(new Vector3(0, 1.715f, 0.165f), 0.06f, 0.003f)]);
        mesh.Fitting(design);
        float spread = design.Vary(0.06f, 0.13f);
        mesh.BothSides(() =>
        {
            mesh.Box(new Vector3(-0.125f, 1.665f, 0.075f), new Vector3(0.06f, 0.07f, 0.008f));
            // Designs with a grade below 0 go without the tall crest, whose two halves lean apart
            // by up to 1.2 times the spread.
            if (design.Grade >= 0)
            {
                mesh.Loft(4, [new(1.74f, 0.014f, 0.003f, 0.13f, -0.008f), new(1.8f, 0.016f, 0.003f, 0.14f, -spread * 0.6f),
                    new(1.89f, 0.02f, 0.003f, 0.145f, -spread * 0.8f), new(1.95f, 0.006f, 0.002f, 0.15f, -spread * 1.2f)]);
            }
        });
        return top;
    }

    private static float BareCoif(MeshBuilder mesh, Design design)
    {
        // No helmet goes over this one, so the crown can be thick: the skull ends at 1.802, and
        // 0.014 more gives about the 1.82 that is returned.
        Coif(mesh, design, crown: 0.014f);
        mesh.Leather(design);
        Band(mesh, 1.728f, 1.746f, 0.107f);
        return 1.82f;
    }

    private static float Bascinet(MeshBuilder mesh, Design design)
    {
        // The mail is built here whatever the design's words say, which is why Bowl leaves out its
        // lining for this kind and for the hounskull.
        Coif(mesh, design);
        float top = Bowl(mesh, design, design.Vary(1.88f, 1.92f), 0.7f);
        mesh.Metal(design);
        // With hardly any flare this is no hanging cloth but the helmet's own wall, carried down
        // to 1.6 around the sides and nape.
        Curtain(mesh, 1.6f, 0.004f, gap: 48);
        return top;
    }

    private static float Spectacle(MeshBuilder mesh, Design design)
    {
        float top = Bowl(mesh, design, 1.855f, 0.25f);
        Ribs(mesh, design, top, 0.25f, 4);
        NoseGuard(mesh);
        mesh.BothSides(() => mesh.Cord(
            4, 0.009f, 0.009f, new(-0.008f, 1.668f, 0.128f), new(-0.04f, 1.655f, 0.112f), new(-0.072f, 1.675f, 0.088f),
            new(-0.082f, 1.725f, 0.072f)));
        mesh.Metal(design, Surface.Mail);
        Curtain(mesh, 1.53f, 0.03f, gap: 50);
        return top;
    }

    private static float Great(MeshBuilder mesh, Design design) => Barrel(mesh, design, design.Vary(1.815f, 1.84f), 0.085f);

    /// <summary>
    /// The same barrel as the great helm, but taller and drawn in to 0.035 near the top, where the
    /// other keeps a broad, almost flat crown of 0.085.
    /// </summary>
    private static float Sugarloaf(MeshBuilder mesh, Design design) => Barrel(mesh, design, 1.92f, 0.035f);

    private static float Hounskull(MeshBuilder mesh, Design design)
    {
        float top = Bascinet(mesh, design);
        // Bascinet ends with a curtain, whose binding would let the visor bend with the neck.
        OnHead(mesh);
        mesh.Metal(design, shade: 1.1f);
        // The rings run forwards instead of upwards, from beside the ears to a point at 0.225, and
        // so form the snout.
        mesh.Loft(14,
        [
            new(new Vector3(0, 1.66f, 0.02f), 0.108f, 0.11f), new(new Vector3(0, 1.66f, 0.1f), 0.086f, 0.098f),
            new(new Vector3(0, 1.645f, 0.14f), 0.05f, 0.054f), new(new Vector3(0, 1.625f, 0.225f), 0.003f, 0.003f),
        ]);
        mesh.Paint(Surface.Plain, Slit);
        mesh.BothSides(() =>
            mesh.Cord(4, 0.007f, 0.006f, new(-0.014f, 1.705f, 0.136f), new(-0.045f, 1.705f, 0.125f), new(-0.07f, 1.703f, 0.108f)));
        return top;
    }

    private static float Barrel(MeshBuilder mesh, Design design, float top, float crown)
    {
        // A chin of 2 lies above the upper end of the face opening, so Cowl makes no opening and
        // mail covers the whole face behind the wall.
        Coif(mesh, design, chin: 2);
        OnHead(mesh);
        mesh.Metal(design);
        // Kept apart from the loft because Around reads the wall's section at any height from it;
        // band, slits and holes then follow when the wall is reshaped.
        Ring[] wall = [new(1.545f, 0.106f, 0.13f, 0.008f), new(1.69f, 0.115f, 0.139f, 0.004f), new(1.78f, 0.108f, 0.126f, -0.002f)];
        // The shoulder lies four fifths of the way from 1.78 to the top: at 1.892 for a top of
        // 1.92.
        mesh.Loft(20, [.. wall, new(float.Lerp(1.78f, top, 0.8f), crown, crown * Longer, -0.004f), new(top, 0.004f, 0.004f, -0.004f)]);
        mesh.Fitting(design);
        mesh.Loft(20, [Around(1.674f, 0), Around(1.676f, 0.004f), Around(1.714f, 0.004f), Around(1.716f, 0)], open: true);
        // An upright bar down the middle of the face, just in front of the wall: 0.146 against the
        // wall's 0.143 at 1.69.
        mesh.Loft(4, [new(1.548f, 0.013f, 0.006f, 0.139f), new(1.69f, 0.013f, 0.007f, 0.146f), new(1.78f, 0.012f, 0.006f, 0.126f)]);
        mesh.Paint(Surface.Plain, Slit);
        mesh.BothSides(() =>
        {
            var eyes = Around(1.695f, 0.004f);
            // The slit lies on the raised band and starts 8 degrees from the middle, so the
            // upright bar stays whole between the two.
            mesh.Cord(4, 0.01f, 0.008f, Garment.On(eyes, -8), Garment.On(eyes, -22), Garment.On(eyes, -36), Garment.On(eyes, -50));
            // Breathing holes, made only close by: two rows of three on each side, at 1.595 and
            // 1.623, and at 16, 27 and 38 degrees.
            for (int hole = 0; hole < (mesh.IsNear ? 6 : 0); hole++)
            {
                mesh.Box(Garment.On(Around(1.595f + 0.028f * (hole / 3), -0.002f), -16 - 11 * (hole % 3)),
                    new Vector3(0.008f, 0.012f, 0.008f));
            }
        });
        return top;

        Ring Around(float y, float thick) => Garment.Thicker(Garment.Section(wall, y), thick);
    }

    /// <summary>The metal bowl with its riveted rim, over a lining. It leaves the fittings' brush in the hand.</summary>
    private static float Bowl(MeshBuilder mesh, Design design, float top, float point)
    {
        // A lining fills the space at temples and nape. Where mail is worn under the bowl it
        // already covers those places, so none is made.
        if (!design.Has("coif") && !design.Has("veil") && design.Kind is not ("bascinet" or "hounskull"))
        {
            mesh.Skin = Human.Torso;
            mesh.Crease = 70;
            mesh.Paint(Surface.Leather, design.Leather.Shade(0.9f));
            UnderBrim(mesh);
        }

        // The lining was bound to the torso's blend; the metal must follow the head alone.
        OnHead(mesh);
        mesh.Metal(design);
        Dome(mesh, top, point);
        mesh.Fitting(design);
        // Wraps the lower edge of the dome, from 1.716 to 1.744, and stands 0.004 out from it.
        Band(mesh, Brow - 0.006f, Brow + 0.022f, Rim + 0.004f);
        for (int rivet = 0; rivet < (mesh.IsNear ? 12 : 0); rivet++)
        {
            // The half step of 15 degrees keeps a rivet from sitting in the middle of the brow, at
            // 0. Each reaches 0.01 out from the rim, so 0.006 of it shows above the band.
            float angle = rivet * 30 + 15;
            mesh.Bar(4, Garment.On(Round(Brow + 0.008f, Rim), angle), Garment.On(Round(Brow + 0.008f, Rim + 0.01f), angle), 0.007f, 0.003f);
        }

        return top;
    }

    /// <summary>
    /// Depth follows from width, so the rim's 0.106 gives about 0.122 from the middle to the front
    /// or back.
    /// </summary>
    private static Ring Round(float y, float width) => new(y, width, width * Longer, Z);

    /// <param name="point">0 is a half ball, 1 a cone; beyond that the sides curve inward to a spire.</param>
    private static Ring DomeRing(float share, float top, float point, float thick = 0)
    {
        // Share is the way up from brow to top and must stay between 0 and 1, or the root has no
        // value.
        float ball = MathF.Sqrt(1 - share * share);
        float y = float.Lerp(Brow, top, share);

        // Whatever its shape, it has to clear the skull.
        float skull = Rim * MathF.Sqrt(MathF.Max(0, 1 - MathF.Pow((y - Brow) / 0.098f, 2)));
        // For a spire with point 1.25, halfway up, ball is 0.87 and cone 0.5, which gives 0.41 of
        // the rim, or 0.043. At a share of 0.93 the same sum is below zero, so the floor of 0.003
        // keeps the ring from turning inside out.
        return Round(y, MathF.Max(MathF.Max(skull, 0.003f), Rim * float.Lerp(ball, 1 - share, point)) + thick);
    }

    /// <summary>
    /// The rings crowd together near the top, where a round dome curves most. Extra thickness fades
    /// to nothing there.
    /// </summary>
    private static void Dome(MeshBuilder mesh, float top, float point, float thick = 0) =>
        mesh.Loft(20, [.. ((float[])[0, 0.15f, 0.3f, 0.45f, 0.62f, 0.8f, 0.93f, 1])
            .Select(share => DomeRing(share, top, point, thick * (1 - share)))]);

    private static void Ribs(MeshBuilder mesh, Design design, float top, float point, int count)
    {
        // Set even when no rib is made from further off, so callers find the same brush at any
        // distance.
        mesh.Fitting(design);
        for (int rib = 0; rib < (mesh.IsNear ? count : 0); rib++)
        {
            float angle = 360f * rib / count;
            float thick = count > 6 ? 0.004f : 0.007f;
            // The ribs start at a share of 0.1, which on the ribbed helmets lies under the band,
            // so their lower ends are hidden.
            mesh.Cord(4, thick, thick, [.. ((float[])[0.1f, 0.3f, 0.45f, 0.62f, 0.8f, 0.93f, 1])
                .Select(share => Garment.On(DomeRing(share, top, point), angle))]);
        }
    }

    private static void Band(MeshBuilder mesh, float from, float to, float width) =>
        mesh.Loft(20, [Round(from, width - 0.012f), Round(from + 0.002f, width), Round(to - 0.002f, width), Round(to, width - 0.012f)],
            open: true);

    /// <summary>
    /// Goes out from the bowl and back to it, with the two outer rings 0.006 apart as the edge's
    /// thickness. Droop lowers only those: with 0.04 the edge lies at 1.698 while the inner side
    /// stays at 1.734.
    /// </summary>
    private static void Brim(MeshBuilder mesh, float width, float droop) => mesh.Loft(24,
    [
        Round(Brow + 0.012f, Rim - 0.01f), new(Brow + 0.016f - droop, width, width + 0.014f, Z),
        new(Brow + 0.022f - droop, width, width + 0.014f, Z), Round(Brow + 0.034f, Rim - 0.006f),
    ], open: true);

    private static void Cone(MeshBuilder mesh, float width, float top)
    {
        OnHead(mesh);
        // Begins inside at 1.75, goes down and out to the edge and then up to the tip, so that the
        // hat has an underside when seen from below.
        mesh.Loft(22, [new(1.75f, 0.08f, 0.09f, Z), new(1.718f, width, width, Z), new(1.724f, width, width, Z),
            new(top, 0.004f, 0.004f, Z)]);
    }

    /// <summary>
    /// Takes whatever brush is set, which after Bowl or Ribs is that of the fittings. Its upper end
    /// at 1.745 reaches over the band.
    /// </summary>
    private static void NoseGuard(MeshBuilder mesh) => mesh.Loft(6,
        [new(1.638f, 0.012f, 0.003f, 0.138f), new(1.655f, 0.014f, 0.004f, 0.138f), new(1.69f, 0.009f, 0.004f, 0.129f),
            new(1.745f, 0.013f, 0.004f, 0.12f)]);

    private static void Cheeks(MeshBuilder mesh, Design design)
    {
        mesh.Metal(design);
        mesh.BothSides(() => mesh.Loft(6,
            [new(1.725f, 0.005f, 0.045f, 0.022f, -0.102f), new(1.65f, 0.005f, 0.04f, 0.03f, -0.1f),
                new(1.59f, 0.004f, 0.018f, 0.045f, -0.08f)]));
    }

    /// <summary>What hangs from the rim around sides and nape, leaving so many degrees to either side of the face free.</summary>
    private static void Curtain(MeshBuilder mesh, float hem, float flare, float gap)
    {
        // The hem follows the chest and the rim the head, with a blend between 1.44 and 1.62, so
        // the curtain bends when the head turns. This binding stays set after the call.
        mesh.Skin = p => Binding.Between(Human.Thorax, Human.Head, p.Y, 1.44f, 1.62f);
        // The sheet runs around from gap to 360 - gap, and from the hem up to the brow. The flare
        // is full at the hem and dies away quickly: the kabuto's 0.105 is about 0.04 at half
        // height and 0 at the rim.
        mesh.Sheet(mesh.Cuts(14), mesh.Cuts(3), new Vector2(0.6f, Brow - hem), (u, v) =>
            Garment.On(Round(float.Lerp(hem, Brow, v), Rim + 0.002f + flare * MathF.Pow(1 - v, 1.4f)), float.Lerp(gap, 360 - gap, u)),
            twoSided: true);
    }

    /// <summary>A mail hood that leaves the face free down to a height.</summary>
    private static void Coif(MeshBuilder mesh, Design design, float chin = 1.585f, float crown = 0.003f)
    {
        mesh.Metal(design, Surface.Mail);
        // The usual crown of 0.003 is thin enough to lie under a bowl.
        Cowl(mesh, 0.012f, crown, chin);
        Garment.Body(mesh, 0.034f, from: 1.43f);
    }

    private static void Cowl(MeshBuilder mesh, float thick, float crown, float chin)
    {
        mesh.Skin = Human.Torso;
        mesh.Crease = 70;
        Head.Plain.Shell(mesh, p =>
        {
            // Half the height of the face opening. It is zero or less when the chin is at 1.735 or
            // above, and then the hood is closed.
            float half = (1.735f - chin) / 2;
            var opening = new Vector2(p.X / 0.072f, (p.Y - chin - half) / half);
            // A rounded rectangle: the cube root of the summed cubes is 1 on its edge and less
            // within. In the middle of the face this gives -0.07, which is clamped and then cut
            // away by Shell. Places behind 0.01 count as outside, or the opening would pierce the
            // back of the head too.
            float outside = p.Z < 0.01f || half <= 0 ? 1 : (MathF.Cbrt(Vector2.Dot(Vector2.Abs(opening), opening * opening)) - 1) * 0.07f;
            float ears = 0.008f * Maths.Ease(0.06f, 0.085f, MathF.Abs(p.X));
            // Above 1.725, about where a helmet's rim sits, only the crown's thickness counts.
            // Below 1.59 the mail stands out further as it nears the shoulders: at 1.5 it has
            // gained 0.027.
            return Math.Clamp(outside, -0.012f, p.Y > 1.725f ? crown : thick + ears + MathF.Max(0, 1.59f - p.Y) * 0.3f);
        });
    }

    /// <summary>What shows under headgear at the temples and the nape: hair, or a helmet's lining.</summary>
    public static void UnderBrim(MeshBuilder mesh) => Head.Plain.Shell(
        mesh, p => p.Y > 1.73f ? 0.002f : p.Y > 1.59f && p.Z < (p.Y > 1.68f ? 0.03f : -0.025f) ? 0.008f : -0.006f);

    private static void OnHead(MeshBuilder mesh)
    {
        // Leaves the paint alone, so it can be called between choosing a material and building
        // with it.
        mesh.Crease = 50;
        mesh.Skin = _ => new Binding(Human.Head);
    }

    private static void Plume(MeshBuilder mesh, float top)
    {
        // Sway starts at nothing at the helmet's top, so the roots stay fixed, and grows with
        // height up to the limit of 0.15.
        mesh.Wind = p => Math.Clamp((p.Y - top) * 0.8f, 0, 0.15f);
        for (int feather = -1; feather <= 1; feather++)
        {
            float x = feather * 0.03f;
            mesh.Loft(6,
            [
                new(new Vector3(0, top - 0.02f, Z), 0.006f, 0.006f), new(new Vector3(x * 0.6f, top + 0.07f, -0.02f), 0.018f, 0.022f),
                new(new Vector3(x, top + 0.125f, -0.08f), 0.022f, 0.028f), new(new Vector3(x * 1.5f, top + 0.1f, -0.16f), 0.018f, 0.02f),
                new(new Vector3(x * 1.8f, top + 0.02f, -0.2f), 0.003f, 0.003f),
            ]);
        }

        // The crest and tassel are built next on the same mesh and would otherwise sway too.
        mesh.Wind = null;
    }

    /// <summary>
    /// Hangs from the given height to 0.075 below it, widening and drifting back, so that it drapes
    /// over the dome. The caller chooses the brush.
    /// </summary>
    private static void Tassel(MeshBuilder mesh, float top) => mesh.Loft(10,
        [new(top - 0.075f, 0.05f, 0.055f, Z - 0.015f), new(top - 0.03f, 0.04f, 0.042f, Z - 0.006f), new(top, 0.024f, 0.024f, Z),
            new(top + 0.012f, 0.006f, 0.006f, Z)]);
}
