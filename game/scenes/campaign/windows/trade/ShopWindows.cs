/*
 * Lays out the equipment shop, the goods shop and the sale window. Each builder makes a window
 * component, puts the buttons, labels and grid it creates into the component's fields, and
 * attaches it to the screen's root last. A cut such as Top or Right takes its strip from what an
 * area has left, so the order of the calls is the layout, and a grid or card that fills the rest
 * comes after the strips around it. Counter and Goods frame the two wide windows, while
 * PriceFactors serves all three.
 */
using Oathfield.Art.Skinning;
using static Oathfield.Scenes.CampaignParts;
using static Oathfield.Scenes.CampaignWindows;
using static Oathfield.Scenes.TradeParts;
using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

/// <summary>The layouts of the two shops and of the sale window.</summary>
internal static class ShopWindows
{
    /// <summary>
    /// The builders are reached through their Resource path, which is Folder plus the enum member's
    /// name, so renaming a member of EnumGWN changes the path too.
    /// </summary>
    [Resource(Folder + nameof(EnumGWN.shop))]
    private static Entity EquipmentShop()
    {
        var screen = Ui.Screen("Equipment shop");
        var window = new gwn_shop();
        var left = SidePage(screen, Align.Left, GoodsWidth, out var leftTitle);
        var right = SidePage(screen, Align.Right, GoodsWidth, out var rightTitle);
        TitleOn(leftTitle, Say(texts => texts[TownText.Market]));
        TitleOn(rightTitle, Say(texts => texts[CampaignText.Things]));

        // Arguments are evaluated from left to right, so the buttons get the upper strip and the
        // caption the one below. The height of 40 is also the side of a button: eight of them at
        // steps of 42 need 8 * 42 - 2 = 334.
        Shelves.Build(left.Top(40, 4), left.Top(26, 4), window);
        var purse = left.Bottom(32);
        // Passed as a lambda, so that the bar follows Destination when it changes. The two wide
        // windows measure Manager.inventory_index instead.
        Load(purse.Right(150), () => window.Destination);
        window.label_money = Sum(purse);
        DoubleClickNote(left.Bottom(20, 4), BuyWord);
        window.inventory = Grid(left, 4);

        window.button_buy = right.Bottom(48).GuiButton(BuyWord, icon: "money", main: true);
        PriceFactors(right.Bottom(104), window);
        ItemCard.Build(right, window);
        window.button_back = BackButton(screen.Against(Align.Bottom, 220, 48, margin: 20));
        WarnOfPrice(screen, window);
        // The window joins the entity only here, when the fields set above are already filled.
        return screen.Root.Add(window).Entity;
    }

    [Resource(Folder + nameof(EnumGWN.shop2))]
    private static Entity GoodsShop()
    {
        var window = new gwn_shop2();
        var page = Counter("Goods shop", "", window, out var side, out var foot);
        // Counter was given an empty title, so this label lies in its place, 64 above the page's
        // top edge.
        window.label_inventory = TitleLabel(page.At(0, -64, 1080, 48).Middle(360, 48).On(Ground.Board));
        window.button_buy = side.Bottom(48).GuiButton(BuyWord, icon: "money", main: true);
        PriceFactors(side.Bottom(104), window);
        ItemCard.Build(side, window);
        var note = DoubleClickNote(foot, BuyWord);
        // This window also lists the player's own inventories, with IsShop false, where a note
        // about buying would be out of place.
        Keep(page, () => note.Active = window.IsShop);
        WarnOfPrice(page, window);
        Goods(page, window);
        return page.Root.Add(window).Entity;
    }

    [Resource(Folder + nameof(EnumGWN.sell))]
    private static Entity Sale()
    {
        var window = new gwn_sale();
        var page = Counter("Sale", SellWord, window, out var side, out var foot);
        var buttons = side.Bottom(48).Columns(2);
        window.button_sale = buttons[0].GuiButton(SellWord, icon: "money", main: true);
        window.button_sale_all = buttons[1].GuiButton(Say(texts => texts[CampaignText.SellAll]));
        PriceFactors(side.Bottom(104), window);
        ItemCard.Build(side, window);
        window.audio_source = Sound(page, "coins");
        // Fills what Counter has left of the foot, between the purse and the load bar.
        window.label_money_plus = foot.GuiLabel(size: 20, font: Typeface.Strong);
        window.label_money_plus.gui_style!.TextColor = WindowKit.OnParchment(Palette.Leaf);

        // Cut before Goods, whose grid takes the rest of the page. The tools are placed from the
        // right edge inwards and so read minus, lock, plus from left to right. With the toggle and
        // the gaps they use 40 + 32 + 68 + 200 = 340, and the note gets what remains.
        var tools = page.Bottom(32);
        window.button_lock_plus = tools.Right(36, 4).GuiButton(icon: "plus");
        tools.Right(28, 4).Middle(28, 28).Image("lock");
        window.button_lock_minus = tools.Right(36, 32).GuiButton(icon: "minus");
        window.button_sale_mode = tools.Right(200).GuiToggle(Say(texts => texts[CampaignText.SaleMode]));
        window.button_sale_mode.gui_style_text!.Alignment = Align.Right;
        window.button_sale_mode.gui_style_text.Padding = new Vector2(8, 0);
        var note = DoubleClickNote(tools, SellWord);
        Keep(page, () => note.Active = !window.button_sale_mode.pressed);
        Goods(page, window);
        return page.Root.Add(window).Entity;
    }

    /// <summary>A wide window with the purse and the way back; gives the room for the goods, for the card and beside the purse.</summary>
    private static Area Counter(string name, Words title, ItemWindow window, out Area side, out Area foot)
    {
        var page = Ui.Screen(name).Shade().Window(title, 1160, 656, window.Escape);
        // The side is cut first and keeps the page's full height; the foot then spans only the
        // width beside it.
        side = page.Right(336, gap: 20);
        foot = page.Bottom(48);
        window.button_back = BackButton(foot.Left(148, 20));
        Load(foot.Right(150), () => Manager.inventory_index);
        window.label_money = Sum(foot.Left(140));
        return page;
    }

    /// <summary>
    /// Must come after every other cut of the page, because the grid takes all that is left.
    /// </summary>
    private static void Goods(Area page, ItemWindow window)
    {
        var row = page.Top(48);
        // The caption leaves 320 at the left for the buttons. The six inventories fit, as 6 * 50 -
        // 2 = 298.
        Shelves.Build(row, row.At(0, 0, row.Width, 48).Right(row.Width - 320), window, Align.Right);
        window.inventory = Grid(page, 8);
    }

    /// <summary>A price beyond the player's means is red.</summary>
    private static void WarnOfPrice(Area place, BuyingShop shop) => Keep(place, () => shop.label_price.gui_style!.TextColor =
        !shop.button_buy.Enabled || Info.CheckMoney(shop.Described.price) ? Palette.Cream : Palette.Blood);

    private static void PriceFactors(Area place, gwn_c_shop window)
    {
        var panel = place.Panel(Ground.Slate, 12);
        var rows = panel.Rows(3, 0);
        window.price_factors = panel.Entity;
        (window.texture_hp, window.texture_mp, window.texture_lp) =
            (Ui.Picture("stamps/up"), Ui.Picture("stamps/minus"), Ui.Picture("stamps/down"));
        (window.lab_price_factor_count, window.lab_price_factor_trade, window.lab_price_procent) =
            (Factor(rows[0]), Factor(rows[1]), Factor(rows[2]));
        // The captions are made after the Factor calls, which have already cut the number and its
        // mark from the right end of each row.
        window.lab_price_count = rows[0].GuiNewLabel(Say(texts => texts[CampaignText.GoodsAbundance]), 15);
        // Starts without words, unlike the captions of the other two rows.
        window.lab_price_trade = rows[1].GuiNewLabel(size: 15);
        rows[2].Strong(Title(texts => texts[TradeText.Price]), 16, color: Palette.PaleGold);
    }

    /// <summary>The label is as large as its mark; its number stands to the left of it.</summary>
    private static gui_new_label Factor(Area row)
    {
        // The mark and its gap take 18 + 56 = 74 from the row, which keeps the caption clear of
        // the number. Shrink is off because the number is wider than the 18 of its label.
        var label = row.Right(18, gap: 56).Middle(18, 18).GuiNewLabel(align: Align.Right);
        (label.text_position, label.gui_style.Shrink, label.gui_style.Font) = (new Vector2(-1.3f, 0), false, Typeface.Strong);
        return label;
    }
}
