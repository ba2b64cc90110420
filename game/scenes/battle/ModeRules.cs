using static EnumGameMod;

namespace Oathfield.Scenes;

/// <summary>The balance of the game modes, the same on every map.</summary>
public static class ModeRules
{
    private const int Purse = 60_000;

    /// <summary>Where every death costs a point, a team's score is the number of its lives.</summary>
    private const int Lives = 50;

    public static ClassGameModInfo[] Table() => [.. Enumerable.Range(0, GameModes.Count).Select(number => Rules((EnumGameMod)number))];

    private static ClassGameModInfo Rules(EnumGameMod mode)
    {
        ClassGameModInfo rules = mode switch
        {
            Standard => new()
            {
                score = 3, game_timer = 240, buy_timer = 20,
                start_money = 8000, winner_money = 6000, loser_money = 4000, money_for_kill = 40,
            },
            BattleOfNations or Mercenaries =>
                new() { score = Lives, game_timer = 900, spawn_timer = 5, experience_max = [120, 300, 600, 1000] },
            WeaponRace => new() { score = Lives, game_timer = 900, spawn_timer = 4, experience_max = [80, 100, 120, 140, 160, 180, 200] },
            CaptureFlag => new() { score = 3, game_timer = 480, spawn_timer = 7 },
            Bomb => new() { score = 3, game_timer = 300, spawn_timer = 7 },
            Dynamic => new() { score = Lives, game_timer = 900, spawn_timer = 5, start_money = 4000, money_for_kill = 60 },
            OneKick => new() { score = Lives, game_timer = 900, spawn_timer = 3 },
            CustomBattle => new() { start_window = EnumWindow.custom_battle },

            // Both sides wear the same town's gear.
            Arena => new() { team_points = true },
            _ => new(),
        };
        rules.game_mod = mode;
        rules.team = [new() { color = 0 }, new() { color = 1 }, new() { color = 2 }];
        if (mode.IsTeamMode)
        {
            rules.start_window = EnumWindow.units;
            rules.open_gate = true;
            rules.team_points = true;
            rules.max_money = Purse;
            rules.experience_max = rules.experience_max.Length > 0 ? rules.experience_max : [100];
        }

        return rules;
    }
}
