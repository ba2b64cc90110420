/// <summary>Reads values of a peer's stream that would be dangerous outside their range; such a value leaves things as they are.</summary>
public static class StreamReading
{
    public static int ReadIndex(this NetStream stream, int count, int current)
    {
        int index = stream.ReadInt();
        return index >= 0 && index < count ? index : current;
    }

    public static T ReadMember<T>(this NetStream stream, T current) where T : struct, Enum
    {
        var member = (T)Enum.ToObject(typeof(T), stream.ReadInt());
        return Enum.IsDefined(member) ? member : current;
    }
}
