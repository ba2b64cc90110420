public partial class sc_global_unit
{
    public bool hide;
    public bool draw_name;
    public TextMesh name_text_tmp;
    public Entity flag_ob;

    /// <summary>
    /// Read from the unit's data on each call, so a rename shows at the next read.
    /// </summary>
    public string GetName() => global_unit.name_text;

    /// <summary>
    /// Turns unit_count into plain digits at each call: a count of 12 gives the text 12, and 0
    /// gives 0 rather than an empty label.
    /// </summary>
    public string GetSoldiersCount() => $"{global_unit.unit_count}";

    /// <summary>
    /// Has no picture to give, so the caller must accept null.
    /// </summary>
    public Sprite? GetLeaderAvatar() => null;
}

public partial class sc_global_move
{
    public bool move;
    public sc_global_unit? target;

    public void Go(Vector3 point) => NotBuilt("sc_global_move.Go");

    public void Go(sc_global_unit unit, bool check) => NotBuilt("sc_global_move.Go");

    /// <summary>
    /// The result is -1 for each army, so test for it before using it as an index.
    /// </summary>
    public int GetArmyCondition() => -1;
}

public partial class sc_global_bot
{
    /// <summary>
    /// idle is value 0 and army is 1.
    /// </summary>
    public enum EnumCondition
    {
        idle,
        army,
    }

    public void GoToBuild(sc_global_unit place) => NotBuilt("sc_global_bot.GoToBuild");
}

public partial class sc_global_anim : Component
{
    public Model idle_mesh;
    /// <summary>
    /// Empty until filled, so an animation step must not take a remainder by its length before
    /// then.
    /// </summary>
    public Model[] run_mesh = [];
    public MeshRenderer mesh_renderer;
}

public partial class sc_global_place : Component
{
    public Vector2 size;
}

public partial class drel_global_nature_area : Component
{
    public int landscape;
    public int[] trees = [];
}

public partial class sc_global_fight : Component;
