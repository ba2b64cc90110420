
namespace Oathfield.Art.Sounds.Checking;

/// <summary>Which frequencies a stretch of sound is made of.</summary>
public static class Spectrum
{
    /// <summary>Power per frequency step of a windowed stretch that starts at the given sample. The size is a power of two.</summary>
    public static float[] At(ReadOnlySpan<float> samples, int start, int size)
    {
        var values = new Complex[size];
        for (int i = 0; i < size; i++)
        {
            int place = start + i;
            float window = 0.5f - 0.5f * MathF.Cos(2 * MathF.PI * i / size);
            if (place >= 0 && place < samples.Length)
            {
                values[i] = samples[place] * window;
            }
        }

        Transform(values);
        float[] power = new float[size / 2];
        for (int i = 0; i < power.Length; i++)
        {
            double height = values[i].Magnitude * 4 / size;
            power[i] = (float)(height * height);
        }

        return power;
    }

    /// <summary>The usual fast transform: sort by reversed place, then join ever larger halves.</summary>
    private static void Transform(Complex[] values)
    {
        int size = values.Length;
        for (int i = 1, reversed = 0; i < size; i++)
        {
            int bit = size >> 1;
            for (; (reversed & bit) != 0; bit >>= 1)
            {
                reversed ^= bit;
            }

            reversed ^= bit;
            if (i < reversed)
            {
                (values[i], values[reversed]) = (values[reversed], values[i]);
            }
        }

        for (int half = 1; half < size; half *= 2)
        {
            var turn = Complex.FromPolarCoordinates(1, -Math.PI / half);
            for (int start = 0; start < size; start += 2 * half)
            {
                var factor = Complex.One;
                for (int k = start; k < start + half; k++)
                {
                    var other = values[k + half] * factor;
                    values[k + half] = values[k] - other;
                    values[k] += other;
                    factor *= turn;
                }
            }
        }
    }
}
