/*
 * Builds the windows of online play: the choice between online and single play, and the list of
 * rooms with its three prompts. Rooms adds a wn_online component, gives it a template made by Row
 * for the list's entries, and lets Prompts fill its fields. Columns is used by the headings and by
 * each row, which keeps them aligned. Server is shared with the older room page and passes the
 * typed address to the lobby. Prompt gives the three small windows a common frame and leaves them
 * hidden.
 */
using Drel;
using Oathfield.Art.Skinning;
using static Oathfield.Scenes.MenuParts;
using static Oathfield.Scenes.WindowParts;
using static sc_main_menu;

namespace Oathfield.Scenes;

/// <summary>The layouts of online play: the list of rooms and its prompts.</summary>
internal static class RoomPages
{
    /// <summary>
    /// Shared by the headings and the rows. The seven fixed columns add up to 810, which leaves
    /// 198, less any gaps, for the action.
    /// </summary>
    private const float RowWidth = 1008;
    private const int LongestName = 32;
    private const int LongestAddress = 100;

    [Resource(MenuScene.Folder + "online-or-not")]
    private static Entity OnlineOrNot()
    {
        var screen = Ui.Screen("Online or not").Shade();
        var frame = new sc_menu_window { script_menu = instance, script_language = instance.language, disconnect = true };
        var places = screen.Window(Title(texts => texts[MainMenuText.OnlineOrSingle]), 420, 260, frame.Back).Rows(3, 12);
        // Each entry ties a button to the window it leads to, the number of its caption and a
        // function. Both lead on to a window, but only the first goes online.
        frame.button =
        [
            new() { button = places[0].GuiButton(main: true), window = EnumMenuWindow.online, text = (int)MenuText.Online,
                function = ClassButton.GoOnline },
            new() { button = places[1].GuiButton(), window = EnumMenuWindow.maps, text = (int)MenuText.Single,
                function = ClassButton.GoOffline },
        ];
        frame.but_back = places[2].GuiButton();
        return screen.Root.Add(frame).Entity;
    }

    [Resource(MenuScene.Folder + "rooms")]
    private static Entity Rooms()
    {
        var screen = Ui.Screen("Rooms").Shade();
        var window = screen.Root.Add<wn_online>();
        var page = screen.Window(Menu(MenuText.Online), 1120, 620, window.Back);
        var (back, between, next) = Footer(page);
        back.Button(BackWord, window.Back, "left");
        next.Button(Menu(MenuText.CreateGame), window.ButtonCreateGame, "plus", main: true);
        window.label_network_status = between.Middle(260, 36).Panel(Ground.Slate, 4).Strong(align: Align.Center);
        Server(page.Top(36, 12));

        // Moved 8 to the right, but as wide as a row, so that Columns cuts the same widths for
        // both.
        var headings = Columns(page.Top(24, 4).At(8, 0, RowWidth, 24));
        MenuText[] captions = [MenuText.GameName, MenuText.Map, MenuText.GameMode, MenuText.Players, MenuText.Bots];
        // Skips the number and the lock. Six columns remain for five captions, and Zip stops at
        // the shorter, so the action has no heading.
        foreach (var (column, row) in headings[2..].Zip(captions))
        {
            column.Note(Menu(row));
        }

        var well = page.Panel(Ground.Well);
        window.label_no_servers = WhyEmpty(well.Middle(640, 110).Group("No rooms"));
        (window.element_prefab, window.parent) = (new Template("Room", Row), well.List(2).Content.Entity);
        Prompts(screen.Root, window);
        return screen.Root;
    }

    /// <summary>The line in which the player names his server. Whenever it is shown, the menu calls there at once.</summary>
    public static void Server(Area line)
    {
        line.Left(180).Strong(Menu(MenuText.ServerAddress));
        var address = line.Left(400).Input(maxLength: LongestAddress);
        address.Text = Network.Address;
        address.EditEnded += _ => Connect();
        line.Left(180).Button(Menu(MenuText.Connect), Connect);
        address.Entity.Add(new WhenShown(Connect));

        void Connect()
        {
            Lobby.TurnTo(instance, address.Text);
            // Shows the address that is now in force, which need not be the text as it was typed.
            address.Text = Network.Address;
        }
    }

    private static Entity WhyEmpty(Area place)
    {
        // Both texts are functions of the present state, not fixed strings. The advice is blank
        // while the network reports no trouble.
        place.Top(36).Strong(Title(texts => texts[Lobby.WhyEmpty]), 20, Align.Center);
        place.Paragraph(Title(texts => Network.Trouble == NetTrouble.None ? "" : texts[MenuText.ServerAdvice]), 17, Align.Top);
        return place.Entity;
    }

    /// <summary>Number, lock, name, map, mode, players, bots, and the action.</summary>
    private static Area[] Columns(Area row) => [.. new[] { 36, 24, 290, 130, 190, 80, 60 }.Select(width => row.Left(width)), row];

    /// <summary>
    /// Makes one entry of the list, as the template that Rooms hands to the window. The whole row
    /// is a button that selects it, and the action in the last column has buttons of its own.
    /// </summary>
    private static Entity Row()
    {
        var room = Ui.Element("Room", RowWidth, 40);
        var row = room.Root.Add<ui_server_element>();
        room.AsButton("skin/row", row.Select);
        row.img_seporator = room.Image("skin/white", Palette.Ink.WithAlpha(0.06f));
        row.img_select = room.Image("skin/selection");
        var columns = Columns(room);
        row.txt_nomber = columns[0].Note(align: Align.Right);
        row.tra_locked = columns[1].Image("lock").Rect;
        (row.txt_name, row.txt_map, row.txt_mod) = (columns[2].Name(), columns[3].Text(), columns[4].Text());
        (row.txt_players, row.txt_bots) = (columns[5].Text(), columns[6].Text());
        // Join, update and the old-version note all get this same place, so they would overlap if
        // more than one were active.
        var action = columns[7].Inset(4);
        row.tra_join = action.Button(Menu(MenuText.Join), row.Join).Rect;
        row.tra_update_version = action.Button(Menu(MenuText.Update), row.UpdateVersion).Rect;
        row.tra_old_version = action.Note(Menu(MenuText.OldVersion), Align.Center).Rect;
        return room.Root;
    }

    /// <summary>
    /// Gives the window its three prompts: the warning about empty rooms, the naming of a new room
    /// and the password of a locked one. Each prompt's root is stored in the window, which needs it
    /// to show a prompt that starts hidden.
    /// </summary>
    private static void Prompts(Entity parent, wn_online window)
    {
        var warning = Prompt(parent, Menu(MenuText.CreateGame), Menu(MenuText.CreateGame), window.ButtonCreateGameES);
        warning.Paragraph(Menu(MenuText.TooManyEmptyServers), 17, Align.Center);
        window.window_empty_servers = warning.Root;
        // This prompt has no field to submit, so Enter is bound on its root instead.
        warning.Root.Add(new HotKey(Key.Enter, window.ButtonCreateGameES));

        var naming = Prompt(parent, Menu(MenuText.CreateGame), Title(texts => texts[CampaignText.Next]), window.CreateGame);
        window.create_game.window = naming.Root;
        window.create_game.game_name = naming.Line(Menu(MenuText.GameName), 0.6f).Input(maxLength: LongestName);
        window.create_game.password =
            naming.Line(Menu(MenuText.Password), 0.6f).Input(maxLength: LongestName, content: FieldContent.Password);

        // Submitting either field does the same as the confirm button, so the password can be left
        // empty.
        window.create_game.game_name.Submitted += _ => window.CreateGame();
        window.create_game.password.Submitted += _ => window.CreateGame();

        var locked = Prompt(parent, Menu(MenuText.Password), Menu(MenuText.Join), window.ApplyPasswordJoin);
        window.password.window = locked.Root;
        window.password.input =
            locked.Move(0, -8).Middle(320, 36).Input(Menu(MenuText.Password), LongestName, content: FieldContent.Password);
        window.password.input.Submitted += _ => window.ApplyPasswordJoin();
        Speaker(locked.Root, "refuse");
    }

    /// <summary>A small window over the list, hidden for now; gives the room above its buttons.</summary>
    private static Area Prompt(Entity parent, Words title, Words confirm, Action confirmed)
    {
        var screen = Ui.Screen(parent.AddChild("Prompt"), Ui.Dialogs).Shade();
        var page = screen.Window(title, 560, 280, Close);
        // Leaves 12 free under the title, as the returned strip is not used.
        page.Top(12, 0);
        var (back, _, next) = Footer(page);
        back.Button(BackWord, Close, "left");
        // Only calls the given action. Unlike Back it does not close the prompt, so that is left
        // to the action.
        next.Button(confirm, confirmed, "check", main: true);
        // Hides the prompt before it is returned, so callers add their texts and fields to a page
        // that is already inactive.
        Close();
        return page;

        void Close() => screen.Root.Active = false;
    }

    /// <summary>
    /// Runs the action each time it is enabled, not just the first time, which is what makes Server
    /// connect again whenever its line reappears.
    /// </summary>
    private sealed class WhenShown(Action act) : Component
    {
        protected override void OnEnable() => act();
    }
}
