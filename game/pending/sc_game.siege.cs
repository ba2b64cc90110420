public partial class sc_game
{
    public sc_siege? SpawnSiege(int _index, int _team)
    {
        (Vector3 position, Vector3 rotation) = FindSpawnPlace(SpawnAreaOf(team[_team]), turnedWithArea: false);
        return CreateSiege(_index, position, rotation);
    }

    public sc_siege? CreateSiege(int _index, Vector3 _pos, Vector3 _rot)
    {
        NotBuilt("sc_game.CreateSiege");
        return null;
    }

    public void CreateShips() => NotBuilt("sc_game.CreateShips");

    /// <summary>Field battles: the engines of the defence slots with their platforms, and the gate's side and strength.</summary>
    private void SetUpFortress() => NotBuilt("sc_game.SetUpFortress");

    /// <summary>Team modes, at the start: the platforms of the defence slots.</summary>
    private void PlaceDefencePlatforms() => NotBuilt("sc_game.PlaceDefencePlatforms");

    /// <summary>Team modes, at each top-up: an engine for every empty defence slot.</summary>
    private void RefillDefenceSlots() => NotBuilt("sc_game.RefillDefenceSlots");
}
