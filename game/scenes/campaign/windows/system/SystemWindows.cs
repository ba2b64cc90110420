/*
 * Builds the pause menu, the key settings, the yes-or-no question, the notice and the rating
 * window as entity trees. Each Resource method lays out a screen, makes the window component and
 * fills its fields with the controls it is to work on, while the component's own methods are
 * handed to buttons as click handlers. Question and Notice share one Message method. What a
 * message shows depends on Manager.help_index, which is read inside lambdas and not stored in the
 * layout.
 */
using Oathfield.Art.Skinning;
using Oathfield.Campaign;
using static Oathfield.Scenes.CampaignParts;
using static Oathfield.Scenes.CampaignWindows;
using static Oathfield.Scenes.MenuParts;
using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

/// <summary>The layouts of the campaign's pause menu, its keys, questions and notices, and the call for a rating.</summary>
internal static class SystemWindows
{
    /// <summary>
    /// The list sets the order on the screen, while Number sets the slot in menu.button, so entries
    /// can be moved here without changing which button the component finds under a number.
    /// </summary>
    [Resource(Folder + nameof(EnumGWN.menu))]
    private static Entity Pause()
    {
        (int Number, string Icon, EnumLanguageType Table, int Row)[] entries =
        [
            (gwn_menu.Resume, "horse", EnumLanguageType.game_menu, (int)PauseText.Continue),
            (gwn_menu.Save, "save", EnumLanguageType.global_menu, (int)HudText.Save),
            (gwn_menu.Options, "settings", EnumLanguageType.menu, (int)MainMenuText.Options),
            (gwn_menu.Controls, "gloves", EnumLanguageType.game_menu, (int)PauseText.Controls),
            (gwn_menu.MainMenu, "castle", EnumLanguageType.global_menu, (int)HudText.Menu),
            (gwn_menu.Quit, "exit", EnumLanguageType.menu_window, (int)MenuText.Exit),
        ];
        var screen = Ui.Screen("Pause").Shade();
        var menu = screen.Root.Add(new gwn_menu());
        // Every entry needs 58 of height, a 48 button and a gap of 10, so the six entries give 100
        // + 6 * 58 = 448. A new entry makes the window grow by itself.
        var page = screen.Window(Title(texts => texts[CampaignText.Pause]), 400, 100 + entries.Length * 58, Manager.Back);
        page.Top(4, 4);
        foreach (var (number, icon, _, _) in entries)
        {
            // The caption stays empty here because gwn_language_elements, added below, pairs each
            // button with its text table and row.
            menu.button[number] = page.Top(48, 10).GuiButton("", icon: icon, main: number == gwn_menu.Resume);
        }

        // This has to follow the loop, since each label takes its button out of menu.button by the
        // entry's number.
        return screen.Root.Add(new gwn_language_elements
        {
            script_windows = Manager,
            label = Array.ConvertAll(entries, entry =>
                new ClassGuiLabel { button = menu.button[entry.Number], language_type = entry.Table, language_index = entry.Row }),
        }).Entity;
    }

    [Resource(Folder + nameof(EnumGWN.menu_controll))]
    private static Entity Controls()
    {
        var screen = Ui.Screen("Controls").Shade();
        var window = screen.Root.Add(new gwn_controll_settings());
        var page = screen.Window(Title(texts => texts[PauseText.Controls]), 880, 420, window.Escape);
        // The footer is cut off before the key list is filled in, so the list gets only the room
        // above it.
        var footer = page.Bottom(72, 12);
        KeyList.FillForMap(page);

        // It shows the size that every window's seal will have, so it grows about its middle.
        var sample = footer.Left(88).Middle(2, 2).GuiPictureButton("skin/seal");
        (sample.proporce, sample.center, sample.skin_button, sample.text) = (true, true, false, "×");
        sample.gui_style_text!.Alignment = Align.Center;
        window.button_back = sample;
        // footer.Width is measured after the sample seal has taken its 88 from the left, so the
        // size controls span just the remainder.
        var size = footer.Middle(footer.Width, 44);
        window.but_bb_scale_minus = size.Left(44).GuiNewButton("-");
        window.lab_bb_sc = size.Left(160).GuiLabel(size: 18, align: Align.Center);
        window.but_bb_scale_plus = size.Left(44).GuiNewButton("+");
        size.Right(200).Button(BackWord, window.Escape, "left");
        return screen.Root;
    }

    [Resource(Folder + nameof(EnumGWN.help))]
    private static Entity Question() => Message(asks: true);

    [Resource(Folder + nameof(EnumGWN.help1))]
    private static Entity Notice() => Message(asks: false);

    /// <summary>
    /// With asks there are two buttons and Enter confirms. Without it button_ok stays null, the
    /// single button stands in the middle, and Enter does the same as closing.
    /// </summary>
    private static Entity Message(bool asks)
    {
        var screen = Ui.Screen("Message").Shade();
        var window = new gwn_help();
        var page = screen.Window(default, 560, 340, window.Escape);
        var footer = page.Bottom(46, 12);
        window.button_ok = asks ? footer.Right(220).GuiButton(Title(texts => texts[ButtonText.Yes]), icon: "check", main: true) : null;
        window.button_back = asks
            ? footer.Left(220).GuiButton(BackWord, icon: "left")
            : footer.Middle(220, 46).GuiButton(BackWord, icon: "check", main: true);
        // SignOf tries its arms from the top, and two of them are ranges that rest on the declared
        // order of MessageText: a value put between AskCommand and AskResign gets the star. A
        // number that matches no arm gets the scroll.
        Follow(page.Top(72, 0).Middle(72, 72).Image(), () => SignOf((MessageText)Manager.help_index));
        // Only the question about a siege camp carries this extra hint; for other messages the
        // text is empty.
        var aside = Say(texts => Manager.help_index == (int)MessageText.AskSiegeCamp ? texts.realm_hints[RealmHint.SiegeWorks] : "");
        page.Against(Align.Bottom, page.Width, 44).Paragraph(aside, 15, Align.Center).Color = Palette.FadedInk;
        // The label is made after the footer and the icon have been cut from the page, so it wraps
        // in the space they leave.
        window.label = page.GuiLabel(size: 20, align: Align.Center, wrap: true);
        screen.Root.Add(new HotKey(Key.Enter, asks ? window.Confirm : window.Escape));
        return screen.Root.Add(window).Entity;
    }

    /// <summary>The icon over a message.</summary>
    private static string SignOf(MessageText message) => message switch
    {
        MessageText.NoVolunteers => "helmet",
        MessageText.BattleWon or MessageText.NeedFame => "fame",
        MessageText.BattleLost => "skull",
        MessageText.NeedRespect => "respect",
        >= MessageText.NeedThroneRight and <= MessageText.AskAbdicate => "crown",
        >= MessageText.AskCommand and <= MessageText.AskResign => "star",
        MessageText.AskSiegeCamp or MessageText.AskJoinSiege or MessageText.AskAwaitAssault => "castle",
        MessageText.AskLeave => "save",
        _ => "scroll",
    };

    [Resource(Folder + nameof(EnumGWN.rate_app))]
    private static Entity Rating()
    {
        var screen = Ui.Screen("Rating").Shade();
        var window = new uiwn_rate_app { link_android = Prefs.GetString(uiwn_rate_app.AddressKey), color_star = Palette.Gold };
        // Handlers run in the order in which they were added, so Manager.Rated is called before
        // Manager.Close.
        window.event_close = Manager.Rated;
        window.event_close += Manager.Close;
        var page = screen.Window(default, 560, 320, window.ButtonClose);
        var (back, _, next) = Footer(page);
        back.Button(Menu(MenuText.Close), window.ButtonClose, "cross");
        window.button_rate = next.Button(Menu(MenuText.Send), window.ButtonRate, "check", main: true).Entity;
        page.Top(56).Strong(Title(texts => texts[ButtonText.HowDoYouLikeIt]), 22, Align.Center);
        // The width comes to 5 * 80 - 8 = 392, room for five squares of 72 with four gaps of 8.
        window.button_star = [.. page.Middle(5 * 80 - 8, 72).Columns(5).Select(Star)];
        return screen.Root.Add(window).Entity;

        // Select counts from 0 but ButtonStar is given 1 to 5, so the leftmost star sends 1. The
        // star image is returned, not the slot around it, and so it is what button_star holds.
        UiImage Star(Area place, int number) =>
            place.Clickable("skin/slot", () => window.ButtonStar(number + 1), out _).Inset(12).Image("stamps/star");
    }
}
