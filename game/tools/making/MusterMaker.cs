using static EnumSoldierGlobalTypes;

namespace Oathfield.Tools;

/// <summary>Makes each clan's squad compositions and the soldier mixes of its game modes out of its templates.</summary>
internal sealed class MusterMaker(BaseData source, sc_info info)
{
    /// <summary>A thinner share would turn into a whole soldier too often.</summary>
    private const int LeastShare = 2;
    private const int EvenShooters = 20;
    private const int MostShootersOffEven = 10;

    /// <summary>Every soldier who was left out of the dealing of squad slots takes a free one of his grade.</summary>
    public static void SeatTheRest(ClassClan clan)
    {
        foreach (var soldier in clan.units.Where(soldier => RankOf(soldier) > 0 && soldier.squad_type == EnumSquadTypes.Recruit))
        {
            var grade = Troop.Of(soldier.soldier_type).Grade;
            soldier.squad_type = Enumerable.Range(0, Troop.SlotsPerGrade).Select(variant => grade + variant)
                .First(slot => clan.units.All(other => other.squad_type != slot));
        }
    }

    public void Compose(ClassClan clan, BaseClan pattern)
    {
        var soldiers = clan.units.Where(template => !template.character).ToList();
        clan.squad_type = [.. source.Musters.Select(muster => Compose(muster, soldiers, pattern.Riders * muster.Riders / 100))];
        clan.squad_type_all = Serving(Master.Lord);
        clan.squad_type_king = Serving(Master.King);
        clan.squad_type_warlord = Serving(Master.Warlord);
        clan.squad_type_town = Serving(Master.Town);
        clan.squad_type_castle = Serving(Master.Castle);
        clan.squad_type_village = Serving(Master.Village);

        int[] Serving(Master master) =>
            [.. source.Musters.Index().Where(muster => muster.Item.Serves == master).Select(muster => muster.Index)];
    }

    /// <summary>Each band has squad slots of its own and one composition, in which each rank is a third of the one below.</summary>
    public void ComposeBands(ClassClan bandits)
    {
        foreach (var (position, outlaw) in bandits.units.Index())
        {
            outlaw.squad_type = EnumSquadTypes.robber_0 + position;
        }

        bandits.squad_type = [.. bandits.units.GroupBy(outlaw => outlaw.nation).Select(band => new ClassSquadType
        {
            name = $"{band.Key}",
            horses = band.Any(outlaw => Troop.Of(outlaw.soldier_type).Mounted),
            squad = [.. band.Select(outlaw =>
                new ClassSquadTypeUnit { unit = outlaw.squad_type, procent = 81 / (int)Math.Pow(3, Troop.Of(outlaw.soldier_type).Rank) })],
        })];
        bandits.squad_type_all = [.. Enumerable.Range(0, bandits.squad_type.Length)];
        bandits.squad_type_king = bandits.squad_type_warlord = bandits.squad_type_all;
        bandits.squad_type_town = bandits.squad_type_castle = bandits.squad_type_village = bandits.squad_type_all;
    }

    /// <summary>The team modes are fought on foot: every line of infantry is a choice, at a rank that suits the mode.</summary>
    public void EnterModes(ClassClan clan, BaseClan pattern, int[] horses)
    {
        var lines = clan.units
            .Where(template => Troop.Of(template.soldier_type) is { Rank: > 0, Mounted: false })
            .GroupBy(info.ArmOf)
            .Where(line => line.Any(template => RankOf(template) == 1))
            .Select(line => line.ToArray())
            .ToArray();
        clan.game_mods.mod = [.. Enum.GetValues<EnumGameMod>().Where(mode => mode >= EnumGameMod.Empty).Select(mode => new ClassClanGameMod
        {
            mod = mode,
            horse = horses,
            man = mode switch
            {
                EnumGameMod.Standard or EnumGameMod.Dynamic => [Mix(lines.Select(line => Buyer(clan, line)))],
                EnumGameMod.BattleOfNations or EnumGameMod.Mercenaries => [.. Enumerable.Range(1, Troop.EliteRank).Select(AtRank)],
                EnumGameMod.WeaponRace when pattern.Racers.Length > 0 => [Mix(pattern.Racers.Select(racer => Choice(clan.units[racer])))],
                EnumGameMod.WeaponRace =>
                    [WithEvenShooters(clan, Mix(lines.Select(line => Racer(Best(line, 2)))), fewer: EdgeOf(clan, archer) / 2)],

                // The side that wounds more also heals more; at the first rank the clans' gear differs least.
                EnumGameMod.OneKick => [WithEvenShooters(clan, AtRank(1), fewer: 2 * EdgeOf(clan, swordsman, fencer, axeman))],
                _ => [AtRank(3)],
            },
        })];

        ClassCGMMans AtRank(int rank) => Mix(lines.Select(line => Choice(Best(line, rank))));
    }

    private int EdgeOf(ClassClan clan, params EnumSoldierGlobalTypes[] arms) =>
        source.Drills.Where(drill => drill.Clan == clan.index && !drill.Mounted && arms.Contains(drill.Arm)).Sum(drill => drill.Edge);

    private static int RankOf(ClassGlobalUnit soldier) => Troop.Of(soldier.soldier_type).Rank;

    private static ClassGlobalUnit Best(ClassGlobalUnit[] line, int highestRank) =>
        line.Where(soldier => RankOf(soldier) <= highestRank).MaxBy(RankOf)!;

    private static ClassCGMMans Mix(IEnumerable<ClassCGMMan> choices) => new() { man = [.. choices] };

    /// <summary>Where shots count for more than drills, every clan brings the same share of shooters, however many lines it has.</summary>
    /// <param name="fewer">Makes up for the drill that the clan has for the sake of its armies.</param>
    private static ClassCGMMans WithEvenShooters(ClassClan clan, ClassCGMMans mix, int fewer)
    {
        int shooters = EvenShooters - Math.Clamp(fewer, -MostShootersOffEven, MostShootersOffEven);
        foreach (var role in mix.man.ToLookup(choice => clan.units[choice.man].unit_type))
        {
            foreach (var choice in role)
            {
                choice.procent = (role.Key == EnumUnitType.archer ? shooters : 100 - shooters) / role.Count();
            }
        }

        return mix;
    }

    private static ClassCGMMan Choice(ClassGlobalUnit soldier) => new()
    {
        man = soldier.type,
        procent = soldier.unit_type == EnumUnitType.archer ? 15 : 30,
    };

    /// <summary>A soldier of the first rank who can buy his way up to anything that his clan wears and his line carries.</summary>
    private static ClassCGMMan Buyer(ClassClan clan, ClassGlobalUnit[] line)
    {
        var buyer = Choice(Best(line, 1));
        buyer.buy_armor = [.. Enum.GetValues<EnumUnitArmor>().Select(slot => new ClassInt(slot switch
        {
            <= EnumUnitArmor.Boots => Wares.Carried(clan.units, slot),
            <= EnumUnitArmor.Bow => Wares.Carried(line, slot),
            _ => [],
        }))];
        return buyer;
    }

    private static ClassCGMMan Racer(ClassGlobalUnit soldier)
    {
        var racer = Choice(soldier);
        racer.weapon_race = ModeEquipment.Races[Troop.Of(soldier.soldier_type).Arm switch
        {
            axeman => 0,
            spearman => 4,
            archer => 5,
            crossbowman => 6,
            _ => 1,
        }];
        return racer;
    }

    private static ClassSquadType Compose(Muster muster, List<ClassGlobalUnit> soldiers, int riders)
    {
        riders = Math.Min(riders, 90);
        var shares = soldiers.Select(soldier =>
        {
            var troop = Troop.Of(soldier.soldier_type);
            int onFoot = (100 - riders) * (troop.Shoots ? muster.Shooters : 100 - muster.Shooters) / 100;
            int role = troop.Rank == 0 ? 100 : troop.Mounted ? riders : onFoot;
            int peers = soldiers.Select(other => Troop.Of(other.soldier_type))
                .Where(other => other.Rank == troop.Rank && other.Mounted == troop.Mounted)
                .Count(other => troop.Mounted || other.Shoots == troop.Shoots);
            return new ClassSquadTypeUnit { unit = soldier.squad_type, procent = (muster.Ranks[troop.Rank] * role / peers + 50) / 100 };
        });
        var worthRaising = shares.Where(share => share.procent >= LeastShare);
        return new ClassSquadType { name = muster.Name, horses = riders > 0, squad = [.. worthRaising] };
    }
}
