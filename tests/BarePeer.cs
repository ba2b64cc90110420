using System.Net;
using LiteNetLib;
using LiteNetLib.Layers;
using Oathfield.Engine.Rooms;

namespace Oathfield.Tests;

/// <summary>A client without a game. It says what the test has it say, and sends and hears only when it is told to attend.</summary>
internal sealed class BarePeer : PacketLayerBase, IDisposable
{
    private readonly NetManager manager;

    public BarePeer(int port, EventBasedNetListener? ear = null)
        : base(0)
    {
        ear ??= new EventBasedNetListener();
        ear.PeerDisconnectedEvent += (line, end) => Line = KnockAgain(line, end) ?? line;
        manager = new NetManager(ear, this);
        manager.StartInManualMode(0);
        Line = manager.Connect("127.0.0.1", port, "1");
    }

    public NetPeer Line { get; private set; }

    public bool IsConnected => Line.ConnectionState == ConnectionState.Connected;

    /// <summary>All that it said has arrived.</summary>
    public bool IsHeard => Line.GetPacketsCountInReliableQueue(0, ordered: true) == 0;

    /// <summary>The first datagram that it sent.</summary>
    public byte[] Request { get; private set; } = [];

    /// <summary>Knocks again if the service asks for that.</summary>
    /// <returns>The new connection, or null if the one that has ended was not turned away for that.</returns>
    public static NetPeer? KnockAgain(NetPeer service, DisconnectInfo end)
    {
        if (service.Tag is not null || Introduction.Words(end, "1") is not { } words)
        {
            return null;
        }

        var line = ((NetManager)service.NetManager).Connect(service, words);
        line.Tag = words;
        return line;
    }

    public void Dispose() => manager.Stop();

    public void Say(PacketWriter words) => Line.Send(words.Bytes, DeliveryMethod.ReliableOrdered);

    /// <summary>Sends a datagram as another could who writes this peer's address and port on it.</summary>
    public void Forge(byte[] datagram) => manager.SendUnconnectedMessage(datagram, Line);

    /// <summary>Sends what waits, and hears nothing.</summary>
    public void Send(int milliseconds) => manager.ManualUpdate(milliseconds);

    /// <returns>True, for it is done while something else is waited for.</returns>
    public bool Attend(int milliseconds = 1)
    {
        manager.ManualUpdate(milliseconds);
        manager.PollEvents();
        return true;
    }

    public override void ProcessInboundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int length)
    {
    }

    public override void ProcessOutBoundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int offset, ref int length)
    {
        const int Unconnected = 9;
        int mark = data[offset] == Unconnected ? 1 : 0;
        (offset, length) = (offset + mark, length - mark);
        Request = Request.Length == 0 ? data[offset..(offset + length)] : Request;
    }
}
