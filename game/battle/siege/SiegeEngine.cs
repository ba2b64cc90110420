/// <summary>What the present engines and their forerunner share: crew places, the drive, the clips and sounds, and the throw.</summary>
public abstract partial class SiegeEngine : sc_unit
{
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

        /// <summary>How often in a row the engine's owner was mistaken about one of this peer's soldiers.</summary>
        public int denials;
    }

    public const int NoTeam = -1;

    protected const float RecountSeconds = 5;
    protected const float RemovalSeconds = 3;
    protected const float NobodyComing = 1000;
    protected const float SoonestSearch = 3;

    private const float LatestSearch = 30;

    public sc_game script_game;
    public sc_man? controll_man;
    public sc_man? enemy_man;

    /// <summary>Where it drives.</summary>
    public Entity? target;
    public Body? rigid_body;
    public ClipPlayer? anim_component;
    public AudioSource? audio_source;
    public Entity? health_mesh;
    public Entity? health_parent;
    public Template? death_object;
    public Entity? visual_projectile;
    public Entity? shot_point_parent;
    public Entity? see_point;
    public Entity shot_point;
    public Entity target_point;

    /// <summary>Where a soldier goes to join the crew.</summary>
    public Entity find_point;
    public ClassPlace[] place = [];
    public ClassAudio sound_move = new();
    public ClassAudioClip sound_fire = new();
    public ClassAudioClip sound_load = new();
    public ClassAudioClip sound_death = new();
    public EnumAnim current_anim;
    public EnumAnim network_anim;
    public EnumCondition condition;
    public EnumProjectile projectile;

    /// <summary>The first of its crew drives and aims it.</summary>
    public bool controlled;

    /// <summary>It takes and keeps a crew.</summary>
    public bool activate = true;
    public bool full_busy;
    public bool full;
    public int range = 100;
    public int range_min = 20;

    /// <summary>The spread of a stone, but the sureness of a bolt.</summary>
    public int accuracy = 5;
    public int damage = 500;
    public int force = 60000;
    public int kill_icon;

    /// <summary>Degrees a second for hull and turret, and hundredths of full throttle a second.</summary>
    public float mobility = 10;
    public float stop_distance = 5;
    public float find_radius = 2;
    public float find_mans_radius = 20;
    public float reload_timer_max = 5;
    public float findman_timer_max = 5;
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
    public float current_speed;
    public float anim_speed = 1;
    public float find_enemy_timer;
    public float find_target_timer;

    /// <summary>The share of its places that are manned.</summary>
    public float mans_throttle;
    public float projectile_mass;
    public bool steering;
    public bool have_projectile = true;
    public float current_throttle;
    public float reload_timer;
    public float findman_timer;
    public float timer_5;

    /// <summary>How long its crew has had nothing to do while all others of their side have fallen.</summary>
    public float idle_seconds;
    public float enemy_distance;
    public float fire_angle;

    // For a scene's author; no rule reads this.
    public float magnitude;

    protected static readonly Vector3 ChestHeight = new(0, 1.5f, 0);

    /// <summary>The battle is offline, or this peer owns the engine.</summary>
    public bool IsOwnedHere => !Network.IsConnected || net_view.Alive() && net_view.IsMine;
}
