namespace Oathfield.Scenes;

/// <summary>A town's arena, with the rounds that each kind of town holds in it.</summary>
[Scene(nameof(EnumScene.ArenaEur), (int)EnumScene.ArenaEur)]
[Scene("arena")]
public sealed class ArenaScene : BattleScene
{
    private const int Prize = 5000;
    private const int VisitorPurse = 8000;
    private const int PlaceGroups = 6;
    private const int PlacesInGroup = 3;
    private const float FlightReach = 26;

    /// <summary>It leaves room for the camera between a fighter and the banner of the lord's box.</summary>
    private const float PlaceRadius = 11;

    protected override (Vector3 Position, Vector3 Target) Overlook => (new Vector3(-4.5f, 4.4f, -15), new Vector3(0, 2, 6));

    protected override void BuildLevel()
    {
        ArenaGrounds.Build();
        Game.game_mod = EnumGameMod.Arena;
        Fight.Enabled = false;
        Level.near_fight = true;
        Game.script_arena = new Entity("Arena").Add(new sc_arena
        {
            script_game = Game,
            script_info = Game.script_info,
            language = Game.language,
            profit = Prize,
            visitor_purse = VisitorPurse,
            type_index = 1,
            type = Types(),
            spawn_pints = [.. Enumerable.Range(0, PlaceGroups).Select(Places)],
        });
        ArenaPanel.Build(Game.script_arena);
    }

    protected override void BuildView()
    {
        base.BuildView();
        var camera = Game.script_camera!;
        Game.script_arena!._camera = camera.Entity;

        // The town behind the stands is made to be seen from within them.
        camera.fc_limit_x = camera.fc_limit_z = new Vector2(-FlightReach, FlightReach);
        camera.fc_limit_y = new Vector2(0, FlightReach);
        Game.script_arena.input_canvas_ob = Game.script_input.Alive() ? Game.script_input.Entity : null;
    }

    /// <summary>The arena's clan has three ranks of four fighters: sword and shield, two-hander, spear, bow.</summary>
    private static ClassArenaType[] Types() =>
    [
        new() { round = [new() { max_unit = 12 }] },
        Tournament([4, 5], [0, 1, 4, 5], Round(8, kills: 2), Round(6, kills: 1), Round(4), Round(2)),
        Tournament([4, 6], [0, 2, 4, 6], Round(10, kills: 2), Round(6, kills: 2), Round(4), Round(2)),
        Tournament([4, 5, 7], [1, 3, 4, 5, 7], Round(12, kills: 3), Round(8, kills: 2), Round(5), Round(2)),
        Tournament([8, 9, 10], [4, 5, 6, 8, 9, 10], Round(12, kills: 3), Round(8, kills: 2), Round(4), Round(3)),
    ];

    private static ClassArenaType Tournament(int[] own, int[] opponents, params ClassArenaRound[] rounds) =>
        new() { player = true, man_0 = own, man_1 = opponents, round = rounds };

    /// <summary>Without a number of kills, the player must be left standing.</summary>
    private static ClassArenaRound Round(int fighters, int kills = 0) =>
        new() { max_unit = fighters, win_kill = kills, winner = kills == 0 };

    private static ClassTransform Places(int group) => new()
    {
        _transform = [.. Enumerable.Range(0, PlacesInGroup).Select(place => 360f * group / PlaceGroups + 8 * (place - 1)).Select(yaw =>
            Point("Place", Quaternion.FromEuler(0, yaw, 0) * Vector3.Forward * -PlaceRadius, yaw))],
    };
}
