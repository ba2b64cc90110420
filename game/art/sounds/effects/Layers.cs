using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds.Effects;

/// <summary>Parts that many effects share. Each has its highest point at 1, so that recipes mix them by plain numbers.</summary>
public static class Layers
{
    /// <summary>A heavy soft blow: mass that gives way, so the tone sinks while it fades.</summary>
    public static float[] Thump(Dice dice, float frequency, float decay)
    {
        float[] samples = Signal.Silence(decay);
        float tone = dice.About(frequency, 0.1f), phase = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            float time = i * Signal.Step;
            phase += tone * (1 + 0.9f * MathF.Exp(-time * 45)) * Signal.Step;
            samples[i] = MathF.Sin(2 * MathF.PI * phase);
        }

        return samples.Shape(Envelope.Hit(0.003f, decay)).Level();
    }

    /// <summary>A short rush of air or grit around a frequency.</summary>
    public static float[] Burst(Dice dice, float frequency, float quality, float attack, float decay) =>
        Noise.White(dice, attack + decay).BandPass(dice.About(frequency, 0.12f), quality).Shape(Envelope.Hit(attack, decay)).Level();

    /// <summary>The very first instant of a hard blow, when everything answers at once.</summary>
    public static float[] Click(Dice dice, float frequency = 2800) => Burst(dice, frequency, 0.5f, 0.0003f, 0.022f);

    /// <summary>
    /// Many small things that give way one after another: pebbles, twigs, rings. They come in several sizes,
    /// or the heap would sing a chord.
    /// </summary>
    public static float[] Crunch(Dice dice, float seconds, float perSecond, Thing grain, Func<float, float> pressure)
    {
        const int Sizes = 9;
        float[] heap = Signal.Silence(seconds + 0.05f);
        for (int size = 0; size < Sizes; size++)
        {
            float[] force = Noise.Grains(dice, seconds, time => perSecond / Sizes * pressure(time), 2.5f);
            float scale = MathF.Pow(2, 1.5f * (size + 0.8f * dice.Noise()) / (Sizes - 1) - 0.75f);
            heap.Mix(force.Ring(Resonance.Of(dice, grain.Lowest * scale, grain.Shape, grain.Stuff, grain.Slope), seconds + 0.05f));
        }

        return heap.Level();
    }

    /// <summary>
    /// A blade, a rope or an arm through the air. Air that closes behind an edge sings at a pitch that grows with speed
    /// and falls with thickness, and its loudness grows steeply with speed; the parts near the hand are slower than the tip.
    /// </summary>
    public static float[] Swish(Dice dice, float seconds, float speed, float thickness, float sharpness = 1.7f)
    {
        const int Parts = 4;
        float[] sound = Signal.Silence(seconds);
        float top = seconds * dice.Between(0.42f, 0.58f);
        for (int part = 1; part <= Parts; part++)
        {
            float reach = 0.35f + 0.65f * part / Parts;
            float Speed(float time)
            {
                float way = time < top ? time / top : 1 - (time - top) / (seconds - top);
                float eased = way * way * (3 - 2 * way);
                return speed * reach * eased;
            }

            // The edge comes toward the ear first and leaves it afterwards.
            float Pitch(float time) => 90 + 0.2f * Speed(time) / thickness * (1 - 0.09f * MathF.Tanh((time - top) * 20));
            sound.Mix(Noise.White(dice, seconds).BandPass(Pitch, sharpness).Shape(time => MathF.Pow(Speed(time) / speed, 2.6f)));
        }

        return sound.HighPass(140).Level();
    }
}
