public partial class sc_net_work : Component
{
    /// <summary>
    /// False until other code sets it, as with any bool field.
    /// </summary>
    public bool master_client;
}
