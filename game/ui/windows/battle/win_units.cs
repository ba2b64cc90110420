/// <summary>The choice of team and soldier before a team game, with a preview of the soldier.</summary>
public class win_units : Component, IBattleWindow
{
    private const int MostHealth = 1000;
    private const int MostArmour = 500;

    public windows script_windows;
    public gui_button2 button_play;
    public gui_units2 list;
    public gui_inventory_clamp list_teams;
    public gui_inventory_custom skills;
    public gui_label label_timer;
    public gui_label label_level;
    public gui_label label_clan;

    /// <summary>Captions and bars of health, power, accuracy and defence. A layout may leave any out.</summary>
    public gui_label?[] label = new gui_label?[4];
    public gui_bar?[] bar = new gui_bar?[4];
    public gui_bar bar_experience;
    public gui_bar? bar_defence;
    public ClassGlobalUnit? unit;
    public int armor;

    /// <summary>The automatic choice of team has been made, or the player has made his own.</summary>
    public bool chosen;

    // For a scene's author; no rule reads this.
    public int defence;

    private sc_game Game => script_windows.script_game;

    private sc_info Info => script_windows.script_info;

    private sc_language Texts => script_windows.language;

    /// <summary>A guest's window first opens before he has heard who is in the room: his team is chosen when he has.</summary>
    private bool TeamsAreKnown => !Network.InRoom || Network.IsMaster
        || Game.all_player_info.Count > 1 && Game.all_player_info.TrueForAll(record => record.TeamIsKnown);

    public void Activate()
    {
        Input.PointerCaught = false;
        button_play.text = Texts[ButtonText.Play];
        for (int i = 0; i < label.Length; i++)
        {
            if (label[i] is var caption && caption.Alive())
            {
                caption.text = Texts[LevelText.Health + i];
            }
        }

        list_teams.element = [.. Game.team.Select(team => TeamRow(team.team_name, team.color.color))];
        list_teams.element.Add(TeamRow(Texts[CampaignText.Spectator], Color.White));
        if (!chosen && TeamsAreKnown)
        {
            ChoseTeam(0);
        }

        if (Game.player_info.Alive())
        {
            list_teams.select_index = Game.player_info.team >= 0 ? Game.player_info.team : Game.team.Count;
        }

        LoadUnits();
    }

    /// <summary>Moves the player into the first team that has at least two members fewer than the given one.</summary>
    public void ChoseTeam(int _team)
    {
        chosen = true;
        int smaller = TeamMuchSmallerThan(_team);
        if (smaller < 0)
        {
            return;
        }

        list_teams.select_index = smaller;
        Game.SetTeam(smaller);
    }

    /// <summary>A team may be joined unless another has at least two members fewer.</summary>
    public bool CheckTeams(int _team) => _team >= Game.team.Count || TeamMuchSmallerThan(_team) < 0;

    public void LoadUnits()
    {
        if (Game.player_info.Alive() && Game.player_info.team < 0)
        {
            // The battle's camera is off, so a spectator needs the stage as well.
            sc_body_screen.instance.ShowStage();
            return;
        }

        label_clan.text = "";
        if (Game.player_units.Count > 0)
        {
            var clan = Info.clan[Game.player_units[0].clan];
            label_clan.text = Texts.clan_name[clan.name_index];
            label_clan.gui_style!.TextColor = WindowKit.OnWood(clan.color);
        }

        list.Reset();
        list.unit = Game.player_units;
        list.select_num = Game.ConsideredRow;
        sc_body_screen.instance.ShowStage();
        CreateUnit();
    }

    public void CreateUnit()
    {
        if (list.unit.Count == 0)
        {
            return;
        }

        var entry = ChosenEntry();
        unit = Info.clan[entry.clan].units[entry.type].Clone(true);
        if (Game.game_mod == EnumGameMod.WeaponRace)
        {
            GiveRaceWeapon(unit);
        }

        armor = Info.CalculateArmor(unit, false, true);
        defence = Info.CalculateArmor(unit, true);
        Preview(unit, Game);
        script_windows.AddSkills(skills, unit);
    }

    /// <summary>Shows a soldier of the local player's team on the stage.</summary>
    public static void Preview(ClassGlobalUnit soldier, sc_game game) => sc_body_screen.instance.ShowInTeam(
        soldier, game.player_team, game.team.ElementAtOrDefault(game.player_team)?.clan ?? soldier.clan, mounted: false);

    /// <summary>Shows the battle's countdown in a label while an online game waits.</summary>
    public static void ShowCountdown(gui_label timer, sc_game game)
    {
        timer.Enabled = Network.IsConnected && game.game_timer > 0;
        if (timer.Enabled)
        {
            timer.text = game.game_timer.ToString("f0");
        }
    }

    /// <summary>In the mode of rounds nobody may go on choosing once the round is under way.</summary>
    public static bool RoundHasBegun(sc_game game) =>
        game.game_mod == EnumGameMod.Standard && game.round_condition == EnumRoundCondition.play;

    protected override void OnStart()
    {
        list.script_info = Info;
        list.language = Texts;
    }

    protected override void OnFrame()
    {
        if (!chosen && TeamsAreKnown)
        {
            ChoseTeam(0);
            LoadUnits();
        }

        if (list.unit.Count > 0 && unit is not null)
        {
            ShowStats(unit);
        }

        if (list.selected)
        {
            list.selected = false;
            CreateUnit();

            // The window may be closed over it, or the round begin behind the pause menu.
            Game.ConsiderUnit(ChosenEntry().type, list.select_num);
        }

        if (list_teams.selected)
        {
            list_teams.selected = false;
            JoinChosenTeam();
        }

        if (WindowKit.TakePress(button_play) || script_windows.EnterIsPressed || chosen && RoundHasBegun(Game))
        {
            Play();
        }

        ShowCountdown(label_timer, Game);
    }

    private static gui_inventory_clamp.ClassEement TeamRow(string name, Color color) =>
        new() { text = name, color = WindowKit.OnWood(color) };

    private ClassGlobalTypeUnit ChosenEntry()
    {
        list.select_num = Math.Clamp(list.select_num, 0, list.unit.Count - 1);
        return list.unit[list.select_num];
    }

    private int Members(int team) => Game.all_player_info.Count(player => player.Alive() && player.team == team);

    private int TeamMuchSmallerThan(int team) =>
        Enumerable.Range(0, Game.team.Count).FirstOrDefault(other => Members(other) + 1 < Members(team), -1);

    private void GiveRaceWeapon(ClassGlobalUnit soldier)
    {
        foreach (var slot in soldier.armor.Where(slot => slot.value.Length > 1))
        {
            slot.value = [slot.value[0]];
        }

        var player = Game.player_info;
        if (!player.Alive() || player.team < 0)
        {
            return;
        }

        var levels = Info.clan[Game.team[player.team].clan].game_mods.mod[(int)Game.game_mod].man;
        var choices = levels[Math.Clamp(player.current_unit, 0, levels.Length - 1)].man;

        // Without bows the list leaves types out, so its rows are not those of the clan's table.
        int[] weapons = Array.Find(choices, choice => choice.man == ChosenEntry().type)?.weapon_race ?? [];
        if (weapons.Length == 0)
        {
            return;
        }

        int[] melee = soldier.armor[(int)EnumUnitArmor.Sword].value;
        int[] ranged = soldier.armor[(int)EnumUnitArmor.Bow].value;
        melee[0] = 0;
        (ranged[0] > 0 ? ranged : melee)[0] = weapons[Math.Clamp(player.current_weapon, 0, weapons.Length - 1)];
    }

    private void ShowStats(ClassGlobalUnit shown)
    {
        label_level.text = $"{shown.level}-{Texts[LevelText.Level]}";
        Fill(bar[0], $"{shown.health / 10}/100", shown.health, MostHealth);
        Fill(bar[3], $"{armor / 5}/100", armor, MostArmour);
        Fill(bar_defence, Texts[LevelText.Defence], armor, MostArmour);
        for (int i = 1; i <= 2; i++)
        {
            if (bar[i] is var authored && authored.Alive())
            {
                authored.count_0 = 100;
            }
        }

        if (Game.player_info.Alive())
        {
            Fill(bar_experience, Texts[CampaignText.Experience], Game.player_info.experience, Game.player_info.experience_max);
        }
    }

    private static void Fill(gui_bar? filled, string text, int value, int most)
    {
        if (!filled.Alive())
        {
            return;
        }

        filled.text = text;
        filled.count_0 = most;
        filled.count_1 = value;
    }

    private void JoinChosenTeam()
    {
        chosen = true;
        if (CheckTeams(list_teams.select_index))
        {
            Game.SetTeam(list_teams.select_index);
            LoadUnits();
            return;
        }

        list_teams.select_index = list_teams.select_index_old;
        script_windows.OpenHelpBox(Texts[HintText.TeamFull]);
    }

    private void Play()
    {
        bool fights = Game.player_info.Alive() && Game.player_info.team >= 0;
        if (fights && list.unit.Count == 0)
        {
            return;
        }

        chosen = true;
        sc_body_screen.Hide();
        script_windows.Back();
        if (!fights)
        {
            return;
        }

        var entry = ChosenEntry();
        Game.SetPIUnit(entry.clan, entry.type, list.select_num);
        Game.SpawnAndPlay(true);
        list.Reset();
    }
}
