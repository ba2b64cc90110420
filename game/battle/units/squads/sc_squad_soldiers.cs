/// <summary>A squad: an anchor that moves towards its target point and carries a slot for each soldier and engine.</summary>
public partial class sc_squad_soldiers : Component
{
    public sc_game script_game;

    /// <summary>The marker that the anchor heads for; its first child is coloured by selection.</summary>
    public Entity target_point;

    /// <summary>The enemy whom the squad goes for while it has no other command.</summary>
    public sc_man? target_man;

    public List<sc_man> man = [];
    public List<sc_siege> siege = [];

    /// <summary>All squads of its side, itself among them, in the order in which they were built.</summary>
    public List<sc_squad_soldiers> fellows = [];

    // The slots, by the indices of their members; empty until the first formation.
    public List<Entity> point = [];
    public List<Entity> siege_point = [];

    public bool horses;
    public int team;
    public int team_enemy;
    public EnumSquadType squad_type;
    public int squad_command;

    // Columns and rows of the last grid.
    public int size_x;
    public int size_y;

    // Metres between slots.
    public float distance = 1;
    public float distance_siege = 5;

    /// <summary>The anchor stands while its men find their new places.</summary>
    public bool wait;

    public float target_distance;
    public float target_angle;
    public float speed = 4;
    public float wait_timer;

    /// <summary>Its men keep to their slots; otherwise each fights or halts by himself.</summary>
    private bool holdsSlots;

    /// <summary>Halted, or sent off without soldiers, its engines obey first. Else they shoot at whatever comes into range.</summary>
    private bool BindsEngines => squad_command == (int)EnumSquadCommand.stop
        || man.Count == 0 && squad_command is (int)EnumSquadCommand.target or (int)EnumSquadCommand.place;

    public void Command(int command)
    {
        squad_command = command;
        followedTo = new(float.PositiveInfinity);

        // Engines stay behind to shoot while the others charge.
        bool scattered = !holdsSlots || siege.Count > 0;
        holdsSlots = squad_type != EnumSquadType.random || command > (int)EnumSquadCommand.stop;
        if (holdsSlots && (scattered || point.Count < man.Count || siege_point.Count < siege.Count))
        {
            CreateSquad(squad_type);
        }
        else
        {
            man.ForEach(Lead);
        }

        if (command == (int)EnumSquadCommand.place)
        {
            target_point.Position = Entity.Position;
        }
        else if (command == (int)EnumSquadCommand.target)
        {
            SetPosition(SpotAheadOf(Entity), Entity.Euler.Y);
        }

        CatapultCommand(0, command);
    }

    /// <summary>Type 0 passes a command on to the engines; type 1 chooses the kind of their targets.</summary>
    public void CatapultCommand(int type, int index)
    {
        foreach (var engine in siege.Where(engine => engine.Alive()))
        {
            if (type == 1)
            {
                SquadRules.SetTargetKind(engine, index);
            }
            else if (type == 0)
            {
                SquadRules.Halt(engine, index == (int)EnumSquadCommand.stop);
                engine.other_doing = BindsEngines;
            }
        }
    }

    public void SetPosition(Vector3 pos, float rot) => target_point.SetPose(pos, SquadRules.Yawed(rot));

    public void RotateTo(float angle) => Entity.Rotation = Maths.Slerp(Entity.Rotation, SquadRules.Yawed(angle), Time.Delta * 5);

    /// <summary>Has a soldier do what the squad was last told, whatever he was about.</summary>
    public void Lead(sc_man soldier)
    {
        if (!soldier.Alive() || !soldier.script_bot.Alive())
        {
            return;
        }

        var bot = soldier.script_bot;
        var engine = bot.Engine;
        if (engine.Alive() && (squad_command == (int)EnumSquadCommand.none || siege.Contains(engine)))
        {
            // He does his part with his engine, and falls in when that has no more use for him.
            bot.squad = this;
            return;
        }

        bot.DropErrand();
        bot.squad = this;
        if (!holdsSlots)
        {
            LeadLoosely(bot);
        }
        else if (man.IndexOf(soldier) is var index && point.HasIndex(index))
        {
            Assign(soldier, point[index]);
        }
    }

    /// <summary>Ends the squad and leaves everyone who still follows it to himself.</summary>
    public void BreakSquad(bool can_command)
    {
        foreach (var bot in Bots().Where(bot => bot.squad == this))
        {
            bot.squad = null;
            if (bot.Engine.Alive())
            {
                continue;
            }

            bot.target = true;
            bot.other_doing = false;
            bot.stop_distance = 1;
            bot.squad_target = null;
            bot.can_command = can_command;
            bot.command_stop = false;
            bot.script_man.SetAthletics();
        }

        foreach (var engine in siege.Where(engine => engine.Alive()))
        {
            engine.target = null;
            engine.other_doing = false;
        }

        Entity.Destroy();
    }

    public Vector3 MiddlePos() => SquadRules.Middle(man) ?? Vector3.Zero;

    public Vector3 MiddlePosCatapult() => SquadRules.Middle(siege) ?? Vector3.Zero;

    /// <summary>Every few seconds drops the members that are gone; an empty squad ends.</summary>
    public void CheckSquad()
    {
        ScheduleCheck();
        Drop(man, point, static soldier => !soldier.Alive());
        Drop(siege, siege_point, static engine => !engine.Alive());
        if (man.Count == 0 && siege.Count == 0)
        {
            Entity.Destroy();
        }
    }

    /// <summary>Drops the soldiers who no longer take commands, such as those who have stormed a castle.</summary>
    public void DropUncommanded() =>
        Drop(man, point, static soldier => !soldier.Alive() || !soldier.script_bot.Alive() || !soldier.script_bot.can_command);

    protected override void OnStart()
    {
        target_point.SetParent(null);
        ScheduleCheck();
    }

    protected override void OnFrame()
    {
        if (script_game.pause)
        {
            return;
        }

        LookAround();
        March();
        KeepSlotsOnWays();
        if (EndsInTheBreach)
        {
            BreakSquad(false);
        }

        MoveTargetPoint();
        wait_timer = MathF.Max(0, wait_timer - Time.Delta);
        wait &= wait_timer > 0;
    }

    protected override void OnDestroy()
    {
        if (target_point.Alive())
        {
            target_point.Destroy();
        }
    }

    /// <summary>
    /// No formation fits through a breach. Those who hold the castle stay together,
    /// and so do those who were told to halt.
    /// </summary>
    private bool EndsInTheBreach => holdsSlots && siege.Count == 0 && squad_command != (int)EnumSquadCommand.stop
        && SquadRules.MayAttack && !SquadRules.HoldsCastle(team) && SquadRules.IsAtStopPoint(script_game, Entity.Position)
        && LeadsAnybody();

    private bool LeadsAnybody()
    {
        foreach (var soldier in man)
        {
            if (Leads(soldier))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Whether he is its own: another squad may have taken him since.</summary>
    private bool Leads(sc_man soldier) =>
        soldier.Alive() && !soldier.death && soldier.script_bot.Alive() && soldier.script_bot.squad == this;

    private void Drop<T>(List<T> members, List<Entity> slots, Predicate<T> leaves)
    {
        for (int i = members.Count - 1; i >= 0; i--)
        {
            if (leaves(members[i]))
            {
                members.RemoveAt(i);
                if (i < slots.Count)
                {
                    slots.RemoveAt(i);
                    if (slots == point)
                    {
                        layout.RemoveAt(i);
                    }
                }
            }
        }
    }

    private IEnumerable<sc_bot> Bots() =>
        man.Where(soldier => soldier.Alive() && soldier.script_bot.Alive()).Select(soldier => soldier.script_bot!);

    private void ScheduleCheck() => Invoke(nameof(CheckSquad), Rand.Range(5f, 10f));

    /// <summary>Each for himself: he goes for the enemy, or stays where he is.</summary>
    private void LeadLoosely(sc_bot bot)
    {
        if (bot.squad_target.Alive())
        {
            // Around his slot he had room to fight. Left to himself, he would halt so far from his man.
            (bot.squad_target, bot.stop_distance) = (null, 1);
        }

        bot.other_doing = bot.command_stop = squad_command == (int)EnumSquadCommand.stop;
        bot.target = !bot.command_stop;
        bot.find_target_timer = 0;
        bot.script_man.SetAthletics();
    }

    private void March()
    {
        var toNext = NextOnWay(out target_distance) - Entity.Position;
        target_angle = toNext == Vector3.Zero ? target_angle : toNext.Heading;
        if (target_distance <= 1)
        {
            RotateTo(target_point.Forward.Heading);
            return;
        }

        RotateTo(target_angle);
        if (!wait && squad_command != (int)EnumSquadCommand.stop)
        {
            MoveTo(Entity.Position + Entity.Forward * MathF.Min(pace, MathF.Max(speed, target_distance)) * Time.Delta);
        }
    }

    private void MoveTargetPoint()
    {
        if (squad_command == (int)EnumSquadCommand.attack && script_game.script_man.Alive())
        {
            FollowPlayer(script_game.script_man.Entity);
        }
        else if (squad_command == (int)EnumSquadCommand.none)
        {
            var enemies = script_game.team[team_enemy].man;
            if (target_man.Alive() && !target_man.death)
            {
                SetPosition(target_man.Entity.Position, (target_man.Entity.Position - Entity.Position).Heading);
            }
            else if (enemies.Count > 0)
            {
                target_man = Rand.Pick(enemies);
            }
        }
    }
}
