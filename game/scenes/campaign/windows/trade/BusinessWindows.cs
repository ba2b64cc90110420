/*
 * Builds the windows for a town's premises, for the shares on sale and for a production, and
 * renders two building pictures used in them. A builder creates the window's script, cuts the page
 * into areas from the edges inwards, puts the widgets it makes into the script's fields, and adds
 * the script to the page's root at the end. Since a strip taken from an area leaves less for the
 * next call, the order of the layout lines decides where things stand. Texts are passed as
 * functions of the language, and whatever changes while a window is open is refreshed by a
 * callback given to `Keep`.
 */
using Oathfield.Art.Models.Buildings;
using Oathfield.Art.Models.Kit;
using Oathfield.Art.Skinning;
using Oathfield.Campaign;
using static Oathfield.Scenes.CampaignParts;
using static Oathfield.Scenes.CampaignWindows;
using static Oathfield.Scenes.TradeParts;
using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

/// <summary>The layouts of a town's premises, of a production in one of them, and of the shares for sale.</summary>
internal static class BusinessWindows
{
    /// <summary>
    /// These keys join two ends: the methods below that render the pictures are registered under
    /// them, and `SignOf` loads by them.
    /// </summary>
    private const string Windmill = "pictures/windmill", Sawmill = "pictures/sawmill";
    /// <summary>
    /// Rows of `gwn_bisnes`, not types of `buisnese_create`. `SignOf` tests for them first; any
    /// other row is looked up by the animal of its kind.
    /// </summary>
    private const int WindmillRow = 3, SawmillRow = 4;

    /// <summary>
    /// The order of the two factors matters, since a product of rotations changes when they are
    /// swapped.
    /// </summary>
    private static readonly Framing FromAbove = new() { Turn = Quaternion.FromEuler(-18, 0, 0) * Quaternion.FromEuler(0, 150, 0) };

    private static Words Row(WorkshopText row) => Title(texts => texts[row]);

    [Resource(Folder + nameof(EnumGWN.menu_bisnes_empty))]
    private static Entity Premises()
    {
        // Slot numbers run from 0 to 4 and index both `button_texts` and `window.Premises`, so
        // each needs five places.
        const int Slots = 5;
        var window = new gwn_buisnes_empty { button_texts = new UiText[Slots] };
        var page = Ui.Screen("Premises").Shade().Window(Say(texts => texts[TownText.CreateProduction]), 1040, 380, window.BackRoot);
        page.Bottom(48, 16).Left(148).Button(BackWord, window.BackRoot, "left");
        foreach (var (slot, place) in page.Columns(Slots, 12).Index())
        {
            // `slot` is a new variable on each pass, so the click handler and the refresh below
            // keep the number of their own tile.
            var tile = place.Clickable("skin/slot", () => window.ButtonPressed(slot), out _).Inset(12);
            window.button_texts[slot] = tile.Bottom(32).Strong(size: 19, align: Align.Center);
            // The picture and the plus share the middle of the tile; the refresh below gives the
            // tile a picture or the plus, not both.
            var (sign, vacant) = (tile.Middle(148, 148).Image(), tile.Middle(56, 56).Image("stamps/plus", Palette.FadedCream));
            var running = tile.Against(Align.TopRight, 28, 28).Image("check");
            Keep(tile, () =>
            {
                // Looked up again at each refresh, so the tile follows a production that is
                // founded, started or stopped.
                var premises = window.Premises[slot];
                // Type 0 marks a vacant slot. A higher type is a row of `buisnese_create`, and it
                // is that row's `name_index` that `SignOf` takes: type 2 shows the sign of
                // `buisnese_create[2].name_index`.
                sign.Texture = premises.type > 0 ? SignOf(Info.buisnese_create[premises.type].name_index) : null;
                (vacant.Enabled, running.Enabled) = (premises.type < 1, premises.start);
            });
        }

        return page.Root.Add(window).Entity;
    }

    /// <summary>
    /// The tiles are numbered 0, 1, 2 and so on up to the length of `bisnes`, and the same numbers
    /// serve as rows of `gwn_bisnes`. Each must therefore be a mill row or the `name_index` of some
    /// kind, or the `First` in `SignOf` throws.
    /// </summary>
    [Resource(Folder + nameof(EnumGWN.menu_town_bisnes))]
    private static Entity Shares()
    {
        var window = new gwn_bisnes();
        var page = Ui.Screen("Shares").Shade().Window(Say(texts => texts[TownText.BuyLand]), 940, 504, Manager.Back);
        // The side column and the foot are cut off before the grid is made, because `Trades`
        // divides the height that is left into its two rows.
        var side = page.Right(300, 20);
        var foot = page.Bottom(48, 16);
        window.button_back = BackButton(foot.Left(148, 20));
        window.lab_money = Sum(foot);
        window.inv_bisnes = Trades(page, Enumerable.Range(0, Manager.script_game.bisnes.Length));
        window.button_buy = side.Bottom(48, 16).GuiButton(BuyWord, icon: "money", main: true);
        var card = side.Panel(Ground.Board, 18);
        window.lab_name = CardTitle(card);
        window.lab_profit = card.Bottom(28, 0).GuiLabel(size: 19, align: Align.Center, font: Typeface.Strong);
        window.lab_price = card.Bottom(28).GuiLabel(size: 19, align: Align.Center);
        var sign = card.Middle(190, 190).Image();
        Keep(page, () =>
        {
            // The grid position can go straight to `SignOf` here, since tile n was made from trade
            // n. In the founding grid the two numbers may differ.
            sign.Texture = SignOf(window.inv_bisnes.select_num);
            window.button_buy.alpha = window.button_buy.alpha_text = window.ChosenIsOwned ? 0.6f : 1;
        });
        return page.Root.Add(window).Entity;
    }

    /// <summary>
    /// One window serves two purposes: founding a production in a vacant slot and running one that
    /// exists. Both pages are built at once and handed to the script as `win_create` and
    /// `win_buisness`.
    /// </summary>
    [Resource(Folder + nameof(EnumGWN.menu_create_bisnes))]
    private static Entity Production()
    {
        var window = new gwn_create_buisnese
        {
            tex_have = Ui.Picture("icons/check"),
            tex_have_not = Ui.Picture("icons/cross"),
            gray_color = new Color(0.55f, 0.55f, 0.55f, 0.5f),
            draw_money = [true, true, true, true],
        };
        // Worked out inside the function, so the heading can change from the invitation to the
        // trade's name once `Premises.type` rises above 0.
        var title = Say(texts => window.Premises.type > 0 ? texts.gwn_bisnes[window.Kind.name_index] : texts[TownText.CreateProduction]);
        var page = Ui.Screen("Production").Shade().Window(title, 1000, 580, Manager.Back);
        // Both groups are made before the foot is cut, so they overlap and span the whole page.
        // Each cuts its own 48 from the bottom and fills it from the right, which puts its buttons
        // in one line with the back button and the money on the left.
        Founding(page.Group("Founding"), window);
        Management(page.Group("Management"), window);
        var foot = page.Bottom(48);
        window.button_back = BackButton(foot.Left(148, 20));
        window.lab_money = Sum(foot.Left(160));
        return page.Root.Add(window).Entity;
    }

    /// <summary>The picture of a trade, by its row of `gwn_bisnes`: a farm shows its beast, a works its building.</summary>
    private static Texture? SignOf(int trade) => trade switch
    {
        WindmillRow => Resources.Load<Texture>(Windmill),
        SawmillRow => Resources.Load<Texture>(Sawmill),
        _ => PictureOf(Info.buisnese_create.Skip(1).First(kind => kind.name_index == trade).animals_index),
    };

    /// <summary>
    /// The sails are a child entity placed at `MillHub`, so the turn of 45 degrees about z moves
    /// them and leaves the mill itself upright.
    /// </summary>
    [Resource(Windmill)]
    private static Texture WindmillPicture() => Portraits.Of(new Template("Windmill", () =>
    {
        var mill = new Entity("Windmill").Show(Farm.Mill).Entity;
        mill.AddChild("Sails", Farm.MillHub).Show(Farm.MillSails).Entity.LocalEuler = new Vector3(0, 0, 45);
        return mill;
    }));

    [Resource(Sawmill)]
    private static Texture SawmillPicture() => Portraits.Of(Camp.Timberyard.ModelIn(Style.Summer), framing: FromAbove);

    /// <summary>
    /// Three columns in two rows: a place 420 high gives rows of (420 - 20) / 2 = 200. The entries
    /// keep the order of `trades`, on which the callers rely to get from a position back to a
    /// trade. Captions are left to the caller.
    /// </summary>
    private static gui_inventory_simple Trades(Area place, IEnumerable<int> trades)
    {
        var grid = place.GuiGrid<gui_inventory_simple>(3, (place.Height - 20) / 2, font: 18, inset: 28);
        grid.objects = [.. trades.Select(trade => new ClassISObject { image = SignOf(trade) })];
        return grid;
    }

    /// <summary>
    /// Takes its strips from the top of the card, so it has to be called before anything else that
    /// should stand below the title.
    /// </summary>
    private static gui_label CardTitle(Area card)
    {
        var title = TitleLabel(card.Top(30, 0));
        card.Top(12).Rule();
        return title;
    }

    /// <summary>A grid under a heading, in which a click acts and so chooses nothing.</summary>
    private static gui_inventory_hard Places(Area place, Words heading, int columns, float rowHeight = 0)
    {
        place.Heading(heading);
        // Rows of a fixed height, such as 56 or 72, get the wider inset of 11; the default of 0
        // gets 7.
        var grid = place.GuiGrid<gui_inventory_hard>(columns, rowHeight, font: 17, inset: rowHeight > 0 ? 11 : 7);
        (grid.res_texture_select, grid.image_color) = (new(), true);
        return grid;
    }

    /// <summary>The way through the market to the shelf that holds a building material, an animal or a fitting.</summary>
    private static Words SoldAt(Func<int> item) => Say(texts =>
    {
        // The shelf numbers follow the order of categories in `MarketWindows.Sundries`: resources
        // 0, animals 1, furniture 2. Types other than the first two all lead to shelf 2. The item
        // comes as a function because `window.Kind` can change after the note is made.
        int shelf = (EnumObjectType)Info.objects[item()].type switch { EnumObjectType.Resources => 0, EnumObjectType.Animals => 1, _ => 2 };
        string stall = sc_language.Pair(texts[TownText.Market], texts[PageText.Trade]);
        return sc_language.Pair(stall, texts.shop_objects[gwn_shop_objects.Sundries][shelf]);
    });

    private static void Founding(Area page, gwn_create_buisnese window)
    {
        window.win_create = page.Entity;
        window.button_next = page.Bottom(48, 16).Right(300).GuiButton(Say(texts => texts[CampaignText.Next]), icon: "anvil", main: true);
        var side = page.Right(300, 20);
        page.Heading(Row(WorkshopText.WhichProduction));
        // Row 0 is skipped because type 0 means no production, so grid position n stands for kind
        // n + 1: the first tile is kind 1. The list is used twice, for the tiles and for their
        // names.
        var kinds = Info.buisnese_create.Skip(1).ToList();
        window.inv_create_buisness = Trades(page, kinds.Select(kind => kind.name_index));
        // Pairs tiles and kinds by position, which holds because the grid was filled from the same
        // list. Each pass has its own `entry`, so a name is written to the right tile.
        foreach (var (entry, kind) in window.inv_create_buisness.objects.Zip(kinds))
        {
            Say(texts => texts.gwn_bisnes[kind.name_index]).Bind(page.Entity, name => entry.text_0 = name);
        }

        var card = side.Top(168).Panel(Ground.Board, 18);
        window.lab_info1 = CardTitle(card);
        window.lab_cb_buildprice = card.Bottom(24, 4).GuiLabel(align: Align.Center);

        // What goes in, and what comes out.
        var chain = card.Columns(3).Select(place => place.Middle(52, 52)).ToArray();
        var (feed, product) = (chain[0].Slot(), chain[2].Slot());
        chain[1].Inset(10).Image("stamps/right", Palette.PaleGold);
        // Shows the first food and the first product of the kind, so both arrays need at least one
        // entry.
        Keep(page, () => (feed.Texture, product.Texture) = (PictureOf(window.Kind.food[0]), PictureOf(window.Kind.products[0])));
        // The first resource alone decides which shelf the note names for the whole list above it.
        side.Bottom(20, 4).Note(SoldAt(() => window.Kind.resources[0].value));
        window.inv_resources = Places(side, Row(WorkshopText.Resources), 1, 56);
        window.inv_resources.select = false;
    }

    private static void Management(Area page, gwn_create_buisnese window)
    {
        window.win_buisness = page.Entity;
        var foot = page.Bottom(48, 16);
        window.button_start = foot.Right(220).GuiButton("", main: true);
        window.lab_start_buisness = foot.Right(48, 16).Panel(Ground.Slate, 8).GuiPicture("stamps/settings");
        // The gear turns while the production runs and stands still otherwise.
        Keep(page, () => window.lab_start_buisness.rotate_speed = window.Premises.start ? 60 : 0);
        window.button_go_build = foot.Right(220).GuiButton(Row(WorkshopText.EnterRoom), icon: "exit");
        // The tab captions are consecutive members of `WorkshopText` from `Room` on: tab 2 reads
        // `Room + 2`. Their order must match that of `layouts` below.
        window.button_activate =
            [.. page.Top(40, 12).Columns(4).Select((place, tab) => place.GuiActiveButton(Row(WorkshopText.Room + tab)))];

        // The position in this array is the tab number, shared by `button_activate` and
        // `window.window`. Each layout gets a group of its own over the same area, so the strips
        // one tab cuts do not shrink the next.
        Action<Area, gwn_create_buisnese>[] layouts = [Room, Feed, Hands, Products];
        window.window = [.. layouts.Select(layout =>
        {
            var tab = page.Group("Tab");
            layout(tab, window);
            return tab.Entity;
        })];
    }

    private static void Room(Area tab, gwn_create_buisnese window)
    {
        var fittings = tab.Left(300, 20);
        window.but_take_obj_inv = fittings.Bottom(44).GuiButton(Row(WorkshopText.ViewInventory), icon: "lens");
        fittings.Bottom(20, 4).Note(SoldAt(() => window.Kind.objects[0]));
        window.inv_objects = Places(fittings, Row(WorkshopText.Things), 1, 72);
        window.inv_objects.select = false;
        var notes = tab.Bottom(20, 4);
        // If one worker tends 10 animals, 2 workers manage 20 and the warning comes at 21. Without
        // workers a single animal is enough; without animals it stays empty.
        bool Untended() => window.Premises.animals_count > window.Premises.workers_count * window.Kind.one_worker_animals;
        var warning = Say(texts => Untended() ? texts.realm_hints[RealmHint.TooFewWorkers] : "");
        notes.Right(400).Text(warning, 15, Align.Right, Palette.Vermilion);
        ClickNote(notes, Row(WorkshopText.ViewInventory));
        tab.Bottom(20, 4).Note(SoldAt(() => window.Kind.animals_index));
        window.inv_animals = Places(tab, Say(texts => Stocking(Info.objects[window.Kind.animals_index], texts)), 6);
    }

    /// <summary>A mill keeps millstones where a farm keeps its animals.</summary>
    private static string Stocking(ClassObject kept, sc_language texts) =>
        kept.type == (int)EnumObjectType.Animals ? texts.shop_objects[gwn_shop_objects.Sundries][1] : texts.object_name[kept.name_index];

    /// <summary>
    /// The note is cut first and so runs under both lists; the needs then take 300 on the left and
    /// the stock gets the rest in ten columns.
    /// </summary>
    private static void Feed(Area tab, gwn_create_buisnese window)
    {
        ClickNote(tab.Bottom(20, 4), Say(texts => texts[CampaignText.AddProduct]));
        window.inv_food_need = Places(tab.Left(300, 20), Row(WorkshopText.Resources), 1, 72);
        window.inv_food = Places(tab, Row(WorkshopText.ResourceStock), 10);
    }

    private static void Hands(Area tab, gwn_create_buisnese window)
    {
        var posts = tab.Bottom(160).Columns(2, 12);
        // The price goes in as a number and stays as it was when the window was built, while the
        // post's state goes in as a function and is asked again at each refresh.
        window.but_recruit_trader =
            Post(posts[0], 16, "money", window.trader_price, sc_global_game.SellerWage, () => window.Premises.trader);
        window.but_recruit_provider =
            Post(posts[1], 17, "food", window.provider_price, sc_global_game.SupplierWage, () => window.Premises.provider);
        var notes = tab.Bottom(20, 4);
        notes.Text(Wage(sc_global_game.WorkerWage), align: Align.Right);
        ClickNote(notes, Say(texts => texts[CampaignText.Recruit]));
        window.inv_workers = Places(tab, Row(WorkshopText.Workers), 7);
        window.inv_workers.box_element = false;
    }

    private static Words Wage(int wage) => Title(texts => sc_language.Pair(texts[TradeText.WeeklyPay], wage));

    /// <summary>The card of the seller or of the supplier, named by a row of `gwn_profit`; gives its button.</summary>
    private static gui_button2 Post(Area place, int nameRow, string icon, int price, int wage, Func<bool> filled)
    {
        // The picture's strip is cut from the left first, so the name, wage, price and button
        // share the space to its right.
        var card = place.Panel(Ground.Board, 18);
        var sign = card.Left(104, 16).Middle(104, 104);
        sign.Slot(icon);
        var mark = sign.Against(Align.BottomRight, 36, 36).Image("check");
        Keep(card, () => mark.Enabled = filled());
        card.Top(28, 0).Strong(Say(texts => texts.gwn_profit[nameRow]), 20, color: Palette.PaleGold);
        card.Top(24, 0).Text(Wage(wage));
        card.Top(24, 0).Text(Title(texts => sc_language.Pair(texts[TradeText.Price], price)));
        return card.Bottom(36).GuiButton("");
    }

    private static void Products(Area tab, gwn_create_buisnese window)
    {
        // Centred at a fixed width of 448, so the two buttons do not stretch across the tab.
        var buttons = tab.Bottom(44).Middle(448, 44).Columns(2);
        window.but_take_product = buttons[0].GuiButton(Say(texts => texts[CampaignText.Take]));
        window.but_take_product_all = buttons[1].GuiButton(Say(texts => texts[CampaignText.TakeAll]));
        window.inv_products = tab.GuiGrid<gui_inventory>(12);
        window.inv_products.draw_condition_bar = false;
    }
}
