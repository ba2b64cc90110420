using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.War;

/// <summary>What an army builds before a wall. All of it looks towards +z, where the wall is.</summary>
public static class SiegeWorks
{
    private static readonly Colour Oak = 0x84694E;

    /// <summary>A tower on wheels, hung with hides, with a bridge that falls onto the battlements.</summary>
    public static void Tower(MeshBuilder mesh)
    {
        mesh.Grounded = true;
        const float half = 2.1f, top = 9.4f;
        mesh.Paint(Surface.Planks, Oak);
        Wall(mesh, half, top - 1.9f);
        mesh.Paint(Surface.Wood, Oak.Shade(0.8f));
        mesh.BothSides(() => mesh.BothEnds(() => mesh.Beam(
            new(-half - 0.25f, 0.4f, half + 0.25f), new(-half + 0.15f, top, half - 0.15f), 0.28f, 0.28f, 0.03f)));
        for (int floor = 1; floor <= 3; floor++)
        {
            float y = floor * 2.4f;
            float wide = half * 2 + 0.5f - floor * 0.1f;
            mesh.Box(new Vector3(0, y, 0), new Vector3(wide, 0.24f, wide), 0.04f);
        }

        // Crossed braces on the flanks, and a dark way in with its ladder at the back.
        for (int floor = 0; floor < 3; floor++)
        {
            var (low, high) = (floor * 2.4f + 0.6f, floor * 2.4f + 2.4f);
            mesh.BothSides(() =>
            {
                mesh.Beam(new(-half - 0.2f, low, -half), new(-half - 0.1f, high, half), 0.12f, 0.16f);
                mesh.Beam(new(-half - 0.2f, low, half), new(-half - 0.1f, high, -half), 0.12f, 0.16f);
            });
            mesh.Paint(Surface.Plain, 0x1E1814);
            mesh.Box(new Vector3(0.6f, low + 0.1f, -half - 0.16f + floor * 0.06f), new Vector3(1, 1.6f, 0.12f));
            mesh.Paint(Surface.Wood, Oak.Shade(0.8f));
            mesh.Beam(new(-half, low, -half - 0.25f), new(0, high, -half - 0.12f), 0.16f, 0.12f);
        }

        // Wet hides over the front keep fire off.
        mesh.Paint(Surface.Leather, 0x9A7A58);
        for (int hide = 0; hide < 9; hide++)
        {
            var (x, y) = ((hide % 3 - 1) * 1.3f, 1.2f + hide / 3 * 2.1f);
            using (mesh.At(new Vector3(x, y, half + 0.2f - y * 0.03f), roll: hide * 37 % 13 - 6))
            {
                mesh.Plate(
                [
                    new(-0.6f, 0.1f), new(-0.1f, -0.15f), new(0.55f, 0.05f),
                    new(0.7f, 1.5f), new(0.1f, 1.9f), new(-0.65f, 1.6f),
                ], 0.05f);
            }
        }

        mesh.Paint(Surface.Planks, Oak.Shade(1.05f));
        mesh.Beam(new(0, top - 1.7f, half), new(0, top - 0.4f, half + 3.2f), 3.2f, 0.14f, 0.02f);
        mesh.BothSides(() => mesh.Box(new Vector3(-half + 0.1f, top - 1.9f, 0), new Vector3(0.14f, 1.3f, half * 2), 0.02f));
        mesh.BothSides(() => mesh.BothEnds(() => Wheel(mesh, new Vector3(-half - 0.45f, 0.75f, 1.2f), 0.75f)));
    }

    /// <summary>A wall of planks on props, for archers to stand behind.</summary>
    public static void Mantlet(MeshBuilder mesh)
    {
        (mesh.Grounded, mesh.Yielding) = (true, true);
        mesh.Paint(Surface.Planks, Oak);
        mesh.Beam(new(0, 0, 0.25f), new(0, 1.75f, -0.1f), 2.1f, 0.09f, 0.02f);
        mesh.Paint(Surface.Wood, Oak.Shade(0.8f));
        mesh.BothSides(() => mesh.Beam(new(-0.75f, 0, -1.1f), new(-0.75f, 1.35f, -0.08f), 0.09f, 0.09f));
        mesh.Beam(new(-1.05f, 0.5f, 0.24f), new(1.05f, 0.5f, 0.24f), 0.14f, 0.07f);
        mesh.Beam(new(-1.05f, 1.35f, 0.07f), new(1.05f, 1.35f, 0.07f), 0.14f, 0.07f);
    }

    /// <summary>Sharpened stakes that keep riders out.</summary>
    public static void Stakes(MeshBuilder mesh)
    {
        mesh.Grounded = true;
        for (int i = 0; i < 7; i++)
        {
            float x = (i - 3) * 0.62f;
            mesh.Paint(Surface.Wood, Oak.Shade(0.85f + 0.05f * (i % 4)));
            var tip = new Vector3(x + 0.1f * (i % 3), 1.35f + 0.12f * (i % 2), 0.85f);
            mesh.Bar(6, new(x, -0.2f, -0.35f), Vector3.Lerp(new(x, -0.2f, -0.35f), tip, 0.86f), 0.075f, 0.07f);
            mesh.Bar(6, Vector3.Lerp(new(x, -0.2f, -0.35f), tip, 0.86f), tip, 0.07f, 0.005f);
        }
    }

    /// <summary>A fire with its logs.</summary>
    public static void Campfire(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Bark, 0x4A3A2E);
        for (int log = 0; log < 6; log++)
        {
            var (sin, cos) = MathF.SinCos(log * MathF.Tau / 6);
            mesh.Bar(5, new(sin * 0.55f, 0.05f, cos * 0.55f), new(0, 0.38f, 0), 0.07f, 0.06f);
        }

        Flames(mesh, 0.9f, 9);
    }

    /// <summary>Logs on embers in a ring of stones, for a fire whose flames are particles.</summary>
    public static void Hearth(MeshBuilder mesh)
    {
        mesh.Grounded = true;
        for (int i = 0; i < 12; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 12);
            var outward = new Vector3(sin, 0, cos);
            mesh.Paint(Surface.Rock, new Colour(0x84, 0x7E, 0x74).Shade(0.8f + 0.3f * Noise.At(i, 1)));
            mesh.Blob(7, outward * 0.62f + Vector3.Up * 0.05f, new(0.16f, 0.12f, 0.16f), 0.18f, i);
            mesh.Paint(Surface.Bark, 0x382C24);
            mesh.Bar(6, outward * 0.44f, outward * 0.05f + Vector3.Up * (i % 2 == 0 ? 0.48f : 0.12f), 0.05f, 0.04f);
        }

        mesh.Paint(Surface.Fire, 0xC84814);
        mesh.Blob(8, Vector3.Zero, new(0.36f, 0.1f, 0.36f), 0.15f);
    }

    private static void Flames(MeshBuilder mesh, float height, int tongues)
    {
        mesh.Shadowless = true;
        mesh.Crease = 20;
        mesh.Wind = p => Math.Clamp(p.Y / height, 0, 1);
        for (int i = 0; i < tongues; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            float away = height * 0.2f * MathF.Sqrt(i / (float)tongues);
            float tall = height * float.Lerp(1, 0.4f, i / (float)tongues);
            mesh.Paint(Surface.Fire, i < tongues / 3 ? 0xFFB040 : i % 2 == 0 ? 0xF07A20 : 0xC84814);
            mesh.Loft(5,
            [
                new(0, height * 0.06f, height * 0.06f, cos * away, sin * away),
                new(tall * 0.3f, height * 0.11f, height * 0.11f, cos * away * 1.2f, sin * away * 1.2f),
                new(tall, 0.01f, 0.01f, cos * away * 0.5f, sin * away * 0.5f + 0.1f * tall),
            ]);
        }

        mesh.Wind = null;
    }

    private static void Wall(MeshBuilder mesh, float half, float top)
    {
        const float lean = 0.22f;
        for (int side = 0; side < 4; side++)
        {
            using (mesh.At(Vector3.Zero, yaw: side * 90))
            {
                mesh.Quad(
                    new(half + lean, 0.6f, half + lean), new(-half - lean, 0.6f, half + lean),
                    new(-half, top, half), new(half, top, half));
            }
        }

        mesh.Quad(new(half, top, -half), new(half, top, half), new(-half, top, half), new(-half, top, -half));
    }

    private static void Wheel(MeshBuilder mesh, Vector3 hub, float radius)
    {
        using var _ = mesh.At(hub, roll: 90);
        mesh.Paint(Surface.Planks, Oak.Shade(0.8f));
        mesh.Lathe(16, [new(radius, -0.1f), new(radius + 0.03f, -0.06f), new(radius + 0.03f, 0.06f), new(radius, 0.1f)]);
        mesh.Paint(Surface.Steel, 0x6E7278);
        mesh.Lathe(8, [new(0.16f, -0.17f), new(0.16f, 0.17f)]);
    }
}
