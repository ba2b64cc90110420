using System.Net;
using LiteNetLib;

namespace Oathfield.Engine.Rooms;

/// <summary>One stage's connection to the room service: the lobby, and who is in the room.</summary>
internal sealed partial class RoomClient : StageSystem
{
    /// <summary>Half a second apart.</summary>
    private const int Knocks = 5;

    public Action? Joined;
    public Action<JoinFailure>? JoinFailed;
    public Action<NetPlayer>? PlayerLeft;
    public IReadOnlyDictionary<string, NetMaker>? Makers;

    private readonly PacketWriter writer = new();
    private readonly Queue<byte[]> inbox = [];
    private NetManager? manager;
    private NetPeer? service;
    private Task<IPEndPoint?>? search;
    private string version = "";
    private bool entering;

    /// <summary>The last packet whose arrival matters has arrived.</summary>
    private bool isHeard;
    private Action<JoinFailure?>? answered;

    /// <summary>Rooms that were left and whose last word has not come yet. Until then, what arrives is of no concern.</summary>
    private int leavesUnanswered;

    public RoomClient()
    {
        Master = Local;

        // While the scene still stands: of what is gone nothing could be said any more.
        App.Ending += _ => Disconnect();
    }

    public NetState State { get; private set; }

    public NetTrouble Trouble { get; set; }

    public string PlayerName { get; set; } = "";

    public NetPlayer Local { get; } = new(1, "");

    public NetPlayer Master { get; private set; }

    public NetPlayer? Sender { get; private set; }

    public List<NetPlayer> Players { get; } = [];

    public List<RoomInfo> Lobby { get; } = [];

    public string? RoomName { get; private set; }

    public Dictionary<string, object> Properties { get; private set; } = [];

    public NetPlayer? PlayerNumbered(int number)
    {
        foreach (var player in Players)
        {
            if (player.Number == number)
            {
                return player;
            }
        }

        return null;
    }

    public void Connect(string version)
    {
        if (State != NetState.Disconnected)
        {
            return;
        }

        (State, this.version) = (NetState.Connecting, version);
        search = ServiceAddress.Parse(Network.Address)?.Find() ?? Task.FromResult<IPEndPoint?>(null);
    }

    public void Disconnect()
    {
        if (RoomName is not null && service is { ConnectionState: ConnectionState.Connected } line)
        {
            TakeLeave(line);
        }

        manager?.Stop();
        (manager, service, search, leavesUnanswered, State) = (null, null, null, 0, NetState.Disconnected);
        inbox.Clear();
        Lobby.Clear();
        ForgetRoom();
    }

    public bool Enter(string name, string password, RoomOptions? options, Action<JoinFailure?>? answered = null)
    {
        if (State != NetState.Connected || entering || RoomName is not null || name.Length is 0 or > Wire.MostNameLetters)
        {
            return false;
        }

        (entering, this.answered) = (true, answered);
        writer.Start(options is null ? Message.Join : Message.Create)
            .Put(name)
            .Put(PlayerName[..Math.Min(PlayerName.Length, Wire.MostNameLetters)])
            .Put(Wire.Proof(name, password));
        if (options is not null)
        {
            var listed = options.LobbyKeys ?? [.. options.Properties.Keys];
            writer.Put(Math.Clamp(options.MaxPlayers, 0, Wire.MostPlayers)).Put(options.Visible).Put(options.Open).Put(listed.Count);
            foreach (string key in listed)
            {
                writer.Put(key);
            }

            writer.Put(options.Properties);
        }

        Send(writer);
        return true;
    }

    public void Leave()
    {
        if (!entering && RoomName is null)
        {
            return;
        }

        SendStreams(last: true);
        Send(writer.Start(Message.Leave));
        leavesUnanswered++;
        ForgetRoom();
    }

    public void SetProperty(string key, object value)
    {
        if (!Network.IsMaster)
        {
            return;
        }

        Properties[key] = value;
        Send(writer.Start(Message.Properties).Put([new(key, value)]));
    }

    public override void EndTick()
    {
        if (search is { IsCompleted: true })
        {
            Knock(search.Result);
        }

        if (manager is null)
        {
            return;
        }

        manager.PollEvents();
        while (!SceneLoader.IsLoading && inbox.TryPeek(out byte[]? packet))
        {
            // The admission stays in the inbox while it is told, for the scene that may be asked for.
            if (answered is not null && leavesUnanswered == 0 && packet is [(byte)Message.Joined, ..])
            {
                Answer(null);
            }
            else
            {
                Receive(new PacketReader(inbox.Dequeue()));
            }
        }

        if (State == NetState.Disconnecting)
        {
            GiveUp(NetTrouble.NoAnswer);
        }
        else if (RoomName is not null)
        {
            TellLost();
            SendStreams();
        }
    }

    public override void SceneUnloaded()
    {
        (Joined, JoinFailed, PlayerLeft, Makers, answered) = (null, null, null, null, null);
        sceneViews = 0;
        lost.Clear();
    }

    public override void Dispose() => Disconnect();

    private void Knock(IPEndPoint? place)
    {
        search = null;
        if (place is null)
        {
            GiveUp(NetTrouble.UnknownAddress);
            return;
        }

        var listener = new EventBasedNetListener();
        listener.PeerConnectedEvent += _ => (State, Trouble) = (NetState.Connected, NetTrouble.None);
        listener.PeerDisconnectedEvent += (line, end) =>
        {
            service = Introduction.Repeat(line, end, version);
            State = service is null ? NetState.Disconnecting : State;
        };
        listener.DeliveryEvent += (_, _) => isHeard = true;
        listener.NetworkReceiveEvent += (_, data, _, _) => inbox.Enqueue(data.GetRemainingBytes());
        manager = new NetManager(listener) { AutoRecycle = true, MaxFragmentsCount = Wire.MostFragments, MaxConnectAttempts = Knocks };
        service = manager.Start() ? manager.Connect(place, version) : null;
        if (service is null)
        {
            GiveUp(NetTrouble.NoAnswer);
        }
    }

    private void GiveUp(NetTrouble trouble)
    {
        Disconnect();
        Trouble = trouble;
    }

    private void Send(PacketWriter packet, DeliveryMethod method = DeliveryMethod.ReliableOrdered) => service?.Send(packet.Bytes, method);

    /// <summary>A line that is closed takes along what has not arrived, so the last word is waited for; but not long.</summary>
    private void TakeLeave(NetPeer line)
    {
        const int MostMilliseconds = 200;
        SendStreams(last: true);
        isHeard = false;
        line.SendWithDeliveryEvent(writer.Start(Message.Leave).Bytes, DeliveryMethod.ReliableOrdered, null);
        for (long end = Environment.TickCount64 + MostMilliseconds; !isHeard && Environment.TickCount64 < end; Thread.Sleep(1))
        {
            manager!.TriggerUpdate();
            manager.PollEvents();
        }
    }

    private void ForgetRoom()
    {
        (entering, answered, RoomName, Master, Properties) = (false, null, null, Local, []);
        Players.Clear();
        lost.Clear();
    }

    private void Answer(JoinFailure? failure)
    {
        var listener = answered;
        answered = null;
        listener?.Invoke(failure);
    }

    private void Receive(PacketReader packet)
    {
        try
        {
            if (packet.Message is Message.Listed or Message.Unlisted)
            {
                UpdateLobby(packet);
            }
            else if (packet.Message == Message.Leave)
            {
                // The service does not tell of the lobby in a room; it shows it anew.
                leavesUnanswered--;
                Lobby.Clear();
            }
            else if (leavesUnanswered == 0)
            {
                ReceiveOfRoom(packet);
            }
        }
        catch (InvalidDataException error)
        {
            Log.WarnOnce(error.Message);
        }
        catch (Exception error) when (Stage.Current.Forgives(error))
        {
        }
    }

    private void UpdateLobby(PacketReader packet)
    {
        string name = packet.Text();
        var entry = packet.Message == Message.Listed
            ? new RoomInfo(name, packet.Int(), packet.Int(), packet.Bool(), packet.Bool(), packet.Properties())
            : null;

        // A service that is older than this game lists rooms of its client's version only, and does not name it.
        string roomsVersion = packet.AtEnd ? "" : packet.Text();
        int index = Lobby.FindIndex(room => room.Name == name && room.Version == roomsVersion);
        if (index >= 0)
        {
            Lobby.RemoveAt(index);
        }

        if (entry is not null)
        {
            Lobby.Insert(index < 0 ? Lobby.Count : index, entry with { Version = roomsVersion });
        }
    }

    private void ReceiveOfRoom(PacketReader packet)
    {
        switch (packet.Message)
        {
            case Message.Refused:
                entering = false;
                var failure = (JoinFailure)packet.Int();
                if (RoomName is not null)
                {
                    ForgetRoom();
                    Lobby.Clear();
                }

                Answer(failure);
                JoinFailed?.Invoke(failure);
                break;
            case Message.Joined:
                EnterRoom(packet);
                break;
            case Message.PlayerJoined:
                Players.Add(new NetPlayer(packet.Int(), packet.Text()));
                break;
            case Message.PlayerLeft when PlayerNumbered(packet.Int()) is { } gone:
                gone.WasMaster = gone == Master;
                Players.Remove(gone);
                Master = PlayerNumbered(packet.Int()) ?? Local;
                PlayerLeft?.Invoke(gone);
                break;
            case Message.Properties:
                foreach (var (key, value) in packet.Properties())
                {
                    Properties[key] = value;
                }

                break;
            default:
                ReceiveOfView(packet);
                break;
        }
    }

    private void EnterRoom(PacketReader packet)
    {
        (Local.Number, int master) = (packet.Int(), packet.Int());
        (entering, RoomName, _, Properties) = (false, packet.Text(), packet.Int(), packet.Properties());
        while (!packet.AtEnd)
        {
            var (number, name) = (packet.Int(), packet.Text());
            Players.Add(number == Local.Number ? Local : new NetPlayer(number, name));
            Players[^1].Name = name;
        }

        Master = PlayerNumbered(master) ?? Local;
        Joined?.Invoke();
    }
}
