/*
 * Assembles the main menu as one sc_main_menu component on a root entity. Build first asks for the
 * texts, settings and lists, fills the component from them, puts the front page into its window
 * slot and only then adds the component to the root. The other windows are known here just by
 * resource path, which LayoutOf looks up for each window number. The scene's own name decides
 * between the two sets of paths: under ClassicName those in OlderPages go first, and the local
 * table fills the rest.
 */
using Drel;
using static sc_main_menu;

namespace Oathfield.Scenes;

/// <summary>The first scene, and the one that every battle returns to. Under its second name it has the older windows.</summary>
[Scene(nameof(EnumScene.Menu), (int)EnumScene.Menu)]
[Scene(ClassicName)]
public sealed class MenuScene : Scene
{
    public const string ClassicName = "classic-menu";

    /// <summary>Shared with the campaign.</summary>
    public const string Profile = "windows/profile";

    internal const string Folder = "windows/menu/";

    /// <summary>
    /// Length of both window and window_res, which are indexed by the number of an EnumMenuWindow.
    /// A window numbered 22 or higher would fall outside them, so raise this together with the
    /// enum.
    /// </summary>
    private const int WindowNumbers = 22;

    /// <summary>
    /// A window that is missing here gets an empty path from LayoutOf.
    /// </summary>
    private static readonly Dictionary<EnumMenuWindow, string> Layouts = new()
    {
        [EnumMenuWindow.language] = Folder + "language",
        [EnumMenuWindow.options] = BattleWindows.Options,
        [EnumMenuWindow.whats_new] = Folder + "news-page",
        [EnumMenuWindow.toturials] = Folder + "keys",
        [EnumMenuWindow.exit] = Folder + "exit",
        [EnumMenuWindow.save_slot] = Folder + "save-slots",
        [EnumMenuWindow.continue_game] = Folder + "slot-list",
        [EnumMenuWindow.mods] = Folder + "world-grid",
        [EnumMenuWindow.create_game] = Folder + "quick-battle",
        [EnumMenuWindow.online_ofline] = Folder + "online-or-not",
        [EnumMenuWindow.online] = Folder + "rooms",
        [EnumMenuWindow.maps] = Folder + "maps",
        [EnumMenuWindow.game_mods] = Folder + "modes",
        [EnumMenuWindow.loading] = Folder + "loading",
        [EnumMenuWindow.profile] = Profile,
        [EnumMenuWindow.global_game_mods] = Folder + "worlds",
        [EnumMenuWindow.cb_settings] = Folder + "custom-battle",
    };

    public override void Build()
    {
        var texts = CoreObjects.Language();
        CoreObjects.Settings();
        var lists = StateObjects.InfoSimple();
        var root = new Entity("Menu");
        // One object fills all three entries of game_mod_maps, so a change to its value shows in
        // each. It holds every map, while ac_map leaves out those still in development.
        var allMaps = new ClassInts { value = [.. lists.map.Select(map => map.index)] };
        var menu = new sc_main_menu
        {
            language = texts,
            script_info_simple = lists,
            mods = lists.mod,
            bots = 24,

            online_version = 5,
            max_catapults = 1,
            current_clans = [(int)EnumClanName.France, (int)EnumClanName.England, 0],
            game_mod_maps = [allMaps, allMaps, allMaps],
            ac_map = [.. lists.map.Where(map => !map.in_develop).Select(map => map.index)],
            ac_mod = [(int)EnumGameMod.Standard, (int)EnumGameMod.BattleOfNations, (int)EnumGameMod.WeaponRace, (int)EnumGameMod.Dynamic],
            window = new Entity?[WindowNumbers],
            window_res = [.. Enumerable.Range(0, WindowNumbers).Select(number => LayoutOf((EnumMenuWindow)number))],
            window_fon = [new(), new() { window_res = Folder + "news" }],
            canvas = root.AddChild("Windows"),
            menu_controll = MenuBackdrop.Build(),
            audio_source = root.Add(Music()),
            log_label = MessageLine(root),
            color_log_red = Color.Hex(0xFF9C88),
            color_log_text_red = Color.Hex(0xFF9480),
            color_log_green = Color.Hex(0xB8F0A0),
            color_log_text_green = Color.Hex(0xC4EEA8),
        };
        // FrontPage reads the half-built menu, so this must stay below the initializer. The other
        // slots are still null here.
        menu.window[(int)EnumMenuWindow.menu] = FrontPage.Build(menu, isClassic: Name == ClassicName);
        root.Add(menu);
        Adverts.Build();
        BattleSupplies.Order();

        // A script asks for few pictures, and should not wait for all of these with its first.
        if (Stage.IsLive)
        {
            MenuPictures.OrderAll(lists);
            SceneLoader.Expect(nameof(EnumScene.BattleField));
        }
    }

    /// <summary>
    /// Under the classic name, online gives "windows/menu/older/rooms", while maps is not among the
    /// older pages and gives "windows/menu/maps". Under the first name the older table is not
    /// consulted.
    /// </summary>
    private string LayoutOf(EnumMenuWindow window) =>
        Name == ClassicName && OlderPages.Layouts.TryGetValue(window, out string? older) ? older : Layouts.GetValueOrDefault(window, "");

    /// <summary>Silent until the start-up has read the player's volume.</summary>
    private static AudioSource Music() =>
        new() { Clip = Resources.Load<AudioClip>("music/menu"), Loop = true, Spatial = false, PlayOnEnable = true, Volume = 0 };

    private static gui_label MessageLine(Entity parent)
    {
        var screen = Ui.Screen(parent.AddChild("Message"), Ui.Notices).Pinned(Align.Bottom);
        var label = screen.Against(Align.Bottom, 640, 44, margin: 8).GuiLabel(size: 18, align: Align.Center, font: Typeface.Strong);
        label.texture = Ui.Picture("skin/slate");
        // With rich text off, markup in a message appears as plain characters.
        label.gui_style!.RichText = false;
        label.Enabled = false;
        return label;
    }
}
