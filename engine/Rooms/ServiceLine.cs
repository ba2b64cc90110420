using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using System.Net;
using LiteNetLib;
using LiteNetLib.Utils;

namespace Oathfield.Engine.Rooms;

/// <summary>
/// The connection to a service, which may be anybody's. The network's own threads put down here what it says, as much as there is room
/// for, and the game hears it when it has time.
/// </summary>
internal sealed class ServiceLine : IDisposable
{
    /// <summary>Half a second apart.</summary>
    private const int Knocks = 5;

    /// <summary>A full battle says as much in more than a minute, and a game that loads a scene hears nothing for some seconds.</summary>
    private const int MostUnheard = 32 * 1024 * 1024;

    /// <summary>What a packet takes here on top of its length.</summary>
    private const int PacketToll = 64;

    /// <summary>What may wait for a service that takes nothing. The master of a full battle says as much in half a minute.</summary>
    private const int MostUntaken = 8192;

    private readonly ConcurrentQueue<byte[]> inbox = [];
    private readonly ManualResetEventSlim isTaken = new();
    private readonly NetManager manager;
    private readonly IPEndPoint place;
    private volatile NetDataWriter? introduction;
    private bool isIntroduced;
    private volatile bool isOpen;
    private volatile NetTrouble trouble;
    private int unheard;

    static ServiceLine() => NetDebug.Logger = new Silence();

    public ServiceLine(IPEndPoint place, string version)
    {
        this.place = place;
        var listener = new EventBasedNetListener();
        listener.ConnectionRequestEvent += static request => request.RejectForce();
        listener.PeerConnectedEvent += _ => isOpen = true;
        listener.PeerDisconnectedEvent += (_, end) =>
        {
            introduction = isIntroduced ? null : Introduction.Words(end, version);
            if (introduction is null)
            {
                End(NetTrouble.NoAnswer);
            }
        };
        listener.DeliveryEvent += (_, _) => isTaken.Set();
        listener.NetworkReceiveEvent += (_, data, _, _) => PutDown(data.GetRemainingBytes());
        manager = new NetManager(listener)
        {
            AutoRecycle = true,
            UnsyncedEvents = true,
            UnsyncedDeliveryEvent = true,
            MaxFragmentsCount = Wire.MostFragments,
            MaxConnectAttempts = Knocks,
        };
        if (!manager.Start() || manager.Connect(place, version) is null)
        {
            End(NetTrouble.NoAnswer);
        }
    }

    /// <summary>Why the line is of no more use.</summary>
    public NetTrouble Trouble => trouble == NetTrouble.None && Service?.GetPacketsCountInReliableQueue(0, ordered: true) > MostUntaken
        ? NetTrouble.NoAnswer
        : trouble;

    private NetPeer? Service => (NetPeer?)manager.FirstPeer;

    public void Dispose() => manager.Stop();

    /// <summary>Whether the service has let this client in. If it asks for an introduction, that is given.</summary>
    public bool TryOpen()
    {
        // Not at once, on the network's thread: the service would not be done with the first knock.
        if (introduction is { } words)
        {
            (introduction, isIntroduced) = (null, true);
            manager.Connect(place, words);
        }

        return isOpen;
    }

    /// <summary>Shows the next packet, which stays until it is taken.</summary>
    public bool TryPeek([MaybeNullWhen(false)] out byte[] packet) => inbox.TryPeek(out packet);

    public void Take()
    {
        if (inbox.TryDequeue(out byte[]? packet))
        {
            Interlocked.Add(ref unheard, -packet.Length - PacketToll);
        }
    }

    public void Send(PacketWriter packet, DeliveryMethod method) => Service?.Send(packet.Bytes, method);

    /// <summary>A line that is closed takes along what has not arrived, so the last word is waited for; but not long.</summary>
    public void SendLast(PacketWriter packet)
    {
        const int MostMilliseconds = 200;
        if (Service is not { ConnectionState: ConnectionState.Connected } service)
        {
            return;
        }

        service.SendWithDeliveryEvent(packet.Bytes, DeliveryMethod.ReliableOrdered, isTaken);
        for (long end = Environment.TickCount64 + MostMilliseconds; !isTaken.Wait(1) && Environment.TickCount64 < end;)
        {
            manager.TriggerUpdate();
        }
    }

    private void PutDown(byte[] packet)
    {
        if (trouble != NetTrouble.None)
        {
            return;
        }

        inbox.Enqueue(packet);
        if (Interlocked.Add(ref unheard, packet.Length + PacketToll) > MostUnheard)
        {
            End(NetTrouble.Flood);
        }
    }

    /// <summary>Whoever is hung up on for his flood may hang up too.</summary>
    private void End(NetTrouble why) => trouble = trouble == NetTrouble.None ? why : trouble;
}
