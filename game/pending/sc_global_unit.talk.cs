/// <summary>
/// Names the orders that can be given to a lord in conversation and adds the matching calls to map
/// units, movers and bots. State is split between them: the unit holds its current fight and clan
/// checks, while the mover holds the dialog numbers and a target building.
/// </summary>
public enum EnumDialogMove
{
    FollowPlayer = 0,
    AttackCastle = 1,
    GoToPlace = 2,
    LordsSupport = 3,
}

public partial class sc_global_unit
{
    public sc_global_fight? fight;

    /// <summary>
    /// Peace lasts while the clan's peace_time is above zero, so 1 is peace and 0 or less is not.
    /// The unit's clan number must be a valid index into script_info.clan.
    /// </summary>
    public bool IsPeace() => script_info.clan[global_unit.clan].peace_time > 0;

    public void SetIgnoreUnit(int index) => NotBuilt("sc_global_unit.SetIgnoreUnit");

    public void ColculateCharacters() => NotBuilt("sc_global_unit.ColculateCharacters");

    public void ColculateSolders() => NotBuilt("sc_global_unit.ColculateSolders");

    public void RemoveSolder(ClassGlobalTypeUnit entry) => NotBuilt("sc_global_unit.RemoveSolder");

    public void NewClan(int clan) => NotBuilt("sc_global_unit.NewClan");
}

public partial class sc_global_move
{
    /// <summary>
    /// Four slots at indexes 0 to 3, the same range as the values of EnumDialogMove.
    /// </summary>
    public int[] dialog = new int[4];
    public sc_global_unit? target_build;

    public void UpdatePlayerRelation() => NotBuilt("sc_global_move.UpdatePlayerRelation");

    public void RandomNearPosition(int radius) => NotBuilt("sc_global_move.RandomNearPosition");
}

public partial class sc_global_bot
{
    public void TargetFollow(sc_global_unit unit) => NotBuilt("sc_global_bot.TargetFollow");
}
