using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.War;

/// <summary>A great sling with a counterweight. It throws towards +z.</summary>
public static class Catapult
{
    public const float CockedPitch = -36;
    public const float SlingLength = 1.9f;
    public const float WheelRadius = 0.52f;

    private static readonly Colour Oak = 0x8A6848;
    private static readonly Colour Iron = Timber.Iron;

    public static readonly Vector3 Axle = new(0, 4.3f, 0);
    public static readonly Vector3 Hub = new(1.5f, WheelRadius, 2.2f);

    // On the arm.
    public static readonly Vector3 WeightPin = new(0, 0, 1.5f);
    public static readonly Vector3 Tip = new(0, 0, -5.15f);

    /// <summary>All of it in one piece, the arm down at the back and ready to be let go.</summary>
    public static void Trebuchet(MeshBuilder mesh)
    {
        Carriage(mesh);
        mesh.BothSides(() => mesh.BothEnds(() =>
        {
            using var _ = mesh.Within(Matrix4x4.CreateScale(WheelRadius) * Matrix4x4.CreateTranslation(Hub));
            Timber.Wheel(mesh);
        }));
        using var cocked = mesh.At(Axle, pitch: CockedPitch);
        Arm(mesh);
        using (mesh.At(WeightPin, pitch: -CockedPitch))
        {
            Weight(mesh);
        }

        using var trailing = mesh.At(Tip, pitch: 46);
        Sling(mesh);
        mesh.Paint(Surface.Rock, 0x8E887C);
        mesh.Blob(8, new(0, 0.1f, SlingLength), new(0.26f), 0.1f, 9);
    }

    public static void Carriage(MeshBuilder mesh)
    {
        mesh.Grounded = true;
        mesh.Paint(Surface.Wood, Oak);
        mesh.BothSides(() => Frame(mesh));
        foreach (float z in (ReadOnlySpan<float>)[-2.6f, -0.9f, 0.9f, 2.6f])
        {
            mesh.Beam(new(-1.35f, 0.42f, z), new(1.35f, 0.42f, z), 0.2f, 0.22f, 0.03f);
        }

        mesh.Paint(Surface.Planks, Timber.Ash);
        mesh.Box(new Vector3(0, 0.52f, -1.9f), new Vector3(0.8f, 0.06f, 2.8f));
        mesh.Paint(Surface.Steel, Iron);
        mesh.Bar(8, Axle - new Vector3(1.3f, 0, 0), Axle + new Vector3(1.3f, 0, 0), 0.1f, 0.1f);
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
        mesh.Beam(new(-1.1f, 0.7f, -3), new(-1.1f, 1.3f, -3), 0.18f, 0.34f, 0.03f);
        mesh.BothEnds(() => Timber.Strap(mesh, new(-1.26f, 0.55f, 2.08f), new(-1.22f, 1.2f, 1.75f)));
    }

    public static void Arm(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Wood, Oak.Shade(1.08f));
        mesh.Loft(6,
        [
            new(new Vector3(0, 0, 1.7f), 0.20f, 0.24f, 4),
            new(new Vector3(0, 0, 0), 0.19f, 0.23f, 4),
            new(new Vector3(0, 0, -5.2f), 0.08f, 0.09f, 4),
        ]);
        mesh.Paint(Surface.Steel, Iron);
        foreach (float z in (ReadOnlySpan<float>)[1.4f, 0.5f, -0.5f, -1.8f])
        {
            var (back, front) = (new Vector3(0, 0, z - 0.06f), new Vector3(0, 0, z + 0.06f));
            mesh.Loft(8, [new(back, 0.23f, 0.27f, 4), new(front, 0.23f, 0.27f, 4)]);
        }
    }

    /// <summary>Hangs from its pin at the origin.</summary>
    public static void Weight(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Steel, Iron);
        mesh.BothSides(() => mesh.Beam(new(-0.45f, -0.9f, 0), new(-0.3f, 0.05f, 0), 0.1f, 0.16f));
        mesh.Box(new Vector3(0, -1.85f, 0), new Vector3(1.36f, 0.1f, 1.31f));
        mesh.Box(new Vector3(0, -1.1f, 0), new Vector3(1.36f, 0.1f, 1.31f));
        mesh.Paint(Surface.Planks, 0x7A5A3E);
        mesh.Box(new Vector3(0, -2.0f, 0), new Vector3(1.3f, 1.15f, 1.25f), 0.05f);
        mesh.Paint(Surface.Rock, 0x8E887C);
        mesh.Blob(7, new(0, -0.85f, 0), new(0.55f, 0.3f, 0.5f), 0.15f, 8);
        mesh.BothSides(() => Timber.Shield(mesh, new Vector3(0.69f, -1.43f, 0), tinted: true));
    }

    /// <summary>From the arm's tip along +z.</summary>
    public static void Sling(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Rope, Timber.Hemp);
        mesh.BothSides(() => mesh.Bar(3, Vector3.Zero, new(0.24f, 0, SlingLength - 0.1f), 0.025f, 0.025f));
        mesh.Paint(Surface.Leather, 0x6B4A30);
        mesh.Blob(8, new(0, -0.05f, SlingLength), new(0.32f, 0.13f, 0.38f));
    }
}
