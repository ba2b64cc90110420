using Oathfield.Scenes;

namespace Oathfield.Tools;

/// <summary>A custom battle of two equal armies of foot, archers and riders, with no player in it: for benches and tests.</summary>
public static class MassBattle
{
    private static readonly EnumClanName[] Clans = [EnumClanName.France, EnumClanName.England];

    /// <summary>Of every ten men.</summary>
    private static readonly (EnumSoldierTypes Kind, int Count)[] Mix =
    [
        (EnumSoldierTypes.swordsman_experienced, 3),
        (EnumSoldierTypes.spearman_experienced, 2),
        (EnumSoldierTypes.fencer_experienced, 1),
        (EnumSoldierTypes.archer_experienced, 2),
        (EnumSoldierTypes.mounted_swordsman_experienced, 1),
        (EnumSoldierTypes.mounted_spearman_experienced, 1),
    ];

    /// <summary>Loads the open field and ticks until all stand on it.</summary>
    /// <param name="inView">Whether the camera looks at the fight or away from it; unseen soldiers fight by simpler rules.</param>
    public static sc_game Begin(Stage stage, int soldiers, bool inView)
    {
        stage.Enter();
        Prefs.SetInt("game_mod", (int)EnumGameMod.CustomBattle);
        Prefs.SetInt("fight_dis", 0);
        Prefs.SetInt("landscape", 1);
        stage.Load(nameof(EnumScene.BattleField));
        sc_fight fight = sc_fight.instance;
        fight.fight_scale = fight.fight_scale_max = soldiers;
        fight.SetFightUnits([Army(Clans[0], soldiers / 2)], [Army(Clans[1], soldiers / 2)], 0, 0);
        sc_game game = sc_game.instance;
        if (!stage.TickUntil(() => fight.fight_ready && fight.FU.Count == 0, seconds: 60))
        {
            throw new InvalidOperationException("The armies never took the field.");
        }

        Watch(inView);
        return game;
    }

    /// <summary>Begins a custom battle of so many soldiers in all, on the running stage.</summary>
    [Command("mass-battle", "starts a battle of N soldiers (200), to be watched with --steps")]
    private static void Start(string[] arguments) => Begin(Stage.Current, arguments is [var count] ? int.Parse(count) : 200, inView: true);

    private static ClassGlobalMapUnit Army(EnumClanName clan, int size) => new()
    {
        clan = (int)clan,
        unit = [.. Mix.Select(part => Entry((int)clan, part.Kind, size * part.Count / 10))],
    };

    private static ClassGlobalTypeUnit Entry(int clan, EnumSoldierTypes kind, int count)
    {
        int type = Array.FindIndex(sc_info.instance.clan[clan].units, unit => !unit.character && unit.soldier_type == kind);
        return type >= 0
            ? new ClassGlobalTypeUnit { clan = clan, type = type, count = count, count_alive = count }
            : throw new InvalidOperationException($"Clan {clan} has no {kind}.");
    }

    /// <summary>Puts a camera of its own in the place of the player's, beside the middle of the field.</summary>
    private static void Watch(bool inView)
    {
        Camera? players = Camera.Main;
        if (players.Alive())
        {
            players.Enabled = false;
        }

        Physics.Raycast(Vector3.Up * 200, Vector3.Down, out RayHit middle, 400, Layers.Static);
        Vector3 aside = sc_fight.instance.spawn_point_0!.Entity.Right;
        var eye = new Entity("Onlooker") { Tag = Camera.MainTag, Position = middle.Point + aside * 30 + Vector3.Up * (inView ? 14 : 300) };
        eye.LookAt(inView ? middle.Point : eye.Position + Vector3.Up + aside);
        eye.Add<Camera>();
    }
}
