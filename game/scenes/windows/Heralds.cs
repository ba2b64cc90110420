using Oathfield.Engine.Widgets;

namespace Oathfield.Scenes;

/// <summary>Keeps a picture on the arms that a clan bears at present, and empty while there is no clan.</summary>
internal static class Heralds
{
    public static void Shield(UiImage image, Func<int?> clan) => Bear(image, "arms", clan);

    public static void Banner(UiImage image, Func<int?> clan) => Bear(image, "banners", clan);

    private static void Bear(UiImage image, string folder, Func<int?> clan) =>
        WindowParts.Follow(image, () => clan() is { } bearer ? Phrases.Of($"{folder}/{sc_info.instance.ArmsOf(bearer)}") : "");
}
