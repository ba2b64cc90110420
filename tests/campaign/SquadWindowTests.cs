using Drel;
using Oathfield.Tools;
using static Drel.wn_squad_units;
using static Oathfield.Tests.LiveCampaign;

namespace Oathfield.Tests;

public sealed class SquadWindowTests : IDisposable
{
    private readonly LiveCampaign campaign = new();

    public SquadWindowTests()
    {
        Veterans.Stock();
        Info.difficulty = Info.difficulties.Index().First(each => each.Item.squad_fight_spirit).Index;
    }

    private static ClassGlobalMapUnit Army => Info.player_global_unit;

    private static string Hint => Windows.window_help_simple.Entity.Active ? Windows.window_help_simple.text_info.Text
        : Windows.window_help_simple_money.Entity.Active ? Windows.window_help_simple_money.text_info.Text
        : "";

    public void Dispose()
    {
        Assert.Equal(0, campaign.Stage.Journal.ErrorCount);
        campaign.Dispose();
    }

    [Theory]
    [InlineData(One, 350, 99, 1)]
    [InlineData(Entry, 350, 99, 3)]
    [InlineData(Entry, 100, 99, 1)]
    [InlineData(Entry, 99, 99, 0)]
    [InlineData(Entry, 350, 2, 2)]
    [InlineData(Everyone, 5000, 99, 6)]
    public void PromotionGoesAsFarAsExperienceAndMoneyAndLosesNobody(int whom, int experience, int affordable, int promoted)
    {
        var entry = Army.unit[3];
        Army.unit.RemoveRange(4, Army.unit.Count - 4);
        Player.ColculateSolders();
        entry.experience = experience;
        var window = OpenUnits(EnumGwnTypeUnits.squad, Army, Army.unit, 5);
        var target = Info.GetClanUnit(entry.clan, Info.GetClanUnit(entry).next_solder[0]);
        int price = target.price_index * target.level * 5;
        SetMoney(price * affordable);
        var men = (Army.unit_count, Army.unit_alive_count);

        window.SelectUnit_0(3);
        window.ButtonLevelUp(whom);
        if (whom == One)
        {
            window.ButtonLevelUpYpply(One);
        }

        Assert.Equal(promoted, Army.unit.Where(each => each.type == target.type && each.clan == target.clan).Sum(each => each.count));
        Assert.Equal(price * (affordable - promoted), Info.money);
        Assert.Equal(experience - 100 * promoted, entry.experience);
        Assert.Equal(men, (Army.unit_count, Army.unit_alive_count));
        Assert.DoesNotContain(Army.unit, each => each.count < 1);
    }

    [Theory]
    [InlineData(99, 99, 1, 5, null)]
    [InlineData(2, 99, 1, 2, HintText.NoMoney)]
    [InlineData(99, 3, 1, 3, HintText.SquadFull)]
    [InlineData(99, 99, 40, 0, HintText.LevelTooLow)]
    public void RecruitsLeaveThePoolAsTheyArePaid(int affordable, int room, int level, int hired, HintText? refusal)
    {
        var pool = new ClassGlobalMapUnit { unit = [ClassGlobalTypeUnit.Of(Army.unit[2].clan, Army.unit[2].type, 5)] };
        var kind = Info.GetClanUnit(pool.unit[0]);
        kind.level = level;
        LeaveRoom(room);
        int price = kind.price_index * level * 50, men = Army.unit_count;
        SetMoney(price * affordable);

        var window = OpenUnits(EnumGwnTypeUnits.tavern, pool, pool.unit, 50);
        Assert.Equal(refusal == HintText.LevelTooLow ? 0 : price * Math.Min(room, 5), window.PriceOfEveryone());
        window.ButtonRecruit(Everyone);

        Assert.Equal((men + hired, 5 - hired), (Army.unit_count, pool.unit.Sum(entry => entry.count)));
        Assert.Equal(price * (affordable - hired), Info.money);
        Assert.Equal(refusal is { } row ? sc_language.instance[row] : "", Hint);
        Windows.Close();
        Assert.Equal("", Hint);
    }

    [Fact]
    public void PrisonersAreReckonedInRespectAndSpiritOnClosingOrSoldForMoney()
    {
        var (men, money, respect, spirit) = (Army.unit_count, Info.money, Info.respect, Info.spirit);
        var window = OpenUnits(EnumGwnTypeUnits.prisoners, Army, Army.prisoner, 30);
        window.ButtonRecruit(One);
        window.ButtonDisband(One);
        window.ButtonDisband(One);
        Assert.Equal((men + 1, money, respect), (Army.unit_count, Info.money, Info.respect));
        Windows.Close();
        Assert.Equal((respect + 5, spirit - 10), (Info.respect, Info.spirit));

        int worth = Army.prisoner.Sum(entry => entry.count * Info.GetClanUnit(entry).level * Info.GetClanUnit(entry).price_index * 30);
        OpenUnits(EnumGwnTypeUnits.prisoners_sell, Army, Army.prisoner, 30).ButtonSell(Everyone);
        Windows.Close();
        Assert.Empty(Army.prisoner);
        Assert.Equal((men + 1, money + worth, respect + 5), (Army.unit_count, Info.money, Info.respect));
    }

    [Fact]
    public void DisbandingSparesHeroesAndAsksBeforeTheWholeArmyGoes()
    {
        var (men, money) = (Army.unit_count, Info.money);
        var window = OpenUnits(EnumGwnTypeUnits.squad, Army, Army.unit, 5);
        window.ButtonDisband(Entry);
        window.ButtonDisbandAll();
        Assert.Equal((men, DisbandQuestion), (Army.unit_count, window.fon_windows.current_window));

        window.SelectUnit_0(Army.unit.Count - 1);
        int last = window.select_unit_type!.count;
        window.ButtonDisband(Entry);
        Assert.Equal((men - last, Army.unit[^1]), (Army.unit_count, window.select_unit_type));

        window.ButtonDisbandAll();
        Stage.Current.Tap(Key.Enter);
        Assert.Equal((2, money), (Army.unit_count, Info.money));
        Assert.False(window.disband.Entity.Active);
    }

    [Fact]
    public void AnExchangeKeepsEveryManAndEveryCharacterInHisPlace()
    {
        var lord = Encounters.ForeignLord();
        var other = lord.global_unit;
        other.recruit = 1;
        var (own, all, fit) = (Army.unit_count, Army.unit_count + other.unit_count, Army.unit_alive_count + other.unit_alive_count);
        Windows.OpenExchangeUnits(Player, lord, 1);
        var window = Windows.Opened<gwn_units_town>()!;

        Press(window.button_give);
        Assert.Equal(own, Army.unit_count);
        Press(window.button_give_all);
        Assert.Equal((2, all - 2, own - 2), (Army.unit.Count, other.unit_count, window.player_relation));
        Press(window.button_take_all);
        Assert.Equal((all - 1, fit), (Army.unit_count, Army.unit_alive_count + other.unit_alive_count));
        Assert.True(Info.GetClanUnit(Assert.Single(other.unit)).character);
    }

    [Theory]
    [InlineData(2, 99, 1, HintText.CannotTakeSoldiers)]
    [InlineData(5, 3, 3, HintText.SquadFull)]
    public void AGarrisonKeepsItsLastManAndThoseWhoFindNoRoom(int garrison, int room, int taken, HintText refusal)
    {
        var town = Encounters.ForeignPlace(Encounters.Town);
        (town.global_unit.recruit, town.global_unit.unit) = (1, [ClassGlobalTypeUnit.Of(Army.unit[2].clan, Army.unit[2].type, garrison)]);
        LeaveRoom(room);
        int men = Army.unit_count;
        Windows.OpenExchangeUnits(Player, town, 1);

        Press(Windows.Opened<gwn_units_town>()!.button_take_type);

        Assert.Equal((men + taken, garrison - taken, refusal),
            (Army.unit_count, town.global_unit.unit_count, (HintText)Windows.help_simple_index));
    }

    [Fact]
    public void ATreatCheersLessEachTimeAndTheBudgetHasFiveSteps()
    {
        Info.spirit = 0;
        SetMoney(15000);
        Windows.OpenWindow(EnumGWN.up_spirit, true);
        var treats = Windows.Opened<gwn_spiritup>()!;
        treats.inventory.select_num = 1;
        Press(treats.button_buy, times: 4);
        Assert.Equal((50 + 25 + 16, 0), (Info.spirit, Info.money));

        SetMoney(200_000);
        Info.spirit = sc_info.FullScale;
        Press(treats.button_buy);
        (Info.spirit, Info.difficulty) = (0, 0);
        Press(treats.button_buy);
        Assert.Equal(200_000, Info.money);

        Windows.OpenWindow(EnumGWN.create_solders, true);
        var own = Windows.Opened<gwn_create_solders>()!;
        Press(own.button_up_level, times: 6);
        Assert.Equal((5, 50_000, false), (Info.max_price_level, Info.money, own.up_level.Entity.Active));
    }

    [Fact]
    public void PointsFlowFromABaseSkillToItsSkillsAndCanBeUndone()
    {
        var hero = Info.GetClanUnit(Army.unit[1]);
        hero.skills.score = 1;
        var (pool, score, health) = (hero.skills.base_skill[0].score_skills, hero.GetSkill(EnumSkill.Health), hero.health);
        var units = OpenUnits(EnumGwnTypeUnits.squad, Army, Army.unit, 5);
        units.SelectUnit_0(1);
        units.ButtonLevelUp(One);
        var window = Windows.Opened<gwnui_skills>()!;
        Assert.Same(hero, window.unit);

        window.PressButtonBaseSkillPlus(0);
        window.PressButtonBaseSkillPlus(0);
        for (int i = 0; i < pool + 20; i++)
        {
            window.PressButtonSkillPlus((int)EnumSkill.Health);
        }

        Assert.Equal((0, score + pool + 15, health + 10 * (pool + 15)), (hero.skills.score, hero.GetSkill(EnumSkill.Health), hero.health));
        window.PressButtonUndo();
        Assert.Equal((1, score, health), (hero.skills.score, hero.GetSkill(EnumSkill.Health), hero.health));

        window.PressButtonNextUnit();
        Assert.Same(Info.player_unit, window.unit);
        window.Back();
        Assert.Equal((EnumGWN.units, null), (Open, Windows.menu_skills_unit));
    }

    [Fact]
    public void ALevelThatWaitsOpensTheSkillsAfterTheListOfSoldiersHasClosed()
    {
        Windows.OpenUnits(EnumGwnTypeUnits.squad, Army, Army.unit, SoldierPrice);
        var list = Windows.Opened<wn_squad_units>()!;
        Info.AddLevel(Info.player_unit);
        list.Escape();
        campaign.Stage.Tick(3);
        Assert.False(list.Entity.Active);

        // A man who knows no craft has no title.
        Assert.Equal(Info.player_name, Windows.Opened<gwnui_skills>()!.text_name.Text);
    }

    [Fact]
    public void ALevelGainedInBattleIsSpentThere()
    {
        Encounters.Attack(Encounters.ForeignLord());
        Windows.OpenWindow(EnumGWN.fight, true);
        Windows.Opened<wn_global_fight>()!.ButtonFight();
        Windows.Opened<wn_fight_settings>()!.Fight();
        campaign.Stage.TickUntil(() => sc_game.instance.Alive() && sc_game.instance.script_player.Alive(), seconds: 30);
        campaign.Stage.Tick(60);

        sc_game.instance.script_player!.AddExperience(Info.skill_info.experience_max[0] + 1);
        var window = Entity.FindComponent<gwnui_skills>()!;
        int strength = Info.GetBaseSkill(EnumBaseSkill.Strength);
        window.PressButtonBaseSkillPlus(0);
        window.Back();

        Assert.Equal((strength + 1, false, 2), (Info.GetBaseSkill(EnumBaseSkill.Strength), Info.add_level, window.units.Count));
        Assert.Equal(EnumWindow.none, windows.instance.current_window);
    }

    [Fact]
    public void AnArmyIsFormedFromFreeLordsAndEndsWithItsLastLord()
    {
        Player.CheckNewClan(Encounters.ForeignLord().global_unit.clan);
        Encounters.Crown();
        Info.player_unit.skills.skill[(int)EnumSkill.Leadership].score = 100;
        var window = (wn_army_controll)Windows.OpenWindow(EnumGWN.army, true)!;
        int armies = window.clan_ai.armies.Count;
        window.CreateArmy();
        window.SelectLordsApply();
        Assert.Equal(armies, window.clan_ai.armies.Count);

        window.CreateArmy();
        window.windows[1].slider[0].Value = 2;
        campaign.Stage.Tick();
        window.SelectLordsApply();
        var army = window.current_army!;
        Assert.Equal((2, wn_army_controll.ArmyActions), (army.units.Count, window.fon_windows.current_window));

        window.AddArmy(army);
        window.lord_elements.ForEach(tile => tile.SelectThumbler());
        Assert.Empty(window.GetSelectedLords().Intersect(army.units));
        window.OpenWindow(wn_army_controll.EnumWindow.ArmyControll);

        for (int i = 0; i < 2; i++)
        {
            window.army_elements[armies].lord_elements[0].SelectThumbler();
            window.RemoveLord();
        }

        Assert.Equal((armies, null, false), (window.clan_ai.armies.Count, window.current_army, window.army_elements[armies].Entity.Active));
    }

    [Fact]
    public void AFallenLordIsListedWithAnEmptyBar()
    {
        var lord = Encounters.ForeignLord();
        lord.global_unit.commander.count_alive = 0;
        Windows.OpenSquadOf(lord);
        var row = (ui_unit)Windows.Opened<wn_squad_units>()!.list_units.elements[0];
        Assert.Equal(0, row.bar_health.image_bar!.Fill);
    }

    private static wn_squad_units OpenUnits(EnumGwnTypeUnits mode, ClassGlobalMapUnit owner, List<ClassGlobalTypeUnit> entries, int price)
    {
        Windows.OpenUnits(mode, owner, entries, price);
        return Windows.Opened<wn_squad_units>()!;
    }

    private static void LeaveRoom(int places)
    {
        Army.unit[2].AddCount(Info.GetLidership() - Army.unit_count - places, true);
        Player.ColculateSolders();
    }

    private void Press(gui_button2 button, int times = 1)
    {
        for (int i = 0; i < times; i++)
        {
            campaign.Stage.Tick();
            button.down_pressed = true;
            campaign.Stage.Tick();
        }
    }
}
