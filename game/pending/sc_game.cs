public partial class sc_game : Component
{
    /// <summary>
    /// Null until assigned, so test it before use.
    /// </summary>
    public sc_player_info? player_info;
    public List<sc_man> man = [];
    public List<sc_horse> horse = [];
    public List<Entity> all_deaths = [];
    /// <summary>
    /// Kept apart from body_deaths_delete: adding a body to one list does not remove it from the
    /// other.
    /// </summary>
    public List<sc_body_death> body_deaths = [];
    public List<sc_body_death> body_deaths_delete = [];
    /// <summary>
    /// SpawnSiege uses its _team argument as a position in this list to find the spawn area.
    /// Reordering or removing teams would send siege engines to another team's area, and an index
    /// outside the list throws.
    /// </summary>
    public List<ClassTeam> team = [];
    /// <summary>
    /// A separate list from team, with nothing here that keeps the two the same length. Code that
    /// uses one index for both must fill both.
    /// </summary>
    public List<ClassTeamControll> team_controll = [];
    public ClassTeamInfo[] team_info = [];
    /// <summary>
    /// Starts empty like the other tables here, so an index into it throws until the table has been
    /// filled.
    /// </summary>
    public ClassKickType[] kick_type = [];
    public ClassAnimLegasyArray[] anim_legasy = [];
    /// <summary>
    /// An entry is reached in three steps: the element here, then its tree by height band, then
    /// anim by side. For example, custom_anim_hit[0].tree[1].anim[2] needs at least one, two and
    /// three elements at those levels.
    /// </summary>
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
    /// <summary>
    /// The elements themselves may be null, so a valid index does not guarantee a template.
    /// </summary>
    public Template?[] weapon_point = [];
    public int[] doing_man = [];
    public ClassDynamicShadow[] dynamic_shadow = [];
    public Drel.ClassIntsArray[] ds_man_death = [];
    public ClassInt[] weapon_material = [];
    public ClassInt[] shield_material = [];
    public ClassInt[] damage_material = [];
    public ClassInt[] other_material = [];
    public AudioClip[] sound_horse_death = [];
    public AudioClip[] sound_destroy_shield = [];
    public AudioClip[] sound_release_bow = [];
    public AudioClip[] sound_fire_man = [];
    public AudioClip[] sound_fire_woman = [];
    public ClassAudioClip[] sound_attack = [];
    public ClassAudioClip[] sound_death = [];
    public ClassAudioClip[] sound_fire_damage = [];
    public ClassAudioClip[] sound_breath = [];
    public ClassAudioClip[] sound_damage = [];
    public ClassAudioClip[] sound_hit_damage = [];
    public ClassAudioClip[] sound_hit_weapon = [];
    public ClassAudioClip[] sound_hit_shield = [];
    public ClassAudioClip[] sound_hit_other = [];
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
    /// <summary>
    /// Created with the game object, so the holder exists at once, whatever it has loaded.
    /// </summary>
    public ResourcesTransform fire_man = new();
    public ResourcesTransform smola_man = new();
    public bool pause;
    public bool connected;
    public bool in_tower_active;
    public bool horses_active;
    /// <summary>
    /// A per-game field of its own, separate from the DeltaTime field of sc_global_game.
    /// </summary>
    public float DeltaTime;
    public EnumGameMod game_mod;
    /// <summary>
    /// Differs from game_setting in type as well as name: this one holds the animator layers,
    /// stamina and speed numbers, while game_setting holds the switches and objects of the battle.
    /// </summary>
    public ClassGameSettings settings = new();
    public ClassGameSetting game_setting = new();
    /// <summary>
    /// Declared non-nullable but given no value here, so it must be assigned before anything
    /// creates a man from it. The same holds for the two templates below.
    /// </summary>
    public Template man_object;
    public Template horse_object;
    public Template weapon_controller;
    public LayerMask layer_mask_static_default;
    public PhysicsMaterial? player_material;
    public sc_info script_info;
    public sc_info_simple script_info_simple;
    /// <summary>
    /// May be null, unlike the declared types of script_info and script_network, so code that runs
    /// without a player has to test it.
    /// </summary>
    public sc_player? script_player;
    public sc_net_work script_network;
    public sc_camera2? script_camera;
    public drel_terrain? script_terrain;
    public sc_input? script_input;
    /// <summary>
    /// Stored in Singleton rather than in a field of this class. The setter replaces the earlier
    /// instance for later readers, while references already taken keep pointing to the old one.
    /// </summary>
    public static sc_game instance { get => Singleton<sc_game>.Value!; set => Singleton<sc_game>.Value = value; }

    /// <summary>
    /// killer may be null, so damage need not come from another man, and code that credits
    /// experience has to allow for that.
    /// </summary>
    public void DamageMan(sc_man man, sc_man? killer, float damage, int experience) => NotBuilt("sc_game.DamageMan");

    public void DamageManAll(sc_man man, float damage) => NotBuilt("sc_game.DamageManAll");

    public void AddSkillExperience(ClassGlobalUnit unit, EnumSkill skill, int exp) => NotBuilt("sc_game.AddSkillExperience");

    public void PlayerDeath() => NotBuilt("sc_game.PlayerDeath");

    /// <summary>
    /// man is nullable, so a shot can be requested without a shooter; position and rotation come in
    /// as separate arguments rather than from him.
    /// </summary>
    public void AttackArcher(sc_man? man, Vector3 pos, Vector3 rot, int power, int metkost, int arrow) => NotBuilt("sc_game.AttackArcher");

    public void DestroyShield(Entity shield) => NotBuilt("sc_game.DestroyShield");

    public void AddShadow(Entity? _shadow) => NotBuilt("sc_game.AddShadow");

    public void SetShadow(Entity? _shadow, int _index) => NotBuilt("sc_game.SetShadow");

    /// <summary>
    /// Throws NotSupportedException on each call, whatever the arguments, instead of returning
    /// null. A caller that tests the result for null does not get that far.
    /// </summary>
    public sc_horse CreateHorse(int _index, Vector3 _pos, Vector3 _rot) => throw new NotSupportedException();
}
/// <summary>How one kind of weapon is held, stowed, trained and swung.</summary>
public class ClassKickType
{
    public string name = "";
    public EnumWeaponType type;
    public EnumWeaponLocalType local_type;
    public EnumBone bone;
    public EnumBone bone_object;
    public EnumBone bone_quiver;
    public EnumWeaponPointType weapon_point;
    public EnumBaseSkill base_skill;
    public EnumSkill skill;
    public int type_anim;
    public int select_anim;
    /// <summary>
    /// Starts at 1 rather than the language default of 0, so a weapon entry that leaves it out
    /// still has some reach.
    /// </summary>
    public float distance = 1;

    /// <summary>A shield may be carried with it.</summary>
    public bool shield;

    /// <summary>It can block without a shield.</summary>
    public bool defence;
    /// <summary>
    /// Off unless an entry turns it on, like shield and defence above.
    /// </summary>
    public bool IK;

    /// <summary>The swing that answers each requested direction.</summary>
    public int[] attack_direction = [];

    /// <summary>The swings, from element 1 on.</summary>
    public ClassKickDirection[] direction = [];
    /// <summary>
    /// Empty by default, so check the length before picking a sound by index.
    /// </summary>
    public AudioClip[] sound_select = [];
    public ClassAudio[] sound_shot = [];
}

/// <summary>One swing: its clips, its timing and what the defender sees of it.</summary>
public class ClassKickDirection
{
    public string name = "";
    public int animation;
    /// <summary>
    /// Starts at 1, so a swing that sets no damage of its own does not end up with zero.
    /// </summary>
    public float damage = 1;
    /// <summary>
    /// The default times are ordered start 0.4, middle 0.5, end 0.6, full 2.5. The span from start
    /// to end is 0.2, with the middle halfway through it, and 1.9 remains from the end to the full
    /// time. Keep this order when changing one of them.
    /// </summary>
    public float time_kick_start = 0.4f;
    public float time_kick_end = 0.6f;
    public float time_kick_middle = 0.5f;
    public float time_kick_full = 2.5f;
    /// <summary>
    /// Held beside the plain int animation above; setting one does not change the other.
    /// </summary>
    public EnumAnimLegasy animation_legasy;
    public Vector2 direction;
    /// <summary>
    /// Separate from direction, so the side seen by the defender can differ from the side of the
    /// swing.
    /// </summary>
    public Vector2 hit_direction;
}

/// <summary>One row of a weapon's locomotion grid.</summary>
public class ClassAnimLegasy
{
    public string name = "";
    /// <summary>
    /// The columns of this row. The row length is not fixed here, so rows of one grid may differ in
    /// length and each needs its own bounds check.
    /// </summary>
    public EnumAnimLegasy[] anim = [];
}

/// <summary>A weapon's locomotion grid.</summary>
public class ClassAnimLegasyArray
{
    /// <summary>
    /// Read as anim[row].anim[column]: the outer index picks a ClassAnimLegasy and the inner one
    /// its entry.
    /// </summary>
    public ClassAnimLegasy[] anim = [];
}

/// <summary>One gait of an animal: its clips and their speeds.</summary>
public class ClassAnimAnimal
{
    public string name = "";
    public EnumAnimAnimal[] anim = [];
    /// <summary>
    /// Pairs with anim by position, so element 2 here is the speed of anim[2]. Nothing enforces
    /// equal lengths, so add or remove entries in both arrays together.
    /// </summary>
    public float[] speed = [];
}

/// <summary>The gaits of one kind of animal.</summary>
public class ClassAnimAnimalArray
{
    /// <summary>
    /// Indexed by gait; each gait then carries its own clips and speeds.
    /// </summary>
    public ClassAnimAnimal[] anim = [];
}

/// <summary>The clips of one height band, by side.</summary>
public class ClassCustomAnimTree
{
    public string name = "";
    /// <summary>
    /// Indexed by side within the band; an empty array means the band has no clips.
    /// </summary>
    public sc_animation_clip[] anim = [];
}

/// <summary>Clips by height band and side.</summary>
public class CustomAnimTreeArray
{
    /// <summary>
    /// The outer index is the height band, and each element holds the clips for its sides.
    /// </summary>
    public ClassCustomAnimTree[] tree = [];
}



/// <summary>Something a soldier can carry in his hand.</summary>
public class ClassTakeObject
{
    public string name = "";
    public int name_index;
    public int anim_index;
    public int price;

    /// <summary>It needs a holding pose.</summary>
    public bool doing;
    /// <summary>
    /// The three resource holders are created with the entry, so an object without a picture still
    /// has a non-null holder here.
    /// </summary>
    public ResourcesTexture image = new();
    public ResourcesTransform normal_object = new();
    public ResourcesTransform take_object = new();
    public EnumBone bone;
}

/// <summary>The dust or splash that a stone keeps for its landings.</summary>
public class ClassStoneEffect
{
    /// <summary>
    /// The three references are independently nullable, so a landing effect may have particles
    /// without sound, or the reverse, and each needs its own test.
    /// </summary>
    public Entity? transform;
    public ParticleSystem? particle_system;
    public AudioSource? audio_source;
}

/// <summary>
/// Both fields start at their defaults, so a new unit has support false and flag 0.
/// </summary>
public class ClassFU { public bool support; public int flag; }
public class ClassTeamSoldierPoint { public EnumSoldierPoint type; }
public class ClassTeamColor { public Color color; }
public class ClassTeamInfo { public Material? flag_material; }
/// <summary>
/// The list and the colour exist from the start, while script_flag stays null until a flag is
/// given, so a team without a flag is a valid state.
/// </summary>
public class ClassTeam { public int score, controll_points; public List<sc_man> man = []; public sc_flag? script_flag; public ClassTeamColor color = new(); }
/// <summary>
/// The three lists start empty rather than null, so a team with no horses or points can be looped
/// over without a check.
/// </summary>
public class ClassTeamControll { public List<sc_horse> horse = []; public List<Entity> man_points = [], archer_points = []; }
public class ClassDynamicShadow { public Material? material; public Vector2 size; public Vector3 offset, rotation; }
/// <summary>
/// bomb and deactivate_area start null and the switches start false, so a fresh setting describes a
/// battle without either object.
/// </summary>
public class ClassGameSetting { public bool water_fight, start_spawn_points, horses; public sc_bomb? bomb; public sc_area? deactivate_area; }
/// <summary>
/// speed_factor starts empty while the plain numbers start at 0, so speed_man is zero until the
/// settings are filled.
/// </summary>
public class ClassGameSettings { public int animator_base_layer, animator_kick_layer, restore_stamina, breath_stamina; public float speed_man; public float[] speed_factor = []; }
