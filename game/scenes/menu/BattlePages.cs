/*
 * Builds the windows that lead to a battle and the card shown while it loads. Each resource method
 * lays out a screen, makes the window component that runs it and hands the controls over through
 * that component's fields; the layout code keeps none of them. The map and mode picked on one page
 * reach the next through the shared menu manager, which is read again whenever a picture, caption
 * or condition is evaluated. Rows that depend on that choice register a check on the window's
 * activate events, because the choice can change after the page is built.
 */
using Drel;
using Oathfield.Art.Skinning;
using static Oathfield.Scenes.MenuParts;
using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

/// <summary>The layouts on the road to a battle: map, mode, set-up, and the card that is seen while it loads.</summary>
internal static class BattlePages
{
    private const float PageWidth = 1120;
    private const float PageHeight = 620;
    private const float ListHeight = 468;
    private const float Faint = 0.4f;

    /// <summary>
    /// Looked up on each use, so the delegates below that run long after the build see the instance
    /// and choices of that moment.
    /// </summary>
    private static sc_main_menu Manager => sc_main_menu.instance;

    private static Words Horses => Title(texts => texts[ShelfText.Horses]);

    private static Words Catapults => Title(texts => texts[ShelfText.Catapults]);

    /// <summary>
    /// The frame exists before the page because both the back action and the next button need it.
    /// Here the two buttons go to the map component, and Enter calls that component's Next, not the
    /// frame's.
    /// </summary>
    [Resource(MenuScene.Folder + "maps")]
    private static Entity Maps()
    {
        var screen = Ui.Screen("Maps").Shade();
        var frame = screen.Root.Add(
            new sc_menu_window { script_menu = Manager, script_language = Manager.language, save_main_options = true });
        var page = screen.Window(Menu(MenuText.Map), PageWidth, PageHeight, frame.Back);
        var (back, between, next) = Footer(page);
        var maps = new sc_menu_maps
        {
            script_menu = Manager,
            script_language = Manager.language,
            script_info_simple = Manager.script_info_simple,
            script_menu_window = frame,
            list_maps = Chooser<gui_maps>(page, columns: 3),
            but_back = back.GuiButton(BackWord, icon: "left"),
            but_next = NextButton(next, frame),
        };
        // The note is worked out from the selection inside the delegate, so it can change with the
        // selection. With nothing selected it falls back to the in-development text.
        between.Paragraph(Title(texts => texts[Note(maps.Selected)]), 17, Align.Center);
        screen.Root.Add(maps);
        return screen.Root.Add(new HotKey(Key.Enter, maps.Next)).Entity;
    }

    /// <summary>
    /// Unlike the map page, the frame itself holds the buttons and the window to go to, so Enter
    /// calls the frame's Next.
    /// </summary>
    [Resource(MenuScene.Folder + "modes")]
    private static Entity Modes()
    {
        var screen = Ui.Screen("Modes").Shade();
        var frame = new sc_menu_window
        {
            script_menu = Manager,
            script_language = Manager.language,
            next_window = sc_main_menu.EnumMenuWindow.create_game,
        };
        var page = screen.Window(Title(texts => texts[ButtonText.GameModes]), PageWidth, PageHeight, frame.Back);
        var (back, between, next) = Footer(page);
        (frame.but_back, frame.but_next) = (back.GuiButton(BackWord, icon: "left"), NextButton(next, frame));
        var modes = screen.Root.Add(new sc_menu_mods
        {
            script_menu = Manager,
            script_language = Manager.language,
            script_info_simple = Manager.script_info_simple,
            script_menu_window = frame,
            list_mods = Chooser<gui_mods>(page, columns: 4),
        });
        between.Paragraph(Title(texts => texts[Note(modes.Selected)]), 17, Align.Center);
        // The frame joins the root only after its buttons and next window are set.
        screen.Root.Add(frame);
        return screen.Root.Add(new HotKey(Key.Enter, frame.Next)).Entity;
    }

    /// <summary>
    /// The window component comes first, since the footer, the side pickers and the opening checks
    /// all need it.
    /// </summary>
    [Resource(MenuScene.Folder + "quick-battle")]
    private static Entity QuickBattle()
    {
        var screen = Ui.Screen("Quick battle").Shade();
        var window = screen.Root.Add<wn_create_game>();
        var page = screen.Window(Option(OptionText.BattleSettings), PageWidth, PageHeight, window.BackRoot);
        PlayFooter(page, window, window.Play);

        // Each cut takes its strip from what is left of the area, so the order of these calls is
        // the order on the page.
        var chosen = page.Left(300, 32);
        MapPlate(chosen.Top(204, 12));
        var (picture, name) = Plate(chosen);
        Follow(picture, () => ChosenMode.res_image.path);
        // The mode's number is the index into the game_mod texts, so that table must keep the
        // order of the enum.
        Title(texts => texts.game_mod[(int)ChosenMode.mod]).Bind(name.Entity, shown => name.Text = shown);

        page.Heading(Menu(MenuText.Sides));
        Sides(page.Top(196, 20), window);
        page.Heading(Menu(MenuText.Rules));
        var halves = page.Columns(2, 32);
        var numbers = halves[0].Stack();
        window.slider_maxbots = Short(Menu(MenuText.Bots), 0, RoomProperties.MostBots);
        // Both the map and the mode must allow horses: a map with horses under a mode without them
        // hides the line. Catapults follow the same rule.
        window.slider_horses = Offered(Short(Horses, 0, 10), () => Manager.ChosenMap.horses && ChosenMode.horses);
        window.slider_catapults = Offered(Short(Catapults, 0, 5), () => Manager.ChosenMap.catapults && ChosenMode.catapults);
        // The flag is set by the front page before any window opens, so the line shows for online
        // battles and goes again for offline ones.
        window.slider_maxplayers = Offered(Short(Menu(MenuText.Players), 2, RoomProperties.MostPlayers), () => Manager.multiplayer);
        window.dropdown_landscape = halves[1].Line(Menu(MenuText.Landscape), 0.64f).DropDown();
        window.dropdown_weather = halves[1].Line(Menu(MenuText.Weather), 0.64f).DropDown();
        window.toggle_bows = Switch(halves[1], Menu(MenuText.Bows));
        window.toggle_aim = Switch(halves[1], Menu(MenuText.AimAssist));
        return screen.Root;

        UiSlider Short(Words label, int min, int max) => Number(numbers, label, min, max, share: 0.68f);

        // A line that means nothing in this battle is left out.
        UiSlider Offered(UiSlider slider, Func<bool> wanted)
        {
            // The slider's parent is the whole line, so hiding it takes the label away too. A
            // slider passed in must therefore already sit inside a line.
            var line = slider.Entity.Parent!;
            AtEveryOpening(window, () => line.Active = wanted());
            return slider;
        }
    }

    [Resource(MenuScene.Folder + "custom-battle")]
    private static Entity CustomBattle()
    {
        var screen = Ui.Screen("Custom battle").Shade();
        var window = screen.Root.Add<wn_cb_settings>();
        var page = screen.Window(Option(OptionText.BattleSettings), 1040, 560, window.BackRoot);
        PlayFooter(page, window, window.Play);

        var place = page.Left(420, 40);
        MapPlate(place.Top(284, 24));
        window.dropdown_landscape = place.Line(Menu(MenuText.Landscape), 0.64f).DropDown();
        window.dropdown_weather = place.Line(Menu(MenuText.Weather), 0.64f).DropDown();

        var choices = page.Stack();
        Row(36).Heading(Title(texts => texts.game_mod[(int)EnumGameMod.Battle]));
        window.slider_fight_scale = Number(Row(34), Option(OptionText.BattleSize), 20, 300);
        // The label gets no words here; its text object goes to the window, which can then write
        // the distance itself.
        var distance = Row(34, IsOpenGround).Line(default, out window.text_fight_distance, 0.55f);
        // The result is dropped on purpose: the cut only keeps 48 free on the right, and without
        // it the slider would run over that room.
        distance.Right(48, 4);
        window.slider_fight_distance = distance.Slider(0, 2);
        window.toggle_fight_time = Switch(Row(30, IsOpenGround), Title(texts => texts[CampaignText.TimeToDeploy]));
        window.slider_catapults = Number(Row(34, IsAshore), Catapults, 0, 20);
        window.dropdown_fire = Switch(Row(30, IsAshore), Menu(MenuText.FireStones));

        // Shown for any map that is neither sea, field nor village. BattleSea fails the first
        // test, BattleField and Village fail the second.
        var siege = Row(130, () => IsAshore() && !IsOpenGround());
        siege.Top(8, 0);
        siege.Heading(Title(texts => texts[CampaignText.FortressSiege]));
        window.dropdown_tactic_team = Switch(siege, Option(OptionText.WithDefenders));
        var halves = siege.Columns(2, 16);
        window.dropdown_ram = Switch(halves[0], Menu(MenuText.Rams));
        window.dropdown_tower = Switch(halves[1], Menu(MenuText.SiegeTowers));

        // No battle starts anybody in a tower, so the choice is not shown.
        window.dropdown_intower = Switch(halves[1], Option(OptionText.BeginInTower));
        // The switch is still made and handed over, so the window's field is not null; only its
        // entity is turned off.
        window.dropdown_intower.Entity.Active = false;
        return screen.Root;

        static bool IsAshore() => Manager.ChosenMap.scene != EnumScene.BattleSea;

        static bool IsOpenGround() => Manager.ChosenMap.scene is EnumScene.BattleField or EnumScene.Village;

        // A choice that means nothing on the chosen map is left out.
        Area Row(float height, Func<bool>? matters = null)
        {
            // The group gives the row an entity of its own, so one flag turns off everything
            // placed in it. Without a condition no check is registered and the row stays as built.
            var row = choices.Top(height).Group("Choice");
            if (matters is not null)
            {
                AtEveryOpening(window, () => row.Entity.Active = matters());
            }

            return row;
        }
    }

    /// <summary>
    /// The card is created early so that its fields can be filled piece by piece, but it is added
    /// to the root last, when texts, pictures and marks are all in place.
    /// </summary>
    [Resource(MenuScene.Folder + "loading")]
    private static Entity LoadingCard()
    {
        var screen = Ui.Screen("Loading card");
        var card = new wn_loading_battle { fon_images = new("skin/shade"), img_fon = screen.Backdrop("skin/shade") };

        // The card is drawn once, in the tick that makes it: too soon for a caption that follows the language.
        var page = screen.Window(sc_language.Capital(Manager.language[CampaignText.Loading]), 780, 510);
        var pictures = page.Top(264, 16);
        (card.img_map, card.txt_map) = Plate(pictures.Left(396, 12));
        (card.img_mod, card.txt_mod) = Plate(pictures);

        var sides = page.Top(32, 4).Stack(horizontal: true, align: Align.Center);
        card.txt_clan = [.. sides.Columns(RoomProperties.TeamSlots).Select(side => side.Strong(size: 22, align: Align.Center))];
        // Team slots without a name are switched off. The test looks at the text as it stands when
        // the event runs, so names must be filled in before that.
        AtEveryOpening(card, () => Array.ForEach(card.txt_clan, line => line.Entity.Active = line.Text.Length > 0));
        page.Top(12, 12).Rule();
        var counts = page.Top(32, 12).Columns(4);
        card.txt_players = counts[0].Count("helmet");
        card.txt_bots = counts[1].Count("army");
        card.txt_horses = counts[2].Count("horse");
        card.txt_catapults = counts[3].Count("catapult");
        AtEveryOpening(card, () => card.txt_catapults.Text = sc_language.Capital(card.txt_catapults.Text));
        var marks = page.Middle(180, 48).Columns(3, 18);
        card.img_bows = Banned(marks[0], "bow");
        card.img_crossbows = Banned(marks[1], "crossbow");
        card.img_aim = Banned(marks[2], "target");
        return screen.Root.Add(card).Entity;

        // The card is given only the mark. The cross copies the mark's enabled state at opening,
        // so the two appear together or not at all.
        UiImage Banned(Area place, string icon)
        {
            var (mark, cross) = (place.Image(icon), place.Inset(6).Image("stamps/cross", Palette.Blood));
            AtEveryOpening(card, () => cross.Enabled = mark.Enabled);
            return mark;
        }
    }

    /// <summary>
    /// The current mode is used directly as an index, so it must lie within game_mod.
    /// </summary>
    public static ClassGameMod ChosenMode => Manager.script_info_simple.game_mod[(int)Manager.script_info_simple.current_game_mod];

    /// <summary>
    /// The notes must follow FirstMapNote in the order of the map index: index 2 gives FirstMapNote
    /// + 2. A null map, or one in development, gets the general text.
    /// </summary>
    private static MenuText Note(ClassGameMap? map) => map is { in_develop: false } ? MenuText.FirstMapNote + map.index
        : MenuText.InDevelopment;

    /// <summary>
    /// Counted from Standard, so Standard gives FirstModeNote itself and the mode after it the next
    /// entry. The notes must keep the enum's order.
    /// </summary>
    private static MenuText Note(ClassGameMod? mode) =>
        mode is { in_develop: false } ? MenuText.FirstModeNote + (mode.mod - EnumGameMod.Standard) : MenuText.InDevelopment;

    /// <summary>
    /// Makes a new list with the deed at the end, so events already registered are kept. The
    /// window's activate_events must not be null, or the spread throws.
    /// </summary>
    private static void AtEveryOpening(sc_window window, Action deed) =>
        window.activate_events = [.. window.activate_events, new() { true_event = deed }];

    private static T Chooser<T>(Area page, int columns) where T : PictureChooser, new()
    {
        // The shared pictures are put in order before the grid that shows them is made.
        MenuPictures.OrderAll(Manager.script_info_simple);

        // Everything fits, so the room that a grid keeps for its bar is pushed out of the frame.
        var room = page.Top(ListHeight).Panel(Ground.Slate, 0);
        // Two rows fill the height: (468 - 16) / 2 = 226 each. That gives room for 6 pictures in
        // three columns or 8 in four; the grid does not scroll, so more would not fit.
        var list = room.At(0, 0, room.Width + 15, ListHeight).GuiGrid<T>(columns, cellHeight: (ListHeight - 16) / 2);
        (list.language, list.scroll_ver, list.sound, list.texture) = (Manager.language, false, Ui.Click, null);
        list.texture_team = list.texture_horses = list.texture_catapults = null;
        return list;
    }

    /// <summary>It fades while the page has nowhere to go.</summary>
    private static gui_button2 NextButton(Area place, sc_menu_window frame)
    {
        var button = place.GuiButton(Title(texts => texts[CampaignText.Next]), icon: "right", main: true);
        button.Entity.Add(new Fading(button, frame));
        return button;
    }

    private static void MapPlate(Area place)
    {
        // Serves both set-up pages. Picture and name are given as delegates, so they follow the
        // chosen map and not the one at build time.
        var (picture, name) = Plate(place);
        Follow(picture, () => Manager.ChosenMap.res_image.path);
        Words.Live(() => Manager.ChosenMap.GetName()).Bind(name.Entity, shown => name.Text = shown);
    }

    private static void Sides(Area room, wn_create_game window)
    {
        room.Middle(64, 64).Move(0, -24).Image("attack");
        // The position in this array is the slot passed to ClanOf, so the left side is 0 and the
        // right side 1, and each coat of arms matches the list below it.
        window.dropdown_clan = [.. room.Columns(2, 32).Select((side, slot) =>
        {
            var list = side.Bottom(36, 10).Middle(260, 36).DropDown();
            Follow(side.Image(), () => $"arms/{window.ClanOf(slot)}");
            var colours = list.Entity.Add(new ui_drop_down_controller { dropdown = list });
            // The controller is told of each change of its list, as nothing else here calls it.
            list.Changed += _ => colours.UpdateDropDown();
            return colours;
        })];
    }

    private sealed class Fading(gui_button2 button, sc_menu_window frame) : Component
    {
        /// <summary>
        /// Reads the frame's state anew on each late frame, so no event is needed when a selection
        /// is made. Picture and text go together to 1 or 0.4; only the look changes, not the click.
        /// </summary>
        protected override void OnLateFrame() => button.alpha = button.alpha_text = frame.can_next_window ? 1 : Faint;
    }
}
