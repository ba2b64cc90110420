/*
 * Lays out menus of tiles, each leading to another window or starting an action, in two ways.
 * Immediate gives its component two arrays in step, the tile buttons and the numbers of their
 * target windows, and passes no click handlers for the tiles. Canvas takes Choice records and
 * wires each tile to its own action, run with the menu's sc_window. Both have Tiles.Window divide
 * the space and put the player's money in the footer.
 */
using static Oathfield.Scenes.CampaignParts;
using static Oathfield.Scenes.CampaignWindows;
using static Oathfield.Scenes.MenuParts;
using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

/// <summary>The layouts of the menus that lead on to other windows.</summary>
internal static class TileMenus
{
    /// <summary>
    /// Eight tiles in four columns make two rows. The order of the pairs fixes both a tile's place
    /// and its index in the component's arrays.
    /// </summary>
    [Resource(Folder + nameof(EnumGWN.market))]
    private static Entity Market() => Immediate<gwn_open_window>(Title(texts => texts[TownText.Market]), table: 0, columns: 4,
        ("armour", EnumGWN.market_armor), ("sword", EnumGWN.market_weapon), ("money", EnumGWN.menu_inventory),
        ("catapult", EnumGWN.market_siege), ("horse", EnumGWN.market_horses), ("iron", EnumGWN.trade), ("book", EnumGWN.market_other),
        ("food", EnumGWN.market_food)).Entity;

    [Resource(Folder + nameof(EnumGWN.player))]
    private static Entity Player()
    {
        // Immediate fills only the fields that gwn_simple_windows offers; with gwn_open_window as
        // the type argument the result also has function, which is set afterwards.
        var menu = Immediate<gwn_open_window>(Title(texts => texts[HudText.Player]), table: 1, columns: 5,
            ("star", EnumGWN.menu_skills), ("fame", EnumGWN.player_info), ("follow", EnumGWN.flags), ("army", EnumGWN.menu_squad),
            ("helmet", EnumGWN.menu_player_face));
        // OwnArmy stands at index 3, the same index as menu_squad in the list above. If the tiles
        // change places, this array has to change with them.
        menu.function = [0, 0, 0, gwn_open_window.OwnArmy];
        return menu.Entity;
    }

    [Resource(Folder + nameof(EnumGWN.clans_war))]
    private static Entity States() => Immediate<gwn_simple_windows>(Title(texts => texts[HudText.States]), table: 3, columns: 2,
        ("attack", EnumGWN.clans), ("respect", EnumGWN.clans_respect)).Entity;

    [Resource(Folder + nameof(EnumGWN.menu_shop))]
    private static Entity Shop() => Canvas(Menu(MenuText.Shop),
        new(Title(texts => texts[PageText.Flags]), "follow", Opens(EnumGWN.flags)),
        new(Title(texts => texts[CampaignText.Advisor]), "book", Opens(EnumGWN.menu_advisor)),
        new(Menu(MenuText.Profile), "helmet", Opens(EnumGWN.profile)));

    /// <summary>
    /// The two tiles for war and peace call one method and differ only in its argument: true to
    /// declare war, false to make peace. Six choices are laid out as two rows of three.
    /// </summary>
    [Resource(Folder + nameof(EnumGWN.menu_king))]
    private static Entity King() => Canvas(Title(texts => texts[CampaignText.KingsMenu]),
        new(Royal(KingText.Army), "army", Opens(EnumGWN.army)),
        new(Royal(KingText.Diplomacy), "scroll", Opens(EnumGWN.menu_diplomacy)),
        new(Title(texts => texts[HudText.States]), "castle", Opens(EnumGWN.clans_war)),
        new(Royal(KingText.DeclareWar), "attack", window => window.WF_Diplomacy_War_Peace(true)),
        new(Royal(KingText.MakePeace), "bird", window => window.WF_Diplomacy_War_Peace(false)),
        new(Royal(KingText.Abdicate), "crown", window => window.WF_Resign_King()));

    [Resource(Folder + nameof(EnumGWN.menu_warlord))]
    private static Entity Warlord() => Canvas(Title(texts => texts[CampaignText.WarlordsMenu]),
        new(Royal(KingText.Army), "army", Opens(EnumGWN.army)),
        new(Title(texts => texts[HudText.States]), "castle", Opens(EnumGWN.clans_war)),
        new(Royal(KingText.BecomeKing), "crown", window => window.WF_King()),
        new(Royal(KingText.Resign), "exit", window => window.WF_Resign_Warlord()));

    /// <summary>
    /// The title depends on Manager.shop_sale, read inside the lambda: the same layout serves for
    /// selling and for looking through the baggage.
    /// </summary>
    [Resource(Folder + nameof(EnumGWN.menu_inventory))]
    private static Entity Baggage() => Canvas(
        Title(texts => texts[Manager.shop_sale ? TradeText.Sell : TradeText.Inventory]),
        Holds(EnumInventoryType.Goods, texts => texts[CampaignText.Things], "armour"),
        Holds(EnumInventoryType.Provisions, texts => texts[CampaignText.Provisions], "food"),
        Holds(EnumInventoryType.PackAnimals, texts => texts[ShelfText.PackAnimals], "horse"),
        Holds(EnumInventoryType.SiegeEngines, texts => texts[PageText.SiegeWeapons], "catapult"),
        Holds(EnumInventoryType.Ships, texts => texts[TownText.Ships], "ship"),
        Holds(EnumInventoryType.Other, texts => texts[ShelfText.OtherGoods], "book"));

    /// <summary>
    /// Forging takes its name from the table of skills, by the number of the skill, while the other
    /// captions are rows of CampaignText.
    /// </summary>
    [Resource(Folder + nameof(EnumGWN.menu_camp))]
    private static Entity Camp() => Canvas(Title(texts => texts[CampaignText.Camp]),
        new(Title(texts => texts[CampaignText.SetUpCamp]), CampPictures.Rest, window => window.WF_Camp()),
        new(Title(texts => texts[CampaignText.Hunting]), CampPictures.Hunt, window => window.WF_Hunting()),
        new(Title(texts => texts[CampaignText.Fishing]), CampPictures.Fishing, window => window.WF_Fishing()),
        new(Title(texts => texts.skills[(int)EnumSkill.Forging]), CampPictures.Forge, window => window.WF_Forging()),
        new(Title(texts => texts[CampaignText.Reading]), CampPictures.Reading, window => window.WF_Reading()));

    private static Words Royal(KingText row) => Title(texts => texts[row]);

    /// <summary>
    /// Makes the action without running it; Canvas supplies the window when the tile is clicked.
    /// </summary>
    private static Action<sc_window> Opens(EnumGWN target) => window => window.OpenGlobalWindow((int)target);

    /// <summary>A kind of baggage, with how full it is.</summary>
    private static Choice Holds(EnumInventoryType kind, Func<sc_language, string> name, string icon)
    {
        // Info is fetched once, when the tile is described, but the counts are read from it each
        // time the caption is worked out. The number of the kind indexes both inventory and
        // inventory_max, so both need an entry for every kind listed in Baggage.
        var (info, number) = (Info, (int)kind);
        // With 3 items and room for 20 the second line reads "3 / 20". It counts entries in the
        // list, whatever amount an entry may stand for.
        var caption = Title(texts => $"{name(texts)}\n{info.inventory[number].item.Count} / {info.inventory_max[number]}");
        return new(caption, icon, window => window.WF_Open_Inventory(number));
    }

    private static Entity Canvas(Words title, params Choice[] choices)
    {
        var screen = Ui.Screen("Menu").Shade();
        // The component is made before the tiles because their handlers and the way back call its
        // methods.
        var window = screen.Root.Add<sc_window>();
        // Six choices go into three columns, two rows in all; any other number stays in a single
        // row, so five make five columns.
        var (places, footer) = Tiles.Window(screen, title, choices.Length, choices.Length == 6 ? 3 : choices.Length, window.BackRoot);
        // Zip pairs by position and stops at the shorter side, so a choice without a place would
        // be dropped silently. The loop variables are new on each pass, which lets each handler
        // keep its own choice.
        foreach (var (place, choice) in places.Zip(choices))
        {
            place.Tile(choice.Name, choice.Icon, () => choice.Act(window));
        }

        Tiles.WayBack(footer, window.BackRoot);
        Purse(footer, Money);
        return screen.Root;
    }

    /// <summary>
    /// T must derive from gwn_simple_windows for the fields set below, and needs a public
    /// constructor without parameters for new T.
    /// </summary>
    private static T Immediate<T>(Words title, int table, int columns, params (string Icon, EnumGWN Target)[] choices)
        where T : gwn_simple_windows, new()
    {
        var screen = Ui.Screen("Menu").Shade();
        var (places, footer) = Tiles.Window(screen, title, choices.Length, columns, Manager.Back);
        Purse(footer, Money);
        // window and button are both built from choices in the same order, so index i means the
        // same tile in each. table is only passed on, as index.
        return screen.Root.Add(new T
        {
            index = table,
            window = Array.ConvertAll(choices, choice => (int)choice.Target),
            button = [.. places.Zip(choices, (place, choice) => place.GuiTile(choice.Icon))],
            button_back = BackButton(footer.Left(200)),
        });
    }

    /// <summary>
    /// Act takes the window as an argument because the choices are written down before Canvas has
    /// made one.
    /// </summary>
    private sealed record Choice(Words Name, string Icon, Action<sc_window> Act);
}
