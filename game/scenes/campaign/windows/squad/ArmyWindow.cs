/*
 * Lays out the window for the realm's armies: a list page and a page for picking lords, with two
 * popups of orders kept apart in `fon_windows`. The pages make no rows of armies or lords
 * themselves; they hand `wn_army_controll` templates, `Army` for a row and `Lord` for a tile, and
 * a row carries a template for its own smaller lord tiles. Buttons call methods of the window or
 * of the row's and tile's elements, while the lambdas given to `Keep`, `Follow` and `Words.Live`
 * read the state back.
 */
using Drel;
using Oathfield.Art.Skinning;
using Oathfield.Campaign;
using static Drel.wn_army_controll;
using static Oathfield.Scenes.CampaignParts;
using static Oathfield.Scenes.WindowParts;
using MapMode = Drel.wn_global_map.EnumMod;
using Page = Drel.wn_army_controll.ClassWindow;

namespace Oathfield.Scenes;

/// <summary>The layout of the realm's armies: their list, the picker of lords, and the orders for an army or a lord.</summary>
internal static class ArmyWindow
{
    private const float RowWidth = 968;

    /// <summary>
    /// `Lord` builds both tiles and tells them apart by comparing its size with `NamedTile`, so the
    /// two must differ.
    /// </summary>
    private static readonly Vector2 Tile = new(76, 92);
    private static readonly Vector2 NamedTile = new(132, 176);

    /// <summary>In the order of the window's `lord_icons`.</summary>
    private static readonly string[] LordSigns = ["crown", "skull", "attack", "lock"];

    private static Words OrderCaption => Say(texts => texts[SquadText.Order]);

    [Resource(CampaignWindows.Folder + nameof(EnumGWN.army))]
    private static Entity Build()
    {
        var screen = Ui.Screen("Armies").Shade();
        // Slot 0 of the target images starts null and is filled by the binding that follows, which
        // replaces the picture when the muster's changes.
        var window = new wn_army_controll
        {
            target_images = [null, Ui.Picture("pictures/news/Town"), Ui.Picture("pictures/news/Castle")],
            target_icons = [Ui.Picture("stamps/target"), Ui.Picture("stamps/defend"), Ui.Picture("stamps/attack")],
            target_color_icons = [Palette.PaleGold, Azure, Palette.Blood],
            lord_icons = [.. LordSigns.Select(sign => Ui.Picture("stamps/" + sign))],
        };
        Words.Live(CampPictures.OwnMuster).Bind(screen.Root, now => window.target_images[0] = Ui.Picture(now));
        var page = screen.Window(Say(texts => texts[KingText.Army]), 1080, 640, window.BackRoot);
        window.windows = [Armies(page.Group("Armies"), window), Picker(page.Group("Picker"), window)];
        window.fon_windows = screen.Root.Add(new ui_windows { windows = [LordOrders(screen, window), ArmyOrders(screen, window)] });
        return screen.Root.Add(window).Entity;
    }

    private static Words Row(ArmyText row) => Say(texts => texts[row]);

    private static Page Armies(Area page, wn_army_controll window)
    {
        Legend(page.Bottom(24), Palette.Leaf, (Leads, ArmyText.Leader), (TooFew, ArmyText.TooFewSoldiers),
            (Fights, ArmyText.InBattle));
        var content = page.Panel(Ground.Well).List(8).Content;
        var invitation = page.Against(Align.Bottom, 560, 424, margin: 16).Group("No army");
        invitation.Bottom(44, 4).Paragraph(Row(ArmyText.LeadershipBringsLords), align: Align.Center);
        Follow(MenuParts.Framed(invitation), CampPictures.OwnMuster);
        // The page does the watching, not the invitation, so the check does not depend on the very
        // entity it hides.
        Keep(page.Entity, () => WindowKit.Show(invitation.Entity, window.clan_ai.armies.Count == 0));
        // Built apart and then hung under the list's content, so the button scrolls with the
        // armies; the window also gets its rect as `button[0]`.
        var foot = Ui.Element("New army", RowWidth, 64);
        foot.Middle(320, 48).Button(Row(ArmyText.ChooseLords), window.CreateArmy, "plus", main: true);
        foot.Root.SetParent(content.Entity, false);
        return new() { window = page.Rect, content = [content], element_templates = [new("Army", Army)], button = [foot.Rect] };
    }

    private static Page Picker(Area page, wn_army_controll window)
    {
        page.Top(24).Note(Say(texts => sc_language.Join(texts[ArmyText.BusyLordsStay], " ", texts[ArmyText.LeadershipBringsLords])),
            Align.Center);
        var foot = page.Bottom(44, 12);
        foot.Left(160, 24).Button(BackWord, window.Escape, "left");
        foot.Right(260, 24).Button(Row(ArmyText.ChooseLords), window.SelectLordsApply, "check", main: true);
        foot.Left(180).Text(Row(ArmyText.LordCount), align: Align.Right);
        foot.Right(36).Strong(Words.Live(() => $"{window.GetSelectedLords().Count}"), 20, Align.Center);
        var slider = foot.Inset(0, 8).Slider(0, 1);
        Legend(page.Bottom(24), Palette.Vermilion, (Leads, ArmyText.InArmy), (TooFew, ArmyText.TooFewSoldiers),
            (Unwilling, ArmyText.BadRelations));
        var content = page.Panel(Ground.Well).Grid(NamedTile.X, NamedTile.Y, 6).Content;
        // Hidden at the start, so the window opens on the list of armies.
        page.Entity.Active = false;
        Template tile = new("Lord", () => Lord(NamedTile));
        return new() { window = page.Rect, content = [content], element_templates = [tile], slider = [slider] };
    }

    private static void Legend(Area line, Color ofCrown, params (int Sign, ArmyText Row)[] entries)
    {
        // There are as many columns as entries, so `Zip` pairs them without loss. A crown takes
        // the caller's colour because it means the leader in one legend and membership of an army
        // in the other.
        foreach (var (place, (sign, row)) in line.Columns(entries.Length).Zip(entries))
        {
            place.Left(22, 6).Middle(22, 22).Image("stamps/" + LordSigns[sign], sign == Leads ? ofCrown : Palette.Vermilion);
            place.Note(Row(row));
        }
    }

    private static Entity Army()
    {
        var row = Ui.Element("Army", RowWidth, 200, Ground.Board);
        var army = new ui_army_element { lord_element_template = new("Lord", () => Lord(Tile)) };
        // A click on the row itself does the same as its order button.
        row.AsButton("skin/plank", () => army.Select(true));
        // The 200 given above is a starting height: the layout fits the row to its head, advice
        // and lords.
        row.Root.Add(new UiListLayout { Spacing = 8, Padding = new Vector2(12), FitsContent = true });

        // The row's width less the padding of 12 on both sides: 968 - 24 = 944. The sides are cut
        // off first, and the name, target and clan stack in what remains.
        var head = row.At(0, 0, RowWidth - 24, 96).Group("Head");
        army.img_target = MenuParts.Framed(head.Left(144, 16));
        head.Right(180, 24).Middle(180, 44).Button(OrderCaption, () => army.Select(true), "scroll");
        var bars = head.Right(280, 24).Rows(2);
        army.bar_soldiers = bars[0].Bottom(14, 2).Bar(Palette.Leaf).Rect;
        var strength = bars[0].Stack(0, horizontal: true);
        strength.Text(Soldiers).FitsWidth = true;
        army.txt_soldiers_count = strength.At(0, 0, 140, strength.Height).Strong();
        army.bar_time = bars[1].Bottom(14, 2).Bar(Palette.Gold).Rect;
        bars[1].Text(Row(ArmyText.TimeToDisband));
        army.txt_name = head.Top(36).Text(size: 22, color: Palette.PaleGold, font: Typeface.Title);
        army.img_target_icon = head.Left(44).Middle(40, 40).Image();
        army.txt_target = head.Top(28, 0).Strong(size: 18);
        army.txt_target_clan = head.Text();

        var advice = row.At(0, 0, RowWidth - 24, 22).Text(Say(texts => Advice(army.army, texts)), 16, color: Palette.PaleGold);
        Keep(row.Root, () => WindowKit.Show(advice.Entity, HintFor(army.army) is not null));

        var lords = row.Group("Lords");
        lords.Entity.Add(new UiGridLayout { CellSize = Tile, Spacing = new Vector2(3), Columns = 12, FitsContent = true });
        army.content = lords.Rect;
        lords.At(0, 0, Tile.X, Tile.Y).Clickable("skin/slot", army.AddArmy, out var more).Middle(32, 32).Image("stamps/plus", Palette.Gold);
        army.button_lord_plus = more.Rect;
        return row.Root.Add(army).Entity;
    }

    /// <summary>
    /// Empty for no army at all, as null matches none of the patterns in `HintFor`, and for an army
    /// that needs no hint. The cases are tried in order, so an army without an order that is also
    /// too weak shows the missing order.
    /// </summary>
    private static string Advice(sc_clan_ai.ClassArmy? army, sc_language texts) => HintFor(army) is { } row ? texts.realm_hints[row] : "";

    /// <summary>Why an army will not march, or not besiege, by itself.</summary>
    private static int? HintFor(sc_clan_ai.ClassArmy? army) => army switch
    {
        { HasOrder: false } => RealmHint.NoOrder,
        { IsTooWeak: true } => RealmHint.TooWeak,
        { leader.player: true } => RealmHint.PlayerLeads,
        _ => null,
    };

    private static Entity Lord(Vector2 size)
    {
        var cell = Ui.Element("Lord", size.X, size.Y, Ground.Board);
        var tile = new ui_army_lord_element { color_select = Palette.Gold.WithAlpha(0.2f), color_block = Color.Black.WithAlpha(0.55f) };
        var button = cell.AsButton("skin/plank", tile.SelectThumbler);
        var room = cell.Inset(5);
        // Inset by 5, the small tile is 66 by 82, so a square face leaves 16 for the count; the
        // named one is 122 by 166 and leaves 44, of which the name takes 22.
        var face = room.Top(room.Width, 0);
        face.Image("skin/cell");
        tile.img_avatar = face.Inset(2).Image();
        if (size == NamedTile)
        {
            // Read live because the tile gets its lord after it is built; a lord who is not alive
            // shows no name.
            room.Top(22, 0).Text(Words.Live(() => tile.lord.Alive() ? tile.lord.global_unit.name_text : ""), 15, Align.Center);
        }

        tile.txt_soldiers_count = room.Strong(size: 15, align: Align.Center);
        tile.img_select = Selection(cell.Inset(2), "skin/white");
        var frame = Selection(cell);
        float sign = size.X / 3.4f;
        tile.img_icon = face.Against(Align.TopRight, sign, sign, margin: 2).Image();
        tile.img_icon2 = face.Against(Align.TopLeft, sign, sign, margin: 2).Image();
        // `tile.select` is the one source of the mark; the button and the frame merely copy it.
        Keep(cell.Root, () => button.Selected = frame.Enabled = tile.select);
        return cell.Root.Add(tile).Entity;
    }

    private static ui_windows.ClassWindow LordOrders(Area screen, wn_army_controll window) =>
        Orders(screen, "", window, (ArmyText.Leader, "crown", window.SetLeader), (ArmyText.Exclude, "minus", window.RemoveLord));

    private static ui_windows.ClassWindow ArmyOrders(Area screen, wn_army_controll window) => Orders(
        screen, OrderCaption, window,
        (ArmyText.AttackCastle, "attack", () => window.CommandArmy((int)MapMode.ArmyAttack)),
        (ArmyText.DefendCastle, "defend", () => window.CommandArmy((int)MapMode.ArmyDefence)),
        (ArmyText.GoToPoint, "target", () => window.CommandArmy((int)MapMode.ArmyPoint)),
        (ArmyText.BetterLeader, "crown", window.ChooseBestLeader),
        (ArmyText.Disband, "cross", window.DestroyArmy));

    private static ui_windows.ClassWindow Orders(
        Area screen, Words title, wn_army_controll window, params (ArmyText Row, string Icon, Action Give)[] orders)
    {
        // The height follows the number of orders: two give 84 + 112 = 196 and five give 364, so a
        // new order needs no other change here.
        var page = Popup(screen, title, 460, 84 + 56 * orders.Length, window.Escape, out var popup);
        foreach (var (place, (row, icon, give)) in page.Rows(orders.Length).Zip(orders))
        {
            place.Button(Row(row), give, icon);
        }

        return popup;
    }
}
