/*
 * Builds rooms to be seen from within, in a few fabrics of wall and floor that depend on the
 * style. Each public method hands Room a size and a function that chooses the Fabric, and Room
 * returns a piece with its mesh and six solids. SideWall and EndWall divide their length into bays
 * and put each together from Wall and Framing, in a frame turned so that +z points into the room.
 * Ceiling then sets beams or arches on the lines between the bays of the side walls. The size is
 * that of the clear space, so walls lie outside it.
 */
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Kit;

/// <summary>Rooms as they are seen from within. The door is in the middle of the wall at -z, and both side walls have windows.</summary>
public static class Indoors
{
    private const float Thick = 0.4f;
    private const float Bay = 3.2f;
    private const float Opening = 1.1f;
    private const float Sill = 1.5f;
    private const float Footing = 0.9f;
    /// <summary>
    /// Half of a pier stands out of the wall. That is 0.25, just where the solids of the side walls
    /// begin.
    /// </summary>
    private const float Pier = 0.5f;

    private static readonly Colour Tiles = 0x3C7C94;
    private static readonly Colour RedStone = 0x9A5840;

    /// <summary>
    /// Framing compares a room's fabric with this one to decide on blue tiles. Records compare by
    /// value, so an equal fabric made elsewhere would get them too.
    /// </summary>
    private static readonly Fabric Whitewashed = new(Frame.Arches, Surface.Plaster, 0xE6D8BC, Surface.Stone, 0xA87C58);
    private static readonly Fabric MudBrick = new(Frame.Posts, Surface.Plaster, 0xC8A478, Surface.Plaster, 0x94785A);

    private enum Frame
    {
        Posts,
        Braces,
        Logs,
        Arches,
    }

    /// <summary>Timber and plaster on a footing of stone; logs in the north; in the south, whitewash over a band of blue tiles.</summary>
    public static KitPiece Parlour(Vector3 size) => Room("parlour", size, style => style.IsSouthern ? Whitewashed
        : style.IsNorthern ? new(Frame.Logs, Surface.Wood, 0x9A7448, Surface.Planks, 0x7A5C3E)
        : new(Frame.Braces, Surface.Plaster, 0xC8B690, Surface.Planks, 0x7A5C3E));

    public static KitPiece Lodge(Vector3 size) =>
        Room("lodge", size, style => style.IsSouthern ? MudBrick : new(Frame.Logs, Surface.Wood, 0x94744E, Surface.Plaster, 0x76624A));

    public static KitPiece Vault(Vector3 size) =>
        Room("vault", size, style => new(Frame.Arches, Surface.Rubble, style.IsSouthern ? style.Trim : 0xA87860, Surface.Stone, 0x847A6C));

    public static KitPiece Hall(Vector3 size) =>
        Room("hall", size, style => style.IsSouthern ? Whitewashed : new(Frame.Arches, Surface.Stone, style.Trim, Surface.Stone, 0x7C766C));

    public static KitPiece Workshop(Vector3 size) =>
        Room("workshop", size, style => new(Frame.Posts, Surface.Rubble, style.Stone, Surface.Cobbles, 0x6C645A));

    public static KitPiece Barn(Vector3 size) =>
        Room("barn", size, style => style.IsSouthern ? MudBrick : new(Frame.Braces, Surface.Planks, 0xB4986C, Surface.Plaster, 0x846E50));

    /// <summary>
    /// The fabric is chosen anew for the style each time the mesh is built, but the solids are made
    /// only once, so the stuff underfoot is that of the Summer style. The walls are built for one
    /// side and one end and mirrored to the other, and the door stands before the unbroken wall at
    /// -z.
    /// </summary>
    private static KitPiece Room(string kind, Vector3 size, Func<Style, Fabric> fabricOf) =>
        new($"{kind} {size}", (mesh, style) =>
        {
            var fabric = fabricOf(style);
            mesh.Grounded = false;
            mesh.Paint(fabric.Floor, fabric.FloorColour);
            mesh.Floor(Vector3.Zero, size.X + 1, size.Z + 1);
            mesh.BothSides(() => SideWall(mesh, style, size, fabric));
            mesh.BothEnds(() => EndWall(mesh, style, size, fabric));
            Ceiling(mesh, style, size, fabric);
            mesh.Door(style, new Vector3(0, 0, 0.14f - size.Z / 2), 1.5f, 2.5f);
        },
        Solid.Box(Vector3.Down, new Vector3(size.X + 2, 1, size.Z + 2), fabricOf(Style.Summer).Underfoot),
        Solid.Box(Vector3.Up * (size.Y - 0.4f), new Vector3(size.X + 2, 1, size.Z + 2), Stuff.Wood),
        Solid.Box(new Vector3(size.X / 2 + 0.25f, 0, 0), size with { X = 1 }),
        Solid.Box(new Vector3(-size.X / 2 - 0.25f, 0, 0), size with { X = 1 }),
        Solid.Box(new Vector3(0, 0, size.Z / 2 + 0.35f), size with { Z = 1 }),
        Solid.Box(new Vector3(0, 0, -size.Z / 2 - 0.35f), size with { Z = 1 }));

    /// <summary>
    /// Rounds to the nearest whole number of bays, which the callers then stretch to fit: 12 m
    /// gives 3.75, so 4 bays of 3 m. A length under 1.6 m gives 0, and then no side wall is built.
    /// </summary>
    private static int Bays(float length) => (int)MathF.Round(length / Bay);

    /// <summary>The windows are real openings, through which the sun falls onto the floor.</summary>
    private static void SideWall(MeshBuilder mesh, Style style, Vector3 size, Fabric fabric)
    {
        // The opening reaches from the sill to the head, so a room must be higher than 2.8 m to
        // have one. At 4 m the head is at 2.7.
        var (bay, head) = (size.Z / Bays(size.Z), size.Y - 1.3f);
        for (int i = 0; i < Bays(size.Z); i++)
        {
            // The wall's middle lies half its thickness outside the room, so that its inner face
            // is at size.X / 2. The turn points that face inwards.
            using var _ = mesh.At(new Vector3((size.X + Thick) / 2, 0, (i + 0.5f) * bay - size.Z / 2), -90);
            Wall(mesh, fabric, Vector3.Zero, Opening, Sill);
            Wall(mesh, fabric, Vector3.Up * head, Opening, size.Y - head);
            // These stretches fill the bay on both sides of the opening. In a bay of 3.2 m each is
            // 1.05 wide with its middle at 1.075, so it runs from 0.55 to 1.6.
            mesh.BothSides(() => Wall(mesh, fabric, new Vector3((bay + Opening) / 4, 0, 0), (bay - Opening) / 2, size.Y));
            Framing(mesh, style, fabric, bay, size.Y, isBraced: false);
            Window(mesh, style, fabric, head);
        }
    }

    private static void EndWall(MeshBuilder mesh, Style style, Vector3 size, Fabric fabric)
    {
        // An odd number of bays keeps the posts clear of the door.
        int bays = Bays(size.X) | 1;
        // Setting the lowest bit raises an even count by one, 4 to 5, and also turns 0 into 1, so
        // there is always an end wall.
        for (int i = 0; i < bays; i++)
        {
            using var _ = mesh.At(new Vector3(((i + 0.5f) / bays - 0.5f) * size.X, 0, (size.Z + Thick) / 2), 180);
            Wall(mesh, fabric, Vector3.Zero, size.X / bays, size.Y);
            // The middle bay stays free of braces, since the door stands before it at one end.
            Framing(mesh, style, fabric, size.X / bays, size.Y, isBraced: fabric.Frame == Frame.Braces && i != bays / 2);
        }
    }

    /// <summary>A stretch of wall whose inner side is at +z.</summary>
    private static void Wall(MeshBuilder mesh, Fabric fabric, Vector3 foot, float width, float height)
    {
        const float log = 0.3f;
        mesh.Paint(fabric.Wall, fabric.WallColour.Shade(fabric.Frame == Frame.Logs ? 0.4f : 1));
        mesh.Box(foot, new Vector3(width, height, Thick));
        // Courses are counted from the floor and not from the foot of the stretch, so that the
        // logs above a window line up with those beside it. A stretch from 2.7 starts with course
        // 9, whose middle is at 2.85. The box behind is dark, so that the joints look deep.
        for (int course = (int)MathF.Round(foot.Y / log); fabric.Frame == Frame.Logs && (course + 0.5f) * log < foot.Y + height; course++)
        {
            var middle = new Vector3(foot.X, (course + 0.5f) * log, Thick / 2 - 0.08f);
            // The shade depends on the course alone, so a log keeps its colour from one stretch to
            // the next.
            mesh.Paint(fabric.Wall, fabric.WallColour.Shade(0.85f + 0.3f * Noise.At(course, 1)));
            mesh.Bar(10, middle - Vector3.UnitX * width / 2, middle + Vector3.UnitX * width / 2, 0.16f, 0.16f);
        }
    }

    private static void Window(MeshBuilder mesh, Style style, Fabric fabric, float head)
    {
        if (fabric.Frame == Frame.Arches || style.IsSouthern)
        {
            mesh.Paint(fabric.Wall, fabric.WallColour);
            mesh.Spandrels(Opening, head, 0);
            mesh.Surround(style, new Vector3(0, Sill, 0.1f), Opening, head - Sill, 0.2f);
        }
        else
        {
            mesh.Paint(Surface.Wood, style.Timber);
            mesh.Box(new Vector3(0, head - 0.02f, 0.14f), new Vector3(Opening + 0.4f, 0.16f, 0.34f), 0.02f);
            mesh.BothSides(() => mesh.Box(new Vector3(Opening / 2, Sill, 0.14f), new Vector3(0.1f, head - Sill, 0.3f)));
        }

        // The sill takes whatever paint the branch above has left.
        mesh.Box(new Vector3(0, Sill - 0.08f, 0.1f), new Vector3(Opening + 0.5f, 0.1f, 0.5f), 0.02f);

        // A lattice, whose ends are lost in the wall.
        mesh.Paint(Surface.Wood, style.Timber);
        // Each bar climbs as much as the opening is wide, so it lies at 45 degrees, and its mirror
        // image makes the lattice. The first starts one width below the sill, or the lower corners
        // would stay empty.
        for (float y = Sill - Opening; y < head; y += 0.34f)
        {
            var (from, to) = (new Vector3(-Opening / 2, y, -0.1f), new Vector3(Opening / 2, y + Opening, -0.1f));
            mesh.BothSides(() => mesh.Bar(4, from, to, 0.016f, 0.016f));
        }
    }

    /// <summary>The footing and the timbers or piers of one bay, whose inner side is at +z.</summary>
    private static void Framing(MeshBuilder mesh, Style style, Fabric fabric, float bay, float height, bool isBraced)
    {
        const float face = Thick / 2;
        bool isTiled = fabric == Whitewashed;
        if (fabric.Frame != Frame.Logs)
        {
            mesh.Paint(isTiled ? Surface.Cobbles : Surface.Rubble, isTiled ? Tiles : style.Stone.Shade(0.7f));
            mesh.Box(new Vector3(0, 0, face), new Vector3(bay, Footing, 0.1f));
        }

        if (fabric.Frame == Frame.Arches)
        {
            mesh.Paint(Surface.Rock, style.Trim);
            mesh.Box(new Vector3(0, Footing, face), new Vector3(bay, 0.12f, 0.16f));
            return;
        }

        mesh.Paint(Surface.Wood, style.Timber);
        mesh.Box(new Vector3(0, Footing, face), new Vector3(bay, 0.12f, 0.16f));
        mesh.Box(new Vector3(0, height - 0.6f, face), new Vector3(bay, 0.22f, 0.18f));
        // The post's outer edge is flush with the end of the bay, so two neighbours join into one
        // post 0.32 wide.
        mesh.BothSides(() => mesh.Box(new Vector3(bay / 2 - 0.08f, 0, face), new Vector3(0.16f, height, 0.28f)));
        for (int side = -1; side <= 1 && isBraced; side += 2)
        {
            // Where they cross, one lies before the other.
            mesh.Beam(new(side * bay / 2, 1, face), new(0, height - 0.55f, face), 0.16f, 0.1f + side * 0.015f);
        }
    }

    private static void Ceiling(MeshBuilder mesh, Style style, Vector3 size, Fabric fabric)
    {
        mesh.Paint(Surface.Planks, style.Timber.Shade(1.5f));
        mesh.Box(Vector3.Up * size.Y, new Vector3(size.X + 2, 0.5f, size.Z + 2));
        mesh.Paint(Surface.Wood, style.Timber);
        for (float x = 0.6f - size.X / 2; x < size.X / 2; x += 1.1f)
        {
            mesh.Box(new Vector3(x, size.Y - 0.14f, 0), new Vector3(0.12f, 0.14f, size.Z));
        }

        // Only the lines between bays get a beam or an arch, so they fall between the windows, and
        // a room of one bay has none. A length of 12 m has them at -3, 0 and 3.
        for (int i = 1; i < Bays(size.Z); i++)
        {
            using var _ = mesh.At(Vector3.Forward * (i / (float)Bays(size.Z) - 0.5f) * size.Z);
            if (fabric.Frame == Frame.Arches)
            {
                mesh.BothSides(() => HalfArch(mesh, style, size, fabric));
                continue;
            }

            // The timber painted before the loop still holds here, because only HalfArch paints
            // anew and a room has either arches or beams.
            mesh.Box(new Vector3(0, size.Y - 0.46f, 0), new Vector3(size.X, 0.34f, 0.3f), 0.03f);
            mesh.BothSides(() => mesh.Beam(new(size.X / 2, size.Y - 1.5f, 0), new(size.X / 2 - 1.2f, size.Y - 0.35f, 0), 0.18f, 0.18f));
        }
    }

    /// <summary>From a pier at the wall to the crown of an arch across the room, with the masonry that it carries.</summary>
    private static void HalfArch(MeshBuilder mesh, Style style, Vector3 size, Fabric fabric)
    {
        const int stones = 12;
        const float band = 0.3f;
        var (spring, half) = (size.Y * 0.48f, size.X / 2);
        mesh.Paint(Surface.Stone, style.Trim);
        mesh.Box(new Vector3(half, 0, 0), new Vector3(Pier, spring, Pier));
        mesh.Paint(Surface.Rock, style.Trim);
        mesh.Box(new Vector3(half, spring - 0.16f, 0), new Vector3(Pier + 0.2f, 0.18f, Pier + 0.16f), 0.04f);
        for (int i = 0; i < stones; i++)
        {
            var (from, to) = (On(i, band), On(i + 1, band));
            mesh.Paint(Surface.Rock, style.IsSouthern && i % 2 == 1 ? RedStone : style.Trim.Shade(0.9f + 0.2f * Noise.At(i, 2)));
            // The ring is 0.1 thicker than the masonry above it, so that its stones stand out on
            // both faces.
            mesh.Plate([On(i, 0), from, to, On(i + 1, 0)], Pier - 0.06f);
            mesh.Paint(fabric.Wall, fabric.WallColour);
            mesh.Plate([from, new(from.X, size.Y), new(to.X, size.Y), to], Pier - 0.16f);
        }

        // Gives a point on a quarter of an ellipse, from the pier's inner face at stone 0 to the
        // crown at the last. In a room 8 m wide and 5 m high, with no offset, it runs from (3.75,
        // 2.4) to (0, 4.55). Going outwards lengthens both half axes, which gives the ring its
        // breadth.
        Vector2 On(int stone, float outwards)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI / 2 * stone / stones);
            return new Vector2(cos * (half - Pier / 2 + outwards), spring + sin * (size.Y - 0.45f - spring + outwards));
        }
    }

    /// <summary>What a room is built of.</summary>
    private sealed record Fabric(Frame Frame, Surface Wall, Colour WallColour, Surface Floor, Colour FloorColour)
    {
        /// <summary>
        /// Every floor but planks counts as stone, plaster included.
        /// </summary>
        public Stuff Underfoot => Floor == Surface.Planks ? Stuff.Wood : Stuff.Stone;
    }
}
