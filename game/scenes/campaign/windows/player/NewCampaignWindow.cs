/*
 * Lays out the window that begins a campaign: four pages in one frame, of which `window_index`
 * tells the open one. `Build` makes the frame, the row of step names and the footer, then calls a
 * method for each page; these put their controls into the fields of `gwn_player_menu` and return
 * the page's entity. The order in `window.window` is the order of the steps. Pictures that depend
 * on a choice are followed through lambdas that read the window again, so no page is rebuilt when
 * the choice changes.
 */
using Oathfield.Art.Skinning;
using Oathfield.Campaign;
using static Oathfield.Scenes.CampaignParts;
using static Oathfield.Scenes.MenuParts;
using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

/// <summary>The layout of the four pages that begin a campaign.</summary>
internal static class NewCampaignWindow
{
    /// <summary>By the rows of `gwn_start_history`.</summary>
    private static readonly string[] StoryIcons = ["rod", "sword", "bow", "anvil", "herbs", "money", "horse", "axe", "boots"];

    [Resource(CampaignWindows.Folder + nameof(EnumGWN.player_menu))]
    private static Entity Build()
    {
        var screen = Ui.Screen("New campaign").Shade();
        var window = new gwn_player_menu();
        var page = screen.Window(Title(texts => texts[MainMenuText.NewGame]), 1080, 640, gwn_menu.LeaveForMainMenu);
        Steps(page.Top(36, 16), window);
        // Taken before `Footer` cuts its strip from the page, so the story cards have the whole
        // height, unlike the three pages grouped afterwards.
        var stories = page.Group("Story");
        var (back, _, next) = Footer(page);
        window.button_back = back.GuiButton(BackWord, icon: "left");
        window.button_ok = next.GuiButton(Other(CampaignText.Next), icon: "right", main: true);
        window.window =
        [
            Difficulty(page.Group("Difficulty"), window),
            Names(page.Group("Names"), window),
            Homeland(page.Group("Homeland"), window),
            Stories(stories, window),
        ];
        screen.Root.Add(new HotKey(Key.Enter, window.Next));
        return screen.Root.Add(window).Entity;
    }

    /// <summary>The names of the pages, with the open one lit.</summary>
    private static void Steps(Area line, gwn_player_menu window)
    {
        // Same order as the pages in `window.window`, since the position here is compared with
        // `window_index`.
        Words[] names = [Other(CampaignText.Difficulty), Title(texts => texts[ButtonText.Name]), Title(texts => texts[ButtonText.Homeland]),
            Other(CampaignText.WhoAreYou)];
        foreach (var (number, place) in line.Columns(names.Length, 12).Index())
        {
            var bar = place.Bottom(4, 2).Image("skin/white");
            var name = place.Strong(names[number], 19, Align.Center);
            // The name is coloured first because the bar borrows its colour and alters just the
            // alpha.
            Words.Live(() => window.window_index == number ? "open" : "").Bind(bar.Entity, state =>
            {
                name.Color = state == "" ? Palette.FadedInk : Palette.Blood;
                bar.Color = name.Color.WithAlpha(state == "" ? 0.3f : 1);
            });
        }
    }

    private static Entity Difficulty(Area page, gwn_player_menu window)
    {
        var board = page.Left(420, 40).Panel(Ground.Board, 32);
        var marks = board.Bottom(52).Columns(Info.difficulties.Length, 24);
        foreach (var (level, mark) in marks.Index())
        {
            // The slider is made further down, which works because the lambdas look up the field
            // when they run. It alone holds the chosen level; the marks write to it and read it
            // back.
            mark.IconButton(Info.res_icon_difficulty.path[level], () => window.slider_difficulty.value = level);
            Follow(mark.Image(), () => window.slider_difficulty.value == level ? "skin/selection" : "");
        }

        window.slider_difficulty = board.Bottom(48, 12).Inset(14, 0).GuiSlider(0, marks.Length - 1);
        window.slider_difficulty.draw_value = false;
        var caption = window.slider_difficulty.gui_style_text!;
        (caption.Alignment, caption.Font) = (Align.Center, Typeface.Strong);
        window.lab_difficulty = board.Middle(200, 200).GuiPicture();

        // `Rule` takes the next row from this queue, so the order of the calls below is the order
        // on the screen. The eight calls use up the eight rows; a ninth would throw unless a row
        // is added here.
        var rows = new Queue<Area>(page.Rows(8, 4));
        window.lab_money = Rule("money");
        window.lab_dif_level = Rule("star");
        window.lab_dif_retreat = Rule("boots");
        window.lab_dif_spirit = Rule("spirit");
        window.lab_dif_food = Rule("food");
        window.lab_dif_stamina = Rule("health");
        window.lab_dif_food_animal = Rule("horse");
        window.lab_dif_item_permision = Rule("armour");
        return page.Entity;

        gui_label Rule(string icon)
        {
            var row = rows.Dequeue().Panel(Ground.Well).Inset(6, 0);
            row.Left(row.Height, 14).Image(icon);
            return row.GuiLabel(size: 19);
        }
    }

    private static Entity Names(Area page, gwn_player_menu window)
    {
        Framed(page.Left(560, 40), "pictures/modes/BattleOfNations").Crops = true;
        var form = page.Middle(page.Width, 230);
        form.Heading(Other(CampaignText.YourName));
        window.lab_name = form.Top(44, 44).GuiField();
        form.Heading(Other(CampaignText.YourState));
        window.lab_clan_name = form.Top(44).GuiField();
        return page.Entity;
    }

    private static Entity Homeland(Area page, gwn_player_menu window)
    {
        var side = page.Left(320, 24);
        side.Top(28).Strong(Other(CampaignText.WhereYouBegin), 18, Align.Center);
        window.list_clan = side.GuiList<gui_list>(38);

        var land = CampaignLand.Of(Info.mod);
        Follow(page.Left(72, 14).Against(Align.Top, 72, 136).Image(), () => $"banners/{window.Homeland}");
        var frame = page.Panel(Ground.Slate, 6);
        // The smaller ratio lets the whole land fit: a frame of 600 by 400 and a land of 1000 by
        // 1000 give 0.4, and so a chart of 400 by 400.
        float scale = MathF.Min(frame.Width / land.Size.X, frame.Height / land.Size.Y);
        var chart = frame.Middle(land.Size.X * scale, land.Size.Y * scale);
        chart.Image($"campaign/chart/{Info.mod}");
        var holdings = CampaignPlaces.Read(Info.mod).Places.Where(place => place.Unit.type == EnumGlobalUnitType.TownCastle);
        foreach (var place in holdings)
        {
            // Spots count from the land's middle with y upward, while `Move` counts y downward,
            // hence the minus. At a scale of 0.4 the spot (100, 50) lands 40 right of the middle
            // and 20 above it.
            var spot = chart.Middle(22, 26).Move(place.Spot.X * scale, -place.Spot.Y * scale);
            Follow(spot.Image(), () => place.Unit.clan == window.Homeland ? $"arms/{window.Homeland}" : "");
        }

        return page.Entity;
    }

    private static Entity Stories(Area page, gwn_player_menu window)
    {
        // Three rows of three, read row by row. A card's place, counted from 0, is the story's
        // number in `StoryIcons` and `Info.start_history`, so the middle card is story 4.
        window.button_history = [.. page.Rows(3, 12).SelectMany(row => row.Columns(3, 12)).Select(Story)];
        return page.Entity;
    }

    /// <summary>A card with the story's name and the skills that it is best at.</summary>
    private static gui_button2 Story(Area card, int number)
    {
        var button = card.GuiButton();
        var room = card.On(Ground.Board).Inset(18);
        room.Left(64, 14).Middle(64, 64).GuiPicture(StoryIcons[number]).depth--;
        room.Top(30, 4).GuiLabel(Title(texts => texts.gwn_start_history[number]), 20, font: Typeface.Strong).depth--;
        // Points of 0, 3, 5, 1, 2, 3 leave 5, 3, 3, 2 on the card: zeros are dropped, four are
        // taken, and equal points keep the order of the skills because the sort is stable.
        var gifts = Info.start_history[number].skill.Index().Where(gift => gift.Item > 0).OrderByDescending(gift => gift.Item);
        foreach (var (skill, points) in gifts.Take(4))
        {
            var line = room.Top(21, 0).GuiLabel(Title(texts => sc_language.Join($"+{points}", " ", texts.skills[skill])), 15);
            line.gui_style!.TextColor = Palette.PaleGold;
            line.depth--;
        }

        return button;
    }

    private static Words Other(CampaignText row) => Title(texts => texts[row]);
}
