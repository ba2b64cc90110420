using Oathfield.Art.Models.War;
using static Oathfield.Scenes.Workshop;

namespace Oathfield.Scenes;

/// <summary>
/// What stands in a castle's defence slots, by level: a ballista that needs a man, a tower that shoots by itself, and a roofed
/// tower that shoots faster and farther.
/// </summary>
public static class WallEngines
{
    public const string Manned = "siege/ballista";
    public const string Tower = "siege/defence-tower";
    public const string RoofedTower = "siege/roofed-defence-tower";

    private const string Dais = "siege/dais";
    private const string Plinth = "siege/plinth";
    private const string Stock = "model/swivel/pin/stock";
    private const float FireSeconds = 0.5f;
    private const float LooseSeconds = 0.06f;

    /// <summary>By level: the number of the platform under the engine, and how high that is.</summary>
    public static readonly (int Platform, float Height)[] Stands =
        [(0, 0), (1, Defences.DaisHeight), (2, Defences.PlinthHeight), (2, Defences.PlinthHeight)];

    /// <summary>Enters the castle's engines and the ships in the battle manager's tables.</summary>
    public static void Fill(sc_game game)
    {
        game.siege_defence = Array.ConvertAll(["", Manned, Tower, RoofedTower], path => new ClassObjectRes { name = path });
        game.siege_platforms = new("", Dais, Plinth);
        game.ships = new(Ships.Transport);
    }

    [Resource(Manned)]
    private static Entity BuildBallista()
    {
        var engine = Engine(sc_siege.EnumSiegeType.balista, health: 1200, damage: 420, range: 110);
        (engine.controlled, engine.camera_type, engine.accuracy) = (true, EnumCamera.balista, 80);

        // Catapults shoot at engines first: all of them at once, and whoever manned this one would not live to take aim.
        engine.invisible = true;
        var model = Assemble(Manned, engine, new Vector3(1.4f, 1.8f, 2));
        engine.collision = Solid(engine.Entity, new Vector3(0, 0.8f, 0), new Vector3(0.8f, 1.6f, 0.8f));
        Mount(engine, model, floor: 0, loadSeconds: 2.6f);
        Sight(engine, new Vector3(0, Ballista.PinHeight + 1, 0));
        engine.place = [Place(engine.turret_horizontal!, 0, -1.25f, CrewWork.Crank, y: -Ballista.PinHeight)];
        engine.Entity.Add(new CrewPoses(engine, sc_siege.EnumAnim.load));
        return engine.Entity.Add(new sc_balista { script_siege = engine }).Entity;
    }

    [Resource(Tower)]
    private static Entity BuildTower() => BuildTower(Tower, roofed: false, health: 2500, damage: 240, range: 90, loadSeconds: 6.5f);

    [Resource(RoofedTower)]
    private static Entity BuildRoofedTower() =>
        BuildTower(RoofedTower, roofed: true, health: 4500, damage: 300, range: 110, loadSeconds: 5);

    [Resource(Dais)]
    private static Entity BuildDais()
    {
        const float Half = Defences.DaisHalf;
        var dais = new Entity("Dais").Show(Defences.Dais).Entity;
        Span(dais, Layers.Buildings, new Vector3(0, 0, -Half), new Vector3(0, 0, Half), Half * 2, Defences.DaisHeight, 0);
        Walk(dais, new Vector3(0, 0, -Half), new Vector3(0, -Defences.DaisHeight, -Half - 0.9f), 1.4f);
        return dais;
    }

    [Resource(Plinth)]
    private static Entity BuildPlinth()
    {
        var plinth = new Entity("Plinth") { Layer = Layers.Buildings }.Show(Defences.Plinth).Entity;
        var size = new Vector3(3.3f, Defences.PlinthHeight, 3.3f);
        return plinth.Add(new BoxCollider { Center = new(0, -size.Y / 2, 0), Size = size, Material = PhysicsMaterials.Stone }).Entity;
    }

    private static Entity BuildTower(string name, bool roofed, int health, int damage, int range, float loadSeconds)
    {
        const float Deck = Defences.TowerDeck;
        var engine = Engine(sc_siege.EnumSiegeType.tower, health, damage, range);

        // It needs no crew, and so calls none; whoever likes may wind its windlass.
        engine.find_mans_radius = 0;
        var model = Assemble(name, engine, new Vector3(3, Deck + (roofed ? 4 : 2), 3));
        var root = engine.Entity;
        engine.collision = Solid(root, new Vector3(0, Deck / 2, 0), new Vector3(2.8f, Deck, 2.8f));
        root.Add(new WayObstacle { Center = new Vector3(0, 1, 0), Size = new Vector3(2.8f, 3, 2.8f) });
        engine.center_point.LocalPosition = new Vector3(0, Deck - 0.4f, 0);
        engine.place = [Place(root, 0.55f, -2.1f, CrewWork.Crank, y: -Defences.PlinthHeight)];
        Part(model, "windlass", Timber.Windlass, new Vector3(0, 0.9f, -1.65f)).LocalScale = new Vector3(0.6f);
        Pennant(model, roofed ? new Vector3(0, Deck + 3.2f, 0) : new Vector3(-1.55f, Deck + 0.4f, -1.55f), 0.7f);
        Mount(engine, model, Deck, loadSeconds);
        var brain = new sc_tower
        {
            script_siege = engine,
            body = model.AddChild("body").Show(roofed ? Defences.StoneTower : Defences.Tower),
            roof = model.AddChild("roof").Show(Defences.Roof),
        };
        brain.roof.Entity.Active = roofed;
        return root.Add(brain).Entity;
    }

    private static sc_siege Engine(sc_siege.EnumSiegeType type, int health, int damage, int range) => new()
    {
        type = type,
        projectile = EnumProjectile.bolt_big,
        target_type = [sc_siege.EnumTarget.man],
        health = health,
        health_max = health,
        damage = damage,
        range = range,
        range_min = 6,
        accuracy = 78,
        mobility = 80,
        angle_max = new Vector2(-30, 45),
        anim_event_projectile = LooseSeconds / FireSeconds,
        reload_timer_max = 0.3f,
        takeover = false,
        can_steer = false,
        find_radius = 3,
        find_mans_radius = 14,
        sound_fire = BattleTables.Sounds(1, "bolt-thrower-shot"),
        sound_load = BattleTables.Sounds(0.6f, "engine-winding"),
    };

    /// <summary>Sets a bolt thrower on a floor and makes it the engine's turret.</summary>
    private static void Mount(sc_siege engine, Entity model, float floor, float loadSeconds)
    {
        Part(model, "stand", Ballista.Stand, new Vector3(0, floor, 0));
        engine.turret_horizontal = Part(model, "swivel", Ballista.Fork, new Vector3(0, floor + Ballista.PinHeight, 0));
        engine.turret_vertical = engine.turret_horizontal.AddChild("pin");
        var stock = Part(engine.turret_vertical, "stock", Ballista.Stock);
        engine.turret_vertical.LocalEuler = stock.LocalEuler = new Vector3(0, 180, 0);
        var slider = stock.AddChild("slider", Slider(1));
        engine.visual_projectile = Part(slider, "bolt", Missiles.GreatBolt, new Vector3(0, 0, 1.55f));
        foreach (int side in (int[])[-1, 1])
        {
            var arm = Part(stock, $"arm{side}", Ballista.Arm, Ballista.Shoulder.WithX(Ballista.Shoulder.X * side));
            arm.LocalEuler = Bent(side, 1);
            Rope(arm, new Vector3(0, 0, Ballista.ArmLength), slider, thickness: 0.6f);
        }

        engine.shot_point = stock.AddChild("shot_point", new Vector3(0, Ballista.Shoulder.Y, 0.6f));
        engine.shot_point.Add(new RangeSight(engine));
        engine.see_point = model.AddChild("see_point", new Vector3(0, floor + Ballista.PinHeight + 0.7f, 0));
        engine.target_point.LocalPosition = new Vector3(0, floor, 45);

        var recoil = Keys((0, 0), (0.07f, 0.12f), (FireSeconds, 0));
        var loosing = Drawn(Keys((0, 1), (LooseSeconds, -0.1f), (0.14f, 0.12f), (0.22f, -0.04f), (0.3f, 0)));
        Animate(
            engine,
            Drawn(_ => 1),
            new Clip("fire", FireSeconds)
            {
                Tracks = [.. loosing,
                new ClipTrack(Stock) { Position = time => new Vector3(0, 0, recoil(time)) }]
            },
            new Clip("load", loadSeconds) { Tracks = Drawn(time => time / loadSeconds) });
    }

    /// <summary>The arms and the slider, from loosed (0) to spanned (1).</summary>
    private static ClipTrack[] Drawn(Func<float, float> share) =>
    [
        Sudden(new ClipTrack(Stock + "/arm-1") { Euler = time => Bent(-1, share(time)) }),
        Sudden(new ClipTrack(Stock + "/arm1") { Euler = time => Bent(1, share(time)) }),
        new ClipTrack(Stock + "/slider") { Apply = (slider, time) => slider.LocalPosition = Slider(share(time)) },
    ];

    private static Vector3 Bent(int side, float drawn) => new(0, side * float.Lerp(100, 138, drawn), 0);

    private static Vector3 Slider(float drawn) => new(0, Ballista.Shoulder.Y, float.Lerp(0.45f, -0.6f, drawn));
}
