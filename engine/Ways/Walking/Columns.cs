using Oathfield.Engine.Collisions;

namespace Oathfield.Engine.Walking;

/// <summary>The scenery of one tile and its rim, cut into upright columns, each a stack of solid spans from the bottom up.</summary>
internal sealed class Columns
{
    public const int Side = Walker.TileCells + 2;

    /// <summary>Cells are cut this far off the grid, so that faces at round coordinates fall clearly into one of them.</summary>
    private const float Graze = 0.01f;

    private static readonly float LeastUpward = 1 / MathF.Sqrt(1 + Walker.SteepestRise * Walker.SteepestRise);
    private static readonly int[] BoxFaces = [0, 1, 3, 2, 4, 5, 7, 6, 0, 1, 5, 4, 2, 3, 7, 6, 0, 2, 6, 4, 1, 3, 7, 5];

    private readonly List<Solid>[] stacks = [.. Enumerable.Range(0, Side * Side).Select(_ => new List<Solid>(2))];

    /// <summary>The faces of a box are gathered here first, so that its inside is filled as well.</summary>
    private readonly Solid?[] gathered = new Solid?[Side * Side];

    private readonly List<int> gatheredCells = [];
    private Vector3 corner;

    public List<Solid> this[int x, int z] => stacks[z * Side + x];

    public void Begin(Vector3 lowestCorner)
    {
        corner = lowestCorner.Flat;
        foreach (var stack in stacks)
        {
            stack.Clear();
        }
    }

    public void AddGround(HeightField field, Vector3 origin)
    {
        for (int cell = 0; cell < stacks.Length; cell++)
        {
            var local = CenterOf(cell % Side, cell / Side) - origin;
            if (field.Covers(local.X, local.Z))
            {
                float height = origin.Y + field.Sample(local.X, local.Z, out var slope);
                Insert(stacks[cell], new Solid(float.MinValue, height, slope.Length() <= Walker.SteepestRise));
            }
        }
    }

    public void AddTriangle(in Triangle triangle) => Cut(triangle, gather: false);

    public void AddBox(in Convex box, bool carries)
    {
        for (int i = 0; i < BoxFaces.Length; i += 4)
        {
            Cut(new Triangle(box.Corner(BoxFaces[i]), box.Corner(BoxFaces[i + 1]), box.Corner(BoxFaces[i + 2])), gather: true);
            Cut(new Triangle(box.Corner(BoxFaces[i]), box.Corner(BoxFaces[i + 2]), box.Corner(BoxFaces[i + 3])), gather: true);
        }

        foreach (int cell in gatheredCells)
        {
            var solid = gathered[cell]!.Value;
            Insert(stacks[cell], carries ? solid : new Solid(solid.Bottom, solid.Top + Walker.Height, false));
            gathered[cell] = null;
        }

        gatheredCells.Clear();
    }

    /// <summary>Trunks and boulders only hinder: nobody walks on them.</summary>
    public void AddCapsule(in Convex capsule)
    {
        var extent = capsule.Extent;
        for (int z = Math.Max(0, CellOf(extent.Min.Z - corner.Z)); z <= Math.Min(Side - 1, CellOf(extent.Max.Z - corner.Z)); z++)
        {
            for (int x = Math.Max(0, CellOf(extent.Min.X - corner.X)); x <= Math.Min(Side - 1, CellOf(extent.Max.X - corner.X)); x++)
            {
                var center = CenterOf(x, z);
                var onAxis = Segments.Nearest(capsule.EndA.Flat, capsule.EndB.Flat, center);
                if (Vector3.Distance(center, onAxis) < capsule.Radius + Walker.CellSize / 2)
                {
                    Insert(this[x, z], new Solid(extent.Min.Y, extent.Max.Y, false));
                }
            }
        }
    }

    private static int CellOf(float offset) => (int)MathF.Floor(offset / Walker.CellSize);

    private static void Insert(List<Solid> stack, Solid solid)
    {
        int index = 0;
        while (index < stack.Count && stack[index].Top < solid.Bottom)
        {
            index++;
        }

        while (index < stack.Count && stack[index].Bottom <= solid.Top)
        {
            solid = solid.With(stack[index]);
            stack.RemoveAt(index);
        }

        stack.Insert(index, solid);
    }

    /// <summary>Keeps the part of a convex outline whose coordinate on one axis lies within a cell.</summary>
    private static int ClipToCell(ReadOnlySpan<Vector3> outline, int axis, int cell, Span<Vector3> clipped)
    {
        Span<Vector3> half = stackalloc Vector3[8];
        int count = Clip(outline, axis, cell * Walker.CellSize + Graze, 1, half);
        return Clip(half[..count], axis, (cell + 1) * Walker.CellSize + Graze, -1, clipped);
    }

    private static int Clip(ReadOnlySpan<Vector3> outline, int axis, float limit, float side, Span<Vector3> clipped)
    {
        int count = 0;
        for (int i = 0; i < outline.Length && count < clipped.Length - 1; i++)
        {
            var from = outline[i];
            var to = outline[i + 1 == outline.Length ? 0 : i + 1];
            float fromInside = (from[axis] - limit) * side;
            float toInside = (to[axis] - limit) * side;
            if (fromInside >= 0)
            {
                clipped[count++] = from;
            }

            if (fromInside >= 0 != toInside >= 0)
            {
                clipped[count++] = Vector3.Lerp(from, to, fromInside / (fromInside - toInside));
            }
        }

        return count;
    }

    private static Extent ExtentOf(ReadOnlySpan<Vector3> outline)
    {
        var extent = Extent.Empty;
        foreach (var point in outline)
        {
            extent = extent.With(point);
        }

        return extent;
    }

    private Vector3 CenterOf(int x, int z) => corner + new Vector3(x + 0.5f, 0, z + 0.5f) * Walker.CellSize;

    private void Cut(in Triangle triangle, bool gather)
    {
        bool carries = MathF.Abs(triangle.Normal.Y) >= LeastUpward;
        ReadOnlySpan<Vector3> outline = [triangle.A - corner, triangle.B - corner, triangle.C - corner];
        Span<Vector3> row = stackalloc Vector3[8];
        Span<Vector3> piece = stackalloc Vector3[10];
        var whole = ExtentOf(outline);
        for (int z = Math.Max(0, CellOf(whole.Min.Z - Graze)); z <= Math.Min(Side - 1, CellOf(whole.Max.Z - Graze)); z++)
        {
            var strip = row[..ClipToCell(outline, 2, z, row)];
            var across = ExtentOf(strip);
            for (int x = Math.Max(0, CellOf(across.Min.X - Graze)); x <= Math.Min(Side - 1, CellOf(across.Max.X - Graze)); x++)
            {
                var cut = ExtentOf(piece[..ClipToCell(strip, 0, x, piece)]);
                if (!cut.IsEmpty)
                {
                    Put(z * Side + x, new Solid(cut.Min.Y, cut.Max.Y, carries), gather);
                }
            }
        }
    }

    private void Put(int cell, Solid solid, bool gather)
    {
        if (!gather)
        {
            Insert(stacks[cell], solid);
            return;
        }

        if (gathered[cell] == null)
        {
            gatheredCells.Add(cell);
        }

        gathered[cell] = gathered[cell]?.With(solid) ?? solid;
    }

    /// <summary>A filled stretch of a column, and whether one can stand on top of it.</summary>
    internal readonly record struct Solid(float Bottom, float Top, bool Carries)
    {
        /// <summary>What sticks out of a floor by less than a step, such as the riser of a stair, does not spoil it.</summary>
        public Solid With(Solid other)
        {
            float top = MathF.Max(Top, other.Top);
            bool carries = Carries && top - Top <= Walker.Climb || other.Carries && top - other.Top <= Walker.Climb;
            return new Solid(MathF.Min(Bottom, other.Bottom), top, carries);
        }
    }
}
