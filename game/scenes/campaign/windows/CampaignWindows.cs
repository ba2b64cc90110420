/*
 * Builds the campaign map's tree of window objects and the manager that holds them. Build gives
 * the manager one slot for each window and one for each background; a slot carries flags and the
 * resource path of a template, and no window is created for it here. The popups and hint lines, by
 * contrast, are created at once and stay in the tree. The hint lines come after the manager,
 * because each keeps a reference to it. Last of all the manager is published through the game and
 * global_windows.instance.
 */
using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

/// <summary>The "Windows" object of the campaign map: the tables of windows and backgrounds, and the hints.</summary>
public static class CampaignWindows
{
    /// <summary>A window's template lies here under its slot's name: <c>Folder + nameof(EnumGWN.fight)</c>.</summary>
    public const string Folder = "windows/campaign/";

    /// <summary>A background's template lies here under its slot's name.</summary>
    public const string Backgrounds = Folder + "background/";

    /// <summary>
    /// Leads to ordinary pictures: images_info asks for this prefix plus a picture's path, and
    /// SpriteOf answers with that picture.
    /// </summary>
    private const string Sprites = Folder + "sprites/";

    /// <summary>A state's end, a siege, an assault, rebels, war, peace, a task.</summary>
    private static readonly string[] NewsPictures =
    [
        CampPictures.Starved, "pictures/news/Castle", "pictures/news/Field", CampPictures.Desertion, CampPictures.Muster,
        "pictures/news/Village", "pictures/news/Town",
    ];

    /// <summary>By the rows of `gwn_profit`.</summary>
    private static readonly string[] AccountIcons =
    [
        "army", "defend", "castle", "crown", "hourglass", "bird", "food", "horse", "herbs", "wood", "sword", "herbs", "ship", "money",
        "scroll", "scroll", "money", "iron", "anvil", "book", "food", "lock",
    ];

    /// <summary>Build it last: it takes the services, the camera, the player and the head-up display from the loop.</summary>
    public static global_windows Build(sc_global_game game, Entity mapCamera)
    {
        var root = new Entity("Windows");
        // The initialisers run as written, so under the root Background comes first, then
        // Foreground, the empty camera and the two popups. Both tables follow the numeric order of
        // their enums, so a value put in the middle shifts the slots after it. The windows leave
        // out none; the backgrounds keep it, with an empty path.
        var manager = new global_windows
        {
            script_game = game,
            language = game.language,
            script_info = game.script_info,
            SET_script_info = game.script_info,
            script_info_simple = SceneObjects.Find<sc_info_simple>(sc_info_simple.ObjectName)!,
            script_player = game.script_global_player,
            global_input = game.script_global_input,
            input = game.script_global_input.Entity,
            camera_transform = mapCamera,
            window_num = (int)EnumGWN.none,
            window = [.. Enum.GetValues<EnumGWN>().Where(name => name != EnumGWN.none).Select(Slot)],
            window_fon = [.. Enum.GetValues<EnumGWindowFon>().Select(Background)],
            fon_windows = root.AddChild("Background"),
            content_windows = root.AddChild("Foreground"),
            images_info = new([.. NewsPictures.Select(path => Sprites + path)]),
            res_icons_profit = new([.. AccountIcons.Select(icon => "icons/" + icon)]),
            icons_but_king = [Ui.Picture("star"), Ui.Picture("crown")],
            empty_camera = EmptyCamera(root),
            window_help_simple = Popup(root, HintWindows.Hint),
            window_help_simple_money = Popup(root, HintWindows.MoneyHint),
        };
        manager.help_simple = HintLine(root, manager, offersMoney: false);
        manager.help_simple_money = HintLine(root, manager, offersMoney: true);
        Speaker(root, "page");
        // The manager joins the tree with its fields and both hint lines already set. The two
        // references are assigned after Add returns, so code that runs during the building cannot
        // reach this manager through them.
        return game.script_windows = global_windows.instance = root.Add(manager);
    }

    /// <summary>The conversation has none here: it puts itself into its slot.</summary>
    public static string TemplateOf(EnumGWN name) => name switch
    {
        EnumGWN.dialog => "",
        EnumGWN.menu_skills => BattleWindows.Skills,
        EnumGWN.menu_options => BattleWindows.Options,
        EnumGWN.profile => MenuScene.Profile,
        _ => Folder + name,
    };

    /// <summary>
    /// The argument is what follows the prefix: "windows/campaign/sprites/pictures/news/Castle"
    /// arrives as "pictures/news/Castle".
    /// </summary>
    [Resource(Sprites + "*")]
    private static Sprite? SpriteOf(string path) => Ui.Picture(path);

    /// <summary>
    /// Picks the kind of slot by name, then fills in what depends on the name alone. A value that
    /// the switch does not list becomes a window over the map, so one that shows the preview's
    /// figure must be listed.
    /// </summary>
    private static ClassGWSit Slot(EnumGWN name)
    {
        var slot = name switch
        {
            EnumGWN.units => OnStage(),
            EnumGWN.units_town => OnStage(),
            EnumGWN.create_solders => OnStage(),

            EnumGWN.inventory => OnStage(),
            EnumGWN.shop => OnStage(),
            EnumGWN.inventory_create_solders => OnStage(),

            EnumGWN.dialog => OnStage(),

            EnumGWN.menu_player_face => OnStage(),

            EnumGWN.map => new() { time = 1, light = true },

            _ => OverMap(),
        };
        slot.UI = IsCanvas(name);
        slot.window_ui = TemplateOf(name);
        return slot;
    }

    /// <summary>
    /// Nothing derives this from the template, so a new canvas window has to be added by hand.
    /// Windows left out, such as shop and inventory, get false.
    /// </summary>
    private static bool IsCanvas(EnumGWN name) => name is EnumGWN.map or EnumGWN.units or EnumGWN.unit_info or EnumGWN.fight
        or EnumGWN.many_units or EnumGWN.menu_town or EnumGWN.image_info or EnumGWN.text_info or EnumGWN.fight_set
        or EnumGWN.fight_set_siege or EnumGWN.menu_skills or EnumGWN.menu_squad or EnumGWN.army or EnumGWN.menu_king
        or EnumGWN.menu_warlord or EnumGWN.menu_soldiers or EnumGWN.menu_town2 or EnumGWN.menu_camp or EnumGWN.menu_inventory
        or EnumGWN.profile or EnumGWN.rate_app or EnumGWN.menu_options;

    /// <summary>The map stands still behind it, without its head-up display. Time runs, so that a delayed save is not held up.</summary>
    private static ClassGWSit OverMap() => new() { time = 1, _camera = true, light = true };

    /// <summary>The preview's stage takes the place of the map.</summary>
    private static ClassGWSit OnStage() => new() { time = 1, empty_camera = true, light = true };

    /// <summary>
    /// The touch limit is chosen by a range of enum values, so the order of EnumGWindowFon matters:
    /// a value placed between camp_hunting and camp_reading gets the limit too. The single number
    /// for y fills both of its components.
    /// </summary>
    private static ClassFGWN Background(EnumGWindowFon name) => new()
    {
        window_ui = name == EnumGWindowFon.none ? "" : Backgrounds + name,
        camera_controll = name is EnumGWindowFon.none or EnumGWindowFon.camp or EnumGWindowFon.siege,
        touch_limit = new()
        {
            activate = name is >= EnumGWindowFon.camp_hunting and <= EnumGWindowFon.camp_reading,
            x = new Vector2(fgwn_camp_forging.WindowShare, 0),
            y = new Vector2(0.024f),
        },
    };

    private static Entity EmptyCamera(Entity parent)
    {
        var spare = parent.AddChild("Empty camera");
        // Switched off before the camera is added, so that the camera never starts out in an
        // active entity.
        spare.Active = false;
        spare.Add(new Camera { Layers = default, Depth = -10 });
        return spare;
    }

    /// <summary>
    /// Fails here if the template gives no window. If the window has no wn_help, null is passed on
    /// and shows up at its first use.
    /// </summary>
    private static wn_help Popup(Entity parent, string template) => WindowKit.CreateWindow(template, parent)!.Get<wn_help>()!;

    /// <summary>
    /// Makes a notice at the top of the screen. The buttons take their room from the right end
    /// first, and the label gets what is left, so it is wider where no money button is offered;
    /// button_money is then left unset.
    /// </summary>
    private static Entity HintLine(Entity parent, global_windows manager, bool offersMoney)
    {
        var screen = Ui.Screen(parent.AddChild("Hint line"), Ui.Notices);
        var notice = screen.Against(Align.Top, 620, 76, margin: 64).Panel(Ground.Slate, 14);
        var line = new gwn_help_simple { script_windows = manager, language = manager.language };
        line.button_back = notice.Right(40, gap: 8).Middle(40, 40).GuiButton(icon: "cross");
        if (offersMoney)
        {
            line.button_money = notice.Right(48, gap: 8).GuiNewButton("+");
        }

        line.info = notice.GuiNewLabel(size: 18, align: Align.Center);
        Speaker(screen.Root, "notice");
        // The line is hidden before its component joins, and stays so until something activates
        // the returned entity.
        screen.Root.Active = false;
        return screen.Root.Add(line).Entity;
    }
}
