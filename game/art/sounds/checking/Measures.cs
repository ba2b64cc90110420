using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds.Checking;

/// <summary>What can be measured of one finished clip.</summary>
public sealed record Measures(float Seconds, float Loudness, float Peak, float Offset, float Edge, float Centre, float Fall, float Turn)
{
    public static Measures Of(Waveform clip)
    {
        float[][] channels = Channels(clip);
        float[] first = channels[0];
        bool steady = clip.Loops || clip.Seconds > 10;
        float peak = channels.Max(channel => channel.Peak());
        return new(
            clip.Seconds,
            steady ? Synthesis.Loudness.Average(channels) : Synthesis.Loudness.Moment(channels),
            peak,
            channels.Max(channel => Math.Abs(channel.Average())),
            clip.Loops ? 0 : channels.Max(channel => Math.Max(Math.Abs(channel[0]), Math.Abs(channel[^1]))) / peak,
            CentreOf(first, 0, 1),
            FallOf(first),
            CentreOf(first, 0.67f, 1) / CentreOf(first, 0, 0.33f));
    }

    /// <summary>
    /// Whether a loop's seam stands out: the jump from the last sample to the first, and the change of strength there,
    /// must be no greater than what happens elsewhere in the sound.
    /// </summary>
    public static bool HasSeam(Waveform clip) => Channels(clip).Any(channel =>
    {
        float largest = 0;
        for (int i = 1; i < channel.Length; i++)
        {
            largest = Math.Max(largest, Math.Abs(channel[i] - channel[i - 1]));
        }

        var strength = Strength(channel, 0.05f);
        float change = 0;
        for (int i = 1; i < strength.Count - 1; i++)
        {
            change = Math.Max(change, Ratio(strength[i], strength[i - 1]));
        }

        return Math.Abs(channel[0] - channel[^1]) > largest || Ratio(strength[0], strength[^2]) > change * 1.5f;
    });

    private static float Ratio(float one, float other) => Math.Max(one, other) / Math.Max(1e-9f, Math.Min(one, other));

    private static float[][] Channels(Waveform clip)
    {
        float[][] channels = new float[clip.Channels][];
        for (int c = 0; c < channels.Length; c++)
        {
            channels[c] = new float[clip.Frames];
            for (int i = 0; i < clip.Frames; i++)
            {
                channels[c][i] = clip.Samples[i * clip.Channels + c] / 32768f;
            }
        }

        return channels;
    }

    /// <summary>The frequency that parts the power in halves, between two moments given as parts of the whole.</summary>
    private static float CentreOf(float[] samples, float from, float to)
    {
        const int Size = 4096, MostSteps = 60;
        float[] sum = new float[Size / 2];
        int start = (int)(from * samples.Length), length = (int)((to - from) * samples.Length);
        int steps = Math.Clamp(length * 2 / Size, 1, MostSteps);
        for (int step = 0; step < steps; step++)
        {
            int middle = start + (int)((step + 0.5f) * length / steps);
            float[] power = Spectrum.At(samples, middle - Size / 2, Size);
            for (int i = 1; i < sum.Length; i++)
            {
                sum[i] += power[i];
            }
        }

        float half = sum.Sum() / 2, reached = 0;
        int place = 0;
        while (reached < half && place < sum.Length)
        {
            reached += sum[place++];
        }

        return Math.Max(1, place) * (float)Signal.Rate / Size;
    }

    /// <summary>Seconds from the strongest moment until the sound stays 20 dB below it.</summary>
    private static float FallOf(float[] samples)
    {
        const float Span = 0.01f;
        var strength = Strength(samples, Span);
        int top = strength.IndexOf(strength.Max());
        return (strength.FindLastIndex(value => value > strength[top] * 0.01f) - top + 1) * Span;
    }

    private static List<float> Strength(float[] samples, float span)
    {
        int length = Signal.Count(span);
        var strength = new List<float>();
        for (int start = 0; start < samples.Length; start += length)
        {
            float sum = 0;
            foreach (float sample in samples.AsSpan(start, Math.Min(length, samples.Length - start)))
            {
                sum += sample * sample;
            }

            strength.Add(sum);
        }

        return strength;
    }
}
