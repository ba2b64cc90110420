public partial class sc_bot_town : Component
{

    public void Attacked() => NotBuilt("sc_bot_town.Attacked");
    public sc_game script_game;
    public sc_man script_man;
    /// <summary>
    /// Seven ints at indexes 0 to 6, each zero at first.
    /// </summary>
    public int[] dialog = new int[7];
    /// <summary>
    /// Valid indexes are 0 to 2.
    /// </summary>
    public bool[] see_unit_tavern = new bool[3];
}
