/// <summary>A bot's task in the battle.</summary>
public enum EnumBotDoing
{
    none,
    tactic_defence,
    tactic_attack,
    attack,
}

/// <summary>The mind of one computer-controlled soldier. It only decides: its soldier carries out the orders of each tick.</summary>
public partial class sc_bot : Component, IOutlinedWhenSelected
{
    /// <summary>What the timers that count ticks lose in one, whatever the time scale.</summary>
    private const float TickStep = 0.016f;

    private const int HalfSecondTicks = 30;
    private const float TurnSpeed = 2;

    public EnumBotDoing doing;

    /// <summary>It has a goal and walks to it.</summary>
    public bool target;

    /// <summary>Its soldier is held at a start point, works an engine or stands in a formation.</summary>
    public bool other_doing;

    /// <summary>Squads may take its soldier.</summary>
    public bool can_command = true;

    public bool command_stop;

    /// <summary>He is one of the last of his side, and serves an engine only if the player orders it.</summary>
    public bool left_engines;

    /// <summary>The riding manoeuvre: 0 close in, 1 charge, 2 ride off; archers also circle by 3 to 6.</summary>
    public int horse_doing = 1;

    /// <summary>The corner of the path that it walks to.</summary>
    public int point;

    public float stop_distance = 0.5f;

    /// <summary>Degrees beside the straight line, so that a charge fans out.</summary>
    public float offset_angle;

    public sc_game script_game;
    public sc_man script_man;
    public sc_man? enemy;
    public sc_bomb? enemy_bomb;

    /// <summary>An enemy whom it walks towards, seen or not.</summary>
    public sc_man? target_enemy;

    // What it has reserved and is walking to.
    public sc_siege? script_siege;
    public sc_horse? script_horse;

    public sc_squad_soldiers? squad;

    /// <summary>Its place in the formation.</summary>
    public Entity? squad_target;

    public Entity this_transform;
    public readonly WayPath path = new();

    /// <summary>The way round whatever parts it from its enemy; empty while it can walk straight at him.</summary>
    public readonly WayPath detour = new();

    public int detour_point;
    public float detour_timer;

    /// <summary>Its place among those who hew at the gate; negative while it has none.</summary>
    public int gate_place = -1;

    /// <summary>How far from the walls it waits while they are shut.</summary>
    public float wait_distance;

    /// <summary>Degrees beside its path, while it steps round something that the ways do not know.</summary>
    public float sidestep;

    /// <summary>Where he last looked for a goal, since he has left the engines.</summary>
    public Vector3 sought_from;

    public int progress_ticks;
    public int stuck_seconds;
    public Vector3 progress_position;

    /// <summary>It has reached its place on horseback.</summary>
    public bool halted;

    /// <summary>Its step while fighting, in its own frame, and the step that this eases towards.</summary>
    public Vector3 direction;

    public Vector3 direction_temp;

    /// <summary>The look angles of <see cref="delta"/>.</summary>
    public Vector3 angle;

    public Vector3 angle_run;

    /// <summary>From its soldier to the goal or enemy.</summary>
    public Vector3 delta;

    public Vector3 target_position;
    public bool nav_mesh;

    /// <summary>A scan of the enemy's list is running, and has come to <see cref="fe_index"/>.</summary>
    public bool find_enemy_update;

    /// <summary>The direction of its next blow; 0 while none is chosen.</summary>
    public int kick_index;

    public int fe_index;

    // Counters of ticks, which start at random so that bots made together do not work together.
    public int update_timer_05;
    public int update_lod_timer_0;

    public float find_target_timer;
    public float find_horse_timer;
    public float distance;
    public float squad_distance;
    public float dir_timer;
    public float kick_timer;
    public float kick_distance;
    public float kick_speed;
    public float find_enemy_timer;
    public float voice_timer;

    /// <summary>How long an attacking archer has been shooting at a far enemy.</summary>
    public float attack_timer;

    public float doing_timer;

    /// <summary>It had an enemy in the last tick.</summary>
    public bool fights;

    /// <summary>How long it stays where it lost its enemy.</summary>
    public float wait_timer;

    // What it last measured.
    public Vector3 temp_velocity;
    public Vector3 temp_position;
    public Vector3 temp_direction;
    public Vector3 transform_position;
    public float temp_distance;
    public float temp_distance_timer;
    public float temp_near_distance;
    public float temp_delta_y;
    public bool temp_raycast;
    public float fe_distance;

    /// <summary>How far it looks for enemies.</summary>
    public float fe_distance_big;

    /// <summary>The earliest time at which one of the enemies scanned so far could come into range.</summary>
    public float fe_distance_timer;

    public float fe_height;
    public RayHit temp_raycast_hit;

    // For a scene's author; no rule reads these.
    public Body rigid_body;
    public sc_man? fe_enemy;
    public sc_horse? temp_horse;

    public Span<Vector3> path_points => path.Corners;

    /// <summary>The engine that has called its soldier: he is on his way to it, or in its crew.</summary>
    public sc_siege? Engine => script_siege.Alive() ? script_siege : script_man.script_siege;

    /// <summary>The player has told its squad more than to go for the enemy.</summary>
    public bool IsUnderOrders => squad.Alive() && squad.squad_command != (int)EnumSquadCommand.none;

    private bool IsInRanks => squad.Alive() && other_doing;

    private bool IsMounted => script_man.script_horse.Alive();

    private bool IsRanged => script_man.current_weapon.kick_type.type == EnumWeaponType.bow;

    private bool HoldsPost => doing is EnumBotDoing.tactic_defence or EnumBotDoing.tactic_attack;

    private float Yaw => this_transform.Forward.Heading;

    private List<sc_man> Enemies =>
        script_man.script_bot_town.Alive() ? script_man.script_bot_town.foes : script_game.team[script_man.team_enemy].man;

    /// <summary>Far soldiers do some of their work only on every few ticks.</summary>
    private bool IsDetailTick => update_lod_timer_0 >= script_man.lod * 5;

    /// <summary>Shows its path, goal and enemy for one tick, to a developer.</summary>
    public void DrawGizmosSelected()
    {
        for (int i = 0; i < path_points.Length; i++)
        {
            Gizmos.WireSphere(path_points[i], 1, Color.Red);
            Gizmos.Line(path_points[Math.Max(i - 1, 0)], path_points[i], Color.Red);
        }

        Gizmos.WireSphere(target_position, 1.1f, Color.Green);
        if (enemy.Alive())
        {
            Gizmos.WireSphere(enemy.Entity.Position - this_transform.Right, 0.5f, Color.Blue);
        }
    }

    // Engines and squads may give it orders before it has started.
    protected override void OnCreate()
    {
        this_transform = Entity;
        script_man = Get<sc_man>()!;
        rigid_body = Get<Body>()!;
    }

    protected override void OnStart()
    {
        script_game = script_game.Alive() ? script_game : sc_game.instance;
        bool marchesUp = script_game.game_mod == EnumGameMod.Battle && !script_man.fight_unit.support;
        find_enemy_timer = marchesUp ? Rand.Range(0f, 10f) : Rand.Range(1f, 3f);
        dir_timer = Rand.Range(0f, 1f);
        find_target_timer = Rand.Range(3f, 5f);
        find_horse_timer = Rand.Range(3f, 5f);
        voice_timer = Rand.Range(0f, 2f);
        doing_timer = Rand.Range(10f, 15f);
        update_timer_05 = Rand.Range(0, 60);
        update_lod_timer_0 = Rand.Range(-60, 0);
        stop_distance = 1;
        direction_temp = Vector3.Forward;
        nav_mesh = script_game.navmesh;
        if (nav_mesh)
        {
            // The first bot pays for the ways while the battle is still being set up.
            Ways.Prepare();
        }
    }

    protected override void OnFrame()
    {
        if (script_game.pause || script_man.death)
        {
            return;
        }

        update_timer_05--;
        update_lod_timer_0++;
        transform_position = this_transform.Position;
        if (!script_man.Served.Alive())
        {
            if (!Act())
            {
                return;
            }

            SearchEnemy();
            if (update_timer_05 <= 0)
            {
                StormWhenAllowed();
                ConsiderHewing();
            }
        }

        update_timer_05 = update_timer_05 <= 0 ? HalfSecondTicks : update_timer_05;
        update_lod_timer_0 = IsDetailTick ? 0 : update_lod_timer_0;
    }

    private static bool IsLiving([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] sc_man? man) => man.Alive() && !man.death;

    private static bool RunsOut(ref float timer) => (timer -= TickStep) <= 0;

    /// <summary>Pitch and yaw of a look along a direction, each in 0..360.</summary>
    private static Vector3 LookAngles(Vector3 way)
    {
        float pitch = MathF.Atan2(-way.Y, way.Flat.Length()) * Maths.RadToDeg;
        float yaw = way.Heading;
        return new Vector3(pitch < 0 ? pitch + 360 : pitch, yaw < 0 ? yaw + 360 : yaw, 0);
    }

    /// <summary>False when the tick ends here.</summary>
    private bool Act()
    {
        if (enemy_bomb.Alive() && !enemy_bomb.death)
        {
            StrikeBomb(enemy_bomb);
        }
        else if (gate_place >= 0 && !IsLiving(enemy) && BarringGate is var gate && gate.Alive())
        {
            Hew(gate);
        }
        else if (!IsLiving(enemy) || HurriesToEngine(enemy))
        {
            PursueGoal();
        }
        else if (!(fights = Fight(enemy)))
        {
            return false;
        }
        else if (script_game.game_mod is EnumGameMod.CaptureFlag or EnumGameMod.Bomb && RunsOut(ref doing_timer))
        {
            Doing();
        }

        return true;
    }

    /// <summary>One who is called to an engine only defends himself: stopping to shoot, he would keep his place there empty.</summary>
    private bool HurriesToEngine(sc_man foe)
    {
        const float AtHand = 4;
        return script_siege.Alive() && Vector3.Distance(foe.Entity.Position, transform_position) > AtHand;
    }

    private void PursueGoal()
    {
        // Left to himself he would soon run into the next enemy. In the ranks that one comes to him, and must not find him idle.
        if (fights && IsInRanks)
        {
            find_enemy_timer = MathF.Min(find_enemy_timer, Rand.Range(0f, 1f));
        }

        fights = false;
        if (wait_timer > 0)
        {
            wait_timer -= script_game.DeltaTime;
            return;
        }

        if (RunsOut(ref find_target_timer))
        {
            FindTarget();
        }

        if (script_game.horse.Count > 0 && !IsMounted && !script_horse.Alive() && !command_stop && RunsOut(ref find_horse_timer))
        {
            FindHorse();
        }

        if (target)
        {
            WalkToGoal();
        }
    }

    private void StormWhenAllowed()
    {
        if (doing == EnumBotDoing.tactic_attack && script_man.script_fight.Alive() && script_man.script_fight.can_attack
            && !squad_target.Alive())
        {
            doing = EnumBotDoing.attack;
        }
    }

    private void Measure(Vector3 place, bool level = false)
    {
        temp_position = place;
        delta = place - transform_position;
        distance = (level ? delta.Flat : delta).Length();
        if (delta != Vector3.Zero)
        {
            angle = LookAngles(delta);
        }
    }

    private bool Faces(float heading, float within) => Functions.AngleSingle180Abs(heading - Yaw) < within;
}
