/// <summary>One siege engine: what catapults, rams, siege towers, ballistas and defence towers have in common.</summary>
/// <remarks>
/// A brain beside it, or the player in its controlling place, sets <see cref="throttle"/>, <see cref="steer"/> and
/// <see cref="target_point"/> and calls <see cref="Fire"/>. Online only the owner of its view runs it; the others follow its stream.
/// </remarks>
public partial class sc_siege : sc_unit
{
    public enum EnumSiegeType
    {
        catapult,
        ram,
        siege_tower,
        balista,
        tower,
    }

    /// <summary>Each is also the name of its clip.</summary>
    public enum EnumAnim
    {
        none,
        idle,
        move,
        load,
        fire,
        death,
    }

    public enum EnumCondition
    {
        idle,
        move,
        load,
        fire,
        death,
    }

    public enum EnumTarget
    {
        none,
        man,
        siege,
        gate,
    }

    /// <summary>How far the clip that was last started has come.</summary>
    public enum EnumAnimCondition
    {
        none,
        start,
        play,
        stop,
    }

    /// <summary>The place of one of the crew.</summary>
    public class ClassPlace
    {
        public Entity point;
        public sc_man? man;

        /// <summary>Who has reserved it: he is on his way, or in it.</summary>
        public sc_man? busy_man;

        /// <summary>The number of the work that he is seen to do.</summary>
        public int anim;

        /// <summary>The number of his view, or 0.</summary>
        public int man_id;
    }

    public const int NoTeam = -1;

    public sc_game script_game;
    public sc_man? controll_man;
    public sc_man? enemy_man;

    /// <summary>The engine or gate that it attacks.</summary>
    public sc_unit? enemy_siege;
    public sc_scuad_soldier? script_squad_gui;
    public Entity? enemy;

    /// <summary>Where it drives.</summary>
    public Entity? target;

    // Its parts.
    public Material? death_material;
    public Body? rigid_body;
    public ClipPlayer? anim_component;
    public AudioSource? audio_source;
    public Entity? health_mesh;
    public Entity? health_parent;
    public Template? death_object;
    public Entity? visual_projectile;
    public Entity? shot_point_parent;
    public Entity? see_point;

    /// <summary>What it stands on; that goes with it.</summary>
    public Entity? platform;
    public Entity? shadow;
    public Entity? turret_horizontal;

    /// <summary>Hangs facing backwards: it takes the aim's pitch negated.</summary>
    public Entity? turret_vertical;
    public Entity shot_point;
    public Entity camera_point;
    public Entity target_point;

    /// <summary>Where a soldier goes to join the crew.</summary>
    public Entity find_point;
    public ClassPlace[] place = [];
    public ClassAudio sound_move = new();
    public ClassAudioClip sound_fire = new();
    public ClassAudioClip sound_load = new();
    public ClassAudioClip sound_death = new();

    /// <summary>The kinds of enemy that it looks for, the preferred first.</summary>
    public EnumTarget[] target_type = [];
    public EnumSiegeType type;
    public EnumAnim current_anim;
    public EnumAnim network_anim;
    public EnumCondition condition;
    public EnumProjectile projectile;

    /// <summary>The kind of enemy that its squad was told to attack.</summary>
    public EnumTarget main_target_type;
    public EnumTarget current_target_type;
    public EnumAnimCondition anim_condition;
    public EnumCamera camera_type;

    /// <summary>The army's item that it stands for; a worn one hits less hard.</summary>
    public ClassInventoryItem item = new();

    /// <summary>While this is clear it does not run here, whoever owns it.</summary>
    public bool TEMP_ISMINE = true;

    /// <summary>The first of its crew drives and aims it.</summary>
    public bool controlled;

    /// <summary>Without a crew it belongs to nobody.</summary>
    public bool takeover = true;
    public bool find_man_raycast = true;
    public bool can_steer = true;

    /// <summary>It takes and keeps a crew.</summary>
    public bool activate = true;
    public bool full_busy;
    public bool full;

    /// <summary>Its squad was ordered to move.</summary>
    public bool other_doing;
    public int team_spawn = NoTeam;
    public int spawn_defence_index = -1;
    public int range = 100;
    public int range_min = 20;

    /// <summary>The spread of a stone, but the sureness of a bolt.</summary>
    public int accuracy = 5;
    public int damage = 500;
    public int force = 60000;
    public int kill_icon;
    public int projectile_count = 999999;

    /// <summary>Degrees a second for hull and turret, and hundredths of full throttle a second.</summary>
    public float mobility = 10;
    public float stop_distance = 5;
    public float find_radius = 2;
    public float find_mans_radius = 20;
    public float reload_timer_max = 5;
    public float findman_timer_max = 5;
    public float findman_timer_start = 5;
    public float turret_horizontal_angle;
    public float turret_vertical_angle;
    public float anim_move_speed = 1;
    public float anim_fire_speed = 1;
    public float anim_load_speed = 1;

    /// <summary>The share of the fire clip after which the shot leaves.</summary>
    public float anim_event_projectile = 0.5f;

    /// <summary>The least and the greatest pitch; up is negative.</summary>
    public Vector2 angle_max = new(-90, 90);

    // What changes as it works.
    public int controll_place;
    public float throttle;
    public float steer;
    public float magnitude;
    public float current_speed;
    public float anim_speed = 1;
    public float find_enemy_timer;
    public float find_target_timer;

    /// <summary>The share of its places that are manned.</summary>
    public float mans_throttle;
    public float projectile_mass;
    public Vector3 turret_angle;
    public Vector3 turret_target_angle;
    public bool steering;
    public bool load_sound;
    public bool have_projectile = true;
    public int team_spawn_old = NoTeam;
    public int spawn_defence_index_old = -1;
    public float current_throttle;
    public float reload_timer;
    public float findman_timer;
    public float timer_5;
    public float enemy_distance;
    public float fire_angle;

    /// <summary>The parts that its death has hidden.</summary>
    private readonly List<Entity> wrecked = [];
    private bool wasCopy;

    /// <summary>The battle is offline, or this peer owns the engine.</summary>
    public bool IsOwnedHere => !Network.IsConnected || (net_view.Alive() && net_view.IsMine);

    private bool RunsHere => IsOwnedHere && TEMP_ISMINE;
}
