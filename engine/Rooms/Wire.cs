using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;

namespace Oathfield.Engine.Rooms;

/// <summary>
/// What a packet is about. Its first byte; the rest is a row of tagged values. Whenever peers tell each other anything in another way, here
/// or in a call or a stream, the menu's <c>online_version</c> is to be raised.
/// </summary>
internal enum Message : byte
{
    /// <summary>Service: a whole lobby entry. (name, players, most players, open, locked, properties, version)</summary>
    Listed,

    /// <summary>Service: (name, version)</summary>
    Unlisted,

    /// <summary>Client: (name, player name, password proof, most players, visible, open, listed keys, properties)</summary>
    Create,

    /// <summary>Client: (name, player name, password proof)</summary>
    Join,

    /// <summary>Client: nothing more. The service answers with the same word, the last of that stay.</summary>
    Leave,

    /// <summary>Service: (reason). Also to a player whom it puts out of his room.</summary>
    Refused,

    /// <summary>Service: (own number, master's number, name, most players, properties, then number and name of each player)</summary>
    Joined,

    /// <summary>Service: (number, name)</summary>
    PlayerJoined,

    /// <summary>Service: (number, master's number)</summary>
    PlayerLeft,

    /// <summary>Both ways: (properties)</summary>
    Properties,

    /// <summary>
    /// Client: (view, owner, template, position, rotation). Service: the same with, after the owner, whether it is the room's.
    /// </summary>
    Spawn,

    /// <summary>Client: (view). Service: one view or more.</summary>
    Despawn,

    /// <summary>Both ways: (view, owner). Client: also its state, if it drives it. (count, values)</summary>
    Transfer,

    /// <summary>Client: (receiver, view, method, arguments). Service: the same with the sender in place of the receiver.</summary>
    Call,

    /// <summary>
    /// Both ways: (view, count, values), as often as fits. It may be lost, but not what a client says last before it leaves, nor what
    /// the service tells of things that get another driver. The service puts the moment in front, as if it were a view's, and sends an
    /// empty one to hear when it has arrived.
    /// </summary>
    Streams,

    /// <summary>Both ways: (view, method, arguments). What a thing is, for everyone else and for whoever joins while it exists.</summary>
    Describe,
}

/// <summary>The numbers that clients and the service agree on.</summary>
internal static class Wire
{
    public const int DefaultPort = 27415;

    /// <summary>The owner's number of what belongs to the room; players count from 1.</summary>
    public const int Room = 0;

    /// <summary>As a receiver: everyone but the sender.</summary>
    public const int Others = -1;

    /// <summary>As a receiver: whoever is master when the call arrives.</summary>
    public const int Master = -2;

    /// <summary>
    /// In the place of a view's number among the streams: their moment, which only grows. A client that does not know it skips it.
    /// </summary>
    public const int Moment = 0;

    /// <summary>Views of the scene count from 1; those that player N makes, from N times this.</summary>
    public const int ViewsAPlayer = 100_000;

    /// <summary>On a service; none has more rooms than clients.</summary>
    public const int MostClients = 1024;

    public const int MostPlayers = 64;

    /// <summary>
    /// What a room has, whoever made it: a hundred bots come to a quarter of it, with their records, horses, engines and dead.
    /// </summary>
    public const int MostThings = 1024;

    /// <summary>His record, his soldier, and those of him that lie about dead.</summary>
    public const int MostOfAPlayer = 16;

    public const int MostPacketBytes = 4 * 1024;
    public const int MostTextBytes = 2048;
    public const int MostNameLetters = 64;
    public const int MostProperties = 32;
    public const int MostPropertyLetters = 128;
    public const int MostStreamValues = 200;

    /// <summary>
    /// No part of a place, an angle, a speed or a force is greater; a stone from the heaviest engine starts with three quarters of it.
    /// </summary>
    public const float MostOfAVector = 100_000;

    /// <summary>No part of a place in a battle is greater.</summary>
    public const float WorldEdge = 4000;

    /// <summary>
    /// A packet is put together from its datagrams before anybody can measure it, so their number is limited too. The longest is
    /// what a full room tells whoever enters: 14, if all have the longest names. No client sends more than one.
    /// </summary>
    public const int MostFragments = 16;

    /// <summary>A packet that may be lost is never split, so it must fit the smallest datagram.</summary>
    public const int MostStreamBytes = 900;

    /// <summary>What stands for a room's password on the wire, so that the password itself never travels.</summary>
    public static string Proof(string room, string password) =>
        password.Length == 0 ? "" : Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes($"{room}\n{password}")));
}

internal enum Tag : byte
{
    Nothing,
    Bool,
    Int,
    Float,
    Text,
    Vector2,
    Vector3,
    Rotation,
    Player,
}

/// <summary>A player's number among the values of a packet.</summary>
internal readonly record struct PlayerNumber(int Value);

/// <summary>Writes one packet after another into the same memory.</summary>
internal sealed class PacketWriter
{
    private readonly List<byte> bytes = [];

    public ReadOnlySpan<byte> Bytes => CollectionsMarshal.AsSpan(bytes);

    /// <summary>How many values were written since the start.</summary>
    public int Count { get; private set; }

    public PacketWriter Start(Message message)
    {
        bytes.Clear();
        bytes.Add((byte)message);
        Count = 0;
        return this;
    }

    public PacketWriter Put(bool value) => Put(Tag.Bool, value);

    public PacketWriter Put(int value) => Put(Tag.Int, value);

    // The service drops a client that sends what no world holds, and an honest one should survive its own arithmetic.
    public PacketWriter Put(float value) => Put(Tag.Float, float.IsFinite(value) ? value : 0);

    public PacketWriter Put(Vector2 value) => Put(Tag.Vector2, new Vector2(Held(value.X), Held(value.Y)));

    public PacketWriter Put(Vector3 value) => Put(Tag.Vector3, new Vector3(Held(value.X), Held(value.Y), Held(value.Z)));

    public PacketWriter Put(Quaternion value) =>
        Put(Tag.Rotation, value.LengthSquared() is > 1e-6f and < 1e6f ? Quaternion.Normalize(value) : Quaternion.Identity);

    /// <summary>A text that is too long is cut off.</summary>
    public PacketWriter Put(string value)
    {
        Span<byte> text = stackalloc byte[Wire.MostTextBytes];
        System.Text.Unicode.Utf8.FromUtf16(value, text, out _, out int length);
        return Put(Tag.Text, (ushort)length).Append(text[..length]);
    }

    public PacketWriter Put(IReadOnlyCollection<KeyValuePair<string, object>> properties)
    {
        Put(properties.Count);
        foreach (var (key, value) in properties)
        {
            Put(key).PutAny(value);
        }

        return this;
    }

    public PacketWriter PutAny(object? value) => value switch
    {
        null => Put(Tag.Nothing, false),
        bool flag => Put(flag),
        int number => Put(number),
        Enum member => Put(Convert.ToInt32(member)),
        float number => Put(number),
        string text => Put(text),
        Vector2 vector => Put(vector),
        Vector3 vector => Put(vector),
        Quaternion rotation => Put(rotation),
        NetPlayer player => Put(Tag.Player, player.Number),
        _ => throw new ArgumentException($"A {value.GetType().Name} cannot be sent."),
    };

    /// <summary>Passes on values as another packet held them.</summary>
    public PacketWriter Append(ReadOnlySpan<byte> values)
    {
        bytes.AddRange(values);
        return this;
    }

    private static float Held(float part) =>
        float.IsFinite(part) ? Math.Clamp(part, -Wire.MostOfAVector, Wire.MostOfAVector) : 0;

    private PacketWriter Put<T>(Tag tag, T value) where T : unmanaged
    {
        Count++;
        bytes.Add((byte)tag);
        return Append(MemoryMarshal.AsBytes(new ReadOnlySpan<T>(in value)));
    }
}

/// <summary>Reads a packet from a stranger: whatever is not as expected is an <see cref="InvalidDataException"/>.</summary>
internal sealed class PacketReader(byte[] bytes)
{
    public Message Message => bytes.Length > 0 ? (Message)bytes[0] : throw Bad("an empty packet");

    public int Position { get; set; } = 1;

    public bool AtEnd => Position >= bytes.Length;

    public static InvalidDataException Bad(string what) => new($"The peer sent {what}.");

    /// <summary>What was read since that position.</summary>
    public ReadOnlySpan<byte> Since(int position) => bytes.AsSpan(position..Position);

    public bool Bool() => Take<byte>(Tag.Bool) != 0;

    public int Int() => Take<int>(Tag.Int);

    public int Int(int min, int max) => Int() is var value && value >= min && value <= max ? value : throw Bad("a number out of range");

    public float Float() => Take<float>(Tag.Float, float.MaxValue);

    public Vector2 Vector2() => Take<Vector2>(Tag.Vector2, Wire.MostOfAVector);

    public Vector3 Vector3() => Take<Vector3>(Tag.Vector3, Wire.MostOfAVector);

    /// <summary>A place in the world. One beyond its edge is taken to lie on the edge.</summary>
    public Vector3 Place() => System.Numerics.Vector3.Clamp(Vector3(), new(-Wire.WorldEdge), new(Wire.WorldEdge));

    public Quaternion Rotation() =>
        Take<Quaternion>(Tag.Rotation, 2) is var turn && turn.LengthSquared() is > 0.9f and < 1.1f ? turn : throw Bad("no rotation");

    public string Text(int mostLetters = Wire.MostTextBytes)
    {
        int length = Take<ushort>(Tag.Text);
        string text = Encoding.UTF8.GetString(Take(length));
        return length <= Wire.MostTextBytes && text.Length <= mostLetters ? text : throw Bad("a text that is too long");
    }

    public Dictionary<string, object> Properties()
    {
        var properties = new Dictionary<string, object>();
        for (int left = Int(0, Wire.MostProperties); left > 0; left--)
        {
            var (key, value) = (Text(Wire.MostNameLetters), Any());
            bool isPlain = value is bool or int or float or string { Length: <= Wire.MostPropertyLetters };
            properties[key] = isPlain ? value! : throw Bad("an odd property");
        }

        return properties;
    }

    public object? Any() => (AtEnd ? throw Bad("too little") : (Tag)bytes[Position]) switch
    {
        Tag.Nothing => Take<byte>(Tag.Nothing) == 0 ? null : throw Bad("something for nothing"),
        Tag.Bool => Bool(),
        Tag.Int => Int(),
        Tag.Float => Float(),
        Tag.Text => Text(),
        Tag.Vector2 => Vector2(),
        Tag.Vector3 => Vector3(),
        Tag.Rotation => Rotation(),
        Tag.Player => new PlayerNumber(Take<int>(Tag.Player)),
        _ => throw Bad("a value of an unknown kind"),
    };

    public void Skip(int values)
    {
        for (int i = 0; i < values; i++)
        {
            Any();
        }
    }

    private ReadOnlySpan<byte> Take(int length)
    {
        if (length > bytes.Length - Position)
        {
            throw Bad("too little");
        }

        Position += length;
        return Since(Position - length);
    }

    private unsafe T Take<T>(Tag tag) where T : unmanaged =>
        Take(1)[0] == (byte)tag ? MemoryMarshal.Read<T>(Take(sizeof(T))) : throw Bad($"something else where a {tag} belongs");

    private T Take<T>(Tag tag, float most) where T : unmanaged
    {
        var value = Take<T>(tag);
        foreach (float part in MemoryMarshal.Cast<T, float>(new ReadOnlySpan<T>(in value)))
        {
            // This way round it also holds back what is no number.
            if (!(MathF.Abs(part) <= most))
            {
                throw Bad("what no world holds");
            }
        }

        return value;
    }
}
