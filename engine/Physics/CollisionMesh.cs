/*
 * Answers ray and box queries against a fixed set of triangles. The constructor drops triangles
 * without area, and Split sorts the rest into a tree stored as a flat array, each parent ahead of
 * its children. Raycast and Search walk that array with one index and no stack: a box that is met
 * leads on to the next node, a box that is missed jumps to After. Leaves name a run of the sorted
 * triangles, so the order of one array must never change without the other.
 */
using Oathfield.Engine.Collisions;

namespace Oathfield.Engine;

/// <summary>Triangles sorted into a tree of boxes for rays and contacts; never changes, so colliders and stages may share one.</summary>
public sealed class CollisionMesh
{
    private const int LeafSize = 4;

    private readonly Triangle[] triangles;
    private readonly Node[] nodes;

    /// <summary>Three indices make a triangle; their winding does not matter.</summary>
    public CollisionMesh(ReadOnlySpan<Vector3> vertices, ReadOnlySpan<int> indices)
    {
        var kept = new List<Triangle>(indices.Length / 3);
        for (int i = 0; i + 2 < indices.Length; i += 3)
        {
            var triangle = new Triangle(vertices[indices[i]], vertices[indices[i + 1]], vertices[indices[i + 2]]);
            // The cross product is twice the area long, so triangles below about 5e-8 square units
            // are dropped, and so are those with a NaN corner.
            if (Vector3.Cross(triangle.B - triangle.A, triangle.C - triangle.A).LengthSquared() > 1e-14f)
            {
                kept.Add(triangle);
            }
        }

        triangles = [.. kept];
        var tree = new List<Node>();
        Split(tree, new float[triangles.Length], 0, triangles.Length);
        nodes = [.. tree];
    }

    /// <summary>
    /// An empty mesh can be asked as well, since Split adds a root in any case.
    /// </summary>
    internal Extent Extent => nodes[0].Extent;

    /// <summary>Whether a ray in the mesh's own space meets it anywhere.</summary>
    public bool Meets(Ray ray) => Raycast(ray.Origin, ray.Direction, float.MaxValue, out _, out _);

    internal bool Raycast(Vector3 origin, Vector3 direction, float length, out float distance, out Triangle hit)
    {
        var inverse = Extent.Invert(direction);
        int best = -1;
        distance = length;
        for (int index = 0; index < nodes.Length;)
        {
            ref readonly var node = ref nodes[index];
            // Clipping to the best distance so far, not the full length, passes over boxes that
            // begin behind a hit already found.
            if (!node.Extent.Clip(origin, inverse, distance, out _, out _))
            {
                index = node.After;
                continue;
            }

            for (int i = node.First; i < node.First + node.Count; i++)
            {
                if (triangles[i].Raycast(origin, direction, distance, out float found))
                {
                    distance = found;
                    best = i;
                }
            }

            // After an inner node, whose Count is 0, this is its first child; after a leaf it is
            // the same node as After.
            index++;
        }

        hit = best < 0 ? default : triangles[best];
        return best >= 0;
    }

    /// <summary>The triangles whose boxes reach into <paramref name="area"/>.</summary>
    internal Search Within(Extent area) => new(this, area);

    /// <summary>
    /// Halves by count, so the depth stays logarithmic even where centres coincide. Nine triangles
    /// give a root 0, a leaf 1 of four, an inner node 2 of five, and its leaves 3 and 4 of two and
    /// three; their After values are 5, 2, 5, 4 and 5.
    /// </summary>
    private void Split(List<Node> tree, float[] keys, int first, int count)
    {
        const float Skin = 1e-3f;
        var extent = count == 0 ? default : Extent.Empty;
        for (int i = first; i < first + count; i++)
        {
            extent = extent.With(triangles[i].Extent);
        }

        int own = tree.Count;
        // Holds the parent's place ahead of its children; the real node is written last, because
        // After is the tree's size once they are all in.
        tree.Add(default);
        if (count > LeafSize)
        {
            var size = extent.Size;
            int axis = size.X >= size.Y && size.X >= size.Z ? 0 : size.Y >= size.Z ? 1 : 2;
            for (int i = first; i < first + count; i++)
            {
                keys[i] = triangles[i].Extent.Center[axis];
            }

            // Reorders the triangles themselves within this stretch. The keys are scratch space
            // that each child fills again for its own part.
            Array.Sort(keys, triangles, first, count);
            Split(tree, keys, first, count / 2);
            Split(tree, keys, first + count / 2, count - count / 2);
        }

        tree[own] = new Node(extent.Grown(Skin), first, count > LeafSize ? 0 : count, tree.Count);
    }

    /// <summary>Nodes stand depth first; <paramref name="After"/> is the first one that is not below this one.</summary>
    private readonly record struct Node(Extent Extent, int First, int Count, int After);

    /// <summary>Walks the tree for a foreach without allocating.</summary>
    internal struct Search(CollisionMesh mesh, Extent area)
    {
        private int node;
        private int next;
        private int end;

        /// <summary>
        /// MoveNext has already stepped past the triangle it accepted, hence the minus one.
        /// </summary>
        public readonly Triangle Current => mesh.triangles[next - 1];

        public readonly Search GetEnumerator() => this;

        public bool MoveNext()
        {
            while (next < end || node < mesh.nodes.Length)
            {
                if (next == end)
                {
                    Descend(mesh.nodes[node]);
                }
                else if (mesh.triangles[next++].Extent.Overlaps(area))
                {
                    return true;
                }
            }

            return false;
        }

        /// <summary>
        /// Loads the node's run of triangles. A missed box or an inner node yields an empty run,
        /// which sends MoveNext straight to the next node.
        /// </summary>
        private void Descend(in Node reached)
        {
            bool inside = reached.Extent.Overlaps(area);
            node = inside ? node + 1 : reached.After;
            next = reached.First;
            end = inside ? next + reached.Count : next;
        }
    }
}
