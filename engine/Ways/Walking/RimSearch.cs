/*
 * Keeps the border spot nearest to one point while lists of patches are fed to it. Try goes along
 * the four sides of a patch cell by cell, and Best and Distance carry over between calls, so a
 * later list has to beat the earlier ones. The struct changes itself, so the calls must go to one
 * variable and not to a copy.
 */
namespace Oathfield.Engine.Walking;

/// <summary>Looks for the nearest stretch of any patch's border that is no portal.</summary>
internal struct RimSearch(Vector3 point)
{
    private readonly Vector3 point = point;
    private readonly Vector2 place = new(point.X, point.Z);

    public Vector3 Best { get; private set; } = point;

    /// <summary>
    /// Stays infinite until a rim is found, which is how WayMap.ClosestEdge tells a hit from a
    /// miss.
    /// </summary>
    public float Distance { get; private set; } = float.PositiveInfinity;

    public void Try(List<Patch> patches)
    {
        foreach (var patch in patches)
        {
            if (patch.FlatDistance(place) < Distance)
            {
                TrySide(patch, patch.Min, Vector2.UnitX, patch.EndX - patch.MinX);
                TrySide(patch, patch.Min, Vector2.UnitY, patch.EndZ - patch.MinZ);
                TrySide(patch, patch.Max, -Vector2.UnitX, patch.EndX - patch.MinX);
                TrySide(patch, patch.Max, -Vector2.UnitY, patch.EndZ - patch.MinZ);
            }
        }
    }

    private static bool IsPortal(Patch patch, Vector2 spot)
    {
        foreach (var portal in patch.Portals)
        {
            if (Vector2.DistanceSquared(spot, portal.Nearest(spot)) < 1e-4f)
            {
                return true;
            }
        }

        return false;
    }

    private void TrySide(Patch patch, Vector2 corner, Vector2 along, int cells)
    {
        for (int cell = 0; cell < cells; cell++)
        {
            var spot = corner + along * ((cell + 0.5f) * Walker.CellSize);
            // Flat distance is never more than distance in space, so a spot that fails here needs
            // no look at portals or heights.
            if (Vector2.Distance(spot, place) < Distance && !IsPortal(patch, spot))
            {
                var found = patch.PointNear(spot);
                if (Vector3.Distance(found, point) < Distance)
                {
                    Best = found;
                    Distance = Vector3.Distance(found, point);
                }
            }
        }
    }
}
