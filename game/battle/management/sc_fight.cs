/// <summary>The field-battle controller: feeds two armies onto the field, wave after wave, and books what becomes of them.</summary>
public partial class sc_fight : Component
{
    private const int DefaultBattleSize = 100;
    private const int StoneFamily = 2;
    private const int StoneType = 16;

    /// <summary><see cref="tactic_team"/> holds the walls.</summary>
    public bool castle;

    /// <summary>The way into the castle is open.</summary>
    public bool can_attack;
    public bool update_solders = true;

    // What a level may insist on.
    public bool set_fight_time;
    public bool set_deactive_trees;
    public bool set_deactive_catapults;
    public bool set_deactive_towers;
    public bool set_dont_check_start_fight;
    public bool set_ambush;

    /// <summary>Side 0 brings only the player's own character.</summary>
    public bool alone;
    public bool fire_stone_active = true;

    /// <summary>The horn has sounded: the first wave is out.</summary>
    public bool fight_ready;
    public bool small_siege_tower;
    public AudioSource? audio_horn;

    /// <summary>Where a castle's defenders get their reinforcements.</summary>
    public sc_area[] support_area = [];
    public ClassFS[] fight_sit = [new(), new()];
    public int[] fire_stones = [0, 0];

    /// <summary>The spawn queue.</summary>
    public List<ClassFU> FU = [];

    /// <summary>The reserves of both sides.</summary>
    public ClassFUALL[] FU_all = [new(), new()];
    public List<ClassFU> FU_siege_0 = [];
    public List<ClassFU> FU_siege_1 = [];

    /// <summary>The armies of side 0.</summary>
    public List<ClassGlobalMapUnit> FU_0 = [];

    /// <summary>The armies of side 1.</summary>
    public List<ClassGlobalMapUnit> FU_1 = [];

    /// <summary>The catalogue items whose models are loaded before anybody spawns.</summary>
    public List<int> resources_object = [];

    /// <summary>The player's catapult stones.</summary>
    public List<ClassInventoryItem> stones = [];
    public ClassAutoFightUnit unit_loss = new();
    public ClassGlobalMapUnit? global_map_player;
    public Drel.drel_spawn_point? spawn_point_0;
    public Drel.drel_spawn_point? spawn_point_1;

    /// <summary>The group of spawn points, and so the distance between the armies.</summary>
    public int fight_dis;

    /// <summary>The soldiers of both sides that are on the field at once.</summary>
    public int fight_scale = 50;
    public int fight_scale_max = 300;
    public int set_fight_scale;
    public int set_fight_distance = -1;
    public int set_landscape = -1;
    public int set_player_spawn_point = -1;
    public int unit_all_scale = 50;
    public int unit_0_scale = 25;
    public int unit_1_scale = 25;
    public int unit_count_0;
    public int unit_count_1;
    public int unit_start_count_0;
    public int unit_start_count_1;
    public int catapults_0 = 10;
    public int catapults_1 = 10;

    /// <summary>How often the player may still be bandaged and sent back.</summary>
    public int respawn_count;
    public int spawn_speed = 5;
    public int enemy_area_radius = 75;
    public int default_ram = 85;
    public float step = 2;
    public float step_castle = 1;
    public float squad_width = 1;
    public sc_game script_game;
    public sc_info script_info;
    public sc_fight_info? script_fight_info;
    public windows? script_windows;
    public int fight_timer;
    public int fight_timer_max = 2;

    /// <summary>The side that holds the castle.</summary>
    public int tactic_team;

    /// <summary>Side 0 has won.</summary>
    public bool winner;

    /// <summary>The battle is over.</summary>
    public bool restart;

    /// <summary>Side 0 is still placing its soldiers.</summary>
    public bool fight_time;

    /// <summary>Side 1 may spawn.</summary>
    public bool ready_to_fight = true;

    /// <summary>The next wave of side 0 starts with the player.</summary>
    public bool respawn_player;
    public bool load_resources_object;
    public bool insert_player_team;
    public bool use_tactic;
    public bool load_recources;
    public int lr_timer;
    public int lr_timer_max = 1;
    public int lr_index;
    public float update_coldiers_timer;

    // For a scene's author; no rule reads these.
    public bool rotate_points = true;
    public Entity? input_ob;
    public List<ClassGlobalUnit> unit_0 = [];
    public List<ClassGlobalUnit> unit_1 = [];
    public int archer_num;
    public int sworder_num;
    public int attack_num;

    /// <summary>Until the armies are known, an empty field is no defeat.</summary>
    private bool armiesLoaded;

    /// <summary>The scene's field-battle controller; not alive where there is none.</summary>
    public static sc_fight instance
    {
        get
        {
            if (!Singleton<sc_fight>.Value.Alive())
            {
                Singleton<sc_fight>.Value = SceneObjects.Find<sc_fight>("Fight");
            }

            return Singleton<sc_fight>.Value!;
        }
        set => Singleton<sc_fight>.Value = value;
    }

    /// <summary>The side that does not hold the castle.</summary>
    public int AttackingSide => Math.Abs(tactic_team - 1);

    public int GetFightScale(int team) => team switch
    {
        0 => unit_0_scale,
        1 => unit_1_scale,
        _ => 0,
    };

    public int GetFightScaleMax() => Math.Max(unit_0_scale, unit_1_scale);

    public ClassFU GetFU(int index) => FU[index];

    public ClassFUALL GetFU_ALL(int side) => FU_all[side];

    public int GetFU_ALL_Count(int side) => FU_all.HasIndex(side) ? FU_all[side].FU.Count : 0;

    /// <summary>
    /// Names the armies; the battle manager has them loaded in its next frame. A negative catapult count changes nothing.
    /// </summary>
    public void SetFightUnits(List<ClassGlobalMapUnit> _FU_0, List<ClassGlobalMapUnit> _FU_1, int _catapults_0, int _catapults_1)
    {
        FU_0 = _FU_0;
        FU_1 = _FU_1;
        catapults_0 = _catapults_0 >= 0 ? _catapults_0 : catapults_0;
        catapults_1 = _catapults_1 >= 0 ? _catapults_1 : catapults_1;
        FU.Clear();
        script_game.load_units = true;
    }

    /// <summary>Ends the placement phase.</summary>
    public void ReadyToFight()
    {
        fight_time = false;
        ready_to_fight = true;
        ShowReadyButton(false);
    }

    public void AddStones()
    {
        stones.Clear();
        stones.AddRange(script_info.inventory[StoneFamily].item.Where(item => (int)script_info.objects[item.index].type == StoneType));
    }

    /// <summary>Developer key: kills up to ten of side 0, never the first of its list.</summary>
    public void Damage0()
    {
        var soldiers = script_game.team[0].man;
        for (int blow = 0; blow < 10 && soldiers.Count > 1; blow++)
        {
            Strike(soldiers[Rand.Range(1, soldiers.Count)], 10000);
        }
    }

    /// <summary>Developer key: kills about half of side 1.</summary>
    public void Damage1()
    {
        var soldiers = script_game.team[1].man;
        for (int blow = 0; blow < soldiers.Count; blow++)
        {
            Strike(Rand.Pick(soldiers), 100000);
        }
    }

    protected override void OnCreate()
    {
        if (!Enabled)
        {
            return;
        }

        instance = this;
        FindServices();
        ReadOptions();
        if (script_fight_info.Alive())
        {
            TakeOverFromCampaign(script_fight_info);
        }

        if (script_windows.Alive())
        {
            script_windows.global_unit_0 = FU_0;
            script_windows.global_unit_1 = FU_1;
        }
    }

    protected override void OnStart()
    {
        // A town enables the controller only after the scene was created.
        FindServices();
        AddStones();
        if (!script_fight_info.Alive() && script_game.game_mod == EnumGameMod.Battle)
        {
            script_game.load_units = true;
        }
    }

    protected override void OnFrame()
    {
        if (script_game.pause || !script_game.start_game)
        {
            return;
        }

        bool fieldBattle = script_game.game_mod.IsFieldBattle;
        if (fieldBattle)
        {
            FeedBattle();
        }

        ObeyDeveloperKeys();
        PointExitArrow();
        if (fieldBattle && script_game.script_input.Alive())
        {
            ShowLoadingBar(script_game.script_input);
        }
    }

    protected override void OnDestroy() => Singleton<sc_fight>.Release(this);

    private void FindServices()
    {
        script_game = sc_game.instance;
        script_info = script_game.script_info;
        script_windows = script_game.script_windows;
        script_fight_info = SceneObjects.Find<sc_fight_info>("FightInfo");
    }

    private void ReadOptions()
    {
        fight_scale = Math.Min(Prefs.GetInt(PrefKey.FightScale, DefaultBattleSize), fight_scale_max);
        if (set_fight_scale > 0)
        {
            fight_scale = fight_scale_max = set_fight_scale;
        }

        if (set_deactive_trees)
        {
            sc_info_simple.current_quality.trees = false;
        }

        if (set_deactive_catapults)
        {
            script_game.game_setting.catapults = false;
        }

        fight_dis = set_fight_distance >= 0 ? set_fight_distance : sc_fight_info.Option(PrefKey.FightDistance, 1);
        use_tactic = Prefs.GetInt(PrefKey.Tactic) == 1;
        if (!castle && !script_game.game_setting.near_fight && (set_fight_time || sc_fight_info.Option(PrefKey.FightTime, 0) == 1))
        {
            fight_time = true;
            ready_to_fight = false;
        }

        fire_stone_active = sc_fight_info.Option(PrefKey.FireStones, 1) == 1;
    }

    private void TakeOverFromCampaign(sc_fight_info handOff)
    {
        tactic_team = handOff.team;
        global_map_player = handOff.global_map_player;
        respawn_count = global_map_player.bandaging / 10;
        SetFightUnits(handOff.FU_0, handOff.FU_1, -1, -1);

        // A visit to a town or an arena brings no siege equipment.
        if (handOff.team_set.Count >= 2)
        {
            fire_stones[0] = fire_stone_active ? handOff.team_set[0].fire_stone : 0;
            fire_stones[1] = handOff.team_set[1].fire_stone;
        }
    }

    private void FeedBattle()
    {
        if (update_solders)
        {
            UpdateSolders();
        }

        if (load_recources)
        {
            LoadRecources();
        }

        if (FU.Count > 0 && !load_recources && (!Network.IsConnected || Network.InRoom))
        {
            CreateFight();
        }
    }

    private void ObeyDeveloperKeys()
    {
        if (Input.Released(Key.Y) && App.Developer)
        {
            Damage0();
        }

        if (Input.Released(Key.U) && App.Developer)
        {
            Damage1();
        }
    }

    private static void Strike(sc_man soldier, float power)
    {
        if (soldier.Alive())
        {
            soldier.Damage(power, Vector3.Zero, 0, null, HitSide.FromPosition, EnumDamageType.none);
        }
    }

    /// <summary>Gives the player's arrow a living enemy to point at. Bomb and flags have markers of their own.</summary>
    private void PointExitArrow()
    {
        var arrow = script_game.script_camera.Alive() ? script_game.script_camera.arrow : null;
        var player = script_game.script_man;
        if (!arrow.Alive() || script_game.game_mod is EnumGameMod.Bomb or EnumGameMod.CaptureFlag)
        {
            return;
        }

        // The rig that carries it goes on to others when the player has fallen.
        if (!Objectives.IsStanding(player) || arrow.target.Alive() && !Objectives.IsStanding(arrow.target.Get<sc_man>()))
        {
            arrow.target = null;
            return;
        }

        if (arrow.target.Alive() || !script_game.team.HasIndex(player.team_enemy))
        {
            return;
        }

        var enemies = script_game.team[player.team_enemy].man;
        var enemy = enemies.Count > 0 ? Rand.Pick(enemies) : null;
        if (enemy.Alive())
        {
            arrow.target = enemy.Entity;
            arrow.Entity.Active = true;
        }
    }

    private void ShowReadyButton(bool shown)
    {
        if (script_game.script_input.Alive())
        {
            script_game.script_input.but_ready_fight.Entity.Active = shown;
        }
    }

    private void ShowLoadingBar(sc_input screen)
    {
        bool loading = lr_index < resources_object.Count;
        screen.bar_tarhsform.Entity.Active = loading;
        if (loading)
        {
            var scale = screen.bar.Entity.LocalScale;
            screen.bar.Entity.LocalScale =
                scale with { X = Maths.Lerp(scale.X, (float)lr_index / resources_object.Count, Time.Delta * 50) };
            screen.text_bar.Text = script_game.language[CampaignText.Loading];
        }
    }
}
