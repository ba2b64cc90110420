/// <summary>What can be done in a place. Rows of <c>gwn_town</c>.</summary>
public enum TownText
{
    Recruit = 0,
    Tavern = 1,
    Market = 2,
    Wait = 5,
    Control = 6,
    Ships = 7,
    BuyLand = 8,
    CreateSoldiers = 10,
    Town = 11,
    WalkStreets = 12,
    CreateProduction = 13,
    Volunteers = 14,
    LordsHall = 15,
}
