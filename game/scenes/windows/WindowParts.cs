using Oathfield.Art.Skinning;

namespace Oathfield.Scenes;

/// <summary>What the layouts of the menu, of battles and of the campaign have in common.</summary>
internal static class WindowParts
{
    public static Words BackWord => Say(texts => texts.Back);

    /// <summary>A caption from the text tables that follows the language.</summary>
    public static Words Say(Func<sc_language, string> row) => Words.Live(() => row(sc_language.instance));

    /// <summary>The same with a capital, for rows that the tables hold in lower case.</summary>
    public static Words Title(Func<sc_language, string> row) => Say(texts => sc_language.Capital(row(texts)));

    /// <summary>A tall parchment window at one side of the preview's figure; gives its room and its title board.</summary>
    public static Area SidePage(Area screen, Align side, float width, out Area title)
    {
        var page = screen.Pinned(side).Against(side, width, 672, margin: 16).Move(0, 8).Panel(Ground.Page, 0);
        var board = page.Against(Align.Top, width - 136, 48).Move(0, -16).On(Ground.Board);
        board.Image("skin/title");
        title = board.Inset(28, 0);
        return page.At(32, 48, width - 64, 672 - 48 - 36);
    }

    public static UiText TitleOn(Area board, Words words = default) =>
        board.Text(words, 22, Align.Center, Palette.PaleGold, Typeface.Title);

    /// <summary>A title that its window writes.</summary>
    public static gui_label TitleLabel(Area board)
    {
        var label = board.GuiLabel(size: 22, align: Align.Center, font: Typeface.Title);
        label.gui_style!.TextColor = Palette.PaleGold;
        return label;
    }

    /// <summary>Has Enter press a button too, as it does wherever the player is asked for a yes.</summary>
    public static UiButton ByEnter(UiButton button)
    {
        button.Entity.Add(new HotKey(Key.Enter, button.Click));
        return button;
    }

    /// <summary>The mark of the chosen cell or row, switched off.</summary>
    public static UiImage Selection(Area place, string picture = "skin/selection")
    {
        var mark = place.Image(picture);
        mark.Enabled = false;
        return mark;
    }

    public static AudioClip? SoundOf(string name) => Resources.Load<AudioClip>("sounds/" + name);

    public static AudioSource Speaker(Entity owner, string? sound = null) =>
        owner.Add(new AudioSource { Clip = sound is null ? null : SoundOf(sound), Spatial = false });

    /// <summary>Keeps a picture at whatever path is named at the moment.</summary>
    public static void Follow(UiImage image, Func<string> path) =>
        Words.Live(path).Bind(image.Entity, now => image.Sprite = Ui.Picture(now));

    /// <summary>Lets a layout keep something up to date that its window knows nothing of.</summary>
    public static void Keep(Entity owner, Action update) => owner.Add(new Keeper(update));

    public static void Keep(Area place, Action update) => Keep(place.Entity, update);

    private sealed class Keeper(Action update) : Component
    {
        protected override void OnLateFrame() => update();
    }
}
