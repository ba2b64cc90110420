/*
 * Offers two commands that pit armies against rivals through Trial.FightAll. Measuring fights each
 * named trial in Hold and logs a line in Report, as an error when the wins are out of bounds.
 * Tuning repeats a cycle: fight all trials, note the results with one Drillmaster, then remake the
 * drills from its revision, so that the next round is fought with them.
 */
using System.Globalization;
using Oathfield.Content;

namespace Oathfield.Tools;

/// <summary>Measures the clans and their troops against rivals of the same worth, and finds the drills that make them even.</summary>
public static class Balance
{
    private const int FewestWins = 30;
    private const int MostWins = 70;
    private const int MostWinsOfOneKind = 75;

    /// <summary>Tuning never fights the battles that measure it.</summary>
    private const int FirstTuningSeed = 1_000_000;

    [Command("balance", "[BATTLES [SEED [clans | kinds | line-ups | NAME ...]]]: wins against the reference army, within bounds or not")]
    private static void Measure(string[] words)
    {
        int battles = words.Length > 0 ? Number(words[0]) : 100;
        int firstSeed = words.Length > 1 ? Commands.Number(words[1], least: 0) : 0;
        foreach (var trial in Trials(words.Length > 2 ? words[2..] : ["clans", "kinds"]))
        {
            Report(trial, Hold(trial, battles, firstSeed), battles);
        }
    }

    [Command("tune-balance", "ROUNDS BATTLES clans | kinds | line-ups | NAME ...: evens those trials out in base/drills.json")]
    private static void Tune(string[] words)
    {
        var (rounds, battles) = (Number(words[0]), Number(words[1]));
        var trials = Trials(words[2..]);
        var master = new Drillmaster(new BaseData().Drills);
        for (int round = 1; round <= rounds; round++)
        {
            // The random part stays below about 1.07 billion, which leaves room under the int
            // limit for the seeds counted up from it.
            var outcomes = Trial.FightAll(trials, battles, FirstTuningSeed + Random.Shared.Next(int.MaxValue / 2));
            foreach (var (trial, results) in trials.Zip(outcomes))
            {
                // Must come before Revise, because a lesson is reckoned from the edges with which
                // its battles were fought.
                master.Note(trial, results);
            }

            ContentCommands.Remake(master.Revise());
            // The sign is dropped only after averaging within a trial, so trials with mean margins
            // of +3 and -1 give 2.0. The figure describes the drills before this round's revision.
            double off = outcomes.Average(results => Math.Abs(results.Average(outcome => outcome.Margin)));
            Log.Info($"Round {round}: the armies were {off:0.0} men from even.");
        }
    }

    private static int Number(string word) => Commands.Number(word);

    /// <summary>
    /// The list is built at once, so an unknown name throws before any battle is fought.
    /// </summary>
    private static List<Trial> Trials(string[] names) => [.. names.SelectMany(new Levy(Catalogue.Read(), new BaseData()).Named)];

    /// <summary>A single kind has only an upper bound, so its trial ends once it could win all the rest and still keep to it.</summary>
    private static List<Outcome> Hold(Trial trial, int battles, int firstSeed)
    {
        int step = trial.Kind == TrialKind.Troops ? Trial.Turns : battles;
        List<Outcome> outcomes = [];
        // Battles not yet fought count as wins here. Of 100 battles, the 25th loss leaves at most
        // 75 wins, and the loop ends after that batch of four. Other trials fight all their
        // battles in one batch.
        while (outcomes.Count < battles && 100 * (battles - outcomes.Count(outcome => !outcome.Won)) > MostWinsOfOneKind * battles)
        {
            outcomes.AddRange(Trial.FightAll([trial], Math.Min(step, battles - outcomes.Count), firstSeed + outcomes.Count)[0]);
        }

        return outcomes;
    }

    private static void Report(Trial trial, List<Outcome> outcomes, int battles)
    {
        int wins = outcomes.Count(outcome => outcome.Won);
        string line = $"{trial.Name,-34} worth {trial.Army.Worth,3} to {trial.Rival.Worth,3}: wins {wins,3} of {outcomes.Count,3}, "
            + $"left standing {outcomes.Average(outcome => outcome.Margin),5:0.0}, "
            + $"{outcomes.Average(outcome => outcome.Seconds),3:0} s, {outcomes.Count(outcome => !outcome.Decided)} undecided";
        // Divides by the battles asked for, not those fought: a trial ended after 28 battles with
        // 3 wins has a share of 3 out of 100, though the line reads 3 of 28.
        double share = 100.0 * wins / battles;
        if (trial.Kind == TrialKind.Troops ? share <= MostWinsOfOneKind : share is >= FewestWins and <= MostWins)
        {
            Log.Info(line);
        }
        else
        {
            Log.Error(line);
        }
    }
}
