/// <summary>Which soldiers show a team marker.</summary>
public class ClassGameOptions
{
    public bool team_points_player;
    public bool team_points_enemy;
}

/// <summary>The state of a castle fight.</summary>
public class ClassFight
{
    /// <summary>The defenders have been sent out to attack.</summary>
    public bool attack_defenders;
}

/// <summary>The rules of one game mode: timers in seconds, money and the steps of its ladder.</summary>
public class ClassGameModInfo
{
    public EnumGameMod game_mod;
    public EnumWindow start_window;
    public ClassGameModTeamInfo[] team = [];
    public bool open_gate;
    public bool team_points;
    public int start_team;
    public int score;
    public int game_timer;
    public int spawn_timer;
    public int buy_timer;
    public int start_money;
    public int winner_money;
    public int loser_money;
    public int max_money;
    public int money_for_kill;

    /// <summary>The experience needed to leave each unit choice or weapon step.</summary>
    public int[] experience_max = [];
}

/// <summary>A team's colour in one mode.</summary>
public class ClassGameModTeamInfo
{
    /// <summary>Index into the battle manager's <c>team_color</c>.</summary>
    public int color;
}

/// <summary>What a level switches and creates for one mode.</summary>
public class ClassGameModSetting
{
    public EnumGameMod game_mod;
    public Entity?[] activate_object = [];
    public Entity?[] deactivate_object = [];
    public string[] create_object = [];

    /// <summary>What stands in the defence slots, where that is not their authored level.</summary>
    public int[] siege_defence = [];
}

/// <summary>The tuning that all soldiers share.</summary>
public class ClassGameSettings
{
    public int animator_base_layer = 4;
    public int animator_kick_layer = 5;
    public int restore_stamina = 70;
    public int breath_stamina = 30;
    public float speed_man = 3.5f;
    public float[] speed_factor = [1, 0.5f];
}

/// <summary>The templates of the things that teams fight over.</summary>
public class ClassGameObjects
{
    public ResourcesTransform flag = new();
    public ResourcesTransform flag_base = new();
    public ResourcesTransform bomb = new();
}

/// <summary>One line of the battle log.</summary>
public class ClassLog
{
    public string text = "";

    // No rule reads these.
    public int type;
    public Color color;
}

/// <summary>The vote in progress, kept by the master.</summary>
public class ClassVotePlayer
{
    public bool vote;
    public float timer;
    public int vote_count;
    public sc_player_info? player_info;
    public EnumVoteType type;
}
