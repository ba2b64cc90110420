/*
 * Builds the menu's opening page in code, on a new child of the menu's canvas, and returns its
 * root. A column on the left holds the title, the ways to play and the continue button, while the
 * player and the language picker sit in the right-hand corners. The buttons all end in calls on
 * the menu: those that start a game first record what kind it is and then open a window, since
 * later pages read that state. The classic flag changes which campaign windows open and adds a
 * language button; the rest of the page is the same.
 */
using Oathfield.Art.Skinning;
using static EnumClanName;
using static Oathfield.Scenes.MenuParts;
using static Oathfield.Scenes.WindowParts;
using static sc_main_menu;

namespace Oathfield.Scenes;

/// <summary>The menu's first page: the title, the ways to play, and who is playing.</summary>
internal static class FrontPage
{
    private const float BoardWidth = 384;
    private const float WayHeight = 66;

    /// <summary>Whose arms stand beside each language.</summary>
    private static readonly EnumClanName[] LanguageArms =
        [England, Rus, SongEmpire, Japan, Town, RomanEmpire, Ayyubids, KonyaSultanate, Germany, France, Poland, India];

    /// <param name="isClassic">The ways lead to the older, immediate forms of the windows.</param>
    public static Entity Build(sc_main_menu menu, bool isClassic)
    {
        var screen = Ui.Screen(menu.canvas.AddChild("Front page"));
        // The shade is anchored to the left 45% of the screen, behind the column, and leaves the
        // rest of the view clear.
        var dusk = screen.Backdrop("skin/fade");
        (dusk.Color, dusk.Rect.AnchorMax) = (Palette.DarkOak.WithAlpha(0.6f), new Vector2(0.45f, 1));
        // The title takes 136 + 12, the board 476 and the continue button 44: 668 of the 684
        // available, so a taller board leaves almost nothing for the button.
        var column = screen.Pinned(Align.Left).At(56, 24, BoardWidth, 684);
        column.Top(136, 12).Middle(408, 136).Image("skin/wordmark");

        var board = column.Top(476).Panel(Ground.Board, 28);
        Ways(board, menu, isClassic);
        Others(board, menu, isClassic);
        Continue(column.Top(44), menu, isClassic);

        Player(screen.Pinned(Align.TopRight).Against(Align.TopRight, 260, 64, margin: 20), menu);
        var foot = screen.Pinned(Align.BottomRight).Against(Align.BottomRight, 380, 34, margin: 20);
        // Must come before the version text: it cuts 180 and 34 + 12 off the right of the 380 wide
        // strip, and the version gets what remains, at most 154.
        Languages(foot, menu);
        foot.Clickable("", () => menu.OpenWindow(EnumMenuWindow.whats_new), out var news).Text(menu.version, 15, Align.Right);
        news.Entity.Get<UiImage>()!.HiddenWhenEmpty = true;
        return screen.Root;
    }

    private static void Ways(Area board, sc_main_menu menu, bool isClassic)
    {
        // The campaign is the way selected when the page appears. Name takes rows 0, 1 and 2 of
        // global_mod, so these must stay campaign, quick battle and custom battle.
        Way(board, "crown", Name(0), MenuText.CampaignNote, () => Campaign(menu, isNew: true, isClassic)).Selected = true;
        Way(board, "attack", Name(1), MenuText.QuickBattleNote, () =>
            Battle(EnumGameType.quick_battle, online: false, EnumMenuWindow.maps));
        Way(board, "army", Name(2), MenuText.CustomBattleNote, () =>
            Battle(EnumGameType.custom_battle, online: false, EnumMenuWindow.maps));
        // Online play is a quick battle with the multiplayer flag on; it starts at the online
        // window instead of the maps.
        Way(board, "map", Title(texts => sc_language.Upper(texts[MenuText.Online])), MenuText.OnlineNote,
            () => Battle(EnumGameType.quick_battle, online: true, EnumMenuWindow.online));

        static Words Name(int row) => Title(texts => texts.global_mod[row]);

        void Battle(EnumGameType type, bool online, EnumMenuWindow first)
        {
            // Type and flag are set before the window opens, because pages check them at opening.
            // Offline ways set the flag to false, which clears an earlier online choice.
            menu.SetGameType((int)type);
            menu.SetMultiplayer(online);
            menu.OpenWindow(first);
        }
    }

    /// <summary>
    /// Serves both a new campaign and a continued one. For example, continuing without the classic
    /// windows gives (false, false) and opens save_slot.
    /// </summary>
    private static void Campaign(sc_main_menu menu, bool isNew, bool isClassic)
    {
        menu.SetNewGame(isNew);
        menu.OpenWindow((isNew, isClassic) switch
        {
            (true, true) => EnumMenuWindow.mods,
            (true, false) => EnumMenuWindow.global_game_mods,
            (false, true) => EnumMenuWindow.continue_game,
            (false, false) => EnumMenuWindow.save_slot,
        });
    }

    /// <summary>A way to play, with a line about it.</summary>
    private static UiButton Way(Area board, string icon, Words name, MenuText note, Action open)
    {
        // The whole row is the button. The inset leaves 66 - 20 = 46 of height: enough for the 40
        // high icon, or for the 26 high name with 20 for the note.
        var room = board.Top(WayHeight).Clickable("skin/button", open, out var button).On(Ground.Board).Inset(16, 10);
        room.Left(40, 14).Middle(40, 40).Image(icon);
        room.Top(26, 0).Strong(name, 19);
        room.Text(Menu(note), 15, color: Palette.PaleGold);
        return button;
    }

    private static void Others(Area board, sc_main_menu menu, bool isClassic)
    {
        board.Top(16, 12).Rule();
        var pair = board.Top(44).Columns(2);
        pair[0].Button(Title(texts => texts[MainMenuText.Options]), () => menu.OpenWindow(EnumMenuWindow.options), "settings");
        pair[1].Button(Option(OptionText.Controls), () => menu.OpenWindow(EnumMenuWindow.toturials), "gloves");
        // The second column exists only in the classic form, so the language button below must
        // stay under the same condition; otherwise Exit has the full width.
        var last = board.Top(44).Columns(isClassic ? 2 : 1);
        last[0].Button(ExitWord, () => menu.OpenWindow(EnumMenuWindow.exit), "exit");
        if (isClassic)
        {
            last[1].Button(Title(texts => texts[MainMenuText.Language]), () => menu.OpenWindow(EnumMenuWindow.language), "chat");
        }
    }

    private static void Continue(Area place, sc_main_menu menu, bool isClassic) => place
        .Button(Title(texts => texts[MainMenuText.ContinueGame]), () => Campaign(menu, isNew: false, isClassic), "save", main: true).Entity
        .Add(new ui_activate_element { type = ui_activate_element.EnumType.is_save_slots });

    private static void Player(Area place, sc_main_menu menu)
    {
        var room = place.Clickable("skin/button", () => menu.OpenWindow(EnumMenuWindow.profile), out _).On(Ground.Board).Inset(10, 8);
        var header = new sc_menu { script_menu = menu, image_avatar = room.Left(48, 12).Slot() };
        header.text_name = room.Top(28, 0).Strong(size: 18);
        // With rich text off, a name that contains tags is shown as typed and cannot change the
        // look of the page.
        header.text_name.RichText = false;
        room.Text(Menu(MenuText.Profile), 14, color: Palette.PaleGold);
        // Added last, when the avatar and the name text are already set.
        room.Entity.Add(header);
    }

    private static void Languages(Area foot, sc_main_menu menu)
    {
        menu.drop_down_lang = foot.Right(180).DropDown(menu.SetLanguage, LanguageNames(menu.language));
        var badge = foot.Right(34, 12);
        // All the arms lie on top of one another in the same badge, and the menu gets them as an
        // array to switch between. Their order is that of LanguageArms, which must match the order
        // of the languages.
        menu.language_gui = Array.ConvertAll(LanguageArms, clan => badge.Image($"arms/{(int)clan}").Entity);
    }
}
