using Oathfield.Scenes;

namespace Oathfield.Tests;

/// <summary>The rules of the state object, played on the real catalogue.</summary>
public sealed class RulesTests : IDisposable
{
    private const int Sword = 380, Bow = 556, Donkey = 130, Camel = 132, FirstHero = 60;

    private readonly Stage stage = new();
    private readonly sc_info info;

    public RulesTests()
    {
        stage.Build(() =>
        {
            CoreObjects.Build();
            StateObjects.InfoSimple();
            StateObjects.Info();
        });
        info = sc_info.instance;
    }

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData("", 500, 0, -700, 0, -200)]
    [InlineData("MzAw", 5, -250, 100, 150, 0)]
    [InlineData("not base64!", 40, -250, 60, 0, -150)]
    public void MoneyNeverFallsBelowZeroAndIncomePaysDebt(string stored, int money, int debt, int change, int moneyAfter, int debtAfter)
    {
        (info.money_current, info.money, info.dept) = (stored, money, debt);
        info.AddMoney(change);
        info.PayDept();
        Assert.Equal((moneyAfter, debtAfter, $"{moneyAfter}"), (info.money, info.dept, info.Decode(info.money_current)));
    }

    [Fact]
    public void OneCallGainsOneLevelAndTheLastKeepsAFullBar()
    {
        var player = info.player_unit;
        (player.level, player.skills.experience, player.skills.score) = (1, 90, 0);
        info.AddExperience(250);
        Assert.Equal((2, 240, 3, true), (player.level, player.skills.experience, player.skills.score, info.add_level));

        player.level = 49;
        info.AddExperience(info.skill_info.experience_max[48]);
        info.AddExperience(1);
        Assert.Equal((50, info.skill_info.experience_max[49]), (player.level, player.skills.experience));
    }

    [Theory]
    [InlineData(100, 100, 300)]
    [InlineData(60, 100, 220)]
    [InlineData(40, 100, 60)]
    [InlineData(40, 50, 30)]
    [InlineData(0, 0, 0)]
    public void WearAndHurtLowerThePrice(float condition, float health, int price)
    {
        info.objects[Donkey].price = 300;
        var item = new ClassInventoryItem { index = Donkey, condition = condition, health = health };
        Assert.InRange(info.CalculateItemPrice(item, 1f), price - 1, price);
    }

    [Fact]
    public void AMarketFollowsItsStockAndPaysLittleForWhatItSold()
    {
        var sword = new ClassInventoryItem { index = Sword };
        int group = (int)info.objects[Sword].price_type;
        var town = new sc_global_build { product_price = new int[info.product_price.Length], script_unit = new() { index = 7 } };
        Assert.Equal(25, info.GetPricePercent(town, group));

        town.product_price[group] = 2 * info.product_price[group].price_count;
        Assert.Equal(-16, info.GetPricePercent(town, group));

        info.player_global_unit.trading = 50;
        Assert.All([true, false], buy =>
            Assert.Equal(info.objects[Sword].price / 1.2, info.CalculateItemPrice(sword, town, true, buy), 1.5));
        sword.seller = town.script_unit.index;
        Assert.Equal(info.objects[Sword].price / 1.2 * 0.8, info.CalculateItemPrice(sword, town, true, _buy: false), 1.5);
    }

    [Fact]
    public void ItemsAndArmiesAreDescribed()
    {
        var sword = new ClassInventoryItem { index = Sword, condition = 19.9f };
        Assert.Equal("Damage-11.       Length-0.78m.        One-handed", info.GetObjectInfo(sword));
        Assert.Equal($" ({info.language.object_condition[(int)EnumObjectCondition.Rusty]})", info.GetItemCondition(sword));
        Assert.EndsWith(" - French(3/5)", info.GetUnitName(new ClassGlobalTypeUnit { clan = 10, type = 1, count = 5, count_alive = 3 }));
        Assert.Equal("Player", info.GetUnitName(new ClassGlobalTypeUnit()));

        info.difficulty = 2;
        info.objects[Bow].info[3] = 12.7f;
        Assert.Equal((false, "Required Agility - 12.7"),
            (info.CheckSkillPermissionSimple(info.player_unit, Bow), info.CheckSkillPermission(info.player_unit, Bow).text));
        info.player_unit.skills.base_skill[(int)EnumBaseSkill.Agility].score = 12;
        Assert.True(info.CheckSkillPermission(info.player_unit, Bow).permission);
    }

    [Fact]
    public void PackAnimalsAndShipsSetTheCapacities()
    {
        (info.objects[Donkey].info[0], info.objects[Camel].info[0]) = (10.7f, 5);
        info.GetInventory(EnumInventoryType.PackAnimals).AddRange(Functions.ReturnInvetoryItem([Donkey, Camel], -1, -1));
        info.GetInventory(EnumInventoryType.Ships).AddRange(Functions.ReturnInvetoryItem([95, 93], -1, -1));
        info.ColculateInventoryMax();
        info.ColculateShips();
        Assert.Equal([75, 75, 13, 13, 45, 99], info.inventory_max);
        Assert.Equal((18f, 115, 95), (info.overall_speed, info.overall_capacity, info.player_clan.ships[0]));

        info.inventory_max[(int)EnumInventoryType.Ships] = 2;
        Assert.False(info.AddInventory(EnumInventoryType.Ships, new ClassInventoryItem()));
    }

    [Fact]
    public void HeroesLeadThePlayersArmyAndLendItTheirSkills()
    {
        var (scout, surgeon) = (Entry(4, FirstHero), Entry(4, FirstHero + 6));
        info.GetClanUnit(surgeon).health = 1;
        var army = info.player_global_unit;
        army.unit = [Entry(0, 0), Entry(10, 1), scout, Entry(4, sc_info.FirstLord), surgeon];
        info.LoadPlayerUnits();
        info.SetSquadSkills(army);

        Assert.Equal([(0, 1), (FirstHero, 1), (FirstHero + 6, 0), (1, 1)], army.unit.Select(entry => (entry.type, entry.count_alive)));
        Assert.Equal(EnumUnitStatus.Squad, info.GetWhereabouts(info.current_mod.hero[0]).status);
        Assert.Equal((40, 1, 45, 2, 3), (army.scouting, army.scout, army.surgery, army.surgeon, army.character_counts));
        Assert.Equal(((int)EnumSkillManType.Scout, (int)EnumSkillManType.Medic), (scout.skill_type, surgeon.skill_type));
    }

    [Fact]
    public void ACompanionsDeadHorseLeavesThePlayersAlone()
    {
        const int Slot = (int)EnumUnitArmor.Horse;
        int horse = Recruit.Middling(EnumObjectType.Horses);
        var companion = info.GetClanUnit(4, FirstHero);
        info.player_global_unit.unit = [Entry(0, 0), Entry(4, FirstHero)];
        info.player_unit.SetItemIndex(Slot, horse);
        companion.SetItemIndex(Slot, horse);

        info.RemoveInventoryType(Functions.AddClassItemInventoryType(companion.item[Slot], EnumInventoryType.Equipment));
        Assert.Equal((horse, 0, 0), (info.player_unit.armor[Slot].value[0], companion.armor[Slot].value[0], companion.item[Slot].index));
    }

    [Fact]
    public void AFullFriendshipNeverCoolsAndHealthCountsInWholeHundredths()
    {
        ClassGlobalMapUnit[] lords = [new() { player_relation = 100 }, new() { player_relation = 99 }];
        Array.ForEach(lords, lord => lord.AddPlayerRelation(-50));
        Assert.Equal([100, 49], lords.Select(lord => lord.player_relation));

        info.player_unit.skills.skill[(int)EnumSkill.Health].score = 40;
        Assert.Equal(50, info.player_unit.GetMaxHealthPercent(50, factor: 3));
    }

    [Fact]
    public void SurgeryTurnsDeathsIntoWounds()
    {
        var (soldiers, losses) =
            (new ClassGlobalTypeUnit { clan = 10, type = 1, count = 2000, count_alive = 2000 }, new ClassAutoFightUnit());
        for (int i = 0; i < 2000; i++)
        {
            info.KillTypeUnit(new ClassGlobalMapUnit { surgery = 40 }, soldiers, losses, true);
        }

        Assert.InRange(losses.unit_1.Count, 910, 1050);
        Assert.Equal((losses.wounded_unit_1.Count, 0), (soldiers.count, soldiers.count_alive));
    }

    [Fact]
    public void AGivenUpCrownPassesOverThePlayer()
    {
        info.global_unit = [.. Enumerable.Range(0, 3).Select(index => new ClassGlobalMapUnit { index = index, clan = 5 })];
        info.clan[5].unit = [1, 0, 2];
        var lord = new Entity().Add(new sc_global_unit { global_unit = info.global_unit[1] });
        info.SetKing(lord, ClassGlobalMapUnit.KingTitle);
        Assert.Equal(1, info.clan[5].king);

        info.SetKing(lord, ClassGlobalMapUnit.NoTitle);
        Assert.Equal(2, info.clan[5].king);
        Assert.Equal([0, 0, 1], info.global_unit.Select(record => record.king));
    }

    [Fact]
    public void FitSoldiersMoveFirstAndEqualPricesKeepTheirOrder()
    {
        List<ClassGlobalTypeUnit> give = [new() { type = 2, count = 3, count_alive = 1 }], take = [];
        Functions.ReplaceGlobalTypeUnit(take, give, 0, true);
        Functions.ReplaceGlobalTypeUnit(take, give, 0, true);
        Assert.Equal((2, 1, 1, 0), (take.Single().count, take[0].count_alive, give[0].count, give[0].count_alive));
        Functions.AddGlobalTypeUnit(take, give, 0, true);
        Assert.Equal((3, 1, 0), (take.Single().count, take[0].count_alive, give.Count));

        var items = new[] { 5, -3, 0, 9, 5 }.Select((price, index) => new ClassInventoryItem { index = index, price = price }).ToList();
        Assert.Equal([3, 0, 4, 1, 2], Functions.ReturnInvetoryList(Functions.SortInvetoryItem(items)));
        Assert.Empty(items);
    }

    private static ClassGlobalTypeUnit Entry(int clan, int type) => new() { clan = clan, type = type };
}
