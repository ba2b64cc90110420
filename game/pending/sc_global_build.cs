/// <summary>The life of a town, castle, village or port on the campaign map.</summary>
public partial class sc_global_build : Component
{
    public sc_info script_info;
    public sc_global_unit script_unit;
    public bool[] old_buisness = [];
    public ClassBuildBuisnes[] create_buisness = [];
    public EnumBuildStatus status;
    public ClassBuildSiege siege = new();
    public ClassGlobalBuild build = new();
    public int[] product_price = [];
    public List<ClassInventoryItem> buyed_products = [];

    public int arena;
}
