using System.Globalization;
using Oathfield.Content;
using Oathfield.Scenes;

namespace Oathfield.Tools;

/// <summary>Measures the clans and the kinds of troops against one mixed army of the same worth, in battles without a window.</summary>
public static class Balance
{
    private const int FewestWins = 30;
    private const int MostWins = 70;
    private const int MostWinsOfOneKind = 75;
    private const int LongestBattle = 300;
    private const int Threads = 3;

    [Command("balance",
        "[BATTLES [clans | kinds | every-kind | NAME ...]]: wins in 100 against the reference army; fails outside the bounds")]
    private static void Run(string[] words)
    {
        int battles = words.Length > 0 ? int.Parse(words[0], CultureInfo.InvariantCulture) : 100;
        string[] asked = words.Length > 1 ? words[1..] : ["clans", "kinds"];
        var levy = new Levy(Catalogue.Read(), new BaseData());
        var home = Stage.Current;
        Log.Info($"The reference army is worth {levy.Reference.Worth}.");
        foreach (var army in asked.SelectMany(levy.Named))
        {
            var outcomes = Enumerable.Range(1, battles).AsParallel().WithDegreeOfParallelism(Threads)
                .Select(seed => Fight(army, levy.Reference, seed)).ToList();
            home.Enter();
            int wins = 100 * outcomes.Count(outcome => outcome.Margin > 0) / battles;
            string line = $"{army.Name,-34} worth {army.Worth,3}: wins {wins,3}, "
                + $"left standing {outcomes.Average(outcome => outcome.Margin),5:+0.0;-0.0}, "
                + $"{outcomes.Average(outcome => outcome.Seconds),3:0} s, "
                + $"{outcomes.Count(outcome => outcome.Seconds >= LongestBattle)} undecided";
            if (army.OfOneKind ? wins <= MostWinsOfOneKind : wins is >= FewestWins and <= MostWins)
                Log.Info(line);
            else
                Log.Error(line);
        }
    }

    /// <summary>How many more of the army than of its rival are left. The seeds take turns at the sides, and at being seen.</summary>
    private static (int Margin, float Seconds) Fight(TrialArmy army, TrialArmy rival, int seed)
    {
        using var stage = new Stage(seed);
        Prefs.SetInt("game_mod", (int)EnumGameMod.CustomBattle);
        stage.Load(TrialGround.Name);
        DrillGroundScene.Watch(Vector3.Zero, heading: 90, distance: seed / 2 % 2 == 0 ? 45 : -200);

        // A custom battle waits, paused, until its armies are chosen.
        stage.Tick(2);
        sc_game.instance.Pause(false, time_scale: 1, weather: true, camera: true, input: true, camera_controll: true);
        var fight = sc_fight.instance;
        bool first = seed % 2 == 0;
        fight.fight_scale = fight.fight_scale_max = 2 * Levy.Size;
        fight.SetFightUnits([(first ? army : rival).Record()], [(first ? rival : army).Record()], 0, 0);
        float seconds = stage.TickUntil(() => fight.restart, LongestBattle) ? Time.Now : LongestBattle;
        int lead = fight.unit_count_0 - fight.unit_count_1;
        return (first ? lead : -lead, seconds);
    }

    /// <summary>Level ground on which the armies begin as far apart as in a near field battle.</summary>
    [Scene(Name)]
    private sealed class TrialGround : DrillGroundScene
    {
        public new const string Name = "trial-ground";

        protected override void BuildLevel()
        {
            base.BuildLevel();
            Game.game_mod = EnumGameMod.Change;
            Level.spawn_points = [Ring(Vector3.Zero, 55, 2)];
        }
    }
}
