using Oathfield.Art.Skinning;
using static Oathfield.Scenes.CampaignParts;
using static Oathfield.Scenes.CampaignWindows;
using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

/// <summary>The layout of the booty: the items on one page, then the prisoners on both sides of the preview.</summary>
internal static class BootyWindow
{
    [Resource(Folder + nameof(EnumGWN.booty))]
    private static Entity Build()
    {
        var screen = Ui.Screen("Booty");
        var window = new gwn_booty { script_game = Manager.script_game };
        window.window = [Items(screen.Layer("Items").Shade(), window), Prisoners(screen.Layer("Prisoners"), window)];
        window.but_back = screen.At(530, 612, 220, 48).GuiButton("", icon: "right", main: true);
        return screen.Root.Add(window).Entity;
    }

    private static Entity Items(Area screen, gwn_booty window)
    {
        var page = screen.Window(Say(texts => texts[CampaignText.Trophies]), 1160, 656, window.Escape);
        var (won, own) = (page.Left(412, gap: 16), page.Right(412, gap: 16));
        var inventory = Info.inventory[0];
        (window.lab_inventory_1, window.inventory_1, window.but_take, window.but_take_all) =
            Pile(won, 1, Say(texts => texts[MapText.LeftIsLost]),
                (Say(texts => texts[CampaignText.Take]), Say(texts => texts[CampaignText.TakeAll])), "right");
        (window.lab_inventory_0, window.inventory_0, window.but_give, window.but_give_all) =
            Pile(own, 0, Words.Live(() => $"{inventory.item.Count} / {Info.inventory_max[0]}"),
                (Say(texts => texts[CampaignText.Give]), Say(texts => texts[CaptionText.Everything])), "left");

        page.Bottom(48, gap: 4);
        page.Bottom(24).Note(Say(texts => sc_language.Pair(texts[CampaignText.Next], texts[CampaignText.Captives])), Align.Center);
        var gains = page.Top(176, 16).Panel(Ground.Board, 18);
        var purse = gains.Top(52);
        purse.Left(52).Image("money");
        window.lab_money = purse.GuiLabel(size: 28, font: Typeface.Title);
        window.lab_money.gui_style!.TextColor = Palette.PaleGold;
        gains.Top(12).Rule();
        gains.Top(28, 4).Count("fame", Say(texts => $"{texts[ReportText.Fame]} +{sc_fight_info.instance.info.fame}"));
        gains.Top(28).Count("respect", Say(texts => $"{texts[ReportText.Respect]} +{sc_fight_info.instance.info.respect}"));
        page.Entity.Add(new ChosenItem(window, page.Top(104).Middle(104, 104).Slot(), page.Top(44, 4).Paragraph(align: Align.Center),
            page.Paragraph(size: 15, align: Align.Top)));
        return screen.Root;
    }

    private static (gui_label, gui_inventory, gui_button2, gui_button2) Pile(
        Area side, int slot, Words note, (Words One, Words All) captions, string arrow)
    {
        var line = side.Top(28, 4).Inset(4, 0);
        var heading = line.Left(152).GuiLabel(size: 20, font: Typeface.Strong);
        line.Note(note, Align.Right);
        var buttons = side.Bottom(48, gap: 16).Columns(2);
        var grid = side.GuiGrid<gui_inventory>(5);
        (grid.script_windows, grid.index) = (Manager, slot);
        return (heading, grid, Move(buttons[0], captions.One), Move(buttons[1], captions.All));

        gui_button2 Move(Area place, Words caption) => place.GuiButton(caption, icon: arrow);
    }

    private static Entity Prisoners(Area screen, gwn_booty window)
    {
        var won = SidePage(screen, Align.Left, SideWidth, out var wonTitle);
        var own = SidePage(screen, Align.Right, SideWidth, out var ownTitle);
        (window.lab_units_1, window.lab_units_0) = (TitleLabel(wonTitle), TitleLabel(ownTitle));
        var (takes, gives) = (won.Bottom(44, 12), own.Bottom(44, 12));
        (window.bar_squad_1, window.units_list_1) = Captives(won, 1);
        (window.bar_squad_0, window.units_list_0) = Captives(own, 0);
        (window.but_take_prisoner_all, window.but_take_prisoner_type, window.but_take_prisoner) =
            Moves(takes, () => Heads(window.units_list_1), Say(texts => texts[CampaignText.Take]), "right");
        (window.but_give_prisoner_all, window.but_give_prisoner_type, window.but_give_prisoner) =
            Moves(gives, () => Heads(window.units_list_0), Say(texts => texts[CampaignText.Release]), "left");

        var card = screen.Against(Align.Top, 300, 52, margin: 24).Panel(Ground.Slate, 12);
        window.window_info = card.Entity;
        window.lab_level = card.Left(116).GuiLabel(size: 17, font: Typeface.Strong);
        window.price = card.Right(56, 4).GuiLabel(size: 17, font: Typeface.Strong);
        card.Right(28, 4).Image("money");
        window.lab_price = card.GuiLabel(align: Align.Right);
        return screen.Root;
    }

    private static int Heads(gui_units2 list) => list.unit.ElementAtOrDefault(list.select_num)?.count ?? 0;

    private static (gui_bar, gui_units2) Captives(Area side, int slot)
    {
        var bar = side.Top(24).GuiBar(Palette.Lapis);
        var list = side.GuiList<SoldierCards>(64);
        list.gui_style_text = WidgetLook.Strong(Align.Left);
        (list.gui_style_text.Padding, list.gui_style_text.WordWrap) = (new Vector2(20, 0), true);
        (list.script_global_windows, list.select_index) = (Manager, slot);
        (list.script_info, list.language) = (Info, Manager.language);
        return (bar, list);
    }

    /// <summary>Describes the item that is chosen in the grid that was tapped last.</summary>
    private sealed class ChosenItem(gwn_booty window, UiImage picture, UiText name, UiText details) : Component
    {
        private bool isOwn;
        private ClassInventoryItem? shown;

        protected override void OnEnable() => isOwn = false;

        protected override void OnLateFrame()
        {
            isOwn = window.inventory_0.selected || isOwn && !window.inventory_1.selected;
            window.inventory_0.selected = window.inventory_1.selected = false;
            var grid = isOwn ? window.inventory_0 : window.inventory_1;
            var item = grid.objects.ElementAtOrDefault(grid.select_num);
            if (item == shown)
            {
                return;
            }

            shown = item;
            (picture.Sprite, name.Text, details.Text) = item is null ? (null, "", "") : Describe(item, Info);
        }

        private static (Sprite?, string, string) Describe(ClassInventoryItem item, sc_info info)
        {
            var listed = info.objects[item.index];
            string title = sc_language.Join(info.language.object_name[listed.name_index], info.GetItemCondition(item));
            return (listed.image_res.GetSprite(), title, info.GetObjectInfo(item));
        }
    }
}
