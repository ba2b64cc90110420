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
        {
            script_global_game.script_unit_move.Go(select_global_unit, false);
        }
    }

    public void ButtonSquad() => script_global_windows.OpenSquadOf(select_global_unit);
}
