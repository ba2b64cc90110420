
namespace Oathfield.Art.Sounds.Synthesis;

/// <summary>One tone of a thing that rings.</summary>
public readonly record struct Mode(float Frequency, float Decay, float Gain);

/// <summary>
/// Things that ring when a force meets them. A thing is a set of modes; the same set answers a sword's blow,
/// a row of bounces or the string of a lute.
/// </summary>
public static class Resonance
{
    private const float Highest = Signal.Rate * 0.45f;

    /// <summary>
    /// The modes of a struck thing. Where it is struck decides which tones sound, so each blow differs;
    /// real shapes are never quite even, so each tone is a close pair that beats slowly.
    /// </summary>
    public static Mode[] Of(Dice dice, float lowest, ReadOnlySpan<float> shape, Stuff material, float slope = 0.5f)
    {
        var modes = new List<Mode>();
        float place = dice.Between(0.08f, 0.42f);
        for (int n = 0; n < shape.Length; n++)
        {
            float frequency = dice.About(lowest * shape[n], 0.012f);
            if (frequency > Highest)
            {
                break;
            }

            float reach = 0.25f + 0.75f * Math.Abs(MathF.Sin(MathF.PI * (n + 1) * place));
            float gain = reach * MathF.Pow(shape[n], -slope);
            modes.Add(new(frequency, material.Decay(frequency), gain));
            modes.Add(new(frequency * dice.Between(1.002f, 1.009f), material.Decay(frequency) * 0.8f, gain * dice.Between(0.3f, 0.7f)));
        }

        return [.. modes];
    }

    /// <summary>Lets the modes ring under a force and returns what they sound for the given time.</summary>
    public static float[] Ring(this float[] force, Mode[] modes, float seconds)
    {
        float[] sound = Signal.Silence(seconds);
        int width = Vector<float>.Count;
        Span<float> cosines = stackalloc float[width], sines = stackalloc float[width], gains = stackalloc float[width];
        for (int group = 0; group < modes.Length; group += width)
        {
            gains.Clear();
            for (int lane = 0; lane < Math.Min(width, modes.Length - group); lane++)
            {
                var mode = modes[group + lane];
                float shrink = MathF.Exp(-6.91f / (mode.Decay * Signal.Rate));
                var (sine, cosine) = MathF.SinCos(2 * MathF.PI * mode.Frequency / Signal.Rate);
                cosines[lane] = cosine * shrink;
                sines[lane] = sine * shrink;
                gains[lane] = mode.Gain;
            }

            Swing(force, sound, new(cosines), new(sines), new(gains));
        }

        return sound;
    }

    /// <summary>Each mode is a pointer that turns and shrinks; the force pushes it, its height is heard.</summary>
    private static void Swing(float[] force, float[] sound, Vector<float> cosine, Vector<float> sine, Vector<float> gain)
    {
        var across = Vector<float>.Zero;
        var height = Vector<float>.Zero;
        for (int i = 0; i < sound.Length; i++)
        {
            // The tiny push keeps fading modes out of the denormal range.
            float push = (i < force.Length ? force[i] : 0) + 1e-18f;
            var turned = cosine * across - sine * height + gain * push;
            height = sine * across + cosine * height;
            across = turned;
            sound[i] += Vector.Sum(height);
        }
    }
}
