/// <summary>The campaign's window manager: one window at a time, a history for Back, and what one window leaves for the next.</summary>
public partial class global_windows : sc_windows
{
    /// <summary>By <see cref="EnumGWN"/>.</summary>
    public ClassGWSit[] window = [];

    /// <summary>By <see cref="EnumGWindowFon"/>.</summary>
    public ClassFGWN[] window_fon = [];

    /// <summary>The open window, or -1.</summary>
    public int window_num;
    public EnumGWindowFon current_window_fon;

    /// <summary>Window numbers in the order of their last opening, none twice.</summary>
    public List<int> history = [];

    // The scene.
    public sc_global_game script_game;
    public sc_global_player script_player;
    public sc_global_input global_input;
    public sc_info SET_script_info;
    public Entity? input;
    public Entity? camera_transform;
    public Entity? empty_camera;
    public Entity content_windows;
    public Entity fon_windows;
    public ResourcesTextures res_icons_profit = new();
    public ResourcesSprites images_info = new();
    public Sprite?[] icons_but_king = [];
    public UiButton? button_king_ui;

    // A contact on the map: the player's side is 0, the other side 1.
    public sc_global_unit global_unit_1;

    /// <summary>Those still standing.</summary>
    public List<sc_global_unit> unit_0 = [];
    public List<sc_global_unit> unit_1 = [];

    /// <summary>All who entered the clash.</summary>
    public List<sc_global_unit> unit_all_0 = [];
    public List<sc_global_unit> unit_all_1 = [];

    /// <summary>It was the player's army that ran into the other.</summary>
    public bool player_hit_unit;

    /// <summary>The town or castle of the contact; none in the open field.</summary>
    public sc_global_build? siege_build;
    public sc_global_build shop_build;
    public EnumScene scene;

    // Soldiers.
    public ClassGlobalMapUnit global_unit;
    public List<ClassGlobalTypeUnit> global_units = [];
    public EnumGwnTypeUnits type_units;

    /// <summary>The price of a soldier for each of his levels.</summary>
    public int unit_price;
    public int body_screen_interior;
    public sc_global_unit squad_global_unit_0;
    public sc_global_unit squad_global_unit_1;
    public ClassGlobalTypeUnit? menu_skills_unit;
    public int create_solder_type;
    public List<ClassGlobalTypeUnit> deserter = [];
    public List<ClassGlobalTypeUnit> death_soldiers = [];
    public List<ClassInventoryItem> death_horses = [];

    // Shops and inventories.
    public List<ClassInventoryItem> sh_objects = [];
    public bool shop_sale;
    public int inventory_index;
    public int inventory_max;
    public int shop_product_type;
    public int buisnese_index;

    // Politics.
    public int clan_1;
    public sc_global_unit global_town_loss;
    public int town_loss_clan;

    // The row last chosen in each of a window's two lists; the window clears the flags.
    public int list_index_0;
    public int list_index_1;
    public bool select_list_0;
    public bool select_list_1;

    /// <summary>The open conversation returns to the window before it.</summary>
    public bool back;

    /// <summary>The window that follows the next question or notice, or -1.</summary>
    public int back_level = -1;

    // A question or a notice: a row of `gwn_help` between two texts, and the action that waits for a yes.
    public bool apply;
    public int apply_index;
    public int help_index;
    public string help_text_0 = "";
    public string help_text_1 = "";

    // The message windows.
    public string text_info = "";
    public string text_info_help = "";
    public Sprite? text_image;

    /// <summary>The two states that the message is about, if it is about states.</summary>
    public (int First, int Second)? text_clans;
    public bool save_after_close;

    // Hints.
    public Entity help_simple;
    public Entity help_simple_money;
    public wn_help window_help_simple;
    public wn_help window_help_simple_money;
    public bool help;
    public int help_simple_index;
    public string help_simple_text = "";

    // The player's rating of the game.
    public int rate;
    public string rate_key = "rate1";

    // For a scene's author; no rule reads these.
    public sc_global_unit global_unit_0;
    public List<ClassGlobalTypeUnit> units_0 = [];
    public List<ClassGlobalTypeUnit> units_1 = [];
    public int clan_0;
    public int select_list_index;
    public bool rated;

    /// <summary>The key that opened a window closes it again.</summary>
    private (int Button, int Window) openedByKey;

    public static global_windows instance { get => Singleton<global_windows>.Value!; set => Singleton<global_windows>.Value = value; }

    /// <summary>Opens a window in place of the open one; a negative number closes all and lets the map run.</summary>
    public sc_window? ActivateWindow(int _num, bool _history)
    {
        // A slot with nothing in it would pause the map behind no way out.
        if (_num >= 0 && !WindowObject((EnumGWN)_num).Alive())
        {
            return null;
        }

        Input.HearsDoubleClick = false;
        HideOpenWindow();
        window_num = _num;
        if (_num < 0)
        {
            ResumeMap();
        }
        else
        {
            Show(window[_num]);
        }

        // A window may have opened another in its activation; the history then ends with that one.
        if (_history && window_num == _num)
        {
            history.Remove(_num);
            if (_num < 0)
            {
                history.Clear();
            }
            else
            {
                history.Add(_num);
            }
        }

        return Opened<sc_window>();
    }

    public sc_window? OpenWindow(EnumGWN _window, bool _history) => ActivateWindow((int)_window, _history);

    public sc_window? OpenWindow(int _window) => ActivateWindow(_window, true);

    public void Back()
    {
        history.Remove(window_num);
        ActivateWindow(history.Count == 0 ? -1 : history[^1], true);
    }

    public void Close() => ActivateWindow(-1, true);

    /// <summary>A slot's object, made from its template if need be, for whoever must set it up before it opens.</summary>
    public Entity? WindowObject(EnumGWN number)
    {
        if (window.ElementAtOrDefault((int)number) is not { } slot)
        {
            return null;
        }

        if (!slot.window.Alive() && slot.window_ui.Has())
        {
            slot.window = CreateWindow(slot.window_ui, false);
            WindowKit.Show(slot.window, false);
        }

        return slot.window;
    }

    /// <summary>A component of the open window.</summary>
    public T? Opened<T>() where T : class
    {
        var shown = window.ElementAtOrDefault(window_num)?.window;
        return shown.Alive() ? shown.Get<T>() : null;
    }

    public Entity? CreateWindow(ResourcesTransform _window, bool _fon_windows) =>
        WindowKit.CreateWindow(_window, _fon_windows ? fon_windows : content_windows);

    public void CheckOldWindows(Entity _window) => _window.Get<ICampaignWindow>()?.Activate();

    public void OpenWindowFon(EnumGWindowFon _window)
    {
        var left = window_fon[(int)current_window_fon].window;
        if (_window != EnumGWindowFon.siege && current_window_fon == EnumGWindowFon.siege && left.Alive())
        {
            // The siege camp switches the background itself as it ends, and must not be ended a second time by that.
            current_window_fon = _window;
            left.Get<fgwn_siege>()!.SiegeFalse();
        }

        var slot = window_fon[(int)_window];
        current_window_fon = _window;
        script_game.script_camera.controll = slot.camera_controll;
        if (!slot.window.Alive() && slot.window_ui.Has())
        {
            slot.window = CreateWindow(slot.window_ui, true);
        }

        if (slot.touch_limit is { activate: true } limit)
        {
            global_input.SetTouchLimit(limit.x, limit.y);
        }
        else
        {
            global_input.ReSetTouchLimit();
        }

        foreach (var other in window_fon)
        {
            WindowKit.Show(other.window, other == slot);
        }

        if (!slot.window.Alive())
        {
            return;
        }

        gwnui_language_elements.Localise(slot.window, language);
        if (slot.window.Get<sc_window>() is var shown && shown.Alive())
        {
            shown.Activate(language, script_info, script_info_simple, this);
        }
    }

    /// <summary>For windows that change the map's settings while they are open.</summary>
    public void SetWindowSettings(bool _pause, int _time, bool _camera, bool _empty_camera)
    {
        script_game.Pause(_pause, _time);
        WindowKit.Show(camera_transform, _camera);
        WindowKit.Show(empty_camera, _empty_camera);
    }

    public void SelectList(int _num, int _index)
    {
        select_list_index = _index;
        if (_index == 0)
        {
            (list_index_0, select_list_0) = (_num, true);
        }
        else if (_index == 1)
        {
            (list_index_1, select_list_1) = (_num, true);
        }
    }

    /// <summary>The place before which the player camps to take it.</summary>
    public sc_global_build? Besieged =>
        current_window_fon == EnumGWindowFon.siege && window_fon[(int)EnumGWindowFon.siege].window is var camp && camp.Alive()
            ? camp.Get<fgwn_siege>()!.Place : null;

    protected override void OnCreate() => instance = this;

    protected override void OnStart()
    {
        LoadRate();
        SetOptPostProcess();

        // A task outlives the scene in which it was given.
        if (global_input.Alive())
        {
            CheckTask();
        }
    }

    protected override void OnFrame()
    {
        ShowKingButton();
        CarryOutConfirmed();
        CountDownToRating();
        ReadKeys();
    }

    protected override void OnDestroy() => Singleton<global_windows>.Release(this);

    private void HideOpenWindow()
    {
        // A refusal concerns the window that is left, and would cover the next one's title.
        HelpClose();
        window_help_simple.Close();
        window_help_simple_money.Close();
        if (Opened<sc_window>() is var open && open.Alive())
        {
            open.DeActivate();
        }

        WindowKit.Show(window.ElementAtOrDefault(window_num)?.window, false);
    }

    private void ResumeMap()
    {
        SetWindowSettings(false, 1, true, false);
        ShowSurroundings(hud: true, background: true, sun: true);
        sc_body_screen.Hide();
    }

    private void Show(ClassGWSit slot)
    {
        SetWindowSettings(true, slot.time, slot._camera, slot.empty_camera);
        ShowSurroundings(slot.input, slot.fon_windows, slot.light);

        // The figure of the window before must not stay in front of the map.
        if (slot._camera)
        {
            sc_body_screen.Hide();
        }

        var shown = slot.window!;
        if (shown.Get<sc_window>() is var canvas && canvas.Alive())
        {
            canvas.Activate(language, script_info, script_info_simple, this);
        }
        else
        {
            CheckOldWindows(shown);
        }

        shown.Active = window.ElementAtOrDefault(window_num) == slot;
        if (slot.play_sound)
        {
            WindowKit.PlayOwnSound(this);
        }
    }

    private void ShowSurroundings(bool hud, bool background, bool sun)
    {
        WindowKit.Show(input, hud);
        WindowKit.Show(fon_windows, background);
        WindowKit.Enable(script_game.direction_light, sun);
    }
}
