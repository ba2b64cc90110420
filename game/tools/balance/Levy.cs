namespace Oathfield.Tools;

/// <summary>An army for a trial, a template for each man.</summary>
internal sealed record TrialArmy(ClassGlobalUnit[] Men)
{
    public int Worth => Men.Sum(WorthOf);

    /// <summary>What a soldier costs to hire and to keep goes by level and price index.</summary>
    public static int WorthOf(ClassGlobalUnit man) => man.level * man.price_index;

    public ClassGlobalMapUnit Record() => new()
    {
        clan = Men[0].clan,
        unit = [.. Men.CountBy(man => man).Select(kind =>
            new ClassGlobalTypeUnit { clan = kind.Key.clan, type = kind.Key.type, count = kind.Value, count_alive = kind.Value })],
    };
}

/// <summary>Raises the armies of the trials: thirty men each, worth as much as their rival.</summary>
internal sealed class Levy
{
    public const int Size = 30;
    private const int ReferenceRank = 2;
    private const int ShootersInHundred = 28;

    private readonly sc_info info;
    private readonly BaseClan[] clans;

    /// <summary>The player's own swordsmen, spearmen, archers and riders, all of the second rank.</summary>
    private readonly TrialArmy reference;

    public Levy(sc_info info, BaseData source)
    {
        this.info = info;
        clans = source.Clans;
        reference = new TrialArmy([.. UsualMix(clans[0]).Select(line => line[ReferenceRank - 1])]);
    }

    /// <summary>"clans", "kinds", "line-ups", or one trial's name, such as "Rus", "Rus/archer" or "Rus/line-up".</summary>
    public IEnumerable<Trial> Named(string name) => name switch
    {
        "clans" => All().Where(trial => trial.Kind == TrialKind.Clan),
        "kinds" => All().Where(trial => trial.Kind == TrialKind.Troops),
        "line-ups" => All().Where(trial => trial.Kind == TrialKind.LineUp),
        _ => [All().FirstOrDefault(trial => trial.Name == name) ?? throw new ArgumentException($"There is no trial '{name}'.")],
    };

    private IEnumerable<Trial> All()
    {
        foreach (var clan in clans.Where(clan => clan.Troops.Length > 0))
        {
            var name = (EnumClanName)clan.No;
            foreach (var first in clan.Troops)
            {
                yield return new($"{name}/{first}", TrialKind.Troops, Raise([.. Enumerable.Repeat(Line(clan, first), Size)]), reference);
            }

            if (name == EnumClanName.Player)
            {
                continue;
            }

            yield return new($"{name}", TrialKind.Clan, Raise(UsualMix(clan)), reference);
            yield return new($"{name}/line-up", TrialKind.LineUp, LineUp(clan.No), LineUp(0));
        }

        yield return new("Mercenaries/line-up", TrialKind.LineUp, LineUp(sc_info.MercenaryClan), LineUp(0));
    }

    /// <summary>The choices of a battle of nations in their shares, the men taking turns at its levels.</summary>
    private TrialArmy LineUp(int clan)
    {
        var levels = info.clan[clan].game_mods.mod[(int)EnumGameMod.BattleOfNations].man;
        return new([.. Enumerable.Range(0, Size).Select(man =>
        {
            var lots = levels[man % levels.Length].man.SelectMany(choice => Enumerable.Repeat(choice.man, choice.procent)).ToList();
            return info.clan[clan].units[lots[(2 * man + 1) * lots.Count / (2 * Size)]];
        })]);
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
    private TrialArmy Raise(ClassGlobalUnit[][] lines)
    {
        const int Stride = 7;
        var army = new TrialArmy([.. lines.Select(line => line[0])]);
        for (int turn = 0; turn < (Troop.EliteRank - 1) * Size; turn++)
        {
            int man = turn * Stride % Size;
            var before = army.Men[man];
            army.Men[man] = lines[man].ElementAtOrDefault(turn / Size + 1) ?? before;
            if (army.Worth > reference.Worth)
            {
                army.Men[man] = before;
            }
        }

        while (army.Worth > reference.Worth)
        {
            army = army with { Men = army.Men[1..] };
        }

        return army;
    }
}
