using System.Runtime.CompilerServices;
using Oathfield.Engine.Rendering;

namespace Oathfield.Engine.Modelling;

/// <summary>Finds how much of the open each corner sees, by casting short rays among the model's own triangles.</summary>
internal static class Occlusion
{
    private const int LeafCells = 14;

    /// <summary>Half of them leave a surface on its outer side.</summary>
    private static readonly Vector3[] Directions = SpreadOverBall(44);

    /// <summary>Writes into each vertex how open it is.</summary>
    public static Vertex[] Shade(List<Vertex> vertices, List<Vector3> normals, MeshBuilder builder)
    {
        var tree = new TriangleTree([.. builder.Corners.Select(corner => corner.Position)]);

        // Far enough to feel the limbs and walls nearby, not the other end of a castle.
        float reach = Math.Clamp(tree.Size * 0.3f, 0.08f, 5);
        var shaded = new Vertex[vertices.Count];
        var amongLeaves = new Dictionary<Vector3, float>();
        for (int i = 0; i < shaded.Length; i++)
        {
            // Leaves are many and small, so those that hang together share one answer.
            bool isLeaf = (Surface)((vertices[i].Binding >> 24) & ~(MeshBuilder.TintedBit | MeshBuilder.YieldingBit)) == Surface.Leaves;
            var cell = Vector3.Round(vertices[i].Position * LeafCells / tree.Size);
            if (!isLeaf || !amongLeaves.TryGetValue(cell, out float open))
            {
                open = Openness(tree, vertices[i].Position, normals[i], reach, builder.Grounded);
            }

            if (isLeaf)
            {
                amongLeaves[cell] = open;
            }

            shaded[i] = vertices[i] with { Colour = (vertices[i].Colour & 0xFFFFFF) | ((uint)(open * 255) << 24) };
        }

        return shaded;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static float Openness(TriangleTree tree, Vector3 place, Vector3 normal, float reach, bool grounded)
    {
        var start = place + normal * reach * 0.02f;
        var (seen, total) = (0f, 0f);
        foreach (var direction in Directions)
        {
            float weight = Vector3.Dot(direction, normal);
            if (weight <= 0.05f)
            {
                continue;
            }

            total += weight;
            float way = tree.FirstHit(start, direction, reach);
            if (grounded && direction.Y < 0)
            {
                way = MathF.Min(way, Math.Max(start.Y, 0) / -direction.Y);
            }

            seen += weight * MathF.Min(way / reach, 1);
        }

        return 0.25f + 0.75f * MathF.Sqrt(seen / total);
    }

    private static Vector3[] SpreadOverBall(int count)
    {
        var directions = new Vector3[count];
        float golden = MathF.PI * (3 - MathF.Sqrt(5));
        for (int i = 0; i < count; i++)
        {
            float y = 1 - 2 * (i + 0.5f) / count;
            var (sin, cos) = MathF.SinCos(golden * i);
            directions[i] = new Vector3(cos * MathF.Sqrt(1 - y * y), y, sin * MathF.Sqrt(1 - y * y));
        }

        return directions;
    }
}
