public partial class sc_windows : Component
{
    public sc_language language;
    public sc_info script_info;
    public EnumGwnInventoryType inventory_type;

    public void SelectObject(int slot, List<ClassInventoryItem> items, int index) => NotBuilt("sc_windows.SelectObject");
}

/// <summary>
/// The numbers are written out, so reordering the names changes nothing. A field of this type that
/// nobody sets reads as shop, the value 0.
/// </summary>
public enum EnumGwnInventoryType
{
    shop = 0,
    inventory = 1,
    booty = 2,
}
