using System.Globalization;
using Drel;
using Journal = Oathfield.Engine.Log;

// The start-up, which runs at every return to the menu, and what is kept between starts.
public partial class sc_main_menu
{
    public const string MessageKey = "menu_log";
    private const string BanKey = "ban";

    /// <summary>A custom battle passes its own number under <see cref="PrefKey.MostCatapults"/>, so this one is kept apart.</summary>
    private const string CatapultsKey = "quick_catapults";
    private const float BanCheckDelay = 0.1f;
    private const int RoomNumbers = 10000;

    private static readonly (string Key, int Value)[] FirstStart =
    [
        .. wn_options.FirstStart,
        (PrefKey.FightScale, 100), (PrefKey.FightDistance, 1), (PrefKey.Tactic, 1),
        (PrefKey.Catapults, 1), (PrefKey.Rams, 1), (PrefKey.Towers, 1), (PrefKey.FireStones, 1), (PrefKey.Aim, 1),
    ];

    private ClassPrifileInfo Profile => script_info_simple.prifile_info;

    public void LoadMainOptions()
    {
        room_name = $"Game Name {Rand.Range(0, RoomNumbers)}";
        weather = Prefs.GetInt(PrefKey.Weather, weather);
        landscape = Prefs.GetInt(PrefKey.Landscape, landscape);
        max_players = Prefs.GetInt("max_players", max_players);
        bots = Prefs.GetInt(PrefKey.Bots, bots);
        max_bots = Prefs.GetInt(PrefKey.MostBots, max_bots);
        max_horses = Prefs.GetInt(PrefKey.MostHorses, max_horses);
        max_catapults = Prefs.GetInt(CatapultsKey, Prefs.GetInt(PrefKey.MostCatapults, max_catapults));
        bows = Prefs.GetBool(PrefKey.Bows, bows);
        aim = Prefs.GetBool(PrefKey.QuickBattleAim, aim);
        auto_create_game = Prefs.GetInt(PrefKey.CreateGameAtOnce) == 1;
    }

    /// <summary>Stores the set-up where an offline battle reads it, and the profile with it.</summary>
    public void SaveMainOptions()
    {
        Prefs.SetInt(PrefKey.Weather, weather);
        Prefs.SetInt(PrefKey.Landscape, landscape);
        Prefs.SetInt("max_players", max_players);
        Prefs.SetInt(PrefKey.Bots, bots);
        Prefs.SetInt(PrefKey.MostBots, max_bots);
        Prefs.SetInt(PrefKey.MostHorses, max_horses);
        Prefs.SetInt(PrefKey.MostCatapults, max_catapults);
        Prefs.SetInt(CatapultsKey, max_catapults);
        Prefs.SetString(PrefKey.Bows, bows.ToString());
        Prefs.SetString(PrefKey.QuickBattleAim, aim.ToString());
        script_info_simple.SetGameMod(script_info_simple.current_game_mod, multiplayer);
        for (int slot = 0; slot < current_clans.Length; slot++)
        {
            Prefs.SetInt($"team_{slot}", current_clans[slot]);
        }

        script_info_simple.SaveProfile();
    }

    public void LoadOptions()
    {
        StartOptions();
        drop_down_lang.Value = language.language;
        audio_source.Volume = Prefs.GetInt(PrefKey.MusicVolume) * 0.01f;
        ShowGraphics();
    }

    /// <summary>Gives every preference that is missing its first value.</summary>
    public void StartOptions()
    {
        Prefs.SetDefault(PrefKey.DefaultsWritten, 1);
        SaveSlot.Refresh();
        foreach (var (key, value) in FirstStart)
        {
            Prefs.SetDefault(key, value);
        }
    }

    public void ActivateLanguageGUI()
    {
        for (int i = 0; i < language_gui.Length; i++)
        {
            language_gui[i].Active = i == language.language;
        }
    }

    /// <summary>Changes the language, with all that shows which one it is.</summary>
    public void SetLanguage(int _language)
    {
        language.SetLanguage(_language);
        drop_down_lang.Value = _language;
        ActivateLanguageGUI();
    }

    public void SetGraphics(int _graphics)
    {
        Prefs.SetInt(PrefKey.Graphics, _graphics);
        sc_info_simple.current_quality = script_info_simple.quality[_graphics];
        Quality.Level = sc_info_simple.current_quality.quality;
        ShowGraphics();
    }

    /// <summary>Stages the view behind the windows for the preset in force.</summary>
    public void ShowGraphics()
    {
        if (menu_controll.Alive())
        {
            menu_controll.SetQuality(script_info_simple.quality[Prefs.GetInt(PrefKey.Graphics)]);
        }
    }

    public void CheckBan()
    {
        Journal.Trace("CheckBan");
        if (Prefs.GetInt(BanKey) != 0 || Profile.ban || Profile.ban_forever)
        {
            UnBan();
        }

        // Whoever makes a room can set these on its guests, so they must not bar anybody for good.
        foreach (string flag in sc_net_work.BanFlags)
        {
            Prefs.Delete(flag);
        }
    }

    public void UnBan()
    {
        Prefs.SetInt(BanKey, 0);
        Profile.ban = Profile.ban_forever = false;
        script_info_simple.SaveProfile();
    }

    protected override void OnStart()
    {
        LeaveCampaign();
        LoadMainOptions();
        LoadOptions();
        ActivateLanguageGUI();
        if (Prefs.Has(MessageKey))
        {
            Log(Prefs.GetString(MessageKey), true);
            Prefs.Delete(MessageKey);
        }

        GreetVersion();
        LiftOldBans();
        Disconnect();
        sc_settings.instance._RAINTOGGLE_OFF();
        Invoke(nameof(CheckBan), BanCheckDelay);
        Input.PointerCaught = false;

        // They looked for saves when they were made, before the slots were given their names.
        ShowWhatSavesAllow();
    }

    private void ShowWhatSavesAllow()
    {
        foreach (var element in canvas.GetAllInChildren<ui_activate_element>(includeInactive: true))
        {
            element.Check();
        }
    }

    /// <summary>Another game on the same folder may save its first campaign while this one waits in the menu.</summary>
    private void LookForSaves()
    {
        if (!script_info_simple.CheckSaveSlots())
        {
            SaveSlot.Refresh();
        }

        ShowWhatSavesAllow();
    }

    /// <summary>From here another game on the same folder may play its campaigns, and has perhaps done so.</summary>
    private static void LeaveCampaign()
    {
        if (sc_fight_info.instance.Alive())
        {
            sc_fight_info.instance.Entity.Destroy();
        }

        sc_info_simple.new_campaign = null;
        DataFolder.ReleaseClaim();
    }

    /// <summary>Tells once what is new in this version, but not to a player to whom everything is new.</summary>
    private void GreetVersion()
    {
        string seenKey = "wn_" + current_version.ToString(CultureInfo.InvariantCulture);
        if (!Prefs.Has(PrefKey.FirstVersion))
        {
            Journal.Trace("FirstStart");
            Prefs.SetFloat(PrefKey.FirstVersion, current_version);
        }
        else if (!Prefs.Has(seenKey))
        {
            OpenWindowFon(EnumMenuWindowFon.whats_new);
        }

        Prefs.SetInt(seenKey, 1);
    }

    private void LiftOldBans()
    {
        string liftedKey = $"ub{ub_version}";
        if ((Profile.ban || Profile.ban_min != 0 || Profile.ban_count >= 1) && !Prefs.Has(liftedKey))
        {
            Profile.ban = false;
            Profile.ban_time = Profile.ban_count = Profile.ban_min = 0;
            script_info_simple.SaveProfile();
        }

        Prefs.SetInt(liftedKey, 1);
    }
}
