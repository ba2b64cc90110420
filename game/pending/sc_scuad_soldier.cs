public partial class sc_scuad_soldier : Component
{
    public Entity squad_visual;
    public MeshRenderer plane;
    public MeshRenderer? team_point;
    public Entity plane_select;

    /// <summary>
    /// The bool parameter team_point hides the renderer field of the same name, which must be
    /// written this.team_point in here.
    /// </summary>
    public void SetTeam(sc_game script_game, int team, bool team_point) => NotBuilt("sc_scuad_soldier.SetTeam");
}
