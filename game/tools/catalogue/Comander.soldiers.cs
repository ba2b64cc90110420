using Oathfield.Tools;
using static EnumSoldierTypes;

/// <summary>The rules that are run over the soldiers of all clans.</summary>
public partial class Comander
{
    /// <summary>The bandits' place among the catalogue's composition tables.</summary>
    public const int BanditCompositions = 7;

    private const int Town = (int)EnumClanName.Town;
    private const int Arena = (int)EnumClanName.Arena;
    private const int Bandits = (int)EnumClanName.Bandits;
    private const int Rebels = (int)EnumClanName.Rebels;

    /// <summary>What the first three ranks have on foot.</summary>
    private static readonly (int Level, int Health, int Armour)[] RankNumbers = [(3, 150, 70), (6, 300, 150), (10, 500, 250)];

    public void SetPriceIndex()
    {
        foreach (var template in ClansBut(Town, Arena).SelectMany(clan => clan.units))
        {
            template.price_index = Troop.Of(template.soldier_type) switch
            {
                { Mounted: true, Rank: 1 or 2 } => 2,
                { Mounted: true, Rank: 3 or 4 } => 3,
                _ => 1,
            };
        }
    }

    /// <summary>Fills the empty booty lists of one clan; the three zeros are the chance of finding nothing.</summary>
    public void AddUnitBooty()
    {
        foreach (var template in Target.units.Where(template => template.booty.Count == 0))
        {
            template.booty.AddRange(0, 0, 0);
            template.booty.AddRange(Slots.Loot(template, withHorse: Troop.Of(template.soldier_type) is { Mounted: true, Rank: 1 or 2 }));
        }
    }

    public void SetNextSoldierAll()
    {
        foreach (var clan in ClansBut(Town, Arena, Bandits, Rebels, sc_info.MercenaryClan))
        {
            foreach (var template in WithoutPlayer(clan))
            {
                if (NextTypes(template.soldier_type) is { } next)
                {
                    template.next_solder =
                        [.. clan.units.Index().Where(other => next.Contains(other.Item.soldier_type)).Select(other => other.Index)];
                }
            }
        }
    }

    /// <summary>Sets level and health, and rolls the strength of the body armour into the catalogue item itself.</summary>
    public void SetLevelAll()
    {
        int roll = Rand.Range(0, int.MaxValue);
        foreach (var template in ClansBut(Town, Arena, Rebels, sc_info.MercenaryClan).SelectMany(WithoutPlayer))
        {
            var troop = Troop.Of(template.soldier_type);
            if (troop.Rank is < 1 or > 3 || troop.Arm == EnumSoldierGlobalTypes.thrower)
            {
                continue;
            }

            // Everyone's luck comes from his own name, so that a new kind of soldier changes nobody else.
            var luck = new Luck(roll ^ Luck.SeedOf($"{template.clan} {template.nation} {template.soldier_type}"));
            var (level, health, armour) = RankNumbers[troop.Rank - 1];
            template.level = troop.Mounted ? level + 1 : level;
            template.health = health + (troop.Shoots ? luck.Range(-health / 10, 0) : luck.Range(0, health / 10 + 1));
            int body = template.Choices(EnumUnitArmor.BodyArmour)[0];
            if (body != 0)
            {
                Info.objects[body].info[0] = armour + luck.Range(-armour / 10, armour / 10 + 1);
            }
        }
    }

    /// <summary>
    /// Deals swordsmen, spearmen, archers and crossbowmen the three squad slots of their grade, first come, first served.
    /// </summary>
    public void SetSquadTypeAllClans()
    {
        foreach (var clan in ClansBut(Town, Arena, Bandits, Rebels, sc_info.MercenaryClan))
        {
            var dealt = new Dictionary<EnumSquadTypes, int>();
            foreach (var template in clan.units)
            {
                var troop = Troop.Of(template.soldier_type);
                if (template.soldier_type == recruit)
                {
                    template.squad_type = EnumSquadTypes.Recruit;
                }

                if (!TakesSquadSlot(troop.Arm))
                {
                    continue;
                }

                int variant = dealt.GetValueOrDefault(troop.Grade);
                dealt[troop.Grade] = variant + 1;
                if (variant < Troop.SlotsPerGrade)
                {
                    template.squad_type = troop.Grade + variant;
                }
            }
        }
    }

    /// <summary>The types that a soldier can be raised to; null where no rule speaks.</summary>
    public static EnumSoldierTypes[]? NextTypes(EnumSoldierTypes type) => type switch
    {
        recruit => [swordsman, spearman, axeman, archer, crossbowman, fencer],
        swordsman => [swordsman_experienced, mounted_swordsman],
        spearman => [spearman_experienced, mounted_spearman],
        archer => [archer_experienced, mounted_archer],
        none or >= thrower => null,
        _ when Troop.Of(type).Rank == Troop.EliteRank => [],
        >= swordsman and < mounted_recruit or >= mounted_swordsman and < mounted_axeman => [type + 1],
        >= mounted_archer and < mounted_crossbowman or >= fencer and < shooter => [type + 1],
        _ => null,
    };

    private static bool TakesSquadSlot(EnumSoldierGlobalTypes arm) =>
        arm is EnumSoldierGlobalTypes.swordsman or EnumSoldierGlobalTypes.spearman
            or EnumSoldierGlobalTypes.archer or EnumSoldierGlobalTypes.crossbowman;

    private IEnumerable<ClassClan> ClansBut(params int[] skipped) => Info.clan.Where((_, number) => !skipped.Contains(number));

    private IEnumerable<ClassGlobalUnit> WithoutPlayer(ClassClan clan) => clan.units.Skip(clan == Info.clan[0] ? 1 : 0);
}
