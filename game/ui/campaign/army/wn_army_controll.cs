namespace Drel;

/// <summary>Forms, staffs and sends the armies of the player's realm. It keeps nothing itself: all is done on the clan's mind.</summary>
public class wn_army_controll : sc_window, IEscapeHandler
{
    // Sub-windows.
    public const int LordActions = 0;
    public const int ArmyActions = 1;

    // Places in `lord_icons`.
    public const int Leads = 0;
    public const int TooFew = 1;
    public const int Fights = 2;
    public const int Unwilling = 3;

    public ui_windows fon_windows;
    public ClassWindow[] windows = [];

    // By the army's type.
    public Sprite?[] target_images = [];
    public Sprite?[] target_icons = [];
    public Sprite?[] lord_icons = [];
    public Color[] target_color_icons = [];

    // Made on demand and used again.
    public List<ui_army_element> army_elements = [];
    public List<ui_army_lord_element> lord_elements = [];

    public ClassClan clan;
    public sc_clan_ai clan_ai;
    public sc_clan_ai.ClassArmy? current_army;
    public sc_global_unit? current_unit;
    public EnumWindow current_window;
    public int select_slider_value;

    /// <summary>The picker forms a new army instead of adding to the current one.</summary>
    public bool create_army;

    public enum EnumWindow
    {
        ArmyControll = 0,
        SelectLord = 1,
    }

    private ClassWindow ArmyPage => windows[(int)EnumWindow.ArmyControll];

    private ClassWindow Picker => windows[(int)EnumWindow.SelectLord];

    public override void Activate()
    {
        clan = script_info.GetPlayerClan();
        clan_ai = clan.clan_ai!;
        fon_windows.OpenWindow(-1);
        OpenWindow(EnumWindow.ArmyControll);
    }

    /// <summary>One step back: out of a sub-window, then out of the picker, then out of the window.</summary>
    public void Escape()
    {
        if (fon_windows.current_window >= 0)
        {
            fon_windows.OpenWindow(-1);
        }
        else if (current_window == EnumWindow.SelectLord)
        {
            OpenWindow(EnumWindow.ArmyControll);
        }
        else
        {
            BackRoot();
        }
    }

    public void OpenWindow(EnumWindow _window)
    {
        windows[(int)current_window].window.Entity.Active = false;
        windows[(int)_window].window.Entity.Active = true;
        current_window = _window;
        WindowFunctions();
    }

    public void OpenWindow(int _window) => OpenWindow((EnumWindow)_window);

    public void WindowFunctions()
    {
        if (current_window == EnumWindow.ArmyControll)
        {
            UpdateArmies();
        }
        else
        {
            UpdateLords();
        }
    }

    public Sprite?[] GetLordIcons() => lord_icons;

    public void UpdateArmies()
    {
        DeActivateArmyElements();
        foreach (var (i, army) in clan_ai.armies.Index())
        {
            var row = i < army_elements.Count ? army_elements[i] : CreateArmyElement();
            ActivateArmyElement(i, row, army);
            row.Get<UiRect>()!.RebuildLayout();
        }
    }

    public ui_army_element CreateArmyElement()
    {
        var row = WindowKit.AddRow<ui_army_element>(ArmyPage.element_templates[0], ArmyPage.content[0].Entity);
        row.script_army_controll = this;
        army_elements.Add(row);
        return row;
    }

    public void ActivateArmyElement(int _index, ui_army_element _element, sc_clan_ai.ClassArmy _army)
    {
        var (task, all, fit) = ((int)_army.type, _army.GetUnitsCount(), _army.GetUnitsAliveCount());
        _element.army = _army;
        _element.SetName(sc_language.Pair($"{_index + 1}", language[KingText.Army]));
        _element.SetTargetImage(target_images[task], target_icons[task], target_color_icons[task]);
        if (_army.target.Alive() && script_info.GetClan(_army.target.global_unit.clan) is var holder)
        {
            _element.SetTargetText(_army.target.global_unit.name_text, holder.name_text, holder.color);
        }
        else
        {
            _element.SetTargetText("", "", Color.White);
        }

        _element.SetSoldiersCount(fit == all ? $" - {all}" : $" - {fit} / {all}");
        _element.UpdateLordElements(_army.units);
        _element.SetBarSoldiers(Functions.Percent(fit, all));
        _element.SetBarTime(Functions.Percent(_army.timer, _army.timer_max));
        _element.Entity.Active = true;
        ArmyPage.button[0].Entity.SiblingIndex = ArmyPage.content[0].Entity.ChildCount - 1;
    }

    public void DeActivateArmyElements() => army_elements.ForEach(row => row.Entity.Active = false);

    public void UpdateLords()
    {
        var free = LoadLordsFree(true);
        DeActivateLordElements();
        foreach (var (i, lord) in free.Concat(LoadLordsFree(false)).Index())
        {
            ActivateLordElement(i < lord_elements.Count ? lord_elements[i] : CreateLordElement(), lord, i >= free.Count);
        }

        (Picker.slider[0].Max, Picker.slider[0].Value, select_slider_value) = (free.Count, 0, 0);
    }

    public List<sc_global_unit> LoadLordsFree(bool _free) =>
        clan.GetGlobalUnits().FindAll(lord => lord.script_move!.IsReadyToArmy(true) == _free);

    public ui_army_lord_element CreateLordElement()
    {
        lord_elements.Add(WindowKit.AddRow<ui_army_lord_element>(Picker.element_templates[0], Picker.content[0].Entity));
        return lord_elements[^1];
    }

    public void ActivateLordElement(ui_army_lord_element _element, sc_global_unit _lord, bool _block)
    {
        int? hindrance = _lord.script_move!.IsArmy() ? Leads
            : _lord.player ? null
            : !_lord.IsReadyAndRestoreSoldiers(sc_global_move.FitToMuster) ? TooFew
            : _lord.IsNeedLeadership() ? Unwilling
            : null;
        _element.Show(_lord, hindrance is { } icon ? lord_icons[icon] : null, _block);
    }

    public void DeActivateLordElements()
    {
        foreach (var tile in lord_elements)
        {
            tile.Select(false);
            (tile.lord, tile.Entity.Active) = (null, false);
        }
    }

    public List<sc_global_unit> GetSelectedLords() => [.. lord_elements.Where(tile => tile.GetSelect()).Select(tile => tile.lord!)];

    public void SelectLordsApply()
    {
        if (create_army)
        {
            create_army = false;
            current_army = clan_ai.CreateArmy(GetSelectedLords(), true);
            if (current_army is not null)
            {
                fon_windows.OpenWindow(ArmyActions);
            }
        }
        else
        {
            current_army?.AddUnits(GetSelectedLords());
        }

        OpenWindow(EnumWindow.ArmyControll);
    }

    public void CreateArmy()
    {
        create_army = true;
        OpenWindow(EnumWindow.SelectLord);
    }

    public void AddArmy(sc_clan_ai.ClassArmy _army)
    {
        (create_army, current_army) = (false, _army);
        OpenWindow(EnumWindow.SelectLord);
    }

    public void SelectArmy(sc_clan_ai.ClassArmy _army)
    {
        current_army = _army;
        fon_windows.OpenWindow(ArmyActions);
    }

    public void SelectLord(ui_army_lord_element _lord)
    {
        (current_unit, current_army) = (_lord.lord, _lord.army);
        if (!current_unit.Alive())
        {
            return;
        }

        fon_windows.GetWindow(LordActions).text[0].Text = current_unit.global_unit.name_text;
        fon_windows.OpenWindow(LordActions);
    }

    public void SetLeader() => Change(army => army.leader = current_unit, possible: current_unit.Alive());

    public void RemoveLord() => Change(Exclude, possible: current_unit.Alive());

    public void ChooseBestLeader() => Change(army => army.SetBestLeader(false));

    public void DestroyArmy() => Change(clan_ai.DestroyArmy);

    /// <summary>Hands the army to the strategic map, where its target is chosen.</summary>
    public void CommandArmy(int _command)
    {
        fon_windows.OpenWindow(-1);
        if (current_army is not null)
        {
            script_global_windows.OpenMap((wn_global_map.EnumMod)_command, current_army);
        }
    }

    protected override void OnFrame()
    {
        if (current_window != EnumWindow.SelectLord || (int)Picker.slider[0].Value == select_slider_value)
        {
            return;
        }

        select_slider_value = (int)Picker.slider[0].Value;
        for (int i = 0; i < lord_elements.Count; i++)
        {
            lord_elements[i].Select(i < select_slider_value);
        }
    }

    private void Exclude(sc_clan_ai.ClassArmy army)
    {
        army.RemoveUnit(current_unit!);
        (current_army, current_unit) = (clan_ai.armies.Contains(army) ? army : null, null);
    }

    private void Change(Action<sc_clan_ai.ClassArmy> change, bool possible = true)
    {
        if (current_army is not null && possible)
        {
            change(current_army);
            UpdateArmies();
        }

        fon_windows.OpenWindow(-1);
    }

    /// <summary>One inner page.</summary>
    public class ClassWindow
    {
        public UiRect window;
        public UiRect[] content = [];
        public Template[] element_templates = [];
        public UiRect[] button = [];
        public UiText[] text = [];
        public UiSlider[] slider = [];
    }
}
