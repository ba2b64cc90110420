namespace Oathfield.Art.Sounds.Synthesis;

/// <summary>Random draws that a seed repeats exactly, so a variant of a sound is the same on every machine.</summary>
public sealed class Dice
{
    private uint state;

    public Dice(int seed)
    {
        // Neighbouring seeds would start with similar draws if they were not spread first.
        uint spread = (uint)seed * 2654435769u + 0x9E3779B9u;
        spread = (spread ^ (spread >> 15)) * 2246822519u;
        state = (spread ^ (spread >> 13)) | 1u;
    }

    /// <summary>White noise, -1 to 1.</summary>
    public float Noise()
    {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return (int)state * (1f / 2147483648f);
    }

    public float Between(float low, float high) => low + (high - low) * (0.5f + 0.5f * Noise());

    /// <summary>A value near the given one: at most the given share above or below it.</summary>
    public float About(float value, float share) => value * (1 + share * Noise());

    /// <summary>A draw from the bell curve with spread 1, by adding four even draws.</summary>
    public float Bell() => (Noise() + Noise() + Noise() + Noise()) * 0.866f;

    public bool Chance(float probability) => Between(0, 1) < probability;

    public int Below(int count) => Math.Min(count - 1, (int)Between(0, count));

    public T Pick<T>(params ReadOnlySpan<T> options) => options[Below(options.Length)];

    /// <summary>The waiting time until the next of events that come at the given rate without regard to each other.</summary>
    public float Wait(float perSecond) => -MathF.Log(Math.Max(1e-6f, Between(0, 1))) / perSecond;
}
