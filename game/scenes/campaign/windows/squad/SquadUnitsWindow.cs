using Drel;
using Oathfield.Art.Skinning;
using static Drel.wn_squad_units;
using static Oathfield.Scenes.CampaignParts;
using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

/// <summary>The layout of the list of soldiers: entries at the left of the figure, the chosen kind and its buttons at the right.</summary>
internal static class SquadUnitsWindow
{
    private const float RowHeight = 64;
    private const float RowWidth = SideWidth - 96;

    private static readonly Vector2 SkillSize = new(47, 56);

    private static Words Upgrade => Say(texts => texts[CampaignText.Upgrade]);

    [Resource(CampaignWindows.Folder + nameof(EnumGWN.units))]
    private static Entity Build()
    {
        var screen = Ui.Screen("Soldiers");
        var window = new wn_squad_units();
        var left = SidePage(screen, Align.Left, SideWidth, out var leftTitle);
        var right = SidePage(screen, Align.Right, SideWidth, out var rightTitle);
        window.text_units = TitleOn(leftTitle);
        TitleOn(rightTitle, Words.Live(() => window.select_unit is { } kind ? Info.GetUnitName(kind) : ""));

        Keep(screen.Root, () => WindowKit.Show(right.Entity, window.select_unit is not null));

        window.bar_squad = Gauge(left.Top(26), Palette.Leaf);
        var foot = left.Bottom(44, 12);
        foot.Left(160, 24).Button(BackWord, window.BackRoot, "left");
        foot.Count("money", Money, 19);
        left.Bottom(20, 6).Text(Say(texts => Payroll(window, texts)), 16, Align.Center);
        window.list_units = ListOf(left.Panel(Ground.Well).List(), () => Row(price: null));

        Actions(right.Bottom(132).Stack(4, align: Align.Bottom), window);
        Describe(right, window);
        window.fon_windows = screen.Root.Add<ui_windows>();
        window.fon_windows.windows = [Promotion(screen, window), new(), new(), Question(screen, window)];
        return screen.Root.Add(window).Entity;
    }

    private static void Describe(Area page, wn_squad_units window)
    {
        var facts = page.Top(28).Columns(2);
        window.text_level = facts[0].Count("star", size: 17);
        window.text_price = facts[1].Count("money", size: 17);
        window.bar_defence = Gauge(page.Top(24), Palette.Lapis);
        var training = Gauge(page.Top(24, 12), Palette.Gold);
        page.Bottom(22, 4).Text(Say(texts => Pay(window, texts)), 16, Align.Center);
        var named = page.Bottom(22, 4).Strong(size: 16, align: Align.Center);
        var skills = page.Group("Skills");
        skills.Entity.Add(new UiGridLayout { CellSize = SkillSize, Spacing = new Vector2(4) });
        window.list_skills = skills.Entity.Add(new Drel.ui_list { element = new Template("Skill", () => SkillCell(window, named)) });
        Keep(page.Root, () =>
        {
            WindowKit.Show(window.text_level.Entity.Parent, window.select_unit is not null);
            WindowKit.Show(window.text_price.Entity.Parent, window.select_unit is { character: false });
            ShowTraining(training, window);
        });
    }

    /// <summary>How near an entry of the player's army is to its next promotion.</summary>
    private static void ShowTraining(ui_bar bar, wn_squad_units window)
    {
        WindowKit.ShowObjectOf(bar, window is { Mode: EnumGwnTypeUnits.squad, select_unit.next_solder.Length: > 0 });
        if (window.select_unit_type is not { } entry)
        {
            return;
        }

        bar.SetValue((int)Drel.Functions.Percent(entry.experience, entry.experience_max));
        bar.SetText(sc_language.Join(sc_language.instance[CampaignText.Experience], "  ", $"{entry.experience}/{entry.experience_max}"));
    }

    private static void Actions(Area stack, wn_squad_units window)
    {
        var entry = Words.Live(() => $"×{window.select_unit_type?.count}");
        var promote = Group(stack, default, window.ButtonLevelUp, Upgrade, "up", Words.Live(() => $"×{Ready(window)}"));
        var sell = Group(stack, Say(texts => Proceeds(window, texts)), window.ButtonSell, Say(texts => texts[TradeText.Sell]), "money",
            entry);
        var hire = Group(stack, Say(texts => Outlay(window, texts)), window.ButtonRecruit, Say(texts => texts[CampaignText.Recruit]),
            "plus", entry);
        hire.Note(Say(texts => $"{texts[ReportText.Respect]} -{RespectPerPrisoner}"
            + (Info.GetDifficultyClass().squad_fight_spirit ? $",  {texts[ReportText.Spirit]} -{SpiritPerPrisoner}" : "")));

        var dismiss = Say(texts => window.Mode == EnumGwnTypeUnits.squad ? texts[ArmyText.Disband] : texts[CampaignText.Release]);
        var release = Group(stack, default, Disband, dismiss, "minus", entry, main: false);
        release.Note(Say(texts => $"{texts[ReportText.Respect]} +{RespectPerPrisoner}"));

        // In this group the button for everyone is child 1.
        release.Entity.Children[3].SiblingIndex = 1;
        (window.level_up, window.sell, window.recruit, window.disband) = (promote.Rect, sell.Rect, hire.Rect, release.Rect);

        void Disband(int whom)
        {
            if (whom == Everyone)
            {
                window.ButtonDisbandAll();
            }
            else
            {
                window.ButtonDisband(whom);
            }
        }
    }

    /// <summary>How many of the chosen entry have the experience for a promotion.</summary>
    private static int Ready(wn_squad_units window) =>
        window.select_unit_type is { experience_max: > 0 } entry ? Math.Min(entry.experience / entry.experience_max, entry.count) : 0;

    private static string Proceeds(wn_squad_units window, sc_language texts) => sc_language.Pair(
        texts[CampaignText.SellAll], window.global_units.Sum(entry => entry.count * window.HeadPrice(Info.GetClanUnit(entry))));

    /// <summary>What the button for everyone would cost, which can be a beginner's whole purse. Prisoners join for nothing.</summary>
    private static string Outlay(wn_squad_units window, sc_language texts) =>
        window.Mode == EnumGwnTypeUnits.prisoners ? "" : sc_language.Pair(texts[CampaignText.Total], window.PriceOfEveryone());

    private static string Pay(wn_squad_units window, sc_language texts) => window.select_unit is { character: false } kind
        ? sc_language.Pair(texts[TradeText.WeeklyPay], Info.PayOf(kind))
        : "";

    private static string Payroll(wn_squad_units window, sc_language texts) => window.Mode == EnumGwnTypeUnits.squad_other ? ""
        : sc_language.Pair(sc_language.Join(texts[HudText.Squad], ", ", texts[TradeText.WeeklyPay]), sc_global_game.instance.Payroll);

    /// <summary>Child 0 is the ground; then come the buttons for one man, for his entry and for everyone. Gives a note's room.</summary>
    private static Area Group(Area stack, Words note, Action<int> act, Words verb, string icon, Words entry, bool main = true)
    {
        var group = stack.At(0, 0, stack.Width, 64).Group("Buttons");
        var buttons = group.Bottom(44, 0);
        var (right, middle) = (buttons.Right(80, 4), buttons.Right(68, 4));
        var ground = group.Group("Ground");
        ground.Note(note, align: Align.TopRight);

        // Seen while the first button is hidden, so that the last one still says what it does.
        ground.At(0, buttons.Box.Y, buttons.Width, buttons.Height).Button(verb, icon: icon).Interactable = false;
        buttons.Button(verb, () => act(One), icon, main);
        middle.Button(entry, () => act(Entry));
        right.Button(Say(texts => texts[CaptionText.Everyone]), () => act(Everyone));
        return group;
    }

    private static ui_windows.ClassWindow Promotion(Area screen, wn_squad_units window)
    {
        var page = Popup(screen, Upgrade, SideWidth + 16, 400, window.CloseLevelUpWindow, out var popup);
        var tally = page.Top(28).Columns(2);
        tally[0].Count("up", Words.Live(() => $"{Ready(window)} / {window.select_unit_type?.count}"), 18);
        tally[1].Count("money", Money, 18);
        var line = page.Bottom(44, 12);
        var byChance = line.Right(120, 4).Button(Say(texts => texts[ArmyText.AtRandom]), () => window.ButtonLevelUpYpply(Everyone));
        line.Right(60, 4).Button(Words.Live(() => $"×{Ready(window)}"), () => window.ButtonLevelUpYpply(Entry));
        line.Button(Upgrade, () => window.ButtonLevelUpYpply(One), "up", main: true);
        Keep(page.Root, () => byChance.Interactable = window.select_unit is { next_solder.Length: > 1 });
        popup.list = ListOf(page.Panel(Ground.Well).List(), () => Row(window.HeadPrice));
        return popup;
    }

    private static ui_windows.ClassWindow Question(Area screen, wn_squad_units window)
    {
        var page = Popup(screen, Say(texts => texts[ArmyText.Disband]), 520, 260, Close, out var popup);
        var answers = page.Bottom(44, 16).Columns(2, 16);
        page.Paragraph(Say(texts => texts[CampaignText.AskDisbandAll]), 19, Align.Center);
        ByEnter(answers[0].Button(Say(texts => texts[ButtonText.Yes]), () => window.ButtonDisband(Everyone), "check", main: true))
            .Clicked += Close;
        answers[1].Button(Say(texts => texts[ButtonText.No]), Close, "cross");
        return popup;

        void Close() => window.fon_windows.OpenWindow(-1);
    }

    /// <param name="price">What is asked for a kind, in a list of kinds.</param>
    private static Entity Row(Func<ClassGlobalUnit, int>? price)
    {
        var row = Ui.Element("Soldier", RowWidth, RowHeight);
        var button = row.AsButton();
        var room = row.Inset(4);
        var frame = room.Left(RowHeight - 8);
        frame.Image("skin/cell");
        var bust = frame.Inset(3).Image();
        float side = frame.Width * Busts.SignShare;
        var sign = frame.Against(Align.BottomRight, side, side).Move(3, 2).Image();
        var end = room.Right(price is null ? 28 : 72, 4);
        var mark = end.Middle(28, 44).Group("Promotion");
        mark.Top(24, 0).Image("up");
        mark.Entity.Active = false;
        var element = row.Root.Add(new ui_unit
        {
            buttons = [button],
            images = [sign],
            bar_health = Gauge(price is null ? room.Bottom(14, 0).Top(10) : room.At(0, 0, 0, 0), Palette.Leaf),
            texts = [room.Paragraph(size: 16, align: Align.Left)],
            image_select = Selection(row),
            level_up = mark.Rect,
            level_up_count = mark.Strong(size: 16, align: Align.Center),
        });
        element.texts[0].Font = Typeface.Strong;
        if (price is not null)
        {
            end.Count("money", Words.Live(() => $"{price(element.Kind!)}"));
        }

        Keep(row.Root, () =>
        {
            button.Selected = element.image_select!.Enabled;
            if (bust.Sprite is null)
            {
                (bust.Texture, sign.Sprite) = (Busts.Of(element.Kind!), Busts.SignOf(element.Kind!));
            }
        });
        return row.Root;
    }

    private static Entity SkillCell(wn_squad_units window, UiText named)
    {
        var cell = Ui.Element("Skill", SkillSize.X, SkillSize.Y, Ground.World);
        cell.Entity.Add(new UiImage { Sprite = Ui.Picture("skin/cell") });
        var room = cell.Inset(4);
        var bar = Gauge(room.Bottom(7, 0), Palette.Gold);
        bar.colors = [Palette.Gold, Azure];
        var element = cell.Root.Add(new Drel.ui_element
        {
            bars = [bar],
            images = [room.Against(Align.Top, 30, 30).Image()],
            texts = [room.Strong(size: 15, align: Align.BottomRight)],
        });
        return cell.Root.Add(new Naming(named, () => SkillName(window.list_skills.elements.IndexOf(element)))).Entity;
    }

    private static string SkillName(int cell) => cell < ClassSkills.BaseSkillCount
        ? sc_language.instance.base_skills[cell]
        : sc_language.instance.skills[(int)Info.skill_info.skill_list[cell - ClassSkills.BaseSkillCount]];

    /// <summary>Writes the name of what the pointer rests on.</summary>
    private sealed class Naming(UiText line, Func<string> name) : Component, IPointerHandler
    {
        public void OnPointerEnter(PointerEvent pointer) => line.Text = name();

        public void OnPointerExit(PointerEvent pointer) => line.Text = "";

        protected override void OnDisable() => line.Text = "";
    }
}
