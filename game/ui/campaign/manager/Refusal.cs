/// <summary>The rows of `gwn_help_simple` with which the campaign's windows refuse.</summary>
public static class Refusal
{
    public const int NoMoney = 0;
    public const int CannotTake = 1;
    public const int NoRoom = 2;
    public const int SquadFull = 3;
    public const int OverBudget = 4;
    public const int LevelTooHigh = 6;
    public const int NeedResources = 8;
    public const int NotOwned = 9;
    public const int NeedFittings = 10;
    public const int NeedAnimals = 11;
    public const int NeedWorkers = 12;

    /// <summary>Tells the player when he cannot pay a price.</summary>
    public static bool LacksMoney(this global_windows manager, int price, bool offerMoney = false) =>
        manager.Refuses(!manager.script_info.CheckMoney(price), NoMoney, offerMoney);

    /// <summary>Tells the player when an inventory is full.</summary>
    public static bool LacksRoom(this global_windows manager, int kind) =>
        manager.Refuses(manager.script_info.GetInventory(kind).Count >= manager.script_info.inventory_max[kind], NoRoom);

    public static bool Refuses(this global_windows manager, bool refused, int hint, bool offerMoney = false)
    {
        if (refused)
        {
            manager.Help(hint, offerMoney);
        }

        return refused;
    }
}
