namespace Oathfield.Art.Sounds.Synthesis;

/// <summary>
/// The echo of a room: eight delays of unrelated lengths that feed one another, so that reflections grow dense
/// and fade evenly. Walls swallow the treble first.
/// </summary>
public sealed class Room(float metres, float fade, float treble)
{
    private const int Lines = 8;
    private const float SoundSpeed = 343;
    /// <summary>Large places have their obstacles farther apart.</summary>
    private float Roughness => MathF.Sqrt(metres / 11);

    private static readonly float[] Paths = [1.00f, 1.17f, 1.31f, 1.49f, 1.73f, 1.93f, 2.21f, 2.47f];

    public static readonly Room Tavern = new(5.5f, 0.7f, 4200);
    public static readonly Room Hall = new(11, 1.7f, 5200);
    public static readonly Room Valley = new(38, 2.2f, 2200);

    /// <summary>The echo alone, as long as the sound itself.</summary>
    public Stereo Echo(Stereo sound)
    {
        float[][] delays = new float[Lines][];
        int[] place = new int[Lines];
        Span<float> keep = stackalloc float[Lines], dull = stackalloc float[Lines], heard = stackalloc float[Lines];
        for (int k = 0; k < Lines; k++)
        {
            float seconds = metres * Paths[k] / SoundSpeed;
            delays[k] = new float[Signal.Count(seconds) | 1];
            keep[k] = MathF.Pow(10, -3 * seconds / fade);
        }

        Diffuser left = new(Roughness), right = new(Roughness * 1.07f);
        float pass = 1 - MathF.Exp(-2 * MathF.PI * treble / Signal.Rate);
        var echo = new Stereo(new float[sound.Left.Length], new float[sound.Right.Length]);
        for (int i = 0; i < sound.Left.Length; i++)
        {
            float sum = 0;
            for (int k = 0; k < Lines; k++)
            {
                dull[k] += pass * (delays[k][place[k]] - dull[k]);
                heard[k] = dull[k] * keep[k];
                sum += heard[k];
            }

            // Every delay hears all others in equal measure; this mirror keeps the energy, so the fade stays even.
            float share = sum * (2f / Lines);
            float fromLeft = left.Next(sound.Left[i]), fromRight = right.Next(sound.Right[i]);
            for (int k = 0; k < Lines; k++)
            {
                delays[k][place[k]] = (k % 2 == 0 ? fromLeft : fromRight) + heard[k] - share + 1e-18f;
                if (++place[k] == delays[k].Length)
                {
                    place[k] = 0;
                }
            }

            echo.Left[i] = heard[0] - heard[3] + heard[4] - heard[7];
            echo.Right[i] = heard[1] - heard[2] + heard[5] - heard[6];
        }

        return echo;
    }

    /// <summary>The sound with its echo, made longer so that the echo can fade.</summary>
    public Stereo Around(Stereo sound, float wet, float tail)
    {
        var longer = Stereo.Silence(sound.Left.Seconds() + tail).Mix(sound);
        return longer.Mix(Echo(longer), wet);
    }

    /// <summary>The same for a sound that will be placed in the world and so has one channel.</summary>
    public float[] Around(float[] sound, float wet, float tail)
    {
        float[] longer = Signal.Silence(sound.Seconds() + tail).Mix(sound);
        var echo = Echo(new(longer, longer));
        return longer.Mix(echo.Left, 0, wet);
    }
}
