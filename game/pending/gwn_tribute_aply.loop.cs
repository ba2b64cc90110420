public partial class gwn_tribute_aply : Component
{
    /// <summary>
    /// These start at 0, so an unset value cannot be told from a real 0.
    /// </summary>
    public int clan, tribute, money;
}
