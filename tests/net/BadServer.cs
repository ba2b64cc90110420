using System.Net;
using LiteNetLib;
using Oathfield.Engine.Rooms;

namespace Oathfield.Tests;

/// <summary>Stands between a game and an honest service, and twists some of what the service says, or says it twice or never.</summary>
internal sealed class BadServer : IDisposable
{
    private readonly Random luck;
    private readonly NetManager manager;
    private readonly PacketWriter packet = new();
    private ConnectionRequest? caller;
    private NetPeer? service;
    private NetPeer? game;

    public BadServer(int port, int seed)
    {
        luck = new Random(seed);
        var ear = new EventBasedNetListener();
        ear.ConnectionRequestEvent += request => (caller, service) = (request, manager!.Connect("127.0.0.1", port, "1"));
        ear.PeerConnectedEvent += peer => game = peer == service ? caller!.Accept() : game;
        ear.PeerDisconnectedEvent += (peer, end) => End(peer, end);
        ear.NetworkReceiveEvent += (peer, data, _, method) => Pass(peer, data.GetRemainingBytes(), method);
        manager = new NetManager(ear) { AutoRecycle = true, IPv6Enabled = false };
        manager.Start(IPAddress.Loopback, IPAddress.IPv6Loopback, 0);
    }

    public int Port => manager.LocalPort;

    public void Dispose() => manager.Stop();

    public void Poll() => manager.PollEvents();

    private void End(NetPeer peer, DisconnectInfo end)
    {
        if (peer == game)
        {
            service!.Disconnect();
        }
        else
        {
            service = BarePeer.KnockAgain(peer, end);
        }
    }

    private void Pass(NetPeer from, byte[] bytes, DeliveryMethod method)
    {
        if (from == game)
        {
            service?.Send(bytes, method);
            return;
        }

        for (int times = luck.Next(20) == 0 ? luck.Next(3) : 1; times > 0; times--)
        {
            var said = luck.Next(5) == 0 ? Twisted(new PacketReader(bytes)) : bytes;
            game?.Send(said, said.Length < Wire.MostStreamBytes ? method : DeliveryMethod.ReliableOrdered);
        }
    }

    private ReadOnlySpan<byte> Twisted(PacketReader truth)
    {
        packet.Start(luck.Next(10) == 0 ? (Message)luck.Next(18) : truth.Message);
        while (!truth.AtEnd && luck.Next(100) > 0)
        {
            object? value = truth.Any();
            value = value is PlayerNumber player ? new NetPlayer(player.Value, "") : value;
            packet.PutAny(luck.Next(6) == 0 ? Odd(value) : value);
        }

        return packet.Bytes;
    }

    private object? Odd(object? truth) => truth switch
    {
        bool flag => !flag,
        int => Pick(Stranger.Numbers),
        float => Pick(Stranger.Measures),
        string => Pick(Stranger.Texts),
        Vector3 => new Vector3(Pick(Stranger.Measures), Pick(Stranger.Measures), Pick(Stranger.Measures)),
        _ => Pick(Stranger.Numbers),
    };

    private T Pick<T>(T[] choices) => choices[luck.Next(choices.Length)];
}
