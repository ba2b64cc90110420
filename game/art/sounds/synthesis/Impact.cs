namespace Oathfield.Art.Sounds.Synthesis;

/// <summary>
/// The force of one thing meeting another. The harder both are, the shorter they touch and the higher the tones
/// that the blow wakes: steel on steel a tenth of a millisecond, a fist on leather ten.
/// </summary>
public static class Impact
{
    /// <summary>One push with a bell-shaped course. Its sum is 1 whatever its length.</summary>
    public static float[] Push(float milliseconds)
    {
        int count = Math.Max(2, (int)(milliseconds * 0.001f * Signal.Rate));
        float[] force = new float[count + 2];
        for (int i = 1; i <= count; i++)
        {
            force[i] = (1 - MathF.Cos(2 * MathF.PI * i / (count + 1))) / (count + 1);
        }

        return force;
    }

    /// <summary>A blow that bounces: each next touch comes sooner and weaker, as with a dropped coin or two blades that chatter.</summary>
    public static float[] Bounce(Dice dice, float milliseconds, float gap, float keep, int touches)
    {
        float[] force = Signal.Silence(gap / (1 - keep) * 1.5f + 0.02f);
        float at = 0, strength = 1;
        for (int i = 0; i < touches; i++)
        {
            force.Mix(Push(dice.About(milliseconds, 0.2f)), at, strength);
            at += dice.About(gap, 0.25f);
            gap *= keep;
            strength *= dice.About(keep, 0.2f);
        }

        return force;
    }

    /// <summary>Two rough surfaces that slide: a hiss of small catches under a loudness curve.</summary>
    public static float[] Scrape(Dice dice, float seconds, float catches, Func<float, float> pressure) =>
        Noise.Grains(dice, seconds, catches, 1.2f).Shape(pressure);
}
