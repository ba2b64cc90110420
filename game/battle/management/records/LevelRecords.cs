/// <summary>What one battle scene offers: its rules, spawn places, siege slots and objectives.</summary>
public class ClassGameSetting
{
    public bool catapults;
    public bool horses;

    /// <summary>Spawn areas keep their authored facing instead of turning towards each other.</summary>
    public bool static_spawn;

    /// <summary>Every soldier starts on one of his team's hold points.</summary>
    public bool start_spawn_points;
    public bool water_fight;

    /// <summary>The armies start close together: no placement phase, catapults or squad commands.</summary>
    public bool near_fight;
    public bool deactivate_squad_controll;

    /// <summary>The ground is rebuilt after the start, so flag stands wait for it.</summary>
    public bool update_game_settings;
    public bool free_camera = true;

    /// <summary>The ground under a spawn point is searched from this far above it to this far below.</summary>
    public float spawn_height = 2.5f;
    public ClassGameSettingTeam[] team = [];
    public ClassSpawnPoints[] spawn_points = [];
    public ClassSpawnArea[] spawn_area = [];
    public ClassGameModSetting[] mod = [];
    public ClassGSSiegeTower[] siege_towers = [];
    public ClassGSSiegeDefence[] siege_defence = [];
    public ClassGSRam ram = new();
    public ClassGSOilPot oil_pot = new();
    public sc_gate? gate;

    /// <summary>Horses that leave this area are removed.</summary>
    public sc_area? deactivate_area;
    public sc_point_radius? squad_stop_point;
    public sc_point_radius? catapult_stop_point;

    /// <summary>The parent of everything that flies.</summary>
    public Entity? projectiles;
    public sc_bomb? bomb;
    public Entity? bomb_base_point;
    public Entity[] bomb_target_point = [];
}

/// <summary>A team's ship slots.</summary>
public class ClassGameSettingTeam
{
    public ClassGSSiegeShip[] ships = [];
}

/// <summary>A ring of field-battle spawn points; opposite points face each other.</summary>
public class ClassSpawnPoints
{
    public Drel.drel_spawn_point[] points = [];
}

/// <summary>Where one team enters the level, with its flag point and its soldiers' posts.</summary>
public class ClassSpawnArea
{
    public bool catapults;
    public bool defence;
    public bool attack;
    public Entity? flag_point;
    public Entity? flag_base;
    public Entity? enemy_point;

    /// <summary>Where the enemy is expected; wins over <see cref="enemy_point"/>.</summary>
    public Entity? enemy_direction_point;
    public sc_area[] area = [];
    public List<ClassTeamSoldierPoint> archer_points = [];
    public List<ClassTeamSoldierPoint> swordsman_points = [];

    /// <summary>Adds a post for an archer.</summary>
    public void AddAP(float pos_x, float pos_y, float pos_z, float rot_x, float rot_y, float rot_z, int type, bool ambush) =>
        archer_points.Add(Post(new Vector3(pos_x, pos_y, pos_z), new Vector3(rot_x, rot_y, rot_z), type, ambush));

    /// <summary>Adds a post for a swordsman.</summary>
    public void AddSP(float pos_x, float pos_y, float pos_z, float rot_x, float rot_y, float rot_z, int type, bool ambush) =>
        swordsman_points.Add(Post(new Vector3(pos_x, pos_y, pos_z), new Vector3(rot_x, rot_y, rot_z), type, ambush));

    private static ClassTeamSoldierPoint Post(Vector3 position, Vector3 rotation, int type, bool ambush) =>
        new() { type = (EnumSoldierPoint)type, ambush = ambush, position = position, rotation = rotation };
}

/// <summary>A post that one soldier can take.</summary>
public class ClassTeamSoldierPoint
{
    public EnumSoldierPoint type;
    public bool ambush;
    public Vector3 position;
    public Vector3 rotation;
}

/// <summary>The slot of one siege tower; the children of <see cref="points"/> are its path.</summary>
public class ClassGSSiegeTower
{
    public sc_siege_tower? tower;
    public WayObstacle? stop_ob;
    public float platform_angle;
    public Entity points;
}

/// <summary>The slot of one landing ship.</summary>
public class ClassGSSiegeShip
{
    public Drel.sc_siege_move? ship;
    public Entity spawn_point;
    public Entity[] path_points = [];
    public Drel.sc_siege_move.EnumPlatformOpenCondition[] open_platforms = [];
    public Entity[] connected_activate_objects = [];
    public Entity[] connected_deactivate_objects = [];
}

/// <summary>The level's ram and its path to the gate.</summary>
public class ClassGSRam
{
    public bool activate;
    public bool invisible;
    public sc_ram? ram;
    public Entity[] point = [];
}

/// <summary>The level's pot of boiling oil.</summary>
public class ClassGSOilPot
{
    public bool activate;
    public sc_katel? oil_pot;
}

/// <summary>A slot for a defensive engine.</summary>
public class ClassGSSiegeDefence
{
    public sc_siege? siege;

    /// <summary>One entry per engine level, level 0 included.</summary>
    public ClassGSSiegeDefenceType[] type = [];

    /// <summary>The authored level; 0 leaves the slot empty.</summary>
    public int siege_index;
}

/// <summary>Where a defensive engine of one level stands, and on which platform (0: none).</summary>
public class ClassGSSiegeDefenceType
{
    public Entity point;
    public int platform;
}

/// <summary>The battlefield to build; -1 leaves a choice to the builder.</summary>
public class ClassLevelInfo
{
    public bool trees;
    public int level;
    public int level_settings;
    public int landscape = -1;
    public int landscape_texture = -1;
    public int forest = -1;
    public int trees_count = -1;

    /// <summary>The master's resolved choices, as they travel to the other players.</summary>
    public string? landscape_info = "None";
}

/// <summary>The look of one of a level's materials.</summary>
public class ClassLevelMaterial
{
    public ResourcesTexture texture = new();
    public ResourcesTexture normal = new();
    public Color color = Color.White;
    public Vector2 tiling = Vector2.One;
}

/// <summary>A named set of level materials.</summary>
public class ClassLevelMaterials
{
    public string name = "";
    public ClassLevelMaterial[] materials = [];
}

/// <summary>One shape of blob shadow.</summary>
public class ClassDynamicShadow
{
    public Material material;
    public Vector2 size;
    public Vector3 offset;
    public Vector3 rotation;
}
