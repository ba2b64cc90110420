/// <summary>The controls of the first window for army orders. They do nothing, and nothing opens it.</summary>
public class gwn_army : PolledWindow
{
    public gui_button2? button_back, button_here, button_attack, button_attack_castle;
    public gui_button_active? button_ac, button_dc;
    public gui_slider? slider_count;
    public gui_box? label_count;
    public gui_label? lab_info, lab_info2;
    public gui_clan_towns? list;
    public bool attack = true;
    public int player_clan;
}
