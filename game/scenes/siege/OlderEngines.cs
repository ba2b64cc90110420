/*
 * Builds a template for each resource name below, through methods that the Resource attribute ties
 * to those names. The earlier catapult and ram are assembled by Catapults and Rams, while the old
 * catapult, towers, ship and crusher start from OldBody. The old catapult and both towers work by
 * one clip each: an Animator from Plays runs it on order, and the events that WithShot puts in it
 * call the sc_tower_shoot on the same entity.
 */
using Oathfield.Art.Models.War;
using Oathfield.Engine.Modelling;
using static Oathfield.Scenes.Workshop;

namespace Oathfield.Scenes;

/// <summary>The engines and gates of the earlier generations, in the timbers of the present ones. Only a scene puts them up.</summary>
public static class OlderEngines
{
    public const string EarlierCatapult = "siege/older/earlier-catapult";
    public const string EarlierRam = "siege/older/earlier-ram";
    public const string EarlierGate = "siege/older/earlier-gate";
    public const string Dummy = "siege/older/dummy";
    public const string Catapult = "siege/older/catapult";
    public const string ArcherTower = "siege/older/archer-tower";
    public const string StoneTower = "siege/older/stone-tower";
    public const string Gate = "siege/older/gate";
    public const string Ship = "siege/older/ship";
    public const string Crusher = "siege/older/crusher";
    public const string WheeledCrusher = "siege/older/wheeled-crusher";

    private const float GateHalf = 2, GateHeight = 5;

    private static readonly Vector3 TowerSize = new(2.8f, Defences.TowerDeck, 2.8f);

    [Resource(EarlierCatapult)]
    private static Entity BuildEarlierCatapult() => Catapults.AssembleOnager(EarlierCatapult, new sc_siege_new
    {
        controlled = true,
        projectile = EnumProjectile.stone,
        target_type = [sc_siege_new.EnumTarget.man],
        health = 1000,
        health_max = 1000,
        speed = 2,
        mobility = 30,
        accuracy = 1,
        reload_timer_max = 1,
        sound_fire = BattleTables.Sounds(1, "catapult-shot"),
        sound_load = BattleTables.Sounds(1, "engine-winding"),
    });

    [Resource(EarlierRam)]
    private static Entity BuildEarlierRam() => Rams.AssembleRam(EarlierRam, covered: false, engine: new sc_siege_new
    {
        type = sc_siege_new.EnumSiegeType.ram,
        health = 3000,
        health_max = 3000,
        speed = 1.9f,
        mobility = 40,
        stop_distance = 4.6f,
        reload_timer_max = 0.2f,
        sound_fire = BattleTables.Sounds(0.9f, "deep-effort", "hoarse-effort"),
    });

    [Resource(Dummy)]
    private static Entity BuildDummy()
    {
        var root = new Entity(Dummy) { Layer = Layers.Units };
        Part(root, "frame", Onager.Frame);
        return root.Add(new sc_catapult_new
        {
            material = Wooden,
            center_point = root.AddChild("centre", Vector3.Up),
            collision = Box(root, Catapults.OnagerChassis),
        }).Entity;
    }

    [Resource(EarlierGate)]
    private static Entity BuildEarlierGate()
    {
        var root = new Entity(EarlierGate);
        return root.Add(new sc_gate_new
        {
            audio_source = Voice(root),
            gate = Leaves(root),
            sound_crash = [BattleTables.Clip("gate-breaks")],
            textures = BattleTables.BarPictures,
        }).Entity;
    }

    [Resource(Gate)]
    private static Entity BuildGate()
    {
        var root = new Entity(Gate);
        (var whole, var broken, var bar) = (root.AddChild("whole"), root.AddChild("broken"), root.AddChild("bar"));
        (broken.Active, bar.Layer) = (false, Layers.Fences);
        Voice(broken).Clip = BattleTables.Clip("gate-breaks");
        Box(bar, new Vector3(2 * GateHalf, GateHeight, 0.4f));
        var leaves = Leaves(whole);
        // The damaged pieces are moved out from under the sound gate, or hiding that would hide
        // them as well. They can be switched on already, because their new parent is inactive:
        // activating broken is then enough to show them.
        foreach (var leaf in leaves)
        {
            leaf.gate_damage.SetParent(broken);
            leaf.gate_damage.Active = true;
        }

        return root.Add(new sc_gate_old
        {
            gate = whole,
            gate_destoy = broken,
            gate_0 = leaves[0].gate,
            gate_1 = leaves[1].gate,
            stop_ob = bar,
            audio_source = Voice(root),
            sound_damage = BattleTables.Sounds(1, "gate-blow"),
            textures = BattleTables.BarPictures,
        }).Entity;
    }

    [Resource(Catapult)]
    private static Entity BuildCatapult()
    {
        var body = OldBody(Catapult, Catapults.OnagerSize);
        var root = body.Entity;
        Roll(root, mass: 1400, Catapults.OnagerChassis);
        var relay = ThrowingRig(root, animator => animator.GetInteger("doing") == 2);
        // Relay and thrower refer to each other: the relay holds the thrower, and Arm takes the
        // thrower's animator from the relay. So the rig comes first, then the thrower, and Arm
        // last.
        relay.script_catapult = root.Add(new sc_catapult_old { speed = 2, rotation_speed = 20, shoot_timer_max = 6 });
        Arm(relay.script_catapult, body, relay, root.AddChild("shoot_point", Catapults.OnagerMuzzle));
        return root;
    }

    [Resource(StoneTower)]
    private static Entity BuildStoneTower()
    {
        // The rig is scaled as a whole, but the muzzle hangs on the unscaled turret. Its offset
        // has to be multiplied by the same number, or stones would start away from the bowl.
        const float Scale = 0.6f;
        var tower = Tower(StoneTower, sc_tower_old.Stones, Defences.StoneTower, "catapult-shot");
        var relay = ThrowingRig(tower.turret, animator => animator.GetBool("fire"));
        (relay.Entity.LocalScale, relay.script_tower) = (new Vector3(Scale), tower);
        Arm(tower, tower.script_siege, relay, tower.turret.AddChild("shoot_point", Catapults.OnagerMuzzle * Scale));
        return tower.Entity;
    }

    [Resource(ArcherTower)]
    private static Entity BuildArcherTower()
    {
        var tower = Tower(ArcherTower, sc_tower_old.Archers, Defences.Tower, "bolt-thrower-shot");
        Part(tower.turret, "stand", Ballista.Stand);
        // The pin is a child of the fork and carries stock and bolt, so tilting turret2 moves
        // those and leaves the fork standing, while turning the turret takes them all round.
        tower.turret2 = Part(tower.turret, "fork", Ballista.Fork, Vector3.Up * Ballista.PinHeight).AddChild("pin");
        var stock = Part(tower.turret2, "stock", Ballista.Stock);
        var bolt = Part(stock, "bolt", Missiles.GreatBolt, new Vector3(0, Ballista.Shoulder.Y, 1));
        // The stock kicks back 0.12 in 0.07 seconds and is home at half a second; the rest of the
        // two seconds is a pause. As it ends where it began, the rest state needs no track.
        var recoil = Keys((0, 0), (0.07f, -0.12f), (0.5f, 0));
        var shot = new Clip("fire", 2) { Tracks = [new("stock") { Position = time => Vector3.Forward * recoil(time) }] };
        // The track "stock" is named from the animator's entity, so the animator sits on turret2,
        // the stock's parent. The relay goes on that entity too, where the clip's events call it.
        tower.animator = tower.turret2.Add(Plays(WithShot(shot, 0.06f), animator => animator.GetBool("fire"), []));
        tower.turret2.Add(new sc_tower_shoot { script_tower = tower, bullet = bolt });
        (tower.skin, tower.shoot_point, tower.roof) = (true, bolt, tower.script_siege.body.AddChild("roof").Show(Defences.Roof));
        return tower.Entity;
    }

    [Resource(Ship)]
    private static Entity BuildShip()
    {
        var body = OldBody(Ship, new Vector3(6, 5, 20));
        var root = body.Entity;
        body.de_activate = true;
        Part(body.body, "hull", Warship.Hull);
        root.Add(new Wake { HalfSize = new(2.4f, 13.6f) });
        // Roll is not called, so a ship gets no Body and no Ballast. Its box starts at the root
        // and is as high as the deck, which puts its top level with the men's points.
        return root.Add(new sc_ship
        {
            script_siege = body,
            ship = true,
            speed = 3,
            platform_angle_open = 17,
            platform = Part(root, "ramp", Warship.Ramp, new Vector3(0, Warship.Deck, Warship.Half), -60),
            _collider = Box(root, new Vector3(5, Warship.Deck, 2 * Warship.Half)),
            stop_ob = root.Add(new WayObstacle { Size = new Vector3(6, 4, 2 * Warship.Half) }),
            swordsman_points = SiegeTowers.Ranks(root, "SwordsmanPoints", Warship.Deck, 8, 6, 4),
            archer_points = SiegeTowers.Ranks(root, "ArcherPoints", Warship.Deck, -4, -6),
        }).Entity;
    }

    [Resource(Crusher)]
    private static Entity BuildCrusher()
    {
        var body = OldBody(Crusher, Rams.Size);
        var root = body.Entity;
        body.de_activate = true;
        Roll(root, mass: 2200, Rams.Carriage);
        Rams.RamModel(body.body.AddChild("model"), covered: true);
        // The event falls at 2.4 / 2 = 1.2 seconds, the moment at which the borrowed clip also
        // sets off its burst. Move one without the other, and the hit no longer agrees with what
        // is seen.
        var blow = Rams.Blow with { Events = [new(Rams.Blow.Length / 2, nameof(sc_wc_animator.Shoot))] };
        var crusher = root.Add(new sc_wall_crusher2
        {
            script_siege = body,
            speed = 1.8f,
            gate_distance = 4.3f,
            damage = 250,
            sound_hit = [BattleTables.Clip("gate-blow")],
            animator = body.body.Add(Plays(blow with { Loops = true }, animator => animator.GetInteger("doing") == 2, Rams.AtRest)),
        });
        body.body.Add(new sc_wc_animator { script = crusher });
        return root;
    }

    [Resource(WheeledCrusher)]
    private static Entity BuildWheeledCrusher()
    {
        var root = new Entity(WheeledCrusher) { Layer = Layers.Units };
        root.Add(new SideColours(() => 0));
        root.Add(new Body { Mass = 600, AngularDrag = 2 });
        // The box is 0.8 high about a middle at 0.85, so it runs from 0.45 to 1.25 and clears
        // level ground, which leaves the weight to the four wheel colliders.
        Solid(root, Vector3.Up * 0.85f, Rams.Carriage.WithY(0.8f));
        Rams.RamModel(root.AddChild("model"), covered: false);
        Vector3[] hubs = [new(-1.1f, 0.6f, 1.9f), new(1.1f, 0.6f, 1.9f), new(-1.1f, 0.6f, -1.9f), new(1.1f, 0.6f, -1.9f)];
        return root.Add(new sc_well_crusher
        {
            torque = 60,
            speed_max = 1.5f,
            sound_hit = [BattleTables.Clip("gate-blow")],
            wheel_collider = Array.ConvertAll(hubs, hub => new Entity("hub", root) { LocalPosition = hub, Layer = Layers.Units }
                .Add<WheelCollider>()),
        }).Entity;
    }

    /// <summary>
    /// Side -1 comes first, and BuildGate relies on that order when it hands on leaves[0] as gate_0
    /// and leaves[1] as gate_1.
    /// </summary>
    private static ClassGate[] Leaves(Entity root) => Array.ConvertAll([-1, 1], side => Gates.Leaf(root, side, GateHalf, GateHeight));

    private static BoxCollider Box(Entity holder, Vector3 size) => Solid(holder, Vector3.Up * size.Y / 2, size);

    /// <summary>
    /// Lays the ground that the old engines share. The size serves the wreck and the target point,
    /// which lies a metre below the top (4 for a ship of 5), but it makes no collider: callers add
    /// their own.
    /// </summary>
    private static sc_siege_old OldBody(string name, Vector3 size)
    {
        var root = new Entity(name) { Layer = Layers.Units };
        Voice(root);
        var body = root.Add(new sc_siege_old
        {
            body = root.AddChild("body"),
            target_point = root.AddChild("top", Vector3.Up * (size.Y - 1)),
            draw_health = true,

            // The pieces of a wreck have a speed of their own.
            death_force = false,
            death_ob = WreckOf(size),
            sound_death = [BattleTables.Clip("gate-breaks")],
        });
        // The side is passed as a function because SideColours asks for it at each frame; a plain
        // value would keep the team of this moment.
        root.Add(new SideColours(() => body.team));
        return body;
    }

    /// <summary>The drive sets the speed outright; any grip would only bend the course.</summary>
    private static void Roll(Entity root, float mass, Vector3 size)
    {
        root.Add(new Ballast(root.Add(new Body { Mass = mass, AngularDrag = 4, Drag = 1 })));
        Box(root, size).Friction = 0;
    }

    private static sc_tower_old Tower(string name, int type, Action<MeshBuilder> model, string shot)
    {
        // The three metres added for the turret put the target point 2 above the deck, level with
        // see_point. The collision box keeps to TowerSize.
        var body = OldBody(name, TowerSize + Vector3.Up * 3);
        var root = body.Entity;
        body.tower = true;
        Box(root, TowerSize);
        return root.Add(new sc_tower_old
        {
            type = type,
            script_siege = body,
            rotation_speed = 2,
            shoot_timer_max = 6,
            body = body.body.Show(model),
            turret = root.AddChild("turret", Vector3.Up * TowerSize.Y),
            see_point = root.AddChild("see_point", Vector3.Up * (TowerSize.Y + 2)),
            sound = [BattleTables.Clip(shot)],
        });
    }

    /// <summary>
    /// Expects an Animator on the relay's own entity, as ThrowingRig leaves it. The bullets set
    /// here are templates to be thrown; the relay's bullet is the stone shown in the bowl.
    /// </summary>
    private static void Arm(OldThrower thrower, sc_siege_old body, sc_tower_shoot relay, Entity muzzle)
    {
        (thrower.script_siege, thrower.animator, thrower.shoot_point, thrower.accuracy) = (body, relay.Get<Animator>(), muzzle, 1);
        thrower.bullet = Resources.Need<Template>("projectiles/stone");
        thrower.bullet_fire = Resources.Need<Template>("projectiles/fire_stone");
    }

    /// <summary>An onager that throws and winds itself up in one clip. It is an object apart, or its events would be heard twice.</summary>
    private static sc_tower_shoot ThrowingRig(Entity holder, Func<Animator, bool> ordered)
    {
        var rig = holder.AddChild("rig");
        var stone = Catapults.OnagerModel(rig.AddChild("model"));
        (var fire, var load) = Catapults.OnagerClips();
        (var throwing, var cocking) = (fire.Tracks[0], load.Tracks[0]);
        // Joins two clips into one track for the arm. Up to fire.Length the throw rules; after
        // that the winding's angle overwrites it, counted from its own start: with a throw of 1
        // second, 1.4 reads the winding at 0.4. Both clips must have the arm as their first track.
        var arm = throwing with
        {
            Apply = (part, time) =>
            {
                throwing.Apply!(part, time);
                part.LocalEuler = time < fire.Length ? part.LocalEuler : cocking.Euler!(time - fire.Length);
            },
        };
        var cycle = new Clip("fire", fire.Length + load.Length) { Tracks = [arm, .. fire.Tracks[1..]] };
        rig.Add(Plays(WithShot(cycle, Catapults.OnagerRelease), ordered, Catapults.OnagerAtRest));
        return rig.Add(new sc_tower_shoot { bullet = stone });
    }

    /// <summary>
    /// ShootFalse comes 0.1 seconds before the end, still inside the clip: the archers' 2 seconds
    /// have Shoot at 0.06 and ShootFalse at 1.9. The release has to lie earlier than that.
    /// </summary>
    private static Clip WithShot(Clip clip, float release) =>
        clip with { Events = [new(release, nameof(sc_tower_shoot.Shoot)), new(clip.Length - 0.1f, nameof(sc_tower_shoot.ShootFalse))] };

    /// <summary>
    /// Only the work state has a condition, so rest is what remains when no order stands. A clip
    /// that does not loop is marked to play out, so that a throw is not cut off when its order is
    /// withdrawn.
    /// </summary>
    private static Animator Plays(Clip work, Func<Animator, bool> when, ClipTrack[] rest) => new()
    {
        Controller = AnimatorController.Of(
            new AnimatorState("work", work) { When = when, PlaysOut = !work.Loops },
            new AnimatorState("rest", new Clip("rest", 1) { Loops = true, Tracks = rest })),
    };
}
