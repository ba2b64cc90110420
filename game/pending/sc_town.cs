public partial class sc_town : Component
{
    /// <summary>
    /// Starts at 0, and interior_activate at false, until set.
    /// </summary>
    public int man_current;
    public bool interior_activate;

    public void SetLight() => NotBuilt("sc_town.SetLight");
}
