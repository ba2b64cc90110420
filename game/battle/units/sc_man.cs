/// <summary>One soldier of a battle, on foot or mounted. His driver (player, bot, townsman) only gives him orders.</summary>
public partial class sc_man : Wearer
{
    /// <summary>Something the upper body does while the legs go on.</summary>
    public enum EnumDoingLocal
    {
        none,
        cheer,
        knight,
        command,
        take_object,
    }

    /// <summary>What the soldier sits on.</summary>
    public enum EnumUse
    {
        none,
        horse,
        siege,
    }

    /// <summary>Voices and gestures that every peer sees.</summary>
    public enum EnumAction
    {
        none,
        attack,
        attack_enemy,
        laugh,
        cheer,
        siege_force,
        command_attack,
    }

    /// <summary>What a melee blow struck.</summary>
    public enum EnumWeaponHit
    {
        none,
        man,
        horse,
        siege,
        shield,
        weapon,
        other,
    }

    // Who he is.
    public ClassGlobalUnit unit;
    public ClassFU fight_unit = new();
    public string player_name = "";
    public int clan;
    public int type;
    public bool player;
    public bool is_player;
    public bool is_mine = true;
    public bool set_params;
    public sc_player_info? player_info;
    public NetView? net_view;
    public TextMesh? text_name;
    public TextMesh? text_name_fon;
    public int team;
    public int old_team;
    public int team_enemy;

    // The scene's services and his drivers.
    public sc_info script_info;
    public sc_game script_game;
    public sc_fight? script_fight;
    public sc_arena? script_arena;
    public sc_town? script_town;
    public sc_bot? script_bot;
    public sc_bot_town? script_bot_town;
    public sc_scuad_soldier script_squad_gui;

    /// <summary>He may bear his team's mark; townspeople never do.</summary>
    public bool team_point = true;
    public sc_weapon_controller? weapon_controller;
    public sc_man? script_enemy;
    public int fe_distance_type;
    public List<ClassTeamSoldierPoint>? target_points;
    public ClassTeamSoldierPoint? target_point;
    public Entity? position_point;

    // What he is doing.
    public EnumDoing doing;
    public EnumDoingLocal doing_local;
    public int doing_local_index;
    public EnumUse use;
    public EnumSpeed speed_condition;
    public bool death;
    public bool fight;
    public float fight_timer;
    public bool shielding;
    public bool old_shielding;
    public bool knight_spear;
    public float knight_timer;

    // Health, stamina and skill.
    public int health = 100;
    public int health_max = 100;
    public float stamina = 100;
    public int stamina_max = 100;
    public int restore_stamina;
    public int breath_stamina;
    public int stamina_min;
    public float stamina_timer;
    public float breath_timer;
    public int shield_health = 200;
    public int shield_health_max = 200;
    public int power;
    public int agility;
    public float armor;
    public int weapon_skill;
    public bool undamaged;
    public float undamaged_timer;
    public bool hit_gate;
    public float hit_gate_timer;
    public Entity? fire_man;
    public float fire_man_timer;
    public float fire_man_damage_timer;
    public float fire_man_damage = 200;

    // Attack, block and shot.
    public bool kick;
    public bool kick_hit;
    public int kick_index;
    public float kick_timer;
    public int attack_direction;
    public bool hit;
    public int hit_type;
    public Vector2 hit_direction;
    public Vector2 direction_defend;
    public bool can_attack;
    public bool shoot;
    public bool lod_kicked;
    public float lod_kick_timer;
    public List<ClassWeapon> weapon = [];

    /// <summary>The weapon in hand. Only a remote copy that has not yet heard from its owner has none (<see cref="IsArmed"/>).</summary>
    public ClassWeapon current_weapon;
    public int weapon_index;
    public int current_weapon_index;
    public int old_weapon_index;
    public bool weapon_selecting;
    public bool weapon_controller_enabled;
    public bool update_arrow;
    public bool have_shield;
    public bool current_shield_inarm;
    public int material;

    // Movement.
    public float speed_max = 3.5f;
    public float speed = 3.5f;
    public float potencial_speed = 3.5f;
    public float speed_current;
    public float rotation_speed = 5;
    public Vector3 direction_temp;
    public Vector3 direction_temp_simple;
    public Vector3 direction;
    public Vector3 direction_velocity;
    public Vector3 velocity;
    public Vector3 current_velocity;
    public Vector3 transform_position;
    public Vector3 target_position;
    public bool end_move;
    public bool rotate;
    public float rotate_angle;
    public float rotate_speed;
    public float temp_angle;
    public Vector3 temp_rotation;
    public float rotation_ver;
    public float rotation_hor;
    public float rotation_hor_clamp;
    public Vector3 direction_transform;
    public Vector3 direction_anim;
    public Vector3 direction_anim_current;
    public float temp_magnitude;
    public float ik_weight;
    public float kl_weight;

    // Grounding.
    public bool optimize_grounded;
    public BodyConstraints rb_constraints;
    public bool grounded;
    public bool interpolate;
    public int grounded_lerp_speed = 30;
    public float ray_position_lerp;
    public Vector3 normal;
    public Vector3 normal_point;
    public Vector3 normal_direction;
    public float grounded_ray_timer;
    public float check_grounded_timer;
    public RayHit ray_cast;
    public bool set_position;
    public bool lerp_pos;

    // Foot steps.
    public int step_material;
    public bool set_step_material;
    public int fm_timer;
    public float step_timer;

    // Counters that spread work over the ticks.
    public int update_timer_01;
    public int update_timer_5;
    public int update_lod_timer_0;
    public float timer_5;
    public bool start_timers;

    // Animation and level of detail.
    public Animator? animator;
    public sc_animation_man? animation_man;
    public bool animator_enabled;
    public bool animation_man_enabled;
    public bool animator_used;
    public bool animation_man_used;
    public bool lod_controller;
    public int lod;
    public int lod_visible;
    public int lod_anim;
    public M_LG.sc_lod_controller.LOD? lod_class;
    public List<Renderer> lod_mesh = [];
    public bool check_lod = true;
    public bool visible;
    public bool visibling;
    public bool visibled = true;
    public bool fps;
    public Entity? shadow;
    public int shadow_index;

    // What he carries.
    public int current_take_object;
    public int old_take_object;
    public Entity? take_object_transform;
    public sc_take_object? script_take_object;
    public sc_flag? script_flag;
    public sc_bomb? script_bomb;

    // Horse and siege engine.
    public sc_horse? script_horse;

    /// <summary>The horse that he has asked another peer for.</summary>
    public sc_horse? script_horse_network;
    public bool mount_horse_right;
    public sc_siege? script_siege;

    /// <summary>An engine of the earlier kind, which he only pushes: it is its own brain.</summary>
    private sc_siege_new? earlierEngine;
    public int siege_place;

    // Catalogue numbers of his outfit; the old ones are those last built.
    public int current_body;
    public int current_helmet;
    public int current_boot;
    public int current_head;
    public int current_hair;
    public int current_beard;
    public int current_shield;
    public int old_body;
    public int old_helmet;
    public int old_boot;
    public int old_shield;
    public bool full_costume;
    public bool full_costume_weapon;

    // Models of his outfit.
    public Entity? c_helmet;
    public Entity? c_boot_l;
    public Entity? c_boot_r;
    public Entity? c_head;
    public Entity? c_hair;
    public Entity? gauntle_l;
    public Entity? gauntle_r;
    public Entity? shield;
    public Collider? shield_collider;
    public Entity? shield_point;
    public Entity? shield_hide;
    public Entity?[] weapon_point = [];
    public Entity? bow_string;
    public Entity? bow_string_pos;
    public Entity? bow_string_pos2;
    public Entity? bow_arrow_point;

    public List<Entity> bone = [];

    // Parts of the template.
    public Entity this_transform;
    public Body rigid_body;
    public CapsuleCollider capsule_collider;
    public Entity transform_child;
    public Entity rotate_object;
    public Entity aim_point_parent;
    public Entity aim_point;
    public Entity? sphere;
    public AudioSource audio_source;
    public AudioSource audio_source_voice;
    public AudioSource audio_source_step;

    // For a scene's author; no rule reads these.
    public Entity? enemy;
    public int weapon_base_skill;
    public bool update_bow_string;
    public float speed_factor = 1;
    public float grounded_ray_timer_max;
    public bool update_foot_steps;
    public int siege_index = -1;
    public int old_head;
    public int old_hair;
    public int old_beard;
    public Entity body;
    public Entity point_0;

    /// <summary>The baked player has been given the clip of the running attack, so the events in its table belong to this attack.</summary>
    private bool attackClipStarted;

    private bool shieldWasStruck;

    /// <summary>Where the blade met what it is striking right now; only the device that tests the hit knows it.</summary>
    private Vector3? contactPoint;
    private float crampedUntil;

    /// <summary>When he gives up waiting for another peer's horse: who gets no answer in a moment has been refused.</summary>
    private float awaitsHorseUntil;

    /// <summary>No player's. Another peer's soldier is taken for a player's until he has told who he is.</summary>
    public bool IsBot => script_bot.Alive() || !is_mine && set_params && !is_player;

    public bool IsArmed => current_weapon is not null;

    public bool HoldsRangedWeapon => IsArmed && current_weapon.kick_type.type == EnumWeaponType.bow;

    private ClassKickDirection Swing => current_weapon.kick_type.direction[kick_index];

    private ClassFightOpt FightOptions => script_game.script_info_simple.current_fight_opt;

    private bool OwnsView => net_view.Alive() && net_view.IsMine;
}
