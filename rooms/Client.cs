using System.Diagnostics;
using LiteNetLib;
using Oathfield.Engine.Rooms;

namespace Oathfield.Rooms;

/// <summary>One connection, as the service knows it.</summary>
internal sealed class Client(NetPeer peer, string version)
{
    /// <summary>A master who drives a full battle sends about a tenth of this.</summary>
    private const double BytesASecond = 2_000_000;

    /// <summary>What every packet costs on top of its length, so that a flood of tiny ones counts too.</summary>
    private const int PacketToll = 400;

    /// <summary>Datagrams that may wait for its acknowledgement. Whoever enters a full battle is sent a few hundred at once.</summary>
    private const int MostWaiting = 4096;

    private double allowance = BytesASecond;
    private long lastSeen = Stopwatch.GetTimestamp();

    public NetPeer Peer { get; } = peer;

    public string Version { get; } = version;

    public Room? Room { get; set; }

    /// <summary>Its number in the room.</summary>
    public int Number { get; set; }

    public string Name { get; set; } = "";

    /// <summary>It has let too much pile up. It is sent nothing more, and must go: it has missed something.</summary>
    public bool IsBehind { get; private set; }

    public void Send(ReadOnlySpan<byte> packet, DeliveryMethod method = DeliveryMethod.ReliableOrdered)
    {
        IsBehind |= Peer.GetPacketsCountInReliableQueue(0, ordered: true) >= MostWaiting;
        if (!IsBehind)
        {
            Peer.Send(packet, method);
        }
    }

    /// <summary>Books a packet against its allowance, and refuses one that is too big or one too many.</summary>
    public void Charge(int bytes)
    {
        allowance = Math.Min(allowance + Stopwatch.GetElapsedTime(lastSeen).TotalSeconds * BytesASecond, BytesASecond) - bytes - PacketToll;
        lastSeen = Stopwatch.GetTimestamp();
        if (bytes > Wire.MostPacketBytes)
        {
            throw PacketReader.Bad("a packet that is too big");
        }

        if (allowance < 0)
        {
            throw PacketReader.Bad("too much too fast");
        }
    }
}
