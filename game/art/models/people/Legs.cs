using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.People;

/// <summary>Hose, shoes, boots and the armour of the leg. The hose takes the copy's tint.</summary>
public static class Legs
{
    private static readonly Colour DarkLeather = 0x5A4030;

    private static readonly Ring[] Leg =
    [
        new(0.970f, 0.088f, 0.098f, -0.005f, -0.088f),
        new(0.860f, 0.086f, 0.096f, 0.000f, -0.096f),
        new(0.700f, 0.074f, 0.082f, 0.004f, -0.102f),
        new(0.560f, 0.060f, 0.066f, 0.004f, -0.107f),
        new(0.500f, 0.056f, 0.062f, 0.006f, -0.109f),
        new(0.440f, 0.053f, 0.058f, -0.002f, -0.110f),
        new(0.350f, 0.056f, 0.063f, -0.014f, -0.111f),
        new(0.220f, 0.044f, 0.049f, -0.012f, -0.111f),
        new(0.090f, 0.034f, 0.039f, -0.008f, -0.111f),
    ];

    public static void HoseAndShoes(MeshBuilder mesh)
    {
        mesh.Skin = Human.Leg;
        mesh.BothSides(() =>
        {
            Hose(mesh);
            mesh.Paint(Surface.Leather, DarkLeather);
            Foot(mesh);
            Shaft(mesh, 0.13f, 0.006f);
        });
    }

    /// <summary>Bands of linen wound around the calves, as a peasant wears them.</summary>
    public static void WrapsAndShoes(MeshBuilder mesh)
    {
        HoseAndShoes(mesh);
        mesh.Paint(Surface.Cloth, 0xB8A888);
        mesh.BothSides(() =>
        {
            var bands = mesh.IsNear ? 7 : 0;
            for (var i = 0; i < bands; i++)
            {
                Band(mesh, 0.16f + (0.037f * i), 0.022f, 0.005f + (0.002f * (i % 2)));
            }
        });
    }

    public static void HoseAndBoots(MeshBuilder mesh)
    {
        mesh.Skin = Human.Leg;
        mesh.BothSides(() =>
        {
            Hose(mesh);
            mesh.Paint(Surface.Leather, 0x6B4A32);
            Foot(mesh);
            Shaft(mesh, 0.40f, 0.009f);
            mesh.Colour = 0x8A6444;
            Band(mesh, 0.395f, 0.035f, 0.014f);
        });
    }

    public static void MailHose(MeshBuilder mesh)
    {
        mesh.Skin = Human.Leg;
        mesh.BothSides(() =>
        {
            mesh.Paint(Surface.Mail, 0x84888E);
            mesh.Loft(12, Leg, open: true);
            Foot(mesh);
        });
    }

    /// <summary>Plate over mail: thigh plate, knee cup, greave and shoe.</summary>
    public static void Plate(MeshBuilder mesh)
    {
        MailHose(mesh);
        mesh.Paint(Surface.Steel, 0xB4B8BE);
        mesh.BothSides(() =>
        {
            Shaft(mesh, 0.45f, 0.012f);
            mesh.Loft(10,
            [
                new(0.455f, 0.062f, 0.066f, 0.004f, -0.109f),
                new(0.500f, 0.072f, 0.080f, 0.008f, -0.109f),
                new(0.550f, 0.068f, 0.073f, 0.005f, -0.108f),
            ]);
            mesh.Loft(10,
            [
                new(0.545f, 0.070f, 0.076f, 0.005f, -0.107f),
                new(0.700f, 0.084f, 0.093f, 0.005f, -0.103f),
                new(0.790f, 0.090f, 0.100f, 0.003f, -0.100f),
            ]);
            Foot(mesh, 0.004f);
        });
    }

    private static void Hose(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Cloth, Colour.White, tinted: true);
        mesh.Loft(12, Leg, open: true);
    }

    private static void Foot(MeshBuilder mesh, float thicker = 0)
    {
        using (mesh.At(new Vector3(-0.111f, 0, 0), yaw: -7))
        {
            mesh.Loft(10,
            [
                new(new Vector3(0, 0.045f, -0.062f), 0.022f, 0.036f, 2.4f),
                new(new Vector3(0, 0.055f, -0.045f), 0.036f + thicker, 0.055f, 2.6f),
                new(new Vector3(0, 0.055f, 0.015f), 0.038f + thicker, 0.055f, 2.6f),
                new(new Vector3(0, 0.042f, 0.070f), 0.044f + thicker, 0.042f, 2.8f),
                new(new Vector3(0, 0.032f, 0.130f), 0.046f + thicker, 0.032f, 2.6f),
                new(new Vector3(0, 0.024f, 0.175f), 0.032f + thicker, 0.023f, 2.2f),
                new(new Vector3(0, 0.022f, 0.200f), 0.010f, 0.010f),
            ]);
        }
    }

    /// <summary>A shoe's or boot's upper part, from the ankle to a height.</summary>
    private static void Shaft(MeshBuilder mesh, float top, float thick)
    {
        Span<Ring> rings = stackalloc Ring[4];
        for (var i = 0; i < rings.Length; i++)
        {
            rings[i] = Around(float.Lerp(0.05f, top, i / 3f), thick);
        }

        mesh.Loft(12, rings, open: mesh.Detail == Detail.Far);
    }

    private static void Band(MeshBuilder mesh, float y, float height, float thick) =>
        mesh.Loft(10, [Around(y - (height / 2), thick), Around(y, thick + 0.003f), Around(y + (height / 2), thick)]);

    /// <summary>A ring around the leg at any height.</summary>
    private static Ring Around(float y, float thick)
    {
        var i = 1;
        while (i < Leg.Length - 1 && Leg[i].Centre.Y > y)
        {
            i++;
        }

        var (above, below) = (Leg[i - 1], Leg[i]);
        var share = Math.Clamp((above.Centre.Y - y) / (above.Centre.Y - below.Centre.Y), 0, 1);
        var centre = Vector3.Lerp(above.Centre, below.Centre, share) with { Y = y };
        return new Ring(
            centre,
            float.Lerp(above.Width, below.Width, share) + thick,
            float.Lerp(above.Depth, below.Depth, share) + thick);
    }
}
