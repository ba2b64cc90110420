/// <summary>The battle's windows; a value is the window's place in the manager's table.</summary>
public enum EnumWindow
{
    none = 0,
    level = 1,
    button_opt = 2,
    player_list = 3,
    winner = 4,
    units = 5,
    chat = 6,
    shop = 7,
    dialog = 8,
    menu = 9,
    fight_loss = 10,
    fight_soldiers = 11,
    vote = 12,
    custom_battle = 13,
    menu_options = 14,
}

/// <summary>One battle window, and what becomes of the battle while it is open.</summary>
public class ClassWindow
{
    public EnumWindow name;
    public Entity? window;
    public ResourcesTransform window_res = new();

    /// <summary>The time scale, offline.</summary>
    public int time;
    public bool pause = true;
    public bool _camera;
    public bool camera_controll;
    public bool input;
    public bool _weather;
}

/// <summary>The window manager of every battle: at most one window at a time, and no history.</summary>
public partial class windows : sc_windows
{
    private const float HelpBoxSeconds = 3;
    private const float LoadingSeconds = 0.1f;
    private const int UseAttackButton = 1;

    public sc_game script_game;
    public sc_player? script_player;
    public sc_net_work? script_network;
    public sc_bot_town? script_man_talk;
    public sc_input? script_input;
    public sc_dialog? script_dialog;
    public win_help_aply help_box_aply;

    /// <summary>The player chosen in the player list.</summary>
    public sc_player_info? current_player_info;
    public ClassWindow[] window = [];
    public Entity? input;
    public Entity help_box;
    public Entity canvas;
    public Entity fon_windows;
    public Entity loading;
    public EnumWindow current_window;
    public EnumVoteType current_vote;

    /// <summary>Prefixes the stored places of the touch buttons; raising it forgets them.</summary>
    public int button_save_version;

    /// <summary>Seconds until the next chat line may be sent.</summary>
    public float chat_timer;
    public List<ClassGlobalMapUnit> global_unit_0 = [];
    public List<ClassGlobalMapUnit> global_unit_1 = [];
    public float help_box_timer;
    public float loading_timer;
    public Vector3[] default_but_pos = [];

    // For a scene's author; no rule reads these.
    public sc_body_screen? script_body_screen;
    public Entity? man;
    public int list_index;
    public int question_index;
    public bool select_list;
    public bool question_pressed;
    public bool open_button_options;

    /// <summary>What the battle offers, and has to wait for a window of the player's own.</summary>
    private EnumWindow interrupted;
    private int openedAt;

    public static windows instance
    {
        get
        {
            if (!Singleton<windows>.Value.Alive() && Entity.FindByName("Windows") is var found && found.Alive())
            {
                Singleton<windows>.Value = found.Get<windows>();
            }

            return Singleton<windows>.Value!;
        }
    }

    /// <summary>Enter confirms the open window, but not with the press that has opened it or closed the one before.</summary>
    public bool EnterIsPressed => Input.Pressed(Key.Enter) && Time.Frame != openedAt;

    /// <summary>The player has opened it himself, to write, vote, look something up or change a setting.</summary>
    public bool IsPlayersOwn => OpensForPlayer(current_window);

    /// <summary>
    /// Opens a window of the battle's own accord, or with <see cref="EnumWindow.none"/> closes what it has opened. A window of the
    /// player's own stays, and the battle's comes when he closes that.
    /// </summary>
    public void Offer(EnumWindow _window)
    {
        if (IsPlayersOwn)
        {
            interrupted = _window;
        }
        else
        {
            ActivateWindow(_window);
        }
    }

    /// <summary>Opens a window in place of the open one; <see cref="EnumWindow.none"/> returns to the battle.</summary>
    public void ActivateWindow(EnumWindow _window)
    {
        if (!Exists(_window))
        {
            return;
        }

        if (current_window == EnumWindow.button_opt && Opened<win_button_opt>() is var editor && editor.Alive())
        {
            editor.DeActivateInput();
        }

        Input.HearsDoubleClick = false;
        current_window = Resume(_window);
        openedAt = Time.Frame;
        (help_box.Active, help_box_timer) = (false, 0);
        if (current_window != EnumWindow.none && sc_squad_controll.IsOpen)
        {
            // Its camera and its keys would stay on beside those of the battle.
            sc_squad_controll.instance.Activate(false);
        }

        var entry = window[(int)current_window];
        script_game.Pause(entry.pause, entry.time, entry._weather, entry._camera, entry.input, entry.camera_controll);
        if (script_player.Alive())
        {
            // Also where the battle runs on: its keys and the mouse belong to the window.
            script_player.Enabled = current_window == EnumWindow.none;
        }

        // The battle may close a window at any time, and its preview must not stay in front of the battle's camera.
        if (entry._camera && current_window != EnumWindow.dialog)
        {
            sc_body_screen.Hide();
        }

        if (!entry.window.Alive() && entry.window_res.Has())
        {
            entry.window = CreateWindow(entry.window_res, false);
        }

        foreach (var other in window)
        {
            WindowKit.Show(other.window, other == entry);
        }

        if (entry.window.Alive())
        {
            Activate(entry.window);
        }
    }

    public void Back() => ActivateWindow(EnumWindow.none);

    private static bool OpensForPlayer(EnumWindow window) => window is EnumWindow.chat or EnumWindow.player_list or EnumWindow.vote
        or EnumWindow.menu or EnumWindow.menu_options or EnumWindow.button_opt;

    /// <summary>Makes a window from its template, as large as the screen.</summary>
    public Entity? CreateWindow(ResourcesTransform _window, bool _fon_windows) =>
        WindowKit.CreateWindow(_window, _fon_windows ? fon_windows : canvas);

    public void SelectList(int _index)
    {
        list_index = _index;
        select_list = true;
    }

    public void OpenHelpBox(string _text)
    {
        help_box.Active = true;
        help_box.FindBelow("info")!.Get<gui_label>()!.text = _text;
        help_box_timer = HelpBoxSeconds;
    }

    public void OpenHelpBoxAply(string _text, int _fun) => help_box_aply.Activate(_text, _fun);

    /// <summary>Does what the player agreed to in the question box.</summary>
    public void HelpFunction(int _fun)
    {
        if (_fun != UseAttackButton)
        {
            return;
        }

        ShowAttackButton(true);
        Prefs.SetInt(AttackButtonKey, 1);
    }

    /// <summary>Offers the attack button, once per installation, as soon as no window is open.</summary>
    public void OpenOldControll()
    {
        if (current_window != EnumWindow.none)
        {
            Invoke(nameof(OpenOldControll), 1);
        }
        else if (!Prefs.Has("open_old_controll"))
        {
            Prefs.SetInt("open_old_controll", 1);
            OpenHelpBoxAply(language[HintText.AskOldControls], UseAttackButton);
        }
    }

    public void OpenDialog(EnumDialog _dialog, sc_global_unit _unit, int _interior, Entity? _target) =>
        OpenDialog(talk => talk.LoadDialogFULL(_dialog, _unit, _interior, _target));

    public void OpenDialog(EnumDialog _dialog, ClassGlobalMapUnit _unit, int _interior, Entity? _target) =>
        OpenDialog(talk => talk.LoadDialogFULL(_dialog, _unit, _interior, _target));

    public void OpenDialog(EnumDialog _dialog, ClassGlobalUnit _unit, int _interior, Entity? _target) =>
        OpenDialog(talk => talk.LoadDialogFULL(_dialog, _unit, _interior, _target));

    public void OpenDialog(EnumDialog _dialog, ClassUnit _unit, int _interior, Entity? _target) =>
        OpenDialog(talk => talk.LoadDialogFULL(_dialog, _unit, _interior, _target));

    public void OpenDialog(EnumDialog _dialog, sc_man _unit, int _interior, Entity? _target) =>
        OpenDialog(talk => talk.LoadDialogFULL(_dialog, _unit, _interior, _target));

    public void SetOptFPS()
    {
        var label = script_input.Alive() ? script_input.Entity.GetInChildren<sc_fps>(includeInactive: true) : null;
        if (label.Alive())
        {
            label.DrawFPS();
        }
    }

    public void SetOptPostProcess()
    {
        var camera = Camera.Main;
        if (camera.Alive())
        {
            camera.PostProcessing = Prefs.GetInt(PrefKey.PostProcessing) == 1;
        }
    }

    public void SetShadows() => script_game.LoadLight();

    /// <summary>Shows or hides the loading overlay; with <paramref name="_disabled"/> it goes by itself a moment later.</summary>
    public void Loading(bool _enabled, bool _disabled)
    {
        loading.Active = _enabled;
        if (_disabled)
        {
            loading_timer = LoadingSeconds;
        }
    }

    public void LoadingDisabled()
    {
        loading.Active = false;
        loading_timer = 0;
    }

    public void InputFalse() => WindowKit.Show(input, false);

    protected override void OnCreate()
    {
        Singleton<windows>.Value = this;
        FindNeighbours();
    }

    protected override void OnStart()
    {
        LoadButtonOpt();
        open_button_options = Prefs.GetInt("open_button_opt") == 1;
        SetOptPostProcess();
    }

    protected override void OnFrame()
    {
        if (!PollButtons())
        {
            PollKeys();
        }

        if (help_box_timer > 0 && (help_box_timer -= Time.Delta) <= 0)
        {
            help_box_timer = 0;
            help_box.Active = false;
        }

        // In real time: Escape pressed while the battle loads stops its clock, with the pause menu hidden behind the overlay.
        if (loading_timer > 0 && (loading_timer -= Time.UnscaledDelta) <= 0)
        {
            LoadingDisabled();
        }

        // Offline too, and in real time as the battle stands behind the chat: otherwise one line would be taken and never another.
        chat_timer = MathF.Max(0, chat_timer - Time.UnscaledDelta);
    }

    protected override void OnDestroy()
    {
        Singleton<windows>.Release(this);
        window = [];
    }

    /// <summary>Takes from the scene whatever its builder has not named.</summary>
    private void FindNeighbours()
    {
        language = Found(language)!;
        script_info = Found(script_info)!;
        script_info_simple = Found(script_info_simple)!;
        script_game = Found(script_game)!;
        script_player = Found(script_player);
        script_network = Found(script_network);
        script_input = Found(script_input);
        if (!input.Alive() && script_input.Alive())
        {
            input = script_input.Entity;
        }

        static T? Found<T>(T? named) where T : Component => named.Alive() ? named : Entity.FindComponent<T>();
    }

    /// <summary>A window that the game does not have would pause the battle behind nothing.</summary>
    private bool Exists(EnumWindow name) =>
        name == EnumWindow.none || window[(int)name].window.Alive() || window[(int)name].window_res.LoadAsync() is not null;

    private T? Opened<T>() where T : Component
    {
        var opened = window[(int)current_window].window;
        return opened.Alive() ? opened.Get<T>() : null;
    }

    private void Activate(Entity opened)
    {
        gwnui_language_elements.Localise(opened, language);
        var canvasWindow = opened.Get<sc_window>();
        if (canvasWindow.Alive())
        {
            canvasWindow.Activate(language, script_info, script_info_simple, this);
        }
        else
        {
            opened.Get<IBattleWindow>()?.Activate();
        }
    }

    private void OpenDialog(Action<sc_dialog> load)
    {
        if (!script_dialog.Alive())
        {
            script_dialog = sc_dialog.instance;
        }

        if (!script_dialog.Alive())
        {
            return;
        }

        if (script_game.script_fight_info.Alive())
        {
            script_dialog.build_info = script_game.script_fight_info.build_info;
        }

        load(script_dialog);
        ActivateWindow(EnumWindow.dialog);
    }
}

/// <summary>A battle window without the canvas base class that sets itself up at every opening.</summary>
public interface IBattleWindow
{
    void Activate();
}
