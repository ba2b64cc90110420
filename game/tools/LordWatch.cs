/*
 * Samples what the lords of one loaded map are doing and sums it up for a report. Each Look sorts
 * every lord into one Doing, adds to the totals, and lengthens or ends his spells of standing and
 * of going without shelter; a spell that lasts too long leaves a line about him. Look has to be
 * called once a second of game time, because its counts are reported as seconds. Report comes at
 * the end and resets nothing, so a new period needs a new watch.
 */
namespace Oathfield.Tools;

/// <summary>Looks at every lord once a second, to tell how they spend their time and who has got stuck.</summary>
internal sealed class LordWatch(sc_global_game game)
{
    /// <summary>A lord who stands about, or stays in the open with too few men, for as long as this is worth a look.</summary>
    private const int Patience = 240;

    /// <summary>
    /// Taken once, at construction: pieces without a bot are left out, and so are any that join the
    /// map later.
    /// </summary>
    private readonly sc_global_bot[] lords = [.. game.unit.Select(piece => piece.script_bot).OfType<sc_global_bot>()];
    private readonly int[] seconds = new int[Enum.GetValues<Doing>().Length];
    /// <summary>
    /// This and the next are indexed by the piece's index, which must stay below the number of
    /// units at construction.
    /// </summary>
    private readonly int[] standing = new int[game.unit.Count];
    private readonly int[] helpless = new int[game.unit.Count];
    private readonly Dictionary<sc_global_fight, int> fights = [];
    private readonly HashSet<sc_clan_ai.ClassArmy> armies = [];
    private readonly List<string> stuck = [];

    /// <summary>
    /// The values index the array of seconds, so they must run from 0 without gaps. Their names are
    /// printed in the report.
    /// </summary>
    private enum Doing
    {
        Sheltering,
        Fighting,
        Besieging,
        Chasing,
        Fleeing,
        Campaigning,
        Roaming,
        Standing,
    }

    public void Look()
    {
        foreach (var lord in lords)
        {
            var (piece, doing) = (lord.script_unit, DoingOf(lord));
            seconds[(int)doing]++;
            Count(ref standing[piece.index], doing == Doing.Standing, lord, "stands");
            // Counted apart from the Doing, so a lord may be in both spells at once and be noted
            // for each.
            Count(ref helpless[piece.index], !piece.hide && !piece.IsReadySoldiers(), lord, "finds no shelter");
            if (lord.army is { } army)
            {
                armies.Add(army);
            }

            // Only the piece at the head of the first side counts the fight, so that one with
            // several lords in it gains one second a look and not several.
            if (piece.fight.Alive() && ReferenceEquals(piece.fight.units_all_1[0], piece))
            {
                fights[piece.fight] = fights.GetValueOrDefault(piece.fight) + 1;
            }
        }
    }

    public void Report()
    {
        // The sum is lords times looks: two lords over 60 looks give 120, of which 30 spent
        // standing are 25.0%.
        Console.WriteLine("  lords: " + string.Join(", ", Enum.GetValues<Doing>()
            .Select(doing => $"{100f * seconds[(int)doing] / seconds.Sum():F1}% {doing.ToString().ToLowerInvariant()}")));
        Console.WriteLine($"  {armies.Count} armies raised; {fights.Count} fights, "
            + $"{fights.Keys.Count(fight => fight.units_all_2[0].IsBuilding)} of them for places, "
            + $"the longest {fights.Values.DefaultIfEmpty().Max()} s; {stuck.Count} lords stuck");
        stuck.ForEach(Log.Trace);
    }

    /// <summary>
    /// The first arm that fits wins, so the order matters. A besieger who does not move is
    /// Besieging and not Standing, and Fleeing is reached only by a lord on the move with no enemy
    /// and no army, whose target is a place other than his home.
    /// </summary>
    private static Doing DoingOf(sc_global_bot lord) => lord switch
    {
        _ when lord.script_unit.fight.Alive() => Doing.Fighting,
        { script_unit.hide: true } => Doing.Sheltering,
        _ when lord.enemy_siege.Alive() => Doing.Besieging,
        { script_move.move: false } => Doing.Standing,
        _ when lord.enemy.Alive() => Doing.Chasing,
        _ when lord.IsArmy() => Doing.Campaigning,
        { script_move.target: { } place, script_unit.global_unit.home: >= 0 and var home } when place.index != home => Doing.Fleeing,
        _ => Doing.Roaming,
    };

    private void Count(ref int spell, bool goesOn, sc_global_bot lord, string complaint)
    {
        spell = goesOn ? spell + 1 : 0;
        // Equality, not "at least", gives one note a spell, at its 240th look. One look without
        // the condition sets the spell to 0, and a later spell can be noted again.
        if (spell == Patience)
        {
            Note(lord, complaint);
        }
    }

    private void Note(sc_global_bot lord, string complaint)
    {
        var (piece, record) = (lord.script_unit, lord.script_unit.global_unit);
        string home = record.home < 1 ? "no home"
            : $"a home of {(EnumClanName)game.unit[record.home].global_unit.clan} {piece.DistanceTo(game.unit[record.home]):F0} away";
        string aim = lord.army is { } army ? $", {piece.DistanceTo(army.target_position):F0} from his army's {army.type}" : "";
        if (lord.army is { target: { } goal } host)
        {
            // Sums only those units of the army that are within siege distance of this lord, to
            // show whether enough have gathered against the goal.
            int power = host.units.Where(one => one.DistanceTo(piece) < lord.army_siege_distance).Sum(one => one.power);
            aim += $", with a power of {power} against {goal.power}";
        }

        stuck.Add($"  {piece.GetNameSoldiers2()} of {(EnumClanName)record.clan} {complaint}, {DoingOf(lord)}, with {home}{aim}");
    }
}
