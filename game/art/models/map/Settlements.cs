/*
 * Composes miniature settlements from the walls, towers, houses and temples of Architecture, and
 * shares the finished models. Of looks a model up by kind, culture, variant and snow, and on a
 * miss creates one whose build step runs Town, Castle, Village or Port. These place the large
 * buildings first and then let Houses fill the ground that their predicate leaves free. Places are
 * given by bearing and distance through Around, where 180 degrees is the -z side that holds the
 * gate. Pier and Bridge stand apart and draw straight into the mesh.
 */
using System.Collections.Concurrent;
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Map;

/// <summary>What kind of place a miniature shows.</summary>
public enum SettlementKind
{
    Town,
    Castle,
    Village,
    Port,
}

/// <summary>Whole towns, castles, villages and ports as the campaign map shows them, each in one model.</summary>
public static class Settlements
{
    private const int Variants = 2;

    /// <summary>
    /// Lives as long as the program, and nothing here removes an entry. Threads that ask for the
    /// same key at once may each create a Model, but only one is stored and given to all of them.
    /// </summary>
    private static readonly ConcurrentDictionary<(SettlementKind, Culture, int, bool), Model> Shelf = new();

    /// <summary>
    /// The number is cut down to a variant before the lookup, so 5 and 7 both give variant 1 and
    /// share a model.
    /// </summary>
    public static Model Of(SettlementKind kind, Culture culture, int number, bool snowy) =>
        Shelf.GetOrAdd((kind, culture, number % Variants, snowy), key => new Model($"Settlement {key}", mesh =>
        {
            mesh.Grounded = true;
            Action<Architecture, int> build = kind switch
            {
                SettlementKind.Town => Town,
                SettlementKind.Castle => Castle,
                SettlementKind.Village => Village,
                _ => Port,
            };
            // Gives each culture its own pair of seeds: variant 1 of the culture with value 3 gets
            // 7. The part added for culture is even, so seed % 2 is still the variant, and that
            // decides the number of corners in a town or castle wall.
            build(new Architecture(mesh, culture, snowy), key.Item3 + Variants * (int)culture);
        }));

    /// <summary>Planks on piles along +z, from the shore out to sea.</summary>
    public static void Pier(MeshBuilder mesh)
    {
        mesh.Paint(Surface.Planks, 0x94744E);
        mesh.Box(new(0, 0.6f, 3), new(1.6f, 0.2f, 12));
        mesh.Box(new(0, 0.58f, 9), new(5, 0.2f, 1.4f));
        mesh.Paint(Surface.Wood, 0x5C4430);
        for (int pile = 0; pile < 10; pile++)
        {
            // The remainder picks the side and the whole-number division the row: pile 7 stands at
            // x = 0.85, z = 6. Dividing as floats would stagger the two sides.
            var foot = new Vector3(pile % 2 * 1.7f - 0.85f, -2, pile / 2 * 2);
            mesh.Bar(5, foot, foot.WithY(1.2f), 0.14f, 0.14f);
        }
    }

    /// <summary>An arch along z, about eleven units long.</summary>
    public static void Bridge(MeshBuilder mesh)
    {
        const int Pieces = 6;
        mesh.Paint(Surface.Stone, 0xB0A48E);
        for (int piece = 0; piece < Pieces; piece++)
        {
            var (from, to) = (On(piece), On(piece + 1));
            using var _ = mesh.At((from + to) / 2, pitch: Quaternion.Look(to - from).Euler.X);
            // A little longer than the distance between two joints, at most about 1.95, so that
            // the pieces overlap where the arch bends.
            mesh.Box(new(0, -0.5f, 0), new(2.4f, 0.5f, 2.05f));
            mesh.BothSides(() => mesh.Box(new(1.2f, -0.6f, 0), new(0.3f, 1.1f, 2.1f)));
        }

        // Joints 0 and 6 lie at height 0 and z = -5.5 and 5.5; joint 3 is the top, at 1.3.
        static Vector3 On(int joint) => new(0, 1.3f * MathF.Sin(MathF.PI * joint / Pieces), 11f * joint / Pieces - 5.5f);
    }

    private static void Town(Architecture builder, int seed)
    {
        const float Radius = 11;
        Vector3 temple = new(-3.2f, 0, 1.6f), keep = new(4, 0, 4.4f);
        Enclose(builder, Radius, corners: 7 + seed % 2, height: 2.1f, seed);
        builder.Temple(temple, 1);
        builder.Keep(keep);
        Houses(builder, seed, Radius - 2.6f, rustic: false, spot =>
            Vector3.Distance(spot, temple) > 4.1f && Vector3.Distance(spot, keep) > 3.8f && (spot.Z > -2 || MathF.Abs(spot.X) > 1.4f));
        for (int house = 0; house < 7; house++)
        {
            // Farms outside the wall, at bearings 132 to 168 and 202 to 241. The gap around 180
            // leaves the way to the gate clear.
            builder.House(Around(house < 4 ? 132 + house * 12 : 150 + house * 13, 14 + house % 2 * 1.2f), house * 70, seed + house, true);
        }
    }

    private static void Castle(Architecture builder, int seed)
    {
        Enclose(builder, radius: 7, corners: 4 + seed % 2, height: 2.7f, seed);
        builder.Keep(new(-0.5f, 0, 1));
        builder.House(new(2.6f, 0, -2.4f), 90, seed, rustic: false);
        for (int house = 0; house < 4; house++)
        {
            builder.House(Around(105 + house * 46, 10 + house % 2), house * 80, seed + house, rustic: true);
        }
    }

    private static void Village(Architecture builder, int seed)
    {
        var chapel = new Vector3(0.5f, 0, 3);
        builder.Temple(chapel, 0.55f);
        Houses(builder, seed, 7.5f, rustic: true, spot => Vector3.Distance(spot, chapel) > 3.2f && spot.Length() > 1.8f);
    }

    private static void Port(Architecture builder, int seed)
    {
        var beacon = new Vector3(-2, 0, 2);
        builder.Tower(beacon, 1.3f, 8);
        // Two lengths of wall close only the +z side; the other sides stay open.
        builder.Wall(new(-6.5f, 0, 4), new(-1, 0, 8), 2.2f);
        builder.Wall(new(-1, 0, 8), new(6, 0, 5), 2.2f);
        Array.ForEach<Vector3>([new(-6.5f, 0, 4), new(-1, 0, 8), new(6, 0, 5)], corner => builder.Tower(corner, 0.9f, 3.6f));
        Houses(builder, seed, 6.5f, rustic: false, spot => Vector3.Distance(spot, beacon) > 2.6f && spot.Z < 4.6f);
    }

    /// <summary>A ring of walls with its gate in the middle of the side that faces -z.</summary>
    private static void Enclose(Architecture builder, float radius, int corners, float height, int seed)
    {
        // The first and last corners lie evenly on both sides of bearing 180, with eight corners
        // at 157.5 and 202.5. They keep the exact radius so that the gate's side runs square to z;
        // the others may stray a little.
        var ring = Enumerable.Range(0, corners).Select(corner => Around(180 - (corner + 0.5f) * 360 / corners,
            corner == 0 || corner == corners - 1 ? radius : radius * float.Lerp(0.96f, 1.1f, Noise.At(corner, seed)))).ToArray();
        foreach (var (number, corner) in ring.Index())
        {
            // The remainder closes the ring. The last wall runs from the last corner to the first,
            // and the gate is set in its middle.
            builder.Wall(corner, ring[(number + 1) % corners], height);
            builder.Tower(corner, 0.92f, height + 1.1f + 0.7f * Noise.At(number, seed, 1), Quaternion.Look(corner).Euler.Y);
        }

        builder.Gate((ring[0] + ring[^1]) / 2, height);
    }

    /// <summary>Houses on a sunflower's spiral, which fills a circle evenly without rows.</summary>
    private static void Houses(Architecture builder, int seed, float radius, bool rustic, Predicate<Vector3> isFree)
    {
        float gap = rustic ? 1.95f : 1.42f;
        // Starts at 1, which leaves the centre empty. A village, with gap 1.95 and radius 7.5,
        // gets 14 spots to try; those that are not free are skipped, not moved.
        for (int i = 1; gap * MathF.Sqrt(i) < radius; i++)
        {
            float bearing = i * 137.5f + seed * 50;
            var spot = Around(bearing, gap * MathF.Sqrt(i));
            if (isFree(spot))
            {
                builder.House(spot, bearing + (i % 3 == 0 ? 90 : 0), seed * 100 + i, rustic);
            }
        }
    }

    private static Vector3 Around(float yaw, float distance) => Quaternion.FromEuler(0, yaw, 0) * Vector3.Forward * distance;
}
