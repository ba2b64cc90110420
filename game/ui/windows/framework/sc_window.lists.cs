// Fills canvas lists with map objects, army entries and skills.
public partial class sc_window
{
    /// <summary>One selectable row for each map object; with <paramref name="_update_units"/> its own list shows its soldiers.</summary>
    public void UpdateListGlobalUnits(List<sc_global_unit> _units, Drel.ui_list _list, bool _update_units)
    {
        _list.Clear();
        foreach (var unit in _units)
        {
            FillMapObjectRow(_list.AddElement(true, true), unit, _update_units);
        }
    }

    /// <summary>One row with its soldiers for each map object; gives the number of them all, and of the fit.</summary>
    public void UpdateListGlobalUnits(List<sc_global_unit> _units, Drel.ui_list _list, out int _count, out int _count_alive)
    {
        _list.Clear();
        _count = _units.Sum(unit => unit.global_unit.unit_count);
        _count_alive = _units.Sum(unit => unit.global_unit.unit_alive_count);
        foreach (var unit in _units)
        {
            var row = _list.AddElement(false, false);
            FillMapObjectRow(row, unit, withSoldiers: true);
            row.GetButton(0).Clicked += () => SelectGloablUnitElement(row);
            if (ReferenceEquals(unit, select_global_unit))
            {
                SelectGloablUnitElement(row);
            }
        }
    }

    /// <summary>One row for each army entry. Without <paramref name="_raycast_target"/> clicks pass through to what lies behind.</summary>
    public void UpdateListUnits(Drel.ui_list _list, List<ClassGlobalTypeUnit> _units, bool _level_up, bool _raycast_target)
    {
        _list.Clear();
        foreach (var (place, entry) in _units.Index())
        {
            var row = _list.AddElement(true, false);
            row.Entity.Get<Drel.ui_unit>()!.SetUnitType(entry, _level_up);
            if (row.GetImageMain() is var ground && ground.Alive())
            {
                ground.TakesPointer = _raycast_target;
            }

            row.GetButton(0).Clicked += () => SelectUnit_0(place);
        }
    }

    /// <summary>One row for each base skill, then one for each skill that the player is shown.</summary>
    public void UpdateListSkillsSimple(Drel.ui_list _list, ClassGlobalUnit _unit)
    {
        var table = script_info.skill_info;
        _list.Clear();
        for (int i = 0; i < table.base_skill.Length; i++)
        {
            AddRow(table.base_skill[i].image, _unit.skills.base_skill[i].score, sc_windows.BaseSkillBar, table.base_skill_color, 0);
        }

        foreach (int i in table.skill_list)
        {
            AddRow(table.skill[i].image, _unit.skills.skill[i].score, sc_windows.SkillBar, table.skill_color, 1);
        }

        void AddRow(ResourcesTexture picture, int score, int most, Color color, int barColor)
        {
            var row = _list.AddElement(false, false);
            row.SetImage(picture.GetSprite(), 0);
            row.SetText($"{score}", 0).Color = color;
            row.GetBar(0).SetValue((int)Drel.Functions.Percent(score, most));
            row.GetBar(0).SetColor(barColor);
        }
    }

    public void SelectGloablUnit(sc_global_unit _unit) => select_global_unit = _unit;

    public void SelectGloablUnitElement(Drel.ui_element _element)
    {
        if (select_global_unit_element.Alive() && !ReferenceEquals(select_global_unit_element, _element))
        {
            select_global_unit_element.UnSelect();
        }

        select_global_unit_element = _element;
        _element.Select();
    }

    public Entity CreateElement(Template _prefab, Entity _parent) => WindowKit.AddRow<UiRect>(_prefab, _parent).Entity;

    private void FillMapObjectRow(Drel.ui_element row, sc_global_unit unit, bool withSoldiers)
    {
        row.SetText(unit.GetNameSoldiers2(), 0).Color = WindowKit.Readable(unit.color, row.GetText(0).Color);
        row.GetButton(0).Clicked += () => SelectGloablUnit(unit);
        if (withSoldiers)
        {
            UpdateListUnits(row.Entity.GetInChildren<Drel.ui_list>(includeInactive: true)!, unit.global_unit.unit, false, false);
        }
    }
}
