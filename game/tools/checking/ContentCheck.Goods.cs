/*
 * Checks the item catalogue, the tables that go with it and the goods on sale, reading info and
 * profile without changing them. CheckItems looks at items one by one, CheckFixedNumbers at those
 * that code refers to by number, CheckTables at list lengths and pictures, and CheckTrade at
 * products, shops and businesses. They report through Expect and its relatives; Expect also
 * returns its result, so a failed check can skip the steps that rely on it.
 */
using static EnumObjectType;

namespace Oathfield.Tools;

/// <summary>The items, the tables and the trade.</summary>
public sealed partial class ContentCheck
{
    private const int FirstPersonHands = 1440;

    /// <summary>The items that rules and commands name by number; a kind of -1 is any.</summary>
    private static readonly (string Numbers, EnumObjectType Family, int Kind)[] FixedItems =
    [
        ("0", None, -1), ("1", Swords, 0), ("84", Rams, 0), ("85", Rams, 1), ("86", Siege_towers, 0), ("88", Siege_towers, 1),
        ("87", Fire_stones, -1), ("91 92", Catapults, -1), ("93", Ships, -1), ("100 968", Armour, 0), ("101 869", Boots, -1),
        ("379", Helmet, -1), ("110 112 137 138", EnumObjectType.Resources, -1), ("116 117", Furniture, -1), ("139", Fishing_rods, -1),
        (ModeEquipment.Armour[0], Helmet, -1), (ModeEquipment.Armour[1], Armour, 0), (ModeEquipment.Armour[2], Boots, -1),
        ("380-386 1030-1039 1041-1048 1055-1066 1570-1574 1595", Swords, 1), ("387-393", Swords, 2), ("410-414 420 421", Swords, 3),
        ("415-419 422 423 430 431", Swords, 4), ("440-446 800 801 817-819", Swords, 5), ("447-453", Swords, 6),
        ("402 404 409 460-479 1050-1054 1550-1552 1560-1566", Swords, -1), ("550-556 560-567 1610-1613 1620-1622 1630-1633", Bows, 7),
        ("970-975", Bows, 8), ("1460-1467 1470 1471 1480 1481 1580-1582", Bows, -1),
    ];

    private void CheckItems()
    {
        foreach (var (number, item) in info.objects.Index())
        {
            string what = $"item {number}";
            // Even an item of type None needs four stats and four flags. An item that fails is
            // skipped, since the horse check further down reads info[0] and info[1] directly.
            if (!Expect(item.info.Length >= 4 && item.value.Length >= 4, $"{what} lacks stats or flags") || item.type == (int)None)
            {
                continue;
            }

            ExpectResources<Template>(what, item.res_objects.path);
            // Boots need a pair of models, bows need three, and other items need one.
            Expect(item.res_objects.Lenght() >= (EnumObjectType)item.type switch { Boots => 2, Bows => 3, _ => 1 }, $"{what} lacks models");
            // Item 1 needs models only, so its name, picture file and price are not looked at.
            if (number == 1)
            {
                continue;
            }

            ExpectText("object_name", item.name_index, what);
            ExpectResources<Texture>(what, item.image_res.path);
            // A food item priced at 9 fails and one at 10 passes; for other types 1 is enough.
            Expect(item.price >= (item.type == (int)Food ? 10 : 1), $"{what} is too cheap");
            Expect(item.price_type != EnumProductPriceType.None, $"{what} has no price group");
            if (item.type == (int)Horses)
            {
                // Health of 300 passes and 250 fails, and speed must be at least 76.
                Expect(item.info[0] >= 100 && item.info[0] % 100 == 0 && item.info[1] > 75,
                    $"{what} needs whole hundreds of health, and speed to trample");
            }

            // ExpectIn comes first so that the book list is indexed only with a valid type2. The
            // book record must then point back to this same item.
            if (item.type == (int)Books && ExpectIn(item.type2, info.book, what))
            {
                Expect(info.book[item.type2].index == number, $"{what} and its book record do not name each other");
            }
        }

        // Items are grouped by picture path, so three items with one picture give one message with
        // the count 3. Empty entries are left out; item 1 is counted here if it has a type.
        foreach (var alike in info.objects.Where(item => item.type != (int)None).CountBy(item => item.image_res.path))
        {
            Expect(alike.Value == 1, $"{alike.Value} items share the picture '{alike.Key}'");
        }
    }

    private void CheckFixedNumbers()
    {
        foreach (var (numbers, family, kind) in FixedItems)
        {
            foreach (int number in Slots.Numbers(numbers))
            {
                // A number past the end of the list gives null, which matches no family, so a
                // missing item is reported like a wrong one. The comparison stops there and type2
                // is not read.
                var item = info.objects.ElementAtOrDefault(number);
                Expect(item?.type == (int)family && (kind < 0 || item.type2 == kind),
                    $"item {number} must be of family {family}, kind {kind}");
            }
        }

        // The end of a range is exclusive, so 817..820 covers 817, 818 and 819. The list must
        // reach that far, as this is not checked first.
        Expect(info.objects[817..820].All(banner => banner.value[1]), "items 817 to 819 must be banners");
        // The order counts: items 137, 138 and 139 must have the name numbers 91, 92 and 90.
        Expect(info.objects[137..140].Select(tool => tool.name_index).SequenceEqual([91, 92, 90]),
            "items 137 to 139 must be anvil, tools and rod");
        // Ships are compared with the price of sc_info.FirstShip, and an equal price is allowed.
        Expect(info.objects.All(item => item.type != (int)Ships || item.price >= info.objects[sc_info.FirstShip].price),
            "item 93 must be the cheapest ship");
        ExpectCount(info.objects[FirstPersonHands].res_objects.path, 4, "the first-person hands");
        ExpectResources<Template>("the first-person view", [.. info.objects[FirstPersonHands].res_objects.path, info.head_fps.path]);
    }

    private void CheckTables()
    {
        const int Inventories = 6;
        var skills = info.skill_info;
        // One enum member has no row in these tables: an enum of 58 members would call for 57
        // rows. The tables are indexed by soldier type, so a shorter one would break those
        // lookups.
        int soldierTypes = Enum.GetValues<EnumSoldierTypes>().Length - 1;
        Expect(info.inventory.Count == Inventories && info.inventory.All(one => one.item.Count == 0),
            "there must be six empty inventories");
        // These lists run parallel to the inventories and are read by the same index, so their
        // lengths must agree.
        foreach (var list in new[] { info.inventory_max, info.inventory_not_sell_index, info.inventory_not_sell_min })
        {
            ExpectCount(list, Inventories, "a list by inventory");
        }

        ExpectCount(skills.base_skill, ClassSkills.BaseSkillCount, "base_skill");
        ExpectCount(skills.skill, ClassSkills.SkillCount, "skill");
        // Duplicates are removed before counting, so a list of the right length that names a skill
        // twice falls short.
        ExpectCount([.. skills.skill_list.Distinct()], ClassSkills.SkillCount, "skill_list");
        ExpectCount(skills.skill_man_type, Enum.GetValues<EnumSkillManType>().Length, "skill_man_type");
        // There must be one threshold per level; CommandSetExperienceMax fills however many
        // entries the array has.
        ExpectCount(skills.experience_max, skills.max_level, "experience_max");
        ExpectCount(info.soldier_type, soldierTypes, "soldier_type");
        ExpectCount(info.soldier_experience_type, soldierTypes, "soldier_experience_type");
        ExpectCount(info.unit_type_index, soldierTypes, "unit_type_index");
        ExpectCount(info.difficulties, 5, "difficulties");
        ExpectCount(info.start_history, Enum.GetValues<EnumStartHistory>().Length, "start_history");
        ExpectCount(info.object_condition, Enum.GetValues<EnumObjectConditionType>().Length, "object_condition");
        Expect(info.object_condition.All(words => words.condition.Length == 5), "every condition needs five words");
        // An icon number is an index, so with 12 icons the highest one allowed is 11.
        Expect(info.unit_type_index.All(icon => icon < info.res_unit_type.Lenght()), "a soldier type has no icon");
        Expect(info.flag[0].price == 0, "banner 0 must be none");

        ExpectResources<Texture>("a skill",
            [.. skills.skill.Select(skill => skill.image.path), .. skills.base_skill.Select(skill => skill.image.path)]);
        ExpectResources<Sprite>("a profession", [.. skills.skill_man_type.Skip(1).Select(profession => profession.icon_sprite.path)]);
        // Banner 0 stands for no banner, so it is not asked for a picture.
        ExpectResources<Texture>("a banner", [.. info.flag.Skip(1).Select(banner => banner.res_image.path)]);
        ExpectResources<Sprite>("an icon", [.. info.res_unit_type.path, .. info.res_sprite_difficulty.path]);
        ExpectResources<Texture>("a picture",
            [.. info.res_tex_face.Concat(info.res_unit_photo).Append(info.res_icon_difficulty).SelectMany(list => list.path)]);
        ResourcesTransforms[] models = [.. info.res_head, .. info.res_head_player, .. info.res_hair, .. info.res_hair_player, info.hand,
            info.res_icon, info.res_icon_camp];
        ExpectResources<Template>("a look", [.. models.SelectMany(list => list.path)]);
        // The lists on offer and the models are matched by position, so each set must be exactly
        // as long as the choice.
        Expect(info.res_head_player.All(heads => heads.Lenght() == info.player_heads.Length),
            "men and women need as many heads as are offered");
        Expect(info.res_tex_face.All(faces => faces.Lenght() == info.player_faces.Length),
            "men and women need as many faces as are offered");
        // Exactly one distinct length must remain, so an empty res_hair_player fails as well as an
        // uneven one.
        Expect(info.res_hair_player.DistinctBy(hair => hair.Lenght()).Count() == 1, "men and women need equally many hairstyles");
        // DefaultIfEmpty turns an empty list into the single number 0, so ExpectItems still gets
        // something to judge and does not pass over the list.
        ExpectItems(info.body_type.SelectMany(set => set.body.DefaultIfEmpty()), "a default body", Armour);

        foreach (var engine in info.levels.SelectMany(level => level.fight_settings.siege_weapons))
        {
            ExpectText("object_name", engine.name_index, "a siege weapon");
            ExpectItems(engine.weapons.DefaultIfEmpty(), "a siege weapon", Rams, Siege_towers, Catapults);
        }
    }

    private void CheckTrade()
    {
        // Negative members of EnumProduct have no entry. The rest must appear in the enum's
        // ascending order, with none missing or repeated.
        Expect(info.product.Select(goods => goods.type).SequenceEqual(Enum.GetValues<EnumProduct>().Where(type => type >= 0)),
            "product is out of order");
        Expect(info.product_price.Select(group => group.type).SequenceEqual(Enum.GetValues<EnumProductPriceType>()),
            "product_price is out of order");
        // The first price group is exempt, and the others need a price_count of at least 1.
        foreach (var group in info.product_price.Skip(1))
        {
            Expect(group.price_count >= 1, $"price group {group.type} has no normal stock");
        }

        foreach (var goods in info.product)
        {
            ExpectItems(goods.product.DefaultIfEmpty(), $"product {goods.type}");
        }

        ExpectCount(info.culture_product, Enum.GetValues<EnumCultureProduct>().Length, "culture_product");
        foreach (var culture in info.culture_product)
        {
            // The shelves are wrapped as ClassInt lists so that cultures and the battle shop go
            // through the same equipment check.
            ExpectEquipment([.. culture.product.Select(shelf => new ClassInt(shelf.obj))], $"culture {culture.type}");
        }

        // The slots count from 0, so covering them up to and including Horse takes one list more
        // than Horse's own number.
        ExpectCount(profile.armor, (int)EnumUnitArmor.Horse + 1, "the battle shop");
        ExpectEquipment([.. profile.armor.Select(list => new ClassInt([.. list.value]))], "the battle shop");
        Expect(profile.armor.All(list => list.value.Count > 0), "a list of the battle shop is empty");

        // Entry 0 is counted here but skipped below, which leaves businesses 1 to 6 to be checked.
        ExpectCount(info.buisnese_create, 7, "buisnese_create");
        foreach (var business in info.buisnese_create.Skip(1))
        {
            ExpectText("gwn_bisnes", business.name_index, business.name);
            ExpectText("gwn_profit", business.profit_index, business.name);
            // Animals, workers, equipment and resources are gathered into one list because the
            // same three item families are allowed for them all.
            int[] stock =
                [business.animals_index, business.workers_index, .. business.objects, .. business.resources.Select(need => need.value)];
            ExpectItems(stock, business.name, EnumObjectType.Resources, Furniture, Animals);
            // No family is named here, so food and products are not limited to the three above.
            ExpectItems([.. business.food.DefaultIfEmpty(), .. business.products.DefaultIfEmpty()], business.name);
        }
    }
}
