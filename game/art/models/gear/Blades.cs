/*
 * Builds hand-held blades and their scabbards out of a table of proportions. Build and Scabbard
 * both get their measurements from CutOf, which looks up the design's kind and varies it, so a
 * change there alters the blade and its sheath together. Build lays the blade first, then the
 * grip, and Fit adds guard and pommel; from afar it stops after the blade. Blade takes plain
 * numbers instead of a Cut, which lets Bows use it for a thrown knife.
 */
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Gear;

/// <summary>Swords and knives as a fist holds them: the grip at the origin, the point along +z, the edge toward -y.</summary>
internal static class Blades
{
    /// <summary>Where the blade leaves the guard.</summary>
    private const float Shoulder = 0.06f;

    /// <summary>
    /// Length is the z of the point, not the length of steel: a sword at 0.9 has its blade from
    /// 0.06 to 0.9. A negative sweep, as the sickle has, curves toward the edge. A design whose
    /// kind has no entry here makes CutOf throw.
    /// </summary>
    public static readonly Dictionary<string, Cut> Kinds = new()
    {
        ["sword"] = new(0.9f, 0.03f, 0.7f, 0, Guard.Cross),
        ["viking-sword"] = new(0.85f, 0.034f, 0.85f, 0, Guard.Stub),
        ["falchion"] = new(0.78f, 0.024f, 1.9f, 0.02f, Guard.Cross),
        ["short-sword"] = new(0.64f, 0.032f, 0.85f, 0, Guard.Stub),
        ["dagger"] = new(0.4f, 0.022f, 0.5f, 0, Guard.Stub),
        ["knife"] = new(0.32f, 0.02f, 1, 0.015f, Guard.None),
        ["cleaver"] = new(0.45f, 0.036f, 1.6f, 0, Guard.None),
        ["sickle"] = new(0.46f, 0.014f, 1.3f, -0.24f, Guard.None),
        ["sabre"] = new(0.9f, 0.021f, 0.95f, 0.08f, Guard.Cross),
        ["scimitar"] = new(0.86f, 0.02f, 1.6f, 0.15f, Guard.Cross),
        ["tulwar"] = new(0.86f, 0.025f, 0.95f, 0.11f, Guard.Bow),
        ["khanda"] = new(0.88f, 0.025f, 1.45f, 0, Guard.Bow),
        ["jian"] = new(0.86f, 0.022f, 0.85f, 0, Guard.Stub, Tassel: true),
        ["dao"] = new(0.82f, 0.022f, 1.6f, 0.05f, Guard.Disc, Tassel: true),
        ["katana"] = new(0.86f, 0.019f, 0.85f, 0.055f, Guard.Disc, Hilt: 0.17f),
        ["longsword"] = new(1.15f, 0.03f, 0.6f, 0, Guard.Cross, Hilt: 0.24f),
        ["greatsword"] = new(1.32f, 0.038f, 0.8f, 0, Guard.Cross, Hilt: 0.3f),
        ["nodachi"] = new(1.3f, 0.021f, 0.85f, 0.09f, Guard.Disc, Hilt: 0.32f),
        ["zhanmadao"] = new(1.2f, 0.028f, 1.4f, 0.04f, Guard.Disc, Hilt: 0.34f, Tassel: true),
    };

    public enum Guard { None, Stub, Cross, Disc, Bow }

    /// <param name="Width">Half the blade's width at the guard.</param>
    /// <param name="Belly">Its width near the point, as a share of that.</param>
    /// <param name="Sweep">How far the point lies behind the line of the grip.</param>
    /// <param name="Hilt">How far the grip reaches below the fist.</param>
    public sealed record Cut(float Length, float Width, float Belly, float Sweep, Guard Guard, float Hilt = 0.08f, bool Tassel = false);

    public static void Build(MeshBuilder mesh, Design design)
    {
        var cut = CutOf(design);
        Blade(mesh, design, Shoulder, cut.Length, cut.Width, cut.Belly, cut.Sweep);
        if (mesh.IsFar())
        {
            return;
        }

        mesh.Crease = 50;
        mesh.Paint(cut.Guard == Guard.None ? Surface.Wood : Surface.Rope, design.Main ?? design.Leather.Shade(0.8f));
        mesh.Bar(8, new(0, 0, -cut.Hilt), new(0, 0, 0.062f), 0.014f, 0.016f);
        // Fit does not paint its guard and pommel itself, so the paint for them has to be set
        // between the grip and that call.
        mesh.Fitting(design);
        Fit(mesh, design, cut);
        if (cut.Tassel || design.Has("tassel"))
        {
            mesh.Cloth(design, Surface.Hair);
            mesh.Cord(5, 0.004f, 0.018f, new(0, 0, -cut.Hilt - 0.02f), new(0, -0.04f, -cut.Hilt - 0.06f),
                new(0, -0.09f, -cut.Hilt - 0.14f));
        }
    }

    /// <summary>Tools and practice swords are stuck through the belt as they are.</summary>
    public static bool IsSheathed(Design design) =>
        Kinds.ContainsKey(design.Kind) && design.Kind is not ("cleaver" or "sickle") && !design.Has("wooden");

    /// <summary>Leather between a locket and a chape, around the blade where it lies. From afar the blade stands for it.</summary>
    public static void Scabbard(MeshBuilder mesh, Design design)
    {
        if (mesh.IsFar())
        {
            return;
        }

        var cut = CutOf(design);
        mesh.Crease = 70;
        mesh.Paint(Surface.Leather, design.Main?.Shade(0.7f) ?? design.Leather.Shade(0.7f));
        // A straight blade needs rings only at its ends and near the point; a swept one needs
        // more, or the curve would show as a few long facets. The last share passes 1, so the
        // sheath closes beyond the point.
        Sleeve(0, cut.Sweep == 0 ? [0.01f, 0.9f, 1.02f] : [0.01f, 0.25f, 0.5f, 0.7f, 0.9f, 1.02f]);
        if (mesh.IsNear)
        {
            mesh.Fitting(design);
            Sleeve(0.003f, [0.012f, 0.08f]);
            Sleeve(0.003f, [0.9f, 1.025f]);
        }

        void Sleeve(float over, float[] shares) => mesh.Loft(6, [.. shares.Select(share =>
        {
            float half = cut.Width * float.Lerp(1, cut.Belly, MathF.Min(1, share / 0.86f));
            float tip = share > 1 ? 0.5f : 1;
            // Same shift as in Blade, so that the sheath follows the blade's back.
            float back = cut.Sweep > 0 ? half * (1 - tip) - (half - cut.Width) : 0;
            // Room grows by 0.005 with each step of detail while the blade thickens by 0.003, so
            // the steel does not come through its sheath at any of them.
            float room = 0.007f + over + 0.005f * (int)mesh.Detail;
            var middle = new Vector3(0, cut.Sweep * share * share + back, float.Lerp(Shoulder, cut.Length, share));
            return new Ring(middle, 0.008f + room, half * tip + room, 2.4f);
        })]);
    }

    /// <summary>A blade between two places on the z axis. From afar it is made stouter, or it would vanish between the pixels.</summary>
    public static void Blade(MeshBuilder mesh, Design design, float from, float to, float width, float belly, float sweep)
    {
        mesh.Crease = 25;
        mesh.Paint(design.Has("wooden") ? Surface.Wood : Surface.Steel, design.Has("gilded") ? 0xC8CCD0 : design.Metal.Shade(1.35f));
        float thick = (design.Has("wooden") ? 0.011f : 0.008f) + 0.003f * (int)mesh.Detail;
        // The belly reaches its full share at 0.86, and the last two rings form the point.
        float[] shares = sweep == 0 ? [0, 0.86f, 0.95f, 1] : [0, 0.25f, 0.5f, 0.7f, 0.86f, 0.95f, 1];
        mesh.Loft(4, [.. shares.Select(share =>
        {
            // Narrows the last rings only: 0.95 gives 0.66 and 1 gives 0.11, so the blade ends in
            // a tiny blunt face rather than in nothing.
            float point = share > 0.9f ? (1.01f - share) * 11 : 1;
            float half = width * float.Lerp(1, belly, MathF.Min(1, share / 0.86f));
            // Keeps the back of a swept blade on one smooth curve and puts any change of width on
            // the edge side. The table's scimitar has half widths of 0.02 at the guard and 0.032
            // at share 0.86; the shift is -0.012, so its back stays 0.02 from the curve while the
            // edge moves out to 0.044. Straight blades and the sickle stay centred.
            float back = sweep > 0 ? half * (1 - point) - (half - width) : 0;
            return new Ring(new Vector3(0, sweep * share * share + back, float.Lerp(from, to, share)), thick * point, half * point);
        })]);
    }

    /// <summary>The cut of its kind, in its own length and proportions.</summary>
    private static Cut CutOf(Design design)
    {
        // A length given by the design replaces the table's and is not varied. Sweep is
        // multiplied, never added to, so a straight kind stays at exactly 0 and still passes the
        // tests for it in Blade and Scabbard.
        var cut = Kinds[design.Kind];
        return cut with
        {
            Length = design.Length ?? cut.Length,
            Width = cut.Width * design.Vary(0.88f, 1.2f),
            Belly = cut.Belly * design.Vary(0.85f, 1.15f, 1),
            Sweep = cut.Sweep * design.Vary(0.7f, 1.3f, 2),
        };
    }

    private static void Fit(MeshBuilder mesh, Design design, Cut cut)
    {
        // Reach of the guard to either side, before variation: 0.099 for a sword, 0.165 for a
        // greatsword with its longer hilt, and 0.05 for the stub and bow guards.
        float span = (cut.Guard == Guard.Cross ? 0.075f + cut.Hilt * 0.3f : 0.05f) * design.Vary(0.85f, 1.2f, 3);
        float bend = design.Vary(-0.012f, 0.035f, 4);
        if (cut.Guard == Guard.Disc)
        {
            mesh.Bar(12, new(0, 0, 0.056f), new(0, 0, 0.066f), 0.044f, 0.044f);
            mesh.Bar(8, new(0, 0, -cut.Hilt - 0.015f), new(0, 0, -cut.Hilt + 0.005f), 0.017f, 0.017f);
            return;
        }

        if (cut.Guard == Guard.None)
        {
            return;
        }

        // The arms run along y. Their tips move by the whole bend and their middles by a quarter
        // of it, which makes an even curve, toward the point if bend is positive.
        mesh.Loft(6,
        [
            new(new Vector3(0, -span, 0.062f + bend), 0.011f, 0.011f), new(new Vector3(0, -span / 2, 0.062f + bend / 4), 0.011f, 0.01f),
            new(new Vector3(0, 0, 0.062f), 0.017f, 0.016f),
            new(new Vector3(0, span / 2, 0.062f + bend / 4), 0.011f, 0.01f), new(new Vector3(0, span, 0.062f + bend), 0.011f, 0.011f),
        ]);
        var pommel = cut.Guard == Guard.Bow
            ? new(0.035f, 0.035f, 0.008f)
            : design.Pick<Vector3>(new(0.014f, 0.028f, 0.028f), new(0.016f, 0.038f, 0.018f), new(0.022f, 0.022f, 0.026f));
        mesh.Blob(10, new Vector3(0, 0, -cut.Hilt - pommel.Z * 0.7f), pommel);
        if (cut.Guard == Guard.Bow)
        {
            mesh.Cord(4, 0.006f, 0.005f, new(0, -span, 0.06f), new(0, -0.07f, 0), new(0, -0.035f, -cut.Hilt));
        }

        // Comes last because it changes the paint that guard and pommel share. Kinds with a disc
        // or no guard have returned by now and get no stone.
        if (design.Grade == 2)
        {
            mesh.Paint(Surface.Steel, design.Pick<Colour>(0xB02030, 0x2858B0, 0x209060));
            mesh.Blob(6, new Vector3(0, 0, 0.062f), new Vector3(0.022f, 0.01f, 0.01f));
        }
    }
}
