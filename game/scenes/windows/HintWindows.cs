using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

/// <summary>The layouts of the small boxes that any scene may open over its windows.</summary>
public static class HintWindows
{
    public const string Hint = "windows/hint";
    public const string MoneyHint = "windows/hint-money";
    public const string Warning = "windows/warning";

    [Resource(Hint)]
    private static Entity PlainHint() => BuildHint(offersMoney: false);

    [Resource(MoneyHint)]
    private static Entity HintWithOffer() => BuildHint(offersMoney: true);

    private static Entity BuildHint(bool offersMoney)
    {
        var screen = Ui.Screen("Hint", Ui.Notices);
        var hint = new wn_help();
        var notice = screen.Against(Align.Top, 520, 84, margin: 64).Panel(Ground.Slate);
        if (offersMoney)
        {
            notice.Right(52).IconButton("money", hint.ButtonMoney);
        }

        hint.text_info = notice.Paragraph(size: 18, align: Align.Center);
        Speaker(screen.Root, "notice");
        screen.Root.Active = false;
        return screen.Root.Add(hint).Entity;
    }

    [Resource(Warning)]
    private static Entity WarningBox()
    {
        var screen = Ui.Screen("Warning", Ui.Dialogs).Shade();
        var anywhere = screen.GuiButton();
        anywhere.alpha = 0;
        var page = screen.Window(default, 520, 240);
        screen.Root.Active = false;
        return screen.Root.Add(new win_helpbox
        {
            language = sc_language.instance,
            button_backround = anywhere,
            button_back = page.Bottom(44).Middle(200, 44).GuiButton(BackWord, main: true),
            info = page.GuiLabel(size: 19, align: Align.Center, wrap: true),
        }).Entity;
    }
}
