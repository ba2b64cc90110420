/*
 * Makes the pieces of a curtain wall: plain stretches, stairs, a bastion, and a postern with its
 * door. A piece joins a callback that draws the mesh to a list of solids, and both work from the
 * constants here, so a change of measure reaches both, while a number written into one has to be
 * matched in the other. Body lays the masonry and walk for plain walls, stairs, bastion and the
 * postern's piers, and Gallery adds the yard side of plain walls and bastions. The callbacks
 * change the builder's paint and frame as they go, so their steps depend on their order.
 */
using Oathfield.Art.Models.Buildings;
using Oathfield.Engine.Modelling;

namespace Oathfield.Art.Models.Kit;

/// <summary>Curtain walls that run along x with the enemy at +z. Set end to end, their walks join.</summary>
public static class Walls
{
    /// <summary>The height of the walk.</summary>
    public const float Height = 7;

    /// <summary>From the wall's middle line to the outer edge of its walk.</summary>
    public const float Edge = 2.3f;

    public const float StairLength = 18;
    public const float PosternLength = 10;
    public const float BastionLength = 8;
    public const float HalfThick = 2.05f;

    /// <summary>
    /// Masonry and solids reach this far below the ground; what starts at -Sunk adds Sunk to its
    /// height, so that its top stays put.
    /// </summary>
    internal const float Sunk = 1.5f;

    private const float BreachWidth = 4;
    private const float PosternWidth = 3;
    private const float PosternHeight = 3.8f;
    private const float PierLength = (PosternLength - PosternWidth) / 2;
    private const float PosternPier = (PosternWidth + PierLength) / 2;
    private const float BesideBreach = (StairLength - BreachWidth) / 2;
    private const float StairWidth = 3;
    private const float StairFoot = -6.5f;
    private const float StairHead = 5.5f;
    private const float BastionEdge = 7.6f;

    /// <summary>The middle of a bastion's floor, where an engine stands.</summary>
    public static readonly Vector3 BastionFloor = new(0, Height, 4.4f);

    /// <summary>A wall with a narrow way through it, which <see cref="PosternDoor"/> closes.</summary>
    public static KitPiece Postern { get; } = new("postern", BuildPostern,
    [
        Solid.Box(new Vector3(-PosternPier, -Sunk, 0), new Vector3(PierLength, Height + Sunk, HalfThick * 2)),
        Solid.Box(new Vector3(PosternPier, -Sunk, 0), new Vector3(PierLength, Height + Sunk, HalfThick * 2)),
        Solid.Box(new Vector3(0, PosternHeight, 0), new Vector3(PosternWidth, Height - PosternHeight, HalfThick * 2)),
        InnerRail(-PosternLength / 2, PosternLength / 2), .. Stonework.ParapetSolids(new Vector3(0, Height, Edge), PosternLength),
    ]);

    /// <summary>
    /// The solid starts 1 m below the mesh and is 1 m taller, so both end at 3.8. A depth of 3 in a
    /// wall of 4.1 leaves a recess on either face.
    /// </summary>
    public static KitPiece PosternDoor { get; } = new("postern door", (mesh, style) =>
    {
        mesh.Paint(Surface.Planks, style.Timber.Shade(1.2f));
        mesh.Box(Vector3.Zero, new Vector3(PosternWidth, PosternHeight, 3));
    }, Solid.Box(Vector3.Down, new Vector3(PosternWidth, PosternHeight + 1, 3), Stuff.Wood));

    /// <summary>A square tower no higher than the walk, jutting out with room for an engine.</summary>
    public static KitPiece Bastion { get; } = new("bastion", BuildBastion,
    [
        Core(BastionLength), InnerRail(-BastionLength / 2, BastionLength / 2),
        Solid.Box(new Vector3(0, -Sunk, 4.2f), new Vector3(BastionLength - 0.5f, Height + Sunk, 6.3f)),
        .. BastionParapets.SelectMany(side => Stonework.ParapetSolids(side.Middle, side.Length, side.Yaw)
            .Where(solid => solid.Centre.Y < Height + 1 || solid.Stuff == Stuff.Guard)),
    ]);

    /// <summary>
    /// Makes the array at each read instead of storing it: static initialisers run in the order
    /// they are written, and Bastion, which stands above, already needs this list. The side
    /// parapets run from 1.85 to 7.15 in z.
    /// </summary>
    private static (Vector3 Middle, float Length, float Yaw)[] BastionParapets =>
    [
        (new(0, Height, BastionEdge), BastionLength, 0),
        (new(BastionLength / 2, Height, 4.5f), 5.3f, 90),
        (new(-BastionLength / 2, Height, 4.5f), 5.3f, -90),
    ];

    public static KitPiece Plain(float length) => new($"wall {length}", (mesh, style) =>
    {
        Body(mesh, style, length);
        mesh.Parapet(style, new Vector3(0, Height, Edge), length);
        Gallery(mesh, style, length);
    }, [Core(length), InnerRail(-length / 2, length / 2), .. Stonework.ParapetSolids(new Vector3(0, Height, Edge), length)])
    {
        Posts = [.. Stonework.ParapetPosts(new Vector3(0, Height, Edge), length)],
    };

    /// <summary>A wall with a flight of stairs on its inner side, which climbs towards +x (1) or -x (-1).</summary>
    /// <param name="breached">The parapet has a gap in its middle, where a siege tower's bridge comes down.</param>
    public static KitPiece Stairs(int way, bool breached = false)
    {
        // The flight's middle is at z -3.55 and its outer railing at -4.95. BuildStairs works out
        // the same values, so change both together.
        const float z = -HalfThick - StairWidth / 2, side = -HalfThick - StairWidth + 0.1f, end = StairLength / 2;
        Vector3 At(float x, float y, float depth) => new(x * way, y, depth);
        // The ramp starts 0.6 before the foot and 0.35 down, on the flight's own slope of 7 / 12.
        // The boxes 2.2 and 4.5 high fill the space beneath and stay under its surface, which is
        // at 2.33 and 4.67 where they begin. The inner rail stops at the stair head, which leaves
        // the landing open to the walk.
        return new KitPiece($"stairs {way} {breached}", (mesh, style) => BuildStairs(mesh, style, way, breached),
        [
            Core(StairLength), .. StairParapets(breached).SelectMany(part => Stonework.ParapetSolids(part.Middle, part.Length)),
            Solid.Box(new Vector3(0, Height - 0.5f, HalfThick), new Vector3(BreachWidth, 0.5f, (Edge - HalfThick) * 2)),
            InnerRail(-end * way, StairHead * way),
            Solid.Ramp(At(StairFoot - 0.6f, -0.35f, z), At(StairHead, Height, z), StairWidth, 2),
            Solid.Box(At((StairHead + end) / 2, 0, z), new Vector3(end - StairHead, Height, StairWidth)),
            Solid.Box(At(1.5f, 0, z), new Vector3(8, 2.2f, StairWidth)),
            Solid.Box(At(3.5f, 0, z), new Vector3(4, 4.5f, StairWidth)),
            Stonework.RailSolid(At(StairFoot + 2.4f, 0.9f, side), At(StairHead + 0.6f, Height, side)),
            Stonework.RailSolid(At(StairHead - 1.5f, Height, side), At(end, Height, side)),
            Stonework.RailSolid(At(end - 0.1f, Height, side), At(end - 0.1f, Height, -HalfThick)),
        ])
        {
            Posts = [.. StairParapets(breached).SelectMany(part => Stonework.ParapetPosts(part.Middle, part.Length))],
        };
    }

    internal static Solid InnerRail(float from, float to) =>
        Stonework.RailSolid(new Vector3(from, Height, 0.1f - HalfThick), new Vector3(to, Height, 0.1f - HalfThick));

    /// <summary>The masonry with its spreading foot and the flags of the walk.</summary>
    private static void Body(MeshBuilder mesh, Style style, float length)
    {
        // Marks where this wall's corners begin, so that Weather below treats them and nothing
        // drawn before; the trim that follows it stays out.
        int first = mesh.CornerCount;
        mesh.Paint(Surface.Stone, style.Stone);
        mesh.Mass(new Vector3(0, -Sunk, 0), new Vector3(length, Height + Sunk - 0.02f, HalfThick * 2));
        mesh.Paint(Surface.Stone, style.Stone.Shade(0.86f));
        // The foot stands 0.6 out at -1.5 and meets the wall's face at 1.9, where the band of trim
        // laid at 1.85 covers the seam.
        mesh.Sheet(4, 2, new Vector2(length, 3.4f),
            (u, v) => new Vector3((0.5f - u) * length, v * 3.4f - Sunk, HalfThick + 0.6f * (1 - v)));
        mesh.BothSides(() => mesh.Triangle(
            new(length / 2, -Sunk, HalfThick), new(length / 2, -Sunk, HalfThick + 0.6f), new(length / 2, 3.4f - Sunk, HalfThick)));
        mesh.Weather(style, first);
        mesh.Paint(Surface.Rock, style.Trim);
        mesh.Box(new Vector3(0, 1.85f, HalfThick), new Vector3(length, 0.2f, 0.26f), 0.05f);
        mesh.Box(new Vector3(0, Height - 0.3f, -HalfThick), new Vector3(length, 0.32f, 0.4f), 0.05f);
        mesh.Paint(Surface.Stone, style.Trim.Shade(0.85f));
        mesh.Floor(new Vector3(0, Height, 0), length, HalfThick * 2);
        Masonry.ProudStones(mesh, -length / 2, length / 2, 2.3f, Height - 1.2f, HalfThick, (int)length, style.Stone);
        // Starts 3 m from one end and keeps 1 m from the other: 18 m gets slits at -6, 0 and 6,
        // while a postern's pier of 3.5 m gets none.
        for (float x = 3 - length / 2; x < length / 2 - 1; x += 6)
        {
            Masonry.ArrowSlit(mesh, new Vector3(x, 3.5f, HalfThick), style.Trim);
        }
    }

    /// <summary>The side towards the yard: a railing above blind arches.</summary>
    private static void Gallery(MeshBuilder mesh, Style style, float length)
    {
        mesh.Rail(style, new Vector3(-length / 2, Height, 0.1f - HalfThick), new Vector3(length / 2, Height, 0.1f - HalfThick));
        // From here the wall's inner side faces +z, so the arches can be placed at +HalfThick; the
        // railing above was given in the unturned frame.
        using var _ = mesh.At(Vector3.Zero, 180);
        // A length of 8 gives two arches, at -2 and 2. Under 4 m there are none and the loop does
        // not run, so nothing is divided by 0.
        int arches = (int)(length / 4);
        for (int i = 0; i < arches; i++)
        {
            var foot = new Vector3(((i + 0.5f) / arches - 0.5f) * length, 0, HalfThick);
            mesh.Surround(style, foot, 2.6f, 5, 0.35f);
            mesh.Paint(Surface.Rubble, style.Stone.Shade(0.7f));
            mesh.Arched(foot, 2.6f, 5, 0.06f);
        }
    }

    private static Solid Core(float length) => Solid.Box(new Vector3(0, -Sunk, 0), new Vector3(length, Height + Sunk, HalfThick * 2));

    /// <summary>
    /// When breached, two parapets of 7 m are centred at -5.5 and 5.5 and leave the middle 4 m
    /// open. Mesh, solids and posts read the same list.
    /// </summary>
    private static (Vector3 Middle, float Length)[] StairParapets(bool breached) => breached
        ? [.. new[] { -1, 1 }.Select(side => (new Vector3(side * (BreachWidth + BesideBreach) / 2, Height, Edge), BesideBreach))]
        : [(new Vector3(0, Height, Edge), StairLength)];

    private static void BuildPostern(MeshBuilder mesh, Style style)
    {
        mesh.BothSides(() =>
        {
            using var _ = mesh.At(new Vector3(PosternPier, 0, 0));
            Body(mesh, style, PierLength);
        });
        mesh.Paint(Surface.Stone, style.Stone);
        mesh.Box(new Vector3(0, PosternHeight, 0), new Vector3(PosternWidth, Height - PosternHeight, HalfThick * 2));
        mesh.BothEnds(() =>
        {
            mesh.Paint(Surface.Stone, style.Stone);
            mesh.Spandrels(PosternWidth, PosternHeight, HalfThick - 0.2f);
            mesh.Surround(style, new Vector3(0, 0, HalfThick), PosternWidth, PosternHeight, 0.45f);
        });
        mesh.Parapet(style, new Vector3(0, Height, Edge), PosternLength);
        mesh.Rail(style, new Vector3(-PosternLength / 2, Height, 0.1f - HalfThick),
            new Vector3(PosternLength / 2, Height, 0.1f - HalfThick));
    }

    /// <summary>The bare edge of the walk, and the stones that fell from it.</summary>
    private static void Breach(MeshBuilder mesh, Style style)
    {
        mesh.Paint(Surface.Rock, style.Trim);
        mesh.Box(new Vector3(0, Height - 0.5f, HalfThick), new Vector3(BreachWidth, 0.51f, 0.6f), 0.05f);
        for (int i = 0; i < 6; i++)
        {
            mesh.Paint(Surface.Rock, style.Stone.Shade(0.85f + 0.05f * i));
            using var _ = mesh.At(new Vector3((i % 2 == 0 ? -1 : 1) * (3.7f + i * 0.3f), -0.1f, 2.9f + i % 3 * 0.4f), i * 47, i * 5);
            mesh.Box(Vector3.Zero, new Vector3(0.75f, 0.38f, 0.45f), 0.05f);
        }
    }

    private static void BuildBastion(MeshBuilder mesh, Style style)
    {
        Body(mesh, style, BastionLength);
        Gallery(mesh, style, BastionLength);
        // Body has weathered its own corners; a new mark keeps them from being weathered twice.
        int first = mesh.CornerCount;
        mesh.Paint(Surface.Stone, style.Stone);
        mesh.Mass(new Vector3(0, -Sunk, 4.7f), new Vector3(BastionLength - 0.5f, Height + Sunk, 5.3f));
        mesh.Paint(Surface.Stone, style.Stone.Shade(0.86f));
        mesh.Mass(new Vector3(0, -Sunk, 4.8f), new Vector3(BastionLength, 3.4f, 5.6f));
        mesh.Weather(style, first);
        mesh.Paint(Surface.Rock, style.Trim);
        mesh.Box(new Vector3(0, 1.85f, 4.8f), new Vector3(BastionLength + 0.1f, 0.2f, 5.7f), 0.06f);
        mesh.Paint(Surface.Planks, style.Timber.Shade(1.6f));
        mesh.Floor(new Vector3(0, Height + 0.02f, 4.6f), 7.1f, 5.1f);
        mesh.Hanging(new Vector3(0, Height - 1.3f, 7.4f), 2, 3.2f);
        mesh.BothSides(() => Masonry.ArrowSlit(mesh, new Vector3(2.4f, 3.5f, 7.35f), style.Trim));
        foreach (var (middle, length, yaw) in BastionParapets)
        {
            // The solids match this: Bastion drops those centred 1 m or more above the walk,
            // unless they are guards.
            mesh.Parapet(style, middle, length, yaw, merlons: false);
        }

        mesh.BothSides(() => mesh.Merlon(style, new Vector3(3.58f, Height + Stonework.BreastHeight, BastionEdge - 0.23f)));
    }

    private static void BuildStairs(MeshBuilder mesh, Style style, int way, bool breached)
    {
        const int steps = 32;
        const float z = -HalfThick - StairWidth / 2, side = -HalfThick - StairWidth + 0.1f, end = StairLength / 2;
        const float tread = (StairHead - StairFoot) / steps;
        Body(mesh, style, StairLength);
        Array.ForEach(StairParapets(breached), part => mesh.Parapet(style, part.Middle, part.Length));
        if (breached)
        {
            Breach(mesh, style);
        }

        // This rail comes before the mirroring, so the gap at the landing is chosen here: 5.5 to 9
        // for way 1, and -9 to -5.5 for way -1.
        var (left, right) = way > 0 ? (-end, StairHead) : (-StairHead, end);
        mesh.Rail(style, new Vector3(left, Height, 0.1f - HalfThick), new Vector3(right, Height, 0.1f - HalfThick));
        // From here on the flight is written for a climb towards +x, whichever way it goes.
        using var _ = mesh.Within(Matrix4x4.CreateScale(way, 1, 1));
        for (int i = 0; i < steps; i++)
        {
            // A top lies half a rise up, at 0.11 for the first step and 6.89 for the last, so it
            // meets the ramp solid in the middle of the open tread.
            var (x, top) = (StairFoot + i * tread, (i + 0.5f) * Height / steps);
            mesh.Paint(Surface.Rock, style.Trim.Shade(i % 2 == 0 ? 0.92f : 0.85f));
            // Three treads deep, and 0.26 thick against a rise of 0.22, so a step runs on under
            // the next two and no gap opens between them.
            mesh.Box(new Vector3(x + tread * 1.5f, top - 0.26f, z), new Vector3(tread * 3, 0.26f, StairWidth + 0.1f), 0.03f);
        }

        mesh.Paint(Surface.Stone, style.Stone);
        int landing = mesh.CornerCount;
        mesh.Mass(new Vector3((StairHead + end) / 2, 0, z), new Vector3(end - StairHead, Height, StairWidth));
        int first = mesh.CornerCount;
        // u * v folds the sheet to a line at the foot and opens it to full height at the head,
        // which gives the flight's triangular flank.
        mesh.Sheet(6, 3, Vector2.One,
            (u, v) => new Vector3(float.Lerp(StairFoot, StairHead, u), u * v * Height - 0.15f, -HalfThick - StairWidth));
        // The sheet's own pattern would be squeezed along with it, so the pattern is taken from
        // the position in metres. Only corners from first on are touched, which spares the
        // landing.
        mesh.Rework(first, corner => corner with { Pattern = new Vector2(corner.Position.X, corner.Position.Y) });
        mesh.Weather(style, landing);
        mesh.Rail(style, new Vector3(StairFoot + 2.4f, 1.4f, side), new Vector3(StairHead, Height, side));
        mesh.Rail(style, new Vector3(StairHead, Height, side), new Vector3(end - 0.1f, Height, side));
        mesh.Rail(style, new Vector3(end - 0.1f, Height, side), new Vector3(end - 0.1f, Height, 0.07f - HalfThick));
        // The door is set in the outer side of the landing, below its floor, and turned to face
        // the yard.
        using (mesh.At(new Vector3(StairHead + 0.8f, 0, -HalfThick - StairWidth), 180))
        {
            mesh.Door(style, Vector3.Zero);
        }
    }
}
