/// <summary>
/// The campaign's state and the catalogue that it refers to. The map and every scene that the campaign enters have one, on "Info".
/// </summary>
public partial class sc_info : Component
{
    /// <summary>The catalogue object that a fleet is shown as until it has a better ship.</summary>
    public const int FirstShip = 93;
    public const string ObjectName = "Info";

    /// <summary>Spirit, stamina and the player's standing all run from 0 to this.</summary>
    public const int FullScale = 1000;

    // The player.
    public string player_name = "";
    /// <summary>The balance as the save file holds it: Base64 of its decimal text.</summary>
    public string money_current = "";
    public int money;
    /// <summary>The debt, as a negative number.</summary>
    public int dept;
    public int fame;
    public int respect;
    public int throne;
    public int lord_support;
    public int spirit;
    public int spirit_count;
    public int squad_stamina;
    public int squad_stamina_temp;
    public int difficulty;
    public int max_price_level;
    public int info_king_fame = 500;
    public int info_king_respect = 300;
    public int info_warlord_fame = 150;
    public int info_warlord_respect = 100;
    /// <summary>A level was gained and the skills window is due.</summary>
    public bool add_level;

    // The slot.
    public int save_index;
    /// <summary>While on, a full save writes nothing.</summary>
    public bool load;
    /// <summary>The slot could not be read, so nothing may write over it.</summary>
    public bool slot_damaged;
    private bool save_refused;
    /// <summary>The documents of the save that is under way, by file name.</summary>
    private Dictionary<string, string>? unwritten;
    /// <summary>What a scene other than the map loads when it starts.</summary>
    public bool load_characters;
    public bool load_clan_units;

    // What the player owns, by EnumInventoryType.
    public List<ClassInventory> inventory = [];
    public List<int> inventory_max = [];
    /// <summary>How many items at the front of each inventory are locked against selling, and the least that may be.</summary>
    public List<int> inventory_not_sell_index = [];
    public List<int> inventory_not_sell_min = [];
    public float overall_speed;
    public int overall_capacity;

    // The world.
    public EnumMod mod;
    public ClassMod current_mod = new();
    /// <summary>The named characters; entry 1 is the player.</summary>
    public List<ClassUnit> unit = [];
    public List<ClassUnitInfo> unit_info = [];
    public List<ClassClan> clan = [];
    /// <summary>Every record of the map; entry 0 is the player's army.</summary>
    public List<ClassGlobalMapUnit> global_unit = [];
    public List<sc_clan_ai> clan_ai = [];
    public ClassClan player_clan = new();
    public ClassGlobalUnit player_unit = new();
    public ClassGlobalMapUnit player_global_unit = new();

    /// <summary>The campaign loop, which only the map has.</summary>
    public sc_global_game? script_global_game;
    public sc_info_simple script_info_simple = null!;
    public sc_language language = null!;

    // The catalogue.
    public ClassObject[] objects = [];
    public ClassProduct[] product = [];
    public ClassProductPrice[] product_price = [];
    public ClassCultureProduct[] culture_product = [];
    public ClassBuisneseCreate[] buisnese_create = [];
    public ClassFlag[] flag = [];
    public ClassBook[] book = [];
    public ClassClanSquadType[] squad_type = [];
    public ClassLevel[] levels = [];
    public ClassMap[] global_map = [];
    public List<ClassMod> mod_type = [];
    public ClassDifficulty[] difficulties = [];
    public ClassStartHistory[] start_history = [];
    public ClassGameInfo game_info = new();
    public ClassInfo info = new();
    public ClassSaveInfo save_info = new();
    public ClassAllSkillInfo skill_info = new();
    public ClassHeroInfo hero_info = new();
    public ClassObjectCondition[] object_condition = [];
    /// <summary>The arm and the rank of each <see cref="EnumSoldierTypes"/>.</summary>
    public EnumSoldierGlobalTypes[] soldier_type = [];
    public EnumSoldierExperienceType[] soldier_experience_type = [];

    // Looks; the arrays of handles have one entry for each body set.
    public ClassBodyType[] body_type = [];
    public ResourcesTransforms[] res_head = [];
    public ResourcesTransforms[] res_head_player = [];
    public ResourcesTransforms[] res_hair = [];
    public ResourcesTransforms[] res_hair_player = [];
    public ResourcesTextures[] res_tex_face = [];
    /// <summary>Entry 0 holds the pictures of places and lords.</summary>
    public ResourcesTextures[] res_unit_photo = [];
    public ResourcesSprites res_unit_type = new();
    public ResourcesTransforms res_icon = new();
    public ResourcesTransforms res_icon_camp = new();
    public ResourcesTextures res_icon_difficulty = new();
    public ResourcesSprites res_sprite_difficulty = new();
    public ResourcesTransform head_fps = new();
    /// <summary>The left and the right hand.</summary>
    public ResourcesTransforms hand = new();
    public Color[] color_hair = [];
    public Color[] color_player_hair = [];
    public int[] player_heads = [];
    public int[] player_faces = [];
    /// <summary>The icon in <see cref="res_unit_type"/> of each <see cref="EnumSoldierTypes"/>.</summary>
    public int[] unit_type_index = [];

    // Inputs of the authoring commands.
    public int copy_clan;
    public int paste_clan;

    // For a scene's author; no rule reads these.
    public string save_path = "";
    public sc_global_unit? script_global_player;
    public int copy_global_units_s;
    public int copy_global_units_e;

    /// <summary>The scene's state object, also before it was created.</summary>
    public static sc_info instance
    {
        get
        {
            if (!Singleton<sc_info>.Value.Alive())
            {
                Singleton<sc_info>.Value = SceneObjects.Find<sc_info>(ObjectName);
            }

            return Singleton<sc_info>.Value!;
        }
        set => Singleton<sc_info>.Value = value;
    }

    public sc_global_unit? GetGlobalUnit(int index) => GetClassGlobalUnit(index)?.script_unit;

    public ClassGlobalUnit GetClanUnit(ClassGlobalTypeUnit unit) => GetClanUnit(unit.clan, unit.type);

    public ClassGlobalUnit GetClanUnit(ClassUnitIndex unit) => GetClanUnit(unit.clan, unit.type);

    public ClassGlobalUnit GetClanUnit(int _clan, int _type) => clan[_clan].units[_type];
}
