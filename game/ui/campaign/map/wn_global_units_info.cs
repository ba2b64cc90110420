namespace Drel;

/// <summary>Shows the map object that the player pressed, with the armies that shelter in it.</summary>
public class wn_global_units_info : sc_window
{
    public UiText text_soldiers_count;
    public ui_list list_units;
    public List<sc_global_unit> units = [];

    public override void Activate()
    {
        units = script_global_windows.unit_1;
        if (units.Count > 0)
        {
            SelectGloablUnit(units[0]);
        }

        UpdateLists();
    }

    public void UpdateLists()
    {
        UpdateListGlobalUnits(units, list_units, out int count, out int alive);
        text_soldiers_count.Text = $"{language[CampaignText.Total]} ({(alive == count ? alive : $"{alive}/{count}")})";
    }

    public void ButtonGo()
    {
        script_global_windows.OpenWindow(EnumGWN.none, true);
        script_global_game.script_unit_move.Go(script_global_windows.unit_1[0], false);
    }

    public void ButtonSquad() => script_global_windows.OpenSquadOf(select_global_unit);
}
