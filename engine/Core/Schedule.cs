namespace Oathfield.Engine;

/// <summary>What a routine waits for before it goes on.</summary>
public readonly record struct Wait(float Duration, bool InRealTime)
{
    public static Wait NextFrame => new(0, InRealTime: true);

    public static Wait Seconds(float seconds) => new(seconds, InRealTime: false);

    /// <summary>Passes at any time scale, also while the game is paused.</summary>
    public static Wait RealSeconds(float seconds) => new(seconds, InRealTime: true);
}

/// <summary>Everything that is to happen later: delayed calls, routines and destructions.</summary>
internal sealed class Schedule(Clock clock)
{
    /// <summary>A wait of a whole number of ticks must not last one more for a rounding error.</summary>
    private const double Slack = 1e-5;

    private readonly PriorityQueue<Component, (double Due, long Ticket)> calls = new();
    private readonly PriorityQueue<SceneThing, (double Due, long Ticket)> doomed = new();
    private readonly List<Routine> routines = [];
    private long tickets;

    public void Invoke(Component component, string method, float delay, float interval)
    {
        double due = After(clock.Now, delay);
        (component.Delayed ??= []).Add(new DelayedCall(method, interval, ++tickets, due));
        calls.Enqueue(component, (due, tickets));
    }

    public void Destroy(SceneThing thing, float delay) =>
        doomed.Enqueue(thing, (delay > 0 ? After(clock.Now, delay) : clock.Now, ++tickets));

    public void Start(Component owner, IEnumerator<Wait> steps)
    {
        var routine = new Routine(owner, steps);
        routines.Add(routine);
        Advance(routine);
    }

    /// <summary>Stops all routines of a component, or those of one method: each method's are of a type of their own.</summary>
    public void StopRoutines(Component owner, Type? method = null)
    {
        foreach (var routine in routines)
        {
            routine.Over |= routine.Owner == owner && (method is null || routine.Steps.GetType() == method);
        }
    }

    public void RunDue()
    {
        while (calls.TryPeek(out var component, out var entry) && entry.Due <= clock.Now)
        {
            calls.Dequeue();
            if (!component.Destroyed)
            {
                MakeCall(component, entry.Ticket);
            }
        }

        for (int i = 0; i < routines.Count; i++)
        {
            var routine = routines[i];
            if (!routine.Over && !routine.Owner.Destroyed && routine.Due <= (routine.InRealTime ? clock.RealNow : clock.Now))
            {
                Advance(routine);
            }
        }

        routines.RemoveAll(static routine => routine.Over || routine.Owner.Destroyed);
    }

    public void DestroyDue()
    {
        while (doomed.TryPeek(out var thing, out var entry) && entry.Due <= clock.Now)
        {
            doomed.Dequeue();
            thing.DestroyNow();
        }
    }

    /// <summary>Always later than now, so that a call that renews itself at once comes in the next tick.</summary>
    private static double After(double now, float delay) => now + (delay > 2 * Slack ? delay - Slack : Slack);

    private void MakeCall(Component component, long ticket)
    {
        // A cancelled call has left the component's list, but not the queue.
        var pending = component.Delayed!;
        for (int i = 0; i < pending.Count; i++)
        {
            var call = pending[i];
            if (call.Ticket != ticket)
            {
                continue;
            }

            pending.RemoveAt(i);
            if (call.Interval > 0)
            {
                Invoke(component, call.Method, call.Interval, call.Interval);
            }

            if (!component.Call(call.Method))
            {
                Log.WarnOnce($"{component.GetType().Name} has no method {call.Method} to call.");
            }

            return;
        }
    }

    private void Advance(Routine routine)
    {
        try
        {
            routine.Over |= !routine.Steps.MoveNext();
        }
        catch (Exception error) when (routine.Owner.Stage.Forgives(error))
        {
            routine.Over = true;
        }

        if (routine.Over)
        {
            return;
        }

        routine.InRealTime = routine.Steps.Current.InRealTime;
        routine.Due = After(routine.InRealTime ? clock.RealNow : clock.Now, routine.Steps.Current.Duration);
    }

    internal readonly record struct DelayedCall(string Method, float Interval, long Ticket, double Due);

    private sealed class Routine(Component owner, IEnumerator<Wait> steps)
    {
        public readonly Component Owner = owner;
        public readonly IEnumerator<Wait> Steps = steps;
        public double Due;
        public bool InRealTime;
        public bool Over;
    }
}
