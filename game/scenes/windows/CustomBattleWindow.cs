using Oathfield.Art.Skinning;
using static Oathfield.Scenes.BattleWindows;
using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

/// <summary>The layout of the custom battle's set-up, and the two armies that it proposes.</summary>
internal static class CustomBattleWindow
{
    private const float PageWidth = 460;
    private const float RowWidth = PageWidth - 64 - 16 - 16;
    private const int LongestNumber = 4;

    /// <summary>A clan's soldiers are a recruit, then lines of so many ranks.</summary>
    private const int Ranks = 4;

    /// <summary>The men that either side begins with, line by line.</summary>
    private static readonly int[] ProposedMen = [30, 30, 20, 10, 10];

    [Resource(CustomBattle)]
    private static Entity Window()
    {
        MusterLords();
        var screen = Ui.Screen("Custom battle");
        var window = new wn_custom_battle
        {
            clan_element = new Template("Clan", ClanBlock),
            unit_element = new Template("Soldiers", SoldierRow),
            audio_source = Speaker(screen.Root, "touch"),
            FU_0 = [Army(EnumClanName.France, withPlayer: true)],
            FU_1 = [Army(EnumClanName.England, withPlayer: false)],
        };
        Side(window, 0, SidePage(screen, Align.Left, PageWidth, out var own), window.AddClanFU_0);
        Side(window, 1, SidePage(screen, Align.Right, PageWidth, out var enemy), window.AddClanFU_1);
        own.Text(Say(texts => texts.team_name[TeamRow(0)]), 22, Align.Center, Palette.PaleGold, Typeface.Title);
        enemy.Text(Say(texts => texts.team_name[TeamRow(1)]), 22, Align.Center, Palette.PaleGold, Typeface.Title);

        var foot = screen.Against(Align.Bottom, 280, 52, margin: 20);
        MenuButton(foot.Left(52));

        // The button tells what the tick in the player's row means.
        foot.Button(Say(texts => texts[window.spectator ? CampaignText.Spectator : CampaignText.Fight]), window.Play, icon: "sword",
            main: true);
        return screen.Root.Add(window).Entity;
    }

    /// <summary>
    /// The lords' clan also has the people of the towns, who are no soldiers. The heroes come first, as the player begins as the first.
    /// </summary>
    private static void MusterLords()
    {
        var lords = sc_info.instance.clan[(int)EnumClanName.Town];
        lords.units = [.. lords.units.Where(person => person.unit > 0).OrderByDescending(person => person.hero)];
        foreach (var (place, person) in lords.units.Index())
        {
            person.type = place;
        }
    }

    private static int TeamRow(int team) => sc_game.instance.team_info[team].all_mod.name;

    private static void Side(wn_custom_battle window, int team, Area page, Action addClan)
    {
        var totals = page.Bottom(34, 12);
        var engines = totals.Right(250).Group("Catapults");
        var game = sc_game.instance;
        Keep(page, () => engines.Entity.Active = game.game_setting.catapults && game.scrip_fight!.BringsCatapults(team));
        window.catapults_count[team] = engines.Right(64).Input("0", 2, content: FieldContent.Digits);
        engines.Right(30).Middle(30, 30).Image("catapult");
        engines.Text(Title(texts => texts[ShelfText.Catapults]), 17, Align.Right);
        window.text_count[team] = totals.Count("army", size: 20);
        window.content[team] = page.Panel(Ground.Well).List(12).Content;

        var plus = Ui.Element("Add clan", RowWidth, 36);
        plus.Middle(200, 36).Button(Say(texts => texts[ButtonText.State]), addClan, icon: "plus");
        plus.Root.SetParent(window.content[team].Entity, false);
        window.button_plus[team] = plus.Rect;
    }

    private static Entity ClanBlock()
    {
        var block = Ui.Element("Clan", RowWidth, 0);
        block.Root.Add(new UiListLayout { Spacing = 3, FitsContent = true });
        var row = new ui_cb_clan_element { content = block.Rect };

        var header = block.At(0, 0, RowWidth, 52).Panel(Ground.Board, 9);
        var arms = header.Left(34).Inset(0, -2).Image();
        Follow(arms, () => $"arms/{row.clan}");
        row.tra_minus = header.Right(34).IconButton("stamps/cross", row.RemoveClan).Rect;
        row.drop_down = header.DropDown(row.SelectClan);
        row.drop_down.Caption.Font = Typeface.Strong;
        row.text = row.drop_down.Caption;
        row.drop_down_controller = block.Root.Add(new ui_drop_down_controller { dropdown = row.drop_down });

        var plus = block.At(0, 0, RowWidth, 30).Clickable("skin/row", row.AddUnit, out var add);
        var caption = plus.Inset(13, 0);
        caption.Left(16, 16).Middle(16, 16).Image("stamps/plus", Palette.FadedInk);
        caption.Strong(Say(texts => texts[CampaignText.Recruit]), 15, color: Palette.FadedInk);
        row.button_plus = add.Rect;
        return block.Root.Add(row).Entity;
    }

    private static Entity SoldierRow()
    {
        var element = Ui.Element("Soldiers", RowWidth, 48);
        var row = new ui_cb_unit_element();
        element.AsButton("skin/row", row.SelectCurrentUnit);
        row.select = element.Image("skin/selection");
        row.select.Enabled = false;

        var line = element.Inset(4);
        var face = line.Left(34, 4);
        var end = line.Right(28, 4).Middle(28, 28);
        var number = line.Right(56, 4);
        var portrait = face.Image();
        row.tra_minus = end.IconButton("stamps/minus", row.RemoveUnit).Rect;
        row.toggle_spectator = end.Toggle(on: true);
        row.count = number.Input("0", LongestNumber, content: FieldContent.Digits);
        row.tra_count = row.count.Rect;
        row.avatar = number.Middle(34, 34).Image();
        row.tra_avatar = row.avatar.Rect;
        row.drop_down = line.DropDown(row.SelectUnit);
        (row.drop_down.Caption.FontSize, row.drop_down.Caption.WordWrap) = (14, true);
        element.Root.Add(new Portrait(row, portrait));
        return element.Root.Add(row).Entity;
    }

    private static ClassGlobalMapUnit Army(EnumClanName name, bool withPlayer)
    {
        int clan = (int)name;
        int lines = Math.Min((sc_info.instance.clan[clan].units.Length - 1) / Ranks, ProposedMen.Length);
        ClassGlobalTypeUnit Entry(int line, int rank, int men) => new() { clan = clan, type = 1 + line * Ranks + rank, count_alive = men };

        var army = new ClassGlobalMapUnit { clan = clan, player = withPlayer };
        army.unit.AddRange(Enumerable.Range(0, lines).Select(line => Entry(line, 1, ProposedMen[line])));
        army.unit[0].count_alive += ProposedMen[lines..].Sum();
        if (withPlayer)
        {
            // The player takes the place of one man of the first line, at its highest rank.
            army.unit[0].count_alive--;
            army.unit.Insert(0, Entry(0, Ranks - 1, 1));
        }

        return army;
    }

    /// <summary>Shows the picture of a row's kind of soldier.</summary>
    private sealed class Portrait(ui_cb_unit_element row, UiImage picture) : Component
    {
        protected override void OnLateFrame()
        {
            if (row.shown is { } entry)
            {
                picture.Sprite = sc_info.instance.GetUnitAvatar(sc_info.instance.GetClanUnit(entry));
            }
        }
    }
}
