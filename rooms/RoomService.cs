using System.Net;
using LiteNetLib;
using Oathfield.Engine;
using Oathfield.Engine.Rooms;

namespace Oathfield.Rooms;

/// <summary>Where online battles meet: the lobby and its rooms. It believes nothing; a bad packet ends its sender's connection.</summary>
public sealed class RoomService : IDisposable
{
    private const int MostClients = 1024;

    private readonly NetManager manager;
    private readonly Action<string> log;
    private readonly Dictionary<NetPeer, Client> clients = [];
    private readonly Dictionary<(string Version, string Name), Room> rooms = [];
    private readonly PacketWriter writer = new();

    public RoomService(Action<string> log)
    {
        this.log = log;
        var listener = new EventBasedNetListener();
        listener.ConnectionRequestEvent += Admit;
        listener.PeerConnectedEvent += Welcome;
        listener.PeerDisconnectedEvent += (peer, _) => Drop(peer);
        listener.NetworkReceiveEvent += (peer, data, _, _) => Receive(peer, data.GetRemainingBytes());
        manager = new NetManager(listener)
        {
            AutoRecycle = true,
            IPv6Enabled = false,
            UpdateTime = 5,
            MaxFragmentsCount = Wire.MostFragments,
        };
    }

    public int Port => manager.LocalPort;

    /// <summary>Port 0 takes any that is free.</summary>
    public bool Start(IPAddress address, int port) => manager.Start(address, IPAddress.IPv6Loopback, port);

    /// <summary>Deals with all that has arrived.</summary>
    public void Poll()
    {
        manager.PollEvents();

        // Not while sending: a room must not lose a player in the middle of telling all of them something.
        while (clients.Values.FirstOrDefault(client => client.IsBehind) is { } late)
        {
            Expel(late.Peer, "It does not take what it is sent.");
        }
    }

    public void Dispose() => manager.Stop();

    private void Admit(ConnectionRequest request)
    {
        if (clients.Count >= MostClients || !request.Data.TryGetString(out string version) || version.Length > Wire.MostNameLetters)
        {
            request.Reject();
        }
        else if (request.Accept() is { } peer)
        {
            clients[peer] = new Client(peer, version);
        }
    }

    private void Welcome(NetPeer peer)
    {
        if (!clients.TryGetValue(peer, out var client))
        {
            return;
        }

        foreach (var room in rooms.Values.Where(room => room.Visible && room.Version == client.Version))
        {
            client.Send(room.Listing(writer));
        }
    }

    private void Drop(NetPeer peer)
    {
        if (clients.Remove(peer, out var client))
        {
            Leave(client);
        }
    }

    private void Expel(NetPeer peer, string why)
    {
        log($"Client {peer.Id} is dropped. {why}");
        Drop(peer);
        peer.Disconnect();
    }

    private void Receive(NetPeer peer, byte[] bytes)
    {
        if (!clients.TryGetValue(peer, out var client))
        {
            return;
        }

        try
        {
            client.Charge(bytes.Length);
            Handle(client, new PacketReader(bytes));
        }
        catch (InvalidDataException error)
        {
            Expel(peer, error.Message);
        }
    }

    private void Handle(Client client, PacketReader packet)
    {
        switch (packet.Message)
        {
            case Message.Create or Message.Join:
                if (TryEnter(client, packet) is { } failure)
                {
                    client.Send(writer.Start(Message.Refused).Put((int)failure).Bytes);
                }

                break;
            case Message.Leave:
                Leave(client);
                client.Send(writer.Start(Message.Leave).Bytes);
                break;
            case Message.Streams when client.Room is null:
                // Streams travel apart from the rest and may come after their sender has left.
                break;
            default:
                var room = client.Room ?? throw PacketReader.Bad("room business from the lobby");
                room.Handle(client, packet);
                if (packet.Message == Message.Properties)
                {
                    Announce(room);
                }

                break;
        }
    }

    private JoinFailure? TryEnter(Client client, PacketReader packet)
    {
        string name = packet.Text(Wire.MostNameLetters);
        string player = packet.Text(Wire.MostNameLetters);
        string proof = packet.Text(Wire.MostNameLetters);
        if (client.Room is not null || name.Length == 0)
        {
            throw PacketReader.Bad("a wish for a room that makes no sense");
        }

        var room = rooms.GetValueOrDefault((client.Version, name));
        if (packet.Message == Message.Create)
        {
            if (room is not null)
            {
                return JoinFailure.NameTaken;
            }

            rooms[(client.Version, name)] = room = new Room(client.Version, name, proof, packet);
        }
        else if (room is null)
        {
            return JoinFailure.NoSuchRoom;
        }
        else if (room.Objection(proof) is { } failure)
        {
            return failure;
        }

        client.Name = player;
        room.Add(client);
        Announce(room);
        return null;
    }

    private void Leave(Client client)
    {
        if (client.Room is not { } room)
        {
            return;
        }

        room.Remove(client);
        if (room.IsEmpty)
        {
            rooms.Remove((room.Version, room.Name));
        }

        Announce(room);
    }

    private void Announce(Room room)
    {
        if (!room.Visible)
        {
            return;
        }

        var news = room.IsEmpty ? writer.Start(Message.Unlisted).Put(room.Name).Bytes : room.Listing(writer);
        foreach (var client in clients.Values)
        {
            if (client.Version == room.Version)
            {
                client.Send(news);
            }
        }
    }
}
