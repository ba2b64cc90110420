using Oathfield.Engine.Modelling;

namespace Oathfield.Art.Models.War;

/// <summary>A catapult whose arm is thrown by a twisted skein. It throws towards +z.</summary>
public static class Onager
{
    public const float ArmLength = 2.9f;

    public static readonly Vector3 Skein = new(0, 0.68f, 0.25f);

    public static void Frame(MeshBuilder mesh)
    {
        mesh.Grounded = true;
        mesh.Paint(Surface.Wood, Timber.Oak);
        mesh.BothSides(() => Side(mesh));
        foreach (float z in (ReadOnlySpan<float>)[-2.15f, -0.75f, 1.1f, 1.95f])
        {
            mesh.Beam(new(-0.92f, 0.56f, z), new(0.92f, 0.56f, z), 0.2f, 0.22f, 0.03f);
        }

        mesh.Beam(new(-0.98f, 2.25f, 0.48f), new(0.98f, 2.25f, 0.48f), 0.26f, 0.26f, 0.04f);

        // The cushion that stops the arm.
        mesh.Paint(Surface.Leather, 0x6B4A30);
        mesh.Bar(10, new(-0.4f, 2.25f, 0.4f), new(0.4f, 2.25f, 0.4f), 0.25f, 0.25f);
        mesh.Paint(Surface.Rope, Timber.Hemp);
        mesh.BothSides(() => mesh.Bar(10, new(0.22f, 2.25f, 0.4f), new(0.28f, 2.25f, 0.4f), 0.27f, 0.27f));
        mesh.BothSides(() => mesh.Bar(10, Skein, Skein + new Vector3(0.66f, 0, 0), 0.27f, 0.17f));
        mesh.Paint(Surface.Steel, Timber.Iron);
        mesh.BothEnds(() => mesh.Bar(6, new(-1.1f, 0.5f, 1.45f), new(1.1f, 0.5f, 1.45f), 0.06f, 0.06f));
        mesh.Paint(Surface.Planks, Timber.DarkOak);
        mesh.Box(new Vector3(0, 0.66f, 1.52f), new Vector3(1.3f, 0.08f, 0.95f));
    }

    /// <summary>The stones that lie ready on the frame.</summary>
    public static void Stock(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Rock, 0x8E887C);
        for (int stone = 0; stone < 3; stone++)
        {
            mesh.Blob(8, new((stone - 1) * 0.4f, 0.95f, 1.36f + 0.32f * (stone % 2)), new Vector3(0.24f), 0.1f, stone);
        }
    }

    /// <summary>From the skein along +y; the bowl opens towards +z.</summary>
    public static void Arm(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Wood, Timber.Ash);
        mesh.Loft(8, [new(-0.3f, 0.11f, 0.13f, square: 4), new(1.2f, 0.1f, 0.12f, square: 4),
            new(ArmLength - 0.3f, 0.07f, 0.08f, square: 4)]);
        mesh.Paint(Surface.Rope, Timber.Hemp);
        foreach (float y in (ReadOnlySpan<float>)[0.6f, 1.45f, 2.1f])
        {
            mesh.Loft(8, [new(y, 0.125f, 0.145f, square: 3), new(y + 0.2f, 0.12f, 0.14f, square: 3)]);
        }

        using var _ = mesh.At(new Vector3(0, ArmLength, 0), pitch: 90);
        mesh.Paint(Surface.Wood, Timber.Ash);
        mesh.Lathe(14, [new(0.05f, -0.14f), new(0.28f, -0.08f), new(0.4f, 0.14f), new(0.36f, 0.14f), new(0.25f, -0.03f),
            new(0.01f, -0.08f)]);
    }

    private static void Side(MeshBuilder mesh)
    {
        mesh.Beam(new(0.76f, 0.66f, -2.35f), new(0.76f, 0.66f, 2.15f), 0.24f, 0.34f, 0.04f);
        mesh.Beam(new(0.76f, 0.8f, 0.62f), new(0.76f, 2.5f, 0.48f), 0.22f, 0.24f, 0.03f);
        mesh.Beam(new(0.76f, 0.78f, 1.9f), new(0.76f, 2.15f, 0.6f), 0.18f, 0.2f, 0.03f);
        mesh.Beam(new(0.76f, 0.8f, -1.95f), new(0.76f, 1.25f, -1.95f), 0.18f, 0.34f, 0.03f);
        Timber.Strap(mesh, new(0.885f, 0.55f, 0.64f), new(0.885f, 1.2f, 0.59f));
        Timber.Strap(mesh, new(0.885f, 2.2f, 0.48f), new(0.87f, 1.8f, 0.94f));
        Timber.Strap(mesh, new(0.885f, 0.66f, -2.25f), new(0.885f, 0.66f, -1.75f));
        mesh.Paint(Surface.Steel, Timber.Bronze);
        mesh.Bar(12, Skein + new Vector3(0.86f, 0, 0), Skein + new Vector3(0.97f, 0, 0), 0.25f, 0.2f);
        mesh.Paint(Surface.Steel, Timber.Iron);
        mesh.Beam(Skein + new Vector3(1, -0.25f, -0.15f), Skein + new Vector3(1, 0.25f, 0.15f), 0.06f, 0.06f);
        mesh.Paint(Surface.Wood, Timber.Oak);
    }
}
