using LiteNetLib;

namespace Oathfield.Engine.Rooms;

/// <summary>The network library prints a line for each bad datagram: a stranger could fill the disk with them.</summary>
internal sealed class Silence : INetLogger
{
    public void WriteNet(NetLogLevel level, string str, params object[] args)
    {
    }
}
