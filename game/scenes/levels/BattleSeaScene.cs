/*
 * Lays out a sea battle: the land and water, two fleets that sail at each other, and a row of
 * grappled ships for the team modes. BuildLevel makes the ground first, then fills in Level and
 * Game, and decorates last. Berth and HeadingIn place both the sailing fleets and the grappled
 * row, so the two layouts share one numbering. Height is the single source of the land's shape,
 * used by the ground, the water sheet, the paint, the woods and the scenery.
 */
using Oathfield.Art.Models.Harbour;
using Oathfield.Engine.Rendering;
using static Drel.sc_siege_move.EnumPlatformOpenCondition;

namespace Oathfield.Scenes;

/// <summary>A gulf between cliffs. Armies sail at each other along z and board; teams find their ships already grappled.</summary>
[Scene(nameof(EnumScene.BattleSea), (int)EnumScene.BattleSea)]
public sealed class BattleSeaScene : BattleScene
{
    private const int ShipsPerFleet = 3;
    private const int GrappledShips = 4;
    private const float Voyage = 62;
    private const float SeaBed = -9;

    /// <summary>
    /// Static fields are set in the order they are written. This must stay above Islands, which
    /// copies it, and Islands above Soil and Water, which are handed Height: Height loops over
    /// Islands and would fail on null if it were called before they are set.
    /// </summary>
    private static readonly Vector2 BeaconRock = new(-128, 74);

    /// <summary>Where each lies, how wide and how high it is.</summary>
    private static readonly (Vector2 Place, float Radius, float Height)[] Islands =
    [
        (BeaconRock, 34, 13), (new(-176, 40), 48, 24), (new(-98, 104), 11, 9), (new(205, 70), 70, 30), (new(138, 118), 15, 14),
        (new(-112, -128), 18, 16), (new(40, 330), 60, 20),
    ];

    private static readonly LevelGround Soil = new("sea", new Rect(-60, -100, 140, 200), Height, Paint, Woods) { Horizon = Relief.Coast };
    private static readonly Model Water = Seaside.Sheet(Height);

    protected override (Vector3 Position, Vector3 Target) Overlook => (new Vector3(38, 15, -42), new Vector3(-4, 5, 0));

    protected override IEnumerable<Action> PrepareLevel() => Soil.Preparations();

    protected override void BuildLevel()
    {
        var air = Soil.Build(Game).Get<LevelAir>()!;
        (air.Hours, air.Bounce) = ([(125, 38), (-128, 31), (70, 24), (62, 16)], 0.06f);
        Seaside.Build(Game, Water, swell: 0.5f);
        CoreObjects.Music(EnumMusicType.Battle);
        Level.water_fight = Level.near_fight = Level.start_spawn_points = true;
        Level.spawn_points = [Ring(Vector3.Zero, Voyage, 2)];
        Game.ships = new(Cogs.Path);
        Level.team = [Fleet(0), Fleet(1)];
        GrappleShipsForTeams();
        Decorate();
    }

    /// <summary>Ships lie abreast in numbered berths: the even ones heading for +z, the odd ones against them.</summary>
    private static Vector3 Berth(int number) => new((number - 0.5f) * Cogs.Abreast, 0, 0);

    /// <summary>
    /// Also right for berth -1: in C# -1 % 2 is -1, not 0, so it heads 180 like the other odd
    /// berths.
    /// </summary>
    private static float HeadingIn(int berth) => berth % 2 == 0 ? 0 : 180;

    /// <summary>
    /// The fleets interleave: fleet 0 takes berths 0, 2 and 4, fleet 1 takes 1, 3 and 5. A fleet's
    /// number has the same parity as its berths, so HeadingIn(fleet) serves for all its ships.
    /// </summary>
    private static ClassGameSettingTeam Fleet(int fleet) => new()
    {
        ships = [.. Enumerable.Range(0, ShipsPerFleet)
            .Select(ship => Cogs.Slot(Berth(2 * ship + fleet), HeadingIn(fleet), Voyage, target_connected, target_connected))],
    };

    /// <summary>Each team starts on an outer ship, and they meet on the two between.</summary>
    private void GrappleShipsForTeams()
    {
        // Berths -1 to 2 lie at -1.5, -0.5, 0.5 and 1.5 times Cogs.Abreast, evenly about x = 0.
        const int first = -1, last = first + GrappledShips - 1;
        var raft = new Entity("Grappled ships") { Active = false };
        for (int berth = first; berth <= last; berth++)
        {
            // Both outer ships turn their port side to the middle.
            int[] open = berth is first or last ? [Cogs.Port] : [Cogs.Port, Cogs.Starboard];
            // Berths -1 and 0 belong to end 0, berths 1 and 2 to end 1. The difference from
            // DefendingTeam swaps the ends' sides when the other team defends: end 1 gives 1
            // against 0, but 0 against 1. Declared inside the loop, so each ship's function keeps
            // its own end.
            int end = berth <= 0 ? 0 : 1;
            Cogs.Moored(Berth(berth), HeadingIn(berth), () => Math.Abs(end - Game.DefendingTeam), underSail: true, open).SetParent(raft);
        }

        // The position in Level.mod is read as the EnumGameMod value, so the list must keep the
        // enum's order. The raft starts inactive and is added to what these modes activate.
        foreach (var mode in Level.mod.Where((_, number) => ((EnumGameMod)number).IsTeamMode))
        {
            mode.activate_object = [.. mode.activate_object, raft];
        }

        Level.static_spawn = true;
        // The first deck lies at negative x and faces 90, the last at positive x and faces -90, so
        // the teams look towards each other.
        Level.spawn_area = [Deck(first, 90), Deck(last, -90)];

        // So far from the rail that the raised gangways do not come between a man and his camera.
        static ClassSpawnArea Deck(int berth, float yaw) =>
            new() { area = [Rectangle("Deck", Berth(berth).WithY(Cog.Deck), yaw, Cog.StairFoot - 0.6f, Cog.HalfBeam - 2.2f)] };
    }

    private void Decorate()
    {
        var site = Site.On(Game, Height);
        Seaside.Beacon(site, Soil.At(BeaconRock.X, BeaconRock.Y));
        site.Put(Art.Models.Kit.Houses.Cottage(1), BeaconRock.X - 9, BeaconRock.Y - 5, 110);
        Seaside.Crags(Height, reach: 260, largest: 5.5f, where: (_, _) => true);
        Seaside.Gulls(new Vector3(0, 14, 0), 12);
        Seaside.Float(Waterfront.Smack, -84, 58, 40, 0x3E6E8C);
        Seaside.Float(Waterfront.Smack, 124, -66, -20, 0x9E4A38);

        // The stragglers of both fleets, far off.
        foreach (var (x, z, side) in (ReadOnlySpan<(float, float, int)>)[(-62, -150, 0), (96, -135, 0), (-48, 190, 1), (92, 160, 1)])
        {
            var hull = Seaside.Float(Cog.Hull, x, z, side * 180 - x / 5, Colour.White, tossing: 0.5f);
            hull.Get<MeshRenderer>()!.Material = null;
            hull.AddChild("Sail").Show(Cog.Sail);
            hull.Add(new Wake { HalfSize = Cog.Waterline });
            hull.Add(new SideColours(() => Math.Abs(side - Fight.tactic_team)));
        }
    }

    private static float Height(float x, float z)
    {
        float rough = Noise.Layered(x / 30, z / 30, 4, 3) - 0.5f;
        // Positive on land, negative at sea. Within 150 of the middle line the shore is pushed
        // back by the full 400, and beyond 470 not at all, which opens the gulf between the
        // cliffs.
        float inland = LandForms.ShoreDistance - 400 * Maths.Ease(470, 150, MathF.Abs(x)) - z
            + 110 * (Noise.Layered(x / 120, z / 120, 3, 9) - 0.5f);
        float cliffs = 34 * Noise.Smooth(x / 90, z / 90, 4);
        float height = float.Lerp(SeaBed, 4 + cliffs, Maths.Ease(-22, 14, inland + rough * 26))
            + Maths.Ease(10, 130, inland) * 60 * Noise.Layered(x / 130, z / 130, 4, 8);
        // An island can only raise the ground, because the higher of the two is kept. The crown
        // sags outwards: halfway out on the beacon's rock, with no roughness, it is 13 * (1 - 0.3
        // * 0.25), about 12. Past the rim it sinks to the sea bed.
        foreach (var (place, radius, top) in Islands)
        {
            float away = Vector2.Distance(new Vector2(x, z), place) / radius;
            float crown = top * (1 - 0.3f * away * away);
            height = MathF.Max(height, float.Lerp(SeaBed, crown, Maths.Ease(1.15f, 0.6f, away + rough * 0.6f)));
        }

        return Seaside.JoinHorizon(x, z, height);
    }

    private static float Woods(float x, float z) => Maths.Ease(0.42f, 0.52f, Noise.Layered(x / 70, z / 70, 3, 21))
        * Maths.Ease(14, 20, Height(x, z)) * Maths.Ease(20, 30, Vector2.Distance(new Vector2(x, z), BeaconRock));

    private static void Paint(float x, float z, Span<float> shares) => Seaside.Paint(x, z, shares, Height, woods: 0);
}
