using Oathfield.Art.Models.Kit;

namespace Oathfield.Tools;

/// <summary>Sieges between bots, to see whether a level is fair and whether every battle in it comes to an end.</summary>
public static class SiegeTrial
{
    private const float LongestSeconds = 900;
    private const int SideBySide = 3;
    private const int UnitTypes = 10;
    private const int MenPerCatapult = 30;

    /// <summary>A man who is on his way and gets no farther than a step in so many seconds is stuck.</summary>
    private const int PatienceSeconds = 15;

    /// <summary>The battle size and the catapults that the menu offers at first.</summary>
    private static readonly (int Scale, int Catapults) Offered = (100, 10);

    private static readonly EnumClanName[] Clans = [EnumClanName.France, EnumClanName.England];

    /// <summary>How a siege went. The times are seconds from its start; one that never came is null.</summary>
    /// <param name="Heap">The most attackers that stood before the closed gate at once.</param>
    /// <param name="Scaled">How many attackers set foot on the walls.</param>
    /// <param name="Stuck">How often a man was found stuck on his way.</param>
    public sealed record Outcome(
        bool Ended, bool Taken, int Seconds, int? GateFell, int? TowerLanded, int Attackers, int Holders, int Heap, int Scaled, int Stuck);

    /// <summary>Musters two armies of all kinds of soldier in the running custom battle. Side 0 attacks.</summary>
    /// <param name="round">The two clans change places from round to round.</param>
    /// <param name="inWaves">As the menu has it at first: a part of the armies on the field, and many catapults.</param>
    public static void Muster(int attackers, int holders, int round = 0, bool inWaves = false)
    {
        var fight = sc_fight.instance;
        (int scale, int catapults) = inWaves ? Offered : (attackers + holders, Math.Max(1, attackers / MenPerCatapult));
        catapults = sc_game.instance.catapults_active ? catapults : 0;
        fight.fight_scale = Math.Min(scale, fight.fight_scale_max);
        fight.SetFightUnits([Army(Clans[round % 2], attackers)], [Army(Clans[(round + 1) % 2], holders)], catapults, 0);
    }

    /// <summary>Watches the running siege until it ends.</summary>
    public static Outcome Watch(Stage stage, float seconds = LongestSeconds)
    {
        (var game, var fight, float start) = (sc_game.instance, sc_fight.instance, Time.Now);
        var level = game.game_setting;
        var attackers = game.team[fight.AttackingSide].man;
        var gateFoot = level.gate.Alive() ? level.gate.Entity.Position : Vector3.Zero;
        (int? gateFell, int? towerLanded, int heap, int stuck) = (null, null, 0, 0);
        (HashSet<sc_man> scaled, Dictionary<sc_man, (Vector3 Place, int Since)> walkers) = ([], []);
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
            scaled.UnionWith(attackers.Where(
                man => man.Alive() && man.Entity.Position - gateFoot is { Y: > Walls.Height - 0.5f, Z: > -Walls.Edge }));
            stuck += game.man.Count(IsStuck);
        }

        int holders = game.team[fight.tactic_team].man.Count;
        return new Outcome(fight.restart, fight.restart && holders == 0, Elapsed(), gateFell, towerLanded, attackers.Count, holders, heap,
            scaled.Count, stuck);

        int Elapsed() => (int)(Time.Now - start);

        bool IsStuck(sc_man man)
        {
            if (!fight.can_attack || !IsOnHisWay(man))
            {
                walkers.Remove(man);
                return false;
            }

            if (!walkers.TryGetValue(man, out var seen) || Vector3.Distance(seen.Place, man.Entity.Position) > 1)
            {
                walkers[man] = seen = (man.Entity.Position, Elapsed());
            }

            if (Elapsed() - seen.Since < PatienceSeconds)
            {
                return false;
            }

            Describe(man);
            return walkers.Remove(man);
        }
    }

    [Command("sieges",
        "SCENE [COUNT [ATTACKERS [HOLDERS [bare] [waves]]]]: bots besiege a level; bare: no engines; waves: the menu's size")]
    private static void Run(string[] words)
    {
        int Number(int index, int otherwise) => words.Length > index ? Commands.Number(words[index]) : otherwise;
        var scene = Enum.Parse<EnumScene>(words[0], ignoreCase: true);
        if (scene is < EnumScene.BattleField or > EnumScene.Village)
        {
            throw new ArgumentException($"No armies meet in {scene}.");
        }

        var (outcomes, attackers, holders) = (new Outcome[Number(1, 20)], Number(2, 55), Number(3, 45));
        var journal = Stage.Current.Journal;
        Parallel.For(0, outcomes.Length, new ParallelOptions { MaxDegreeOfParallelism = SideBySide }, round =>
        {
            // A thread of its own, as the command's thread has a stage already.
            var thread = new Thread(() => outcomes[round] = Play($"{scene}", round, attackers, holders, words, journal));
            thread.Start();
            thread.Join();
            Console.WriteLine($"{round + 1}: {outcomes[round]}");
        });

        int hung = outcomes.Count(outcome => !outcome.Ended);
        int taken = outcomes.Count(outcome => outcome.Taken);
        Console.WriteLine($"{words[0]}: taken {taken} times in {outcomes.Length}, {hung} without an end");
        if (hung > 0)
        {
            Log.Error("A siege did not end.");
        }
    }

    [Command("besiege", "ATTACKERS HOLDERS: starts a siege between bots in a script's custom battle")]
    private static void Besiege(string[] words)
    {
        sc_game.instance.script_windows!.Back();
        Muster(Commands.Number(words[0]), Commands.Number(words[1]));
    }

    private static Outcome Play(string scene, int round, int attackers, int holders, string[] words, Journal journal)
    {
        using var stage = new Stage(seed: round + 1);
        Prefs.SetInt(PrefKey.GameMode, (int)EnumGameMod.CustomBattle);
        Prefs.SetInt(PrefKey.DefendingTeam, 1);
        Prefs.SetInt(PrefKey.FireStones, words.Contains("waves") ? 1 : 0);
        Array.ForEach([PrefKey.Catapults, PrefKey.Rams, PrefKey.Towers], key => Prefs.SetInt(key, words.Contains("bare") ? 0 : 1));
        stage.Load(scene);
        sc_game.instance.script_windows = null;
        stage.Tick(2);
        Muster(attackers, holders, round, words.Contains("waves"));
        var outcome = Watch(stage);
        foreach (string error in stage.Journal.Errors.Distinct())
        {
            journal.Write(LogLevel.Error, error);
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
                + $"{bot.target_position:F1}, fighting {bot.enemy.Alive()}, "
                + $"crew {man.script_siege.Alive()}, called {bot.script_siege.Alive()}");
        }
    }

    private static bool IsOnHisWay(sc_man man) => man.Alive() && !man.death && !man.script_siege.Alive()
        && man.script_bot is var bot && bot.Alive() && bot.target && bot.wait_timer <= 0 && (!bot.enemy.Alive() || bot.enemy.death)
        && Vector3.Distance(man.Entity.Position, bot.target_position) > bot.stop_distance + 3;

    /// <summary>Men at the ram are at work, and no heap.</summary>
    private static bool IsBefore(sc_gate gate, sc_man man) => man.Alive() && !man.script_siege.Alive()
        && gate.Entity.PointToLocal(man.Entity.Position) is { X: > -5 and < 5, Y: < 2, Z: > 0 and < 8 };

    private static ClassGlobalMapUnit Army(EnumClanName clan, int size) => new()
    {
        active = true,
        clan = (int)clan,
        unit = [.. Enumerable.Range(0, UnitTypes).Select(index => (Type: index + 1, Count: (size + index) / UnitTypes))
            .Select(entry =>
                new ClassGlobalTypeUnit { clan = (int)clan, type = entry.Type, count = entry.Count, count_alive = entry.Count })],
    };
}
