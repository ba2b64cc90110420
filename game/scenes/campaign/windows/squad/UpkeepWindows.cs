using Oathfield.Art.Skinning;
using static Oathfield.Scenes.CampaignParts;
using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

/// <summary>The layouts of the army's spirit and stamina, and of the reports of its losses.</summary>
internal static class UpkeepWindows
{
    /// <summary>In the order of `gwn_spirit`. The first purchase of each brings a hundredth of its price in spirit.</summary>
    private static readonly (string Picture, int Price)[] Treats =
        [(CampPictures.Drinks, 1000), (CampPictures.Feast, 5000), (CampPictures.Award, 15000)];

    [Resource(CampaignWindows.Folder + nameof(EnumGWN.squad_menu_info))]
    private static Entity State()
    {
        var screen = Ui.Screen("Squad state").Shade();
        var page = screen.Window(Say(texts => texts[HudText.Squad]), 860, 560, Manager.Back);
        var foot = page.Bottom(44, 20);
        var window = new gwn_squad
        {
            button_back = BackButton(foot.Left(180)),
            lab_money = Purse(foot),
        };
        var halves = page.Columns(2, 24);
        (window.lab_spirit, window.bar_spirit, window.button_spirit) = Measure(halves[0], CampPictures.Cheer, "spirit", Palette.Blood);
        (window.lab_stamina, window.bar_stamina, window.button_stamina) = Measure(halves[1], CampPictures.Rest, "boots", Palette.Leaf);
        return screen.Root.Add(window).Entity;
    }

    private static (gui_label, gui_bar, gui_button2) Measure(Area half, string picture, string icon, Color color)
    {
        MenuParts.Framed(half.Top(half.Width / CampPictures.Aspect, 12), picture);
        var line = half.Top(32);
        line.Left(32).Image(icon);
        return (line.GuiLabel(size: 20, font: Typeface.Strong), half.Top(28, 16).GuiBar(color), half.Top(48).GuiButton("", icon: icon));
    }

    [Resource(CampaignWindows.Folder + nameof(EnumGWN.up_spirit))]
    private static Entity Spirit()
    {
        var screen = Ui.Screen("Fighting spirit").Shade();
        var page = screen.Window(Say(texts => texts[CampaignText.BoostSpirit]), 940, 540, Manager.Back);
        var foot = page.Bottom(48, 16);
        var window = new gwn_spiritup
        {
            type = [.. Treats.Select(_ => 1)],
            button_back = BackButton(foot.Left(180, 24)),
            button_buy = foot.Right(220, 24).GuiButton("", icon: "drink", main: true),
            lab_money = Purse(foot.Left(148)),
            lab_spirit = foot.GuiLabel(size: 20, align: Align.Right, font: Typeface.Strong),
        };
        var line = page.Top(32, 12);
        line.Left(32).Image("spirit");
        Tally(line.Inset(0, 2), Palette.Blood, () => (Info.spirit, sc_info.FullScale));

        var offers = window.inventory = page.GuiGrid<gui_inventory_simple>(Treats.Length, page.Height - 18);
        offers.objects = [.. Treats.Select(treat => new ClassISObject { res_image = treat.Picture, price = treat.Price })];
        offers.gui_style_text!.Padding = offers.gui_style_text1!.Padding = new Vector2(18, 16);
        offers.scroll_ver = false;
        Keep(screen.Root, () => offers.font_size = default(Fit).ListFont(23));
        return screen.Root.Add(window).Entity;
    }

    [Resource(CampaignWindows.Folder + nameof(EnumGWN.deserters))]
    private static Entity Deserters()
    {
        var screen = Ui.Screen("Deserters").Shade();
        var list = Report(screen, CampPictures.Desertion, Manager.Back, out var title, out var story, out var foot);
        var window = new gwn_deserters
        {
            lab_deserters = title,
            lab_info = story.GuiLabel(size: 17, align: Align.Top, wrap: true),
            list = list.GuiList<gui_list>(),
            button_back = foot.GuiButton("", main: true),
        };
        window.button_back.key = Key.Enter;
        return screen.Root.Add(window).Entity;
    }

    [Resource(CampaignWindows.Folder + nameof(EnumGWN.death_soldiers))]
    private static Entity DeadSoldiers()
    {
        var window = new gwn_death_soldiers();
        var list = Hunger(window, CampPictures.Starved, CampaignText.SoldiersStarved);
        window.list = list.GuiList<gui_list>();
        return list.Root;
    }

    [Resource(CampaignWindows.Folder + nameof(EnumGWN.death_horses))]
    private static Entity DeadAnimals()
    {
        var window = new gwn_death_horses();
        var list = Hunger(window, CampPictures.Carcass, CampaignText.AnimalsStarved);
        window.inventory = list.GuiGrid<gui_inventory>(3);
        window.inventory.texture_bar = null;
        return list.Root;
    }

    private static Area Hunger(HungerReport window, string picture, CampaignText why)
    {
        var screen = Ui.Screen("Hunger").Shade();
        var list = Report(screen, picture, window.ButtonClose, out window.lab_name, out var story, out var foot);
        story.Paragraph(Say(texts => texts[why]), 17, Align.Top);
        ByEnter(foot.Button(BackWord, window.ButtonClose, main: true));
        screen.Root.Add(window);
        return list;
    }

    /// <summary>A picture over the story at the left; gives the room for the list at the right.</summary>
    private static Area Report(Area screen, string picture, Action close, out gui_label title, out Area story, out Area foot)
    {
        var page = screen.Window("", 880, 480, close);
        title = TitleLabel(page.Against(Align.Top, 324, 48).Move(0, -64).On(Ground.Board));
        story = page.Left(400, 24);
        MenuParts.Framed(story.Top(268, 16), picture);
        foot = page.Bottom(44, 12);
        return page;
    }
}
