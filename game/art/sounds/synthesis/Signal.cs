namespace Oathfield.Art.Sounds.Synthesis;

/// <summary>Mono sound in the making is a plain array of 32-bit samples; these are the ways to shape and mix it.</summary>
public static class Signal
{
    public const int Rate = 44100;
    public const float Step = 1f / Rate;

    public static int Count(float seconds) => (int)(seconds * Rate);

    public static float[] Silence(float seconds) => new float[Count(seconds)];

    public static float Seconds(this float[] samples) => samples.Length * Step;

    /// <summary>Adds a sound at a moment. What reaches past the end is cut, so buffers are made long enough for their tails.</summary>
    public static float[] Mix(this float[] target, float[] source, float at = 0, float gain = 1)
    {
        int start = Count(at);
        int count = Math.Min(source.Length, target.Length - start);
        for (int i = Math.Max(0, -start); i < count; i++)
        {
            target[start + i] += source[i] * gain;
        }

        return target;
    }

    /// <summary>Adds a sound to a loop: what reaches past the end comes in again at the start.</summary>
    public static float[] MixAround(this float[] loop, float[] source, float at = 0, float gain = 1)
    {
        int place = Count(at) % loop.Length;
        foreach (float sample in source)
        {
            loop[place] += sample * gain;
            if (++place == loop.Length)
            {
                place = 0;
            }
        }

        return loop;
    }

    public static float[] Gain(this float[] samples, float gain)
    {
        foreach (ref float sample in samples.AsSpan())
        {
            sample *= gain;
        }

        return samples;
    }

    /// <summary>Multiplies the sound by a curve over time in seconds.</summary>
    public static float[] Shape(this float[] samples, Func<float, float> curve)
    {
        for (int i = 0; i < samples.Length; i++)
        {
            samples[i] *= curve(i * Step);
        }

        return samples;
    }

    /// <summary>
    /// The same for curves that change slowly, such as gusts and waves: much quicker, as only every 64th value is asked for.
    /// </summary>
    public static float[] Follow(this float[] samples, Func<float, float> curve)
    {
        const int Stride = 64;
        float from = curve(0);
        for (int start = 0; start < samples.Length; start += Stride)
        {
            float to = curve((start + Stride) * Step), climb = (to - from) / Stride;
            for (int i = start; i < Math.Min(start + Stride, samples.Length); i++, from += climb)
            {
                samples[i] *= from;
            }

            from = to;
        }

        return samples;
    }

    /// <summary>Bends the loudest parts round, as a strained throat or an overblown pipe does: adds overtones.</summary>
    public static float[] Strain(this float[] samples, float drive)
    {
        float peak = Math.Max(1e-9f, samples.Peak());
        foreach (ref float sample in samples.AsSpan())
        {
            sample = MathF.Tanh(sample / peak * drive) / drive * peak;
        }

        return samples;
    }

    public static float Peak(this float[] samples)
    {
        float peak = 0;
        foreach (float sample in samples)
        {
            peak = Math.Max(peak, Math.Abs(sample));
        }

        return peak;
    }

    /// <summary>Scales the sound so that its highest point is the given one; parts can then be mixed by plain numbers.</summary>
    public static float[] Level(this float[] samples, float peak = 1) =>
        samples.Gain(peak / Math.Max(1e-9f, samples.Peak()));
}
