using Oathfield.Art.Models.Harbour;
using static Drel.sc_siege_move;
using static Oathfield.Art.Models.Harbour.Cog;

namespace Oathfield.Scenes;

/// <summary>The tall ship of the open sea, under way or moored. Its platform 0 is to port and 1 to starboard.</summary>
public static class Cogs
{
    public const string Path = "siege/cog";

    /// <summary>From keel to keel of two ships whose gangways meet.</summary>
    public const float Abreast = 2 * (HalfBeam + GangwayLength);

    public const int Port = 0;
    public const int Starboard = 1;

    private const float Elbow = 0.95f;
    private const float RaisedPitch = -80;
    private const float FenceHeight = 3;

    /// <summary>Where the gangways are along either side.</summary>
    public static readonly float[] Gangways = [-GangwaySpacing, 0, GangwaySpacing];

    /// <summary>A slot whose ship sails straight ahead into its berth.</summary>
    /// <param name="openings">What the arrival does for the port and the starboard gangways.</param>
    public static ClassGSSiegeShip Slot(Vector3 berth, float yaw, float voyage, params EnumPlatformOpenCondition[] openings)
    {
        var heading = Quaternion.FromEuler(0, yaw, 0);
        return new ClassGSSiegeShip
        {
            spawn_point = new Entity("Ship's start") { Position = berth - heading * Vector3.Forward * voyage, Rotation = heading },
            path_points = [new Entity("Berth") { Position = berth, Rotation = heading }],
            open_platforms = openings,
        };
    }

    /// <summary>A ship that lies still in a team's colours, with the gangways of some sides down.</summary>
    public static Entity Moored(Vector3 berth, float yaw, Func<int> team, bool underSail, params int[] openSides)
    {
        var root = Hull(underSail, out var sides);
        root.SetPose(berth, Quaternion.FromEuler(0, yaw, 0));
        root.Add(new SideColours(team));
        foreach (int side in openSides)
        {
            (sides[side].activate!.Active, sides[side].deactivate!.Active) = (true, false);
        }

        return root;
    }

    [Resource(Path)]
    private static Entity Sailing()
    {
        var root = new Entity(Path);
        var hull = Hull(underSail: true, out var sides);
        hull.SetParent(root);
        root.Add<NetView>();
        var ship = root.Add(new Drel.sc_siege_ship
        {
            mobility = 12,
            add_support_points = true,
            platforms = sides,
            man_points = Places(hull.AddChild("Points"), OnDeck().Concat(OnCastles())),
            effects = { particle_move = Ships.Spray(root, Waterline.Y) },
            sounds = Ships.Sounds(root, underWay: "ship-under-way"),
        });
        root.Add(new Helm(ship, hull, fullSpeed: 4.5f, roll: 2.2f));
        root.Add(new SideColours(() => ship.team));
        return root;
    }

    private static Entity Hull(bool underSail, out ClassPlatform[] sides)
    {
        var root = new Entity("Cog");
        root.Show(Cog.Hull);
        root.Add(new Wake { HalfSize = Waterline });
        var sail = root.AddChild("Sail").Show(underSail ? Sail : FurledSail);
        Timber(root, new Vector3(0, Deck - 1.5f, 0), new Vector3(HalfBeam * 2, 3, CastleStart * 2));
        var mast = root.AddChild("Mast");
        mast.Tag = "dinamic";
        mast.Add(new CapsuleCollider { Center = new(0, 10, 0), Radius = 0.3f, Height = 17, Material = PhysicsMaterials.Wood });
        AddCastle(Turned(root, "Bow", 0), HalfForecastle);
        AddCastle(Turned(root, "Stern", 180), HalfSterncastle);
        sides = [Side(Turned(root, "Port", 180)), Side(Turned(root, "Starboard", 0))];
        foreach (var side in underSail ? sides : [])
        {
            side.activate!.AddChild("Grapnels").Show(Grapnels);
        }

        // The crew keeps the decks clear of snow.
        root.GetAllInChildren<MeshRenderer>(includeInactive: true).ForEach(part => part.Handling = Handling.Swept);
        sail.Handling = Handling.Carried;
        return root;
    }

    private static Entity Turned(Entity parent, string name, float yaw, Vector3 at = default)
    {
        var part = parent.AddChild(name, at);
        part.LocalEuler = new Vector3(0, yaw, 0);
        return part;
    }

    /// <summary>A solid part, in which arrows stick and sail along.</summary>
    private static Entity Timber(Entity parent, Vector3 centre, Vector3 size)
    {
        var part = parent.AddChild("Timber", centre);
        (part.Layer, part.Tag) = (Layers.Buildings, "dinamic");
        part.Add(new BoxCollider { Size = size, Material = PhysicsMaterials.Wood });
        return part;
    }

    private static void AddCastle(Entity end, float half)
    {
        const float length = CastleEnd - CastleStart;
        const float thick = 0.3f;
        Timber(end, new Vector3(0, Deck, CastleStart + length / 2), new Vector3(half * 2, (CastleFloor - Deck) * 2, length));

        var (foot, head) = (new Vector3(0, Deck, StairFoot), new Vector3(0, CastleFloor, CastleStart));
        var slope = Quaternion.Look(head - foot);
        var stair = Timber(end, (foot + head) / 2 - slope * Vector3.Up * thick / 2, new(HalfStair * 2, thick, (head - foot).Length()));
        stair.LocalRotation = slope;
        foreach (float side in (ReadOnlySpan<float>)[-1, 1])
        {
            Rails.Along(end, FenceHeight + CastleFloor - Deck, At(HalfStair + 0.2f, StairFoot + 1), At(HalfStair + 0.2f, CastleStart),
                At(HalfBeam, CastleStart));
            Rails.Along(end, FenceHeight + CastleFloor - Deck, At(half, CastleStart), At(half, CastleEnd), At(0, CastleEnd));
            Timber(end, new Vector3(side * half, CastleFloor + 0.45f, CastleStart + length / 2), new Vector3(0.2f, 0.9f, length));
            Timber(end, new Vector3(side * (half + HalfStair) / 2, CastleFloor + 0.45f, CastleStart),
                new Vector3(half - HalfStair, 0.9f, 0.2f));

            Vector3 At(float x, float z) => new(side * x, Deck, z);
        }

        Timber(end, new Vector3(0, CastleFloor + 0.45f, CastleEnd), new Vector3(half * 2, 0.9f, 0.2f));
    }

    /// <summary>The rail and the gangways at +x of <paramref name="side"/>.</summary>
    private static ClassPlatform Side(Entity side)
    {
        const float half = GangwayWidth / 2;
        var (raised, lowered) = (side.AddChild("Raised"), side.AddChild("Lowered"));
        float[] ends = [-CastleStart, .. Gangways.SelectMany(z => new[] { z - half, z + half }), CastleStart];
        foreach (float[] span in ends.Chunk(2))
        {
            Rails.Along(side, FenceHeight, new(HalfBeam - 0.1f, Deck, span[0]), new(HalfBeam - 0.1f, Deck, span[1]));
            Timber(side, new(HalfBeam - 0.05f, Deck + RailHeight / 2, span.Average()), new(0.2f, RailHeight, span[1] - span[0]));
        }

        foreach (float z in Gangways)
        {
            var hinge = new Vector3(HalfBeam, Deck, z);
            Workshop.Part(Turned(raised, "Hinge", 90, hinge), "Gangway", Gangway, pitch: RaisedPitch);
            Rails.Along(raised, FenceHeight, hinge + new Vector3(-0.1f, 0, -half), hinge + new Vector3(-0.1f, 0, half));

            Workshop.Part(Turned(lowered, "Hinge", 90, hinge), "Gangway", Gangway).Add(new FallingBoard(RaisedPitch, 0, seconds: 0.9f));
            Timber(lowered, hinge + new Vector3(GangwayLength / 2, -0.15f, 0), new Vector3(GangwayLength + 0.6f, 0.3f, GangwayWidth));
            foreach (float edge in (ReadOnlySpan<float>)[-half - 0.2f, half + 0.2f])
            {
                Rails.Along(lowered, FenceHeight, hinge + new Vector3(0, 0, edge), hinge + new Vector3(GangwayLength + 0.1f, 0, edge));
            }
        }

        lowered.Active = false;
        return new ClassPlatform { platform = side, activate = lowered, deactivate = raised };
    }

    private static IEnumerable<Vector3> OnDeck() =>
        from column in Enumerable.Range(-3, 7)
        from row in Enumerable.Range(-8, 18)
        let place = new Vector3(column * 1.05f, Deck, row * Elbow)
        where (MathF.Abs(place.Z) < StairFoot || MathF.Abs(place.X) > HalfStair + 0.7f) && HasClearView(place)
        select place;

    /// <summary>The camera stands behind a man's right shoulder, where neither the mast nor the shrouds should be.</summary>
    private static bool HasClearView(Vector3 place)
    {
        var lens = place + new Vector3(0.5f, 0, -3.5f);
        bool mastBehind = MathF.Abs(place.X) < Elbow / 2 && place.Z is > -Elbow / 2 and < 2;
        bool mastAhead = MathF.Abs(lens.X) < 0.6f && lens.Z is > -1 and < 0;
        return !mastBehind && !mastAhead && !(lens.X > HalfBeam - 0.5f && lens.Z is > -4 and < -2);
    }

    private static IEnumerable<Vector3> OnCastles() =>
        from end in new[] { -1, 1 }
        from column in Enumerable.Range(-1, 3)
        from row in Enumerable.Range(1, 3)
        select new Vector3(column * 1.9f, CastleFloor, end * (CastleStart + row * 1.3f));

    private static Entity Places(Entity holder, IEnumerable<Vector3> places)
    {
        foreach (var place in places)
        {
            holder.AddChild("Point", place);
        }

        return holder;
    }
}
