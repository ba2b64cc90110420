using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

/// <summary>The "Windows" object of every battle scene: the table of windows, the two help boxes and the loading overlay.</summary>
public static class BattleWindows
{
    public const string Menu = "windows/battle/menu";
    public const string Results = "windows/battle/results";
    public const string Winner = "windows/battle/winner";
    public const string Units = "windows/battle/units";
    public const string Shop = "windows/battle/shop";
    public const string CustomBattle = "windows/battle/custom-battle";
    public const string PlayerList = "windows/battle/player-list";
    public const string Vote = "windows/battle/vote";
    public const string Chat = "windows/battle/chat";
    public const string ButtonLayout = "windows/battle/button-layout";

    /// <summary>Shared with the main menu.</summary>
    public const string Options = "windows/options";

    /// <summary>Shared with the campaign.</summary>
    public const string Skills = "windows/skills";

    /// <summary>The manager finds the player's controls and screen by itself, whether they are built before or after it.</summary>
    public static windows Build(sc_game game)
    {
        var root = new Entity("Windows");
        var manager = new windows
        {
            script_game = game,
            language = game.language,
            script_info = game.script_info,
            script_info_simple = game.script_info_simple,
            script_network = game.script_network,
            window = Table(),
            button_save_version = 1,
            fon_windows = root.AddChild("Background"),
            canvas = root.AddChild("Foreground"),
            help_box = HelpBox(root),
            loading = LoadingOverlay(root),
        };
        manager.help_box_aply = Question(root, manager);
        return game.script_windows = root.Add(manager);
    }

    /// <summary>The way to the pause menu from a choice that cannot simply be closed.</summary>
    public static void MenuButton(Area place) => place.GuiButton(click: () => windows.instance.Interrupt(), icon: "settings");

    private static ClassWindow[] Table() =>
    [
        new() { name = EnumWindow.none, pause = false, time = 1, _camera = true, camera_controll = true, input = true, _weather = true },
        Stands(EnumWindow.level, Skills),
        new() { name = EnumWindow.button_opt, window_res = ButtonLayout, _camera = true, input = true },
        Stands(EnumWindow.player_list, PlayerList),
        Runs(EnumWindow.winner, Winner),
        RunsUnseen(EnumWindow.units, Units),
        Stands(EnumWindow.chat, Chat),
        RunsUnseen(EnumWindow.shop, Shop),
        Runs(EnumWindow.dialog, ""),
        Stands(EnumWindow.menu, Menu),
        Stands(EnumWindow.fight_loss, Results),
        Stands(EnumWindow.fight_soldiers, ""),
        Stands(EnumWindow.vote, Vote),
        RunsUnseen(EnumWindow.custom_battle, CustomBattle),
        Stands(EnumWindow.menu_options, Options),
    ];

    // Offline a battle either runs behind a window, with time and minds together, or it stands. Online it always runs.

    /// <summary>For what the player opens in the middle of a fight, and for results, which must not change while he reads them.</summary>
    private static ClassWindow Stands(EnumWindow name, string template) => new() { name = name, window_res = template, _camera = true };

    /// <summary>
    /// For what is part of the play: a new game follows the winners by itself,
    /// and a street lives on around two who talk.
    /// </summary>
    private static ClassWindow Runs(EnumWindow name, string template) =>
        new() { name = name, window_res = template, pause = false, time = 1, _camera = true };

    /// <summary>For whoever is not in the field yet. The preview's stage takes the place of the battle's camera.</summary>
    private static ClassWindow RunsUnseen(EnumWindow name, string template) =>
        new() { name = name, window_res = template, pause = false, time = 1 };

    private static Entity HelpBox(Entity parent)
    {
        var screen = Ui.Screen(parent.AddChild("Help box"), Ui.Notices);
        var notice = screen.Against(Align.Bottom, 380, 56, margin: 88).Panel(Ground.Slate, 10);
        notice.GuiLabel(size: 18, align: Align.Center, font: Typeface.Strong, wrap: true).Entity.Name = "info";
        screen.Root.Add(new AudioSource { Clip = Resources.Load<AudioClip>("sounds/refuse"), Spatial = false, PlayOnEnable = true });
        screen.Root.Active = false;
        return screen.Root;
    }

    private static Entity LoadingOverlay(Entity parent)
    {
        var screen = Ui.Screen(parent.AddChild("Loading"), Ui.Notices);
        screen.Backdrop("skin/vignette").Color = Color.Black;
        screen.Backdrop("skin/oak").Color = Color.Hex(0x8C847C);
        var middle = screen.Middle(480, 300).On(Ground.Board);
        middle.Top(160, 32).Image("skin/wordmark");
        middle.Top(64).Middle(64, 64).Image("hourglass");
        middle.Strong(Title(texts => texts[CampaignText.Loading]), 20, Align.Center);
        screen.Root.Active = false;
        return screen.Root;
    }

    private static win_help_aply Question(Entity parent, windows manager)
    {
        var screen = Ui.Screen(parent.AddChild("Question"), Ui.Dialogs).Shade();
        var page = screen.Window(default, 520, 260);
        var answers = page.Bottom(44, gap: 16).Columns(2, 16);
        screen.Root.Active = false;
        var question = new win_help_aply
        {
            script_windows = manager,
            text_info = page.GuiText(size: 19, align: Align.Center),
            but_yes = answers[0].GuiButton("", icon: "check", main: true),
            but_no = answers[1].GuiButton("", icon: "cross"),
        };
        question.but_yes.key = Key.Enter;
        return screen.Root.Add(question);
    }
}
