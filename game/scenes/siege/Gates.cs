using Oathfield.Art.Models.War;
using static Oathfield.Scenes.Workshop;

namespace Oathfield.Scenes;

/// <summary>The gate of a castle or a town, and the pot of oil above it.</summary>
public static class Gates
{
    /// <summary>Its strength in a battle from the menu.</summary>
    private const int Health = 5000;

    /// <summary>Its strength in the campaign, for each level that the place has built.</summary>
    private const int HealthPerLevel = 2000;

    private const float PourStarts = 0.8f;
    private const float PourEnds = 5.2f;
    private const float Tipped = 100;

    private static readonly AnimatorController Tipping = AnimatorController.Of(
        new AnimatorState("pour", Pouring()) { When = animator => animator.GetBool("fire"), Fade = 0.7f },
        new AnimatorState("boil", new Clip("boil", 1) { Loops = true, Tracks = [Pitch("pot", _ => 0)] }) { Fade = 0.7f });

    /// <summary>Two leaves that fill an opening. The gate must stay an object without a parent: that is how hits find it.</summary>
    /// <param name="yaw">Towards the besiegers.</param>
    public static sc_gate Build(Vector3 foot, float yaw, float width = 4, float height = 5)
    {
        var root = new Entity("Gate") { Layer = Layers.Zones, Position = foot, Euler = new Vector3(0, yaw, 0) };
        var gate = root.Add(new sc_gate
        {
            unit_type = sc_unit.EnumUnitType.gate,
            material = Wooden,
            health = Health,
            health_max = Health,
            health_per_level = HealthPerLevel,
            net_view = root.Add<NetView>(),
            center_point = root.AddChild("centre", new Vector3(0, 1.8f, 0)),
            stop_object = root.Add(new WayObstacle { Center = new Vector3(0, 1, 0), Size = new Vector3(width + 1, 4, 0.7f) }),
            audio_source = root.Add(new AudioSource { MinDistance = 12, MaxDistance = 170 }),
            textures = BattleTables.BarPictures,
            sound_damage = BattleTables.Sounds(1, "gate-blow"),
            sound_crash = BattleTables.Sounds(1, "gate-breaks"),
            gate = [Leaf(root, -1, width / 2, height), Leaf(root, 1, width / 2, height)],
        });
        root.Add(new sc_gate_network { script_gate = gate });
        (gate.health_parent, gate.health_mesh) = HealthBar(gate, new Vector3(0, MathF.Min(height - 0.8f, 4), 1.2f));
        gate.health_parent.LocalScale = new Vector3(1.5f);
        var bar = root.AddChild("bar");
        bar.Layer = Layers.Units;
        gate.collision = Solid(bar, new Vector3(0, height / 2, 0), new Vector3(width, height, 0.4f));

        // Only outside, or the defenders would hack at their own gate.
        root.Add(new BoxCollider { IsTrigger = true, Center = new Vector3(0, 1, 0.9f), Size = new Vector3(width, 2, 1.2f) });
        return gate;
    }

    /// <summary>A pot on the outer edge of a wall's top; it is hidden until the battle gives the defenders one.</summary>
    /// <param name="drop">How far below the ground lies.</param>
    public static sc_katel OilPot(Vector3 edge, float yaw, float drop)
    {
        var root = new Entity("Oil pot") { Position = edge, Euler = new Vector3(0, yaw, 0), Active = false };
        var model = Part(root, "model", Defences.PotFrame);
        Part(model, "pot", Defences.Pot, Defences.PotPivot);
        Effect(model, "fire", Defences.PotPivot + new Vector3(0, -1.05f, -0.15f), 0.7f);
        var pot = root.Add(new sc_katel
        {
            damage = 130,
            animator = model.Add(new Animator { Controller = Tipping }),
            audio_source = root.Add(new AudioSource { MinDistance = 12, MaxDistance = 70 }),
            particle = Stream(root.AddChild("oil", Defences.PotPivot + new Vector3(0, -0.7f, 0.4f)), drop + Defences.PotPivot.Y - 0.7f),
            hit_point = root.AddChild("hit_point", new Vector3(0, -drop, 2)),

            // Scalding reaches only a few metres, so it is counted from where the oil comes down on the heads.
            fire_point = root.AddChild("fire_point", new Vector3(0, 2 - drop, 1.8f)),
            camera_point = root.AddChild("camera_point", new Vector3(0.7f, 2.6f - sc_player.SightHeight, 2)),
            layer_mask = Layers.Unit,
            sounds = [new() { audio = BattleTables.Clip("pouring"), volume = 1 }],
        });
        model.Add(new Drel.sc_oil_pot_animator { script_katel = pot });
        return pot;
    }

    private static Clip Pouring() => new("pour", PourEnds + 0.2f)
    {
        Tracks = [Pitch("pot", Keys((0, 0), (PourStarts + 0.2f, Tipped - 25), (PourEnds, Tipped)))],
        Events = [new(PourStarts, nameof(sc_katel.StartFire)), new(PourEnds, nameof(sc_katel.FireFalse))],
    };

    /// <summary>The falling oil, with the spatter and the steam where it lands.</summary>
    private static ParticleSystem Stream(Entity spout, float fall)
    {
        const float Outwards = 0.5f;
        float seconds = MathF.Sqrt(2 * fall / -Physics.Gravity.Y);
        var landing = spout.AddChild("landing", new Vector3(0, 0.3f - fall, Outwards * seconds));
        landing.Add(new ParticleSystem
        {
            PlaysOnEnable = false, Rate = 22, Lifetime = 2.6f, Area = new(3, 0.4f, 3), Velocity = new(0, 1.3f, 0), Scatter = 0.6f,
            StartSize = 0.8f, EndSize = 3, StartColor = Color.Hex(0xE4DED2, 0.4f), EndColor = Color.Hex(0xC8C2B8, 0.08f), SightRadius = 8,
        });
        landing.Add(Drops(rate: 130, life: 0.9f, size: 0.08f, velocity: new(0, 3, 0), scatter: 2.8f));
        return spout.Add(Drops(rate: 380, life: seconds * 1.4f, size: 0.13f, velocity: new(0, 0, Outwards), scatter: 0.28f));

        static ParticleSystem Drops(float rate, float life, float size, Vector3 velocity, float scatter) => new()
        {
            PlaysOnEnable = false, Shape = ParticleShape.Drop, Rate = rate, MaxParticles = 760, Lifetime = life, SightRadius = 14,
            Area = new(0.35f, 0.05f, 0.1f), Velocity = velocity, Scatter = scatter, Acceleration = Physics.Gravity, Streak = 0.06f,
            StartSize = size, EndSize = size * 0.8f, StartColor = Color.Hex(0x5A4212), EndColor = Color.Hex(0x2E2010),
        };
    }

    internal static ClassGate Leaf(Entity gate, int side, float width, float height)
    {
        var pivot = gate.AddChild("hinge", new Vector3(side * width, 0, 0));
        var leaf = pivot.AddChild("leaf");

        // It only shudders: the gate's own collider does the barring, and this one touches nothing.
        leaf.Layer = Layers.IgnoreRays;
        Solid(leaf, new Vector3(-side * width / 2, height / 2, 0), new Vector3(width, height, 0.2f));
        var body = leaf.Add(new Body { Mass = 6000, UseGravity = false, AngularDrag = 12 });
        leaf.Add(new BarredLeaf(body));
        var boards = Part(leaf, "boards", Defences.Leaf);
        boards.Get<MeshRenderer>()!.Handling = Handling.None; // nobody beside it sees through
        boards.LocalEuler = new Vector3(0, side < 0 ? 0 : 180, 0);
        boards.LocalScale = new Vector3(width / Defences.LeafWidth, height / Defences.LeafHeight, 1);
        return new ClassGate
        {
            gate_root = pivot,
            gate = leaf,
            gate_damage = Pieces(pivot, side, width, height),
            rigid_body = body,
            joint = leaf.Add(new Hinge { Anchor = new Vector3(0, height / 2, 0), MinAngle = -7, MaxAngle = 7, BreakForce = 600000 }),
            open_angle = -side * 90,
        };
    }

    private static Entity Pieces(Entity pivot, int side, float width, float height)
    {
        const int Boards = 4;
        var pieces = pivot.AddChild("pieces");
        pieces.Active = false;
        for (int index = 0; index < Boards * 2; index++)
        {
            (int board, int upper) = (index / 2, index % 2);
            var at = new Vector3(-side * width * (board + 0.5f) / Boards, height * (0.26f + 0.48f * upper), 0);
            var inwards = -pivot.Forward * (1 + board * 0.9f + upper * (board % 2 + 1));
            KitPiece(pieces, at, new Vector3(upper == 0 ? -90 : 90, 0, 0), new Vector3(width / Boards * 0.85f, 0.16f, height * 0.44f),
                inwards);
        }

        Effect(pieces, "dust", new Vector3(-side * width / 2, 0.8f, 0), 0.8f);
        Effect(pieces, "shivers", new Vector3(-side * width / 2, 2.4f, 0), 1.5f).Add(new Jolt(0.13f, 35));
        return pieces;
    }
}
