using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds.Voices;

/// <summary>
/// The vocal folds. Each puff of air differs a little from the last; in a rough voice every second one is weaker
/// and the pitch jumps about.
/// </summary>
internal sealed class Folds(Dice dice, float rough)
{
    private float phase, strength = 1, drift = 1, tremor, last;
    private bool second;

    /// <summary>How far the folds are open now, 0 to 1.</summary>
    public float Open { get; private set; }

    /// <summary>The change of the air flow: a slow rise while the folds part, then a sharp end as they clap together.</summary>
    public float Next(float pitch, float openPart)
    {
        float step = pitch * drift * Signal.Step;
        phase += step;
        if (phase >= 1)
        {
            Begin();
        }

        float way = phase / openPart;
        float earlier = last;
        if (way < 1)
        {
            Open = 6.75f * way * way * (1 - way);
            last = strength * (2 * way - 3 * way * way);
            return earlier;
        }

        Open = 0;
        last = 0;
        float since = (phase - openPart) / step;
        if (since < 1)
        {
            // The clap falls between two samples; sharing it out between them keeps false tones away.
            earlier += strength * since * since * 0.5f;
            last = -strength * (1 - since) * (1 - since) * 0.5f;
        }

        return earlier;
    }

    private void Begin()
    {
        phase -= 1;
        second = !second;
        strength = 1 + (0.04f + 0.25f * rough) * dice.Noise() - (second ? 0.45f * rough : 0);
        if (dice.Chance(0.25f * rough * rough))
        {
            strength *= 0.3f;
        }

        tremor = 0.97f * tremor + 0.007f * dice.Noise();
        drift = 1 + tremor + (0.006f + 0.05f * rough) * dice.Noise();
    }
}
