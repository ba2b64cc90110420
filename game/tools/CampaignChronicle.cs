/*
 * Plays a campaign month by month on the current stage and prints what came of each month. A month
 * is ticked until the game's calendar shows another, with a LordWatch looking on once a second;
 * then come its report, the state of the clans and the faults found in the world. After that the
 * world is saved and the map loaded again, so the next month starts from what was read back. For
 * this reason the game's singletons are fetched anew each month and not kept.
 */
using System.Diagnostics;
using Oathfield.Scenes;

namespace Oathfield.Tools;

/// <summary>Lets a campaign run by itself, to find what only breaks after months and to see how its world develops.</summary>
public static class CampaignChronicle
{
    /// <summary>
    /// The set and the months are required, while the difficulty falls back to 2 and the seed to 1,
    /// so runs without a seed share the same one. World and difficulty are written to slot 0 before
    /// the scene loads.
    /// </summary>
    [Command("chronicle", "SET MONTHS [DIFFICULTY [SEED]]: a campaign runs without a window or a player; prints the world of each month")]
    private static void Run(string[] arguments)
    {
        int months = Commands.Number(arguments[1]);
        Prefs.SetInt(PrefKey.OfSlot(0, PrefKey.World), (int)Enum.Parse<EnumMod>(arguments[0], ignoreCase: true));
        Prefs.SetInt(PrefKey.OfSlot(0, PrefKey.Difficulty), arguments.Length > 2 ? int.Parse(arguments[2]) : 2);
        Rand.Seed(arguments.Length > 3 ? int.Parse(arguments[3]) : 1);
        var stage = Stage.Current;
        stage.Load(CampaignScene.ReadyName);
        stage.Tick(3);
        for (int month = 1; month <= months; month++)
        {
            // A watch holds the lords of the map as it is now and sizes its counters by them, so
            // the reload at the end of each month calls for a new one.
            var lords = new LordWatch(sc_global_game.instance);
            Console.WriteLine($"month {month}: {LiveAMonth(stage, lords)}");
            lords.Report();
            Describe(sc_info.instance);
            foreach (string fault in Faults(sc_info.instance))
            {
                // A fault is logged and the run goes on, so one broken month does not hide what
                // the later ones would show.
                Log.Error(fault);
            }

            // A player comes back from a battle far more often, and every return reads the world from its slot.
            sc_info.instance.Save();
            stage.Load(nameof(EnumScene.GlobalMap));
            stage.Tick();
        }
    }

    /// <summary>What must never be true of a world, whatever has happened in it.</summary>
    public static IEnumerable<string> Faults(sc_info info)
    {
        foreach (var record in info.global_unit)
        {
            // All the conditions below are worked out before the first is reported, so a record
            // needs its script_unit and a clan number within the list even when it is wrong in
            // other ways.
            var (piece, clan) = (record.script_unit!, info.clan[record.clan]);
            // A clan stands here once for each entry of the record's index among its units and
            // buildings. Only a list of exactly the record's own clan passes: no entry, an entry
            // abroad, or two entries at home are faults alike.
            var rolls = info.clan.SelectMany(one => one.unit.Concat(one.building).Where(index => index == record.index).Select(_ => one));
            (bool Wrong, string What)[] checks =
            [
                (!rolls.SequenceEqual([clan]), "is not on the roll of its clan alone"),
                (record.IsKing() != (clan.king == record.index), "and its clan differ about the crown"),
                (record.IsWarlord() != (clan.warlord == record.index), "and its clan differ about the command"),
                (info.clan.Exists(other => other != clan && (other.king == record.index || other.warlord == record.index)), "rules abroad"),
                (record.unit.Exists(entry => entry.count_alive < 0 || entry.count_alive > entry.count), "has miscounted its wounded"),
                (!piece.IsBuilding && !piece.fight.Alive() && !record.unit.Contains(record.commander), "has lost its lord"),
                (piece.friend.Exists(guest => !guest.hide), "counts a guest who has left"),
                (!sc_global_game.LookDown(piece.Entity.Position, piece.script_game.lm_landscape, out _), "is off the map"),
            ];
            foreach (var (_, what) in checks.Where(check => check.Wrong))
            {
                // A record with several faults gives a line for each. As this is an iterator,
                // nothing is checked until the caller walks the result.
                yield return $"{record.name_text} ({record.index}) of {clan.name_text} {what}.";
            }
        }
    }

    private static string LiveAMonth(Stage stage, LordWatch lords)
    {
        var (game, windows) = (sc_global_game.instance, global_windows.instance);
        game.player_global_unit.attack = false;
        // Kept in the order of game.buildings, so that the summary can compare by position. A
        // place lost and won back within the month is not counted.
        int[] owners = [.. game.buildings.Select(place => place.global_unit.clan)];
        List<EnumGWN> shown = [];
        int month = game.time.mounth;
        var (firstTick, allocated, watch) = (Time.Frame, GC.GetAllocatedBytesForCurrentThread(), Stopwatch.StartNew());
        // The test is for a different number and not a greater one, so the step from a year's last
        // month to its first ends the loop too.
        while (game.time.mounth == month)
        {
            stage.Tick();
            if (Time.Frame % Time.TicksPerSecond == 0)
            {
                lords.Look();
            }

            if (!game.pause)
            {
                continue;
            }

            // No player is there to answer a window that pauses the game, so its number is noted
            // for the summary and it is closed.
            shown.Add((EnumGWN)windows.window_num);
            windows.Close();
        }

        // At least 1, as the month is read just before the loop and the first pass ticks, so
        // neither division below meets a zero. Time and bytes include the looks at the lords and
        // the closing of windows.
        int ticks = Time.Frame - firstTick;
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        return $"{watch.Elapsed.TotalMilliseconds / ticks:F2} ms and {allocated / ticks} B a tick; "
            + $"{game.buildings.Where((place, i) => place.global_unit.clan != owners[i]).Count()} places changed hands; "
            + string.Join(", ", shown.CountBy(window => window).Select(count => $"{count.Value} {count.Key}"));
    }

    private static void Describe(sc_info info)
    {
        var game = sc_global_game.instance;
        var armies = game.unit.FindAll(piece => piece.script_bot.Alive());
        Console.WriteLine($"  {armies.Count} armies of {armies.Average(army => army.global_unit.unit_count):F0} men, "
            + $"{armies.Count(army => army.hide)} sheltering, {armies.Count(army => army.fight.Alive())} fighting; "
            + $"garrisons of {game.buildings.Average(place => place.global_unit.unit_count):F0}, "
            + $"{game.buildings.Count(place => place.script_build!.status != EnumBuildStatus.Normal)} besieged");
        // A clan shown with 5/8/2 has five places, eight lords on its roll and two enemies. The
        // first clan of the list is passed over.
        Console.WriteLine("  places/lords/wars: " + string.Join(", ", info.GetAllClans(false).Skip(1)
            .Select(clan => $"{(EnumClanName)clan.index} {clan.building.Count}/{clan.unit.Count}/{game.ClanEnemyCount(clan)}")));
    }
}
