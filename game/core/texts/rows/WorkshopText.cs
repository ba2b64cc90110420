/// <summary>The windows of a production. Rows of <c>gwn_create_buisnese</c>.</summary>
public enum WorkshopText
{
    WhichProduction = 0,
    Resources = 1,
    Rent = 2,
    Room = 3,
    Workers = 5,
    Products = 6,
    Run = 9,
    Stop = 10,
    ResourceStock = 11,
    ViewInventory = 12,
    EnterRoom = 13,
    Things = 14,
}
