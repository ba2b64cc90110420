/// <summary>A content set: the map, the year and the clans of one campaign.</summary>
public class ClassMod
{
    public EnumMod mod;
    public bool load_map;
    public bool load_global_units;
    /// <summary>The resource path of its buildings.</summary>
    public string buildings = "";
    public int global_map;
    public int year;
    /// <summary>The size of its armies, in percent.</summary>
    public int army_scale = 100;
    /// <summary>Every clan on the map, the player's first.</summary>
    public List<int> all_clans = [];
    /// <summary>The states.</summary>
    public List<int> main_clans = [];
    /// <summary>The clans whose templates are saved.</summary>
    public List<int> save_clans = [];
    /// <summary>The clans whose soldiers can be chosen.</summary>
    public List<int> native_clans = [];
    /// <summary>The clans that make war and peace.</summary>
    public List<int> clans = [];
    /// <summary>The text row of each clan's name in this set; empty keeps their own.</summary>
    public List<int> clan_name = [];
    public List<ClassClanRespect> clan_respect = [];
    public List<ClassUnitIndex> hero = [];
}

/// <summary>The campaign clock.</summary>
public class ClassTime
{
    public int minute;
    public int hour;
    public int day;
    /// <summary>The day of the week.</summary>
    public int day1;
    public int mounth;
    public int year;
}

/// <summary>When the player is next asked to rate the game.</summary>
public class ClassGameInfo
{
    public float rate_time;
    public int rate_time_min;
    public int rate_time_max;
    public int rate_min;
}

/// <summary>What a slot saves and loads, and the player's task, camp work and statistics.</summary>
public class ClassSaveInfo
{
    public bool save_characters = true;
    public bool save_units = true;
    public bool save_skills = true;
    public bool save_armor = true;
    public bool save_body = true;
    public bool load_characters = true;
    public bool load_units = true;
    public bool load_skills = true;
    public bool load_armor = true;
    public bool load_body = true;
    public bool advisor;
    public int avatar;
    public int player_nation;
    public int player_history;
    public string task_info = "";
    public int task_type;
    public int task_castle;
    public int task_time;
    public int task_num;
    public int camp_book;
    public float camp_forging;
    public List<int> camp_forge_object = [];
    /// <summary>How much of the trade skill still counts, in percent; trading uses it up and time restores it.</summary>
    public float trade_factor = 100;
    public int kills;
    public int deaths;
    public int kills_bow;
    public int kills_sword;
    public int kills_axe;
    public int kills_spear;
    public int kills_mace;
    public int kills_crossbow;
    public int deaths_bow;
    public int deaths_sword;
    public int deaths_axe;
    public int deaths_spear;
    public int deaths_mace;
    public int deaths_crossbow;
}
