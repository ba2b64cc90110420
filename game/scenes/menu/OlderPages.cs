/*
 * Builds four windows of the classic menu from immediate controls: the room list, the new room,
 * the loading card and the options. Each is registered under a resource path that
 * MenuScene.LayoutOf hands out when the scene runs under its classic name. A page method lays out
 * a screen, stores the controls in the fields of a sc_menu component, adds that component to the
 * screen's root and returns the root. They all read the static menu instance, which must therefore
 * exist before any of them runs. Areas are used up as strips are cut from them, so the order of
 * the calls is the order on the page.
 */
using static Oathfield.Scenes.MenuParts;
using static Oathfield.Scenes.WindowParts;
using static sc_main_menu;

namespace Oathfield.Scenes;

/// <summary>The immediate forms of the online windows and of the options, which the classic menu carries.</summary>
internal static class OlderPages
{
    private const string Folder = MenuScene.Folder + "older/";
    /// <summary>
    /// Limits passwords as well as names.
    /// </summary>
    private const int LongestName = 32;

    /// <summary>
    /// The paths must match the Resource attributes below, or a window would be looked up under a
    /// name that no method carries. Options here takes the place of the layout shared with the
    /// battle, but only in the classic menu.
    /// </summary>
    public static readonly Dictionary<EnumMenuWindow, string> Layouts = new()
    {
        [EnumMenuWindow.online] = Folder + "rooms",
        [EnumMenuWindow.create_game] = Folder + "new-room",
        [EnumMenuWindow.loading] = Folder + "loading",
        [EnumMenuWindow.options] = Folder + "options",
    };

    /// <summary>
    /// Two components share this page: frame has the way back and the disconnect flag, and window
    /// has the list, its headings and the prompts.
    /// </summary>
    [Resource(Folder + "rooms")]
    private static Entity Rooms()
    {
        var screen = Ui.Screen("Rooms").Shade();
        var frame = new sc_menu_window { script_menu = instance, script_language = instance.language, disconnect = true };
        var window = new sc_menu_online
        {
            script_menu = instance,
            script_language = instance.language,
            script_info_simple = instance.script_info_simple,
        };
        var page = screen.Window(Menu(MenuText.Online), 1160, 620, frame.Back);
        // The lobby and the prompts are separate areas of one page, so either can be switched off
        // without the other.
        var (lobby, prompts) = (page.Group("Lobby"), page.Middle(560, 220));
        var (back, between, next) = Footer(lobby);
        frame.but_back = back.GuiButton("", icon: "left");
        window.but_create_game = next.GuiButton("", icon: "plus", main: true);
        window.label_network_status = between.Middle(260, 36).Panel(Ground.Slate, 4).GuiLabel(align: Align.Center);
        var top = lobby.Top(36, 12);
        window.label_player_name = top.Right(240).GuiField(Menu(MenuText.EnterYourName));
        RoomPages.Server(top);

        var headings = lobby.Top(40, 4);
        // The result is dropped, because this only leaves 76 blank before the first heading.
        headings.Left(76, 0);
        // Six headings, whose widths add up to 888, become label_name in the same order from left
        // to right.
        window.label_name = [.. new[] { 234, 144, 134, 156, 110, 110 }.Select(width => headings.Left(width, 2).GuiBox(size: 14))];
        var list = window.servers_list = lobby.GuiServers();
        (list.script_menu, list.script_menu_online) = (instance, window);
        (list.script_language, list.script_info_simple) = (instance.language, instance.script_info_simple);
        // Both fields hold the same array with the lobby as its one element, so writing to an
        // element through one changes the other too.
        window.password_elements = window.emptyservers_elements = [lobby.Entity];
        Prompts(prompts, window);

        // Escape asks the first that can go back, and the prompts lie over the page.
        screen.Root.Add(window);
        return screen.Root.Add(frame).Entity;
    }

    /// <summary>
    /// Fills the two prompts, which take up the same place and both start hidden. The password
    /// fields and the empty-rooms fields all belong to the one window component.
    /// </summary>
    private static void Prompts(Area place, sc_menu_online window)
    {
        var (locked, warning) = (place.Group("Password"), place.Group("Empty rooms"));
        (window.password_window, window.emptyservers_window) = (locked.Entity, warning.Entity);
        var (back, _, join) = Footer(locked);
        window.but_password_back = back.GuiButton(BackWord, icon: "left");
        window.but_password_join = join.GuiButton(Menu(MenuText.Join), icon: "check", main: true);
        window.label_password = locked.Middle(320, 36).GuiField(Menu(MenuText.Password), LongestName, secret: true);

        // The window watches one Back for both prompts.
        (back, _, var create) = Footer(warning);
        // Passes the press on to the password prompt's button, which is read from the window at
        // the moment of the click. That button belongs to the other prompt and may be hidden then.
        back.GuiButton(BackWord, () => window.but_password_back.down_pressed = true, "left");
        window.but_create_game_es = create.GuiButton("", icon: "plus", main: true);
        window.but_create_game_es.key = Key.Enter;
        warning.GuiText(Menu(MenuText.TooManyEmptyServers), 17, Align.Center);
        // Hides each prompt as a whole, once its controls are in place.
        locked.Entity.Active = warning.Entity.Active = false;
    }

    /// <summary>
    /// The initializer runs from top to bottom and cuts strips as it goes, so moving a line in it
    /// moves a control on the page. The amounts follow under the password on the left, and the
    /// sides come last on the right.
    /// </summary>
    [Resource(Folder + "new-room")]
    private static Entity NewRoom()
    {
        var screen = Ui.Screen("New room").Shade();
        var page = screen.Window(Menu(MenuText.CreateGame), 920, 540, instance.Back);
        var (back, _, next) = Footer(page);
        back.GuiButton(BackWord, instance.Back, "left");
        var sides = page.Columns(2, 40);
        var (left, right) = (sides[0], sides[1]);
        var window = new sc_menu_create_game
        {
            script_menu = instance,
            script_language = instance.language,
            script_info_simple = instance.script_info_simple,
            but_play = next.GuiButton("", icon: "sword", main: true),
            label_game_name = left.Top(36).GuiField(Menu(MenuText.GameName), LongestName),
            label_password = left.Top(36, 16).GuiField(Menu(MenuText.Password), LongestName, secret: true),
            drop_landscape = right.Top(36).GuiDropDown(),
            drop_weather = right.Top(36, 16).GuiDropDown(),
            tumbler_bows = right.Top(28, 16).GuiToggle(Menu(MenuText.Bows)),
        };
        (window.label_maxplayers, window.slider_maxplayers) = Amount(left, 2, RoomProperties.MostPlayers);
        (window.label_maxbots, window.slider_maxbots) = Amount(left, 0, RoomProperties.MostBots);
        (window.label_horses, window.slider_horses) = Amount(left, 0, 10, () => instance.ChosenMap.horses && BattlePages.ChosenMode.horses);
        (window.label_catapults, window.slider_catapults) =
            Amount(left, 0, 5, () => instance.ChosenMap.catapults && BattlePages.ChosenMode.catapults);
        right.Heading(Menu(MenuText.Sides));
        // One list for each entry of current_clans, which makes three with the values that
        // MenuScene sets.
        window.drop_clan = [.. instance.current_clans.Select(_ => right.Top(36).GuiDropDown(4))];
        // Only the last list has none set. An empty current_clans would throw here.
        window.drop_clan[^1].none = true;
        return screen.Root.Add(window).Entity;

        // A number that means nothing in this battle is left out.
        (gui_label, gui_slider) Amount(Area column, int min, int max, Func<bool>? matters = null)
        {
            var line = column.Top(48, 16).Group("Amount");
            // Players and bots pass no condition and stay visible. Horses and catapults need both
            // the map and the mode to allow them: a map with horses under a mode without them
            // hides that line.
            if (matters is not null)
            {
                // The check hangs on the page and not on the line, since the line is what it
                // switches off.
                Keep(page, () => line.Entity.Active = matters());
            }

            // The slider is given the whole line, and the label lies over its upper 28 of 48,
            // starting 48 from the left.
            return (line.At(48, 0, line.Width - 48, 28).GuiLabel(align: Align.Right), line.GuiSlider(min, max));
        }
    }

    [Resource(Folder + "loading")]
    private static Entity Loading()
    {
        var screen = Ui.Screen("Loading card").Shade();
        var page = screen.Window(default, 860, 560);
        // The tuple is evaluated from left to right, so the pictures take the top 220 before the
        // rest is split into two columns.
        var (pictures, below) = (page.Top(220, 16).Columns(2, 16), page.Columns(2, 16));
        var counts = below[0].Rows(4);
        // Cut off before the list of clans is made, which then gets what is left of the column.
        var marks = below[1].Bottom(52);
        return screen.Root.Add(new sc_menu_loading
        {
            script_menu = instance,
            label_map = pictures[0].Panel(Ground.Slate, 6).GuiPicture(),
            label_game_mod = pictures[1].Panel(Ground.Slate, 6).GuiPicture(),
            label_players = counts[0].GuiBox(),
            label_bots = counts[1].GuiBox(),
            label_horses = counts[2].GuiBox(),
            label_catapults = counts[3].GuiBox(),
            label_bows = Forbidden("bow"),
            label_crossbows = Forbidden("crossbow"),
            list_clans = below[1].GuiList<gui_list_simple>(52),
        }).Entity;

        // Each call takes the next 52 from the left of the strip, so the bow stands before the
        // crossbow. The X is the text of the label that shows the icon.
        gui_label Forbidden(string icon)
        {
            var mark = marks.Left(52).GuiPicture(icon);
            mark.text = "X";
            return mark;
        }
    }

    /// <summary>
    /// The page has two faces in the same place: the options themselves, and a search with one
    /// button to stop it. Only the options are visible at first.
    /// </summary>
    [Resource(Folder + "options")]
    private static Entity Options()
    {
        var screen = Ui.Screen("Options").Shade();
        var window = new sc_menu_options
        {
            script_menu = instance,
            script_language = instance.language,
            info_simple = instance.script_info_simple,
            menu_controll = instance.menu_controll,
            quality = DetailPresets.Graphics(),
        };
        var page = screen.Window(Title(texts => texts[MainMenuText.Options]), 960, 640, window.Back);
        // Taken from the page before the two groups are made, so it belongs to neither and stays
        // when they are swapped.
        window.label_graphics = page.Top(40).GuiBox();
        var (options, search) = (page.Group("Options"), page.Group("Search"));
        (window.opt_menu, window.asg_menu) = (options.Entity, search.Entity);
        window.button_auto_set_graph_back = search.Middle(420, 46).GuiButton(Option(OptionText.StopAdjusting), icon: "cross");
        search.Entity.Active = false;

        var (back, between, next) = Footer(options);
        (window.button_back, window.button_default) = (back.GuiButton("", icon: "left"), next.GuiButton());
        window.button_auto_set_graph = between.GuiButton();
        // Counts from 1 to the number of presets, whereas the fight slider below counts from 0 to
        // one less. With four presets in each, that would be 1 to 4 here and 0 to 3 there.
        window.slider_graphics = options.Top(20, 12).GuiSlider(1, window.quality.Length);
        window.slider_graphics.draw_value = false;
        var sides = options.Columns(2, 40);
        var (game, picture) = (sides[0], sides[1]);
        // Keeps the order of the sides: label[0] heads the game column and label[1] the picture
        // column. It must run before the sliders, which take the strips beneath.
        window.label = Array.ConvertAll(sides, side => side.Top(28).GuiLabel(size: 18, align: Align.Center, font: Typeface.Strong));
        (window.label_sensitivity, window.slider_sensitivity) = Level(game, 1, 100);
        (window.label_volume, window.slider_volume) = Level(game, 0, 100);
        (window.label_music_volume, window.slider_music_volume) = Level(game, 0, 100);
        (window.tumbler_horses, window.tumbler_team_points) = (game.Top(28).GuiToggle(), game.Top(28).GuiToggle());
        (window.label_fight_opt, window.slider_fight_opt) = Level(picture, 0, DetailPresets.Battles().Length - 1);
        (window.label_storm_blizzard, window.slider_storm_blizzard) = Level(picture, 0, 100);
        (window.tumbler_post_proc, window.tumbler_shadows) = (picture.Top(28).GuiToggle(), picture.Top(28).GuiToggle());
        window.tumbler_fps = picture.Top(28).GuiToggle("FPS");
        return screen.Root.Add(window).Entity;

        static (gui_box, gui_slider) Level(Area column, int min, int max)
        {
            // The box covers the upper 42 of these 68, and the slider is given the whole strip.
            var line = column.Top(68, 16);
            return (line.At(48, 0, line.Width - 48, 42).GuiBox(), line.GuiSlider(min, max));
        }
    }
}
