/// <summary>One object on the campaign map.</summary>
public partial class sc_global_unit : Component
{
    public ClassGlobalMapUnit global_unit = new();

    public void ActivateKing() => NotBuilt("sc_global_unit.ActivateKing");

    public void CheckNewClan(int clan) => NotBuilt("sc_global_unit.CheckNewClan");

    public sc_global_build? script_build;

    public bool IsKing() => global_unit.king == 1;

    public bool IsPlayerClan() => global_unit.clan == sc_info.instance.player_global_unit.clan;
}
