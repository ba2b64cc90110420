using System.Diagnostics;

namespace Oathfield.Scenes;

/// <summary>
/// Lets bots play a team mode for a long time, to find what only breaks in the tenth round and to see how the mode is balanced.
/// </summary>
public static class Soak
{
    /// <summary>A round of the slowest mode, with its cheering and clearing, is over well before this.</summary>
    private const float LongestRoundSeconds = 1200;

    [Command("soak", "MODE ROUNDS [BOTS [SCENE [CLAN CLAN]]]: bots play a team mode without a window; prints a line for each round")]
    private static void Run(string[] arguments)
    {
        var mode = Enum.Parse<EnumGameMod>(arguments[0], ignoreCase: true);
        Prefs.SetInt(PrefKey.GameMode, (int)mode);
        Prefs.SetInt(PrefKey.Bots, arguments.Length > 2 ? int.Parse(arguments[2]) : 16);
        foreach ((int side, string clan) in arguments.Skip(4).Index())
        {
            Prefs.SetInt($"team_{side}", (int)Enum.Parse<EnumClanName>(clan, ignoreCase: true));
        }

        var stage = Stage.Current;
        stage.Load(arguments.Length > 3 ? arguments[3] : nameof(EnumScene.BattleField));
        stage.Tick(2);
        var game = sc_game.instance;
        game.Spectator();
        (int[] byTeam, int[] byCamp) = (new int[game.team.Count], new int[game.game_setting.spawn_area.Length]);
        for (int round = 1; round <= int.Parse(arguments[1]); round++)
        {
            if (!PlayRound(stage, game, round))
            {
                Log.Error($"Round {round} of {mode} did not end.");
                return;
            }

            if (game.team.HasIndex(game.team_winner))
            {
                byTeam[game.team_winner]++;
                byCamp[game.team[game.team_winner].spawn_area_index]++;
            }
        }

        Console.WriteLine($"wins by team {string.Join(':', byTeam)}, by camp {string.Join(':', byCamp)}");
    }

    private static bool PlayRound(Stage stage, sc_game game, int round)
    {
        stage.TickUntil(() => game.round_condition == EnumRoundCondition.play, LongestRoundSeconds);
        (int firstTick, long allocated, var watch) = (Time.Frame, GC.GetAllocatedBytesForCurrentThread(), Stopwatch.StartNew());
        bool ended = stage.TickUntil(() => game.round_condition != EnumRoundCondition.play, LongestRoundSeconds);
        int ticks = Math.Max(Time.Frame - firstTick, 1);
        var records = game.all_player_info;
        string winner = game.team_winner < 0 ? "nobody" : $"{game.team_winner}";
        Console.WriteLine(
            $"round {round}: {ticks / Time.TicksPerSecond} s, won by {winner}, scores {game.team[0].score}:{game.team[1].score}, "
            + $"{records.Sum(record => record.kills)} kills, "
            + $"highest step {records.Max(record => record.current_unit + record.current_weapon)}, "
            + $"{watch.Elapsed.TotalMilliseconds / ticks:F2} ms and "
            + $"{(GC.GetAllocatedBytesForCurrentThread() - allocated) / ticks} B a tick");
        return ended;
    }
}
