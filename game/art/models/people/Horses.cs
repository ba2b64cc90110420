using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.People;

/// <summary>A riding horse in its tack. The copy's tint is the rider's colour.</summary>
internal static class Horses
{
    /// <summary>Breeds stouter than this grow long hair over their hooves.</summary>
    private const float Feathered = 1.16f;

    internal static readonly Ring[] BarrelRings =
    [
        new(new Vector3(0, 1.16f, 0.720f), 0.060f, 0.100f),
        new(new Vector3(0, 1.15f, 0.650f), 0.175f, 0.240f),
        new(new Vector3(0, 1.15f, 0.500f), 0.232f, 0.340f),
        new(new Vector3(0, 1.15f, 0.300f), 0.258f, 0.372f),
        new(new Vector3(0, 1.12f, 0.050f), 0.282f, 0.350f),
        new(new Vector3(0, 1.14f, -0.250f), 0.292f, 0.325f),
        new(new Vector3(0, 1.20f, -0.520f), 0.272f, 0.290f),
        new(new Vector3(0, 1.24f, -0.740f), 0.255f, 0.265f),
        new(new Vector3(0, 1.25f, -0.910f), 0.185f, 0.200f),
        new(new Vector3(0, 1.25f, -0.985f), 0.060f, 0.080f),
    ];

    internal static readonly Ring[] NeckRings =
    [
        new(new Vector3(0, 1.24f, 0.360f), 0.185f, 0.290f),
        new(new Vector3(0, 1.46f, 0.560f), 0.150f, 0.262f),
        new(new Vector3(0, 1.68f, 0.735f), 0.116f, 0.215f),
        new(new Vector3(0, 1.88f, 0.880f), 0.096f, 0.172f),
        new(new Vector3(0, 2.04f, 1.000f), 0.080f, 0.125f),
    ];

    /// <summary>Strong heads and necks read better from afar than true ones.</summary>
    internal static readonly Matrix4x4 Larger = Matrix4x4.CreateScale(1.13f, 1.13f, 1.13f, new Vector3(0, 2.08f, 0.98f));

    /// <summary>How stout the legs and neck of each breed are.</summary>
    public static readonly Dictionary<string, float> Kinds = new()
    {
        ["pony"] = 1.15f, ["rouncey"] = 1.08f, ["courser"] = 1.02f, ["destrier"] = 1.28f, ["arabian"] = 0.96f, ["steppe"] = 1.18f,
    };

    /// <summary>The colours of the body, of mane and tail, and of the lower legs.</summary>
    public static readonly Dictionary<string, (Colour Body, Colour Mane, Colour Points)> Coats = new()
    {
        ["bay"] = (0x684028, 0x261E1A, 0x2E2420), ["chestnut"] = (0x54382A, 0x3E281C, 0x4A3020),
        ["sorrel"] = (0x8C5632, 0xC8A468, 0xDCD4C4),
        ["dun"] = (0x9C8058, 0x342820, 0x40342A), ["dapple"] = (0x848486, 0x4C4C50, 0x505054), ["raven"] = (0x282524, 0x1C1A1A, 0x242222),
        ["snow"] = (0xB4B0A8, 0x8C8478, 0x78726C), ["piebald"] = (0x54382A, 0x261E1A, 0xDCD4C4),
    };

    public static void Build(MeshBuilder mesh, Design design)
    {
        Steed(mesh, design);
        HorseTack.Build(mesh, design);
    }

    public static void Steed(MeshBuilder mesh, Design design)
    {
        var coat = Coats[Coats.Keys.FirstOrDefault(design.Has) ?? design.Pick("bay", "chestnut", "dun", "dapple", "sorrel")];
        float stout = Kinds.GetValueOrDefault(design.Kind, 1.15f);
        mesh.Crease = 70;
        mesh.Paint(Surface.Coat, coat.Body);
        mesh.Skin = Horse.Barrel;
        mesh.Loft(16, BarrelRings);
        mesh.Skin = Horse.Throat;
        mesh.Loft(14, NeckRings);
        Head(mesh, design);

        mesh.BothSides(() =>
        {
            mesh.Skin = Horse.FrontLeg;
            Leg(mesh, coat, stout, -0.16f,
            [
                (1.40f, 0.030f, 0.060f, 0.36f), (1.24f, 0.085f, 0.165f, 0.39f),
                (1.02f, 0.088f, 0.125f, 0.42f), (0.80f, 0.062f, 0.082f, 0.42f),
                (0.66f, 0.050f, 0.058f, 0.42f), (0.60f, 0.053f, 0.062f, 0.425f), (0.52f, 0.040f, 0.047f, 0.42f),
                (0.30f, 0.032f, 0.038f, 0.42f), (0.18f, 0.040f, 0.047f, 0.42f), (0.10f, 0.034f, 0.042f, 0.435f),
            ]);
            mesh.Skin = Horse.HindLeg;
            Leg(mesh, coat, stout, -0.17f,
            [
                (1.44f, 0.030f, 0.070f, -0.66f), (1.30f, 0.092f, 0.195f, -0.68f),
                (1.05f, 0.105f, 0.195f, -0.63f), (0.86f, 0.078f, 0.125f, -0.62f),
                (0.72f, 0.052f, 0.080f, -0.69f), (0.63f, 0.048f, 0.068f, -0.735f), (0.52f, 0.038f, 0.050f, -0.730f),
                (0.30f, 0.034f, 0.040f, -0.72f), (0.18f, 0.041f, 0.048f, -0.72f), (0.10f, 0.035f, 0.043f, -0.705f),
            ]);
        });
        mesh.Rework(0, corner => corner with { Colour = Marked(design, corner) });
        Mane(mesh, design, coat.Mane);
        Tail(mesh, coat.Mane);
    }

    /// <summary>A point over the neck, so many degrees from its crest toward +x.</summary>
    internal static Vector3 OnNeck(float y, float degrees, float thick)
    {
        var ring = Garment.Thicker(Garment.Section(NeckRings, y), thick);
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        return ring.Centre + Vector3.UnitX * sin * ring.Width + new Vector3(0, 0.62f, -0.78f) * cos * ring.Depth;
    }

    private static Colour Marked(Design design, Corner corner)
    {
        var p = corner.Position;
        float patch = Noise.Layered(p.Z * 2.2f + design.Variant + 9, p.Y * 2.2f + p.X, 2, 5);
        var colour = corner.Colour.Shade(0.84f + 0.22f * Maths.Ease(0.8f, 1.5f, p.Y) - 0.5f * Maths.Ease(1.34f, 1.46f, p.Z));
        return design.Has("piebald") ? colour.Mix(0xE0D8C8, Maths.Ease(0.48f, 0.54f, patch))
            : design.Has("dapple") ? colour.Shade(0.75f + 0.5f * patch)
            : colour;
    }

    private static void Head(MeshBuilder mesh, Design design)
    {
        mesh.Skin = _ => new Binding(Horse.Head);
        using var _ = mesh.Within(Larger);
        mesh.Loft(14,
        [
            new(new Vector3(0, 2.080f, 0.955f), 0.045f, 0.055f),
            new(new Vector3(0, 2.050f, 1.010f), 0.076f, 0.105f),
            new(new Vector3(0, 1.975f, 1.085f), 0.092f, 0.148f, 2.4f),
            new(new Vector3(0, 1.895f, 1.185f), 0.078f, 0.122f, 2.4f),
            new(new Vector3(0, 1.800f, 1.303f), 0.056f, 0.076f, 2.5f),
            new(new Vector3(0, 1.725f, 1.380f), 0.060f, 0.078f, 2.6f),
            new(new Vector3(0, 1.690f, 1.418f), 0.050f, 0.062f, 2.6f),
            new(new Vector3(0, 1.680f, 1.428f), 0.016f, 0.020f),
        ]);
        mesh.Skin = p => new Binding(p.X < 0 ? Horse.EarL : Horse.EarR);
        mesh.BothSides(() => mesh.Loft(5,
        [
            new(new Vector3(-0.045f, 2.110f, 0.985f), 0.022f, 0.016f),
            new(new Vector3(-0.052f, 2.165f, 0.990f), 0.026f, 0.016f),
            new(new Vector3(-0.048f, 2.240f, 1.005f), 0.003f, 0.003f),
        ]));
        if (mesh.Detail == Detail.Far)
        {
            return;
        }

        mesh.Skin = _ => new Binding(Horse.Head);
        if (design.Variant % 2 == 1)
        {
            mesh.Colour = 0xE4DED0;
            mesh.Loft(4, [new(new Vector3(0, 2.075f, 1.17f), 0.024f, 0.008f), new(new Vector3(0, 1.968f, 1.275f), 0.018f, 0.008f),
                new(new Vector3(0, 1.83f, 1.382f), 0.014f, 0.008f)]);
        }

        mesh.Paint(Surface.Plain, 0x16110E);
        mesh.BothSides(() =>
        {
            mesh.Blob(6, new(-0.079f, 2.02f, 1.16f), new(0.013f, 0.014f, 0.02f));
            mesh.Blob(5, new(-0.036f, 1.735f, 1.432f), new(0.010f, 0.014f, 0.012f));
        });
    }

    private static void Leg(
        MeshBuilder mesh, (Colour Body, Colour Mane, Colour Points) coat, float stout, float x,
        ReadOnlySpan<(float Y, float Width, float Depth, float Z)> rings)
    {
        mesh.Paint(Surface.Coat, coat.Body);
        int first = mesh.CornerCount;
        Span<Ring> leg = stackalloc Ring[rings.Length];
        for (int i = 0; i < rings.Length; i++)
        {
            float size = rings[i].Y < 1 ? stout : 1;
            leg[i] = new Ring(rings[i].Y, rings[i].Width * size, rings[i].Depth * size, rings[i].Z, x);
        }

        mesh.Loft(10, leg);

        // Stockings.
        mesh.Rework(first, corner => corner with
        {
            Colour = corner.Colour.Mix(coat.Points, Math.Clamp((0.62f - corner.Position.Y) * 2.4f, 0, 0.85f)),
        });
        var foot = rings[^1];
        mesh.Paint(Surface.Leather, 0x4A4038);
        mesh.Loft(10,
        [
            new(0.105f, 0.044f, 0.052f, foot.Z, x),
            new(0.095f, 0.052f, 0.06f, foot.Z + 0.004f, x),
            new(0f, 0.066f, 0.076f, foot.Z + 0.018f, x),
        ]);
        if (stout > Feathered && mesh.IsNear)
        {
            mesh.Paint(Surface.Hair, coat.Points);
            mesh.Loft(10, [new(0.055f, 0.074f, 0.084f, foot.Z, x), new(0.16f, 0.062f, 0.074f, foot.Z - 0.014f, x),
                new(0.3f, 0.04f, 0.048f, foot.Z - 0.015f, x)], open: true);
        }
    }

    private static void Mane(MeshBuilder mesh, Design design, Colour colour)
    {
        mesh.Crease = 50;
        mesh.Paint(Surface.Hair, colour);
        mesh.Skin = Horse.Throat;
        Ring[] crest =
        [
            new(new Vector3(0.005f, 1.560f, 0.400f), 0.020f, 0.040f),
            new(new Vector3(0.010f, 1.680f, 0.500f), 0.040f, 0.080f),
            new(new Vector3(0.010f, 1.860f, 0.650f), 0.040f, 0.090f),
            new(new Vector3(0.010f, 2.030f, 0.800f), 0.038f, 0.075f),
            new(new Vector3(0.005f, 2.130f, 0.930f), 0.032f, 0.050f),
            new(new Vector3(0, 2.170f, 1.050f), 0.036f, 0.028f),
            new(new Vector3(0, 2.095f, 1.185f), 0.010f, 0.008f),
        ];
        mesh.Loft(6, design.Has("plate") ? crest.AsSpan(4) : crest);
        if (!mesh.IsNear || HorseTack.Words.Any(word => word != "blanket" && design.Has(word)))
        {
            return;
        }

        // Locks fall to either side of a bare neck.
        for (int i = 0; i < 16; i++)
        {
            float y = 1.47f + i * 0.036f, side = i % 2 * 2 - 1, fall = 70 + 30 * Noise.At(i, design.Variant, 3);
            mesh.Colour = colour.Shade(0.8f + 0.45f * Noise.At(i, 0, 4));
            mesh.Sheet(1, 3, new Vector2(0.1f, 0.3f), (u, v) =>
                OnNeck(y + (u - 0.5f) * 0.13f * (1 - v * v * v) - 0.04f * v, side * v * fall, 0.03f - 0.016f * v), twoSided: true);
        }
    }

    /// <summary>One hank from afar; near by, locks of different lengths and shades part from it.</summary>
    private static void Tail(MeshBuilder mesh, Colour colour)
    {
        mesh.Skin = _ => new Binding(Horse.Tail);
        mesh.Wind = p => Math.Clamp((1.2f - p.Y) * 0.5f, 0, 0.4f);
        int first = mesh.CornerCount;
        mesh.Colour = colour.Shade(0.85f);
        Hank(8, Vector3.Zero, 0.52f, 0.066f);
        for (int i = 0; i < (mesh.IsNear ? 6 : 0); i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6 + 0.5f);
            mesh.Colour = colour.Shade(0.8f + 0.5f * Noise.At(i, 0, 5));
            Hank(4, new Vector3(sin * 0.1f, 0, cos * 0.07f - 0.03f), 0.5f + 0.3f * Noise.At(i, 0, 6), 0.042f);
        }

        mesh.Rework(first, corner => corner with { Colour = corner.Colour.Shade(0.7f + 0.3f * Maths.Ease(0.5f, 1.3f, corner.Position.Y)) });
        mesh.Wind = null;

        void Hank(int sides, Vector3 spread, float end, float thick) => mesh.Loft(sides,
        [
            new(new Vector3(0, 1.40f, -0.90f), thick * 0.5f, thick * 0.5f),
            new(new Vector3(0, 1.39f, -1.04f) + spread * 0.15f, thick * 0.65f, thick * 0.6f),
            new(new Vector3(0, 1.20f, -1.14f) + spread * 0.45f, thick, thick * 0.85f),
            new(new Vector3(0, end + 0.26f, -1.17f) + spread * 0.8f, thick, thick * 0.85f),
            new(new Vector3(0, end, -1.15f) + spread * 1.15f, 0.004f, 0.004f),
        ]);
    }
}
