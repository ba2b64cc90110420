namespace Drel;

/// <summary>Shows the map object that the player pressed, with the armies that shelter in it.</summary>
public class wn_global_units_info : sc_window
{
    private const int PricePerLevel = 5;

    public UiText text_soldiers_count;
    public ui_list list_units;
    public List<sc_global_unit> units = [];

    public override void Activate()
    {
        units = script_global_windows.unit_1;
        if (units.Count > 0)
            SelectGloablUnit(units[0]);
        UpdateLists();
    }

    public void UpdateLists()
    {
        UpdateListGlobalUnits(units, list_units, out int count, out int alive);
        text_soldiers_count.Text = $"{language.gwn_other[13]} ({(alive == count ? alive : $"{alive}/{count}")})";
    }

    public void ButtonGo()
    {
        script_global_windows.OpenWindow(EnumGWN.none, true);
        script_global_game.script_unit_move.Go(script_global_windows.unit_1[0], false);
    }

    public void ButtonSquad()
    {
        if (!select_global_unit.Alive())
            return;

        var (manager, record) = (script_global_windows, select_global_unit.global_unit);
        (manager.type_units, manager.global_unit, manager.global_units) = (EnumGwnTypeUnits.squad_other, record, record.unit);
        (manager.unit_price, manager.back_level) = (PricePerLevel, (int)EnumGWN.unit_info);
        manager.OpenWindow(EnumGWN.units, true);
    }
}
