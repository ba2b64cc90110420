using Oathfield.Art.Models.Kit;

namespace Oathfield.Scenes;

/// <summary>The campaign's places as a traveller first sees them: "pictures/places/Town/1" is a town in the snow.</summary>
internal static partial class MenuPictures
{
    private const int PlaceWidth = 1020;
    private const int PlaceHeight = 680;

    /// <summary>Places change hands, so their flags show no arms.</summary>
    private static readonly Texture PlainCloth = Texture.Filled(4, 4, Color.Hex(0xC98A2E));

    [Resource("pictures/places/*")]
    private static Texture? Place(string path)
    {
        if (path.Split('/') is not [var kind, var number] || !int.TryParse(number, out int climate) || climate is < 0 or > 2)
        {
            return null;
        }

        var air = climate switch
        {
            1 => Atmosphere.Winter with { SunYaw = -130, SunHeight = 24, Sight = 1100, CloudShade = new(0, 1) },
            2 => Evening with { SunYaw = -125, SunHeight = 24 },
            _ => Noon with { SunHeight = 28 },
        };
        return kind switch
        {
            "Castle" => Approach(Seat, new(36, 4, -70), new(0, 15, 10)),
            "Town" => Approach(Gateway, new(-34, 15, -60), new(2, 12, 14)),
            "Port" => Approach(Harbour, new(-24, 8, -54), new(0, 8, 4), bySea: true),
            "Village" => Approach(Hamlet, new(6, 3, -25), new(0, 5, 6)),
            _ => null,
        };

        Texture Approach(Action<Diorama> setUp, Vector3 eye, Vector3 target, bool bySea = false) =>
            View(() => new Diorama(bySea, climate) { Holders = PlainCloth }, setUp, (PlaceWidth, PlaceHeight), air, eye, target);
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
