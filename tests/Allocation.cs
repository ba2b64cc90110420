namespace Oathfield.Tests;

internal static class Allocation
{
    /// <summary>
    /// The bytes that some work allocates every time it is done. A run that shows any is tried again: lists grow once, and the
    /// runtime refills caches that a collection has emptied.
    /// </summary>
    public static long Of(Action work)
    {
        long least = long.MaxValue;
        for (int run = 0; run < 5 && least > 0; run++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            work();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }

        return least;
    }
}
