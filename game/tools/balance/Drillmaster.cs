namespace Oathfield.Tools;

/// <summary>
/// Keeps an edge, in percent, for each line of troops. A line fights in several trials, which ask different things of it:
/// the edges are those that bring all the battles seen so far closest to even, by least squares.
/// </summary>
internal sealed class Drillmaster(Drill[] drills)
{
    /// <summary>About how many more men are left standing for each percent that a whole army gains.</summary>
    private const double MenPerEdge = 0.5;

    /// <summary>The drills that were found before count as much as so many battles of their line alone.</summary>
    private const double Trust = 1;

    /// <summary>A single kind may lose as it likes, so it is aimed a little under even.</summary>
    private const double KindsMargin = -1.5;

    private const int LeastEdge = -40;
    private const int MostEdge = 60;
    private const int Sweeps = 200;

    private readonly Dictionary<Line, int> before = drills.ToDictionary(Line.Of, drill => drill.Edge);
    private readonly Dictionary<Line, double> edges = drills.ToDictionary(Line.Of, drill => (double)drill.Edge);
    private readonly List<Lesson> lessons = [];

    /// <summary>Takes in battles that were fought with the latest drills.</summary>
    public void Note(Trial trial, Outcome[] outcomes)
    {
        // The player's own troops are the yardstick; their drills are set by hand.
        if (trial.Army.Men[0].clan == (int)EnumClanName.Player)
        {
            return;
        }

        var shares = trial.Army.Men.GroupBy(Line.Of)
            .ToDictionary(men => men.Key, men => (double)men.Sum(TrialArmy.WorthOf) / trial.Army.Worth);
        var (aim, importance) = trial.Kind switch
        {
            TrialKind.Clan => (0, 1),
            TrialKind.LineUp => (0, 0.5),
            _ => (KindsMargin, 0.25),
        };
        double lacking = (aim - outcomes.Average(outcome => outcome.Margin)) / MenPerEdge;
        lessons.Add(new Lesson(shares, EdgeOf(shares) + lacking, importance * outcomes.Length));
    }

    public Drill[] Revise()
    {
        var lines = lessons.SelectMany(lesson => lesson.Shares.Keys, (lesson, line) => (lesson, line))
            .ToLookup(entry => entry.line, entry => entry.lesson);
        for (int sweep = 0; sweep < Sweeps; sweep++)
        {
            foreach (var line in lines)
            {
                edges[line.Key] = BestEdge(line.Key, line);
            }
        }

        foreach (var line in lines)
        {
            edges[line.Key] = Math.Round(edges[line.Key]);
        }

        return
        [
            .. from entry in edges
               let line = entry.Key
               where entry.Value != 0
               orderby line.Clan, line.Mounted, line.Arm
               select new Drill { Clan = line.Clan, Arm = line.Arm, Mounted = line.Mounted, Edge = (int)entry.Value },
        ];
    }

    /// <summary>While all other lines keep theirs.</summary>
    private double BestEdge(Line line, IEnumerable<Lesson> taught)
    {
        double edge = edges.GetValueOrDefault(line);
        double pull = Trust * (before.GetValueOrDefault(line) - edge)
            + taught.Sum(lesson => lesson.Weight * lesson.Shares[line] * (lesson.EvenAt - EdgeOf(lesson.Shares)));
        double stiffness = Trust + taught.Sum(lesson => lesson.Weight * lesson.Shares[line] * lesson.Shares[line]);
        return Math.Clamp(edge + pull / stiffness, LeastEdge, MostEdge);
    }

    private double EdgeOf(Dictionary<Line, double> shares) => shares.Sum(share => share.Value * edges.GetValueOrDefault(share.Key));

    /// <summary>An army, as its lines' shares of its worth, would have been even with this mean edge.</summary>
    private sealed record Lesson(Dictionary<Line, double> Shares, double EvenAt, double Weight);

    private readonly record struct Line(int Clan, EnumSoldierGlobalTypes Arm, bool Mounted)
    {
        public static Line Of(Drill drill) => new(drill.Clan, drill.Arm, drill.Mounted);

        public static Line Of(ClassGlobalUnit man)
        {
            var troop = Troop.Of(man.soldier_type);
            return new Line(man.clan, troop.Arm, troop.Mounted);
        }
    }
}
