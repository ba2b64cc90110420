public partial class sc_player_info : Component
{
    public sc_man? script_man;
}
