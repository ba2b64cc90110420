using Oathfield.Art.Models.Kit;
using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

/// <summary>
/// A walled place whose gate stands at the origin, at height 0, and looks along -z at the besiegers' camp. A level builds the place;
/// the camp, the engines' slots and the posts follow from its walls.
/// </summary>
public abstract partial class FortressScene : BattleScene
{
    private const int Holders = 0;
    private const int Besiegers = 1;
    private const float Outwards = 180;

    /// <summary>The besiegers' lines, from the wall outwards: shooters, engines, the storming party, the muster, the tents.</summary>
    private const float ShootingLine = -44;
    private const float EngineLine = -52;
    private const float StormLine = -60;
    private const float MusterLine = -80;

    private const float TentLine = -118;

    /// <summary>Nobody is posted this near to the middle of an engine's lane.</summary>
    private const float LaneClearance = 4.6f;

    /// <summary>So many archers keep the wall in team modes, against the besiegers' catapult; the others sally.</summary>
    private const int Watchmen = 1;

    private static readonly Colour[] TentDyes = [0xB89040, 0x6A5A48, 0x5C7050];

    protected abstract LevelGround Ground { get; }

    /// <summary>Open ground of 20 m square within the walls, where the holders gather.</summary>
    protected abstract Vector3 Muster { get; }

    /// <summary>How far behind the gate the holders' flag stands.</summary>
    protected abstract float FlagLine { get; }

    /// <summary>
    /// In team modes the besiegers start so near that the sides meet in the gateway, where the catapults behind them see few of the
    /// holders. The nearer they start, the more often the holders win.
    /// </summary>
    protected abstract float RushLine { get; }

    /// <summary>The level of each defence slot outside the campaign, nearest the gate first.</summary>
    protected abstract int[] DefenceLevels { get; }

    protected override bool CanBeVisited => true;

    protected Site Site { get; private set; }

    protected Ramparts Ramparts { get; private set; }

    protected override (Vector3 Position, Vector3 Target) Overlook => (new Vector3(34, 13, -68), new Vector3(-4, 8, 10));

    protected override IEnumerable<Action> PrepareLevel() => Ground.Preparations();

    /// <summary>Builds the walls and all within them.</summary>
    protected abstract void BuildPlace();

    /// <summary>Where the holders stand on the ground, the most needed first.</summary>
    protected abstract IEnumerable<Vector3> YardPosts();

    /// <summary>Ranks that face the gate, filled from the front and from the middle.</summary>
    protected static IEnumerable<Vector3> Ranks(Vector3 front, int files, int ranks, float step = 1.7f) =>
        from rank in Enumerable.Range(0, ranks)
        from file in Enumerable.Range(0, files).OrderBy(file => MathF.Abs(file - (files - 1) / 2f))
        select front + new Vector3((file - (files - 1) / 2f) * step, 0, rank * step);

    protected sealed override void BuildLevel()
    {
        var air = Ground.Build(Game).Get<LevelAir>()!;
        (air.Hours, air.Bounce) = ([(-140, 27), (-138, 19), (138, 22), (150, 33)], 0.06f);
        Site = Site.On(Game, Ground.Height);
        Ramparts = new Ramparts(Site);
        PlayMusic();
        BuildPlace();
        if (IsVisited)
        {
            return;
        }

        PitchCamp();
        Ravage();
        GuardGate(-1);
        GuardGate(1);
        MarkTeamModes();
        MarkSiege();
        PostHolders();
        PostBesiegers();
    }

    /// <summary>Deals several lists out so that each is used in step with its weight.</summary>
    private static IEnumerable<Vector4> Dealt(params (IEnumerable<Vector4> Posts, float Weight)[] groups) => groups
        .SelectMany(group => group.Posts.Select((post, index) => (Post: post, Turn: index / group.Weight)))
        .OrderBy(each => each.Turn).Select(each => each.Post);

    private static Drel.drel_spawn_point SpawnPoint(Vector3 at, float yaw) => Point("Muster", at, yaw).Add<Drel.drel_spawn_point>();

    private void Post(int team, Func<EnumGameMod, bool> inMode, IEnumerable<Vector4> archers, IEnumerable<Vector4> swordsmen)
    {
        var posts = new Entity("Posts") { Active = false };
        posts.Add(new le_tower { team = team, archer_points = [.. archers], swordsman_points = [.. swordsmen] });
        foreach (var mode in Level.mod.Where(mode => inMode(mode.game_mod)))
        {
            mode.activate_object = [.. mode.activate_object, posts];
        }
    }

    private void MarkTeamModes()
    {
        Level.catapults = Level.static_spawn = true;
        Level.spawn_area =
        [
            new()
            {
                defence = true,
                area = [Rectangle("Garrison", Muster, Outwards, 9, 6)],
                flag_point = Point("Flag point", Ground.At(0, FlagLine) + Vector3.Up * 0.4f, 90),
            },
            new()
            {
                catapults = true,
                area = [Rectangle("Camp", Ground.At(0, RushLine), 0, 18, 6)],
                flag_point = Point("Flag point", Ground.At(-7, -10) + Vector3.Up * 0.4f, 90),
            },
        ];

        // The bomb's bearers start within the walls, so they sally against the besiegers' stores.
        PlaceBomb(Muster + Vector3.Back * 9, (Ground.At(-28, -32), 200), (Ground.At(28, -32), 160));

        // The farther they have to go, the farther off the guards start.
        MoveCamp(Ground.At(0, -62 - Muster.Z), EnumGameMod.Bomb);
        foreach (var mode in Level.mod.Where(mode => mode.game_mod.IsTeamMode))
        {
            mode.deactivate_object = [.. mode.deactivate_object, .. Ramparts.PosternDoors];
        }
    }

    private void MarkSiege()
    {
        var gatehouse = Ramparts.Gatehouse;
        Fight.castle = true;
        Fight.support_area = Level.spawn_area[Holders].area;
        Level.spawn_points = [new() { points = [SpawnPoint(Muster, Outwards), SpawnPoint(Ground.At(0, MusterLine), 0)] }];
        Level.gate = Gates.Build(gatehouse.PointToWorld(Towers.GateFoot), Outwards, Towers.GateWidth, Towers.GateHeight);
        Level.oil_pot = SiegeSlots.Oil(gatehouse.PointToWorld(Towers.AboveGate), Outwards, Walls.Height);
        Level.ram = SiegeSlots.Ram(Level.gate, Ground.At(0, ShootingLine));
        Level.siege_towers = [.. Ramparts.Breaches.Select(wall => SiegeSlots.Tower(
            Ground.At(wall.Position.X, EngineLine), wall.PointToWorld(new Vector3(0, Walls.Height, Walls.Edge)), 0, groundHeight: 0))];

        // The order in which a town's towers are bought: the inner pair, then the outer one, each from the left as seen from outside.
        var fromLeft = Ramparts.Bastions.OrderBy(bastion => bastion.Position.X).ToArray();
        Level.siege_defence = [.. new[] { fromLeft[1], fromLeft[2], fromLeft[0], fromLeft[3] }.Zip(DefenceLevels, (bastion, level) =>
            SiegeSlots.Defence(bastion.PointToWorld(Walls.BastionFloor), bastion.Euler.Y, level))];
        SpareTeamsFromTowers();
        Level.squad_stop_point = Point("Squad stop", Vector3.Zero).Add(new sc_point_radius { radius = 30 });
        Level.catapult_stop_point = Point("Catapult stop", Vector3.Zero).Add(new sc_point_radius { radius = -StormLine + 8 });
    }

    private void PostHolders()
    {
        var yard = YardPosts().Select(at => new Vector4(at, Outwards)).ToList();
        var embrasures = Ramparts.Posts.Where(post => post.Z < 1).OrderBy(post => MathF.Abs(post.X));
        var behind = embrasures.Select(post => post + new Vector4(0.6f, 0, 1.2f, 0));
        var breaches = new[] { 3.8f, -1.2f, 1.2f, 0, -3.4f, -5, 5.4f, -6.6f, 7 }
            .SelectMany(x => Ramparts.Breaches.Select(wall =>
                new Vector4(wall.PointToWorld(new Vector3(x, Walls.Height, -0.9f)), Outwards)));
        var overGate = new[] { -1.6f, 1.6f }.Select(x => new Vector4(x, Walls.Height, -2.9f, Outwards));

        // Archers for whom the walls have no room take the yard's posts from the rear.
        // The first swordsman is the player, who should see the enemy come: he stands on the wall.
        Post(Holders, mode => mode.IsFieldBattle,
            [.. overGate, .. embrasures, .. behind, .. yard.Select(post => post + new Vector4(0.8f, 0, 0.8f, 0)).Reverse()],
            Dealt((breaches, 2), (yard, 3)));

        // In team modes a full garrison cannot be beaten.
        Post(Holders, mode => mode.IsTeamMode, embrasures.Take(Watchmen), []);
    }

    private void PostBesiegers()
    {
        Post(Besiegers, mode => mode.IsFieldBattle,
            Line(ShootingLine - 1.4f, ranks: 4, step: 1.6f), Line(StormLine, ranks: 7, step: 1.8f));

        IEnumerable<Vector4> Line(float z, int ranks, float step) =>
            from rank in Enumerable.Range(0, ranks)
            from file in Enumerable.Range(-26, 53)
            where !IsInLane(file * step)
            orderby Math.Abs(file) + rank * 7
            select new Vector4(Ground.At(file * step, z - rank * step), 0);
    }

    private bool IsInLane(float x) =>
        MathF.Abs(x) < LaneClearance || Ramparts.Breaches.Exists(wall => MathF.Abs(x - wall.Position.X) < LaneClearance);
}
