/// <summary>The menu's header: the player's name and avatar.</summary>
public class sc_menu : Component
{
    public sc_main_menu script_menu;
    public UiText text_name;
    public UiImage image_avatar;

    protected override void OnFrame()
    {
        text_name.Text = script_menu.script_info_simple.prifile_info.name;
        image_avatar.Sprite = script_menu.script_info_simple.GetAvatar().sprite.LoadAsync();
    }
}

/// <summary>A button for each language, in its own script.</summary>
public class sc_menu_language : Component, IGoesBack
{
    public sc_main_menu script_menu;
    public sc_language script_language;
    public gui_button2[] button = [];
    public gui_button2 button_back;
    public gui_label label;

    public void Back()
    {
        var slide = Entity.Get<gui_button_animation>();
        if (slide.Alive())
        {
            slide.Animate(false);
        }

        script_menu.Back();
        script_menu.ActivateLanguageGUI();
    }

    protected override void OnFrame()
    {
        label.text = script_language.menu_language.Get(0, script_language.language);
        if (sc_menu_window.Captioned(button_back, script_language.Back))
        {
            Back();
        }

        for (int i = 0; i < button.Length; i++)
        {
            if (sc_menu_window.Captioned(button[i], script_language.menu_language.Get(0, i)))
            {
                script_menu.SetLanguage(i);
            }

            button[i].select = i == script_language.language;
        }
    }
}

/// <summary>Asks before a new campaign, before continuing one, or before leaving the game.</summary>
public class sc_menu_question : Component
{
    public const int NewGame = 0;
    public const int Continue = 1;
    public const int Leave = 2;
    public const string PlayerName = "Player";
    public const string ClanName = "Player State";

    public sc_main_menu script_menu;
    public sc_language script_language;

    /// <summary>Yes, then No.</summary>
    public gui_button2[] button = [];
    public gui_label label;
    public int type;

    private static SaveSlot Slot => new(Prefs.GetInt(PrefKey.SaveIndex));

    /// <summary>Lets the current slot begin anew.</summary>
    public void ResetSave() => Slot.Begin(Slot.Set, Slot.Label);

    public void Yes()
    {
        if (type == Leave)
        {
            App.Quit();
        }

        if (type is not (NewGame or Continue))
        {
            return;
        }

        if (!DataFolder.TryClaim())
        {
            script_menu.Log(SaveSlot.PlayedElsewhere, true);
            return;
        }

        SaveSlot.Refresh();
        if (type == NewGame || !Slot.IsSaved)
        {
            ResetSave();
        }

        script_menu.script_info_simple.LoadScene(EnumModScene.GlobalMap, true);
    }

    protected override void OnFrame()
    {
        label.text = script_language.menu_question[type];
        if (sc_menu_window.Captioned(button[0], script_language[ButtonText.Yes]))
        {
            Yes();
        }

        if (sc_menu_window.Captioned(button[1], script_language[ButtonText.No]))
        {
            script_menu.Back();
        }
    }
}

/// <summary>What is new, as a page of the history.</summary>
public class sc_menu_whatsnew : Component
{
    public sc_main_menu script_menu;
    public sc_language script_language;
    public gui_button2 button_back;

    protected override void OnFrame()
    {
        if (sc_menu_window.Captioned(button_back, script_language.Back))
        {
            script_menu.Back();
        }
    }
}

/// <summary>Asks for stars; a good rating leads to the store's page.</summary>
public class sc_menu_rate : Component
{
    private const int BestPoorStar = 2;
    private const float ClosingDelay = 1;

    public string link = "";
    public gui_new_button[] button_star = [];
    public string rate_key = "rate1";

    public void SetRate(int _star)
    {
        Prefs.SetInt(rate_key, _star);
        for (int i = 0; i < button_star.Length; i++)
        {
            button_star[i].selected = i <= _star;
        }
    }

    public void Close() => Entity.Active = false;

    protected override void OnStart()
    {
        if (Prefs.Has(rate_key))
        {
            SetRate(Prefs.GetInt(rate_key));
        }
    }

    protected override void OnFrame()
    {
        int star = Array.FindIndex(button_star, static button => button.down_pressed);
        if (star < 0)
        {
            return;
        }

        SetRate(star);
        if (star > BestPoorStar)
        {
            App.OpenLink(link);
        }

        Functions.Invoke(this, nameof(Close), ClosingDelay);
    }

    protected override void OnDisable() => CancelInvoke();
}

/// <summary>A panel of links to other games; it notes which ones were followed.</summary>
public class sc_game_ads : Component
{
    private const int Followed = 3;

    public gui_button_link[] button = [];
    public gui_label[] button_install = [];

    /// <summary>The caption by language; one that the list lacks reads the first.</summary>
    public string[] text_install = [];
    public int language;

    // For a scene's author; no rule reads this.
    public Entity[] game = [];

    protected override void OnStart() => language = Prefs.GetInt(PrefKey.Language);

    protected override void OnFrame()
    {
        for (int i = 0; i < button.Length; i++)
        {
            if (button[i].down_pressed)
            {
                Prefs.SetInt($"count_game_link{i}", Followed);
            }
        }

        foreach (var caption in button_install)
        {
            caption.text = text_install.ElementAtOrDefault(language) ?? text_install.FirstOrDefault("");
        }
    }
}

/// <summary>A page that teaches.</summary>
public class wn_tutorials : sc_window
{
    public void Back()
    {
        if (script_menu.Alive())
        {
            script_menu.Back();
        }
    }
}

/// <summary>Passes a canvas window's wishes on to the menu.</summary>
public class wn_window_controller : sc_window
{
    public void Back()
    {
        if (script_menu.Alive())
        {
            script_menu.Back();
        }
    }

    public void OpenWindowFon(int _window)
    {
        if (script_menu.Alive())
        {
            script_menu.OpenWindowFon(_window);
        }
    }
}

/// <summary>Web addresses for buttons to open.</summary>
public class sc_link : Component
{
    public string[] link = [];

    public void OpenURL(int _index) => App.OpenLink(link[_index]);
}

/// <summary>A web address for a button to open.</summary>
public class sc_link_simple : Component
{
    public string link = "";

    public void OpenURL() => App.OpenLink(link);
}
