/*
 * Keeps colliders in a wrapped grid of square cells and answers area and ray queries from it.
 * Invalidate only queues a collider; Settle later has Place refresh its box and move it between
 * cells if needed. Raycast settles its layers itself, while Gather reads the grid as it stands, so
 * Settle must come first. Colliders that cover too many cells go to a plain list that both queries
 * scan in full. A visit number, stamped on each collider, keeps one that lies in several cells
 * from being handled twice in a query.
 */
namespace Oathfield.Engine.Collisions;

/// <summary>The cells that a collider is listed in, both ends included.</summary>
internal readonly record struct CellRange(int MinX, int MinZ, int MaxX, int MaxZ)
{
    /// <summary>
    /// Counted in long because the widest range, -25000 to 25000 on both axes, has 50001 * 50001
    /// cells, more than an int holds.
    /// </summary>
    public long Count => (MaxX - (long)MinX + 1) * (MaxZ - (long)MinZ + 1);
}

/// <summary>
/// Finds colliders by place: a grid over the ground plane that repeats every kilometre. Colliders that moved are only noted, by
/// layer, and placed anew when a query asks for their layer, so ground rays never pay for the soldiers around them.
/// </summary>
internal sealed class ColliderGrid
{
    private const float CellSize = 4;
    /// <summary>
    /// A power of two, as CellAt wraps with a bit mask; 256 cells of 4 make the grid repeat after
    /// 1024 units.
    /// </summary>
    private const int Side = 256;
    /// <summary>
    /// Must not exceed Side: a range of at most 256 cells is then no longer than 256 on either
    /// axis, so wrapping cannot list a collider twice in one cell.
    /// </summary>
    private const int MostCells = 256;
    private const float FarAway = 1e5f;

    private readonly GridCells grid = new(Side * Side);
    private readonly List<Collider> wide = [];
    private readonly List<Collider>[] stale = [.. Enumerable.Range(0, Physics.LayerCount).Select(_ => new List<Collider>())];

    /// <summary>
    /// Bounds of the cells ever filled. It only grows, so after removals it may be larger than
    /// needed, which costs steps but loses no hits.
    /// </summary>
    private Extent occupied = Extent.Empty;
    private int staleLayers;
    private int visit;

    public void Invalidate(Collider collider)
    {
        // The flag keeps a collider that moves many times between queries from queueing more than
        // once.
        if (!collider.IsStale)
        {
            collider.IsStale = true;
            stale[BitOperations.TrailingZeroCount(collider.LayerBit)].Add(collider);
            staleLayers |= collider.LayerBit;
        }
    }

    public void Remove(Collider collider)
    {
        // The collider may still stand in a stale list; clearing the flag makes Settle pass over
        // it there.
        collider.IsStale = false;
        // A box that is not empty is the sign, here and in Place, that the collider is listed.
        if (!collider.Extent.IsEmpty)
        {
            Unlist(collider);
        }
    }

    /// <summary>Places anew what moved on the given layers.</summary>
    public void Settle(int mask)
    {
        // Takes the lowest set bit each round and then clears it: 0b0110 settles layer 1, then
        // layer 2.
        for (int layers = staleLayers & mask; layers != 0; layers &= layers - 1)
        {
            var moved = stale[BitOperations.TrailingZeroCount(layers)];
            foreach (var collider in moved)
            {
                if (collider.IsStale)
                {
                    Place(collider);
                }
            }

            moved.Clear();
        }

        staleLayers &= ~mask;
    }

    /// <summary>Fills <paramref name="found"/> with the settled colliders whose boxes reach into the area.</summary>
    public void Gather(in Extent area, int mask, List<Collider> found)
    {
        found.Clear();
        foreach (var collider in wide)
        {
            if ((collider.LayerBit & mask) != 0 && collider.Extent.Overlaps(area))
            {
                found.Add(collider);
            }
        }

        visit++;
        var cells = CellsOf(area);
        // Beyond Side cells the grid repeats, so a larger area would only search the same cells
        // again.
        for (int z = cells.MinZ; z <= Math.Min(cells.MaxZ, cells.MinZ + Side - 1); z++)
        {
            for (int x = cells.MinX; x <= Math.Min(cells.MaxX, cells.MinX + Side - 1); x++)
            {
                grid.Gather(CellAt(x, z), area, mask, visit, found);
            }
        }
    }

    public bool Raycast(Vector3 origin, Vector3 direction, float length, int mask, out RayHit hit)
    {
        hit = default;
        float pace = direction.Length();
        // Written as a negated whole so that NaN fails too, along with zero directions and endless
        // values.
        if (!(pace > 0 && length > 0 && float.IsFinite(pace + origin.LengthSquared())))
        {
            return false;
        }

        Settle(mask);
        // The direction is made a unit vector, so length and the hit's distance are in world units
        // whatever the caller's vector measured.
        var ray = new RaySearch(origin, direction / pace, MathF.Min(length, FarAway));
        // Wide colliders go first, since a hit on one shortens the walk through the cells.
        foreach (var collider in wide)
        {
            if ((collider.LayerBit & mask) != 0 && ray.Crosses(collider.Extent))
            {
                ray.Try(collider);
            }
        }

        if (!occupied.IsEmpty && occupied.Clip(origin, ray.Inverse, ray.Length, out float enter, out float leave))
        {
            WalkCells(ref ray, enter, leave, mask);
        }

        hit = ray.Hit;
        return ray.HasHit;
    }

    private static CellRange CellsOf(in Extent area) => new(Cell(area.Min.X), Cell(area.Min.Z), Cell(area.Max.X), Cell(area.Max.Z));

    /// <summary>
    /// Clamping keeps the cast within int. Floor is needed below zero: -0.5 belongs to cell -1,
    /// where a bare cast would give 0.
    /// </summary>
    private static int Cell(float coordinate) => (int)MathF.Floor(Math.Clamp(coordinate, -FarAway, FarAway) / CellSize);

    /// <summary>
    /// The mask wraps negative numbers as well: x = -1 and z = 2 give 2 * 256 + 255 = 767.
    /// </summary>
    private static int CellAt(int x, int z) => (z & (Side - 1)) * Side + (x & (Side - 1));

    /// <summary>
    /// Stops once a cell begins beyond the nearest hit. The ray comes by reference because a copy
    /// would lose the hits and the shortened length.
    /// </summary>
    private void WalkCells(ref RaySearch ray, float enter, float leave, int mask)
    {
        visit++;
        for (var walk = new GridWalk(ray.Origin, ray.Direction, enter, CellSize); enter <= leave && enter <= ray.Length; walk.Advance())
        {
            var entries = grid[CellAt(walk.X, walk.Z)];
            for (int i = entries.Length - 1; i >= 0; i--)
            {
                ref readonly var entry = ref entries[i];
                // The box is tested before Visit because it lies in the entry, while Visit must be
                // fetched from the collider. It also sorts out colliders that share the cell only
                // through wrapping.
                if ((entry.Place.LayerBit & mask) != 0 && ray.Crosses(entry.Place.Box) && entry.Collider.Visit != visit)
                {
                    entry.Collider.Visit = visit;
                    ray.Try(entry.Collider);
                }
            }

            // Must be read before Advance runs, which moves on to the next cell's borders.
            enter = walk.Leave;
        }
    }

    private void Place(Collider collider)
    {
        // Taken before FollowPose, which may change the box.
        var before = collider.Extent;
        bool listed = !before.IsEmpty;
        collider.IsStale = false;
        collider.FollowPose();
        if (listed && collider.Extent == before)
        {
            // A man who only turns.
            return;
        }

        var cells = CellsOf(collider.Extent);
        // In the same cells only the stored boxes are out of date, which is cheaper to mend than
        // relisting.
        if (listed && cells == collider.Cells)
        {
            Update(collider);
            return;
        }

        // Unlist finds the entries through the old Cells, so it has to run before they are
        // replaced.
        if (listed)
        {
            Unlist(collider);
        }

        collider.Cells = cells;
        List(collider);
    }

    private void List(Collider collider)
    {
        var cells = collider.Cells;
        if (cells.Count > MostCells)
        {
            wide.Add(collider);
            return;
        }

        occupied = occupied.With(new Extent(
            new Vector3(cells.MinX * CellSize, -FarAway, cells.MinZ * CellSize),
            new Vector3((cells.MaxX + 1) * CellSize, FarAway, (cells.MaxZ + 1) * CellSize)));
        for (int z = cells.MinZ; z <= cells.MaxZ; z++)
        {
            for (int x = cells.MinX; x <= cells.MaxX; x++)
            {
                grid.Add(CellAt(x, z), collider);
            }
        }
    }

    private void Update(Collider collider)
    {
        var cells = collider.Cells;
        // Wide colliders have no stored copy of their box; queries read it from the collider.
        if (cells.Count > MostCells)
        {
            return;
        }

        for (int z = cells.MinZ; z <= cells.MaxZ; z++)
        {
            for (int x = cells.MinX; x <= cells.MaxX; x++)
            {
                grid.Update(CellAt(x, z), collider);
            }
        }
    }

    private void Unlist(Collider collider)
    {
        var cells = collider.Cells;
        if (cells.Count > MostCells)
        {
            wide.Remove(collider);
            return;
        }

        for (int z = cells.MinZ; z <= cells.MaxZ; z++)
        {
            for (int x = cells.MinX; x <= cells.MaxX; x++)
            {
                grid.Remove(CellAt(x, z), collider);
            }
        }
    }

    /// <summary>A ray that grows shorter with every collider it meets.</summary>
    private struct RaySearch(Vector3 origin, Vector3 direction, float length)
    {
        private const float Skin = 1e-3f;

        public readonly Vector3 Origin = origin;
        public readonly Vector3 Direction = direction;
        public readonly Vector3 Inverse = Extent.Invert(direction);
        public float Length = length;
        public bool HasHit;
        public RayHit Hit;

        /// <summary>
        /// The margin keeps rounding from rejecting a ray that grazes a box or meets a flat one.
        /// </summary>
        public readonly bool Crosses(in Extent box) => box.Grown(Skin).Clip(Origin, Inverse, Length, out _, out _);

        public void Try(Collider collider)
        {
            if (collider.Raycast(Origin, Direction, Length, out float distance, out var normal))
            {
                Length = distance;
                HasHit = true;
                Hit = new RayHit(collider, Origin + Direction * distance, normal, distance);
            }
        }
    }
}
