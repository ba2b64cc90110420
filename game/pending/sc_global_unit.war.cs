public partial class sc_global_unit
{

    /// <summary>
    /// Looks the clan up by number on each call, so it follows a change of clan at once. A number
    /// outside the list throws instead of returning null.
    /// </summary>
    public ClassClan GetClan() => sc_info.instance.clan[global_unit.clan];

    public void AddSoldersNew(ClassGlobalTypeUnit entry) => NotBuilt("sc_global_unit.AddSoldersNew");

    public void HitUnit(sc_global_unit other) => NotBuilt("sc_global_unit.HitUnit");
}

public partial class sc_global_fight
{
    public void End() => NotBuilt("sc_global_fight.End");
}

public partial class sc_global_move
{
    /// <summary>
    /// Answers true for each army, whatever its condition field holds.
    /// </summary>
    public bool IsCamping() => true;

    public void CreateDefaultIcon() => NotBuilt("sc_global_move.CreateDefaultIcon");
}

public partial class sc_global_build
{
    public void SiegeFalse() => NotBuilt("sc_global_build.SiegeFalse");
}
