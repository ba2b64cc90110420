public partial class sc_input : Component
{
    public static sc_input instance { get => Singleton<sc_input>.Value!; set => Singleton<sc_input>.Value = value; }

    public sc_game script_game;
    public UiGroup canvas_group;
    public gui_damage damage_player;
    public gui_damage damage_enemy;
}
