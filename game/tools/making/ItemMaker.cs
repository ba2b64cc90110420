/*
 * Turns the base's items into the game's item records. Make spreads the kinds into a lookup by
 * model, KindOf finds the kind of each item, and the second Make merges the two: what an item
 * states itself goes before what its kind says.
 */
using System.Globalization;
using Oathfield.Content;

namespace Oathfield.Tools;

/// <summary>Makes the raw catalogue items from the base; prices of weapons, requirements and price groups come from the commands.</summary>
internal static class ItemMaker
{
    /// <summary>The turn that holds a banner upright in the hand.</summary>
    private static readonly Vector3 BannerGrip = new(200, 0, 0);

    public static ClassObject[] Make(BaseData source)
    {
        // A model may belong to one kind only, and an item number to one item, since ToDictionary
        // throws on a duplicate key.
        var kinds = source.Kinds.SelectMany(kind => kind.Models.Select(model => (model, kind))).ToDictionary();
        return Catalogue.Spread(source.Items.ToDictionary(item => item.No, item => Make(item, KindOf(item, kinds))));
    }

    private static ItemKind KindOf(BaseItem item, Dictionary<string, ItemKind> kinds)
    {
        // An item that names its kind is looked up by that alone. Otherwise sword/long/90cm is
        // tried as sword/long and then as sword, so its model needs at least two parts.
        string[] words = item.Model.Split('/');
        return kinds.GetValueOrDefault(item.Kind ?? $"{words[0]}/{words[1]}")
            ?? (item.Kind is null ? kinds.GetValueOrDefault(words[0]) : null)
            ?? throw new InvalidDataException($"Item {item.No}, {item.Model}, is of no known kind.");
    }

    private static ClassObject Make(BaseItem item, ItemKind kind)
    {
        string[] words = item.Model.Split('/');
        bool wooden = words.Contains("wooden") && kind.Family == EnumObjectType.Swords;
        // Only whole words after the first two count. A veiled item hides the beard.
        bool veiled = words.Skip(2).Any(word => word is "coif" or "veil" or "mask");
        // An item without a price costs its first stat, but at least 1, times the kind's rate, cut
        // to a whole number: 12 at 2.5 gives 30, and no stats at all gives 2. Swords get their
        // reach appended to the stats, unless the kind has a projectile, which is tested first.
        return new ClassObject
        {
            name = item.Model,
            name_index = item.NameRow ?? kind.NameRow,
            price = item.Price ?? (int)(Math.Max(item.Stats.FirstOrDefault(), 1) * kind.PricePerPoint),
            image_res = $"picture/{item.Model}",
            type = (int)kind.Family,
            type2 = item.Variant ?? kind.Variant,
            global_type = kind.Upkeep,
            price_type = kind.PriceGroup,
            condition_type = item.Condition ?? kind.Condition,
            physic_material = wooden ? EnumWeaponMaterialType.WoodWeapon : kind.Sound,
            physic_material2 = wooden ? EnumWeaponMaterial.Wood : kind.Parry,
            rotation = kind.Banner ? BannerGrip : default,
            res_objects = kind.Family == EnumObjectType.Boots
                ? new($"{item.Model}/left", $"{item.Model}/right")
                : new([item.Model, .. item.MoreModels ?? kind.MoreModels]),
            info = kind switch
            {
                { Projectile: { } projectile } => [.. item.Stats, (int)projectile],
                { Family: EnumObjectType.Swords } => [.. item.Stats, ReachOf(words)],
                _ => [.. item.Stats],
            },
            value = [kind.ShowsHead || kind.Lance, kind.ShowsBeard && !veiled || kind.Banner],
        };
    }

    /// <summary>The blade that is seen is the blade that hits.</summary>
    private static float ReachOf(string[] words)
    {
        const float FistReach = 0.3f;
        // The word 90cm gives a reach of 0.9. Without such a word the fist's reach is used, and
        // one like longcm makes Parse throw.
        string? length = Array.Find(words, word => word.EndsWith("cm", StringComparison.Ordinal));
        return length is null ? FistReach : int.Parse(length[..^2], CultureInfo.InvariantCulture) / 100f;
    }
}
