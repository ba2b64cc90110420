using Oathfield.Art.Models.Kit;
using static EnumManTownType;
using static Oathfield.Art.Models.Kit.Furniture;

namespace Oathfield.Scenes;

// The taverns. Each has seats enough for all the heroes who may stay in one place.
public static partial class Interiors
{
    private const string Inn = "interiors/inn";
    private const string Cellar = "interiors/cellar";
    private const string Alehouse = "interiors/alehouse";

    /// <summary>By <see cref="TavernKind"/>.</summary>
    public static readonly string[] Taverns = [Inn, Cellar, Alehouse];

    [Resource(Inn)]
    private static Entity BuildInn()
    {
        const float height = 4.6f;
        var room = Taproom(Indoors.Parlour, new Vector3(13, height, 16));
        room.Put(
            (Counter, -3.2f, 5.6f, 180), (Dresser("wine", "pottery", "oil", "honey", "cheese"), -2.2f, 7.6f, 180),
            (Casks, -4.9f, 7.3f, 180), (Stock("wood", "wood"), 5.6f, 7.2f, 180), (Stock("barrel", "sack", "barrel"), -4.8f, -7.3f, 0),
            (Dresser("bread", "pottery", "ham", "apples", "wine"), 3.4f, -7.6f, 0), (Stock("chest"), 5.7f, -7.2f, 0),
            (Post(height), -0.5f, 5.6f, 0));
        room.Site.Put(Carpet(2.2f, 8), 0, -1.6f, tint: 0x3C5048);
        room.Site.Put(Carpet(3.6f, 2.4f), 2.8f, 5.2f, tint: 0x7C2C24);
        room.Site.Put(Trophy, new Vector3(2.8f, 2.9f, 7.2f), 180);
        room.Site.Put(Tapestry, new Vector3(0.1f, 3.9f, 7.75f), 180);
        room.Site.Put(Larder, new Vector3(-3.2f, height - 0.1f, 6.9f));
        room.Fireplace(2.8f, 7.3f, 180);
        room.Chandelier(0, -3.2f);
        room.Chandelier(0, 0.2f);
        room.Chandelier(-3, 4);

        room.Table(-3.7f, -4.2f, 0, [10, 13, 36]);
        room.Table(-3.7f, -0.9f, 0, [51, 54, 17]);
        room.Table(-3.7f, 2.4f, 0, [21, 40]);
        room.Table(3.7f, -4.2f, 0, [24, 56, 12]);
        room.Table(3.7f, -0.9f, 0, [28, 44, 31]);
        room.Table(3.7f, 2.4f, 0, [58, 15, 19]);
        room.Person(Innkeeper, -3, 6.15f, 180, barman, Carried.Tankard);
        room.Person(Maid, -1.2f, 3.1f, 140, waiter, Carried.Basket);
        room.Person(Minstrel, 0.8f, 5.6f, 185, musician, Carried.Lute);
        room.Person(26, -5.3f, 4.8f, 20, man, Carried.Mug).doing = [new() { doing = EnumDoing.bad_idle }];
        return room.Root;
    }

    [Resource(Cellar)]
    private static Entity BuildCellar()
    {
        const float height = 4.8f;
        var room = Taproom(Indoors.Vault, new Vector3(11, height, 16));
        room.Put(
            (Counter, -3.2f, 2.2f, 90), (Casks, -4.8f, 0, 90), (Dresser("wine", "oil", "wine", "pottery", "cheese"), -5.1f, 3.2f, 90),
            (Tun, -3.4f, 6.9f, 180), (Tun, -0.9f, 6.9f, 180), (Stock("barrel", "rope", "crate"), 3.4f, -7.3f, 0), (Casks, -3.5f, -7.3f, 0));
        room.Site.Put(Carpet(2, 9), 0, -1.2f, tint: 0x2C3C68);
        room.Site.Put(Larder, new Vector3(-3.9f, height - 0.1f, 3.2f), 90);
        room.Fireplace(3, 7.3f, 180);
        room.Chandelier(0, -3.2f);
        room.Chandelier(-1.4f, 0);
        room.Chandelier(0, 3.2f);

        room.Table(-3.3f, -3.3f, 0, [52, 14, 38]);
        room.Table(3.3f, -4.7f, 0, [22, 57, 11]);
        room.Table(3.3f, -1.4f, 0, [55, 29, 42, 16]);
        room.Table(3.3f, 1.9f, 0, [33, 58, 18]);
        room.Person(Innkeeper, -3.75f, 2.2f, 90, barman, Carried.Tankard);
        room.Person(Maid, 0.3f, 0.2f, 150, waiter, Carried.Basket);
        room.Person(Minstrel, 1.8f, 4.8f, 195, musician, Carried.Lute);
        room.Person(27, -2.3f, 4.5f, -130, man, Carried.Mug).doing = [new() { doing = EnumDoing.bad_idle }];
        return room.Root;
    }

    [Resource(Alehouse)]
    private static Entity BuildAlehouse()
    {
        const float height = 4.2f;
        var room = Taproom(Indoors.Lodge, new Vector3(11, height, 13));
        room.Put(
            (Counter, -1.6f, 4.4f, 180), (Dresser("bread", "pottery", "cheese", "honey", "eggs"), -1, 6.1f, 180), (Casks, -3.6f, 5.8f, 180),
            (Stock("sack", "cabbage", "barrel"), 3.4f, 5.8f, 180), (Stock("wood", "wood"), -3.6f, -5.8f, 0),
            (Stock("hay", "barrel"), 3.6f, -5.8f, 0));
        room.Site.Put(Trophy, new Vector3(1.6f, 2.3f, 6.25f), 180);
        room.Site.Put(Tapestry, new Vector3(3.4f, 3.7f, 6.2f), 180);
        room.Site.Put(Larder, new Vector3(-1.8f, height - 0.1f, 5.6f));
        room.Site.Put(Straw(9, 11, stalks: 36), 0, -1);
        room.Hearth(0, 0.4f);
        room.Lantern(-3.4f, -0.9f);
        room.Lantern(3.4f, -0.9f);
        room.Lantern(0.6f, 4.4f);

        room.Table(-3.3f, -2.6f, -90, [12, 20, 37]);
        room.Table(-3.3f, 0.7f, -90, [30, 54, 45]);
        room.Table(3.3f, -2.6f, 90, [23, 41, 32]);
        room.Table(3.3f, 0.7f, 90, [51, 15, 34]);
        room.Person(Innkeeper, -1.4f, 4.95f, 180, barman, Carried.Tankard);
        room.Person(Maid, -1.5f, -0.9f, 150, waiter, Carried.Broom);
        room.Person(Minstrel, 2.2f, 3.8f, 205, musician, Carried.Lute);
        return room.Root;
    }

    private static Room Taproom(Func<Vector3, KitPiece> walls, Vector3 size)
    {
        var room = new Room("Tavern", walls, size);
        Seaside.Ambience(room.Root, "tavern");
        return room;
    }
}
