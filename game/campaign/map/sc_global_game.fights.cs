/// <summary>Fights that are settled on the map.</summary>
public partial class sc_global_game
{
    public void CreateGlobalFight(sc_global_unit unit1, sc_global_unit unit2) =>
        NotBuilt("sc_global_game.CreateGlobalFight");

    public ClassAutoFightUnit GlobalFight(List<sc_global_unit> units1, List<sc_global_unit> units2, int fight_scale)
    {
        NotBuilt("sc_global_game.GlobalFight");
        return new();
    }

    public int GFAddFightUnits(List<sc_global_unit> units)
    {
        NotBuilt("sc_global_game.GFAddFightUnits");
        return default;
    }

    public ClassGlobalTypeUnit GFDamageUnit(sc_global_unit global_unit, ClassAutoFightUnit loss, int unit_loss)
    {
        NotBuilt("sc_global_game.GFDamageUnit");
        return new();
    }

    public void GFAddExperience(sc_global_unit global_unit, ClassGlobalTypeUnit dead_unit) =>
        NotBuilt("sc_global_game.GFAddExperience");

    public void GFCalculateSolders(List<sc_global_unit> unit_0, List<sc_global_unit> unit_1) =>
        NotBuilt("sc_global_game.GFCalculateSolders");

    public void EndFight(List<sc_global_unit> unit_0, List<sc_global_unit> unit_1, List<sc_global_unit> unit_all_0,
        List<sc_global_unit> unit_all_1, Entity? fight, bool end_fight) =>
        NotBuilt("sc_global_game.EndFight");
}
