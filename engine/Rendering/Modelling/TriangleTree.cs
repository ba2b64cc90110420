/*
 * Finds how far a ray travels before it meets the nearest triangle of a set. The constructor does
 * all the building: it sorts triangle numbers in place, halves each range twice to get up to four
 * children, and stores branches and leaves in two flat arrays linked by index. A search then walks
 * down from branch 0 with a small stack, shortening the ray at each hit so that boxes beyond it
 * drop out. It reads only what the constructor stored.
 */
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Oathfield.Engine.Modelling;

/// <summary>
/// Triangles sorted into nested boxes, so that a ray tests few of them. Boxes and triangles lie in fours, each four tested at
/// once: these rays are most of the wait when models are made for the first time.
/// </summary>
internal sealed class TriangleTree
{
    private const int Lanes = 4;

    private readonly Vector3[] corners;
    private readonly Bounds[] boxes;
    /// <summary>
    /// Triangle numbers, rearranged by the splits so that each node covers one unbroken run. Boxes
    /// and corners keep their places and are looked up through it.
    /// </summary>
    private readonly int[] order;
    private readonly float[] middles;
    private readonly Branch[] branches;
    private readonly Leaf[] leaves;
    private int branchCount;
    private int leafCount;

    /// <param name="corners">Three for each triangle.</param>
    public TriangleTree(Vector3[] corners)
    {
        this.corners = corners;
        order = [.. Enumerable.Range(0, corners.Length / 3)];
        // Must run while the order still counts up from zero, so that each box lands at its own
        // triangle's number.
        boxes = Array.ConvertAll(
            order, i => new Bounds(corners[i * 3], corners[i * 3]).Including(corners[i * 3 + 1]).Including(corners[i * 3 + 2]));
        middles = new float[order.Length];
        // Splits fall on multiples of four, so only the last leaf can be part full: 10 triangles
        // fill 3 leaves, and 10 / 4 + 1 is 3. With several leaves each branch has at least two
        // children, so branches never outnumber them. The extra one gives an empty set room for
        // its root.
        leaves = new Leaf[order.Length / Lanes + 1];
        branches = new Branch[leaves.Length];
        var side = BoxOf(0, order.Length).Size;
        Size = MathF.Max(side.X, MathF.Max(side.Y, side.Z));
        AddBranch(0, order.Length);
    }

    /// <summary>Length of the longest side of the box around everything.</summary>
    public float Size { get; }

    /// <summary>
    /// The result counts in lengths of the direction, so it is in metres only for a unit direction.
    /// A miss returns the given reach unchanged.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    [SkipLocalsInit]
    public float FirstHit(Vector3 start, Vector3 direction, float reach)
    {
        var (from, along, inverse) = (Four.Of(start), Four.Of(direction), Four.Of(Vector3.One / direction));
        // Taking one branch off and putting up to four children on adds at most three per level,
        // so 64 places last for 21 levels. The memory starts uncleared, but only places below the
        // count are read.
        Span<int> waiting = stackalloc int[64];
        int count = 1;
        waiting[0] = 0;
        while (count > 0)
        {
            int next = waiting[--count];
            if (next < 0)
            {
                reach = leaves[~next].FirstHit(from, along, reach);
                continue;
            }

            ref readonly var branch = ref branches[next];
            // Clears the lowest set bit each round: 1010 gives lane 1, then lane 3. The children
            // are not ordered by distance, so the search goes on after a hit.
            for (uint entered = branch.Entered(from, inverse, reach); entered != 0; entered &= entered - 1)
            {
                waiting[count++] = branch.Children[BitOperations.TrailingZeroCount(entered)];
            }
        }

        return reach;
    }

    private int AddBranch(int first, int count)
    {
        // Takes its number before the children take theirs, which makes the root branch 0, where
        // each search starts.
        int index = branchCount++;
        int half = Split(first, count);
        // The outer split has to come first, as the inner ones sort within its halves. For 20
        // triangles half is 12 and the ends are 0, 8, 12, 16, 20: one further branch of 8 and
        // three leaves of 4.
        ReadOnlySpan<int> ends = [0, Split(first, half), half, half + Split(first + half, count - half), count];
        Branch branch = default;
        for (int lane = 0; lane < Lanes; lane++)
        {
            var (begin, length) = (first + ends[lane], ends[lane + 1] - ends[lane]);
            if (length > 0)
            {
                // The complement keeps leaves negative, so leaf 0 becomes -1 and cannot be taken
                // for branch 0.
                branch.Set(lane, BoxOf(begin, length), length > Lanes ? AddBranch(begin, length) : ~AddLeaf(begin, length));
            }
        }

        branches[index] = branch;
        return index;
    }

    private int AddLeaf(int first, int count)
    {
        for (int lane = 0; lane < count; lane++)
        {
            leaves[leafCount].Set(lane, corners.AsSpan(order[first + lane] * 3, 3));
        }

        return leafCount++;
    }

    /// <summary>Sorts triangles along their longest side, and says how many make the first half: whole leaves only.</summary>
    private int Split(int first, int count)
    {
        // A range that fits one leaf stays whole and unsorted, which leaves the other half empty
        // and its lane unused.
        if (count <= Lanes)
        {
            return count;
        }

        var side = BoxOf(first, count).Size;
        int axis = side.X > side.Y && side.X > side.Z ? 0 : side.Y > side.Z ? 1 : 2;
        for (int i = first; i < first + count; i++)
        {
            middles[i] = boxes[order[i]].Center[axis];
        }

        Array.Sort(middles, order, first, count);
        // Half the count, rounded up to a multiple of four: 10 gives 8, and 9 gives 4. Above four
        // it is always less than the count, so the recursion ends.
        return (count / 2 + Lanes - 1) / Lanes * Lanes;
    }

    private Bounds BoxOf(int first, int count)
    {
        // Starts inside out, so that the first triangle replaces both corners.
        var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (int triangle in order.AsSpan(first, count))
        {
            (low, high) = (Vector3.MinNative(low, boxes[triangle].Min), Vector3.MaxNative(high, boxes[triangle].Max));
        }

        return new Bounds(low, high);
    }

    /// <summary>Four vectors, axis by axis.</summary>
    private readonly struct Four(Vector128<float> x, Vector128<float> y, Vector128<float> z)
    {
        public readonly Vector128<float> X = x, Y = y, Z = z;

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public static Four operator -(in Four a, in Four b) => new(a.X - b.X, a.Y - b.Y, a.Z - b.Z);

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public static Four operator *(in Four a, in Four b) => new(a.X * b.X, a.Y * b.Y, a.Z * b.Z);

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public static Four Of(Vector3 each) => new(Vector128.Create(each.X), Vector128.Create(each.Y), Vector128.Create(each.Z));

        public Four With(int lane, Vector3 one) => new(X.WithElement(lane, one.X), Y.WithElement(lane, one.Y), Z.WithElement(lane, one.Z));

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public Vector128<float> Dot(in Four b) => X * b.X + Y * b.Y + Z * b.Z;

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public Four Cross(in Four b) => new(Y * b.Z - Z * b.Y, Z * b.X - X * b.Z, X * b.Y - Y * b.X);
    }

    /// <summary>Up to four boxes. A child is the number of a branch, or the complement of a leaf's.</summary>
    private struct Branch
    {
        public InlineArray4<int> Children;
        private Four low, high;
        private uint used;

        public void Set(int lane, Bounds box, int child) =>
            (low, high, Children[lane], used) = (low.With(lane, box.Min), high.With(lane, box.Max), child, used | (1u << lane));

        /// <summary>A bit for each box that the ray enters.</summary>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public readonly uint Entered(in Four start, in Four inverse, float reach)
        {
            // Distances to the two planes of each axis. A negative direction swaps near and far,
            // hence the minimum and maximum below. A zero component has an infinite inverse, so a
            // start strictly between the planes is not limited by that axis, and one outside them
            // misses.
            var (one, two) = ((low - start) * inverse, (high - start) * inverse);
            // The zero here rejects boxes behind the start, and the reach below rejects those
            // beyond the nearest hit so far.
            var enter = Vector128.MaxNative(
                Vector128.MaxNative(Vector128.MinNative(one.X, two.X), Vector128.MinNative(one.Y, two.Y)),
                Vector128.MaxNative(Vector128.MinNative(one.Z, two.Z), Vector128<float>.Zero));
            var leave = Vector128.MinNative(
                Vector128.MinNative(Vector128.MaxNative(one.X, two.X), Vector128.MaxNative(one.Y, two.Y)),
                Vector128.MinNative(Vector128.MaxNative(one.Z, two.Z), Vector128.Create(reach)));
            // Without the mask, an unused lane would be a point at the origin whose child is 0,
            // and a ray through it would go back to the root without end.
            return Vector128.LessThanOrEqual(enter, leave).ExtractMostSignificantBits() & used;
        }
    }

    /// <summary>Up to four triangles, each a corner and two sides. An empty lane gives no number, and so no hit.</summary>
    private struct Leaf
    {
        private Four a, ab, ac;

        public void Set(int lane, ReadOnlySpan<Vector3> corners) =>
            (a, ab, ac) = (a.With(lane, corners[0]), ab.With(lane, corners[1] - corners[0]), ac.With(lane, corners[2] - corners[0]));

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public readonly float FirstHit(in Four start, in Four direction, float reach)
        {
            // Solves for the hit as a + u * ab + v * ac. With a at the origin, ab (1, 0, 0), ac
            // (0, 1, 0), start (0.25, 0.25, -2) and direction (0, 0, 1), perVolume is -1, u and v
            // are 0.25 and way is 2.
            var (across, toStart) = (direction.Cross(ac), start - a);
            var (other, perVolume) = (toStart.Cross(ab), Vector128<float>.One / ab.Dot(across));
            var (u, v, way) = (toStart.Dot(across) * perVolume, direction.Dot(other) * perVolume, ac.Dot(other) * perVolume);
            // The sign of perVolume is not tested, so triangles count from both sides. A way of
            // exactly 0 is no hit, so a ray does not meet the surface it starts on.
            var hits = Vector128.GreaterThanOrEqual(u, Vector128<float>.Zero) & Vector128.GreaterThanOrEqual(v, Vector128<float>.Zero)
                & Vector128.LessThanOrEqual(u + v, Vector128<float>.One) & Vector128.GreaterThan(way, Vector128<float>.Zero);
            var ways = Vector128.ConditionalSelect(hits, way, Vector128.Create(reach));
            return float.MinNative(reach, float.MinNative(float.MinNative(ways[0], ways[1]), float.MinNative(ways[2], ways[3])));
        }
    }
}
