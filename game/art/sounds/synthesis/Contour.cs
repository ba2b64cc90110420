namespace Oathfield.Art.Sounds.Synthesis;

/// <summary>A control value over time through a few points, eased between them: pitch, brightness, wind speed.</summary>
public sealed class Contour(params (float Time, float Value)[] points)
{
    public float End => points[^1].Time;

    public float At(float time)
    {
        if (time <= points[0].Time)
        {
            return points[0].Value;
        }

        int next = 1;
        while (next < points.Length && points[next].Time < time)
        {
            next++;
        }

        if (next == points.Length)
        {
            return points[^1].Value;
        }

        var (from, low) = points[next - 1];
        var (to, high) = points[next];
        float way = (time - from) / (to - from);
        return low + (high - low) * way * way * (3 - 2 * way);
    }

    /// <summary>A value that wanders between two bounds and returns to its start, for loops.</summary>
    public static Contour Wander(Dice dice, float seconds, float every, float low, float high)
    {
        int count = Math.Max(2, (int)(seconds / every));
        var points = new (float, float)[count + 1];
        for (int i = 0; i < count; i++)
        {
            points[i] = (i * seconds / count, dice.Between(low, high));
        }

        points[count] = (seconds, points[0].Item2);
        return new Contour(points);
    }
}

/// <summary>Loudness curves of common events, for <see cref="Signal.Shape"/>.</summary>
public static class Envelope
{
    /// <summary>A quick rise, then a fall by 60 dB within the decay time.</summary>
    public static Func<float, float> Hit(float attack, float decay) => time =>
        time < attack ? Ease(time / attack) : MathF.Exp(-6.91f * (time - attack) / decay);

    /// <summary>Rises, stays, falls.</summary>
    public static Func<float, float> Swell(float rise, float hold, float fall) => time =>
        time < rise ? Ease(time / rise)
        : time < rise + hold ? 1
        : time < rise + hold + fall ? Ease(1 - (time - rise - hold) / fall)
        : 0;

    private static float Ease(float way) => way * way * (3 - 2 * way);
}
