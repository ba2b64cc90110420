using System.Globalization;

/// <summary>Runs an arena: a show fight until the player pays, then his rounds, his bet and his prize.</summary>
public partial class sc_arena : Component
{
    private const int FighterClan = 8;
    private const int FamePerRound = 5;
    private const int FameForVictory = 20;
    private const float PauseSeconds = 5;
    private const float InfoSeconds = 4;

    /// <summary>A round is running and can be decided.</summary>
    public bool start_fight;

    /// <summary>The prize; the entry fee is a tenth of it.</summary>
    public int profit;

    /// <summary>What somebody who comes without a campaign may spend.</summary>
    public int visitor_purse;
    public int type_index;
    public int round_index;

    /// <summary>The player's kills in this round.</summary>
    public int kills;
    public int bet;
    public ClassArenaType current_type = new() { round = [new()] };

    /// <summary>Entry 0 is the show fight.</summary>
    public ClassArenaType[] type = [];
    public ClassTransform[] spawn_pints = [];

    /// <summary>The free places of both sides.</summary>
    public List<ClassTransformList> team_points = [];

    /// <summary>The spawn groups not yet handed out.</summary>
    public List<int> all_points = [];
    public Entity? _camera;
    public Entity? input_canvas_ob;
    public Entity gui;
    public Entity gui_bet;
    public gui_button2 but_exit;
    public gui_button2 but_quit;
    public gui_button2 but_fight;
    public gui_button2 but_bet_500;
    public gui_button2 but_bet_2500;
    public gui_button2 but_bet_5000;
    public gui_label lab_payment;
    public gui_label lab_profit;
    public gui_label lab_bet;
    public gui_label lab_info;
    public gui_label lab_money;
    public sc_game script_game;
    public sc_info script_info;
    public sc_language language;
    public sc_fight_info? script_fi;
    public float info_timer;
    public bool activate_gui;

    /// <summary>He has paid to enter. However it ends, there is no second tournament here until the town holds another.</summary>
    private bool entered;
    private (int Money, int Language)? labelled;

    public ClassArenaRound Round => current_type.round.AtOrNearest(round_index);

    private int Fee => profit / 10;

    /// <summary>Stages a show fight between this town's fighters.</summary>
    public void StartBotGame()
    {
        Log.Info("StartBotGame");
        type[0].man_0 = type[type_index].man_0;
        type[0].man_1 = type[type_index].man_1;
        StartGame(0);
    }

    public void StartPlayerGame()
    {
        Invoke(nameof(StartFight), 1);
        StartGame(type_index);
        if (round_index > 0)
        {
            script_game.AddFame(FamePerRound);
        }
    }

    public void StartGame(int _type)
    {
        current_type = type[_type];
        LoadPoints();
        for (int fighter = 0; fighter < Round.max_unit; fighter++)
        {
            bool secondSide = fighter >= Round.max_unit / 2;
            CreatePlayer(Rand.Pick(secondSide ? current_type.man_1 : current_type.man_0), secondSide, current_type.player && fighter == 0);
        }

        if (current_type.player)
        {
            ShowInfo(Round.winner ? language[CampaignText.EliminateAll]
                : string.Join(' ', language[CampaignText.EliminateAtLeast].Trim(), Round.win_kill,
                    language[Round.win_kill == 1 ? CampaignText.Opponent : CampaignText.Opponents].Trim()));
        }
    }

    /// <summary>Hands half of the spawn groups to each side.</summary>
    public void LoadPoints()
    {
        all_points = [.. Enumerable.Range(0, spawn_pints.Length)];
        team_points = [new(), new()];
        foreach (var side in team_points)
        {
            for (int group = 0; group < spawn_pints.Length / 2; group++)
            {
                side._transform.AddRange(spawn_pints[all_points.TakeAny()]._transform);
            }
        }
    }

    /// <summary>Puts one fighter on a free place; <paramref name="team"/> is true for side 1.</summary>
    public void CreatePlayer(int man, bool team, bool player)
    {
        int side = team ? 1 : 0;
        var place = team_points[side]._transform.TakeAny();
        script_game.CreateUnit(null, FighterClan, man, place.Position, place.Euler, player, side, null, 0, true, false);
        if (!player)
        {
            return;
        }

        if (_camera.Alive())
        {
            _camera.Rotation = place.Rotation;
        }

        ShowControls(true);
    }

    public void ActivateGUI() => ActivateGUI(true);

    public void ActivateGUI(bool activate)
    {
        gui.Active = activate;
        activate_gui = activate;
    }

    public void StartFight() => start_fight = true;

    public void NextRound()
    {
        bool survived = script_game.script_man.Alive() && !script_game.script_man.death;
        if (round_index >= current_type.round.Length - 1)
        {
            Winner(survived);
        }
        else if (!survived && (kills < Round.win_kill || Round.winner))
        {
            Winner(false);
        }
        else
        {
            ShowControls(false);
            kills = 0;
            script_game.RestartBattle();
            round_index++;
        }
    }

    public void Winner(bool win)
    {
        if (win)
        {
            script_game.AddMoney(profit + 2 * bet);
            script_game.AddFame(FameForVictory);
        }
        else
        {
            lab_info.gui_style!.TextColor = Color.Red;
        }

        ShowInfo(language[win ? CampaignText.Victory : CampaignText.Defeat]);
        Invoke(nameof(Quit), PauseSeconds);
    }

    public void Quit()
    {
        if (script_game.script_player.Alive())
        {
            script_game.script_player.Save();
        }

        Save();
        script_game.script_info_simple.LoadScene(script_fi.Alive() ? EnumModScene.GlobalMap : EnumModScene.Menu, script_fi.Alive());
    }

    /// <summary>Fee, bet and prize count however the player leaves. A visitor from no campaign leaves no trace in any slot.</summary>
    public void Save()
    {
        if (!script_fi.Alive())
        {
            return;
        }

        script_info.SaveTogether(() =>
        {
            script_info.SaveMain();
            if (entered && script_fi.FU_1 is [var town, ..])
            {
                script_info.EndTournament(town);
            }
        });
    }

    protected override void OnStart()
    {
        script_fi = SceneObjects.Find<sc_fight_info>("FightInfo");
        if (script_fi.Alive())
        {
            // Type 0 has no player in it: a town that names no arena of its own gets the first real one.
            type_index = Math.Clamp(script_fi.arena, 1, type.Length - 1);
        }
        else
        {
            script_info.AddMoney(visitor_purse - script_info.money);
        }

        Invoke(nameof(ActivateGUI), PauseSeconds);
        App.Ending += SaveAtClosing;
    }

    protected override void OnDestroy() => App.Ending -= SaveAtClosing;

    protected override void OnFrame()
    {
        WriteLabels();
        if (TakePress(but_fight) && script_info.CheckMoney(Fee))
        {
            ActivateGUI(false);
            entered = true;
            script_game.RestartBattle();
            script_game.AddMoney(-Fee);
        }

        TakeBet(but_bet_500, 500);
        TakeBet(but_bet_2500, 2500);
        TakeBet(but_bet_5000, 5000);
        EndRoundWhenDecided();
        HideInfoWhenRead();
        if (TakePress(but_exit) || TakePress(but_quit))
        {
            Quit();
        }

        if (activate_gui)
        {
            gui.Active = !script_game.script_windows.Alive() || script_game.script_windows.current_window == EnumWindow.none;
        }
    }

    private static bool TakePress(gui_button2 button)
    {
        bool pressed = button.down_pressed;
        button.down_pressed = false;
        return pressed;
    }

    private void SaveAtClosing(float _) => Save();

    private void TakeBet(gui_button2 button, int amount)
    {
        if (TakePress(button) && bet == 0 && script_info.CheckMoney(Fee + amount))
        {
            bet = amount;
            script_game.AddMoney(-amount);
            gui_bet.Active = false;
        }
    }

    private void EndRoundWhenDecided()
    {
        if (!start_fight || script_game.team[0].man.Count > 0 && script_game.team[1].man.Count > 0)
        {
            return;
        }

        script_game.team_winner = script_game.team[0].man.Count > 0 ? 0 : 1;
        script_game.CheerMans();
        Log.Info("NextRound");
        Invoke(nameof(NextRound), PauseSeconds);
        start_fight = false;
    }

    private void WriteLabels()
    {
        if (labelled == (script_info.money, language.language))
        {
            return;
        }

        labelled = (script_info.money, language.language);
        lab_money.text = script_info.money.ToString(CultureInfo.InvariantCulture);
        but_exit.text = language[EntranceText.Exit];
        but_fight.text = language[FightText.Fight];
        lab_payment.text = sc_language.Pair(language[TradeText.Fee], Fee);
        lab_profit.text = sc_language.Pair(language[TradeText.Profit], profit);
        lab_bet.text = language[CampaignText.BetOnYourself];
    }

    private void ShowInfo(string text)
    {
        lab_info.text = text;
        lab_info.Enabled = true;
        info_timer = 0;
    }

    private void HideInfoWhenRead()
    {
        if (lab_info.Enabled)
        {
            info_timer += Time.Delta;
            lab_info.Enabled = info_timer <= InfoSeconds;
        }
    }

    private void ShowControls(bool shown)
    {
        if (input_canvas_ob.Alive())
        {
            input_canvas_ob.Active = shown;
        }
    }

}
