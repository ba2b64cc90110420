using static Oathfield.Scenes.BattleWindows;
using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

/// <summary>The layouts of the pause menu and of the editor of the touch buttons.</summary>
internal static class PauseWindows
{
    private const float ButtonHeight = 48;
    private const float ButtonGap = 10;

    [Resource(Menu)]
    private static Entity PauseMenu()
    {
        var manager = windows.instance;
        var menu = new win_menu { script_windows = manager, language = manager.language, script_game = manager.script_game };

        // A battle has nothing to save, and only a campaign can be retreated to.
        (int Number, string Icon, bool Offered)[] entries =
        [
            (win_menu.Continue, "sword", true),
            (win_menu.Options, "settings", true),
            (win_menu.ControlSettings, "gloves", true),
            (win_menu.Retreat, menu.IsVisit ? "map" : "horse", menu.IsVisit || manager.script_game.game_mod == EnumGameMod.Battle),
            (win_menu.MainMenu, "castle", true),
            (win_menu.Exit, "exit", true),
        ];
        entries = Array.FindAll(entries, entry => entry.Offered);

        // An online battle does not stand still, so the title must not promise it.
        var title = Say(texts => Network.InRoom ? texts[MenuText.Online] : texts[CampaignText.Pause]);
        var screen = Ui.Screen("Pause").Shade();
        var page = screen.Window(title, 400, 100 + entries.Length * (ButtonHeight + ButtonGap), manager.Back);
        page.Top(4, 4);
        foreach (var (number, icon, _) in entries)
        {
            menu.button[number] = page.Top(ButtonHeight, ButtonGap).GuiButton("", icon: icon, main: number == win_menu.Continue);
        }

        return screen.Root.Add(menu).Entity;
    }

    [Resource(ButtonLayout)]
    private static Entity ButtonEditor()
    {
        var screen = Ui.Screen("Button layout");
        var board = screen.Against(Align.Top, 560, Input.HasTouchScreen ? 272 : 164, margin: 120).Panel(Ground.Board);
        var buttons = board.Bottom(44, gap: 12).Columns(3);
        var info = board.Top(56, 12).GuiBox();

        // Only fingers have a joystick and an attack button.
        var switches = board.Group("Touch controls");
        switches.Entity.Active = Input.HasTouchScreen;
        return screen.Root.Add(new win_button_opt
        {
            script_windows = windows.instance,
            info = info,
            tumbler_attack = switches.Top(28).GuiToggle(),
            tumbler_fire = switches.Top(28).GuiToggle(),
            tumbler_joystick = switches.Top(28).GuiToggle(),
            but_back = buttons[0].GuiButton(BackWord),
            but_default = buttons[1].GuiButton(),
            but_save = buttons[2].GuiButton(main: true),
        }).Entity;
    }
}
