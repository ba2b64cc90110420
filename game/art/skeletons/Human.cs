namespace Oathfield.Art;

/// <summary>A person's sixteen bones. The foot belongs to the calf: there is no ankle joint.</summary>
public static partial class Human
{
    public const int Abdomen = 0, Spine = 1, Thorax = 2, Head = 3;
    public const int ShoulderL = 4, ShoulderR = 5, UpperArmL = 6, UpperArmR = 7;
    public const int ForearmL = 8, ForearmR = 9, HandL = 10, HandR = 11;
    public const int ThighL = 12, ThighR = 13, CalfL = 14, CalfR = 15;

    public const float AnkleHeight = 0.09f;

    /// <summary>The pelvis' height over the body's origin in the saddle and on foot, and how far clips stray from it.</summary>
    public const float SeatedPelvis = 1.0f, StandingPelvis = 0.97f, PelvisTolerance = 0.1f;

    /// <summary>Where a held thing hangs, seen from the hand's joint.</summary>
    public static readonly Vector3 Grip = new(0, -0.09f, 0.02f);

    public static readonly Skeleton Skeleton = new(
        ("abdomen", null, 0, 1.00f, 0),
        ("spine", "abdomen", 0, 1.12f, 0),
        ("thorax", "spine", 0, 1.30f, 0),
        ("head", "thorax", 0, 1.53f, 0),
        ("shoulder.L", "thorax", -0.05f, 1.46f, 0),
        ("shoulder.R", "thorax", 0.05f, 1.46f, 0),
        ("upperarm.L", "shoulder.L", -0.19f, 1.44f, 0),
        ("upperarm.R", "shoulder.R", 0.19f, 1.44f, 0),
        ("forearm.L", "upperarm.L", -0.21f, 1.16f, 0),
        ("forearm.R", "upperarm.R", 0.21f, 1.16f, 0),
        ("hand.L", "forearm.L", -0.22f, 0.90f, 0),
        ("hand.R", "forearm.R", 0.22f, 0.90f, 0),
        ("thigh.L", "abdomen", -0.10f, 0.95f, 0),
        ("thigh.R", "abdomen", 0.10f, 0.95f, 0),
        ("calf.L", "thigh.L", -0.11f, 0.50f, 0),
        ("calf.R", "thigh.R", 0.11f, 0.50f, 0))
    {
        Facing = new Quaternion(0, 1, 0, 0),
        Sockets = [("item.L", HandL, Grip), ("item.R", HandR, Grip), ("point_0", Spine, new Vector3(0, 0.1f, 0))],
    };

    /// <summary>Whether a bone lies above the belt.</summary>
    public static bool IsUpper(int bone) => bone is >= Spine and <= HandR;
}
