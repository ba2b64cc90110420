public partial class sc_gate : sc_unit
{
    /// <summary>
    /// close has value 0, so a new gate starts closed.
    /// </summary>
    public enum EnumCondition { close, open, destroy }
    public EnumCondition condition;
    public void Open() => NotBuilt("sc_gate.Open");
}
