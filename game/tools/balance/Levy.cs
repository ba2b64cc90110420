namespace Oathfield.Tools;

/// <summary>An army for a trial, a template for each man.</summary>
internal sealed record TrialArmy(string Name, ClassGlobalUnit[] Men, bool OfOneKind)
{
    /// <summary>What soldiers cost to hire and to keep goes by level and price index.</summary>
    public int Worth => Men.Sum(man => man.level * man.price_index);

    public ClassGlobalMapUnit Record() => new()
    {
        clan = Men[0].clan,
        unit = [.. Men.CountBy(man => man).Select(kind =>
            new ClassGlobalTypeUnit { clan = kind.Key.clan, type = kind.Key.type, count = kind.Value, count_alive = kind.Value })],
    };
}

/// <summary>Raises armies of thirty that are worth as much as the reference army.</summary>
internal sealed class Levy
{
    public const int Size = 30;
    private const int ReferenceRank = 2;
    private const int ShootersInHundred = 28;

    private readonly sc_info info;
    private readonly BaseClan[] clans;

    public Levy(sc_info info, BaseData source)
    {
        this.info = info;
        clans = [.. source.Clans.Where(clan => clan.No > 0 && clan.Troops.Length > 0)];
        Reference = new TrialArmy("reference", [.. UsualMix(source.Clans[0]).Select(line => line[ReferenceRank - 1])], OfOneKind: false);
    }

    /// <summary>The player's own swordsmen, spearmen, archers and riders, all of the second rank.</summary>
    public TrialArmy Reference { get; }

    /// <summary>"clans", "kinds" (each of the first clan that has it), "every-kind", or one army's name.</summary>
    public IEnumerable<TrialArmy> Named(string name)
    {
        var mixed = clans.Select(clan => Raise($"{(EnumClanName)clan.No}", UsualMix(clan), ofOneKind: false));
        var pure = clans.SelectMany(clan => clan.Troops.Select(first =>
            (Kind: first,
                Army: Raise($"{(EnumClanName)clan.No}/{first}", [.. Enumerable.Repeat(Line(clan, first), Size)], ofOneKind: true))));
        return name switch
        {
            "clans" => mixed,
            "kinds" => pure.DistinctBy(entry => entry.Kind).Select(entry => entry.Army),
            "every-kind" => pure.Select(entry => entry.Army),
            _ => [mixed.Concat(pure.Select(entry => entry.Army)).First(army => army.Name == name)],
        };
    }

    /// <summary>The ranks of one line of troops, lowest first.</summary>
    private ClassGlobalUnit[] Line(BaseClan clan, EnumSoldierTypes first) =>
        Array.FindAll(info.clan[clan.No].units, unit =>
            !unit.character && unit.soldier_type >= first && unit.soldier_type < first + Troop.EliteRank);

    /// <summary>The line of each man, in the clan's usual shares of riders, shooters and foot.</summary>
    private ClassGlobalUnit[][] UsualMix(BaseClan clan)
    {
        int riders = Size * clan.Riders / 100;
        int shooters = (Size - riders) * ShootersInHundred / 100;
        return
        [
            .. Deal(Size - riders - shooters, troop => !troop.Mounted && !troop.Shoots),
            .. Deal(shooters, troop => !troop.Mounted && troop.Shoots),
            .. Deal(riders, troop => troop.Mounted),
        ];

        IEnumerable<ClassGlobalUnit[]> Deal(int men, Func<Troop, bool> fits)
        {
            var lines = clan.Troops.Where(first => fits(Troop.Of(first))).Select(first => Line(clan, first)).ToList();
            return Enumerable.Range(0, men).Select(man => lines[man % lines.Count]);
        }
    }

    /// <summary>Everybody begins at the first rank; men are raised in turn, scattered over the lines, while the worth allows.</summary>
    private TrialArmy Raise(string name, ClassGlobalUnit[][] lines, bool ofOneKind)
    {
        const int Stride = 7;
        var army = new TrialArmy(name, [.. lines.Select(line => line[0])], ofOneKind);
        for (int turn = 0; turn < (Troop.EliteRank - 1) * Size; turn++)
        {
            int man = turn * Stride % Size;
            var before = army.Men[man];
            army.Men[man] = lines[man].ElementAtOrDefault(turn / Size + 1) ?? before;
            if (army.Worth > Reference.Worth)
                army.Men[man] = before;
        }

        while (army.Worth > Reference.Worth)
            army = army with { Men = army.Men[1..] };
        return army;
    }
}
