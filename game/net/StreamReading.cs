/// <summary>Reads values of a peer's stream that would be dangerous outside their range; such a value leaves things as they are.</summary>
public static class StreamReading
{
    public static int ReadIndex(this NetStream stream, int count, int current)
    {
        int index = stream.ReadInt();
        return index >= 0 && index < count ? index : current;
    }

    /// <summary>Takes an index, or -1 for none.</summary>
    public static int ReadIndexOrNone(this NetStream stream, int count, int current)
    {
        int index = stream.ReadInt();
        return index >= -1 && index < count ? index : current;
    }

    /// <summary>Takes 0 (nothing) or the catalogue number of an item of one of the families.</summary>
    public static int ReadItem(this NetStream stream, int current, params ReadOnlySpan<EnumObjectType> families)
    {
        int index = stream.ReadInt();
        var catalogue = sc_info.instance.objects;
        bool fits = index == 0 || catalogue.HasIndex(index) && families.Contains((EnumObjectType)catalogue[index].type);
        return fits ? index : current;
    }

    public static T ReadMember<T>(this NetStream stream, T current) where T : struct, Enum
    {
        var member = (T)Enum.ToObject(typeof(T), stream.ReadInt());
        return Enum.IsDefined(member) ? member : current;
    }
}
