/// <summary>One object on the campaign map.</summary>
public partial class sc_global_unit : Component
{
    public int index;
    public bool player;
    public sc_info script_info;
    public sc_global_game script_game;
    public sc_global_move? script_move;
    public sc_global_bot? script_bot;
    public List<ClassInventoryItem> inventory = [];
    public int power_index;
    public int fire_stone;
    /// <summary>
    /// Created with the unit, so IsKing and the clan checks can read it before any data is loaded.
    /// </summary>
    public ClassGlobalMapUnit global_unit = new();

    public void ActivateKing() => NotBuilt("sc_global_unit.ActivateKing");

    public void CheckNewClan(int clan) => NotBuilt("sc_global_unit.CheckNewClan");

    public sc_global_build? script_build;

    /// <summary>
    /// Exactly 1 counts as king; 0, 2 or a negative number gives false.
    /// </summary>
    public bool IsKing() => global_unit.king == 1;

    /// <summary>
    /// Compares clan numbers, so the player's own unit passes as well as its clan mates.
    /// sc_info.instance and its player_global_unit must exist.
    /// </summary>
    public bool IsPlayerClan() => global_unit.clan == sc_info.instance.player_global_unit.clan;
}
