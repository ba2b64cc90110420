using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.War;

/// <summary>A clinker-built longship under sail, shields along its rail. It sails towards +z; y 0 is the water.</summary>
public static class Ship
{
    private const float Half = 9.5f;

    public static void Longship(MeshBuilder mesh)
    {
        Hull(mesh);
        Stems(mesh);
        Rigging(mesh);
        mesh.Crease = 50;
        mesh.BothSides(() =>
        {
            for (int i = 0; i < 9; i++)
            {
                float z = (i - 4) * 1.35f;
                mesh.Paint(Surface.Plain, i % 2 == 0 ? Colour.White : 0xD8C490, tinted: i % 2 == 0);
                using (mesh.At(new Vector3(-Beam(z) - 0.08f, Rail(z) - 0.12f, z), roll: 90))
                {
                    mesh.Lathe(10, [new(0.46f, -0.03f), new(0.46f, 0.02f), new(0.14f, 0.08f), new(0.02f, 0.16f)]);
                }
            }
        });
    }

    /// <summary>Half the width at the rail, and the rail's height, along the ship.</summary>
    private static float Beam(float z) =>
        0.05f + 1.95f * MathF.Pow(MathF.Max(0, 1 - MathF.Pow(MathF.Abs(z) / Half, 2.4f)), 0.75f);

    private static float Rail(float z) => 1.15f + 1.9f * MathF.Pow(MathF.Abs(z) / Half, 3);

    private static void Hull(MeshBuilder mesh)
    {
        const int planks = 7;
        const int frames = 16;
        mesh.Crease = 20;
        mesh.BothSides(() =>
        {
            for (int plank = 0; plank < planks; plank++)
            {
                mesh.Paint(Surface.Wood, new Colour(0x7E, 0x5A, 0x3C).Shade(0.86f + 0.07f * (plank % 3)));

                // Each plank's lower edge lies over the one below.
                mesh.Sheet(
                    frames, 1, new Vector2(Half * 2, 0.4f),
                    (u, v) => Skin(u, (plank + v * 1.12f) / planks, v == 0 ? 0.05f : 0), twoSided: true);
            }

            mesh.Paint(Surface.Wood, 0xA07C50);
            mesh.Sheet(
                frames, 1, new Vector2(Half * 2, 0.2f),
                (u, v) => Skin(u, 1, 0.07f) + new Vector3(0, v * 0.16f, 0), twoSided: true);
        });
        mesh.Paint(Surface.Planks, 0x9A7C58);
        mesh.Sheet(2, frames, new Vector2(3.4f, Half * 2), (u, v) =>
        {
            float z = (v - 0.5f) * Half * 1.84f;
            return new Vector3((u - 0.5f) * 2 * Beam(z) * 0.94f, 0.55f + 0.9f * MathF.Pow(MathF.Abs(z) / Half, 4), z);
        });
    }

    /// <summary>The left side from bow (u 0) to stern, keel (v 0) to rail.</summary>
    private static Vector3 Skin(float u, float v, float proud)
    {
        float z = Half * (1 - 2 * u);
        v = MathF.Min(v, 1);
        float keel = -0.9f + 1.3f * MathF.Pow(MathF.Abs(z) / Half, 4);
        return new Vector3(-(Beam(z) * MathF.Pow(v, 0.55f)) - proud, float.Lerp(keel, Rail(z), MathF.Pow(v, 1.25f)), z);
    }

    private static void Stems(MeshBuilder mesh)
    {
        mesh.Crease = 50;
        mesh.Paint(Surface.Wood, 0x6E4C34);
        mesh.BothEnds(() => mesh.Loft(8,
        [
            new(new Vector3(0, 0.2f, Half - 1.0f), 0.08f, 0.16f),
            new(new Vector3(0, 1.4f, Half - 0.2f), 0.10f, 0.20f),
            new(new Vector3(0, 2.9f, Half + 0.25f), 0.10f, 0.18f),
            new(new Vector3(0, 4.0f, Half + 0.15f), 0.09f, 0.15f),
            new(new Vector3(0, 4.6f, Half - 0.25f), 0.08f, 0.13f),
            new(new Vector3(0, 4.5f, Half - 0.6f), 0.07f, 0.10f),
            new(new Vector3(0, 4.2f, Half - 0.62f), 0.03f, 0.04f),
        ]));

        // The steering oar hangs on the right side near the stern.
        mesh.Beam(new(1.25f, 2.3f, -6.8f), new(1.45f, -0.9f, -7.3f), 0.08f, 0.12f);
        mesh.Beam(new(1.42f, 0.4f, -7.1f), new(1.48f, -1.2f, -7.35f), 0.06f, 0.5f);
    }

    private static void Rigging(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Wood, 0x8E6A46);
        mesh.Bar(8, new(0, 0.4f, 0.2f), new(0, 9.6f, 0.2f), 0.15f, 0.09f);
        mesh.Bar(6, new(-3.9f, 8.7f, 0.42f), new(3.9f, 8.7f, 0.42f), 0.09f, 0.09f);
        mesh.Crease = 60;
        mesh.Paint(Surface.Arms, Colour.White);
        var (columns, rows) = mesh.IsNear ? (12, 9) : (5, 4);
        mesh.Wind = p => p.Y < 8.4f ? 0.3f : 0;

        // Seen from ahead, the first column is at +x.
        mesh.Sheet(columns, rows, Vector2.One, (u, v) =>
        {
            float belly = MathF.Sin(u * MathF.PI) * MathF.Sin((0.12f + v * 0.8f) * MathF.PI);
            return new Vector3(
                (1 - 2 * u) * (3.5f + 0.25f * v), 3.1f + 5.5f * v + 0.25f * belly * (1 - v), 0.5f + 1.5f * belly);
        }, twoSided: true);
        mesh.Wind = null;
        mesh.Paint(Surface.Rope, 0x9A8660);
        mesh.BothSides(() =>
        {
            mesh.Bar(3, new(0, 9.3f, 0.2f), new(-1.8f, 1.3f, -1.6f), 0.025f, 0.025f);
            mesh.Bar(3, new(0, 9.3f, 0.2f), new(-1.85f, 1.3f, 1.0f), 0.025f, 0.025f);
            mesh.Bar(3, new(-3.55f, 3.1f, 0.5f), new(-1.5f, 1.6f, -4.0f), 0.02f, 0.02f);
        });
        mesh.BothEnds(() => mesh.Bar(3, new(0, 9.4f, 0.2f), new(0, 3.2f, Half), 0.025f, 0.025f));
    }
}
