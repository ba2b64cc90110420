namespace Oathfield.Scenes;

/// <summary>What the menu would have chosen, for a battle scene that is started without it.</summary>
public static class DirectStart
{
    private static readonly (string Key, int Value)[] Choices =
    [
        ("game_mod", (int)EnumGameMod.BattleOfNations),
        ("team_0", (int)EnumClanName.France),
        ("team_1", (int)EnumClanName.England),
        ("bots", 24),
        ("max_bots", 100),
        ("max_horses", 3),
        ("max_catapults", 1),
        ("horses", 1),
        ("catapults_active", 1),
        ("rams_active", 1),
        ("towers_active", 1),
        ("fire_stone_active", 1),
        ("fight_dis", 1),
        ("shadows", 4),
        ("tp_player", 1),
        ("k_list_s", 1),
        ("k_list_m", 1),
        ("trees", 100),
        ("grass", 100),
        ("rocks", 100),
    ];

    /// <summary>Sets what is not set yet.</summary>
    public static void SeedPreferences()
    {
        // A mode left over from the campaign makes no sense without the campaign's armies.
        var stored = (EnumGameMod)Prefs.GetInt("game_mod");
        if (stored.IsCampaignLike && stored != EnumGameMod.CustomBattle && !Entity.FindByName(sc_fight_info.ObjectName).Alive())
        {
            Prefs.Delete("game_mod");
        }

        foreach ((string key, int value) in Choices.Where(choice => !Prefs.Has(choice.Key)))
        {
            Prefs.SetInt(key, value);
        }
    }
}
