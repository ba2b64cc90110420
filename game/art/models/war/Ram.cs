using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.War;

/// <summary>A trunk that swings in a frame on wheels. The gate is at +z.</summary>
public static class Ram
{
    public const float Ridge = 2.9f;

    /// <summary>How far before and behind the middle the trunk is hung.</summary>
    public const float Hanger = 1.3f;

    /// <summary>An open trestle.</summary>
    public static void Frame(MeshBuilder mesh)
    {
        mesh.Grounded = true;
        mesh.Paint(Surface.Wood, Timber.Oak);
        mesh.Beam(new(0, Ridge, -2.6f), new(0, Ridge, 2.6f), 0.24f, 0.28f, 0.04f);
        mesh.BothSides(() => Side(mesh));
        mesh.BothEnds(() => mesh.Beam(new(-1.05f, 0.55f, 1.9f), new(1.05f, 0.55f, 1.9f), 0.2f, 0.22f, 0.03f));

        // The bars at which the crew haul and push.
        mesh.Paint(Surface.Wood, Timber.Ash);
        mesh.BothSides(() =>
        {
            mesh.Bar(6, new(0.6f, 1.08f, 0.95f), new(1.85f, 1.08f, 0.95f), 0.045f, 0.04f);
            mesh.Bar(6, new(0.5f, 1.36f, -2.2f), new(1.85f, 1.36f, -2.2f), 0.045f, 0.04f);
        });
    }

    /// <summary>The trestle under a roof of boards and wet hides.</summary>
    public static void Shed(MeshBuilder mesh)
    {
        Frame(mesh);
        mesh.BothSides(() =>
        {
            using var _ = mesh.At(new Vector3(0, Ridge + 0.42f, -0.3f), roll: -31);
            mesh.Paint(Surface.Planks, Timber.DarkOak);
            mesh.Box(new Vector3(1.13f, -0.1f, 0), new Vector3(2.3f, 0.1f, 6), 0.02f);
            mesh.Paint(Surface.Wood, Timber.Oak);
            mesh.BothEnds(() => mesh.Beam(new(0, -0.06f, 3), new(2.4f, -0.06f, 3), 0.24f, 0.14f, 0.02f));
            mesh.Beam(new(2.2f, -0.16f, -3), new(2.2f, -0.16f, 3), 0.14f, 0.14f, 0.02f);
            for (int hide = 0; hide < 8; hide++)
            {
                using (mesh.At(new Vector3(0.62f + hide / 4 * 1.02f, 0.06f - hide / 4 * 0.03f, (hide % 4 - 1.5f) * 1.42f), yaw: -90,
                    pitch: 90))
                {
                    Timber.Hide(mesh, 1.5f, 1.2f, hide);
                }
            }
        });
        mesh.Paint(Surface.Cloth, Colour.White, tinted: true);
        mesh.Bar(8, new(0, Ridge + 0.42f, -3.35f), new(0, Ridge + 0.42f, 2.75f), 0.15f, 0.15f);
        mesh.Paint(Surface.Planks, Timber.Oak);
        using (mesh.At(new Vector3(0, 0, 2.55f)))
        {
            mesh.Plate([new(-1.85f, 2.1f), new(1.85f, 2.1f), new(0, Ridge + 0.32f)], 0.08f);
        }

        using (mesh.At(new Vector3(0, 2.58f, 2.6f), yaw: -90))
        {
            Timber.Shield(mesh, Vector3.Zero, tinted: true);
        }
    }

    /// <summary>A trunk shod with iron, its point 3.3 m before its middle.</summary>
    public static void Log(MeshBuilder mesh)
    {
        Trunk(mesh, 0.25f);
        mesh.Paint(Surface.Steel, Timber.Iron);
        mesh.Bar(10, new(0, 0, 2.6f), new(0, 0, 3), 0.29f, 0.29f);
        mesh.Bar(10, new(0, 0, 3), new(0, 0, 3.35f), 0.29f, 0.08f);
    }

    /// <summary>A heavier trunk with a ram's head of bronze.</summary>
    public static void HornedLog(MeshBuilder mesh)
    {
        Trunk(mesh, 0.3f);
        mesh.Paint(Surface.Steel, Timber.Bronze);
        mesh.Loft(12,
        [
            new(new Vector3(0, 0, 2.4f), 0.35f, 0.35f), new(new Vector3(0, 0.04f, 2.75f), 0.33f, 0.38f),
            new(new Vector3(0, 0.02f, 3.05f), 0.28f, 0.34f), new(new Vector3(0, -0.12f, 3.35f), 0.18f, 0.2f),
            new(new Vector3(0, -0.16f, 3.45f), 0.1f, 0.1f),
        ]);
        mesh.Paint(Surface.Steel, Timber.Bronze.Shade(0.75f));
        mesh.BothSides(() =>
        {
            mesh.Blob(6, new(0.24f, 0.1f, 3.1f), new Vector3(0.05f));
            for (int coil = 0; coil < 11; coil++)
            {
                mesh.Bar(7, Horn(coil), Horn(coil + 1), 0.125f - coil * 0.009f, 0.11f - coil * 0.009f);
            }
        });

        static Vector3 Horn(int step)
        {
            var (sin, cos) = MathF.SinCos(step * 0.62f - 0.6f);
            float radius = 0.34f - step * 0.017f;
            return new Vector3(0.2f + step * 0.032f, 0.04f + cos * radius, 2.72f - sin * radius);
        }
    }

    private static void Trunk(MeshBuilder mesh, float radius)
    {
        mesh.Paint(Surface.Bark, 0x7A6048);
        mesh.Bar(12, new(0, 0, -2.5f), new(0, 0, 2.7f), radius * 0.85f, radius);
        mesh.Paint(Surface.Steel, Timber.Iron);
        foreach (float z in (ReadOnlySpan<float>)[-2.3f, -Hanger, 0, Hanger])
        {
            mesh.Bar(12, new(0, 0, z - 0.07f), new(0, 0, z + 0.07f), radius + 0.015f, radius + 0.015f);
        }
    }

    private static void Side(MeshBuilder mesh)
    {
        mesh.Beam(new(0.85f, 0.62f, -2.55f), new(0.85f, 0.62f, 2.55f), 0.24f, 0.28f, 0.04f);
        foreach (float z in (ReadOnlySpan<float>)[-2.2f, 0, 2.2f])
        {
            mesh.Beam(new(0.85f, 0.7f, z), new(0.1f, Ridge + 0.1f, z), 0.2f, 0.2f, 0.03f);
            Timber.Strap(mesh, new(0.98f, 0.62f, z - 0.3f), new(0.98f, 0.62f, z + 0.3f));
        }

        mesh.BothEnds(() => mesh.Beam(new(0.83f, 0.75f, 0.6f), new(0.36f, 2.25f, 2.15f), 0.12f, 0.14f, 0.02f));
    }
}
