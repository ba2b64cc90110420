namespace Oathfield.Art.Sounds.Synthesis;

/// <summary>Two channels in the making: what lies around the listener, and music.</summary>
public sealed record Stereo(float[] Left, float[] Right)
{
    public static Stereo Silence(float seconds) => new(Signal.Silence(seconds), Signal.Silence(seconds));

    /// <summary>Places a mono sound between the left (-1) and the right (1) at equal power.</summary>
    public Stereo Mix(float[] sound, float at = 0, float gain = 1, float side = 0)
    {
        var (right, left) = MathF.SinCos((side + 1) * MathF.PI / 4);
        Left.Mix(sound, at, gain * left);
        Right.Mix(sound, at, gain * right);
        return this;
    }

    public Stereo Mix(Stereo sound, float gain = 1)
    {
        Left.Mix(sound.Left, 0, gain);
        Right.Mix(sound.Right, 0, gain);
        return this;
    }

    /// <summary>Two takes of the same recipe, one for each ear: wide noise for rain, wind and sea.</summary>
    public static Stereo Wide(Func<float[]> take) => new(take(), take());

    /// <summary>
    /// Makes the last stretch of the sound flow into its start, so that it can go round without a seam.
    /// The sound gets shorter by that stretch.
    /// </summary>
    public Stereo Close(float overlap) => new(Close(Left, overlap), Close(Right, overlap));

    public static float[] Close(float[] samples, float overlap)
    {
        int blend = Signal.Count(overlap);
        float[] loop = samples[..^blend];
        for (int i = 0; i < blend; i++)
        {
            var (rise, fall) = MathF.SinCos(MathF.PI / 2 * i / blend);
            loop[i] = samples[i] * rise + samples[loop.Length + i] * fall;
        }

        return loop;
    }

    /// <summary>Brings what sounds after the given moment in again at the start, for loops made of single events.</summary>
    public Stereo Wrap(float seconds)
    {
        int length = Signal.Count(seconds);
        return new(new float[length].MixAround(Left), new float[length].MixAround(Right));
    }
}
