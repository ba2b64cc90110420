using Oathfield.Engine.Rendering;

namespace Oathfield.Engine.Modelling;

/// <summary>What covers a spot of ground, each 0..1.</summary>
public readonly record struct Cover(float Path, float Dry = 0, float Forest = 0);

/// <summary>
/// A height field as meshes. Its cells are small in the middle, where the action is, and grow towards the horizon.
/// </summary>
public sealed class Terrain
{
    private const int ChunkCells = 50;

    private readonly Func<float, float, float> height;
    private readonly Model[] chunks;

    /// <param name="reach">Metres from the middle to the edge.</param>
    /// <param name="cells">Cells from edge to edge, a multiple of the chunk size.</param>
    /// <param name="even">1 makes all cells equal, 0 lets them grow the most.</param>
    /// <param name="shadows">Whether its own hills throw shadows: worth it only for steep land.</param>
    public Terrain(
        float reach, int cells, float even, Func<float, float, float> height, Func<float, float, Cover> cover,
        bool shadows = false)
    {
        this.height = height;
        float[] lines = new float[cells + 1];
        for (int i = 0; i <= cells; i++)
        {
            float t = 2f * i / cells - 1;
            lines[i] = reach * (even * t + (1 - even) * t * t * t);
        }

        int across = cells / ChunkCells;
        chunks = [.. Enumerable.Range(0, across * across).Select(i => new Model(() =>
        {
            var (left, near) = (i % across * ChunkCells, i / across * ChunkCells);
            return [Chunk(lines.AsSpan(left, ChunkCells + 1), lines.AsSpan(near, ChunkCells + 1), cover, shadows)];
        }))];
    }

    public Vector3 At(float x, float z) => new(x, height(x, z), z);

    /// <summary>Makes the meshes now, so that no picture has to wait for them.</summary>
    public void Prepare() => Array.ForEach(chunks, chunk => _ = chunk.Geometry);

    /// <summary>Adds the pieces that can be seen. The material carries the <see cref="GroundPalette"/>.</summary>
    public void Show(RenderQueue queue, in Matrix4x4 world, Material? material)
    {
        foreach (var chunk in chunks)
        {
            queue.Add(chunk, world, Appearance.Plain with { Material = material });
        }
    }

    private Mesh Chunk(ReadOnlySpan<float> columns, ReadOnlySpan<float> rows, Func<float, float, Cover> cover, bool shadows)
    {
        var vertices = new Vertex[columns.Length * rows.Length];
        for (int i = 0; i < vertices.Length; i++)
        {
            var (x, z) = (columns[i % columns.Length], rows[i / columns.Length]);
            var marks = cover(x, z);
            vertices[i] = new Vertex
            {
                Position = At(x, z),
                Normal = Vertex.PackNormal(Slope(x, z), 0),
                Colour = Vertex.Pack(
                    ToByte(marks.Path), ToByte(marks.Dry), ToByte(marks.Forest), ToByte(Openness(x, z))),
                Pattern = new Vector2(x, z),
            };
        }

        var indices = new List<ushort>();
        for (int z = 0; z < rows.Length - 1; z++)
        {
            for (int x = 0; x < columns.Length - 1; x++)
            {
                int a = z * columns.Length + x;
                var (b, c, d) = (a + 1, a + columns.Length + 1, a + columns.Length);
                foreach (int corner in (ReadOnlySpan<int>)[a, b, c, a, c, d])
                {
                    indices.Add((ushort)corner);
                }
            }
        }

        return new Mesh(vertices, [.. indices], Shading.Ground, shadowless: !shadows);
    }

    private Vector3 Slope(float x, float z)
    {
        const float step = 0.4f;
        return Vector3.Normalize(new Vector3(
            height(x - step, z) - height(x + step, z), 2 * step, height(x, z - step) - height(x, z + step)));
    }

    /// <summary>Hollows lie a little darker than ridges.</summary>
    private float Openness(float x, float z)
    {
        const float step = 5;
        float around = height(x - step, z) + height(x + step, z) + height(x, z - step) + height(x, z + step);
        return Math.Clamp(1 - (around / 4 - height(x, z)) * 0.5f, 0.55f, 1);
    }

    private static byte ToByte(float share) => (byte)(Math.Clamp(share, 0, 1) * 255);
}
