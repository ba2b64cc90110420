/// <summary>
/// Carries the set-up of a battle or a town visit out of the campaign map, and its results back: the one object that survives both loads.
/// </summary>
public partial class sc_fight_info : Component
{
    public const string ObjectName = "FightInfo";

    /// <summary>The map records of the player's side, and of the other side with the opponent first.</summary>
    public List<ClassGlobalMapUnit> FU_0 = [];
    public List<ClassGlobalMapUnit> FU_1 = [];
    /// <summary>The catapults of each side, and those of the player's own army.</summary>
    public List<ClassInventoryItem> siege_weapon_0 = [];
    public List<ClassInventoryItem> siege_weapon_1 = [];
    public List<ClassInventoryItem> siege_weapon_player = [];
    public List<ClassFIMessage> fight_messages = [];
    public List<ClassFightTeam> team_set = [];
    public List<ClassGlobalTypeUnit> prisoner = [];
    /// <summary>Wars that the campaign has yet to declare.</summary>
    public List<ClassWar> war = [];
    public EnumScene scene_type = EnumScene.BattleField;
    public int[] tower = [];
    public int[] interior = new int[5];
    public int gate;
    /// <summary>The native clan of the fortress.</summary>
    public int clan;
    public int arena;
    /// <summary>The banner of each team.</summary>
    public int[] flag = new int[2];
    public int gate_weapon;
    public int fon_castle;
    public ClassBooty booty = new();
    public ClassFIInfo info = new();
    public ClassFIBuildInfo build_info = new();
    public ClassGlobalMapUnit global_map_player = new();
    /// <summary>The side that holds the fortress.</summary>
    public int team;
    public int level;
    public int level_settings;
    public int landscape;
    /// <summary>Ground, forest and trees of a fortress; -1 leaves them to the landscape.</summary>
    public int landscape_texture;
    public int forest;
    public int trees_count;
    /// <summary>Where a town visit starts: -1 in the street, 5 in the tavern, else in that business.</summary>
    public int interior_start_point;
    public int buisness_type;
    /// <summary>The preferences of options that the player was not shown before this battle.</summary>
    public HashSet<string> withheld = [];
    /// <summary>Documents of the slot, by file name, that the disk refused away from the map.</summary>
    public Dictionary<string, string> refused = [];

    // For a scene's author; no rule reads this.
    public int[] type_castle = [];

    public static sc_fight_info instance { get => Singleton<sc_fight_info>.Value!; set => Singleton<sc_fight_info>.Value = value; }

    /// <summary>
    /// A battle's option as the player has set it; the usual one where he had no say,
    /// whatever another battle has left stored.
    /// </summary>
    public static int Option(string key, int usual) =>
        instance.Alive() && instance.withheld.Contains(key) ? usual : Prefs.GetInt(key);

    public void AddMessage(int text, Color color) => fight_messages.Add(new ClassFIMessage { text = text, color = color });

    /// <summary>Hands over the waiting messages, so that each is shown once.</summary>
    public List<ClassFIMessage> TakeMessages()
    {
        List<ClassFIMessage> waiting = [.. fight_messages];
        fight_messages.Clear();
        return waiting;
    }

    /// <summary>Finds who is in a town; coming back to the same town meets the same people.</summary>
    public void LoadBuildInfo(int index, sc_info campaign)
    {
        if (index != build_info.build_index)
        {
            RollVisit(index, campaign);
        }

        build_info.heroes.Clear();
        for (int i = 0; i < campaign.current_mod.hero.Count; i++)
        {
            var whereabouts = campaign.GetWhereabouts(campaign.current_mod.hero[i]);
            if (whereabouts.status == EnumUnitStatus.Tavern && whereabouts.building == index)
            {
                build_info.heroes.Add(i);
            }
        }
    }

    /// <summary>Lets go of the components of the scene that was left.</summary>
    public void ClearData()
    {
        foreach (var record in FU_0.Concat(FU_1).Append(global_map_player))
        {
            record.script_unit = null;
            record.script_build = null;
        }
    }

    protected override void OnStart()
    {
        Entity.SurvivesLoads = true;
        instance = this;
    }

    protected override void OnEnable() => SceneLoader.Loaded += ClearData;

    protected override void OnDisable() => SceneLoader.Loaded -= ClearData;

    protected override void OnDestroy()
    {
        Singleton<sc_fight_info>.Release(this);
        ClearData();
    }

    private static ClassFIHeroInfo RollHint(ClassUnitIndex hero, sc_info campaign)
    {
        if (!Rand.OneIn(2))
        {
            return new ClassFIHeroInfo();
        }

        var place = campaign.global_unit[campaign.GetWhereabouts(hero).building];
        return new ClassFIHeroInfo
        {
            know = true,
            pay = Rand.OneIn(2),
            pay_price = Rand.Range(100, 500),
            build = place.name_index,
            build_near = place.name_index_near,
            clan = place.clan,
        };
    }

    private void RollVisit(int index, sc_info campaign)
    {
        build_info.build_index = index;
        build_info.bookseller = Rand.OneIn(3);
        build_info.traveler = Rand.OneIn(2);

        build_info.books.Clear();
        var pool = Enumerable.Range(0, campaign.book.Length).ToList();
        while (pool.Count > 0 && build_info.books.Count < Rand.Range(3, 6))
        {
            int pick = Rand.Range(0, pool.Count);
            build_info.books.Add(pool[pick]);
            pool.RemoveAt(pick);
        }

        build_info.heroes_info.Clear();
        foreach (var hero in campaign.current_mod.hero)
        {
            build_info.heroes_info.Add(RollHint(hero, campaign));
        }
    }
}
