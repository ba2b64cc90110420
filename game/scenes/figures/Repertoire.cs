using Oathfield.Art.Clips;

namespace Oathfield.Scenes;

/// <summary>The animator's "doing" for the places at a siege engine.</summary>
public enum CrewWork
{
    Push = 4,
    Lever,
    Ram,
    Aim,
    Crank,
}

/// <summary>The animator's "doing_local" for what lasts until it is ended: loads, then the work and the manners of townspeople.</summary>
public enum Bearing
{
    None,
    BothArms = 5,
    Pole,
    Sweep,
    Strum,
    Hammer,
    Polish,
    Speak,
    Explain,
    Listen,
    Akimbo,
    Wait,
}

/// <summary>Which clip a soldier shows for what, the same for the animator and for the crowd's player.</summary>
public static class Repertoire
{
    /// <summary>Values of the animator's "doing".</summary>
    public const int Dismounting = 1, MountingLeft = 2, Couching = 3, MountingRight = 9, FirstPastime = 10;

    /// <summary>By <see cref="CrewWork"/>, from its first.</summary>
    public static readonly string[] Crew = ["crew_push", "crew_lever", "crew_ram", "crew_aim", "crew_crank"];

    /// <summary>By <see cref="EnumDoing"/>, from its first pastime.</summary>
    public static readonly string[] Pastimes = ["eat_left", "eat_right", "sit_left", "sit_right", "drink_left", "drink_right", "weary"];

    /// <summary>By "doing_local", from 1.</summary>
    public static readonly string[] Gestures =
    [
        "cheer", "cheer_both", "command", "command", "carry_load", "carry_pole",
        "sweep", "strum", "hammer", "polish", "speak", "explain", "listen", "akimbo", "wait",
    ];

    public static string Standing(Carry carry, bool onGuard) => $"{Word(carry)}_{(onGuard ? "guard" : "idle")}";

    /// <param name="eighth">The way, in eighths of a turn to the right of forward.</param>
    public static string Stride(Carry carry, int eighth, bool runs) => $"{Word(carry)}_{(runs ? "run" : "walk")}_{eighth * 45}";

    public static int Eighth(float right, float forward) => (Maths.RoundToInt(new Vector3(right, 0, forward).Heading / 45) + 8) % 8;

    /// <param name="band">The height of the hit, 0 at the feet to 4 at the crown.</param>
    /// <param name="side">1 throws him to his right.</param>
    public static string Flinch(bool fromBehind, int band, int side) =>
        fromBehind ? "hit_back" : side > 0 ? "hit_left" : side < 0 ? "hit_right" : band <= 2 ? "hit_belly" : "hit_front";

    public static string Fall(bool fromBehind, int band, int side) => (fromBehind, band, side) switch
    {
        (true, _, _) => band <= 2 ? "death_knees" : "death_forward",
        (_, <= 2, 0) => "death_knees",
        (_, <= 2, _) or (_, _, 0) => "death_backward",
        _ => side > 0 ? "death_right" : "death_left",
    };

    /// <summary>A clip that calls a soldier's method just before it ends, instead of its own marks.</summary>
    public static Clip Ending(string name, string method)
    {
        const float lead = 0.1f;
        var clip = ClipShelf.Get(name);
        return clip with { Events = [new(clip.Length - lead, method)] };
    }

    private static string Word(Carry carry) => carry.ToString().ToLowerInvariant();
}
