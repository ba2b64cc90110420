public partial class gwn_war_peace : Component
{
    /// <summary>
    /// Starts false, so unset and deliberately false look alike.
    /// </summary>
    public bool war;
}
