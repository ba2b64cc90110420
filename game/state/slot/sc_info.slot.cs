using System.Xml.Linq;

/// <summary>The slot: seven documents, each kept as a file and again in the preferences, that change together or not at all.</summary>
public partial class sc_info
{
    public static string DamagedSlotMessage => sc_language.Read("gwn_help", 38);

    public static string FailedSaveMessage => sc_language.Read("gwn_info", 38);

    /// <summary>Whether the slot holds a campaign; if not, the readers build a new one.</summary>
    public bool SlotIsSaved => Prefs.GetInt(SlotKey("save")) == 1;

    /// <summary>Saves the whole campaign. Only the map can, as only there all of it is loaded.</summary>
    public void Save()
    {
        if (!load)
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

    public void SaveGameInfo() => Prefs.SetInt("gi_r", (int)game_info.rate_time);

    public void SaveInfo(string _name, XElement _element) => SaveTogether(() => unwritten![_name] = SlotSeal.Close(_element));

    /// <summary>The stored document: from its file, or from the preferences when the file is missing, empty or damaged.</summary>
    public XElement LoadInfo(string _name)
    {
        string stored = unwritten?.GetValueOrDefault(_name) ?? ReadFile(_name);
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
        return stored ? Read(prefix) : null;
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
            if (!slot_damaged && unwritten.Count > 0)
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
        var copiesBefore = documents.Keys.ToDictionary(name => name, name => Prefs.GetString(name));
        int savedBefore = Prefs.GetInt(SlotKey("save"));
        SetCopies(documents, completesSlot ? 1 : savedBefore);
        save_refused = false;
        DataFolder.WriteTogether(documents.Where(document => DataFolder.Exists(document.Key)), error =>
        {
            // The copies must stay of the same moment as the files.
            SetCopies(copiesBefore, savedBefore);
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

    private void SetCopies(Dictionary<string, string> documents, int saved)
    {
        foreach (var (name, text) in documents)
        {
            Prefs.SetString(name, text);
        }

        if (saved != Prefs.GetInt(SlotKey("save")))
        {
            Prefs.SetInt(SlotKey("save"), saved);
        }
    }
}
