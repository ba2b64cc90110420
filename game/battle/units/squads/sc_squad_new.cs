/// <summary>Builds squads by kind from the soldiers and engines of one side.</summary>
public class sc_squad_new : Component
{
    /// <summary>The kinds of squad, by their numbers.</summary>
    public enum Kind
    {
        Everything,
        Soldiers,
        Foot,
        FootMelee,
        FootBlades,
        FootSpears,
        FootArchers,
        Riders,
        RidersMelee,
        RidersBlades,
        RidersSpears,
        RidersArchers,
        Engines,
    }

    public int team;
    public sc_game script_game;
    public List<sc_squad_soldiers> squad = [];
    public Template squad_ob;

    /// <summary>A squad of all who fit a <see cref="Kind"/>; none when nobody does.</summary>
    public sc_squad_soldiers? AddSquad(int type)
    {
        var kind = (Kind)type;
        var men = MenOf(kind);
        bool withEngines = kind is Kind.Everything or Kind.Engines;
        var engines = script_game.siege.FindAll(engine => withEngines && engine.Alive() && engine.player);
        if (men.Count == 0 && engines.Count == 0)
        {
            return null;
        }

        int enemyTeam = Math.Abs(team - 1);
        var place = (men.Count > 0 ? men[0].Entity : engines[0].Entity).Position;
        var built = squad_ob.Instantiate(place, SquadRules.Yawed(Facing(place, enemyTeam))).Get<sc_squad_soldiers>()!;
        built.script_game = script_game;
        built.man = men;
        built.siege = engines;
        built.horses = men.Exists(man => man.script_horse.Alive());
        built.team = team;
        built.team_enemy = enemyTeam;
        built.fellows = squad;
        squad.Add(built);
        return built;
    }

    /// <summary>Adds those who have come since it was built, and will fall in with its next order. False if it stays empty.</summary>
    public bool Refill(sc_squad_soldiers built, int type)
    {
        built.man.AddRange(MenOf((Kind)type).Except(built.man));
        built.horses |= built.man.Exists(man => man.Alive() && man.script_horse.Alive());
        return built.man.Count + built.siege.Count > 0;
    }

    /// <summary>Whether a soldier is a bot that is free to join a squad.</summary>
    public static bool TakesCommands(sc_man man) =>
        man.Alive() && !man.position_point.Alive() && man.script_bot.Alive() && man.script_bot.can_command;

    protected override void OnCreate() => script_game = sc_game.instance;

    private List<sc_man> MenOf(Kind kind) => script_game.team[team].man.FindAll(man => TakesCommands(man) && Fits(man, kind));

    private static bool Fits(sc_man man, Kind kind)
    {
        bool mounted = man.script_horse.Alive();
        bool melee = man.current_weapon.kick_type.type == EnumWeaponType.sword;
        bool spear = (EnumWeaponLocalType)man.current_weapon.info.type2 is EnumWeaponLocalType.spear or EnumWeaponLocalType.spear_big;
        return kind switch
        {
            Kind.Everything or Kind.Soldiers => true,
            Kind.Foot => !mounted,
            Kind.FootMelee => !mounted && melee,
            Kind.FootBlades => !mounted && melee && !spear,
            Kind.FootSpears => !mounted && melee && spear,
            Kind.FootArchers => !mounted && !melee,
            Kind.Riders => mounted,
            Kind.RidersMelee => mounted && melee,
            Kind.RidersBlades => mounted && melee && !spear,
            Kind.RidersSpears => mounted && melee && spear,
            Kind.RidersArchers => mounted && !melee,
            _ => false,
        };
    }

    private float Facing(Vector3 place, int enemyTeam)
    {
        var first = script_game.team[enemyTeam].man.Find(man => man.Alive());
        if (first.Alive())
        {
            return (first.Entity.Position - place).Heading;
        }

        var fight = sc_fight.instance;
        return fight.Alive() && fight.spawn_point_0.Alive() ? fight.spawn_point_0.Entity.Euler.Y : 0;
    }
}
