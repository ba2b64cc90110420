using Oathfield.Art.Models.Harbour;
using Oathfield.Art.Models.Kit;
using Oathfield.Art.Models.Map;

namespace Oathfield.Scenes;

/// <summary>The campaign's places as a traveller first sees them: "pictures/places/Town/1" is a town in
/// the snow, and "pictures/places/Town/1/North" one that northerners built there.</summary>
internal static partial class MenuPictures
{
    private const int PlaceWidth = 1020;
    private const int PlaceHeight = 680;

    private static readonly Style[] Grounds = [Style.Summer, Style.Winter, Style.Desert];

    /// <summary>Places change hands, so their flags show no arms.</summary>
    private static readonly Texture PlainCloth = Texture.Filled(4, 4, Color.Hex(0xC98A2E));

    [Resource("pictures/places/*")]
    private static Texture? Place(string path)
    {
        var people = Culture.West;
        if (path.Split('/') is not [var kind, var number, .. var builders] || !int.TryParse(number, out int climate)
            || climate is < 0 or > 2
            || builders is [var name] && !Enum.TryParse(name, out people))
        {
            return null;
        }

        var air = climate switch
        {
            1 => Atmosphere.Winter with { SunYaw = -130, SunHeight = 24, Sight = 1100, CloudShade = new(0, 1) },
            2 => Evening with { SunYaw = -125, SunHeight = 24 },
            _ => Noon with { SunHeight = 28 },
        };
        if (people is Culture.North or Culture.Orient or Culture.Steppe)
        {
            return kind switch
            {
                "Castle" => Approach(place => place.Settle(SettlementKind.Castle, people, 0), new(-24, 13, -58), new(0, 9, 0)),
                "Town" => Approach(place => place.Settle(SettlementKind.Town, people, 0), new(-30, 20, -78), new(0, 11, 0)),
                "Port" => Approach(place => Moorings(place, people), new(-24, 9, -50), new(0, 8, 8), bySea: true),
                "Village" => Approach(place => place.Settle(SettlementKind.Village, people, 0), new(-16, 10, -42), new(0, 5, 0)),
                _ => null,
            };
        }

        return kind switch
        {
            "Castle" => Approach(Seat, new(36, 4, -70), new(0, 15, 10)),
            "Town" => Approach(Gateway, new(-34, 15, -60), new(2, 12, 14)),
            "Port" => Approach(Harbour, new(-24, 8, -54), new(0, 8, 4), bySea: true),
            "Village" => Approach(Hamlet, new(6, 3, -25), new(0, 5, 6)),
            _ => null,
        };

        Texture Approach(Action<Diorama> setUp, Vector3 eye, Vector3 target, bool bySea = false) =>
            View(() => new Diorama(bySea, climate)
            {
                Holders = PlainCloth, Builders = people == Culture.East ? Style.Desert
                : Grounds[climate]
            }, setUp, (PlaceWidth, PlaceHeight), air, eye, target);
    }

    private static void Moorings(Diorama place, Culture people)
    {
        place.Settle(SettlementKind.Port, people, 24);
        for (int i = -4; i < 10; i++)
        {
            place.Put(Waterfront.Quay, i * Waterfront.QuayLength, -1, 180, lift: 1.2f);
        }

        place.Put(Waterfront.Smack, 1, -22, 120, 1, Red);
        place.Put(Waterfront.Skiff, -13, -26, 60, 1, Blue);
        place.PutOwn(Cog.Hull, -10, -8, 90, Blue);
        place.PutOwn(Cog.FurledSail, -10, -8, 90, Blue);
    }

    private static void Seat(Diorama place)
    {
        place.Castle();
        place.Put(Houses.Cottage(1), -14, -24, 140);
        place.Put(Clutter.Haystack, -4, -28);
        place.Put(Clutter.Cart, 18, -36, 100);
        place.Tree(42, -8, 1.3f);
        place.Tree(-36, -14, 1.2f);
        place.Grass(26, -48, 14, 900);
    }

    private static void Gateway(Diorama place)
    {
        WalledTown(place);
        place.Put(Towers.Keep, -4, 66, 180);
        place.Put(Towers.Round(3.6f, 29), 10, 66, 180);
        for (int i = 0; i < 3; i++)
        {
            place.Put(Clutter.Stall(i), 9 + i * 6, -12 - i * 2, 200);
        }

        place.Put(Houses.Cottage(2), -27, -16, 150);
        place.Tree(-36, -10);
        place.Tree(26, -22, 1.1f);
    }
}
