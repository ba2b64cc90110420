/*
 * Turns each clan row of the source into a ClassClan with its unit templates and its armies on the
 * map. Make chooses by clan number: the player's clan gets a personal template before its
 * soldiers, the town clan gets one long array of townspeople, heroes, lords and bandit leaders,
 * and the bandits get the troops of their bands. Positions in the town array serve as identities:
 * LordsArmy points to its commander by the place where Townspeople puts that lord. Random picks
 * depend on where CatalogueRecipe.Draw was last set, so it is called just before a person is made.
 */
using static EnumSkill;

namespace Oathfield.Tools;

/// <summary>Makes the clans with their soldiers, townspeople, heroes, lords and armies, as they are before any command has run.</summary>
internal sealed class PeopleMaker(BaseData source, Outfitter outfitter)
{
    /// <summary>
    /// Townspeople fills this array to its end with lords, so a larger number makes more lords for
    /// the last clan.
    /// </summary>
    private const int TownTemplates = 400;
    private const string Crown = "helmet/crown/gilded/rich";

    /// <summary>Where a run of the town's places begins in the recipe's luck, and how many numbers everyone has there to himself.</summary>
    private static readonly (int First, int Luck, int Each)[] Places =
    [
        (0, 0, 0), (sc_info.FirstCharacter, 14, 14), (59, 280, 14), (60, 140, 14),
        (sc_info.FirstLord, 392, 22), (sc_info.FirstBanditLeader, 294, 14), (302, 5342, 22),
    ];

    /// <summary>
    /// Lord rolls once for each of these eight, which is the difference between the 22 numbers a
    /// lord has in Places and the 14 of others. A ninth skill would need a longer stretch there, or
    /// one lord would run into the next one's luck.
    /// </summary>
    private static readonly EnumSkill[] LordlySkills =
        [Tactics, Scouting, Surgery, WoundDressing, Leadership, Training, Engineering, Seamanship];

    /// <summary>
    /// Every clan has two icons, on foot and mounted, in the order in which Figures returns them:
    /// clan 3 has 6 and 7. The armies go into the first of the two lists in global_unit, and the
    /// second starts empty.
    /// </summary>
    public ClassClan Make(BaseClan clan) => new()
    {
        index = clan.No,
        name = clan.Name,
        nation = clan.Nation,
        color = clan.Color,
        name_index = clan.NameRow,
        title = clan.Titles,
        culture_product = clan.Culture,
        bandits = (EnumClanName)clan.No is EnumClanName.Bandits or EnumClanName.Pirates,
        draw_name = (EnumClanName)clan.No is not EnumClanName.Bandits,
        ships = [sc_info.FirstShip],
        icon_man = [2 * clan.No],
        icon_horse = [2 * clan.No + 1],
        icon_camp = [0],
        units = (EnumClanName)clan.No switch
        {
            EnumClanName.Player => [Player(clan), .. Soldiers(clan)],
            EnumClanName.Town => Townspeople(),
            EnumClanName.Bandits => [.. source.Bands.SelectMany(Outlaws)],
            _ => [.. Soldiers(clan)],
        },
        global_unit = [new() { global_unit = [.. Armies(clan)] }, new()],
    };

    /// <summary>The map figure of a clan on foot, then mounted.</summary>
    public IEnumerable<string> Figures(BaseClan clan)
    {
        var outfit = outfitter.OutfitOf(clan.People, 3);
        string shield = outfit.Shields is [var first, ..] ? $" shield/{first}" : "";
        string man = $"campaign/figure/body/{outfit.Bodies[0]} helmet/{outfit.Helmets[0]} boots/{outfit.Boots[0]}{shield}";
        return [$"{man} melee/spear", $"{man} melee/lance/pennon horse/{outfit.Horses[0]}"];
    }

    /// <summary>The ruler wears a crown; lords ride where their troops do, and every third goes without a shield.</summary>
    public void DressLord(ClassGlobalUnit lord, BaseClan clan, int place)
    {
        // The mounted elite troop gives the first helmet and body of the wardrobe. The steps below
        // then take away or replace whole slots, and the single choice is made only after them, so
        // a ruler's pick can be nothing but the crown.
        outfitter.Dress(lord, clan.People, new Troop(EnumSoldierGlobalTypes.swordsman, Troop.EliteRank, Mounted: true));
        if (clan.Riders == 0)
        {
            lord.Give(EnumUnitArmor.Horse, 0);
        }

        // Places 2, 5, 8 and so on.
        if (place % 3 == 2)
        {
            lord.Give(EnumUnitArmor.Shield, 0);
        }

        // The three cultures form one pattern, so place 0 is required for each of them.
        if (place == 0 && clan.Culture is EnumCultureProduct.European or EnumCultureProduct.Slavic or EnumCultureProduct.Byzantine)
        {
            outfitter.Hand(lord, [Crown]);
        }

        Outfitter.MakeIndividual(lord);
    }

    private static void DrawFor(int place)
    {
        // Last finds the right run only while Places is sorted by First. Place 303 falls in the
        // run from 302 and draws from 5342 + 22 * 1 = 5364. Places before FirstCharacter have an
        // Each of 0 and all draw from the start.
        var (first, luck, each) = Places.Last(run => run.First <= place);
        CatalogueRecipe.Draw(luck + each * (place - first));
    }

    private static ClassGlobalMapUnit Army(string name, int nameRow, int host, int least, int most, int scale) => new()
    {
        name = name,
        name_index = nameRow,
        friend = host,
        min_units = least,
        max_units = most,
        scale = scale,
        home = -1,
        owner = -1,
    };

    private IEnumerable<ClassGlobalUnit> Soldiers(BaseClan clan)
    {
        // Each entry in Troops is the lowest type of a line, and the higher ranks are the enum
        // values right after it, so EnumSoldierTypes must keep a line's ranks together and in
        // order. Except also drops duplicates.
        var lines = clan.Troops.SelectMany(first => Enumerable.Range(0, Troop.EliteRank).Select(step => first + step)).Except(clan.Without);
        // The recruit is added after Except, so Without cannot remove him; a clan with no troop
        // lines gets no recruit either.
        foreach (var type in clan.Troops.Length > 0 ? lines.Prepend(EnumSoldierTypes.recruit) : [])
        {
            yield return outfitter.Soldier(clan.No, type, clan.People, clan.Skin);
        }

        foreach (var odd in source.Soldiers.Where(soldier => soldier.Clan == clan.No))
        {
            var soldier = outfitter.Soldier(clan.No, odd.Type, odd.People ?? clan.People, clan.Skin);
            outfitter.Hand(soldier, odd.Gear);
            // This comes after Hand, so the shield goes even if the gear included one.
            if (!odd.Shield)
            {
                soldier.Give(EnumUnitArmor.Shield, 0);
            }

            yield return soldier;
        }
    }

    private IEnumerable<ClassGlobalUnit> Outlaws(Band band) => band.Troops.Select(type =>
    {
        // Outlaws use the drills of the bandit clan, whatever their people; only clothes, skin and
        // nation come from the band.
        var outlaw = outfitter.Soldier((int)EnumClanName.Bandits, type, band.People, band.Skin);
        outlaw.nation = band.Nation;
        return outlaw;
    });

    private ClassGlobalUnit Player(BaseClan clan)
    {
        var player = outfitter.Civilian("player", rank: 1, clan.Skin, woman: false);
        outfitter.Dress(player, clan.People, Troop.Of(EnumSoldierTypes.swordsman));
        player.Give(EnumUnitArmor.Sword, SoldierWeapons.Western[0].ByRank[0]);
        // The draw is set to the start right before the picks, so the player comes out the same
        // whatever was made earlier.
        CatalogueRecipe.Draw(from: 0);
        Outfitter.MakeIndividual(player);
        // Civilian has already trained him at rank 1, so these values must be set afterwards to
        // replace that rank's attributes and level.
        foreach (var attribute in player.skills.base_skill)
        {
            attribute.score = 3;
        }

        Outfitter.Set(player, Leadership, 15);
        player.level = 1;
        player.unit = 1;
        player.player = player.character = player.hero = true;
        player.save = player.save_body = player.save_armor = player.save_skills = true;
        return player;
    }

    private ClassGlobalUnit[] Townspeople()
    {
        var people = new ClassGlobalUnit[TownTemplates];
        foreach (var person in source.Persons)
        {
            foreach (int place in Slots.Numbers(person.At))
            {
                DrawFor(place);
                // Places before FirstCharacter keep their lists of choices and serve as general
                // templates; from there on each is one fixed person.
                people[place] = Townsman(person, individual: place >= sc_info.FirstCharacter);
            }
        }

        foreach (var (kind, band) in source.Bands.Index())
        {
            DrawFor(sc_info.FirstBanditLeader + kind);
            // The band's position in source.Bands is its kind, the same number that Gangs stores
            // in type_clan and squad, so reordering the bands moves both together.
            people[sc_info.FirstBanditLeader + kind] = Ringleader(band);
        }

        // A block of lords is longer than a clan's armies where the commands leave spare places.
        var clans = source.Clans.Where(clan => clan.FirstLord > 0).OrderBy(clan => clan.FirstLord).ToList();
        for (int place = sc_info.FirstLord; place < people.Length; place++)
        {
            // A lord belongs to the clan whose block began last: with blocks from 100 and 130,
            // place 115 is lord 15 of the first. The earliest block must begin no later than
            // sc_info.FirstLord, or Last throws.
            var clan = clans.Last(clan => clan.FirstLord <= place);
            DrawFor(place);
            // Only empty places get a lord, so the bandit leaders and any persons set above stay.
            // Lord does not run for a filled place.
            people[place] ??= Lord(clan, place - clan.FirstLord);
        }

        return people;
    }

    private ClassGlobalUnit Townsman(Person person, bool individual)
    {
        // A people that no clan has, or none at all, gives the fair skin.
        var skin = Array.Find(source.Clans, clan => clan.People == person.People)?.Skin ?? Skin.Fair;
        var template = outfitter.Civilian(person.Home is null ? "townsman" : "hero", person.Rank, skin, person.Woman);
        template.name_index = person.NameRow;
        template.dialog = person.Dialog;
        if (person.People is not null)
        {
            outfitter.Dress(template, person.People,
                new Troop(EnumSoldierGlobalTypes.swordsman, person.Rank, person.Rank == Troop.EliteRank));
        }

        // Gear replaces whole slots, so it must follow Dress and come before MakeIndividual. A
        // person without a people wears only what his gear names.
        outfitter.Hand(template, person.Gear);
        foreach (var (skill, score) in person.Skills)
        {
            Outfitter.Set(template, skill, score);
        }

        if (individual)
        {
            Outfitter.MakeIndividual(template);
        }

        // A home is what makes a person a hero whose state is saved; others have all these flags
        // off.
        template.hero = template.save = template.save_body = template.save_armor = template.save_skills = person.Home is not null;
        return template;
    }

    private ClassGlobalUnit Lord(BaseClan clan, int place)
    {
        var lord = outfitter.Civilian($"{clan.Nation} lord", Outfitter.LordRank, clan.Skin, woman: false);
        lord.dialog = EnumDialog.Lord;
        foreach (var skill in LordlySkills)
        {
            // Places 0 and 1, which LordsArmy titles king and warlord, roll from a higher range.
            // The rolls come before the picks in DressLord, and swapping them would change every
            // lord.
            Outfitter.Set(lord, skill, place < 2 ? Rand.Range(50, 81) : Rand.Range(15, 61));
        }

        DressLord(lord, clan, place);
        return lord;
    }

    private ClassGlobalUnit Ringleader(Band band)
    {
        const int Rank = 3;
        var leader = outfitter.Civilian($"{band.Nation} leader", Rank, band.Skin, woman: false);
        // One mounted troop in the band is enough to put its leader on a horse.
        bool rides = band.Troops.Any(type => Troop.Of(type).Mounted);
        outfitter.Dress(leader, band.People, new Troop(EnumSoldierGlobalTypes.swordsman, Rank, rides));
        Outfitter.MakeIndividual(leader);
        leader.dialog = EnumDialog.Lord;
        leader.nation = band.Nation;
        return leader;
    }

    private IEnumerable<ClassGlobalMapUnit> Armies(BaseClan clan)
    {
        var armies = (EnumClanName)clan.No switch
        {
            EnumClanName.Player => [PlayersArmy()],
            EnumClanName.Bandits => source.Bands.SelectMany(Gangs),
            _ => Slots.Numbers(clan.LordNameRows).Select((row, place) => LordsArmy(clan, row, place)),
        };
        foreach (var army in armies)
        {
            army.clan = clan.No;

            // They may begin at the same gate as the player, who has no men yet: for two minutes they leave him alone.
            if ((EnumClanName)clan.No is EnumClanName.Bandits or EnumClanName.Pirates)
            {
                army.ignore_unit = 0;
            }

            yield return army;
        }
    }

    private static ClassGlobalMapUnit PlayersArmy()
    {
        var army = Army("Player", nameRow: 0, host: 1, least: 10, most: 30, scale: 2);
        (army.player, army.king) = (true, ClassGlobalMapUnit.KingTitle);
        return army;
    }

    private static IEnumerable<ClassGlobalMapUnit> Gangs(Band band, int kind) => band.Hosts.Select(host =>
    {
        var gang = Army($"{band.Nation}", band.NameRow, host, band.Least, band.Most, scale: 2);
        gang.type_clan = gang.squad = kind;
        return gang;
    });

    private static ClassGlobalMapUnit LordsArmy(BaseClan clan, int nameRow, int place)
    {
        bool landless = (EnumClanName)clan.No is EnumClanName.Pirates or EnumClanName.Rebels;
        // Landlessness is tested first, so even the first lord of the pirates or rebels leads 20
        // to 35 men and not 80 to 120.
        var (least, most, scale) = (landless, place) switch
        {
            (true, _) => (20, 35, 3),
            (_, 0) => (80, 120, 5),
            (_, 1) => (55, 90, 4),
            _ => (25, 50, 3),
        };
        // Lords take the hosts in turn: with three hosts, place 4 gets the second.
        var army = Army($"{clan.Nation} {place}", nameRow, clan.Hosts[place % clan.Hosts.Length], least, most, scale);
        army.king = place switch
        {
            0 => ClassGlobalMapUnit.KingTitle,
            1 => ClassGlobalMapUnit.WarlordTitle,
            _ => ClassGlobalMapUnit.NoTitle
        };
        army.flag = clan.No;
        // The commander is a template of the town clan, not of the lord's own: with FirstLord 100,
        // place 2 points to unit 102, where Townspeople put him.
        army.commander = new ClassGlobalTypeUnit { clan = (int)EnumClanName.Town, type = clan.FirstLord + place };
        return army;
    }
}
