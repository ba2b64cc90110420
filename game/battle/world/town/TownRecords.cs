public enum EnumInteriorType
{
    none = -1,
    business,
    tavern,
    hall,
}

/// <summary>The variants of a tavern, by their numbers in a place's <c>interior</c>.</summary>
public enum TavernKind
{
    Inn,
    Cellar,
    Alehouse,
}

/// <summary>What a person is in a room.</summary>
public enum EnumManTownType
{
    none,
    soldier,
    barman,
    waiter,
    musician,
    hero,
    man,
}

/// <summary>One kind of the people in the streets.</summary>
public class ClassTownMan
{
    public int clan;
    public int type;

    /// <summary>Its weight in the draw.</summary>
    public int procent;
    public EnumDialog dialog;

    /// <summary>What he carries about; 0 is nothing.</summary>
    public int take_object;
}

/// <summary>A street door with the room behind it.</summary>
public class ClassTownInterior
{
    public EnumInteriorType type;
    public bool create_mans;
    public Entity interior_point;

    /// <summary>The paths of the room's variants.</summary>
    public string[] interior_name = [];

    /// <summary>Missing until the player first enters.</summary>
    public sc_interior? interior;
    public sc_door_trigger door;
}

/// <summary>The root of a room's template.</summary>
public class sc_interior : Component
{
    public EnumBuisneseType buisnese_type = EnumBuisneseType.none;
    public sc_door_trigger door_trigger;
    public ClassInteriorType[] buisnese = [];
    public ClassInteriorMan[] man = [];
    public Color dl_color = Color.White;
    public float dl_intensity = 1;

    /// <summary>What takes the place of the sky's light in here.</summary>
    public Atmosphere? air;

    /// <summary>It has been given its people, or its fittings.</summary>
    public bool create;
    public int buisnese_point;

    // For a scene's author; no rule reads this.
    public ClassInteriorPoint[] point = [];

    /// <summary>A kind of the catalogue's <c>buisnese_create</c>, less one; the catalogue may hold more than are named here.</summary>
    public enum EnumBuisneseType
    {
        none = -1,
        coop,
        Pigsty,
        Cow,
        Stable,
    }
}

/// <summary>All that a room can show of one kind of business.</summary>
public class ClassInteriorType
{
    public string name = "";
    public Entity current;
    public ClassCBInteriorObject[] current_object = [];
    public Entity?[] animals = [];
    public Entity[] worker_points = [];

    /// <summary>What the workers carry, in the order of their points.</summary>
    public int[] worker_objects = [];
    public Entity trader_point;
    public Entity provider_point;
}

/// <summary>A fitting of a business, by its catalogue number.</summary>
public class ClassCBInteriorObject
{
    public int object_index;
    public sc_interior_object? script_object;
    public Entity? transform_object;
    public Entity? point;
}

public class ClassCBInteriorObjectArray
{
    public ClassCBInteriorObject[] interior_object = [];
}

/// <summary>The places on a fitting where goods are shown.</summary>
public class sc_interior_object : Component
{
    public Entity[] pints = [];
}

/// <summary>A place for a person in a room.</summary>
public class ClassInteriorMan
{
    /// <summary>The template, among the townspeople, of its own person.</summary>
    public int man;
    public int take_object;

    /// <summary>Kept for its own person, who is always there.</summary>
    public bool blocked;
    public bool used;
    public EnumManTownType type;
    public ClassInteriorDoing[] doing = [];
    public Entity point;
}

/// <summary>A pastime, and what is held for it.</summary>
public class ClassInteriorDoing
{
    public EnumDoing doing;
    public int take_object;
}

public class ClassInteriorPoint
{
    public bool used;
    public EnumManTownType type;
    public Entity? point;
}

/// <summary>The references of a training ground.</summary>
public class sc_training : Component
{
    // For a scene's author; no rule reads these.
    public List<Entity> unit = [], unit1 = [], unit2 = [];
    public gui_button2? button, inventory;
    public Entity[] spawn_pints = [], spawn_man = [], spawn_player = [], spawn_target_pints = [], targets = [];
    public sc_hitarea? hit_area;
    public int[] target_distance = [], weapons1 = [];
    public sc_info? script_info;
    public sc_game? script_game;
    public windows? script_windows;
    public sc_language? language;
    public sc_man? script_man;
    public float timer_fight;
    public int player_health, player_weapon1, player_weapon2;
    public ClassGlobalUnit? player;
}
