using Oathfield.Art.Models.Kit;
using Oathfield.Engine.Rendering;
using static Oathfield.Scenes.PortLand;

namespace Oathfield.Scenes;

/// <summary>A walled port. Its besiegers come at the gate from -z with a ram and small towers, and row round to its strand.</summary>
[Scene(nameof(EnumScene.Port), (int)EnumScene.Port)]
public sealed partial class PortScene : BattleScene
{
    private const int Holders = 0;
    private const int Besiegers = 1;
    private const float Landwards = 180;

    // Along the front wall, from the gate to the middle of each part.
    private const float PosternAt = 13;
    private const float InnerBastionAt = 22;
    private const float BreachAt = 35;
    private const float OuterBastionAt = 48;

    /// <summary>The ships row for about as long as the ram and the towers take.</summary>
    private const float Voyage = 210;

    private static readonly int[] Sides = [-1, 1];

    private readonly List<Vector4> wallPosts = [];
    private Site site;

    protected override (Vector3 Position, Vector3 Target) Overlook => (new Vector3(34, 24, -98), new Vector3(0, 6, -25));

    protected override bool CanBeVisited => true;

    protected override IEnumerable<Action> PrepareLevel() => Soil.Preparations();

    protected override void BuildLevel()
    {
        var air = Soil.Build(Game).Get<LevelAir>()!;
        (air.Hours, air.Bounce) = ([(112, 36), (-112, 33), (70, 34), (-58, 16)], 0.06f);
        PlayMusic();
        site = Site.On(Game, Height);
        Fight.castle = Fight.small_siege_tower = Level.catapults = true;
        BuildWalls();
        BuildTown();
        BuildHarbour();
        if (IsVisited)
        {
            return;
        }

        BuildCamp();
        MarkStarts();
        MarkHoldersPosts();
        MarkBesiegersPosts();
    }

    private static Vector3 OnStreet(float x, float z) => new(x, Street, z);

    private void BuildWalls()
    {
        var gatehouse = Front(Towers.Gatehouse, 0);
        if (!IsVisited)
        {
            Level.gate = Gates.Build(gatehouse.PointToWorld(Towers.GateFoot), Landwards, Towers.GateWidth, Towers.GateHeight);
            Level.oil_pot = SiegeSlots.Oil(gatehouse.PointToWorld(Towers.AboveGate), Landwards, Walls.Height);
            Level.ram = SiegeSlots.Ram(Level.gate, Soil.At(0, -80));
        }

        Level.siege_defence =
        [
            Bastion(-InnerBastionAt, level: 2), Bastion(InnerBastionAt, level: 2), Bastion(-OuterBastionAt, level: 1),
            Bastion(OuterBastionAt, level: 1),
        ];
        SpareTeamsFromTowers();
        Level.siege_towers = Array.ConvertAll(Sides, side => SiegeSlots.Tower(
            Soil.At(side * BreachAt, -82),
            Front(Walls.Stairs(-side, breached: true), side * BreachAt).PointToWorld(new Vector3(0, Walls.Height, Walls.Edge)),
            yaw: 0, small: true));
        foreach (int side in Sides)
        {
            Front(Walls.Postern, side * PosternAt);
            var door = Front(Walls.PosternDoor, side * PosternAt);
            foreach (var mode in Level.mod.Where(mode => mode.game_mod.IsTeamMode))
            {
                mode.deactivate_object = [.. mode.deactivate_object, door];
            }

            site.Put(Walls.Plain(4), OnStreet(side * (SideWall - 4), FrontWall), Landwards);
            site.Put(Towers.Round(), OnStreet(side * SideWall, FrontWall));
            site.Put(Towers.Round(height: 12, roofed: false), OnStreet(side * SideWall, 11));
            site.Put(Towers.Round(), OnStreet(side * SideWall, 62));
            foreach (float z in (ReadOnlySpan<float>)[-25.5f, -3.5f, 25.5f, 47.5f])
            {
                site.Put(Walls.Plain(22), OnStreet(side * SideWall, z), side * 90);
            }
        }
    }

    private Entity Front(KitPiece piece, float x)
    {
        var wall = site.Put(piece, OnStreet(x, FrontWall), Landwards);
        wallPosts.AddRange(piece.Posts.Select(post => new Vector4(wall.PointToWorld(post.AsVector3()), Landwards + post.W)));
        return wall;
    }

    private ClassGSSiegeDefence Bastion(float x, int level) =>
        SiegeSlots.Defence(Front(Walls.Bastion, x).PointToWorld(Walls.BastionFloor), Landwards, level);

    private void BuildCamp()
    {
        site.ForAttackers = true;
        foreach (int side in Sides)
        {
            for (int tent = 0; tent < 4; tent++)
            {
                site.Put(Clutter.Pavilion, side * (28 + tent * 8), -112 - tent % 2 * 9, tent * 25);
                site.Put(Clutter.Mantlet, side * (9 + tent * 6), -65 - tent % 2);
            }

            site.Put(Clutter.Banner, side * 24, -104, 60);
            site.Put(Clutter.Campfire, side * 41, -106);
            site.Put(Clutter.Cart, side * 53, -101, side * 40);
            site.Put(Clutter.Rock, side * 56, -72, side * 70);
            site.Put(Ravages.DeadTree, side * 57, -88, side * 50);
        }

        Site.Kindle(site.Put(Ravages.Ruin, -52, -58, 15), "blaze", height: 1);
        for (int heap = 0; heap < 14; heap++)
        {
            site.Put(Ravages.Litter, (Noise.At(heap, 7) - 0.5f) * 100, FrontWall - 12 - Noise.At(heap, 8) * 36, heap * 3);
        }
    }

    private void MarkStarts()
    {
        Level.spawn_points = [new() { points = [Muster(OnStreet(0, 6), Landwards), Muster(Soil.At(0, -106), 0)] }];
        Level.spawn_area =
        [
            new()
            {
                // Between the first houses, and no wider than their street.
                area = [Rectangle("Market", OnStreet(0, -4), Landwards, 4, 4)],
                flag_point = Point("Flag point", OnStreet(0, -4) + Vector3.Up * 0.4f),
            },
            new()
            {
                catapults = true,
                area = [Rectangle("Camp", Soil.At(0, -63), 0, 16, 3)],
                flag_point = Point("Flag point", Soil.At(26, -56) + Vector3.Up * 0.4f),
            },
        ];
        Level.static_spawn = true;
        Fight.support_area = [Rectangle("Waterfront", OnStreet(-12, 39), Landwards, 14, 2.5f)];
        Level.squad_stop_point = Point("Squad stop", OnStreet(0, 0)).Add(new sc_point_radius { radius = 66 });

        // Catapults stay behind the muster: driving at one gate they would close ranks, and trap the next wave between them.
        Level.catapult_stop_point = Point("Catapult stop", OnStreet(0, 0)).Add(new sc_point_radius { radius = 120 });
        Level.team = [new(), new() { ships = [Landing(37), Landing(27), Landing(47)] }];

        // In this mode it is the town that sallies out, to blow up the besiegers' stores.
        PlaceBomb(OnStreet(0, -4), (Soil.At(-24, -74), Landwards), (Soil.At(44, -70), Landwards));
        MoveCamp(Soil.At(0, -122), EnumGameMod.Bomb);

        // Where no catapult helps the besiegers, the holders would be too strong for a camp before their walls.
        MoveCamp(Soil.At(0, -80), EnumGameMod.WeaponRace, EnumGameMod.OneKick);

        static Drel.drel_spawn_point Muster(Vector3 place, float yaw) => Point("Muster", place, yaw).Add<Drel.drel_spawn_point>();

        static ClassGSSiegeShip Landing(float x) => SiegeSlots.Landing(new Vector3(x, 0, Waterline + Voyage), new Vector3(x, 0, Waterline));
    }

    /// <summary>The posts are dealt out by turns, so that even a small garrison has somebody everywhere.</summary>
    private void MarkHoldersPosts()
    {
        const float walk = Street + Walls.Height;
        var behindGate = Block(OnStreet(0, -33), Landwards, files: 6, ranks: 23);
        var strand = Block(OnStreet(37, 38), 0, files: 18, ranks: 3);
        var breaches = Sides.Select(side => Block(new Vector3(side * BreachAt, walk, FrontWall), Landwards, files: 6, ranks: 1));
        Post(Holders, archers: false, ByTurns([behindGate, strand, .. breaches]));
        Post(Holders, archers: true, wallPosts.OrderBy(post => MathF.Abs(post.X)));
        Post(Holders, archers: true, ByTurns([Block(OnStreet(10, 42), 60, 6, 3), Block(OnStreet(0, -2), Landwards, 16, 6)]));
    }

    /// <summary>They wait clear of the lanes of the ram and the towers.</summary>
    private void MarkBesiegersPosts()
    {
        Post(Besiegers, archers: true, Wings(17, -68, files: 14, ranks: 5));
        Post(Besiegers, archers: false, Wings(15, -78, files: 12, ranks: 10));

        static IEnumerable<Vector4> Wings(float x, float z, int files, int ranks) =>
            ByTurns([.. Sides.Select(side => Block(OnStreet(side * x, z), 0, files, ranks, step: 1.6f))])
                .Select(post => post with { Y = Height(post.X, post.Z) });
    }

    /// <summary>Places with their yaw, rank by rank backwards from the middle of the front one, and outwards within each.</summary>
    private static Vector4[] Block(Vector3 front, float yaw, int files, int ranks, float step = 1.25f) =>
    [
        .. from rank in Enumerable.Range(0, ranks)
           from aside in Enumerable.Range(0, files).Select(file => file - (files - 1) / 2f).OrderBy(MathF.Abs)
           select new Vector4(front + Quaternion.FromEuler(0, yaw, 0) * new Vector3(aside, 0, -rank) * step, yaw),
    ];

    private static IEnumerable<Vector4> ByTurns(Vector4[][] blocks) =>
        blocks.SelectMany(block => block.Index()).OrderBy(post => post.Index).Select(post => post.Item);

    private void Post(int side, bool archers, IEnumerable<Vector4> posts)
    {
        var area = Level.spawn_area[side];
        (archers ? area.archer_points : area.swordsman_points).AddRange(
            posts.Select(post => new ClassTeamSoldierPoint { position = post.AsVector3(), rotation = new Vector3(0, post.W, 0) }));
    }
}
