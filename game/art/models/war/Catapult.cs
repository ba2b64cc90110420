using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.War;

/// <summary>A great sling with a counterweight. It throws towards +z.</summary>
public static class Catapult
{
    private static readonly Colour Oak = 0x8A6848;
    private static readonly Colour Iron = 0x6E7278;

    private static readonly Vector3 Axle = new(0, 4.3f, 0);

    public static void Trebuchet(MeshBuilder mesh)
    {
        mesh.Grounded = true;
        mesh.Paint(Surface.Wood, Oak);
        mesh.BothSides(() => Frame(mesh));
        foreach (var z in (ReadOnlySpan<float>)[-2.6f, -0.9f, 0.9f, 2.6f])
        {
            mesh.Beam(new(-1.35f, 0.42f, z), new(1.35f, 0.42f, z), 0.2f, 0.22f, 0.03f);
        }

        mesh.Paint(Surface.Steel, Iron);
        mesh.Bar(8, Axle - new Vector3(1.3f, 0, 0), Axle + new Vector3(1.3f, 0, 0), 0.1f, 0.1f);
        mesh.BothSides(() => mesh.BothEnds(() => Wheel(mesh, new Vector3(-1.5f, 0.5f, 2.2f))));

        // The arm is down at the back, ready to be let go.
        using (mesh.At(Axle, pitch: -36))
        {
            Arm(mesh);
        }
    }

    private static void Frame(MeshBuilder mesh)
    {
        mesh.Beam(new(-1.1f, 0.6f, -3.2f), new(-1.1f, 0.6f, 3.2f), 0.3f, 0.3f, 0.04f);
        mesh.BothEnds(() =>
        {
            mesh.Beam(new(-1.1f, 0.7f, 2.0f), new(-1.0f, 4.5f, 0.12f), 0.24f, 0.28f, 0.03f);
            mesh.Beam(new(-1.08f, 2.0f, 0), new(-1.08f, 2.0f, 1.4f), 0.14f, 0.18f, 0.02f);
        });
        mesh.Beam(new(-1.1f, 0.7f, 0), new(-1.0f, 4.5f, 0), 0.24f, 0.24f, 0.03f);
        mesh.Beam(new(-2.0f, 0.55f, 0), new(-1.1f, 2.4f, 0), 0.16f, 0.18f, 0.02f);
        mesh.Beam(new(-2.1f, 0.5f, 0), new(-1.0f, 0.5f, 0), 0.2f, 0.2f, 0.02f);
    }

    private static void Arm(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Wood, Oak.Shade(1.08f));
        mesh.Loft(6,
        [
            new(new Vector3(0, 0, 1.7f), 0.20f, 0.24f, 4),
            new(new Vector3(0, 0, 0), 0.19f, 0.23f, 4),
            new(new Vector3(0, 0, -5.2f), 0.08f, 0.09f, 4),
        ]);
        mesh.Paint(Surface.Steel, Iron);
        foreach (var z in (ReadOnlySpan<float>)[1.4f, 0.5f, -0.5f, -1.8f])
        {
            var (back, front) = (new Vector3(0, 0, z - 0.06f), new Vector3(0, 0, z + 0.06f));
            mesh.Loft(8, [new(back, 0.23f, 0.27f, 4), new(front, 0.23f, 0.27f, 4)]);
        }

        // The weight hangs straight down, whatever the arm does.
        using (mesh.At(new Vector3(0, 0, 1.5f), pitch: 36))
        {
            mesh.BothSides(() => mesh.Beam(new(-0.45f, -0.9f, 0), new(-0.3f, 0.05f, 0), 0.1f, 0.16f));
            mesh.Paint(Surface.Planks, 0x7A5A3E);
            mesh.Box(new Vector3(0, -2.0f, 0), new Vector3(1.3f, 1.15f, 1.25f), 0.05f);
            mesh.Paint(Surface.Steel, Iron);
            mesh.Box(new Vector3(0, -1.85f, 0), new Vector3(1.36f, 0.1f, 1.31f));
            mesh.Box(new Vector3(0, -1.15f, 0), new Vector3(1.36f, 0.1f, 1.31f));
            mesh.Paint(Surface.Rock, 0x8E887C);
            mesh.Blob(7, new(0, -0.85f, 0), new(0.55f, 0.3f, 0.5f), 0.15f, 8);
        }

        mesh.Paint(Surface.Rope, 0xB8A070);
        mesh.BothSides(() => mesh.Bar(3, new(-0.05f, 0, -5.1f), new(-0.16f, -0.5f, -3.2f), 0.025f, 0.025f));
        mesh.Paint(Surface.Rock, 0x8E887C);
        mesh.Blob(8, new(0, -0.55f, -3.0f), new(0.26f, 0.25f, 0.26f), 0.1f, 9);
    }

    private static void Wheel(MeshBuilder mesh, Vector3 hub)
    {
        using var _ = mesh.At(hub, roll: 90);
        mesh.Paint(Surface.Wood, Oak.Shade(0.85f));
        mesh.Lathe(14, [new(0.5f, -0.09f), new(0.52f, -0.07f), new(0.52f, 0.07f), new(0.5f, 0.09f)]);
        mesh.Paint(Surface.Steel, Iron);
        mesh.Lathe(8, [new(0.12f, -0.15f), new(0.12f, 0.15f)]);
    }
}
