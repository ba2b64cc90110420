/*
 * Builds the Units and Shop screens as trees of widgets. Each method lays a page on either side,
 * hands the widgets it makes to a win_units or win_shop, and adds that window to the screen's root
 * last. Regions are cut from an Area that shrinks with each cut, so the order of the Top, Bottom,
 * Left and Right calls decides where things stand. The nested components join the same tree and,
 * on each late frame, read the window's state and touch up its widgets.
 */
using Oathfield.Art.Skinning;
using static Oathfield.Scenes.BattleWindows;
using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

/// <summary>The layouts of the choice of team and soldier, and of the battle shop: a page at either side of the figure.</summary>
internal static class SoldierWindows
{
    private const float PageWidth = 400;
    /// <summary>
    /// Both the shop's grid and the row that WithinMeans scrolls to are reckoned from this, so the
    /// two cannot drift apart.
    /// </summary>
    private const int StockColumns = 4;

    /// <summary>What the equipment buttons show while they are empty, in the order of the slots.</summary>
    private static readonly string[] SlotIcons = ["helmet", "armour", "boots", "shield", "sword", "bow"];

    [Resource(Units)]
    private static Entity UnitChoice()
    {
        var screen = Ui.Screen("Unit choice");
        var left = SidePage(screen, Align.Left, PageWidth, out var leftTitle);
        var right = SidePage(screen, Align.Right, PageWidth, out var rightTitle);
        var teams = left.Top(132, 16);
        var banner = teams.Left(68, 4).Image();
        var pointer = teams.Left(20, 4).Group("Pointer").Top(20).Image("stamps/right", Palette.Vermilion);
        var window = new win_units
        {
            script_windows = windows.instance,
            label_clan = TitleLabel(leftTitle),
            label_level = TitleLabel(rightTitle),
            list_teams = teams.GuiChoices(vertical: true),
            list = left.GuiList<SoldierCards>(82),
            label_timer = Countdown(screen),
            button_play = PlayButton(screen),
        };

        // Whoever is chosen here begins in full health.
        window.list.texture_bar = null;
        window.list.gui_style_text = WidgetLook.Strong(Align.Left);
        window.list.gui_style_text.Padding = new Vector2(20, 0);
        window.list.gui_style_text.WordWrap = true;
        Heralds.Banner(banner, () => window.list.unit is [var first, ..] ? first.clan : null);

        (string Icon, Color Color)[] stats =
            [("health", Palette.Blood), ("sword", Palette.Gold), ("bow", Palette.Leaf), ("armour", Palette.Lapis)];
        // Row i becomes label[i] and bar[i], so the order above fixes their meaning: 0 health, 1
        // sword, 2 bow, 3 armour. Ratings writes to bars 1 and 2 by number and must follow any
        // reordering.
        for (int i = 0; i < stats.Length; i++)
        {
            var line = right.Top(26, 8);
            line.Left(26).Image(stats[i].Icon);
            window.label[i] = line.Left(100).GuiLabel(font: Typeface.Strong);
            window.bar[i] = line.Inset(0, 2).GuiBar(stats[i].Color);
        }

        var experience = right.Top(26, 12);
        experience.Left(26).Image("star");
        window.bar_experience = experience.Inset(0, 2).GuiBar(Palette.Gold);
        window.skills = right.GuiGrid<gui_inventory_custom>(5);
        window.skills.select = false;
        screen.Root.Add(new Ratings(window));
        pointer.Entity.Add(new Pointing(window.list_teams, teams.Height));
        return screen.Root.Add(window).Entity;
    }

    [Resource(Shop)]
    private static Entity BattleShop()
    {
        var screen = Ui.Screen("Shop");
        var left = SidePage(screen, Align.Left, PageWidth, out var leftTitle);
        var right = SidePage(screen, Align.Right, PageWidth, out var rightTitle);
        var window = new win_shop { script_windows = windows.instance, label_timer = Countdown(screen), button_play = PlayButton(screen) };
        leftTitle.Text(Say(texts => texts[MenuText.Shop]), 22, Align.Center, Palette.PaleGold, Typeface.Title);
        rightTitle.Text(Say(texts => texts[CampaignText.Things]), 22, Align.Center, Palette.PaleGold, Typeface.Title);

        var slots = left.Top(52, 12).Columns(SlotIcons.Length, 4);
        // An icon's place in SlotIcons is both its column and the button's type: "shield" stands
        // fourth and gets type 3.
        window.button_armor =
            [.. SlotIcons.Select((icon, slot) => new win_shop.ClassArmorButton { type = slot, button = slots[slot].GuiSlot(icon) })];
        Array.ForEach(window.button_armor, slot => slot.button!.res_texture_select = WidgetLook.Selection);
        window.money = Sum(left.Bottom(32), out var purse);
        purse.Strong(Say(texts => texts[MenuText.Money]), 18);
        // Takes the room that is left between the slots and the money, so it has to come after
        // both cuts.
        window.inventory = left.GuiGrid<gui_inventory>(StockColumns);
        (window.inventory.script_windows, window.inventory.texture_bar) = (window.script_windows, null);

        var picture = right.Top(220, 12).Panel(Ground.Board, 12).Middle(196, 196).Image();
        screen.Root.Add(new Showcase(window, picture));
        screen.Root.Add(new WithinMeans(window));
        window.label_name = right.Top(32, 0).GuiLabel(size: 20, align: Align.Center, font: Typeface.Strong);
        right.Top(12).Rule();
        // Cut from the bottom before the price, which therefore stands above the button; the
        // description below fills what remains.
        window.button_buy = right.Bottom(48, 12).GuiButton("", icon: "money");
        window.price = Sum(right.Bottom(32), out var tag);
        window.label_price = tag.GuiLabel(size: 18, font: Typeface.Strong);
        window.info = right.GuiLabel(size: 18, align: Align.Top, wrap: true);
        Speaker(screen.Root, "coins");
        return screen.Root.Add(window).Entity;
    }

    /// <summary>A number with coins at the right end of a line; what is left of the line takes its caption.</summary>
    private static gui_label Sum(Area line, out Area caption)
    {
        // Both cuts shorten the line itself, so the coin stands outermost with the number to its
        // left, and the caption is the same area, now narrower.
        line.Right(28).Middle(28, 28).Image("money");
        var number = line.Right(120).GuiLabel(size: 20, align: Align.Right, font: Typeface.Strong);
        caption = line;
        return number;
    }

    private static gui_label Countdown(Area screen) =>
        screen.Against(Align.Top, 200, 56, margin: 20).GuiLabel(size: 40, align: Align.Center, font: Typeface.Title);

    private static gui_button2 PlayButton(Area screen)
    {
        var foot = screen.Against(Align.Bottom, 320, 52, margin: 20);
        MenuButton(foot.Left(52));
        return foot.GuiButton("", icon: "sword", main: true);
    }

    /// <summary>Keeps its picture beside the chosen entry of a strip.</summary>
    private sealed class Pointing(gui_inventory_clamp strip, float height) : Component
    {
        protected override void OnLateFrame()
        {
            var rect = Get<UiRect>()!;
            // The middle of the chosen one of equal cells: at height 132 with three entries, index
            // 1 gives 132 * 1.5 / 3 = 66, and a picture 20 high is placed at 56. An empty strip
            // counts as one cell, which avoids dividing by zero.
            float middle = height * (strip.select_index + 0.5f) / Math.Max(1, strip.element.Count);
            rect.Place(new Rect(new Vector2(0, middle - rect.Size.Y / 2), rect.Size));
        }
    }

    /// <summary>Fills the bars of power and accuracy with the soldier's best skill in close combat and in shooting.</summary>
    private sealed class Ratings(win_units window) : Component
    {
        protected override void OnLateFrame()
        {
            // Until a soldier is set, the bars keep what they last showed.
            if (window.unit is not { } soldier)
            {
                return;
            }

            Rate(window.bar[1]!, soldier, [EnumSkill.OneHanded, EnumSkill.TwoHanded, EnumSkill.Polearm]);
            Rate(window.bar[2]!, soldier, [EnumSkill.Bow, EnumSkill.Crossbow, EnumSkill.Throwing]);
        }

        private static void Rate(gui_bar bar, ClassGlobalUnit soldier, EnumSkill[] skills)
        {
            // The enum's value is the position in the skill list. Scores of 40, 65 and 20 fill the
            // bar to 65 and label it "65/100".
            bar.count_1 = skills.Max(skill => soldier.skills.skill[(int)skill].score);
            bar.text = $"{bar.count_1}/100";
        }
    }

    /// <summary>The stock is laid out dearest first; this rolls it on to the first row with something that the purse can pay.</summary>
    private sealed class WithinMeans(win_shop shop) : Component
    {
        /// <summary>
        /// The first item at the last roll. As long as the same object leads the stock, the scroll
        /// position is left to the player; a new leader rolls the list again, but a change of the
        /// purse alone does not.
        /// </summary>
        private ClassInventoryItem? dearest;

        protected override void OnLateFrame()
        {
            var stock = shop.inventory;
            if (stock.objects is not [var first, ..] || ReferenceEquals(first, dearest))
            {
                return;
            }

            dearest = first;
            int tooDear = stock.objects.Count(item => !shop.script_windows.script_game.CheckMoneyInfo(item.price));
            // Whole-number division drops the part row: with 10 items too dear, 10 / 4 = 2 rows
            // are passed, and the third row shows items 8 to 11, of which the last two can be
            // paid. Multiplying by the screen's width turns slot_size into a distance on the
            // screen.
            stock.scrollPosition.Y = tooDear / StockColumns * stock.slot_size * Screen.Width;
        }
    }

    /// <summary>Shows the picture of the item that the shop describes, and gives each of its measures a line.</summary>
    private sealed class Showcase(win_shop shop, UiImage picture) : Component
    {
        /// <summary>
        /// The text as this component last wrote it. Any other text in the label must come from
        /// elsewhere and still has to be split into measures.
        /// </summary>
        private string? lines;

        protected override void OnLateFrame()
        {
            // Set ahead of the text check, so that two items with the same description still show
            // their own pictures.
            picture.Texture = sc_info.instance.objects[shop.described.index].image_res.LoadAsync();
            if (shop.info.text == lines)
            {
                return;
            }

            shop.info.text = lines = string.Join('\n', ItemCard.Measures(shop.info.text));
        }
    }
}
