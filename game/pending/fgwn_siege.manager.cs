public partial class fgwn_siege : sc_window
{
    /// <summary>
    /// Passes its name to NotBuilt and changes no window state itself.
    /// </summary>
    public void SiegeFalse() => NotBuilt("fgwn_siege.SiegeFalse");
}
