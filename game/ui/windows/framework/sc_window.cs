/// <summary>The base of every canvas window: one way of being activated, and the small actions that buttons are bound to.</summary>
public partial class sc_window : Component
{
    public sc_language language;

    /// <summary>The campaign state; the main menu has none.</summary>
    public sc_info script_info;
    public sc_info_simple script_info_simple;

    // Of the three managers, the one that is set tells a window where it runs.
    public windows script_windows;
    public global_windows script_global_windows;
    public sc_global_game script_global_game;
    public sc_main_menu script_menu;

    public sc_global_unit? select_global_unit;
    public Drel.ui_element? select_global_unit_element;
    public ClassEvent[] activate_events = [];

    // For a scene's author; no rule reads these.
    public sc_windows parent_windows;
    public ClassGlobalTypeUnit? select_type_unit_0;
    public ClassGlobalTypeUnit? select_type_unit_1;

    public enum EnumEventCondition
    {
        None = 0,
        PlayerKing = 1,
        PlayerBuildClan = 2,
        Arena = 3,
        UnitType = 4,
        Peace = 5,
    }

    /// <summary>The window's own set-up, at every opening.</summary>
    public virtual void Activate()
    {
    }

    /// <summary>The window's own tear-down when the campaign's manager hides it.</summary>
    public virtual void DeActivate()
    {
    }

    public virtual void SetMod(int _mod, object[] _params)
    {
    }

    /// <summary>A row of an army-entry list was clicked.</summary>
    public virtual void SelectUnit_0(int _unit)
    {
    }

    /// <summary>Binds the window to the manager that opens it. The template's events come last and may overrule the window.</summary>
    public void Activate(sc_language _language, sc_info? _info, sc_info_simple _info_simple, sc_windows _windows)
    {
        language = _language;
        script_info = _info!;
        script_info_simple = _info_simple;
        parent_windows = _windows;
        script_windows = _windows.Entity.Get<windows>()!;
        script_global_windows = _windows.Entity.Get<global_windows>()!;
        script_menu = _windows.Entity.Get<sc_main_menu>()!;
        script_global_game = sc_global_game.instance;
        gwnui_language_elements.Localise(Entity, language);
        Input.PointerCaught = false;
        Activate();
        LoadEvents(activate_events);
    }

    public void BackRoot()
    {
        if (script_windows.Alive())
        {
            script_windows.Back();
        }
        else if (script_global_windows.Alive())
        {
            script_global_windows.Back();
        }
        else if (script_menu.Alive())
        {
            script_menu.ActivateWindow(sc_main_menu.EnumMenuWindow.back, 0, true);
        }
    }

    public void Save()
    {
        if (script_global_windows.Alive())
        {
            script_global_windows.SaveSoon();
        }
    }

    public void SaveAndClose()
    {
        if (!script_global_windows.Alive())
        {
            return;
        }

        script_global_windows.OpenWindow(EnumGWN.none, true);
        Save();
    }

    public void MainMenu()
    {
        if (sc_global_game.instance.Alive() && !global_windows.instance.SaveToLeaveMap())
        {
            return;
        }

        if (sc_fight_info.instance.Alive())
        {
            sc_fight_info.instance.Entity.Destroy();
        }

        sc_info_simple.instance.LoadScene(EnumModScene.Menu, true);
    }

    public void OpenGlobalWindow(int _window)
    {
        if (script_global_windows.Alive())
        {
            script_global_windows.ActivateWindow(_window, true);
        }
    }

    public void SetInventoryType(int _value)
    {
        if (!script_global_windows.Alive())
        {
            return;
        }

        script_global_windows.inventory_type = (EnumGwnInventoryType)_value;
        if (script_global_windows.inventory_type == EnumGwnInventoryType.shop)
        {
            script_global_windows.shop_sale = true;
        }
    }

    public void SetInventoryIndex(int _value)
    {
        if (script_global_windows.Alive())
        {
            script_global_windows.inventory_index = _value;
        }
    }

    public void LoadEvents(ClassEvent[] _events)
    {
        foreach (var each in _events)
        {
            (CkeckConditions(each.conditions) ? each.true_event : each.false_event)?.Invoke();
        }
    }

    public bool CkeckConditions(ClassEventCondition[] _conditions) => _conditions.All(CkeckCondition);

    public bool CkeckCondition(ClassEventCondition _condition) => Test(_condition) == _condition.is_true;

    private bool Test(ClassEventCondition condition)
    {
        if (condition.type == EnumEventCondition.PlayerKing)
        {
            return script_global_game.Alive() && script_global_game.script_unit.IsKing();
        }

        var town = script_global_windows.Alive() ? script_global_windows.GetCurrentBuild() : null;
        return town.Alive() && condition.type switch
        {
            EnumEventCondition.PlayerBuildClan => town.IsPlayerClan(),
            EnumEventCondition.Arena => town.script_build.Alive() && town.script_build.arena > 0,
            EnumEventCondition.UnitType => (int)town.global_unit.type == condition.value_int,
            EnumEventCondition.Peace => script_info.GetClan(town.global_unit.clan).peace_time > 0,
            _ => false,
        };
    }

    /// <summary>What a template does at every opening, by whether all its conditions hold.</summary>
    public class ClassEvent
    {
        public ClassEventCondition[] conditions = [];
        public Action? true_event;
        public Action? false_event;
    }

    /// <summary>A test and the outcome that it must have.</summary>
    public class ClassEventCondition
    {
        public EnumEventCondition type;
        public bool is_true;
        public int value_int;
    }
}
