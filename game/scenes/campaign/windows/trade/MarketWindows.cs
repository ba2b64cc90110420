/*
 * Builds the market's stalls, the ship yard and the siege shop. A stall is described by a
 * `gwn_shop_objects`, made by `Stocked` from product categories or written out with item numbers,
 * and `Stall` turns it into a window with a tile for each category. The ship yard and the siege
 * shop lay out their own pages. Within a stall a category is known by its position alone, so
 * `Samples`, `objects`, `inventory_type` and the texts' `shop_objects` row must keep the same
 * order and length.
 */
using Oathfield.Art.Skinning;
using static Oathfield.Scenes.CampaignParts;
using static Oathfield.Scenes.CampaignWindows;
using static Oathfield.Scenes.TradeParts;
using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

/// <summary>The stalls of the market and what they offer, the ship yard, and the older siege shop.</summary>
internal static class MarketWindows
{
    /// <summary>
    /// Positions in `Info.objects`. They serve as goods in the lists below and as keys for
    /// `PictureOf`, so they must change together with that table.
    /// </summary>
    private const int Ram = 84, CoveredRam = 85, BigTower = 86, FireStones = 87, SmallTower = 88, Onager = 91, Trebuchet = 92;
    private const int Anvil = 137, Tools = 138, Rod = 139;

    /// <summary>
    /// Yields positions in the object table, not the objects. The table is searched by type, so a
    /// book added to it reaches the stall without a change here.
    /// </summary>
    private static IEnumerable<int> Books =>
        Info.objects.Index().Where(entry => entry.Item.type == (int)EnumObjectType.Books).Select(entry => entry.Index);

    /// <summary>The items whose pictures stand for the categories of a stall.</summary>
    public static int[] Samples(int stall) => stall switch
    {
        gwn_shop_objects.Armour => [306, 185, 591, 774],
        gwn_shop_objects.Weapons => [384, 413, 445, 467, 1613, 1461, 391, 973],
        gwn_shop_objects.Engines => [CoveredRam, Trebuchet],
        gwn_shop_objects.Horses => [1342, 1360],
        gwn_shop_objects.Sundries => [110, 123, 120, 130],
        gwn_shop_objects.Provisions => [36, 60],
        _ => [144, Anvil],
    };

    /// <summary>
    /// The four products stand in the order of the four sample pictures; another product would also
    /// need a sample and a caption.
    /// </summary>
    [Resource(Folder + nameof(EnumGWN.market_armor))]
    private static Entity Armour() => Stall(PageText.Armour, Stocked(gwn_shop_objects.Armour, EnumInventoryType.Goods,
        EnumProduct.Helmets, EnumProduct.BodyArmours, EnumProduct.Boots, EnumProduct.Shields));

    /// <summary>
    /// Eight categories, which `Stall` lays out as two rows of four.
    /// </summary>
    [Resource(Folder + nameof(EnumGWN.market_weapon))]
    private static Entity Weapons() => Stall(PageText.Weapons, Stocked(gwn_shop_objects.Weapons, EnumInventoryType.Goods,
        EnumProduct.Swords, EnumProduct.Axes, EnumProduct.Spears, EnumProduct.Maces, EnumProduct.BowsCrossbows, EnumProduct.Throwing,
        EnumProduct.MeleeWeapons, EnumProduct.RangedWeapons));

    [Resource(Folder + nameof(EnumGWN.market_horses))]
    private static Entity Horses() =>
        Stall(PageText.HorseStable, Stocked(gwn_shop_objects.Horses, EnumInventoryType.Goods, EnumProduct.Horses, EnumProduct.HorsesOther));

    [Resource(Folder + nameof(EnumGWN.market_food))]
    private static Entity Provisions() =>
        Stall(PageText.Provisions,
            Stocked(gwn_shop_objects.Provisions, EnumInventoryType.Provisions, EnumProduct.Food, EnumProduct.Fodder));

    [Resource(Folder + nameof(EnumGWN.trade))]
    private static Entity Sundries()
    {
        // `BusinessWindows.SoldAt` names these shelves by number, 0 to 2 for the first three, so
        // moving a product here would send the player to the wrong shelf.
        var stall = Stocked(gwn_shop_objects.Sundries, EnumInventoryType.Other,
            EnumProduct.Resources, EnumProduct.Animals, EnumProduct.Furniture, EnumProduct.Caravan);
        // `Stocked` gives all categories the same inventory. The last one, the caravan, is changed
        // afterwards, so it has to stay at the end of the list.
        stall.inventory_type[^1] = (int)EnumInventoryType.PackAnimals;
        return Stall(PageText.Trade, stall, ships: true);
    }

    /// <summary>What the pastimes of the camp need, and no town keeps in its stock for certain.</summary>
    [Resource(Folder + nameof(EnumGWN.market_other))]
    private static Entity Learning() => Stall(PageText.Sundries, new gwn_shop_objects
    {
        index = gwn_shop_objects.Learning,
        shop2 = true,
        objects = [new() { value = [.. Books] }, new() { value = [Anvil, Tools, Rod] }],
        inventory_type = [(int)EnumInventoryType.Other, (int)EnumInventoryType.Other],
    });

    /// <summary>Engines are built to order: a siege must not fail because a town happens to have no ram.</summary>
    [Resource(Folder + nameof(EnumGWN.market_siege))]
    private static Entity Engines() => Stall(PageText.SiegeWeapons, ships: true, window: new gwn_shop_objects
    {
        index = gwn_shop_objects.Engines,
        shop2 = true,
        objects = [new() { value = [Ram, CoveredRam, SmallTower, BigTower] }, new() { value = [Onager, Trebuchet, FireStones] }],
        inventory_type = [(int)EnumInventoryType.SiegeEngines, (int)EnumInventoryType.SiegeEngines],
    });

    /// <summary>
    /// The foot is cut first, then a berth of 360 on either side; the fleet's measures and the card
    /// of the ship share the column between them.
    /// </summary>
    [Resource(Folder + nameof(EnumGWN.shop_ship))]
    private static Entity ShipYard()
    {
        var window = new gwn_shop_ships();
        var page = Ui.Screen("Ship yard").Shade().Window(Say(texts => texts[TownText.Ships]), 1160, 620, window.Escape);
        var foot = page.Bottom(48, 16);
        window.button_back = BackButton(foot.Left(148, 20));
        Load(foot.Right(150), () => (int)EnumInventoryType.Ships);
        window.lab_money = Sum(foot);
        (window.inventory_0, window.lab_money1, window.button_buy) =
            Berths(page.Left(360, 20), Say(texts => texts[TownText.Ships]), BuyWord);
        (window.inventory_1, window.lab_money2, window.button_sell) =
            Berths(page.Right(360, 20), Say(texts => texts[TradeText.YourShips]), SellWord);
        window.button_buy.select = true;

        // In both rows the icon is cut from the left first, and the label made later fills the
        // rest.
        var fleet = page.Bottom(84).Panel(Ground.Slate, 12).Rows(2, 0);
        fleet[0].Left(26).Middle(26, 26).Image("ship");
        fleet[1].Left(26).Middle(26, 26).Image("army");
        (window.lab_speed, window.lab_capacity) = (fleet[0].GuiLabel(), fleet[1].GuiLabel());
        var card = page.Panel(Ground.Board, 18);
        window.info = card.Bottom(60).GuiLabel(size: 19, align: Align.Center, font: Typeface.Strong);
        card.Bottom(12).Rule();
        var picture = card.Middle(250, 250).Image();
        Keep(page, () =>
        {
            // Read from the shared `Manager` rather than from either list, so one picture serves
            // the ships for sale and the player's own.
            picture.Texture = PictureOf(Manager.object_index);
            // With no ship chosen the price counts as 0. The colour is set again at each refresh,
            // so it follows both the choice and the player's money.
            window.lab_money1.gui_style!.TextColor = Info.CheckMoney(window.inventory_0.Chosen?.price ?? 0) ? Palette.Ink : Palette.Blood;
            window.button_sell.alpha = window.button_sell.alpha_text = window.CanSell ? 1 : 0.6f;
        });
        return page.Root.Add(window).Entity;
    }

    /// <summary>Its engines cost more than any town would pay for them.</summary>
    [Resource(Folder + nameof(EnumGWN.shop_siege))]
    private static Entity SiegeShop()
    {
        // `goods` and `price` run in parallel: position 1 is the small tower at 12,500 and
        // position 3 the fire stones at 300. The tiles below are made from `goods` in the same
        // order, so the script must have its goods before they are built.
        var window = new gwn_shop_siege
        {
            goods = [Ram, SmallTower, CoveredRam, FireStones],
            price = [7000, 12500, 12500, 300],
        };
        var page = Ui.Screen("Siege shop").Shade().Window(Say(texts => texts[PageText.SiegeWeapons]), 760, 400, Manager.Back);
        var foot = page.Bottom(48, 16);
        window.button_back = BackButton(foot.Left(148, 20));
        window.button_buy = foot.Right(220).GuiButton(BuyWord, icon: "money", main: true);
        window.lab_money = Sum(foot);
        window.button_siege = [.. page.Top(164, 16).Columns(4).Zip(window.goods, (place, item) => Tile(place, PictureOf(item), ""))];
        window.lab_info = page.Top(32).GuiLabel(size: 22, align: Align.Center, font: Typeface.Strong);
        window.lab_price = page.GuiLabel(size: 19, align: Align.Top);
        return page.Root.Add(window).Entity;
    }

    /// <summary>
    /// Gives each product a category whose list holds the number of the product, not of an item;
    /// `product` tells the two apart, and the stalls that list items leave it unset. `shop2` is
    /// false for `Goods` and true for any other inventory.
    /// </summary>
    private static gwn_shop_objects Stocked(int stall, EnumInventoryType inventory, params EnumProduct[] products) => new()
    {
        index = stall,
        product = true,
        shop2 = inventory != EnumInventoryType.Goods,
        objects = [.. products.Select(kind => new ClassListInt { value = [(int)kind] })],
        inventory_type = [.. products.Select(_ => (int)inventory)],
    };

    /// <summary>A tile for each category, four in a row, under a title from the market's menu.</summary>
    private static Entity Stall(PageText title, gwn_shop_objects window, bool ships = false)
    {
        // Eight samples give 4 columns and 2 rows, so the tiles take 4 * 200 - 12 = 788 by 388 and
        // the window 868 by 544. Two samples would need a width of 468, which is raised to 560.
        const float Side = 188, Gap = 12;
        int[] samples = Samples(window.index);
        // Whole-number division: the samples must number one to four or a multiple of four for
        // each to get a tile. The stalls have 2, 4 or 8.
        int columns = Math.Min(samples.Length, 4), rows = samples.Length / columns;
        var size = new Vector2(columns, rows) * (Side + Gap) - new Vector2(Gap);
        var page = Ui.Screen("Stall").Shade()
            .Window(Say(texts => texts[title]), MathF.Max(size.X + 80, 560), size.Y + 156, window.BackRoot);
        var foot = page.Bottom(48, 16);
        window.button_back = BackButton(foot.Left(148, 20));
        // Null in a stall without a way to the ship yard, so code that uses the field must allow
        // for that.
        window.button_ships = ships ? foot.Right(160).GuiButton(Say(texts => texts[TownText.Ships]), icon: "ship") : null;
        foot.Count("money", Money, 20);
        // Flattened row by row, so tile 4 is the first of the second row.
        var tiles = page.Middle(size.X, size.Y).Rows(rows, Gap).SelectMany(row => row.Columns(columns, Gap));
        // `i` is the category's number and picks both picture and caption; the script's `button`
        // array keeps the same order.
        window.button =
            [.. tiles.Select((place, i) => Tile(place, PictureOf(samples[i]), Title(texts => texts.shop_objects[window.index][i])))];
        return page.Root.Add(window).Entity;
    }

    /// <summary>
    /// Builds one side of the ship yard and returns the grid, the label for the sum and the button,
    /// in the order in which the caller unpacks them. The foot is cut before the grid and the
    /// button before the sum, so the grid and the sum fill what remains.
    /// </summary>
    private static (gui_inventory, gui_label, gui_button2) Berths(Area side, Words heading, Words verb)
    {
        side.Heading(heading);
        var foot = side.Bottom(48);
        var button = foot.Right(200).GuiButton(verb, icon: "money");
        return (Grid(side, 3), Sum(foot), button);
    }
}
