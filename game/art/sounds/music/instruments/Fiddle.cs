using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds.Music.Instruments;

/// <summary>A bowed string on a small box. The bow catches the string and lets it slip once in each swing; rosin adds its rasp.</summary>
public sealed class Fiddle : Sustained
{
    public Fiddle() => (Attack, Glide, Vibrato, VibratoRate, Scoop) = (0.055f, 0.014f, 0.14f, 5.3f, 0.1f);

    protected override ITone Tone(Dice dice) => new Bow(dice);

    protected override float[] Finish(float[] sound) => Body.Fiddle.Sound(sound);

    private sealed class Bow(Dice dice) : ITone
    {
        private Sawtooth swing;
        private Filter dull, rasp = new(3000, 0.7f);
        private float step, onset;

        public void Tune(float frequency, float onset, float wave)
        {
            step = frequency * Signal.Step;
            this.onset = onset;
            dull.Tune(Math.Min(10000, 3200 + 6 * frequency), 0.6f);
        }

        public float Sample(float pressure)
        {
            float scratch = rasp.Band(dice.Noise());
            // A fresh stroke scratches before the string finds its swing.
            float caught = swing.Next(step * (1 + 0.02f * onset * scratch));
            float soft = dull.Low(caught + scratch * (0.10f + 0.9f * onset));
            return pressure * 0.5f * (soft * (0.5f + 0.5f * pressure) + 0.5f * caught * pressure);
        }
    }
}

/// <summary>Two strings a fifth apart that sound without end under a wheel, as on a hurdy-gurdy.</summary>
public sealed class Drone : Sustained
{
    public Drone() => (Attack, Glide, Vibrato) = (0.25f, 0.01f, 0);

    protected override ITone Tone(Dice dice) => new Wheel(dice);

    protected override float[] Finish(float[] sound) => Body.Fiddle.Sound(sound);

    private sealed class Wheel(Dice dice) : ITone
    {
        private Sawtooth ground, twin, fifth;
        private Filter dull = new(1500, 0.6f);
        private float step, turn, unrest;

        public void Tune(float frequency, float onset, float wave) => step = frequency * Signal.Step;

        public float Sample(float pressure)
        {
            turn += 1.9f * Signal.Step;
            unrest += 0.0004f * (dice.Noise() - unrest);
            float wheel = 0.86f + 0.1f * MathF.Sin(2 * MathF.PI * turn) + 2.5f * unrest;
            return 0.25f * pressure * wheel * dull.Low(ground.Next(step) + 0.7f * twin.Next(step * 1.0017f)
                + 0.6f * fifth.Next(step * 1.4983f));
        }
    }
}
