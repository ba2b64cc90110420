/// <summary>A yes or no that may not be known yet.</summary>
public enum EnumBool
{
    None,
    False,
    True,
}

/// <summary>What the state streams have in common: easing a copy after its owner, and reading numbers that index tables.</summary>
public static class Following
{
    /// <summary>The share of the gap that a copy closes in a second.</summary>
    public const float Rate = 10;

    private const float SnapDistance = 3;

    public static void Pose(Entity copy, Vector3 position, Vector3 angles)
    {
        var farOff = Vector3.Distance(copy.Position, position) > SnapDistance;
        copy.Position = farOff ? position : Maths.Lerp(copy.Position, position, Rate * Time.Delta);
        copy.Rotation = Turned(copy.Rotation, angles);
    }

    /// <summary>Angles of exactly zero stand for "nothing received".</summary>
    public static Quaternion Turned(Quaternion rotation, Vector3 angles) =>
        angles.LengthSquared() < 1e-10f ? rotation : Maths.Lerp(rotation, Quaternion.FromEuler(angles), Rate * Time.Delta);

    public static void ReadIndex(NetStream stream, ref int field, int count)
    {
        var index = stream.ReadInt();
        if ((uint)index < count)
        {
            field = index;
        }
    }

    /// <summary>Takes 0 (nothing) or the catalogue number of an item of one of the families.</summary>
    public static void ReadItem(NetStream stream, ref int field, params ReadOnlySpan<EnumObjectType> families)
    {
        var index = stream.ReadInt();
        var catalogue = sc_info.instance.objects;
        if (index == 0 || ((uint)index < catalogue.Length && families.Contains((EnumObjectType)catalogue[index].type)))
        {
            field = index;
        }
    }
}
