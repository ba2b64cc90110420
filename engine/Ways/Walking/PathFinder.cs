namespace Oathfield.Engine.Walking;

/// <summary>
/// Finds the chain of portals between two patches and pulls a path taut through it. Those who go from the same patch to the same
/// patch share one search, and a goal on another island costs none: the nearest reachable patch is remembered instead.
/// </summary>
internal sealed class PathFinder(WayMap map)
{
    /// <summary>How far off the ways a start or goal may lie.</summary>
    public const float Tolerance = 2.5f;

    /// <summary>Overrating the rest of the way a little spares most of the search on open fields.</summary>
    private const float Eagerness = 1.15f;

    private const int SharedRoutes = 256;

    private readonly PriorityQueue<Patch, float> open = new(1024);
    private readonly Dictionary<(int Island, int Goal), Patch> nearestReachable = new(1024);
    private readonly Route[] routes = [.. Enumerable.Range(0, SharedRoutes).Select(_ => new Route())];
    private readonly PathPuller puller = new();

    /// <summary>How many searches were run; tests of sharing read it.</summary>
    public int Searches { get; private set; }

    public void Forget()
    {
        nearestReachable.Clear();
        foreach (var route in routes)
        {
            route.Ends = default;
            route.Portals.Clear();
        }
    }

    public bool Find(Vector3 from, Vector3 to, WayPath path)
    {
        path.Clear();
        if (map.Nearest(from, Tolerance, out var start) is not { } first || map.Nearest(to, Tolerance, out var end) is not { } last)
        {
            return false;
        }

        path.IsComplete = first.Island == last.Island;
        if (!path.IsComplete)
        {
            last = NearestReachable(first, last);
            end = last.PointNear(Flatten(to));
        }

        path.Points.Add(start);
        if (!PathPuller.IsStraight(first, Flatten(start), last, Flatten(end)))
        {
            puller.AddCorners(first, Flatten(start), RouteBetween(first, Flatten(start), last, Flatten(end)), Flatten(end), path.Points);
        }

        path.Points.Add(end);
        return true;
    }

    private static Vector2 Flatten(Vector3 point) => new(point.X, point.Z);

    /// <summary>Where one would cross a portal on the way from one place to another.</summary>
    private static Vector2 Crossing(in Portal portal, Vector2 from, Vector2 to)
    {
        int across = portal.Left.X == portal.Right.X ? 0 : 1;
        float before = MathF.Abs(portal.Left[across] - from[across]);
        float after = MathF.Abs(portal.Left[across] - to[across]);
        return portal.Nearest(Vector2.Lerp(from, to, before / (before + after + 1e-6f)));
    }

    private Patch NearestReachable(Patch first, Patch goal)
    {
        if (nearestReachable.TryGetValue((first.Island, goal.Number), out var best))
        {
            return best;
        }

        var middle = goal.PointNear((goal.Min + goal.Max) / 2);
        float least = float.PositiveInfinity;
        best = first;
        for (int i = 0; i < map.Patches.Count; i++)
        {
            var patch = map.Patches[i];
            if (patch.Island == first.Island && patch.FlatDistance(Flatten(middle)) < least
                && Vector3.Distance(patch.PointNear(Flatten(middle)), middle) is var distance && distance < least)
            {
                (best, least) = (patch, distance);
            }
        }

        return nearestReachable[(first.Island, goal.Number)] = best;
    }

    private List<Portal> RouteBetween(Patch first, Vector2 start, Patch last, Vector2 end)
    {
        var route = routes[(uint)(first.Number * 31 + last.Number) % SharedRoutes];
        if (route.Ends != (first, last))
        {
            Search(first, start, last, end);
            route.Ends = (first, last);
            route.Portals.Clear();
            for (var patch = last; patch != first; patch = patch.Before!)
            {
                route.Portals.Add(patch.Through);
            }

            route.Portals.Reverse();
        }

        return route.Portals;
    }

    /// <summary>Both patches lie on one island, so the search always arrives.</summary>
    private void Search(Patch first, Vector2 start, Patch last, Vector2 end)
    {
        Searches++;
        open.Clear();
        (first.Search, first.Closed, first.Cost, first.Entry) = (Searches, false, 0, start);
        for (var patch = first; patch != last; patch = open.Dequeue())
        {
            if (patch.Closed)
            {
                continue;
            }

            patch.Closed = true;
            foreach (var portal in patch.Portals)
            {
                var next = portal.To;
                var entry = Crossing(portal, patch.Entry, end);
                float cost = patch.Cost + Vector2.Distance(patch.Entry, entry);
                float estimate = cost + Vector2.Distance(entry, end) * Eagerness;
                if (next.Search != Searches || !next.Closed && estimate < next.Cost + Vector2.Distance(next.Entry, end) * Eagerness)
                {
                    (next.Search, next.Closed, next.Cost, next.Entry) = (Searches, false, cost, entry);
                    (next.Before, next.Through) = (patch, portal);
                    open.Enqueue(next, estimate);
                }
            }
        }
    }

    private sealed class Route
    {
        public (Patch? First, Patch? Last) Ends { get; set; }

        public List<Portal> Portals { get; } = [];
    }
}
