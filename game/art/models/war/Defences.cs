using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.War;

/// <summary>What a castle's carpenters set on its walls. The enemy stands at +z.</summary>
public static class Defences
{
    public const float TowerDeck = 3.2f;
    public const float DaisHeight = 0.6f;
    public const float DaisHalf = 1.35f;
    public const float PlinthHeight = 0.3f;
    public const float LeafWidth = 2;
    public const float LeafHeight = 5;

    private const float TowerHalf = 1.35f;

    public static readonly Vector3 PotPivot = new(0, 2.45f, 0.75f);

    /// <summary>A trestle that lifts a bolt thrower over the battlements.</summary>
    public static void Tower(MeshBuilder mesh)
    {
        mesh.Grounded = true;
        mesh.Paint(Surface.Planks, Timber.Ash);
        mesh.Box(new Vector3(0, TowerDeck - 0.15f, 0), new Vector3(3.2f, 0.15f, 3.2f), 0.03f);
        AllRound(mesh, () =>
        {
            mesh.Paint(Surface.Wood, Timber.Oak);
            mesh.Beam(new(TowerHalf, 0, TowerHalf), new(1.15f, TowerDeck, 1.15f), 0.24f, 0.24f, 0.03f);
            mesh.BothSides(() => mesh.Beam(new(-1.3f, 0.3f, 1.34f), new(1.15f, TowerDeck - 0.4f, 1.2f), 0.13f, 0.1f, 0.02f));
            mesh.Beam(new(-1.75f, TowerDeck - 0.25f, 1.2f), new(1.75f, TowerDeck - 0.25f, 1.2f), 0.2f, 0.2f, 0.03f);
            mesh.Beam(new(1.55f, TowerDeck, 1.55f), new(1.55f, TowerDeck + 1.05f, 1.55f), 0.16f, 0.16f, 0.02f);
            mesh.Paint(Surface.Planks, Timber.Oak);
            mesh.Box(new Vector3(0, TowerDeck, 1.55f), new Vector3(3.1f, 0.8f, 0.08f), 0.02f);
            using var _ = mesh.At(new Vector3(0, TowerDeck + 0.33f, 1.6f), yaw: -90);
            Timber.Shield(mesh, new Vector3(0, 0, -0.7f), tinted: true);
            Timber.Shield(mesh, new Vector3(0, 0, 0.7f), tinted: true);
        });
    }

    /// <summary>The trestle with its legs walled in.</summary>
    public static void StoneTower(MeshBuilder mesh)
    {
        Tower(mesh);
        mesh.Paint(Surface.Stone, 0xB4AA98);
        mesh.Box(Vector3.Zero, new Vector3(3, TowerDeck - 0.7f, 3), 0.08f);
        mesh.Paint(Surface.Rock, 0xC8BEAA);
        mesh.Box(new Vector3(0, TowerDeck - 0.7f, 0), new Vector3(3.15f, 0.2f, 3.15f), 0.05f);
        mesh.Paint(Surface.Plain, 0x1C1815);
        AllRound(mesh, () => mesh.Box(new Vector3(0, 1.1f, 1.5f), new Vector3(0.16f, 1, 0.04f)));
    }

    public static void Roof(MeshBuilder mesh)
    {
        const float eaves = TowerDeck + 2.5f;
        AllRound(mesh, () =>
        {
            mesh.Paint(Surface.Wood, Timber.DarkOak);
            mesh.Beam(new(1.55f, TowerDeck, 1.55f), new(1.55f, eaves + 0.2f, 1.55f), 0.14f, 0.14f, 0.02f);
            mesh.Beam(new(-2, eaves, 2), new(2, eaves, 2), 0.12f, 0.1f);
            mesh.Triangle(new(-2, eaves, 2), new(2, eaves, 2), new(0, eaves + 1.6f, 0));
            mesh.Paint(Surface.Tiles, 0x9A5A40);
            mesh.Triangle(new(2.1f, eaves, 2.1f), new(-2.1f, eaves, 2.1f), new(0, eaves + 1.75f, 0));
        });
    }

    /// <summary>A stage of boards with a ramp behind; its top is at y 0.</summary>
    public static void Dais(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Planks, Timber.Ash);
        mesh.Box(new Vector3(0, -0.1f, 0), new Vector3(DaisHalf * 2, 0.1f, DaisHalf * 2), 0.02f);
        mesh.Paint(Surface.Wood, Timber.DarkOak);
        AllRound(mesh, () =>
        {
            mesh.Box(new Vector3(1.2f, -DaisHeight, 1.2f), new Vector3(0.24f, DaisHeight - 0.1f, 0.24f), 0.03f);
            mesh.Beam(new(-1.3f, -0.2f, 1.25f), new(1.3f, -0.2f, 1.25f), 0.2f, 0.16f, 0.02f);
        });
        using var _ = mesh.At(new Vector3(0, 0, -DaisHalf), yaw: 180, pitch: 34);
        Timber.Gangway(mesh, 1.4f, 1.1f);
    }

    /// <summary>A footing of dressed stone; its top is at y 0.</summary>
    public static void Plinth(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Rock, 0xB8AE9A);
        mesh.Box(new Vector3(0, -PlinthHeight, 0), new Vector3(3.3f, PlinthHeight, 3.3f), 0.08f);
    }

    /// <summary>One leaf of a gate, from its hinges along +x, alike on both faces.</summary>
    public static void Leaf(MeshBuilder mesh)
    {
        const int boards = 6;
        const float board = LeafWidth / boards;
        mesh.Grounded = true;
        for (int i = 0; i < boards; i++)
        {
            mesh.Paint(Surface.Wood, Timber.DarkOak.Shade(0.9f + 0.3f * Noise.At(i, 5)));
            mesh.Box(new Vector3((i + 0.5f) * board, 0, 0), new Vector3(board, LeafHeight, 0.2f), 0.02f);
        }

        mesh.Paint(Surface.Steel, Timber.Iron);
        for (float y = 0.45f; y < LeafHeight; y += 1.05f)
        {
            mesh.Box(new Vector3(LeafWidth / 2, y, 0), new Vector3(LeafWidth - 0.04f, 0.17f, 0.25f), 0.01f);
            for (int i = 0; i < boards && mesh.IsNear; i++)
            {
                mesh.Blob(6, new((i + 0.5f) * board, y + 0.085f, 0), new Vector3(0.05f, 0.05f, 0.175f));
            }
        }

        mesh.Paint(Surface.Steel, Timber.Bronze);
        mesh.BothEnds(() =>
        {
            using var _ = mesh.At(new Vector3(LeafWidth - 0.35f, 2, 0.14f), pitch: 90);
            mesh.Lathe(12, [new(0.13f, 0), new(0.16f, -0.02f), new(0.19f, 0), new(0.16f, 0.03f), new(0.13f, 0)], open: true);
        });
    }

    /// <summary>The gallows that hold the oil pot out over the wall, with the fire basket; the wall's edge is at z 0.</summary>
    public static void PotFrame(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Wood, Timber.DarkOak);
        mesh.BothSides(() =>
        {
            mesh.Beam(new(0.85f, 0, -0.8f), new(0.85f, 2.7f, -0.8f), 0.2f, 0.2f, 0.03f);
            mesh.Beam(new(0.85f, PotPivot.Y - 0.12f, -1.3f), new(0.85f, PotPivot.Y - 0.12f, 1.05f), 0.18f, 0.2f, 0.03f);
            mesh.Beam(new(0.85f, 1.2f, -0.8f), new(0.85f, PotPivot.Y - 0.15f, 0.45f), 0.14f, 0.14f, 0.02f);
            mesh.Beam(new(0.85f, 0, -1.7f), new(0.85f, 1.7f, -0.85f), 0.14f, 0.14f, 0.02f);
        });
        mesh.Beam(new(-1, 2.6f, -0.8f), new(1, 2.6f, -0.8f), 0.16f, 0.16f, 0.02f);
        mesh.Paint(Surface.Steel, Timber.Iron);
        mesh.BothSides(() => mesh.Bar(4, PotPivot + new Vector3(0.8f, -0.1f, 0), PotPivot + new Vector3(0.4f, -1.1f, -0.15f), 0.025f,
            0.025f));
        using var _ = mesh.At(PotPivot + new Vector3(0, -1.25f, -0.15f));
        mesh.Lathe(10, [new(0.2f, 0), new(0.44f, 0.18f)]);
        mesh.Paint(Surface.Fire, 0xE8641C);
        mesh.Blob(8, new(0, 0.18f, 0), new Vector3(0.36f, 0.1f, 0.36f), 0.2f);
    }

    /// <summary>The cauldron, which tips about x.</summary>
    public static void Pot(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Steel, 0x3A3836);
        mesh.Lathe(18,
        [
            new(0, -0.74f), new(0.15f, -0.72f), new(0.5f, -0.58f), new(0.68f, -0.22f), new(0.64f, 0.12f), new(0.55f, 0.28f),
            new(0.6f, 0.32f),
        ]);
        mesh.Bar(6, new(-1, 0, 0), new(1, 0, 0), 0.05f, 0.05f);
        mesh.Bar(6, new(0, 0.24f, 0.5f), new(0, 0.4f, 0.78f), 0.16f, 0.09f);
        mesh.Bar(5, new(0.72f, 0, 0), new(0.72f, -0.5f, -1.2f), 0.035f, 0.03f);
        mesh.Paint(Surface.Plain, 0x6A4210);
        mesh.Lathe(14, [new(0.14f, -0.7f), new(0.5f, 0.2f), new(0.55f, 0.33f)]);
        for (int bubble = 0; bubble < 7; bubble++)
        {
            var at = new Vector3(Noise.At(bubble, 1) - 0.5f, 0, Noise.At(bubble, 2) - 0.5f) * 0.62f;
            mesh.Blob(8, at.WithY(0.32f), new Vector3(0.04f + Noise.At(bubble, 3) * 0.06f));
        }
    }

    private static void AllRound(MeshBuilder mesh, Action front)
    {
        for (int side = 0; side < 4; side++)
        {
            using (mesh.At(Vector3.Zero, yaw: side * 90))
            {
                front();
            }
        }
    }
}
