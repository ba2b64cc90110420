using System.Globalization;

namespace Oathfield.Scenes;

/// <summary>The pictures that a player can go by. Profiles store the number, so new ones go at the end.</summary>
public static class Avatars
{
    private static readonly (EnumAvatar Pack, string Picture)[] All =
    [
        .. Pack(EnumAvatar.free, "icons/", "helmet sword axe bow shield castle ship crown"),
        .. Pack(EnumAvatar.pack_exlusive, "arms/", "10 12 13 16 1 14 18 21"),
        .. Pack(EnumAvatar.pack_animals, "picture/",
            "horse/destrier/raven horse/arabian/snow horse/pony/piebald animal/boar animal/deer animal/hare animal/camel animal/goose"),
        .. Pack(EnumAvatar.pack_monsters, "picture/helmet/",
            "great/dark/horns hounskull/dark kabuto/lacquer/red/horns/mask spired/silver/mask spectacle/dark/horns hood/black/veil"),
    ];

    public static List<ClassAvatar> Records() =>
        [.. All.Select((avatar, number) =>
            new ClassAvatar { sprite = $"avatars/{number}", texture = $"avatars/{number}", pack = avatar.Pack })];

    private static IEnumerable<(EnumAvatar, string)> Pack(EnumAvatar pack, string folder, string names) =>
        names.Split(' ').Select(name => (pack, folder + name));

    [Resource("avatars/*")]
    private static Sprite? Picture(string name) =>
        int.TryParse(name, NumberStyles.None, CultureInfo.InvariantCulture, out int number) && number < All.Length
        ? Sprite.Of(Resources.Load<Texture>(All[number].Picture))
        : null;
}
