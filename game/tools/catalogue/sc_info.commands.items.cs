/*
 * Fills in the derived fields of the catalogue from the stats and kinds that authors enter,
 * changing the records in place and ending each command with Done. Most commands stand alone, but
 * two orders matter. CommandAddObjectInfo has to come before the price and requirement commands
 * wherever items have short stat arrays, because those index the stats directly.
 * CommandSetObjectPriceType has to come before CommandCalculatePriceCount, which groups items by
 * the price type found on them.
 */
using static EnumObjectType;

/// <summary>Authoring commands that derive prices, requirements and kinds of wear from the items' stats.</summary>
public partial class sc_info
{
    /// <summary>
    /// Leaves room for the highest index used below, RequirementStat at 3; a stat at index 4 would
    /// need this raised as well.
    /// </summary>
    private const int StatCount = 4;
    private const int StaminaStat = 2;
    private const int RequirementStat = 3;

    /// <summary>
    /// Leaves out item 0, the number that equipment slots use for nothing carried.
    /// </summary>
    private IEnumerable<ClassObject> RealObjects => objects.Skip(1);

    public void CommandSetObjectCondition()
    {
        // Items that already have a condition type are passed over, so a choice made by hand
        // survives another run. Those that match no case stay None and are tried again next time.
        foreach (var item in objects.Where(item => item.condition_type == EnumObjectConditionType.None))
        {
            item.condition_type = ((EnumObjectType)item.type, item.type2) switch
            {
                (Helmet, _) => EnumObjectConditionType.Helmet,
                (Armour, _) => EnumObjectConditionType.BodyArmour,
                (Boots, _) => EnumObjectConditionType.Boots,
                (Shields, _) => EnumObjectConditionType.ShieldWooden,
                (Swords, 1 or 2) => EnumObjectConditionType.Sword,
                (Swords, 3 or 4) => EnumObjectConditionType.Axe,
                (Swords, 5 or 6) => EnumObjectConditionType.Spear,
                (Bows, 7) => EnumObjectConditionType.Bow,
                (Bows, 8) => EnumObjectConditionType.Crossbow,
                (Horses, _) => EnumObjectConditionType.Horse,
                (Food, _) => EnumObjectConditionType.FoodFeminine,
                _ => EnumObjectConditionType.None,
            };
        }

        Done();
    }

    public void CommandSetObjectHealth()
    {
        foreach (var item in objects)
        {
            item.health_type = (EnumObjectType)item.type switch
            {
                Horses or Rams or Siege_towers or Catapults or Caravan => EnumObjectHealthType.Health,
                Food or Fire_stones => EnumObjectHealthType.Quantity,
                _ => item.health_type,
            };
        }

        Done();
    }

    public void CommandSetObjectPriceType()
    {
        foreach (var item in objects)
        {
            // Unlike the condition types, these overwrite what is there; only unmatched items,
            // such as bows of kind 9 or 10, keep their value. Food counts on from Vegetables, so
            // kind 2 gives the second price type after it, and the enum's order must match the
            // food kinds.
            item.price_type = ((EnumObjectType)item.type, item.type2) switch
            {
                (Helmet, _) => EnumProductPriceType.Headgear,
                (Armour, _) => EnumProductPriceType.BodyArmours,
                (Boots, _) => EnumProductPriceType.Footwear,
                (Shields, _) => EnumProductPriceType.Shields,
                (Swords, >= 1 and <= 4) => EnumProductPriceType.BladedWeapons,
                (Swords, 5 or 6) => EnumProductPriceType.PolearmWeapons,
                (Bows, 7 or 8) => EnumProductPriceType.MissileWeapons,
                (Horses or Animals or Caravan, _) => EnumProductPriceType.Livestock,
                (Food, var foodKind) => EnumProductPriceType.Vegetables + foodKind,
                (Rams or Siege_towers or Catapults, _) => EnumProductPriceType.EngineeringWorks,
                (Ships, _) => EnumProductPriceType.Ships,
                (EnumObjectType.Resources, _) => EnumProductPriceType.Resources,
                (Furniture, _) => EnumProductPriceType.Furniture,
                _ => item.price_type,
            };
        }

        Done();
    }

    public void CommandAddObjectInfo()
    {
        foreach (var item in objects)
        {
            // Pads with zeros and never shortens, since the larger length wins. Growing puts a new
            // array on the item, so a reference taken to the old one no longer follows it.
            Array.Resize(ref item.info, Math.Max(item.info.Length, StatCount));
            Array.Resize(ref item.value, Math.Max(item.value.Length, StatCount));
        }

        Done();
    }

    public void CommandSetObjectPrice()
    {
        foreach (var item in RealObjects)
        {
            // A sword with stats 40 and 0.25 costs 1000 + 4000 + 250 = 5250. Its first stat loses
            // its fraction before the multiplication, a bow's only after it: 30.5 gives 6100, or
            // 1525 for kinds 9 and 10.
            item.price = (EnumObjectType)item.type switch
            {
                Swords => 1000 + 100 * (int)item.info[0] + (int)MathF.Ceiling(item.info[1] * 1000),
                Bows => (int)(item.info[0] * (item.type2 is 9 or 10 ? 50 : 200)),
                _ => item.price,
            };
        }

        Done();
    }

    public void CommandSetObjectSkillInfo()
    {
        // The range relies on the order of EnumObjectType; a type inserted between Helmet and
        // Horses would fall to the last case below.
        foreach (var item in RealObjects.Where(item => (EnumObjectType)item.type is >= Helmet and <= Horses))
        {
            // Shields round down where the rest round up: stats 300 and 100 give 2.5 and so 2. A
            // horse priced at 5000 also gives 2.5 but needs 3, and the 2000f keeps that division
            // from dropping the fraction first.
            item.info[RequirementStat] = (EnumObjectType)item.type switch
            {
                Shields => MathF.Floor(Math.Clamp((item.info[0] + 2 * item.info[1]) / 200, 1, 10)),
                Swords => RoundedUp((item.info[0] + 10 * item.info[1]) / 30, 10),
                Bows => RoundedUp(item.info[0] / 20, 10),
                Horses => RoundedUp(item.price / 2000f, 100),
                _ => RoundedUp(item.info[0] / 25, 10),
            };
        }

        Done();

        // Clamping before rounding is enough because both bounds are whole numbers; anything below
        // 1 becomes 1.
        static float RoundedUp(float requirement, float highest) => MathF.Ceiling(Math.Clamp(requirement, 1, highest));
    }

    public void CommandSetWeaponStamina()
    {
        // Matches only items with at least three stats whose third is 0, so stamina already
        // entered is kept. The position in the pattern must agree with StaminaStat.
        foreach (var item in objects.Where(item => item.info is [_, _, 0, ..]))
        {
            item.info[StaminaStat] = ((EnumObjectType)item.type, item.type2) switch
            {
                (Bows, _) or (Swords, 1 or 3 or 5) => 5,
                (Swords, 2 or 4 or 6) => 10,
                _ => 0,
            };
        }

        Done();
    }

    public void CommandSetObjectALLInfo()
    {
        // These three steps write different fields and none uses what another has written, so
        // their order does not affect the result. If one throws, the changes of the earlier ones
        // remain.
        CommandSetObjectPrice();
        CommandSetObjectSkillInfo();
        CommandSetWeaponStamina();
        Done();
    }

    public void CommandSetObjectGlobalType() => Done();

    public void CommandSetObjectNewFalse()
    {
        foreach (var item in objects)
        {
            item.newest = false;
        }

        Done();
    }

    public void CommandResetObjectsNew()
    {
        // Leaves the flag of item 0 alone, which CommandSetObjectNewFalse clears too.
        foreach (var item in RealObjects)
        {
            item.newest = false;
        }

        Done();
    }

    /// <summary>Gives the north the shelves of the Vikings' first shop, the first two swapped.</summary>
    public void CommandSetCultureProduct()
    {
        var shelves = clan[(int)EnumClanName.Vikings].shop[0].type;
        // Builds a new array, so the Vikings' shop keeps its own order. A shop that is not empty
        // needs at least two shelves for the swap.
        culture_product[(int)EnumCultureProduct.Scandinavian].product =
            shelves.Length == 0 ? [] : [shelves[1], shelves[0], .. shelves[2..]];
        Done();
    }

    /// <summary>Shares each product's stock out among the price groups of its items, which gives every group its normal stock.</summary>
    public void CommandCalculatePriceCount()
    {
        // A stock of 100 over three items, two in one group and one in another, gives 66 and 33;
        // the fractions are dropped. ToList works everything out first, so a bad item number
        // throws before any stock is cleared.
        var shares = product.Where(goods => goods.add_price_count)
            .SelectMany(goods => goods.product.CountBy(item => objects[item].price_type)
                .Select(group => (Group: group.Key, Stock: (int)((float)goods.count / goods.product.Count * group.Value))))
            .ToList();

        foreach (var group in product_price)
        {
            // Clearing comes first because the shares are added on; without it a second run would
            // double them.
            group.price_count = 0;
        }

        foreach (var (group, stock) in shares)
        {
            // The price type serves as the index, so product_price must be in the order of its
            // enum.
            product_price[(int)group].price_count += stock;
        }

        // Has to run last, since it replaces the summed shares of the worn groups with the whole
        // count of one product. Products from Helmets on must follow the same order as price types
        // from Headgear on.
        foreach (var group in product_price.Where(group =>
            group.type is >= EnumProductPriceType.Headgear and <= EnumProductPriceType.Shields))
        {
            group.price_count = product[(int)EnumProduct.Helmets + (group.type - EnumProductPriceType.Headgear)].count;
        }

        Done();
    }
}
