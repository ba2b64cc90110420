/*
 * Runs samples one by one through a filter whose two state values carry over from each sample to
 * the next. Tune turns frequency and quality into coefficients, and Step uses them to compute the
 * low and band parts together, from which Low, Band and High form their outputs. The extension
 * methods start a fresh filter per call, overwrite the array they are given and return it, so
 * calls can be chained.
 */
using System.Runtime.CompilerServices;

namespace Oathfield.Art.Sounds.Synthesis;

/// <summary>
/// A second-order filter that stays stable while its frequency moves, which the swishes, gusts and vowels need.
/// Each use takes one of its outputs: what lies below the frequency, around it or above it.
/// </summary>
public struct Filter
{
    /// <summary>
    /// Memory of the sound so far. Low, Band and High all advance it, so call just one of them per
    /// sample and keep one filter per channel.
    /// </summary>
    private float first, second;
    private float damping, a, b, c;

    public Filter(float frequency, float quality) => Tune(frequency, quality);

    /// <summary>
    /// Leaves the memory alone, so it can be called in mid-sound. Quality is a divisor and must not
    /// be zero.
    /// </summary>
    public void Tune(float frequency, float quality)
    {
        // The tangent shoots up towards half the sample rate, so the frequency is held between 5
        // and 19845 Hz.
        float g = MathF.Tan(MathF.PI * Math.Clamp(frequency, 5, Signal.Rate * 0.45f) / Signal.Rate);
        damping = 1 / quality;
        a = 1 / (1 + g * (g + damping));
        b = g * a;
        c = g * b;
    }

    public float Low(float input) => Step(input).Low;

    /// <summary>
    /// The raw band peaks at the quality, so damping brings it back to 1: at quality 4, 4 * 0.25.
    /// </summary>
    public float Band(float input) => Step(input).Band * damping;

    public float High(float input)
    {
        var (low, band) = Step(input);
        return input - band * damping - low;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private (float Low, float Band) Step(float input)
    {
        // The tiny offset keeps fading states out of the denormal range, where processors crawl.
        float rest = input + 1e-18f - second;
        float band = a * first + b * rest;
        float low = second + b * first + c * rest;
        // Both outputs need the old memory, so it moves on only after they are computed.
        first = 2 * band - first;
        second = 2 * low - second;
        return (low, band);
    }
}

/// <summary>Filters for whole sounds, in place.</summary>
public static class Filters
{
    /// <summary>
    /// Samples between two retunings, about 0.36 ms, which spares a tangent and a curve call on the
    /// rest.
    /// </summary>
    private const int ControlStep = 16;

    public static float[] LowPass(this float[] samples, float frequency, float quality = 0.707f)
    {
        var filter = new Filter(frequency, quality);
        foreach (ref float sample in samples.AsSpan())
        {
            sample = filter.Low(sample);
        }

        return samples;
    }

    public static float[] HighPass(this float[] samples, float frequency, float quality = 0.707f)
    {
        var filter = new Filter(frequency, quality);
        foreach (ref float sample in samples.AsSpan())
        {
            sample = filter.High(sample);
        }

        return samples;
    }

    public static float[] BandPass(this float[] samples, float frequency, float quality = 1)
    {
        var filter = new Filter(frequency, quality);
        foreach (ref float sample in samples.AsSpan())
        {
            sample = filter.Band(sample);
        }

        return samples;
    }

    public static float[] BandPass(this float[] samples, Func<float, float> frequency, float quality)
    {
        var filter = new Filter(frequency(0), quality);
        for (int i = 0; i < samples.Length; i++)
        {
            if (i % ControlStep == 0)
            {
                filter.Tune(frequency(i * Signal.Step), quality);
            }

            samples[i] = filter.Band(samples[i]);
        }

        return samples;
    }

    public static float[] LowPass(this float[] samples, Func<float, float> frequency, float quality = 0.707f)
    {
        var filter = new Filter(frequency(0), quality);
        for (int i = 0; i < samples.Length; i++)
        {
            if (i % ControlStep == 0)
            {
                filter.Tune(frequency(i * Signal.Step), quality);
            }

            samples[i] = filter.Low(samples[i]);
        }

        return samples;
    }

    /// <summary>Raises or lowers everything above a frequency by a factor.</summary>
    public static float[] Treble(this float[] samples, float frequency, float gain)
    {
        var filter = new Filter(frequency, 0.707f);
        foreach (ref float sample in samples.AsSpan())
        {
            // Far above the frequency High returns nearly the whole input, so the sum nears gain
            // times the sample; far below it adds almost nothing. A gain of 1 changes nothing.
            sample += (gain - 1) * filter.High(sample);
        }

        return samples;
    }
}
