using static EnumSoldierGlobalTypes;

namespace Oathfield.Tools;

/// <summary>A soldier type taken apart: its arm, its rank from 0 for recruits to 4, and whether it rides.</summary>
public readonly record struct Troop(EnumSoldierGlobalTypes Arm, int Rank, bool Mounted)
{
    public const int EliteRank = 4;
    public const int SlotsPerGrade = 3;

    public bool Shoots => Arm is archer or crossbowman or shooter;

    /// <summary>The first of the three squad slots that such soldiers share.</summary>
    public EnumSquadTypes Grade
    {
        get
        {
            int grade = Rank == 0 ? 0 : 2 * Rank - (Shoots ? 0 : 1);
            return (Mounted ? EnumSquadTypes.MountedRecruit : EnumSquadTypes.Recruit) + SlotsPerGrade * grade;
        }
    }

    public static Troop Of(EnumSoldierTypes type) => type switch
    {
        EnumSoldierTypes.none => new(none, -1, false),
        EnumSoldierTypes.recruit => new(recruit, 0, false),
        EnumSoldierTypes.mounted_recruit => new(recruit, 0, true),
        < EnumSoldierTypes.mounted_recruit => InRun(type - EnumSoldierTypes.swordsman, swordsman, false),
        < EnumSoldierTypes.fencer => InRun(type - EnumSoldierTypes.mounted_swordsman, swordsman, true),
        < EnumSoldierTypes.mounted_fencer => InRun(type - EnumSoldierTypes.fencer, fencer, false),
        < EnumSoldierTypes.thrower => InRun(type - EnumSoldierTypes.mounted_fencer, fencer, true),
        _ => InRun(type - EnumSoldierTypes.thrower, thrower, false),
    };

    /// <summary>The types stand in runs of one arm after another, each in its four ranks.</summary>
    private static Troop InRun(int offset, EnumSoldierGlobalTypes firstArm, bool mounted) =>
        new(firstArm + offset / EliteRank, offset % EliteRank + 1, mounted);
}
