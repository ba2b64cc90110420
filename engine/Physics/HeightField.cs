/*
 * Answers height, slope and ray queries against a fixed grid of ground. Point queries go through
 * Sample, which picks the triangle under a position and interpolates on it. A vertical ray reuses
 * that result, while a slanted one is clipped to Extent and walked cell by cell to the first
 * triangle it hits. Both ways must split a cell along the same diagonal, or rays would land off
 * the height that HeightAt gives. Extent is worked out once in the constructor, so later changes
 * to the heights would leave it stale.
 */
using Oathfield.Engine.Collisions;

namespace Oathfield.Engine;

/// <summary>
/// Ground as a grid of heights, row by row along x, with sample (0, 0) at the origin. Each cell is two triangles that share the
/// diagonal from its lowest x and z to its highest.
/// </summary>
public sealed class HeightField
{
    private readonly float[] heights;

    /// <summary>The field keeps <paramref name="heights"/>, which must not change afterwards.</summary>
    public HeightField(int columns, int rows, float spacing, float[] heights)
    {
        if (columns < 2 || rows < 2 || spacing <= 0 || heights.Length != columns * rows)
        {
            throw new ArgumentException($"{heights.Length} heights {spacing} m apart make no field of {columns} by {rows}.");
        }

        Columns = columns;
        Rows = rows;
        Spacing = spacing;
        this.heights = heights;
        // Width and Depth are derived from the properties set above, so this has to come last.
        Extent = new Extent(new Vector3(0, heights.Min(), 0), new Vector3(Width, heights.Max(), Depth));
    }

    public int Columns { get; }

    public int Rows { get; }

    public float Spacing { get; }

    /// <summary>
    /// Samples stand at both ends, so 3 columns 2 m apart span 4 m.
    /// </summary>
    public float Width => (Columns - 1) * Spacing;

    public float Depth => (Rows - 1) * Spacing;

    internal Extent Extent { get; }

    /// <summary>Samples a function of x and z.</summary>
    public static HeightField From(int columns, int rows, float spacing, Func<float, float, float> height)
    {
        float[] heights = new float[columns * rows];
        for (int i = 0; i < heights.Length; i++)
        {
            // Undoes the row-by-row index: with 3 columns, i = 5 is column 2 of row 1.
            heights[i] = height(i % columns * spacing, i / columns * spacing);
        }

        return new HeightField(columns, rows, spacing, heights);
    }

    public bool Covers(float x, float z) => x >= 0 && z >= 0 && x <= Width && z <= Depth;

    public float HeightAt(float x, float z) => Sample(x, z, out _);

    public Vector3 NormalAt(float x, float z)
    {
        Sample(x, z, out var slope);
        return NormalOf(slope);
    }

    internal static Vector3 NormalOf(Vector2 slope) => Vector3.Normalize(new Vector3(-slope.X, 1, -slope.Y));

    /// <summary>The height, and the rise per metre along x and z; beyond the rim, those of the rim.</summary>
    internal float Sample(float x, float z, out Vector2 slope)
    {
        float column = Math.Clamp(x / Spacing, 0, Columns - 1);
        float row = Math.Clamp(z / Spacing, 0, Rows - 1);
        // A point on the far rim belongs to the last cell, which keeps the reads at index + 1 and
        // one row on inside the array.
        int cellX = Math.Min((int)column, Columns - 2);
        int cellZ = Math.Min((int)row, Rows - 2);
        var within = new Vector2(column - cellX, row - cellZ);
        int index = cellZ * Columns + cellX;
        float near = heights[index];
        float far = heights[index + Columns + 1];
        // Walks from the lowest corner to the highest along two edges of the triangle. With near
        // 0, 1 next along x, far 4 and within (0.75, 0.25), the rise is (1, 3) and the height 0.75
        // + 0.75 = 1.5.
        var rise = within.X >= within.Y
            ? new Vector2(heights[index + 1] - near, far - heights[index + 1])
            : new Vector2(far - heights[index + Columns], heights[index + Columns] - near);
        slope = rise / Spacing;
        return near + Vector2.Dot(rise, within);
    }

    internal bool Raycast(Vector3 origin, Vector3 direction, float length, out float distance, out Vector3 normal)
    {
        if (direction.X != 0 || direction.Z != 0)
        {
            return RaycastSlanted(origin, direction, length, out distance, out normal);
        }

        // Measured in metres straight down, so it agrees with the slanted case only for a
        // direction of unit length. An origin under the ground gives a negative distance and no
        // hit.
        distance = origin.Y - Sample(origin.X, origin.Z, out var slope);
        normal = NormalOf(slope);
        return direction.Y < 0 && distance >= 0 && distance <= length && Covers(origin.X, origin.Z);
    }

    private bool RaycastSlanted(Vector3 origin, Vector3 direction, float length, out float distance, out Vector3 normal)
    {
        const float Slack = 0.01f;
        distance = 0;
        normal = default;
        if (!Extent.Grown(Slack).Clip(origin, Extent.Invert(direction), length, out float enter, out float end))
        {
            return false;
        }

        for (var walk = new GridWalk(origin, direction, enter, Spacing); enter <= end; walk.Advance())
        {
            float leave = float.MinNative(walk.Leave, end);
            // The ray's lowest point within this cell: where it leaves when falling, where it
            // enters when rising. Cells whose corners all lie below it are skipped without testing
            // triangles.
            float lowest = origin.Y + direction.Y * (direction.Y < 0 ? leave : enter) - Slack;
            // The cast turns negative indices into huge ones, so one comparison checks both ends.
            bool inside = (uint)walk.X < Columns - 1 && (uint)walk.Z < Rows - 1;
            if (inside && lowest <= Highest(walk.X, walk.Z)
                && RaycastCell(walk.X, walk.Z, origin + direction * (enter - Slack), direction, out float further, out normal))
            {
                distance = enter - Slack + further;
                // The cell test starts a little early to catch hits on its border, so a hit may
                // lie behind the origin; the walk then goes on.
                if (distance >= 0)
                {
                    return distance <= length;
                }
            }

            // Taken before Advance moves the walk on, as this cell's exit is the next one's entry.
            enter = walk.Leave;
        }

        return false;
    }

    private float Highest(int x, int z)
    {
        int index = z * Columns + x;
        return float.MaxNative(
            float.MaxNative(heights[index], heights[index + 1]),
            float.MaxNative(heights[index + Columns], heights[index + Columns + 1]));
    }

    /// <summary>Only the upper side stops a ray.</summary>
    private bool RaycastCell(int x, int z, Vector3 origin, Vector3 direction, out float distance, out Vector3 normal)
    {
        distance = float.PositiveInfinity;
        normal = default;
        for (int half = 0; half < 2; half++)
        {
            var triangle = half == 0
                ? new Triangle(Corner(x, z), Corner(x + 1, z + 1), Corner(x + 1, z))
                : new Triangle(Corner(x, z), Corner(x, z + 1), Corner(x + 1, z + 1));
            // The best distance so far is the limit, so the second half wins only with a nearer
            // hit.
            if (triangle.Raycast(origin, direction, distance, out float found) && Vector3.Dot(triangle.Normal, direction) < 0)
            {
                distance = found;
                normal = triangle.Normal;
            }
        }

        return float.IsFinite(distance);
    }

    private Vector3 Corner(int x, int z) => new(x * Spacing, heights[z * Columns + x], z * Spacing);
}
