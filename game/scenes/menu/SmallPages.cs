using Drel;
using static Oathfield.Scenes.MenuParts;
using static Oathfield.Scenes.WindowParts;
using static sc_main_menu;

namespace Oathfield.Scenes;

/// <summary>The layouts of the menu's lesser windows.</summary>
internal static class SmallPages
{
    private const int LongestName = 20;
    private const float AvatarSide = 64;

    /// <summary>The titles of the packs of avatars.</summary>
    private static readonly int[] PackRows =
        [(int)MenuText.FreeAvatars, (int)MenuText.Heraldry, (int)MenuText.Beasts, (int)MenuText.Helms];

    private static Words NewsTitle => Title(texts => texts[MainMenuText.News]);

    [Resource(MenuScene.Folder + "exit")]
    private static Entity Exit()
    {
        var screen = Ui.Screen("Exit").Shade();
        var page = screen.Window(ExitWord, 520, 240, instance.Back);
        var (yes, _, no) = Footer(page);
        var question = screen.Root.Add(new sc_menu_question
        {
            script_menu = instance,
            script_language = instance.language,
            type = sc_menu_question.Leave,
            button = [yes.GuiButton("", icon: "check", main: true), no.GuiButton("", icon: "cross")],
            label = page.GuiLabel(size: 20, align: Align.Center, wrap: true),
        });
        return screen.Root.Add(new HotKey(Key.Enter, question.Yes)).Entity;
    }

    [Resource(MenuScene.Folder + "keys")]
    private static Entity Keys()
    {
        var screen = Ui.Screen("Keys").Shade();
        var window = screen.Root.Add<wn_tutorials>();
        var page = screen.Window(Option(OptionText.Controls), 960, 620, window.Back);
        Footer(page).Back.Button(BackWord, window.Back, "left");
        var tabs = page.Top(36, 12);
        var (battle, map) = (page.Group("Battle"), page.Group("Map"));
        KeyList.Fill(battle);
        map.Heading(Title(texts => texts[ModeText.Campaign]));
        KeyList.FillForMap(map);
        tabs.Tabs(Open, Title(texts => texts.game_mod[(int)EnumGameMod.Battle]), Menu(MenuText.Map));
        Open(0);
        return screen.Root;

        void Open(int tab) => (battle.Entity.Active, map.Entity.Active) = (tab == 0, tab == 1);
    }

    [Resource(MenuScene.Folder + "language")]
    private static Entity Language()
    {
        var screen = Ui.Screen("Language").Shade();
        var window = new sc_menu_language { script_menu = instance, script_language = instance.language };
        var page = screen.Window(Title(texts => texts[MainMenuText.Language]), 720, 380, window.Back);
        var (back, _, chosen) = Footer(page);
        window.button_back = back.GuiButton(BackWord, icon: "left");
        window.label = chosen.GuiLabel(size: 20, align: Align.Right);
        window.button = [.. page.Rows(4).SelectMany(row => row.Columns(3)).Select(place => place.GuiButton())];
        return screen.Root.Add(window).Entity;
    }

    [Resource(MenuScene.Folder + "news")]
    private static Entity News()
    {
        var screen = Ui.Screen("News", Ui.Dialogs).Shade();
        var window = screen.Root.Add<wn_window_controller>();
        NewsPage(screen, Close).Button(BackWord, Close, "left");
        return screen.Root;

        void Close() => window.OpenWindowFon((int)EnumMenuWindowFon.none);
    }

    [Resource(MenuScene.Folder + "news-page")]
    private static Entity NewsInHistory()
    {
        var screen = Ui.Screen("News").Shade();
        var back = NewsPage(screen, instance.Back).GuiButton(BackWord, icon: "left");
        var window = new sc_menu_whatsnew { script_menu = instance, script_language = instance.language, button_back = back };
        return screen.Root.Add(window).Entity;
    }

    [Resource(MenuScene.Folder + "worlds")]
    private static Entity Worlds()
    {
        var screen = Ui.Screen("Worlds").Shade();
        var window = screen.Root.Add<wn_global_game_mods>();
        var page = screen.Window(Title(texts => texts[MainMenuText.NewGame]), 1000, 520, window.BackRoot);
        Footer(page).Back.Button(BackWord, window.BackRoot, "left");
        foreach (var (number, place) in page.Columns(instance.mods.Count, 24).Index())
        {
            var set = instance.mods[number];
            var card = place.Clickable("skin/plank", () => window.Play(number), out _).Inset(12);
            card.Bottom(22, 0).Note(Title(texts => sc_menu_mod.CenturyOf(set, texts)), Align.Center);
            card.Bottom(32).Strong(Title(texts => sc_menu_mod.NameOf(set, texts)), 22, Align.Center);
            card.Image(set.res_image.path);
        }

        return screen.Root;
    }

    [Resource(MenuScene.Folder + "world-grid")]
    private static Entity WorldGrid()
    {
        var screen = Ui.Screen("World grid").Shade();
        var page = screen.Window(default, 720, 520, instance.Back);
        var (back, _, next) = Footer(page);
        return screen.Root.Add(new sc_menu_mod
        {
            script_menu = instance,
            script_language = instance.language,
            but_back = back.GuiButton("", icon: "left"),
            but_play = next.GuiButton("", icon: "crown", main: true),
            label_mod = page.Top(32).GuiLabel(size: 22, align: Align.Center, font: Typeface.Title),
            mods_list = page.GuiGrid<gui_inventory_hard>(1, cellHeight: 150),
        }).Entity;
    }

    [Resource(MenuScene.Profile)]
    private static Entity Profile()
    {
        var screen = Ui.Screen("Profile").Shade();
        var window = screen.Root.Add(new wn_profile
        {
            audio_source = Speaker(screen.Root, "touch"),
            cell_template = [.. PackRows.Select(_ => new Template("Avatar", AvatarCell))],
            title_row = PackRows,
        });
        var page = screen.Window(Menu(MenuText.Profile), 960, 580, window.Back);
        Footer(page).Back.Button(BackWord, window.Back, "left");

        var self = page.Left(272, 32);
        window.image_avatar = self.Top(232, 12).Middle(232, 232).Slot();
        self.Top(22, 2).Note(Title(texts => texts[CampaignText.YourName]));
        window.input_name = self.Top(38, 12).Input(maxLength: LongestName, ended: _ => window.SetName());
        var difficulty = self.Top(32, 4);
        window.image_difficulty = difficulty.Right(32).Image();
        (window.text_difficulty, window.text_kills, window.text_deaths) = (difficulty.Text(), self.Top(28, 4).Text(), self.Top(28).Text());

        var packs = page.Rows(PackRows.Length, 12);
        window.text_pack = Array.ConvertAll(packs, pack => pack.Top(26, 4).Strong());
        window.pack = Array.ConvertAll(packs, pack => pack.Stack(horizontal: true).Entity);
        return screen.Root;
    }

    private static Entity AvatarCell()
    {
        var room = Ui.Element("Avatar", AvatarSide, AvatarSide);
        var cell = room.Root.Add<ui_avatar_element>();
        cell.button = room.AsButton("skin/slot", cell.PressButton);
        cell.avatar = room.Inset(6).Image();
        cell.apply = room.Image("skin/selection");
        return room.Root;
    }

    /// <summary>Gives the place of its Back button.</summary>
    private static Area NewsPage(Area screen, Action close)
    {
        var page = screen.Window(NewsTitle, 680, 300, close);
        var back = Footer(page).Back;
        page.Heading($"Oathfield {instance.version}");
        page.Paragraph(Menu(MenuText.News), 18, Align.Center);
        return back;
    }
}
