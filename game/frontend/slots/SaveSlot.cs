/// <summary>What the preferences say of one of the campaign's slots, as both slot windows read and write it.</summary>
public readonly record struct SaveSlot(int Number)
{
    // Rows of `menu_button`.
    public const int BusyRow = 7;
    public const int EmptyRow = 9;
    private const int DefaultLabelRow = 8;
    private const int ChooseRow = 13;

    public bool IsUsed => Prefs.Has(Key("save_name"));

    public string Label => IsUsed ? Prefs.GetString(Key("save_name")) : DefaultLabel;

    public string PlayerName => Prefs.GetString(Key("player_name"));

    public string ClanName => Prefs.GetString(Key("clan_name"));

    public int Difficulty => Prefs.GetInt(Key("difficulty"));

    /// <summary>What a slot window says first for a new game. Only a touch device can withhold its storage from the game.</summary>
    public string NewGameHint =>
        IsUsed ? Texts.menu_button[BusyRow]
        : !Input.HasTouchScreen ? Texts.menu_button[ChooseRow]
        : sc_language.Join(Texts.menu_button[4], " <", Texts.menu[0], "> ", Texts.menu_button[5], Texts.menu_button[6]);

    private static sc_language Texts => sc_language.instance;

    private string DefaultLabel => sc_language.Pair(Texts.menu_button[DefaultLabelRow], Number);

    /// <summary>The lowest empty slot of so many, or -1.</summary>
    public static int FirstEmpty(int count) => Enumerable.Range(0, count).FirstOrDefault(number => !new SaveSlot(number).IsUsed, -1);

    public static string DifficultyCaption(int difficulty) => sc_language.Pair(Texts.gwn_other[27], Texts.gwn_difficulty[difficulty]);

    /// <summary>Writes the slot's keys and loads the map; false when there is nothing in the slot to continue.</summary>
    public bool Play(bool newGame, string label, string playerName, string clanName, int difficulty)
    {
        if (!newGame && !IsUsed)
        {
            return false;
        }

        if (newGame)
        {
            Prefs.SetInt(Key("save"), 0);
            Prefs.SetInt(Key("mod"), (int)sc_info_simple.instance.current_mod);
        }

        Prefs.SetInt("save_index", Number);
        if (label != DefaultLabel)
        {
            Prefs.SetString(Key("save_name"), label);
        }

        Prefs.SetInt(Key("difficulty"), difficulty);
        Prefs.SetString(Key("player_name"), playerName);
        Prefs.SetString(Key("clan_name"), clanName);
        sc_info_simple.instance.LoadScene(EnumModScene.GlobalMap, true);
        return true;
    }

    private string Key(string word) => $"{Number}{word}";
}
