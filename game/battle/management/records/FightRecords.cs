/// <summary>One entry of a field battle's queues: an army entry (shared by all its soldiers) or one siege weapon.</summary>
public class ClassFU
{
    public ClassGlobalUnit unit;
    public ClassGlobalTypeUnit global_type_unit;
    public ClassGlobalMapUnit global_unit;
    public ClassInventoryItem siege;
    public Drel.drel_spawn_point point;

    /// <summary>The player's own character.</summary>
    public bool player;

    /// <summary>The siege weapon belongs to the player.</summary>
    public bool player_unit;
    public bool catapult;

    /// <summary>It comes as a reinforcement.</summary>
    public bool support;
    public int team;
    public int flag;
}

/// <summary>One side's reserve: its entries, each once for every soldier still to come.</summary>
public class ClassFUALL
{
    public List<ClassFU> FU = [];
}

/// <summary>The grid on which one side's soldiers are drawn up.</summary>
public class ClassFS
{
    public int count;
    public int count_max;
    public int scr_count;
    public int squad_width;
    public int squad_height;

    /// <summary>The next column (x) and row (y).</summary>
    public Vector2 pos;

    /// <summary>The first wave is complete.</summary>
    public bool create;
}

/// <summary>One round of an arena.</summary>
public class ClassArenaRound
{
    /// <summary>The fighters of both sides together.</summary>
    public int max_unit;

    /// <summary>The kills that carry a fallen player into the next round.</summary>
    public int win_kill;

    /// <summary>Only the survivors go on.</summary>
    public bool winner;
}

/// <summary>One kind of arena: its rounds and the templates that each side is drawn from.</summary>
public class ClassArenaType
{
    public ClassArenaRound[] round = [];
    public bool player;
    public int[] man_0 = [];
    public int[] man_1 = [];
}
