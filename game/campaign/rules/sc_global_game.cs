using Oathfield.Campaign;

/// <summary>The campaign loop: it keeps the clock, starts the rules that recur, and is the hub of all that stands on the map.</summary>
public partial class sc_global_game : Component
{
    public const string ObjectName = "GlobalGame";

    public bool pause;
    /// <summary>For developers: the player is made rich soon after the start.</summary>
    public bool start_money;
    /// <summary>For developers: every town sells all that its clan knows.</summary>
    public bool all_products;
    public float sector_size = 100;
    public ClassTime time = new();
    public GuiStyle gui_style = new();

    /// <summary>Every map object, at the position of its record; the first is the player's army.</summary>
    public List<sc_global_unit> unit = [];
    public List<sc_global_unit> buildings = [];
    public List<ClassPathPoint> path = [];
    /// <summary>The areas in which bands wander.</summary>
    public List<ClassTarget> target = [];
    /// <summary>The lines of the last account.</summary>
    public List<ClassProfit> profit = [];
    public List<ClassGlobalSector> sector = [];
    public ClassBisnes[] bisnes = [];
    /// <summary>The base speed of gangs. At that of other armies, nobody with men enough to beat one could catch it.</summary>
    public float bandit_speed;
    /// <summary>The captions of the info lines, by <see cref="InfoColour"/>.</summary>
    public Color[] color_info = [];
    /// <summary>What the sea reflects, from little to all.</summary>
    public LayerMask[] layer_mask_water = [];
    public List<Entity> building_points = [];

    public Template global_unit_ob;
    public Template clan_ai_ob;
    public Template fight_ob;
    public Template global_fight_ob;
    public Template target_task_ob;
    public Entity global_map_point;
    public Entity? input_ob;
    public Entity _camera;
    public Entity? target_task;

    /// <summary>Ground and water.</summary>
    public LayerMask lm_landscape;
    /// <summary>Ground, water and the map's frame; never the figures.</summary>
    public LayerMask lm_global_unit;
    /// <summary>The surfaces that name a kind of landscape.</summary>
    public LayerMask lm_landscape_ray;

    /// <summary>Its object also carries the sound of coins.</summary>
    public gui_label? lab_money_add;
    public UiText? lab_time_0;
    public UiText? lab_time_1;
    public UiImage? lab_squad_arrow;
    public gui_info? list_info;
    public gui_label? lab_save;
    public MapWater? script_water;
    public Light direction_light;

    public sc_info script_info;
    public sc_language language;
    public global_windows script_windows;
    public sc_global_player script_global_player;
    public sc_global_camera script_camera;
    public sc_global_input script_global_input;
    public sc_add_global_builds script_global_builds;

    /// <summary>The player's character.</summary>
    public ClassGlobalUnit player;
    public ClassGlobalUnitInfo global_unit_info = new();
    public sc_fight_info script_fight;
    /// <summary>The player's army on the map; missing until a new campaign has been chosen.</summary>
    public sc_global_unit script_unit;
    public sc_global_move script_unit_move;
    public ClassGlobalMapUnit player_global_unit;
    public sc_global_unit? task_castle;
    /// <summary>The position, among the content set's clans, of the one whose hatred is weighed next.</summary>
    public int player_clan_war;
    public int add_money;

    /// <summary>How much of the next minute has passed.</summary>
    public float timer;
    public float info_timer;
    public float timer5;
    public float timer10;
    public float timer20;
    public float timer30;
    public float timer60;
    /// <summary>The checks for which the player has stayed at his task's place.</summary>
    public float task_timer;
    public Vector3 landscape_pos_old;
    /// <summary>Minutes in a second, but the clock never takes more than one a tick.</summary>
    public float time_speed = 500;
    /// <summary>This tick's scaled time, also while the map is paused.</summary>
    public float DeltaTime;

    public static sc_global_game instance { get => Singleton<sc_global_game>.Value!; set => Singleton<sc_global_game>.Value = value; }

    /// <summary>Stops or resumes the map; a window may leave time running for its own figures and delayed calls.</summary>
    public void Pause(bool on, int time_scale)
    {
        pause = on;
        if (on && time_scale == 0)
        {
            sc_body_screen.Hide();
        }

        Time.Scale = on ? time_scale : 1;
    }

    public void AddStartMoney() => script_global_player.AddStartMoney();

    public void SetWaterQuality()
    {
        if (!script_water.Alive())
        {
            return;
        }

        int quality = sc_info_simple.current_quality.water_quality;
        if (quality == 0)
        {
            script_water.Set(WaterMode.Simple, script_water.Reflected);
        }
        else if (quality is >= 1 and <= 3)
        {
            script_water.Set(WaterMode.Reflective, layer_mask_water[quality - 1]);
        }
        else if (quality is 4 or 5)
        {
            script_water.Set(WaterMode.Refractive, layer_mask_water[quality - 3]);
        }
    }

    protected override void OnCreate()
    {
        instance = this;
        (timer5, timer10, timer20, timer30, timer60) = (Phase(), Phase(), Phase(), Phase(), Phase());

        static float Phase() => Rand.Range(0f, 5f);
    }

    protected override void OnStart()
    {
        CreateSectors();
        FindHandOff();
        if (script_fight.booty.active)
        {
            Invoke(nameof(StartBooty), 0.01f);
        }

        Invoke(nameof(LoadTask), 1);
        if (start_money)
        {
            Invoke(nameof(AddStartMoney), 10);
        }

        SetWaterQuality();

        Soon(nameof(CheckHunger));
        Soon(nameof(CheckHungerAnimals));
        AddFightMessages();
        CreateTargetTask();
    }

    protected override void OnFrame()
    {
        DeltaTime = Time.Delta;

        // A slot that could not be read leaves the map without a player until the menu comes.
        if (pause || !script_unit.Alive())
        {
            return;
        }

        ShowTime();
        DeclareQueuedWar();
        AdvanceClock();
        gui_style.FontSize = (Screen.Width + Screen.Height) / 100;
        AgeInfoLines();
        CountDownToHunger(ref global_unit_info.hunger, ref global_unit_info.timer_hunger);
        CountDownToHunger(ref global_unit_info.hunger_animal, ref global_unit_info.timer_hunger_animal);
        RunPeriods();
    }

    protected override void OnDestroy() => Singleton<sc_global_game>.Release(this);

    private void FindHandOff()
    {
        var handOff = Entity.FindByName(sc_fight_info.ObjectName);
        if (handOff.Alive())
        {
            script_fight = handOff.Get<sc_fight_info>()!;
            return;
        }

        script_fight = fight_ob.Instantiate(made => made.Name = sc_fight_info.ObjectName).Get<sc_fight_info>()!;
        script_info.LoadAftermath(script_fight);
    }

    private void AddFightMessages()
    {
        foreach (var message in script_fight.TakeMessages())
        {
            InfoAdd(Tinted(language.gwn_info[message.text], message.color));
        }
    }
}
