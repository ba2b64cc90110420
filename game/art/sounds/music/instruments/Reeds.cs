using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds.Music.Instruments;

/// <summary>A shawm: a double reed that snaps shut, narrow and bright, in a conical pipe with a nasal ring.</summary>
public sealed class Shawm : Sustained
{
    public Shawm() => (Attack, Glide, Vibrato, VibratoRate, Scoop) = (0.018f, 0.009f, 0.12f, 5.6f, 0.3f);

    protected override ITone Tone(Dice dice) => new Reed(dice);

    private sealed class Reed(Dice dice) : ITone
    {
        private Sawtooth opens, closes = new(0.11f);
        private Filter nose = new(1150, 1.5f), ring = new(2900, 2.5f), dull = new(6500, 0.6f);
        private float step;

        public void Tune(float frequency, float onset, float wave) => step = frequency * Signal.Step;

        public float Sample(float pressure)
        {
            // The difference of two sawtooth waves, one behind the other, is a row of narrow pulses.
            float pulse = opens.Next(step) - closes.Next(step) + 0.03f * dice.Noise();
            return 0.4f * pressure * dull.Low(0.22f * pulse + nose.Band(pulse) + (0.3f + 0.5f * pressure) * ring.Band(pulse));
        }
    }
}

/// <summary>A blown horn: dark when soft, and the harder it is blown the more it blazes.</summary>
public sealed class Horn : Sustained
{
    public Horn() => (Attack, Glide, Vibrato, VibratoRate, Scoop) = (0.06f, 0.022f, 0.06f, 4.6f, 0.9f);

    protected override ITone Tone(Dice dice) => new Lips(dice);

    private sealed class Lips(Dice dice) : ITone
    {
        private Sawtooth lips;
        private Filter bell, mouth = new(620, 1.1f);
        private float frequency, onset, blown;

        public void Tune(float frequency, float onset, float wave)
        {
            this.frequency = frequency;
            this.onset = onset;
            bell.Tune(frequency * (1.3f + 7 * blown * blown), 0.8f);
        }

        public float Sample(float pressure)
        {
            blown = pressure;
            float buzz = lips.Next(frequency * Signal.Step) + dice.Noise() * (0.02f + 0.25f * onset);
            float blare = bell.Low(buzz);
            return pressure * (0.35f * blare + 0.45f * mouth.Band(blare));
        }
    }
}
