/// <summary>What both forms of the online window know of the lobby.</summary>
public static class Lobby
{
    /// <summary>Minutes after which a new room closes if nobody has come; 0 is never.</summary>
    public const string CloseServerKey = "close_server";

    /// <summary>How long a room is given that was made although many stand empty.</summary>
    public const int PatienceMinutes = 3;

    public const int WrongPasswordRow = 50;

    public static Color StatusColor => Network.State == NetState.Disconnected ? new Color(1, 0, 0, 1) : new Color(0, 1, 0, 1);

    public static string Status(sc_main_menu menu, int players) => menu.auto_create_game
        ? $"{Network.State}(A-{menu.script_info_simple.game_mod.ElementAtOrDefault(Prefs.GetInt("auto_create_mod"))?.mod})"
        : $"{Network.State} {players}";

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
