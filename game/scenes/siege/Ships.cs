using Oathfield.Art.Models.War;
using static Oathfield.Scenes.Workshop;

namespace Oathfield.Scenes;

/// <summary>The ship of sea fights and landings. Its platforms: 0 the gangways on its left, 1 those on its right, 2 the bow's ramp.</summary>
public static class Ships
{
    public const string Transport = "siege/ship";

    /// <summary>From the keel of one ship to that of the next when their gangways meet.</summary>
    public const float Berth = 10;

    private const float Deck = Warship.Deck;
    private const float RampPitch = 17;
    private const int OarsPerSide = 10;
    private const float StrokeSeconds = 2.4f;

    /// <summary>From a ship's middle to the foot of its lowered ramp.</summary>
    public static readonly float RampReach = Warship.Half + Warship.RampLength * MathF.Cos(RampPitch * Maths.DegToRad);

    private static readonly AnimatorController Oars = AnimatorController.Of(
        new AnimatorState("row", OarClip("row", rowing: true)) { When = animator => animator.GetInteger("condition") == 1, Fade = 1 },
        new AnimatorState("rest", OarClip("rest", rowing: false)) { Fade = 1 });

    [Resource(Transport)]
    private static Entity Build()
    {
        var root = new Entity(Transport);
        root.Add<NetView>();
        Part(root, "hull", Warship.Hull);
        root.Add(new Wake { HalfSize = new(2.4f, 14) });
        Pennant(root, new Vector3(0, Deck + 2.4f, -15), 1.2f);
        Entity oars = root.AddChild("oars");
        for (int oar = 0; oar < OarsPerSide * 2; oar++)
        {
            Part(oars, $"{oar}", Warship.Oar, Port(oar, inboard: 2.5f)).LocalEuler = new Vector3(0, SideOf(oar) * 90, 0);
        }

        Decks(root.AddChild("decks"));
        var ship = new Drel.sc_siege_ship
        {
            speed = 3.5f,
            mobility = 14,
            add_support_points = true,
            animator = oars.Add(new Animator { Controller = Oars }),
            man_points = Company(root),
            platforms = [Gangways(root, -1), Gangways(root, 1), Ramp(root)],
            effects = { particle_move = Spray(root) },
            sounds =
            {
                move = root.Add(new AudioSource
                {
                    Clip = BattleTables.Clip("drums-march"), Volume = 0.5f, Loop = true, PlayOnEnable = true, MinDistance = 10, MaxDistance = 60,
                }),
                effects = root.Add(new AudioSource { MinDistance = 20, MaxDistance = 120 }),
                sound_connected = [new() { audio = BattleTables.Clip("gate-blow"), volume = 1 }],
            },
        };
        root.Add(new SideColours(() => ship.team));
        return root.Add(ship).Entity;
    }

    private static int SideOf(int oar) => oar < OarsPerSide ? -1 : 1;

    private static Vector3 Port(int oar, float inboard)
    {
        float z = (oar % OarsPerSide - (OarsPerSide - 1) / 2f) * 1.9f;
        return new Vector3(SideOf(oar) * (Warship.Beam(z) - 0.4f - inboard), 1.2f, z);
    }

    /// <summary>At rest the oars are drawn in, as the ship then lies alongside another.</summary>
    private static Clip OarClip(string name, bool rowing) => new(name, StrokeSeconds)
    {
        Loops = true,
        Tracks = [.. Enumerable.Range(0, OarsPerSide * 2).Select(oar => new ClipTrack($"{oar}")
        {
            Position = _ => Port(oar, rowing ? 0 : 2.5f),
            Euler = time =>
            {
                (float sin, float cos) = MathF.SinCos(time / StrokeSeconds * MathF.Tau + oar % OarsPerSide * 0.08f);
                return rowing ? new Vector3(20 + 11 * sin, SideOf(oar) * (90 - 26 * cos), 0) : new Vector3(0, SideOf(oar) * 90, 0);
            },
        })],
    };

    private static void Decks(Entity decks)
    {
        foreach (float reach in (float[])[9, 12, Warship.Half])
        {
            float width = 2 * Warship.Beam(reach == 9 ? 0 : reach - 2.5f);
            Span(decks, Layers.Buildings, new Vector3(0, Deck, -reach), new Vector3(0, Deck, reach), width, Deck, 0).Tag = "dinamic";
        }

        Span(decks, Layers.Buildings, new Vector3(0, Deck, -Warship.Half), new Vector3(0, Deck, Warship.Poop), 3.1f, 0, 2.4f).Tag = "dinamic";
        Span(decks, Layers.Buildings, new Vector3(0, Deck, Warship.MastAt - 0.2f), new Vector3(0, Deck, Warship.MastAt + 0.2f), 0.4f, 0, 14)
            .Tag = "dinamic";
        Fence(decks, Rail(-1, Warship.Poop), Rail(1, Warship.Poop));
        foreach ((float from, float to) in Warship.Rails)
        {
            Fence(decks, Rail(-1, from), Rail(-1, to));
            Fence(decks, Rail(1, from), Rail(1, to));
        }
    }

    private static Vector3 Rail(int side, float z) => new(side * Warship.Beam(z), Deck, z);

    private static Entity Company(Entity root)
    {
        Entity holder = root.AddChild("man_points");
        for (int rank = -11; rank <= 11; rank++)
        {
            for (int file = -2; file <= 2; file++)
            {
                if (file != 0 || rank != Warship.MastAt)
                {
                    holder.AddChild("point", new Vector3(file * 1.1f, Deck, rank));
                }
            }
        }

        return holder;
    }

    private static Drel.sc_siege_move.ClassPlatform Platform(Entity root, string name)
    {
        Entity holder = root.AddChild(name);
        var platform = new Drel.sc_siege_move.ClassPlatform
        {
            platform = holder,
            activate = holder.AddChild("lowered"),
            deactivate = holder.AddChild("raised"),
        };
        platform.activate.Active = false;
        return platform;
    }

    private static Drel.sc_siege_move.ClassPlatform Gangways(Entity root, int side)
    {
        var platform = Platform(root, "gangways");
        foreach (float z in Warship.Gangways)
        {
            // Each is seen to reach half way, but carries all the way: the other ship may lie a little off, or come late.
            float gap = Berth - 2 * Warship.Beam(z);
            Board(platform, Rail(side, z), side * 90, Warship.Gangway, raised: -88, lowered: side * z < 0 ? -2 : -0.5f, new Vector3(0, 0, gap));
        }

        return platform;
    }

    private static Drel.sc_siege_move.ClassPlatform Ramp(Entity root)
    {
        var platform = Platform(root, "ramp");
        Vector3 foot = Quaternion.FromEuler(RampPitch, 0, 0) * Vector3.Forward * (Warship.RampLength + 1);
        Board(platform, new Vector3(0, Deck, Warship.Half), 0, Warship.Ramp, raised: -72, RampPitch, foot);
        return platform;
    }

    /// <summary>One board in both its states: raised it closes its gap in the rail, lowered it leads to <paramref name="end"/>.</summary>
    private static void Board(
        Drel.sc_siege_move.ClassPlatform platform, Vector3 hinge, float yaw, Action<Engine.Modelling.MeshBuilder> model,
        float raised, float lowered, Vector3 end)
    {
        var edge = new Vector3(Warship.GangwayWidth / 2, 0, 0);
        Entity closed = platform.deactivate!.AddChild("hinge", hinge);
        Entity open = platform.activate!.AddChild("hinge", hinge);
        closed.LocalEuler = open.LocalEuler = new Vector3(0, yaw, 0);
        Part(closed, "board", model, pitch: raised);
        Fence(closed, -edge, edge);
        Part(open, "board", model, pitch: raised).Add(new FallingBoard(raised, lowered, seconds: 0.8f));
        Walk(open, Vector3.Zero, end, Warship.GangwayWidth);
        Vector3 railEnd = end.Y < 0 ? end * 0.7f : end;
        Fence(open, -edge, railEnd - edge);
        Fence(open, edge, railEnd + edge);
    }

    private static ParticleSystem Spray(Entity root)
    {
        Entity bow = root.AddChild("wake", new Vector3(0, 0.15f, Warship.Half - 1.6f));
        bow.AddChild("stern", new Vector3(0, 0, 3 - 2 * Warship.Half)).Add(Foam(rise: 0.1f));
        return bow.Add(Foam(rise: 0.5f));

        static ParticleSystem Foam(float rise) => new()
        {
            Rate = 26, Lifetime = 3, Area = new(3.4f, 0.1f, 1), Velocity = new(0, rise, 0), Scatter = 0.5f, Drag = 1.2f, SightRadius = 14,
            StartSize = 0.6f, EndSize = 1.5f, StartColor = Color.Hex(0xF4FAFC, 0.6f), EndColor = Color.Hex(0xE4F0F4, 0.05f),
        };
    }
}
