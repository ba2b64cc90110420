using Oathfield.Art.Skinning;
using static Oathfield.Scenes.CampaignParts;
using static Oathfield.Scenes.CampaignWindows;
using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

/// <summary>The layouts of war and peace, tribute, and the relations of the clans.</summary>
internal static class DiplomacyWindows
{
    private const float ClanRow = 44;
    private const int HighestTribute = 50;
    private const int GreatestGift = 50;

    [Resource(Folder + nameof(EnumGWN.menu_diplomacy))]
    private static Entity Menu()
    {
        var screen = Ui.Screen("Diplomacy").Shade();
        var page = screen.Window(Say(texts => texts[KingText.Diplomacy]), 600, 408, Manager.Escape);
        Heralds.Banner(page.Left(160, gap: 24).Image(), () => Info.GetPlayerClanIndex());
        return screen.Root.Add(new gwn_diplomacy
        {
            button_back = BackButton(page.Bottom(48)),
            button_war = page.Top(52).GuiButton("", icon: "attack"),
            button_peace = page.Top(52).GuiButton("", icon: "bird"),
            button_tribute = page.Top(52).GuiButton("", icon: "money"),
            button_respect = page.Top(52).GuiButton("", icon: "respect"),
        }).Entity;
    }

    [Resource(Folder + nameof(EnumGWN.war_peace))]
    private static Entity ClanChoice()
    {
        var screen = Ui.Screen("War and peace").Shade();
        var window = new gwn_war_peace();
        var page = screen.Window(Say(texts => StepName(texts, window.war)), 880, 620, Manager.Escape);
        var footer = page.Bottom(48, gap: 16);
        window.button_back = BackButton(footer.Left(180));
        window.button_go = footer.Right(340).GuiButton("", icon: "scroll", main: true);
        ClanCard(page.Right(340, gap: 16), () =>
            window.clan.HasIndex(window.list.select_num) ? Info.clan[window.clan[window.list.select_num]] : null);
        window.list = Clans<gui_list>(page);
        return screen.Root.Add(window).Entity;
    }

    [Resource(Folder + nameof(EnumGWN.war_peace_aply))]
    private static Entity Confirmation()
    {
        var screen = Ui.Screen("Confirmation").Shade();
        var window = new gwn_wp_aply();
        var page = screen.Window(Say(texts => StepName(texts, window.war)), 680, 470, Manager.Escape);
        Parties(page, () => Manager.clan_1, () => window.war ? "attack" : "bird");
        (window.button_back, window.button_ok) = Answers(page);
        window.button_ok.key = Key.Enter;
        page.Bottom(24, 4).Strong(
            Say(texts => window.RespectAtStake is not 0 and var change ? Gain(texts[ReportText.Respect], $"{change:+0;-0}") : ""),
            align: Align.Center);
        var price = page.Bottom(44, 4);
        window.lab_money = Price(price, () => window.money > 0);
        price.Paragraph(Say(_ => window.advice), 16, Align.Center);
        window.label = page.GuiLabel(size: 20, align: Align.Center, wrap: true);
        return screen.Root.Add(window).Entity;
    }

    [Resource(Folder + nameof(EnumGWN.war_tribute_aply))]
    private static Entity Demand()
    {
        var screen = Ui.Screen("Demand").Shade();
        var window = new gwn_tribute_aply();
        var page = screen.Window(Say(texts => texts[CampaignText.Tribute]), 680, 460);
        Parties(page, () => window.clan, () => "money");
        (window.button_back, window.button_ok) = Answers(page);
        window.lab_money = Price(page.Bottom(40), () => true);
        window.label = page.GuiLabel(size: 19, align: Align.Center, wrap: true);
        return screen.Root.Add(window).Entity;
    }

    [Resource(Folder + nameof(EnumGWN.tribute))]
    private static Entity Tribute()
    {
        var screen = Ui.Screen("Tribute").Shade();
        var page = screen.Window(Say(texts => texts[CampaignText.Tribute]), 940, 650, Manager.Escape);
        var footer = page.Bottom(48, gap: 16);
        var window = new gwn_tribute
        {
            old_tribute = new int[Info.clan.Count],
            current_tribute = new int[Info.clan.Count],
            button_back = BackButton(footer.Left(180)),
        };
        footer.Right(420).GuiButton(
            Say(texts => window.current_clan is { tribute: > 0 } ? texts[MenuText.Cancel] : texts[KingText.ImposeTribute]),
            window.Tribute, "money", main: true);
        footer.Paragraph(Say(texts => window.IsRaised ? texts[MapText.AnswerLater] : ""), 15, Align.Center).Color = Palette.Vermilion;
        var terms = page.Right(420, gap: 16);
        window.list_0 = Clans<gui_list_box>(page);
        window.lab_info = terms.Bottom(44).GuiLabel(size: 15, align: Align.Center, wrap: true);
        (window.lab_tribute_size, window.slider_tribute, window.lab_money2, window.lab_money) = Amount(terms, 0, HighestTribute);
        window.lab_tribute = ClanCard(terms, () => window.current_clan).GuiLabel(size: 17, align: Align.Center, font: Typeface.Strong);
        return screen.Root.Add(window).Entity;
    }

    [Resource(Folder + nameof(EnumGWN.respect_clan_menu))]
    private static Entity Gifts()
    {
        var screen = Ui.Screen("Gifts").Shade();
        var page = screen.Window(Say(texts => texts[KingText.ImproveRelations]), 940, 650, Manager.Escape);
        var footer = page.Bottom(48, gap: 16);
        var window = new gwn_respect_clans_menu
        {
            button_back = BackButton(footer.Left(180)),
            button_pay = footer.Right(420).GuiButton("", icon: "money", main: true),
        };
        footer.Inset(16, 0).Count("money", Money, 20);
        var terms = page.Right(420, gap: 16);
        window.list_0 = Clans<gui_list_box>(page);
        terms.Bottom(24).Strong(Say(texts => Gain(texts[ReportText.Relations], GiftWorth(window))), align: Align.Center);

        // A single thousand would buy nothing.
        (window.lab_pay, window.slider_money, window.lab_money2, window.lab_money) = Amount(terms, 2, GreatestGift);
        window.bar_respect = ClanCard(terms, () => window.current_clan).GuiBar(Palette.Gold);
        window.bar_respect.res_texture = "skin/dull-filling";
        return screen.Root.Add(window).Entity;
    }

    private static string GiftWorth(gwn_respect_clans_menu gift) =>
        gift.slider_money.value - 1 is var most && most > gift.LeastGain ? $"+{gift.LeastGain}..{most}" : $"+{gift.LeastGain}";

    private static string Gain(string what, string amount) => sc_language.Join(what, " ", amount);

    [Resource(Folder + nameof(EnumGWN.clans))]
    private static Entity Wars()
    {
        var window = new gwn_clans();
        var page = States(EnumGWN.clans, out window.button_back, out window.list_0);
        window.label_0 = page.Top(48, 4).GuiBox(size: 17);
        window.list_1 = Clans<gui_list_box>(page);
        (window.list_1.select_index, window.list_1.marks_choice) = (1, false);
        return page.Root.Add(window).Entity;
    }

    [Resource(Folder + nameof(EnumGWN.clans_respect))]
    private static Entity Relations()
    {
        var window = new gwn_respect_clans();
        var page = States(EnumGWN.clans_respect, out window.button_back, out window.list_0);
        window.list_1 = page.GuiList<gui_list_bar>(ClanRow + 4);
        window.list_1.marks_choice = false;
        return page.Root.Add(window).Entity;
    }

    /// <summary>The page that wars and relations share, as two tabs; gives the room for what is told of the chosen clan.</summary>
    private static Area States(EnumGWN shown, out gui_button2 back, out gui_list_box clans)
    {
        EnumGWN[] pages = [EnumGWN.clans, EnumGWN.clans_respect];
        var page = Ui.Screen("States").Shade().Window(Say(texts => texts[HudText.States]), 1160, 650, Manager.Escape);
        var list = clans = Clans<gui_list_box>(page.Left(360, gap: 16));
        var middle = page.Left(288, gap: 16);
        back = BackButton(middle.Bottom(48, gap: 16));
        ClanCard(middle, () => ClanRows.Chosen(list, Info));
        var tabs = page.Top(36, 4).Tabs(null, Say(texts => texts[PageText.Wars]), Say(texts => texts[PageText.Relations]));
        foreach (var (tab, target) in tabs.Zip(pages))
        {
            tab.Clicked += () => Turn(target);
            tab.Selected = target == shown;
        }

        return page;

        void Turn(EnumGWN target)
        {
            foreach (var (tab, own) in tabs.Zip(pages))
            {
                tab.Selected = own == shown;
            }

            Manager.history.Remove((int)shown);
            Manager.OpenWindow(target, true);

            // The same state stays chosen.
            var next = Manager.WindowObject(target)!.GetInChildren<gui_list_box>()!;
            (next.select_num, next.scrollPosition, Manager.select_list_0) = (list.select_num, list.scrollPosition, true);
        }
    }

    private static string StepName(sc_language texts, bool war) => texts[war ? KingText.DeclareWar : KingText.MakePeace];

    private static T Clans<T>(Area place) where T : RowList, new()
    {
        var list = place.GuiList<T>(ClanRow);
        (list.script_global_windows, list.gui_style_text!.Font) = (Manager, Typeface.Strong);
        return list;
    }

    /// <summary>A clan's arms, name, places and armies on a board; gives a line at its foot.</summary>
    private static Area ClanCard(Area place, Func<ClassClan?> clan)
    {
        var card = place.Panel(Ground.Board, 20);
        var foot = card.Bottom(24);
        var counts = card.Bottom(32).Middle(216, 32).Columns(2, 24);
        counts[0].Count("castle", Words.Live(() => $"{clan()?.building.Count ?? 0}"), 20);
        counts[1].Count("army", Words.Live(() => $"{clan()?.unit.Count ?? 0}"), 20);
        card.Bottom(12).Rule();
        card.Bottom(32, 4).Text(Words.Live(() => clan()?.name_text ?? ""), 22, Align.Center, Palette.PaleGold, Typeface.Title);
        float height = MathF.Min(card.Height, 280);
        if (height > 200)
        {
            Heralds.Banner(card.Middle(height * 0.55f, height).Image(), () => clan()?.index);
        }
        else
        {
            Heralds.Shield(card.Middle(height * 0.86f, height).Image(), () => clan()?.index);
        }

        return foot;
    }

    /// <summary>The arms of the player's realm and of another, with a sign of what passes between them.</summary>
    private static void Parties(Area page, Func<int> other, Func<string> sign)
    {
        var board = page.Top(168, 12).Panel(Ground.Board, 18);
        Party(board.Left(224), Info.GetPlayerClanIndex);
        Party(board.Right(224), other);
        Follow(board.Middle(68, 68).Image(), sign);

        static void Party(Area place, Func<int> clan)
        {
            place.Bottom(28, 4).Strong(Words.Live(() => Info.clan[clan()].name_text), 18, Align.Center, Palette.PaleGold);
            Heralds.Shield(place.Middle(86, 100).Image(), () => clan());
        }
    }

    private static (gui_button2 No, gui_button2 Yes) Answers(Area page)
    {
        var answers = page.Bottom(48, gap: 12).Columns(2, 16);
        return (answers[0].GuiButton("", icon: "cross"), answers[1].GuiButton("", icon: "check", main: true));
    }

    private static gui_label Price(Area line, Func<bool> shown)
    {
        var room = line.Middle(140, 36);
        Follow(room.Left(36).Image(), () => shown() ? "money" : "");
        return room.GuiLabel(size: 24, font: Typeface.Strong);
    }

    /// <summary>A slider between its caption and the money that it comes to, cut off the bottom.</summary>
    private static (gui_box Caption, gui_slider Slider, gui_label SumCaption, gui_label Sum) Amount(Area terms, int least, int most)
    {
        var room = terms.Bottom(132).Panel(Ground.Well, 14);
        var caption = room.Top(28, 4).GuiBox(size: 17);
        (caption.box, caption.gui_style) = (false, new GuiStyle { TextColor = Palette.Ink, Alignment = Align.Left });
        var slider = room.Top(24, 12).GuiSlider(least, most);
        (slider.value, slider.gui_style_text!.Alignment, slider.font_position) = (least, Align.Right, new Vector2(0, -1.6f));
        var sum = room.Right(96, 4).GuiLabel(size: 22, font: Typeface.Strong);
        room.Right(32).Middle(32, 32).Image("money");
        return (caption, slider, room.GuiLabel(size: 17), sum);
    }
}
