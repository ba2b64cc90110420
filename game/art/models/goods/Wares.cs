/*
 * Builds the models of goods, furniture and books, and of the things a figure carries, out of a
 * few simple solids. Build looks a design's kind up in Kinds and runs the builder it finds, while
 * a book goes its own way because it also reads the design's colours and variant. Props is a
 * second table of the same form, where a ware shrunk to fit the hand goes through InFist. Builders
 * return nothing and add their shapes to the mesh they are given. Paint stays in force until it is
 * replaced, and a frame opened with At until it is disposed, so the order of calls within a
 * builder matters.
 */
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Goods;

/// <summary>Provisions, materials and furniture, each standing on the origin, and the things that townspeople hold.</summary>
internal static partial class Wares
{
    /// <summary>
    /// A builder that takes more than the mesh is wrapped in a lambda that fixes its other
    /// arguments. Names may share a builder: "pottery" is a Jug in another glaze, and "nails" a Tub
    /// with a grey filling. The name "book" has no entry, because Build deals with it before it
    /// looks here.
    /// </summary>
    public static readonly Dictionary<string, Action<MeshBuilder>> Kinds = new()
    {
        ["bread"] = Bread, ["flat-bread"] = FlatBread, ["cob"] = Cob, ["cheese"] = Cheese,
        ["meat"] = m => Joint(m, 0xB04840), ["ham"] = m => Joint(m, 0x8E4E2C), ["roast"] = Roast, ["dried-meat"] = Strips,
        ["bacon"] = m => Flitch(m, 0x8C3C2C, 0x54301C), ["brisket"] = m => Flitch(m, 0xB04840, 0xB85850),
        ["lard"] = m => Flitch(m, 0xE4D8C8, 0xC09C68),
        ["sausage"] = m => Sausages(m, 0x8C3C2C, curl: 1.2f, count: 3), ["links"] = m => Sausages(m, 0xC09868, curl: 0.5f, count: 4),
        ["smoked-sausage"] = m => Sausages(m, 0x582C1E, curl: 5.9f, count: 1),
        ["pork-sausage"] = m => Sausages(m, 0xB86C5C, curl: 2.8f, count: 2),
        ["fish"] = m => Fishes(m, 0x8CA0A8, count: 2, roll: 12), ["dried-fish"] = m => Fishes(m, 0xA89870, count: 4, roll: 90),
        ["smoked-fish"] = m => Fishes(m, 0x9A5C24, count: 3, roll: -20),
        ["eggs"] = m => Basket(m, 0xE8DCC4), ["apples"] = m => Basket(m, 0xB83828), ["grapes"] = m => Basket(m, 0x5C3468, 0.03f),
        ["cabbage"] = m => Basket(m, 0x7CA04C, 0.085f), ["dates"] = m => Basket(m, 0x5E3420, 0.03f),
        ["carrots"] = Carrots, ["tomatoes"] = Tomatoes, ["pumpkin"] = Pumpkin,
        ["cucumbers"] = m => Gourds(m, Surface.Coat, 0x3E7030, 0.038f, 4), ["marrows"] = m => Gourds(m, Surface.Coat, 0x9CAC60, 0.07f, 2),
        ["milk"] = m => Jug(m, 0xDCD4C4), ["oil"] = m => Jug(m, 0x8C8C44), ["wine"] = m => Jug(m, 0x7C3030),
        ["honey"] = m => Tub(m, 0xE0A028), ["butter"] = m => Tub(m, 0xECD878), ["salt"] = m => Tub(m, 0xF0F0F0),
        ["grain"] = m => Corn(m, 0xC89C48, new(0.024f, 0.08f)), ["maize"] = m => Corn(m, 0xE0B428, new(0.046f, 0.12f)),
        ["oats"] = m => Corn(m, 0xCCC498, new(0.036f, 0.05f)), ["barley"] = m => Corn(m, 0x9C9C54, new(0.016f, 0.12f)),
        ["sorghum"] = m => Corn(m, 0x8C4430, new(0.05f, 0.08f)),
        ["flour"] = m => Sack(m, 0xF0EADC), ["rice"] = m => Sack(m, 0xE4E0C8), ["spice"] = m => Sack(m, 0xB8481C),
        ["hay"] = Hay, ["straw"] = Sheaf, ["beer"] = Barrel, ["antlers"] = Antlers, ["fangs"] = Fangs, ["horn"] = Horn,

        ["wood"] = Logs, ["planks"] = m => Stack(m, Surface.Wood, 0xB89464, new(0.2f, 0.05f, 1.1f)),
        ["iron"] = m => Stack(m, Surface.Steel, 0x7C8088, new(0.14f, 0.08f, 0.4f)),
        ["stone"] = m => Stack(m, Surface.Rock, 0xA09C94, new(0.26f, 0.2f, 0.4f)),
        ["coal"] = m => Heap(m, Surface.Rock, 0x2C2C30), ["clay"] = m => Heap(m, Surface.Plaster, 0xA86C48),
        ["wool"] = m => Heap(m, Surface.Hair, 0xE0D8C4), ["fire-stones"] = m => Heap(m, Surface.Fire, 0xC85820),
        ["cloth"] = m => Bolts(m, Surface.Cloth, 0x4A6488), ["silk"] = m => Bolts(m, Surface.Silk, 0xB02C48),
        ["hides"] = m => Pelts(m, Surface.Leather, 0x9A7048), ["furs"] = m => Pelts(m, Surface.Hair, 0x7C7064),
        ["rope"] = Rope, ["pottery"] = m => Jug(m, 0xB06840), ["nails"] = m => Tub(m, 0x60646C),
        ["tools"] = Tools, ["anvil"] = Anvil, ["rod"] = Rod, ["scroll"] = Scroll, ["coins"] = Coins,

        ["sack"] = m => Sack(m, 0xA8946C), ["barrel"] = Barrel, ["chest"] = Chest, ["crate"] = Crate,
        ["table"] = m => Trestle(m, new(1.3f, 0.75f, 0.75f)), ["chair"] = Chair, ["bed"] = Bed, ["shelves"] = Shelves,
        ["cabinet"] = Cabinet, ["trough"] = Trough, ["cage"] = Cage, ["millstone"] = Millstone, ["saw"] = Saw,
    };

    /// <summary>Held in the right fist; what stands upright has its top along +z.</summary>
    public static readonly Dictionary<string, Action<MeshBuilder>> Props = new()
    {
        ["mug"] = m => InFist(m, 0.45f, new(0, -0.06f, -0.06f), mug => Tub(mug, 0xE0C890, tall: 0.3f, wide: 0.11f)),
        ["bowl"] = m => InFist(m, 0.45f, new(0, -0.06f, 0.02f), bowl => Tub(bowl, 0xA87840, tall: 0.1f)),
        ["jug"] = m => InFist(m, 0.6f, new(0, -0.1f, -0.16f), jug => Jug(jug, 0xB06840)),
        ["basket"] = m => InFist(m, 0.85f, new(-0.18f, -0.03f, -0.1f), basket => Basket(basket, 0xB83828)),
        ["sack"] = m => InFist(m, 0.8f, new(-0.18f, -0.03f, -0.12f), sack => Sack(sack, 0xA8946C)),
        ["keg"] = m => InFist(m, 0.55f, new(-0.18f, -0.03f, -0.14f), Barrel),
        ["log"] = m => Pole(m, Surface.Bark, 0x6E5438, new(0.3f, 0, 0.08f), new(-0.7f, 0, 0.08f), 0.085f),
        ["broom"] = Broom,
        ["hammer"] = Hammer,
        ["lute"] = Lute,
    };

    /// <summary>
    /// The builders read these colours when they run, not when the tables above are filled, so it
    /// does no harm that the tables come first.
    /// </summary>
    private static readonly Colour Oak = 0x8E6A44;
    private static readonly Colour Iron = 0x6C7078;
    private static readonly Colour Gold = 0xE0B850;

    /// <summary>
    /// A kind that is neither "book" nor a key of Kinds throws KeyNotFoundException at the lookup,
    /// so a new kind needs its entry before a design may name it.
    /// </summary>
    public static void Build(MeshBuilder mesh, Design design)
    {
        if (design.Kind == "book")
        {
            Book(mesh, design);
        }
        else
        {
            Kinds[design.Kind](mesh);
        }
    }

    /// <summary>Bound in its main colour, with a star of as many points as its variant gives.</summary>
    private static void Book(MeshBuilder mesh, Design design)
    {
        var binding = design.Main ?? 0x7C2C28;
        var clasp = design.Pick<Colour>(Gold, 0xB8BCC4);
        // Points alternate with the notches between them, hence two corners to a point. The
        // remainder gives 3 to 8 points for a variant of zero or more: variant 8 leaves 2, so five
        // points and 10 corners.
        int corners = 2 * (3 + design.Variant % 6);
        using var _ = mesh.At(Vector3.Zero, pitch: -20);
        Block(mesh, Surface.Plaster, 0xE4D8B8, new(-0.004f, 0.012f, 0), new(0.24f, 0.316f, 0.06f));
        // The covers are centred 0.036 either way and are 0.014 thick, so their inner faces at
        // 0.029 bite 0.001 into the pages, whose faces are at 0.03. Thinner pages would leave a
        // gap.
        mesh.BothEnds(() => Block(mesh, Surface.Leather, binding, new(0, 0, 0.036f), new(0.26f, 0.34f, 0.014f)));
        Pole(mesh, Surface.Leather, binding, new(0.12f, 0, 0), new(0.12f, 0.34f, 0), 0.042f);
        Block(mesh, Surface.Steel, clasp, new(-0.115f, 0.15f, 0), new(0.05f, 0.04f, 0.095f));
        // Puts the star halfway up the 0.34 cover and just beyond its outer face at 0.043. Nothing
        // is painted in between, so the star takes the clasp's metal.
        using var cover = mesh.At(new Vector3(0, 0.17f, 0.044f));
        // Even corners lie at the long radius and odd ones in the notches. The minus before the
        // sine makes the outline run anticlockwise from the top, with x to the right and y up. The
        // other outlines given to Plate in this class turn the same way.
        mesh.Plate([.. Enumerable.Range(0, corners).Select(i =>
            new Vector2(-MathF.Sin(i * MathF.Tau / corners), MathF.Cos(i * MathF.Tau / corners)) * (i % 2 == 0 ? 0.08f : 0.036f))], 0.01f);
    }

    /// <summary>
    /// The frames nest: the model is scaled about its own origin, pitched so that its height runs
    /// along z, then moved to foot. So foot is in the full units of the hand, whatever the size.
    /// The mug's tub, 0.3 tall, comes out 0.135 long at a size of 0.45.
    /// </summary>
    private static void InFist(MeshBuilder mesh, float size, Vector3 foot, Action<MeshBuilder> build)
    {
        using var placed = mesh.At(foot, pitch: 90);
        using var sized = mesh.Within(Matrix4x4.CreateScale(size));
        build(mesh);
    }

    /// <summary>
    /// Paints before it builds, as a shape takes the paint in force when it is added. That paint
    /// outlasts the call, and some callers count on it for the shapes they add next, as Knuckle
    /// does. Block and Lump work alike.
    /// </summary>
    private static void Pole(MeshBuilder mesh, Surface surface, Colour colour, Vector3 from, Vector3 to, float thick)
    {
        mesh.Paint(surface, colour);
        mesh.Bar(10, from, to, thick, thick);
    }

    /// <summary>
    /// Foot is the middle of the underside, not of the box. The last number handed to Box follows
    /// the shortest side, so that it stays in proportion on a thin board: a plank of 0.2 by 0.05 by
    /// 1.1 gets 0.006.
    /// </summary>
    private static void Block(MeshBuilder mesh, Surface surface, Colour colour, Vector3 foot, Vector3 size)
    {
        mesh.Paint(surface, colour);
        mesh.Box(foot, size, MathF.Min(size.X, MathF.Min(size.Y, size.Z)) * 0.12f);
    }

    /// <summary>
    /// Centre is the middle of the lump and radius its half-size along each axis. Unlike Block, it
    /// therefore reaches below the point it is given.
    /// </summary>
    private static void Lump(MeshBuilder mesh, Surface surface, Colour colour, Vector3 centre, Vector3 radius, float rough = 0)
    {
        mesh.Paint(surface, colour);
        mesh.Blob(14, centre, radius, rough);
    }

    /// <summary>Places on a mound, winding out from its top.</summary>
    private static IEnumerable<Vector3> Mound(int count, float width, float height) => Enumerable.Range(0, count).Select(i =>
    {
        // The square root gives equal areas to equal numbers of places, so they don't crowd the
        // middle, and a turn of 2.4 radians, close to the golden angle, keeps them from lining up
        // in spokes. The height falls by equal steps. Of 9 places, the first is at the top centre
        // and the last at 0.94 of the width and a ninth of the height, so the full width is not
        // quite reached.
        float share = MathF.Sqrt((float)i / count);
        return new Vector3(MathF.Sin(i * 2.4f) * share * width, height * (1 - share * share), MathF.Cos(i * 2.4f) * share * width);
    });

    private static void Jug(MeshBuilder mesh, Colour glaze)
    {
        mesh.Crease = 70;
        mesh.Paint(Surface.Coat, glaze);
        // A profile lists radius and height from the base upwards. The last point turns back
        // inwards and down from the lip, which gives the mouth some depth.
        mesh.Lathe(16, [new(0.07f, 0), new(0.12f, 0.08f), new(0.135f, 0.18f), new(0.1f, 0.27f), new(0.05f, 0.33f), new(0.065f, 0.4f),
            new(0.04f, 0.38f)]);
        // Both ends of the handle stop just inside the wall, at 0.05 where the neck measures about
        // 0.056 and at 0.12 where the belly measures about 0.123, so no gap shows. A change to the
        // profile must carry them along.
        mesh.Cord(6, 0.014f, 0.014f, new(0.05f, 0.36f, 0), new(0.13f, 0.36f, 0), new(0.165f, 0.29f, 0), new(0.12f, 0.21f, 0));
    }

    private static void Tub(MeshBuilder mesh, Colour filling, float tall = 0.18f, float wide = 0.18f)
    {
        mesh.Paint(Surface.Quilt, Oak);
        mesh.Lathe(16, [new(wide * 0.85f, 0), new(wide, tall), new(wide * 0.9f, tall)]);
        // The filling heaps 0.045 above the rim but also reaches 0.055 below it. A tub must be
        // taller than that, or the filling comes through its floor.
        Lump(mesh, Surface.Plaster, filling, new(0, tall - 0.005f, 0), new(wide * 0.9f, 0.05f, wide * 0.9f));
    }

    private static void Sack(MeshBuilder mesh, Colour filling)
    {
        mesh.Crease = 70;
        mesh.Paint(Surface.Cloth, 0xB49C70);
        mesh.Lathe(14, [new(0.15f, 0), new(0.22f, 0.08f), new(0.22f, 0.26f), new(0.17f, 0.4f), new(0.205f, 0.41f), new(0.2f, 0.46f),
            new(0.16f, 0.45f)]);
        // At 0.165 the filling is a little wider than the last ring of the cloth at 0.16, so it
        // closes the mouth. Corn plants its ears in this top.
        Lump(mesh, Surface.Plaster, filling, new(0, 0.44f, 0), new(0.165f, 0.09f, 0.165f));
    }

    private static void Barrel(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Planks, Oak);
        mesh.Lathe(16, [new(0.24f, 0), new(0.3f, 0.2f), new(0.31f, 0.35f), new(0.3f, 0.5f), new(0.24f, 0.7f)]);
        mesh.Paint(Surface.Steel, Iron);
        // The hoops follow the slope of the staves and stand 0.008 proud of them. At a height of
        // 0.12 the staves measure 0.276 and the hoop 0.284. If the barrel's profile changes, these
        // radii must follow or the hoops sink in.
        mesh.Lathe(16, [new(0.284f, 0.12f), new(0.299f, 0.17f)], open: true);
        mesh.Lathe(16, [new(0.299f, 0.53f), new(0.284f, 0.58f)], open: true);
    }

    /// <summary>
    /// Three places, then two, then one, in units that the caller scales: x in widths and y in
    /// rows. The half steps set an upper piece over the joint between two lower ones.
    /// </summary>
    private static IEnumerable<Vector2> Pyramid() => [new(-1, 0), new(0, 0), new(1, 0), new(-0.5f, 1), new(0.5f, 1), new(0, 2)];

    private static void Logs(MeshBuilder mesh)
    {
        foreach (var place in Pyramid())
        {
            // Logs of radius 0.1 touch at a spacing of 0.2. Rows rise by 0.17, just under the
            // 0.173 at which round logs would touch, so the pile shows no gaps.
            var middle = new Vector3(place.X * 0.2f, 0.1f + place.Y * 0.17f, 0);
            Pole(mesh, Surface.Bark, 0x6E5438, middle - Vector3.UnitZ * 0.45f, middle + Vector3.UnitZ * 0.45f, 0.1f);
            // The pale core is thinner than the bark but 0.005 longer at either end, so it shows
            // as a cut face with a rim of bark.
            Pole(mesh, Surface.Wood, 0xD0AC74, middle - Vector3.UnitZ * 0.455f, middle + Vector3.UnitZ * 0.455f, 0.082f);
        }
    }

    private static void Stack(MeshBuilder mesh, Surface surface, Colour colour, Vector3 size)
    {
        foreach (var place in Pyramid())
        {
            // A space of 6% parts the neighbours in a row, while the rows rest directly on one
            // another. The small shift along z keeps the ends from lining up.
            Block(mesh, surface, colour, new Vector3(place.X * size.X * 1.06f, place.Y * size.Y, place.X * 0.02f), size);
        }
    }

    private static void Heap(MeshBuilder mesh, Surface surface, Colour colour)
    {
        mesh.Paint(surface, colour);
        foreach (var place in Mound(9, 0.22f, 0.17f))
        {
            // The lift of 0.08 is less than the radius of 0.11, so the lowest lumps sink slightly
            // into the ground instead of balancing on a point.
            mesh.Blob(8, place + Vector3.UnitY * 0.08f, new Vector3(0.11f), 0.16f);
        }
    }

    private static void Bolts(MeshBuilder mesh, Surface surface, Colour colour)
    {
        Pole(mesh, surface, colour, new(-0.1f, 0.1f, -0.35f), new(-0.1f, 0.1f, 0.35f), 0.1f);
        // This bolt keeps its own colour whatever cloth is asked for, which sets off the other
        // two.
        Pole(mesh, surface, 0xD8C490, new(0.1f, 0.1f, -0.33f), new(0.1f, 0.1f, 0.37f), 0.1f);
        Pole(mesh, surface, colour.Shade(1.3f), new(0, 0.27f, -0.37f), new(0, 0.27f, 0.33f), 0.1f);
    }

    private static void Pelts(MeshBuilder mesh, Surface surface, Colour colour)
    {
        for (int pelt = 0; pelt < 3; pelt++)
        {
            // A pelt lies 0.04 further along z than the one before and is turned 14 degrees more,
            // so that the edges of all three stay in sight.
            using var _ = mesh.At(new Vector3(0, 0.4f, pelt * 0.04f), pitch: -25, roll: pelt * 14);
            mesh.Paint(surface, colour.Shade(0.75f + pelt * 0.18f));
            // Corners 2, 6, 10 and 14, on the diagonals, are drawn out to 1.2 as legs. The odd
            // corners beside them are pulled in to 0.8, and the four on the axes keep 0.9.
            mesh.Plate([.. Enumerable.Range(0, 16).Select(i =>
                new Vector2(MathF.Cos(i * MathF.Tau / 16) * 0.4f, MathF.Sin(i * MathF.Tau / 16) * 0.3f) * (i % 4 == 2 ? 1.2f : i % 2 == 1
                    ? 0.8f : 0.9f))], 0.03f, 0.15f);
        }
    }

    private static void Rope(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Rope, 0xC0A470);
        for (int coil = 0; coil < 4; coil++)
        {
            float y = coil * 0.045f;
            // Coils rise by 0.045 but are 0.05 tall, so they bite into one another. The profile
            // ends on its first point and thus closes into a tube.
            mesh.Lathe(18, [new(0.16f, y + 0.025f), new(0.185f, y), new(0.21f, y + 0.025f), new(0.185f, y + 0.05f),
                new(0.16f, y + 0.025f)], open: true);
        }
    }

    private static void Tools(MeshBuilder mesh)
    {
        Pole(mesh, Surface.Wood, Oak, new(-0.16f, 0, 0), new(0.14f, 0.36f, 0), 0.016f);
        // The handle leans 0.3 across for 0.36 up, which is about 40 degrees from upright. The
        // same roll sets the head square to it, so the two must change together.
        using (mesh.At(new Vector3(0.12f, 0.33f, 0), roll: -40))
        {
            Block(mesh, Surface.Steel, Iron, Vector3.Zero, new(0.17f, 0.07f, 0.07f));
        }

        // The two arms pass through the same x and y at their second point, 0.01 apart in z, so
        // they cross there like tongs at a pivot.
        mesh.Cord(5, 0.008f, 0.014f, new(0.2f, 0.02f, 0.03f), new(-0.06f, 0.28f, 0.03f), new(-0.08f, 0.36f, 0.03f),
            new(-0.14f, 0.39f, 0.03f));
        mesh.Cord(5, 0.008f, 0.014f, new(0.12f, -0.02f, 0.04f), new(-0.06f, 0.28f, 0.04f), new(-0.14f, 0.31f, 0.04f),
            new(-0.15f, 0.38f, 0.04f));
    }

    private static void Anvil(MeshBuilder mesh)
    {
        Pole(mesh, Surface.Bark, 0x6E5438, Vector3.Zero, new(0, 0.18f, 0), 0.2f);
        Block(mesh, Surface.Steel, Iron, new(0, 0.34f, 0), new(0.38f, 0.09f, 0.15f));
        // The first number of a ring is its height. The foot narrows to a waist at 0.27 and widens
        // again to 0.35, just inside the face that starts at 0.34. This and the horn keep the
        // steel that Block has set.
        mesh.Loft(8, [new(0.18f, 0.15f, 0.1f, square: 5), new(0.27f, 0.07f, 0.05f, square: 5), new(0.35f, 0.14f, 0.07f, square: 5)]);
        mesh.Bar(8, new(0.18f, 0.385f, 0), new(0.38f, 0.41f, 0), 0.046f, 0.005f);
    }

    private static void Rod(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Wood, Oak);
        mesh.Cord(6, 0.022f, 0.008f, new(-0.4f, 0, 0), new(-0.1f, 0.48f, 0), new(0.15f, 0.74f, 0), new(0.4f, 0.84f, 0));
        // The line hangs from the tip of the rod, so its upper end must repeat the last point of
        // the cord.
        Pole(mesh, Surface.Plain, 0xE0D8C4, new(0.4f, 0.84f, 0), new(0.4f, 0.2f, 0), 0.005f);
        Lump(mesh, Surface.Plain, 0xC03828, new(0.4f, 0.3f, 0), new(0.03f, 0.045f, 0.03f));
    }

    private static void Horn(MeshBuilder mesh)
    {
        mesh.Crease = 70;
        mesh.Paint(Surface.Coat, 0xDCCCA4);
        mesh.Cord(10, 0.012f, 0.07f, new(-0.25f, 0.2f, 0), new(-0.16f, 0.1f, 0), new(-0.02f, 0.07f, 0), new(0.12f, 0.12f, 0),
            new(0.22f, 0.24f, 0));
        // The band lies over the wide end of the cord, and its radius of 0.076 keeps it outside
        // the horn's 0.07.
        Pole(mesh, Surface.Steel, Gold, new(0.205f, 0.222f, 0), new(0.226f, 0.247f, 0), 0.076f);
    }

    private static void Scroll(MeshBuilder mesh)
    {
        Pole(mesh, Surface.Plaster, 0xE4D4A8, new(-0.18f, 0.05f, 0), new(0.18f, 0.25f, 0), 0.045f);
        // The paper, this rod and the ribbon share one slanting axis through a height of 0.15,
        // rising about 0.56 for each unit across. Changing the slope of one means changing all
        // three.
        Pole(mesh, Surface.Wood, Oak, new(-0.23f, 0.022f, 0), new(0.23f, 0.278f, 0), 0.014f);
        Pole(mesh, Surface.Silk, 0xA82828, new(-0.018f, 0.14f, 0), new(0.018f, 0.16f, 0), 0.049f);
    }

    private static void Coins(MeshBuilder mesh)
    {
        foreach (var place in Mound(7, 0.13f, 0.14f))
        {
            // The height from Mound serves as the height of a pile, not as a place for a coin. The
            // first pile, at 0.14, gets nine coins and the last, at 0.02, gets two. A coin is
            // 0.013 thick, so the step of 0.016 leaves a thin line between them.
            for (float y = 0; y <= place.Y; y += 0.016f)
            {
                // The sine shifts a coin by up to 0.004 to either side, so a pile looks stacked by
                // hand and yet comes out the same on each build.
                var foot = place with { Y = y, X = place.X + MathF.Sin(y * 300) * 0.004f };
                Pole(mesh, Surface.Steel, Gold, foot, foot + Vector3.UnitY * 0.013f, 0.04f);
            }
        }
    }

    private static void Chest(MeshBuilder mesh)
    {
        Block(mesh, Surface.Planks, Oak, Vector3.Zero, new(0.7f, 0.32f, 0.42f));
        // The lid is a whole round bar sunk to its middle near the top of the box, so just the
        // upper half shows. It keeps the planks that Block has painted.
        mesh.Bar(14, new(-0.345f, 0.3f, 0), new(0.345f, 0.3f, 0), 0.205f, 0.205f);
        Block(mesh, Surface.Steel, Gold, new(0, 0.24f, 0.21f), new(0.08f, 0.11f, 0.025f));
        mesh.BothSides(() =>
        {
            // The iron is slightly larger than what it binds, 0.435 against a depth of 0.42 here
            // and a radius of 0.215 against 0.205 on the lid, so that it isn't buried in the wood.
            Block(mesh, Surface.Steel, Iron, new(0.22f, 0, 0), new(0.05f, 0.32f, 0.435f));
            mesh.Bar(14, new(0.195f, 0.3f, 0), new(0.245f, 0.3f, 0), 0.215f, 0.215f);
        });
    }

    private static void Crate(MeshBuilder mesh)
    {
        Block(mesh, Surface.Planks, 0xA88458, new(0, 0.01f, 0), new(0.56f, 0.5f, 0.56f));
        // One post is mirrored in z and the pair again in x, which gives the four corners. The
        // posts stand 0.02 out from the faces of the box.
        mesh.BothSides(() => mesh.BothEnds(() => Block(mesh, Surface.Wood, Oak, new(0.26f, 0, 0.26f), new(0.08f, 0.53f, 0.08f))));
    }

    private static void Trestle(MeshBuilder mesh, Vector3 size)
    {
        Block(mesh, Surface.Planks, Oak, new(0, size.Y - 0.06f, 0), size with { Y = 0.06f });
        // The legs reach 0.01 into the top, whose underside is at size.Y less 0.06, so there is no
        // gap at any height. Chair and Bed build on this frame as well.
        mesh.BothSides(() => mesh.BothEnds(() =>
            Block(mesh, Surface.Wood, Oak.Shade(0.8f), new(size.X / 2 - 0.06f, 0, size.Z / 2 - 0.06f), new(0.07f, size.Y - 0.05f, 0.07f))));
    }

    private static void Chair(MeshBuilder mesh)
    {
        Trestle(mesh, new Vector3(0.46f));
        Block(mesh, Surface.Planks, Oak, new(0, 0.46f, -0.2f), new(0.44f, 0.55f, 0.05f));
    }

    private static void Bed(MeshBuilder mesh)
    {
        Trestle(mesh, new Vector3(0.95f, 0.35f, 1.9f));
        Block(mesh, Surface.Planks, Oak, new(0, 0.3f, -0.93f), new(0.95f, 0.5f, 0.06f));
        // The mattress sinks 0.01 into the boards and stops at z -0.525. The pillow, from -0.9 to
        // -0.5, fills the rest up to the headboard.
        Block(mesh, Surface.Cloth, 0x8C3C34, new(0, 0.34f, 0.2f), new(0.92f, 0.15f, 1.45f));
        Lump(mesh, Surface.Cloth, 0xE0D8C4, new(0, 0.44f, -0.7f), new(0.36f, 0.1f, 0.2f));
    }

    private static void Shelves(MeshBuilder mesh)
    {
        mesh.BothSides(() => Block(mesh, Surface.Wood, Oak.Shade(0.8f), new(0.5f, 0, 0), new(0.05f, 1.5f, 0.36f)));
        // Gives four shelves, at 0.12, 0.55, 0.98 and 1.41. The next would be at 1.84, above the
        // uprights.
        for (float height = 0.12f; height < 1.5f; height += 0.43f)
        {
            Block(mesh, Surface.Planks, Oak, new(0, height, 0), new(1, 0.04f, 0.34f));
        }
    }

    private static void Cabinet(MeshBuilder mesh)
    {
        Block(mesh, Surface.Planks, Oak.Shade(0.7f), Vector3.Zero, new(0.95f, 1.45f, 0.42f));
        Block(mesh, Surface.Wood, Oak, new(0, 1.43f, 0), new(1.05f, 0.08f, 0.5f));
        mesh.BothSides(() =>
        {
            // Mirrored, the doors run from 0.02 to 0.41 on either side and leave a dark gap of
            // 0.04 between them. They are centred on the front face, so half their thickness
            // stands out.
            Block(mesh, Surface.Wood, Oak, new(0.215f, 0.14f, 0.21f), new(0.39f, 1.2f, 0.04f));
            Lump(mesh, Surface.Steel, Iron, new(0.07f, 0.75f, 0.24f), new Vector3(0.03f));
        });
    }

    private static void Trough(MeshBuilder mesh)
    {
        Block(mesh, Surface.Thatch, 0xC8A850, Vector3.Zero, new(1, 0.22f, 0.34f));
        mesh.BothEnds(() => Block(mesh, Surface.Wood, Oak, new(0, 0, 0.19f), new(1.1f, 0.28f, 0.05f)));
        mesh.BothSides(() => Block(mesh, Surface.Wood, Oak, new(0.52f, 0, 0), new(0.06f, 0.32f, 0.48f)));
    }

    private static void Cage(MeshBuilder mesh)
    {
        Block(mesh, Surface.Planks, Oak, Vector3.Zero, new(0.64f, 0.05f, 0.46f));
        Block(mesh, Surface.Planks, Oak, new(0, 0.45f, 0), new(0.64f, 0.05f, 0.46f));
        // Seven bars from x -0.285 to 0.285, repeated along the opposite edge. They end at 0.46, a
        // little way into the roof that starts at 0.45.
        for (int bar = -3; bar <= 3; bar++)
        {
            float x = bar * 0.095f;
            mesh.BothEnds(() => Pole(mesh, Surface.Wood, 0xB89464, new(x, 0, 0.2f), new(x, 0.46f, 0.2f), 0.012f));
        }
    }

    private static void Millstone(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Rock, 0xA09C94);
        // Leaning about the middle of its lower face leaves the rim some 0.03 above the ground:
        // 0.45 less 0.45 times the sine of 70 degrees. The frame lasts to the end of the method,
        // so the axle and the furrows lean with the stone.
        using var _ = mesh.At(new Vector3(0, 0.45f, 0), pitch: 70);
        // The section closes on itself and leaves a hole of radius 0.09, through which the axle of
        // 0.085 passes.
        mesh.Lathe(22, [new(0.09f, 0), new(0.45f, 0), new(0.45f, 0.18f), new(0.09f, 0.2f), new(0.09f, 0)], open: true);
        Pole(mesh, Surface.Wood, Oak, new(0, -0.12f, 0), new(0, 0.32f, 0), 0.085f);

        // The furrows that carry the meal outwards.
        mesh.Paint(Surface.Rock, 0x5C5852);
        for (int furrow = 0; furrow < 12; furrow++)
        {
            using var turned = mesh.At(Vector3.Zero, yaw: furrow * 30);
            // One box cuts through the whole stone, from 0.004 under the lower face up to 0.2,
            // where the upper face slopes away below it, so it shows on both. The 0.05 in x sets
            // the furrows aslant of the centre instead of pointing straight at it.
            mesh.Box(new Vector3(0.05f, -0.004f, 0.28f), new Vector3(0.022f, 0.204f, 0.3f));
        }
    }

    private static void Saw(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Steel, 0xB0B4BA);
        mesh.Box(new Vector3(0, 0.1f, 0), new Vector3(0.9f, 0.1f, 0.006f));
        // Fifteen teeth, from -0.42 to 0.42. The limit lies between the last and the next at 0.48,
        // so rounding in the running sum can't add or drop one.
        for (float x = -0.42f; x < 0.44f; x += 0.06f)
        {
            mesh.Plate([new(x - 0.03f, 0.1f), new(x, 0.055f), new(x + 0.03f, 0.1f)], 0.006f);
        }

        mesh.BothSides(() => Pole(mesh, Surface.Wood, Oak, new(0.46f, 0.08f, 0), new(0.46f, 0.4f, 0), 0.022f));
    }

    /// <summary>
    /// Built straight along z, so it needs no InFist. The handle passes through the origin, where
    /// the fist closes, and so does the hammer's.
    /// </summary>
    private static void Broom(MeshBuilder mesh)
    {
        Pole(mesh, Surface.Wood, Oak, new(0, 0, -0.4f), new(0, 0, 0.9f), 0.015f);
        mesh.Paint(Surface.Thatch, 0xC0A050);
        mesh.Bar(8, new(0, 0, 0.85f), new(0, 0, 1.25f), 0.03f, 0.11f);
    }

    private static void Hammer(MeshBuilder mesh)
    {
        Pole(mesh, Surface.Wood, Oak, new(0, 0, -0.08f), new(0, 0, 0.32f), 0.016f);
        Pole(mesh, Surface.Steel, 0x54565A, new(-0.07f, 0, 0.3f), new(0.07f, 0, 0.3f), 0.036f);
    }

    // Worn before the chest, not held.
    private static void Lute(MeshBuilder mesh)
    {
        // The point is ignored and one binding serves for all, so the lute moves with the chest as
        // a rigid piece. This comes before any shape is added.
        mesh.Skin = _ => new Binding(Human.Thorax);
        using var _ = mesh.At(new Vector3(0.08f, 1.12f, 0.22f), roll: -20);
        Lump(mesh, Surface.Wood, 0xB07C40, Vector3.Zero, new(0.2f, 0.15f, 0.07f));
        // The dark disc reaches z 0.074, about 0.005 beyond the curved body at that spot. A deeper
        // body would swallow it.
        Lump(mesh, Surface.Plain, 0x241A14, new(-0.03f, 0, 0.062f), new(0.04f, 0.04f, 0.012f));
        Block(mesh, Surface.Wood, 0x54402E, new(-0.34f, -0.025f, 0.04f), new(0.4f, 0.05f, 0.03f));
    }
}
