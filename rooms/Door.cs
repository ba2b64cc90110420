using System.Net;
using System.Security.Cryptography;
using LiteNetLib;
using LiteNetLib.Layers;

namespace Oathfield.Rooms;

/// <summary>What the service does with a datagram before the network library reads it, on a thread of the library's own.</summary>
internal sealed class Door() : PacketLayerBase(0)
{
    /// <summary>Kinds of datagrams, by the library's numbers.</summary>
    private const int Request = 6, NotFound = 15;

    private readonly byte[] secret = RandomNumberGenerator.GetBytes(32);

    /// <summary>Rings at each datagram.</summary>
    public AutoResetEvent Bell { get; } = new(false);

    /// <summary>What only he can say who hears what is sent to that address and port.</summary>
    public byte[] ProofOf(IPEndPoint caller)
    {
        byte[] place = [.. caller.Address.GetAddressBytes(), .. BitConverter.GetBytes(caller.Port)];
        return HMACSHA256.HashData(secret, place)[..8];
    }

    public override void ProcessInboundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int length)
    {
        Bell.Set();

        // Either would end the connection of him whose address and port it bears, and anybody can write these on it.
        int kind = data[0] & 31;
        if (endPoint is NetPeer { ConnectionState: ConnectionState.Connected } player
            && (kind == NotFound || kind == Request && !data.AsSpan(0, length).EndsWith(ProofOf(player))))
        {
            length = 0;
        }
    }

    public override void ProcessOutBoundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int offset, ref int length)
    {
    }
}
