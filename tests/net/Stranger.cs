/*
 * Plays a network client that speaks well-formed messages with wild contents, for tests of the
 * service and of honest players. Attend must be called again and again: it polls the connection,
 * which runs the handlers, and connects when there is no peer. Once connected the client asks to
 * join, and the Joined answer fills in its number and the players it may address. Speak then sends
 * one random message, while Clutch and Bequeath send fixed series. It has no battle of its own, so
 * things are looked up through NetView in whichever stage the caller has entered.
 */
using System.Net;
using System.Reflection;
using LiteNetLib;
using LiteNetLib.Layers;
using Oathfield.Engine.Rooms;
using Oathfield.Scenes;

namespace Oathfield.Tests;

/// <summary>A client that keeps to the form of the protocol and to nothing else. Thrown out, it comes back.</summary>
internal sealed class Stranger : PacketLayerBase, IDisposable
{
    public const string Room = "field";

    internal static readonly int[] Numbers = [0, 1, -1, 2, 3, 4, 5, 9, 11, 50, 99, 1000, 65536, int.MaxValue, int.MinValue];
    /// <summary>
    /// None of these is infinite or NaN, but sums and products of them can be: 3e38 doubled passes
    /// the largest float, about 3.4e38.
    /// </summary>
    internal static readonly float[] Measures = [0, 1, -1, 0.5f, 1e-45f, 20, -90, 180, 360, 9999, 1e9f, -1e19f, 3e38f, -3e38f];
    /// <summary>
    /// Speak draws its false template names from the first three, so the order matters.
    /// </summary>
    internal static readonly string[] Texts = ["", "hello", "<size=900>boo</size>", "\0\n\u202e", "B01", new('x', 2000)];

    /// <summary>
    /// DeclaredOnly lists an inherited method once, under the type that declares it. Callers
    /// therefore match on the declaring type and must allow for derived components.
    /// </summary>
    private static readonly MethodInfo[] Calls = [.. typeof(sc_game).Assembly.GetTypes()
        .SelectMany(type => type.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly))
        .Where(method => method.IsDefined(typeof(RemoteAttribute)))];

    private readonly int port;
    private readonly Random luck;
    /// <summary>
    /// One writer serves nearly every message, so a message must be sent before the next Start.
    /// SendState reads the true state through a second writer for that reason.
    /// </summary>
    private readonly PacketWriter packet = new();
    private readonly NetManager manager;
    /// <summary>
    /// Ids it was told of and ids it made. Nothing is taken out, so lookups must check that the
    /// thing still lives.
    /// </summary>
    private readonly HashSet<int> things = [];
    private readonly List<int> players = [];
    /// <summary>
    /// The first datagram sent, which is the connection request; empty until then.
    /// </summary>
    private byte[] knock = [];
    private NetPeer? service;
    private int number;

    public Stranger(int port, int seed)
        : base(0)
    {
        (this.port, luck) = (port, new Random(seed));
        // The handlers run inside PollEvents, so service is already set when the connected handler
        // sends the join request. On a disconnect the number falls back to 0, which keeps Speak
        // silent until the next Joined.
        var ear = new EventBasedNetListener();
        ear.PeerConnectedEvent += _ => Send(packet.Start(Message.Join).Put(Room).Put("Stranger").Put(""));
        ear.PeerDisconnectedEvent += (line, end) => (service, number) = (BarePeer.KnockAgain(line, end), 0);
        ear.NetworkReceiveEvent += (_, data, _, _) => Hear(new PacketReader(data.GetRemainingBytes()));
        manager = new NetManager(ear, this);
        manager.Start();
    }

    /// <summary>How many things it has had made.</summary>
    public int Made { get; private set; }

    /// <summary>Whether some of its datagrams arrive spoilt.</summary>
    public bool Garbles { get; init; } = true;

    /// <summary>In the room; 0 outside.</summary>
    public int Number => number;

    /// <summary>All that it said has arrived.</summary>
    public bool IsHeard => service?.GetPacketsCountInReliableQueue(0, ordered: true) == 0;

    public void Dispose() => manager.Stop();

    public override void ProcessInboundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int length)
    {
    }

    public override void ProcessOutBoundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int offset, ref int length)
    {
        // The copy is taken before the spoiling below, so later datagrams are built from an intact
        // request.
        knock = knock.Length == 0 ? data[offset..(offset + length)] : knock;
        // About one datagram in 300 has one byte overwritten. The length stays the same, and one
        // time in 256 the new byte equals the old.
        if (Garbles && luck.Next(300) == 0)
        {
            data[offset + luck.Next(length)] = (byte)luck.Next(256);
        }
    }

    /// <summary>Its own request for a connection, cut, lengthened or changed in a few places.</summary>
    public byte[] SpoiltDatagram()
    {
        // One time in three the length is random, from 1 to 599: a shorter array cuts the request
        // off and a longer one ends in zeros. Before the first connection the request is empty,
        // and the loop below then skips an array of length 0.
        byte[] datagram = new byte[luck.Next(3) == 0 ? luck.Next(1, 600) : knock.Length];
        knock.AsSpan(0, Math.Min(knock.Length, datagram.Length)).CopyTo(datagram);
        for (int left = luck.Next(6); left > 0 && datagram.Length > 0; left--)
        {
            datagram[luck.Next(datagram.Length)] = (byte)luck.Next(256);
        }

        return datagram;
    }

    /// <summary>Comes in, and listens.</summary>
    public void Attend()
    {
        manager.PollEvents();
        service ??= manager.Connect("127.0.0.1", port, "1");
    }

    /// <summary>Hands a thing that it was given to itself, again and again, with as long a state as there can be.</summary>
    public void Clutch(int thing)
    {
        // The messages are reliable, so they pile up until acknowledged: 150 times 850 characters
        // is 127,500 for one call.
        for (int i = 0; i < 150; i++)
        {
            Send(packet.Start(Message.Transfer).Put(thing).Put(number).Put(2).Put(i).Put(new string('x', 850)));
        }
    }

    /// <summary>As master: makes a thing for each remote method of such a component, and has all who come told to call it.</summary>
    public void Bequeath(string template, Type component)
    {
        // IsAssignableFrom also takes in remote methods that the component inherits from a base
        // class.
        foreach (var call in Calls.Where(call => call.DeclaringType!.IsAssignableFrom(component)))
        {
            // Each player has a block of ViewsAPlayer ids starting at its number times that size.
            // Made is shared with Speak, so ids do not repeat while it stays below the block size.
            int id = number * Wire.ViewsAPlayer + Made++;
            Send(packet.Start(Message.Spawn).Put(id).Put(Wire.Room).Put(template).Put(Vector3.UnitY).Put(Quaternion.Identity));
            // The call names the thing just spawned, so it has to arrive after it; ordered
            // delivery sees to that.
            packet.Start(Message.Describe).Put(id).Put(call.Name);
            Array.ForEach(call.GetParameters(), parameter => packet.PutAny(Odd(parameter.ParameterType)));
            Send(packet);
        }
    }

    /// <summary>Says something to the battle that the current stage plays.</summary>
    public void Speak()
    {
        Attend();
        if (number == 0)
        {
            return;
        }

        // Of twenty equal chances, ten make a remote call, six a state, two a spawn, one a
        // transfer and one a despawn.
        switch (luck.Next(20))
        {
            case < 10:
                var call = Pick(Calls);
                packet.Start(Message.Call).Put(Pick([Wire.Others, Wire.Master, Pick(players)]))
                    .Put(AnyThing(call.DeclaringType!)).Put(call.Name);
                Array.ForEach(call.GetParameters(), parameter => packet.PutAny(Odd(parameter.ParameterType)));
                Send(packet);
                break;
            case < 16:
                SendState();
                break;
            case < 18:
                // One spawn in five names a template from Texts; the rest use real ones, so that
                // things do get made for the other messages to act on.
                string template = luck.Next(5) == 0 ? Pick(Texts[..3]) : Pick([.. RoomThings.Makers.Keys, UnitTemplates.Soldier]);
                int id = number * Wire.ViewsAPlayer + Made++;
                // Half of the places lie at x and z from 0 to 19 and height 1, the others may be
                // absurdly far off.
                var place = luck.Next(2) == 0 ? OddVector() : new Vector3(luck.Next(20), 1, luck.Next(20));
                Send(packet.Start(Message.Spawn).Put(id).Put(number).Put(template).Put(place).Put(Quaternion.Identity));
                things.Add(id);
                break;
            case 18:
                // Ids below 1 are raised to 1, so a zero or negative id is not sent here or in the
                // despawn below.
                Send(packet.Start(Message.Transfer).Put(Math.Max(AnyThing(typeof(NetView)), 1)).Put(Pick(players)));
                break;
            default:
                Send(packet.Start(Message.Despawn).Put(Math.Max(AnyThing(typeof(NetView)), 1)));
                break;
        }
    }

    private void Hear(PacketReader news)
    {
        switch (news.Message)
        {
            // The tuple reads its parts from left to right, in the order they were written. What
            // remains is pairs of number and name: the body takes the number and the loop's last
            // clause skips the name.
            case Message.Joined:
                (number, _, _, _, _) = (news.Int(), news.Int(), news.Text(), news.Int(), news.Properties());
                for (players.Clear(); !news.AtEnd; news.Text())
                {
                    players.Add(news.Int());
                }

                break;
            case Message.Spawn:
                things.Add(news.Int());
                break;
        }
    }

    /// <summary>The true state of one of its things, with some values changed.</summary>
    private void SendState()
    {
        // Dividing an id by the block size gives its maker's number, so after rejoining under a
        // new number the old things no longer count.
        int[] own = things.Where(id => id / Wire.ViewsAPlayer == number && NetView.Find(id) is { } view && view.Alive()).ToArray();
        if (own.Length == 0 || NetView.Find(Pick(own)) is not { } thing || thing.Get<INetStreamed>() is not { } streamed)
        {
            return;
        }

        var state = new NetStream();
        // The reader takes a message kind first, so the scratch state is given one before its
        // values.
        state.Writer.Start(Message.Streams);
        streamed.WriteStream(state);
        var truth = new PacketReader(state.Writer.Bytes.ToArray());
        packet.Start(Message.Streams).Put(thing.Id).Put(state.Writer.Count);
        while (!truth.AtEnd)
        {
            object value = truth.Any()!;
            // About a quarter of the values are replaced, mostly by one of the same type, so the
            // state keeps its length and nearly its form.
            packet.PutAny(luck.Next(4) == 0 ? Odd(value.GetType()) : value);
        }

        // The service is set here: Speak returns when number is 0, and a disconnect resets both
        // together. Sequenced messages may be lost, and IsHeard does not wait for them.
        service!.Send(packet.Bytes, DeliveryMethod.Sequenced);
    }

    /// <summary>
    /// One value in thirty is null whatever the type. Types not named here, such as int and enums,
    /// get an int: a thing's id one time in three, otherwise one of Numbers.
    /// </summary>
    private object? Odd(Type kind) =>
        luck.Next(30) == 0 ? null
        : kind == typeof(bool) ? luck.Next(2) == 0
        : kind == typeof(float) ? Pick(Measures)
        : kind == typeof(string) ? Pick(Texts)
        : kind == typeof(Vector2) ? new Vector2(Pick(Measures), Pick(Measures))
        : kind == typeof(Vector3) ? OddVector()
        : kind == typeof(NetPlayer) ? new NetPlayer(Pick(players), "")
        : luck.Next(3) == 0 ? AnyThing(typeof(NetView)) : Pick(Numbers);

    private Vector3 OddVector() => new(Pick(Measures), Pick(Measures), Pick(Measures));

    /// <summary>The number of a thing with such a component, if a few tries find one.</summary>
    private int AnyThing(Type component)
    {
        int id = 1;
        // Id 1 is tried first. After twenty misses the last pick is returned untested, so callers
        // may get a thing that is dead or lacks the component.
        for (int tries = 20; tries > 0 && !(NetView.Find(id) is { } view && view.Alive() && Has(view.Entity, component)); tries--)
        {
            id = Pick([.. things, 1]);
        }

        return id;
    }

    private static bool Has(Entity thing, Type component)
    {
        foreach (var part in thing.Components)
        {
            if (component.IsInstanceOfType(part))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>
    /// Throws on an empty list, so callers make sure of an entry, as AnyThing does by adding 1.
    /// </summary>
    private T Pick<T>(IReadOnlyList<T> choices) => choices[luck.Next(choices.Count)];

    /// <summary>
    /// Without a peer the message is dropped. Reliable ordered delivery puts it in the queue that
    /// IsHeard watches.
    /// </summary>
    private void Send(PacketWriter message) => service?.Send(message.Bytes, DeliveryMethod.ReliableOrdered);
}
