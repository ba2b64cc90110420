using Oathfield.Art.Models.War;
using static Oathfield.Scenes.Workshop;

namespace Oathfield.Scenes;

/// <summary>The two siege towers, for high walls and for low ones, and their forerunner.</summary>
public static class SiegeTowers
{
    public const string Big = "siege/tower";
    public const string Small = "siege/small-tower";
    public const string Oldest = "siege/older/tower";

    private const float Half = Belfry.Half;
    private const float Raised = -84;
    private const float WheelRadius = 0.95f;

    [Resource(Big)]
    private static Entity BuildBig() => Build(Big, Belfry.TallDeck, health: 8000, speed: 1.3f);

    [Resource(Small)]
    private static Entity BuildSmall() => Build(Small, Belfry.LowDeck, health: 5000, speed: 1.6f);

    /// <summary>The oldest tower is a body that its crew steers, so its deck and stair may be solid only once it stands.</summary>
    [Resource(Oldest)]
    private static Entity BuildOldest()
    {
        const float Deck = Belfry.TallDeck, Edge = Belfry.StairWidth / 2, Foot = -Half - Deck * Belfry.StairRun;
        (var engine, var model) = Frame(Oldest, Deck, health: 6000, speed: 1.3f);
        var root = engine.Entity;
        var walls = engine.collision;
        Chassis(engine, mass: 9000, new Vector3(Half * 2, 1, Half * 2));
        engine.rigid_body!.Constraints = BodyConstraints.FreezeRotationX | BodyConstraints.FreezeRotationZ;
        engine.can_steer = true;
        Array.ForEach([.. Wheels(model, 1.3f), .. Wheels(model, -1.3f)], wheel => wheel.Add(new RollingWheel(WheelRadius)));
        var floors = root.AddChild("floors");
        floors.Layer = Layers.Buildings;
        Vector3[] corners =
        [
            new(-Half, Deck, Half), new(Half, Deck, Half), new(-Edge, Deck, -Half), new(Edge, Deck, -Half),
            new(-Edge, 0, Foot), new(Edge, 0, Foot),
        ];
        return root.Add(new sc_siege_tower_old
        {
            script_siege = engine,
            script_fight = sc_fight.instance,
            platform_angle = Raised,
            platform_angle_open = 10,
            platform = Bridge(root, Deck, railed: false),
            _collider = walls,
            mesh_collider = floors.Add(
                new MeshCollider { Mesh = new CollisionMesh(corners, [0, 1, 2, 1, 3, 2, 2, 3, 4, 3, 5, 4]), Enabled = false }),
            swordsman_points = Ranks(root, "SwordsmanPoints", Deck, 1.5f, 0.5f, -0.5f),
            archer_points = Ranks(root, "ArcherPoints", Deck, -1.5f),
        }).Entity;
    }

    private static (sc_siege Engine, Entity Model) Frame(string name, float deck, int health, float speed)
    {
        var engine = new sc_siege
        {
            type = sc_siege.EnumSiegeType.siege_tower,
            projectile = EnumProjectile.none,
            health = health,
            health_max = health,
            speed = speed,
            mobility = 25,
            takeover = false,
            can_steer = false,

            // From all round the foot, so that nobody who comes to push climbs the stair instead.
            find_radius = 4 + deck * Belfry.StairRun / 2,
            find_mans_radius = 90,
            find_man_raycast = false,
        };
        var model = Assemble(name, engine, new Vector3(Half * 2, deck + Belfry.Hoist, Half * 2));
        var root = engine.Entity;
        engine.find_point.LocalPosition = new Vector3(0, 0, -deck * Belfry.StairRun / 2);
        engine.collision = Solid(root, new Vector3(0, deck / 2, 0), new Vector3(Half * 2 + 0.3f, deck - 0.4f, Half * 2 + 0.3f));
        engine.place =
        [
            Place(root, 3.2f, -0.45f, CrewWork.Push), Place(root, -3.2f, -0.45f, CrewWork.Push),
            Place(root, 1.9f, -2.8f, CrewWork.Push), Place(root, -1.9f, -2.8f, CrewWork.Push),
        ];
        Part(model, "frame", deck == Belfry.TallDeck ? Belfry.Tall : Belfry.Low);
        Pennant(model, new Vector3(Half - 0.1f, deck + 1, 0.1f - Half), 1);
        Axle(model, new Vector3(1.55f, 0.5f, -Half - deck * Belfry.StairRun * 0.72f), 0.5f);
        Animate(engine, []);
        return (engine, model);
    }

    private static Entity Build(string name, float deck, int health, float speed)
    {
        (var engine, var model) = Frame(name, deck, health, speed);
        var root = engine.Entity;
        Floors(root.AddChild("floors"), deck);
        var mover = new sc_siege_tower
        {
            script_siege = engine,
            platform_angle = Raised,
            platform_angle_open = 10,
            angle_temp = Raised,
            platform = Bridge(root, deck, railed: true),
            wheels = [.. Wheels(model, 1.3f), .. Wheels(model, -1.3f)],
            swordsman_points = Ranks(root, "SwordsmanPoints", deck, 1.5f, 0.5f, -0.5f),
            archer_points = Ranks(root, "ArcherPoints", deck, -1.5f),
        };
        return root.Add(mover).Entity;
    }

    private static Entity[] Wheels(Entity model, float z) =>
        Axle(model, new Vector3(Half + 0.35f, WheelRadius, z), WheelRadius, rollsByItself: false);

    /// <summary>The deck and the stair, which stay when the tower has landed and is no longer a target.</summary>
    private static void Floors(Entity floors, float deck)
    {
        // The stair goes on into the ground, in case that falls away behind the tower.
        var (head, foot) = (new Vector3(0, deck, -Half), new Vector3(0, -1, -Half - (deck + 1) * Belfry.StairRun));
        var lastPost = Vector3.Lerp(head, foot, (deck - 0.6f) / (deck + 1));
        Span(floors, Layers.Buildings, head, head.WithZ(Half), Half * 2, deck, 0);
        Walk(floors, head, foot, Belfry.StairWidth);
        foreach (int side in (int[])[-1, 1])
        {
            float rail = side * Belfry.StairWidth / 2;
            Fence(floors, head.WithX(rail), lastPost.WithX(rail));
            Fence(floors, head.WithX(rail), head.WithX(side * Half));
            Fence(floors, head.WithX(side * Half), new Vector3(side * Half, deck, Half));
            Fence(floors, new Vector3(side * Half, deck, Half), new Vector3(side * Belfry.BridgeWidth / 2, deck, Half));
        }
    }

    /// <param name="railed">Raised, the rails reach in among the riders, who would push a tower that is a body.</param>
    private static Entity Bridge(Entity root, float deck, bool railed)
    {
        var bridge = Part(root, "bridge", Belfry.Bridge, new Vector3(0, deck, Half), Raised);
        var tip = new Vector3(0, 0, Belfry.BridgeLength);
        Walk(bridge, Vector3.Zero, tip, Belfry.BridgeWidth);
        foreach (int side in (int[])[-1, 1])
        {
            float edge = side * Belfry.BridgeWidth / 2;

            // Only as far as the wall, where the men spread out.
            Span(bridge, Layers.Fences, new Vector3(edge, 0, 0), (tip * 0.62f).WithX(edge), 0.1f, 0, 1).Active = railed;
            Rope(root, new Vector3(edge, deck + Belfry.Hoist, Half), bridge.AddChild("ring", (tip * 0.85f).WithX(edge)), thickness: 1.4f);
        }

        return bridge;
    }

    internal static Entity Ranks(Entity root, string name, float deck, params float[] rows)
    {
        var holder = root.AddChild(name);
        foreach (float z in rows)
        {
            for (int file = 0; file < 4; file++)
            {
                holder.AddChild("point", new Vector3((file - 1.5f) * 0.95f, deck, z));
            }
        }

        return holder;
    }
}
