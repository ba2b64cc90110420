// How a battle begins: options, teams, the mode's objects and the first game.
public partial class sc_game
{
    private const int RandomLandscapes = 9;
    private const int CustomBattleFireStones = 1000;
    private const float FlagPointLift = 0.4f;

    protected override void OnCreate()
    {
        instance = this;
        scrip_fight = sc_fight.instance;
        platform = EnumPlatform.pc;
        net_view = NetObjects.ViewWhenOnline(Entity);

        // The room's soldiers arrive right behind this notice, and need their teams.
        Network.Joined += StartGame;
        if (!set_platform)
        {
            multiplayer = Prefs.GetInt(PrefKey.Multiplayer) == 1;
        }
    }

    protected override void OnStart()
    {
        ReadOptions();
        LoadLight();
        Log.Info("LoadGame");
        SortTeamSoldierPoints();
        if (!Network.IsConnected)
        {
            StartGame();
        }
    }

    protected override void OnDestroy()
    {
        man.Clear();
        unit.Clear();
        siege.Clear();
        horse.Clear();
        all_deaths.Clear();
        body_deaths.Clear();
        body_deaths_delete.Clear();
        garbage.Clear();
        all_player_info.Clear();
        spector_player.Clear();
        team.Clear();
        team_controll.Clear();
        game_setting = new ClassGameSetting();
        script_terrain = null;
        Singleton<sc_game>.Release(this);
    }

    /// <summary>Reads the battle's set-up from the room or the preferences and forms the teams.</summary>
    public void StartGame()
    {
        if (start_game || !Enabled)
        {
            return;
        }

        Log.Info($"StartGame {Network.IsConnected}");
        if (!Network.IsConnected)
        {
            ReadOfflineSetUp();
        }
        else if (!TryReadRoomSetUp())
        {
            Log.Warning("The room does not describe a battle that this game can play");
            script_network.LeaveForMenu();
            Enabled = false;
            return;
        }

        SwitchModeObjects();
        SetUpScreen();
        if (game_mod.IsCampaignLike)
        {
            horses_active = Prefs.GetInt(PrefKey.Horses) == 1;
        }
        else
        {
            StartTeamMode();
        }

        if (game_mod == EnumGameMod.LevelInterior)
        {
            ShowTown();
        }

        if (game_mod == EnumGameMod.CaptureFlag && !game_setting.update_game_settings)
        {
            Array.ForEach(game_setting.spawn_area, PlaceFlagStand);
        }

        if (game_setting.gate.Alive() && CurrentMode.open_gate)
        {
            game_setting.gate.Open();
        }

        if (CurrentMode.start_window != EnumWindow.none)
        {
            OpenWindow(CurrentMode.start_window);
        }

        start_game = true;
    }

    /// <summary>Creates what the whole room shares (bots, bomb, flags) and starts the first game.</summary>
    public void CreateGame()
    {
        Log.Info("CreateGame");
        if (!game_mod.IsFieldBattle)
        {
            CreateSharedObjects();
        }

        StartMod();
        create_game = true;
    }

    /// <summary>Starts a game in the current mode.</summary>
    public void StartMod()
    {
        Log.Info("StartMod");
        switch (game_mod)
        {
            case EnumGameMod.Empty:
                break;
            case EnumGameMod.Battle or EnumGameMod.Arena or EnumGameMod.LevelInterior:
                TakeLevelFromCampaign();
                break;
            case EnumGameMod.CustomBattle:
                StartCustomBattle();
                break;
            default:
                StartTeamGame();
                break;
        }

        if (game_mod.IsFieldBattle)
        {
            SetUpFortress();
        }

        if (game_mod == EnumGameMod.Arena && script_arena.Alive())
        {
            script_arena.StartBotGame();
        }

        if (!AllowsSquads)
        {
            HideSquadButton();
        }
    }

    /// <summary>Puts what the teams fight over back on the ground after it has been rebuilt.</summary>
    public void UpdateGameSettings()
    {
        if (game_mod == EnumGameMod.CaptureFlag)
        {
            GroundFlags();
        }
        else if (game_mod == EnumGameMod.Bomb && game_setting.bomb_base_point.Alive())
        {
            PutOnGround(game_setting.bomb_base_point, 0);
            Array.ForEach(game_setting.bomb_target_point, target => PutOnGround(target, 0));
            if (game_setting.bomb.Alive() && HasAuthority)
            {
                game_setting.bomb.Base();
            }
        }
    }

    private void PutOnGround(Entity point, float lift)
    {
        if (Physics.Raycast(point.Position + Vector3.Up * 100, Vector3.Down, out var ground, 200, layer_mask_spawn))
        {
            point.Position = ground.Point + Vector3.Up * lift;
        }
    }

    private void GroundFlags()
    {
        foreach (var area in game_setting.spawn_area)
        {
            if (!area.flag_point.Alive())
            {
                continue;
            }

            if (area.flag_base.Alive())
            {
                area.flag_base.DestroyNow();
            }

            PutOnGround(area.flag_point, FlagPointLift);
            PlaceFlagStand(area);
        }

        foreach (var side in team)
        {
            var home = SpawnAreaOf(side).flag_point;
            if (side.script_flag.Alive() && home.Alive())
            {
                side.script_flag.Entity.Position = home.Position;
            }
        }
    }

    private void ReadOptions()
    {
        var sceneLanguage = SceneObjects.Find<sc_language>("Language");
        if (sceneLanguage.Alive())
        {
            language = sceneLanguage;
            language.Changed += TranslateNames;
        }

        script_fight_info = SceneObjects.Find<sc_fight_info>("FightInfo");
        multiplayer = Prefs.GetInt(PrefKey.Multiplayer) == 1;
        deaths_count = Math.Max(0, Prefs.GetInt(PrefKey.Bodies, deaths_count));
        catapults_active &= sc_fight_info.Option(PrefKey.Catapults, 1) != 0;
        rams_active &= sc_fight_info.Option(PrefKey.Rams, 1) != 0;
        towers_active &= sc_fight_info.Option(PrefKey.Towers, 1) != 0;
        in_tower_active = false;
        offline_kills_list = Prefs.GetInt(PrefKey.Kills) == 1;
        online_kills_list = Prefs.GetInt(PrefKey.KillsOnline) == 1;
        weapon_drop_shot = Prefs.GetInt(PrefKey.DropWhenShot) == 1;
        ReadMarkerOptions();
    }

    /// <summary>Soldiers are called by what they are, but for those who stand for a player.</summary>
    private void TranslateNames()
    {
        foreach (var soldier in man)
        {
            if (soldier.Alive() && !soldier.player_info.Alive())
            {
                soldier.player_name = soldier.unit.name_text = script_info.GetUnitName(soldier.unit);
            }
        }
    }

    private void ReadOfflineSetUp()
    {
        if (game_mod == EnumGameMod.Change)
        {
            game_mod = (EnumGameMod)Math.Clamp(Prefs.GetInt(PrefKey.GameMode), 0, GameModes.Count - 1);
        }

        Log.Info($"({(int)game_mod}){game_mod}");
        bots = Prefs.GetInt(PrefKey.Bots);
        max_bots = Prefs.GetInt(PrefKey.MostBots);
        horses = Prefs.GetInt(PrefKey.MostHorses);
        catapults = Prefs.GetInt(PrefKey.MostCatapults);
        if (game_mod.IsTeamMode)
        {
            // The rules of a quick battle; the campaign and custom battles have no such switches to bring them back.
            bows = Prefs.GetBool(PrefKey.Bows, bows);
            aim = Prefs.GetBool(PrefKey.QuickBattleAim, aim);
        }

        for (int slot = 0; slot < team_info.Length; slot++)
        {
            var side = new ClassTeam { clan = Math.Clamp(Prefs.GetInt("team_" + slot), 0, script_info.clan.Count - 1) };
            if (script_fight_info.Alive() && script_fight_info.flag.HasIndex(slot))
            {
                side.flag = script_fight_info.flag[slot];
                ShowBanner(slot, script_info.flag.HasIndex(side.flag) ? script_info.flag[side.flag].res_image.LoadAsync() : null);
            }
            else
            {
                ShowDefaultBanner(slot);
            }

            AddTeam(side, slot);
        }
    }

    private bool TryReadRoomSetUp()
    {
        if (!RoomProperties.TryRead(Network.RoomProperties, out var room) || !room.Fits(script_info.clan.Count))
        {
            return false;
        }

        horses = room.Horses;
        catapults = room.Catapults;
        bows = room.Bows;
        aim = room.Aim;
        admin_master_client = room.Official > 0;
        game_mod = room.Mode;
        bots = room.Bots;
        max_bots = Prefs.GetInt(PrefKey.MostBots, max_bots);
        for (int slot = 0; slot < team_info.Length; slot++)
        {
            if (room.Clans.HasIndex(slot) && room.Clans[slot] > 0)
            {
                AddTeam(new ClassTeam { clan = room.Clans[slot] }, slot);
            }

            ShowDefaultBanner(slot);
        }

        return team.Count > 0;
    }

    private void ShowDefaultBanner(int slot) => ShowBanner(slot, Resources.Load<Texture>(slot == 0 ? "flag_39" : "flag_37"));

    private void ShowBanner(int slot, Texture? picture)
    {
        if (team_info[slot].flag_material is { } cloth)
        {
            cloth.MainTexture = picture;
        }
    }

    private void SwitchModeObjects()
    {
        if (!game_setting.mod.HasIndex((int)game_mod))
        {
            return;
        }

        var objects = game_setting.mod[(int)game_mod];
        Array.ForEach(objects.activate_object, entry => WindowKit.Show(entry, true));
        Array.ForEach(objects.deactivate_object, entry => WindowKit.Show(entry, false));
        Array.ForEach(objects.create_object, name => CreateObjectRes(name, null));
        foreach (var (slot, level) in game_setting.siege_defence.Zip(objects.siege_defence))
        {
            slot.siege_index = level;
        }
    }

    private void StartTeamMode()
    {
        script_network.AddPlayer();
        foreach (var slot in game_setting.siege_towers)
        {
            if (slot.stop_ob.Alive())
            {
                slot.stop_ob.Enabled = false;
            }
        }

        if (MenuEntry.catapults)
        {
            PlaceDefencePlatforms();
        }
    }

    private void ShowTown()
    {
        if (script_town.Alive())
        {
            script_town.Entity.Active = true;
        }
    }

    private void PlaceFlagStand(ClassSpawnArea area)
    {
        if (area.flag_point.Alive())
        {
            area.flag_base = res_object.flag_base.LoadAsync()?.Instantiate(area.flag_point.Position, area.flag_point.Rotation);
        }
    }

    private void CreateSharedObjects()
    {
        if (game_mod.HasGameObjects)
        {
            if (Network.IsConnected && Prefs.GetInt(PrefKey.CreateGameAtOnce) == 1)
            {
                Spectator();
            }

            CreateStartingBots();
            script_network.LoadBanList();
        }

        switch (game_mod)
        {
            case EnumGameMod.LevelInterior:
                if (scrip_fight.Alive())
                {
                    scrip_fight.Enabled = true;
                }

                ShowTown();
                break;
            case EnumGameMod.Bomb:
                CreateBomb();
                break;
            case EnumGameMod.CaptureFlag:
                CreateFlags();
                break;
        }
    }

    private void CreateBomb()
    {
        // A creator who left in the middle of it has made it already.
        if (game_setting.bomb.Alive() || res_object.bomb.LoadAsync() is not { } template || !game_setting.bomb_base_point.Alive())
        {
            return;
        }

        var bomb = NetObjects.CreateForRoom(template, game_setting.bomb_base_point.Position, Quaternion.Identity).Get<sc_bomb>()!;
        bomb.script_game = this;
        game_setting.bomb = bomb;
    }

    private void CreateFlags()
    {
        for (int index = 0; index < team.Count; index++)
        {
            var home = SpawnAreaOf(team[index]).flag_point;
            if (team[index].script_flag.Alive() || !home.Alive() || res_object.flag.LoadAsync() is not { } template)
            {
                continue;
            }

            var flag = NetObjects.CreateForRoom(template, home.Position, home.Rotation).Get<sc_flag>()!;
            flag.script_game = this;
            team[index].script_flag = flag;
            flag.SetTeam(index);
        }
    }

    private void TakeLevelFromCampaign()
    {
        if (script_fight_info.Alive())
        {
            Log.Info("StartMod script_fight_info");
            level_info.level = script_fight_info.level;
            level_info.level_settings = script_fight_info.level_settings;
            level_info.landscape = script_fight_info.landscape;
            level_info.landscape_texture = script_fight_info.landscape_texture;
            level_info.forest = script_fight_info.forest;
            level_info.trees_count = script_fight_info.trees_count;
        }
        else if (scrip_fight.Alive() && scrip_fight.set_landscape >= 0)
        {
            level_info.landscape = scrip_fight.set_landscape;
        }
    }

    private void StartCustomBattle()
    {
        ChooseLandscape();
        if (!scrip_fight.Alive())
        {
            return;
        }

        scrip_fight.tactic_team = Math.Clamp(Prefs.GetInt(PrefKey.DefendingTeam), 0, 1);
        if (scrip_fight.fire_stone_active)
        {
            Array.Fill(scrip_fight.fire_stones, CustomBattleFireStones);
        }
    }

    private void ChooseLandscape()
    {
        int chosen = Prefs.GetInt(PrefKey.Landscape);
        level_info.landscape = chosen == 0 ? Rand.Range(0, RandomLandscapes) : chosen - 1;
    }

    /// <summary>What the menu says of the running mode: whether it has horses and catapults.</summary>
    private ClassGameMod MenuEntry => script_info_simple.game_mod[(int)game_mod];

    private ClassSpawnArea SpawnAreaOf(ClassTeam side) => game_setting.spawn_area.AtOrNearest(side.spawn_area_index);
}
