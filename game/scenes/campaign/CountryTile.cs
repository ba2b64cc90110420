/*
 * Makes one square of land on demand and draws it. Order starts the work on a background task by
 * asking for the ground's geometry, which runs Make; that also fills in the neighbours, water,
 * soil, things and hubs. Show draws nothing until the queue has a shape for the ground, and only
 * then reads those fields. Corners and HeightAt shape the land, Triangles picks the squares worth
 * drawing, and Water lays the sea over the same grid.
 */
using System.Runtime.CompilerServices;
using Oathfield.Art.Models.Buildings;
using Oathfield.Campaign;
using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

/// <summary>One square of a campaign's land: its ground, its sea, the marks of its roads and fields, and what grows on it.</summary>
internal sealed partial class CountryTile
{
    public const int Side = 128;

    private const int Cells = 64;
    /// <summary>
    /// 2 units. The 65 * 65 = 4225 corners of the grid fit the ushort indices.
    /// </summary>
    private const float Cell = (float)Side / Cells;

    /// <summary>The bed of the sea no longer shows from this depth.</summary>
    private const float Deep = 9;

    private readonly Survey survey;
    private readonly Vector2 corner;

    /// <summary>Making it makes all the rest of the tile too.</summary>
    private readonly Model ground;
    private List<Place> neighbours = [];
    private Model? water;
    private Appearance soil;
    /// <summary>
    /// 0 until the first Order, then 1 for good.
    /// </summary>
    private int ordered;

    public CountryTile(Survey survey, Vector2 corner)
    {
        (this.survey, this.corner) = (survey, corner);
        Centre = survey.On(corner + new Vector2(Side / 2));
        ground = new Model(Make);
    }

    public Vector3 Centre { get; }

    /// <summary>The number of the last picture that it was in or near; 0 before the first.</summary>
    public long LastUsed { get; set; }

    /// <summary>The same square with nothing made yet.</summary>
    public CountryTile Unmade() => new(survey, corner);

    public void Order()
    {
        // The plain read spares later calls the exchange; the exchange lets a single caller
        // through if several arrive together.
        if (ordered == 0 && Interlocked.Exchange(ref ordered, 1) == 0)
        {
            Task.Run(() => ground.Geometry);
        }
    }

    public void Show(RenderQueue queue, in Appearance sea)
    {
        // The fields below are written while the ground is made, so they must not be read before
        // its shape is there.
        if (queue.ShapeOf(ground) is null)
        {
            return;
        }

        // Vertices are already in the world's coordinates, hence the identity.
        queue.Add(ground, Matrix4x4.Identity, soil);
        if (water is not null)
        {
            queue.Add(water, Matrix4x4.Identity, sea);
        }

        foreach (ref readonly var thing in things.AsSpan())
        {
            queue.Add(thing.Model, thing.Place, thing.Appearance);
        }

        foreach (var hub in hubs)
        {
            // The turn comes first, about the sails' own axis, and the hub's matrix then carries
            // them to the mill.
            queue.Add(Model.Of(Farm.MillSails), Matrix4x4.CreateRotationZ(queue.Tick * 0.012f) * hub, Appearance.Plain);
        }
    }

    /// <summary>
    /// Cuts off the fraction: 0.5 becomes 127.
    /// </summary>
    private static byte Byte(float share) => (byte)(Maths.Clamp01(share) * 255);

    /// <summary>
    /// Covers the grid with squares of the given step, which must divide Cells. A square stays if
    /// any of its corners is wanted, so the edge reaches a little past the limit.
    /// </summary>
    private static ushort[] Triangles(int step, Func<int, bool> wanted)
    {
        var indices = new List<ushort>();
        for (int row = 0; row < Cells; row += step)
        {
            for (int column = 0; column < Cells; column += step)
            {
                int a = row * (Cells + 1) + column;
                // With step 1, row 1 and column 2: a is 67, b 68, d 132 and c 133.
                int b = a + step, d = a + step * (Cells + 1), c = d + step;
                if (wanted(a) || wanted(b) || wanted(c) || wanted(d))
                {
                    indices.AddRange((ushort)a, (ushort)b, (ushort)c, (ushort)a, (ushort)c, (ushort)d);
                }
            }
        }

        return [.. indices];
    }

    private Mesh?[] Make()
    {
        // Must come first: Corners asks for heights and woods, and both read the neighbours
        // through Untouched. The limit is 160 units from the middle, while the tile's own corners
        // lie about 90 away.
        neighbours = survey.Built.Places.FindAll(place => Vector2.Distance(place.Spot, corner + new Vector2(Side / 2)) < Side * 1.25f);
        var vertices = Corners();
        var (lowest, highest) = (vertices.Min(vertex => vertex.Position.Y), vertices.Max(vertex => vertex.Position.Y));
        if (lowest < 0)
        {
            // Where the whole bed is too deep to show, 64 large squares do instead of up to 4096.
            water = new Model(Water(vertices, step: highest < -Deep ? 8 : 1));
        }

        // Open sea: no ground, marks or things, only the water made above.
        if (highest < -Deep)
        {
            return [];
        }

        var marks = new Marks(survey, corner, neighbours);
        soil = Appearance.Plain with { Material = marks.ToMaterial() };
        Plant(marks);
        // Squares that lie wholly 4.5 or more below the sea are left out.
        ushort[] land = Triangles(1, at => vertices[at].Position.Y > -Deep / 2);
        // Land that rises less than 14 above its lowest point, or above the sea, casts no shadow.
        return [new Mesh(vertices, land, Shading.Country, shadowless: highest - MathF.Max(lowest, 0) < 14)];
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private Vertex[] Corners()
    {
        // Three more samples on each side give the border vertices real heights beyond the tile
        // for their normals and openness.
        const int Rim = 3, Wide = Cells + 1 + 2 * Rim;
        float[] heights = new float[Wide * Wide];
        for (int i = 0; i < heights.Length; i++)
        {
            heights[i] = HeightAt(corner + new Vector2(i % Wide - Rim, i / Wide - Rim) * Cell);
        }

        var vertices = new Vertex[(Cells + 1) * (Cells + 1)];
        for (int i = 0; i < vertices.Length; i++)
        {
            var (row, column) = Math.DivRem(i, Cells + 1);
            int at = (row + Rim) * Wide + column + Rim;
            var spot = Vector2.Min(corner + new Vector2(column, row) * Cell, -survey.Corner);
            var here = survey.Between(spot);
            // The slope across two cells, 4 units: a rise of 4 tilts the normal by 45 degrees.
            var normal = new Vector3(heights[at - 1] - heights[at + 1], 2 * Cell, heights[at - Wide] - heights[at + Wide]);
            float around = (heights[at - Rim] + heights[at + Rim] + heights[at - Rim * Wide] + heights[at + Rim * Wide]) / 4;
            // Compares a point with the mean height 6 units around it. Surroundings 1 higher give
            // 0.78, and from about 2 higher it stays at 0.55.
            float openness = Math.Clamp(1 - (around - heights[at]) * 0.22f, 0.55f, 1);
            vertices[i] = new Vertex
            {
                Position = new Vector3(spot.X, heights[at], spot.Y),
                Normal = Vertex.PackNormal(Vector3.Normalize(normal), 0),
                Colour = Vertex.Pack(Byte(here.Steppe), Byte(here.Desert), Byte(Woodedness(spot, here, heights[at])), Byte(openness)),
                Pattern = new Vector2(here.Snow, here.Mountains),
            };
        }

        return vertices;
    }

    /// <summary>The ground that armies walk on, rounded between its samples, with gullies and dunes too small to trip them.</summary>
    private float HeightAt(Vector2 spot)
    {
        const float Reach = Survey.Spacing / 2;
        // Half from the spot and an eighth from each of four around it, which adds up to 1 and
        // keeps the level.
        float height = survey.HeightAt(spot) / 2;
        foreach (var way in (ReadOnlySpan<Vector2>)[new(Reach, 0), new(-Reach, 0), new(0, Reach), new(0, -Reach)])
        {
            height += survey.HeightAt(spot + way) / 8;
        }

        // The country runs from survey.Corner to its negative, so the shift keeps the noise's
        // coordinates positive.
        var (here, from) = (survey.Between(spot), spot - survey.Corner * 2);
        if (here.Mountains > 0)
        {
            // Noise of 0.5 raises a ridge by 1.3, and 0 or 1 cuts a gully of 5.2, before the fade
            // at the mountains' edge.
            height += (0.2f - MathF.Abs(2 * Noise.Layered(from.X / 12, from.Y / 12, 2, 3) - 1)) * 6.5f * Noise.Ease(here.Mountains * 3);
        }

        // Sand drifts from 0.15, snow only from a third.
        if (MathF.Max(here.Desert, here.Snow * 0.45f) is > 0.15f and var drifting)
        {
            // Dunes die out near places and towards sea level.
            height += Dune(from) * Noise.Ease((drifting - 0.15f) * 3) * Untouched(spot) * Noise.Ease(height / 3);
        }

        return height;
    }

    /// <summary>Of sand or snow: a long windward side and a short lee, in rows that wander and break.</summary>
    private static float Dune(Vector2 from)
    {
        float phase = (from.X * 0.8f + from.Y * 0.5f) / 19 + 2.6f * Noise.Smooth(from.X / 42, from.Y / 42, 8);
        phase -= MathF.Floor(phase);
        // Climbs over 70 parts of each row and drops over 30, between -1.7 and 1.7 before the
        // patches thin it.
        return (MathF.Min(phase / 0.7f, (1 - phase) / 0.3f) - 0.5f) * 3.4f * Noise.Ease(Noise.Smooth(from.X / 30, from.Y / 30, 9) * 1.4f);
    }

    /// <summary>0 around places, rising to 1 in the open.</summary>
    private float Untouched(Vector2 spot)
    {
        float share = 1;
        foreach (var place in neighbours)
        {
            // For a radius of 10 it is 0 up to 24 units and 1 from 44. Shares multiply, so one
            // close place is enough to bring it to 0.
            share *= Maths.Ease(place.Radius + 14, place.Radius + 34, Vector2.Distance(spot, place.Spot));
        }

        return share;
    }

    private static Mesh Water(Vertex[] bed, int step)
    {
        var vertices = Array.ConvertAll(bed, under => new Vertex
        {
            Position = under.Position.WithY(0),
            Normal = Vertex.PackNormal(Vector3.Up, 0),
            Colour = Vertex.Pack(255, 255, 255, Byte(-under.Position.Y / Deep)),
        });
        // Squares with one wet corner count, so the sea runs on under the shore without a gap.
        ushort[] wet = Triangles(step, at => bed[at].Position.Y < 0);
        return Mesh.Of(vertices, Array.ConvertAll(wet, index => (int)index), Shading.Water, shadowless: true);
    }
}
