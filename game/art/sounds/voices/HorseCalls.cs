using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds.Voices;

/// <summary>The horse's own sounds.</summary>
public static class HorseCalls
{
    private static readonly Throat Neck = new(100, 1, 0.15f, 0.3f);
    private static readonly Vowel Call = new(980, 1750, 2900);
    private static readonly Vowel Closed = new(640, 1400, 2500);

    /// <summary>Air blown through loose nostrils, which flap some thirty times a second.</summary>
    public static float[] Snort(Dice dice)
    {
        float length = dice.Between(0.5f, 0.8f), flap = dice.Between(24, 34);
        float phase = 0;
        float Flutter(float time)
        {
            phase += flap * (1 - 0.35f * time / length) * Signal.Step;
            return 0.25f + 0.75f * MathF.Pow(0.5f + 0.5f * MathF.Sin(2 * MathF.PI * phase), 2);
        }

        return Signal.Silence(length + 0.05f)
            .Mix(Noise.White(dice, length).BandPass(650, 0.7f).Level(), 0, 0.9f)
            .Mix(Noise.White(dice, length).BandPass(1900, 0.8f).Level(), 0, 0.45f)
            .Shape(Flutter).Shape(Envelope.Swell(0.04f, length * 0.25f, length * 0.7f));
    }

    /// <summary>
    /// A call that leaps up, then shakes a dozen times a second while it comes down in pitch.
    /// Horses sing two notes at once; the upper one is thin and lies about an octave and a fourth higher.
    /// </summary>
    public static float[] Whinny(Dice dice)
    {
        float length = dice.Between(1.3f, 1.9f), high = dice.Between(8.5f, 10.5f), shake = dice.Between(10, 13);
        int waves = (int)(length * shake);
        var pitch = new List<(float, float)> { (0, high * 0.55f), (0.16f, high) };
        var force = new List<(float, float)> { (0, 0), (0.06f, 0.7f), (0.2f, 1) };
        for (int i = 3; i < waves; i++)
        {
            float at = i / shake, way = at / length, trough = i % 2 == 0 ? 1 : 0.8f;
            pitch.Add((at, high * (1 - 0.55f * way) * (trough + 0.1f)));
            force.Add((at, (1 - 0.3f * way) * (i % 2 == 0 ? 1 : 0.7f)));
        }

        force.Add((length, 0));
        var air = new Contour((0, 0.15f), (length, 0.5f));
        var lower = new Utterance(length + 0.1f, new([.. pitch]), new([.. force]), air, (0, Closed), (0.2f, Call), (length, Closed))
        { Growl = 0.25f };
        var upper = lower with { Pitch = new([.. pitch.Select(point => (point.Item1, point.Item2 * 2.6f))]), Growl = 0 };
        return Signal.Silence(length + 0.1f).Mix(Neck.Utter(dice, lower)).Mix(Neck.Utter(dice, upper), 0, 0.25f);
    }

    public static float[] Pain(Dice dice)
    {
        float length = dice.Between(0.5f, 0.8f), high = dice.Between(8, 11);
        return Neck.Utter(dice, new(length + 0.1f,
            new((0, high * 0.7f), (0.08f, high), (length, high * 0.5f)),
            new((0, 0), (0.03f, 1), (length * 0.6f, 0.8f), (length, 0)),
            new((0, 0.2f), (length, 0.6f)), (0, Call), (length, Closed))
        { Growl = 0.7f });
    }

    public static float[] Death(Dice dice) =>
        Signal.Silence(2.4f).Mix(Pain(dice), 0, 1).Mix(Whinny(dice).Gain(0.6f), 0.35f).Mix(Snort(dice), 1.5f, 0.5f);
}
