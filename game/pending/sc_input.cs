public partial class sc_input : Component
{
    public gui_damage damage_player;
    public gui_damage damage_enemy;
}
