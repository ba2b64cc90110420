/*
 * Handles a stop at a town or village. Visit hires volunteers and, unless it is a village, sells,
 * buys food, hires in the tavern, invests and promotes, in that order, so the sales help to pay
 * for what follows. Trades go through Book, which compares the purse before and after, so the
 * tally shows what was really paid or earned. Spare, Affordable, FullPower and Larder are worked
 * out afresh at each reading, and the loops rely on this to stop in time.
 */
using Drel;

namespace Oathfield.Tools;

// What the plain player does in a town.
public sealed partial class Career
{
    private const int LeastLarder = 4;

    private static List<ClassInventoryItem> Goods => Info.GetInventory(EnumInventoryType.Goods);

    private static int Larder => Info.GetInventory(EnumInventoryType.Provisions).Count(IsFood);

    /// <summary>What is left of his money after a week's pay.</summary>
    private static int Spare => Info.money - Game.Payroll;

    /// <summary>The power of an army that his shares and a week's booty pay for, at ten coins a level.</summary>
    private static int Affordable => 100 + Game.buildings
        .Sum(town => Game.bisnes.Where((_, kind) => town.script_build!.old_buisness[kind]).Sum(share => share.profit)) / 20;

    /// <summary>
    /// Ten men of level 3 count as 30; this is the measure that Affordable limits.
    /// </summary>
    private static int FullPower => Army.unit.Sum(entry => entry.count * Info.GetClanUnit(entry).level);

    private static bool IsFood(ClassInventoryItem item) =>
        Info.objects[item.index].global_type == EnumObjectConditionGlobalType.Food && item.condition > 30;

    /// <summary>
    /// Too many goods are reason enough. A small larder counts just when he has over 300 coins, so
    /// a poor man goes on hunting.
    /// </summary>
    private static bool NeedsAMarket() => Goods.Count > 20 || Larder < 2 && Info.money > 300;

    private void Visit(sc_global_build town)
    {
        Hire(town.recruit, EnumGwnTypeUnits.volunteers, 5);
        if (town.script_unit.global_unit.type == EnumGlobalUnitType.Village)
        {
            return;
        }

        Sell(town);
        BuyFood(town);
        Hire(town.mercenary, EnumGwnTypeUnits.tavern, 50);
        Invest(town);
        // Shares that bring 400 in all allow 100 + 400 / 20 = 120; at that power or above nobody
        // is promoted.
        if (FullPower < Affordable)
        {
            Book("promotions", () =>
                Soldiers(EnumGwnTypeUnits.squad, Army, Army.unit, wn_squad_units.SoldierPrice).ButtonLevelUp(wn_squad_units.Everyone));
        }
    }

    private static wn_squad_units Soldiers(EnumGwnTypeUnits mode, ClassGlobalMapUnit owner, List<ClassGlobalTypeUnit> entries, int price)
    {
        Windows.OpenUnits(mode, owner, entries, price);
        return Windows.Opened<wn_squad_units>()!;
    }

    private void Book(string what, Action trade)
    {
        int before = Info.money;
        trade();
        // A trade that came to nothing leaves no line in the tally. A purse that falls from 500 to
        // 460 is noted as -40.
        if (Info.money != before)
        {
            Note(what, Info.money - before);
        }
    }

    /// <summary>
    /// Tells whether the price was paid; if the money is short, the purse is left alone.
    /// </summary>
    private bool Pay(string what, int price)
    {
        bool can = Info.CheckMoney(price);
        if (can)
        {
            Book(what, () => Info.AddMoney(-price));
        }

        return can;
    }

    private void Hire(ClassGlobalMapUnit pool, EnumGwnTypeUnits mode, int price) => Book("hire", () =>
    {
        var window = Soldiers(mode, pool, pool.unit, price);
        // FindAll makes a new list, so the pool may lose entries while its men are recruited.
        foreach (var entry in pool.unit.FindAll(entry => Info.GetClanUnit(entry) is { price_index: 1, level: <= 6 }))
        {
            int cost = window.RecruitPrice(Info.GetClanUnit(entry));
            // Power and purse are checked before each man, since the one before has changed both.
            // The number left is counted apart from the entry, which recruiting may alter.
            for (int left = entry.count; left > 0 && FullPower < Affordable && Spare > cost; left--)
            {
                window.Recruit(entry, false);
            }
        }
    });

    private void Sell(sc_global_build town)
    {
        Book("prisoners", () =>
            Soldiers(EnumGwnTypeUnits.prisoners_sell, Army, Army.prisoner, wn_squad_units.PrisonerPrice)
                .ButtonSell(wn_squad_units.Everyone));
        foreach (var item in Goods)
        {
            Book("loot", () => Info.AddMoney(Info.CalculateItemPrice(item, town, true, false)));
            // The price is changed after the sale, so it can affect the next item but not this
            // one.
            town.AddProductPrice(item, 1);
        }

        // Emptied after the loop, because a list must not change while it is walked through.
        Goods.Clear();
    }

    private void BuyFood(sc_global_build town)
    {
        Info.GetInventory(EnumInventoryType.Provisions).RemoveAll(item => !IsFood(item));
        var shelf = town.product[(int)EnumProduct.Food].item;
        // The best food goes first, from a copy of the shelf, since what is bought is taken off
        // it.
        foreach (var item in shelf.Where(IsFood).OrderByDescending(item => item.condition).ToList())
        {
            // With a power of 300 he stops at 4 + 3 = 7 pieces. The first piece that he cannot pay
            // for ends the shopping as well.
            if (Larder >= LeastLarder + Player.power / 100 || !Pay("food", Info.CalculateItemPrice(item, town, true, true)))
            {
                return;
            }

            shelf.Remove(item);
            Info.AddInventory((int)EnumInventoryType.Provisions, item);
        }
    }

    private void Invest(sc_global_build town)
    {
        foreach (var (kind, share) in Game.bisnes.Index().Take(2))
        {
            // A share at 1500 needs more than 2500 to spare, so over 1000 remain beyond the week's
            // pay.
            if (!town.old_buisness[kind] && Spare > share.price + 1000)
            {
                town.old_buisness[kind] = Pay("shares", share.price);
            }
        }
    }
}
