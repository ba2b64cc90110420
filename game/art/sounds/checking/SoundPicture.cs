using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds.Checking;

/// <summary>
/// Shows a sound to the eye: above the course of its strength, below which frequencies sound when, from 40 Hz to 18 kHz,
/// an octave always equally high. Variants stand side by side.
/// </summary>
public static class SoundPicture
{
    private const int Wide = 1280, Strip = 110, High = 620, Gap = 8, Margin = 44;
    private const float Lowest = 40, Highest = 18000, Range = 78;

    public static void Save(string path, IReadOnlyList<Waveform> clips)
    {
        var canvas = new Canvas(Wide, High);
        float seconds = clips.Sum(clip => clip.Seconds);
        float pixels = (Wide - Margin - Gap * clips.Count) / seconds;
        float x = Margin;
        foreach (var clip in clips)
        {
            int wide = (int)(clip.Seconds * pixels);
            Draw(canvas, (int)x, wide, clip, seconds);
            x += clip.Seconds * pixels + Gap;
        }

        foreach (float tone in (float[])[50, 100, 200, 500, 1000, 2000, 5000, 10000])
        {
            int y = Row(tone);
            canvas.Box(Margin - 6, y, 4, 1, (200, 200, 200));
            canvas.Text(2, y - 4, tone < 1000 ? $"{tone}" : $"{tone / 1000}k", (200, 200, 200));
        }

        canvas.Save(path);
    }

    private static int Row(float tone) => High - 14 - (int)((High - Strip - 24) * MathF.Log(tone / Lowest) / MathF.Log(Highest / Lowest));

    private static void Draw(Canvas canvas, int left, int wide, Waveform clip, float total)
    {
        float[] samples = new float[clip.Frames];
        for (int i = 0; i < samples.Length; i++)
        {
            samples[i] = clip.Samples[i * clip.Channels] / 32768f;
        }

        int size = total < 3 ? 1024 : 4096, top = Row(Highest), bottom = Row(Lowest);
        float loudest = 1e-9f;
        float[][] columns = new float[wide][];
        for (int column = 0; column < wide; column++)
        {
            int middle = (int)((column + 0.5f) / wide * samples.Length);
            columns[column] = Spectrum.At(samples, middle - size / 2, size);
            loudest = Math.Max(loudest, columns[column].Max());
        }

        for (int column = 0; column < wide; column++)
        {
            for (int y = top; y <= bottom; y++)
            {
                float tone = Lowest * MathF.Pow(Highest / Lowest, (bottom - y) / (float)(bottom - top));
                float place = tone * size / Signal.Rate;
                int below = Math.Min((int)place, size / 2 - 2);
                float power = columns[column][below] + (columns[column][below + 1] - columns[column][below]) * (place - below);
                canvas.Dot(left + column, y, Heat(1 + 10 * MathF.Log10(power / loudest + 1e-12f) / Range));
            }

            int from = (int)((long)column * samples.Length / wide),
                to = Math.Min(samples.Length, (int)((column + 1L) * samples.Length / wide) + 1);
            float low = 0, high = 0;
            for (int i = from; i < to; i++)
            {
                (low, high) = (Math.Min(low, samples[i]), Math.Max(high, samples[i]));
            }

            int peak = (int)((1 - high) * Strip / 2), foot = (int)((1 - low) * Strip / 2);
            canvas.Box(left + column, peak, 1, foot - peak + 1, (120, 190, 240));
        }

        float every = total < 1.5f ? 0.1f : total < 6 ? 0.5f : total < 40 ? 2 : 10;
        for (float time = 0; time < clip.Seconds; time += every)
        {
            int x = left + (int)(time / clip.Seconds * wide);
            canvas.Box(x, High - 13, 1, 3, (200, 200, 200));
            canvas.Text(x, High - 10, $"{time:0.#}", (150, 150, 150));
        }
    }

    /// <summary>Black, blue, red, yellow, white: brighter is stronger.</summary>
    private static (byte, byte, byte) Heat(float value)
    {
        value = Math.Clamp(value, 0, 1);
        static byte Part(float part) => (byte)(255 * Math.Clamp(part, 0, 1));
        return (Part(value * 2.6f - 0.9f), Part(value * 2.6f - 1.55f),
            Part(value < 0.4f ? value * 1.6f : value < 0.7f ? 1.5f - value * 2.1f : value * 3.3f - 2.3f));
    }
}
