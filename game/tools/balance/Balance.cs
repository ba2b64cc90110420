using System.Globalization;
using Oathfield.Content;

namespace Oathfield.Tools;

/// <summary>Measures the clans and their troops against rivals of the same worth, and finds the drills that make them even.</summary>
public static class Balance
{
    private const int FewestWins = 30;
    private const int MostWins = 70;
    private const int MostWinsOfOneKind = 75;

    /// <summary>Tuning never fights the battles that measure it, whose seeds begin at 0.</summary>
    private const int FirstTuningSeed = 1_000_000;

    [Command("balance", "[BATTLES [clans | kinds | line-ups | NAME ...]]: wins in 100 against the reference army; fails outside the bounds")]
    private static void Measure(string[] words)
    {
        int battles = words.Length > 0 ? Number(words[0]) : 100;
        foreach (var trial in Trials(words.Length > 1 ? words[1..] : ["clans", "kinds"]))
            Report(trial, Trial.FightAll([trial], battles, firstSeed: 0)[0]);
    }

    [Command("tune-balance", "ROUNDS BATTLES clans | kinds | line-ups | NAME ...: evens those trials out in base/drills.json")]
    private static void Tune(string[] words)
    {
        var (rounds, battles) = (Number(words[0]), Number(words[1]));
        var trials = Trials(words[2..]);
        var master = new Drillmaster(new BaseData().Drills);
        for (int round = 0; round < rounds; round++)
        {
            var outcomes = Trial.FightAll(trials, battles, FirstTuningSeed + Random.Shared.Next(int.MaxValue / 2));
            foreach (var (trial, results) in trials.Zip(outcomes))
                master.Learn(trial, results, earlierBattles: round * battles);

            ContentCommands.Remake(master.Drills());
            double off = outcomes.Average(results => Math.Abs(results.Average(outcome => outcome.Margin)));
            Log.Info($"Round {round + 1}: the armies were {off:0.0} men from even.");
        }
    }

    private static int Number(string word) => int.Parse(word, CultureInfo.InvariantCulture);

    private static List<Trial> Trials(string[] names) => [.. names.SelectMany(new Levy(Catalogue.Read(), new BaseData()).Named)];

    private static void Report(Trial trial, Outcome[] outcomes)
    {
        int wins = 100 * outcomes.Count(outcome => outcome.Won) / outcomes.Length;
        string line = $"{trial.Name,-34} worth {trial.Army.Worth,3} to {trial.Rival.Worth,3}: wins {wins,3}, "
            + $"left standing {outcomes.Average(outcome => outcome.Margin),5:+0.0;-0.0}, "
            + $"{outcomes.Average(outcome => outcome.Seconds),3:0} s, {outcomes.Count(outcome => !outcome.Decided)} undecided";
        if (trial.Kind == TrialKind.Troops ? wins <= MostWinsOfOneKind : wins is >= FewestWins and <= MostWins)
            Log.Info(line);
        else
            Log.Error(line);
    }
}
