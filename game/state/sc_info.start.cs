/// <summary>How the campaign's state comes into a scene.</summary>
public partial class sc_info
{
    public const int SlotCount = 10;
    private const int PlayerCharacter = 1;

    /// <summary>The preference key of one word for the current slot.</summary>
    public string SlotKey(string word) => PrefKey.OfSlot(save_index, word);

    protected override void OnCreate()
    {
        instance = this;
        FindServices();
        if (language.Alive())
        {
            language.Changed += TranslateNames;
        }

        FindSavePath();
        LoadMod();
        LoadSetting();
        Guarded(LoadMain);
        LoadPlayer();
    }

    protected override void OnStart()
    {
        if (script_global_game.Alive())
        {
            Guarded(() => StartMap(script_global_game));
        }
        else
        {
            Guarded(StartAwayFromMap);
        }

        LoadAvatar();
    }

    protected override void OnDestroy() => Singleton<sc_info>.Release(this);

    public void FindSavePath()
    {
        // The number becomes part of file names.
        save_index = Math.Clamp(Prefs.GetInt(PrefKey.SaveIndex), 0, SlotCount - 1);
        save_path = Drel.Functions.GetSavePath();
    }

    public void LoadMod()
    {
        if (mod_type.Count == 0)
        {
            return;
        }

        if (!IsInCampaign)
        {
            // A custom battle offers the peoples of the widest world, whichever is in the slot.
            mod = (EnumMod)Math.Min((int)EnumMod.World_13th, mod_type.Count - 1);
        }
        else if (sc_info_simple.new_campaign is not null || Prefs.Has(SlotKey(PrefKey.World)))
        {
            var chosen = sc_info_simple.new_campaign?.Set ?? (EnumMod)Prefs.GetInt(SlotKey(PrefKey.World));
            mod = (EnumMod)Math.Clamp((int)chosen, 0, mod_type.Count - 1);
        }

        current_mod = mod_type[(int)mod];
    }

    public void LoadSetting()
    {
        player_clan = clan[0];
        player_unit = player_clan.units[0];
        player_global_unit = player_clan.global_unit[0].global_unit[0];
    }

    public void LoadPlayer()
    {
        unit[PlayerCharacter].name_text = player_name;
        player_clan.units[0].name_text = player_name;
        player_global_unit.name = player_global_unit.name_text = player_name;
        player_global_unit.friend = save_info.player_nation;
        clan[0].nation = clan[0].name[..Math.Min(3, clan[0].name.Length)];
        script_global_player = GetGlobalUnit(0);
    }

    public void LoadAvatar()
    {
        if (!script_info_simple.Alive())
        {
            return;
        }

        save_info.avatar = script_info_simple.prifile_info.avatar;
        unit[PlayerCharacter].image = script_info_simple.GetAvatar().texture;
    }

    /// <summary>Brings the whole campaign onto the map; each step relies on those before it.</summary>
    public void CreateGlobalUnits()
    {
        // His soldiers are named after his state, which he has perhaps just named.
        LoadPlayer();
        LoadGameInfo();
        LoadGame();
        CreateClanAI();
        LoadClans();
        LoadClanUnits();
        LoadUnits();
        CreateUnits();
        LoadClansAfterCreate();
        CheckTribute();
        LoadBusiness();
        LoadEnd();
        LoadPlayer();
        SettleOutfits();
        LoadCharacters();
        LoadPlayerUnits();
    }

    public void LoadGameInfo()
    {
        game_info.rate_time = Prefs.Has(PrefKey.AskForRating)
            ? Prefs.GetInt(PrefKey.AskForRating)
            : Rand.Range(game_info.rate_time_min, 3 * game_info.rate_time_min);
    }

    public void LoadEnd()
    {
        if (script_global_game.Alive())
        {
            if (!script_global_game.pause && script_global_game.input_ob.Alive())
            {
                script_global_game.input_ob.Active = true;
            }

            script_global_game.CheckExperience(false);
        }

        ColculateShips();
        ColculateInventoryMax();
    }

    /// <summary>Sends strangers out of the player's army and puts its heroes at its head.</summary>
    public void LoadPlayerUnits()
    {
        var army = player_global_unit.unit;
        army.RemoveAll(entry => GetClanUnit(entry) is { character: true, player: false, hero: false });
        var heroes = army.FindAll(entry => GetClanUnit(entry).hero);
        SettleHeroStatuses(heroes);

        int healthFactor = GetSkillFactor(EnumSkill.Health);
        for (int i = 0; i < heroes.Count; i++)
        {
            var hero = heroes[i];
            var template = GetClanUnit(hero);
            hero.count = 1;
            hero.count_alive = i == 0 || template.health >= template.GetMaxHealth(healthFactor) / 3 ? 1 : 0;
            army.Remove(hero);
            army.Insert(i, hero);
        }

        player_global_unit.character_counts = heroes.Count;
        SetSquadSkills(player_global_unit);
    }

    private void SettleHeroStatuses(List<ClassGlobalTypeUnit> heroesInArmy)
    {
        foreach (var hero in current_mod.hero)
        {
            var whereabouts = GetWhereabouts(hero);
            if (heroesInArmy.Exists(entry => entry.clan == hero.clan && entry.type == hero.type))
            {
                whereabouts.status = EnumUnitStatus.Squad;
            }
            else if (whereabouts.status == EnumUnitStatus.Squad)
            {
                whereabouts.status = EnumUnitStatus.Tavern;
            }
        }
    }

    /// <summary>Where the character of a template is.</summary>
    public ClassUnitInfo GetWhereabouts(ClassUnitIndex character) => unit_info[unit[GetClanUnit(character).unit].unit_info];

    private void FindServices()
    {
        if (!script_global_game.Alive())
        {
            script_global_game = SceneObjects.Find<sc_global_game>("GlobalGame");
        }

        if (!script_info_simple.Alive())
        {
            script_info_simple = SceneObjects.Find<sc_info_simple>(sc_info_simple.ObjectName)!;
        }

        if (!language.Alive())
        {
            language = SceneObjects.Find<sc_language>("Language")!;
        }
    }

    private void StartMap(sc_global_game loop)
    {
        loop.CreateMap();
        loop.script_global_builds.AddBuilds();
        if (Prefs.GetInt(SlotKey(PrefKey.Saved)) != 0 && sc_info_simple.new_campaign is null)
        {
            CreateGlobalUnits();
        }
        else
        {
            global_windows.instance.OpenWindow(EnumGWN.player_menu, false);
        }

        TellOfFailedSave(loop);
    }

    private void StartAwayFromMap()
    {
        if (load_characters)
        {
            LoadCharacters();
        }

        if (load_clan_units)
        {
            LoadClanUnits();
        }
    }

    /// <summary>The player chooses and pays for his own soldiers' outfit, so they wear that one and not one of several.</summary>
    private void SettleOutfits()
    {
        foreach (var kind in player_clan.units.Skip(1))
        {
            for (int slot = 0; slot < Math.Min(kind.item.Length, kind.armor.Length); slot++)
            {
                kind.SetItemIndex(slot, kind.armor[slot].value[0]);
            }
        }
    }
}
