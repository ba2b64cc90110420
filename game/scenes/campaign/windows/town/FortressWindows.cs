/*
 * Lays out the siege camp's board, the choice when a place is attacked, the report of a captured
 * place and the window for buying defences. It also holds the prices of those defences and renders
 * the gatehouse picture. In the buying window, Offers turns each price list into goods numbered by
 * level, and Plan adds one drawing of the wall for each entry of Info.levels. Captions and shields
 * read the current unit or place inside lambdas, so the layouts keep no copy of them.
 */
using Oathfield.Art.Models.Kit;
using Oathfield.Art.Skinning;
using Oathfield.Campaign;
using static Oathfield.Scenes.CampaignParts;
using static Oathfield.Scenes.CampaignWindows;
using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

/// <summary>The layouts of besieging, defending, taking and fortifying a place, and the prices of its defences.</summary>
internal static class FortressWindows
{
    /// <summary>
    /// Stands for a defence not yet built: it is entry 0 of the tower pictures and the first
    /// picture of the posts for towers and for the gate's weapon.
    /// </summary>
    private const string Nothing = "icons/minus";
    /// <summary>
    /// Serves both as the path under which Gatehouse is registered and as the picture asked for by
    /// the gate offers and the gate's post, so the two cannot drift apart.
    /// </summary>
    private const string Gate = "pictures/gatehouse";
    private const string Oil = "icons/cauldron";

    /// <summary>
    /// The index is the tower's level, with 0 for none. Levels 1 to 3 belong to the three entries
    /// of TowerPrices.
    /// </summary>
    private static readonly string[] TowerPictures =
        [Nothing, "picture/" + WallEngines.Manned, "picture/" + WallEngines.Tower, "picture/" + WallEngines.RoofedTower];

    /// <summary>By level, from the first.</summary>
    private static readonly int[] GatePrices = [1000, 3000, 6000, 10000, 15000];
    /// <summary>
    /// The price of level n is at index n - 1, so level 2 costs 6000. A fourth price would need a
    /// fourth level in TowerPictures, or Control would fail on an index out of range.
    /// </summary>
    private static readonly int[] TowerPrices = [2500, 6000, 12000];
    /// <summary>
    /// Oil has a single level, hence a single price.
    /// </summary>
    private static readonly int[] OilPrices = [5000];

    /// <summary>
    /// The picture is rendered from the summer model of the gatehouse instead of being loaded from
    /// a drawing.
    /// </summary>
    [Resource(Gate)]
    private static Texture Gatehouse() =>
        Portraits.Of(Towers.Gatehouse.ModelIn(Style.Summer), framing: new() { Centre = new(0, 7, 0), Reach = 14 });

    [Resource(CampaignWindows.Backgrounds + nameof(EnumGWindowFon.siege))]
    private static Entity SiegeCamp()
    {
        var screen = Ui.Screen("Siege camp", Ui.Hud - 100);
        var window = screen.Root.Add<fgwn_siege>();
        var board = screen.Pinned(Align.Bottom).Against(Align.Bottom, 800, 156, margin: 88).Panel(Ground.Board, 18);
        var buttons = board.Right(190, gap: 20).Rows(2, 10);
        // The unit may be missing or gone when the text is worked out, so it is checked first; the
        // heading then has an empty second half. The two texts below check the place in the same
        // way.
        var title = Say(texts => sc_language.Pair(texts[CampaignText.FortressSiege], window.unit.Alive() ? window.unit.global_unit.name_text
            : ""));
        var heading = board.Top(28, 4);
        var defenders = Say(texts =>
            window.Place.Alive() ? sc_language.Pair(texts.realm_hints[RealmHint.Defenders], window.Place.Defenders) : "");
        // The count of defenders takes its 180 from the right first, and the title gets what is
        // left of the heading.
        heading.Right(180).Strong(defenders, 16, Align.Right);
        heading.Strong(title, 19);
        board.Bottom(20, 2).Text(Say(texts => window.Place.Alive() ? Prospect(texts, window.Place) : ""), 15, color: Palette.PaleGold);
        window.bar = board.Top(16, 6).Bar(Palette.Blood).Rect;
        var works = board.Columns(2);
        window.bar_camp = Work(works[0], "hold", CampaignText.CampWorks);
        window.bar_weapon = Work(works[1], "ram", CampaignText.EngineWorks);
        buttons[1].Button(Say(texts => texts[EngineText.Leave]), window.ButtonClose, "exit");
        // In developer mode another button is put in the same cell as the attack button. It calls
        // window.Attack directly, where the ordinary one goes through ButtonAttack.
        if (App.Developer)
        {
            buttons[0].Button(default, window.Attack, "hourglass");
        }

        window.but_attack =
            ByEnter(buttons[0].Button(Say(texts => texts[CampaignText.Attack]), window.ButtonAttack, "attack", main: true)).Entity;
        return screen.Root;

        // Cuts a line for the caption and then a bar beneath it, and returns the bar's rectangle
        // for the window to keep.
        static UiRect Work(Area place, string icon, CampaignText row)
        {
            place.Top(28, 4).Count(icon, Title(texts => texts[row]), 15);
            return place.Top(10).Bar(Palette.Gold).Rect;
        }
    }

    /// <summary>
    /// The remaining seconds are read only while the status is Attack. A status other than Siege or
    /// Attack gives the line about mended walls. The caller makes sure that the place is alive.
    /// </summary>
    private static string Prospect(sc_language texts, sc_global_build place) => place.status switch
    {
        EnumBuildStatus.Siege => texts.realm_hints[RealmHint.SiegeWorks],
        EnumBuildStatus.Attack => sc_language.Pair(texts.realm_hints[RealmHint.AssaultSeconds], place.AssaultSecondsLeft),
        _ => texts.realm_hints[RealmHint.WallsMended],
    };

    [Resource(Folder + nameof(EnumGWN.attack_town))]
    private static Entity Defence()
    {
        var screen = Ui.Screen("Defence").Shade();
        // No closing action is passed here, unlike in the other windows of this class, so the
        // layout offers just the two answers.
        var page = screen.Window(Say(texts => texts[CampaignText.FortressSiege]), 640, 580);
        var answers = page.Bottom(48, gap: 12).Columns(2, 16);
        var view = page.Top(300, 12);
        TownWindows.Framed(view).Sprite = Ui.Picture("pictures/news/Castle");
        var enemy = page.Bottom(44).Stack(12, horizontal: true, Align.Center);
        Heralds.Shield(enemy.At(0, 0, 40, 44).Image(), () => Manager.global_unit_1.global_unit.clan);
        // The name and number of soldiers can grow long, so the line is allowed to shrink to its
        // width.
        enemy.Strong(Words.Live(() => Manager.global_unit_1.GetNameSoldiers2()), 19).FitsWidth = true;
        // Both buttons are made without caption or handler and handed to the component. The label
        // comes last on the page and fills what the picture, the enemy's line and the answers
        // leave.
        var window = new gwn_defence_town
        {
            label = page.GuiLabel(size: 20, align: Align.Center, wrap: true),
            button_back = answers[0].GuiButton("", icon: "left"),
            button_defend = answers[1].GuiButton("", icon: "defend", main: true),
        };
        window.button_defend.key = Key.Enter;
        return screen.Root.Add(window).Entity;
    }

    [Resource(Folder + nameof(EnumGWN.town_loss))]
    private static Entity Captured()
    {
        var screen = Ui.Screen("Captured place").Shade();
        var page = screen.Window(Say(texts => texts[CampaignText.Victory]), 1000, 650, Manager.Escape);
        // The initialiser cuts the headline off the top before the page is split, so it runs
        // across both columns.
        var window = new gwn_town_loss
        {
            lab_loss = page.Top(44, 12).GuiLabel(size: 30, align: Align.Center, font: Typeface.Title),
        };
        var view = page.Left(580, gap: 24);
        var holders = view.Bottom(112, gap: 4).Panel(Ground.Board, 14).Inset(8, 0);
        window.lab_photo = view.Panel(Ground.Board, 8).GuiPicture();
        Heralds.Shield(holders.Left(64, 12).Image(), () => Manager.town_loss_clan);
        window.lab_name = holders.Top(32, 0).GuiLabel(size: 22, font: Typeface.Title);
        window.lab_clan = holders.Top(26, 0).GuiLabel(size: 17, font: Typeface.Strong);
        window.lab_name_owner = holders.GuiLabel();
        window.button_back = page.Bottom(48, gap: 16).GuiButton("", icon: "check", main: true);
        // Enter calls the component's Escape, while the window frame was given Manager.Escape.
        screen.Root.Add(new HotKey(Key.Enter, window.Escape));
        var rules = page.Rows(3, 16);
        // The spread runs through all three rows at once, so every toggle has taken its strip
        // before the next line puts a text box in the rest of the row. Toggle i and text i belong
        // to the same rule.
        window.tumb_recruit = [.. rules.Select(rule => rule.Top(32, 4).GuiToggle())];
        window.lab_recruit = [.. rules.Select(rule => rule.GuiBox(size: 15, align: Align.Left))];
        return screen.Root.Add(window).Entity;
    }

    [Resource(Folder + nameof(EnumGWN.menu_town_control))]
    private static Entity Control()
    {
        var screen = Ui.Screen("Town control").Shade();
        var title = Say(texts => sc_language.Pair(texts[TownText.Control], Manager.global_unit_1.global_unit.name_text));
        var page = screen.Window(title, 880, 660, Manager.Back);
        var footer = page.Bottom(48, gap: 8);
        // Initialisers run from top to bottom, and that matters for the footer: the back button
        // takes the left, the buying button the right, and the purse what remains. In objects the
        // gates come first, then the towers, then the oil.
        var window = new gwn_town_control
        {
            objects = [Offers(GatePrices, _ => Gate), Offers(TowerPrices, level => TowerPictures[level]), Offers(OilPrices, _ => Oil)],
            res_texture = new(TowerPictures),
            res_texture_gate_weapon = new(Nothing, Oil),
            button_back = BackButton(footer.Left(180)),
            button_buy = footer.Right(200).GuiButton("", icon: "money", main: true),
            lab_money = Purse(footer),
        };
        var stock = page.Bottom(136, gap: 8).Panel(Ground.Board, 14);
        var side = stock.Right(220).Inset(8, 4);
        side.Top(32, 4).Strong(Say(texts => OfferName(texts, window)), 20, Align.Center, Palette.PaleGold);
        window.lab_info = side.GuiLabel(size: 17, align: Align.Center, font: Typeface.Strong, wrap: true);
        window.lab_info.gui_style!.TextColor = WindowKit.OnWood(Palette.Blood);
        window.inv_list = stock.GuiStrip<gui_inv_list>();
        Follow(TownWindows.Framed(page), () => TownWindows.PhotoOf(Manager.global_unit_1));
        // The entries themselves are not used, only their number: each pass adds one plan, so the
        // window's arrays gain one element for each of Info.levels.
        foreach (var _ in Info.levels)
        {
            Plan(page.Against(Align.Bottom, 600, 92, margin: 20).Group("Plan"), window);
        }

        return screen.Root.Add(window).Entity;
    }

    /// <summary>
    /// The last arm covers the towers. It names the ballista only if the strip has a selection and
    /// its index is 0; with index 1, nothing selected or no strip at all it names the defence
    /// tower.
    /// </summary>
    private static string OfferName(sc_language texts, gwn_town_control window) => window.index switch
    {
        gwn_town_control.Gates => texts[CaptionText.Gate],
        gwn_town_control.GateWeapons => texts[EngineText.Oil],
        _ => texts[window.inv_list is { select: true, select_index: 0 } ? EngineText.Ballista : EngineText.DefenceTower],
    };

    /// <summary>
    /// Levels start at 1 while the array starts at 0. For the tower price 6000, i is 1, so the
    /// offer gets type 2 and TowerPictures[2].
    /// </summary>
    private static ClassOSList Offers(int[] prices, Func<int, string> picture) =>
        new() { element = [.. prices.Select((price, i) => new ClassOS { price = price, type = i + 1, res_texture = picture(i + 1) })] };

    /// <summary>The wall as it is seen from outside: the gate and its weapon between the inner and the outer towers.</summary>
    private static void Plan(Area wall, gwn_town_control window)
    {
        // The six columns from left to right are outer tower, inner tower, gate, gate weapon,
        // inner tower, outer tower.
        var places = wall.Columns(6);
        // Each call replaces the four arrays with copies one element longer, so they must not be
        // null at the start and must all grow together: index i has to mean the same plan in each.
        window.window = [.. window.window, wall.Entity];
        window.button_gate = [.. window.button_gate, Post(places[2], Gate)];
        window.button_gate_weapon = [.. window.button_gate_weapon, Post(places[3], Nothing)];
        // Towers are listed from the inside out: columns 1 and 4 beside the gate, then 0 and 5 at
        // the ends. A tower's index is its position in this list, not its column.
        window.button_tower = [.. window.button_tower, new() { button = [.. ((int[])[1, 4, 0, 5]).Select(i => Post(places[i], Nothing))] }];

        // The slot is drawn first, and the button is set 4 inside it so that its edge stays
        // visible.
        static gui_button2 Post(Area place, string picture)
        {
            place.Image("skin/slot");
            return place.Inset(4).GuiPictureButton(picture);
        }
    }
}
