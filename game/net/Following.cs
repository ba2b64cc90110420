/// <summary>A yes or no that may not be known yet.</summary>
public enum EnumBool
{
    None,
    False,
    True,
}

/// <summary>What the state streams have in common: easing a copy after its owner.</summary>
public static class Following
{
    /// <summary>The share of the gap that a copy closes in a second.</summary>
    public const float Rate = 10;

    private const float SnapDistance = 3;

    public static void Pose(Entity copy, Vector3 position, Vector3 angles)
    {
        bool farOff = Vector3.Distance(copy.Position, position) > SnapDistance;
        copy.Position = farOff ? position : Maths.Lerp(copy.Position, position, Rate * Time.Delta);
        copy.Rotation = Turned(copy.Rotation, angles);
    }

    /// <summary>What is sent for the angles of something that may stand exactly as the world does: a whole turn instead of none.</summary>
    public static Vector3 Told(Vector3 angles) => IsNothing(angles) ? new Vector3(0, 360, 0) : angles;

    /// <summary>Angles of exactly zero stand for "nothing received".</summary>
    public static Quaternion Turned(Quaternion rotation, Vector3 angles) =>
        IsNothing(angles) ? rotation : Maths.Lerp(rotation, Quaternion.FromEuler(angles), Rate * Time.Delta);

    private static bool IsNothing(Vector3 angles) => angles.LengthSquared() < 1e-10f;
}
