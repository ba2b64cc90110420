public partial class sc_global_game
{
    /// <summary>
    /// A separate field from pause_: setting one leaves the other as it was, so check which one a
    /// reader uses.
    /// </summary>
    public bool pause;
    public float DeltaTime;
    public Light? direction_light;
    public sc_info script_info;
    public sc_language language;
    public global_windows script_windows;
    /// <summary>
    /// SetPlayer tests this with Alive and leaves without changes when it fails, so assign it
    /// before choosing the player's piece.
    /// </summary>
    public sc_global_player script_global_player;
    public sc_global_input script_global_input;
    public sc_global_move script_unit_move;
    public sc_fight_info script_fight;

    public void Pause(bool on, int time_scale) => NotBuilt("sc_global_game.Pause");

    public void BootyClear() => NotBuilt("sc_global_game.BootyClear");

    public void SetLandscapeBuild() => NotBuilt("sc_global_game.SetLandscapeBuild");
}
