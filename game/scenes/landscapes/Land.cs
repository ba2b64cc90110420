/*
 * Computes a relief's heights and layer shares once into arrays, then answers every question about
 * the ground from them. The constructor fills the heights first, since painting reads slopes and
 * hollows from them, and the layer tables last, since they read the paint. Sample and SharesAt
 * wrap their indices, so the land repeats without end and neighbouring parts agree at their edges.
 * Meshes and control pictures are given as functions that read the finished arrays. Callers get a
 * relief's land through Of, which finds it as a named resource that Make builds.
 */
using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

/// <summary>One relief worked out from its formulas: heights, paint, colliders and meshes. It is made once and never changes.</summary>
public sealed class Land
{
    /// <summary>Side of the squares that a tile's ground is cut into.</summary>
    public const int PartSize = 125;

    public const int PaintSamples = 500;

    private const float Spacing = 2.5f;
    private const int HeightSamples = (int)(LandForms.Extent / Spacing);
    private const int PartCells = (int)(PartSize / Spacing);
    private const int PartsAcross = LandForms.Extent / PartSize;
    private const int MetresPerSample = LandForms.Extent / PaintSamples;
    private const int ChannelsPerMap = 4;

    /// <summary>An apron hangs from each part's edge and hides the cracks between levels of detail.</summary>
    private const float ApronDepth = 6;

    /// <summary>
    /// Row by row along z, with x running fastest: index i stands for x = i % HeightSamples and z =
    /// i / HeightSamples, times Spacing.
    /// </summary>
    private readonly float[] heights = new float[HeightSamples * HeightSamples];
    /// <summary>
    /// The layers of one sample lie side by side, so SharesAt can return them as a single span.
    /// </summary>
    private readonly byte[] paint = new byte[PaintSamples * PaintSamples * LandForms.LayerCount];
    private readonly Part[] parts;
    private readonly drel_terrain_group.ClassTexturePoints[][] layerTables;

    private Land(Relief relief)
    {
        Relief = relief;
        Parallel.For(0, heights.Length, i =>
            heights[i] = LandForms.Height(relief, i % HeightSamples * Spacing, i / HeightSamples * Spacing));
        Parallel.For(0, PaintSamples, PaintRow);
        parts = [.. Enumerable.Range(0, PartsAcross * PartsAcross).Select(i => MakePart(i % PartsAcross, i / PartsAcross))];
        layerTables =
            [.. Enumerable.Range(0, drel_terrain.TilesAcross * drel_terrain.TilesAcross).AsParallel().AsOrdered().Select(LayerTable)];
        Controls = [ControlMap(0), ControlMap(ChannelsPerMap)];
    }

    public Relief Relief { get; }

    /// <summary>The layers' shares as two pictures of four channels each.</summary>
    public Texture[] Controls { get; }

    public static Land Of(Relief relief) => Resources.Need<Land>($"landscapes/land/{relief}");

    public Part PartAt(int column, int row) => parts[row * PartsAcross + column];

    /// <summary>Any square of it, with a corner at every so many samples.</summary>
    public Model Piece(Vector3 corner, float side, int stride) =>
        new(() => [MakeMesh((int)(corner.X / Spacing), (int)(corner.Z / Spacing), (int)(side / Spacing), stride)]);

    /// <summary>The prevailing layer of each metre of a tile, as a survey would find it.</summary>
    public drel_terrain_group.ClassTexturePoints[] LayersOf(int tile) => layerTables[tile];

    /// <summary>The height of the ground's very triangles, at any place: the land repeats.</summary>
    public float HeightAt(float x, float z)
    {
        // Rounding down, not towards zero, keeps u and v between 0 and 1 for negative places too.
        var (column, row) = (Maths.FloorToInt(x / Spacing), Maths.FloorToInt(z / Spacing));
        var (u, v) = (x / Spacing - column, z / Spacing - row);
        var (near, far) = (Sample(column, row), Sample(column + 1, row + 1));
        // The square is split along the diagonal from near to far, as MakeMesh splits it; another
        // split would let things float or sink. With near 10, the next column 12, far 15, u 0.5
        // and v 0.25, the height is 10 + 0.5 * 2 + 0.25 * 3 = 11.75.
        return u >= v
            ? near + u * (Sample(column + 1, row) - near) + v * (far - Sample(column + 1, row))
            : near + v * (Sample(column, row + 1) - near) + u * (far - Sample(column, row + 1));
    }

    public GroundLayer LayerAt(float x, float z) =>
        (GroundLayer)Prevailing(SharesAt(Maths.FloorToInt(x / MetresPerSample), Maths.FloorToInt(z / MetresPerSample)));

    /// <summary>
    /// Gives a view into the paint itself, not a copy. Indices wrap: row -1 is row 499.
    /// </summary>
    public ReadOnlySpan<byte> SharesAt(int column, int row) =>
        paint.AsSpan((drel_terrain.Mod(row, PaintSamples) * PaintSamples + drel_terrain.Mod(column, PaintSamples))
            * LandForms.LayerCount, LandForms.LayerCount);

    [Resource("landscapes/land/*")]
    private static Land? Make(string name) => Enum.TryParse(name, out Relief relief) ? new Land(relief) : null;

    /// <summary>
    /// A layer must exceed the best so far, so on a tie the lower number wins.
    /// </summary>
    private static int Prevailing(ReadOnlySpan<byte> shares)
    {
        int most = 0;
        for (int layer = 1; layer < shares.Length; layer++)
        {
            most = shares[layer] > shares[most] ? layer : most;
        }

        return most;
    }

    /// <summary>
    /// Wrapping gives the last part its far edge: the column just past the end is column 0.
    /// </summary>
    private float Sample(int column, int row) =>
        heights[drel_terrain.Mod(row, HeightSamples) * HeightSamples + drel_terrain.Mod(column, HeightSamples)];

    /// <summary>
    /// Taken from the neighbours on both sides at full spacing, whatever the mesh's stride, so
    /// coarse levels are lit like fine ones. Ground rising 1 m per sample along x gives (-2, 5, 0)
    /// before normalizing.
    /// </summary>
    private Vector3 Normal(int column, int row) =>
        new Vector3(Sample(column - 1, row) - Sample(column + 1, row), 2 * Spacing, Sample(column, row - 1) - Sample(column, row + 1))
            .Normalized;

    /// <summary>
    /// How far a point lies below the mean of four points 15 m away: a mean of 12 m around a height
    /// of 10 m gives 2. Ridges give negative values.
    /// </summary>
    private float Hollow(int column, int row)
    {
        const int reach = 6;
        return (Sample(column - reach, row) + Sample(column + reach, row) + Sample(column, row - reach)
            + Sample(column, row + reach)) / 4 - Sample(column, row);
    }

    /// <summary>
    /// Each row writes only its own stretch of the paint, so rows can run in parallel and in any
    /// order.
    /// </summary>
    private void PaintRow(int row)
    {
        Span<float> shares = stackalloc float[LandForms.LayerCount];
        for (int column = 0; column < PaintSamples; column++)
        {
            var (x, z) = ((column + 0.5f) * MetresPerSample, (row + 0.5f) * MetresPerSample);
            // Height differences over 4 m along each axis, divided by 4, give metres of rise per
            // metre: 2 m along x alone is a slope of 0.5.
            float slope = new Vector2(HeightAt(x + 2, z) - HeightAt(x - 2, z), HeightAt(x, z + 2) - HeightAt(x, z - 2)).Length() / 4;
            LandForms.Paint(Relief, x, z, slope, Hollow((int)(x / Spacing), (int)(z / Spacing)), shares);
            for (int layer = 0; layer < shares.Length; layer++)
            {
                paint[(row * PaintSamples + column) * LandForms.LayerCount + layer] = (byte)(shares[layer] * byte.MaxValue);
            }
        }
    }

    private drel_terrain_group.ClassTexturePoints[] LayerTable(int tile)
    {
        const int size = drel_terrain.TileSize;
        // A tile's number counts along z first, so the quotient gives x. Parts are numbered the
        // other way, along x first.
        var (left, near) = (tile / drel_terrain.TilesAcross * size, tile % drel_terrain.TilesAcross * size);
        return [.. Enumerable.Range(left, size).Select(x => new drel_terrain_group.ClassTexturePoints
        {
            texture_points_z =
                [.. Enumerable.Range(near, size).Select(z => Prevailing(SharesAt(x / MetresPerSample, z / MetresPerSample)))],
        })];
    }

    private Texture ControlMap(int firstLayer) => new(PaintSamples, PaintSamples, () =>
    {
        byte[] pixels = new byte[PaintSamples * PaintSamples * ChannelsPerMap];
        for (int i = 0; i < PaintSamples * PaintSamples; i++)
        {
            // The picture's first row holds the land's last one, so z is turned over here;
            // Countryside does the same for its own maps.
            SharesAt(i % PaintSamples, PaintSamples - 1 - i / PaintSamples).Slice(firstLayer, ChannelsPerMap)
                .CopyTo(pixels.AsSpan(i * ChannelsPerMap));
        }

        return pixels;
    })
    { Repeats = true };

    private Part MakePart(int column, int row)
    {
        var (left, near) = (column * PartCells, row * PartCells);
        // One more sample than cells, so neighbouring parts share their edge. The field asks in
        // metres, and rounding brings these back to whole sample numbers.
        var field = HeightField.From(PartCells + 1, PartCells + 1, Spacing, (x, z) =>
            Sample(left + Maths.RoundToInt(x / Spacing), near + Maths.RoundToInt(z / Spacing)));
        return new Part(field, Array.ConvertAll([1, 2], stride => new Model(() => [MakeMesh(left, near, PartCells, stride)])));
    }

    /// <summary>The grid has one more line on each side, which repeats the edge lower down: that is the apron.</summary>
    private Mesh MakeMesh(int left, int near, int size, int stride)
    {
        // Rounded up, so a stride that does not divide the size still reaches the edge: 50 with
        // stride 8 gives 7 cells, the last one only 2 samples wide.
        int cells = (size + stride - 1) / stride;
        // One line more than cells, and two for the apron. Indices are ushort, so this may be at
        // most 256; a part of 50 cells needs 53.
        int across = cells + 3;
        var vertices = new Vertex[across * across];
        var indices = new List<ushort>();
        for (int i = 0; i < vertices.Length; i++)
        {
            var (lineX, lineZ) = (i % across - 1, i / across - 1);
            // Clamping puts the apron's lines straight above or below the edge they repeat, and
            // only the drop parts them.
            var (x, z) = (Math.Clamp(lineX * stride, 0, size), Math.Clamp(lineZ * stride, 0, size));
            float drop = Math.Min(lineX, lineZ) >= 0 && Math.Max(lineX, lineZ) <= cells ? 0 : ApronDepth;
            // Hollows are darkened: 2 m deep gives 0.76, and from about 3.3 m on it stays at 0.6.
            // Ridges stay at 1. The value travels in the colour's alpha.
            float openness = Math.Clamp(1 - Hollow(left + x, near + z) * 0.12f, 0.6f, 1);
            vertices[i] = new Vertex
            {
                Position = new Vector3(x * Spacing, Sample(left + x, near + z) - drop, z * Spacing),
                Normal = Vertex.PackNormal(Normal(left + x, near + z), 0),
                Colour = Vertex.Pack(255, 255, 255, (byte)(openness * byte.MaxValue)),
                Pattern = new Vector2(left + x, near + z) * Spacing,
            };
            // The last line each way begins no square, as there is nothing beyond it to join.
            if (lineX <= cells && lineZ <= cells)
            {
                indices.AddRange(new[] { i, i + 1, i + across + 1, i, i + across + 1, i + across }.Select(corner => (ushort)corner));
            }
        }

        return new Mesh(vertices, [.. indices], Shading.Splat, shadowless: true);
    }

    /// <summary>A square of ground: what carries men, and what shows it, finest first.</summary>
    public sealed record Part(HeightField Field, Model[] Levels);
}
