/// <summary>Turns the local player's keys, mouse and fingers into orders for his soldier, and keeps the battle screen in step.</summary>
public partial class sc_player : Component
{
    private const int PlayerLayer = 17;
    private const float StartingPitch = 9;
    private const float AdvertDelay = 3;
    private const float HitFlashSeconds = 0.5f;

    public sc_game script_game;
    public sc_info script_info;
    public sc_input script_input;
    public sc_camera2 script_camera;
    public windows? script_windows;
    public sc_language language;
    public in_joystick joystick;
    /// <summary>The pointer is caught while the player steers.</summary>
    public bool cursor_lock;
    public Entity? squad_menu;

    public sc_man? script_man;
    /// <summary>This frame's wish to move, as the soldier sees it.</summary>
    public Vector3 temp_direction;
    public Vector3 attack_direction;
    public float timer_attack_direction;
    public float run_timer;

    // What he could mount or man.
    public sc_horse? script_near_horse;
    public sc_siege? script_near_siege;
    public float timer_find;
    /// <summary>The use button's pictures: a horse, each kind of engine, the oil pot.</summary>
    public Sprite?[] texture_use = [];

    // Aiming.
    public bool find_enemy;
    public sc_man? script_man_enemy;
    public float aim_timer;
    public float aim_find_timer;
    public Vector3 camera_ray_pos;

    /// <summary>The tip of the couched lance.</summary>
    public Vector3 horse_cross_poss;
    public LayerMask layer_mask_cross;
    public Template? target_plane_ob;
    public sc_enemy_point? target_plane;
    /// <summary>Entries 1 and 2 are the back and the filling of the plain health bar.</summary>
    public Texture?[] textures = [];

    // Cameras.
    /// <summary>The presets that the player goes through, and the one that he has chosen.</summary>
    public int[] cameras = [];
    public int cam_index;
    public int cam_spec_index;
    public float timer_next_target;

    // Bars and labels.
    public gui_label? lab_money_add;
    public bool money_add;
    public float timer_money;
    public string money_text = "";

    // For a scene's author; no rule reads these.
    public float health_procent;
    public float health_horse_procent;
    public float health_shield_procent;
    public gui_label? lab_money;
    public List<int> inventory = [];
    public List<int> inventory2 = [];
    public int max_inventory = 12;
    public int money = 500;
    public int health_add;
    public int medicament;
    public int[] cameras_siege = [];

    private (int Level, string Word) shownLevel;

    /// <summary>What he held when he joined a crew.</summary>
    private (sc_man? Man, int Weapon, bool Shield) laidAside;
    private float leanUntil;

    private int ChosenCamera => cameras[cam_index];

    /// <summary>Keys and buttons are the player's only while no window or command view wants them.</summary>
    private bool Listens => script_input.Entity.ActiveInScene && !Gui.IsTyping && !Drel.sc_settings.gui_input_disabled
        && !(script_windows.Alive() && script_windows.current_window != EnumWindow.none);

    /// <summary>A click with a free pointer is meant for a button.</summary>
    private static bool MouseSteers => Input.PointerCaught;

    public void Load()
    {
        cam_index = Math.Clamp(Prefs.GetInt(PrefKey.Camera), 0, cameras.Length - 1);
        find_enemy = Prefs.GetInt(PrefKey.Aim) == 1;
        script_input.ui_but_aim.pressing = find_enemy;
    }

    /// <summary>Called on every way out of a battle. The player's choices are stored as he makes them, so nothing is left to do.</summary>
    public void Save()
    {
    }

    public void SetPlayer(sc_man _player)
    {
        script_man = _player;
        _player.Entity.Layer = PlayerLayer;
        SetHorse(false);
        _player.Interpolate(true);

        // A free camera, or one left on an engine, would not follow him.
        script_camera.SetCamera(ChosenCamera, _player.Entity);

        // On its way to him it would pass through walls and ships.
        script_camera.Cut();
        script_camera.SetRotationHor(_player.Entity.Euler.Y);
        script_camera.rotate_y = StartingPitch;
        script_input.input_spectator.Active = false;
        script_input.joystick.direction = Vector2.Zero;
        UpdateWeaponIcon();
    }

    public void SetHorse(bool _index) => joystick.min_magnitude = _index ? 0.1f : 0.6f;

    public void ResetPlayer()
    {
        script_man = null;
        script_camera.SetTargetNull();
    }

    public void PlayerDeath()
    {
        script_input.attack_area.Reset();
        CloseWeaponList();
        script_input.input_voice.Active = false;
        if (script_camera.index != ChosenCamera)
        {
            script_camera.SetCamera(ChosenCamera);
        }

        WindowKit.ShowObjectOf(target_plane, false);

        // An advert stops time, and a master's time is everyone's.
        if (!Network.IsMaster)
        {
            Invoke(nameof(ShowAdvert), AdvertDelay);
        }
    }

    public void AddExperience(int _num)
    {
        ExperienceEffect();
        script_info.AddExperience(_num);
        if (script_info.add_level)
        {
            script_game.OpenWindow(EnumWindow.level);
        }
    }

    public void OpenLevel()
    {
        script_game.OpenWindow(EnumWindow.level);
        Prefs.SetInt("open_level", 1);
    }

    public void ExperienceEffect()
    {
        script_input.cross_hit.Enabled = true;
        Functions.Invoke(this, nameof(HitEffectFalse), HitFlashSeconds);
    }

    public void HitEffectFalse() => script_input.cross_hit.Enabled = false;

    /// <summary>Behind an open window it starts only after the first soldier has come, and his view must be the chosen one.</summary>
    protected override void OnCreate() => Load();

    protected override void OnStart()
    {
        language = sc_language.instance;
        script_game = Get<sc_game>()!;
        script_windows = script_game.script_windows;
        target_plane = target_plane_ob?.Instantiate().Get<sc_enemy_point>();
    }

    protected override void OnFrame()
    {
        if (script_game.pause)
        {
            return;
        }

        bool alive = script_man.Alive() && script_man.Enabled && !script_man.death;
        Input.PointerCaught = WantsPointer(alive);
        UpdateObjectiveMarkers();
        UpdateSquadButton();
        if (!script_game.aim && script_input.ui_but_aim.Enabled)
        {
            script_input.ui_but_aim.SetEnabled(false);
        }

        UpdateMoneyLabel();

        script_input.input_man.Active = alive;
        script_input.input_spectator.Active = !alive;
        if (alive)
        {
            Steer(script_man!);
        }
        else
        {
            Spectate();
        }
    }

    protected override void OnLateFrame()
    {
        if (!script_game.pause && script_man.Alive() && script_man.Enabled && !script_man.death)
        {
            PlaceLanceMark(script_man);
        }
    }

    protected override void OnDisable()
    {
        Input.PointerCaught = false;
        if (script_man.Alive() && script_man.script_siege.Alive())
        {
            Halt(script_man, script_man.script_siege);
        }
    }

    protected override void OnDestroy() => squad_menu = null;

    private static void Show(gui_convas_button button, bool shown)
    {
        if (button.Enabled != shown)
        {
            button.SetEnabled(shown);
        }
    }

    private void Steer(sc_man man)
    {
        UpdateBars(man);
        Practise(man);
        UpdateAttackControls(man);
        UpdateTargetMarker(man);
        UpdateEnemyHealth();
        temp_direction = Vector3.Zero;
        if (Listens)
        {
            ChooseAttackDirection(man);
            Face(man);
            Move(man);
            Fight(man);
            ChooseWeapon(man);
            Speak(man);
            SwitchAimAssist();
            if (!man.script_siege.Alive())
            {
                LookOnFoot(man);
            }

            ChangePace(man);
        }

        UseHorseOrEngine(man);
        TakeUpArms(man);
        UpdateCrosshairs(man);
        AimAtScreenCentre(man);
        aim_find_timer += Time.Delta;
        if (aim_find_timer >= TargetSearchSeconds)
        {
            FindEnemyDot();
        }

        AssistAim(man);
    }

    /// <summary>Between the arena's fights the pointer belongs to its panel.</summary>
    private bool WantsPointer(bool alive) =>
        cursor_lock && Listens && script_camera.controll && !script_camera.mobile && !Input.Held(BattleKeys.FreePointer)
        && !script_input.list_weapon.Enabled && (alive || script_game.game_mod != EnumGameMod.Arena);

    private void UpdateSquadButton()
    {
        var button = script_input.ui_but_squad;
        if (WindowKit.Take(ref button.down_pressed))
        {
            button.SetEnabled(false);
            if (!squad_menu.Alive())
            {
                squad_menu = Resources.Need<Template>("SquadControll").Instantiate();
            }

            squad_menu.Active = true;
            script_input.Entity.Active = false;
            if (squad_menu.Get<sc_squad_controll>() is { } command)
            {
                command.Activate(true);
            }
        }

        if (script_game.scrip_fight.Alive())
        {
            Show(button, script_game.scrip_fight.fight_sit[0].create && script_game.AllowsSquads);
        }
    }

    private void ShowAdvert()
    {
        if (M_Ads.sc_ads.instance.Alive())
        {
            M_Ads.sc_ads.instance.ShowInterstitialAd(true);
        }
    }
}
