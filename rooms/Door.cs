using System.Net;
using System.Security.Cryptography;
using LiteNetLib;
using LiteNetLib.Layers;

namespace Oathfield.Rooms;

/// <summary>What the service does with a datagram before the network library reads it, on a thread of the library's own.</summary>
internal sealed class Door() : PacketLayerBase(0)
{
    /// <summary>Kinds of datagrams, by the library's numbers.</summary>
    private const int Request = 6, Farewell = 8, FarewellHeard = 14, NotFound = 15;

    private const int MillisecondsClosed = 500;

    private readonly byte[] secret = RandomNumberGenerator.GetBytes(32);

    /// <summary>Rings at each datagram.</summary>
    public AutoResetEvent Bell { get; } = new(false);

    /// <summary>What only he can say who hears what is sent to that address and port.</summary>
    public byte[] ProofOf(IPEndPoint caller)
    {
        byte[] place = [.. caller.Address.GetAddressBytes(), .. BitConverter.GetBytes(caller.Port)];
        return HMACSHA256.HashData(secret, place)[..8];
    }

    /// <summary>For a moment all that a peer sends is lost, as on a bad line: what matters it sends again.</summary>
    public static void Close(NetPeer peer) => peer.Tag = Environment.TickCount64 + MillisecondsClosed;

    public override void ProcessInboundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int length)
    {
        Bell.Set();
        if (endPoint is NetPeer peer && !IsOpen(peer, data.AsSpan(0, length)))
        {
            length = 0;
        }
    }

    public override void ProcessOutBoundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int offset, ref int length)
    {
    }

    private bool IsOpen(NetPeer peer, ReadOnlySpan<byte> datagram) => (datagram[0] & 31) switch
    {
        // Anybody can write another's address and port on these, and either would end his connection.
        Request => peer.ConnectionState != ConnectionState.Connected || datagram.EndsWith(ProofOf(peer)),
        NotFound => false,
        Farewell or FarewellHeard => true,
        _ => peer.ConnectionState == ConnectionState.Connected && !(peer.Tag is long opening && Environment.TickCount64 < opening),
    };
}
