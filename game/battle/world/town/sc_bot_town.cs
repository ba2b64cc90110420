/// <summary>Drives a townsperson: he strolls or keeps his place, turns to whoever talks to him, and fights back when hit.</summary>
public class sc_bot_town : Component
{
    private const int Redraws = 5;
    private const float Arrival = 1;
    private const float HeightShare = 0.2f;
    private const float Bewilderment = 2;

    /// <summary>So often a walker looks whether he gets nearer, and by how much he should; who does not bears away by this angle.</summary>
    private const float StrideTime = 0.5f, LeastProgress = 0.15f, Detour = 70;

    /// <summary>Catalogue numbers of what an unarmed man may snatch up.</summary>
    private static readonly int[] MakeshiftWeapons = [402, 404];

    public sc_game script_game;
    public sc_path? script_path;

    /// <summary>Drives him for good once he has been attacked.</summary>
    public sc_bot? script_bot;

    /// <summary>His place in a room.</summary>
    public Entity? doing_point;

    /// <summary>The node that he walks to, and the one that he came from.</summary>
    public ClassPathPoint? point;
    public ClassPathPoint? point_old;
    public EnumManTownType type;
    public EnumDoing man_doing;
    public EnumDialog dialog_type;
    public bool go_to_target;
    public Vector3 target_position;
    public Vector3 target_angle;
    public float target_distance;

    /// <summary>The player's soldier, while the two stand together.</summary>
    public sc_man? talk_man;
    public int take_object;

    /// <summary>By <see cref="EnumBotTownDialog"/>.</summary>
    public int[] dialog = new int[7];

    /// <summary>Whether he has noticed the tavern's bookseller, traveller and heroes.</summary>
    public bool[] see_unit_tavern = new bool[3];
    public bool attacked;

    /// <summary>Whom he fights once he has been attacked: the player alone, though all the town is of the player's team.</summary>
    public List<sc_man> foes = [];
    public sc_man script_man;
    public float timer_type;

    private float strideTimer;
    private float strideStart;

    /// <summary>For so many strides something has stood in his way.</summary>
    private int hindered;

    public void SetPoint(ClassPathPoint _point)
    {
        (point, target_position, go_to_target) = (_point, _point.AnySpot(), true);
        (strideStart, strideTimer, hindered) = (float.MaxValue, StrideTime, 0);
    }

    /// <summary>Walks on to a neighbour of the node that he has reached, and seldom back.</summary>
    public void NextPoint()
    {
        if (point is not { near_point: [_, ..] ways } || !script_path.Alive())
        {
            go_to_target = false;
            return;
        }

        var graph = script_path.path;
        if (graph.ElementAtOrDefault(point.index) != point)
        {
            // An author has drawn the town's ways anew.
            if (graph.MinBy(node => Vector3.Distance(node._position, Entity.Position)) is { } nearest)
            {
                SetPoint(nearest);
            }

            go_to_target = graph.Count > 0;
            return;
        }

        var next = graph[Rand.Pick(ways)];
        for (int redraw = 0; redraw < Redraws && ways.Count > 1 && next == point_old; redraw++)
        {
            next = graph[Rand.Pick(ways)];
        }

        point_old = point;
        SetPoint(next);
    }

    public void LoadDialogParams()
    {
        dialog[(int)EnumBotTownDialog.Character] = Rand.OneIn(5) ? 1 : 0;
        dialog[(int)EnumBotTownDialog.Mood] = Rand.OneIn(3) ? 1 : 0;
        dialog[(int)EnumBotTownDialog.RecentDoing] = Rand.OneIn(2) ? 0 : Rand.Range(1, 4);
        dialog[(int)EnumBotTownDialog.Persuasion] = Rand.Range(0, 2);
        dialog[(int)EnumBotTownDialog.Price] = Rand.OneIn(2) ? 0 : Rand.Range(5, 50);
        for (int visitor = 0; visitor < see_unit_tavern.Length; visitor++)
        {
            see_unit_tavern[visitor] = !Rand.OneIn(3);
        }
    }

    /// <summary>The first blow makes a fighter of him.</summary>
    public void Attacked()
    {
        if (script_bot.Alive())
        {
            return;
        }

        attacked = true;
        script_man.AddScriptBot();
        script_bot = script_man.script_bot!;
        script_bot.Invoke(nameof(sc_bot.ResetFindEnemyTimer), Bewilderment);
        script_man.rigid_body.IsKinematic = false;
        script_man.Doing(EnumDoing.none, 0);
        script_man.DropObject();
        script_man.DoingLocalFalse();
        script_man.SpeedCondition(EnumSpeed.run);
        if (script_man.weapon.Count <= 1 && Rand.OneIn(2))
        {
            script_man.AddWeapon(Rand.Pick(MakeshiftWeapons));
        }

        script_man.WeaponSelectCurrent();

        // As one of the player's team he would have nobody to fight.
        script_man.SetTeam(sc_town.Hosts);
        if (script_game.script_man.Alive())
        {
            foes.Add(script_game.script_man);
            script_bot.SetEnemy(script_game.script_man);
        }
    }

    protected override void OnStart()
    {
        script_man = Entity.Get<sc_man>()!;
        if (!script_game.Alive())
        {
            script_game = SceneObjects.Find<sc_game>("Game")!;
        }

        script_man.SpeedCondition(EnumSpeed.walk);
        if (take_object > 0)
        {
            script_man.TakeObject(take_object);
        }

        script_man.WeaponSelect(0, false, false);
        script_man.Doing(man_doing, 0);
        LoadDialogParams();

        // Neither his table nor a passer-by may push him off his bench.
        if (doing_point.Alive())
        {
            script_man.rigid_body.IsKinematic = true;
        }
    }

    protected override void OnFrame()
    {
        if (script_man.death || script_bot.Alive())
        {
            return;
        }

        PlayRole();
        if (talk_man.Alive())
        {
            Face(talk_man);
        }
        else if (go_to_target)
        {
            Walk();
        }
        else if (doing_point.Alive())
        {
            script_man.RotateTo(doing_point.Euler.Y, 1);
        }
    }

    private void PlayRole()
    {
        if (type is not (EnumManTownType.musician or EnumManTownType.man))
        {
            return;
        }

        timer_type -= script_game.DeltaTime;
        if (timer_type > 0)
        {
            return;
        }

        timer_type = Rand.Range(5f, 10f);
        var instrument = script_man.script_take_object;
        if (type == EnumManTownType.man && !talk_man.Alive())
        {
            script_man.Doing(man_doing, 0);
        }
        else if (type == EnumManTownType.musician && instrument.Alive() && instrument.audio_source is { IsPlaying: false })
        {
            instrument.PlaySound(-1);
        }
    }

    private void Face(sc_man partner)
    {
        LookAlong(partner.Entity.Position - Entity.Position);
        script_man.RotateTo(target_angle.Y, 1);
        script_man.Doing(EnumDoing.none, 0);
    }

    private void Walk()
    {
        var way = target_position - Entity.Position;
        target_distance = way.WithY(way.Y * HeightShare).Length();
        LookAlong(way);
        if (target_distance >= Arrival)
        {
            MindTheWay();
            float aside = hindered switch { 0 => 0, 1 => Detour, _ => -Detour };
            script_man.Run(Entity.Forward, Vector3.Forward, target_angle.Y + aside, true);
        }
        else
        {
            NextPoint();
        }
    }

    /// <summary>
    /// People walk straight from node to node. Who meets somebody or something keeps to the right, as the other does, then tries the
    /// left, and at last turns back to where he came from.
    /// </summary>
    private void MindTheWay()
    {
        strideTimer -= script_game.DeltaTime;
        if (strideTimer > 0)
        {
            return;
        }

        hindered = strideStart - target_distance < LeastProgress ? hindered + 1 : 0;
        (strideTimer, strideStart) = (StrideTime, target_distance);
        if (hindered > 2 && point is not null)
        {
            // On his first way he tries another spot of the same node.
            (var back, point_old) = (point_old ?? point, point);
            SetPoint(back);
        }
    }

    private void LookAlong(Vector3 way)
    {
        if (way != Vector3.Zero)
        {
            target_angle = Quaternion.Look(way).Euler;
        }
    }
}
