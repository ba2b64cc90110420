namespace Oathfield.Engine.Walking;

/// <summary>Turns a chain of portals into few corners that keep clear of walls and brinks.</summary>
internal sealed class PathPuller
{
    /// <summary>Walkers turn before they have quite reached a corner, so corners stand this far out where there is room.</summary>
    private const float Berth = 0.7f;

    /// <summary>Corners lie this far within their portal, so that no line of sight runs exactly along a rim.</summary>
    private const float Inset = 0.05f;

    private readonly List<(Patch Patch, Vector2 Place)> corners = new(256);

    /// <summary>Whether one can walk in a straight line from a place on one patch to a place on another.</summary>
    public static bool IsStraight(Patch patch, Vector2 from, Patch last, Vector2 to) =>
        Walk(patch, from, to) is { } reached && (reached == last || IsSamePoint(reached, last, to));

    /// <summary>Follows a straight line from patch to patch; gives the one on which it ends or leaves the ways.</summary>
    public static Patch GoStraight(Patch patch, Vector2 from, Vector2 to)
    {
        const int MostPatches = 2000;
        for (int step = 0; step < MostPatches && !IsOn(patch, to) && Next(patch, from, to) is { } next; step++)
        {
            patch = next;
        }

        return patch;
    }

    /// <summary>Adds the corners between start and end, without those two.</summary>
    public void AddCorners(Patch first, Vector2 start, List<Portal> portals, Vector2 end, List<Vector3> points)
    {
        corners.Clear();
        corners.Add((first, start));
        PullTaut(portals, end);
        corners.Add((portals.Count > 0 ? portals[^1].To : first, end));
        DropNeedless();
        for (int i = 1; i < corners.Count - 1; i++)
        {
            Widen(i);
            points.Add(corners[i].Patch.PointNear(corners[i].Place));
        }
    }

    private static bool IsSamePoint(Patch one, Patch other, Vector2 place) =>
        other.FlatDistance(place) < Inset && MathF.Abs(one.PointNear(place).Y - other.PointNear(place).Y) <= Walker.Climb;

    /// <summary>Positive when <paramref name="point"/> lies to the left of the line.</summary>
    private static float Leftward(Vector2 from, Vector2 to, Vector2 point) => Vector2.Cross(to - from, point - from);

    private static Patch? Walk(Patch patch, Vector2 from, Vector2 to) =>
        GoStraight(patch, from, to) is var last && IsOn(last, to) ? last : null;

    private static bool IsOn(Patch patch, Vector2 place) => patch.FlatDistance(place) < 1e-3f;

    private static Patch? Next(Patch patch, Vector2 from, Vector2 to)
    {
        foreach (var portal in patch.Portals)
        {
            if (Leftward(from, to, portal.Left) >= 0 && Leftward(from, to, portal.Right) < 0)
            {
                return portal.To;
            }
        }

        return null;
    }

    /// <summary>Narrows a funnel of sight portal by portal; where its sides cross, the path bends.</summary>
    private void PullTaut(List<Portal> portals, Vector2 end)
    {
        var apex = corners[0].Place;
        (Vector2 Place, int Index) left = (apex, -1);
        (Vector2 Place, int Index) right = (apex, -1);
        for (int i = 0; i <= portals.Count; i++)
        {
            var inset = i < portals.Count ? (portals[i].Right - portals[i].Left).Normalized * Inset : default;
            var nextLeft = i < portals.Count ? portals[i].Left + inset : end;
            var nextRight = i < portals.Count ? portals[i].Right - inset : end;
            bool bendsLeft = Leftward(apex, left.Place, nextRight) > 0;
            if (bendsLeft || Leftward(apex, right.Place, nextLeft) < 0)
            {
                left = right = bendsLeft ? left : right;
                (apex, i) = left;
                corners.Add((portals[i].To, apex));
                continue;
            }

            left = Leftward(apex, left.Place, nextLeft) <= 0 ? (nextLeft, i) : left;
            right = Leftward(apex, right.Place, nextRight) >= 0 ? (nextRight, i) : right;
        }
    }

    /// <summary>The chain of patches is only one of many over open ground, and bends the path where nothing stands.</summary>
    private void DropNeedless()
    {
        int kept = 1;
        for (int i = 1; i < corners.Count; i++)
        {
            if (i == corners.Count - 1 || !IsStraight(corners[kept - 1], corners[i + 1]))
            {
                corners[kept++] = corners[i];
            }
        }

        corners.RemoveRange(kept, corners.Count - kept);
    }

    private static bool IsStraight((Patch Patch, Vector2 Place) from, (Patch Patch, Vector2 Place) to) =>
        IsStraight(from.Patch, from.Place, to.Patch, to.Place);

    private void Widen(int index)
    {
        var (patch, place) = corners[index];
        var outward = ((place - corners[index - 1].Place).Normalized + (place - corners[index + 1].Place).Normalized).Normalized;
        for (float berth = Berth; berth > Berth / 5; berth /= 2)
        {
            // A corner goes no farther than the middle of a narrow passage.
            var wider = place + outward * berth;
            if (Walk(patch, place, wider + outward * berth) != null && Walk(patch, place, wider) is { } reached
                && IsStraight(corners[index - 1], (reached, wider)) && IsStraight((reached, wider), corners[index + 1]))
            {
                corners[index] = (reached, wider);
                return;
            }
        }
    }
}
