using Oathfield.Campaign;

/// <summary>The weekly account: pay, the state's income, shares in businesses, and tribute.</summary>
public partial class sc_global_game
{
    /// <summary>What the next account will pay the player's soldiers and heroes.</summary>
    public int Payroll => Squad.Skip(1).Sum(entry => entry.count * script_info.PayOf(script_info.GetClanUnit(entry)));

    public void Profit()
    {
        profit.Clear();
        BookPay();
        bool king = player_global_unit.IsKing();
        var state = script_info.GetPlayerClan();
        if (king && state.building.Count > 0)
        {
            BookHoldings(state);
        }

        BookShares();
        if (king)
        {
            BookTributeReceived(state);
        }

        if (king && state.building.Count > 0)
        {
            BookTributePaid(state);
        }

        CloseAccount();
    }

    private IEnumerable<ClassGlobalMapUnit> HoldingsOf(ClassClan clan) => clan.building.Select(index => script_info.global_unit[index]);

    /// <summary>The player's businesses lie idle wherever he is at war.</summary>
    private IEnumerable<sc_global_build> OpenMarkets() => buildings
        .Where(place => !script_info.IsClanWar(player_global_unit.clan, place.global_unit.clan))
        .Select(place => place.global_unit.script_build!);

    private void Book(AccountLine kind, int money, string text = "", int character = 0) =>
        profit.Add(new ClassProfit { type = (int)kind, money = money, text = text, type2 = character });

    private void BookIfAny(AccountLine kind, int money)
    {
        if (money != 0)
        {
            Book(kind, money);
        }
    }

    private void BookPay()
    {
        var paid = Squad.Skip(1).Select(entry => (entry.count, Template: script_info.GetClanUnit(entry)))
            .ToLookup(men => men.Template.hero);
        if (paid[false].Any())
        {
            Book(AccountLine.Soldiers, -paid[false].Sum(men => men.count * script_info.PayOf(men.Template)));
        }

        foreach (var (_, hero) in paid[true])
        {
            Book(AccountLine.Hero, -script_info.PayOf(hero), character: hero.unit);
        }
    }

    private void BookHoldings(ClassClan state)
    {
        var holdings = HoldingsOf(state).ToList();
        var garrisons = holdings.SelectMany(place => place.unit);
        Book(AccountLine.Garrisons, -7 * garrisons.Sum(entry => entry.count * script_info.GetClanUnit(entry).level));
        Book(AccountLine.Castles, IncomeOf(sc_info.CastleLevel));
        Book(AccountLine.Towns, IncomeOf(sc_info.TownLevel));
        Book(AccountLine.Villages, IncomeOf(sc_info.VillageLevel));
        Book(AccountLine.Ports, IncomeOf(sc_info.PortLevel));

        int IncomeOf(int level) => holdings.Where(place => place.type_level == level)
            .Select(place => (int)(place.profit * 1.5f))
            .Sum(most => Rand.Range(most / 2, most));
    }

    private void BookShares()
    {
        foreach (var (kind, share) in bisnes.Index())
        {
            // The line for barns does not follow those of the other kinds.
            var line = AccountLine.Henhouses + kind <= AccountLine.Sawmills ? AccountLine.Henhouses + kind : AccountLine.Barns;
            var owned = OpenMarkets().Where(town => town.old_buisness[kind]);
            BookIfAny(line, owned.Sum(_ => share.profit + Rand.Range(-(share.profit / 2), share.profit / 2)));
        }
    }

    private void BookTributeReceived(ClassClan state)
    {
        foreach (var vassal in script_info.GetAllClans(false).Where(clan => clan.tribute > 0))
        {
            Book(AccountLine.Tribute, vassal.tribute * TributeBasis(vassal), AccountName(vassal));
            if (vassal.tribute > 9)
            {
                AddClanRespect(state.index, vassal.index, -Rand.Range(vassal.tribute / 10, vassal.tribute / 5));
            }
        }
    }

    private void BookTributePaid(ClassClan state)
    {
        int basis = TributeBasis(state);
        foreach (var overlord in script_info.GetAllClans(false).Where(clan => clan.tribute_my > 0))
        {
            Book(AccountLine.TributePaid, -overlord.tribute_my * basis, AccountName(overlord));
        }
    }

    /// <summary>What one percent of tribute comes to this week.</summary>
    private int TributeBasis(ClassClan payer) => HoldingsOf(payer).Sum(place => Rand.Range(place.profit / 200, place.profit / 100));

    private static string AccountName(ClassClan clan) => clan.index == (int)EnumClanName.Player ? clan.name : clan.name_text;

    private void CloseAccount()
    {
        int total = profit.Sum(line => line.money);
        script_info.AddMoney(total);
        script_info.PayDept();
        if (script_info.dept < 0)
        {
            Book(AccountLine.Debt, script_info.dept);
        }
        else
        {
            Book(AccountLine.Total, total);
        }

        script_windows.OpenWindow(EnumGWN.profit, true);
    }
}
