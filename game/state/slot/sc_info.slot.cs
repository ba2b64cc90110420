using System.Xml.Linq;

/// <summary>The slot: seven documents, each kept as a file and again in the preferences, that change together or not at all.</summary>
public partial class sc_info
{
    /// <summary>The words that tell the menu of a slot.</summary>
    private static readonly string[] SlotWords =
        [PrefKey.Saved, PrefKey.World, PrefKey.SlotName, PrefKey.PlayerName, PrefKey.StateName, PrefKey.Difficulty];

    public static string DamagedSlotMessage => sc_language.Read("gwn_help", (int)MessageText.SlotDamaged);

    public static string FailedSaveMessage => sc_language.Read("gwn_info", (int)ReportText.SaveFailed);

    /// <summary>Whether the slot holds the campaign that is played; if not, the readers build a new one.</summary>
    public bool SlotIsSaved => IsInCampaign && sc_info_simple.new_campaign is null && Prefs.GetInt(SlotKey(PrefKey.Saved)) == 1;

    /// <summary>False in a battle to which no map has sent the player: it has nothing to do with any slot.</summary>
    private static bool IsInCampaign => sc_fight_info.instance.Alive() || !sc_game.instance.Alive();

    /// <summary>What the disk refused away from the map, for the next map. It goes with the campaign that is played.</summary>
    private static Dictionary<string, string> Refused
    {
        get => sc_fight_info.instance.Alive() ? sc_fight_info.instance.refused : [];
        set
        {
            if (sc_fight_info.instance.Alive())
            {
                sc_fight_info.instance.refused = value;
            }
        }
    }

    /// <summary>Saves the whole campaign. Only the map can, as only there all of it is loaded.</summary>
    public void Save()
    {
        // Until its first page is turned into a hero, a new campaign has nothing that could be saved.
        if (!load && script_global_game.Alive() && script_global_game.script_unit.Alive())
        {
            SaveTogether(completesSlot: true, () =>
            {
                SaveGameInfo();
                SaveGame();
                SaveMain();
                SaveBusiness();
                SaveUnits();
                SaveClans();
                SaveClanUnits();
                SaveCharacters();
            });
        }

        if (script_global_game.Alive() && script_global_game.lab_save.Alive())
        {
            script_global_game.lab_save.Enabled = false;
        }
    }

    /// <summary>Saves and waits for the disk. False if it refused.</summary>
    public bool SaveAndWait()
    {
        Save();
        DataFolder.Finish();
        return !save_refused;
    }

    /// <summary>Makes one step of all that some writers store, so that no crash can fall between a battle's booty and its dead.</summary>
    public void SaveTogether(Action writers) => SaveTogether(completesSlot: false, writers);

    public void SaveGameInfo() => Prefs.SetInt(PrefKey.AskForRating, (int)game_info.rate_time);

    public void SaveInfo(string _name, XElement _element) => SaveTogether(() => unwritten![_name] = SlotSeal.Close(_element));

    /// <summary>The stored document: from its file, or from the preferences when the file is missing, empty or damaged.</summary>
    public XElement LoadInfo(string _name)
    {
        // Only when the last save has ended is it known whether the disk has what it stored.
        DataFolder.Finish();
        string stored = unwritten?.GetValueOrDefault(_name) ?? Refused.GetValueOrDefault(_name) ?? ReadFile(_name);
        if (SlotSeal.Open(stored) is { } root)
        {
            return root;
        }

        if (stored.Length > 0)
        {
            Log.Warning($"{_name} is damaged; its copy is used.");
        }

        return SlotSeal.Open(Prefs.GetString(_name)) ?? throw new DamagedSlotException($"Neither {_name} nor its copy can be read.");
    }

    public string Encode(string plainText) => SlotSeal.Encode(plainText);

    public string Decode(string base64EncodedData) => SlotSeal.Decode(base64EncodedData);

    /// <summary>The content set that a stored campaign was begun with, from the clans that it tells of.</summary>
    public static EnumMod SetOfSlot(int slot)
    {
        string name = $"SC{slot}.xml";
        var stored = SlotSeal.Open(ReadFile(name)) ?? SlotSeal.Open(Prefs.GetString(name)) ?? new XElement("root");
        var clans = stored.Elements().Select(element => element.Name.LocalName).Where(element => element.StartsWith("cl_")).ToHashSet();
        var sets = Oathfield.Content.Catalogue.Read().mod_type;
        return (EnumMod)Math.Max(0, sets.FindIndex(set => clans.SetEquals(set.all_clans.Select(clan => $"cl_{clan}"))));
    }

    private static string ReadFile(string name)
    {
        try
        {
            return DataFolder.Read(name) ?? "";
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return "";
        }
    }

    private string FileName(string prefix) => $"{prefix}{save_index}.xml";

    private SlotElement Read(string prefix) => new(LoadInfo(FileName(prefix)), writing: false);

    private void Write(string prefix, Action<SlotElement> describe)
    {
        var root = new XElement("root");
        describe(new SlotElement(root, writing: true));
        SaveInfo(FileName(prefix), root);
    }

    /// <summary>For scenes away from the map, which may also be entered without a campaign. Null if nothing was ever stored.</summary>
    private SlotElement? ReadIfStored(string prefix)
    {
        string name = FileName(prefix);
        bool stored = Prefs.GetString(name).Length > 0 || ReadFile(name).Length > 0 || unwritten?.ContainsKey(name) == true;
        return stored && IsInCampaign ? Read(prefix) : null;
    }

    /// <summary>Runs a reader. If the slot is beyond reading, the player is told in the menu and nothing writes over it.</summary>
    private void Guarded(Action reader)
    {
        if (slot_damaged)
        {
            return;
        }

        try
        {
            reader();
        }
        catch (DamagedSlotException error)
        {
            slot_damaged = true;
            Log.Error($"Slot {save_index} cannot be loaded. {error.Message}");
            Prefs.SetString(sc_main_menu.MessageKey, DamagedSlotMessage);
            if (script_info_simple.Alive())
            {
                script_info_simple.LoadScene(EnumModScene.Menu, false);
            }
        }
    }

    private void SaveTogether(bool completesSlot, Action writers)
    {
        if (unwritten is not null)
        {
            writers();
            return;
        }

        unwritten = [];
        try
        {
            Guarded(writers);
            if (!slot_damaged && IsInCampaign && unwritten.Count > 0)
            {
                Commit(unwritten, completesSlot);
            }
        }
        finally
        {
            unwritten = null;
        }
    }

    private void Commit(Dictionary<string, string> documents, bool completesSlot)
    {
        // An earlier save that fails takes its copies back.
        DataFolder.Finish();
        var refused = Refused;
        foreach (var (name, text) in refused)
        {
            documents.TryAdd(name, text);
        }

        var (takeBack, begun) = (Prefs.Remember([.. documents.Keys, .. SlotWords.Select(SlotKey)]), sc_info_simple.new_campaign);
        foreach (var (name, text) in documents)
        {
            Prefs.SetString(name, text);
        }

        if (completesSlot)
        {
            CompleteSlot();
        }

        save_refused = false;
        Refused = [];
        DataFolder.WriteTogether(documents.Where(document => DataFolder.Exists(document.Key)), error =>
        {
            // The copies must stay of the same moment as the files.
            takeBack();
            sc_info_simple.new_campaign = begun;

            // The map still has all that it could not save. What comes back to it from a battle or a town would be lost.
            Refused = completesSlot ? refused : documents;
            Log.Error($"Slot {save_index} could not be written: {error.Message}");
            save_refused = true;
            if (script_global_game.Alive() && !SceneLoader.IsLoading)
            {
                script_global_game.InfoAdd(FailedSaveMessage);
            }
            else
            {
                Prefs.SetString(sc_main_menu.MessageKey, FailedSaveMessage);
            }
        });
    }

    /// <summary>A save that failed away from the map, or as it was left, is told on the next map or in the menu.</summary>
    private static void TellOfFailedSave(sc_global_game map)
    {
        if (Prefs.GetString(sc_main_menu.MessageKey) != FailedSaveMessage)
        {
            return;
        }

        Prefs.Delete(sc_main_menu.MessageKey);
        map.InfoAdd(FailedSaveMessage);
    }

    /// <summary>From now on the slot holds this campaign, and no longer one that it has followed.</summary>
    private void CompleteSlot()
    {
        Prefs.SetInt(SlotKey(PrefKey.Saved), 1);
        if (sc_info_simple.new_campaign is not { } begun)
        {
            return;
        }

        sc_info_simple.new_campaign = null;
        Prefs.SetInt(SlotKey(PrefKey.World), (int)begun.Set);
        Prefs.SetString(SlotKey(PrefKey.SlotName), begun.Label);
        StoreNames();
    }

    /// <summary>Tells the slot windows whose campaign this is, unless the slot still holds another.</summary>
    public void StoreNames()
    {
        if (sc_info_simple.new_campaign is not null)
        {
            return;
        }

        new SaveSlot(save_index).NameHero(player_name);
        Prefs.SetString(SlotKey(PrefKey.StateName), player_clan.name);
        Prefs.SetInt(SlotKey(PrefKey.Difficulty), difficulty);
    }
}
