/// <summary>The battle manager: runs one battle in whichever game mode the scene is started with.</summary>
/// <remarks>
/// Online the master decides rounds, bots and winners while every client keeps its own lists and screen; offline each send to
/// the room is a direct call. The player's control, camera, screen and windows are optional: a battle also runs with nobody watching.
/// </remarks>
public partial class sc_game : Component
{
    // Everything in the battle.
    public List<sc_man> man = [];
    public List<sc_unit> unit = [];
    public List<sc_siege> siege = [];
    public List<sc_horse> horse = [];
    public List<Entity> all_deaths = [];

    /// <summary>The corpses in view, newest first.</summary>
    public List<sc_body_death> body_deaths = [];

    /// <summary>The corpses waiting to be destroyed, oldest first.</summary>
    public List<sc_body_death> body_deaths_delete = [];

    /// <summary>What is destroyed when the next round starts.</summary>
    public List<Entity> garbage = [];
    public List<sc_player_info> all_player_info = [];

    /// <summary>The unit choices offered to the local player.</summary>
    public List<ClassGlobalTypeUnit> player_units = [];
    public List<ClassLog> all_log = [];
    public List<string> chat = [];
    public List<ClassTeam> team = [];
    public List<ClassTeamControll> team_controll = [];

    // Authored tables: teams, attacks and clips.
    public ClassTeamInfo[] team_info = [];
    public ClassTeamColor[] team_color = [];
    public ClassKickType[] kick_type = [];
    public Vector2[] defence_direction = [];
    public ClassAnimLegasyArray[] anim_legasy = [];
    public CustomAnimTreeArray[] custom_anim_hit = [];
    public CustomAnimTreeArray[] custom_anim_death = [];
    public CustomAnimTreeArray[] custom_anim_defence = [];
    public sc_animation_clip[] custom_anim_horse = [];
    public sc_animation_clip[] custom_anim_doing = [];
    public sc_animation_clip[] custom_anim_doing_local = [];
    public ClassAnimAnimalArray[] anim_animal = [];
    public ClassAnimationClip[] clip_animal = [];
    public sc_animation_clip[] animation_man_clip = [];
    public ClassTakeObject[] take_object = [];
    public Template?[] weapon_point = [];
    public Template[] explosion = [];

    /// <summary>The projectiles ready for reuse, by <see cref="EnumProjectile"/>.</summary>
    public ClassTransformList[] projectile = [];
    public int[] doing_man = [];
    public ClassDynamicShadow[] dynamic_shadow = [];
    public Drel.ClassIntsArray[] ds_man_death = [];

    // Authored tables: which row of sounds two materials make together, and the sounds.
    public ClassInt[] weapon_material = [];
    public ClassInt[] shield_material = [];
    public ClassInt[] damage_material = [];
    public ClassInt[] other_material = [];
    public AudioClip[] sound_effect = [];
    public AudioClip[] sound_destroy_shield = [];
    public AudioClip[] sound_release_bow = [];
    public AudioClip[] sound_stone_impact = [];
    public ClassAudioClip[] sound_attack = [];
    public ClassAudioClip[] sound_death = [];
    public ClassAudioClip sound_body_fall = new();
    public ClassAudioClip[] sound_fire_damage = [];
    public ClassAudioClip[] sound_breath = [];
    public ClassAudioClip[] sound_damage = [];
    public ClassAudioClip[] sound_hit_damage = [];
    public ClassAudioClip[] sound_hit_weapon = [];
    public ClassAudioClip[] sound_hit_shield = [];
    public ClassAudioClip[] sound_hit_other = [];
    public ClassAudioClip2[] sound_hit_projectile = [];
    public ClassAudioClip[] sound_foot_step = [];
    public ClassAudioClip[] voice_laugh = [];
    public ClassAudioClip2[] voice_cheer = [];
    public ClassAudioClip2[] voice_siege_force = [];
    public ClassAudioClip2[] voice_attack = [];
    public ClassAudioClip2[] voice_attack_enemy = [];
    public ClassAudioClip2[] voice_command_attack = [];
    public ClassAudioClip[] sound_animal_idle = [];
    public ClassAudioClip[] sound_animal_damage = [];
    public ClassAudioClip[] sound_animal_death = [];
    public ClassAudioClip2[] sound_animal_step = [];
    public ClassAudio[] sound_bomb_planted = [];
    public AudioClip[] sound_horn = [];

    // Authored tables: templates and pictures.
    public ResourcesTransforms ships = new();
    public ClassObjectRes[] siege_defence = [];
    public ResourcesTransforms siege_platforms = new();
    public ResourcesTransforms res_projectile = new();
    public ResourcesTransforms res_explosion_effect = new();
    public ClassGameObjects res_object = new();
    public ResourcesTransform fire_man = new();
    public ResourcesTransform smola_man = new();
    public Texture[] textures = [];
    public ResourcesTextures res_texture_kill = new();
    public Color[] color_hair = [];

    // Switches.
    public bool pause;
    public bool connected;
    public bool admin_master_client;
    public bool navmesh;
    public bool restart;
    public bool in_tower_active;
    public bool towers_active = true;
    public bool rams_active = true;
    public bool catapults_active = true;
    public bool horses_active;
    public bool bows = true;
    public bool aim = true;
    public bool offline_kills_list = true;
    public bool online_kills_list = true;
    public bool weapon_drop_shot;

    // Counts.
    public int player_team;
    public int bots;
    public int max_bots = 100;

    /// <summary>The spare horses that each team keeps.</summary>
    public int horses;

    /// <summary>The spare catapults that each team keeps.</summary>
    public int catapults;

    /// <summary>The corpses that stay in view offline.</summary>
    public int deaths_count = 30;
    public int team_winner;

    /// <summary>How far the teams have moved on through the level's spawn areas.</summary>
    public int spawn_area;

    /// <summary>The team that carries the bomb.</summary>
    public int current_team;

    /// <summary>The team of the next bot.</summary>
    public int bot_team;

    /// <summary>The seconds left in the current phase; 0 means no limit.</summary>
    public float game_timer;
    public float DeltaTime;
    public EnumPlatform platform;
    public EnumGameCondition game_condition;
    public EnumRoundCondition round_condition;
    public EnumGameMod game_mod;

    // Records.
    public ClassFight fight = new();
    public ClassGameOptions options = new();
    public ClassGameSettings settings = new();
    public ClassGameSetting game_setting = new();
    public ClassLevelInfo level_info = new();
    public ClassManAnimSetting animation_man_setting = new();
    public ClassGameModInfo[] game_mod_info = [];
    public ClassVotePlayer vote_player = new();

    /// <summary>The local player's record; team modes only.</summary>
    public sc_player_info? player_info;

    // The scene.
    public Template man_object;
    public Template horse_object;
    public Template weapon_controller;
    public Template? squad_catapult;
    public gui_label? lab_money_add;
    public LayerMask layer_mask_kick;
    public LayerMask layer_mask_unit;
    public LayerMask layer_mask_swordsman;
    public LayerMask layer_mask_static;
    public LayerMask layer_mask_static_default;
    public LayerMask layer_mask_static_default_water;
    public LayerMask layer_mask_spawn;
    public PhysicsMaterial? player_material;

    /// <summary>The ambient sound, silent during a pause.</summary>
    public AudioSource? sound;
    public DynamicFunctions DynamicFunctions;
    public windows? script_windows;
    public sc_info script_info;
    public sc_info_simple script_info_simple;
    public sc_language language;
    public sc_player? script_player;
    public sc_net_work script_network;
    public sc_camera2? script_camera;
    public sc_weather_new? script_weather;
    public drel_terrain? script_terrain;
    public sc_input? script_input;
    public sc_fight? scrip_fight;
    public sc_arena? script_arena;
    public sc_town? script_town;
    public sc_fight_info? script_fight_info;

    /// <summary>The local player's soldier.</summary>
    public sc_man? script_man;

    /// <summary>Absent offline.</summary>
    public NetView? net_view;

    /// <summary>Plays announcements and effects.</summary>
    public AudioSource audio_source;
    public GuiStyle gui_style_0 = new();

    // Progress.
    public bool start_game;
    public bool start_mod_all;
    public bool create_game;

    /// <summary>Set by the field-battle controller when its armies are known.</summary>
    public bool load_units;
    public bool create_units;
    public bool optimize_grounded;

    // Display switches.
    public bool activate_man_skeleton = true;
    public bool activate_man = true;
    public bool activate_skin = true;
    public bool activate_skeleton = true;
    public bool activate_visibling;
    public bool activate_shield;
    public bool activate_shadows;
    public bool activate_tp;
    public bool activate_op;
    public bool activate_lod;
    public bool activate_0;
    public bool activate_1;
    public bool activate_2;
    public bool activate_3;
    public bool activate_4;
    public bool set_platform;

    // Cursors and timers.
    public int current_pi;
    public int check_index;
    public int check_team_index;
    public int check_player_info;
    public int check_ed_index;
    public float money_timer;
    public float winner_timer;
    public float create_timer;
    public float bandaging_timer;
    public float attack_defenders_timer;
    public float siege_lull_timer;
    public (int Soldiers, int GateHealth) siege_state;
    public float can_restart_timer;
    public float can_votekick_timer;

    // Registries.
    public List<Entity> dynamic_shadows = [];
    public List<Drel.sc_object_parent> object_parents = [];

    // For a scene's author; no rule reads these.
    public List<sc_player_info> spector_player = [];
    public ClassAnimationClip[] clip_legasy = [];
    public AudioClip[] sound_horse_death = [];
    public AudioClip[] sound_fire_man = [];
    public AudioClip[] sound_fire_woman = [];
    public ResourcesSprites res_sprites = new();
    public ClassLevelMaterials[] level_materials = [];
    public bool multiplayer;
    public bool dont_add_exp;
    public Template? target_point;
    public Template? squad_soldier;
    public sc_body_screen? script_body_screen;
    public sc_fog? script_fog;
    public int restart_timer;
    public int destroy_timer;
    public List<drel_lod_group> lod_groups = [];

    /// <summary>The numbers of those who were there when the running vote was opened.</summary>
    private readonly HashSet<int> voters = [];
    private readonly HashSet<int> agreedVoters = [];
    private bool isGuest;
    private bool isBuying;
    private ShownRow[] shownRows = [];
    private int shownSpawnSeconds = -1;

    /// <summary>The scene's battle manager; not alive outside battle scenes.</summary>
    public static sc_game instance
    {
        get
        {
            if (!Singleton<sc_game>.Value.Alive())
            {
                Singleton<sc_game>.Value = SceneObjects.Find<sc_game>("Game");
            }

            return Singleton<sc_game>.Value!;
        }
        set => Singleton<sc_game>.Value = value;
    }

    /// <summary>This client runs the round logic: it is offline or the room's master.</summary>
    public bool HasAuthority => !Network.IsConnected || Network.IsMaster;

    /// <summary>There is no room to march squads about behind one's own walls, or where the armies start close together.</summary>
    public bool AllowsSquads => !game_setting.near_fight && !game_setting.deactivate_squad_controll
        && !(scrip_fight.Alive() && scrip_fight.castle && scrip_fight.tactic_team == 0);

    /// <summary>The rules of the running mode.</summary>
    public ClassGameModInfo CurrentMode => game_mod_info[(int)game_mod];
}
