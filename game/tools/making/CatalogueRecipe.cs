/*
 * Builds the whole game catalogue in memory. Make constructs a recipe and runs its steps in a
 * fixed order: templates, item ratings, weapons, armies, names, relations, shops and modes, then
 * the stored corrections, and booty last. The steps pass nothing to each other directly: they read
 * and write the shared info and bench, so a later step finds what earlier ones left there.
 * Authoring commands do much of the filling, and the code between them prepares their input or
 * adjusts their result. Where luck matters, a step first calls Draw, so its numbers do not depend
 * on how many draws came before it.
 */
using Oathfield.Content;

namespace Oathfield.Tools;

/// <summary>
/// Makes the whole catalogue from its base: the raw records, then the authoring commands and the handwork between them, in order.
/// </summary>
public sealed class CatalogueRecipe
{
    /// <summary>All luck is one sequence, in which each step and each townsman has his own place: a newcomer changes nobody else.</summary>
    private const int Seed = 1215;
    /// <summary>
    /// These are starting places in the seeded sequence, handed to Draw. Changing one gives the
    /// draws that follow it other numbers, and so changes the made files.
    /// </summary>
    private const int CopiedLordsLuck = 7498;
    private const int LordsWeaponsLuck = 8317;
    private const int AgesLuck = 8584;
    private const int SideArm = 1595;
    /// <summary>
    /// A gang's type_clan is added to this to get its leader's name row: type_clan 2 gives 643.
    /// </summary>
    private const int FirstLeaderNameRow = 641;
    private const int BattleShopLists = 7;

    private readonly BaseData source;
    private readonly Workbench bench;
    private readonly sc_info info;
    private readonly Outfitter outfitter;
    private readonly PeopleMaker people;
    private readonly Wares wares;

    private CatalogueRecipe(BaseData source)
    {
        this.source = source;
        info = ContentJson.Read<sc_info>("base/tables.json");
        // The items must be in place before the outfitter is built, since it is handed this array.
        // The bench gets the same info object, so commands and handwork change one catalogue.
        info.objects = ItemMaker.Make(source);
        bench = new Workbench(info, new sc_info_simple { armor = Records.Make<ClassListInt>(BattleShopLists) });
        outfitter = new Outfitter(source, info.objects);
        people = new PeopleMaker(source, outfitter);
        wares = new Wares(source, outfitter, info);
    }

    /// <summary>
    /// Evaluated anew at each use, so it sees the clans that MakeTemplates puts into info.clan.
    /// </summary>
    private IEnumerable<ClassClan> ClansWithSoldiers => info.clan.Where(clan => clan.index != (int)EnumClanName.Town);

    /// <summary>The same base always makes the same catalogue. It is made on the current stage, whose luck is seeded anew.</summary>
    public static Workbench Make(BaseData source)
    {
        var recipe = new CatalogueRecipe(source);
        recipe.MakeTemplates();
        recipe.RateItems();
        recipe.Arm();
        recipe.RaiseArmies();
        recipe.NameCharacters();
        recipe.SettleRelations();
        recipe.StockShops();
        recipe.EnterModes();
        recipe.info.CommandSetExperienceMax();
        recipe.info.CommandSetHealthUnits();
        // Comes after CommandSetHealthUnits, so that it copies the health that the commands have
        // settled.
        foreach (var hero in recipe.info.clan.SelectMany(clan => clan.units).Where(template => template.hero))
        {
            hero.health_restore = hero.health;
        }

        // Corrections draw from the head of the sequence, so their luck stays the same however
        // many draws the steps above have used.
        Draw(from: 0);
        // The stored order counts: a word such as clan=N sets an input for the commands after it.
        foreach (string word in source.Corrections)
        {
            recipe.bench.Run(word);
        }

        recipe.HandOver();
        return recipe.bench;
    }

    /// <summary>Goes to the place in the sequence that a maker begins at.</summary>
    internal static void Draw(int from) => Rand.Seed(Seed, from);

    /// <summary>
    /// Uses the enum's number as the array index. This holds because info.clan is made one for one
    /// from source.Clans, which must therefore stand in the order of EnumClanName.
    /// </summary>
    private ClassClan Clan(EnumClanName name) => info.clan[(int)name];

    private void MakeTemplates()
    {
        // The three lists made from this run parallel: index n in each speaks of the same soldier
        // type, in the enum's order with none left out. Filter or sort one differently and the
        // types no longer match.
        var troops = Enum.GetValues<EnumSoldierTypes>().Where(type => type != EnumSoldierTypes.none).Select(Troop.Of).ToList();
        const int RiderIcon = 9;
        info.soldier_type = [.. troops.Select(troop => troop.Arm)];
        info.soldier_experience_type = [.. troops.Select(troop => (EnumSoldierExperienceType)troop.Rank)];
        // A mounted troop gets the rider's number whatever his arm is; a man on foot gets the
        // number of his arm.
        info.unit_type_index = [.. troops.Select(troop => troop.Mounted ? RiderIcon : (int)troop.Arm)];
        info.skill_info.experience_max = new int[info.skill_info.max_level];
        info.res_icon = new([.. source.Clans.SelectMany(people.Figures)]);
        info.clan = [.. source.Clans.Select(people.Make)];

        Draw(CopiedLordsLuck);
        info.CommandSetRandomUnits();
        info.CommandSetUnitsRange();
        // The Jin lords stand among the town's templates, from FirstLord to the end. Index counts
        // from the start of that slice, so if FirstLord were 40, unit 42 would be dressed as place
        // 2.
        var jin = source.Clans[(int)EnumClanName.JinEmpire];
        foreach (var (place, lord) in Clan(EnumClanName.Town).units[jin.FirstLord..].Index())
        {
            people.DressLord(lord, jin, place);
        }

        info.CommandSetUnitNativeClan();
        info.CommandSetUnitType();
        info.CommandSetUnitCharacter();
    }

    /// <summary>
    /// Lets the commands fill in what ItemMaker leaves open. They work on the items that the
    /// constructor put into info.objects.
    /// </summary>
    private void RateItems()
    {
        info.CommandAddObjectInfo();
        info.CommandSetObjectCondition();
        info.CommandSetObjectHealth();
        info.CommandSetObjectPriceType();
        info.CommandSetObjectALLInfo();
    }

    private void Arm()
    {
        info.CommandSetClanWeapon();
        Draw(LordsWeaponsLuck);
        info.CommandSetLordsWeapon();
        // The player himself, unit 0 of his clan, is left out. Each of the others is armed by his
        // soldier type, and a recruit is first given the sword choices of England's first unit, as
        // they stand after the commands above.
        foreach (var soldier in Clan(EnumClanName.Player).units.Skip(1).Concat(Clan(EnumClanName.Rebels).units))
        {
            if (soldier.soldier_type == EnumSoldierTypes.recruit)
            {
                soldier.Give(EnumUnitArmor.Sword, Clan(EnumClanName.England).units[0].Choices(EnumUnitArmor.Sword));
            }

            info.SetSoldierTypeWeapon(info.ArmOf(soldier), soldier);
        }

        // Runs once the weapons are dealt, because it goes by what a soldier carries and not by
        // his soldier type. MusterMaker reads unit_type later: an archer weighs 15 in a mode's mix
        // where another man weighs 30.
        foreach (var soldier in ClansWithSoldiers.SelectMany(clan => clan.units).Where(soldier => soldier.Carries(EnumUnitArmor.Bow)))
        {
            soldier.unit_type = EnumUnitType.archer;
            if (!soldier.Carries(EnumUnitArmor.Sword))
            {
                soldier.Give(EnumUnitArmor.Sword, SideArm);
            }
        }

        info.CommandSetItems();
    }

    /// <summary>
    /// Everyone leaves as booty what he carries, and a character owns what he wears,
    /// whatever a correction has given them.
    /// </summary>
    private void HandOver()
    {
        foreach (var clan in info.clan)
        {
            // AddUnitBooty is given no clan, so the clan must be set here before each call.
            info.paste_clan = clan.index;
            bench.Comander.AddUnitBooty();
        }

        foreach (var character in info.clan.SelectMany(clan => clan.units).Where(template => template.character))
        {
            foreach (var (slot, choices) in character.armor.Index())
            {
                // The first choice of a slot becomes the thing owned: choices 12, 15 and 18 give
                // item 12. Every slot of a character needs at least one choice, or the index
                // throws.
                character.item[slot].index = choices.value[0];
            }
        }
    }

    private void RaiseArmies()
    {
        var musters = new MusterMaker(source, info);
        bench.Comander.SetNextSoldierAll();
        bench.Comander.SetPriceIndex();
        bench.Comander.SetSquadTypeAllClans();
        var rebels = Clan(EnumClanName.Rebels).units;
        // Replaces what SetNextSoldierAll left for the rebels, so it must follow it. The next
        // soldier types are looked up among the rebels alone and turned into their unit numbers; a
        // type that no rebel has simply drops out.
        foreach (var rebel in rebels)
        {
            var next = Comander.NextTypes(rebel.soldier_type)!;
            rebel.next_solder = [.. rebels.Where(other => next.Contains(other.soldier_type)).Select(other => other.type)];
        }

        // Clans without troops in the base are passed over. Seats come before compositions,
        // because Compose writes each soldier's squad_type into the squads, and a man seated later
        // would be listed under his old slot.
        foreach (var clan in info.clan.Where(clan => source.Clans[clan.index].Troops.Length > 0))
        {
            MusterMaker.SeatTheRest(clan);
            musters.Compose(clan, source.Clans[clan.index]);
        }

        // Every clan has a table of its own at its number, but for the two that swap so that the bandits' is where the command puts it.
        musters.ComposeBands(Clan(EnumClanName.Bandits));
        foreach (var clan in info.clan)
        {
            const int Bandits = (int)EnumClanName.Bandits;
            // Exchanging the two numbers keeps them unique: were the bandits clan 20 and
            // BanditCompositions 5, clan 20 would get table 5 and clan 5 table 20.
            clan.squad_type_index = clan.index switch
            {
                Bandits => Comander.BanditCompositions,
                Comander.BanditCompositions => Bandits,
                var own => own,
            };
        }

        // Gathered from the clans, so it has to wait until their squad_type and squad_type_index
        // are settled.
        info.squad_type = Catalogue.Compositions(info.clan);
        info.CommandSetCommandersAndResetUnits();

        // An army without horses would cost the player his own at every load.
        var playerClan = Clan(EnumClanName.Player);
        // Takes the first composition with riders, and -1 if there is none. Compose sets the flag
        // from a whole-number product of percentages: 50 and 40 give 20 riders, but 10 and 5 give
        // 0 and no horses.
        playerClan.global_unit[0].global_unit[0].squad = Array.FindIndex(playerClan.squad_type, composition => composition.horses);
    }

    /// <summary>The commands number characters from the length of the list, so each is followed at once by its records.</summary>
    private void NameCharacters()
    {
        // Number 0 means no character, which is why the ages below go only to templates whose unit
        // is above 0. With the player at 1, the first hero gets number 2.
        info.unit = [new ClassUnit { name = "nobody", dialog = [] }, new ClassUnit { name = "player" }];
        info.unit_info = [new ClassUnitInfo()];
        foreach (var person in source.Persons.Where(person => person.Home is not null))
        {
            AddHero(person);
        }

        // These armies get their commanders' records here, before CommandSetCommanders. The Jin
        // armies are left out and only renamed afterwards.
        var others = info.clan.Where(clan => source.Clans[clan.index].FirstLord > 0 && clan.index != (int)EnumClanName.JinEmpire);
        foreach (var army in others.SelectMany(clan => clan.global_unit[0].global_unit))
        {
            // The count before the Add is the index of the record added next, so these two lines
            // must stay together.
            info.GetClanUnit(army.commander).unit = info.unit.Count;
            info.unit.Add(new ClassUnit { name = army.name, name_index = army.name_index });
        }

        info.CommandSetCommanders();
        info.CommandAddUnitProfiles();

        // The made files should not change when a text is translated.
        foreach (var (place, army) in Clan(EnumClanName.JinEmpire).global_unit[0].global_unit.Index())
        {
            // The army and its commander's record get the same name, numbered from 0: the third
            // army is the nation's name and 2. The record is found through the commander's unit
            // number, so that must be set by now.
            info.unit[info.GetClanUnit(army.commander).unit].name = army.name = $"{Clan(EnumClanName.JinEmpire).nation} {place}";
        }

        // Gangs of one kind share their leader, so he has no memory: each gang keeps its own of who has paid whom.
        info.CommandSetBanditsCommanders();
        foreach (var gang in Clan(EnumClanName.Bandits).global_unit[0].global_unit)
        {
            info.unit.Add(new ClassUnit { name = gang.name, name_index = FirstLeaderNameRow + gang.type_clan, dialog = [] });
        }

        Draw(AgesLuck);
        // The ages are drawn one after another in the order of the town's templates, so that order
        // decides who gets which.
        foreach (var character in Clan(EnumClanName.Town).units.Where(template => template.unit > 0))
        {
            info.unit[character.unit].age = Rand.Range(22, 58);
            info.unit[character.unit].image = Scenes.Likenesses.PathOf(character, info);
        }
    }

    private void AddHero(Person person)
    {
        // Single throws unless the person's place names exactly one slot of the town.
        var hero = Clan(EnumClanName.Town).units[Slots.Numbers(person.At).Single()];
        // Both unit_info here and hero.unit below are counts taken before the matching Add, so
        // they point at the records added at the end: with two units and one info, the hero gets
        // unit 2 and unit_info 1.
        var record = new ClassUnit { name = hero.name, name_index = person.NameRow, unit_info = info.unit_info.Count };
        // The story must fit into the history of a new record, or CopyTo throws.
        person.Story.CopyTo(record.history, 0);
        hero.unit = info.unit.Count;
        // Only filled slots take the person's condition; empty ones keep their own.
        foreach (var (slot, piece) in hero.item.Index().Where(place => hero.Carries((EnumUnitArmor)place.Index)))
        {
            piece.condition = person.Condition;
        }

        info.unit.Add(record);
        info.unit_info.Add(new ClassUnitInfo { status = EnumUnitStatus.Tavern, building_clan = person.Home!.Value });
        foreach (var set in info.mod_type)
        {
            set.hero.Add(new ClassUnitIndex { clan = hero.clan, type = hero.type });
        }
    }

    /// <summary>Lords count clan mates as friends only in a union; outlaws are at war with everyone.</summary>
    private void SettleRelations()
    {
        foreach (var set in info.mod_type)
        {
            // AddClansRespect is told the set only through info.mod. It runs before the loop,
            // which then overwrites single pairs; a pair that no case below matches keeps what the
            // command gave it.
            info.mod = set.mod;
            bench.Comander.AddClansRespect();
            foreach (var pair in set.clan_respect)
            {
                int[] clans = [(int)pair.clan1, (int)pair.clan2];
                // The order of the cases matters. A clan paired with itself comes first, so even
                // bandits are in union with their own. Outlaws come before treaties, so no treaty
                // can lift their war. A treaty counts when both clans are in its list, in either
                // order, and the first match wins.
                if (pair.clan1 == pair.clan2)
                {
                    (pair.state, pair.respect) = (EnumClanRespectType.Union, 100);
                }
                else if (clans.Any(clan => info.clan[clan].bandits))
                {
                    (pair.state, pair.respect) = (EnumClanRespectType.War, -100);
                }
                else if (Array.Find(source.Treaties, treaty => treaty.Set == set.mod && clans.All(treaty.Clans.Contains)) is { } treaty)
                {
                    (pair.state, pair.respect) = (treaty.State, treaty.Respect);
                }
            }
        }
    }

    private void StockShops()
    {
        wares.StockProducts();
        info.product_price = [.. Enum.GetValues<EnumProductPriceType>().Select(group => new ClassProductPrice { type = group })];
        info.CommandCalculatePriceCount();
        bench.Profile.buy_products = [.. info.product.Select(goods => new ClassListInt { value = [.. goods.product] })];
        foreach (var clan in info.clan)
        {
            wares.OpenShops(clan);
        }

        // The command leaves helmets and body armour swapped, and knows no weapons.
        info.culture_product = [.. Enum.GetValues<EnumCultureProduct>().Select(wares.Assortment)];
        var north = info.culture_product[(int)EnumCultureProduct.Scandinavian];
        // Set aside before CommandSetCultureProduct runs, and put back behind its result. If the
        // command leaves a, b, c and the weapons are w, x, the line below makes b, a, c, w, x.
        var weapons = north.product[(int)EnumProductType.MeleeWeapons..];
        info.CommandSetCultureProduct();
        north.product = [north.product[1], north.product[0], .. north.product[2..], .. weapons];

        bench.Profile.shop = bench.Shop;
        // The shop window is the input of AddArmor and AddWeapon, so it is refilled before each
        // call: armour, weapons, then all horses as one category. Throwing weapons are added by
        // hand to the list of the bow slot.
        bench.Shop.objects = wares.ArmourCategories();
        bench.Comander.AddArmor();
        bench.Shop.objects = wares.WeaponCategories();
        bench.Comander.AddWeapon();
        bench.Profile.armor[(int)EnumUnitArmor.Bow].value.AddRange(wares.All(EnumProduct.Throwing));
        bench.Shop.objects = [new() { value = [.. wares.All(EnumProduct.HorsesOther), .. wares.All(EnumProduct.Horses)] }];
        bench.Comander.AddArmor();

        // An author who looks into the window finds all of it.
        bench.Shop.objects = [.. wares.ArmourCategories(), .. wares.WeaponCategories(), .. bench.Shop.objects];

        // The town, the player and the arena get no starting kits.
        foreach (var clan in ClansWithSoldiers.Where(clan => (EnumClanName)clan.index is not (EnumClanName.Player or EnumClanName.Arena)))
        {
            clan.player_history = [.. source.StartKits.Select(kit => wares.Kit(kit, clan))];
        }

        info.CommandSetHistory();
    }

    private void EnterModes()
    {
        var musters = new MusterMaker(source, info);
        foreach (var clan in ClansWithSoldiers)
        {
            var pattern = source.Clans[clan.index];
            // Gathers the horses of ranks 1 to 3. One horse may serve several ranks, hence
            // Distinct below. The resulting numbers go to every mode of the clan.
            var horses = Enumerable.Range(1, 3).SelectMany(rank => outfitter.OutfitOf(pattern.People, rank).Horses);
            musters.EnterModes(clan, pattern, outfitter.Numbers("horse", horses.Distinct()));
        }

        // Both commands come after the loop, which fills each clan's game_mods.
        info.CommandUpdateModArmor();
        info.CommandSetGameModToClan();
    }
}
