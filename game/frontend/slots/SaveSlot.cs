/// <summary>What the preferences say of one of the campaign's slots, as both slot windows read and write it.</summary>
public readonly record struct SaveSlot(int Number)
{
    public bool IsUsed => Prefs.Has(Key(PrefKey.SlotName));

    public bool IsSaved => Prefs.GetInt(Key(PrefKey.Saved)) == 1;

    public EnumMod Set => (EnumMod)Prefs.GetInt(Key(PrefKey.World));

    public string Label => IsUsed ? Prefs.GetString(Key(PrefKey.SlotName)) : DefaultLabel;

    /// <summary>What an empty slot is called.</summary>
    public string DefaultLabel => sc_language.Pair(Texts[ButtonText.EmptySlot], Number);

    public string PlayerName => Prefs.GetString(Key(PrefKey.PlayerName));

    public string ClanName => Prefs.GetString(Key(PrefKey.StateName));

    public int Difficulty => Prefs.GetInt(Key(PrefKey.Difficulty));

    /// <summary>What a slot window says first for a new game. Only a touch device can withhold its storage from the game.</summary>
    public string NewGameHint =>
        IsUsed ? Texts[ButtonText.SlotBusy]
        : !Input.HasTouchScreen ? Texts[ButtonText.ChooseSlot]
        : sc_language.Join(Texts[ButtonText.IfAfterPressing], " <", Texts[MainMenuText.NewGame], "> ", Texts[ButtonText.NothingHappens],
            Texts[ButtonText.AllowStorage]);

    /// <summary>Why this game may not play the campaigns that it shares with another.</summary>
    public static string PlayedElsewhere => Texts[ButtonText.PlayedElsewhere];

    private static sc_language Texts => sc_language.instance;

    /// <summary>For each of the slot's documents, whether it is stored.</summary>
    private IEnumerable<bool> Documents =>
        sc_info_simple.FilesOf(Number).Select(name => DataFolder.HasText(name) || Prefs.GetString(name).Length > 0);

    /// <summary>The lowest empty slot of so many, or -1.</summary>
    public static int FirstEmpty(int count) => Enumerable.Range(0, count).FirstOrDefault(number => !new SaveSlot(number).IsUsed, -1);

    public static string DifficultyCaption(int difficulty) =>
        sc_language.Pair(Texts[CampaignText.Difficulty], Texts.gwn_difficulty[difficulty]);

    /// <summary>Learns what the disk holds now: another game may have saved. False if nothing is new.</summary>
    public static bool Refresh()
    {
        bool isNews = Prefs.Refresh();
        for (int slot = 0; slot < sc_info.SlotCount; slot++)
        {
            new SaveSlot(slot).Complete();
        }

        return isNews;
    }

    /// <summary>Gives the slot the keys that it lacks. Files without keys are a campaign all the same.</summary>
    private void Complete()
    {
        Prefs.SetDefault(Key(PrefKey.PlayerName), sc_menu_question.PlayerName);
        Prefs.SetDefault(Key(PrefKey.StateName), sc_menu_question.ClanName);
        Prefs.SetDefault(Key(PrefKey.Difficulty), 2);
        if (!IsSaved && Documents.All(stored => stored))
        {
            Log.Warning($"The preferences do not know of the campaign in slot {Number}; it is listed again.");
            Prefs.SetInt(Key(PrefKey.Saved), 1);
            if (!Prefs.Has(Key(PrefKey.World)))
            {
                Prefs.SetInt(Key(PrefKey.World), (int)sc_info.SetOfSlot(Number));
            }
        }

        if (IsSaved)
        {
            Prefs.SetDefault(Key(PrefKey.SlotName), PlayerName);
        }
        else if (Prefs.Has(Key(PrefKey.Saved)) && !Documents.Any(stored => stored))
        {
            // It was named for a new game that was left before its first save.
            Prefs.Delete(Key(PrefKey.SlotName));
        }
    }

    /// <summary>Makes this the slot in which a new campaign begins. One that it holds stays until the new hero is made.</summary>
    public void Begin(EnumMod set, string label)
    {
        Prefs.SetInt(PrefKey.SaveIndex, Number);
        sc_info_simple.new_campaign = Documents.Any(stored => stored) ? new(set, label) : null;
        if (sc_info_simple.new_campaign is not null)
        {
            return;
        }

        Prefs.SetInt(Key(PrefKey.Saved), 0);
        Prefs.SetInt(Key(PrefKey.World), (int)set);
        Prefs.SetString(Key(PrefKey.PlayerName), sc_menu_question.PlayerName);
        Prefs.SetString(Key(PrefKey.StateName), sc_menu_question.ClanName);
    }

    /// <summary>Writes the slot's keys and loads the map, or returns what keeps the player from it.</summary>
    /// <param name="listAgain">Is called when another game has changed the slots since they were listed.</param>
    public string? Play(bool newGame, string label, string playerName, string clanName, int difficulty, Action listAgain)
    {
        if (!newGame && !IsUsed)
        {
            return Texts[ButtonText.SlotIsEmpty];
        }

        if (!DataFolder.TryClaim())
        {
            return PlayedElsewhere;
        }

        if (Refresh())
        {
            DataFolder.ReleaseClaim();
            listAgain();
            return null;
        }

        if (newGame)
        {
            Begin(sc_info_simple.instance.current_mod, label);
        }

        Prefs.SetInt(PrefKey.SaveIndex, Number);
        if (sc_info_simple.new_campaign is null)
        {
            if (label != DefaultLabel)
            {
                Prefs.SetString(Key(PrefKey.SlotName), label);
            }

            Prefs.SetInt(Key(PrefKey.Difficulty), difficulty);
            NameHero(playerName);
            Prefs.SetString(Key(PrefKey.StateName), clanName);
        }

        sc_info_simple.instance.LoadScene(EnumModScene.GlobalMap, true);
        return null;
    }

    /// <summary>A slot that is called after its hero goes on so. Any other name is the player's choice, and stays.</summary>
    public void NameHero(string name)
    {
        if (IsUsed && Label == PlayerName)
        {
            Prefs.SetString(Key(PrefKey.SlotName), name);
        }

        Prefs.SetString(Key(PrefKey.PlayerName), name);
    }

    private string Key(string word) => PrefKey.OfSlot(Number, word);
}
