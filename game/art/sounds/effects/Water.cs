/*
 * Makes water sounds from single bubbles laid over filtered noise. Bubble makes one hum, Bubbles
 * scatters many of them at a rate that may change over time, and Splash and Stream add noise to
 * that. UnderWay and Arrival borrow wood and gate sounds from Siege. Sea, UnderWay and Brook are
 * closed into loops, while the others simply end.
 */
using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds.Effects;

/// <summary>Water is heard through the bubbles it traps: each hums at a pitch set by its size and rises a little as it surfaces.</summary>
public static class Water
{
    /// <summary>
    /// Pitch times radius in metres: a radius of 1 mm hums at 3260 Hz, one of 5 mm at 652 Hz.
    /// </summary>
    private const float HumTimesRadius = 3.26f;

    /// <summary>
    /// The size is a radius, not a diameter, and must be above zero because the pitch is divided by
    /// it.
    /// </summary>
    public static float[] Bubble(Dice dice, float millimetres)
    {
        float frequency = HumTimesRadius / (millimetres * 0.001f);
        // About 62 swings of the tone whatever the size, so small bubbles die sooner: 19 ms at 1
        // mm, 95 ms at 5 mm.
        float decay = 6.91f * 9 / frequency;
        float[] samples = Signal.Silence(decay * 1.2f);
        float phase = 0, rise = dice.Between(0.05f, 0.45f);
        for (int i = 0; i < samples.Length; i++)
        {
            // The phase is summed step by step because the pitch climbs. Multiplying the current
            // pitch by the elapsed time would make it rise too far.
            phase += frequency * (1 + rise * i / samples.Length) * Signal.Step;
            samples[i] = MathF.Sin(2 * MathF.PI * phase);
        }

        return samples.Follow(Envelope.Hit(0.0015f, decay));
    }

    /// <summary>
    /// Size must be above zero, as the bubble rate divides by it. That rate falls from 160 to about
    /// 8 per second once time equals size, so small splashes settle faster.
    /// </summary>
    public static float[] Splash(Dice dice, float size = 1) => Signal.Silence(0.4f + 1.1f * size)
        .Mix(Layers.Burst(dice, 1500, 0.4f, 0.012f, 0.25f + 0.4f * size), 0, 0.6f)
        .Mix(Layers.Thump(dice, 110 - 40 * size, 0.1f + 0.2f * size), 0, 0.2f * size)
        .Mix(Bubbles(dice, 0.3f + 0.8f * size, time => 160 * MathF.Exp(-time * 3 / size), 0.8f, 4 + 4 * size), 0.04f, 0.6f);

    /// <summary>A running stream or a gush: bubbles without end over a soft rush.</summary>
    public static float[] Stream(Dice dice, float seconds) => Signal.Silence(seconds)
        .Mix(Bubbles(dice, seconds, _ => 210, 0.7f, 5), 0, 0.9f)
        .Mix(Noise.Pink(dice, seconds).BandPass(900, 0.4f).Level(), 0, 0.35f);

    public static float[] Bubbles(Dice dice, float seconds, Func<float, float> rate, float smallest, float largest)
    {
        float[] sound = Signal.Silence(seconds);
        // The floor of 3 keeps the waits short when a rate fades towards zero, as in Splash. The
        // first wait takes rate(0) without that floor.
        for (float at = dice.Wait(rate(0)); at < seconds; at += dice.Wait(Math.Max(3, rate(at))))
        {
            // The power favours small bubbles: a draw of 0.5 becomes about 0.22, which between 0.7
            // and 5 mm gives a radius near 1.6.
            float part = MathF.Pow(dice.Between(0, 1), 2.2f);
            float radius = smallest + (largest - smallest) * part;
            sound.Mix(Bubble(dice, radius), at, dice.Between(0.1f, 1) * MathF.Sqrt(radius / largest));
        }

        return sound.Level();
    }

    /// <summary>Waves that swell, break and draw back over the beach, each in its own time.</summary>
    public static Stereo Sea(Dice dice)
    {
        const float Seconds = 24;
        var shore = Stereo.Wide(() => Noise.Pink(dice, Seconds + 2).BandPass(300, 0.5f)).Close(2);
        shore.Left.Gain(0.35f);
        shore.Right.Gain(0.35f);
        // Three or four waves fit. Stopping 3 s before the end keeps the last one from crowding
        // the first when the loop comes round.
        for (float at = 0; at < Seconds - 3; at += dice.Between(5.5f, 7.5f))
        {
            float size = dice.Between(0.7f, 1), swell = dice.Between(2.2f, 3);
            // The wave brightens slowly, then quickly, up to 3800 at its break and dulls from
            // there. Both branches meet at 3800, so there is no jump.
            float Colour(float time) =>
                time < swell ? 200 + 3600 * MathF.Pow(time / swell, 3) : 700 + 3100 * MathF.Exp(-(time - swell) * 0.9f);
            // Take and Foam are functions so that left and right get noise of their own.
            float[] Take() => Noise.Pink(dice, 8.5f).LowPass(Colour, 0.6f).HighPass(150).Follow(Envelope.Swell(swell, 0.2f, 5.8f));
            float[] Foam() => Noise.Grains(dice, 5, 2600, 3).HighPass(2500).Follow(Envelope.Swell(0.7f, 0.3f, 4)).Level();
            // A wave lasts 8.5 s and may start close to 21 s, so it has to run over the end of the
            // loop. Foam waits for the break at swell.
            shore.Left.MixAround(Take(), at, size).MixAround(Foam(), at + swell, 0.12f * size);
            shore.Right.MixAround(Take(), at + 0.15f, size).MixAround(Foam(), at + swell, 0.12f * size);
        }

        return shore;
    }

    /// <summary>Water rushes along the planks, and the timbers groan at each roll.</summary>
    public static float[] UnderWay(Dice dice)
    {
        const float Seconds = 8, Overlap = 0.5f;
        float[] loop = Stereo.Close(Stream(dice, Seconds + Overlap).Level(0.2f), Overlap);
        // Two rolls, 4 s apart, also across the seam.
        for (float roll = 0; roll < Seconds; roll += Seconds / 2)
        {
            float[] groan = Siege.Creak(dice, 1.6f, 16, 48, Thing.Beam).Shape(Envelope.Swell(0.5f, 0.4f, 0.7f));
            float[] wave = Noise.Pink(dice, 3).BandPass(700, 0.5f).Follow(Envelope.Swell(0.8f, 0.2f, 2)).Level();
            // The second wave starts at 5.8 s and lasts 3 s, so it passes the 8 s end and needs
            // MixAround.
            loop.MixAround(groan, roll + dice.Between(0, 0.6f), 0.7f).MixAround(wave, roll + 1.8f, 0.4f);
        }

        return loop;
    }

    /// <summary>A hull is brought up short and groans; then its gangways come down.</summary>
    public static float[] Arrival(Dice dice) => Signal.Silence(2.8f)
        .Mix(Layers.Thump(dice, 48, 0.5f), 0, 0.5f)
        .Mix(Siege.Creak(dice, 1.4f, 18, 55, Thing.Beam).Shape(Envelope.Hit(0.1f, 1.3f)), 0, 0.5f)
        .Mix(Splash(dice), 0.1f, 0.3f)
        .Mix(Siege.GateBlow(dice), 0.85f, 0.8f)
        .Mix(Siege.GateBlow(dice), 0.97f, 0.5f);

    public static Stereo Brook(Dice dice) => Stereo.Wide(() => Stream(dice, 9)).Close(1);
}
