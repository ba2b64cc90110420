/*
 * Checks the clans, soldier templates, characters, menus and worlds of a catalogue against the
 * tables that they point into. The class's Faults method runs CheckClans, CheckCharacters and
 * CheckMenus once, then CheckContentSet for each content set. The checks change nothing in the
 * catalogue: a broken rule becomes a line in the shared fault list, and the check goes on. They
 * stop early, or skip an entry, only where the next step would index with a number just found to
 * be bad. CheckContentSet first works out which clans hold land, and hands that set down to the
 * checks of armies.
 */
using Oathfield.Campaign;

namespace Oathfield.Tools;

/// <summary>The clans, their people, and the worlds that they live in.</summary>
public sealed partial class ContentCheck
{
    private const int Town = (int)EnumClanName.Town;
    private const int Bandits = (int)EnumClanName.Bandits;
    private const int Rebels = (int)EnumClanName.Rebels;
    /// <summary>
    /// Compared inclusively with the straight distance between two places, so a neighbour at
    /// exactly 300 still counts.
    /// </summary>
    private const float FarthestNeighbour = 300;

    /// <summary>
    /// The soldier types of each clan at their places, by which saves store them.
    /// A new one comes last, and then here too.
    /// </summary>
    private static readonly string[] FixedSoldiers =
    [
        "0-8 13-16 22-25", "0 9-12 5-8 13-16 26-29", "0-8 13-16 22-25 34-37", "0-8 13-16 26-29 34-37", "", "0-4 13-16",
        "0 5-8 13-16 22-25", "0-8 13-16 26-29", "1 42 5 13 2 43 6 14 3 44 7 15", "0-8 13-16 22-25 34-37", "0 42-45 5-8 13-20 26-29",
        "0-8 13-16 26-29", "0 42-45 5-8 17-20 26-29", "0-8 13-20 22-25", "0 9-12 5-8 13-16",
        "0-1 13 13-15 0 42 13 43 14 13 50 34 51 35 52 36 0 9 13 10 14 11 15 12 16 0 42 17 43 18 44 19 45 20 0 5 13 6 14 7 15",
        "0 42-45 5-8 13-16 26-29", "0 42-45 5-8 13-16", "0 42-45 5-8 13-16 26-29 34-37", "0 42-44 13-16", "0 9-12 5-8 13-16",
        "0-8 13-16 22-25", "0-8 13-16 26-29 34-37", "1 42 5 13 2 43 6 14 17 58 2 43 6 18 3 44 7 19 4 45 8 20 10 10 4 15-16 59-61",
    ];

    /// <summary>
    /// Clans are referred to by their position in the list, so number and position must agree. Each
    /// clan's own tables are then checked in turn, the soldiers' order before the single templates.
    /// </summary>
    private void CheckClans()
    {
        ExpectCount(info.clan, sc_info.MercenaryClan + 1, "clan");
        Expect(info.clan[Town].units.Length >= 400, "the town needs 400 templates");
        foreach (var (number, clan) in info.clan.Index())
        {
            // The pattern wants exactly two lists in the clan, the second of them empty. Places
            // come from the campaign of each content set instead, see CheckContentSet.
            Expect(clan.index == number && clan.global_unit is [_, { global_unit: [] }],
                $"clan {number} needs its number, armies and no buildings");
            ExpectText("clan_name", clan.name_index, $"clan {number}");
            foreach (int row in clan.title)
            {
                ExpectText("unit_title", row, $"clan {number}");
            }

            // Each shelf is wrapped as a list of choices so that the rule for equipment slots
            // applies: the shelf's position decides which family of items it may hold.
            ExpectEquipment([.. clan.shop[0].type.Select(shelf => new ClassInt(shelf.obj))], $"the shop of clan {number}");
            CheckOrder(clan);
            foreach (var (position, template) in clan.units.Index())
            {
                CheckTemplate(template, clan, position);
            }

            foreach (var kit in clan.player_history)
            {
                ExpectEquipment(kit.armor, $"a start kit of clan {number}");
                // Unlike the armour, the inventory is not filtered for 0 here, so a 0 in it is
                // checked as item 0 itself.
                ExpectItems(kit.inventory.Concat(kit.inventory_main).SelectMany(family => family.value), $"a start kit of clan {number}");
            }

            if (number != Town)
            {
                CheckModes(clan);
            }
        }
    }

    /// <summary>
    /// Compares the clan's soldiers, place by place, with its row of FixedSoldiers. Saves hold
    /// places, so a soldier put in the middle would turn the stored ones after it into other kinds.
    /// </summary>
    private void CheckOrder(ClassClan clan)
    {
        if (clan.index == Town)
        {
            return;
        }

        // Characters lead the list and the row counts from the first soldier. With 3 characters in
        // front, a row that starts "0 9-12" wants type 0 at template 3 and type 9 at template 4.
        int first = clan.units.TakeWhile(template => template.character).Count();
        // A clan beyond the end of the table gets an empty row, and the length check below then
        // reports any soldiers it has.
        int[] types = [.. Slots.Numbers(FixedSoldiers.ElementAtOrDefault(clan.index) ?? "")];
        foreach (var (place, type) in types.Index())
        {
            // A template missing at this place yields null, which equals no type, so a removed
            // soldier is reported as well.
            if (!Expect(clan.units.ElementAtOrDefault(first + place)?.soldier_type == (EnumSoldierTypes)type,
                $"template {first + place} of clan {clan.index} must be {(EnumSoldierTypes)type}: a new kind of soldier comes last"))
            {
                // One shifted soldier makes the later places differ too, so the first mismatch is
                // enough.
                return;
            }
        }

        // Here every place in the row has matched, so a difference in length can only mean
        // templates beyond the end of the row.
        Expect(clan.units.Length == first + types.Length,
            $"clan {clan.index} has kinds of soldiers whose places nothing holds: enter them last in its row of {nameof(FixedSoldiers)}");
    }

    /// <summary>
    /// Checks one template in stages: plain values first, then the shape of its lists, and only
    /// after that the checks that index by what the lists hold.
    /// </summary>
    private void CheckTemplate(ClassGlobalUnit template, ClassClan clan, int position)
    {
        string what = $"template {position} of clan {clan.index}";
        Expect(template.clan == clan.index && template.type == position, $"{what} does not know its place");
        Expect(template.level >= 1 && template.price_index >= 1 && template.health >= 100, $"{what} lacks level, price or health");
        Expect(template.skills is { base_skill.Length: ClassSkills.BaseSkillCount, skill.Length: ClassSkills.SkillCount },
            $"{what} lacks skills");
        // Numbers of templates in the same clan. An empty list passes: such a soldier is simply
        // not raised further.
        Expect(template.next_solder.All(next => next >= 0 && next < clan.units.Length), $"{what} is raised to nobody");
        ExpectItems(template.booty.Where(item => item != 0), $"the booty of {what}");
        ExpectEquipment(template.armor, what);
        // The steps below take the first or the highest entry of these lists, which would throw on
        // an empty one; the body type is tested because it picks the tables of heads and hair.
        bool whole = template is { armor.Length: ClassGlobalUnit.SlotCount, item.Length: ClassGlobalUnit.SlotCount, body.Length: 6 }
            && template.armor.Concat(template.body).All(choices => choices.value.Length > 0);
        if (!Expect(whole, $"{what} lacks slots or looks") || !ExpectIn(template.man, info.body_type, what))
        {
            return;
        }

        // One bound for each of the first four looks, and Zip stops there, so the last two of the
        // six are not compared. The third has no upper limit. A body type with 12 heads allows the
        // numbers up to 11.
        int[] limits = [info.res_head[template.man].Lenght(), info.res_hair[template.man].Lenght(), int.MaxValue, info.player_faces.Length];
        Expect(limits.Zip(template.body).All(look => look.Second.value.Max() < look.First), $"{what} has a look that does not exist");
        if (template.character)
        {
            // What a character wears is the first choice of each slot, and it must be the very
            // item stored for that slot.
            Expect(template.armor.Zip(template.item).All(slot => slot.First.value[0] == slot.Second.index),
                $"{what} does not own what it wears");
        }

        // The && binds first: this covers all templates outside the town, but within the town only
        // those from FirstLord on that have a character of their own. A bow alone is enough.
        if (clan.index != Town || position >= sc_info.FirstLord && template.unit > 0)
        {
            Expect(template.Carries(EnumUnitArmor.Sword) || template.Carries(EnumUnitArmor.Bow), $"{what} is unarmed");
        }

        if (clan.index == Town && position < sc_info.FirstLord)
        {
            ExpectText("unit_name", template.name_index, what);
        }

        // Tested for all templates: those without a character of their own hold 0, which must be a
        // valid row too.
        ExpectIn(template.unit, info.unit, what);
    }

    /// <summary>
    /// The list of modes is indexed by EnumGameMod, so it must reach to LevelInterior without a
    /// gap.
    /// </summary>
    private void CheckModes(ClassClan clan)
    {
        ExpectCount(clan.game_mods.mod, (int)EnumGameMod.LevelInterior + 1, $"the modes of clan {clan.index}");
        foreach (var (mode, entry) in clan.game_mods.mod.Index())
        {
            string what = $"{(EnumGameMod)mode} of clan {clan.index}";
            ExpectItems(entry.horse, what, EnumObjectType.Horses);
            // The count of distinct lengths is 0 when there are no levels at all, so a mode
            // without any is reported here too.
            Expect(entry.man.DistinctBy(mix => mix.man.Length).Count() == 1, $"{what} needs the same number of kinds at every level");
            // The filter itself reports: a mix that names a template outside the clan adds a fault
            // and is left out, because the body looks its templates up by number.
            foreach (var mix in entry.man.Where(mix => mix.man.All(kind => ExpectIn(kind.man, clan.units, what))))
            {
                // A swordsman with a share of 0 would not appear, so he does not count.
                Expect(mix.man.Any(kind => kind.procent > 0 && clan.units[kind.man].unit_type == EnumUnitType.swordsman),
                    $"{what} has only archers");
                foreach (var kind in mix.man)
                {
                    ExpectEquipment(kind.buy_armor, what);
                    if (mode == (int)EnumGameMod.WeaponRace)
                    {
                        // DefaultIfEmpty turns an empty list into the single item 0, so that a
                        // kind without weapons is tested and not passed over. The family follows
                        // from whether the soldier carries a bow.
                        ExpectItems(kind.weapon_race.DefaultIfEmpty(), what,
                            clan.units[kind.man].Carries(EnumUnitArmor.Bow) ? EnumObjectType.Bows : EnumObjectType.Swords);
                    }
                }
            }
        }
    }

    /// <summary>
    /// Characters 0 and 1 have fixed roles: 0 is shared by templates without a character of their
    /// own, 1 is the player.
    /// </summary>
    private void CheckCharacters()
    {
        Expect(info.GetPlayerUnit() is { player: true, hero: true, character: true, unit: 1, save: true },
            "template 0 of clan 0 must be the player");
        Expect(info.unit[0].dialog.Length == 0, "character 0 must have no memory, or all nameless lords share it");
        // The first two are skipped because neither the shared character nor the player needs a
        // name from the table.
        foreach (var (number, character) in info.unit.Index().Skip(2))
        {
            ExpectText("unit_name", character.name_index, $"character {number}");
        }

        ExpectResources<Texture>("a character", [.. info.unit.Select(character => character.image.path).Where(path => path.Length > 0)]);

        // Leaders of bandits go by their trade, and share its row.
        int[] names = [.. info.unit.Select(character => character.name_index).Where(row => row > 0).Distinct()];
        // Rows are made distinct first, so sharing a row is allowed, but different rows must read
        // differently in every language. Rows 5, 5 and 9 count as two names and need two texts in
        // each column.
        Expect(TextLibrary.Shared["unit_name"].All(column => names.DistinctBy(row => column.text[row]).Count() == names.Length),
            "two characters have the same name");

        var named = info.clan.SelectMany(clan => clan.units).Where(template => template.unit > 0);
        // Row 0 was filtered out above, since many templates may share it.
        Expect(named.CountBy(template => template.unit).All(shared => shared.Value == 1), "two templates share a character");
    }

    private void CheckMenus()
    {
        ExpectResources<Sprite>("an avatar", [.. profile.avatar.Select(avatar => avatar.sprite.path)]);
        // Hidden maps and modes are left out and may lack a picture; the content sets have no such
        // exception.
        var pictures = profile.mod.Select(set => set.res_image)
            .Concat(profile.map.Where(map => !map.hide).Select(map => map.res_image))
            .Concat(profile.game_mod.Where(mode => !mode.hide).Select(mode => mode.res_image));
        ExpectResources<Texture>("a menu", [.. pictures.Select(picture => picture.path)]);
        foreach (int offered in profile.mod.SelectMany(set => set.clan_mod).SelectMany(clans => clans.value))
        {
            // Clan 0 is the player's and may not be offered. A number beyond the list gives null,
            // and the comparison is then false.
            Expect(offered > 0 && info.clan.ElementAtOrDefault(offered)?.game_mods.mod.Length > 0,
                $"the menus offer clan {offered}, which plays no mode");
        }
    }

    /// <summary>
    /// Checks one content set: its lists of clans first, then its resources, and last the armies
    /// and places, which need to know who holds land.
    /// </summary>
    private void CheckContentSet(ClassMod set)
    {
        string what = $"{set.mod}";
        Expect(set.all_clans[0] == 0 && set.all_clans.Contains(Bandits) && set.all_clans.Contains(Rebels),
            $"{what} lacks the player, bandits or rebels");
        // Bandits belong to the set but take no part in diplomacy, while rebels do.
        Expect(set.clans[0] == 0 && !set.clans.Contains(Bandits) && set.clans.Contains(Rebels),
            $"{what} has the wrong clans in its diplomacy");
        Expect(set.native_clans.Contains(1) && !set.native_clans.Contains(Town), $"{what} must offer clan 1 and not the town");
        Expect(set.clan_respect[0] is { clan1: 0, clan2: 0, state: EnumClanRespectType.Union },
            $"{what} must begin with the player's union with himself");
        // One relation for each pair of clans and one for each clan with itself: 3 clans need 3 *
        // 4 / 2 = 6.
        ExpectCount(set.clan_respect, set.all_clans.Count * (set.all_clans.Count + 1) / 2, $"the relations of {what}");
        ExpectResources<Template>(what, set.buildings);
        ExpectResources<CampaignLand>(what, info.global_map[set.global_map].global_map);
        foreach (int row in set.clan_name)
        {
            ExpectText("clan_name", row, what);
        }

        foreach (int number in set.clans.Skip(1))
        {
            ExpectCount(info.clan[number].player_history, info.start_history.Length, $"the start kits of clan {number}");
        }

        var places = CampaignPlaces.Read(set.mod).Places;
        // The clans that hold at least one town or castle on this map. Villages of another type do
        // not make a clan a state.
        var landed = places.Where(place => place.Unit.type == EnumGlobalUnitType.TownCastle).Select(place => place.Unit.clan).ToHashSet();
        // After the player, the main clans must be exactly the landed ones; their order does not
        // matter.
        Expect(set.main_clans[0] == 0 && landed.SetEquals(set.main_clans.Skip(1)),
            $"the states of {what} are not the player's and those with land");
        Expect(set.hero.All(hero => landed.Contains(info.GetWhereabouts(hero).building_clan)), $"a hero of {what} has no home");
        foreach (int number in set.all_clans)
        {
            CheckArmies(info.clan[number], landed);
        }

        foreach (var place in places)
        {
            CheckPlace(place, places, set);
        }
    }

    /// <summary>
    /// Checks that the clan can muster armies on this map: compositions exist, each share in them
    /// has a soldier, and each army has a lord and a landed clan behind it.
    /// </summary>
    private void CheckArmies(ClassClan clan, HashSet<int> landed)
    {
        string what = $"clan {clan.index}";
        var compositions = info.squad_type[clan.squad_type_index].squad;
        int[][] musters = [clan.squad_type_all, clan.squad_type_king, clan.squad_type_warlord, clan.squad_type_town, clan.squad_type_castle,
            clan.squad_type_village];
        Expect(musters.All(choices => choices.Length > 0 && choices.Max() < compositions.Length), $"{what} lacks a composition");
        foreach (var share in compositions.SelectMany(composition => composition.squad))
        {
            // The last template of the kind is the one tested, so a character placed after the
            // soldiers with the same squad type is a fault, as is having none.
            Expect(clan.units.LastOrDefault(template => template.squad_type == share.unit) is { character: false },
                $"{what} has no soldier for {share.unit}");
        }

        Expect(clan.icon_man.Concat(clan.icon_horse).All(icon => icon < info.res_icon.Lenght()), $"{what} has no figure");
        ExpectItems(clan.ships.DefaultIfEmpty(), what, EnumObjectType.Ships);

        foreach (var army in clan.global_unit[sc_info.ArmiesList].global_unit)
        {
            ExpectText("unit_name", army.name_index, what);
            ExpectIn(army.flag, info.flag, what);
            Expect(army.commander.lord && info.GetClanUnit(army.commander) is { character: true, unit: > 0 },
                $"army '{army.name}' has no lord");
            // An owner of -1 means that nobody holds the army yet.
            Expect(army.owner == -1 && army.min_units <= army.max_units && landed.Contains(army.friend),
                $"army '{army.name}' cannot be raised");
            if (army.player)
            {
                Expect(compositions.ElementAtOrDefault(army.squad) is { horses: true }, "the player's army must ride");
            }
        }
    }

    private void CheckPlace(Place place, List<Place> places, ClassMod set)
    {
        string what = $"{place.Unit.name} of {set.mod}";
        var grid = info.global_map[set.global_map];
        var fromMiddle = Vector2.Abs(place.Spot);
        ExpectText("unit_name", place.Unit.name_index, what);
        Expect(CampaignLand.Of(set.mod).At(place.Spot).Inland > 0, $"{what} stands in the sea");
        // Spots are measured from the middle of the map, so the larger coordinate must stay under
        // half its width: 10 sectors of 100 reach to 500 on each side.
        Expect(Math.Max(fromMiddle.X, fromMiddle.Y) < grid.sector_count * grid.sector_size / 2, $"{what} lies outside the sectors");
        // The place is in the list itself, at distance 0, so 1 means that it stands alone, and the
        // next check needs more than 1.
        Expect(places.Count(other => Vector2.Distance(other.Spot, place.Spot) < PlaceMaker.Spacing) == 1, $"{what} is crowded");
        Expect(places.Count(other => Vector2.Distance(other.Spot, place.Spot) <= FarthestNeighbour) > 1, $"{what} has no neighbour");
        Expect(place.Unit.owners.Append(place.Unit.owner).Max() < info.clan[place.Unit.clan].global_unit[0].global_unit.Count,
            $"{what} belongs to nobody");
        // The level is tested first because the next step looks it up.
        if (ExpectIn(place.Build.level, info.levels, what) && place.Build.siege)
        {
            Expect(info.levels[place.Build.level].fight_settings.siege_weapons.Length > 0, $"{what} can never be besieged");
        }
    }
}
