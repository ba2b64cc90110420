public partial class sc_ram : Component
{
    /// <summary>
    /// Starts empty, so indexing it before it is filled throws.
    /// </summary>
    public Entity[] point = [];
}
