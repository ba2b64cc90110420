/*
 * Keeps a grid of tiles whose patches say where one can walk, and answers questions about them.
 * Changes in scenery only mark tiles as outdated; Update then lays out the grid if there is none,
 * rebuilds the marked tiles in parallel, links them to their neighbours and numbers patches and
 * islands afresh. Queries read what the last Update left, so Update has to come before them. A
 * thing that moves is taken out of the ways at its first move and put back once it has rested.
 */
using System.Collections.Concurrent;
using Oathfield.Engine.Collisions;

namespace Oathfield.Engine.Walking;

/// <summary>The ways of one stage: tiles of patches, built at the first question and mended where the scenery changes.</summary>
internal sealed class WayMap : StageSystem
{
    /// <summary>What moves is left out of the ways until it has stood still for so many ticks.</summary>
    private const int RestTicks = 30;

    private static readonly Bounds FirstArea = new(new Vector3(-320, -200, -320), new Vector3(320, 600, 320));

    private readonly PhysicsWorld physics = Stage.Get<PhysicsWorld>();
    private readonly ConcurrentBag<TileBuilder> builders = [];
    /// <summary>
    /// Holds a tile once at most, guarded by its IsOutdated flag.
    /// </summary>
    private readonly List<Tile> outdated = [];
    private readonly List<WayObstacle> obstacles = [];
    private readonly List<Patch> patches = [];
    private readonly Stack<Patch> flood = [];

    /// <summary>The colliders and obstacles that are moving, with the tick of their last move.</summary>
    private readonly Dictionary<Component, int> moving = [];

    private Bounds area = FirstArea;
    private LayerMask layers = Physics.DefaultRayLayers;
    /// <summary>
    /// Row by row along X; empty means that the grid has yet to be laid out.
    /// </summary>
    private Tile[] tiles = [];
    /// <summary>
    /// Tile numbers with both ends included, valid once LayOutTiles has run.
    /// </summary>
    private CellRange range;

    public WayMap()
    {
        Finder = new PathFinder(this);
        physics.SceneryChanged += NoteScenery;
    }

    public PathFinder Finder { get; }

    public IReadOnlyList<Patch> Patches => patches;

    /// <summary>
    /// Setting this, like Area, throws the whole grid away; the next Update builds it anew.
    /// </summary>
    public LayerMask Layers
    {
        get => layers;
        set
        {
            layers = value;
            Forget();
        }
    }

    public Bounds Area
    {
        get => area;
        set
        {
            area = value;
            Forget();
        }
    }

    public override void SceneUnloaded() => Area = FirstArea;

    public override void EndTick()
    {
        foreach (var obstacle in obstacles)
        {
            if (obstacle.SeenVersion != obstacle.Entity.PoseVersion)
            {
                // The old shape has to be kept before TakePose replaces it, since NoteMove needs
                // the place the obstacle has left.
                var before = obstacle.Shape;
                obstacle.TakePose();
                if (before.Extent != obstacle.Shape.Extent)
                {
                    NoteMove(obstacle, before.Extent);
                }
            }
        }

        foreach (var (thing, tick) in moving)
        {
            // A thing last moved at tick 100 comes back at tick 130. Removing entries during the
            // loop is allowed for a Dictionary in modern .NET, whereas adding would break the
            // enumeration.
            if (Time.Frame - tick >= RestTicks)
            {
                moving.Remove(thing);
                Outdate(thing is Collider collider ? collider.Extent : ((WayObstacle)thing).Shape.Extent);
            }
        }
    }

    public void Add(WayObstacle obstacle)
    {
        obstacles.Add(obstacle);
        // The pose comes first, or the wrong tiles would be marked.
        obstacle.TakePose();
        Outdate(obstacle.Shape.Extent);
    }

    public void Remove(WayObstacle obstacle)
    {
        obstacles.Remove(obstacle);
        Outdate(obstacle.Shape.Extent);
    }

    /// <summary>Brings the ways up to the scenery as it stands.</summary>
    public WayMap Update()
    {
        physics.Colliders.Settle(layers.Bits);
        // Laying out marks every tile as outdated, so a first Update goes straight on to a full
        // Rebuild.
        if (tiles.Length == 0)
        {
            LayOutTiles();
        }

        if (outdated.Count > 0)
        {
            Rebuild();
        }

        return this;
    }

    /// <summary>The patch with the nearest point within the radius, if there is one.</summary>
    public Patch? Nearest(Vector3 point, float radius, out Vector3 nearest)
    {
        var place = new Vector2(point.X, point.Z);
        Patch? best = null;
        nearest = point;
        // TilesOf keeps to the grid, so TileAt can't give null in the loops below.
        var near = TilesOf(Extent.Around(point, new Vector3(radius)));
        for (int z = near.MinZ; z <= near.MaxZ; z++)
        {
            for (int x = near.MinX; x <= near.MaxX; x++)
            {
                foreach (var patch in TileAt(x, z)!.Patches)
                {
                    // Each hit shrinks the radius to its own distance, so later patches must be at
                    // least as near.
                    if (patch.FlatDistance(place) <= radius && patch.PointNear(place) is var found
                        && Vector3.Distance(found, point) <= radius)
                    {
                        (best, nearest, radius) = (patch, found, Vector3.Distance(found, point));
                    }
                }
            }
        }

        return best;
    }

    public bool ClosestEdge(Vector3 point, out Vector3 edge)
    {
        var rim = new RimSearch(point);
        // Looks in ever wider squares. When the condition is tested again, radius / 2 is the reach
        // just searched: after a search 8 out, a rim at 6 ends it, but one at 9 calls for another
        // round, as a nearer one may lie in a tile not yet seen. The second bound ends the search
        // where there is no rim at all.
        for (float radius = Walker.TileSize / 2; rim.Distance > radius / 2 && radius < area.Size.Length() * 4; radius *= 2)
        {
            var near = TilesOf(Extent.Around(point, new Vector3(radius)));
            for (int z = near.MinZ; z <= near.MaxZ; z++)
            {
                for (int x = near.MinX; x <= near.MaxX; x++)
                {
                    rim.Try(TileAt(x, z)!.Patches);
                }
            }
        }

        edge = rim.Best;
        return float.IsFinite(rim.Distance);
    }

    public bool GoStraight(Vector3 from, Vector3 to, out Vector3 end)
    {
        end = from;
        if (Nearest(from, PathFinder.Tolerance, out var start) is not { } first)
        {
            return false;
        }

        var goal = new Vector2(to.X, to.Z);
        end = PathPuller.GoStraight(first, new Vector2(start.X, start.Z), goal).PointNear(goal);
        // Only the flat distance counts, so a goal above or below the place reached still passes.
        return (to - end).Flat.Length() < 0.01f;
    }

    /// <summary>
    /// Clamping keeps huge or infinite coordinates within what the cast can hold. Floor puts -0.5
    /// into tile -1, where a bare cast would give 0.
    /// </summary>
    private static int TileOf(float coordinate) => (int)MathF.Floor(Math.Clamp(coordinate, -1e6f, 1e6f) / Walker.TileSize);

    /// <summary>
    /// For an extent wholly off the grid the lower end comes out above the upper one, and loops
    /// over the range do nothing.
    /// </summary>
    private CellRange TilesOf(in Extent extent) => new(
        Math.Max(range.MinX, TileOf(extent.Min.X)), Math.Max(range.MinZ, TileOf(extent.Min.Z)),
        Math.Min(range.MaxX, TileOf(extent.Max.X)), Math.Min(range.MaxZ, TileOf(extent.Max.Z)));

    /// <summary>
    /// In a grid 40 tiles wide that starts at -20 on both axes, tile (-18, -19) is at 1 * 40 + 2 =
    /// 42.
    /// </summary>
    private Tile? TileAt(int x, int z) => x < range.MinX || x > range.MaxX || z < range.MinZ || z > range.MaxZ
        ? null
        : tiles[(z - range.MinZ) * (range.MaxX - range.MinX + 1) + x - range.MinX];

    private void Forget()
    {
        tiles = [];
        outdated.Clear();
        moving.Clear();
        patches.Clear();
        Finder.Forget();
    }

    private void LayOutTiles()
    {
        // One cell is taken off so that an area ending exactly on a tile's border does not open
        // another row of tiles beyond it.
        var lastCell = area.Max - new Vector3(Walker.CellSize);
        range = new CellRange(TileOf(area.Min.X), TileOf(area.Min.Z), TileOf(lastCell.X), TileOf(lastCell.Z));
        int width = range.MaxX - range.MinX + 1;
        tiles = [.. Enumerable.Range(0, (int)range.Count).Select(i => new Tile(range.MinX + i % width, range.MinZ + i / width))];
        Outdate(new Extent(area.Min, area.Max));
    }

    private void NoteScenery(Collider collider, Extent before)
    {
        if (tiles.Length == 0 || (collider.LayerBit & layers.Bits) == 0)
        {
            return;
        }

        // An empty extent before means there is no place to clear, so the collider enters the ways
        // at once without waiting to rest.
        if (before.IsEmpty)
        {
            Outdate(collider.Extent);
        }
        else
        {
            NoteMove(collider, before);
        }
    }

    private void NoteMove(Component thing, Extent before)
    {
        if (tiles.Length == 0)
        {
            return;
        }

        // Only the first move outdates the place left behind. From then on the thing is out of the
        // ways, and further moves merely put off its return.
        if (!moving.ContainsKey(thing))
        {
            Outdate(before);
        }

        moving[thing] = Time.Frame;
    }

    private void Outdate(Extent extent)
    {
        if (tiles.Length == 0 || extent.IsEmpty)
        {
            return;
        }

        // Scenery just outside a tile still shapes its rims, so tiles a little beyond the extent
        // are marked too.
        var touched = TilesOf(extent.Grown(Walker.CellSize * 2));
        for (int z = touched.MinZ; z <= touched.MaxZ; z++)
        {
            for (int x = touched.MinX; x <= touched.MaxX; x++)
            {
                // A tile listed twice would be built by two threads at once.
                if (TileAt(x, z) is { IsOutdated: false } tile)
                {
                    tile.IsOutdated = true;
                    outdated.Add(tile);
                }
            }
        }
    }

    private void Rebuild()
    {
        var limits = new Extent(area.Min, area.Max);
        foreach (var tile in outdated)
        {
            // Has to happen before Build clears the patches, or neighbours would keep portals to
            // patches that are gone. It also changes other tiles, so it stays out of the parallel
            // part.
            Detach(tile);
            GatherScenery(tile, tile.Reach(limits.Min.Y, limits.Max.Y));
        }

        // Each worker borrows a builder from the bag, or makes one, and returns it at the end, so
        // the big arrays outlive a rebuild.
        Parallel.ForEach(
            outdated,
            () => builders.TryTake(out var spare) ? spare : new TileBuilder(),
            (tile, _, builder) =>
            {
                builder.Build(tile, limits);
                return builder;
            },
            builders.Add);
        foreach (var tile in outdated)
        {
            Attach(tile);
        }

        outdated.Clear();
        FindIslands();
        Finder.Forget();
    }

    private void GatherScenery(Tile tile, Extent reach)
    {
        physics.Colliders.Gather(reach, layers.Bits, tile.Colliders);
        // Colliders with a living body are left out for good, moving ones only until they rest.
        tile.Colliders.RemoveAll(collider => collider.IsTrigger || collider.Body.Alive() || moving.ContainsKey(collider));
        tile.Obstacles.Clear();
        tile.Obstacles.AddRange(
            obstacles.Where(obstacle => !moving.ContainsKey(obstacle) && obstacle.Shape.Extent.Overlaps(reach)).Select(each => each.Shape));
    }

    private static void Detach(Tile tile)
    {
        foreach (var patch in tile.Patches)
        {
            foreach (var portal in patch.Portals)
            {
                // Only the links back are cut here; the tile's own portals go with its patches.
                portal.To.Portals.RemoveAll(back => back.To == patch);
            }
        }
    }

    /// <summary>Joins a tile to its finished neighbours; those still outdated will join it in their turn.</summary>
    private void Attach(Tile tile)
    {
        tile.IsOutdated = false;
        foreach (var (x, z) in (ReadOnlySpan<(int, int)>)[(-1, 0), (1, 0), (0, -1), (0, 1)])
        {
            // Where two neighbours are both outdated, the first finds the second still marked and
            // skips it, and the second then finds the first finished. The pair is thus joined
            // once.
            if (TileAt(tile.X + x, tile.Z + z) is not { IsOutdated: false } neighbour)
            {
                continue;
            }

            foreach (var patch in tile.Patches)
            {
                foreach (var other in neighbour.Patches)
                {
                    patch.Join(other);
                }
            }
        }
    }

    private void FindIslands()
    {
        patches.Clear();
        foreach (var tile in tiles)
        {
            foreach (var patch in tile.Patches)
            {
                // All patches are reset before the first flood, because a flood crosses tiles and
                // takes -1 to mean not yet visited.
                patch.Island = -1;
                // The number is the patch's index in the list and may change with each rebuild, so
                // what Finder remembers by number must be forgotten afterwards.
                patch.Number = patches.Count;
                patches.Add(patch);
            }
        }

        foreach (var seed in patches)
        {
            if (seed.Island < 0)
            {
                Flood(seed);
            }
        }
    }

    private void Flood(Patch seed)
    {
        // An island is named after the number of its seed, which sets it apart from every other
        // island.
        seed.Island = seed.Number;
        flood.Push(seed);
        while (flood.TryPop(out var patch))
        {
            foreach (var portal in patch.Portals)
            {
                if (portal.To.Island < 0)
                {
                    // Marked when pushed and not when popped, so a patch with several portals
                    // leading to it is pushed once.
                    portal.To.Island = seed.Island;
                    flood.Push(portal.To);
                }
            }
        }
    }
}
