using Drel;
using Oathfield.Art.Skinning;
using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

/// <summary>What the layouts of the campaign's windows have in common.</summary>
internal static class CampaignParts
{
    /// <summary>A page of soldiers at the side of the preview's figure.</summary>
    public const float SideWidth = 420;

    public static readonly Color Azure = Color.Hex(0x6FA3D0);

    public static global_windows Manager => global_windows.instance;

    public static sc_info Info => sc_info.instance;

    public static Words Money => Words.Live(() => Phrases.Of($"{Info.money}"));

    public static Words Soldiers => Say(texts => texts[CaptionText.Soldiers]);

    public static gui_button2 BackButton(Area place) => place.GuiButton(BackWord, icon: "left");

    /// <summary>Coins and a number.</summary>
    public static gui_label Sum(Area line, Words amount = default)
    {
        line.Left(30, 6).Middle(30, 30).Image("money");
        return line.GuiLabel(amount, 20, font: Typeface.Strong);
    }

    /// <summary>The player's money, at the right end of a footer.</summary>
    public static gui_label Purse(Area footer, Words amount = default) => Sum(footer.Right(148), amount);

    /// <summary>The buttons that move every soldier of a list, the chosen entry of so many heads, or one man of it.</summary>
    public static (gui_button2 All, gui_button2 Entry, gui_button2 One) Moves(Area line, Func<int> heads, Words verb, string arrow) => (
        line.Right(80, 4).GuiButton(Say(texts => texts[CaptionText.Everyone])),
        line.Right(68, 4).GuiButton(Words.Live(() => Phrases.Of($"×{heads()}"))),
        line.GuiButton(verb, icon: arrow));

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
}
