/// <summary>Who the player is, online and in the menus.</summary>
public class ClassPrifileInfo
{
    public string name = "";
    /// <summary>Identifies the player online: never log or show it.</summary>
    public string id = "";
    public bool ban;
    public bool ban_forever;
    /// <summary>The length of a timed ban in minutes.</summary>
    public int ban_min;
    /// <summary>When it began, in minutes since 1970 (UTC).</summary>
    public int ban_time;
    public int ban_count;
    public int avatar;
}

/// <summary>The layout of the on-screen battle buttons.</summary>
public class ClassControllInfo
{
    public int bb_orientation = 4;
    public int bb_scale;
}

/// <summary>A graphics preset.</summary>
public class ClassQuality
{
    public int name_index;
    public string name = "";
    public int quality;
    public int camera_distance;
    public int water_quality;
    public int rain_snow;
    public bool post_process;
    public bool shadows;
    public bool fog;
    public bool storm;
    public bool trees;
}

/// <summary>How much detail the soldiers of a battle are given.</summary>
public class ClassFightOpt
{
    public bool visible_weapon;
    public bool visible_weapon_player;
    public bool visible_quiver;
    public bool visible_quiver_player;
    public bool visible_weapon_death;
    public bool visible_shield_death;
    public int skip_frame_factor = 4;
    /// <summary>The level of detail at each distance step.</summary>
    public int[] lod = [];
    public ClassFOLodMan[] lod_man = [];
}

/// <summary>What a soldier at one level of detail still does.</summary>
public class ClassFOLodMan
{
    public bool audio;
    public bool shadow;
}

/// <summary>A content set as the menus offer it.</summary>
public class ClassMenuMod
{
    public string name = "";
    public ResourcesTexture res_image = new();
    public int name_index = -1;
    public int century;
    public EnumMod mod;
    /// <summary>The clans on offer, by <see cref="EnumGameMod"/>.</summary>
    public ClassInt[] clan_mod = [];
    /// <summary>The scene of each <see cref="EnumModScene"/>.</summary>
    public EnumScene[] scene = [];
}

/// <summary>A game mode as the menus offer it.</summary>
public class ClassGameMod
{
    public EnumGameMod mod;
    public int index;
    public ResourcesTexture res_image = new();
    public bool hide;
    public bool NEW;
    public bool horses;
    public bool catapults;
    public bool voted;
    public bool in_develop;
    public int[] countries = [];
    public int teams;
    public int vote_count;
}

/// <summary>A battle map as the menus offer it.</summary>
public class ClassGameMap
{
    public string name = "";
    public string name_level = "";
    public int index;
    public int name_index;
    public EnumScene scene;
    public ResourcesTexture res_image = new();
    public bool hide;
    public bool HD;
    public bool NEW;
    public bool horses;
    public bool catapults;
    public bool voted;
    public bool in_develop;
    public int[] countries = [];
    public EnumGameMod[] mod = [];
    public int teams;
    public int vote_count;

    public string GetName()
    {
        string shown = name_index >= 0 ? sc_language.instance.GetText(sc_language.instance.map, name_index) : name;
        return string.IsNullOrEmpty(shown) ? "Unknown" : shown;
    }
}

/// <summary>A clan as the menus offer it.</summary>
public class ClassClanSimple
{
    public string name = "";
    public int name_index;
    public Color color;
}

/// <summary>The groups in which avatars are shown.</summary>
public enum EnumAvatar
{
    free = 0,
    pack_exlusive = 1,
    pack_animals = 2,
    pack_monsters = 3,
}

/// <summary>A picture that the player can go by.</summary>
public class ClassAvatar
{
    public ResourcesSprite sprite = new();
    public ResourcesTexture texture = new();
    public EnumAvatar pack;
}
