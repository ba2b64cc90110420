using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds.Voices;

/// <summary>
/// A voice from its parts: the vocal folds let puffs of air through, the throat and mouth colour them.
/// No word is ever said, so every listener understands it.
/// </summary>
public static class Speaker
{
    private const int ControlStep = 32;
    private const int Resonances = 8;
    private const float Softness = 0.16f;

    public static float[] Utter(this Throat throat, Dice dice, Utterance said)
    {
        float[] sound = Signal.Silence(said.Seconds);
        Span<Filter> mouth = stackalloc Filter[Resonances];
        var folds = new Folds(dice, Math.Min(1, throat.Rasp * 0.5f + said.Growl));
        float force = 0, air = 0, pitch = throat.Pitch, dark = 0;
        for (int i = 0; i < sound.Length; i++)
        {
            float time = i * Signal.Step;
            if (i % ControlStep == 0)
            {
                pitch = throat.Pitch * said.Pitch.At(time);
                air = Math.Clamp(said.Air.At(time) + throat.Breath * 0.3f, 0, 1);
                Tune(mouth, said.MouthAt(time), throat.Size, said.Force.At(time), pitch);
            }

            force += 0.01f * (said.Force.At(time) - force);
            float puff = folds.Next(pitch, 0.72f - 0.2f * force);
            // Soft folds close gently and sound dark; in a shout they snap shut, which is mostly treble.
            dark += Softness * (puff - dark);
            float tone = dark + (0.25f + 3.5f * force * force) * (puff - dark);
            float hiss = dice.Noise() * (0.35f + 0.65f * folds.Open) * 0.3f;
            float wave = force * (tone * (1 - air) + hiss * (0.2f + air));
            foreach (ref var resonance in mouth)
            {
                wave = resonance.Low(wave);
            }

            sound[i] = wave;
        }

        // In a raised voice the throat narrows above the larynx, and that makes the region from 2.5 kHz upward ring.
        return sound.HighPass(70).Treble(2300 * throat.Size, 7).Strain(0.6f + 1.2f * said.Growl).Level();
    }

    /// <summary>
    /// Who shouts opens the mouth wider, which lifts the lowest resonance, and it never lies below the pitch itself.
    /// The upper resonances hardly move; without them the voice would sound like a telephone's.
    /// </summary>
    private static void Tune(Span<Filter> mouth, Vowel shape, float size, float force, float pitch)
    {
        float first = Math.Max(shape.First * size * (1 + 0.18f * force), pitch * 1.05f);
        mouth[0].Tune(first, first / (75 + 100 * force));
        mouth[1].Tune(shape.Second * size, shape.Second / (95 + 70 * force));
        mouth[2].Tune(shape.Third * size, shape.Third / 130);
        for (int k = 3; k < Resonances; k++)
        {
            float upper = (3450 + 1020 * (k - 3)) * size;
            mouth[k].Tune(upper, upper / (210 + 90 * (k - 3)));
        }
    }
}
