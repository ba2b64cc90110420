/*
 * Checks the money side of a campaign: weekly pay and income, businesses, fame and booty. A test
 * sets up the state of a live campaign, calls the game's accounting methods directly and reads the
 * report lines and the purse afterwards. Profit and ProfitBuisness write to the same report, so it
 * has to be read between the two calls. The test class is built anew for every test, which gives
 * each one its own campaign.
 */
using Oathfield.Campaign;
using static Oathfield.Tests.LiveCampaign;

namespace Oathfield.Tests;

public sealed class AccountTests : IDisposable
{
    private const int France = (int)EnumClanName.France, England = (int)EnumClanName.England;

    private readonly LiveCampaign campaign = new();

    /// <summary>
    /// Built again at each access, so it follows the latest report.
    /// </summary>
    private static (AccountLine, int)[] Lines => [.. Game.profit.Select(line => ((AccountLine)line.type, line.money))];

    public void Dispose() => campaign.Dispose();

    [Fact]
    public void PayThatCannotBeMetBecomesDebtAndIsPaidOffLater()
    {
        var soldier = Info.GetClanUnit(Enlist(12, fit: 2));
        (soldier.level, soldier.price_index) = (3, 2);
        // Pay of 720 against a purse of 500 leaves 220 as debt, and the report closes with that
        // line instead of a total.
        SetMoney(500);
        Game.Profit();
        Assert.Equal([(AccountLine.Soldiers, -720), (AccountLine.Debt, -220)], Lines);
        Assert.Equal(EnumGWN.profit, Open);

        // The old debt goes out along with the new pay: 1000 - 720 - 220 leaves 60. The repayment
        // has no line, so the total still says -720.
        SetMoney(1000);
        Game.Profit();
        Assert.Equal([(AccountLine.Soldiers, -720), (AccountLine.Total, -720)], Lines);
        Assert.Equal((60, 0), (Info.money, Info.dept));
    }

    [Fact]
    public void AKingHasIncomeGarrisonsAndTribute()
    {
        var town = TownOf(France);
        town.NewClan(0);
        town.global_unit.profit = 1000;
        Info.SetKing(Player, ClassGlobalMapUnit.KingTitle);
        (Info.clan[England].tribute, Info.clan[France].tribute_my) = (20, 10);
        // Taken after the set-up, so that the differences below come from the accounting alone.
        int before = Info.money, respect = Info.GetRelation(0, England).respect;
        Game.Profit();

        // A type that appeared twice in the report would throw here, and so would a missing one
        // when it is looked up below.
        var money = Lines.ToDictionary();
        Assert.Equal((-7 * town.power / town.power_index, 0), (money[AccountLine.Garrisons], money[AccountLine.Castles]));
        Assert.InRange(money[AccountLine.Towns], 750, 1499);
        Assert.InRange(money[AccountLine.TributePaid], -90, -50);
        int englishLand = Info.clan[England].building.Sum(place => Info.global_unit[place].profit);
        // England pays the player a share of what its places earn, between an eleventh and a
        // fifth, and its respect falls by 2 or 3 for it.
        Assert.InRange(money[AccountLine.Tribute], englishLand / 11, englishLand / 5);
        Assert.InRange(Info.GetRelation(0, England).respect - respect, -3, -2);
        Assert.Equal(Info.money - before, money[AccountLine.Total]);
    }

    [Fact]
    public void SharesAndBusinessesPayOnlyInPeace()
    {
        var town = TownOf(France).script_build!;
        town.old_buisness[0] = town.old_buisness[5] = true;
        // This business has two products in stock and two workers. It must not show up in the
        // first report, only in the second.
        town.create_buisness[2] = new() { type = 1, start = true, trader = true, provider = true, workers_count = 2, product = [58, 58] };
        Game.Profit();
        Assert.Equal([AccountLine.Soldiers, AccountLine.Henhouses, AccountLine.Barns, AccountLine.Total], Lines.Select(line => line.Item1));
        Game.ProfitBuisness();
        // The last line is cut off because it is the total. Two workers cost 200 together, and the
        // two products bring their full price.
        Assert.Equal(
            [
                (AccountLine.Rent, -Info.buisnese_create[1].build_price), (AccountLine.Sellers, -450), (AccountLine.Suppliers, -380),
                (AccountLine.Workers, -200), (AccountLine.Henhouses, 2 * Info.objects[58].price),
            ],
            Lines[..^1]);
        Assert.Empty(town.create_buisness[2].product);

        // War with the town's owner stops both kinds of income, although the shares and the
        // running business are still there.
        Game.DeclareWarSingle(France, 0, false, 0, "", false);
        Game.Profit();
        Game.ProfitBuisness();
        Assert.Equal([AccountLine.Soldiers, AccountLine.Total], Lines.Select(line => line.Item1));
    }

    [Fact]
    public void ProductionIsBoundByHandsFeedMoneyAndRoom()
    {
        const int Feed = 62, Eggs = 58;
        (Info.objects[Feed].price, Info.objects[Eggs].price) = (15, 50);
        // One worker can tend 2 of the 10 animals, and each gives 2 products, so a round makes 4.
        var kind = Info.buisnese_create[1];
        (kind.animal_productivity, kind.one_worker_animals, kind.product_procent, kind.food, kind.products) = (2, 2, 99, [Feed], [Eggs]);
        var coop = TownOf(France).script_build!.create_buisness[0];
        (coop.type, coop.start, coop.provider, coop.animals_count, coop.workers_count) = (1, true, true, 10, 1);
        // Enough for four units of feed at 15, with 14 over, which is too little for a fifth.
        SetMoney(4 * 15 + 14);
        Game.AddProductBuisness();
        Assert.Equal((4, 1, 14), (coop.product.Count, coop.food.Count, Info.money));
        Assert.Equal(["No money for supplier", "products +4"], News);

        // The stock now stands at 98, so another full round of 4 would overshoot. It has to stop
        // at 100 and report the full warehouse.
        coop.product.AddRange(Enumerable.Repeat(Eggs, 94));
        Game.AddProductBuisness();
        Game.AddProductBuisness();
        Assert.Equal((100, "Coop: full warehouses"), (coop.product.Count, News[^1]));
    }

    [Theory]
    [InlineData(50, 60, 100)]
    [InlineData(100, 19, 18)]
    [InlineData(200, 10, 0)]
    public void AVictoryIsWorthMoreAgainstTheOdds(int power, int fame, int respect)
    {
        var enemy = TownOf(England);
        (Player.power, enemy.power) = (power, 100);
        (Windows.unit_all_0, Windows.unit_all_1) = ([Player], [enemy]);
        // The first call works out the reward from the two sides set above, and the second adds it
        // to the player's totals.
        Game.FightInfo();
        Game.AddInfo();
        Assert.Equal((fame, respect), (Info.fame, Info.respect));
    }

    [Fact]
    public void BootyIsSharedWithAlliesAndWaitsForTheMap()
    {
        var (handOff, king) = (Game.script_fight, Info.global_unit[Info.clan[England].king]);
        king.unit = [king.commander, new() { clan = England, type = 1, count = 2000 }];
        // The army's totals have to be worked out again after its list of units was replaced.
        king.ColculateSolders();
        Info.GetClanUnit(England, 1).booty = [0, 58];
        (Player.global_unit.booting, Info.difficulty) = (0, 0);
        // The ally brings as many men as the player, so the objects are shared evenly, 13 each.
        handOff.FU_0 = [Player.global_unit, new() { index = 5, unit = [new() { count = Player.global_unit.unit_count }] }];
        handOff.FU_1 = [king];
        Game.Booty();
        // Ten coins for each of the 2000 men and the king himself: 10 * 2001 = 20010.
        Assert.Equal((20_010, 13, 13), (handOff.booty.money, handOff.info.player_count, handOff.info.friend_count));
        Assert.InRange(handOff.booty.objects.Count, 90, 160);
        Assert.InRange(handOff.prisoner.Single().count, 150, 250);

        // The booty has to outlast the reload, and its window opens on the map without being asked
        // for.
        campaign.Reload();
        campaign.Stage.Tick(5);
        Assert.Equal(EnumGWN.booty, Open);
    }
}
