/// <summary>The name, banner and announcements of one possible team.</summary>
public class ClassTeamInfo
{
    public ClassModTeamInfo all_mod = new();
    public ClassAudioClip flag_taken = new();
    public ClassAudioClip flag_droped = new();
    public ClassAudioClip flag_returned = new();
    public ClassAudioClip flag_scored = new();
    public Material? flag_material;
}

/// <summary>A team's row in the table of team names.</summary>
public class ClassModTeamInfo
{
    public int name;
}

/// <summary>A team colour with the materials of its markers.</summary>
public class ClassTeamColor
{
    public Color color;
    public Material mat_team_point;
    public Material mat_select_point;
}

/// <summary>One side of the running battle.</summary>
public class ClassTeam
{
    /// <summary>Its row in the table of team names.</summary>
    public int name_row;
    public int clan;
    public int score;

    /// <summary>The clan flag in the catalogue; campaign battles only.</summary>
    public int flag;
    public int controll_points;
    public int spawn_area_index;
    public ClassTeamColor color = new();

    /// <summary>The living soldiers; an entry may be destroyed until the sweep reaches it.</summary>
    public List<sc_man> man = [];
    public sc_flag? script_flag;

    // No rule reads these.
    public int leave_count;
    public List<sc_player_info> player_info = [];

    /// <summary>Looked up each time, as the language can be changed in the middle of a battle.</summary>
    public string team_name => sc_language.instance.team_name[name_row];
}

/// <summary>A team's spare horses and catapults, and the points where its soldiers start.</summary>
public class ClassTeamControll
{
    public List<sc_horse> horse = [];
    public List<sc_siege> catapult = [];
    public List<Entity> man_points = [];
    public List<Entity> archer_points = [];
}

/// <summary>A list of soldiers.</summary>
public class ClassMan
{
    public List<sc_man> man = [];
}
