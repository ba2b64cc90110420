using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.People;

/// <summary>A head modelled like clay: a skull from level rings, then lumps pushed out of it and pressed into it.</summary>
public static class Head
{
    private static readonly Colour SkinTone = 0xFFFFFF;
    private static readonly Colour Flush = 0xF0A898;
    private static readonly Colour LipTone = 0xC87C70;

    /// <summary>A lump: where it sits (on both sides alike), how far it pushes, and how wide it spreads.</summary>
    private readonly record struct Lump(Vector3 At, Vector3 Push, Vector3 Spread);

    private static readonly Ring[] Skull =
    [
        new(1.440f, 0.066f, 0.064f, -0.014f),
        new(1.500f, 0.056f, 0.057f, -0.014f),
        new(1.550f, 0.054f, 0.060f, -0.006f),
        new(1.566f, 0.054f, 0.076f, 0.008f),
        new(1.582f, 0.063f, 0.087f, 0.010f),
        new(1.597f, 0.069f, 0.091f, 0.008f),
        new(1.610f, 0.075f, 0.094f, 0.005f),
        new(1.622f, 0.078f, 0.096f, 0.003f),
        new(1.634f, 0.081f, 0.098f, 0.001f),
        new(1.646f, 0.083f, 0.100f, -0.001f),
        new(1.658f, 0.085f, 0.101f, -0.003f),
        new(1.670f, 0.086f, 0.102f, -0.004f),
        new(1.682f, 0.087f, 0.103f, -0.005f),
        new(1.694f, 0.089f, 0.104f, -0.007f),
        new(1.706f, 0.090f, 0.105f, -0.008f),
        new(1.720f, 0.090f, 0.105f, -0.009f),
        new(1.738f, 0.087f, 0.103f, -0.011f),
        new(1.758f, 0.081f, 0.096f, -0.013f),
        new(1.777f, 0.068f, 0.081f, -0.015f),
        new(1.792f, 0.046f, 0.057f, -0.017f),
        new(1.800f, 0.019f, 0.025f, -0.018f),
        new(1.802f, 0.000f, 0.000f, -0.018f),
    ];

    private static readonly Lump[] Features =
    [
        new(new(0, 1.641f, 0.100f), new(0, -0.004f, 0.034f), new(0.013f, 0.015f, 0.05f)), // tip of the nose
        new(new(0, 1.670f, 0.095f), new(0, 0, 0.020f), new(0.010f, 0.021f, 0.05f)), // its bridge
        new(new(0.017f, 1.635f, 0.095f), new(0.003f, 0, 0.010f), new(0.008f, 0.008f, 0.05f)), // nostrils
        new(new(0.037f, 1.684f, 0.085f), new(0, 0, -0.017f), new(0.020f, 0.012f, 0.05f)), // eye sockets
        new(new(0.032f, 1.711f, 0.090f), new(0, 0, 0.011f), new(0.028f, 0.009f, 0.05f)), // brow
        new(new(0.056f, 1.655f, 0.070f), new(0.007f, 0, 0.009f), new(0.018f, 0.014f, 0.05f)), // cheekbones
        new(new(0.049f, 1.620f, 0.080f), new(-0.005f, 0, -0.007f), new(0.016f, 0.016f, 0.05f)), // hollow cheeks
        new(new(0, 1.615f, 0.095f), new(0, 0, 0.008f), new(0.024f, 0.008f, 0.05f)), // lips
        new(new(0, 1.597f, 0.095f), new(0, 0, -0.006f), new(0.022f, 0.006f, 0.05f)), // hollow below them
        new(new(0, 1.577f, 0.090f), new(0, 0, 0.013f), new(0.026f, 0.012f, 0.05f)), // chin
        new(new(0.065f, 1.585f, 0.010f), new(0.008f, 0, 0), new(0.02f, 0.016f, 0.04f)), // corners of the jaw
    ];

    public static void Man(MeshBuilder mesh)
    {
        mesh.Skin = Human.Torso;
        mesh.Crease = 180;
        mesh.Paint(Surface.Skin, SkinTone, tinted: true);
        var first = mesh.CornerCount;
        Shell(mesh, _ => 0);
        mesh.Rework(first, corner => corner with { Colour = Blush(corner.Position) });
        if (mesh.Detail != Detail.Far)
        {
            mesh.BothSides(() => Ear(mesh));
            mesh.BothSides(() => Eye(mesh));
            mesh.Paint(Surface.Plain, 0x6A3A34);
            mesh.Loft(4,
            [
                new(new Vector3(-0.024f, 1.606f, 0.092f), 0.001f, 0.001f),
                new(new Vector3(0, 1.609f, 0.1045f), 0.0022f, 0.003f),
                new(new Vector3(0.024f, 1.606f, 0.092f), 0.001f, 0.001f),
            ]);
        }
    }

    /// <summary>
    /// The head's surface, thickened outwards. Hair, beards and hoods are shells of their own thickness;
    /// where that is below zero the shell dives under the skin and ends.
    /// </summary>
    public static void Shell(MeshBuilder mesh, Func<Vector3, float> thickness)
    {
        var first = mesh.CornerCount;
        mesh.Loft(28, Skull, open: true);
        mesh.Rework(first, corner => corner with { Position = Featured(DrawnForward(corner.Position)) });
        mesh.Cut(first, corner => thickness(corner.Position) >= 0);
        mesh.Rework(first, corner =>
        {
            var place = corner.Position;
            var outward = Vector3.Normalize(place - new Vector3(0, MathF.Min(place.Y, 1.70f) - 0.02f, -0.01f));
            return corner with { Position = place + (outward * thickness(place)) };
        });
    }

    /// <summary>Draws the corners together in the face, where the fine shapes are.</summary>
    private static Vector3 DrawnForward(Vector3 p)
    {
        if (p.Y < 1.56f)
        {
            return p;
        }

        var around = MathF.Atan2(p.X, p.Z);
        var closer = around - (0.32f * MathF.Sin(around));
        var reach = new Vector2(p.X, p.Z).Length() * Oval(closer) / Oval(around);
        return new Vector3(MathF.Sin(closer) * reach, p.Y, MathF.Cos(closer) * reach);

        static float Oval(float angle) =>
            1 / new Vector2(MathF.Sin(angle) / 0.086f, MathF.Cos(angle) / 0.102f).Length();
    }

    private static Vector3 Featured(Vector3 p)
    {
        var push = Vector3.Zero;
        foreach (var lump in Features)
        {
            push += lump.Push * Nearness(p, lump.At, lump.Spread);
        }

        return p + push with { X = push.X * MathF.Sign(p.X) };
    }

    private static Colour Blush(Vector3 p) => SkinTone
        .Mix(Flush, 0.45f * Nearness(p, new(0.045f, 1.645f, 0.08f), new(0.025f, 0.02f, 0.05f)))
        .Mix(Flush, 0.7f * Nearness(p, new(0, 1.64f, 0.12f), new(0.015f, 0.014f, 0.05f)))
        .Mix(LipTone, Nearness(p, new(0, 1.612f, 0.1f), new(0.022f, 0.008f, 0.05f)));

    private static float Nearness(Vector3 p, Vector3 centre, Vector3 spread) =>
        MathF.Exp(-((p with { X = MathF.Abs(p.X) } - centre) / spread).LengthSquared());

    private static void Ear(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Skin, Flush.Mix(SkinTone, 0.4f), tinted: true);
        using (mesh.At(new Vector3(-0.088f, 1.658f, -0.008f), yaw: 20, roll: -7))
        {
            mesh.Loft(8,
            [
                new(-0.030f, 0.004f, 0.007f, 0.006f),
                new(-0.016f, 0.009f, 0.013f, 0.003f),
                new(0.012f, 0.012f, 0.019f, 0),
                new(0.028f, 0.010f, 0.015f, -0.002f),
                new(0.036f, 0.003f, 0.006f, -0.002f),
            ]);
        }
    }

    /// <summary>White, iris and the line of the upper lid, each a step in front of the last.</summary>
    private static void Eye(MeshBuilder mesh)
    {
        using (mesh.At(new Vector3(-0.036f, 1.685f, 0.0845f), yaw: -14))
        {
            mesh.Paint(Surface.Plain, 0xE9E0D2);
            Disc(mesh, Vector3.Zero, 0.0175f, 0.0092f);
            mesh.Paint(Surface.Plain, 0x33261E);
            Disc(mesh, new Vector3(0.0015f, 0.001f, 0.0025f), 0.0078f, 0.0086f);
            mesh.Paint(Surface.Plain, 0x4A3026);
            Disc(mesh, new Vector3(0, 0.0095f, 0.003f), 0.0195f, 0.003f);
        }
    }

    private static void Disc(MeshBuilder mesh, Vector3 centre, float width, float height)
    {
        const int sides = 8;
        for (var i = 0; i < sides; i++)
        {
            mesh.Triangle(centre, Rim(i + 1), Rim(i));
        }

        Vector3 Rim(int i)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / sides);
            return centre + new Vector3(cos * width, sin * height, 0);
        }
    }
}
