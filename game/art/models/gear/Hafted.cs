/*
 * Builds axes, clubs, polearms and tools from a table in which each kind gives a length, a butt
 * and a list of part builders. Build looks the kind up, lays the shaft along z, adds grip and
 * rings to near meshes, then moves the origin to the shaft's end and runs the parts there, so
 * their coordinates are offsets from that end. The parts share one MeshBuilder, which keeps its
 * paint and crease from call to call, so what a part leaves set carries over to the next. Flag is
 * a separate entry that hangs a cloth by the same LengthOf.
 */
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Gear;

/// <summary>Axes, clubs, spears and tools: a head on a shaft that runs along +z, the edge toward -y.</summary>
internal static class Hafted
{
    /// <summary>
    /// Build tests each through design.Has, so a design may carry both.
    /// </summary>
    public static readonly string[] Words = ["pennon", "tassel"];

    /// <summary>
    /// Parts run in list order. The lambdas read InSwing only when a mesh is built, so it may be
    /// initialised after this table. Butt also decides in Build whether a kind is a pole, so moving
    /// it across 0.5 shifts the head as well.
    /// </summary>
    public static readonly Dictionary<string, Kind> Kinds = new()
    {
        ["hatchet"] = new(0.55f, 0.1f, (m, d) => Bit(m, d, 0.13f, 0.04f, 0.06f)),
        ["axe"] = new(0.7f, 0.12f, (m, d) => Bit(m, d, 0.17f, 0.08f, 0.09f)),
        ["bearded-axe"] = new(0.72f, 0.12f, (m, d) => Bit(m, d, 0.16f, 0.03f, 0.16f)),
        ["crescent-axe"] = new(0.74f, 0.12f, (m, d) => Bit(m, d, 0.16f, 0.13f, 0.13f), (m, d) => Beak(m, d, 0.09f)),
        ["pick"] = new(0.7f, 0.12f, (m, d) => Beak(m, d, -0.2f), (m, d) => Block(m, d, 0.04f, 0.09f)),
        ["hammer"] = new(0.68f, 0.12f, (m, d) => Block(m, d, 0.06f, 0.14f), (m, d) => Beak(m, d, 0.15f)),
        ["club"] = new(0.68f, 0.1f, (m, _) => Cudgel(m, 0.45f, 0.045f)),
        ["spiked-club"] = new(0.7f, 0.1f, (m, _) => Cudgel(m, 0.45f, 0.045f), (m, d) => Spikes(m, d, 0.2f, 0.04f, 0.045f)),
        ["mace"] = new(0.66f, 0.1f, (m, d) => Ball(m, d, 0.05f), (m, d) => Spikes(m, d, 0.05f, 0.04f, 0.02f)),
        ["flanged-mace"] = new(0.68f, 0.1f, (m, d) => Flanges(m, d, 1)),
        ["morning-star"] = new(0.74f, 0.1f, (m, d) => Ball(m, d, 0.058f), (m, d) => Spikes(m, d, 0.06f, 0.05f, 0.055f)),
        ["dane-axe"] = new(1.1f, 0.35f, (m, d) => Bit(m, d, 0.23f, 0.14f, 0.13f)),
        ["bardiche"] = new(1.25f, 0.35f, (m, d) => Bit(m, d, 0.16f, 0.26f, 0.26f)),
        ["poleaxe"] = new(1.25f, 0.35f, (m, d) => Bit(m, d, 0.16f, 0.09f, 0.09f), (m, d) => Block(m, d, 0.045f, 0.15f),
            (m, d) => Point(m, d, 0.2f, 0.014f)),
        ["double-axe"] = new(1.1f, 0.35f, (m, d) => m.Mirrored(() => Bit(m, d, 0.19f, 0.13f, 0.13f))),
        ["maul"] = new(1.05f, 0.35f, (m, d) => Block(m, d, 0.12f, 0.26f)),
        ["great-mace"] = new(1.1f, 0.35f, (m, d) => Flanges(m, d, 1.55f)),
        ["kanabo"] = new(1.15f, 0.3f, (m, _) => Cudgel(m, 0.85f, 0.05f), (m, d) => Spikes(m, d, 0.4f, 0.048f, 0.024f)),
        ["hoe"] = new(1.1f, 0.4f, Hoe),
        ["spade"] = new(1.0f, 0.35f, (m, d) => Blades.Blade(m, d, -0.08f, 0.16f, 0.09f, 0.95f, 0)) { Tang = 0.08f },
        ["flail"] = new(1.15f, 0.35f, Flail),
        ["spear"] = new(1.55f, 0.7f, (m, d) => Point(m, d, 0.3f, 0.036f)),
        ["winged-spear"] = new(1.6f, 0.7f, (m, d) => Point(m, d, 0.36f, 0.04f), (m, d) => m.Mirrored(() => Beak(m, d, 0.08f))),
        ["bamboo-spear"] = new(1.55f, 0.7f, (m, d) => Point(m, d, 0.18f, 0.022f), Knots),
        ["lance"] = new(2.3f, 0.7f, (m, d) => Point(m, d, 0.22f, 0.024f), Pennon),
        ["banner"] = new(2.1f, 0.7f, (m, d) => Point(m, d, 0.24f, 0.034f)),
        ["pike"] = new(2.3f, 0.7f, (m, d) => Point(m, d, 0.24f, 0.022f)),
        ["halberd"] = new(1.75f, 0.55f, (m, d) => Point(m, d, 0.36f, 0.02f), (m, d) => Bit(m, d, 0.17f, 0.11f, 0.12f),
            (m, d) => Beak(m, d, 0.13f)),
        ["glaive"] = new(1.75f, 0.55f, (m, d) => Blades.Blade(m, d, -0.3f, 0.2f, 0.035f, 1.35f, 0.03f)) { Tang = 0.28f },
        ["bill"] = new(1.7f, 0.55f, (m, d) => Blades.Blade(m, d, -0.22f, 0.16f, 0.035f, 1.2f, -0.1f), (m, d) => Beak(m, d, 0.13f))
        { Tang = 0.2f },
        ["naginata"] = new(1.75f, 0.55f, (m, d) => Blades.Blade(m, d, -0.3f, 0.2f, 0.02f, 1.3f, 0.07f),
            (m, d) => Ferrule(m, d, -0.3f, 0.036f))
        { Tang = 0.3f },
        ["yari"] = new(1.9f, 0.6f, (m, d) => Point(m, d, 0.36f, 0.018f), (m, d) => Ferrule(m, d, -0.06f, 0.022f)),
        ["guandao"] = new(1.75f, 0.55f, (m, d) => Blades.Blade(m, d, -0.34f, 0.2f, 0.04f, 1.7f, 0.09f), (m, d) => Tassel(m, d, -0.34f))
        { Tang = 0.33f },
        ["ji"] = new(1.85f, 0.55f, (m, d) => Point(m, d, 0.32f, 0.026f), (m, d) => Bit(m, d, 0.11f, 0.12f, 0.12f),
            (m, d) => Tassel(m, d, -0.16f)),
        ["trident"] = new(1.7f, 0.55f, (m, d) => Tines(m, d, 3)) { Tang = 0.09f },
        ["pitchfork"] = new(1.5f, 0.5f, (m, d) => Tines(m, d, 2)) { Tang = 0.09f },
        ["scythe"] = new(1.6f, 0.5f, (m, d) => Blades.Blade(m, d, -0.4f, 0.2f, 0.034f, 0.7f, -0.16f)) { Tang = 0.38f },
        ["staff"] = new(1.3f, 0.6f, (m, d) => Ferrule(m, d, 0, 0.021f)),
    };

    /// <summary>Turns an outline in x (along the shaft) and y (toward the edge) into the plane of the swing.</summary>
    private static readonly Matrix4x4 InSwing = new(0, 0, 1, 0, 0, -1, 0, 0, 1, 0, 0, 0, 0, 0, 0, 1);

    /// <param name="Butt">How far the shaft reaches below the fist.</param>
    /// <param name="Head">Its parts, built around the shaft's end.</param>
    public sealed record Kind(float Length, float Butt, params Action<MeshBuilder, Design>[] Head)
    {
        /// <summary>How far before that end the shaft stops, where a long blade takes over.</summary>
        public float Tang { get; init; }
    }

    /// <summary>
    /// The design's own length wins; the table is read only when that is null.
    /// </summary>
    public static float LengthOf(Design design) => design.Length ?? Kinds[design.Kind].Length;

    /// <summary>
    /// The kind must be a key of Kinds even when the design sets its own length, as the butt and
    /// the parts come from there.
    /// </summary>
    public static void Build(MeshBuilder mesh, Design design)
    {
        var kind = Kinds[design.Kind];
        bool isPole = kind.Butt >= 0.5f;
        // Leaves room for the head within the overall length: a spear of 1.55 has its end at 1.35,
        // an axe of 0.7 at 0.64.
        float end = LengthOf(design) - (isPole ? 0.2f : 0.06f);
        float thick = 0.017f + 0.003f * (int)mesh.Detail;
        mesh.Crease = 60;
        var wood = design.Kind == "bamboo-spear" ? 0xB0A860 : design.Pick<Colour>(0x7E6042, 0x5E4430, 0x8C704C, 0x54402E);
        mesh.Paint(Surface.Wood, design.Main ?? wood);
        // The shaft overshoots the end by 0.04 to sit inside the head, less the tang: a glaive's
        // stops at 1.55 + 0.04 - 0.28 = 1.31.
        mesh.Bar(7, new(0, 0, -kind.Butt), new(0, 0, end + 0.04f - kind.Tang), thick, thick * 0.9f);
        // A negative grade goes without grip and rings. Each of them is slightly thicker than the
        // shaft, or the wood would hide it.
        if (mesh.IsNear && design.Grade >= 0)
        {
            mesh.Paint(Surface.Rope, design.Leather.Shade(0.7f));
            mesh.Bar(7, new(0, 0, -0.09f), new(0, 0, 0.1f), thick + 0.002f, thick + 0.002f);
            Ferrule(mesh, design, -kind.Butt, thick + 0.003f);
            // Grade 0 adds none; grade 2 puts rings at 55% and 43% of the way to the end.
            for (int ring = 0; ring < design.Grade; ring++)
            {
                Ferrule(mesh, design, end * (0.55f - ring * 0.12f), thick + 0.002f);
            }
        }

        // Scaling comes before moving, so the head grows about the shaft's end instead of sliding
        // along it. The placement lasts until the method returns, so the pennon and tassel below
        // are measured from that end too.
        using var _ = mesh.Within(Matrix4x4.CreateScale(design.Vary(0.92f, 1.14f)) * Matrix4x4.CreateTranslation(0, 0, end));
        foreach (var part in kind.Head)
        {
            part(mesh, design);
        }

        // A lance has Pennon among its parts already, and the word would draw the tails twice.
        if (design.Has("pennon") && design.Kind != "lance")
        {
            Pennon(mesh, design);
        }

        if (design.Has("tassel"))
        {
            Tassel(mesh, design, -0.08f);
        }
    }

    /// <summary>One of a banner's three cloths, which show the bearer's arms.</summary>
    public static void Flag(MeshBuilder mesh, Design design, int shape)
    {
        float top = LengthOf(design) - 0.26f;
        (float fly, float hoist) = shape switch { 0 => (0.8f, 0.8f), 1 => (1.05f, 0.62f), _ => (0.5f, 1.0f) };
        mesh.Crease = 70;
        mesh.Paint(Surface.Arms, Colour.White);
        mesh.Sheet(mesh.Cuts(10), mesh.Cuts(6), Vector2.One, (u, v) =>
        {
            // Only shape 1 is notched: the factor is 1 at the upper and lower edges and 0.65
            // halfway, so tails 1.05 long part around a middle of about 0.68.
            float notch = shape == 1 ? 1 - 0.35f * (1 - MathF.Abs(2 * v - 1)) : 1;
            return new Vector3(u * 0.08f * MathF.Sin(u * 7 + v), 0.02f + fly * u * notch, top - hoist * (1 - v) - 0.1f * u * u);
        }, twoSided: true);
        // Counting from corner 0 gives sway to everything in the mesh, so stiff parts must not be
        // in it when Flag is called.
        mesh.Rework(0, corner => corner with { Sway = corner.Pattern.X * 0.7f });
    }

    /// <summary>A leaf-shaped point on a socket.</summary>
    public static void Point(MeshBuilder mesh, Design design, float length, float width)
    {
        Edge(mesh, design);
        // The tip lies at 0.8 of the length, so 0.3 reaches 0.24 past the shaft's end before
        // Build's scale. The broadest ring can sit as low as 0.2 of the length and has to stay
        // beyond the socket ring at 0.02, so keep lengths above 0.1.
        mesh.Loft(4,
        [
            new(new Vector3(0, 0, -0.08f), 0.022f, 0.022f), new(new Vector3(0, 0, 0.02f), 0.014f, 0.015f),
            new(new Vector3(0, 0, length * design.Vary(0.2f, 0.4f, 1)), 0.009f, width),
            new(new Vector3(0, 0, length * 0.8f), 0.002f, 0.002f),
        ]);
    }

    /// <summary>An axe's bit: how far it stands out, and how far its edge runs above and below the eye.</summary>
    public static void Bit(MeshBuilder mesh, Design design, float reach, float above, float below)
    {
        Edge(mesh, design);
        // InSwing takes (x, y, z) to (z, -y, x): a point at (0.1, 0.2, 0) lands at (0, -0.2, 0.1).
        // It is a rotation and not a mirror, so faces keep their winding.
        using var _ = mesh.Within(InSwing);
        int rows = mesh.Cuts(4);
        foreach (float side in (ReadOnlySpan<float>)[1, -1])
        {
            mesh.Sheet(rows, rows, new Vector2(0.2f), (u, v) =>
            {
                // One cheek runs its columns backwards so that both sheets face outward.
                float along = side > 0 ? 1 - u : u;
                float flare = v * v;
                // Growth with the square of v keeps the neck narrow and flares late. The axe, 0.08
                // above and 0.09 below, spans -0.048 to 0.008 at the eye and -0.11 to 0.06 at the
                // edge.
                float x = float.Lerp(-0.028f - (below - 0.028f) * flare, 0.028f + (above - 0.028f) * flare, along) - 0.02f;
                // Bows the edge: its corners fall 22% short of the middle, 0.133 against 0.17 for
                // the axe.
                float y = reach * v * (1 - 0.22f * MathF.Pow(2 * along - 1, 2));
                // Thickness drops to zero at the edge and at both ends of the width, so the cheeks
                // meet without a gap.
                return new Vector3(x, y, side * 0.016f * (1 - v) * MathF.Min(1, 6 * MathF.Min(along, 1 - along)));
            });
        }

        // The eye closes the open roots of the cheeks at y = 0 and reaches back around the shaft.
        mesh.Box(new Vector3(-0.02f, -0.032f, 0), new Vector3(0.062f, 0.066f, 0.044f), 0.008f);
    }

    /// <summary>
    /// Calls build twice, the second time turned half round the shaft, so the callback should do
    /// nothing but add geometry.
    /// </summary>
    private static void Mirrored(this MeshBuilder mesh, Action build)
    {
        build();
        using var _ = mesh.At(Vector3.Zero, roll: 180);
        build();
    }

    /// <summary>
    /// Replaces the crease and paint that the part before left set. A part that wants another
    /// crease, as Ball does, must set it afterwards. The wooden word changes the surface only; the
    /// colour still comes from the metal.
    /// </summary>
    private static void Edge(MeshBuilder mesh, Design design)
    {
        mesh.Crease = 28;
        mesh.Paint(design.Has("wooden") ? Surface.Wood : Surface.Steel, design.Metal.Shade(1.2f));
    }

    /// <summary>
    /// A positive reach points away from the edge, a negative one toward it, as on the pick.
    /// </summary>
    private static void Beak(MeshBuilder mesh, Design design, float reach)
    {
        Edge(mesh, design);
        mesh.Cord(4, 0.022f, 0.002f, new(0, 0, -0.02f), new(0, reach * 0.55f, -0.025f), new(0, reach, -0.055f));
    }

    /// <summary>
    /// Runs from the shaft's middle out on the edge's side: a maul's block spans y = 0 to -0.26.
    /// </summary>
    private static void Block(MeshBuilder mesh, Design design, float side, float length)
    {
        Edge(mesh, design);
        mesh.Box(new Vector3(0, -length / 2, -0.02f), new Vector3(side, length, side), side * 0.15f);
    }

    private static void Ball(MeshBuilder mesh, Design design, float radius)
    {
        Edge(mesh, design);
        mesh.Crease = 60;
        mesh.Blob(12, Vector3.Zero, new Vector3(radius));
    }

    /// <summary>
    /// The length is measured down from the origin, so the swelling wraps the upper shaft and ends
    /// 0.06 above it.
    /// </summary>
    private static void Cudgel(MeshBuilder mesh, float length, float thick)
    {
        mesh.Paint(Surface.Bark, 0x7A5A3C);
        mesh.Loft(8, [new(new Vector3(0, 0, -length), 0.018f, 0.018f), new(new Vector3(0, 0, -length * 0.3f), thick * 0.85f, thick * 0.85f),
            new(new Vector3(0, 0, 0.03f), thick, thick), new(new Vector3(0, 0, 0.06f), thick * 0.6f, thick * 0.6f)]);
    }

    /// <summary>
    /// A span under 0.1 spreads the spikes over a ball; a longer one winds them down a cylinder
    /// from 0.02 to 0.02 - span, which is -0.38 for the kanabo. Steps of 2.4 radians, close to the
    /// golden angle, keep them from lining up.
    /// </summary>
    private static void Spikes(MeshBuilder mesh, Design design, float span, float from, float length)
    {
        Edge(mesh, design);
        int count = mesh.IsFar() ? 0 : span > 0.3f ? 30 : 14;
        for (int spike = 0; spike < count; spike++)
        {
            var (sin, cos) = MathF.SinCos(spike * 2.4f);
            float share = spike / (count - 1f);
            var outward = new Vector3(sin, cos, span < 0.1f ? 1 - 2 * share : 0).Normalized;
            // Feet start at 0.85 of the surface radius so that no gap shows: a morning-star's
            // spikes run from 0.0425 to 0.0975, through a ball of 0.058.
            var foot = (span < 0.1f ? Vector3.Zero : Vector3.UnitZ * (0.02f - span * share)) + outward * from * 0.85f;
            mesh.Bar(4, foot, foot + outward * length, 0.012f, 0.001f);
        }
    }

    private static void Flanges(MeshBuilder mesh, Design design, float size)
    {
        Edge(mesh, design);
        // Each plate crosses the shaft and shows a fin on either side, so three plates make six
        // fins. Both placements end with the loop's body, so the rolls do not add up.
        for (int flange = 0; flange < 3; flange++)
        {
            using var turned = mesh.At(Vector3.Zero, roll: flange * 60);
            using var placed = mesh.Within(Matrix4x4.CreateScale(size) * InSwing);
            mesh.Plate([new(-0.11f, -0.015f), new(-0.01f, -0.062f), new(0.05f, -0.02f), new(0.05f, 0.02f), new(-0.01f, 0.062f),
                new(-0.11f, 0.015f)], 0.012f);
        }
    }

    private static void Hoe(MeshBuilder mesh, Design design)
    {
        Edge(mesh, design);
        mesh.Loft(4, [new(new Vector3(0, 0.025f, 0), 0.026f, 0.022f), new(new Vector3(0, -0.06f, -0.005f), 0.06f, 0.008f),
            new(new Vector3(0, -0.2f, -0.04f), 0.08f, 0.003f)]);
    }

    private static void Flail(MeshBuilder mesh, Design design)
    {
        Ferrule(mesh, design, 0.02f, 0.022f);
        // The link takes the fitting paint that Ferrule left set.
        mesh.Bar(4, new(0, 0, 0.04f), new(0, -0.06f, 0.06f), 0.007f, 0.007f);
        mesh.Paint(Surface.Wood, 0x7A5A3C);
        // Starts where the link ends, so move both points together.
        mesh.Bar(7, new(0, -0.06f, 0.06f), new(0, -0.3f, -0.26f), 0.024f, 0.032f);
    }

    /// <summary>
    /// Needs a count of 2 or more, since 1 would divide zero by zero. Three tines stand at y =
    /// -0.08, 0 and 0.08.
    /// </summary>
    private static void Tines(MeshBuilder mesh, Design design, int count)
    {
        Edge(mesh, design);
        for (int tine = 0; tine < count; tine++)
        {
            float y = (tine / (count - 1f) - 0.5f) * 0.16f;
            mesh.Cord(4, 0.015f, 0.003f, new(0, 0, -0.08f), new(0, y * 0.85f, -0.03f), new(0, y, 0.06f), new(0, y, 0.22f));
        }
    }

    private static void Knots(MeshBuilder mesh, Design design)
    {
        mesh.Paint(Surface.Wood, 0x80783C);
        // Seven knots when near, from -0.22 down to -1.54, otherwise none.
        for (int knot = 1; knot < (mesh.IsNear ? 8 : 0); knot++)
        {
            mesh.Bar(7, new(0, 0, -knot * 0.22f), new(0, 0, 0.012f - knot * 0.22f), 0.021f, 0.021f);
        }
    }

    private static void Ferrule(MeshBuilder mesh, Design design, float z, float thick)
    {
        mesh.Fitting(design);
        mesh.Bar(8, new(0, 0, z - 0.018f), new(0, 0, z + 0.018f), thick, thick);
    }

    private static void Tassel(MeshBuilder mesh, Design design, float z)
    {
        mesh.Paint(Surface.Hair, design.Second ?? Brushes.Dyed, design.Second is null);
        mesh.Cord(8, 0.02f, 0.05f, new(0, 0, z), new(0, 0, z - 0.04f), new(0, 0, z - 0.15f));
    }

    /// <summary>Two tails that stream behind a raised lance, and back along a couched one.</summary>
    private static void Pennon(MeshBuilder mesh, Design design)
    {
        mesh.Crease = 70;
        int first = mesh.CornerCount;
        for (int tail = 0; tail < 2; tail++)
        {
            mesh.Paint(Surface.Cloth, (design.Second ?? Brushes.Dyed).Shade(1 - 0.2f * tail), design.Second is null);
            mesh.Sheet(mesh.Cuts(5), 1, new Vector2(0.6f, 0.15f), (u, v) =>
            {
                // At u = 0.4 the cloths cover 0 to 1 and 1 to 2 and share the line at 1. From
                // there each narrows to a point, at 0.3 and 1.7, which parts the tails.
                float down = tail + float.Lerp(v, 0.3f + 0.4f * tail, Maths.InverseLerp(0.4f, 1, u));
                return new Vector3(0.07f * MathF.Sin(u * 8) * u, 0.015f + 0.3f * u * (2 - u), -0.08f - 0.14f * down - 0.5f * u * u);
            }, twoSided: true);
        }

        // Starting from first leaves the shaft and head stiff.
        mesh.Rework(first, corner => corner with { Sway = corner.Pattern.X });
    }
}
