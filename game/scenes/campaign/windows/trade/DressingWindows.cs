/*
 * Builds the inventory window and the outfit window on a common frame. `Fitting` makes the two
 * side pages, the slots around the figure and the other widgets both windows share; each builder
 * then cuts its own strips from the pages. The goods grid on the left and `ItemCard` on the right
 * take what remains, so they come after the other strips of their page. The position of an entry
 * in `Slots` is also the position of its button in `button_inventory`.
 */
using Oathfield.Art.Skinning;
using static Oathfield.Scenes.CampaignParts;
using static Oathfield.Scenes.CampaignWindows;
using static Oathfield.Scenes.TradeParts;
using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

/// <summary>The layouts in which the player dresses his characters and his own soldiers: the slots stand around the figure.</summary>
internal static class DressingWindows
{
    private const float SlotSide = 72;

    /// <summary>By <see cref="EnumUnitArmor"/>: what an empty slot shows, its side of the figure and its row.</summary>
    private static readonly (string Icon, int Side, int Row)[] Slots =
    [
        ("helmet", -1, 0), ("armour", -1, 1), ("boots", -1, 2), ("shield", 1, 1),
        ("sword", 1, 0), ("bow", 1, 2), ("horse", -1, 3), ("axe", 1, 3),
    ];

    /// <summary>What an empty slot shows.</summary>
    public static string SignOf(int slot) => Slots[slot].Icon;

    private static Words PutOnWord => Title(texts => texts[GearText.PutOn]);

    [Resource(Folder + nameof(EnumGWN.inventory))]
    private static Entity Inventory()
    {
        var window = new gwn_inventory();
        var screen = Fitting("Inventory", window, Slots.Length, out var left, out var right);
        Array.ForEach(window.button_inventory, slot => slot.script_info = Info);
        window.audio_lock = Sound(screen, "refuse");

        // The two arrows are cut from the ends first, and the name fills what is left between
        // them.
        var name = screen.Against(Align.Top, 360, 44, margin: 16);
        window.button_unit_prev = name.Left(44, 4).GuiNewButton("<");
        window.button_unit_next = name.Right(44, 4).GuiNewButton(">");
        window.label_unit_name = TitleLabel(name.Panel(Ground.Slate, 4));

        // Arguments are evaluated from left to right, so the strip of 40 lies above the strip of
        // 26.
        Shelves.Build(left.Top(40, 4), left.Top(26, 4), window);
        var purse = left.Bottom(32);
        // The index is passed as a function, so the load follows whichever inventory is open.
        Load(purse.Right(150), () => window.inventory_index);
        window.label_money = Sum(purse);
        Goods(left, window);
        // Cut from the bottom before `Actions`, which places it beneath the two buttons made
        // there.
        window.button_throw = right.Bottom(36).GuiButton(Title(texts => texts[GearText.Throw]), icon: "cross");
        Actions(right, window);
        ItemCard.Build(right, window);
        return screen.Root.Add(window).Entity;
    }

    [Resource(Folder + nameof(EnumGWN.inventory_create_solders))]
    private static Entity Outfit()
    {
        // A fifth above what each kind wears at first: the player, the recruit, then four ranks of swords, spears, bows and riders.
        int[] foot = [12_000, 20_000, 30_000, 42_000];
        // The index is the kind of soldier: 0 the player, 1 the recruit, 2 to 5 swords, 6 to 9
        // spears, 10 to 13 bows, 14 to 17 riders. The third rank of spears is index 8 and gets
        // `foot[2]`, 30,000.
        var window = new gwn_cs_inventory { max_moneys = [0, 6_000, .. foot, .. foot, .. foot, 19_000, 38_000, 52_000, 66_000] };
        // Takes the table up to and including the horse, seven slots, and so leaves out the axe at
        // its end.
        var screen = Fitting("Outfit", window, (int)EnumUnitArmor.Horse + 1, out var left, out var right);
        TitleOn(screen.Against(Align.Top, 360, 44, margin: 16).Panel(Ground.Slate, 4), Words.Live(() => Info.GetUnitName(window.unit)));
        window.label_money = Sum(left.Bottom(32));
        Goods(left, window);
        window.inventory.draw_condition_bar = window.inventory.draw_health_bar = false;

        Actions(right, window);
        var budget = right.Bottom(132).Panel(Ground.Slate, 12);
        window.bar_money = budget.Top(26).GuiBar(Palette.Gold);
        var lines = budget.Rows(3, 0);
        (window.lab_max_money, window.lab_end_money) = (lines[0].GuiLabel(), lines[1].GuiLabel());
        window.lab_unit_money = lines[2].GuiLabel(font: Typeface.Strong);
        ItemCard.Build(right, window, wear: false);

        // Soldiers need no skill for their outfit; the budget is all that holds them back.
        window.lab_skill_factor!.Enabled = false;
        // A price equal to the room left still fits: with room for 500, a price of 500 stays cream
        // and 501 turns red.
        Keep(screen, () =>
            window.label_price.gui_style!.TextColor = window.Described.price > window.Room() ? Palette.Blood : Palette.Cream);
        return screen.Root.Add(window).Entity;
    }

    /// <summary>
    /// Sets the shared fields of the window and hands back both side pages, still open for the
    /// caller to divide. `slots` counts from the start of the table.
    /// </summary>
    private static Area Fitting(string name, DressingWindow window, int slots, out Area left, out Area right)
    {
        var screen = Ui.Screen(name);
        left = SidePage(screen, Align.Left, GoodsWidth, out var leftTitle);
        right = SidePage(screen, Align.Right, GoodsWidth, out var rightTitle);
        TitleOn(leftTitle, window is gwn_inventory ? Title(texts => texts[TradeText.Inventory]) : Title(texts => texts[TradeText.Armour]));
        TitleOn(rightTitle, Say(texts => texts[CampaignText.Things]));
        window.button_inventory = [.. Slots.Take(slots).Select(slot =>
        {
            // Rows are 84 apart and centred on the screen: row 0 lies at -1.5 * 84 = -126 and row
            // 3 at 126, with columns 180 to either side.
            var button = screen.Middle(SlotSide, SlotSide).Move(slot.Side * 180, (slot.Row - 1.5f) * (SlotSide + 12)).GuiSlot(slot.Icon);
            (button.res_texture_select, button.bar_scale) = (WidgetLook.Selection, 0.07f);
            return button;
        })];
        window.button_back = BackButton(screen.Against(Align.Bottom, 220, 48, margin: 20));
        window.audio_effect = Sound(screen, "cloth");
        return screen;
    }

    /// <summary>
    /// The grid takes all that is left of the page, so whatever else belongs there must be cut
    /// beforehand.
    /// </summary>
    private static void Goods(Area page, DressingWindow window)
    {
        DoubleClickNote(page.Bottom(20, 4), PutOnWord);
        window.inventory = Grid(page, 4);
    }

    private static void Actions(Area page, DressingWindow window)
    {
        var buttons = page.Bottom(48).Columns(2);
        window.button_take = buttons[0].GuiButton(PutOnWord, main: true);
        window.button_out = buttons[1].GuiButton(Title(texts => texts[GearText.TakeOff]));
    }
}
