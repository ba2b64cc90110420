using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds.Music.Instruments;

/// <summary>A wooden flute: few overtones, more of them when blown harder, and breath that is heard around the tone.</summary>
public sealed class Flute : Sustained
{
    public Flute() => (Attack, Glide, Vibrato, VibratoRate, Scoop) = (0.035f, 0.01f, 0.10f, 4.8f, 0.25f);

    protected override ITone Tone(Dice dice) => new Pipe(dice);

    private sealed class Pipe(Dice dice) : ITone
    {
        private Filter breath, edge = new(4200, 0.8f);
        private float phase, step, onset, wave;

        public void Tune(float frequency, float onset, float wave)
        {
            step = frequency * Signal.Step;
            this.onset = onset;
            this.wave = wave;
            breath.Tune(frequency * 2, 3);
        }

        public float Sample(float pressure)
        {
            phase += step;
            if (phase >= 1)
            {
                phase -= 1;
            }

            var (first, turn) = MathF.SinCos(2 * MathF.PI * phase);
            float second = 2 * first * turn;
            float third = 2 * turn * second - first;
            float fourth = 2 * turn * third - second;
            float hard = pressure * pressure * (1 + 1.2f * wave);
            // For an instant the pipe jumps to its overtones before the ground tone holds.
            float tone = first * (1 - 0.4f * onset) + second * (0.10f + 0.28f * hard + 0.25f * onset)
                + third * (0.05f + 0.16f * hard + 0.12f * onset) + fourth * 0.05f * hard;
            float air = dice.Noise();
            return pressure * (1 + 1.5f * wave) * (0.55f * tone + breath.Band(air) * (0.10f + 0.35f * onset)
                + edge.Band(air) * (0.012f + 0.08f * onset));
        }
    }
}
