/*
 * Lays out the window of a place, the recruiting and town menus that belong to it, and two kinds
 * of message. Town and the private Menu method split their page alike, with a framed picture and
 * the holders' banner at the left and a stack of buttons made by Action at the right. Place gives
 * the current unit afresh whenever a caption, shield or picture asks for it. Buttons that depend
 * on circumstances are handed to the window as rectangles, or tied to a condition by ShownIf.
 */
using Oathfield.Art.Skinning;
using static Oathfield.Scenes.CampaignParts;
using static Oathfield.Scenes.CampaignWindows;
using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

/// <summary>The layouts of a place and of its menus: its picture at the left, what can be done at the right.</summary>
internal static class TownWindows
{
    /// <summary>
    /// Shared by Town and Menu, so the picture keeps its width when the player goes from one to the
    /// other.
    /// </summary>
    private const float ViewWidth = 700;
    /// <summary>
    /// Applies to the button for leaving at the foot of the page; the buttons that Action stacks
    /// are 64 high.
    /// </summary>
    private const float ActionHeight = 48;

    /// <summary>
    /// A property and not a stored value: lambdas that use it see the unit that Manager holds at
    /// the time they run.
    /// </summary>
    private static sc_global_unit Place => Manager.global_unit_1;

    /// <summary>
    /// Looks the picture up by the unit's photo number in the first set of photos. The number is
    /// not checked, so it has to lie within that list. FortressWindows uses this too.
    /// </summary>
    public static string PhotoOf(sc_global_unit place) => Info.res_unit_photo[0].path[place.global_unit.photo];

    /// <summary>A picture in a frame of oak.</summary>
    public static UiImage Framed(Area place)
    {
        var picture = place.Panel(Ground.Board, 8).Image();
        // Photos need not have the proportions of the frame, so the part that does not fit is cut
        // off.
        picture.Crops = true;
        return picture;
    }

    [Resource(Folder + nameof(EnumGWN.menu_town))]
    private static Entity Town()
    {
        var screen = Ui.Screen("Town").Shade();
        var window = screen.Root.Add<Drel.wn_global_build>();
        // The title starts empty, and its text element is handed to the window as text_name to be
        // filled in there.
        var page = screen.Window("", 1120, 650, window.ButtonBack, out window.text_name);
        var view = page.Left(ViewWidth, gap: 24);
        // The strip for the holders is cut off before the picture is framed, so the picture fills
        // only the space above it.
        var holders = view.Bottom(92, gap: 4).Panel(Ground.Board, 14).Inset(8, 0);
        window.image_photo = Framed(view);
        Banner(view);
        // Lord serves as the maker of cells, and the grid's 80 by 80 has to match the size of the
        // element it builds.
        window.list_lords = ListOf(view.Bottom(108, gap: 0).Inset(12, 10).Grid(80, 80), Lord);
        Heralds.Shield(holders.Left(52, 12).Image(), () => Place.global_unit.clan);
        // Of the 48 in height the caption takes 28 and a gap of 4, which leaves 16 for the bar.
        var regard = holders.Right(220, gap: 16).Middle(220, 48);
        var caption = regard.Top(28, 4).Strong(align: Align.Center);
        var filling = regard.Bar(Palette.Gold);
        window.bar_respect = filling.Entity.Add(new Drel.ui_bar { text = caption, image_bar = filling });
        window.text_clan = holders.Top(36, 0).Text(size: 24, font: Typeface.Title);
        window.text_owner = holders.Text();
        LordCard(view, window);

        // The way out is cut from the bottom first; the stack of actions then gets the rest of the
        // page.
        page.Bottom(ActionHeight).Button(Say(texts => texts[EntranceText.Exit]), window.ButtonBack, "exit");
        var actions = page.Stack();
        window.but_market = Action(actions, texts => texts[TownText.Market], "money", window.ButtonMarket);
        window.but_soldiers = Action(actions, texts => texts[TownText.Recruit], "helmet", window.ButtonSoldiers);
        window.but_recruits = Action(actions, texts => texts[TownText.Volunteers], "helmet", window.ButtonRecruits, Volunteers);
        window.but_town = Action(actions, texts => texts[TownText.Town], "castle", window.ButtonTown);
        window.but_street = Action(actions, texts => texts[TownText.WalkStreets], "boots", window.ButtonStreet);
        window.but_control = Action(actions, texts => texts[TownText.Control], "crown", window.ButtonControl);
        // This button and the next look the same but call different methods and go into different
        // fields, so the window can treat them apart.
        window.but_squad_control = Action(actions, texts => texts[HudText.Squad], "army", window.ButtonSquadControl);
        window.but_squad = Action(actions, texts => texts[HudText.Squad], "army", window.ButtonSquad);
        // The returned rectangle is dropped, so the window gets no field through which to reach
        // this button.
        Action(actions, texts => texts[TownText.Wait], "hourglass", window.ButtonWait);
        window.but_fight_squad = Action(actions, texts => texts[CampaignText.Fight], "attack", window.ButtonFightSquad);
        return screen.Root;
    }

    /// <summary>
    /// The place must have a script_build, since the lookup is not guarded against null. Both the
    /// town's window and the barracks count soldiers from this list.
    /// </summary>
    private static List<ClassGlobalTypeUnit> Volunteers() => Place.script_build!.recruit.unit;

    /// <summary>The holders' banner, hung over the picture's corner.</summary>
    private static void Banner(Area view) => Heralds.Banner(view.At(28, 2, 72, 136).Image(), () => Place.global_unit.clan);

    /// <summary>A button with its icon in colours, for the stack of a place's actions; it may tell how many soldiers await.</summary>
    private static UiRect Action(Area actions, Func<sc_language, string> caption, string icon, Action click,
        Func<List<ClassGlobalTypeUnit>>? soldiers = null)
    {
        // room is the inside of the button, where icon, number and caption go, while button is the
        // whole clickable piece.
        var room = actions.Top(64).Clickable("skin/button", click, out var button).On(Ground.Board).Inset(16, 0);
        room.Left(44, 14).Middle(44, 44).Image(icon);
        if (soldiers is not null)
        {
            // Adds up the counts of all entries, so groups of 5 and 3 show 8 and an empty list
            // shows 0. The number takes its 44 from the right before the caption is placed;
            // without a list the caption has that room too.
            room.Right(44).Strong(Words.Live(() => $"{soldiers().Sum(entry => entry.count)}"), 20, Align.Right, Palette.PaleGold);
        }

        room.Strong(Title(caption), 20);
        // The outer rectangle is returned, so that switching off its entity hides the whole button
        // and not just its contents.
        return button.Rect;
    }

    /// <summary>
    /// One cell of the list of lords. The list element holds arrays, and here each has a single
    /// entry at index 0: the button, the portrait and the text in the corner.
    /// </summary>
    private static Entity Lord()
    {
        var cell = Ui.Element("Lord", 80, 80, Ground.World);
        return cell.Root.Add(new Drel.ui_list_element
        {
            buttons = [cell.AsButton("skin/slot")],
            images = [cell.Inset(5).Image()],
            texts = [cell.Inset(6, 4).Strong(size: 15, align: Align.BottomRight)],
        }).Entity;
    }

    private static void LordCard(Area view, Drel.wn_global_build window)
    {
        var card = view.Against(Align.Bottom, 440, 128, margin: 8).Panel(Ground.Slate);
        // The card is the only window in this set, at index 0, and window.fon_windows refers to
        // the same set.
        var cards = window.fon_windows = window.Entity.Add(new Drel.ui_windows { play_sound = false });
        var portrait = card.Left(96, 16).Slot();
        // The name is the value being watched, but the callback ignores it and fetches the
        // portrait from select_unit itself. With no living unit the name is empty and the portrait
        // is cleared.
        Words.Live(() => window.select_unit.Alive() ? window.select_unit.global_unit.name_text : "")
            .Bind(portrait.Entity, _ => portrait.Sprite = window.select_unit.Alive() ? window.select_unit.GetLeaderAvatar() : null);
        var buttons = card.Bottom(44).Columns(2);
        buttons[0].Button(Say(texts => texts[TradeText.Talk]), window.TalkLord, "chat", main: true);
        // No card has the index -1, so asking for it leaves none open.
        buttons[1].Button(Say(texts => texts[MenuText.Close]), () => cards.OpenWindow(-1));
        cards.windows = [new() { window = card.Rect, text = [card.Strong(size: 20, color: Palette.PaleGold)] }];
        // The card starts hidden, after all its parts have been made.
        card.Entity.Active = false;
    }

    [Resource(Folder + nameof(EnumGWN.menu_soldiers))]
    private static Entity Barracks()
    {
        var (window, actions) = Menu(Say(texts => texts[TownText.Recruit]));
        Action(actions, texts => texts[TownText.Volunteers], "spear", window.WF_Recruit_Volunteers, Volunteers);
        // Each number comes from its own list: mercenaries from the place, captives from the
        // player's own unit. Making soldiers has no list and so shows no number.
        Action(actions, texts => texts[TownText.Tavern], "drink", window.WF_Recruit_Tavern, () => Place.script_build!.mercenary.unit);
        Action(actions, texts => texts[CampaignText.Captives], "lock", window.WF_Prisoners, () => Info.player_global_unit.prisoner);
        Action(actions, texts => texts[TownText.CreateSoldiers], "anvil", () => window.OpenGlobalWindow((int)EnumGWN.create_solders));
        return window.Entity;
    }

    [Resource(Folder + nameof(EnumGWN.menu_town2))]
    private static Entity Streets()
    {
        // The title is the name of the place, read live and so not tied to a text table.
        var (window, actions) = Menu(Words.Live(() => Place.global_unit.name_text));
        Action(actions, texts => texts[TownText.WalkStreets], "boots", window.WF_Street);
        Action(actions, texts => texts[TownText.Tavern], "drink", window.WF_Tavern);
        var arena = Action(actions, texts => texts[TradeText.Arena], "attack", window.WF_Arena);
        Action(actions, texts => texts[TownText.CreateProduction], "anvil", () => window.OpenGlobalWindow((int)EnumGWN.menu_bisnes_empty));
        Action(actions, texts => texts[TownText.BuyLand], "scroll", () => window.OpenGlobalWindow((int)EnumGWN.menu_town_bisnes));
        var ships = Action(actions, texts => texts[TownText.Ships], "ship", () => window.OpenGlobalWindow((int)EnumGWN.shop_ship));
        // Only the arena and the ships depend on the place, so only their rectangles are kept. The
        // ships' condition compares the type of unit with Port; the arena's needs no value and
        // passes the default 0.
        window.activate_events =
        [
            ShownIf(arena, sc_window.EnumEventCondition.Arena),
            ShownIf(ships, sc_window.EnumEventCondition.UnitType, (int)EnumGlobalUnitType.Port),
        ];
        return window.Entity;
    }

    /// <summary>
    /// Builds one event with a single condition and two opposite handlers, so the button is
    /// switched back on as well as off whenever the window evaluates it.
    /// </summary>
    private static sc_window.ClassEvent ShownIf(UiRect button, sc_window.EnumEventCondition condition, int value = 0) => new()
    {
        conditions = [new() { type = condition, value_int = value, is_true = true }],
        true_event = () => button.Entity.Active = true,
        false_event = () => button.Entity.Active = false,
    };

    /// <summary>A menu of the place that the player is at; gives the stack for its actions.</summary>
    private static (Drel.wn_global_menu Window, Area Actions) Menu(Words title)
    {
        var screen = Ui.Screen("Town menu").Shade();
        var window = screen.Root.Add<Drel.wn_global_menu>();
        var page = screen.Window(title, 1120, 650, window.BackRoot);
        var view = page.Left(ViewWidth, gap: 24);
        // The picture is looked up through Place inside the lambda, not fixed when the menu is
        // built.
        Follow(Framed(view), () => PhotoOf(Place));
        Banner(view);
        page.Bottom(ActionHeight).Button(BackWord, window.BackRoot, "left");
        // The stack is made last, from what the picture and the way back have left of the page.
        return (window, page.Stack());
    }

    [Resource(Folder + nameof(EnumGWN.text_info))]
    private static Entity Message() => Message(withPicture: false);

    [Resource(Folder + nameof(EnumGWN.image_info))]
    private static Entity PicturedMessage() => Message(withPicture: true);

    /// <summary>
    /// The pictured form is 660 high against 340, which makes room for a picture of 368 and its gap
    /// of 4.
    /// </summary>
    private static Entity Message(bool withPicture)
    {
        var screen = Ui.Screen("Message").Shade();
        var window = screen.Root.Add<Drel.wn_info>();
        var page = screen.Window(default, withPicture ? 600 : 640, withPicture ? 660 : 340, window.ButtonBack);
        page.Bottom(44, gap: 12).Middle(220, 44).Button(Say(texts => texts[CampaignText.Next]), window.ButtonBack, "check", main: true);
        if (withPicture)
        {
            var view = page.Top(368, 4);
            window.image = Framed(view);
            Keep(view, () =>
            {
                // The pattern fails when text_clans is null, and the clans must also be at war;
                // otherwise the sprite is left as it is. The muster shown is that of the first
                // clan, the attacker.
                if (Manager.text_clans is var (attacker, victim) && Info.IsClanWar(attacker, victim))
                {
                    window.image.Sprite = Ui.Picture(CampPictures.MusterOf(attacker));
                }
            });
            Heralds.Banner(view.At(20, 2, 72, 136).Image(), () => Manager.text_clans?.First);
            // The right banner mirrors the left one: 92 is its width of 72 plus the same margin of
            // 20. Without a pair of clans both banners are given null.
            Heralds.Banner(view.At(view.Width - 92, 2, 72, 136).Image(), () => Manager.text_clans?.Second);
        }

        // Messages name clans in their colours, which only a dark ground carries.
        var lines = page.Panel(Ground.Slate).Stack(align: Align.Center);
        window.text = lines.Paragraph(size: 20, align: Align.Center);
        window.text_help = lines.Paragraph(size: 16, align: Align.Center);
        // Both paragraphs take the height of their own text, so the help line follows directly
        // under a message of any length.
        window.text.FitsHeight = window.text_help.FitsHeight = true;
        window.text_help.Color = Palette.FadedCream;
        screen.Root.Add(new HotKey(Key.Enter, window.ButtonBack));
        return screen.Root;
    }
}
