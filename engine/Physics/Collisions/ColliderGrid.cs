namespace Oathfield.Engine.Collisions;

/// <summary>The cells that a collider is listed in, both ends included.</summary>
internal readonly record struct CellRange(int MinX, int MinZ, int MaxX, int MaxZ)
{
    public long Count => (MaxX - (long)MinX + 1) * (MaxZ - (long)MinZ + 1);
}

/// <summary>
/// Finds colliders by place: a grid over the ground plane that repeats every kilometre. Colliders that moved are only noted, by
/// layer, and placed anew when a query asks for their layer, so ground rays never pay for the soldiers around them.
/// </summary>
internal sealed class ColliderGrid
{
    private const float CellSize = 4;
    private const int Side = 256;
    private const int MostCells = 256;
    private const float FarAway = 1e5f;

    private readonly int[] firstLink = new int[Side * Side];
    private readonly List<Collider> wide = [];
    private readonly Stack<int> freeBoxes = new(1024);
    private readonly List<Collider>[] stale = [.. Enumerable.Range(0, Physics.LayerCount).Select(_ => new List<Collider>())];

    /// <summary>The lists of all cells, chained by index; link 0 ends a chain.</summary>
    private Link[] links = new Link[1024];

    /// <summary>The boxes of the listed colliders side by side, so that a search of a crowd visits only those that it overlaps.</summary>
    private Extent[] boxes = new Extent[1024];

    private Extent occupied = Extent.Empty;
    private int linksUsed = 1;
    private int boxesUsed;
    private int freeLink;
    private int staleLayers;
    private int visit;

    public void Invalidate(Collider collider)
    {
        if (!collider.IsStale)
        {
            collider.IsStale = true;
            stale[BitOperations.TrailingZeroCount(collider.LayerBit)].Add(collider);
            staleLayers |= collider.LayerBit;
        }
    }

    public void Remove(Collider collider)
    {
        collider.IsStale = false;
        if (!collider.Extent.IsEmpty)
        {
            Unlist(collider);
            freeBoxes.Push(collider.Box);
        }
    }

    /// <summary>Places anew what moved on the given layers.</summary>
    public void Settle(int mask)
    {
        for (int layers = staleLayers & mask; layers != 0; layers &= layers - 1)
        {
            List<Collider> moved = stale[BitOperations.TrailingZeroCount(layers)];
            foreach (Collider collider in moved)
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
        foreach (Collider collider in wide)
        {
            if ((collider.LayerBit & mask) != 0 && collider.Extent.Overlaps(area))
            {
                found.Add(collider);
            }
        }

        visit++;
        CellRange cells = CellsOf(area);
        for (int z = cells.MinZ; z <= Math.Min(cells.MaxZ, cells.MinZ + Side - 1); z++)
        {
            for (int x = cells.MinX; x <= Math.Min(cells.MaxX, cells.MinX + Side - 1); x++)
            {
                for (int link = FirstLink(x, z); link != 0; link = links[link].Next)
                {
                    ref Link entry = ref links[link];
                    if ((entry.LayerBit & mask) != 0 && boxes[entry.Box].Overlaps(area) && entry.Collider.Visit != visit)
                    {
                        entry.Collider.Visit = visit;
                        found.Add(entry.Collider);
                    }
                }
            }
        }
    }

    public bool Raycast(Vector3 origin, Vector3 direction, float length, int mask, out RayHit hit)
    {
        hit = default;
        float pace = direction.Length();
        if (!(pace > 0 && length > 0 && float.IsFinite(pace + origin.LengthSquared())))
        {
            return false;
        }

        Settle(mask);
        var ray = new RaySearch(origin, direction / pace, MathF.Min(length, FarAway));
        foreach (Collider collider in wide)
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

    private static int Cell(float coordinate) => (int)MathF.Floor(Math.Clamp(coordinate, -FarAway, FarAway) / CellSize);

    private ref int FirstLink(int x, int z) => ref firstLink[(z & (Side - 1)) * Side + (x & (Side - 1))];

    private void WalkCells(ref RaySearch ray, float enter, float leave, int mask)
    {
        visit++;
        for (var walk = new GridWalk(ray.Origin, ray.Direction, enter, CellSize); enter <= leave && enter <= ray.Length; walk.Advance())
        {
            for (int link = FirstLink(walk.X, walk.Z); link != 0; link = links[link].Next)
            {
                ref Link entry = ref links[link];
                if ((entry.LayerBit & mask) != 0 && ray.Crosses(boxes[entry.Box]) && entry.Collider.Visit != visit)
                {
                    entry.Collider.Visit = visit;
                    ray.Try(entry.Collider);
                }
            }

            enter = walk.Leave;
        }
    }

    private void Place(Collider collider)
    {
        bool listed = !collider.Extent.IsEmpty;
        collider.IsStale = false;
        collider.FollowPose();
        collider.Box = listed ? collider.Box : TakeBox();
        boxes[collider.Box] = collider.Extent;
        CellRange cells = CellsOf(collider.Extent);
        if (!listed || cells != collider.Cells)
        {
            if (listed)
            {
                Unlist(collider);
            }

            collider.Cells = cells;
            List(collider);
        }
    }

    private void List(Collider collider)
    {
        CellRange cells = collider.Cells;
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
                int link = TakeLink();
                links[link] = new Link { Collider = collider, Box = collider.Box, LayerBit = collider.LayerBit, Next = FirstLink(x, z) };
                FirstLink(x, z) = link;
            }
        }
    }

    private void Unlist(Collider collider)
    {
        CellRange cells = collider.Cells;
        if (cells.Count > MostCells)
        {
            wide.Remove(collider);
            return;
        }

        for (int z = cells.MinZ; z <= cells.MaxZ; z++)
        {
            for (int x = cells.MinX; x <= cells.MaxX; x++)
            {
                ref int before = ref FirstLink(x, z);
                while (!ReferenceEquals(links[before].Collider, collider))
                {
                    before = ref links[before].Next;
                }

                int link = before;
                before = links[link].Next;
                links[link] = new Link { Next = freeLink };
                freeLink = link;
            }
        }
    }

    private int TakeBox()
    {
        if (freeBoxes.TryPop(out int box))
        {
            return box;
        }

        if (boxesUsed == boxes.Length)
        {
            Array.Resize(ref boxes, boxesUsed * 2);
        }

        return boxesUsed++;
    }

    private int TakeLink()
    {
        int link = freeLink;
        if (link != 0)
        {
            freeLink = links[link].Next;
            return link;
        }

        if (linksUsed == links.Length)
        {
            Array.Resize(ref links, linksUsed * 2);
        }

        return linksUsed++;
    }

    private struct Link
    {
        public Collider Collider;
        public int Box;
        public int LayerBit;
        public int Next;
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

        public readonly bool Crosses(in Extent box) => box.Grown(Skin).Clip(Origin, Inverse, Length, out _, out _);

        public void Try(Collider collider)
        {
            if (collider.Raycast(Origin, Direction, Length, out float distance, out Vector3 normal))
            {
                Length = distance;
                HasHit = true;
                Hit = new RayHit(collider, Origin + Direction * distance, normal, distance);
            }
        }
    }
}
