// The state machine of rounds and games: buy, play, cheer, clear.
public partial class sc_game
{
    private const float CheerSeconds = 10;
    private const float ClearSeconds = 10;
    private const float RestartLockSeconds = 30;
    private const float LatestCheerSeconds = 5;

    /// <summary>How long a round without lives waits for those who have not taken the field yet.</summary>
    private const float EntrySeconds = 15;

    /// <summary>Stands in place of a team's number when a round or a game is a draw.</summary>
    private const int Nobody = -1;

    /// <summary>So many draws in a row end a game, or two sides that never meet would play for ever.</summary>
    private const int MostDraws = 3;

    /// <summary>The rounds in a row that nobody has lost. Everybody counts them, as anybody may be the next master.</summary>
    private int draws;

    protected override void OnFrame()
    {
        DeltaTime = Time.Delta;
        if (!start_game && Network.InRoom)
        {
            StartGame();
        }

        if (!start_game)
        {
            return;
        }

        if (game_mod != EnumGameMod.Empty)
        {
            FinishSetUp();
        }

        OfferChoiceWindows();
        if (pause)
        {
            return;
        }

        if (HasAuthority)
        {
            if (isGuest)
            {
                isGuest = false;
                TakeOverRoom();
            }

            RunVoteTimer();
            RunRound();
            RunPhaseTimer();
            EndGameWhenDecided();
        }
        else
        {
            isGuest = true;
        }

        RunOnEveryClient();
    }

    /// <summary>Resets what each client keeps for itself when a round starts.</summary>
    [Remote(Caller.Master)]
    public void StartModALL()
    {
        if (game_mod.HasBots)
        {
            OfferWindow(EnumWindow.none);
            GarbageClear();
            all_player_info.ForEach(static record => record.AwaitEntry());
            if (!game_setting.static_spawn)
            {
                TurnSpawnAreasToEachOther();
            }
        }

        start_mod_all = true;
        if (Network.IsConnected)
        {
            can_restart_timer = RestartLockSeconds;
        }
    }

    public void StartRound()
    {
        game_condition = EnumGameCondition.play;
        EnterFirstPhase();
        foreach (var record in all_player_info)
        {
            if (!record.Alive())
            {
                continue;
            }

            if (game_mod == EnumGameMod.Standard && !record.player)
            {
                record.AddMoney(RoundMoneyOf(record));
            }

            record.StartRound();
        }

        if (game_setting.bomb.Alive())
        {
            game_setting.bomb.Base();
        }

        foreach (var side in team)
        {
            if (side.script_flag.Alive())
            {
                side.script_flag.FlagBase();
            }
        }

        AnnounceRoundStart();
    }

    /// <summary>Ends the buy phase.</summary>
    public void PlayGame()
    {
        if (HasAuthority && game_mod == EnumGameMod.Standard && round_condition == EnumRoundCondition.buy)
        {
            round_condition = EnumRoundCondition.play;
            game_timer = CurrentMode.game_timer;
        }
    }

    /// <summary>Ends the buy phase offline, where it waits for the player.</summary>
    public void PlayGameOffline()
    {
        if (!Network.IsConnected)
        {
            PlayGame();
        }
    }

    /// <summary>Ends the running round, or in the modes without lives the game, early.</summary>
    public void Restart()
    {
        if (!HasAuthority || round_condition != EnumRoundCondition.play || game_mod.IsFieldBattle)
        {
            return;
        }

        if (game_mod == EnumGameMod.Standard)
        {
            WinnerRound();
        }
        else
        {
            Winner();
        }
    }

    /// <summary>Ends the round by head count: the team with the most soldiers wins, the one with the fewest loses a point.</summary>
    public void WinnerRound()
    {
        if (!game_mod.HasRounds)
        {
            return;
        }

        int winner = TeamWithMost(static side => side.man.Count);
        int loser = TeamWithMost(static side => -side.man.Count);
        if (winner == loser)
        {
            winner = loser = Nobody;
        }

        EndRound(winner, loser);
        AnnounceRoundWinner();
    }

    /// <summary>Ends the round as a bomb or a flag has decided it.</summary>
    public void WinnerRound(int _team_win, int _team_lose)
    {
        if (!game_mod.HasRounds || !team.HasIndex(_team_win) || !team.HasIndex(_team_lose))
        {
            return;
        }

        EndRound(_team_win, _team_lose);
        if (team[_team_lose].score < 1)
        {
            Winner();
        }
        else
        {
            AnnounceRoundWinner();
        }
    }

    /// <summary>Ends the game; a new one starts when the scene has been cleared.</summary>
    public void Winner()
    {
        if (!game_mod.HasRounds)
        {
            return;
        }

        ClearScene();
        game_condition = EnumGameCondition.restart_game;
        game_timer = ClearSeconds;
        int leader = TeamWithMost(static side => side.score);
        team_winner = team.HasIndex(leader) && team[leader].score > 0 ? leader : Nobody;
        script_network.TellPhase();
        if (!net_view.TrySend(nameof(WinnerNet), NetTarget.All, team_winner))
        {
            WinnerNet(team_winner);
        }
    }

    [Remote(Caller.Master)]
    public void WinnerRoundNet(int _team)
    {
        if (_team != Nobody && !team.HasIndex(_team))
        {
            return;
        }

        team_winner = _team;
        draws = _team == Nobody ? draws + 1 : 0;
        ShowRoundWinner();
        if (!player_info.Alive())
        {
            return;
        }

        if (game_mod == EnumGameMod.Standard)
        {
            AddMoneyInfo(RoundMoneyOf(player_info), true);
        }

        if (_team == Nobody)
        {
            return;
        }

        if (game_mod == EnumGameMod.CaptureFlag)
        {
            PlaySoundLanguage(team_info[_team].flag_scored);
        }
        else
        {
            PlaySoundEffect(player_info.team == _team ? EnumSoundEffect.winner_round : EnumSoundEffect.loser_round, 1);
        }
    }

    [Remote(Caller.Master)]
    public void WinnerNet(int _team)
    {
        if (_team == Nobody || team.HasIndex(_team))
        {
            team_winner = _team;
            draws = 0;

            // Whatever state may still come late: a guest who may choose again must not have the choice put before the winners.
            round_condition = EnumRoundCondition.clear_scene;
            OfferWindow(EnumWindow.winner);
        }
    }

    public void CheerMans()
    {
        if (!team.HasIndex(team_winner))
        {
            return;
        }

        foreach (var soldier in team[team_winner].man)
        {
            if (soldier.Alive() && !soldier.death)
            {
                soldier.Invoke(nameof(sc_man.CheeringPlayer), Rand.Range(0, LatestCheerSeconds));
            }
        }
    }

    public void EndCheer()
    {
        game_condition = EnumGameCondition.restart_round;
        ClearScene();
        game_timer = ClearSeconds;
    }

    private void FinishSetUp()
    {
        if (Network.IsConnected && !Network.InRoom)
        {
            return;
        }

        if (load_units && scrip_fight.Alive())
        {
            scrip_fight.LoadFightUnits();
        }

        load_units = false;
        if (!create_game && Network.InRoom && round_condition != EnumRoundCondition.none)
        {
            // The room tells everybody its state before it makes him master: who has heard none has a battle to create.
            create_game = isGuest = true;
        }
        else if (!create_game && HasAuthority)
        {
            CreateGame();
        }

        if (!start_mod_all)
        {
            StartModALL();
        }

        if (admin_master_client && platform != EnumPlatform.pc && Network.IsConnected && Network.IsMaster)
        {
            AdminFalse();
        }
    }

    private void StartTeamGame()
    {
        ChooseLandscape();
        EnterFirstPhase();
        int areas = game_setting.spawn_area.Length;
        if (create_game)
        {
            spawn_area = (spawn_area + 1) % areas;
            current_team = (current_team + 1) % team.Count;
        }
        else
        {
            current_team = CurrentMode.start_team;
        }

        if (game_setting.bomb.Alive())
        {
            game_setting.bomb.SetTeam(current_team);
        }

        for (int index = 0; index < team.Count; index++)
        {
            var side = team[index];
            side.score = CurrentMode.score;
            side.spawn_area_index = (index + spawn_area) % areas;
            if (side.script_flag.Alive())
            {
                side.script_flag.SetBasePoint(side.spawn_area_index);
                side.script_flag.FlagBase();
            }
        }

        foreach (var record in all_player_info)
        {
            if (record.Alive())
            {
                record.Reset();
            }
        }

        AnnounceRoundStart();
    }

    private void EnterFirstPhase()
    {
        if (game_mod != EnumGameMod.Standard)
        {
            round_condition = EnumRoundCondition.play;
            game_timer = CurrentMode.game_timer;
            return;
        }

        round_condition = EnumRoundCondition.buy;
        if (Network.IsConnected)
        {
            game_timer = CurrentMode.buy_timer;
        }
    }

    private void AnnounceRoundStart()
    {
        if (!net_view.TrySend(nameof(StartModALL), NetTarget.All))
        {
            StartModALL();
        }

        create_units = false;
        create_timer = 1;
    }

    private void AnnounceRoundWinner()
    {
        script_network.TellPhase();
        if (!net_view.TrySend(nameof(WinnerRoundNet), NetTarget.All, team_winner))
        {
            WinnerRoundNet(team_winner);
        }
    }

    private void EndRound(int winner, int loser)
    {
        round_condition = EnumRoundCondition.cheer;
        game_timer = CheerSeconds;
        team_winner = winner;
        if (loser != Nobody)
        {
            team[loser].score--;
        }

        CheerMans();
    }

    /// <summary>The round has just begun, and who has not stood in it yet may still take the field.</summary>
    private bool IsEntryOpen => CurrentMode.game_timer - game_timer < EntrySeconds;

    private int RoundMoneyOf(sc_player_info record) =>
        record.team >= 0 && record.team == team_winner ? CurrentMode.winner_money : CurrentMode.loser_money;

    /// <summary>The team that has more than every other; <see cref="Nobody"/> when the most is shared.</summary>
    private int TeamWithMost(Func<ClassTeam, int> amount)
    {
        int first = Nobody;
        int most = int.MinValue;
        for (int index = 0; index < team.Count; index++)
        {
            if (!HasMembers(index))
            {
                continue;
            }

            int its = amount(team[index]);
            if (its >= most)
            {
                (first, most) = (its > most ? index : Nobody, its);
            }
        }

        return first;
    }

    /// <summary>A team that no player or bot belongs to takes no part in the result.</summary>
    private bool HasMembers(int teamIndex)
    {
        foreach (var record in all_player_info)
        {
            if (record.Alive() && record.team == teamIndex)
            {
                return true;
            }
        }

        return false;
    }

    private void TurnSpawnAreasToEachOther()
    {
        var areas = game_setting.spawn_area;
        if (areas.Length < 2)
        {
            return;
        }

        var own = areas[spawn_area % areas.Length].area;
        var other = areas[(spawn_area + 1) % areas.Length].area;
        if (own.Length > 0 && other.Length > 0)
        {
            TurnTowards(own[0].Entity, other[0].Entity);
            TurnTowards(other[0].Entity, own[0].Entity);
        }
    }

    private static void TurnTowards(Entity area, Entity target) =>
        area.Euler = area.Euler.WithY(Quaternion.Look(target.Position - area.Position).Euler.Y);

    private void RunRound()
    {
        if (round_condition == EnumRoundCondition.clear_scene)
        {
            ClearOneOfEach();
        }
        else if (round_condition == EnumRoundCondition.buy && player_info.Alive() && player_info.team < 0)
        {
            // Offline the buy phase waits for the player to enter, which a spectator never does.
            PlayGameOffline();
        }
        else if (round_condition == EnumRoundCondition.play && game_mod.IsTeamMode)
        {
            PlayTeamRound();
        }
    }

    private void PlayTeamRound()
    {
        if (game_mod != EnumGameMod.Standard)
        {
            RespawnNextBot();
        }
        else if (!create_units)
        {
            SpawnNextBotOfRound();
        }
        else
        {
            EndRoundWhenWipedOut();
        }

        if (round_condition == EnumRoundCondition.play)
        {
            RunTopUp();
        }
    }

    private void EndRoundWhenWipedOut()
    {
        for (int index = 0; index < team.Count; index++)
        {
            if (team[index].man.Count == 0 && HasMembers(index) && !AwaitsAnyone(index))
            {
                WinnerRound();
                return;
            }
        }
    }

    /// <summary>A team is not beaten while one of its players has had no time to enter, or has come but is not counted yet.</summary>
    private bool AwaitsAnyone(int teamIndex)
    {
        foreach (var record in all_player_info)
        {
            if (record.Alive() && record.player && record.team == teamIndex
                && (record.awaited && IsEntryOpen || record.script_man.Alive() && !record.script_man.death))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>A game is over with a team's last point, however it was lost: men also fall while a round is cheered.</summary>
    private void EndGameWhenDecided()
    {
        if (game_mod.IsTeamMode && round_condition is EnumRoundCondition.play or EnumRoundCondition.cheer
            && (draws >= MostDraws || team.Exists(static side => side.score < 1)))
        {
            Winner();
        }
    }

    private void RunPhaseTimer()
    {
        // Campaign battles, arenas and towns are ended by their own controllers, never by the clock.
        if (game_mod.IsCampaignLike || round_condition == EnumRoundCondition.none)
        {
            return;
        }

        // Shopping and playing may last as long as they like; what comes after a round always ends.
        if (game_timer <= 0 && round_condition is EnumRoundCondition.buy or EnumRoundCondition.play)
        {
            return;
        }

        game_timer -= DeltaTime;
        if (game_timer > 0)
        {
            return;
        }

        game_timer = 0;
        switch (round_condition)
        {
            case EnumRoundCondition.buy:
                PlayGame();
                break;
            case EnumRoundCondition.play:
                WinnerRound();
                break;
            case EnumRoundCondition.cheer:
                EndCheer();
                break;
            case EnumRoundCondition.clear_scene when game_condition == EnumGameCondition.restart_game:
                StartMod();
                break;
            case EnumRoundCondition.clear_scene:
                StartRound();
                break;
        }
    }
}
