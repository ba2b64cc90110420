using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds.Music.Instruments;

/// <summary>
/// The wooden box that a string drives. It favours some tones and spreads each over a few hundredths of a second;
/// without it every string sounds like a wire.
/// </summary>
public sealed class Body
{
    private readonly Mode[] modes;
    private readonly float direct;

    public static readonly Body Lute = new(105, 4200, 24, 0.055f, 0.35f);
    public static readonly Body Psaltery = new(210, 7000, 24, 0.035f, 0.7f);
    public static readonly Body Fiddle = new(270, 7800, 32, 0.022f, 0.18f);

    /// <summary>Modes from the lowest (the air in the box) to the highest, closer together toward the top, as boxes have them.</summary>
    private Body(float lowest, float highest, int count, float fade, float direct)
    {
        this.direct = direct;
        var dice = new Dice((int)lowest);
        modes = new Mode[count];
        for (int i = 0; i < count; i++)
        {
            float frequency = dice.About(lowest * MathF.Pow(highest / lowest, i / (count - 1f)), 0.06f);
            float decay = fade * MathF.Pow(lowest / frequency, 0.35f) * 2;
            // Steady tones would pile up in a mode by its length; this keeps all modes equally strong.
            float gain = 6.91f / (decay * Signal.Rate) * dice.Between(0.4f, 1.3f);
            modes[i] = new(frequency, decay, i % 2 == 0 ? gain : -gain);
        }
    }

    public float[] Sound(float[] strings) => strings.Ring(modes, strings.Seconds()).Mix(strings, 0, direct);
}
