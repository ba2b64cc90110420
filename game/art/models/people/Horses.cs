using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.People;

/// <summary>A riding horse. Its coat takes the copy's tint.</summary>
public static class Horses
{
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

    private static readonly Colour Dark = 0x2E2420;

    public static void Steed(MeshBuilder mesh)
    {
        mesh.Crease = 70;
        mesh.Paint(Surface.Coat, Colour.White, tinted: true);
        mesh.Skin = Horse.Barrel;
        mesh.Loft(16, BarrelRings);
        mesh.Skin = Horse.Throat;
        mesh.Loft(14, NeckRings);
        Head(mesh);

        mesh.BothSides(() =>
        {
            mesh.Skin = Horse.FrontLeg;
            Leg(mesh, -0.16f,
            [
                (1.40f, 0.030f, 0.060f, 0.36f), (1.24f, 0.085f, 0.165f, 0.39f),
                (1.02f, 0.088f, 0.125f, 0.42f), (0.80f, 0.062f, 0.082f, 0.42f),
                (0.66f, 0.050f, 0.058f, 0.42f), (0.60f, 0.053f, 0.062f, 0.425f), (0.52f, 0.040f, 0.047f, 0.42f),
                (0.30f, 0.032f, 0.038f, 0.42f), (0.18f, 0.040f, 0.047f, 0.42f), (0.10f, 0.034f, 0.042f, 0.435f),
            ]);
            mesh.Skin = Horse.HindLeg;
            Leg(mesh, -0.17f,
            [
                (1.44f, 0.030f, 0.070f, -0.66f), (1.30f, 0.092f, 0.195f, -0.68f),
                (1.05f, 0.105f, 0.195f, -0.63f), (0.86f, 0.078f, 0.125f, -0.62f),
                (0.72f, 0.052f, 0.080f, -0.69f), (0.63f, 0.048f, 0.068f, -0.735f), (0.52f, 0.038f, 0.050f, -0.730f),
                (0.30f, 0.034f, 0.040f, -0.72f), (0.18f, 0.041f, 0.048f, -0.72f), (0.10f, 0.035f, 0.043f, -0.705f),
            ]);
        });
        Hair(mesh);
    }

    private static void Head(MeshBuilder mesh)
    {
        mesh.Skin = _ => new Binding(Horse.Head);
        using var _ = mesh.Within(Larger);
        mesh.Loft(14,
        [
            new(new Vector3(0, 2.080f, 0.955f), 0.045f, 0.055f),
            new(new Vector3(0, 2.050f, 1.010f), 0.076f, 0.105f),
            new(new Vector3(0, 1.985f, 1.095f), 0.088f, 0.132f),
            new(new Vector3(0, 1.890f, 1.205f), 0.078f, 0.108f),
            new(new Vector3(0, 1.780f, 1.325f), 0.056f, 0.076f),
            new(new Vector3(0, 1.690f, 1.425f), 0.055f, 0.070f),
            new(new Vector3(0, 1.650f, 1.470f), 0.040f, 0.050f),
            new(new Vector3(0, 1.635f, 1.485f), 0.012f, 0.016f),
        ]);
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

        mesh.Paint(Surface.Plain, 0x16110E);
        mesh.BothSides(() =>
        {
            mesh.Blob(6, new(-0.074f, 1.985f, 1.135f), new(0.014f, 0.019f, 0.019f));
            mesh.Blob(5, new(-0.036f, 1.690f, 1.462f), new(0.010f, 0.014f, 0.012f));
        });
    }

    private static void Leg(MeshBuilder mesh, float x, ReadOnlySpan<(float Y, float Width, float Depth, float Z)> rings)
    {
        mesh.Paint(Surface.Coat, Colour.White, tinted: true);
        var first = mesh.CornerCount;
        Span<Ring> leg = stackalloc Ring[rings.Length];
        for (var i = 0; i < rings.Length; i++)
        {
            leg[i] = new Ring(rings[i].Y, rings[i].Width, rings[i].Depth, rings[i].Z, x);
        }

        mesh.Loft(10, leg);

        // Dark stockings.
        mesh.Rework(first, corner => corner with
        {
            Colour = corner.Colour.Mix(Dark, Math.Clamp((0.62f - corner.Position.Y) * 2.4f, 0, 0.85f)),
        });
        var foot = rings[^1];
        mesh.Paint(Surface.Leather, 0x4A4038);
        mesh.Loft(10,
        [
            new(0.105f, 0.036f, 0.044f, foot.Z, x),
            new(0.095f, 0.045f, 0.053f, foot.Z + 0.004f, x),
            new(0f, 0.060f, 0.070f, foot.Z + 0.018f, x),
        ]);
    }

    /// <summary>Mane and tail.</summary>
    private static void Hair(MeshBuilder mesh)
    {
        mesh.Crease = 50;
        mesh.Paint(Surface.Hair, Dark);
        mesh.Skin = Horse.Throat;
        mesh.Wind = _ => 0.05f;
        mesh.Loft(6,
        [
            new(new Vector3(0.010f, 1.560f, 0.400f), 0.020f, 0.040f),
            new(new Vector3(0.035f, 1.680f, 0.500f), 0.050f, 0.100f),
            new(new Vector3(0.040f, 1.860f, 0.650f), 0.048f, 0.110f),
            new(new Vector3(0.030f, 2.030f, 0.800f), 0.042f, 0.090f),
            new(new Vector3(0.005f, 2.130f, 0.930f), 0.032f, 0.050f),
            new(new Vector3(0, 2.120f, 1.040f), 0.022f, 0.024f),
            new(new Vector3(0, 2.040f, 1.130f), 0.006f, 0.008f),
        ]);
        mesh.Skin = _ => new Binding(Horse.Tail);
        mesh.Wind = p => Math.Clamp((1.2f - p.Y) * 0.5f, 0, 0.4f);
        mesh.Loft(8,
        [
            new(new Vector3(0, 1.400f, -0.900f), 0.030f, 0.030f),
            new(new Vector3(0, 1.370f, -1.030f), 0.045f, 0.040f),
            new(new Vector3(0, 1.180f, -1.130f), 0.065f, 0.055f),
            new(new Vector3(0, 0.880f, -1.160f), 0.070f, 0.060f),
            new(new Vector3(0, 0.620f, -1.130f), 0.035f, 0.035f),
            new(new Vector3(0, 0.520f, -1.110f), 0.005f, 0.005f),
        ]);
        mesh.Wind = null;
    }
}
