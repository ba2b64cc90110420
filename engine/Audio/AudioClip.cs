namespace Oathfield.Engine;

public enum AudioKind
{
    Effect,
    Music,
}

/// <summary>16-bit samples, channels interleaved.</summary>
public sealed record Samples(short[] Data, int Channels)
{
    public const int Rate = 44_100;

    public int Frames => Data.Length / Channels;
}

/// <summary>A sound with its variants, one of which is picked at each playing. It is made in the background when first wanted.</summary>
public sealed class AudioClip(string name, AudioKind kind, int variants, Func<int, Samples> render)
{
    private const float UsualMusicSeconds = 90;

    private readonly Lazy<Task<Samples[]?>> takes = new(() => Task.Run(() => Render(name, variants, render)));

    public AudioKind Kind { get; } = kind;

    /// <summary>
    /// Seconds. Where nothing is heard nothing is rendered, and a clip lasts as long as is usual for its kind:
    /// so rules that wait for a sound to end run the same in every test.
    /// </summary>
    public float Length => Sound.IsAudible && Takes is [var first, ..]
        ? (float)first.Frames / Samples.Rate
        : Kind == AudioKind.Music ? UsualMusicSeconds : 1;

    /// <summary>Null until they are rendered; asking starts that.</summary>
    internal Samples[]? Takes => takes.Value.IsCompletedSuccessfully ? takes.Value.Result : null;

    /// <summary>Renders it ahead of its first use, and waits for that: not for the game's thread.</summary>
    public void Prepare() => takes.Value.Wait();

    private static Samples[]? Render(string name, int variants, Func<int, Samples> render)
    {
        try
        {
            return [.. Enumerable.Range(0, variants).Select(render)];
        }
        catch (Exception error)
        {
            // Nobody waits for this work, so nobody else would ever see its fault.
            Log.Error($"The sound {name} could not be made: {error}");
            return null;
        }
    }
}
