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

    private static readonly Colour Tiles = 0x3C7C94;

    /// <summary>Timber and plaster on a footing of stone; in the south, whitewash over a band of blue tiles.</summary>
    public static KitPiece Parlour(Vector3 size) =>
        Room("parlour", size, Surface.Plaster, style => style.IsSouthern ? 0xE6D8BC : 0xC8B690, Surface.Planks, 0x7A5C3E);

    public static KitPiece Hall(Vector3 size) => Room("hall", size, Surface.Stone, style => style.Trim, Surface.Stone, 0x7C766C);

    public static KitPiece Workshop(Vector3 size) =>
        Room("workshop", size, Surface.Rubble, style => style.Stone, Surface.Cobbles, 0x6C645A);

    public static KitPiece Barn(Vector3 size) => Room("barn", size, Surface.Planks, _ => 0x9A7C58, Surface.Cobbles, 0x7C6E58);

    private static KitPiece Room(string kind, Vector3 size, Surface wall, Func<Style, Colour> colour, Surface floor, Colour floorColour) =>
        new($"{kind} {size}", (mesh, style) =>
        {
            mesh.Grounded = false;
            mesh.Paint(floor, floorColour);
            mesh.Floor(Vector3.Zero, size.X + 1, size.Z + 1);
            mesh.BothSides(() => SideWall(mesh, style, size, wall, colour(style)));
            mesh.BothEnds(() => EndWall(mesh, style, size, wall, colour(style)));
            Ceiling(mesh, style, size);
            mesh.Door(style, new Vector3(0, 0, 0.14f - (size.Z / 2)), 1.5f, 2.5f);
        },
        Solid.Box(Vector3.Down, new Vector3(size.X + 2, 1, size.Z + 2), floor == Surface.Planks ? Stuff.Wood : Stuff.Stone),
        Solid.Box(Vector3.Up * (size.Y - 0.4f), new Vector3(size.X + 2, 1, size.Z + 2), Stuff.Wood),
        Solid.Box(new Vector3((size.X / 2) + 0.35f, 0, 0), size with { X = 1 }),
        Solid.Box(new Vector3((-size.X / 2) - 0.35f, 0, 0), size with { X = 1 }),
        Solid.Box(new Vector3(0, 0, (size.Z / 2) + 0.35f), size with { Z = 1 }),
        Solid.Box(new Vector3(0, 0, (-size.Z / 2) - 0.35f), size with { Z = 1 }));

    private static int Bays(float length) => (int)MathF.Round(length / Bay);

    /// <summary>The windows are real openings, through which the sun falls onto the floor.</summary>
    private static void SideWall(MeshBuilder mesh, Style style, Vector3 size, Surface surface, Colour colour)
    {
        var (bay, head) = (size.Z / Bays(size.Z), size.Y - 1.3f);
        for (var i = 0; i < Bays(size.Z); i++)
        {
            using var _ = mesh.At(new Vector3((size.X + Thick) / 2, 0, ((i + 0.5f) * bay) - (size.Z / 2)), -90);
            mesh.Paint(surface, colour);
            mesh.Box(Vector3.Zero, new Vector3(Opening, Sill, Thick));
            mesh.Box(Vector3.Up * head, new Vector3(Opening, size.Y - head, Thick));
            mesh.BothSides(() => mesh.Box(new Vector3((bay + Opening) / 4, 0, 0), new Vector3((bay - Opening) / 2, size.Y, Thick)));
            Framing(mesh, style, surface, bay, size.Y, isBraced: false);
            mesh.Box(new Vector3(0, Sill - 0.08f, 0.1f), new Vector3(Opening + 0.4f, 0.1f, 0.5f), 0.02f);
            mesh.Box(new Vector3(0, head - 0.02f, 0.1f), new Vector3(Opening + 0.4f, 0.16f, 0.3f), 0.02f);
            mesh.BothSides(() => mesh.Box(new Vector3(Opening / 2, Sill, 0.1f), new Vector3(0.1f, head - Sill, 0.26f)));
            mesh.Box(Vector3.Up * Sill, new Vector3(0.06f, head - Sill, 0.06f));
            for (var y = Sill + 0.5f; y < head - 0.2f; y += 0.5f)
            {
                mesh.Box(Vector3.Up * y, new Vector3(Opening, 0.04f, 0.04f));
            }
        }
    }

    private static void EndWall(MeshBuilder mesh, Style style, Vector3 size, Surface surface, Colour colour)
    {
        // An odd number of bays keeps the posts clear of the door.
        var bays = Bays(size.X) | 1;
        mesh.Paint(surface, colour);
        mesh.Box(new Vector3(0, 0, (size.Z + Thick) / 2), new Vector3(size.X + (2 * Thick), size.Y, Thick));
        for (var i = 0; i < bays; i++)
        {
            using var _ = mesh.At(new Vector3((((i + 0.5f) / bays) - 0.5f) * size.X, 0, (size.Z + Thick) / 2), 180);
            var isBraced = surface is Surface.Plaster or Surface.Planks && i != bays / 2 && !style.IsSouthern;
            Framing(mesh, style, surface, size.X / bays, size.Y, isBraced);
        }
    }

    /// <summary>The footing and the timbers of one bay, whose inner side is at +z. It leaves the timbers' paint at hand.</summary>
    private static void Framing(MeshBuilder mesh, Style style, Surface wall, float bay, float height, bool isBraced)
    {
        const float face = Thick / 2;
        var isTiled = style.IsSouthern && wall is Surface.Plaster or Surface.Stone;
        mesh.Paint(isTiled ? Surface.Cobbles : Surface.Rubble, isTiled ? Tiles : style.Stone.Shade(0.7f));
        mesh.Box(new Vector3(0, 0, face), new Vector3(bay, 0.9f, 0.1f));
        mesh.Paint(Surface.Wood, style.Timber);
        mesh.Box(new Vector3(0, 0.9f, face), new Vector3(bay, 0.12f, 0.16f));
        mesh.Box(new Vector3(0, height - 0.6f, face), new Vector3(bay, 0.22f, 0.18f));
        mesh.BothSides(() =>
        {
            mesh.Box(new Vector3((bay / 2) - 0.07f, 0, face), new Vector3(0.14f, height, 0.28f));
            if (isBraced)
            {
                mesh.Beam(new(bay / 2, 1, face), new(0, height - 0.55f, face), 0.16f, 0.1f);
            }
        });
    }

    private static void Ceiling(MeshBuilder mesh, Style style, Vector3 size)
    {
        mesh.Paint(Surface.Planks, style.Timber.Shade(1.5f));
        mesh.Box(Vector3.Up * size.Y, new Vector3(size.X + 2, 0.5f, size.Z + 2));
        mesh.Paint(Surface.Wood, style.Timber);
        for (var x = 0.6f - (size.X / 2); x < size.X / 2; x += 1.1f)
        {
            mesh.Box(new Vector3(x, size.Y - 0.14f, 0), new Vector3(0.12f, 0.14f, size.Z));
        }

        for (var i = 1; i < Bays(size.Z); i++)
        {
            var z = ((i / (float)Bays(size.Z)) - 0.5f) * size.Z;
            mesh.Box(new Vector3(0, size.Y - 0.46f, z), new Vector3(size.X, 0.34f, 0.3f), 0.03f);
            mesh.BothSides(() => mesh.Beam(new(size.X / 2, size.Y - 1.5f, z), new((size.X / 2) - 1.2f, size.Y - 0.35f, z), 0.18f, 0.18f));
        }
    }
}
