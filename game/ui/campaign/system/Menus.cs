/// <summary>The campaign's pause menu.</summary>
public class gwn_menu : PolledWindow
{
    public const int Resume = 0;
    public const int Save = 1;
    public const int MainMenu = 2;
    public const int Quit = 3;
    public const int Controls = 4;
    public const int Options = 5;

    public gui_button2[] button = new gui_button2[6];

    /// <summary>Leaves the campaign as it was last saved.</summary>
    public static void LeaveForMainMenu()
    {
        if (Entity.FindByName(sc_fight_info.ObjectName) is var handOff && handOff.Alive())
        {
            handOff.Destroy();
        }

        sc_info_simple.instance.LoadScene(EnumModScene.Menu, true);
    }

    protected override void OnFrame()
    {
        switch (Array.FindIndex(button, WindowKit.TakePress))
        {
            case Resume:
                script_windows.Close();
                break;
            case Save:
                script_windows.Close();
                script_windows.SaveSoon();
                break;
            case MainMenu:
                script_windows.Ask(MessageText.AskLeave, global_windows.LeaveCampaign);
                break;
            case Quit:
                // A campaign that could not be saved is not thrown away; the map says what is wrong.
                if (script_info.SaveAndWait())
                {
                    App.Quit();
                }
                else
                {
                    script_windows.Close();
                }

                break;
            case Controls:
                script_windows.OpenWindow(EnumGWN.menu_controll, true);
                break;
            case Options:
                script_windows.OpenWindow(EnumGWN.menu_options, true);
                break;
        }
    }
}

/// <summary>A button of a menu and the row of its caption.</summary>
public class ClassSimpleWindows
{
    public gui_button2? button;
    public int text;
}

/// <summary>A menu whose buttons open other windows.</summary>
public class gwn_simple_windows : PolledWindow
{
    public gui_button2? button_back;
    public gui_button2[] button = [];

    /// <summary>The window of each button; a button beyond them does nothing.</summary>
    public int[] window = [];

    /// <summary>The sub-table of `gwn_open_windows` that names the buttons.</summary>
    public int index;

    protected virtual void Open(int choice) => script_windows.OpenWindow(window[choice]);

    protected override void OnFrame()
    {
        if (WindowKit.TakePress(button_back))
        {
            script_windows.Back();
        }

        for (int i = 0; i < button.Length; i++)
        {
            button[i].text = language.gwn_open_windows[index][i];
            if (i < window.Length && WindowKit.TakePress(button[i]))
            {
                Open(i);
            }
        }
    }
}

/// <summary>A menu that also prepares the windows it opens for trade.</summary>
public class gwn_open_window : gwn_simple_windows, ICampaignWindow
{
    public const int OwnArmy = 1;

    public ClassGuiLabel[] label = [];
    public int[] function = [];

    /// <summary>The kind of inventory that each button trades in.</summary>
    public int[] inventory_type = [];

    public void Activate() => Array.ForEach(label, bound => gwn_language_elements.Fill(bound, language));

    public void Function(int _index)
    {
        if (_index == OwnArmy)
        {
            script_windows.global_unit = script_info.player_global_unit;
        }
    }

    protected override void Open(int choice)
    {
        Function(function.ElementAtOrDefault(choice));
        base.Open(choice);
        (script_windows.inventory_type, script_windows.shop_sale) = (EnumGwnInventoryType.shop, true);
        if (choice < inventory_type.Length)
        {
            script_windows.inventory_index = inventory_type[choice];
        }
    }
}

/// <summary>Fills the captions of an immediate-mode window from the text tables, in any scene.</summary>
public class gwn_language_elements : Component, IMenuWindow
{
    public sc_language? language;
    public global_windows? script_windows;
    public windows? script_windows2;
    public ClassGuiLabel[] label = [];

    public static void Fill(ClassGuiLabel bound, sc_language language)
    {
        string text = language.GetLanguageType(bound.language_type, bound.language_index, bound.language_type_index);
        if (bound.label.Alive())
        {
            bound.label.text = text;
        }

        if (bound.button.Alive())
        {
            bound.button.text = text;
        }

        if (bound.new_label.Alive())
        {
            bound.new_label.text = text;
        }

        if (bound.new_button.Alive())
        {
            bound.new_button.text = text;
        }

        if (bound.tumbler.Alive())
        {
            bound.tumbler.text = text;
        }
    }

    public void Activate()
    {
        language = script_windows.Alive() ? script_windows.language : script_windows2.Alive() ? script_windows2.language : language;
        if (language.Alive())
        {
            Array.ForEach(label, bound => Fill(bound, language));
        }
    }

    protected override void OnStart() => Activate();

    protected override void OnEnable() => Activate();
}

/// <summary>Sets the size of the buttons that close windows.</summary>
public class gwn_controll_settings : PolledWindow, IEscapeHandler
{
    private const int Steps = 5;

    public gui_button2 button_back;
    public gui_label lab_bb_sc;
    public gui_new_button but_bb_scale_plus;
    public gui_new_button but_bb_scale_minus;
    public ClassControllInfo controll_info = new();

    public int ChangeValue(int _value, int _change, int _clamp_min, int _clamp_max) => Math.Clamp(_value + _change, _clamp_min, _clamp_max);

    public void Escape()
    {
        script_windows.script_info_simple.SaveControllInfo();
        script_windows.Back();
    }

    protected override void OnStart() => controll_info = sc_info_simple.controll_info;

    protected override void OnFrame()
    {
        int change = but_bb_scale_plus.down_pressed ? 1 : but_bb_scale_minus.down_pressed ? -1 : 0;
        int step = controll_info.bb_scale = ChangeValue(controll_info.bb_scale, change, -Steps, Steps);
        button_back.Entity.LocalScale = new Vector3(0.08f + 0.01f * step);
        lab_bb_sc.text = sc_language.Join(language[OptionText.Scale], " ", $"{(10 + step) / 10f}");
        if (WindowKit.TakePress(button_back))
        {
            Escape();
        }
    }
}
