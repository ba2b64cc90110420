/// <summary>Kinds of goods. The hundreds are the part of <c>shop_objects</c>, the rest its row.</summary>
public enum ShelfText
{
    Catapults = 201,
    Horses = 300,
    OtherGoods = 402,
    PackAnimals = 403,
}
