/*
 * Builds shields from a table of outlines, each turned by Shape.Place from shares of width and
 * height into a point on a curved surface. Build lays the front and back for every mesh, stops
 * there when far, and otherwise adds rim, bosses, backing and straps. All but the radial fields,
 * bosses and straps go through Place, differing in how proud they stand, so a changed outline
 * carries through to them. The paint set on the mesh holds until the next change, so the order of
 * the steps in Build decides what the rim is made of.
 */
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Gear;

/// <summary>Shields, upright around the origin and facing +z. Without colours of their own they show the bearer's arms.</summary>
internal static class Shields
{
    /// <summary>
    /// Order matters: Face takes the first of these that the design has, so halves wins over cross.
    /// </summary>
    public static readonly string[] Words = ["halves", "quarters", "stripes", "chevron", "cross", "spiral", "rays"];

    /// <summary>
    /// The width functions receive the height after Place has eased it, 0 at the foot and 1 at the
    /// top. For the kite both branches give 1 at 0.7 and 0 at the ends, so the outline has no step.
    /// The domed kinds use Disc and no Drop, which the radial fields in Painted rely on.
    /// </summary>
    public static readonly Dictionary<string, Shape> Kinds = new()
    {
        ["buckler"] = new(new(0.4f, 0.4f), Disc, 0.03f, Domed: true, Bosses: 1),
        ["round"] = new(new(0.76f, 0.76f), Disc, 0.03f, Domed: true, Bosses: 1),
        ["sipar"] = new(new(0.6f, 0.6f), Disc, 0.08f, Domed: true, Bosses: 4),
        ["wicker"] = new(new(0.62f, 0.62f), Disc, 0.07f, Domed: true, Bosses: 1),
        ["oval"] = new(new(0.6f, 0.94f), Disc, 0.05f, Domed: true, Bosses: 1),
        ["kite"] = new(new(0.54f, 1.02f), v => v > 0.7f ? Disc(0.5f + (v - 0.7f) / 0.6f) : MathF.Pow(v / 0.7f, 0.6f), 0.08f, Drop: 0.14f),
        ["almond"] = new(new(0.54f, 0.92f), v =>
            v > 0.62f ? Disc(0.5f + (v - 0.62f) / 0.76f) : MathF.Pow(v / 0.62f, 0.7f), 0.06f, Bosses: 1, Drop: 0.1f),
        ["heater"] = new(new(0.56f, 0.7f), v => MathF.Sqrt(1 - MathF.Pow(1 - MathF.Min(1, v / 0.75f), 1.7f)), 0.07f, Drop: 0.05f),
        ["pavise"] = new(new(0.56f, 1.0f), v => v > 0.9f ? 1 - (v - 0.9f) * 3 : 0.9f + v * 0.11f, 0.1f, Drop: 0.1f),
        ["tower"] = new(new(0.58f, 1.04f), _ => 1, 0.11f, Bosses: 1, Drop: 0.1f),
        ["plank"] = new(new(0.5f, 0.72f), _ => 1, 0.01f, Drop: 0.04f),
    };

    /// <param name="HalfWidth">Half the width at a share of the height, 1 being the widest.</param>
    /// <param name="Curve">How far the middle stands out.</param>
    /// <param name="Drop">How far the middle lies below the grip.</param>
    public sealed record Shape(Vector2 Size, Func<float, float> HalfWidth, float Curve, bool Domed = false, int Bosses = 0, float Drop = 0)
    {
        /// <summary>Seen from the front, u runs from the shield's left to its right, which is from +x to -x.</summary>
        public Vector3 Place(float u, float v, float proud)
        {
            // Crowds the rows toward foot and top, where round outlines turn fastest: 0.25 becomes
            // 0.146, while 0, 0.5 and 1 stay put.
            v = (1 - MathF.Cos(v * MathF.PI)) / 2;
            float x = (1 - 2 * u) * HalfWidth(v);
            float y = 2 * v - 1;
            // On a domed disc the squares of x and y add up to 1 along the outline, so the rim
            // lies level, Curve behind the middle.
            return new Vector3(x * Size.X / 2, y * Size.Y / 2 - Drop, Curve * (-x * x - (Domed ? y * y : 0)) + proud);
        }
    }

    public static void Build(MeshBuilder mesh, Design design)
    {
        var shape = Kinds[design.Kind];
        mesh.Crease = 50;
        Face(mesh, design, shape);
        mesh.Paint(Surface.Planks, 0x8A6A48);
        // Running u backwards turns this sheet toward the bearer; it lies 0.02 behind the front.
        mesh.Sheet(mesh.Cuts(6), mesh.Cuts(12), shape.Size, (u, v) => shape.Place(1 - u, v, -0.014f));
        if (mesh.IsFar())
        {
            return;
        }

        mesh.Fitting(design);
        // Rim sets no paint, so metal or leather must be chosen before it. Leather goes to low
        // grades without a boss.
        if (design.Grade <= 0 && shape.Bosses == 0)
        {
            mesh.Leather(design, 0.75f);
        }

        Rim(mesh, shape);
        Bosses(mesh, design, shape);
        Backing(mesh, design, shape);
        mesh.Leather(design, 0.7f);
        foreach (float x in (ReadOnlySpan<float>)[-0.09f, 0.09f])
        {
            mesh.Cord(4, 0.012f, 0.012f, new(x, -0.1f, -0.025f), new(x, -0.05f, -0.12f), new(x, 0.05f, -0.12f), new(x, 0.1f, -0.025f));
        }
    }

    /// <summary>Two battens and a pad for the arm: the side that the bearer sees.</summary>
    private static void Backing(MeshBuilder mesh, Design design, Shape shape)
    {
        if (!mesh.IsNear)
        {
            return;
        }

        mesh.Paint(Surface.Leather, 0x4A3626);
        Patch(0, 0.3f, 0.33f);
        Patch(0, 0.71f, 0.745f);
        mesh.Cloth(design, Surface.Quilt, 0.8f);
        Patch(0.2f, 0.42f, 0.64f);

        // The heights are shares before easing, so a batten at 0.3 lies about 0.21 of the way up.
        // At -0.028 the patches clear the back sheet at -0.014.
        void Patch(float margin, float low, float high) => mesh.Sheet(6, 1, new Vector2(0.35f, 0.2f), (u, v) =>
            shape.Place(float.Lerp(1 - margin, margin, u), float.Lerp(low, high, v), -0.028f));
    }

    /// <summary>
    /// Half the width of a circle at height v: 1 at 0.5 and 0.6 at 0.1. The Max keeps a value past
    /// either end from becoming the root of a negative number.
    /// </summary>
    private static float Disc(float v) => MathF.Sqrt(MathF.Max(0, 1 - MathF.Pow(2 * v - 1, 2)));

    private static void Face(MeshBuilder mesh, Design design, Shape shape)
    {
        if (Words.FirstOrDefault(design.Has) is { } pattern)
        {
            Painted(mesh, design, shape, pattern);
            return;
        }

        bool blazoned = design is { Main: null, Kind: not ("plank" or "wicker" or "buckler") };
        if (blazoned)
        {
            mesh.Paint(Surface.Arms, Colour.White);
        }
        else if (design.Kind == "buckler")
        {
            mesh.Metal(design);
        }
        else
        {
            // Grade -1 mixes in 45% of the dull colour and -2 90%. The result shows only on wicker
            // and plank, since other kinds get here only with a Main colour.
            var bare = design.Pick<Colour>(0xA88A58, 0xA88A58, 0x845434, 0x787048).Mix(0x6C645C, Math.Max(0, -design.Grade) * 0.45f);
            mesh.Paint(design.Kind switch { "wicker" => Surface.Rope, "plank" => Surface.Planks, _ => Surface.Badge }, design.Main ?? bare);
        }

        // Arms fill the square that the shield's upper part just fits.
        int first = mesh.CornerCount;
        // A kite of 0.54 by 1.02 gets a span of 0.816, so the pattern runs from 1 at the top to
        // -0.25 at the foot.
        float span = shape.Domed ? shape.Size.Y : MathF.Max(shape.Size.X * 1.15f, shape.Size.Y * 0.8f);
        mesh.Sheet(mesh.Cuts(8), mesh.Cuts(12), shape.Size, (u, v) => shape.Place(u, v, 0.006f));
        if (mesh.Surface is Surface.Arms or Surface.Badge)
        {
            // Corners are stored with the mesh's placement applied, so it is undone to measure
            // them in the shield's own space.
            Matrix4x4.Invert(mesh.Placement, out var upright);
            mesh.Rework(first, corner =>
            {
                var p = Vector3.Transform(corner.Position, upright);
                return corner with { Pattern = new Vector2(0.5f - p.X / shape.Size.X, 1 - (shape.Size.Y / 2 - shape.Drop - p.Y) / span) };
            });
        }
    }

    // Each small field takes one of the two colours. Around a boss they are cut like a cake, so that rays and spirals have clean edges.
    private static void Painted(MeshBuilder mesh, Design design, Shape shape, string pattern)
    {
        // Rays on a shield that is not domed stay on the square grid and fall to the last case of
        // IsSecond.
        bool radial = pattern is "spiral" or "rays" && shape.Domed;
        int across = mesh.IsNear || radial ? 24 : 12;
        int up = radial ? mesh.Cuts(5) : across;
        for (int i = 0; i < across * up; i++)
        {
            (int column, int row) = (i % across, i / across);
            var middle = Point(column + 0.5f, row + 0.5f);
            // Radial bands are two columns wide, so 24 columns make twelve bands. Otherwise the
            // field's middle is scaled to -1 to 1, with Drop added back to centre it.
            if (radial ? column / 2 % 2 == 0 : IsSecond(pattern, new Vector2(middle.X, middle.Y + shape.Drop) * 2 / shape.Size))
            {
                mesh.Trim(design, Surface.Wood);
            }
            else
            {
                mesh.Cloth(design, Surface.Wood);
            }

            mesh.Quad(Point(column, row), Point(column + 1, row), Point(column + 1, row + 1), Point(column, row + 1));
        }

        Vector3 Point(float column, float row)
        {
            if (!radial)
            {
                return shape.Place(column / across, row / up, 0.006f);
            }

            float reach = row / up;
            var (sin, cos) = MathF.SinCos(MathF.Tau * column / across + (pattern == "spiral" ? reach * 1.1f : 0));
            // Matches the depth that Place gives a domed disc, so the rim and the painted face
            // meet.
            return new Vector3(cos * reach * shape.Size.X / 2, sin * reach * shape.Size.Y / 2, 0.006f - shape.Curve * reach * reach);
        }
    }

    /// <summary>
    /// Both axes run from -1 to 1, with +y at the top. Stripes cut the height into five bands and
    /// pick the second and fourth: y = -0.5 gives 1.25, so band 1, which is picked.
    /// </summary>
    private static bool IsSecond(string pattern, Vector2 p) => pattern switch
    {
        "halves" => p.X > 0,
        "quarters" => p.X > 0 != p.Y > 0,
        "stripes" => (int)((p.Y + 1) * 2.5f) % 2 == 1,
        "chevron" => MathF.Abs(p.Y + MathF.Abs(p.X) - 0.35f) < 0.28f,
        "cross" => MathF.Abs(p.X) < 0.2f || MathF.Abs(p.Y - 0.12f) < 0.18f,
        _ => MathF.Sin(MathF.Atan2(p.X, p.Y) * 4) > 0,
    };

    private static void Rim(MeshBuilder mesh, Shape shape)
    {
        int steps = mesh.Cuts(12);
        var all = Enumerable.Range(0, steps + 1);
        // Goes up the +x side, across the top, down the other side and back along the foot, ending
        // on its first point.
        Vector3[] edge =
        [
            .. all.Select(i => shape.Place(0, (float)i / steps, 0)), .. all.Select(i => shape.Place((float)i / steps, 1, 0)),
            .. all.Select(i => shape.Place(1, 1 - (float)i / steps, 0)), .. all.Select(i => shape.Place(1 - (float)i / steps, 0, 0)),
        ];
        for (int i = 1; i < edge.Length; i++)
        {
            var way = (edge[i] - edge[i - 1]).Normalized * 0.004f;
            // Skips repeated corners and the foot or top of outlines that close to a point, where
            // a piece would have no length. The others overlap by 0.004 at each end to hide the
            // joints.
            if (Vector3.Distance(edge[i], edge[i - 1]) > 0.004f)
            {
                mesh.Loft(4, [new(edge[i - 1] - way, 0.018f, 0.018f), new(edge[i] + way, 0.018f, 0.018f)], open: true);
            }
        }
    }

    private static void Bosses(MeshBuilder mesh, Design design, Shape shape)
    {
        mesh.Paint(Surface.Steel, design.Grade > 0 ? design.Fitting : design.Metal);
        for (int boss = 0; boss < shape.Bosses; boss++)
        {
            bool single = shape.Bosses == 1;
            // A lone boss sits at the origin, over the grip, even when Drop lowers the shield.
            // Four stand at 0.1 either way, row and column coming from whole division and
            // remainder.
            var place = single ? Vector3.Zero : new Vector3(boss % 2 - 0.5f, boss / 2 - 0.5f, -0.04f) * 0.2f;
            using var placed = mesh.At(place, pitch: 90);
            using var sized = mesh.Within(Matrix4x4.CreateScale(single ? 0.9f : 0.34f));
            mesh.Lathe(14, [new(0.11f, -0.01f), new(0.108f, 0.012f), new(0.078f, 0.016f), new(0.062f, 0.045f), new(0.02f, 0.062f),
                new(0.002f, 0.064f)]);
        }
    }
}
