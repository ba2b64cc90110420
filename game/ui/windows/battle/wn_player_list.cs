/// <summary>The players and bots of a battle by team, with the spectator switch, the master's panel and the kick vote.</summary>
public class wn_player_list : sc_window
{
    public Template element_team_prefab;
    public Entity parent;
    public Entity admin_window;
    public Entity vote_buttons;
    public Entity restart_button;
    public Entity votekick_button;
    public Sprite? img_admin;
    public Sprite? img_bot;
    public Sprite?[] img_platform = [];
    public UiText t_spectator;

    /// <summary>A block for each team, then the spectators'.</summary>
    public List<ui_team_element> element_team = [];
    /// <summary>
    /// Tint for the button of a row whose player has player_controll set; other rows get white.
    /// </summary>
    public Color color_select;

    // For a scene's author; no rule reads this.
    public ui_player_element? select_element;

    private sc_game Game => script_windows.script_game;

    /// <summary>
    /// False with nothing chosen and false for a bot, so it gates both the vote buttons and the
    /// vote itself.
    /// </summary>
    private bool HumanSelected => script_windows.current_player_info.Alive() && script_windows.current_player_info.player;

    public override void Activate()
    {
        // Read only at activation, so a change of authority while the window is open does not show
        // until it is activated again.
        admin_window.Active = Game.HasAuthority;
        UpdatePlayerList();
    }

    /// <summary>
    /// Reuses the blocks that exist and rewrites their headings. It also drops the current choice,
    /// so switching to spectator or adding or removing a bot leaves nobody selected.
    /// </summary>
    public void UpdatePlayerList()
    {
        select_element = null;
        script_windows.current_player_info = null;
        int teams = Game.team.Count;
        // The comparison includes equality to make one block more than there are teams: with 2
        // teams, blocks 0 and 1 are theirs and block 2 holds the spectators.
        while (element_team.Count <= teams)
        {
            element_team.Add(CreateTeamElement());
        }

        for (int i = 0; i < teams; i++)
        {
            element_team[i].Begin(i, Game.team[i].team_name, Game.team[i].color.color);
        }

        element_team[teams].Begin(-1, sc_language.instance[BattleText.Spectators], Color.White);
        // Must follow the creation of the blocks, because sorting indexes them up to the
        // spectators' place.
        SortPlayers();
        parent.Get<UiRect>()!.RebuildLayout();
    }

    public ui_team_element CreateTeamElement()
    {
        var block = WindowKit.AddRow<ui_team_element>(element_team_prefab, parent);
        // The block hands this reference on to each row it creates, and rows need it to report
        // clicks and to find their sprites.
        block.script_player_list = this;
        return block;
    }

    public void SelectElement(ui_player_element _element)
    {
        select_element = _element;
        // The choice is kept as a player in the shared manager, not as a row; the highlight and
        // the kick vote both depend on it.
        script_windows.current_player_info = _element.player_info;
    }

    public void ButtonBack() => script_windows.Back();

    public void ButtonSpectator()
    {
        Game.Spectator();
        UpdatePlayerList();
    }

    public void ButtonAddBot()
    {
        Game.AddBot();
        UpdatePlayerList();
    }

    public void ButtonRemBot()
    {
        Game.RemBot();
        UpdatePlayerList();
    }

    public void ButtonRestart()
    {
        script_windows.Back();
        Game.Restart();
    }

    public void ButtonVoteCick()
    {
        // Button visibility is refreshed only once a frame, so the choice is tested again here.
        if (!HumanSelected)
        {
            return;
        }

        // Set before the vote window is activated, so the kind of vote is already in place when it
        // opens.
        script_windows.current_vote = EnumVoteType.kick;
        script_windows.ActivateWindow(EnumWindow.vote);
    }

    protected override void OnFrame()
    {
        SortPlayers();
        if (Game.player_info.Alive())
        {
            // A negative team means the local player is spectating, so the button then offers a
            // return to play.
            t_spectator.Text = Game.player_info.team < 0 ? language[ButtonText.Play] : language[CampaignText.Spectator];
        }

        WindowKit.Show(vote_buttons, Network.IsConnected && HumanSelected);
        if (!Network.IsConnected)
        {
            // Without a connection the restart and votekick buttons keep the visibility they last
            // had.
            return;
        }

        if (Network.IsMaster)
        {
            WindowKit.Show(restart_button, Game.can_restart_timer <= 0);
        }

        WindowKit.Show(votekick_button, Game.can_votekick_timer <= 0);
    }

    /// <summary>Players join, leave and change sides while the list is open.</summary>
    private void SortPlayers()
    {
        // Needs at least one block more than there are teams, which UpdatePlayerList provides.
        int teams = Game.team.Count;
        element_team.ForEach(static block => block.player_info.Clear());
        foreach (var player in Game.all_player_info)
        {
            if (player.Alive())
            {
                // Any team number outside the range goes to the spectators: with 2 teams, both -1
                // and 5 land in block 2.
                element_team[player.team >= 0 && player.team < teams ? player.team : teams].player_info.Add(player);
            }
        }
    }
}

/// <summary>One team's block of the player list.</summary>
public class ui_team_element : Component
{
    public wn_player_list script_player_list;
    /// <summary>
    /// Emptied and refilled by the window's SortPlayers every frame, so changes made here do not
    /// last.
    /// </summary>
    public List<sc_player_info> player_info = [];
    public List<ui_player_element> element = [];
    public Template element_prefab;

    public int leave_count;
    public string team_name = "";
    public Color color;
    public UiText t_name;

    // For a scene's author; no rule reads this.
    /// <summary>-1 for the spectators.</summary>
    public int team;

    /// <summary>Makes it the block of a team.</summary>
    public void Begin(int number, string name, Color teamColor)
    {
        (team, team_name, color) = (number, name, WindowKit.OnWood(teamColor));
        t_name.Color = color;
    }

    protected override void OnFrame()
    {
        // Adds at most one row a frame, so five newcomers take five frames to appear, while the
        // heading counts them at once.
        if (element.Count < player_info.Count)
        {
            var added = WindowKit.AddRow<ui_player_element>(element_prefab, Entity);
            added.t_name.Color = color;
            added.script_player_list = script_player_list;
            element.Add(added);
        }

        for (int i = 0; i < element.Count; i++)
        {
            // Rows are matched to players by position each frame. Surplus rows are kept for reuse,
            // hidden and with a null player.
            element[i].player_info = i < player_info.Count ? player_info[i] : null;
            WindowKit.ShowObjectOf(element[i], i < player_info.Count);
        }

        // Counts those not dead: five players with two dead give 3/5 in the heading.
        leave_count = player_info.Count(static player => !player.death);
        t_name.Text = $"{team_name} - {leave_count}/{player_info.Count}";
    }
}

/// <summary>One player's row of the player list.</summary>
public class ui_player_element : Component
{
    public wn_player_list script_player_list;
    public sc_player_info? player_info;
    public Entity? admin_menu;
    public UiText t_name;
    public UiText t_money;
    public UiText t_kills;
    public UiText t_deaths;
    public UiImage i_avatar;
    public UiImage i_platform;
    public UiImage i_select;
    public UiImage i_button;
    public UiImage i_death;

    public void Select() => script_player_list.SelectElement(this);

    public void SV(int index_)
    {
        if (player_info.Alive())
        {
            player_info.SV_Index(index_);
        }
    }

    // The administrator's menu has these entries, but no power: players are removed by vote only.
    public void BanForever() { }

    public void Ban() { }

    public void BanMin() { }

    public void UnBan() { }

    public void Kick() { }

    public void Kill() { }

    protected override void OnLateFrame()
    {
        var player = player_info;
        // A spare row has no player and stops here, keeping its old texts while its block hides
        // it.
        if (!player.Alive())
        {
            return;
        }

        var list = script_player_list;
        WindowKit.Show(admin_menu, player.player);
        i_button.Color = player.player_controll ? list.color_select : Color.White;

        // Rows move when somebody leaves, but the choice stays with its player.
        i_select.Enabled = ReferenceEquals(list.script_windows.current_player_info, player);
        // An avatar number outside the table gives a null sprite instead of an exception.
        i_avatar.Sprite = list.script_info_simple.avatar.ElementAtOrDefault(player.avatar)?.sprite.LoadAsync();
        var mark = player.player ? list.img_platform.ElementAtOrDefault((int)player.platform) : list.img_bot;
        // The admin picture takes precedence over both the platform and the bot picture.
        i_platform.Sprite = player.admin ? list.img_admin : mark;
        t_name.Text = player.profile_name;
        t_money.Text = player.money.ToString();
        t_kills.Text = player.kills.ToString();
        t_deaths.Text = player.deaths.ToString();
        i_death.Enabled = player.death;
    }
}
