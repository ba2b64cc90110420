using Oathfield.Engine.Collisions;

namespace Oathfield.Engine.Walking;

/// <summary>The measures of the walker and of the grid on which ways are worked out.</summary>
internal static class Walker
{
    public const int TileCells = 48;
    public const float TileSize = 16;
    public const float CellSize = TileSize / TileCells;
    public const float Height = 1.8f;

    /// <summary>The most that two neighbouring cells may differ in height.</summary>
    public const float Climb = 0.45f;

    /// <summary>Rise per metre of the steepest walkable slope, about 50 degrees.</summary>
    public const float SteepestRise = 1.2f;
}

/// <summary>A stretch of a patch's border over which one walks into the next; left and right are as seen when leaving.</summary>
internal readonly record struct Portal(Patch To, Vector2 Left, Vector2 Right)
{
    public Vector2 Nearest(Vector2 place) => Vector2.Clamp(place, Vector2.Min(Left, Right), Vector2.Max(Left, Right));
}

/// <summary>A rectangle of walkable cells, within which every straight line can be walked. Upper ends are excluded.</summary>
internal sealed class Patch(int minX, int minZ, int endX, int endZ)
{
    // What the running path search knows of it.
    public int Search;
    public bool Closed;
    public float Cost;
    public Vector2 Entry;
    public Patch? Before;
    public Portal Through;

    public int MinX { get; } = minX;

    public int MinZ { get; } = minZ;

    public int EndX { get; } = endX;

    public int EndZ { get; } = endZ;

    public Vector2 Min { get; } = new Vector2(minX, minZ) * Walker.CellSize;

    public Vector2 Max { get; } = new Vector2(endX, endZ) * Walker.CellSize;

    /// <summary>One height a cell; open ground has none and asks its height field.</summary>
    public float[]? Heights { get; init; }

    public (HeightField Field, Vector3 Origin) Ground { get; init; }

    public List<Portal> Portals { get; } = [];

    /// <summary>Patches of one island can reach each other, and no others.</summary>
    public int Island { get; set; }

    public int Number { get; set; }

    public float HeightOf(int x, int z) => Heights != null
        ? Heights[(z - MinZ) * (EndX - MinX) + x - MinX]
        : GroundAt(new Vector2(x + 0.5f, z + 0.5f) * Walker.CellSize);

    /// <summary>Its point that lies nearest to a place on the ground plane.</summary>
    public Vector3 PointNear(Vector2 place)
    {
        var inside = Vector2.Clamp(place, Min, Max);
        int x = Math.Clamp((int)MathF.Floor(inside.X / Walker.CellSize), MinX, EndX - 1);
        int z = Math.Clamp((int)MathF.Floor(inside.Y / Walker.CellSize), MinZ, EndZ - 1);
        return new Vector3(inside.X, Heights != null ? HeightOf(x, z) : GroundAt(inside), inside.Y);
    }

    public float FlatDistance(Vector2 place) => Vector2.Distance(place, Vector2.Clamp(place, Min, Max));

    /// <summary>Opens portals both ways wherever this patch and one beside it meet at the same height.</summary>
    public void Join(Patch other)
    {
        if (EndX == other.MinX || other.EndX == MinX)
        {
            (var west, var east) = EndX == other.MinX ? (this, other) : (other, this);
            JoinAlong(west, east, acrossX: true, Math.Max(MinZ, other.MinZ), Math.Min(EndZ, other.EndZ));
        }
        else if (EndZ == other.MinZ || other.EndZ == MinZ)
        {
            (var south, var north) = EndZ == other.MinZ ? (this, other) : (other, this);
            JoinAlong(south, north, acrossX: false, Math.Max(MinX, other.MinX), Math.Min(EndX, other.EndX));
        }
    }

    private static void JoinAlong(Patch low, Patch high, bool acrossX, int first, int end)
    {
        int runStart = first;
        for (int cell = first; cell <= end; cell++)
        {
            bool open = cell < end && Walker.Climb >= MathF.Abs(acrossX
                ? low.HeightOf(low.EndX - 1, cell) - high.HeightOf(high.MinX, cell)
                : low.HeightOf(cell, low.EndZ - 1) - high.HeightOf(cell, high.MinZ));
            if (open)
            {
                continue;
            }

            if (cell > runStart)
            {
                var left = (acrossX ? new Vector2(low.EndX, cell) : new Vector2(runStart, low.EndZ)) * Walker.CellSize;
                var right = (acrossX ? new Vector2(low.EndX, runStart) : new Vector2(cell, low.EndZ)) * Walker.CellSize;
                low.Portals.Add(new Portal(high, left, right));
                high.Portals.Add(new Portal(low, right, left));
            }

            runStart = cell + 1;
        }
    }

    private float GroundAt(Vector2 place) => Ground.Origin.Y + Ground.Field.HeightAt(place.X - Ground.Origin.X, place.Y - Ground.Origin.Z);
}

/// <summary>A square of the world whose patches are built together, with what stood in it when it was last looked at.</summary>
internal sealed class Tile(int x, int z)
{
    public int X { get; } = x;

    public int Z { get; } = z;

    public List<Patch> Patches { get; } = [];

    public List<Collider> Colliders { get; } = [];

    public List<Convex> Obstacles { get; } = [];

    public bool IsOutdated { get; set; }

    /// <summary>The tile with the rim of cells that decides how near to its border one may walk.</summary>
    public Extent Reach(float bottom, float top) => new(
        new Vector3(X * Walker.TileSize - Walker.CellSize, bottom, Z * Walker.TileSize - Walker.CellSize),
        new Vector3((X + 1) * Walker.TileSize + Walker.CellSize, top, (Z + 1) * Walker.TileSize + Walker.CellSize));
}
