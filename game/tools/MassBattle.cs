using Oathfield.Scenes;

namespace Oathfield.Tools;

/// <summary>A custom battle of two equal armies of foot, archers and riders, with no player in it: for benches and tests.</summary>
public static class MassBattle
{
    /// <summary>The second rank of every line that a clan has.</summary>
    private const string Rank = "_experienced";

    /// <summary>Loads the open field, or another place, and ticks until all stand on it.</summary>
    /// <param name="inView">Whether the camera looks at the fight or away from it; unseen soldiers fight by simpler rules.</param>
    public static sc_game Begin(Stage stage, int soldiers, bool inView, EnumScene place = EnumScene.BattleField)
    {
        stage.Enter();
        Prefs.SetInt(PrefKey.GameMode, (int)EnumGameMod.CustomBattle);
        Prefs.SetInt(PrefKey.FightDistance, 0);
        Prefs.SetInt(PrefKey.Landscape, 1);
        if (place != EnumScene.BattleField)
        {
            Prefs.SetInt(PrefKey.DefendingTeam, 1);
        }

        stage.Load($"{place}");

        // The battle opens on the window in which armies are chosen; this does what its start button does.
        stage.Tick(2);
        if (!sc_game.instance.Alive() || !sc_game.instance.script_windows.Alive())
        {
            throw new ArgumentException($"No armies meet in {place}.");
        }

        sc_game.instance.script_windows.Back();
        var fight = sc_fight.instance;
        fight.fight_scale = fight.fight_scale_max = soldiers;
        fight.SetFightUnits([Army(EnumClanName.France, soldiers / 2)], [Army(EnumClanName.England, soldiers / 2)], 0, 0);
        var game = sc_game.instance;
        if (!stage.TickUntil(() => fight.fight_ready && fight.FU.Count == 0, seconds: 60))
        {
            throw new InvalidOperationException("The armies never took the field.");
        }

        Watch(inView);
        return game;
    }

    /// <summary>Begins a custom battle of so many soldiers in all, on the running stage.</summary>
    [Command("mass-battle", "[SOLDIERS]: starts a battle of so many (200), to be watched with --steps")]
    private static void Start(string[] arguments) =>
        Begin(Stage.Current, arguments is [var count] ? Commands.Number(count, least: 2) : 200, inView: true);

    private static ClassGlobalMapUnit Army(EnumClanName clan, int size)
    {
        var kinds = Array.FindAll(
            sc_info.instance.clan[(int)clan].units, unit => !unit.character && unit.soldier_type.ToString().EndsWith(Rank));
        var army = new ClassGlobalMapUnit { clan = (int)clan };
        foreach (var (index, kind) in kinds.Index())
        {
            var entry = new ClassGlobalTypeUnit { clan = kind.clan, type = kind.type };
            entry.SetCount((size + index) / kinds.Length);
            army.unit.Add(entry);
        }

        return army;
    }

    /// <summary>Puts a camera of its own in the place of the player's, beside the middle of the field.</summary>
    private static void Watch(bool inView)
    {
        var players = Camera.Main;
        if (players.Alive())
        {
            players.Enabled = false;
        }

        Physics.Raycast(Vector3.Up * 200, Vector3.Down, out var middle, 400, Layers.Static);
        var aside = sc_fight.instance.spawn_point_0!.Entity.Right;
        var eye = new Entity("Onlooker") { Tag = Camera.MainTag, Position = middle.Point + aside * 30 + Vector3.Up * (inView ? 14 : 300) };
        eye.LookAt(inView ? middle.Point : eye.Position + Vector3.Up + aside);
        eye.Add<Camera>();
    }
}
