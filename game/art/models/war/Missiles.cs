using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.War;

/// <summary>
/// What flies in a battle. Each points along +z with its tip a little past the origin, so that it sinks into what it hits.
/// </summary>
public static class Missiles
{
    private static readonly Colour Ash = 0xC8A878;
    private static readonly Colour Iron = 0x8C9096;

    public static void Arrow(MeshBuilder mesh) => Shaft(mesh, length: 0.82f, thick: 0.008f, head: 0.07f, vane: 0.032f, 0xEDE6D6);

    public static void BloodyArrow(MeshBuilder mesh)
    {
        Arrow(mesh);
        mesh.Paint(Surface.Leather, 0x6E1210);
        mesh.Bar(5, new(0, 0, -0.2f), Vector3.Zero, 0.009f, 0.014f);
    }

    public static void Bolt(MeshBuilder mesh) => Shaft(mesh, length: 0.42f, thick: 0.011f, head: 0.06f, vane: 0.03f, 0x8A5A34);

    public static void GreatBolt(MeshBuilder mesh) => Shaft(mesh, length: 1.7f, thick: 0.028f, head: 0.26f, vane: 0.11f, 0x8A5A34);

    public static void Javelin(MeshBuilder mesh) => Shaft(mesh, length: 1.5f, thick: 0.014f, head: 0.2f, vane: 0, default);

    public static void Dart(MeshBuilder mesh) => Shaft(mesh, length: 0.62f, thick: 0.012f, head: 0.13f, vane: 0.05f, 0xA83A2C);

    /// <summary>Built around its centre of weight, about which it spins.</summary>
    public static void Axe(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Wood, 0x8A6A48);
        mesh.Bar(6, new(0, -0.32f, -0.06f), new(0, 0.14f, -0.06f), 0.016f, 0.019f);
        mesh.Paint(Surface.Steel, Iron);
        using var _ = mesh.At(new(0, 0.07f, -0.06f), yaw: -90);
        mesh.Plate(
            [new(-0.035f, -0.03f), new(0.05f, -0.02f), new(0.13f, -0.08f), new(0.16f, 0), new(0.15f, 0.08f), new(-0.035f, 0.03f)], 0.016f);
    }

    public static void Knife(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Leather, 0x4A3222);
        mesh.Bar(6, new(0, 0, -0.2f), new(0, 0, -0.09f), 0.013f, 0.011f);
        mesh.Paint(Surface.Steel, Iron);
        mesh.Loft(4, [new(new Vector3(0, 0, -0.09f), 0.004f, 0.016f), new(new Vector3(0, 0, 0.01f), 0.004f, 0.02f),
            new(new Vector3(0, 0, 0.1f), 0.001f, 0.001f)]);
    }

    public static void Stone(MeshBuilder mesh) => Ball(mesh, 0x9C968A);

    /// <summary>Black with pitch.</summary>
    public static void FireStone(MeshBuilder mesh) => Ball(mesh, 0x2E2622);

    private static void Ball(MeshBuilder mesh, Colour colour)
    {
        mesh.Paint(Surface.Rock, colour);
        mesh.Blob(10, Vector3.Zero, new Vector3(0.3f), rough: 0.14f, seed: 3);
    }

    private static void Shaft(MeshBuilder mesh, float length, float thick, float head, float vane, Colour feathers)
    {
        float tail = head - length;
        mesh.Paint(Surface.Wood, Ash);
        mesh.Bar(5, new(0, 0, tail), Vector3.Zero, thick, thick);
        mesh.Paint(Surface.Steel, Iron);
        mesh.Bar(4, Vector3.Zero, new(0, 0, head), thick * 2.1f, 0.001f);
        mesh.Paint(Surface.Cloth, feathers);
        for (int i = 0; i < (vane > 0 ? 3 : 0); i++)
        {
            using var _ = mesh.At(new(0, 0, tail + 0.015f), roll: 120 * i);
            mesh.Sheet(1, 1, Vector2.One, (u, v) => new(0, thick + v * vane * (1 - 0.85f * u), u * vane * 4.5f), twoSided: true);
        }
    }
}
