/// <summary>One object on the campaign map.</summary>
public partial class sc_global_unit : Component
{
    public ClassGlobalMapUnit global_unit = new();

    public void ActivateKing() => NotBuilt("sc_global_unit.ActivateKing");

    public void CheckNewClan(int clan) => NotBuilt("sc_global_unit.CheckNewClan");
}
