/// <summary>The older squad anchor: it leads one group of a side in formations whose slots the scene has laid out.</summary>
public class sc_squad : Component
{
    // Groups.
    public const int Everybody = 0;
    public const int Melee = 1;
    public const int Ranged = 2;

    // Commands.
    public const int Hold = 0;
    public const int Attack = 1;
    public const int Follow = 2;
    public const int Advance = 3;

    /// <summary>The formation without slots.</summary>
    public const int Loose = 2;

    private const float FormingTime = 5;
    private const float StartDelay = 2;

    /// <summary>It storms a castle, and lets its men go at the level's stop point.</summary>
    public bool castle;

    public bool activate;
    public int team_enemy;
    public int squad;
    public int command;
    public int solders;
    public float speed_max = 3;
    public Entity? target;
    public Vector3 target_position;
    public int team;

    /// <summary>The slots of each formation; the first of each stays empty.</summary>
    public ClassTransform[] type = [];

    public sc_game script_game;
    public float speed;
    public float distance;
    public float timer;
    public float timer_max = 3;
    public float speed_timer;
    public bool start_command;

    /// <summary>It has been placed among its men.</summary>
    public bool create_squad;

    // For a scene's author; no rule reads this.
    public int squad_limit_pos = 75;

    private List<sc_man> Own => script_game.team[team].man;

    private List<sc_man> Enemies => script_game.team[team_enemy].man;

    public void Solders(int _solders) => solders = _solders;

    public void SquadCommand(int _command)
    {
        if (_command == Advance)
        {
            Entity.Position = SquadRules.Ahead(Entity);
        }

        target = _command switch
        {
            Hold or Advance => Entity,
            Attack => Enemies.Count > 0 ? ObjectOf(Rand.Pick(Enemies)) : Entity,
            Follow => ObjectOf(script_game.script_man),
            _ => null,
        };
        if (squad == Loose)
        {
            CommandRanSquad(_command);
        }

        command = _command;
    }

    /// <summary>Takes up a formation. Soldiers for whom it has no slot left go on as they were.</summary>
    public void Squad(int _squad)
    {
        speed = 0;
        speed_timer = 0;
        if (squad == Loose && _squad != Loose || !create_squad)
        {
            SquadPos();
        }

        if (!start_command)
        {
            StartCommand();
        }

        squad = _squad;
        if (squad == Loose)
        {
            CommandRanSquad(command);
            return;
        }

        foreach (var (bot, slot) in Commanded().Zip(type[squad]._transform.Skip(1)))
        {
            bot.target_enemy = null;
            bot.target = true;
            bot.other_doing = true;
            bot.squad_target = slot;
            bot.stop_distance = 1;
        }
    }

    /// <summary>Gives a command to each man of the loose formation.</summary>
    public void CommandRanSquad(int _command)
    {
        foreach (var bot in Commanded())
        {
            bot.squad_target = null;
            bot.stop_distance = 1;
            bot.target = _command != Hold;
            bot.other_doing = _command is Follow or Advance;
            bot.command_stop = _command is Hold or Advance;
            if (_command == Attack)
            {
                bot.target_enemy = null;
            }
            else if (_command == Follow && script_game.script_man.Alive())
            {
                bot.target_position = Around(script_game.script_man.Entity.Position);
            }
            else if (_command == Advance)
            {
                bot.target_position = Around(SquadRules.Ahead(Entity));
            }
        }
    }

    /// <summary>Releases its men from all further commands.</summary>
    public void CanCommand()
    {
        foreach (var bot in Commanded())
        {
            bot.can_command = false;
        }
    }

    /// <summary>Puts the anchor on one of its men and turns it to the enemy.</summary>
    public void SquadPos()
    {
        var chosen = Own.Count > 1 ? Own[Rand.Range(1, Own.Count)] : Own.FirstOrDefault();
        if (Own.Count > 1 && (!chosen.Alive() || chosen.position_point.Alive()))
        {
            chosen = Own.Find(man => man.Alive() && !man.position_point.Alive());
        }

        if (chosen.Alive())
        {
            Entity.Position = chosen.Entity.Position;
        }

        var foe = Enemies.Count > 0 ? ObjectOf(Rand.Pick(Enemies)) : null;
        if (foe.Alive())
        {
            Entity.LookAt(foe.Position);
        }

        create_squad = true;
    }

    public void StartCommand()
    {
        if (Enemies.Count == 0)
        {
            Invoke(nameof(StartCommand), StartDelay);
            return;
        }

        start_command = true;
        SquadCommand(Attack);
    }

    public void RotateTo(float _angle) => Entity.Rotation = Maths.Slerp(Entity.Rotation, SquadRules.Yawed(_angle), 2 * Time.Delta);

    protected override void OnStart()
    {
        script_game = sc_game.instance;
        team_enemy = Math.Abs(team - 1);
        if (activate)
        {
            Invoke(nameof(StartCommand), StartDelay);
        }
    }

    protected override void OnFrame()
    {
        if (!activate || script_game.pause)
        {
            return;
        }

        FollowTarget();
        var way = (target_position - Entity.Position).Flat;
        distance = way.Length();
        if (distance > 1)
        {
            March(way.Heading);
        }
        else if (target.Alive() && command == Follow)
        {
            RotateTo(target.Euler.Y);
        }

        if (speed == 0 && (speed_timer += Time.Delta) > FormingTime)
        {
            speed = speed_max;
        }
    }

    private static Entity? ObjectOf(sc_man? man) => man.Alive() ? man.Entity : null;

    private IEnumerable<sc_bot> Commanded() => Own
        .Where(man => sc_squad_new.TakesCommands(man) && !man.script_bot!.script_siege.Alive() && !man.Served.Alive())
        .Where(man => solders == Everybody || solders == (man.current_weapon.kick_type.type == EnumWeaponType.bow ? Ranged : Melee))
        .Select(man => man.script_bot!);

    private Vector3 Around(Vector3 place)
    {
        int reach = Own.Count / 5;
        return place + new Vector3(Rand.Range(-reach, reach), 0, Rand.Range(-reach, reach));
    }

    private void FollowTarget()
    {
        if (target.Alive())
        {
            target_position = command == Follow ? SquadRules.Ahead(target) : target.Position;
        }
        else if (command == Attack && (timer += Time.Delta) >= timer_max)
        {
            SquadCommand(Attack);
            timer = 0;
            timer_max = Rand.Range(5, 10);
        }
    }

    private void March(float heading)
    {
        RotateTo(heading);
        Entity.Position += Entity.Forward * speed * Time.Delta;
        if (!castle || !SquadRules.IsAtStopPoint(script_game, Entity.Position))
        {
            return;
        }

        if (SquadRules.MayAttack)
        {
            Squad(Loose);
            SquadCommand(Attack);
            CanCommand();
        }
        else
        {
            SquadCommand(Hold);
        }
    }
}
