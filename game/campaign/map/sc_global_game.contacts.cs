/// <summary>What happens when one map object reaches another.</summary>
public partial class sc_global_game
{
    public void HitUnit(sc_global_unit unit1, sc_global_unit unit2, bool ready_to_fight) =>
        NotBuilt("sc_global_game.HitUnit");

    public void HUAddSiegeWeapon(sc_global_unit unit, int side) =>
        NotBuilt("sc_global_game.HUAddSiegeWeapon");

    public void AddTeamFight(sc_global_unit unit1, sc_global_unit unit2, bool friend) =>
        NotBuilt("sc_global_game.AddTeamFight");

    public int GetLandscapeBattleScene()
    {
        NotBuilt("sc_global_game.GetLandscapeBattleScene");
        return default;
    }

    public void TownLoss(sc_global_unit place, int old_clan) =>
        NotBuilt("sc_global_game.TownLoss");

    public bool AddSoldersOldClan(ClassGlobalTypeUnit entry)
    {
        NotBuilt("sc_global_game.AddSoldersOldClan");
        return default;
    }
}
