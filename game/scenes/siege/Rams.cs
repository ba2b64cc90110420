/*
 * Builds the two present rams and lends their timbers, sizes and clips to other engines. Build
 * makes the component; AssembleRam then gives it model, colliders, crew places and animation, and
 * reads engine.Entity only after Assemble has run. The log's course comes from Swing, which gives
 * a distance for each moment, and Hung, which turns that into a place.
 */
using Oathfield.Art.Models.War;
using static Oathfield.Scenes.Workshop;

namespace Oathfield.Scenes;

/// <summary>The two rams: an open trestle, and a heavier one whose roof keeps arrows and oil off its crew.</summary>
public static class Rams
{
    public const string Light = "siege/ram";
    public const string Heavy = "siege/covered-ram";

    private const string Log = "model/log";
    private const float SwingSeconds = 2.4f;
    private const float Hang = 1.55f;

    /// <summary>Metres before its rest; the blow falls in the middle of the clip.</summary>
    private static readonly Func<float, float> Swing = Keys((0, 0), (0.85f, -0.85f), (1.3f, 0.95f), (1.9f, -0.2f), (SwingSeconds, 0));

    internal static readonly Vector3 Size = new(2.6f, 3.3f, 5.4f);
    internal static readonly Vector3 Carriage = new(2, 1.1f, 5.2f);

    internal static ClipTrack[] AtRest => [new(Log) { Position = _ => Hung(0) }];

    /// <summary>
    /// Log and burst are found by path, so RamModel has to work on an entity named "model" under
    /// the animator's. The burst comes at 1.2 seconds, as the log nears its furthest point at 1.3.
    /// </summary>
    internal static Clip Blow => new("fire", SwingSeconds)
    {
        Tracks = [new(Log) { Position = time => Hung(Swing(time)) }, Burst("model/shivers", SwingSeconds / 2)],
    };

    /// <summary>Builds a ram's timbers.</summary>
    internal static void RamModel(Entity model, bool covered)
    {
        Part(model, "frame", covered ? Ram.Shed : Ram.Frame);
        Axle(model, new Vector3(1.1f, 0.5f, 1.9f), 0.5f);
        Axle(model, new Vector3(1.1f, 0.5f, -1.4f), 0.5f);
        Pennant(model, new Vector3(0, 2.6f, -2.4f), 0.65f);
        var log = Part(model, "log", covered ? Ram.HornedLog : Ram.Log, Hung(0));
        foreach (float z in (float[])[-Ram.Hanger, Ram.Hanger])
        {
            Rope(model, new Vector3(0, Ram.Ridge, z), log.AddChild("ring", new Vector3(0, 0.2f, z)), thickness: 1.6f);
        }

        // Hidden at first. Each showing sets off the Jolt, which at 9 of its 18 metres is felt at
        // half of 0.07.
        Effect(model, "shivers", new Vector3(0, 1.5f, 3.9f), 1, shown: false).Add(new Jolt(0.07f, 18));
    }

    /// <summary>Makes an engine of either generation a ram.</summary>
    internal static Entity AssembleRam(string name, SiegeEngine engine, bool covered)
    {
        var model = Assemble(name, engine, Size);
        var root = engine.Entity;
        Chassis(engine, mass: 2200, Carriage);
        Solid(root, new Vector3(0, 1.5f, 0.65f), new Vector3(0.7f, 1, 5.8f));
        if (covered)
        {
            // The roof reaches 1.95 to either side and from -3.3 to 2.7 lengthwise, and so covers
            // all four places of the crew.
            Solid(root, new Vector3(0, 2.45f, -0.3f), new Vector3(3.9f, 0.3f, 6));
        }

        RamModel(model, covered);
        engine.place =
        [
            Place(root, 1.5f, -2.65f, CrewWork.Push), Place(root, -1.5f, -2.65f, CrewWork.Push),
            Place(root, 1.5f, 0.62f, CrewWork.Ram), Place(root, -1.5f, 0.62f, CrewWork.Ram),
        ];
        Animate(engine, AtRest, Blow);
        return root;
    }

    [Resource(Light)]
    private static Entity BuildLight() => Build(Light, covered: false, health: 3000, damage: 220);

    [Resource(Heavy)]
    private static Entity BuildHeavy() => Build(Heavy, covered: true, health: 5000, damage: 360);

    private static Entity Build(string name, bool covered, int health, int damage)
    {
        var engine = new sc_siege
        {
            type = sc_siege.EnumSiegeType.ram,
            projectile = EnumProjectile.none,
            health = health,
            health_max = health,
            damage = damage,
            speed = covered ? 1.6f : 1.9f,
            mobility = 40,
            stop_distance = 4.6f,
            reload_timer_max = 0.2f,
            takeover = false,
            find_radius = 4.6f,
            find_mans_radius = 90,
            find_man_raycast = false,
            sound_fire = BattleTables.Sounds(0.9f, "deep-effort", "hoarse-effort"),
        };
        var root = AssembleRam(name, engine, covered);
        // CrewPoses copies the tasks from engine.place when it is made, so it has to come after
        // AssembleRam, which fills them in.
        root.Add(new CrewPoses(engine, sc_siege.EnumAnim.fire));
        return root.Add(new sc_ram { script_siege = engine }).Entity;
    }

    /// <summary>
    /// Keeps the log on a circle of radius Hang about the ridge: 0.95 forward it hangs 1.22 down,
    /// 0.33 higher than at rest. Beyond 1.55 either way the square root gives NaN.
    /// </summary>
    private static Vector3 Hung(float forward) => new(0, Ram.Ridge - MathF.Sqrt(Hang * Hang - forward * forward), forward);
}
