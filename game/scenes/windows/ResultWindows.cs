using Oathfield.Art.Skinning;
using static Oathfield.Scenes.BattleWindows;
using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

/// <summary>The layouts of a field battle's results and of a team game's winner.</summary>
internal static class ResultWindows
{
    [Resource(Results)]
    private static Entity FieldResults()
    {
        var manager = windows.instance;
        var screen = Ui.Screen("Results").Shade();
        var page = screen.Window(Say(texts => texts.game_mod[(int)EnumGameMod.Battle]), 980, 650);
        var title = Verdict(page, _ => manager.script_game.scrip_fight!.winner ? "crown" : "skull");
        var footer = page.Bottom(44, gap: 16);
        var sides = page.Columns(2, 24);
        return screen.Root.Add(new win_fight_loss
        {
            script_windows = manager,
            script_info = manager.script_info,
            language = manager.language,
            color_loss = LossColors,
            lab_winer = title,
            lab_loss_0 = SideHeading(sides[0], () => manager.global_unit_0),
            lab_loss_1 = SideHeading(sides[1], () => manager.global_unit_1),
            list_loss_0 = Losses(sides[0], manager),
            list_loss_1 = Losses(sides[1], manager),
            button_exit = footer.Right(220).GuiButton("", icon: "exit", main: true),
            button_fight = footer.Left(220).GuiButton("", icon: "left"),
        }).Entity;
    }

    /// <summary>A board across the top of a page, for one great word between two pictures, 0 and 1.</summary>
    private static gui_label Verdict(Area page, Func<int, string> picture)
    {
        var board = page.Top(80, 12).Panel(Ground.Board, 8);
        Follow(board.Left(140, 0).Middle(52, 52).Image(), () => picture(0));
        Follow(board.Right(140, 0).Middle(52, 52).Image(), () => picture(1));
        var word = board.GuiLabel(size: 38, align: Align.Center, font: Typeface.Title);
        word.gui_style!.TextColor = Palette.PaleGold;
        return word;
    }

    /// <summary>The arms and the name of the side's leading clan, over the caption of its losses.</summary>
    private static gui_label SideHeading(Area side, Func<List<ClassGlobalMapUnit>> armies)
    {
        var heading = side.Top(64);
        var arms = heading.Left(56, 12).Image();
        int? Clan() => armies().FirstOrDefault()?.clan;
        Heralds.Shield(arms, Clan);
        heading.Top(32, 0).Strong(Words.Live(() => Clan() is { } clan ? sc_info.instance.NameOnMap(clan) : ""), 20);
        return heading.Top(28).GuiLabel(size: 18);
    }

    /// <summary>For the numbers of the killed and of the wounded, on parchment.</summary>
    public static Color[] LossColors => [Palette.Vermilion, Color.Hex(0x8A5A10)];

    public static gui_list_loss Losses(Area side, sc_windows manager, float rowHeight = 28)
    {
        var list = side.GuiList<gui_list_loss>(rowHeight);
        (list.language, list.script_info) = (manager.language, manager.script_info);
        list.lang_index = [(int)CampaignText.Killed, (int)CampaignText.Wounded];
        list.color_label = [Color.Hex(0xFFB8A4), Palette.Cream];
        return list;
    }

    [Resource(Winner)]
    private static Entity GameWinner()
    {
        var screen = Ui.Screen("Winner").Shade();
        var page = screen.Window("", 760, 610);
        var title = TitleLabel(page.Against(Align.Top, 280, 48).Move(0, -64).On(Ground.Board));
        var game = windows.instance.script_game;
        var footer = page.Bottom(44, gap: 16);
        footer.Left(200).Button(Say(texts => texts[HudText.Menu]), win_menu.LeaveForMenu, "castle");
        footer.Right(28).Middle(28, 28).Image("hourglass");
        footer.Strong(Say(texts => sc_language.Pair(texts[PauseText.NextFight], $"{MathF.Max(0, game.game_timer):f0}")), 18, Align.Right);
        var winner = new win_winner
        {
            script_windows = windows.instance,
            audio_source = SceneObjects.Find<AudioSource>("Music"),
            sound_win = Resources.Load<AudioClip>("music/victory"),
            sound_lose = Resources.Load<AudioClip>("music/defeat"),
            lab_winner = title,
            lab_team = Verdict(page, side => $"arms/{sc_info.instance.ArmsOf(Shown(side).clan)}"),
            lab_top_player = page.Top(28, 8).GuiLabel(size: 18, align: Align.Center, font: Typeface.Strong),
            depth = Ui.Windows - 10,
            gui_skin = new GuiSkin(),
            gui_style_text = new GuiStyle { TextColor = Color.White, Font = Typeface.Strong, Alignment = Align.Left, RichText = false },
            texture_player = Ui.Picture("skin/plank"),
            texture_select = Ui.Picture("skin/selection"),
            icon_admin = Ui.Picture("crown"),
            icon_bot = Ui.Picture("settings"),
            icon_money = Ui.Picture("money"),
            icon_kills = Ui.Picture("sword"),
            icon_deaths = Ui.Picture("skull"),
            icon_platform = [Ui.Picture("helmet"), Ui.Picture("helmet"), Ui.Picture("helmet")],
            shadow = true,
            shadow_size = 1.2f,
            color_shadow = Color.Black,
            color_money = Palette.PaleGold,
            color_kills = Palette.Cream,
            color_deaths = Palette.FadedCream,
        };
        page.Panel(Ground.Slate, 8).Add("Table").Add(new Fitter(fit => FitTable(winner, fit)));
        return screen.Root.Add(winner).Entity;

        // A draw shows both sides' arms.
        ClassTeam Shown(int side) => game.team.AtOrNearest(game.team_winner >= 0 ? game.team_winner : side);
    }

    private static void FitTable(win_winner table, Fit fit)
    {
        var box = fit.Box;
        table.slot_size = box.Size / Screen.Size / new Vector2(1, 5);

        // The table leaves one row's room above its first.
        table.window_position = box.Position / Screen.Size - new Vector2(0, table.slot_size.Y);
        table.slot_step = new Vector2(0, fit.Px(2) * 10 / Widget.Third);
        table.icon_size = fit.Px(30) * 10 / Widget.Third;
        table.font_size = fit.CaptionFont(19);
        float width = table.slot_size.X;
        (table.pos_platform, table.pos_name) = (0.025f * width, 0.09f * width);
        (table.pos_money, table.pos_kills, table.pos_deaths) = (0.53f * width, 0.72f * width, 0.86f * width);
    }
}
