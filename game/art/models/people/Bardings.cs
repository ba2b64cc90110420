/*
 * Builds a horse's cloth cover and, for the armoured kinds, the metal over it, chosen by a name.
 * Build always lays the cloth first through Trapper, stops there for the two kinds of cloth alone,
 * and otherwise adds plates or a mail or lamellar shell and then the head piece. Band makes a
 * strip of the cover between two heights and angles; it and the pointed border take their points
 * from On, which reads the rings in Cover, so cloth and armour follow one shape. Material and skin
 * are state of the mesh and must be set before the shape that uses them.
 */
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.People;

/// <summary>The cloth over a whole horse, and the armour that lies on it. Angles run from the breast, 0, to the tail, 180.</summary>
internal static class Bardings
{
    private const float Top = 1.54f;

    /// <summary>
    /// Rings from the lowest to the highest, an order that Band relies on for its rows. The last is
    /// only 0.001 wide, which closes the cover along the back.
    /// </summary>
    private static readonly Ring[] Cover =
    [
        new(0.56f, 0.360f, 0.970f, -0.13f, square: 2.9f),
        new(0.84f, 0.338f, 0.945f, -0.13f, square: 2.9f),
        new(1.10f, 0.318f, 0.920f, -0.13f, square: 2.9f),
        new(1.30f, 0.305f, 0.895f, -0.14f, square: 3.1f),
        new(1.42f, 0.268f, 0.855f, -0.15f, square: 3.2f),
        new(1.505f, 0.170f, 0.780f, -0.17f, square: 3.2f),
        new(Top, 0.001f, 0.660f, -0.17f),
    ];

    public static Colour Edging(Design design) => design.Grade < 0 ? design.Fitting : 0xC09C58;

    public static void Build(MeshBuilder mesh, Design design, string barding)
    {
        mesh.Crease = 70;
        Trapper(mesh, design, barding);
        if (barding is "caparison" or "quilted")
        {
            return;
        }

        if (barding == "plate")
        {
            Plates(mesh, design);
        }
        else
        {
            // A name that is none of the others tested here is built as lamellar.
            mesh.Metal(design, barding == "mail" ? Surface.Mail : Surface.Lamellae);
            Neck(mesh);
            Band(mesh, 0.92f, Top, 0.014f);
            mesh.Leather(design, 0.8f);
            Band(mesh, 0.9f, 0.94f, 0.02f);
        }

        Chanfron(mesh, design);
    }

    private static void Trapper(MeshBuilder mesh, Design design, string barding)
    {
        float hem = barding is "caparison" or "plate" ? 0.68f : 0.78f;
        bool isBlazoned = barding is "caparison" or "plate";
        mesh.Cloth(design, isBlazoned ? Surface.Badge : barding == "quilted" ? Surface.Quilt : Surface.Cloth);
        int first = mesh.CornerCount;
        // Under mail and lamellae the cloth stops at 0.95, a little above the armour's lower edge
        // at 0.92, as the rest would be hidden.
        Band(mesh, hem, isBlazoned || barding == "quilted" ? Top : 0.95f, 0);
        if (isBlazoned)
        {
            // The charge is a square of 0.42. Centred at 0.95 it spans 0.74 to 1.16 and so stays
            // below the croup plates, which start at 1.18.
            float height = barding == "plate" ? 0.95f : 1.06f;
            mesh.Rework(first, corner => corner with { Pattern = OnFlank(corner.Position, height) });
        }

        if (barding is not ("mail" or "lamellar"))
        {
            mesh.Cloth(design, barding == "quilted" ? Surface.Quilt : Surface.Cloth);
            Neck(mesh);
        }

        if (!mesh.IsFar())
        {
            // The border is cut into points.
            mesh.Trim(design);
            int columns = mesh.Sides(48);
            mesh.Skin = Hung;
            mesh.Sheet(columns, 1, new Vector2(4, 0.1f), (u, v) =>
            {
                // Seen near, odd columns hang 0.1 below the hem and even ones 0.04. An even count
                // of columns makes the two ends meet. From a hem of 0.68 the points reach 0.58,
                // still above the lowest ring at 0.56.
                float point = mesh.IsNear ? MathF.Round(u * columns) % 2 * 0.06f : 0.03f;
                return On(mesh, hem - (1 - v) * (0.04f + point), 360 - u * 360, 0);
            });
        }
    }

    /// <summary>Lames around breast and croup and down the crest of the neck. The cloth shows between them.</summary>
    private static void Plates(MeshBuilder mesh, Design design)
    {
        foreach ((float from, float to, float hem) in (ReadOnlySpan<(float, float, float)>)[(-58, 58, 1.05f), (108, 252, 1.18f)])
        {
            int lames = mesh.IsNear ? 3 : 1;
            // The armour is 0.3 high with three lames or one, so its outline stays the same at a
            // distance.
            float height = 0.3f / lames;
            for (int lame = 0; lame < lames; lame++)
            {
                float low = hem + lame * height;
                mesh.Metal(design);
                int first = mesh.CornerCount;
                Band(mesh, low, low + height, 0.012f, from, to, flare: 0.016f);
                mesh.Lap(first, low, low + height);
            }

            if (!mesh.IsFar())
            {
                mesh.Paint(Surface.Steel, Edging(design));
                // The offset 0.028 equals the lames' 0.012 plus their flare of 0.016, so the
                // edging meets the lower edge where it stands off.
                Band(mesh, hem - 0.025f, hem, 0.028f, from, to);
                Band(mesh, hem + 0.3f, hem + 0.312f, 0.012f, from, to);
            }
        }

        mesh.Metal(design);
        mesh.Skin = Horse.Throat;
        for (int lame = 0; lame < (mesh.IsFar() ? 0 : 6); lame++)
        {
            // Lames start 0.1 apart but are 0.115 high, so each overlaps the next by 0.015. The
            // lower edge lies at 0.058 and the upper at 0.034, which brings each lame over the top
            // of the one below.
            float low = 1.42f + lame * 0.1f;
            mesh.Sheet(mesh.Cuts(6), 1, new Vector2(0.4f, 0.12f), (u, v) =>
                Horses.OnNeck(low + v * 0.115f, (u - 0.5f) * 150, 0.058f - 0.024f * v), twoSided: true);
        }
    }

    private static void Neck(MeshBuilder mesh)
    {
        mesh.Skin = Horse.Throat;
        mesh.Loft(14, [.. Horses.NeckRings.Take(4).Select(ring => Garment.Thicker(ring, 0.024f))]);
    }

    private static void Chanfron(MeshBuilder mesh, Design design)
    {
        mesh.Metal(design);
        mesh.Skin = _ => new Binding(Horse.Head);
        // The scope lasts until the method returns, so it must be opened before the loft.
        using var _ = mesh.Within(Horses.Larger);
        mesh.Loft(8,
        [
            new(new Vector3(0, 2.125f, 1.07f), 0.06f, 0.035f), new(new Vector3(0, 2.06f, 1.175f), 0.07f, 0.045f),
            new(new Vector3(0, 1.955f, 1.265f), 0.066f, 0.045f), new(new Vector3(0, 1.79f, 1.405f), 0.045f, 0.035f),
        ]);
    }

    /// <summary>A part of the cover between two heights and two angles; with a flare its lower edge stands off.</summary>
    private static void Band(MeshBuilder mesh, float low, float high, float thick, float from = 0, float to = 360, float flare = 0)
    {
        mesh.Skin = Hung;
        // Leaves out rings within 0.03 of either end, which would give very thin rows. For 0.92 to
        // 1.54 the rings at 1.1, 1.3, 1.42 and 1.505 remain; when not near, 1.1 goes too.
        var between = Cover.Select(ring => ring.Centre.Y).Where(y => y > low + 0.03f && y < high - 0.03f);
        float[] heights = [low, .. between.Where(y => mesh.IsNear || y > 1.2f), high];
        int rows = heights.Length - 1;
        float share = (to - from) / 360;
        int first = mesh.CornerCount;
        // A part of the circle gets its share of the columns, but at least three: of 48, the
        // breast's 116 degrees get 15.
        mesh.Sheet(Math.Max(3, (int)(mesh.Sides(48) * share)), rows, new Vector2(4 * share, high - low), (u, v) =>
            On(mesh, heights[Maths.RoundToInt(v * rows)], float.Lerp(to, from, u), thick + flare * (1 - v)));
        mesh.Rework(first, corner => corner with { Colour = corner.Colour.Shade(0.8f + 0.2f * Maths.Ease(0.6f, 1.2f, corner.Position.Y)) });
    }

    /// <summary>A point on the cover, which sinks in under the saddle and falls in folds below the belly.</summary>
    private static Vector3 On(MeshBuilder mesh, float y, float degrees, float thick)
    {
        // Twelve waves go round the horse. The number must be whole, or the cover would not close
        // at 360 degrees.
        float fold = mesh.IsNear ? MathF.Cos(float.DegreesToRadians(degrees * 12)) * 0.03f * (1 - Maths.Ease(0.55f, 1.2f, y)) : 0;
        var p = Garment.On(Garment.Thicker(Garment.Section(Cover, y), thick * (1 - Maths.Ease(1.5f, Top, y)) + fold), degrees);
        // Full from -0.36 to 0.2 along the horse, and gone before -0.6 and beyond 0.45.
        float saddle = Maths.Ease(-0.6f, -0.36f, p.Z) * (1 - Maths.Ease(0.2f, 0.45f, p.Z));
        // Near the top the thickness no longer widens the ring but raises the point instead. At
        // 1.54 under the saddle, a thickness of 0.014 gives 1.54 + 0.014 - 0.04 = 1.514.
        return p with
        {
            X = p.X * (1 - 0.2f * saddle * Maths.Ease(1.15f, 1.48f, y)),
            Y = y + (thick - 0.04f * saddle) * Maths.Ease(1.3f, 1.5f, y),
        };
    }

    /// <summary>The lower part goes along with the legs that would kick through it.</summary>
    private static Binding Hung(Vector3 p)
    {
        float end = Maths.Ease(0.2f, 0.6f, MathF.Abs(p.Z + 0.1f)) * Maths.Ease(0, 0.15f, MathF.Abs(p.X));
        // Counts on the joint numbers of Horse: the same bone of the other side must come three
        // after the L one.
        int leg = (p.Z > -0.1f ? Horse.FrontUpperL : Horse.HindUpperL) + (p.X > 0 ? 3 : 0);
        // The leg's share starts from nothing at 1.05, where the barrel takes over, so the cloth
        // does not tear there. At 0.65 it is 0.4 at most.
        return p.Y > 1.05f || end == 0 ? Horse.Barrel(p)
            : new Binding(p.Z > -0.1f ? Horse.Thorax : Horse.Abdomen, leg, end * (1.05f - p.Y));
    }

    /// <summary>Lays the charge on a square of the hindquarters.</summary>
    private static Vector2 OnFlank(Vector3 p, float height) =>
        new Vector2(0.5f) + new Vector2(p.Z + MathF.Abs(p.X) + 0.35f, p.Y - height) / 0.42f;
}
