using Oathfield.Engine.Rooms;

namespace Oathfield.Engine;

public enum NetState
{
    Disconnected,
    Connecting,
    Connected,
    Disconnecting,
    InitializingApplication,
}

/// <summary>Why there is no line to the service.</summary>
public enum NetTrouble
{
    None,
    UnknownAddress,
    NoAnswer,

    /// <summary>It said more than a game can hear.</summary>
    Flood,
}

/// <summary>Why the service did not let a client into a room.</summary>
public enum JoinFailure
{
    NoSuchRoom,
    NameTaken,
    Full,
    Closed,
    WrongPassword,

    /// <summary>It said nothing.</summary>
    NoAnswer,
}

/// <summary>Who may make a thing for a whole room.</summary>
public enum NetMaker
{
    Nobody,

    /// <summary>The master, for the room.</summary>
    Master,

    /// <summary>Also every player, for himself.</summary>
    Player,
}

/// <summary>Somebody in the room. The service vouches for the number, and for the name under which it joined.</summary>
public sealed class NetPlayer(int number, string name)
{
    public int Number { get; internal set; } = number;

    public string Name { get; internal set; } = name;

    public bool IsMaster => this == Network.Master;

    /// <summary>He has left, and was master until then.</summary>
    public bool WasMaster { get; internal set; }
}

/// <summary>A room as the lobby lists it. Its name and properties (bool, int, float or string) come from a stranger.</summary>
public sealed record RoomInfo(
    string Name, int PlayerCount, int MaxPlayers, bool Open, bool Locked, IReadOnlyDictionary<string, object> Properties)
{
    /// <summary>What its players connected with; only who gives the same can enter. Empty where it is not known.</summary>
    public string Version { get; init; } = "";
}

/// <summary>How a new room is to be. No limit of players means the service's own.</summary>
public sealed record RoomOptions(int MaxPlayers, IReadOnlyDictionary<string, object> Properties)
{
    public bool Visible { get; init; } = true;

    public bool Open { get; init; } = true;

    /// <summary>The properties that the lobby shows; all of them unless given.</summary>
    public IReadOnlyCollection<string>? LobbyKeys { get; init; }

    /// <summary>Checked by the service and shown to nobody: the lobby learns only that the room is locked.</summary>
    public string Password { get; init; } = "";
}

/// <summary>
/// The current stage's line to the room service. What arrives is dealt with at the end of a tick, and waits while a scene
/// change is under way, so that a room asked for in the menu is entered in the battle. Listeners are forgotten with their scene.
/// </summary>
public static class Network
{
    /// <summary>The preference that holds <see cref="Address"/>.</summary>
    public const string AddressKey = "rooms_address";

    public static event Action Joined
    {
        add => Client.Joined += value;
        remove => Client.Joined -= value;
    }

    public static event Action<JoinFailure> JoinFailed
    {
        add => Client.JoinFailed += value;
        remove => Client.JoinFailed -= value;
    }

    public static event Action<NetPlayer> PlayerLeft
    {
        add => Client.PlayerLeft += value;
        remove => Client.PlayerLeft -= value;
    }

    /// <summary>The service's "host" or "host:port"; this machine unless set. Setting it ends the line to the old one.</summary>
    public static string Address
    {
        get => Prefs.GetString(AddressKey).Trim() is { Length: > 0 } given ? given : ServiceAddress.ThisMachine;
        set
        {
            Prefs.SetString(AddressKey, value);
            Client.Disconnect();
            Client.Trouble = NetTrouble.None;
        }
    }

    /// <summary>Whether the service is looked for on this machine, which needs no network.</summary>
    public static bool IsServiceLocal => ServiceAddress.Parse(Address) is { IsThisMachine: true };

    /// <summary>What ended the last attempt or the last line. It stands through further attempts, until one succeeds.</summary>
    public static NetTrouble Trouble => Client.Trouble;

    public static NetState State => Client.State;

    public static bool IsConnected => State == NetState.Connected;

    public static bool InRoom => Client.RoomName is not null;

    /// <summary>False outside a room.</summary>
    public static bool IsMaster => InRoom && Master == LocalPlayer;

    /// <summary>The name under which the next room is entered.</summary>
    public static string PlayerName
    {
        get => Client.PlayerName;
        set => Client.PlayerName = value;
    }

    public static NetPlayer LocalPlayer => Client.Local;

    /// <summary>Outside a room, the local player.</summary>
    public static NetPlayer Master => Client.Master;

    /// <summary>Who made the remote call that is running; outside of one, the local player.</summary>
    public static NetPlayer Sender => Client.Sender ?? LocalPlayer;

    /// <summary>Everyone in the room, the local player included.</summary>
    public static IReadOnlyList<NetPlayer> Players => Client.Players;

    public static int PlayerCount => Players.Count;

    /// <summary>The lobby, kept current outside a room. It also shows the rooms of other versions.</summary>
    public static IReadOnlyList<RoomInfo> Rooms => Client.Lobby;

    public static IReadOnlyDictionary<string, object> RoomProperties => Client.Properties;

    private static RoomClient Client => Stage.Get<RoomClient>();

    /// <summary>
    /// Who may have which template made on this peer, by its path, and how often it may be there. Until the scene says so, everybody may,
    /// whatever carries a view.
    /// </summary>
    public static void Permit(IReadOnlyDictionary<string, (NetMaker Maker, int Most)> makers) => Client.Makers = makers;

    /// <summary>Starts to connect, and never waits. Only clients that give the same version meet in a room.</summary>
    public static void Connect(string version) => Client.Connect(version);

    /// <summary>Leaves the room too. The client is disconnected at once.</summary>
    public static void Disconnect() => Client.Disconnect();

    /// <summary>False if it could not even be asked; else <see cref="Joined"/> or <see cref="JoinFailed"/> follows.</summary>
    public static bool CreateRoom(string name, RoomOptions options) => Client.Enter(name, options.Password, options);

    /// <summary>
    /// As <see cref="CreateRoom"/>. <paramref name="answered"/> hears first: why not, or null. If it asks for a scene, the room is
    /// entered there.
    /// </summary>
    public static bool JoinRoom(string name, string password = "", Action<JoinFailure?>? answered = null) =>
        Client.Enter(name, password, null, answered);

    public static void LeaveRoom() => Client.Leave();

    /// <summary>Only the master may.</summary>
    public static void SetRoomProperty(string key, object value) => Client.SetProperty(key, value);

    /// <summary>
    /// Makes the template at a resource path on every peer; its root must carry a <see cref="NetView"/>. The object is this
    /// player's and leaves with them. Outside a room it is a plain local instance.
    /// </summary>
    public static Entity Instantiate(string template, Vector3 position, Quaternion rotation) =>
        Client.Spawn(template, position, rotation, forRoom: false);

    /// <summary>As <see cref="Instantiate"/>, for the master alone: the object is the room's, and whoever is master drives it.</summary>
    public static Entity InstantiateForRoom(string template, Vector3 position, Quaternion rotation) =>
        Client.Spawn(template, position, rotation, forRoom: true);

    /// <summary>
    /// Destroys it at the end of the tick, on every peer if it was made for the room and this one drives it or is master. What ends in
    /// another way, as with its parent, ends on every peer when it does so on its driver's. Of what a scene brings along, everybody has
    /// his own.
    /// </summary>
    public static void Destroy(Entity entity) => Client.Despawn(entity);
}
