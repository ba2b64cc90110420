using System.Diagnostics;

namespace Oathfield.Tools;

/// <summary>Measures what a tick of a battle costs without a window, with everybody alive and the armies locked in the fight.</summary>
public static class Bench
{
    /// <summary>By then the same share of a small army is engaged as of a large one.</summary>
    private const int MarchSeconds = 75;

    private const int MeasuredTicks = 600;

    /// <summary>More than any one tick can take from a man, so that the number of fighters stays what was asked for.</summary>
    private const int LastingHealth = 1_000_000;

    private static readonly int[] Sizes = [100, 300, 600, 1000];

    [Command("bench", "milliseconds and bytes a tick for 100, 300, 600 and 1000 fighting soldiers, or for the numbers given")]
    private static void Run(string[] arguments)
    {
        Stage home = Stage.Current;
        int[] sizes = arguments.Length > 0 ? Array.ConvertAll(arguments, int.Parse) : Sizes;

        // The first battle only lets the compiler finish its work.
        Measure(Sizes[0]);
        foreach (int soldiers in sizes)
        {
            string line = Measure(soldiers);
            home.Enter();
            Log.Info(line);
        }
    }

    private static string Measure(int soldiers)
    {
        using var stage = new Stage();
        sc_game game = MassBattle.Begin(stage, soldiers, inView: true);
        game.man.ForEach(man => man.health = man.health_max = LastingHealth);
        game.horse.ForEach(horse => horse.health = horse.health_max = LastingHealth);
        stage.Tick(MarchSeconds * Time.TicksPerSecond);

        var times = new double[MeasuredTicks];
        long allocated = GC.GetAllocatedBytesForCurrentThread();
        for (int tick = 0; tick < times.Length; tick++)
        {
            long start = Stopwatch.GetTimestamp();
            stage.Tick();
            times[tick] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }

        long bytes = (GC.GetAllocatedBytesForCurrentThread() - allocated) / times.Length;
        Array.Sort(times);
        int fighting = game.man.Count(man => man.Alive() && man.fight);
        int seen = game.man.Count(man => man.Alive() && man.visible);
        return $"{soldiers,5} soldiers: {times[times.Length / 2],5:0.00} ms a tick (mean {times.Average():0.00}, "
            + $"99 in 100 under {times[times.Length * 99 / 100]:0.00}), {bytes} bytes; {fighting} engaged, {seen} in view";
    }
}
