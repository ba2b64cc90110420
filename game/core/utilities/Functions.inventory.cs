/// <summary>Making and sorting owned items, and moving soldiers between army entries.</summary>
public static partial class Functions
{
    /// <summary>A new item; a negative condition or health means as new.</summary>
    public static ClassInventoryItem AddInvetoryItem(int index, int condition, int health)
    {
        return ReturnInvetoryItem(index, condition < 0 ? 100 : condition, health < 0 ? 100 : health);
    }

    /// <summary>A new item with exactly these values.</summary>
    public static ClassInventoryItem ReturnInvetoryItem(int index, int condition, int health)
    {
        return new ClassInventoryItem { index = index, condition = condition, health = health };
    }

    public static List<ClassInventoryItem> ReturnInvetoryItem(List<int> indexes, int condition, int health)
    {
        return indexes.ConvertAll(index => AddInvetoryItem(index, condition, health));
    }

    public static List<ClassInventoryItem> ReturnInvetoryItemsArray(int[] indexes, int condition, int health)
    {
        return ReturnInvetoryItem([.. indexes], condition, health);
    }

    /// <summary>A new list of the same items.</summary>
    public static List<ClassInventoryItem> ReturnInvetoryItemCopy(List<ClassInventoryItem> items) => [.. items];

    /// <summary>A new list of new items, without prices.</summary>
    public static List<ClassInventoryItem> ReturnInvetoryItemFullCopy(List<ClassInventoryItem> items)
    {
        return items.ConvertAll(item => new ClassInventoryItem { index = item.index, condition = item.condition, health = item.health });
    }

    public static List<int> ReturnInvetoryList(List<ClassInventoryItem> items) => items.ConvertAll(item => item.index);

    /// <summary>Moves the items into a new list, dearest first by their own prices.</summary>
    public static List<ClassInventoryItem> SortInvetoryItem(List<ClassInventoryItem> items) => DrainDearestFirst(items, item => item.price);

    /// <summary>Moves the items into a new list, dearest first by the catalogue's prices.</summary>
    public static List<ClassInventoryItem> SortInvetoryItem(List<ClassInventoryItem> items, sc_info info)
    {
        return DrainDearestFirst(items, item => info.objects[item.index].price);
    }

    public static ClassItemInventoryType AddClassItemInventoryType(ClassInventoryItem item, EnumInventoryType type)
    {
        return new ClassItemInventoryType { item = item, type = type };
    }

    /// <summary>A stat scaled by wear: a third of it never wears away.</summary>
    public static int GetItemConditionInfo(ClassInventoryItem item, float value)
    {
        return (int)(value / 3 + (value - value / 3) * (item.condition / 100));
    }

    /// <summary>Adds one soldier, fit or wounded, of the same template as <paramref name="unit"/>.</summary>
    public static void AddGlobalTypeUnitOnce(List<ClassGlobalTypeUnit> units, ClassGlobalTypeUnit unit, bool alive)
    {
        EntryLike(unit, units).AddCount(1, alive);
    }

    /// <summary>Moves a whole entry from one army into another.</summary>
    public static void AddGlobalTypeUnit(List<ClassGlobalTypeUnit> take, List<ClassGlobalTypeUnit> give, int position, bool remove_empty)
    {
        var from = give[position];
        var to = EntryLike(from, take);
        to.count += from.count;
        to.count_alive += from.count_alive;
        if (remove_empty)
        {
            give.RemoveAt(position);
        }
        else
        {
            from.SetCount(0);
        }
    }

    /// <summary>Moves one soldier from one army into another, the fit ones first.</summary>
    public static void ReplaceGlobalTypeUnit(List<ClassGlobalTypeUnit> take, List<ClassGlobalTypeUnit> give, int position,
        bool remove_empty)
    {
        var from = give[position];
        MoveSoldier(from, EntryLike(from, take));
        if (remove_empty && from.count < 1)
        {
            give.RemoveAt(position);
        }
    }

    /// <summary>Raises one soldier to another template; his old entry stays, even when it is left empty.</summary>
    public static void UpgrateGlobalTypeUnit(List<ClassGlobalTypeUnit> units, ClassGlobalTypeUnit unit, ClassGlobalTypeUnit new_unit)
    {
        MoveSoldier(unit, EntryLike(new_unit, units));
    }

    public static void RemoveEmptyGlobalTypeUnit(List<ClassGlobalTypeUnit> units) => units.RemoveAll(entry => entry.count < 1);

    /// <summary>Removes the empty entries, but for those of named characters.</summary>
    public static void RemoveEmptyGlobalTypeUnit(sc_info info, List<ClassGlobalTypeUnit> units)
    {
        units.RemoveAll(entry => entry.count < 1 && !info.GetClanUnit(entry).character);
    }

    /// <summary>The army's entry of the same template; an empty one is added when it has none.</summary>
    private static ClassGlobalTypeUnit EntryLike(ClassGlobalTypeUnit model, List<ClassGlobalTypeUnit> army)
    {
        foreach (var entry in army)
        {
            if (entry.clan == model.clan && entry.type == model.type)
            {
                return entry;
            }
        }

        var added = new ClassGlobalTypeUnit { clan = model.clan, type = model.type, count = 0, count_alive = 0 };
        army.Add(added);
        return added;
    }

    private static void MoveSoldier(ClassGlobalTypeUnit from, ClassGlobalTypeUnit to)
    {
        to.count++;
        from.count--;
        if (from.count_alive > 0)
        {
            to.count_alive++;
            from.count_alive--;
        }
    }

    private static List<ClassInventoryItem> DrainDearestFirst(List<ClassInventoryItem> items, Func<ClassInventoryItem, int> priceOf)
    {
        var sorted = items.OrderByDescending(item => Math.Max(priceOf(item), 0)).ToList();
        items.Clear();
        return sorted;
    }
}
