using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.War;

/// <summary>A siege tower: a deck on a hide-hung frame, a bridge before it, and a long stair behind. The wall is at +z.</summary>
public static class Belfry
{
    public const float TallDeck = 8.2f;
    public const float LowDeck = 5.2f;
    public const float Half = 2.2f;
    public const float BridgeWidth = 3;
    public const float BridgeLength = 4.2f;
    public const float StairWidth = 2.6f;

    /// <summary>Metres that the stair runs for each that it rises.</summary>
    public const float StairRun = 1.3f;

    /// <summary>How far the hoist of the bridge stands above the deck.</summary>
    public const float Hoist = 3.3f;

    public static void Tall(MeshBuilder mesh) => Build(mesh, TallDeck, storeys: 3);

    public static void Low(MeshBuilder mesh) => Build(mesh, LowDeck, storeys: 2);

    /// <summary>Raised, its underside is the shield of those who wait behind it.</summary>
    public static void Bridge(MeshBuilder mesh)
    {
        Timber.Gangway(mesh, BridgeWidth, BridgeLength);
        mesh.Paint(Surface.Arms, Colour.White);
        mesh.Quad(
            new(1.1f, -0.18f, 0.7f), new(-1.1f, -0.18f, 0.7f), new(-1.1f, -0.18f, 3.5f), new(1.1f, -0.18f, 3.5f),
            new(0, 0), new(1, 0), new(1, 1), new(0, 1));
    }

    private static void Build(MeshBuilder mesh, float deck, int storeys)
    {
        const float floor = 0.8f;
        float storey = (deck - floor) / storeys;
        mesh.Grounded = true;
        mesh.Paint(Surface.Planks, Timber.Oak);
        mesh.Box(new Vector3(0, floor, 0), new Vector3(Half * 2 - 0.25f, deck - floor - 0.1f, Half * 2 - 0.25f));
        mesh.Paint(Surface.Planks, Timber.Ash);
        mesh.Box(new Vector3(0, deck - 0.12f, 0), new Vector3(Half * 2, 0.12f, Half * 2), 0.02f);
        for (int level = 0; level <= storeys; level++)
        {
            float y = floor + level * storey - 0.2f;
            mesh.Paint(Surface.Wood, Timber.DarkOak);
            mesh.BothSides(() => mesh.Beam(new(Half - 0.05f, y, -Half - 0.35f), new(Half - 0.05f, y, Half + 0.35f), 0.28f, 0.28f, 0.04f));
            mesh.BothEnds(() => mesh.Beam(new(-Half - 0.35f, y - 0.1f, Half - 0.05f), new(Half + 0.35f, y - 0.1f, Half - 0.05f), 0.26f,
                0.26f, 0.04f));
            if (level < storeys)
            {
                Storey(mesh, y, storey, level);
            }
        }

        mesh.BothSides(() => Crown(mesh, deck));
        mesh.Paint(Surface.Wood, Timber.DarkOak);
        mesh.Beam(new(-Half - 0.3f, deck + Hoist, Half - 0.1f), new(Half + 0.3f, deck + Hoist, Half - 0.1f), 0.24f, 0.24f, 0.03f);
        mesh.Paint(Surface.Wood, Timber.Ash);
        mesh.Bar(6, new(-3.7f, 1.36f, 0), new(3.7f, 1.36f, 0), 0.055f, 0.055f);
        Stair(mesh, deck);
    }

    private static void Storey(MeshBuilder mesh, float low, float height, int level)
    {
        mesh.BothSides(() => mesh.BothEnds(() =>
            mesh.Beam(new(Half - 0.05f, low, -Half + 0.2f), new(Half - 0.05f, low + height, Half - 0.2f), 0.14f, 0.18f, 0.02f)));
        for (int hide = 0; hide < 6; hide++)
        {
            int row = hide / 3;
            using (mesh.At(new Vector3((hide % 3 - 1) * 1.32f, low + height * (0.27f + 0.46f * row), Half + 0.06f + 0.04f * row),
                pitch: -4))
            {
                Timber.Hide(mesh, 1.42f, height * 0.56f, level * 7 + hide);
            }
        }
    }

    /// <summary>One side's corner posts, breastwork and shields.</summary>
    private static void Crown(MeshBuilder mesh, float deck)
    {
        const float post = Half - 0.1f;
        mesh.Paint(Surface.Wood, Timber.DarkOak);
        mesh.Beam(new(post, 0.5f, post), new(post, deck + Hoist + 0.35f, post), 0.32f, 0.32f, 0.04f);
        mesh.Beam(new(post, 0.5f, -post), new(post, deck + 1.7f, -post), 0.32f, 0.32f, 0.04f);
        mesh.Beam(new(post, deck + 1.4f, -post), new(post, deck + Hoist - 0.2f, post), 0.16f, 0.18f, 0.02f);
        mesh.Paint(Surface.Planks, Timber.Oak);
        mesh.Box(new Vector3(Half, deck, 0), new Vector3(0.1f, 1.1f, Half * 2), 0.02f);
        mesh.Box(new Vector3(1.85f, deck, Half), new Vector3(0.55f, 2.2f, 0.1f), 0.02f);
        mesh.Box(new Vector3(1.75f, deck, -Half), new Vector3(0.8f, 1.1f, 0.1f), 0.02f);
        for (int shield = 0; shield < 4; shield++)
        {
            Timber.Shield(mesh, new Vector3(Half + 0.08f, deck + 0.8f, (shield - 1.5f) * 0.98f), tinted: shield % 2 == 0);
        }
    }

    private static void Stair(MeshBuilder mesh, float deck)
    {
        const float side = StairWidth / 2;
        int steps = (int)(deck / 0.24f);
        mesh.Paint(Surface.Wood, Timber.Ash);
        for (int step = 1; step < steps; step++)
        {
            mesh.Box(At(0, step / (float)steps, -0.07f), new Vector3(StairWidth, 0.07f, 0.36f));
        }

        mesh.Paint(Surface.Wood, Timber.DarkOak);
        mesh.BothSides(() =>
        {
            mesh.Beam(At(side, 0, -0.1f), At(side, 1, 0), 0.16f, 0.36f, 0.03f);
            mesh.Beam(At(side, 0, 1.05f), At(side, 0.95f, 1.05f), 0.08f, 0.1f, 0.02f);
            mesh.Beam(new(side, 0.6f, -Half), At(side, 0.92f, 0).WithY(0.6f), 0.18f, 0.22f, 0.03f);
            foreach (float share in (ReadOnlySpan<float>)[0.24f, 0.48f, 0.72f, 0.95f])
            {
                mesh.Beam(At(side, share, 0).WithY(0.45f), At(side, share, 1.1f), 0.14f, 0.14f, 0.02f);
            }

            mesh.Beam(At(side, 0.24f, 0).WithY(0.6f), At(side, 0.48f, -0.2f), 0.1f, 0.12f);
            mesh.Beam(At(side, 0.48f, 0).WithY(0.6f), At(side, 0.24f, -0.2f), 0.1f, 0.12f);
        });

        Vector3 At(float x, float share, float lift) => new(x, deck * (1 - share) + lift, -Half - deck * StairRun * share);
    }
}
