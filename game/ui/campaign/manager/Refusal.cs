/// <summary>How the campaign's windows refuse.</summary>
public static class Refusal
{
    /// <summary>Tells the player when he cannot pay a price.</summary>
    public static bool LacksMoney(this global_windows manager, int price, bool offerMoney = false) =>
        manager.Refuses(!manager.script_info.CheckMoney(price), HintText.NoMoney, offerMoney);

    /// <summary>Tells the player when an inventory is full.</summary>
    public static bool LacksRoom(this global_windows manager, int kind) =>
        manager.Refuses(manager.script_info.GetInventory(kind).Count >= manager.script_info.inventory_max[kind], HintText.InventoryFull);

    public static bool Refuses(this global_windows manager, bool refused, HintText hint, bool offerMoney = false)
    {
        if (refused)
        {
            manager.Help(hint, offerMoney);
        }

        return refused;
    }
}
