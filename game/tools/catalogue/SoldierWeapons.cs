/*
 * Sets out as data what each clan's soldiers fight with, in layers that run from general to
 * particular. The Western and Eastern tables hold standard rows by arm and rank; an Armoury names
 * the arms it takes from either, then adds rows of its own and lists for single soldier types.
 * Bandits and the first mercenaries are armed by position instead. Rows and dictionaries are
 * shared between clans by reference, and the shared ones must be declared above the tables that
 * use them, or those would pick up null.
 */
using static EnumClanName;
using static EnumSoldierGlobalTypes;
using Soldier = EnumSoldierTypes;

namespace Oathfield.Tools;

/// <summary>The weapons of one arm, from its first rank up.</summary>
public sealed record WeaponRow(EnumSoldierGlobalTypes Arm, params int[][] ByRank);

/// <summary>How one clan arms its recruit, which standard rows it takes, and its own rules, which come after them.</summary>
public sealed record Armoury(EnumClanName Clan, params int[] RecruitWeapons)
{
    /// <summary>
    /// Stays 0 unless set. Only the Mongols set it here: their recruit weapon is 0, an empty slot,
    /// and bow 551 arms the recruit instead.
    /// </summary>
    public int RecruitBow { get; init; }
    public bool WithoutShields { get; init; }
    /// <summary>
    /// Names arms, not weapons: each one stands for the row of that arm in SoldierWeapons.Western.
    /// An arm without a row there has nothing to take, so fencers, for example, have to come from
    /// Eastern or Own.
    /// </summary>
    public EnumSoldierGlobalTypes[] Western { get; init; } = [];
    public EnumSoldierGlobalTypes[] Eastern { get; init; } = [];
    public WeaponRow[] Own { get; init; } = [];
    /// <summary>
    /// Needed where riders differ from men on foot, since Troop gives both the same arm and a
    /// WeaponRow cannot tell them apart. France's mounted_spearman_elite gets 801 here in place of
    /// 446, 452 and 453, the fourth rank of Spears. Types that are not listed keep what the rows
    /// gave them.
    /// </summary>
    public Dictionary<Soldier, int[]> ByType { get; init; } = [];
}

/// <summary>Which catalogue items the soldiers of each clan fight with.</summary>
public static class SoldierWeapons
{
    /// <summary>
    /// One instance serves both Western and Eastern, so a change here reaches the spearmen of
    /// either table.
    /// </summary>
    private static readonly WeaponRow Spears = new(spearman, [441, 442], [443, 444, 448, 449], [445, 446, 450, 451], [446, 452, 453]);
    private static readonly WeaponRow Katanas =
        new(swordsman, [1041, 1042, 1043, 1044], [1045, 1046, 1047, 1048], [1050, 1051], [1052, 1053]);
    private static readonly WeaponRow ChineseBows = new(archer, [551], [1620], [1621], [1622]);
    /// <summary>
    /// France, England and Germany hold this same dictionary; an entry added for one of them is
    /// added for all three.
    /// </summary>
    private static readonly Dictionary<Soldier, int[]> KnightsLance = new() { [Soldier.mounted_spearman_elite] = [801] };

    /// <summary>
    /// The list at index 0 is for rank 1, because recruits, at rank 0, are armed by RecruitWeapons.
    /// An archer of rank 2 therefore finds 552 and 553 at index 1.
    /// </summary>
    public static readonly WeaponRow[] Western =
    [
        new(swordsman, [380, 381], [382, 383], [384, 388, 389], [385, 389, 391]),
        Spears,
        new(axeman, [410, 411, 415], [411, 412, 416], [412, 413, 417, 418, 422], [414, 419, 423]),
        new(archer, [550, 551], [552, 553], [554, 555], [555, 556]),
        new(crossbowman, [971], [972], [973], [974]),
    ];

    /// <summary>
    /// Has no rows for axemen or crossbowmen, so an Armoury that names those arms under Eastern
    /// would find nothing.
    /// </summary>
    public static readonly WeaponRow[] Eastern =
    [
        new(swordsman, [1570], [1571, 1572], [1573], [1574]),
        Spears,
        new(archer, [1630], [1631], [1632], [1633]),
        new(fencer, [1059, 1060], [1061, 1062], [1063, 1064], [1065, 1066]),
    ];

    /// <summary>
    /// Keyed by type so that only riders are affected: Poland's mounted_swordsman gets 1055, while
    /// its swordsman on foot keeps 380 and 381 from the Western row.
    /// </summary>
    public static readonly Dictionary<Soldier, int[]> RidersSabres = new()
    {
        [Soldier.mounted_swordsman] = [1055],
        [Soldier.mounted_swordsman_experienced] = [1056],
        [Soldier.mounted_swordsman_expert] = [1057],
        [Soldier.mounted_swordsman_elite] = [1058],
    };

    /// <summary>
    /// In this table no clan takes a standard row and brings its own row for the same arm, so those
    /// two layers do not compete; only ByType overrides. A row may be shorter than four ranks: the
    /// Pirates' fencers have three, which leaves rank 4 without a list, so check the length before
    /// indexing by rank.
    /// </summary>
    public static readonly Armoury[] Clans =
    [
        new(Rus, 420) { Western = [axeman, spearman, archer] },
        new(KonyaSultanate, 1564) { Eastern = [swordsman, fencer, spearman, archer] },
        new(Japan, 409)
        {
            WithoutShields = true,
            Eastern = [spearman],
            Own = [Katanas, new(archer, [560, 561, 562], [563, 564], [564, 565], [566, 567])],
        },
        new(Ainu, 409) { Western = [archer], Own = [Katanas] },
        new(India, 1563) { Eastern = [spearman, archer] },
        new(DelhiSultanate, 1561)
        {
            Eastern = [swordsman, spearman, archer],
            ByType = new()
            {
                [Soldier.mounted_spearman] = [445, 446],
                [Soldier.mounted_spearman_experienced] = [452, 453],
                [Soldier.mounted_spearman_expert] = [800],
            },
        },
        new(Khwarazm, 380) { Eastern = [swordsman, spearman, archer] },
        new(Ayyubids, 1560) { Eastern = [swordsman, spearman, archer] },
        new(France, 1566)
        {
            Western = [spearman, archer, crossbowman],
            Own = [new(fencer, [380, 474], [383, 474, 462], [475, 476, 478], [477, 479, 1552])],
            ByType = KnightsLance,
        },
        new(England, 1565)
        {
            Western = [swordsman, spearman],
            Own = [new(archer, [550, 552], [552, 554], [554, 555], [555, 556])],
            ByType = KnightsLance,
        },
        new(Germany, 1560)
        {
            Western = [spearman, archer, crossbowman],
            Own = [new(fencer, [461], [464, 466, 463], [467, 391, 469], [468, 392, 469])],
            ByType = KnightsLance,
        },
        new(Poland, 1562) { Western = [swordsman, spearman, archer, crossbowman], ByType = RidersSabres },
        new(Vikings, 420) { Western = [axeman, spearman, archer] },
        new(RomanEmpire, 1561)
        {
            Western = [spearman, archer],
            Own = [new(fencer, [1059, 1060, 380, 381], [1061, 1062, 382, 383], [1063, 1064, 384], [1065, 1066, 385])],
        },
        new(SongEmpire, 409)
        {
            Western = [spearman],
            Own = [new(fencer, [1037], [1038, 1039], [1030, 1031, 1032], [1033, 1034, 1035]), ChineseBows],
        },
        new(JinEmpire, 1565) { Western = [spearman], Own = [Katanas, ChineseBows] },
        new(Mongols, 0)
        {
            RecruitBow = 551,
            Western = [spearman],
            Own = [new(fencer, [1037], [1038, 1039], [1030, 1031], [1033, 1034, 1035]), new(archer, [551], [1610], [1611], [1612])],
        },
        new(Pirates, 460, 420)
        {
            Western = [archer],
            Own = [new(fencer, [380, 381, 461, 413], [382, 462, 463, 466, 416], [471, 464, 469, 419])],
        },
    ];

    /// <summary>By the position of the bandit's template.</summary>
    public static readonly Dictionary<int, int[]> BanditWeapons = new()
    {
        [0] = [420], [1] = [380],
        [6] = [460], [7] = [461, 462], [9] = [466, 463],
        [12] = [1037, 440], [14] = [1034, 442], [16] = [1038, 1030, 441],
        [18] = [410], [19] = [411], [21] = [412, 415], [23] = [413, 416, 417], [25] = [414, 419, 423],
        [27] = [460], [28] = [461, 380], [30] = [382, 466, 463], [32] = [471, 469, 476], [34] = [471, 473, 431],
        [36] = [440], [37] = [441, 442], [39] = [443, 445], [41] = [444, 446],
    };

    /// <summary>
    /// Together with BanditWeapons this covers positions 0 to 42, each in exactly one of the two
    /// tables. Inserting or moving a bandit template shifts the positions behind it, and the keys
    /// of both tables must then follow.
    /// </summary>
    public static readonly Dictionary<int, int> BanditBows = new()
    {
        [2] = 550,
        [3] = 550, [4] = 551, [5] = 552,
        [8] = 552, [10] = 554,
        [11] = 551, [13] = 1621, [15] = 1611, [17] = 1610,
        [20] = 550, [22] = 552, [24] = 554, [26] = 555,
        [29] = 970, [31] = 971, [33] = 972, [35] = 973,
        [38] = 1630, [40] = 1631, [42] = 1632,
    };

    /// <summary>The first ten mercenaries; bow 0 leaves the slot as it is.</summary>
    public static readonly (int Weapon, int Bow)[] Mercenaries =
        [(383, 0), (387, 0), (441, 0), (1595, 552), (383, 0), (387, 0), (441, 0), (1595, 552), (1595, 970), (1595, 0)];
}
