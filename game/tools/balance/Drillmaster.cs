namespace Oathfield.Tools;

/// <summary>Keeps an edge, in percent, for each line of troops, and moves it against the outcome of the trials that it fought in.</summary>
internal sealed class Drillmaster(Drill[] drills)
{
    /// <summary>About how much edge leaves one more man standing.</summary>
    private const double EdgePerMan = 2;

    /// <summary>The drills that were found before count as much as so many battles.</summary>
    private const int Trust = 2;

    private const int LeastEdge = -40;
    private const int MostEdge = 60;

    private readonly Dictionary<Line, double> edges =
        drills.ToDictionary(drill => new Line(drill.Clan, drill.Arm, drill.Mounted), drill => (double)drill.Edge);

    /// <summary>The more battles went before, the less these count, so that luck averages out.</summary>
    public void Learn(Trial trial, Outcome[] outcomes, int earlierBattles)
    {
        // The player's own troops are the yardstick; their drills are set by hand.
        if (trial.Army.Men[0].clan == (int)EnumClanName.Player)
            return;

        double change = -EdgePerMan * outcomes.Sum(outcome => outcome.Margin) / (Trust + earlierBattles + outcomes.Length);
        var lines = trial.Army.Men.Select(Line.Of).Distinct().ToList();

        // The line-ups settle the foot, so a clan's army is evened out through its riders, of whom it takes more.
        if (trial.Kind == TrialKind.Clan && lines.Exists(line => line.Mounted))
        {
            lines.RemoveAll(line => !line.Mounted);
            change *= (double)trial.Army.Worth / trial.Army.Men.Where(man => Line.Of(man).Mounted).Sum(TrialArmy.WorthOf);
        }

        foreach (var line in lines)
            edges[line] = Math.Clamp(edges.GetValueOrDefault(line) + change, LeastEdge, MostEdge);
    }

    public Drill[] Drills() =>
    [
        .. from entry in edges
           let line = entry.Key
           orderby line.Clan, line.Mounted, line.Arm
           select new Drill { Clan = line.Clan, Arm = line.Arm, Mounted = line.Mounted, Edge = (int)Math.Round(entry.Value) },
    ];

    private readonly record struct Line(int Clan, EnumSoldierGlobalTypes Arm, bool Mounted)
    {
        public static Line Of(ClassGlobalUnit man)
        {
            var troop = Troop.Of(man.soldier_type);
            return new Line(man.clan, troop.Arm, troop.Mounted);
        }
    }
}
