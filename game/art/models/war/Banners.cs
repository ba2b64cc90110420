using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.War;

public static class Banners
{
    /// <summary>Carried in a fist like a spear: the pole along +z, the cloth streaming towards -y.</summary>
    public static void Carried(MeshBuilder mesh)
    {
        using var _ = mesh.Within(new Matrix4x4(0.8f, 0, 0, 0, 0, 0, 0.8f, 0, 0, -0.8f, 0, 0, 0, 0, -1, 1));
        Standing(mesh);
    }

    /// <summary>Planted in the ground, the cloth streaming towards +z.</summary>
    public static void Standing(MeshBuilder mesh)
    {
        const float top = 3.9f;
        mesh.Paint(Surface.Wood, 0x8A6A48);
        mesh.Bar(6, new(0, -0.2f, 0), new(0, top, 0), 0.024f, 0.018f);
        mesh.Paint(Surface.Steel, 0xC9A254);
        mesh.Loft(6, [new(top, 0.02f, 0.02f), new(top + 0.06f, 0.05f, 0.05f), new(top + 0.3f, 0.002f, 0.002f)]);

        mesh.Crease = 60;
        mesh.Paint(Surface.Arms, Colour.White);
        var (columns, rows) = mesh.Detail switch { Detail.Near => (12, 4), Detail.Middle => (6, 2), _ => (3, 1) };
        int first = mesh.CornerCount;
        mesh.Sheet(columns, rows, Vector2.One, (u, v) => Cloth(u, v, top), twoSided: true);
        mesh.Rework(first, corner => corner with { Sway = corner.Pattern.X });
    }

    private static Vector3 Cloth(float u, float v, float top)
    {
        float wave = u * 0.13f * MathF.Sin(u * 7.5f + v * 1.2f);
        return new Vector3(wave, top - 0.12f - 1.25f * (1 - v) - 0.14f * u * u, 0.02f + 1.25f * u);
    }
}
