using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Oathfield.Tools;

/// <summary>
/// The milliseconds and bytes that a piece of work took each time it was done. On Linux the clock is the thread's own, which
/// stands still while other programs have the core; elsewhere it is the wall clock.
/// </summary>
public sealed class Timings
{
    private const int ThreadClock = 3;

    private readonly List<double> times = [];
    private long allocated;

    public double Median => Under(0.5);

    /// <summary>What the quickest tenth kept within: other programs also empty the caches, and that the clock does count.</summary>
    public double Undisturbed => Under(0.1);

    public double Worst => times.Max();

    public double Sum => times.Sum();

    public long BytesEach => (allocated + times.Count - 1) / times.Count;

    /// <summary>The time that this share of all kept within.</summary>
    public double Under(double share) => times.Order().ElementAt((int)(times.Count * share));

    public void Take(Action work, int count = 1)
    {
        for (int done = 0; done < count; done++)
        {
            long bytes = GC.GetAllocatedBytesForCurrentThread();
            double began = Now();
            work();
            double taken = Now() - began;
            allocated += GC.GetAllocatedBytesForCurrentThread() - bytes;
            times.Add(taken);
        }
    }

    public override string ToString() =>
        $"{Median:0.00} ms (undisturbed {Undisturbed:0.00}, 99 in 100 under {Under(0.99):0.00}, worst {Worst:0.0}), {BytesEach} bytes";

    /// <summary>The milliseconds that this thread has worked.</summary>
    public static double Now() => OperatingSystem.IsLinux() && ReadClock(ThreadClock, out var time) == 0
        ? time.Seconds * 1e3 + time.Nanoseconds / 1e6
        : Stopwatch.GetElapsedTime(0).TotalMilliseconds;

    [DllImport("libc", EntryPoint = "clock_gettime")]
    private static extern int ReadClock(int clock, out ClockTime time);

    private readonly record struct ClockTime(nint Seconds, nint Nanoseconds);
}
