namespace Oathfield.Tools;

/// <summary>Sieges between bots, to see whether a level is fair and whether every battle in it comes to an end.</summary>
public static class SiegeTrial
{
    private const float LongestSeconds = 900;
    private const int SideBySide = 3;
    private const int UnitTypes = 10;
    private const int MenPerCatapult = 30;

    private static readonly EnumClanName[] Clans = [EnumClanName.France, EnumClanName.England];

    /// <summary>How a siege went. The times are seconds from its start; one that never came is null.</summary>
    public sealed record Outcome(bool Ended, bool Taken, int Seconds, int? GateFell, int? TowerLanded, int Attackers, int Holders, int Heap);

    /// <summary>Musters two armies of all kinds of soldier in the running custom battle. Side 0 attacks.</summary>
    /// <param name="round">The two clans change places from round to round.</param>
    public static void Muster(int attackers, int holders, int round = 0)
    {
        sc_fight fight = sc_fight.instance;
        int catapults = sc_game.instance.catapults_active ? Math.Max(1, attackers / MenPerCatapult) : 0;
        fight.fight_scale = Math.Min(attackers + holders, fight.fight_scale_max);
        fight.SetFightUnits([Army(Clans[round % 2], attackers)], [Army(Clans[(round + 1) % 2], holders)], catapults, 0);
    }

    /// <summary>Watches the running siege until it ends.</summary>
    public static Outcome Watch(Stage stage, float seconds = LongestSeconds)
    {
        (sc_game game, sc_fight fight, float start) = (sc_game.instance, sc_fight.instance, Time.Now);
        ClassGameSetting level = game.game_setting;
        List<sc_man> attackers = game.team[fight.AttackingSide].man;
        (int? gateFell, int? towerLanded, int heap) = (null, null, 0);
        while (!fight.restart && Time.Now - start < seconds)
        {
            stage.Tick(Time.TicksPerSecond);
            if (level.gate.Alive() && level.gate.Stands)
            {
                heap = Math.Max(heap, attackers.Count(man => IsBefore(level.gate, man)));
            }
            else
            {
                gateFell ??= Elapsed();
            }

            towerLanded ??= level.siege_towers.Any(slot => slot.tower.Alive() && slot.tower.open_platform) ? Elapsed() : null;
        }

        int holders = game.team[fight.tactic_team].man.Count;
        return new Outcome(fight.restart, fight.restart && holders == 0, Elapsed(), gateFell, towerLanded, attackers.Count, holders, heap);

        int Elapsed() => (int)(Time.Now - start);
    }

    [Command("sieges", "SCENE [COUNT [ATTACKERS [HOLDERS [bare]]]]: bots besiege a level without a window; bare leaves the engines at home")]
    private static void Run(string[] words)
    {
        int Number(int index, int otherwise) => words.Length > index ? int.Parse(words[index]) : otherwise;
        var outcomes = new Outcome[Number(1, 20)];
        Parallel.For(0, outcomes.Length, new ParallelOptions { MaxDegreeOfParallelism = SideBySide }, round =>
        {
            // A thread of its own, as the command's thread has a stage already.
            var thread = new Thread(() => outcomes[round] = Play(words[0], round, Number(2, 55), Number(3, 45), !words.Contains("bare")));
            thread.Start();
            thread.Join();
            Console.WriteLine($"{round + 1}: {outcomes[round]}");
        });

        int hung = outcomes.Count(outcome => !outcome.Ended);
        Console.WriteLine($"{words[0]}: taken {outcomes.Count(outcome => outcome.Taken)} times in {outcomes.Length}, {hung} without an end");
        if (hung > 0)
        {
            Log.Error("A siege did not end.");
        }
    }

    [Command("besiege", "ATTACKERS HOLDERS: starts a siege between bots in a script's custom battle")]
    private static void Besiege(string[] words)
    {
        sc_game.instance.script_windows!.Back();
        Muster(int.Parse(words[0]), int.Parse(words[1]));
    }

    private static Outcome Play(string scene, int round, int attackers, int holders, bool engines)
    {
        using var stage = new Stage(seed: round + 1);
        Prefs.SetInt("game_mod", (int)EnumGameMod.CustomBattle);
        Prefs.SetInt("tactic_team", 1);
        Array.ForEach(["catapults_active", "rams_active", "towers_active"], key => Prefs.SetInt(key, engines ? 1 : 0));
        stage.Load(scene);
        sc_game.instance.script_windows = null;
        stage.Tick(2);
        Muster(attackers, holders, round);
        Outcome outcome = Watch(stage);
        foreach (string error in stage.Journal.Errors.Distinct())
        {
            Console.Error.WriteLine(error);
        }

        if (!outcome.Ended)
        {
            sc_game.instance.team.ForEach(side => side.man.Take(4).ToList().ForEach(Describe));
        }

        return outcome;
    }

    private static void Describe(sc_man man)
    {
        if (man.Alive() && !man.death && man.script_bot is var bot && bot.Alive())
        {
            Console.WriteLine(
                $"  side {man.team} {man.current_weapon.kick_type.type} at {man.Entity.Position:F1}: {bot.doing}, goal {bot.target} "
                + $"{bot.target_position:F1}, fighting {bot.enemy.Alive()}, crew {man.script_siege.Alive()}, called {bot.script_siege.Alive()}");
        }
    }

    /// <summary>Men at the ram are at work, and no heap.</summary>
    private static bool IsBefore(sc_gate gate, sc_man man) => man.Alive() && !man.script_siege.Alive()
        && gate.Entity.PointToLocal(man.Entity.Position) is { X: > -5 and < 5, Y: < 2, Z: > 0 and < 8 };

    private static ClassGlobalMapUnit Army(EnumClanName clan, int size) => new()
    {
        active = true,
        clan = (int)clan,
        unit = [.. Enumerable.Range(0, UnitTypes).Select(index => (Type: index + 1, Count: (size + index) / UnitTypes))
            .Select(entry => new ClassGlobalTypeUnit { clan = (int)clan, type = entry.Type, count = entry.Count, count_alive = entry.Count })],
    };
}
