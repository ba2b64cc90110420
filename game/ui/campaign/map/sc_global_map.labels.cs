namespace Drel;

// The names of clans and places, and the icons of armies, over the strategic map.
public partial class sc_global_map
{
    private const int ArmyIcon = 0, MoveTargetIcon = 1, TaskIcon = 2, ChosenPlaceIcon = 3;

    /// <summary>So far from the closest zoom the clans' names, and the icons, begin to show.</summary>
    private const int StatesFrom = 100, IconsFrom = 50;

    private static readonly Color LordsArrow = new(0, 0.549f, 1, 1);

    public UiRect content_states;
    public UiRect content_names;
    public UiRect content_icons;
    public Template object_state;
    public Template object_name;
    public Template[] object_icons = [];

    /// <summary>Pictures of tasks; small marks of tasks and armies; marks of places by their status.</summary>
    public Sprite?[] icon = [];
    public Sprite?[] icon_simple = [];
    public Sprite?[] icon_name = [];

    /// <summary>The chosen place's, for an attack and for a defence.</summary>
    public Color[] colors = [];
    public List<ui_global_map_icon> states = [];
    public List<ui_global_map_name> names = [];
    public List<ui_global_map_icon> icons = [];
    public ui_global_map_icon? icon_player;
    public ui_global_map_icon? icon_target;
    public ui_global_map_icon? icon_target_build;
    public ui_global_map_icon? icon_task;
    public bool create_names;

    public void CreateNames()
    {
        if (create_names)
        {
            return;
        }

        create_names = true;
        Game.buildings.FindAll(place => place.global_unit.attack).ForEach(CreateName);
    }

    public void CreateName(sc_global_unit _unit)
    {
        names.Add(CreateElement<ui_global_map_name>(object_name, content_names));
        UpdateName(names[^1], _unit);
    }

    public void UpdateNames() => names.ForEach(label => UpdateName(label, label.target));

    public void UpdateName(ui_global_map_name _name, sc_global_unit _unit)
    {
        var (record, town, own) = (_unit.global_unit, _unit.script_build!, Info.player_global_unit.clan);
        bool troubled = town.status != EnumBuildStatus.Normal;
        _name.SetElement(_unit, $"{_unit.GetName()}-{_unit.GetSoldiersCount()}", _unit.color);
        _name.SetStatus(troubled || town.arena > 0, icon_name[(int)town.status], troubled ? Info.clan[town.siege.clan].color : Color.White);
        _name.Entity.Active = !(IsAttack || IsDefence)
            || record.type != EnumGlobalUnitType.Village && (IsAttack ? Info.IsClanWar(record.clan, own) : record.clan == own);
    }

    public void CreateStates()
    {
        Clear(states);
        foreach (var clan in Info.GetMainClans(true))
        {
            var label = CreateElement<ui_global_map_icon>(object_state, content_states);
            label.SetText(clan.name_text, 0).Color = WindowKit.OnLand(clan.color);
            label.SetTarget(Functions.MiddlePos(Game.GetClanBuildings(clan)));
            states.Add(label);
        }
    }

    public void CreateIcons()
    {
        Clear(icons);
        var record = Info.player_global_unit;
        icon_player = CreateArmyIcon(Game.script_unit, sc_info_simple.instance.GetAvatar().sprite.LoadAsync());
        icon_player.SetText($"{record.unit_alive_count} / {record.unit_count}", 0);
        icon_target = CreateIcon(MoveTargetIcon);
        icon_target.SetTarget(Game.script_global_player.target);
        if (MapSigns.OfTask(garrison: Color.Magenta) is var (picture, mark, color))
        {
            icon_task = CreateIcon(TaskIcon);
            icon_task.SetTarget(Game.task_castle!.Entity);
            icon_task.SetImage(icon[picture], 0);
            icon_task.SetImage(icon_simple[mark], 1).Color = color;
        }

        foreach (var (number, army, leader) in MapSigns.Armies())
        {
            var sign = CreateArmyIcon(leader, leader.GetLeaderAvatar());
            sign.GetImage(2).Color = LordsArrow;
            sign.SetText($"{army.GetUnitsAliveCount()}", 0);
            sign.SetText($"{number}", 1);
            MapSigns.MarkArmy(sign, 1, leader, icon_simple);
        }
    }

    public ui_global_map_icon CreateIcon(int _template)
    {
        icons.Add(CreateElement<ui_global_map_icon>(object_icons[_template], content_icons));
        return icons[^1];
    }

    public T CreateElement<T>(Template _template, UiRect _content) where T : Component => WindowKit.AddRow<T>(_template, _content.Entity);

    /// <summary>Where a point of the world is seen, counted from the middle of the labels' room.</summary>
    public Vector2 PositionUIElement(Vector3 _position) =>
        content_names.Entity.Parent!.Get<UiRect>()!.ScreenToLocal(current_camera!.WorldToScreen(_position).AsVector2());

    public void HideElement(UiRect _content, int _distance) =>
        _content.Entity.Active = GetCameraOrthographicSize() >= limit_zoom.X + _distance;

    protected override void OnLateFrame()
    {
        if (!current_camera.Alive())
        {
            return;
        }

        HideElement(content_states, StatesFrom);
        foreach (var label in states)
        {
            Put(label, label.target_position);
        }

        foreach (var label in names)
        {
            Put(label, label.target.Entity.Position);
        }

        HideElement(content_icons, IconsFrom);
        foreach (var sign in icons)
        {
            if (sign.target.Alive())
            {
                Put(sign, sign.target.Position);
            }
        }
    }

    private static void Clear(List<ui_global_map_icon> labels)
    {
        labels.ForEach(WindowKit.DestroyRow);
        labels.Clear();
    }

    private ui_global_map_icon CreateArmyIcon(sc_global_unit army, Sprite? face)
    {
        var sign = CreateIcon(ArmyIcon);
        sign.SetTarget(army.Entity);
        sign.SetImage(face, 0);
        sign.SetRotateImage(-army.Entity.Euler.Y, 2);
        return sign;
    }

    private void Put(Component label, Vector3 place) => label.Get<UiRect>()!.AnchoredPosition = PositionUIElement(place);
}
