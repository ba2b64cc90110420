/// <summary>The kind of a line in the battle's feed.</summary>
public enum EnumInfoAdd
{
    text = 0,
    join = 1,
    left = 2,
    ban = 3,
    vote = 4,
}

/// <summary>
/// The room manager: watches the connection, makes the players' records, carries chat and streams the master's battle state.
/// </summary>
public partial class sc_net_work : Component, INetStreamed
{
    private const int LongestChatLine = 200;
    private const int ChatLinesKept = 200;
    private const float ShortestMatch = 5;

    public sc_game script_game;
    public sc_info_simple script_info_simple;

    /// <summary>The local player's record.</summary>
    public sc_player_info? player_info;

    /// <summary>The service was seen connected, and its loss has not been dealt with yet.</summary>
    public bool connected;
    public bool master_client;
    public Template player_info_template;

    /// <summary>Who may have which template made on every peer.</summary>
    public IReadOnlyDictionary<string, (NetMaker Maker, int Most)> makers;

    /// <summary>0 chat, 2 left and banned, 3 joined.</summary>
    public Color[] color_network = [];
    public float ban_list_timer;

    // For a scene's author; no rule reads these.
    public sc_info script_info;
    public bool joined;
    public List<ClassBanList> ban_list = [];

    private NetView? view;
    private int toldPhase;

    /// <summary>The land as the master last changed it, and when he may do so again.</summary>
    private string? land;
    private float nextLand;

    public void StartOptions() => view = NetObjects.ViewWhenOnline(Entity);

    /// <summary>Brings the local player into a team battle.</summary>
    public void AddPlayer()
    {
        AddPlayerInfo(ProfileName, script_info_simple.prifile_info.id, true);
        if (Network.IsConnected)
        {
            InfoAdd(EnumInfoAdd.join, ProfileName, "", true);
        }

        Invoke(nameof(CheckStartBan), 3);
        joined = true;
    }

    /// <summary>Makes the record of the local player or of a bot.</summary>
    public sc_player_info AddPlayerInfo(string _name, string _id, bool _player)
    {
        var holder = _player
            ? NetObjects.CreateOwn(player_info_template, Vector3.Zero, Quaternion.Identity)
            : NetObjects.CreateForRoom(player_info_template, Vector3.Zero, Quaternion.Identity);
        var record = holder.Get<sc_player_info>()!;
        record.script_game = script_game;
        record.profile_name = _name;
        record.profile_id = _id;
        record.player = record.player_controll = _player;
        record.money = script_game.CurrentMode.start_money;
        if (_player)
        {
            player_info = script_game.player_info = record;
            record.avatar = script_info_simple.prifile_info.avatar;
        }

        record.SendParams();
        return record;
    }

    /// <summary>Sends a line to everyone. With the ban check, whoever tries to break the others' screens is sent to the menu.</summary>
    public void InfoAdd(EnumInfoAdd _type, string _name, string _text, bool _check_ban)
    {
        if (_check_ban && EitherIs(Drel.EnumCheckText.Ban, _name, _text))
        {
            GiveUp(MenuText.KickedOut);
        }
        else if (!EitherIs(Drel.EnumCheckText.Skip, _name, _text)
            && !view.TrySend(nameof(InfoAddNet), NetTarget.All, (int)_type, _name, _text))
        {
            InfoAddNet((int)_type, _name, _text);
        }
    }

    [Remote(Caller.Anyone)]
    public void InfoAddNet(int _type, string _name, string _text)
    {
        var kind = (EnumInfoAdd)_type;
        if (view.Alive() && kind is EnumInfoAdd.left or EnumInfoAdd.vote && !Network.Sender.IsMaster)
        {
            return;
        }

        // Everybody speaks under the name that the service knows him by; only the master tells of others.
        string name = view.Alive() && kind is not (EnumInfoAdd.left or EnumInfoAdd.vote) ? Network.Sender.Name : _name;
        if (!EitherIs(Drel.EnumCheckText.Skip, name, _text) && !EitherIs(Drel.EnumCheckText.Ban, name, _text))
        {
            ShowLine(kind, Functions.GetColorText(PeerText.Plain(name), Color.Green), _text);
        }
    }

    /// <summary>Gives up a lost connection and tells the menu why the player is back.</summary>
    public void Disconnect() => GiveUp(Network.Trouble == NetTrouble.Flood ? MenuText.ServerFlood : MenuText.NoConnection);

    public void LeaveForMenu()
    {
        if (Network.InRoom)
        {
            Network.LeaveRoom();
        }

        script_info_simple.LoadScene(EnumModScene.Menu, false);
    }

    /// <summary>
    /// Tells at once, and surely, what has changed in the battle but for its clock: whatever moment the master leaves in, the next one
    /// goes on from there.
    /// </summary>
    /// <remarks>
    /// A round's end is told before it is announced, or he might take a lost point back; a start behind its announcement, or he might
    /// go on with what nobody is ready for.
    /// </remarks>
    public void TellPhase()
    {
        if (!Network.IsMaster || !view.Alive() || PhaseOf(script_game) is var phase && phase == toldPhase)
        {
            return;
        }

        toldPhase = phase;

        // What the sides fight over comes first: the last round's bomb must not decide a new one.
        Tell(script_game.game_setting.bomb);
        script_game.team.ForEach(static side => Tell(side.script_flag));
        view.SendState();

        static void Tell(Component? thing)
        {
            if (thing.Alive() && thing.Get<NetView>() is { } told)
            {
                told.SendState();
            }
        }
    }

    public void WriteStream(NetStream stream)
    {
        stream.Write((int)script_game.game_mod);
        stream.Write((int)script_game.round_condition);
        stream.Write((int)script_game.game_condition);
        stream.Write(script_game.spawn_area);
        stream.Write(script_game.current_team);
        stream.Write(script_game.game_timer);
        stream.Write(script_game.level_info.landscape_info ?? "");
        stream.Write(script_game.script_weather.Alive() ? (int)script_game.script_weather.weather : -1);
        foreach (var side in script_game.team)
        {
            stream.Write(side.score);
            stream.Write(side.spawn_area_index);
        }
    }

    public void ReadStream(NetStream stream)
    {
        var game = script_game;
        int areas = game.game_setting.spawn_area.Length;
        bool isPlayed = game.round_condition is not (EnumRoundCondition.none or EnumRoundCondition.clear_scene);
        var mode = (EnumGameMod)stream.ReadInt();
        game.game_mod = Enum.IsDefined(mode) && mode > 0 && mode.IsTeamMode ? mode : game.game_mod;
        game.round_condition = stream.ReadMember(game.round_condition);
        game.game_condition = stream.ReadMember(game.game_condition);
        game.spawn_area = stream.ReadIndex(areas, game.spawn_area);
        game.current_team = stream.ReadIndex(game.team.Count, game.current_team);
        game.game_timer = Math.Max(0, stream.ReadFloat());
        HearOfLand(stream.ReadString(), isPlayed);
        if (game.script_weather.Alive())
        {
            game.script_weather.weather = stream.ReadMember(game.script_weather.weather);
        }
        else
        {
            stream.ReadInt();
        }

        for (int index = 0; index < game.team.Count && stream.Remaining >= 2; index++)
        {
            game.team[index].score = stream.ReadInt();
            game.team[index].spawn_area_index = stream.ReadIndex(areas, game.team[index].spawn_area_index);
        }
    }

    protected override void OnCreate()
    {
        StartOptions();
        Network.Permit(makers);
        Network.Joined += OnJoined;
        Network.JoinFailed += failure => GiveUp(Lobby.WhyRefused(failure));
        Network.PlayerLeft += OnPlayerLeft;
    }

    protected override void OnFrame()
    {
        if (Network.IsMaster)
        {
            RunBanListTimer();
        }

        if (connected)
        {
            if (!Network.IsConnected)
            {
                Disconnect();
            }

            master_client = Network.IsMaster;
        }
        else if (Network.IsConnected && !SceneLoader.IsLoading)
        {
            script_game.connected = connected = true;
        }
    }

    protected override void OnLateFrame() => TellPhase();

    private string ProfileName => script_info_simple.prifile_info.name;

    private static bool EitherIs(Drel.EnumCheckText verdict, string name, string text) =>
        Drel.Functions.CheckText(name) == verdict || Drel.Functions.CheckText(text) == verdict;

    /// <summary>Leaves against the player's will; the menu tells him why.</summary>
    private void GiveUp(MenuText why)
    {
        script_game.connected = connected = false;
        Prefs.SetString(sc_main_menu.MessageKey, script_game.language[why]);
        LeaveForMenu();
    }

    /// <summary>
    /// The game stands still while it builds another land, and hides what is open. So it does that when a match begins, however often
    /// the master may change his mind.
    /// </summary>
    private void HearOfLand(string told, bool isPlayed)
    {
        bool isFirst = land is null;
        if (told != land && (isFirst || !isPlayed && Time.Now >= nextLand))
        {
            land = told;
            nextLand = isFirst ? 0 : Time.Now + ShortestMatch;
        }

        script_game.level_info.landscape_info = land;
    }

    /// <summary>All of the battle's state that changes at once, and not little by little.</summary>
    private static int PhaseOf(sc_game game)
    {
        var phase = new HashCode();
        phase.Add(game.round_condition);
        phase.Add(game.game_condition);
        phase.Add(game.spawn_area);
        phase.Add(game.current_team);
        foreach (var side in game.team)
        {
            phase.Add(side.score);
        }

        return phase.ToHashCode();
    }

    private void OnPlayerLeft(NetPlayer player)
    {
        // The master counted the votes, so another vote may be called at once.
        if (player.WasMaster)
        {
            script_game.can_votekick_timer = 0;
        }

        if (script_game.script_input.Alive())
        {
            script_game.script_input.EndVote(player.WasMaster ? null : PeerText.Plain(player.Name));
        }

        if (Network.IsMaster)
        {
            InfoAdd(EnumInfoAdd.left, player.Name, "", false);
        }
    }

    private void ShowLine(EnumInfoAdd kind, string name, string text)
    {
        var words = script_game.language;
        switch (kind)
        {
            case EnumInfoAdd.text:
                ShowChat($"{name}: {PeerText.Plain(text, LongestChatLine)}");
                break;
            case EnumInfoAdd.join:
                script_game.InfoAdd(sc_language.Join(name, " ", words[MenuText.Joined]), color_network[3]);
                break;
            case EnumInfoAdd.left:
                script_game.InfoAdd(sc_language.Join(name, " ", words[MenuText.Left]), color_network[2]);
                break;
            case EnumInfoAdd.ban:
                script_game.InfoAdd(sc_language.Join(name, " ", words[MenuText.Banned]), color_network[2]);
                break;
            case EnumInfoAdd.vote:
                script_game.InfoAdd(sc_language.Join(name, " ", words[MenuText.StartsVote]), Color.Yellow);
                break;
        }
    }

    private void ShowChat(string line)
    {
        script_game.InfoAdd(line, color_network[0]);
        script_game.chat.Add(line);
        if (script_game.chat.Count > ChatLinesKept)
        {
            script_game.chat.RemoveAt(0);
        }
    }
}
