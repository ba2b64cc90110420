/// <summary>Reads the ground of a battle from the map.</summary>
public partial class sc_global_game
{
    public void SetLandscapePlayer() =>
        NotBuilt("sc_global_game.SetLandscapePlayer");

    public void SetLandscapeBuild() =>
        NotBuilt("sc_global_game.SetLandscapeBuild");

    public void SetLandscape(Vector3 pos) =>
        NotBuilt("sc_global_game.SetLandscape");

    public void LoadFonCastle() =>
        NotBuilt("sc_global_game.LoadFonCastle");

    public int GetLandscape()
    {
        NotBuilt("sc_global_game.GetLandscape");
        return default;
    }

    public bool GetLandscapeDistance()
    {
        NotBuilt("sc_global_game.GetLandscapeDistance");
        return default;
    }
}
