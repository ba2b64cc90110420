namespace Oathfield.Art.Sounds.Synthesis;

/// <summary>The raw material of air, cloth, water and debris.</summary>
public static class Noise
{
    public static float[] White(Dice dice, float seconds)
    {
        float[] samples = Signal.Silence(seconds);
        foreach (ref float sample in samples.AsSpan())
        {
            sample = dice.Noise();
        }

        return samples;
    }

    /// <summary>Equal power in every octave, as most natural noise has: white noises smoothed at corners two octaves apart.</summary>
    public static float[] Pink(Dice dice, float seconds)
    {
        const int Corners = 5;
        Span<float> smooth = stackalloc float[Corners], share = stackalloc float[Corners], gain = stackalloc float[Corners];
        for (int k = 0; k < Corners; k++)
        {
            float corner = 40 * MathF.Pow(4, k);
            share[k] = 1 - MathF.Exp(-2 * MathF.PI * corner / Signal.Rate);
            gain[k] = MathF.Pow(2, -k);
        }

        float[] samples = Signal.Silence(seconds);
        foreach (ref float sample in samples.AsSpan())
        {
            float sum = 0;
            for (int k = 0; k < Corners; k++)
            {
                smooth[k] += share[k] * (dice.Noise() - smooth[k]);
                sum += smooth[k] * gain[k];
            }

            sample = sum * 6;
        }

        return samples;
    }

    /// <summary>
    /// Single clicks at random moments, many small and few large ones: grains of snow, splinters, drops, embers.
    /// The rate is in clicks per second and follows a curve over time.
    /// </summary>
    public static float[] Grains(Dice dice, float seconds, Func<float, float> rate, float unevenness = 2)
    {
        float[] samples = Signal.Silence(seconds);
        for (int i = 0; i < samples.Length; i++)
        {
            if (!dice.Chance(rate(i * Signal.Step) * Signal.Step))
            {
                continue;
            }

            float size = MathF.Pow(dice.Between(0, 1), unevenness);
            samples[i] = dice.Chance(0.5f) ? size : -size;
        }

        return samples;
    }

    public static float[] Grains(Dice dice, float seconds, float rate, float unevenness = 2) =>
        Grains(dice, seconds, _ => rate, unevenness);
}
