/*
 * Builds the tall pieces of the kit: a church, a rock and a square tower. Each pairs a drawing
 * routine, run for one land's style, with boxes that are fixed when the piece is made, so a change
 * of shape must be carried over to the boxes by hand. BuildMinster lays the masses, then Aisle and
 * a tower on both sides, then Portal and the roof; SquareTower is the body of belfry, steeple and
 * minaret alike. The mesh carries state between calls: Paint holds for what follows, and a frame
 * from At lasts until its using scope ends.
 */
using Oathfield.Art.Models.Buildings;
using Oathfield.Art.Models.Nature;
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Kit;

/// <summary>What is seen from afar, above the walls and the roofs.</summary>
public static class Landmarks
{
    private const float NaveHeight = 18;
    private const float Front = 13;
    private const float TowerSide = 6.4f;
    private const float TowerHeight = 29;

    /// <summary>
    /// Must stand above Minster, because static initialisers run in textual order and the tower
    /// solids read it. The tower spans x from 4 to 10.4 and z from 7.2 to 13.6, so it bites into
    /// the nave and juts 0.6 beyond its front.
    /// </summary>
    private static readonly Vector3 TowerFoot = new(7.2f, 0, Front - 2.6f);

    /// <summary>A great church with two towers, or a domed hall with two minarets: 21 m wide, 27 m deep, its portal at +z.</summary>
    public static KitPiece Minster { get; } = new("minster", BuildMinster,
        Solid.Box(Vector3.Down, new Vector3(21, 10, Front * 2)), Solid.Box(Vector3.Down, new Vector3(10, NaveHeight + 1, Front * 2)),
        Solid.Box(TowerFoot, new Vector3(TowerSide + 0.6f, TowerHeight, TowerSide + 0.6f)),
        Solid.Box(TowerFoot.WithX(-TowerFoot.X), new Vector3(TowerSide + 0.6f, TowerHeight, TowerSide + 0.6f)));

    /// <summary>The living rock of a hillside, some 9 m across.</summary>
    public static KitPiece Outcrop { get; } = new("outcrop", (mesh, _) =>
    {
        Woods.Crag(mesh);
        // Works on the corners that Crag has laid, so it has to come after it. The guard solid is
        // wider and taller than the stone one: walkers stop short of the rock, while arrows fly on
        // to it.
        mesh.Rework(0, corner => corner with { Position = corner.Position * new Vector3(3.2f, 2.3f, 3) + Vector3.Down });
    }, Solid.Box(Vector3.Down * 3, new Vector3(7, 6, 6)), Solid.Box(Vector3.Down * 3, new Vector3(8.5f, 9, 7.5f), Stuff.Guard))
    {
        Tint = style => style.Stone.Shade(0.78f),
    };

    /// <summary>A square tower, 6 m wide, of a town hall or a rich family.</summary>
    public static KitPiece Belfry(float height, bool roofed) => new($"belfry {height} {roofed}", (mesh, style) =>
    {
        // The piece's name carries both parameters because ModelIn finds models by name. Under one
        // fixed name, a belfry of 30 m could be given the model of one of 20 m, and the
        // constructor's check would not notice, as both pass the same lambda.
        SquareTower(mesh, style, style.Stone, 6, height);
        for (int side = 0; side < 4; side++)
        {
            using var _ = mesh.At(Vector3.Zero, side * 90);
            mesh.Parapet(style, new Vector3(0, height, 3.35f), 6.7f);
            mesh.Hanging(new Vector3(0, height - 7.4f, 3.1f), 1.8f, 3.2f);
        }

        mesh.Door(style, new Vector3(0, 0, 3));
        if (roofed)
        {
            mesh.Paint(Surface.Stone, style.Stone);
            mesh.Lathe(16, [new(2.1f, height), new(2.1f, height + 3)]);
            mesh.Spire(style, height + 3, 2.3f);
        }
        else
        {
            mesh.RoofFlag(new Vector3(0, height, 0));
        }
    }, Solid.Box(Vector3.Down, new Vector3(6, height + 1, 6)));

    private static void SquareTower(MeshBuilder mesh, Style style, Colour stone, float side, float height)
    {
        // Marks where this tower's corners begin, so that Weather works on the mass alone and not
        // on what the mesh held before.
        int first = mesh.CornerCount;
        mesh.Paint(Surface.Stone, stone);
        mesh.Mass(Vector3.Down, new Vector3(side, height + 1, side));
        mesh.Weather(style, first);
        mesh.Paint(Surface.Rock, style.Trim);
        // Two bands hang from the top, while the lowest is fixed, as is the small light from 7.5
        // to 9.9. At a height of 17, the minaret's, the middle band lies at 10, just above that
        // light; a lower tower would run them together.
        foreach (float y in (ReadOnlySpan<float>)[5.5f, height - 7, height - 0.4f])
        {
            mesh.Box(new Vector3(0, y, 0), new Vector3(side + 0.4f, 0.35f, side + 0.4f), 0.1f);
        }

        for (int face = 0; face < 4; face++)
        {
            using var _ = mesh.At(Vector3.Zero, face * 90);
            mesh.BothSides(() => mesh.Light(style, new Vector3(1.05f, height - 5.8f, side / 2), 1, 3.6f));
            mesh.Light(style, new Vector3(0, 7.5f, side / 2), 0.8f, 2.4f);
        }
    }

    private static void BuildMinster(MeshBuilder mesh, Style style)
    {
        var stone = style.Stone.Mix(style.Trim, 0.7f);
        int first = mesh.CornerCount;
        mesh.Paint(Surface.Stone, stone);
        mesh.Mass(Vector3.Down, new Vector3(10, NaveHeight + 1, Front * 2));
        mesh.Mass(new Vector3(0, -1, -1), new Vector3(20, 10, Front * 2 - 2.2f));
        mesh.Weather(style, first);
        mesh.BothSides(() =>
        {
            Aisle(mesh, style, stone);
            using var _ = mesh.At(TowerFoot);
            (style.IsSouthern ? Minaret : (Action<MeshBuilder, Style, Colour>)Steeple)(mesh, style, stone);
        });
        Portal(mesh, style);
        if (style.IsSouthern)
        {
            mesh.Parapet(style, new Vector3(0, NaveHeight, Front + 0.2f), 10);
            mesh.Paint(Surface.Stone, stone);
            mesh.Lathe(24, [new(4.8f, NaveHeight - 2), new(6.6f, NaveHeight), new(6.6f, NaveHeight + 3)]);
            mesh.Spire(style, NaveHeight + 3, 7.4f);
            return;
        }

        mesh.Paint(Surface.Stone, stone);
        mesh.BothEnds(() => mesh.Triangle(new(5, NaveHeight, Front), new(-5, NaveHeight, Front), new(0, NaveHeight + 7, Front)));
        mesh.Light(style, new Vector3(0, NaveHeight + 1.4f, Front), 0.9f, 2.6f);
        // The quarter turn lays the ridge along z. The roof starts at 17.7 and rises 7.4 to 25.1,
        // just over the tips of the end walls at 25.
        using var lengthwise = mesh.At(Vector3.Zero, 90);
        mesh.Paint(Surface.Tiles, style.Spires);
        Roofs.Gable(mesh, NaveHeight - 0.3f, Front + 0.3f, 5.3f, 7.4f, 0.22f);
    }

    /// <summary>The side at +x: windows in two rows, and buttresses that fly over the aisle's roof.</summary>
    private static void Aisle(MeshBuilder mesh, Style style, Colour stone)
    {
        // Turned so that local z points out of the church: z 10 is the aisle's wall and z 5 the
        // nave's. The shift of -2.8 keeps the windows centred between -10 and 4.4 along the
        // church, clear of the tower that begins at 7.2.
        using var _ = mesh.At(new Vector3(0, 0, -2.8f), 90);
        for (int i = 0; i < 4; i++)
        {
            float x = (i - 1.5f) * 4.8f;
            mesh.Light(style, new Vector3(x, 2.8f, 10), 1.5f, 4.6f);
            mesh.Light(style, new Vector3(x, 12.6f, 5), 1.5f, 4);
            mesh.Paint(Surface.Stone, stone.Shade(0.92f));
            mesh.Box(new Vector3(x + 2.4f, -1, 10), new Vector3(0.9f, 12, 1), 0.06f);
            mesh.Beam(new(x + 2.4f, 10.2f, 10), new(x + 2.4f, 15.5f, 5), 0.5f, 0.6f);
            Pinnacle(mesh, style, new Vector3(x + 2.4f, 11, 10));
        }

        mesh.Paint(style.IsSouthern ? Surface.Plaster : Surface.Tiles, style.IsSouthern ? stone : style.Spires);
        mesh.Sheet(6, 2, new Vector2(20.6f, 6), (u, v) => new Vector3((0.5f - u) * 20.6f, 9 + v * 3, 10.3f - v * 5.3f), twoSided: true);
    }

    private static void Pinnacle(MeshBuilder mesh, Style style, Vector3 foot)
    {
        using var _ = mesh.At(foot, 45);
        mesh.Paint(Surface.Rock, style.Trim);
        mesh.Lathe(4, [new(0.55f, 0), new(0.55f, 1), new(0.7f, 1.05f), new(0.03f, 3.2f)]);
    }

    private static void Steeple(MeshBuilder mesh, Style style, Colour stone)
    {
        SquareTower(mesh, style, stone, TowerSide, TowerHeight);
        mesh.Door(style, new Vector3(0, 0, TowerSide / 2), 1.8f, 3.4f);
        for (int corner = 0; corner < 4; corner++)
        {
            using var _ = mesh.At(Vector3.Zero, corner * 90);
            mesh.Light(style, new Vector3(0, 14, TowerSide / 2), 1.5f, 5.4f);
            mesh.Paint(Surface.Stone, stone.Shade(0.92f));
            // Reaches 3.5 from the tower's axis, exactly half of the solid's side of TowerSide +
            // 0.6, so neither can grow without the other.
            mesh.Box(new Vector3(3, -1, 3), new Vector3(1, TowerHeight + 1, 1), 0.08f);
            Pinnacle(mesh, style, new Vector3(3, TowerHeight, 3));
        }

        Masonry.Cone(mesh, TowerHeight + 0.2f, 2.7f, 14, style.Spires);
    }

    private static void Minaret(MeshBuilder mesh, Style style, Colour stone)
    {
        SquareTower(mesh, style, stone, TowerSide, 17);
        mesh.Door(style, new Vector3(0, 0, TowerSide / 2), 1.8f, 3.4f);
        mesh.Paint(Surface.Stone, stone);
        mesh.Lathe(16, [new(2.6f, 17), new(1.8f, 19), new(1.6f, 30), new(1.2f, 37)]);
        // At each height a silk band lies just outside the shaft, 1.75 against about 1.71 at the
        // lower one. The gallery above it starts at 1.4, inside the shaft, so that no gap shows.
        foreach (float y in (ReadOnlySpan<float>)[26, 33])
        {
            mesh.Paint(Surface.Silk, style.Spires);
            mesh.Lathe(16, [new(1.75f, y - 2), new(1.72f, y - 1.2f)]);
            mesh.Paint(Surface.Rock, style.Trim);
            mesh.Lathe(16, [new(1.4f, y - 1), new(2.4f, y), new(2.4f, y + 0.9f)]);
        }

        mesh.Spire(style, 37, 1.6f);
    }

    /// <summary>Three arches, one within the other, under a wheel of coloured glass.</summary>
    private static void Portal(MeshBuilder mesh, Style style)
    {
        mesh.Door(style, new Vector3(0, 0, Front), 3, 5);
        mesh.Surround(style, new Vector3(0, 0, Front + 0.15f), 3.7f, 5.4f, 0.4f);
        mesh.Surround(style, new Vector3(0, 0, Front + 0.35f), 4.6f, 5.9f, 0.45f);
        mesh.Paint(Surface.Rock, style.Trim);
        mesh.Box(new Vector3(0, 7.4f, Front), new Vector3(10, 0.35f, 0.6f), 0.08f);
        using var _ = mesh.At(new Vector3(0, 12.4f, Front), pitch: 90);
        mesh.Lathe(12, [new(0.7f, 0), new(0.7f, 0.3f)]);
        for (int pane = 0; pane < 12; pane++)
        {
            using var turned = mesh.At(Vector3.Zero, pane * 30);
            mesh.Paint(Surface.Rock, style.Trim);
            mesh.Box(new Vector3(0, 0, 1.75f), new Vector3(0.16f, 0.26f, 2.3f));
            // Adds to the spoke's turn, which puts rim and pane midway between two spokes. Twelve
            // chords close a ring when each is 2 r tan 15° long: 1.755 at the rim's outer radius
            // of 3.275, so 1.76 does. Another number of panes needs new angles and widths.
            using var between = mesh.At(Vector3.Zero, 15);
            mesh.Box(new Vector3(0, 0, 3.05f), new Vector3(1.76f, 0.38f, 0.45f), 0.05f);
            mesh.Box(new Vector3(0, 0, 1.9f), new Vector3(1, 0.2f, 0.12f));
            mesh.Paint(Surface.Silk, pane % 2 == 0 ? 0x2C3C70 : style.IsSouthern ? style.Spires : 0x742C34);
            mesh.Sheet(1, 1, Vector2.One, (u, v) => new Vector3((u - 0.5f) * 1.6f * v, 0.1f, 2.95f * v), twoSided: true);
        }
    }
}
