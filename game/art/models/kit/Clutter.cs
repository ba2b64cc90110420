/*
 * Models for streets, yards and camps, together with the helpers that the other kit classes share:
 * Low for solids, Ware for placing goods and Wheel for cart wheels. A fixed piece is a static
 * property and a piece with a size or a trade is a method that returns a new KitPiece, with its
 * arguments in its name. Their build methods change the state of one mesh builder as they go: the
 * paint, the frame and switches such as Yielding. Frames are opened with using and closed at the
 * end of the scope, so shapes after it are back in the caller's frame.
 */
using Oathfield.Art.Models.Buildings;
using Oathfield.Art.Models.Goods;
using Oathfield.Art.Models.Nature;
using Oathfield.Art.Models.War;
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Kit;

/// <summary>What stands about in streets, yards and camps.</summary>
public static class Clutter
{
    /// <summary>
    /// Dyes and Trades are read with the same index, so the first awning colour belongs to the
    /// first set of wares. A new trade needs an entry in both, and a larger divisor in Stall.
    /// </summary>
    private static readonly Colour[] Dyes = [0xA83C30, 0x3C5C94, 0xC89A34, 0x4A7C4C];
    /// <summary>
    /// The names have to be keys of Wares.Kinds. Three to a trade fill the counter at x -0.9, 0 and
    /// 0.9; a fourth would lie at 1.8, past the board's end at 1.5.
    /// </summary>
    private static readonly string[][] Trades =
        [["apples", "cabbage", "eggs"], ["cloth", "silk", "hides"], ["bread", "cheese", "ham"], ["pottery", "wine", "oil"]];

    public static KitPiece Well { get; } = new("well", BuildWell, Low(2.1f, 1, 2.1f, Stuff.Stone));

    /// <summary>
    /// Low's two boxes cover the basin up to its rim at 0.8 m, and a third, slim box 4 m high
    /// covers the column in the middle.
    /// </summary>
    public static KitPiece Fountain { get; } = new("fountain", BuildFountain,
        [.. Low(4.4f, 0.8f, 4.4f, Stuff.Stone), Solid.Box(Vector3.Zero, new Vector3(0.7f, 4, 0.7f))]);

    public static KitPiece Cart { get; } = new("cart", BuildCart, Low(1.9f, 1.4f, 3));

    /// <summary>
    /// The style is ignored, so the goods look the same everywhere. Goods has room for four kinds.
    /// </summary>
    public static KitPiece Barrels { get; } =
        new("barrels", (mesh, _) => Goods(mesh, "barrel", "barrel", "sack", "barrel"), Low(1.7f, 1, 1.7f));

    public static KitPiece Crates { get; } =
        new("crates", (mesh, _) => Goods(mesh, "crate", "grain", "crate", "barrel"), Low(1.7f, 0.9f, 1.7f));

    public static KitPiece Woodpile { get; } = new("woodpile", BuildWoodpile, Low(2.6f, 1.2f, 1.2f));

    public static KitPiece Haystack { get; } = new("haystack", BuildHaystack, Low(2.6f, 2.6f, 2.6f));

    /// <summary>A straw target for archers.</summary>
    public static KitPiece Butt { get; } = new("butt", BuildButt, Low(1.2f, 1.7f, 0.6f));

    /// <summary>An oak, a spruce or a palm.</summary>
    public static KitPiece Tree { get; } = new("tree",
        (mesh, style) => (style.IsSouthern ? Woods.Palm : style.IsNorthern ? Woods.Spruce : (Action<MeshBuilder>)Woods.Oak)(mesh),
        Solid.Box(Vector3.Down, new Vector3(0.8f, 6, 0.8f), Stuff.Wood))
    {
        Tint = style => style.IsNorthern ? 0x425E44 : 0x6A8838,
    };

    /// <summary>
    /// The cast gives the conditional a delegate type that can be called with the mesh. No solids
    /// are handed over, unlike for the tree, which has a box around its trunk.
    /// </summary>
    public static KitPiece Bush { get; } =
        new("bush", (mesh, style) => (style.IsNorthern ? Woods.Thorn : (Action<MeshBuilder>)Woods.Shrub)(mesh))
        {
            Tint = style => style.IsNorthern ? 0xFFFFFF : style.IsSouthern ? 0x7C8448 : 0x5E7C38,
        };

    /// <summary>A crag. No box would fit it, so whoever puts it up makes it solid.</summary>
    public static KitPiece Rock { get; } = new("rock", (mesh, _) => Woods.Crag(mesh))
    {
        Tint = style => style.Stone.Shade(0.82f),
    };

    public static KitPiece Pavilion { get; } = new("pavilion", (mesh, _) => Tent.Pavilion(mesh), Low(4.2f, 3, 4.2f)) { InLivery = true };

    public static KitPiece Mantlet { get; } = KitPiece.Of(SiegeWorks.Mantlet, Low(2, 1.3f, 0.4f));

    /// <summary>
    /// A guard alone, without the wooden box that Low would add: it keeps people out, but is not
    /// there to stop arrows.
    /// </summary>
    public static KitPiece Stakes { get; } = KitPiece.Of(SiegeWorks.Stakes, Solid.Box(Vector3.Zero, new Vector3(4, 2.5f, 1), Stuff.Guard));

    public static KitPiece Campfire { get; } = KitPiece.Of(SiegeWorks.Campfire);

    public static KitPiece Banner { get; } = new("banner", (mesh, _) => mesh.Flag(Vector3.Zero, 1.4f));

    /// <summary>One of four market stalls.</summary>
    public static KitPiece Stall(int trade) =>
        new($"stall {trade % 4}", (mesh, style) => BuildStall(mesh, style, trade % 4), Low(3, 0.9f, 2));

    /// <summary>A rail fence along x.</summary>
    public static KitPiece Fence(float length) => new($"fence {length}",
        (mesh, style) => mesh.Rail(style, new Vector3(-length / 2, -0.1f, 0), new Vector3(length / 2, -0.1f, 0)),
        Solid.Box(Vector3.Down, new Vector3(length, 3.5f, 0.3f), Stuff.Guard));

    /// <summary>A breast-high wall of field stones along x.</summary>
    public static KitPiece LowWall(float length) => new($"low wall {length}", (mesh, style) =>
    {
        mesh.Paint(Surface.Rubble, style.Stone.Shade(0.9f));
        // The mass starts 1 m below ground and ends 1 m above it, where the coping lies. The
        // coping sticks out 0.05 m at the ends and 0.075 m at the faces.
        mesh.Mass(Vector3.Down, new Vector3(length, 2, 0.55f));
        mesh.Paint(Surface.Rock, style.Trim.Shade(0.9f));
        mesh.Box(Vector3.Up, new Vector3(length + 0.1f, 0.14f, 0.7f), 0.04f);
    }, Low(length, 1.1f, 0.55f, Stuff.Stone));

    /// <summary>Cobbles on level ground, within a kerb. Paint bare earth under them, or grass grows through.</summary>
    public static KitPiece Paving(float width, float depth) => new($"paving {width} {depth}", (mesh, style) =>
    {
        (mesh.Shadowless, mesh.Grounded) = (true, false);
        mesh.Paint(Surface.Cobbles, style.Stone.Shade(0.76f));
        mesh.Floor(new Vector3(0, 0.025f, 0), width, depth);
        // Mixes earth into the cobbles by noise taken at each corner's place. This has to come
        // before the kerb is added, or the kerb's corners would be stained as well.
        mesh.Rework(0, corner => corner with
        {
            Colour = corner.Colour.Mix(0x665A48, Maths.Ease(0.4f, 0.8f, Noise.Layered(corner.Position.X / 5, corner.Position.Z / 5, 2, 9))),
        });
        mesh.Paint(Surface.Stone, style.Trim.Shade(0.8f));
        // Kerbs run along the two x sides and stop 0.2 m short of the ends. Their tops are at 0.04
        // m, a little above the cobbles at 0.025 m and below Flagstones at 0.045 m, so the layers
        // do not flicker through one another.
        mesh.BothSides(() => mesh.Box(new Vector3(width / 2, -0.1f, 0), new Vector3(0.36f, 0.14f, depth - 0.4f)));
    }, Solid.Box(new Vector3(0, -0.5f, 0), new Vector3(width, 0.52f, depth)));

    /// <summary>A walk of pale flagstones over paving, along z.</summary>
    public static KitPiece Flagstones(float width, float depth) => new($"flagstones {width} {depth}", (mesh, style) =>
    {
        (mesh.Shadowless, mesh.Grounded) = (true, false);
        mesh.Paint(style.IsNorthern ? Surface.Cobbles : Surface.Stone, style.Trim.Shade(0.86f));
        mesh.Floor(new Vector3(0, 0.045f, 0), width, depth);
    });

    /// <summary>A striped cloth that slopes down towards +z.</summary>
    internal static void Awning(MeshBuilder mesh, Vector3 top, float width, float reach, Colour dye)
    {
        // An odd number, so that the stripes at both edges have the dye.
        const int stripes = 7;
        // Switched off again at the end of the method, since the mesh is shared and the caller
        // goes on to add wares that should not inherit it.
        mesh.Yielding = true;
        for (int i = 0; i < stripes; i++)
        {
            // Without the cast to float, i / stripes would be a division of integers and give 0
            // for each stripe, which would pile them up at the left edge.
            var left = top + new Vector3(width * (i / (float)stripes - 0.5f), 0, 0);
            mesh.Paint(Surface.Cloth, i % 2 == 0 ? dye : 0xD8CCB0);
            // Five rows, and the first four make the slope: at v = 0.8 the cloth has come the
            // whole reach forward and 0.5 m down. The last row stays at that reach and drops to
            // 0.72 m, which makes a hanging edge 0.22 m deep.
            mesh.Sheet(1, 5, new Vector2(width / stripes, reach), (u, v) => left + new Vector3(
                u * width / stripes, v > 0.9f ? -0.72f : -0.5f * MathF.Pow(v * 1.25f, 0.7f), reach * MathF.Min(v * 1.25f, 1)),
                twoSided: true);
        }

        mesh.Yielding = false;
    }

    /// <summary>Something that stops arrows up to its height and that nobody climbs.</summary>
    internal static Solid[] Low(float width, float height, float depth, Stuff stuff = Stuff.Wood) =>
    [
        Solid.Box(new Vector3(0, -0.5f, 0), new Vector3(width, height + 0.5f, depth), stuff),
        Solid.Box(Vector3.Zero, new Vector3(width, 3, depth), Stuff.Guard),
    ];

    /// <summary>
    /// Wares are modelled around their own origin. The frame puts that origin at foot, turned and
    /// scaled, and is closed when the method returns. The kind has to be a key of Wares.Kinds.
    /// </summary>
    internal static void Ware(MeshBuilder mesh, string kind, Vector3 foot, float yaw = 0, float scale = 1)
    {
        using var _ = mesh.Within(Scenery.Place(foot, yaw, scale));
        Wares.Kinds[kind](mesh);
    }

    /// <summary>A cart's wheel on an axle along x.</summary>
    internal static void Wheel(MeshBuilder mesh, Vector3 hub, float scale = 1)
    {
        using var placed = mesh.Within(Scenery.Place(hub, scale: scale));
        // A lathe turns about y, so the roll by 90 degrees lays the wheel's axis along x. It is
        // opened inside the scaled frame and closed before it.
        using var _ = mesh.At(Vector3.Zero, roll: 90);
        // The outline ends on its first point, so the rim is a closed ring with an inner face, and
        // needs no caps.
        mesh.Lathe(16, [new(0.52f, -0.05f), new(0.62f, -0.05f), new(0.62f, 0.05f), new(0.52f, 0.05f), new(0.52f, -0.05f)], open: true);
        for (int spoke = 0; spoke < 4; spoke++)
        {
            // Each bar spans the whole wheel, so four of them, 45 degrees apart, make eight
            // spokes. At 0.55 m from the hub their ends are sunk in the rim, which begins at 0.52
            // m.
            using var turned = mesh.At(Vector3.Zero, spoke * 45);
            mesh.Box(new Vector3(0, -0.03f, 0), new Vector3(1.1f, 0.06f, 0.06f));
        }
    }

    /// <summary>
    /// Fills a square of two by two, back row first. Any kind after the fourth would land on a
    /// place in the front row that is already taken. The yaw of i * 83 keeps two of the same kind
    /// from looking alike.
    /// </summary>
    private static void Goods(MeshBuilder mesh, params string[] kinds)
    {
        foreach (var (i, kind) in kinds.Index())
        {
            Ware(mesh, kind, new Vector3(i % 2 == 0 ? -0.44f : 0.44f, 0, i < 2 ? -0.42f : 0.46f), i * 83, 1.25f);
        }
    }

    private static void BuildWell(MeshBuilder mesh, Style style)
    {
        mesh.Paint(Surface.Rubble, style.Stone);
        mesh.Lathe(16, [new(1.1f, -0.5f), new(1.1f, 0.9f), new(0.8f, 0.9f), new(0.8f, 0.2f)], open: true);
        mesh.Paint(Surface.Plain, Stonework.Dark);
        // The dark disc is a little wider than the shaft, 0.85 against 0.8 m, and lies above the
        // lower end of its wall, so no gap shows around it.
        mesh.Lathe(12, [new(0.85f, 0.2f), new(0.85f, 0.3f)]);
        mesh.Paint(Surface.Wood, style.Timber);
        mesh.BothSides(() => mesh.Box(new Vector3(0.95f, 0.8f, 0), new Vector3(0.16f, 2, 0.16f), 0.02f));
        mesh.Bar(8, new(-1.1f, 1.7f, 0), new(1.2f, 1.7f, 0), 0.09f, 0.09f);
        mesh.Paint(Surface.Tiles, style.Roofs[0]);
        Roofs.Gable(mesh, 2.3f, 1.4f, 1, 0.7f, 0.1f);
        Ware(mesh, "barrel", new Vector3(0.3f, 0.9f, 0.88f), scale: 0.4f);
    }

    private static void BuildFountain(MeshBuilder mesh, Style style)
    {
        mesh.Crease = 20;
        mesh.Paint(Surface.Rock, style.Trim);
        // The inner wall goes down to 0.4 m, so that the water, which comes later at 0.5 to 0.6 m
        // and is 0.05 m wider than the basin, hides its lower edge.
        mesh.Lathe(8, [new(2.8f, -0.3f), new(2.8f, 0.12f), new(2.4f, 0.12f), new(2.4f, 0.8f), new(2.1f, 0.8f), new(2.1f, 0.4f)],
            open: true);
        mesh.Lathe(8, [new(0.6f, 0.3f), new(0.3f, 1.5f), new(1.1f, 1.9f), new(1.1f, 2.05f), new(0.3f, 2.05f), new(0.2f, 3.8f),
            new(0.4f, 4)]);
        mesh.Paint(Surface.Steel, 0x3E6670);
        mesh.Lathe(8, [new(2.15f, 0.5f), new(2.15f, 0.6f)]);
        mesh.Paint(Surface.Steel, 0xC9A254);
        mesh.Blob(10, new Vector3(0, 4.25f, 0), new Vector3(0.28f));
    }

    private static void BuildCart(MeshBuilder mesh, Style style)
    {
        mesh.Paint(Surface.Planks, style.Timber.Shade(1.7f));
        mesh.Box(new Vector3(0, 0.7f, 0), new Vector3(1.4f, 0.1f, 2.6f));
        mesh.BothSides(() =>
        {
            mesh.Paint(Surface.Planks, style.Timber.Shade(1.6f));
            mesh.Box(new Vector3(0.7f, 0.7f, 0), new Vector3(0.07f, 0.5f, 2.6f));
            mesh.Paint(Surface.Wood, style.Timber.Shade(1.2f));
            mesh.Beam(new(0.5f, 0.7f, 1), new(0.4f, 0.05f, 2.9f), 0.09f, 0.09f);
            // The hub is as high as the wheel's radius, 0.62 m, so the wheel just touches the
            // ground. A change of scale here would need another hub height.
            Wheel(mesh, new Vector3(0.85f, 0.62f, -0.2f));
        });
        Ware(mesh, "barrel", new Vector3(0.2f, 0.8f, -0.8f));
        Ware(mesh, "grain", new Vector3(-0.25f, 0.8f, 0), 40, 1.2f);
        Ware(mesh, "sack", new Vector3(0.25f, 0.8f, 0.7f), 100, 1.2f);
    }

    private static void BuildWoodpile(MeshBuilder mesh, Style style)
    {
        for (int row = 0; row < 4; row++)
        {
            // Each row has one log fewer and is centred again, so it shifts by half a log and lies
            // in the hollows: the first runs from -1.12 to 1.12 m, the second from -0.96 to 0.96
            // m.
            for (int i = 0; i < 8 - row; i++)
            {
                var at = new Vector3((i - (7 - row) / 2f) * 0.32f, 0.15f + row * 0.27f, Noise.At(i, row) * 0.16f);
                mesh.Paint(Surface.Wood, style.Timber.Shade(1.4f + Noise.At(row, i, 3) * 0.7f));
                mesh.Bar(7, at - new Vector3(0, 0, 0.6f), at + new Vector3(0, 0, 0.5f), 0.16f, 0.15f);
            }
        }
    }

    private static void BuildHaystack(MeshBuilder mesh, Style style)
    {
        mesh.Paint(Surface.Thatch, 0xBCA058);
        mesh.Lathe(14, [new(1.3f, -0.4f), new(1.55f, 0.7f), new(1.35f, 1.7f), new(0.7f, 2.6f), new(0.08f, 3)]);
        mesh.Paint(Surface.Wood, style.Timber);
        mesh.Bar(5, new(0, 2.8f, 0), new(0.05f, 3.7f, 0), 0.05f, 0.03f);
    }

    private static void BuildButt(MeshBuilder mesh, Style style)
    {
        mesh.Paint(Surface.Wood, style.Timber);
        mesh.BothSides(() => mesh.Beam(new(0.5f, 0, 0.15f), new(0.1f, 1.8f, -0.15f), 0.08f, 0.08f));
        mesh.Beam(new(0, 0, -0.8f), new(0, 1.7f, -0.15f), 0.08f, 0.08f);
        // The pitch tips the discs up to face +z, 10 degrees short of upright, so that the target
        // looks slightly upwards. The frame comes after the legs, which are not to be tilted.
        using var _ = mesh.At(new Vector3(0, 1.15f, 0), pitch: 80);
        foreach (var (i, colour) in new Colour[] { 0xBCA058, 0xD8CCB0, 0xA83C30 }.Index())
        {
            mesh.Paint(Surface.Cloth, colour);
            // The rings are 0.6, 0.39 and 0.18 m in radius, and each stands 0.01 m in front of the
            // last; level with one another they would flicker.
            mesh.Lathe(16, [new(0.6f - i * 0.21f, i * 0.01f), new(0.6f - i * 0.21f, 0.16f + i * 0.01f)]);
        }
    }

    /// <summary>
    /// The trade is used as an index and has to be from 0 to 3, which the remainder in Stall gives
    /// for any trade from 0 up.
    /// </summary>
    private static void BuildStall(MeshBuilder mesh, Style style, int trade)
    {
        mesh.Paint(Surface.Planks, style.Timber.Shade(1.7f));
        mesh.Box(new Vector3(0, 0, 0.5f), new Vector3(2.7f, 0.8f, 0.8f));
        mesh.Box(new Vector3(0, 0.8f, 0.5f), new Vector3(3, 0.06f, 1));
        mesh.Paint(Surface.Wood, style.Timber);
        mesh.BothSides(() =>
        {
            mesh.Box(new Vector3(1.45f, 0, 1), new Vector3(0.1f, 2.3f, 0.1f));
            mesh.Box(new Vector3(1.45f, 0, -1), new Vector3(0.1f, 2.7f, 0.1f));
        });
        // The cloth falls from 2.8 m at the back to 2.3 m at z 1.35. Above the front posts it is
        // at about 2.35 m, just clear of their 2.3 m, so the posts have to change with its height
        // and reach.
        Awning(mesh, new Vector3(0, 2.8f, -1.05f), 3.2f, 2.4f, Dyes[trade]);
        foreach (var (i, kind) in Trades[trade].Index())
        {
            Ware(mesh, kind, new Vector3((i - 1) * 0.9f, 0.86f, 0.5f), i * 20);
        }

        Ware(mesh, "crate", new Vector3(-0.8f, 0, -0.55f), 15);
        Ware(mesh, "sack", new Vector3(0.7f, 0, -0.55f));
    }
}
