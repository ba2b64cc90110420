namespace Oathfield.Engine;

/// <summary>The current stage's luck. Only rules draw from it: what is merely seen or heard keeps its own <see cref="Luck"/>.</summary>
public static class Rand
{
    /// <summary>0..1, both ends included.</summary>
    public static float Value => Stage.Current.Luck.Value;

    public static Vector2 InsideUnitCircle => Stage.Current.Luck.InsideUnitCircle;

    public static Vector3 InsideUnitSphere => Stage.Current.Luck.InsideUnitSphere;

    /// <inheritdoc cref="Luck.Range(int, int)"/>
    public static int Range(int min, int end) => Stage.Current.Luck.Range(min, end);

    /// <inheritdoc cref="Luck.Range(float, float)"/>
    public static float Range(float min, float max) => Stage.Current.Luck.Range(min, max);

    public static bool Chance(int percent) => Range(0, 100) < percent;

    public static bool OneIn(int cases) => Range(0, cases) == 0;

    public static T Pick<T>(IReadOnlyList<T> choices) => choices[Range(0, choices.Count)];

    /// <inheritdoc cref="Luck.Seed"/>
    public static void Seed(int seed, int drawn = 0) => Stage.Current.Luck.Seed(seed, drawn);
}

/// <summary>A sequence of random numbers that is the same for a seed on every machine.</summary>
public sealed class Luck(int seed)
{
    private const int Steps = 1 << 24;
    private const ulong Stride = 0x9E3779B97F4A7C15;

    private ulong state = (ulong)seed;

    public float Value => Range(0, Steps + 1) / (float)Steps;

    public Vector2 InsideUnitCircle
    {
        get
        {
            var (sin, cos) = MathF.SinCos(Range(0, MathF.Tau));
            return new Vector2(cos, sin) * MathF.Sqrt(Value);
        }
    }

    public Vector3 InsideUnitSphere
    {
        get
        {
            while (true)
            {
                var point = new Vector3(Range(-1f, 1f), Range(-1f, 1f), Range(-1f, 1f));
                if (point.LengthSquared() <= 1)
                {
                    return point;
                }
            }
        }
    }

    /// <summary>A seed that a name always gives, on every machine.</summary>
    public static int SeedOf(string name)
    {
        uint seed = 2166136261;
        foreach (char letter in name)
        {
            seed = (seed ^ letter) * 16777619;
        }

        return (int)seed;
    }

    /// <summary>Goes to the place in a seed's sequence that it reaches after so many numbers.</summary>
    public void Seed(int seed, int drawn = 0) => state = (ulong)seed + (ulong)drawn * Stride;

    /// <summary>A whole number below the upper end. An empty range gives the lower end.</summary>
    public int Range(int min, int end) => end <= min ? min : (int)(min + (long)(Next() * (ulong)((long)end - min) >> 32));

    /// <summary>A real number; both ends can come.</summary>
    public float Range(float min, float max) => min + (max - min) * Value;

    private uint Next()
    {
        ulong mixed = state += Stride;
        mixed = (mixed ^ mixed >> 30) * 0xBF58476D1CE4E5B9;
        mixed = (mixed ^ mixed >> 27) * 0x94D049BB133111EB;
        return (uint)(mixed >> 32);
    }
}
