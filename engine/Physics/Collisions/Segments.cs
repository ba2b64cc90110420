namespace Oathfield.Engine.Collisions;

/// <summary>Nearest points on line segments.</summary>
internal static class Segments
{
    private const float Tiny = 1e-10f;

    public static Vector3 Nearest(Vector3 from, Vector3 to, Vector3 point)
    {
        var along = to - from;
        return from + along * Share(Vector3.Dot(point - from, along), along.LengthSquared());
    }

    /// <summary>The pair of points at which two segments come closest.</summary>
    public static (Vector3 OnFirst, Vector3 OnSecond) Nearest(Vector3 firstFrom, Vector3 firstTo, Vector3 secondFrom, Vector3 secondTo)
    {
        var first = firstTo - firstFrom;
        var second = secondTo - secondFrom;
        var offset = firstFrom - secondFrom;
        float firstSquared = first.LengthSquared();
        float secondSquared = second.LengthSquared();
        float mixed = Vector3.Dot(first, second);
        float firstOffset = Vector3.Dot(first, offset);
        float secondOffset = Vector3.Dot(second, offset);
        float s = Share(mixed * secondOffset - firstOffset * secondSquared, firstSquared * secondSquared - mixed * mixed);
        float t = Share(mixed * s + secondOffset, secondSquared);
        s = Share(mixed * t - firstOffset, firstSquared);
        return (firstFrom + first * s, secondFrom + second * t);
    }

    private static float Share(float part, float whole) => whole < Tiny || part <= 0 ? 0 : part >= whole ? 1 : part / whole;
}
