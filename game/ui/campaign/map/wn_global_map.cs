namespace Drel;

/// <summary>The strategic map's window: the clans, the player's armies, and the choice of a target for a lord or an army.</summary>
public class wn_global_map : sc_window
{
    // For `ButtonFunction`.
    public const int TargetToggled = 1, ToPlayer = 2, ToTask = 3;

    /// <summary>What the map was opened for.</summary>
    public enum EnumMod
    {
        Map = 0,
        ArmyAttack = 1,
        ArmyDefence = 2,
        ArmyPoint = 3,
        DialogAttack = 4,
        DialogDefence = 5,
    }

    public ClassMod[] mods = [];
    public ui_list list_clans;
    public ui_list list_top_panel;
    public UiToggle toggle_list_clans;
    public UiToggle toggle_target;

    /// <summary>The first confirms.</summary>
    public ui_button[] buttons = [];

    /// <summary>The first names the chosen place.</summary>
    public ui_element[] labels = [];
    public Entity clan_list;
    public Entity top_panel;
    public Entity right_panel;
    public Entity cross_target;
    public Sprite?[] icons = [];
    public Sprite?[] icons_simple = [];
    public EnumMod current_mod;
    public sc_clan_ai.ClassArmy? current_army;
    public sc_global_unit? current_unit;
    public sc_global_unit? select_unit;
    public bool create_clan_list;

    private static sc_global_map Overlay => sc_global_map.instance;

    public override void Activate()
    {
        Overlay.script_window = this;
        Overlay.Activate(true);
        toggle_target.IsOn = false;
        ButtonFunction(TargetToggled);
        if (create_clan_list)
        {
            UpdateClanList();
        }
        else
        {
            CreateClanList();
        }

        ToggleListClans();
        CreateTopPanelList();
    }

    public override void DeActivate()
    {
        Overlay.Activate(false);
        Array.ForEach([.. buttons, .. labels], element => element.Disable());
    }

    public override void SetMod(int _mod, object[] _params)
    {
        current_army = _params.FirstOrDefault() as sc_clan_ai.ClassArmy;
        current_unit = _params.FirstOrDefault() as sc_global_unit;
        SetMod((EnumMod)_mod);
    }

    public void SetMod(EnumMod _mod)
    {
        current_mod = _mod;
        Overlay.SetMod((int)_mod);
        if (_mod != EnumMod.Map)
        {
            buttons[0].SetText(_mod switch
            {
                EnumMod.ArmyPoint => language[ArmyText.GoToPoint],
                EnumMod.ArmyDefence or EnumMod.DialogDefence => language[CampaignText.Defend],
                _ => language[ArmyText.Attack],
            }, 0);
        }

        var shown = mods[(int)_mod];
        clan_list.Active = shown.clan_list;
        (top_panel.Active, right_panel.Active, cross_target.Active) = (shown.top_panel, shown.right_panel, shown.cross_target);
        foreach (var (index, button) in buttons.Index())
        {
            button.Entity.Active = shown.buttons.ElementAtOrDefault(index);
        }

        foreach (var (index, label) in labels.Index())
        {
            label.Entity.Active = shown.labels.ElementAtOrDefault(index);
        }
    }

    public void SelectUnit(sc_global_unit? _unit)
    {
        if (!_unit.Alive())
        {
            return;
        }

        select_unit = _unit;
        buttons[0].Enable();
        labels[0].Enable();
        labels[0].SetText(_unit.GetName(), 0);
    }

    public void PressButtonDown()
    {
        switch (current_mod)
        {
            case EnumMod.ArmyAttack when select_unit.Alive():
                current_army?.SetTarget(sc_clan_ai.EnumArmyType.attack, select_unit);
                break;
            case EnumMod.ArmyDefence when select_unit.Alive():
                current_army?.SetTarget(sc_clan_ai.EnumArmyType.defence, select_unit);
                break;
            case EnumMod.ArmyPoint:
                current_army?.SetTarget(sc_clan_ai.EnumArmyType.point, script_global_game.GetPosition(Overlay.GetCameraPos()));
                break;
            case EnumMod.DialogAttack or EnumMod.DialogDefence when current_unit.Alive() && select_unit.Alive():
                current_unit.script_bot!.GoToBuild(select_unit);
                break;
        }

        BackRoot();
    }

    public void ButtonFunction(int _function)
    {
        if (_function == TargetToggled)
        {
            Overlay.SetPlayerTarget(toggle_target.IsOn);
        }
        else if (_function == ToPlayer)
        {
            Overlay.ShowPlayer();
        }
        else if (_function == ToTask)
        {
            Overlay.ShowTask();
        }
    }

    public void ToggleListClans() => list_clans.Entity.Active = toggle_list_clans.IsOn;

    public void CreateClanList()
    {
        create_clan_list = true;
        foreach (int clan in script_info.current_mod.all_clans)
        {
            var element = list_clans.AddElement(false, false);
            element.index = clan;
            element.GetButton(0).Clicked += () => Overlay.ShowClan(clan);
        }

        UpdateClanList();
    }

    public void UpdateClanList() => list_clans.elements.ForEach(element => UpdateClanListElement(element, script_info.clan[element.index]));

    public void UpdateClanListElement(ui_element _element, ClassClan _clan)
    {
        _element.SetText(_clan.name_text, 0).Color = WindowKit.OnWood(_clan.color);
        _element.GetImage(0).Color = _clan.color;
        _element.GetImage(1).Enabled = _clan.destroy;
    }

    public void CreateTopPanelList()
    {
        list_top_panel.Clear();
        AddJump(script_info_simple.GetAvatar().sprite.LoadAsync(), Color.Green, () => ButtonFunction(ToPlayer));
        var pink = Functions.GetColor(EnumColor.pink);
        if (MapSigns.OfTask(garrison: pink) is var (picture, mark, color))
        {
            AddJump(icons[picture], pink, () => ButtonFunction(ToTask)).SetImage(icons_simple[mark], 2).Color = color;
        }

        foreach (var (number, _, leader) in MapSigns.Armies())
        {
            var element = AddJump(leader.GetLeaderAvatar(), Functions.GetColor(EnumColor.cyan), () => Overlay.ShowLord(leader));
            element.SetText($"{number}", 0);
            MapSigns.MarkArmy(element, 2, leader, icons_simple);
        }
    }

    private ui_element AddJump(Sprite? picture, Color rim, Action glide)
    {
        var element = list_top_panel.AddElement(false, false);
        element.SetImage(picture, 0);
        element.GetImage(1).Color = rim;
        element.GetButton(0).Clicked += glide;
        return element;
    }

    /// <summary>The parts of the window that one mode shows.</summary>
    public class ClassMod
    {
        public EnumMod mod;
        public bool clan_list;
        public bool top_panel;
        public bool right_panel;
        public bool cross_target;
        public bool[] buttons = [];
        public bool[] labels = [];
    }
}
