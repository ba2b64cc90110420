namespace Drel;

/// <summary>Asks which of several map objects under the pointer is meant.</summary>
public class wn_many_units : sc_window
{
    public ui_list list_units;
    public List<sc_global_unit> units = [];

    public override void Activate()
    {
        units = script_global_windows.unit_0;
        select_global_unit = units.FirstOrDefault();
        UpdateLists();
    }

    public void UpdateLists()
    {
        UpdateListGlobalUnits(units, list_units, false);
        list_units.SelectFirstElement(true);
    }

    public void ButtonGo()
    {
        script_global_windows.Close();
        if (select_global_unit.Alive())
            script_global_game.script_unit_move.Go(select_global_unit, false);
    }

    public void ButtonSquad()
    {
        if (!select_global_unit.Alive())
            return;

        var record = select_global_unit.global_unit;
        script_global_windows.back_level = (int)EnumGWN.unit_info;
        script_global_windows.OpenUnits(EnumGwnTypeUnits.squad_other, record, record.unit, wn_squad_units.SoldierPrice);
    }
}
