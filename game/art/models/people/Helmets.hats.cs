using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.People;

// Headgear of cloth, felt, fur and straw.
internal static partial class Helmets
{
    private static readonly Colour Straw = 0xC8AC68;
    private static readonly Colour Lacquered = 0x28262A;

    private static float Hood(MeshBuilder mesh, Design design)
    {
        mesh.Cloth(design, shade: 0.9f);
        Cowl(mesh, 0.024f, 0.026f, 1.57f);
        Garment.Mantle(mesh, 0.026f, 1.38f);
        mesh.Cord(7, 0.06f, 0.006f, new(0, 1.75f, -0.075f), new(0, 1.73f, -0.145f), new(0, 1.66f, -0.185f),
            new(0, design.Vary(1.45f, 1.6f), -0.19f));
        return 1.83f;
    }

    private static float Wimple(MeshBuilder mesh, Design design)
    {
        mesh.Paint(Surface.Cloth, design.Main ?? 0xE2DCCC);
        Cowl(mesh, 0.009f, 0.012f, 1.575f);
        Curtain(mesh, 1.47f, 0.05f, gap: 62);
        OnHead(mesh);
        mesh.Trim(design);
        Band(mesh, Brow, Brow + 0.025f, Rim + 0.004f);
        return 1.82f;
    }

    /// <summary>Wound round head and shoulders, with coins on the brow. Odd variants veil the face up to the eyes.</summary>
    private static float Shawl(MeshBuilder mesh, Design design)
    {
        mesh.Cloth(design);
        Cowl(mesh, 0.012f, 0.016f, design.Variant % 2 == 1 ? 1.66f : 1.57f);
        Curtain(mesh, 1.46f, 0.06f, gap: 70);
        Garment.Mantle(mesh, 0.022f, 1.34f);
        OnHead(mesh);
        mesh.Trim(design);
        Band(mesh, Brow + 0.008f, Brow + 0.028f, Rim + 0.006f);
        mesh.Paint(Surface.Steel, 0xD0AC50);
        for (int coin = -3; coin <= 3 && mesh.IsNear; coin++)
        {
            mesh.Blob(4, Garment.On(Round(Brow + 0.002f, Rim + 0.006f), coin * 14), new Vector3(0.009f));
        }

        return 1.82f;
    }

    private static float Cap(MeshBuilder mesh, Design design)
    {
        mesh.Cloth(design, shade: 0.85f);
        float top = design.Vary(1.83f, 1.88f);
        Dome(mesh, top, design.Vary(0, 0.5f, 1));
        mesh.Cloth(design, shade: 0.65f);
        Band(mesh, Brow - 0.004f, Brow + 0.03f, Rim + 0.007f);
        return top;
    }

    private static float ArmingCap(MeshBuilder mesh, Design design)
    {
        mesh.Skin = Human.Torso;
        mesh.Paint(Surface.Quilt, design.Main ?? 0xC4B490);
        Head.Plain.Shell(mesh, p => p.Y > 1.58f && (p.Z < 0.03f || p.Y > 1.73f) ? 0.017f : -0.008f);
        return 1.82f;
    }

    private static float StrawHat(MeshBuilder mesh, Design design)
    {
        mesh.Paint(Surface.Rope, Straw);
        Dome(mesh, 1.835f, 0);
        Brim(mesh, 0.22f, 0.02f);
        mesh.Cloth(design);
        Band(mesh, 1.75f, 1.772f, Rim);
        return 1.835f;
    }

    private static float FeltHat(MeshBuilder mesh, Design design)
    {
        mesh.Cloth(design, Surface.Leather, 0.8f);
        Dome(mesh, 1.89f, 0.45f);
        Brim(mesh, 0.155f, -0.025f);
        mesh.Trim(design);
        mesh.Loft(4, [new(1.76f, 0.004f, 0.006f, 0.02f, -0.11f), new(1.84f, 0.004f, 0.02f, -0.04f, -0.115f),
            new(1.9f, 0.002f, 0.004f, -0.12f, -0.11f)]);
        return 1.89f;
    }

    private static float FurCap(MeshBuilder mesh, Design design)
    {
        float top = Cap(mesh, design);
        FurBrim(mesh, design);
        return top;
    }

    private static float SteppeHat(MeshBuilder mesh, Design design)
    {
        mesh.Cloth(design);
        Dome(mesh, 1.93f, 0.95f);
        Curtain(mesh, 1.58f, 0.04f, gap: 75);
        OnHead(mesh);
        FurBrim(mesh, design);
        mesh.Fitting(design);
        mesh.Blob(6, new Vector3(0, 1.935f, Z), new Vector3(0.014f));
        return 1.93f;
    }

    private static float Headband(MeshBuilder mesh, Design design)
    {
        mesh.Cloth(design);
        Circlet(mesh, Brow - 0.002f, Brow + 0.028f);
        using var _ = mesh.At(Vector3.UnitZ * -0.014f);
        Ties(mesh);
        return 1.82f;
    }

    private static float Bandana(MeshBuilder mesh, Design design)
    {
        mesh.Cloth(design);
        Dome(mesh, 1.82f, 0, -0.005f);
        Ties(mesh);
        return 1.82f;
    }

    private static float Crown(MeshBuilder mesh, Design design)
    {
        mesh.Paint(Surface.Steel, 0xE0B850);
        Circlet(mesh, Brow + 0.004f, Brow + 0.04f);
        for (int point = 0; point < 8; point++)
        {
            var foot = Garment.On(OverHair(Brow + 0.035f, -0.005f), point * 45);
            mesh.Paint(Surface.Steel, 0xE0B850);
            mesh.Bar(4, foot, Garment.On(OverHair(Brow + 0.1f - point % 2 * 0.025f, 0.01f), point * 45), 0.018f, 0.004f);
            mesh.Paint(Surface.Steel, point % 2 == 0 ? 0xB02030 : 0x2858B0);
            mesh.Blob(5, Garment.On(OverHair(Brow + 0.022f, 0.001f), point * 45), new Vector3(0.009f));
        }

        return 1.82f;
    }

    /// <summary>It lies on the brow, and at the sides and the back over the hair.</summary>
    private static Ring OverHair(float y, float proud) => new(y, 0.119f + proud, 0.126f + proud, -0.018f, square: 2.2f);

    private static void Circlet(MeshBuilder mesh, float from, float to) => mesh.Loft(24,
        [OverHair(from, -0.02f), OverHair(from + 0.002f, 0), OverHair(to - 0.002f, 0), OverHair(to, -0.02f)], open: true);

    private static float Turban(MeshBuilder mesh, Design design)
    {
        mesh.Trim(design);
        Dome(mesh, 1.875f, 0.3f);
        mesh.Cloth(design);
        Coils(mesh, 3, design.Vary(0.008f, 0.028f));
        Ties(mesh);
        if (design.Grade > 0)
        {
            mesh.Fitting(design);
            mesh.Blob(6, new Vector3(0, 1.775f, 0.145f), new Vector3(0.016f, 0.024f, 0.012f));
        }

        return 1.875f;
    }

    private static float Keffiyeh(MeshBuilder mesh, Design design)
    {
        mesh.Cloth(design);
        Dome(mesh, 1.825f, 0);
        Curtain(mesh, 1.48f, 0.06f, gap: 50);
        Garment.Collar(mesh, 0.04f);
        OnHead(mesh);
        mesh.Paint(Surface.Rope, Lacquered);
        Band(mesh, Brow + 0.012f, Brow + 0.038f, Rim + 0.007f);
        return 1.825f;
    }

    private static float Douli(MeshBuilder mesh, Design design)
    {
        mesh.Paint(Surface.Rope, Straw);
        Cone(mesh, 0.24f, 1.87f);
        mesh.Cloth(design, Surface.Hair);
        Tassel(mesh, 1.895f);
        return 1.89f;
    }

    private static float Futou(MeshBuilder mesh, Design design)
    {
        mesh.Paint(Surface.Silk, design.Main ?? Lacquered);
        Dome(mesh, 1.82f, 0, -0.004f);
        mesh.Blob(10, new Vector3(0, 1.83f, -0.045f), new Vector3(0.062f, 0.06f, 0.055f));
        float span = design.Grade > 0 ? 0.26f : 0.13f;
        mesh.BothSides(() =>
            mesh.Loft(4, [new(new Vector3(0, 1.76f, -0.12f), 0.004f, 0.008f), new(new Vector3(-span, 1.75f, -0.13f), 0.004f, 0.018f)]));
        return 1.89f;
    }

    private static float Eboshi(MeshBuilder mesh, Design design)
    {
        mesh.Paint(Surface.Silk, Lacquered);
        mesh.Loft(14, [Round(Brow, Rim - 0.004f), new(1.8f, 0.08f, 0.105f, -0.015f), new(1.89f, 0.04f, 0.08f, -0.04f),
            new(1.94f, 0.01f, 0.04f, -0.07f)]);
        mesh.Cloth(design);
        Band(mesh, Brow - 0.004f, Brow + 0.022f, Rim);
        Ties(mesh);
        return 1.92f;
    }

    private static void FurBrim(MeshBuilder mesh, Design design)
    {
        mesh.Paint(Surface.Hair, design.Pick<Colour>(0x6E5238, 0x8C8478, 0x43342A, 0xA87848));
        int first = mesh.CornerCount;
        mesh.Loft(22, [Round(1.716f, 0.1f), Round(1.722f, 0.119f), Round(1.748f, 0.127f), Round(1.774f, 0.119f), Round(1.78f, 0.09f)],
            open: true);
        mesh.Tuft(first, 0.012f);
    }

    /// <summary>Cloth wound around the head, each turn tilted against the one below.</summary>
    private static void Coils(MeshBuilder mesh, int count, float full)
    {
        var colour = mesh.Colour;
        mesh.Crease = 85;
        for (int coil = 0; coil < count; coil++)
        {
            float width = Rim + full + (coil == 1 ? 0.008f : -coil * 0.006f);
            mesh.Colour = colour.Shade(coil % 2 == 0 ? 1 : 0.88f);
            using var _ = mesh.At(new Vector3(0, 1.745f + coil * 0.03f, 0), pitch: -5, roll: coil % 2 == 0 ? 6 : -6);
            mesh.Loft(18, [Round(-0.028f, width - 0.025f), Round(-0.018f, width), Round(0.012f, width + 0.003f),
                Round(0.03f, width - 0.03f)], open: true);
        }
    }

    private static void Ties(MeshBuilder mesh)
    {
        if (!mesh.IsFar())
        {
            mesh.BothSides(() => mesh.Loft(4,
                [new(1.745f, 0.012f, 0.012f, -0.128f), new(1.68f, 0.018f, 0.004f, -0.145f, -0.02f),
                    new(1.58f, 0.014f, 0.003f, -0.14f, -0.035f)]));
        }
    }
}
