namespace Oathfield.Art.Sounds.Synthesis;

/// <summary>
/// The ways in which things vibrate, as the frequencies of their overtones relative to the lowest one.
/// The ear tells a bar from a drum and a pot by these ratios.
/// </summary>
public static class Shape
{
    /// <summary>A bar that is free at both ends: blades, rods, pieces of wood.</summary>
    public static readonly float[] Bar =
        Bending(4.7300f, 7.8532f, 10.9956f, 14.1372f, 17.2788f, 20.4204f, 23.5619f, 26.7035f, 29.8451f, 32.9867f, 36.1283f, 39.2699f);

    /// <summary>A bar held at one end: a shaft stuck in a target, a latch.</summary>
    public static readonly float[] HeldBar = Bending(1.8751f, 4.6941f, 7.8548f, 10.9955f, 14.1372f, 17.2788f, 20.4204f, 23.5619f);

    /// <summary>A small free disc: coins, buckles.</summary>
    public static readonly float[] Disc = [1, 1.730f, 2.328f, 3.910f, 4.110f, 6.300f, 6.710f];

    /// <summary>A stretched skin, from the zeros of the Bessel functions.</summary>
    public static readonly float[] Skin = [1, 1.593f, 2.136f, 2.296f, 2.653f, 2.918f, 3.156f, 3.501f, 3.600f, 3.652f, 4.060f, 4.154f];

    /// <summary>A ring or rim that bends: helmets, breastplates, pots.</summary>
    public static readonly float[] Rim = [1, 2.828f, 5.424f, 8.771f, 12.87f, 17.71f];

    /// <summary>A plank or sheet with sides in the given relation, supported around its edge.</summary>
    public static float[] Panel(float sides, int count)
    {
        var ratios = new List<float>();
        for (int m = 1; m <= 8; m++)
        {
            for (int n = 1; n <= 8; n++)
            {
                ratios.Add((m * m + n * n * sides * sides) / (1 + sides * sides));
            }
        }

        ratios.Sort();
        return [.. ratios.Take(count)];
    }

    /// <summary>Bending waves travel faster the shorter they are, so frequencies grow with the square of the wave number.</summary>
    private static float[] Bending(params float[] waveNumbers) =>
        [.. waveNumbers.Select(k => k * k / (waveNumbers[0] * waveNumbers[0]))];
}
