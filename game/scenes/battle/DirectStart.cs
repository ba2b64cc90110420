namespace Oathfield.Scenes;

/// <summary>The choices for a battle scene that is started without the menu. Friends are marked and kills listed.</summary>
public static class DirectStart
{
    private static readonly (string Key, int Value)[] Choices =
    [
        (PrefKey.GameMode, (int)EnumGameMod.BattleOfNations),
        (PrefKey.FirstTeam, (int)EnumClanName.France),
        ("team_1", (int)EnumClanName.England),
        (PrefKey.Bots, 24),
        (PrefKey.MostBots, 100),
        (PrefKey.MostHorses, 3),
        (PrefKey.MostCatapults, 1),
        (PrefKey.Horses, 1),
        (PrefKey.Catapults, 1),
        (PrefKey.Rams, 1),
        (PrefKey.Towers, 1),
        (PrefKey.FireStones, 1),
        (PrefKey.FightDistance, 1),
        (PrefKey.Shadows, 4),
        (PrefKey.FriendMarks, 1),
        (PrefKey.Kills, 1),
        (PrefKey.KillsOnline, 1),
        (PrefKey.Trees, 100),
        (PrefKey.Grass, 100),
        (PrefKey.Rocks, 100),
    ];

    /// <summary>Sets what is not set yet.</summary>
    public static void SeedPreferences()
    {
        // A mode left over from the campaign makes no sense without the campaign's armies.
        var stored = (EnumGameMod)Prefs.GetInt(PrefKey.GameMode);
        if (stored.IsCampaignLike && stored != EnumGameMod.CustomBattle && !Entity.FindByName(sc_fight_info.ObjectName).Alive())
        {
            Prefs.Delete(PrefKey.GameMode);
        }

        foreach ((string key, int value) in Choices.Where(choice => !Prefs.Has(choice.Key)))
        {
            Prefs.SetInt(key, value);
        }
    }
}
