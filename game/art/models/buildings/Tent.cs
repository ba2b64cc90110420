using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Buildings;

/// <summary>A round pavilion in stripes of the clan's colour and linen.</summary>
public static class Tent
{
    private const int Panels = 12;
    private const float Radius = 2.1f;
    private const float Wall = 1.7f;
    private const float Top = 3.9f;

    private static readonly Colour Linen = 0xE4DAC2;

    public static void Pavilion(MeshBuilder mesh)
    {
        mesh.Grounded = true;
        mesh.Crease = 30;
        mesh.Wind = p => p.Y is > 0.3f and < Wall + 0.1f ? 0.06f : 0;
        for (int i = 0; i < Panels; i++)
        {
            mesh.Paint(Surface.Cloth, i % 2 == 0 ? Colour.White : Linen, tinted: i % 2 == 0);
            Panel(mesh, i);
        }

        mesh.Wind = null;
        mesh.Paint(Surface.Wood, 0x7A5C42);
        mesh.Bar(6, new(0, Top - 0.2f, 0), new(0, Top + 0.8f, 0), 0.05f, 0.04f);
        mesh.Paint(Surface.Steel, 0xC9A254);
        mesh.Blob(8, new(0, Top + 0.85f, 0), new(0.1f, 0.1f, 0.1f));

        // Guy ropes with their pegs.
        for (int i = 0; i < (mesh.Detail == Detail.Far ? 0 : Panels); i += 2)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / Panels);
            mesh.Paint(Surface.Rope, 0xB8A888);
            mesh.Bar(3, new(sin * Radius, Wall, cos * Radius), new(sin * 3.3f, 0.1f, cos * 3.3f), 0.012f, 0.012f);
            mesh.Paint(Surface.Wood, 0x7A5C42);
            mesh.Bar(4, new(sin * 3.32f, -0.1f, cos * 3.32f), new(sin * 3.36f, 0.25f, cos * 3.36f), 0.03f, 0.03f);
        }
    }

    private static void Panel(MeshBuilder mesh, int i)
    {
        // The entrance faces +z: its panel is drawn aside.
        if (i != 0)
        {
            mesh.Sheet(
                1, 2, new Vector2(1.1f, Wall),
                (u, v) => Around(i + u, Radius * float.Lerp(1.06f, 1, v), v * Wall), twoSided: true);
        }

        // The roof hangs in a soft curve between its pole and the wall.
        mesh.Sheet(2, 4, new Vector2(1.1f, 3), (u, v) =>
        {
            float radius = Radius * 1.08f * MathF.Pow(1 - v, 1.25f);
            return Around(i + u, radius * (1 - 0.05f * MathF.Sin(u * MathF.PI)), float.Lerp(Wall, Top, v));
        }, twoSided: true);

        // A scalloped edge below the eaves.
        mesh.Sheet(4, 1, new Vector2(1.1f, 0.3f), (u, v) => Around(
            i + u, Radius * 1.085f, Wall + 0.02f - (1 - v) * (0.1f + 0.24f * MathF.Sin(u * MathF.PI))), twoSided: true);
    }

    /// <summary>A place on the tent; seen from outside, panels follow one another to the right.</summary>
    private static Vector3 Around(float panel, float radius, float y)
    {
        var (sin, cos) = MathF.SinCos(MathF.Tau * (0.5f - panel) / Panels);
        return new Vector3(sin * radius, y, cos * radius);
    }
}
