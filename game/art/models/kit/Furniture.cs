/*
 * Models for furnishing rooms, and signs for the doors outside. They are built as in Clutter,
 * whose Low and Ware are used here by their bare names: a KitPiece holds a name, a build method
 * and, where people must not walk through it, solids. Small helpers such as Candle, Lamp and
 * Trestle are shared by several pieces; they set their own paints and leave the last one behind,
 * so callers paint again before they go on. Pieces that hang have their origin at the hook and are
 * built downwards from it. Many sizes depend on one another, as wares have to stand on the boards
 * beneath them.
 */
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;
using static Oathfield.Art.Models.Kit.Clutter;

namespace Oathfield.Art.Models.Kit;

/// <summary>What stands in rooms, and the signs at their doors. What belongs against a wall has its back at -z.</summary>
public static class Furniture
{
    /// <summary>From a table's middle to that of its benches.</summary>
    public const float BenchAside = 0.74f;
    /// <summary>
    /// The height of the board's upper face, since Trestle counts its height to the top. Dishes,
    /// plates and candle are set on it.
    /// </summary>
    public const float TableHeight = 0.75f;

    /// <summary>
    /// The common wood of this furniture, shaded lighter for boards and darker for legs and frames.
    /// Where a piece takes style.Timber instead, its wood follows the style.
    /// </summary>
    private static readonly Colour Oak = 0x7E5C3A;
    private static readonly Colour Iron = 0x3C3C40;
    private static readonly Colour Gold = 0xC9A254;
    private static readonly Colour Hay = 0xB8A068;

    /// <summary>
    /// Picked by meal % 4, so a new meal needs a larger divisor in Table. The dishes stand at x
    /// -0.85, -0.05 and 0.75; a fourth would be at 1.55, past the table's end at 1.2.
    /// </summary>
    private static readonly string[][] Meals =
        [["bread", "wine", "cheese"], ["roast", "cob", "wine"], ["ham", "apples", "oil"], ["sausage", "wine", "bread"]];

    /// <summary>A ham, a bunch of herbs and a sausage.</summary>
    private static readonly (Colour Colour, float Girth, float Length)[] Provisions =
        [(0x8C4430, 0.12f, 0.55f), (0x62783C, 0.09f, 0.4f), (0x6A2C22, 0.04f, 0.6f)];

    /// <summary>A bar, 5 m along x; the guests stand at +z. Solid no farther than its foot, so that they lean over the board.</summary>
    public static KitPiece Counter { get; } = new("counter", (mesh, _) => BuildCounter(mesh), Low(5, 1.05f, 0.45f));

    public static KitPiece Casks { get; } = new("casks", (mesh, _) => BuildCasks(mesh), Low(2.7f, 1.6f, 1));

    public static KitPiece Fireplace { get; } = new("fireplace", BuildFireplace, Low(3.2f, 3, 1.3f, Stuff.Stone));

    /// <summary>A cask taller than a man, on its side.</summary>
    public static KitPiece Tun { get; } = new("tun", (mesh, _) => BuildTun(mesh), Low(2.3f, 2.5f, 2));

    /// <summary>A roast over an open hearth.</summary>
    public static KitPiece Spit { get; } = new("spit", BuildSpit, Solid.Box(Vector3.Zero, new Vector3(2, 3, 1.7f), Stuff.Guard));

    /// <summary>A wheel of candles, or in the south a cluster of lamps, which hangs from its origin.</summary>
    public static KitPiece Chandelier { get; } =
        new("chandelier", (mesh, style) => (style.IsSouthern ? BuildLamps : (Action<MeshBuilder>)BuildChandelier)(mesh));

    /// <summary>
    /// The chain is 1.3 m long, and the lamp's lowest point hangs about 1.8 m below the origin, so
    /// that much room is needed above people's heads.
    /// </summary>
    public static KitPiece HangingLantern { get; } = new("hanging lantern", (mesh, _) => Lamp(mesh, Vector3.Zero, 1.3f, Iron));

    /// <summary>Hams, sausages and herbs on a pole along x, which hangs from its origin.</summary>
    public static KitPiece Larder { get; } = new("larder", (mesh, _) => BuildLarder(mesh));

    /// <summary>
    /// The stone box is as high as the two steps together, 0.4 m. The chair itself has no box of
    /// its own; Low's guard stands over the whole dais.
    /// </summary>
    public static KitPiece Throne { get; } = new("throne", BuildThrone, Low(4.6f, 0.4f, 2.6f, Stuff.Stone)) { InLivery = true };

    /// <summary>The holder's arms, which hang from the origin.</summary>
    public static KitPiece Tapestry { get; } = new("tapestry", (mesh, _) => mesh.Hanging(Vector3.Zero, 1.3f, 2.6f)) { InLivery = true };

    /// <summary>Antlers; in the south a great dish of brass.</summary>
    public static KitPiece Trophy { get; } = new("trophy", (mesh, style) =>
    {
        if (style.IsSouthern)
        {
            // The lathe turns about y, so the pitch of 90 degrees sets the dish upright against
            // the wall, with its middle 0.45 m up. The return closes the frame.
            using var _ = mesh.At(Vector3.Up * 0.45f, pitch: 90);
            mesh.Paint(Surface.Steel, Gold);
            mesh.Lathe(20, [new(0.5f, 0), new(0.5f, 0.1f), new(0.38f, 0.05f), new(0.16f, 0.05f), new(0.06f, 0.12f)]);
            return;
        }

        mesh.Paint(Surface.Wood, Oak);
        mesh.Arched(Vector3.Zero, 0.5f, 0.6f, 0.1f);
        Ware(mesh, "antlers", new Vector3(0, 0.25f, 0.14f), scale: 1.7f);
    });

    public static KitPiece Anvil { get; } = new("anvil block", (mesh, _) =>
    {
        mesh.Paint(Surface.Bark, 0x5A4632);
        mesh.Lathe(12, [new(0.44f, 0), new(0.38f, 0.5f)]);
        Ware(mesh, "anvil", Vector3.Up * 0.5f, scale: 1.3f);
    }, Low(0.8f, 0.9f, 0.55f));

    /// <summary>A laid table along x between two benches. It is no ground, or its guests would be lifted onto it.</summary>
    public static KitPiece Table(int meal) => new($"table {meal % 4}", (mesh, _) => BuildTable(mesh, meal % 4),
        Solid.Box(Vector3.Zero, new Vector3(2.4f, 3, 1.7f), Stuff.Guard));

    /// <summary>Shelves full of these wares, 2.2 m wide.</summary>
    public static KitPiece Dresser(params string[] wares) =>
        new($"dresser {string.Join(' ', wares)}", (mesh, _) => BuildDresser(mesh, wares), Low(2.2f, 2.3f, 0.5f));

    /// <summary>Wares on the floor, in a row along x.</summary>
    public static KitPiece Stock(params string[] wares) => new($"stock {string.Join(' ', wares)}", (mesh, _) =>
    {
        foreach (var (i, ware) in wares.Index())
        {
            // Centres the row whatever its length: three wares stand at -0.9, 0 and 0.9 m, two at
            // -0.45 and 0.45. Noise turns each up to 15 degrees either way. The solid grows by the
            // same 0.9 m for each ware.
            Ware(mesh, ware, new Vector3((i - (wares.Length - 1) / 2f) * 0.9f, 0, 0), (Noise.At(i, 2) - 0.5f) * 30, 1.3f);
        }
    }, Low(wares.Length * 0.9f, 0.8f, 0.8f));

    public static KitPiece Post(float height) => new($"post {height}", (mesh, style) =>
    {
        mesh.Paint(Surface.Wood, style.Timber);
        mesh.Box(Vector3.Zero, new Vector3(0.3f, height, 0.3f), 0.03f);
        // The braces start 1.3 m below the top and spread 0.9 m to either side, so a post lower
        // than 1.3 m would have them begin below the floor.
        mesh.BothSides(() => mesh.Beam(new(0, height - 1.3f, 0), new(0.9f, height - 0.35f, 0), 0.16f, 0.16f));
        mesh.Paint(Surface.Rock, style.Stone);
        mesh.Box(Vector3.Zero, new Vector3(0.44f, 0.22f, 0.44f), 0.04f);
    }, Solid.Box(Vector3.Zero, new Vector3(0.34f, height, 0.34f), Stuff.Guard));

    /// <summary>A bordered carpet in the colour of its tint.</summary>
    public static KitPiece Carpet(float width, float depth) => new($"carpet {width} {depth}", (mesh, _) =>
    {
        (mesh.Shadowless, mesh.Grounded) = (true, false);
        for (int layer = 0; layer < 3; layer++)
        {
            // Three sheets, each 0.2 m smaller and 0.008 m higher than the last. The middle one is
            // gold and shows as a border 0.1 m wide; white lets the tint through unchanged on the
            // other two.
            mesh.Paint(Surface.Cloth, layer == 1 ? Gold : Colour.White, tinted: layer != 1);
            mesh.Floor(Vector3.Up * (0.008f * (layer + 1)), width - layer * 0.2f, depth - layer * 0.2f);
        }

        // Lozenges within lozenges, along its length.
        var (across, along) = (MathF.Min(width, depth), MathF.Max(width, depth));
        // The shorter side decides the size of the lozenges and the longer one their number. A
        // carpet of 4 by 2 m gives 4 / 1.4 = 2.86, cut to 2.
        int count = Math.Max(1, (int)(along / (across * 0.7f)));
        for (int i = 0; i < count * 3; i++)
        {
            // The quotient i / 3 is a whole number and tells the lozenge, the remainder its ring.
            // On the carpet of 4 by 2 m the two places are -0.85 and 0.85 m, as 0.6 m of the
            // length is left free for the border.
            var (place, ring) = ((i / 3 - (count - 1) / 2f) * (along - 0.6f) / count, i % 3);
            // Rings start at 0.028 m, above the topmost sheet at 0.024 m, and rise by 0.004 m
            // each, or they would flicker. The test of width against depth lays the row along the
            // longer side.
            using var lozenge = mesh.At(new Vector3(width > depth ? place : 0, 0.028f + 0.004f * ring, width > depth ? 0 : place), 45);
            // The sides come to 0.36, 0.30 and 0.12 of the carpet's shorter side, so the outer
            // ring is a thin frame and the heart is small.
            float side = across * (0.36f - ring * ring * 0.06f);
            mesh.Paint(Surface.Cloth, ring == 1 ? Colour.White.Shade(0.7f) : Gold.Shade(0.85f), tinted: ring == 1);
            mesh.Floor(Vector3.Zero, side, side);
        }
    });

    /// <summary>Strewn straw, so many stalks to the square metre where it lies thickest.</summary>
    public static KitPiece Straw(float width, float depth, int stalks) => new($"straw {width} {depth} {stalks}", (mesh, _) =>
    {
        (mesh.Shadowless, mesh.Grounded) = (true, false);
        for (int i = 0; i < width * depth * stalks; i++)
        {
            var (x, z) = ((Noise.At(i, 1) - 0.5f) * width, (Noise.At(i, 2) - 0.5f) * depth);
            // Drops stalks where the smooth noise is low, so that the straw lies in drifts. Even
            // where that noise is 0 about a quarter stay, and from 0.75 up none is dropped.
            if (Noise.At(i, 6) > 0.25f + Noise.Smooth(x, z, 3))
            {
                continue;
            }

            // Each stalk gets its own height, from 0.015 to 0.045 m, its own direction and a tilt
            // of up to 10 degrees, so that crossing stalks do not lie in one plane.
            using var stalk = mesh.At(new Vector3(x, 0.015f + 0.03f * Noise.At(i, 4), z), 360 * Noise.At(i, 5), 10 * Noise.At(i, 7));
            mesh.Paint(Surface.Plain, Hay.Shade(0.7f + 0.45f * Noise.At(i, 3)));
            mesh.Floor(Vector3.Zero, 0.013f, 0.32f);
        }
    });

    /// <summary>A hayloft on beams from wall to wall, 3.2 m deep.</summary>
    public static KitPiece Loft(float width) => new($"loft {width}", (mesh, style) =>
    {
        // The underside of the boards. They are 0.08 m thick, so the stores further down stand at
        // floor + 0.08.
        const float floor = 2.9f;
        mesh.Grounded = false;
        mesh.Paint(Surface.Planks, Oak.Shade(1.2f));
        mesh.Box(Vector3.Up * floor, new Vector3(width, 0.08f, 3.2f));
        mesh.Paint(Surface.Wood, style.Timber);
        mesh.Box(new Vector3(0, floor - 0.24f, 1.5f), new Vector3(width, 0.26f, 0.22f), 0.02f);
        mesh.BothSides(() => mesh.Beam(new(width / 2, floor - 1.3f, 1.5f), new(width / 2 - 1.2f, floor - 0.1f, 1.5f), 0.16f, 0.16f));
        string[] stores = ["straw", "straw", "sack", "straw", "crate", "barrel", "straw", "sack"];
        // One store for each whole metre of width, counted from the -x end. With a width of 5.5 m
        // there are five, from -2.25 to 1.75 m, and the odd half metre at +x stays empty. After
        // eight the list starts again.
        for (int i = 0; i < (int)width; i++)
        {
            var at = new Vector3(i + 0.5f - width / 2, floor + 0.08f, 1 - 0.5f * Noise.At(i, 1));
            Ware(mesh, stores[i % stores.Length], at, 60 * Noise.At(i, 2), 1.3f + 0.5f * Noise.At(i, 3));
        }
    });

    /// <summary>Marks a door that opens: a lantern at either side, and a ware on a board that hangs over the street.</summary>
    public static KitPiece Inn(string ware) => new($"sign {ware}", (mesh, _) =>
    {
        mesh.Yielding = true;
        // The lanterns are mirrored to both sides of the door, while the bracket and board come
        // after the action and so hang on the +x side alone.
        mesh.BothSides(() => Lantern(mesh, new Vector3(1.05f, 1.9f, 0.35f)));
        mesh.Paint(Surface.Steel, Iron);
        mesh.Box(new Vector3(1.7f, 3.5f, 0.9f), new Vector3(0.05f, 0.05f, 1.8f));
        mesh.Beam(new(1.7f, 4.2f, 0), new(1.7f, 3.5f, 1.5f), 0.03f, 0.03f);
        mesh.Paint(Surface.Wood, Gold);
        mesh.Box(new Vector3(1.7f, 2.45f, 1.2f), new Vector3(0.05f, 1.05f, 1.05f), 0.02f);
        mesh.Paint(Surface.Planks, 0x2C4438);
        // Thicker than the gold board by 0.01 m on both faces and 0.07 m smaller all round, so the
        // gold shows as a frame from either side.
        mesh.Box(new Vector3(1.7f, 2.52f, 1.2f), new Vector3(0.07f, 0.91f, 0.91f));
        // Scales before it moves; the other way round the 1.7 m would shrink to 0.51. The ware is
        // turned by 90 degrees inside this frame, so it is first set facing along the street and
        // then squeezed to 0.3 of its thickness in x, as a relief on both faces.
        using var flattened = mesh.Within(Matrix4x4.CreateScale(0.3f, 1, 1) * Matrix4x4.CreateTranslation(1.7f, 2.64f, 1.2f));
        Ware(mesh, ware, Vector3.Zero, 90);
    });

    private static void Lantern(MeshBuilder mesh, Vector3 foot)
    {
        using var _ = mesh.At(foot);
        mesh.Paint(Surface.Fire, 0xFFB858);
        mesh.Lathe(6, [new(0.07f, 0), new(0.1f, 0.24f)]);
        mesh.Paint(Surface.Steel, Iron);
        mesh.Lathe(6, [new(0.14f, 0.24f), new(0.02f, 0.38f)]);
        // The arm reaches back 0.36 m from the lantern's middle. With the foot at z 0.35, as in
        // Inn, it just enters the wall.
        mesh.Box(new Vector3(0, 0.36f, -0.17f), new Vector3(0.03f, 0.03f, 0.38f));
    }

    /// <summary>
    /// Drop is the length of the chain. The lamp's own frame lies 0.42 m below the chain's end, and
    /// as its cap is 0.44 m high, the two overlap a little. Grounded and Yielding are left changed
    /// on the mesh, so whatever is added after a lamp has them too.
    /// </summary>
    private static void Lamp(MeshBuilder mesh, Vector3 hook, float drop, Colour metal)
    {
        (mesh.Grounded, mesh.Yielding) = (false, true);
        mesh.Paint(Surface.Steel, metal);
        mesh.Bar(4, hook, hook + Vector3.Down * drop, 0.01f, 0.01f);
        using var _ = mesh.At(hook + Vector3.Down * (drop + 0.42f));
        mesh.Lathe(6, [new(0.17f, 0.26f), new(0.1f, 0.36f), new(0.02f, 0.44f)]);
        mesh.Lathe(6, [new(0.02f, -0.1f), new(0.12f, 0)]);
        mesh.Paint(Surface.Fire, 0xFFB858);
        mesh.Lathe(6, [new(0.1f, 0), new(0.14f, 0.26f)]);
    }

    private static void BuildLamps(MeshBuilder mesh)
    {
        for (int i = 0; i < 3; i++)
        {
            // The hooks lie on a circle of 0.36 m at 20, 140 and 260 degrees. The chains grow by
            // 0.22 m from lamp to lamp, so that the three hang at different heights.
            Lamp(mesh, Quaternion.FromEuler(0, i * 120 + 20, 0) * new Vector3(0, 0.1f, 0.36f), 0.7f + i * 0.22f, Gold);
        }
    }

    private static void BuildLarder(MeshBuilder mesh)
    {
        const float pole = -1;
        mesh.Grounded = false;
        mesh.Paint(Surface.Wood, Oak);
        mesh.Bar(6, new(-1.5f, pole, 0), new(1.5f, pole, 0), 0.035f, 0.035f);
        mesh.Paint(Surface.Rope, Hay.Shade(0.7f));
        mesh.BothSides(() => mesh.Bar(4, new(1.35f, 0.1f, 0), new(1.35f, pole, 0), 0.012f, 0.012f));
        for (int i = 0; i < 9; i++)
        {
            using var _ = mesh.At(new Vector3((i - 4) * 0.3f, pole, 0));
            var (colour, girth, length) = Provisions[i % 3];
            // The middle entry of Provisions, the herbs, gets the look of thatch and the others
            // that of leather. The test goes by position, so the order of that table matters.
            mesh.Paint(i % 3 == 1 ? Surface.Thatch : Surface.Leather, colour);
            // The outline runs from the lower end up to the string. The string's 0.12 m does not
            // scale with the length, so a length has to be over 0.24 m, or the outline would fold
            // back on itself. The shortest here is 0.4 m.
            mesh.Lathe(8, [new(girth * 0.5f, -length), new(girth, -length * 0.8f), new(girth * 0.8f, -length * 0.5f), new(0.025f, -0.12f),
                new(0.008f, 0)]);
        }
    }

    private static void BuildTun(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Wood, Oak.Shade(0.6f));
        mesh.BothEnds(() => mesh.Box(new Vector3(0, 0, 0.6f), new Vector3(2, 0.5f, 0.2f), 0.02f));
        // From here on the frame's y points forward along the cask and z points down. The cradle
        // is built before it, in the room's own directions.
        using var _ = mesh.At(new Vector3(0, 1.3f, 0), pitch: 90);
        mesh.Paint(Surface.Planks, Oak.Shade(1.1f));
        // At the front the outline turns in over the edge and back to 0.9 m, which sets the head
        // 0.1 m deep inside the staves.
        mesh.Lathe(20, [new(0.98f, -1), new(1.14f, -0.35f), new(1.14f, 0.35f), new(0.98f, 1), new(0.9f, 1), new(0.9f, 0.9f)]);
        mesh.Paint(Surface.Steel, Iron);
        // Hoops have to be wider than the staves at their place: at 0.78 m along, the cask is
        // about 1.035 m in radius and the hoop 1.05. Change the bulge and the hoops may vanish
        // into the wood.
        mesh.Lathe(20, [new(1.05f, 0.78f), new(1.02f, 0.9f)], open: true);
        mesh.Lathe(20, [new(1.155f, 0.25f), new(1.155f, 0.37f)], open: true);
        mesh.Paint(Surface.Steel, Gold);
        // The tap is 0.6 m below the cask's middle, which makes it 0.7 m above the floor, and
        // starts on the sunken head at 0.9 m.
        mesh.Bar(8, new(0, 0.9f, 0.6f), new(0, 1.15f, 0.6f), 0.05f, 0.04f);
        mesh.Bar(6, new(0, 1.1f, 0.5f), new(0, 1.1f, 0.72f), 0.025f, 0.03f);
    }

    private static void BuildSpit(MeshBuilder mesh, Style style)
    {
        mesh.Paint(Surface.Rubble, style.Stone.Shade(0.6f));
        mesh.Box(Vector3.Zero, new Vector3(2, 0.12f, 1.7f), 0.03f);
        mesh.Paint(Surface.Steel, Iron);
        mesh.Bar(5, new(-1.05f, 1.15f, 0), new(1.05f, 1.15f, 0), 0.018f, 0.018f);
        // One leg, mirrored both ways, makes four. Each passes z = 0 a little before its top, at a
        // height of about 1.11 m, so each pair crosses just below the rod at 1.15 m and carries it
        // in the fork.
        mesh.BothSides(() => mesh.BothEnds(() => mesh.Bar(5, new(0.88f, 0.1f, 0.4f), new(0.88f, 1.26f, -0.06f), 0.022f, 0.018f)));
        mesh.Paint(Surface.Leather, 0x8C4C24);
        mesh.Blob(10, new Vector3(0, 1.15f, 0), new Vector3(0.42f, 0.19f, 0.18f), 0.08f);
        mesh.BothSides(() => mesh.BothEnds(() => mesh.Bar(6, new(0.22f, 1.1f, 0.1f), new(0.56f, 1.1f, 0.03f), 0.08f, 0.025f)));
        using var _ = mesh.At(Vector3.Up * 0.1f);
        War.SiegeWorks.Hearth(mesh);
    }

    private static void Candle(MeshBuilder mesh, Vector3 foot)
    {
        mesh.Paint(Surface.Plain, 0xF0E4C0);
        mesh.Bar(6, foot, foot + Vector3.Up * 0.16f, 0.025f, 0.022f);
        mesh.Paint(Surface.Fire, 0xFFC060);
        // The flame's lower tip is at 0.155 m, just inside the top of the candle at 0.16 m, so it
        // does not float. The fire paint stays set when the method returns.
        mesh.Blob(6, foot + Vector3.Up * 0.2f, new Vector3(0.018f, 0.045f, 0.018f));
    }

    /// <summary>
    /// Serves for both table and bench: height is that of the upper face, and the legs splay in
    /// proportion to depth. At the table's depth of 0.9 m they go from 0.38 m at the foot to 0.135
    /// m beneath the board, whose wood they enter by 0.01 m.
    /// </summary>
    private static void Trestle(MeshBuilder mesh, float height, float depth)
    {
        mesh.Paint(Surface.Planks, Oak.Shade(1.2f));
        mesh.Box(Vector3.Up * (height - 0.07f), new Vector3(2.4f, 0.07f, depth), 0.015f);
        mesh.Paint(Surface.Wood, Oak.Shade(0.7f));
        mesh.Box(Vector3.Up * height * 0.35f, new Vector3(2, 0.07f, 0.06f));
        mesh.BothSides(() => mesh.BothEnds(() =>
            mesh.Beam(new(0.95f, 0, depth * 0.42f), new(0.95f, height - 0.06f, depth * 0.15f), 0.08f, 0.08f)));
    }

    private static void BuildTable(MeshBuilder mesh, int meal)
    {
        Trestle(mesh, TableHeight, 0.9f);
        mesh.BothEnds(() =>
        {
            // Builds one bench; BothEnds puts the other across the table, so the direction of
            // Forward makes no difference. BenchAside is measured from middle to middle.
            using var _ = mesh.At(Vector3.Forward * BenchAside);
            Trestle(mesh, 0.45f, 0.3f);
        });
        foreach (var (i, dish) in Meals[meal].Index())
        {
            Ware(mesh, dish, new Vector3(i * 0.8f - 0.85f, TableHeight, (Noise.At(i, meal) - 0.5f) * 0.2f), i * 70, 0.55f);
        }

        Candle(mesh, new Vector3(0.33f, TableHeight, 0));
        // One plate makes four, at x 0.5 and z 0.28 either way, two in front of each bench.
        mesh.BothSides(() => mesh.BothEnds(() =>
        {
            using var _ = mesh.At(new Vector3(0.5f, TableHeight, 0.28f));
            mesh.Paint(Surface.Plain, 0xB8A488);
            mesh.Lathe(12, [new(0.08f, 0), new(0.13f, 0.025f), new(0.08f, 0.012f)]);
        }));
    }

    private static void BuildCounter(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Planks, Oak.Shade(0.8f));
        mesh.Box(Vector3.Zero, new Vector3(4.8f, 1, 0.45f));
        mesh.Paint(Surface.Wood, Oak.Shade(1.25f));
        // The board's top is at 1.08 m, where the wares and the candle are put. It is 0.66 m deep
        // over a body of 0.45 m, and the solid follows the body.
        mesh.Box(Vector3.Up, new Vector3(5, 0.08f, 0.66f), 0.02f);
        mesh.Paint(Surface.Wood, Oak.Shade(0.55f));
        // Five battens from -2.4 to 2.4 m. The limit is 2.5 rather than 2.4, so that rounding in
        // the repeated additions cannot drop the last one.
        for (float x = -2.4f; x < 2.5f; x += 1.2f)
        {
            mesh.Box(new Vector3(x, 0, 0), new Vector3(0.12f, 1, 0.54f));
        }

        Ware(mesh, "barrel", new Vector3(-2, 1.08f, 0), scale: 0.7f);
        Ware(mesh, "wine", new Vector3(-1.1f, 1.08f, 0), scale: 0.6f);
        Ware(mesh, "cheese", new Vector3(1.9f, 1.08f, 0), scale: 0.6f);
        Candle(mesh, new Vector3(1.1f, 1.08f, 0.1f));
    }

    private static void BuildDresser(MeshBuilder mesh, string[] wares)
    {
        mesh.Paint(Surface.Planks, Oak.Shade(0.6f));
        mesh.Box(new Vector3(0, 0, -0.22f), new Vector3(2.2f, 2.3f, 0.04f));
        mesh.BothSides(() => mesh.Box(new Vector3(1.08f, 0, 0), new Vector3(0.06f, 2.3f, 0.48f)));
        for (int shelf = 0; shelf < 5; shelf++)
        {
            float y = 0.1f + shelf * 0.54f;
            mesh.Paint(Surface.Wood, Oak);
            mesh.Box(Vector3.Up * y, new Vector3(2.24f, 0.05f, 0.5f));
            // The fifth board is the top and stays empty, because the loop does not run for shelf
            // 4.
            for (int i = 0; i < 4 && shelf < 4; i++)
            {
                // Moves the choice on by three for each shelf. Four wares go 0 1 2 3 and then 3 0
                // 1 2, while with three each shelf starts with the same ware. At least one name is
                // needed, since a remainder by zero throws.
                Ware(mesh, wares[(i + shelf * 3) % wares.Length], new Vector3(i * 0.5f - 0.75f, y + 0.05f, 0.03f), i * 50, 0.65f);
            }
        }
    }

    private static void BuildCasks(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Wood, Oak.Shade(0.6f));
        mesh.BothEnds(() => mesh.Box(new Vector3(0, 0, 0.3f), new Vector3(2.7f, 0.2f, 0.14f)));
        // Three casks below and two above, set half a step aside so that they lie in the hollows.
        // The pitch in the loop lays each along z, starting from -0.5.
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(-0.88f, 0.6f), (0, 0.6f), (0.88f, 0.6f), (-0.44f, 1.35f), (0.44f, 1.35f)])
        {
            using var _ = mesh.At(new Vector3(x, y, -0.5f), pitch: 90);
            Ware(mesh, "barrel", Vector3.Zero, scale: 1.4f);
        }
    }

    private static void BuildFireplace(MeshBuilder mesh, Style style)
    {
        mesh.Paint(Surface.Rubble, 0x2A2420);
        mesh.Box(new Vector3(0, 0, -0.5f), new Vector3(2.4f, 1.8f, 0.2f));
        // This paint holds for the hearthstone, the jambs, the hood and the chimney, until the
        // timber of the mantel replaces it.
        mesh.Paint(style.IsSouthern ? Surface.Plaster : Surface.Stone, style.IsSouthern ? 0xC49A70 : style.Stone.Shade(0.85f));
        mesh.Box(new Vector3(0, 0, 0.1f), new Vector3(3.4f, 0.1f, 1.5f), 0.02f);
        mesh.BothSides(() => mesh.Box(new Vector3(1.3f, 0, -0.1f), new Vector3(0.55f, 1.8f, 1.1f), 0.04f));
        mesh.Box(new Vector3(0, 1.95f, -0.2f), new Vector3(2.9f, 0.7f, 0.9f), 0.04f);
        mesh.Box(new Vector3(0, 2.6f, -0.3f), new Vector3(2.2f, 4, 0.7f), 0.04f);
        mesh.Paint(Surface.Wood, style.Timber);
        // The mantel's upper face is at 1.72 + 0.26 = 1.98 m, the height at which candles and
        // pottery stand. Move one and the others have to follow.
        mesh.Box(new Vector3(0, 1.72f, 0), new Vector3(3.4f, 0.26f, 1.3f), 0.03f);
        mesh.BothSides(() => Candle(mesh, new Vector3(1.4f, 1.98f, 0.45f)));
        Ware(mesh, "pottery", new Vector3(0.6f, 1.98f, 0.45f), scale: 0.5f);
        using var _ = mesh.At(Vector3.Up * 0.1f);
        War.SiegeWorks.Hearth(mesh);
    }

    private static void BuildChandelier(MeshBuilder mesh)
    {
        const float drop = 1.2f, radius = 0.62f;
        mesh.Grounded = false;
        mesh.Paint(Surface.Wood, Oak.Shade(0.6f));
        // A closed outline, as for a cart's wheel, from 0.56 to 0.68 m. The radius of 0.62 lies in
        // the middle of it, so the candles stand on the rim.
        mesh.Lathe(16, [new(0.56f, -drop - 0.07f), new(0.68f, -drop - 0.07f), new(0.68f, -drop), new(0.56f, -drop),
            new(0.56f, -drop - 0.07f)], open: true);
        for (int i = 0; i < 8; i++)
        {
            using var _ = mesh.At(Vector3.Zero, i * 45);
            Candle(mesh, new Vector3(radius, -drop, 0));
            if (i % 2 == 0)
            {
                mesh.Paint(Surface.Steel, Iron);
                // Every second pass adds a rod from the hook, four in all. It meets the rim 0.2 m
                // to the side of the candle, at about 0.6 m from the middle. The iron is painted
                // anew each time, because Candle leaves its fire paint.
                mesh.Bar(4, Vector3.Zero, new(0.57f, -drop, 0.2f), 0.012f, 0.012f);
            }
        }
    }

    private static void BuildThrone(MeshBuilder mesh, Style style)
    {
        mesh.Paint(Surface.Rock, style.Trim);
        mesh.Box(Vector3.Zero, new Vector3(4.6f, 0.2f, 2.6f), 0.03f);
        mesh.Box(new Vector3(0, 0.2f, -0.25f), new Vector3(3.6f, 0.2f, 2.1f), 0.03f);
        mesh.Hanging(new Vector3(0, 5.2f, -1.1f), 2.2f, 3);
        // The origin moves to the top of the upper step, so heights from here on count from the
        // foot of the chair. The hanging comes before it and counts from the floor.
        using var _ = mesh.At(new Vector3(0, 0.4f, -0.3f));
        mesh.Paint(Surface.Wood, Oak.Shade(0.7f));
        mesh.Box(Vector3.Zero, new Vector3(0.9f, 0.45f, 0.7f), 0.03f);
        mesh.Arched(new Vector3(0, 0, -0.36f), 0.95f, 1.9f, 0.1f);
        mesh.BothSides(() =>
        {
            // Set again inside the action, because it ends with gold, which would otherwise stay
            // on for the wood of another pass.
            mesh.Paint(Surface.Wood, Oak.Shade(0.7f));
            mesh.Box(new Vector3(0.48f, 0, 0), new Vector3(0.1f, 0.78f, 0.76f), 0.03f);
            mesh.Box(new Vector3(0.52f, 0, -0.36f), new Vector3(0.11f, 1.7f, 0.11f), 0.02f);
            mesh.Paint(Surface.Steel, Gold);
            mesh.Blob(8, new Vector3(0.52f, 1.77f, -0.36f), new Vector3(0.09f));
            mesh.Blob(8, new Vector3(0.48f, 0.82f, 0.32f), new Vector3(0.07f));
        });
        mesh.Paint(Surface.Quilt, 0x8C2424);
        mesh.Box(Vector3.Up * 0.45f, new Vector3(0.82f, 0.1f, 0.64f), 0.04f);
        // The padding starts at 0.55 m, on top of the cushion that lies from 0.45 m, and in front
        // of the wooden back. It is smaller than the back, so a rim of wood shows around it.
        mesh.Arched(new Vector3(0, 0.55f, -0.3f), 0.7f, 1.15f, 0.08f);
    }
}
