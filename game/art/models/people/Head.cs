using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.People;

/// <summary>A head modelled like clay: a skull from level rings, then lumps pushed out of it and pressed into it.</summary>
internal sealed class Head
{
    private static readonly Colour SkinTone = 0xFFFFFF;
    private static readonly Colour Flush = 0xF0A898;
    private static readonly Colour UnderJaw = 0xB89488;
    private static readonly Colour Hollow = 0x94706A;
    private static readonly Colour Shaven = 0xA09C9C;
    private static readonly Colour LipTone = 0xC87C70;

    /// <summary>A lump: where it sits (on both sides alike), how far it pushes, and how wide it spreads.</summary>
    private readonly record struct Lump(Vector3 At, Vector3 Push, Vector3 Spread);

    private static readonly Ring[] Skull =
    [
        new(1.440f, 0.066f, 0.064f, -0.014f),
        new(1.500f, 0.054f, 0.055f, -0.016f),
        new(1.545f, 0.050f, 0.053f, -0.016f),
        new(1.558f, 0.051f, 0.058f, -0.012f),
        new(1.563f, 0.053f, 0.076f, 0.006f),
        new(1.571f, 0.058f, 0.085f, 0.011f),
        new(1.583f, 0.064f, 0.088f, 0.010f),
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

    private readonly Lump[] features;
    private readonly Colour iris;
    private readonly float lids;

    /// <summary>The head that a design describes; without one, the plain head on which hats and hair are made.</summary>
    public Head(Design? design = null)
    {
        IsWoman = design?.Kind == "woman";
        bool eastern = design?.Has("eastern") == true;
        float soft = IsWoman ? 0.65f : 1;
        float nose = Vary(0.75f, 1.2f, 1) * (eastern ? 0.7f : 1) * (IsWoman ? 0.8f : 1);
        float cheeks = Vary(0.3f, 1.5f, 2) + (eastern ? 0.5f : 0);
        float jaw = IsWoman ? -0.5f : Vary(0.2f, 1.4f, 3);
        lids = Vary(0.85f, 1.1f, 4) * (eastern ? 0.72f : 1) * (IsWoman ? 1.15f : 1);
        iris = design is null || eastern ? 0x3A2A20 : design.Pick<Colour>(0x4A3422, 0x4A6478, 0x3A2A20, 0x566440);
        features =
        [
            // tip of the nose
            new(new(0, 1.641f, 0.100f), new(0, Vary(-0.008f, 0.001f, 5), 0.030f * nose), new(Vary(0.011f, 0.016f, 6), 0.015f, 0.05f)),
            new(new(0, 1.670f, 0.095f), new(0, 0, Vary(0.012f, 0.024f, 7) * nose), new(0.010f, 0.021f, 0.05f)), // its bridge
            new(new(0.017f, 1.635f, 0.095f), new(0.003f, 0, 0.010f * soft), new(0.008f, 0.008f, 0.05f)), // nostrils
            new(new(0.037f, 1.684f, 0.085f), new(0, 0, -0.016f), new(0.020f, 0.012f, 0.05f)), // eye sockets
            new(new(0.032f, 1.711f, 0.090f), new(0, 0, 0.010f * soft), new(0.028f, 0.009f, 0.05f)), // brow
            new(new(0.056f, 1.655f, 0.070f), new Vector3(0.005f, 0, 0.007f) * cheeks, new(0.018f, 0.014f, 0.05f)), // cheekbones
            new(new(0.049f, 1.620f, 0.080f), new Vector3(-0.005f, 0, -0.007f) * Vary(-0.4f, 1.3f, 8), new(0.016f, 0.016f, 0.05f)), // cheeks
            new(new(0, 1.615f, 0.095f), new(0, 0, 0.007f), new(0.024f, 0.008f, 0.05f)), // lips
            new(new(0, 1.597f, 0.095f), new(0, 0, -0.005f), new(0.022f, 0.006f, 0.05f)), // hollow below them
            new(new(0, 1.577f, 0.090f), new(0, 0, Vary(0.006f, 0.016f, 9) * soft), new(0.026f, 0.012f, 0.05f)), // chin
            new(new(0.062f, 1.585f, 0.020f), new(0.009f * jaw, 0, 0), new(0.024f, 0.02f, 0.05f)), // corners of the jaw
        ];

        float Vary(float from, float to, int salt) => design?.Vary(from, to, salt) ?? (from + to) / 2;
    }

    public static Head Plain { get; } = new();

    public bool IsWoman { get; }

    /// <summary>Skin, ears, eyes and mouth. A face's texture lies over the front of it.</summary>
    public void Build(MeshBuilder mesh)
    {
        mesh.Skin = Human.Neck;
        mesh.Crease = 180;
        mesh.Paint(Surface.Face, SkinTone, tinted: true);
        int first = mesh.CornerCount;
        Shell(mesh, _ => 0);
        mesh.Rework(first, corner => corner with
        {
            Colour = Blush(corner.Position),
            Pattern = new Vector2(0.5f - corner.Position.X / 0.2f,
                (corner.Position.Y - 1.55f) / 0.22f + MathF.Min(0, corner.Position.Z * 30)),
        });
        if (mesh.IsFar())
        {
            return;
        }

        mesh.BothSides(() => Ear(mesh));
        mesh.BothSides(() => Eye(mesh));
        mesh.Paint(Surface.Plain, IsWoman ? 0x9A4440 : 0x6A3A34);
        float lip = IsWoman ? 0.0042f : 0.002f;
        mesh.BothSides(() =>
            mesh.Cord(4, lip, 0.0008f, new(0, 1.609f, 0.1035f), new(-0.012f, 1.609f, 0.1005f), new(-0.024f, 1.608f, 0.094f)));
    }

    /// <summary>
    /// The head's surface, thickened outwards. Hair, beards and hoods are shells of their own thickness;
    /// where that is below zero the shell dives under the skin and ends.
    /// </summary>
    public void Shell(MeshBuilder mesh, Func<Vector3, float> thickness)
    {
        int first = mesh.CornerCount;

        // A loft tilts its rings along its path, which would hang the chin low: so they are stacked straight and moved afterwards.
        mesh.Loft(40, [.. Skull.Select(ring => ring with { Centre = ring.Centre.WithZ(0) })], open: true);
        mesh.Rework(first, corner => corner with
        {
            Position = corner.Position + Vector3.UnitZ * Garment.Section(Skull, corner.Position.Y).Centre.Z,
        });
        mesh.Rework(first, corner => corner with { Position = Featured(DrawnForward(corner.Position)) });
        mesh.Cut(first, corner => thickness(corner.Position) >= 0);
        mesh.Rework(first, corner =>
        {
            var place = corner.Position;
            var outward = Vector3.Normalize(place - new Vector3(0, MathF.Min(place.Y, 1.70f) - 0.02f, -0.01f));
            return corner with { Position = place + outward * thickness(place) };
        });
    }

    /// <summary>Draws the corners together in the face, where the fine shapes are.</summary>
    private static Vector3 DrawnForward(Vector3 p)
    {
        if (p.Y < 1.55f)
        {
            return p;
        }

        float around = MathF.Atan2(p.X, p.Z);
        float closer = around - 0.32f * MathF.Sin(around);
        float reach = new Vector2(p.X, p.Z).Length() * Oval(closer) / Oval(around);
        return new Vector3(MathF.Sin(closer) * reach, p.Y, MathF.Cos(closer) * reach);

        static float Oval(float angle) =>
            1 / new Vector2(MathF.Sin(angle) / 0.086f, MathF.Cos(angle) / 0.102f).Length();
    }

    private Vector3 Featured(Vector3 p)
    {
        var push = Vector3.Zero;
        foreach (var lump in features)
        {
            push += lump.Push * Nearness(p, lump.At, lump.Spread);
        }

        return p + push with { X = push.X * MathF.Sign(p.X) };
    }

    /// <summary>Strong sun flattens a face, so its hollows are painted in; a man's are deeper, and his jaw is shadowed.</summary>
    private Colour Blush(Vector3 p) => SkinTone.Shade(IsWoman ? 0.96f : 0.9f)
        .Mix(Hollow, (IsWoman ? 0.4f : 0.8f) * Nearness(p, new(0.032f, 1.688f, 0.08f), new(0.024f, 0.016f, 0.05f)))
        .Mix(Hollow, (IsWoman ? 0.1f : 0.4f) * Nearness(p, new(0.056f, 1.622f, 0.06f), new(0.018f, 0.02f, 0.05f)))
        .Mix(Hollow, 0.45f * Nearness(p, new(0.021f, 1.645f, 0.095f), new(0.008f, 0.022f, 0.05f)))
        .Mix(Shaven, IsWoman ? 0 : 0.5f * Nearness(p, new(0.02f, 1.585f, 0.08f), new(0.06f, 0.035f, 0.08f)))
        .Mix(Flush, 0.35f * Nearness(p, new(0.045f, 1.645f, 0.08f), new(0.025f, 0.02f, 0.05f)))
        .Mix(Flush, 0.4f * Nearness(p, new(0, 1.64f, 0.12f), new(0.015f, 0.014f, 0.05f)))
        .Mix(UnderJaw, 0.6f * Maths.Ease(1.568f, 1.556f, p.Y) * Maths.Ease(-0.03f, 0.03f, p.Z))
        .Mix(LipTone, Nearness(p, new(0, 1.612f, 0.1f), new(0.022f, 0.008f, 0.05f)));

    private static float Nearness(Vector3 p, Vector3 centre, Vector3 spread) =>
        MathF.Exp(-((p with { X = MathF.Abs(p.X) } - centre) / spread).LengthSquared());

    private static void Ear(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Skin, Flush.Mix(SkinTone, 0.4f).Shade(0.9f), tinted: true);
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

    /// <summary>White, iris, pupil and the line of the upper lid, each a step in front of the last.</summary>
    private void Eye(MeshBuilder mesh)
    {
        using var _ = mesh.At(new Vector3(-0.035f, 1.685f, 0.0845f), yaw: -16);
        mesh.Paint(Surface.Plain, 0xD8CEC0);
        Disc(mesh, Vector3.Zero, 0.0155f, 0.0072f * lids);
        mesh.Paint(Surface.Plain, iris);
        Disc(mesh, new Vector3(0.0015f, 0.0008f, 0.001f), 0.0072f, 0.007f * lids);
        mesh.Paint(Surface.Plain, 0x14100E);
        Disc(mesh, new Vector3(0.0015f, 0.0008f, 0.0016f), 0.0034f, 0.0036f);
        mesh.Paint(Surface.Plain, 0x3E2A22);
        Disc(mesh, new Vector3(0, 0.0068f * lids, 0.0022f), 0.018f, 0.0024f);
    }

    private static void Disc(MeshBuilder mesh, Vector3 centre, float width, float height)
    {
        const int sides = 10;
        for (int i = 0; i < sides; i++)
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
