using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.People;

/// <summary>What people wear on their heads. Cloth parts take the copy's tint.</summary>
public static class Helmets
{
    private static readonly Colour Iron = 0x9EA3AA;
    private static readonly Colour Polished = 0xBCC0C6;
    private static readonly Colour Brass = 0xC9A254;

    /// <summary>Middle of the skull, seen from above.</summary>
    private const float Z = -0.008f;

    public static void IronCap(MeshBuilder mesh)
    {
        Lining(mesh);
        OnHead(mesh);
        mesh.Paint(Surface.Steel, Iron);
        mesh.Loft(20,
        [
            new(1.728f, 0.101f, 0.117f, Z),
            new(1.750f, 0.101f, 0.116f, Z),
            new(1.780f, 0.090f, 0.104f, Z),
            new(1.808f, 0.066f, 0.077f, Z),
            new(1.825f, 0.033f, 0.039f, Z),
            new(1.831f, 0.006f, 0.008f, Z),
        ]);
        Band(mesh, 1.716f, 1.742f, 0.106f, 0.122f);
        Rivets(mesh, 1.729f, 0.107f, 0.123f, 12);
        Ridge(mesh, 1.832f);
    }

    public static void NasalHelm(MeshBuilder mesh)
    {
        Coif(mesh);
        OnHead(mesh);
        mesh.Paint(Surface.Steel, Iron);
        mesh.Loft(20,
        [
            new(1.728f, 0.103f, 0.119f, Z),
            new(1.762f, 0.098f, 0.113f, Z),
            new(1.800f, 0.078f, 0.090f, Z),
            new(1.840f, 0.044f, 0.051f, Z),
            new(1.868f, 0.014f, 0.016f, Z),
            new(1.876f, 0.004f, 0.004f, Z),
        ]);
        mesh.Paint(Surface.Steel, Polished);
        Band(mesh, 1.718f, 1.746f, 0.108f, 0.124f);
        Rivets(mesh, 1.732f, 0.109f, 0.125f, 12);

        // The nasal widens towards its tip and follows the nose.
        mesh.Loft(6,
        [
            new(1.640f, 0.015f, 0.003f, 0.139f),
            new(1.655f, 0.018f, 0.004f, 0.139f),
            new(1.690f, 0.012f, 0.004f, 0.129f),
            new(1.745f, 0.013f, 0.004f, 0.117f),
        ]);
    }

    public static void KettleHat(MeshBuilder mesh)
    {
        Lining(mesh);
        OnHead(mesh);
        mesh.Paint(Surface.Steel, Iron);
        mesh.Loft(24,
        [
            new(1.722f, 0.172f, 0.184f, Z),
            new(1.726f, 0.174f, 0.186f, Z),
            new(1.748f, 0.128f, 0.143f, Z),
            new(1.757f, 0.106f, 0.122f, Z),
            new(1.790f, 0.097f, 0.112f, Z),
            new(1.822f, 0.073f, 0.085f, Z),
            new(1.842f, 0.036f, 0.042f, Z),
            new(1.849f, 0.006f, 0.008f, Z),
        ]);
        mesh.Paint(Surface.Steel, Polished);
        Band(mesh, 1.756f, 1.772f, 0.107f, 0.123f);
        Rivets(mesh, 1.764f, 0.108f, 0.124f, 14);
        Ridge(mesh, 1.850f);
        ChinStrap(mesh);
    }

    public static void GreatHelm(MeshBuilder mesh)
    {
        OnHead(mesh);
        mesh.Paint(Surface.Steel, Polished);
        mesh.Loft(20,
        [
            new(1.530f, 0.100f, 0.122f, 0.006f),
            new(1.560f, 0.108f, 0.132f, 0.006f),
            new(1.690f, 0.113f, 0.136f, 0.002f),
            new(1.790f, 0.106f, 0.124f, -0.004f),
            new(1.818f, 0.078f, 0.092f, -0.006f),
            new(1.826f, 0.010f, 0.012f, -0.006f),
        ]);

        // A brass cross frames the dark eye slits.
        mesh.Paint(Surface.Steel, Brass);
        mesh.Loft(20,
        [
            new(1.674f, 0.114f, 0.137f, 0.002f),
            new(1.676f, 0.118f, 0.141f, 0.002f),
            new(1.712f, 0.117f, 0.140f, 0.001f),
            new(1.714f, 0.112f, 0.135f, 0.001f),
        ]);
        mesh.Loft(4,
        [
            new(1.548f, 0.013f, 0.006f, 0.135f),
            new(1.690f, 0.013f, 0.006f, 0.140f),
            new(1.792f, 0.012f, 0.006f, 0.122f),
        ]);
        mesh.Paint(Surface.Plain, 0x14110F);
        mesh.BothSides(() =>
        {
            mesh.Loft(4,
            [
                new(new Vector3(-0.018f, 1.694f, 0.141f), 0.006f, 0.0065f),
                new(new Vector3(-0.055f, 1.694f, 0.125f), 0.006f, 0.0065f),
                new(new Vector3(-0.085f, 1.694f, 0.101f), 0.004f, 0.005f),
            ]);
            for (var hole = 0; hole < (mesh.IsNear ? 6 : 0); hole++)
            {
                var (column, row) = (hole % 3, hole / 3);
                mesh.Box(
                    new Vector3(-0.028f - (0.02f * column), 1.60f + (0.025f * row), 0.131f - (0.007f * column)),
                    new Vector3(0.007f, 0.011f, 0.008f));
            }
        });
    }

    /// <summary>A hood with a cape over the shoulders.</summary>
    public static void Hood(MeshBuilder mesh)
    {
        mesh.Skin = Human.Torso;
        mesh.Crease = 70;
        mesh.Paint(Surface.Cloth, Colour.White, tinted: true);
        Head.Shell(mesh, p => FaceIsOpen(p, 0.062f) ? -0.015f : 0.026f + (0.02f * Math.Clamp((-p.Z - 0.04f) / 0.06f, 0, 1)));
        Cape(mesh, 0.024f, 1.36f);
    }

    public static void FurCap(MeshBuilder mesh)
    {
        OnHead(mesh);
        mesh.Paint(Surface.Cloth, Colour.White, tinted: true);
        mesh.Loft(16,
        [
            new(1.730f, 0.100f, 0.114f, Z),
            new(1.790f, 0.098f, 0.110f, Z - 0.004f),
            new(1.830f, 0.078f, 0.088f, Z - 0.012f),
            new(1.850f, 0.040f, 0.046f, Z - 0.022f),
            new(1.856f, 0.008f, 0.010f, Z - 0.026f),
        ]);
        mesh.Paint(Surface.Hair, 0x6E5238);
        mesh.Crease = 25;
        var first = mesh.CornerCount;
        mesh.Loft(18,
        [
            new(1.712f, 0.100f, 0.114f, Z),
            new(1.718f, 0.117f, 0.131f, Z),
            new(1.742f, 0.124f, 0.138f, Z),
            new(1.766f, 0.117f, 0.131f, Z),
            new(1.772f, 0.099f, 0.112f, Z),
        ]);

        // Tufts: every corner stands out differently.
        mesh.Rework(first, corner =>
        {
            var p = corner.Position;
            var tuft = Noise.At((int)(p.X * 400), (int)(p.Z * 400), (int)(p.Y * 100)) * 0.012f;
            return corner with { Position = p + (Vector3.Normalize(p with { Y = 0 }) * tuft) };
        });
    }

    /// <summary>A mail hood that leaves the face free, worn alone or under a helmet.</summary>
    public static void Coif(MeshBuilder mesh)
    {
        mesh.Skin = Human.Torso;
        mesh.Crease = 70;
        mesh.Paint(Surface.Mail, 0x84888E);
        Head.Shell(mesh, p => FaceIsOpen(p, 0.058f) ? -0.015f : p.Y > 1.71f ? 0.003f : 0.011f);
        Cape(mesh, 0.016f, 1.42f);
    }

    /// <summary>The padded linen cap under open helmets; it covers ears and nape.</summary>
    private static void Lining(MeshBuilder mesh)
    {
        mesh.Skin = Human.Torso;
        mesh.Crease = 70;
        mesh.Paint(Surface.Leather, 0x6E5440);
        Head.Shell(mesh, p => p.Y > 1.56f && (p.Z < 0.012f || p.Y > 1.725f) ? 0.008f : -0.015f);
    }

    private static void OnHead(MeshBuilder mesh)
    {
        mesh.Crease = 42;
        mesh.Skin = _ => new Binding(Human.Head);
    }

    private static bool FaceIsOpen(Vector3 p, float half) =>
        p.Z > 0.02f && MathF.Abs(p.X) < half + 0.01f && p.Y is > 1.575f and < 1.735f;

    private static void Cape(MeshBuilder mesh, float thick, float hem)
    {
        mesh.Loft(18,
        [
            new(hem, 0.176f + thick, 0.112f + thick, -0.004f, square: 2.3f),
            new(1.440f, 0.172f + thick, 0.098f + thick, -0.006f, square: 2.3f),
            new(1.475f, 0.134f + thick, 0.084f + thick, -0.010f),
            new(1.505f, 0.084f + thick, 0.074f + thick, -0.010f),
            new(1.550f, 0.060f + thick, 0.066f + thick, -0.006f),
        ], open: true);
    }

    private static void Band(MeshBuilder mesh, float from, float to, float width, float depth) =>
        mesh.Loft(20,
        [
            new(from, width - 0.006f, depth - 0.006f, Z),
            new(from + 0.002f, width, depth, Z),
            new(to - 0.002f, width, depth, Z),
            new(to, width - 0.006f, depth - 0.006f, Z),
        ], open: true);

    private static void Rivets(MeshBuilder mesh, float y, float width, float depth, int count)
    {
        if (!mesh.IsNear)
        {
            return;
        }

        mesh.Paint(Surface.Steel, Brass);
        for (var i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * (i + 0.5f) / count);
            mesh.Box(new Vector3(sin * width, y - 0.004f, (cos * depth) + Z), new Vector3(0.008f), 0.002f);
        }
    }

    /// <summary>A comb from front to back over the crown.</summary>
    private static void Ridge(MeshBuilder mesh, float top)
    {
        mesh.Paint(Surface.Steel, Polished);
        mesh.Loft(4,
        [
            new(new Vector3(0, top - 0.075f, 0.100f), 0.005f, 0.006f),
            new(new Vector3(0, top - 0.028f, 0.068f), 0.006f, 0.007f),
            new(new Vector3(0, top, Z), 0.006f, 0.007f),
            new(new Vector3(0, top - 0.028f, -0.084f), 0.006f, 0.007f),
            new(new Vector3(0, top - 0.075f, -0.116f), 0.005f, 0.006f),
        ]);
    }

    private static void ChinStrap(MeshBuilder mesh)
    {
        if (!mesh.IsNear)
        {
            return;
        }

        mesh.Paint(Surface.Leather, 0x5A4030);
        mesh.BothSides(() => mesh.Loft(4,
        [
            new(new Vector3(-0.100f, 1.735f, 0.022f), 0.003f, 0.008f),
            new(new Vector3(-0.088f, 1.640f, 0.030f), 0.003f, 0.008f),
            new(new Vector3(-0.070f, 1.580f, 0.040f), 0.003f, 0.008f),
            new(new Vector3(-0.030f, 1.556f, 0.062f), 0.003f, 0.008f),
            new(new Vector3(0, 1.553f, 0.072f), 0.003f, 0.008f),
        ]));
    }
}
