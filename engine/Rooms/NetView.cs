using Oathfield.Engine.Rooms;

namespace Oathfield.Engine;

public enum NetTarget
{
    /// <summary>The sender too, at once.</summary>
    All,
    Others,

    /// <summary>
    /// Also whoever joins later, behind the thing's birth: for what it is, and not what it does. Only its driver can say that, the last
    /// such call counts, and the method must be marked with <see cref="RemoteAttribute.Describes"/>.
    /// </summary>
    OthersAndLater,
    Master,

    /// <summary>The view's owner; for a room object, the master.</summary>
    Owner,
}

/// <summary>Who may make a remote call.</summary>
public enum Caller
{
    Anyone,
    Master,

    /// <summary>The view's owner; for a room object, the master.</summary>
    Owner,
    OwnerOrMaster,
}

/// <summary>
/// Opens a method of a component to the peers of its entity's view. Parameters may be bool, int, enumerations (only their
/// members arrive), float (always finite), string, Vector2 and Vector3 (no part beyond 100,000),
/// Quaternion and <see cref="NetPlayer"/>. <see cref="Network.Sender"/> tells who called.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class RemoteAttribute(Caller caller) : Attribute
{
    public Caller Caller { get; } = caller;

    /// <summary>
    /// It says what a thing is, and does nothing else, whoever calls it and with whatever: the room repeats it when he has long left.
    /// </summary>
    public bool Describes { get; init; }

    /// <summary>
    /// For what is only seen and heard for a moment. Peers could fill the scene with it, so no more is shown than any battle has. 0 is no
    /// limit.
    /// </summary>
    public int MostASecond { get; init; }
}

/// <summary>
/// A component beside a <see cref="NetView"/> whose state the owner sends to the other peers, ten times a second. Whoever drives the
/// view next, and whoever joins, has first read the last that was sent.
/// </summary>
public interface INetStreamed
{
    void WriteStream(NetStream stream);

    /// <summary>Reads in the order of writing. A value of another kind ends the reading.</summary>
    void ReadStream(NetStream stream);
}

/// <summary>What makes an entity the same thing on all peers: its number, its owner, its remote calls and its stream.</summary>
public sealed class NetView : Component
{
    /// <summary>The same on all peers; 0 is none. Views that a scene brings along are numbered in the order of their creation.</summary>
    public int Id { get; internal set; }

    /// <summary>Null for what belongs to the room.</summary>
    public NetPlayer? Owner => Client.PlayerNumbered(OwnerNumber);

    /// <summary>Who drives it: the owner, else the master.</summary>
    public NetPlayer Driver => Owner ?? Client.Master;

    public bool IsMine => Driver == Client.Local;

    internal int OwnerNumber { get; set; }

    /// <summary>The moment of the last state that was read, as the service counts them. Older ones that come late are not.</summary>
    internal int Heard { get; set; }

    /// <summary>
    /// Its stream is sent with this tick, whoever's turn it is. An earlier one, still on its way, may come behind what was sent surely
    /// and be taken for the last word; this one comes behind both.
    /// </summary>
    internal bool IsDue { get; set; }

    /// <summary>What it was made from; null for a view of the scene.</summary>
    internal Template? Template { get; set; }

    private static RoomClient Client => Stage.Get<RoomClient>();

    public static NetView? Find(int id) => Client.ViewNumbered(id);

    /// <summary>Calls a <see cref="RemoteAttribute"/> method on the entity's components. Outside a room only this peer is there.</summary>
    public void Send(string method, NetTarget target, params object?[] arguments)
    {
        if (target == NetTarget.Owner && Owner is { } owner)
        {
            Send(method, owner, arguments);
            return;
        }

        if (target == NetTarget.OthersAndLater)
        {
            Client.Describe(this, method, arguments);
            return;
        }

        // A call for the master goes to the office, whoever holds it when the call arrives.
        bool forMaster = target is NetTarget.Master or NetTarget.Owner;
        bool runsHere = forMaster ? Client.Local.IsMaster : target == NetTarget.All;
        if (!forMaster || !runsHere)
        {
            Client.SendCall(forMaster ? Wire.Master : Wire.Others, this, method, arguments);
        }

        if (runsHere)
        {
            Client.Deliver(this, method, arguments, Client.Local);
        }
    }

    public void Send(string method, NetPlayer receiver, params object?[] arguments)
    {
        if (receiver == Client.Local)
        {
            Client.Deliver(this, method, arguments, receiver);
        }
        else
        {
            Client.SendCall(receiver.Number, this, method, arguments);
        }
    }

    /// <summary>
    /// Gives it, in the state in which it is now, to a player, or with null to the room. The service allows that to its driver and
    /// to the master; otherwise it puts the old owner back.
    /// </summary>
    public void Transfer(NetPlayer? owner) => Client.Transfer(this, owner?.Number ?? Wire.Room);

    /// <summary>
    /// Tells all how a thing of the room stands now, in the order of the calls and so that it is not lost: for what must not wait for
    /// the next stream.
    /// </summary>
    public void SendState()
    {
        Transfer(Owner);
        IsDue = true;
    }

    /// <summary>Makes this peer's copy anew, as somebody who joins now gets it. Views of the scene stay as they are.</summary>
    public void Renew() => Client.Renew(this);

    protected override void OnCreate() => Client.Register(this);

    protected override void OnDestroy() => Client.Forget(this);
}

/// <summary>The values of one view's state, on their way out or in.</summary>
public sealed class NetStream
{
    internal PacketWriter Writer { get; } = new();

    internal PacketReader Reader { get; set; } = new([]);

    /// <summary>How many values are left to read.</summary>
    public int Remaining { get; internal set; }

    public void Write(bool value) => Writer.Put(value);

    public void Write(int value) => Writer.Put(value);

    public void Write(float value) => Writer.Put(value);

    public void Write(string value) => Writer.Put(value);

    public void Write(Vector2 value) => Writer.Put(value);

    public void Write(Vector3 value) => Writer.Put(value);

    public bool ReadBool() => Next().Bool();

    public int ReadInt() => Next().Int();

    /// <summary>Always finite; the parts of vectors are also never beyond 100,000.</summary>
    public float ReadFloat() => Next().Float();

    public string ReadString() => Next().Text();

    public Vector2 ReadVector2() => Next().Vector2();

    public Vector3 ReadVector3() => Next().Vector3();

    /// <summary>Where something stands: always within the world.</summary>
    public Vector3 ReadPlace() => Next().Place();

    private PacketReader Next() => Remaining-- > 0 ? Reader : throw PacketReader.Bad("a stream that is too short");
}
