using Oathfield.Engine.Walking;

namespace Oathfield.Engine;

/// <summary>
/// Where a man can walk, worked out from the solid colliders that no body carries. Every answer comes at once. Scenery that comes,
/// goes or has come to rest after moving is taken in by itself.
/// </summary>
public static class Ways
{
    /// <summary>The layers whose colliders carry and hinder walkers.</summary>
    public static LayerMask Layers
    {
        get => Map.Layers;
        set => Map.Layers = value;
    }

    /// <summary>The box that ways lie in, 640 m square in each new scene. Raise its floor to keep them off a sea bed.</summary>
    public static Bounds Area
    {
        get => Map.Area;
        set => Map.Area = value;
    }

    private static WayMap Map => Stage.Get<WayMap>();

    /// <summary>Builds the ways now, so that the first question in the middle of play does not have to.</summary>
    public static void Prepare() => Map.Update();

    /// <summary>The nearest walkable point within a radius.</summary>
    public static bool Nearest(Vector3 point, float radius, out Vector3 nearest) =>
        Map.Update().Nearest(point, radius, out nearest) != null;

    /// <summary>The nearest point of the rim of what is walkable.</summary>
    public static bool ClosestEdge(Vector3 point, out Vector3 edge) => Map.Update().ClosestEdge(point, out edge);

    /// <summary>
    /// Fills <paramref name="path"/> with the way between two points; false, and no corners, when either lies off the ways. To a
    /// goal that is cut off, the path leads as near as one can get and is not <see cref="WayPath.IsComplete"/>.
    /// </summary>
    public static bool FindPath(Vector3 from, Vector3 to, WayPath path) => Map.Update().Finder.Find(from, to, path);

    /// <summary>
    /// Walks straight towards a place, up and down with the ground, to the end or to where the ways end before it; then it is false.
    /// </summary>
    public static bool GoStraight(Vector3 from, Vector3 to, out Vector3 end) => Map.Update().GoStraight(from, to, out end);
}
