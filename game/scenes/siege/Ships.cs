/*
 * Builds the transport galley, and offers spray, sounds and the reach of the ramp for use by other
 * ships. The root carries the course and the scripts, while oars, decks, men's places and ramp
 * hang from a hull below it, so that Helm can rock them without tilting the root. At each frame
 * Helm reads the distance to the target, sets the ship's speed and sways the hull, until the ship
 * is connected.
 */
using Oathfield.Art.Models.War;
using static Oathfield.Scenes.Workshop;

namespace Oathfield.Scenes;

/// <summary>The galley that lands men over the ramp at its bow, and what all ships share.</summary>
public static class Ships
{
    public const string Transport = "siege/ship";

    private const float Deck = Warship.Deck;
    private const float RampPitch = 17;
    private const int OarsPerSide = 10;
    private const float StrokeSeconds = 2.4f;

    /// <summary>From a ship's middle to the foot of its lowered ramp.</summary>
    public static readonly float RampReach = Warship.Half + Warship.RampLength * MathF.Cos(RampPitch * Maths.DegToRad);

    private static readonly AnimatorController Oars = AnimatorController.Of(
        new AnimatorState("row", OarClip("row", rowing: true)) { When = animator => animator.GetInteger("condition") == 1, Fade = 1 },
        new AnimatorState("rest", OarClip("rest", rowing: false)) { Fade = 1 });

    /// <summary>What the stem throws up, <paramref name="ahead"/> of the ship's middle.</summary>
    public static ParticleSystem Spray(Entity root, float ahead) => root.AddChild("spray", Vector3.UnitZ * ahead).Add(new ParticleSystem
    {
        Rate = 90, Lifetime = 0.9f, Area = new(1.6f, 0.2f, 0.8f), Velocity = new(0, 2.4f, 4.4f), Scatter = 1.7f,
        Acceleration = new(0, -8, 0), SightRadius = 8,
        StartSize = 0.1f, EndSize = 0.4f, StartColor = Color.Hex(0xF4FAFC, 0.8f), EndColor = Color.Hex(0xE4F0F4, 0),
    });

    public static Drel.sc_siege_move.ClassSounds Sounds(Entity root, string underWay) => new()
    {
        move = root.Add(new AudioSource
        {
            Clip = BattleTables.Clip(underWay), Volume = 0.6f, Loop = true, PlayOnEnable = true, MinDistance = 12, MaxDistance = 60,
        }),
        effects = root.Add(new AudioSource { MinDistance = 20, MaxDistance = 120 }),
        sound_connected = [new() { audio = BattleTables.Clip("ship-arrives"), volume = 1 }],
    };

    [Resource(Transport)]
    private static Entity Build()
    {
        var root = new Entity(Transport);
        root.Add<NetView>();
        root.Add(new Wake { HalfSize = new(2.4f, 13.6f) });
        var hull = Part(root, "hull", Warship.Hull);
        Pennant(hull, new Vector3(0, Deck + 2.4f, -15), 1.2f);
        var oars = hull.AddChild("oars");
        for (int oar = 0; oar < OarsPerSide * 2; oar++)
        {
            // The numbers are the names by which OarClip's tracks find the oars, and 2.5 inboard
            // is also the place that its rest clip gives them.
            Part(oars, $"{oar}", Warship.Oar, Port(oar, inboard: 2.5f)).LocalEuler = new Vector3(0, SideOf(oar) * 90, 0);
        }

        Decks(hull.AddChild("decks"));
        var ship = root.Add(new Drel.sc_siege_ship
        {
            mobility = 14,
            add_support_points = true,
            animator = oars.Add(new Animator { Controller = Oars }),
            man_points = Company(hull),
            platforms = [Ramp(hull)],
            effects = { particle_move = Spray(root, Warship.Half - 1.4f) },
            sounds = Sounds(root, underWay: "drums-march"),
        });
        // Helm writes ship.speed at each frame, so a speed given in the initializer above would be
        // overwritten.
        root.Add(new Helm(ship, hull, fullSpeed: 4, roll: 1.4f));
        root.Add(new SideColours(() => ship.team));
        return root;
    }

    private static int SideOf(int oar) => oar < OarsPerSide ? -1 : 1;

    private static Vector3 Port(int oar, float inboard)
    {
        // Spaces ten oars evenly about the middle: oar 0 lies at (0 - 4.5) * 1.9 = -8.55 and oar 9
        // at 8.55, and oar 10 begins the other side at -8.55 again.
        float z = (oar % OarsPerSide - (OarsPerSide - 1) / 2f) * 1.9f;
        return new Vector3(SideOf(oar) * (Warship.Beam(z) - 0.4f - inboard), 1.2f, z);
    }

    /// <summary>At rest the oars are drawn in.</summary>
    private static Clip OarClip(string name, bool rowing) => new(name, StrokeSeconds)
    {
        Loops = true,
        Tracks = [.. Enumerable.Range(0, OarsPerSide * 2).Select(oar => new ClipTrack($"{oar}")
        {
            Position = _ => Port(oar, rowing ? 0 : 2.5f),
            Euler = time =>
            {
                (float sin, float cos) = MathF.SinCos(time / StrokeSeconds * MathF.Tau + oar % OarsPerSide * 0.08f);
                // Sine and cosine are a quarter turn apart, so the blade goes round instead of to
                // and fro: the pitch runs from 9 to 31 degrees, the sweep 26 to either side.
                // Neighbours differ by 0.08 radians, while opposite oars keep together.
                return rowing ? new Vector3(20 + 11 * sin, SideOf(oar) * (90 - 26 * cos), 0) : new Vector3(0, SideOf(oar) * 90, 0);
            },
        })],
    };

    private static void Decks(Entity decks)
    {
        foreach (float reach in (float[])[9, 12, Warship.Half])
        {
            // Three slabs laid over one another follow the narrowing hull: the shortest takes the
            // beam at the middle, the longer ones the beam at 2.5 short of their ends.
            float width = 2 * Warship.Beam(reach == 9 ? 0 : reach - 2.5f);
            Span(decks, Layers.Buildings, new Vector3(0, Deck, -reach), new Vector3(0, Deck, reach), width, Deck, 0).Tag = "dinamic";
        }

        Span(decks, Layers.Buildings, new Vector3(0, Deck, -Warship.Half), new Vector3(0, Deck, Warship.Poop), 3.1f, 0, 2.4f)
            .Tag = "dinamic";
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
        const int ranks = 23;
        var holder = root.AddChild("man_points");
        for (int rank = 0; rank < ranks; rank++)
        {
            // Whoever had the poop or the mast right behind him would leave no room for the camera at his back.
            float z = Warship.Poop + 2 + rank * 0.95f;
            for (int file = -2; file <= 2; file++)
            {
                // Five files stand 1.1 apart. The middle one is left out from 0.6 astern of the
                // mast to 2 ahead of it.
                if (file != 0 || z - Warship.MastAt is < -0.6f or > 2)
                {
                    holder.AddChild("point", new Vector3(file * 1.1f, Deck, z));
                }
            }
        }

        return holder;
    }

    /// <summary>Raised it closes the bow; lowered it has a rail on either side for as long as it is over the water.</summary>
    private static Drel.sc_siege_move.ClassPlatform Ramp(Entity hull)
    {
        const float raised = -72;
        var hinge = hull.AddChild("ramp", new Vector3(0, Deck, Warship.Half));
        (var closed, var open) = (hinge.AddChild("raised"), hinge.AddChild("lowered"));
        var edge = new Vector3(Warship.RampWidth / 2, 0, 0);
        // One metre longer than the ramp, so the walkway runs on past the foot that RampReach
        // reckons with.
        var foot = Quaternion.FromEuler(RampPitch, 0, 0) * Vector3.Forward * (Warship.RampLength + 1);
        Part(closed, "board", Warship.Ramp, pitch: raised);
        Fence(closed, -edge, edge);
        // The fall begins when open is activated, though the walkway is there at once. It gathers
        // speed: after 0.4 of the 0.8 seconds only a quarter of the 89 degrees is done, a pitch of
        // about -50.
        Part(open, "board", Warship.Ramp, pitch: raised).Add(new FallingBoard(raised, RampPitch, seconds: 0.8f));
        Walk(open, Vector3.Zero, foot, Warship.RampWidth);
        Fence(open, -edge, foot * 0.7f - edge);
        Fence(open, edge, foot * 0.7f + edge);
        open.Active = false;
        return new() { platform = hinge, activate = open, deactivate = closed };
    }
}

/// <summary>Lets a hull roll and pitch under way, and takes the way off it as it comes in: it arrives level, to be walked on.</summary>
internal sealed class Helm(Drel.sc_siege_move ship, Entity hull, float fullSpeed, float roll) : Component
{
    private const float Steerage = 1.4f;
    private const float SlowingDistance = 10;

    protected override void OnFrame()
    {
        // Without a living target the distance counts as 0, so the ship keeps to the 1.4 of
        // Steerage and its hull lies level.
        float left = ship.target_point.Alive() ? Vector3.Distance(Entity.Position, ship.target_point.Position) : 0;
        float way = Maths.Ease(0, SlowingDistance, left);
        // The place along X shifts the phase, so that ships lying abreast do not roll in step.
        float time = Time.Now + Entity.Position.X;
        ship.speed = Maths.Lerp(Steerage, fullSpeed, way);
        hull.LocalPosition = Vector3.Up * way * 0.1f * MathF.Sin(time * 1.15f);
        hull.LocalEuler = new Vector3(0.4f * MathF.Cos(time * 1.15f), 0, MathF.Sin(time * 0.8f)) * roll * way;
        // Once connected, Helm switches itself off after this frame: speed and hull keep the
        // values just written, and nothing here changes them again unless it is enabled anew.
        Enabled = !ship.connected;
    }
}
