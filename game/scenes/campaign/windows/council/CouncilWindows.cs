using static Oathfield.Scenes.CampaignParts;
using static Oathfield.Scenes.CampaignWindows;
using static Oathfield.Scenes.MenuParts;
using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

/// <summary>The layouts of the weekly accounts and of the advisor.</summary>
internal static class CouncilWindows
{
    [Resource(Folder + nameof(EnumGWN.profit))]
    private static Entity Accounts()
    {
        const float RowHeight = 52;
        var screen = Ui.Screen("Accounts").Shade();
        var window = new gwn_profit();
        var page = screen.Window(Title(texts => texts[ButtonText.WeeklyAccounts]), 760, 580, window.Escape);
        var footer = page.Bottom(46, 16);
        Purse(footer, Money);
        window.button_back = footer.Left(200).GuiButton(BackWord, icon: "left", main: true);
        window.list = page.GuiList<gui_list2>(RowHeight);
        window.list.marks_choice = false;
        Speaker(screen.Root, "coins");
        screen.Root.Add(new HotKey(Key.Enter, window.Escape));
        return screen.Root.Add(window).Entity;
    }

    [Resource(Folder + nameof(EnumGWN.menu_advisor))]
    private static Entity Advisor()
    {
        var screen = Ui.Screen("Advisor").Shade();

        // Foods, fodder, resources and cattle: what caravans live on.
        var window = new gwn_advisor { products = [.. Enumerable.Range(1, 11)] };
        var page = screen.Window(Other(CampaignText.Advisor), 920, 540, Manager.Back);
        var footer = page.Bottom(46, 16);
        window.button_back = BackButton(footer.Left(200));
        window.lab_money = Purse(footer);
        Offer(page.Group("Offer"), window);
        Advice(page.Group("Advice"), window);
        return screen.Root.Add(window).Entity;
    }

    private static void Offer(Area page, gwn_advisor window)
    {
        window.win_buy_advisor = page.Entity;
        Framed(page.Left(460, 28), CampPictures.Reading).Crops = true;
        window.button_recruit = page.Bottom(48, 16).GuiButton(Other(CampaignText.Recruit), icon: "scroll", main: true);
        window.lab_price_week = Sum(page.Bottom(34), Title(texts => texts[TradeText.WeeklyPay]));
        window.lab_price = Sum(page.Bottom(34), Title(texts => texts[TradeText.Price]));
        page.Bottom(12).Rule();
        page.Paragraph(Other(CampaignText.AdvisorsWork), 20, Align.Left);

        static gui_label Sum(Area line, Words name)
        {
            var amount = Purse(line);
            line.Text(name, 18);
            return amount;
        }
    }

    private static void Advice(Area page, gwn_advisor window)
    {
        window.win_advisor = page.Entity;
        var topics = page.Left(248, 20);
        window.button_politic = Topic(Other(CampaignText.ForeignPolicy), "crown");
        window.button_trade = Topic(Title(texts => texts[PageText.Trade]), "money");
        window.button_booty = Topic(Other(CampaignText.Trophies), "armour");
        window.button_clans = Topic(Title(texts => texts[HudText.States]), "castle");
        window.button_tribute = Topic(Other(CampaignText.Tribute), "scroll");
        window.button_kicks = topics.Bottom(44).GuiButton(Title(texts => texts[CaptionText.Dismiss]), icon: "exit");
        window.lab_info = page.GuiScrollingBox(size: 19);

        gui_button2 Topic(Words name, string icon) => topics.Top(52).GuiButton(name, icon: icon);
    }

    private static Words Other(CampaignText row) => Title(texts => texts[row]);
}
