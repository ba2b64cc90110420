/// <summary>A clan or state.</summary>
public class ClassClan
{
    public string name = "";
    public string name_text = "";
    /// <summary>The word shown after the names of its soldiers.</summary>
    public string nation = "";
    public Color color;
    public int index;
    public int name_index;
    /// <summary>Its culture's position in <see cref="sc_info.squad_type"/>.</summary>
    public int squad_type_index;
    public int king = -1;
    public int warlord = -1;
    public int war_time;
    public int peace_time;
    public int destroy_time;
    /// <summary>How much of its effort goes into attack, in percent.</summary>
    public int attack_defence = 70;
    public bool destroy;
    public bool bandits;
    public bool draw_name = true;
    public EnumCultureProduct culture_product;
    public ClassClanShopType[] shop = [];
    public ClassGlobalUnit[] units = [];
    /// <summary>The text rows of its ruler's and its lords' titles.</summary>
    public int[] title = new int[2];
    public int[] ships = [];
    public int[] icon_man = [];
    public int[] icon_horse = [];
    public int[] icon_camp = [];
    /// <summary>The template that fills each <see cref="EnumSquadTypes"/> slot.</summary>
    public int[] soldier_type = [];
    public int[] squad_type_all = [];
    public int[] squad_type_king = [];
    public int[] squad_type_warlord = [];
    public int[] squad_type_town = [];
    public int[] squad_type_castle = [];
    public int[] squad_type_village = [];
    public ClassSquadType[] squad_type = [];
    public ClassListInt[] product = [];
    public ClassClanPlayerHistory[] player_history = [];
    /// <summary>For each other clan, the position of the pair's record in <see cref="ClassMod.clan_respect"/>.</summary>
    public List<int> respect_clan = [];
    /// <summary>The map records of its armies.</summary>
    public List<int> unit = [];
    /// <summary>The map records of its towns, castles and villages.</summary>
    public List<int> building = [];
    public List<int> native_buildings = [];
    /// <summary>The last five counts of its buildings.</summary>
    public List<int> stat_buildings = [];
    /// <summary>The map records that began in this clan, by <see cref="EnumGlobalUnitType"/>.</summary>
    public ClassListInt[] native_unit = Records.Make<ClassListInt>(4);
    /// <summary>Its armies (0) and its buildings (1).</summary>
    public List<ClassGlobalUnitList> global_unit = [];
    public ClassClanGameMods game_mods = new();
    public sc_clan_ai? clan_ai;
    public int tribute;
    public int tribute_my;

    /// <summary>
    /// It has neither land nor lords: a fallen state, or the player's own while he serves another. Who only waits for the end of a fight
    /// to change sides is no lord of it.
    /// </summary>
    public bool IsDeserted => building.Count == 0
        && unit.TrueForAll(lord => sc_info.instance.global_unit[lord].script_unit is { new_clan: >= 0 and var next } && next != index);

    /// <summary>Its armies that stand on the map.</summary>
    public List<sc_global_unit> GetGlobalUnits() => OnTheMap(unit);

    /// <summary>Its buildings that stand on the map.</summary>
    public List<sc_global_unit> GetGlobalBuilds() => OnTheMap(building);

    private static List<sc_global_unit> OnTheMap(List<int> records)
    {
        var found = new List<sc_global_unit>();
        foreach (int record in records)
        {
            var mapObject = sc_info.instance.global_unit[record].script_unit;
            if (mapObject.Alive())
            {
                found.Add(mapObject);
            }
        }

        return found;
    }
}

/// <summary>What a player of one clan and background sets out with.</summary>
public class ClassClanPlayerHistory
{
    public string name = "";
    public int money;
    public int ship = sc_info.FirstShip;
    public int inventory_count = 5;
    public int[] hair_color = [];
    public ClassInt[] body = [];
    public ClassInt[] armor = [];
    public ClassInt[] inventory = [];
    public ClassInt[] inventory_main = [];
}

/// <summary>The relation of two clans.</summary>
public class ClassClanRespect
{
    public string name = "";
    public EnumClanName clan1;
    public EnumClanName clan2;
    public EnumClanRespectType state;
    public int respect;
}

/// <summary>A clan's soldiers in each game mode, by <see cref="EnumGameMod"/>.</summary>
public class ClassClanGameMods
{
    public ClassClanGameMod[] mod = [];
}

/// <summary>A clan's soldier mixes and horses in one game mode.</summary>
public class ClassClanGameMod
{
    public EnumGameMod mod;
    public ClassCGMMans[] man = [];
    public int[] horse = [];
}

/// <summary>One mix of soldier kinds.</summary>
public class ClassCGMMans
{
    public ClassCGMMan[] man = [];
}

/// <summary>One kind of soldier in a mix.</summary>
public class ClassCGMMan
{
    /// <summary>The template.</summary>
    public int man;
    public int procent;
    /// <summary>The weapon of each step of the weapon race.</summary>
    public int[] weapon_race = [];
    /// <summary>What the kind can buy for each equipment slot.</summary>
    public ClassInt[] buy_armor = [];
}

/// <summary>A war declaration.</summary>
public class ClassWar
{
    public int clan_0;
    public int clan_1;
    public int reason;
    public string reason_text = "";
}

/// <summary>A notice from a clan.</summary>
public class ClassMail
{
    public int clan;
    public sc_global_unit? unit;
}
