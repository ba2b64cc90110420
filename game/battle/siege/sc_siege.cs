/// <summary>One siege engine: what catapults, rams, siege towers, ballistas and defence towers have in common.</summary>
/// <remarks>
/// A brain beside it, or the player in its controlling place, sets <see cref="SiegeEngine.throttle"/>, <see cref="SiegeEngine.steer"/> and
/// <see cref="SiegeEngine.target_point"/> and calls <see cref="Fire"/>.
/// Online only the owner of its view runs it; the others follow its stream.
/// </remarks>
public partial class sc_siege : SiegeEngine
{
    public enum EnumSiegeType
    {
        catapult,
        ram,
        siege_tower,
        balista,
        tower,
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

    /// <summary>The engine or gate that it attacks.</summary>
    public sc_unit? enemy_siege;
    public sc_scuad_soldier? script_squad_gui;
    public Entity? enemy;

    public Material? death_material;

    /// <summary>What it stands on; that goes with it.</summary>
    public Entity? platform;
    public Entity? shadow;
    public Entity? turret_horizontal;

    /// <summary>Hangs facing backwards: it takes the aim's pitch negated.</summary>
    public Entity? turret_vertical;
    public Entity camera_point;

    /// <summary>The kinds of enemy that it looks for, the preferred first.</summary>
    public EnumTarget[] target_type = [];
    public EnumSiegeType type;

    /// <summary>The kind of enemy that its squad was told to attack.</summary>
    public EnumTarget main_target_type;
    public EnumTarget current_target_type;
    public EnumAnimCondition anim_condition;
    public EnumCamera camera_type;

    /// <summary>The army's item that it stands for; a worn one hits less hard.</summary>
    public ClassInventoryItem item = new();

    /// <summary>While this is clear it does not run here, whoever owns it.</summary>
    public bool TEMP_ISMINE = true;

    /// <summary>Without a crew it belongs to nobody.</summary>
    public bool takeover = true;
    public bool find_man_raycast = true;
    public bool can_steer = true;

    /// <summary>Its squad was halted, or has no soldiers and was sent to a place.</summary>
    public bool other_doing;
    public int team_spawn = NoTeam;
    public int spawn_defence_index = -1;
    public int projectile_count = 999999;
    public float findman_timer_start = 5;
    public float turret_horizontal_angle;
    public float turret_vertical_angle;

    // What changes as it works.
    public Vector3 turret_angle;
    public Vector3 turret_target_angle;
    public bool load_sound;
    public int team_spawn_old = NoTeam;
    public int spawn_defence_index_old = -1;

    /// <summary>The parts that its death has hidden.</summary>
    private readonly List<Entity> wrecked = [];
    private bool wasCopy;

    /// <summary>Where it stood when its crew was last counted.</summary>
    private Vector3 countedAt;

    private bool RunsHere => IsOwnedHere && TEMP_ISMINE;
}
