/// <summary>The life of a town, castle, village or port on the campaign map.</summary>
public partial class sc_global_build : Component
{
    public ClassGlobalBuild build = new();
    public int[] product_price = [];
    public List<ClassInventoryItem> buyed_products = [];

    public int arena;
}
