/*
 * Holds the lords' weapons as fixed data, one LordBlock for each run of template positions, with
 * both First and Last included. DrawnBy picks between a block's two pools according to the lord's
 * own shield slot. The pools are arrays that several blocks share by reference, as Sabres is by
 * five of them, so writing into one would change each block built on it.
 */
namespace Oathfield.Tools;

/// <summary>A run of lords among the town's templates: the weapons of the first, what the others draw from, and their spears.</summary>
public sealed record LordBlock(int First, int Last, int[] Fixed, int[] Drawn, int Spear = 0, int BigSpear = 0)
{
    /// <summary>What those without a shield draw from, where that differs.</summary>
    public int[]? Shieldless { get; init; }

    /// <summary>
    /// Only the first entry of the lord's shield list counts: 0 there means no shield, and an empty
    /// list would throw. A block without Shieldless returns Drawn before that list is looked at.
    /// </summary>
    public int[] DrawnBy(ClassGlobalUnit lord) => Shieldless is null || lord.Carries(EnumUnitArmor.Shield) ? Drawn : Shieldless;
}

/// <summary>Which catalogue items the lords fight with.</summary>
public static class LordWeapons
{
    private static readonly int[] Rus =
        [472, 391, 392, 477, 431, 418, 430, 469, 423, 473, 470, 468, 471, 1063, 1064, 1065, 1066, 467, 414, 384, 385];
    private static readonly int[] Sabres = [470, 1064, 1065, 1066, 1057, 1058, 1063, 1574, 1573];
    private static readonly int[] Katanas = [1051, 1052, 1053, 1054];
    private static readonly int[] Knightly =
        [472, 392, 477, 1550, 473, 479, 391, 1552, 431, 478, 390, 470, 468, 471, 467, 465, 385, 384, 475];
    private static readonly int[] Northern = [391, 392, 473, 431, 418, 430, 423, 419, 422, 417];
    private static readonly int[] Chinese = [472, 473, 1032, 1033, 1034, 1035, 1036, 1054, 470, 471, 1066, 1065];

    /// <summary>
    /// Must stay below the pools, because static fields are set in the order they are written and
    /// Northern is spread here. Positions 302 and 303 belong to no block. Lords 295 to 301 have
    /// seven fixed weapons for seven places and an empty pool. Lords 280 to 294 draw from fifteen
    /// items with a shield, from Northern's ten without.
    /// </summary>
    public static readonly LordBlock[] Blocks =
    [
        new(70, 94, [472, 392, 473], Rus, 446, 453),
        new(95, 109, [470, 1065, 1066], Sabres, 446, 453),
        new(110, 129, [1054, 1053, 1051], Katanas, 446, 453),
        new(130, 144, [1054, 1053, 1051], Katanas, 446, 453),
        new(145, 164, [470, 1065, 1066], Sabres, 446),
        new(165, 179, [470, 1065, 1066], Sabres, 446, 453),
        new(180, 194, [470, 1065, 1066], Sabres, 446, 453),
        new(195, 209, [470, 1065, 1066], Sabres, 446, 453),
        new(210, 224, [472, 392, 477], Knightly, 801),
        new(225, 239, [472, 392, 477], Knightly, 801),
        new(240, 254, [472, 392, 477], Knightly, 801),
        new(255, 279, [472, 392, 477], Knightly, 801),
        new(280, 294, [473, 430, 431], [.. Northern, 471, 385, 414, 384, 421]) { Shieldless = Northern },
        new(295, 301, [382, 554, 464, 1034, 418, 473, 446], []),
        new(304, 314, [473, 471, 468], [468, 471, 467, 465, 414, 475, 384], 446, 453)
        {
            Shieldless = [473, 431, 478, 418, 469, 423, 419, 389, 388, 476],
        },
        new(315, 334, [472, 1066, 1065], [472, 392, 391, 470, 1063, 1064, 1065, 1066, 385], 446, 453),
        new(335, 359, [472, 473, 1036], [472, 473, 1032, 1033, 1034, 1035, 1036, 470, 471, 1066, 1065], 446, 453),
        new(360, 379, [472, 473, 1036], Chinese, 446, 453),
        new(380, 399, [472, 473, 1036], Chinese, 446, 453),
    ];
}
