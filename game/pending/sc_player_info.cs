public partial class sc_player_info : Component
{
    public int team;
    /// <summary>
    /// May be null, so check it before reaching through to the man.
    /// </summary>
    public sc_man? script_man;
}
