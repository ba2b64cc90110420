namespace Oathfield.Campaign;

/// <summary>The kinds of line in an account; each is also the row of the text table <c>gwn_profit</c> that names it.</summary>
public enum AccountLine
{
    Soldiers = 0,
    Garrisons = 1,
    Castles = 2,
    Towns = 3,
    Debt = 4,
    Henhouses = 5,
    Pigs = 6,
    Stables = 7,
    Windmills = 8,
    Sawmills = 9,
    Villages = 11,
    Ports = 12,
    Total = 13,
    Tribute = 14,
    TributePaid = 15,
    Sellers = 16,
    Suppliers = 17,
    Workers = 18,
    Barns = 20,
    Rent = 21,
    /// <summary>Has no row: the line's <c>type2</c> is the character whose pay it is.</summary>
    Hero = 22,
}
