using System.Globalization;

// Who takes part in a team battle: bots, spectators and the votes that send a player away.
public partial class sc_game
{
    private const float VoteSeconds = 30;
    private const int SmallestVotingRoom = 4;
    private const int BanMinutes = 10;
    private const int LongestVoteReason = 200;

    public void AddBot()
    {
        if (!HasAuthority || !game_mod.HasBots || bots >= max_bots)
        {
            return;
        }

        Enlist(CreateBot(bots));
        bot_team = (bot_team + 1) % team.Count;
        bots++;
        PublishBotCount();
    }

    public void RemBot()
    {
        if (!HasAuthority || !game_mod.HasBots)
        {
            return;
        }

        int index = all_player_info.FindIndex(record => record.Alive() && !record.player);
        if (index < 0)
        {
            bots = 0;
        }
        else
        {
            var bot = all_player_info.TakeAt(index);
            bot.KillNet();
            bot.DestroyObjectNet();
            bots--;
            bot_team = (bot_team + team.Count - 1) % team.Count;
        }

        PublishBotCount();
    }

    /// <summary>Takes the local player out of the battle to watch, or brings him back into the first team.</summary>
    public void Spectator()
    {
        if (!player_info.Alive())
        {
            return;
        }

        bool leaves = player_info.team >= 0;
        SetTeam(leaves ? team.Count : 0);
        if (leaves && script_man.Alive())
        {
            KillOutright(script_man);
        }
    }

    /// <summary>Kills a soldier with nobody to blame.</summary>
    public static void KillOutright(sc_man soldier) =>
        soldier.Damage(100000, Vector3.Zero, 0, null, HitSide.FromPosition, EnumDamageType.none);

    /// <summary>Takes the official mark off the room.</summary>
    public void AdminFalse()
    {
        admin_master_client = false;
        script_network.master_client = true;
        Network.SetRoomProperty(RoomProperties.OfficialKey, 0);
    }

    /// <summary>Proposes to kick or ban a player.</summary>
    public void Vote(NetPlayer _player, string _reason, EnumVoteType _type)
    {
        string voter = script_info_simple.prifile_info.name;
        if (!net_view.TrySend(nameof(VoteNet), NetTarget.Master, _player, _reason, voter, _type))
        {
            VoteNet(_player, _reason, voter, _type);
        }
    }

    [Remote(Caller.Anyone)]
    public void VoteNet(NetPlayer _player, string _reason, string _voter, EnumVoteType _type)
    {
        var accused = FindPlayerInfo(_player);
        if (!HasAuthority || vote_player.vote || !accused.Alive() || _type is not (EnumVoteType.kick or EnumVoteType.ban))
        {
            return;
        }

        VoteFalse();
        vote_player.player_info = accused;
        vote_player.type = _type;
        vote_player.vote = true;
        vote_player.timer = VoteSeconds;
        voters.UnionWith(Network.Players.Append(Network.LocalPlayer).Select(player => player.Number));

        // The room vouches for the sender; the name in the call is only his word.
        script_network.InfoAdd(EnumInfoAdd.vote, Network.Sender.Name, "", false);
        string reason = PlainReason(_reason);
        if (!net_view.TrySend(nameof(VoteWindowNet), NetTarget.All, accused.profile_name, reason, _type))
        {
            VoteWindowNet(accused.profile_name, reason, _type);
        }
    }

    [Remote(Caller.Master)]
    public void VoteWindowNet(string _name, string _reason, EnumVoteType _type)
    {
        if (script_input.Alive())
        {
            script_input.OpenVoteWindow(PeerText.Plain(_name), PlainReason(_reason), _type);
        }
    }

    /// <summary>Agrees to the running vote.</summary>
    public void VotePlus()
    {
        if (!net_view.TrySend(nameof(VotePlusNet), NetTarget.Master))
        {
            VotePlusNet();
        }
    }

    [Remote(Caller.Anyone)]
    public void VotePlusNet()
    {
        var accused = vote_player.player_info;
        int voter = Network.Sender.Number;
        if (!HasAuthority || !vote_player.vote || !accused.Alive() || !voters.Contains(voter) || !agreedVoters.Add(voter))
        {
            return;
        }

        vote_player.vote_count++;

        // Whoever came later does not count on either side, or one man could come back again and again until he has enough.
        int players = Network.Players.Count(player => voters.Contains(player.Number));
        if (players < SmallestVotingRoom || vote_player.vote_count < players / 2)
        {
            return;
        }

        if (vote_player.type == EnumVoteType.kick)
        {
            accused.NV_K();
        }
        else
        {
            accused.BanMin(BanMinutes);
        }

        VoteFalse();
    }

    public void VoteFalse()
    {
        vote_player.player_info = null;
        vote_player.type = EnumVoteType.none;
        vote_player.vote = false;
        vote_player.timer = 0;
        vote_player.vote_count = 0;
        voters.Clear();
        agreedVoters.Clear();
    }

    /// <summary>Rooms keep their map: there is nothing to vote on.</summary>
    public void VoteMap()
    {
    }

    /// <summary>The record of a person in the room.</summary>
    public sc_player_info? FindPlayerInfo(NetPlayer _player)
    {
        foreach (var record in all_player_info)
        {
            if (record.Alive() && record.player && record.net_view.Alive() && record.net_view.Owner == _player)
            {
                return record;
            }
        }

        return null;
    }

    /// <summary>Sorts the records into their teams and the spectators, and counts who is left alive.</summary>
    public void SortList()
    {
        spector_player.Clear();
        foreach (var side in team)
        {
            side.player_info.Clear();
            side.leave_count = 0;
        }

        all_player_info.DropDestroyed();
        foreach (var record in all_player_info)
        {
            if (team.HasIndex(record.team))
            {
                team[record.team].player_info.Add(record);
                team[record.team].leave_count += record.death ? 0 : 1;
            }
            else
            {
                spector_player.Add(record);
            }
        }
    }

    private void CreateStartingBots()
    {
        // A creator who left in the middle of it has made some already.
        var found = all_player_info.FindAll(static record => record.Alive() && !record.player);
        for (int number = 0; number < bots; number++)
        {
            Enlist(found.HasIndex(number) ? found[number] : CreateBot(number));
            bot_team = bot_team == 0 && team.Count > 1 ? 1 : 0;
        }
    }

    private void Enlist(sc_player_info bot)
    {
        bot.team = bot_team;
        if (bot.net_view.Alive())
        {
            bot.net_view.SendState();
        }
    }

    private sc_player_info CreateBot(int number) =>
        script_network.AddPlayerInfo($"Bot {Rand.Range(0, 1000)}", number.ToString(CultureInfo.InvariantCulture), false);

    /// <summary>The master has left, and this client is the next one.</summary>
    private void TakeOverRoom()
    {
        // The last master may have gone while the bots were taking the field. Later in the round the fallen must not get a second life.
        create_units = round_condition == EnumRoundCondition.play && !IsEntryOpen;
        bots = all_player_info.Count(static record => record.Alive() && !record.player);
        bot_team = bots % team.Count;

        // Horses and engines that he has only just heard of join their side's spares with their first tick; before it, all seem lost.
        create_timer = 1;
    }

    private void PublishBotCount()
    {
        if (Network.InRoom)
        {
            Network.SetRoomProperty(RoomProperties.BotsKey, bots);
        }
    }

    private void RunVoteTimer()
    {
        if (vote_player.timer <= 0)
        {
            return;
        }

        vote_player.timer -= DeltaTime;
        if (vote_player.timer <= 0)
        {
            VoteFalse();
        }
    }

    private static string PlainReason(string reason) =>
        Drel.Functions.CheckText(reason) == Drel.EnumCheckText.Normal ? PeerText.Plain(reason, LongestVoteReason) : "";
}
