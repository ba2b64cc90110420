/*
 * Derives shop shelves, trade goods, cultural assortments and starting kits from the templates of
 * the clans, so that what is sold follows what soldiers wear. Carried collects the items in a slot
 * of some templates, and All sorts the whole item table into product groups by GroupOf; the other
 * methods combine the two. The units of the clans in info must be complete before StockProducts or
 * Assortment runs, as must those of a clan passed to OpenShops or Kit, because later changes do
 * not reach lists already made.
 */
namespace Oathfield.Tools;

/// <summary>Makes what is sold and what a new player is given, out of what the peoples wear and carry.</summary>
internal sealed class Wares(BaseData source, Outfitter outfitter, sc_info info)
{
    /// <summary>
    /// OpenShops uses the position in this array as the EnumUnitArmor slot, so the order must stay
    /// that of the enum.
    /// </summary>
    private static readonly EnumProduct[] ArmourGroups =
        [EnumProduct.Helmets, EnumProduct.BodyArmours, EnumProduct.Boots, EnumProduct.Shields];

    /// <summary>
    /// Weapons are matched by group and not by slot, so this order decides only the order of
    /// shelves and categories.
    /// </summary>
    private static readonly EnumProduct[] WeaponGroups =
        [EnumProduct.Swords, EnumProduct.Axes, EnumProduct.Spears, EnumProduct.Maces, EnumProduct.BowsCrossbows, EnumProduct.Throwing];

    /// <summary>Every item that any of these templates may have in a slot.</summary>
    public static int[] Carried(IEnumerable<ClassGlobalUnit> templates, EnumUnitArmor slot) =>
        [.. templates.SelectMany(template => template.Choices(slot)).Where(item => item != 0).Distinct()];

    /// <summary>Every item of a group that is for sale anywhere, cheapest first.</summary>
    public List<int> All(EnumProduct group) => [.. Enumerable.Range(0, info.objects.Length)
        .Where(item => GroupOf(info.objects[item]) == group)
        .OrderBy(item => info.objects[item].price)];

    public ClassListInt[] ArmourCategories() => [.. ArmourGroups.Select(group => new ClassListInt { value = All(group) })];

    public ClassListInt[] WeaponCategories() => [.. WeaponGroups.Select(group => new ClassListInt { value = All(group) })];

    /// <summary>Armour that every town has is what mercenaries and townspeople wear; the rest comes with the town's culture.</summary>
    public void StockProducts()
    {
        // Take stops before the characters, so the clothes of heroes and lords do not count as
        // common goods.
        var wearers =
            info.clan[sc_info.MercenaryClan].units.Concat(info.clan[(int)EnumClanName.Town].units.Take(sc_info.FirstCharacter)).ToList();
        foreach (var goods in info.product)
        {
            // Goods without a culture type list every item of their group, worn or not. For the
            // rest, the culture type is cast to an armour slot, so the two enums must agree in
            // number.
            goods.product = goods.culture_product == EnumProductType.None
                ? All(goods.type)
                : [.. Carried(wearers, (EnumUnitArmor)goods.culture_product)];
        }
    }

    public void OpenShops(ClassClan clan)
    {
        // Characters are left out, so the player's own template adds nothing to his clan's shop.
        var soldiers = clan.units.Where(template => !template.character).ToList();
        // Both weapon slots are joined first, because the groups divide weapons by kind. Intersect
        // keeps the order of this list, so the shelves follow the soldiers and not the price.
        int[] weapons = [.. Carried(soldiers, EnumUnitArmor.Sword), .. Carried(soldiers, EnumUnitArmor.Bow)];
        clan.shop =
        [
            new() { name = "armour",
                type = [.. ArmourGroups.Select((group, slot) => Shelf(group, Carried(soldiers, (EnumUnitArmor)slot)))] },
            new() { name = "weapons", type = [.. WeaponGroups.Select(group => Shelf(group, weapons.Intersect(All(group))))] },
        ];
    }

    public ClassCultureProduct Assortment(EnumCultureProduct culture)
    {
        // All clans of the culture are pooled, characters included. For the culture None no clan
        // passes, and every shelf is empty.
        var soldiers =
            info.clan.Where(clan => clan.culture_product == culture && culture != EnumCultureProduct.None).SelectMany(clan => clan.units);
        var groups = Enum.GetValues<EnumProductType>().Where(group => group != EnumProductType.None);
        return new()
        {
            name = $"{culture}",
            type = culture,
            product = [.. groups.Select(group => Shelf(group, Carried(soldiers, (EnumUnitArmor)group)))],
        };
    }

    public ClassClanPlayerHistory Kit(StartKit kit, ClassClan clan)
    {
        // The clan's index is used as a position, so source.Clans must be ordered by clan number
        // without gaps.
        var pattern = source.Clans[clan.index];
        var outfit = outfitter.OutfitOf(pattern.People, kit.ArmourRank);
        // Shield and horse come from the first rank's wardrobe, however high the armour rank of
        // the kit.
        var firstRank = outfitter.OutfitOf(pattern.People, 1);
        var looks = Outfitter.Looks(pattern.Skin, woman: false);
        // Issued looks at soldiers on foot only and climbs until a rank has something: if rank 1
        // carries no bow but rank 2 does, the kit gets the bows of rank 2. It throws if no rank it
        // tries has any.
        int[] weapons = Issued(clan, kit.WeaponRank, EnumUnitArmor.Sword);
        // The spare clothes start from rank 0, the poorest soldiers, and not from the armour rank
        // of the kit.
        EnumUnitArmor[] spares = [EnumUnitArmor.Helmet, EnumUnitArmor.BodyArmour, EnumUnitArmor.Boots];
        return new ClassClanPlayerHistory
        {
            name = $"{kit.Story}",
            inventory_count = 2,
            hair_color = looks[(int)EnumBodyType.HairColor].value,
            body = looks[..(int)EnumBodyType.Face],
            armor =
            [
                new(outfitter.Numbers("helmet", outfit.Helmets)),
                new(outfitter.Numbers("body", outfit.Bodies)),
                new(outfitter.Numbers("boots", outfit.Boots)),
                new(outfitter.Numbers("shield", kit.Shield ? firstRank.Shields : [])),
                new(weapons),
                new(kit.Bow ? Issued(clan, 1, EnumUnitArmor.Bow) : [0]),
                new(outfitter.Numbers("horse", kit.Horse ? firstRank.Horses : [])),
                new(0),
            ],
            inventory = [new([.. spares.SelectMany(slot => Issued(clan, 0, slot))]), new(kit.Provisions)],
            inventory_main = [new(), new(kit.Provisions), new(), new(), new(kit.Belongings), new(kit.PackAnimals)],
        };
    }

    private static ClassClanShopObj Shelf(Enum group, IEnumerable<int> items) => new() { name = $"{group}", obj = [.. items] };

    /// <summary>What a clan's soldiers of a rank carry in a slot, or those of the next rank that carries anything there.</summary>
    private static int[] Issued(ClassClan clan, int rank, EnumUnitArmor slot) => Enumerable.Range(rank, Troop.EliteRank)
        .Select(tried =>
            Carried(clan.units.Where(soldier => Troop.Of(soldier.soldier_type) is { Mounted: false } troop && troop.Rank == tried), slot))
        .First(items => items.Length > 0);

    /// <summary>
    /// Items that end as None appear in no category or shop group, since those ask for named
    /// groups. Among the swords the first matching case wins: type2 of 0 or a true second value
    /// keeps an item off sale, and type2 of 5 or 6 makes a spear even if its material is Axe. What
    /// is left over counts as a mace.
    /// </summary>
    private static EnumProduct GroupOf(ClassObject item) => (EnumObjectType)item.type switch
    {
        EnumObjectType.Helmet => EnumProduct.Helmets,
        EnumObjectType.Armour => EnumProduct.BodyArmours,
        EnumObjectType.Boots => item.info[0] > 0 ? EnumProduct.Boots : EnumProduct.None,
        EnumObjectType.Shields => EnumProduct.Shields,
        EnumObjectType.Swords => item switch
        {
            { type2: 0 } or { value: [_, true, ..] } => EnumProduct.None,
            { type2: 1 or 2 } => EnumProduct.Swords,
            { type2: 5 or 6 } => EnumProduct.Spears,
            { physic_material: EnumWeaponMaterialType.Axe } => EnumProduct.Axes,
            _ => EnumProduct.Maces,
        },
        EnumObjectType.Bows => item.type2 is 7 or 8 ? EnumProduct.BowsCrossbows : EnumProduct.Throwing,
        EnumObjectType.Horses => item.name.Contains("pony") || item.name.Contains("steppe") ? EnumProduct.HorsesOther : EnumProduct.Horses,
        EnumObjectType.Food => item.global_type == EnumObjectConditionGlobalType.Fodder ? EnumProduct.Fodder : EnumProduct.Food,
        EnumObjectType.Rams or EnumObjectType.Siege_towers or EnumObjectType.Catapults or EnumObjectType.Fire_stones =>
            EnumProduct.SiegeEngines,
        EnumObjectType.Ships => EnumProduct.Ships,
        EnumObjectType.Resources or EnumObjectType.Fishing_rods => EnumProduct.Resources,
        EnumObjectType.Furniture => item.name.EndsWith("worker", StringComparison.Ordinal) ? EnumProduct.None : EnumProduct.Furniture,
        EnumObjectType.Animals => EnumProduct.Animals,
        EnumObjectType.Caravan => EnumProduct.Caravan,
        _ => EnumProduct.None,
    };
}
