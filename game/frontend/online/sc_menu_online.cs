/// <summary>The online window in its immediate form, around the room browser.</summary>
public class sc_menu_online : Component, IMenuWindow, IGoesBack
{
    public sc_main_menu script_menu;
    public sc_language script_language;
    public sc_info_simple script_info_simple;
    public gui_servers_list servers_list;
    public gui_label label_network_status;
    public gui_mobile_label label_player_name;
    public gui_mobile_label label_password;
    public gui_button2 but_create_game;

    /// <summary>Makes a room in spite of the warning.</summary>
    public gui_button2 but_create_game_es;
    public gui_button2 but_password_back;
    public gui_button2 but_password_join;
    public gui_box[] label_name = [];
    public Entity? password_window;
    public Entity? emptyservers_window;

    // What each prompt hides while it is open.
    public Entity[] password_elements = [];
    public Entity[] emptyservers_elements = [];
    public int online_count;

    public void Activate()
    {
        label_player_name.text = script_info_simple.prifile_info.name;
        for (int i = 0; i < label_name.Length; i++)
        {
            label_name[i].text = script_language[MenuText.GameName + i];
        }
    }

    public void OpenPassword(bool _enabled)
    {
        Prompt(password_window, password_elements, _enabled);
        if (_enabled)
        {
            label_password.Focus();
        }
    }

    public void OpenEmptyServers(bool _enabled) => Prompt(emptyservers_window, emptyservers_elements, _enabled);

    /// <summary>Closes an open prompt, or else leaves the page.</summary>
    public void Back()
    {
        if (Array.Exists([password_window, emptyservers_window], static prompt => prompt.Alive() && prompt.Active))
        {
            ClosePrompts();
        }
        else
        {
            Get<sc_menu_window>()!.Back();
        }
    }

    protected override void OnFrame()
    {
        script_info_simple.prifile_info.name = label_player_name.text;
        string create = script_language[MenuText.CreateGame];
        if (script_menu.quorvel < 1)
        {
            but_create_game.text = but_create_game_es.text = create;
        }
        else
        {
            but_create_game.text = $"QR({script_menu.quorvel}){create}";
        }

        label_network_status.color = Lobby.StatusColor;
        label_network_status.gui_style?.TextColor = Lobby.StatusColor;
        label_network_status.text = Lobby.Status(script_menu, online_count);
        PollButtons();
        online_count = Lobby.Count(script_menu);
    }

    private static void Prompt(Entity? prompt, Entity[] hidden, bool open)
    {
        foreach (var element in hidden)
        {
            element.Active = !open;
        }

        WindowKit.Show(prompt, open);
    }

    private void PollButtons()
    {
        if (WindowKit.TakePress(but_create_game))
        {
            if (script_menu.empty_servers > script_menu.empty_servers_max)
            {
                OpenEmptyServers(true);
            }
            else
            {
                Create(0);
            }
        }

        if (WindowKit.TakePress(but_create_game_es))
        {
            OpenEmptyServers(false);
            Create(Lobby.PatienceMinutes);
        }

        if (WindowKit.TakePress(but_password_join) || label_password.Entity.ActiveInScene && Input.Pressed(Key.Enter))
        {
            JoinLocked();
        }

        if (WindowKit.TakePress(but_password_back))
        {
            ClosePrompts();
        }
    }

    private void ClosePrompts()
    {
        label_password.text = "";
        Prefs.SetInt(PrefKey.CloseServer, 0);
        OpenPassword(false);
        OpenEmptyServers(false);
    }

    private void Create(int patienceMinutes)
    {
        Prefs.SetInt(PrefKey.CloseServer, patienceMinutes);
        if (script_menu.Error(false))
        {
            script_menu.OpenWindow(sc_main_menu.EnumMenuWindow.maps);
        }
    }

    private void JoinLocked()
    {
        string typed = label_password.text;
        label_password.text = "";
        if (typed.Length == 0)
        {
            script_menu.ErrorLog(MenuText.WrongPassword);
            return;
        }

        OpenPassword(false);
        script_menu.current_room = servers_list.password_room;
        script_menu.Join(script_menu.current_room, typed, () => OpenPassword(true));
    }
}
