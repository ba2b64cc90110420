namespace Oathfield.Engine;

/// <summary>A moment in a clip at which the components of the playing object are called by method name.</summary>
public readonly record struct ClipEvent(float Time, string Method, int Argument = 0);

/// <summary>A movement of a figure's bones, of plain objects, or of both. Clips are shared and never change.</summary>
/// <param name="Length">Seconds at speed 1.</param>
public sealed record Clip(string Name, float Length)
{
    public bool Loops { get; init; }

    /// <summary>The poses for the <see cref="Figure"/> on the playing object.</summary>
    public PoseTrack? Poses { get; init; }

    /// <summary>What moves among the objects below the playing one.</summary>
    public ClipTrack[] Tracks { get; init; } = [];

    public ClipEvent[] Events { get; init; } = [];

    /// <summary>The ground speed at which the feet do not slide, in metres a second.</summary>
    public float Travel { get; init; }

    /// <summary>The time of the first event of that name.</summary>
    public float TimeOf(string method)
    {
        foreach (var moment in Events)
        {
            if (moment.Method == method)
            {
                return moment.Time;
            }
        }

        throw new ArgumentException($"The clip {Name} has no event {method}.");
    }

    /// <summary>Calls the events from one time up to, but without, the next. A loop's times may run past its length.</summary>
    internal void SendEvents(Entity receiver, float from, float to)
    {
        foreach (var moment in Events)
        {
            bool due = moment.Time >= from && moment.Time < to || Loops && moment.Time + Length < to;
            if (!due)
            {
                continue;
            }

            receiver.Send(moment.Method, moment.Argument);
        }
    }

    /// <summary>Moves the plain objects a share of the way to where the clip has them.</summary>
    internal void MoveObjects(Entity root, float time, float share)
    {
        foreach (var track in Tracks)
        {
            track.Move(root, time, share);
        }
    }
}
