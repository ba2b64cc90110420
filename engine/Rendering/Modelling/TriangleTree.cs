using System.Runtime.CompilerServices;

namespace Oathfield.Engine.Modelling;

/// <summary>Triangles sorted into nested boxes, so that a ray tests few of them.</summary>
internal sealed class TriangleTree
{
    private const int LeafSize = 4;

    /// <summary>A leaf has a count; a branch has its right child's index, and its left child follows it.</summary>
    private record struct Node(Vector3 Low, Vector3 High, int First, int Count, int Right);

    private readonly Vector3[] _corners;
    private readonly int[] _order;
    private readonly float[] _middles;
    private readonly Node[] _nodes;
    private int _nodeCount;

    /// <param name="corners">Three for each triangle.</param>
    public TriangleTree(Vector3[] corners)
    {
        _corners = corners;
        _order = [.. Enumerable.Range(0, corners.Length / 3)];
        _middles = new float[_order.Length];
        _nodes = new Node[Math.Max(1, _order.Length)];
        Build(0, _order.Length);
    }

    /// <summary>Length of the longest side of the box around everything.</summary>
    public float Size
    {
        get
        {
            var side = _nodes[0].High - _nodes[0].Low;
            return MathF.Max(side.X, MathF.Max(side.Y, side.Z));
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public float FirstHit(Vector3 start, Vector3 direction, float reach)
    {
        var inverse = Vector3.One / direction;
        Span<int> waiting = stackalloc int[64];
        var count = 1;
        waiting[0] = 0;
        while (count > 0)
        {
            var index = waiting[--count];
            ref readonly var node = ref _nodes[index];
            if (!Enters(node, start, inverse, reach))
            {
                continue;
            }

            if (node.Count == 0)
            {
                waiting[count++] = node.Right;
                waiting[count++] = index + 1;
                continue;
            }

            for (var i = node.First; i < node.First + node.Count; i++)
            {
                reach = float.MinNative(reach, Hit(_order[i] * 3, start, direction));
            }
        }

        return reach;
    }

    private int Build(int first, int count)
    {
        var low = new Vector3(float.MaxValue);
        var high = new Vector3(float.MinValue);
        for (var i = first * 3; i < (first + count) * 3; i++)
        {
            var corner = _corners[(_order[i / 3] * 3) + (i % 3)];
            low = Vector3.Min(low, corner);
            high = Vector3.Max(high, corner);
        }

        var index = _nodeCount++;
        _nodes[index] = new Node(low, high, first, count, 0);
        if (count > LeafSize)
        {
            var side = high - low;
            var axis = side.X > side.Y && side.X > side.Z ? 0 : side.Y > side.Z ? 1 : 2;
            for (var i = first; i < first + count; i++)
            {
                _middles[i] = Middle(_order[i], axis);
            }

            Array.Sort(_middles, _order, first, count);
            Build(first, count / 2);
            var right = Build(first + (count / 2), count - (count / 2));
            _nodes[index] = new Node(low, high, 0, 0, right);
        }

        return index;
    }

    private float Middle(int triangle, int axis) =>
        _corners[triangle * 3][axis] + _corners[(triangle * 3) + 1][axis] + _corners[(triangle * 3) + 2][axis];

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static bool Enters(in Node node, Vector3 start, Vector3 inverse, float reach)
    {
        var one = (node.Low - start) * inverse;
        var two = (node.High - start) * inverse;
        var near = Vector3.MinNative(one, two);
        var far = Vector3.MaxNative(one, two);
        var enter = float.MaxNative(near.X, float.MaxNative(near.Y, near.Z));
        var leave = float.MinNative(far.X, float.MinNative(far.Y, far.Z));
        return enter <= leave && leave >= 0 && enter <= reach;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private float Hit(int corner, Vector3 start, Vector3 direction)
    {
        var a = _corners[corner];
        var ab = _corners[corner + 1] - a;
        var ac = _corners[corner + 2] - a;
        var across = Vector3.Cross(direction, ac);
        var volume = Vector3.Dot(ab, across);
        if (MathF.Abs(volume) < 1e-12f)
        {
            return float.MaxValue;
        }

        var toStart = start - a;
        var u = Vector3.Dot(toStart, across) / volume;
        var other = Vector3.Cross(toStart, ab);
        var v = Vector3.Dot(direction, other) / volume;
        var way = Vector3.Dot(ac, other) / volume;
        return u >= 0 && v >= 0 && u + v <= 1 && way > 0 ? way : float.MaxValue;
    }
}
