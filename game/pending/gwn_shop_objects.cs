/// <summary>The window of a shop's categories.</summary>
public partial class gwn_shop_objects : Component
{
    public ClassListInt[] objects = [];
}
