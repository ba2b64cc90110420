public partial class sc_global_unit
{
    public int power;
    public Color color;

    public string GetNameSoldiers2()
    {
        NotBuilt("sc_global_unit.GetNameSoldiers2");
        return "";
    }
}

public partial class sc_global_move
{
    public EnumIcon icon_index;

    /// <summary>
    /// Values follow the order, Player 0, Ship 1, Camp 2, so icon_index starts at Player and
    /// inserting a name would shift the later numbers.
    /// </summary>
    public enum EnumIcon
    {
        Player,
        Ship,
        Camp,
    }

    public void Stop() => NotBuilt("sc_global_move.Stop");

    public void Camp(bool on) => NotBuilt("sc_global_move.Camp");

    /// <summary>
    /// place is nullable, so hiding does not require a building.
    /// </summary>
    public void Hide(bool on, sc_global_unit? place) => NotBuilt("sc_global_move.Hide");
}

public partial class sc_global_build
{
    /// <summary>
    /// recruit and mercenary are two separate objects, so a change to one pool leaves the other
    /// alone.
    /// </summary>
    public ClassGlobalMapUnit recruit = new();
    public ClassGlobalMapUnit mercenary = new();

    public void Siege(sc_global_unit by) => NotBuilt("sc_global_build.Siege");
}
