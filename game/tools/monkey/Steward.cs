/*
 * Checks a campaign for impossible states and for gains without payment, and a save slot for
 * losses. Look is given the open window's number again and again, negative for the bare map: it
 * counts holdings when the first window opens, compares them when the last one closes, and then
 * audits the books through Faults. The fields before, opened, window and money carry over between
 * calls, so one Steward must see the calls in order. Inventory and Compare use none of that: they
 * turn a campaign into named lines of text and report where two such sets differ.
 */
namespace Oathfield.Tools;

/// <summary>The <see cref="Keeper"/>'s eye on the campaign: it checks the books, and that a slot gives back what it was given.</summary>
internal sealed class Steward
{
    /// <summary>
    /// Bounds for Faults. A purse may hold 0 to 50,000,000 and the debt runs from 0 down to
    /// -50,000,000, as it is kept negative. MostMen limits a single entry, not a whole army.
    /// </summary>
    private const int MostMoney = 50_000_000, MostMen = 5000;
    private const int TicksBetweenAudits = 600;
    /// <summary>
    /// How near a record must be to the player's army for Holdings to count its men.
    /// </summary>
    private const float Reach = 40;

    /// <summary>Windows in which goods or men may be gained without paying.</summary>
    private static readonly EnumGWN[] Giving = [EnumGWN.booty, EnumGWN.dialog, EnumGWN.player_menu, EnumGWN.menu_create_bisnes];

    /// <summary>
    /// Named in the report of a gain, so it is emptied only after that report.
    /// </summary>
    private readonly HashSet<EnumGWN> opened = [];

    /// <summary>What there was when the windows were opened; none on the bare map, and once something was paid or given.</summary>
    private (int Items, int Squad, int Men)? before;
    /// <summary>
    /// What the last Look saw. The -1 makes the first call count as coming from the bare map.
    /// </summary>
    private int window = -1, money;

    /// <summary>All that must come back from a slot, by name.</summary>
    public static Dictionary<string, string> Inventory(sc_info info)
    {
        var (time, deeds) = (info.script_global_game!.time, info.save_info);
        // Names are fixed or built from indices, so that lines of two campaigns can be paired
        // whatever order their lists are in.
        Dictionary<string, string> lines = new()
        {
            ["the date"] = $"{time.hour} {time.day} {time.day1} {time.mounth} {time.year}",
            ["the purse"] = $"{info.money} {info.dept}",
            ["the standing"] = $"{info.fame} {info.respect} {info.throne} {info.lord_support} {info.spirit} {info.squad_stamina}",
            ["the task"] = $"{deeds.task_info} {deeds.task_type} {deeds.task_castle} {deeds.task_time}",
            ["the names"] = $"{info.player_name} {info.clan[0].name} {info.player_global_unit.flag}",
            ["the prisoners"] = List(info.player_global_unit.prisoner, entry => $"{entry.clan}/{entry.type}:{entry.count}"),
            ["the goods"] = List(info.inventory, inventory => Goods(inventory.item)),
        };
        foreach (var hero in Heroes(info))
        {
            lines[$"hero {hero.clan}/{hero.type}"] = $"{hero.level} {hero.health} {hero.skills.score} {hero.skills.experience} "
                + $"{List(hero.skills.skill, skill => skill.score)} {Goods(hero.item.Where(item => item.index != 0))}";
        }

        foreach (var record in info.global_unit)
        {
            // Empty entries are dropped and the rest sorted, so a load that only reorders the men
            // is no difference.
            var entries = record.unit.Where(entry => entry.count > 0).OrderBy(entry => (entry.clan, entry.type));

            // Fights are not saved, so who waited for the end of one to change sides has done so.
            int side = record.script_unit is { new_clan: >= 0 and var next } ? next : record.clan;
            lines[$"record {record.index}"] = $"{side} {record.king} {record.player_relation} {List(record.dialog, said => said)} "
                + List(entries, entry => $"{entry.clan}/{entry.type}:{entry.count}{Fit(entry)}");
            // Records without a living building have no place line.
            if (record.script_build.Alive())
            {
                lines[$"place {record.index}"] = $"{record.recruit} {record.gate} {record.gate_weapon} {List(record.tower, kind => kind)} "
                    + List(record.script_build.create_buisness, each => $"{each.type} {each.workers_count} {each.product.Count}");
            }
        }

        foreach (var clan in info.GetAllClans(false))
        {
            lines[$"clan {clan.index}"] = $"{clan.destroy} {clan.king} {clan.warlord} {clan.tribute} {clan.tribute_my}";
        }

        foreach (var relation in info.current_mod.clan_respect)
        {
            lines[$"{relation.clan1} and {relation.clan2}"] = $"{relation.state} {relation.respect}";
        }

        return lines;

        // Whether a character can fight is judged anew by every load.
        string Fit(ClassGlobalTypeUnit entry) => info.GetClanUnit(entry).character ? "" : $"/{entry.count_alive}";

        static string List<T>(IEnumerable<T> things, Func<T, object> say) => $"[{string.Join(' ', things.Select(say))}]";

        // The casts drop fractions: a health of 57.9 and one of 57.1 both read 57, so a loss below
        // a whole point can pass as equal.
        static string Goods(IEnumerable<ClassInventoryItem> items) =>
            List(items, item => $"{item.index}:{(int)item.health}/{(int)item.condition}");
    }

    public static void Compare(Dictionary<string, string> saved, Dictionary<string, string> loaded)
    {
        // A name that is missing from the loaded lines yields null and so counts as a difference.
        // Three reports at most come from one comparison.
        foreach (var (name, line) in saved.Where(line => loaded.GetValueOrDefault(line.Key) != line.Value).Take(3))
        {
            Keeper.Report($"{name} was saved as {line} and loaded as {loaded.GetValueOrDefault(name)}");
        }
    }

    public void Look(sc_info info, int open)
    {
        // A fall in money since the last call excuses whatever was gained, and so does a giving
        // window.
        if (info.money < money || Giving.Contains((EnumGWN)open))
        {
            before = null;
        }

        // Holdings is counted here only if a count was kept. More men in the squad are a fault
        // only if the men around grew at least as much: a squad going from 20 to 30 while Men
        // stays at 100 is a transfer, as 0 >= 10 fails, but with Men at 110 it is reported.
        if (open < 0 && before is { } held && Holdings(info) is var now
            && (now.Items > held.Items || now.Squad > held.Squad && now.Men - held.Men >= now.Squad - held.Squad))
        {
            Keeper.Report($"goods and men grew for nothing from {held} to {now} in {string.Join(", ", opened.Order())}");
        }

        if (open < 0)
        {
            opened.Clear();
        }
        else
        {
            opened.Add((EnumGWN)open);
        }

        // Stepping from one window to another keeps the first count, so gains are measured over
        // the whole visit. A count dropped midway stays dropped until the map is bare again.
        if (open < 0 || window < 0)
        {
            before = open < 0 || Giving.Contains((EnumGWN)open) ? null : Holdings(info);
        }

        // A window may hold things in its hands while it is open.
        if (open < 0 && (window >= 0 || Time.Frame % TicksBetweenAudits == 0))
        {
            // The chronicle is checked when the frame divides by 10. That holds for each periodic
            // audit, as 600 does, but only for some of those after a closed window.
            foreach (string fault in Faults(info).Concat(Time.Frame % 10 == 0 ? CampaignChronicle.Faults(info) : []))
            {
                Keeper.Report(fault);
            }
        }

        (window, money) = (open, info.money);
    }

    private static IEnumerable<ClassGlobalUnit> Heroes(sc_info info) =>
        info.player_global_unit.unit.Select(info.GetClanUnit).Where(kind => kind.hero);

    /// <summary>
    /// Index 0 marks an empty place on a hero and is skipped there. In the inventory it is kept,
    /// and Faults finds it outside the catalogue.
    /// </summary>
    private static IEnumerable<ClassInventoryItem> Items(sc_info info) =>
        info.inventory.SelectMany(each => each.item).Concat(Heroes(info).SelectMany(hero => hero.item).Where(item => item.index != 0));

    private static IEnumerable<ClassGlobalTypeUnit> Entries(sc_info info) =>
        info.global_unit.SelectMany(record => record.unit).Concat(info.player_global_unit.prisoner);

    /// <summary>Men may come from a garrison nearby; those further off recruit all the time, and are left out.</summary>
    private static (int Items, int Squad, int Men) Holdings(sc_info info)
    {
        var army = info.player_global_unit;
        var near = info.global_unit.Where(record => record.script_unit!.DistanceTo(army.script_unit!) < Reach);
        var men = near.SelectMany(record => record.unit).Concat(army.prisoner);
        return (Items(info).Count(), army.unit.Sum(entry => entry.count), men.Sum(entry => entry.count));
    }

    private static IEnumerable<string> Faults(sc_info info)
    {
        // Items and entries are made into lists once, since several checks walk them and compare
        // their counts.
        var (army, items, entries) = (info.player_global_unit, Items(info).ToList(), Entries(info).ToList());
        var heroes = army.unit.FindAll(entry => info.GetClanUnit(entry).hero);
        int[] standing = [info.fame, info.respect, info.throne, info.lord_support, info.spirit, info.squad_stamina];
        (bool Wrong, string What)[] checks =
        [
            (info.money is < 0 or > MostMoney || info.dept is > 0 or < -MostMoney, "the money or the debt is absurd"),
            (standing.Any(value => Math.Abs(value) > sc_info.FullScale), "a standing is out of its bounds"),
            (items.Distinct().Count() != items.Count, "an item lies in two places"),
            (items.Exists(item => item.index < 1 || item.index >= info.objects.Length), "an item is not in the catalogue"),
            (items.Exists(item => item is not { condition: >= 0 and <= 100, health: >= 0 and <= 100 }), "an item's state is absurd"),
            (entries.Distinct().Count() != entries.Count, "the same soldiers serve in two armies"),
            (entries.Exists(entry => entry.count is < 0 or > MostMen || entry.experience < 0), "a number of soldiers is absurd"),
            (army.unit.Exists(entry => entry.count_alive < 0 || entry.count_alive > entry.count), "the squad has miscounted its wounded"),
            (army.unit.Concat(army.prisoner).Any(entry => entry.count == 0), "the squad has an entry of nobody"),
            (army.unit_count != army.unit.Sum(entry => entry.count), "the squad's size is not the sum of its entries"),
            (army.unit.FirstOrDefault() != army.commander, "the player does not head his squad"),
            (heroes.DistinctBy(info.GetClanUnit).Count() != heroes.Sum(entry => entry.count), "a hero is there twice"),
            (Heroes(info).Any(hero => hero.health < 0 || hero.skills.score < 0), "a hero's health or points are negative"),
        ];
        // The conditions were all evaluated while the array was built; this only picks the texts
        // of those that failed.
        return checks.Where(check => check.Wrong).Select(check => check.What);
    }
}
