/// <summary>One object of the campaign map: an army, a town or castle, a village or a port.</summary>
public class ClassGlobalMapUnit
{
    public const int NoTitle = 0;
    public const int KingTitle = 1;
    public const int WarlordTitle = 2;

    public bool active = true;
    public bool player;
    public EnumGlobalUnitType type;
    /// <summary>The record's own position in <see cref="sc_info.global_unit"/>.</summary>
    public int index;
    public int clan;
    /// <summary>The native clan, which stays when a town changes hands.</summary>
    public int old_clan;
    /// <summary>The kind of band that a bandit army is.</summary>
    public int type_clan;
    /// <summary>The clan, list (0 armies, 1 buildings) and position at which the record is kept and saved.</summary>
    public int index_clan;
    public int index_type;
    public int index_unit;
    public string name = "";
    public string name_text = "";
    public string name_home = "";
    public int name_index;
    public int name_index_near;
    /// <summary>The size of a place: 2 castle, 3 village, 4 town, 8 port.</summary>
    public int type_level = 2;
    public int icon;
    public int recruit;
    public int home;
    /// <summary>The position of the owning lord among his clan's armies; -1 for none.</summary>
    public int owner;
    /// <summary>The clan that houses an army without land; for the player, the nation he comes from.</summary>
    public int friend = 1;
    public int scale = 1;
    public int king;
    public int min_units = 10;
    public int max_units = 30;
    public int unit_count;
    public int unit_alive_count;
    public int point;
    public int profit = 5000;
    public int gate = 1;
    public int gate_weapon;
    /// <summary>The army's composition among those of its culture; -1 draws one.</summary>
    public int squad = -1;
    public int character_counts;
    public int flag;
    /// <summary>The record that beat this one in a battle whose outcome the map has yet to settle; -1 for none.</summary>
    public int start_loss;
    public int photo;
    public int ignore_unit = -1;
    public int player_relation;

    // The party's score in each squad skill.
    public int engineering;
    public int tactics;
    public int scouting;
    public int surgery;
    public int bandaging;
    public int veterinary;
    public int training;
    public int trading;
    public int shipping;
    public int packaging;
    public int animalcare;
    public int weaponcare;
    public int booting;

    // The army entries that hold those scores.
    public int enginer;
    public int tactic;
    public int scout;
    public int surgeon;
    public int bandager;
    public int veterinar;
    public int trainer;
    public int trader;
    public int shipper;
    public int weaponcarer;

    public float squad_speed;
    /// <summary>The object may be attacked.</summary>
    public bool attack = true;
    /// <summary>The positions of further armies of the clan whose home this building is.</summary>
    public int[] owners = [];
    public int[] tower = new int[4];
    public int[] type_castle = new int[4];
    public int[] dialog = [];
    public sc_global_unit? script_unit;
    public sc_global_build? script_build;
    public Entity? transform_point;
    public ClassGlobalTypeUnit commander = new();
    public List<ClassGlobalTypeUnit> unit = [];
    public List<ClassGlobalTypeUnit> prisoner = [];
    public List<int> siege = [];
    public List<int> fight_unit = [];

    /// <summary>How fast it wears down the walls that it besieges.</summary>
    public float SiegeSpeed => 1 + engineering / 50f;

    public void ColculateSolders()
    {
        unit_count = 0;
        unit_alive_count = 0;
        foreach (var entry in unit)
        {
            unit_count += entry.count;
            unit_alive_count += entry.count_alive;
        }
    }

    public void RomoveDeadUnits() => unit.RemoveAll(entry => entry.count < 1);

    /// <summary>Changes the relation within -100 to 100; a friendship of 100 is for ever.</summary>
    public void AddPlayerRelation(int relation)
    {
        if (player_relation < 100)
        {
            player_relation = Math.Clamp(player_relation + relation, -100, 100);
        }
    }

    public int GetPlayerRelation(bool scale100) => scale100 ? (player_relation + 100) / 2 : player_relation;

    /// <summary>Whom the beaten have lost to. The player has what he has helped to storm; anyone else must trust to luck.</summary>
    public static ClassGlobalMapUnit VictorAmong(List<ClassGlobalMapUnit> winners)
    {
        var player = winners.FindAll(army => army.player);
        return Rand.Pick(player.Count > 0 ? player : winners);
    }

    public bool IsKing() => king == KingTitle;

    public bool IsWarlord() => king == WarlordTitle;

    public bool IsKingOrWarlord() => IsKing() || IsWarlord();
}

/// <summary>The armies, or the buildings, of one clan.</summary>
public class ClassGlobalUnitList
{
    public List<ClassGlobalMapUnit> global_unit = [];
}

/// <summary>A campaign map and its grid of sectors.</summary>
public class ClassMap
{
    public string global_map = "";
    public Vector3 sector_position;
    public int sector_count;
    public int sector_size;
}

/// <summary>One square of the campaign map and the objects in it.</summary>
public class ClassGlobalSector
{
    public bool draw = true;
    public bool activate;
    public Vector3 _position;
    public List<sc_global_unit> unit = [];
}

/// <summary>What a battle at a town or castle looks like.</summary>
public class ClassGlobalBuild
{
    /// <summary>The place can be besieged.</summary>
    public bool siege;
    /// <summary>Its position in <see cref="sc_info.levels"/>.</summary>
    public int level;
    public int level_settings;
    public int landscape_texture;
    public int forest;
    public int trees_count = 4;
    public int[] interior = new int[5];
    public Entity? landscape_point;
}

/// <summary>A siege under way.</summary>
public class ClassBuildSiege
{
    public int clan;
    public int unit;
    public float process;
    public float speed = 1;
}

/// <summary>The scene in which a kind of fortress is fought over.</summary>
public class ClassLevel
{
    public string name = "";
    public EnumScene scene;
    public int level_index = -1;
    public int defence_control;
    public ClassLevelFightSettings fight_settings = new();
}

/// <summary>Which engines can be brought against a fortress.</summary>
public class ClassLevelFightSettings
{
    public enum EnumSiegeWeapon
    {
        Ram = 0,
        Big_Tower = 1,
        Small_Tower = 2,
        Catapult = 3,
    }

    /// <summary>One kind of engine that opens the fortress, and the catalogue objects of that kind.</summary>
    public class ClassSiegeWeapon
    {
        public EnumSiegeWeapon type;
        public int name_index;
        public int[] weapons = [];
    }

    public bool catapults;
    public bool rams;
    public bool siege_towers;
    public bool ambush;
    public bool small_tower;
    public ClassSiegeWeapon[] siege_weapons = [];
}
