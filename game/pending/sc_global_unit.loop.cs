public partial class sc_global_unit
{
    public List<sc_global_unit> friend = [];
    public bool player_controll;

    public void InCamera() => NotBuilt("sc_global_unit.InCamera");

    public void RemoveSolders(int position) => NotBuilt("sc_global_unit.RemoveSolders");

    /// <summary>
    /// Gives null for each unit, so callers take their branch for a unit without an owner.
    /// </summary>
    public sc_global_unit? GetOwner() => null;
}

public partial class sc_global_move
{
    public EnumCondition condition;

    /// <summary>
    /// Idle is value 0, so a new piece starts idle without an assignment.
    /// </summary>
    public enum EnumCondition { Idle, Move, Hide, Camp }
}

public partial class sc_clan_ai
{
    public void Defence(sc_global_unit place) => NotBuilt("sc_clan_ai.Defence");
}
