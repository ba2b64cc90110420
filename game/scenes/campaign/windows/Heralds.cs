using Oathfield.Engine.Widgets;

namespace Oathfield.Scenes;

/// <summary>Keeps a picture on the arms that a clan bears at present.</summary>
internal static class Heralds
{
    public static void Shield(UiImage image, Func<int> clan) =>
        WindowParts.Follow(image, () => Phrases.Of($"arms/{sc_info.instance.ArmsOf(clan())}"));

    public static void Banner(UiImage image, Func<int> clan) =>
        WindowParts.Follow(image, () => Phrases.Of($"banners/{sc_info.instance.ArmsOf(clan())}"));
}
