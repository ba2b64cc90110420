// Leaving a room against one's will: kicks, this device's ban flags and the host who waits alone.
public partial class sc_net_work
{
    /// <summary>The preferences that bar this device from rooms while one is set.</summary>
    public static IReadOnlyList<string> BanFlags { get; } = ["KBV001", "KBV002", "KBV003"];

    private const float BanListSeconds = 10;

    /// <summary>Arms the timer after which a host whom nobody has joined gives up his room.</summary>
    public void CheckCloseServer()
    {
        int minutes = Prefs.GetInt(PrefKey.CloseServer);
        if (Network.IsMaster && minutes != 0)
        {
            Invoke(nameof(CloseServer), minutes * 60);
        }
    }

    public void CloseServer()
    {
        Prefs.SetInt(PrefKey.CloseServer, 0);
        if (Network.IsMaster && Network.PlayerCount < 2)
        {
            GiveUp(MenuText.GameClosed);
        }
    }

    public void CheckJoinToRoom()
    {
        if (BanFlags.Any(flag => Prefs.GetInt(flag) != 0))
        {
            GiveUp(MenuText.YouAreBanned);
        }
    }

    public void CheckJoinToRoomInvoke30Sec() => CheckJoinToRoom();

    public void CheckJoinToRoomInvoke1Min() => CheckJoinToRoom();

    public void CheckJoinToRoomInvoke2Min() => CheckJoinToRoom();

    /// <summary>Kicked by a vote.</summary>
    public void NV_K() => GiveUp(MenuText.KickedOut);

    public void KV001() => GiveUp(MenuText.KickedOut);

    public void KV002() => GiveUp(MenuText.KickedOut);

    public void KV003() => GiveUp(MenuText.KickedOut);

    /// <summary>Banned in front of everybody: the notice gets a second to go out.</summary>
    public void BV001()
    {
        Prefs.SetInt(BanFlags[0], 1);
        InfoAdd(EnumInfoAdd.ban, ProfileName, "", false);
        Invoke(nameof(CheckJoinToRoom), 1);
    }

    public void BV002() => BanSilently(BanFlags[1]);

    public void BV003() => BanSilently(BanFlags[2]);

    // Rooms keep no list of banned players: these are its places in the flow, and do nothing.
    public void LoadBanList() { }

    public void CheckBanList() { }

    public void CheckStartBan() { }

    public void AddBanList(string _name, string _id) { }

    public void RemoveBanList(string _id) { }

    public void Ban() { }

    public void BanMin(int _min) { }

    public void BanForever() { }

    public void UnBan() { }

    public void KickAll() { }

    private void OnJoined()
    {
        Log.Trace("Joined the room");
        CheckCloseServer();
        CheckJoinToRoom();
        Invoke(nameof(CheckJoinToRoomInvoke30Sec), 30);
        Invoke(nameof(CheckJoinToRoomInvoke1Min), 60);
        Invoke(nameof(CheckJoinToRoomInvoke2Min), 120);
    }

    private void BanSilently(string flag)
    {
        Prefs.SetInt(flag, 1);
        CheckJoinToRoom();
    }

    private void RunBanListTimer()
    {
        ban_list_timer += Time.Delta;
        if (ban_list_timer >= BanListSeconds)
        {
            ban_list_timer = 0;
            CheckBanList();
        }
    }

    /// <summary>A banned player.</summary>
    public class ClassBanList
    {
        public string name = "";
        public string id = "";
    }
}
