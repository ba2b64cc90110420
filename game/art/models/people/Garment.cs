using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.People;

/// <summary>The cuts that all clothing shares: body, sleeve, skirt, hand. A thickness puts one layer over another.</summary>
internal static partial class Garment
{
    public const float Waist = 1.05f;

    private static readonly Ring[] Trunk =
    [
        new(0.960f, 0.170f, 0.122f, -0.004f, square: 2.3f),
        new(1.040f, 0.156f, 0.115f, 0.000f, square: 2.3f),
        new(1.110f, 0.153f, 0.113f, 0.002f, square: 2.3f),
        new(1.210f, 0.166f, 0.123f, 0.005f, square: 2.4f),
        new(1.310f, 0.182f, 0.133f, 0.007f, square: 2.5f),
        new(1.390f, 0.192f, 0.126f, 0.001f, square: 2.5f),
        new(1.445f, 0.208f, 0.106f, -0.006f, square: 2.5f),
        new(1.478f, 0.186f, 0.088f, -0.010f, square: 2.3f),
        new(1.508f, 0.104f, 0.075f, -0.012f),
        new(1.530f, 0.066f, 0.066f, -0.012f),
    ];

    private static readonly Ring[] Arm =
    [
        new(1.470f, 0.012f, 0.016f, -0.005f, -0.180f),
        new(1.462f, 0.034f, 0.042f, -0.005f, -0.181f),
        new(1.440f, 0.053f, 0.061f, -0.004f, -0.186f),
        new(1.400f, 0.062f, 0.068f, -0.002f, -0.194f),
        new(1.300f, 0.056f, 0.062f, 0.000f, -0.203f),
        new(1.200f, 0.050f, 0.054f, 0.000f, -0.208f),
        new(1.160f, 0.049f, 0.052f, 0.000f, -0.210f),
        new(1.080f, 0.051f, 0.053f, 0.002f, -0.214f),
        new(0.980f, 0.041f, 0.043f, 0.002f, -0.218f),
        new(0.900f, 0.033f, 0.036f, 0.002f, -0.220f),
    ];

    /// <summary>From hips to neck, or a part of that way.</summary>
    public static void Body(MeshBuilder mesh, float thick, float from = 0.96f, float to = 1.53f)
    {
        mesh.Skin = Human.Torso;
        var between = Trunk.Where(ring => ring.Centre.Y > from + 0.005f && ring.Centre.Y < to - 0.005f);
        Ring[] rings = [Section(Trunk, from), .. between, Section(Trunk, to)];
        mesh.Loft(20, [.. rings.Select(ring => Thicker(ring, thick))], open: true);
    }

    /// <summary>Both sleeves, from the shoulder or lower down to a height: elbow 1.16, wrist 0.9.</summary>
    public static void Sleeves(MeshBuilder mesh, float thick, float cuff, float flare = 0, float from = 2)
    {
        mesh.Skin = Human.Arm;
        var rings = Arm.Where(ring => ring.Centre.Y > cuff + 0.01f && ring.Centre.Y < from - 0.01f)
            .Select(ring => Thicker(ring, thick)).ToList();
        if (from < Arm[0].Centre.Y)
        {
            rings.Insert(0, Thicker(Section(Arm, from), thick));
        }

        // The cuff turns in and closes within the wrist, so that nobody looks through a wide one.
        rings.Add(Thicker(Section(Arm, cuff), thick + flare));
        rings.Add(Thicker(Section(Arm, cuff + 0.012f + flare), -0.03f));
        mesh.BothSides(() => mesh.Loft(12, [.. rings], open: true));
    }

    /// <summary>From the belt, or from lower, down to a hem, in folds that deepen towards it.</summary>
    public static void Skirt(
        MeshBuilder mesh, float thick, float hem, float flare, int folds, float depth, float from = Waist)
    {
        mesh.Skin = Human.Skirt;
        int first = mesh.CornerCount;
        Span<Ring> rings = stackalloc Ring[5];
        for (int i = 0; i < rings.Length; i++)
        {
            float y = float.Lerp(from, hem, i / 4f);
            float spread = thick + flare * MathF.Pow((Waist - y) / (Waist - hem), 0.6f);
            rings[i] = new Ring(y, 0.158f + spread, 0.116f + spread * 1.1f, square: 2.3f);
        }

        mesh.Loft(30, rings, open: true);
        if (from == Waist && !mesh.IsFar())
        {
            Lining(mesh, rings[^1]);
        }

        mesh.Rework(first, corner =>
        {
            var p = corner.Position;
            float low = Math.Clamp((Waist - p.Y) / (Waist - hem), 0, 1);
            float fold = MathF.Sin(MathF.Atan2(p.X, p.Z) * folds + 0.6f);
            float wider = 1 + (fold - 0.5f) * depth * low;
            return corner with
            {
                Position = new Vector3(p.X * wider, p.Y + fold * 0.008f * low, p.Z * wider),
                Colour = corner.Colour.Shade(1 + 0.12f * fold * low),
            };
        });
    }

    /// <summary>The inside of a skirt, so that a fallen man shows cloth from below and not nothing. It lies in deep shade anyway.</summary>
    private static void Lining(MeshBuilder mesh, Ring hem)
    {
        var outside = mesh.Colour;
        mesh.Colour = outside.Shade(1.2f);
        var waist = new Ring(0.97f, 0.1f, 0.06f);
        mesh.Sheet(mesh.Cuts(16), 2, Vector2.One, (u, v) => Vector3.Lerp(On(Thicker(hem, -0.012f), u * 360), On(waist, u * 360), v));
        mesh.Colour = outside;
    }

    public static void Belt(MeshBuilder mesh, float thick, Colour buckle)
    {
        if (mesh.Detail == Detail.Far)
        {
            return;
        }

        mesh.Skin = Human.Torso;
        mesh.Paint(Surface.Leather, 0x4E3626);
        mesh.Loft(20,
        [
            new(1.030f, 0.156f + thick, 0.116f + thick, 0.001f, square: 2.3f),
            new(1.036f, 0.163f + thick, 0.122f + thick, 0.001f, square: 2.3f),
            new(1.072f, 0.163f + thick, 0.122f + thick, 0.001f, square: 2.3f),
            new(1.078f, 0.154f + thick, 0.114f + thick, 0.001f, square: 2.3f),
        ]);
        if (mesh.IsNear)
        {
            mesh.Paint(Surface.Steel, buckle);
            mesh.Box(new Vector3(0, 1.028f, 0.126f + thick), new Vector3(0.05f, 0.052f, 0.012f), 0.004f);
        }
    }

    /// <summary>The left fist, closed around a bar that points forward. A glove is the same, a little thicker.</summary>
    public static void Fist(MeshBuilder mesh, float thick = 0)
    {
        const float size = 1.08f;
        mesh.Skin = Human.Arm;
        using var _ = mesh.Within(Matrix4x4.CreateScale(size, size, size, new Vector3(-0.224f, 0.82f, 0.02f)));
        Loft(8,
        [
            new(0.915f, 0.026f, 0.030f, 0.002f, -0.220f),
            new(0.885f, 0.027f, 0.036f, 0.006f, -0.222f),
            new(0.850f, 0.025f, 0.045f, 0.014f, -0.229f, square: 2.6f),
            new(0.815f, 0.020f, 0.046f, 0.019f, -0.236f, square: 2.8f),
            new(0.795f, 0.012f, 0.043f, 0.020f, -0.234f, square: 2.8f),
        ]);
        if (!mesh.IsNear)
        {
            return;
        }

        // Fingers curl from the knuckles under the bar and up on the inside; the thumb lies across them.
        for (int finger = 0; finger < 4; finger++)
        {
            float z = -0.013f + finger * 0.0225f;
            Loft(6,
            [
                new(new Vector3(-0.244f, 0.822f, z), 0.011f, 0.011f),
                new(new Vector3(-0.238f, 0.789f, z), 0.012f, 0.012f),
                new(new Vector3(-0.212f, 0.780f, z), 0.011f, 0.011f),
                new(new Vector3(-0.200f, 0.806f, z), 0.010f, 0.010f),
            ]);
        }

        Loft(6,
        [
            new(new Vector3(-0.212f, 0.862f, 0.036f), 0.012f, 0.013f),
            new(new Vector3(-0.198f, 0.832f, 0.056f), 0.012f, 0.012f),
            new(new Vector3(-0.204f, 0.806f, 0.052f), 0.009f, 0.009f),
        ]);

        void Loft(int sides, Ring[] rings) => mesh.Loft(sides, Array.ConvertAll(rings, ring => Thicker(ring, thick)));
    }

    public static Ring Thicker(Ring ring, float thick) => ring with { Width = ring.Width + thick, Depth = ring.Depth + thick };

    /// <summary>The cross-section of a limb at any height; beyond its ends, that of the end.</summary>
    public static Ring Section(Ring[] rings, float y)
    {
        int next = 1;
        float way = MathF.Sign(rings[^1].Centre.Y - rings[0].Centre.Y);
        while (next < rings.Length - 1 && (y - rings[next].Centre.Y) * way > 0)
        {
            next++;
        }

        var (a, b) = (rings[next - 1], rings[next]);
        float share = Maths.InverseLerp(a.Centre.Y, b.Centre.Y, y);
        return new Ring(
            Vector3.Lerp(a.Centre, b.Centre, share) with { Y = y },
            float.Lerp(a.Width, b.Width, share),
            float.Lerp(a.Depth, b.Depth, share),
            float.Lerp(a.Square, b.Square, share));
    }

    /// <summary>A point on a ring, so many degrees from its front toward +x.</summary>
    public static Vector3 On(Ring ring, float degrees)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        float reach = MathF.Pow(MathF.Pow(MathF.Abs(cos), ring.Square) + MathF.Pow(MathF.Abs(sin), ring.Square), -1 / ring.Square);
        return ring.Centre + new Vector3(sin * ring.Width, 0, cos * ring.Depth) * reach;
    }

    public static Vector3 OnTrunk(float y, float degrees, float thick) => On(Thicker(Section(Trunk, y), thick), degrees);
}
