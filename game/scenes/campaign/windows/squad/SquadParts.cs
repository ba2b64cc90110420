using Drel;
using Oathfield.Art.Skinning;
using static Oathfield.Scenes.BattleWindows;

namespace Oathfield.Scenes;

/// <summary>What the layouts of the army's and the camp's windows have in common.</summary>
internal static class SquadParts
{
    public const float SideWidth = 420;

    public static readonly Color Azure = Color.Hex(0x6FA3D0);

    public static global_windows Manager => global_windows.instance;

    public static Words BackCaption => Say(texts => texts.menu_button[2]);

    public static Words Soldiers => Words.Live(() => sc_language.Read("squads", 31));

    public static AudioClip? SoundOf(string name) => Resources.Load<AudioClip>("sounds/" + name);

    public static AudioSource Speaker(Entity owner, string? sound = null) =>
        owner.Add(new AudioSource { Clip = sound is null ? null : SoundOf(sound), Spatial = false });

    public static UiText TitleOn(Area board, Words words = default) =>
        board.Text(words, 22, Align.Center, Palette.PaleGold, Typeface.Title);

    /// <summary>A bar, with a caption on it if it is high enough; its colours are those of fit, worn and spent.</summary>
    public static ui_bar Gauge(Area place, Color color)
    {
        var room = place.Group("Gauge");
        return room.Entity.Add(new ui_bar
        {
            image_bar = room.Bar(color),
            text = room.Height < 18 ? null : room.On(Ground.World).Strong(size: 15, align: Align.Center),
            colors = [color, Palette.Gold, Palette.Blood],
        });
    }

    /// <summary>A bar that keeps itself at "so many of so many".</summary>
    public static void Tally(Area place, Color color, Func<(int Now, int Most)> measure)
    {
        var gauge = Gauge(place, color);
        Keep(gauge.Entity, () =>
        {
            var (now, most) = measure();
            gauge.SetValue((int)Drel.Functions.Percent(now, most));
            gauge.SetText($"{now} / {most}");
        });
    }

    public static Drel.ui_list ListOf(UiScrollView view, Func<Entity> row) =>
        view.Entity.Add(new Drel.ui_list { content = view.Content, element = new Template("Row", row) });

    /// <summary>A small window over its owner, hidden until it is opened; gives its room.</summary>
    public static Area Popup(Area screen, Words title, float width, float height, Action close, out ui_windows.ClassWindow popup)
    {
        var canvas = Ui.Screen(screen.Root.AddChild("Popup"), Ui.Dialogs).Shade();
        var page = canvas.Window(title, width, height, close, out var heading);
        canvas.Root.Active = false;
        popup = new ui_windows.ClassWindow { window = canvas.Root.Get<UiRect>()!, text = [heading] };
        return page;
    }

    /// <summary>The mark of the chosen cell or row, switched off.</summary>
    public static UiImage Selection(Area place, string picture = "skin/selection")
    {
        var mark = place.Image(picture);
        mark.Enabled = false;
        return mark;
    }

    /// <summary>Lets a layout keep something up to date that its window knows nothing of.</summary>
    public static void Keep(Entity owner, Action update) => owner.Add(new Keeper(update));

    private sealed class Keeper(Action update) : Component
    {
        protected override void OnLateFrame() => update();
    }
}
