/// <summary>What both forms of the online window know of the lobby.</summary>
public static class Lobby
{
    /// <summary>How long a room is given that was made although many stand empty.</summary>
    public const int PatienceMinutes = 3;

    private const int OnlineBots = 50;
    private const int BotsInBusyLobby = 10;

    /// <summary>With more bots than this in all rooms together, the lobby is busy.</summary>
    private const int BusyLobby = 300;

    public static Color StatusColor => ShownState == NetState.Disconnected ? Color.Red : Color.Green;

    public static string Status(sc_main_menu menu, int players) => menu.auto_create_game
        ? $"{ShownState}(A-{menu.script_info_simple.game_mod.ElementAtOrDefault(Prefs.GetInt("auto_create_mod"))?.mod})"
        : $"{ShownState} {players}";

    /// <summary>Says why the list of rooms is empty.</summary>
    public static MenuText WhyEmpty => Network.Trouble switch
    {
        NetTrouble.NoAnswer => MenuText.NoAnswer,
        NetTrouble.UnknownAddress => MenuText.UnknownAddress,
        NetTrouble.Flood => MenuText.ServerFlood,
        _ when Network.IsConnected => MenuText.NoRooms,

        // The menu tries at once and then every second, unless the machine has no network.
        _ => Network.State == NetState.Disconnected ? MenuText.NoConnection : MenuText.Connecting,
    };

    /// <summary>Calling again and again where nobody answers is not shown as progress.</summary>
    private static NetState ShownState => Network.Trouble == NetTrouble.None ? Network.State : NetState.Disconnected;

    /// <summary>0 for a room that this game can enter, more for one of a newer game, less for one of an older.</summary>
    public static int AgeOf(RoomInfo room, sc_main_menu menu)
    {
        int age = room.Properties.GetValueOrDefault("v") is float listed ? listed.CompareTo(menu.online_version) : -1;
        if (age != 0 || room.Version.Length == 0 || room.Version == menu.version)
        {
            return age;
        }

        return Version.TryParse(room.Version, out var theirs) && Version.TryParse(menu.version, out var own) && theirs > own ? 1 : -1;
    }

    /// <summary>Says why a room did not let the player in.</summary>
    public static MenuText WhyRefused(JoinFailure failure) => failure switch
    {
        JoinFailure.Full => MenuText.ServerFull,
        JoinFailure.WrongPassword => MenuText.WrongPassword,
        JoinFailure.NameTaken => MenuText.OtherGameName,
        JoinFailure.NoAnswer => MenuText.NoAnswer,
        _ => MenuText.GameClosed,
    };

    /// <summary>Turns to the server that the player has named, and remembers it.</summary>
    public static void TurnTo(sc_main_menu menu, string address)
    {
        if (address.Trim() != Network.Address)
        {
            Network.Address = address;
            menu.current_room = null;
            Prefs.Save();
        }

        menu.CheckInternet();
    }

    public static int MostBots(sc_main_menu menu) =>
        !menu.multiplayer ? RoomProperties.MostBots : menu.bots_count > BusyLobby ? BotsInBusyLobby : OnlineBots;

    /// <summary>Tells the menu how many bots and empty rooms there are; gives the number of players.</summary>
    public static int Count(sc_main_menu menu)
    {
        menu.bots_count = Network.Rooms.Sum(room => Math.Clamp(Number(room, RoomProperties.BotsKey) ?? 0, 0, RoomProperties.MostBots));
        menu.empty_servers = Network.Rooms.Count(room => room.PlayerCount <= 1);
        return Network.Rooms.Sum(room => room.PlayerCount);
    }

    /// <summary>A stranger's property, if it is a whole number.</summary>
    public static int? Number(RoomInfo room, string key) => room.Properties.GetValueOrDefault(key) as int?;
}
