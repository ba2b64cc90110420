using Drel;

/// <summary>The kind of battle that is being set up.</summary>
public enum EnumGameType
{
    quick_battle = 0,
    global_game = 1,
    custom_battle = 2,
}

/// <summary>A menu window without the canvas base class that sets itself up at every opening.</summary>
public interface IMenuWindow
{
    void Activate();
}

/// <summary>A menu window that has more to do on leaving than to go back; Escape leaves it this way.</summary>
public interface IGoesBack
{
    void Back();
}

/// <summary>The main menu: its windows and their history, its message line, and the battle set-up that the windows edit.</summary>
public partial class sc_main_menu : sc_windows
{
    private const float MessageSeconds = 5;
    private const float ReconnectSeconds = 1;
    private const float SavesSeconds = 1;

    public float current_version = 1;
    public float online_version = 1;

    /// <summary>What the room service is told; only equal versions meet.</summary>
    public string version = "1.0";
    public string room_name = "Game Name";
    public EnumScene current_map;
    public string password = "";

    /// <summary>May use the reserved names.</summary>
    public bool admin;
    public bool multiplayer;

    /// <summary>The menu opens rooms by itself, for a host that nobody attends.</summary>
    public bool auto_create_game;
    public bool bows = true;
    public bool aim = true;

    /// <summary>The save slots are opened for a new campaign, not to continue one.</summary>
    public bool new_game = true;
    public EnumMenuWindow window_num;
    public EnumMenuWindow window_old_num;

    /// <summary>0 is any; the others count the landscapes from 1.</summary>
    public int landscape;

    /// <summary>0 is any, 1 sunny, 2 rain or snow.</summary>
    public int weather;
    public int bots = 8;
    public int max_bots = 100;
    public int max_players = 32;
    public int max_horses = 2;
    public int max_catapults = 2;

    // The lobby, as the online window last counted it.
    public int bots_count;
    public int empty_servers;
    public int empty_servers_max = 5;

    /// <summary>Above 0, rooms made here call themselves official.</summary>
    public int quorvel;

    /// <summary>Raising it lifts every player's ban once.</summary>
    public int ub_version;
    public RoomInfo? current_room;
    public ClassMenuLoadingInfo loading_info = new();
    public EnumGameType game_type;
    public EnumMenuWindowFon current_window_fon;

    /// <summary>The content sets that a campaign can be played in.</summary>
    public List<ClassMenuMod> mods = [];

    /// <summary>The clan of each team slot; 0 is none.</summary>
    public int[] current_clans = new int[RoomProperties.TeamSlots];

    /// <summary>The maps on offer, by <see cref="EnumGameType"/>.</summary>
    public ClassInts[] game_mod_maps = [];

    // What the unattended host picks from.
    public int[] ac_map = [];
    public int[] ac_mod = [];

    public Entity?[] window = [];
    public ResourcesTransform[] window_res = [];
    public ClassFonWindow[] window_fon = [];

    /// <summary>A decoration for each language.</summary>
    public Entity[] language_gui = [];
    public List<int> windows_history = [];
    public gui_label log_label;
    public UiDropDown drop_down_lang;
    public sc_menu_controll? menu_controll;
    public Entity canvas;

    /// <summary>Plays the menu's music.</summary>
    public AudioSource audio_source;
    public Color color_log_red;
    public Color color_log_text_red;
    public Color color_log_green;
    public Color color_log_text_green;
    public string log = "";
    public float log_timer;
    public float ac_timer;
    public float connect_timer;
    private float saves_timer;
    public bool log_enabled;

    public enum EnumMenuWindow
    {
        back = -1,
        menu = 0,
        new_game = 1,
        continue_game = 2,
        language = 3,
        options = 4,
        whats_new = 5,
        toturials = 6,
        exit = 7,
        save_slot = 8,
        mods = 9,
        create_game = 10,
        online_ofline = 11,
        online = 12,
        maps = 13,
        game_mods = 14,
        loading = 15,
        profile = 17,
        rate_app = 18,
        global_game_mods = 20,
        cb_settings = 21,
    }

    public enum EnumMenuWindowFon
    {
        none = 0,
        whats_new = 1,
    }

    public static sc_main_menu instance { get => Singleton<sc_main_menu>.Value!; set => Singleton<sc_main_menu>.Value = value; }

    private Entity? Shown => window.ElementAtOrDefault((int)window_num);

    /// <summary>Switches to a window, making it first if need be, and then does <see cref="Function"/>.</summary>
    public sc_window? ActivateWindow(EnumMenuWindow _window, int _function, bool _history)
    {
        WindowKit.Show(Shown, false);
        window_old_num = window_num;
        window_num = _window == EnumMenuWindow.back ? StepBackInHistory() : _window;
        if (_history && _window is not (EnumMenuWindow.back or EnumMenuWindow.menu))
        {
            windows_history.Add((int)_window);
        }

        if (!Shown.Alive() && window_res.ElementAtOrDefault((int)window_num) is { } template && template.Has())
        {
            window[(int)window_num] = CreateWindow(template);
        }

        var opened = Shown;
        var canvasWindow = opened.Alive() ? Activate(opened) : null;
        WindowKit.Show(opened, true);
        Function(_function);
        return canvasWindow;
    }

    public void OpenWindow(int _window) => OpenWindow((EnumMenuWindow)_window);

    public void OpenWindow(EnumMenuWindow _window) => ActivateWindow(_window, 0, true);

    public void Back() => OpenWindow(EnumMenuWindow.back);

    /// <summary>Makes a window from its template, as large as the screen.</summary>
    public Entity? CreateWindow(ResourcesTransform _template) => WindowKit.CreateWindow(_template, canvas);

    public void OpenWindowFon(int _window) => OpenWindowFon((EnumMenuWindowFon)_window);

    /// <summary>Shows a window beside the history, in place of the last such one.</summary>
    public void OpenWindowFon(EnumMenuWindowFon _window)
    {
        WindowKit.Show(window_fon[(int)current_window_fon].window, false);
        current_window_fon = _window;
        var entry = window_fon[(int)_window];
        if (!entry.window.Alive() && entry.window_res.Has())
        {
            entry.window = CreateWindow(entry.window_res);
        }

        if (!entry.window.Alive())
        {
            return;
        }

        entry.window.Active = true;
        Activate(entry.window);
    }

    /// <summary>Ends a switch that was animated.</summary>
    public void AfterActivateWindow()
    {
        WindowKit.Show(window.ElementAtOrDefault((int)window_old_num), false);
        var opened = Shown;
        if (!opened.Alive())
        {
            return;
        }

        opened.Active = true;
        var slide = opened.Get<gui_button_animation>();
        if (slide.Alive())
        {
            slide.Animate(true);
        }
    }

    /// <summary>What a page's button does besides switching: 1 chooses online play, 2 offline play.</summary>
    public void Function(int _index)
    {
        if (_index is ClassButton.GoOnline or ClassButton.GoOffline)
        {
            SetMultiplayer(_index == ClassButton.GoOnline);
        }
    }

    public void SetMultiplayer(bool _multiplayer)
    {
        multiplayer = _multiplayer;
        if (!multiplayer)
        {
            Disconnect();
        }
    }

    public void SetGameType(int _type) => game_type = (EnumGameType)_type;

    public void SetNewGame(bool _new_game) => new_game = _new_game;

    /// <summary>Shows an error (red) or a notice on the message line.</summary>
    public void Log(string _text, bool _red)
    {
        log = log_label.text = _text;
        log_timer = 0;
        log_enabled = log_label.Enabled = true;
        log_label.color = _red ? color_log_red : color_log_green;
        log_label.gui_style?.TextColor = _red ? color_log_text_red : color_log_text_green;
    }

    public void Log(int _row) => Log(language.menu_window[_row], false);

    public void ErrorLog(MenuText row) => ErrorLog((int)row);

    public void ErrorLog(int _row) => Log(language.menu_window[_row], true);

    protected override void OnCreate() => instance = this;

    protected override void OnFrame()
    {
        if (log_enabled && (log_timer += Time.Delta) > MessageSeconds)
        {
            (log, log_timer) = ("", 0);
            log_enabled = log_label.Enabled = false;
        }

        // Whoever was hung up on for what he said is called again only when the player asks for it.
        if (window_num == EnumMenuWindow.online && Network.Trouble != NetTrouble.Flood && (connect_timer += Time.Delta) > ReconnectSeconds)
        {
            CheckInternet();
            connect_timer = 0;
        }

        if (window_num == EnumMenuWindow.menu && (saves_timer += Time.Delta) > SavesSeconds)
        {
            LookForSaves();
            saves_timer = 0;
        }

        if (auto_create_game)
        {
            HostUnattended();
        }

        if (Input.Pressed(Key.Escape) && !sc_settings.gui_input_disabled)
        {
            Escape();
        }
    }

    protected override void OnDestroy()
    {
        Singleton<sc_main_menu>.Release(this);
        (window, window_fon) = ([], []);
    }

    private EnumMenuWindow StepBackInHistory()
    {
        if (windows_history.Count > 0)
        {
            windows_history.RemoveAt(windows_history.Count - 1);
        }

        return (EnumMenuWindow)windows_history.LastOrDefault();
    }

    private sc_window? Activate(Entity opened)
    {
        Input.HearsDoubleClick = false;
        var canvasWindow = opened.Get<sc_window>();
        if (canvasWindow.Alive())
        {
            canvasWindow.Activate(language, null, script_info_simple, this);
        }
        else
        {
            opened.Get<IMenuWindow>()?.Activate();
        }

        return canvasWindow;
    }

    /// <summary>Closes whatever is uppermost; with nothing left to close, it asks whether to leave the game.</summary>
    private void Escape()
    {
        if (WindowKit.CloseOpenList(canvas))
        {
            return;
        }

        var opened = Shown;
        if (current_window_fon != EnumMenuWindowFon.none)
        {
            OpenWindowFon(EnumMenuWindowFon.none);
        }
        else if (window_num == EnumMenuWindow.menu)
        {
            OpenWindow(EnumMenuWindow.exit);
        }
        else if (opened.Alive() && opened.Get<IGoesBack>() is { } page)
        {
            page.Back();
        }
        else if (window_num != EnumMenuWindow.loading)
        {
            Back();
        }
    }

    /// <summary>A background window, and what it is made from at its first opening.</summary>
    public class ClassFonWindow
    {
        public Entity? window;
        public ResourcesTransform window_res = new();
    }
}
