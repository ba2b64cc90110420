namespace Oathfield.Engine;

/// <summary>The arithmetic that rules lean on. Angles are degrees, and every blend clamps its factor to 0..1.</summary>
public static class Maths
{
    public const float DegToRad = MathF.PI / 180;
    public const float RadToDeg = 180 / MathF.PI;

    /// <summary>A vector shorter than this has no direction.</summary>
    public const float Tiny = 1e-5f;

    /// <summary>Unlike <see cref="Math.Clamp(float, float, float)"/> it bears limits that cross: the lower one is tested first.</summary>
    public static float Clamp(float value, float min, float max) => value < min ? min : value > max ? max : value;

    public static int Clamp(int value, int min, int max) => value < min ? min : value > max ? max : value;

    public static float Clamp01(float value) => Clamp(value, 0f, 1f);

    /// <summary>Halves go to the even neighbour.</summary>
    public static int RoundToInt(float value) => (int)MathF.Round(value);

    public static int FloorToInt(float value) => (int)MathF.Floor(value);

    public static int CeilToInt(float value) => (int)MathF.Ceiling(value);

    /// <summary>1 for zero and above, else -1.</summary>
    public static float Sign(float value) => value >= 0 ? 1 : -1;

    /// <summary>Wraps a value into 0..length, also from below.</summary>
    public static float Repeat(float value, float length) => Clamp(value - MathF.Floor(value / length) * length, 0, length);

    /// <summary>The shortest turn from one angle to another, in -180..180.</summary>
    public static float DeltaAngle(float from, float to)
    {
        float turn = Repeat(to - from, 360);
        return turn > 180 ? turn - 360 : turn;
    }

    public static float Lerp(float from, float to, float factor) => from + (to - from) * Clamp01(factor);

    public static Vector2 Lerp(Vector2 from, Vector2 to, float factor) => from + (to - from) * Clamp01(factor);

    public static Vector3 Lerp(Vector3 from, Vector3 to, float factor) => from + (to - from) * Clamp01(factor);

    public static Color Lerp(Color from, Color to, float factor) => from + (to - from) * Clamp01(factor);

    public static Quaternion Lerp(Quaternion from, Quaternion to, float factor) => Quaternion.Lerp(from, to, Clamp01(factor));

    public static float LerpAngle(float from, float to, float factor) => from + DeltaAngle(from, to) * Clamp01(factor);

    public static float InverseLerp(float from, float to, float value) => from == to ? 0 : Clamp01((value - from) / (to - from));

    /// <summary>Rises from 0 to 1 as the value goes from one edge to the other, starting and ending gently.</summary>
    public static float Ease(float fromEdge, float toEdge, float value)
    {
        float t = InverseLerp(fromEdge, toEdge, value);
        return t * t * (3 - 2 * t);
    }

    public static Quaternion Slerp(Quaternion from, Quaternion to, float factor) =>
        Quaternion.Normalize(Quaternion.Slerp(from, to, Clamp01(factor)));

    /// <summary>Turns the direction and blends the length. Where a vector has no direction, the way is straight.</summary>
    public static Vector3 Slerp(Vector3 from, Vector3 to, float factor)
    {
        float fromLength = from.Length();
        float toLength = to.Length();
        float angle = Angle(from, to);
        if (fromLength < Tiny || toLength < Tiny || angle < 0.1f)
        {
            return Lerp(from, to, factor);
        }

        var turn = Quaternion.AngleAxis(angle * Clamp01(factor), AxisBetween(from, to));
        return turn * (from / fromLength) * Lerp(fromLength, toLength, factor);
    }

    public static float MoveTowards(float from, float to, float step) => MathF.Abs(to - from) <= step ? to : from + Sign(to - from) * step;

    public static Vector2 MoveTowards(Vector2 from, Vector2 to, float step) =>
        MoveTowards(new Vector4(from, 0, 0), new Vector4(to, 0, 0), step).AsVector2();

    public static Vector3 MoveTowards(Vector3 from, Vector3 to, float step) =>
        MoveTowards(new Vector4(from, 0), new Vector4(to, 0), step).AsVector3();

    public static Vector4 MoveTowards(Vector4 from, Vector4 to, float step)
    {
        float distance = Vector4.Distance(from, to);
        return distance <= step || distance == 0 ? to : from + (to - from) / distance * step;
    }

    public static Quaternion RotateTowards(Quaternion from, Quaternion to, float degrees)
    {
        float angle = Angle(from, to);
        return angle <= degrees ? to : Slerp(from, to, degrees / angle);
    }

    /// <summary>The angle between two directions, 0..180; 0 where one of them is the zero vector.</summary>
    public static float Angle(Vector3 from, Vector3 to) =>
        MathF.Atan2(Vector3.Cross(from, to).Length(), Vector3.Dot(from, to) + 0f) * RadToDeg;

    public static float Angle(Quaternion from, Quaternion to) =>
        2 * MathF.Acos(MathF.Min(MathF.Abs(Quaternion.Dot(from, to)), 1)) * RadToDeg;

    /// <summary>The unit axis about which one direction turns into another; any upright one if they lie on a line.</summary>
    internal static Vector3 AxisBetween(Vector3 from, Vector3 to)
    {
        var axis = Vector3.Cross(from.Normalized, to.Normalized).Normalized;
        if (axis != Vector3.Zero)
        {
            return axis;
        }

        return Vector3.Cross(from.Normalized, MathF.Abs(from.Normalized.X) < 0.9f ? Vector3.UnitX : Vector3.UnitZ).Normalized;
    }
}
