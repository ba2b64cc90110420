using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds.Effects;

/// <summary>Wind, rain and thunder.</summary>
public static class Weather
{
    /// <summary>Gusts raise the pitch and the loudness together, as the air sings behind every edge in its way.</summary>
    public static Stereo Wind(Dice dice, float strength)
    {
        const float Seconds = 20, Overlap = 2;
        var gusts = Contour.Wander(dice, Seconds, 1.6f, 0.45f, 1);
        float Speed(float time) => gusts.At(time % Seconds) * strength;
        float[] Take()
        {
            float lag = dice.Between(0, 0.25f);
            float[] sound = Noise.Pink(dice, Seconds + Overlap).LowPass(time => 130 + 420 * Speed(time + lag), 0.6f)
                .HighPass(130).Follow(time => MathF.Pow(Speed(time + lag), 1.6f));
            foreach (float edge in (float[])[310, 520, 870])
            {
                float tone = dice.About(edge, 0.1f);
                sound.Mix(Noise.White(dice, Seconds + Overlap).BandPass(time => tone * (0.5f + 0.8f * Speed(time + lag)), 9)
                    .Follow(time => MathF.Pow(Speed(time + lag), 3)), 0, 1.1f);
            }

            return sound;
        }

        return Stereo.Wide(Take).Close(Overlap);
    }

    /// <summary>Drops on leaves and earth: thousands of small taps, no two alike, and some that fall into puddles.</summary>
    public static Stereo Rain(Dice dice, float density)
    {
        const float Seconds = 9, Overlap = 1;
        float[] Take() => Signal.Silence(Seconds + Overlap)
            .Mix(Noise.Grains(dice, Seconds + Overlap, 2600 * density, 4).BandPass(2600, 0.4f).Level(), 0, 0.5f)
            .Mix(Noise.Grains(dice, Seconds + Overlap, 700 * density, 5).BandPass(1100, 0.7f).Level(), 0, 0.5f)
            .Mix(Noise.White(dice, Seconds + Overlap).BandPass(5200, 0.35f).Level(), 0, 0.16f * MathF.Sqrt(density))
            .Mix(Noise.Pink(dice, Seconds + Overlap).BandPass(330, 0.5f).Level(), 0, 0.07f * density)
            .Mix(Water.Bubbles(dice, Seconds + Overlap, _ => 45 * density, 0.6f, 2.2f), 0, 0.25f);
        return Stereo.Wide(Take).Close(Overlap);
    }

    /// <summary>
    /// A flash heats a crooked channel some kilometres long all at once. Every stretch of it sends out one sharp wave;
    /// they arrive one after another, those from afar weaker and robbed of their treble. That order is the thunder.
    /// </summary>
    public static Stereo Thunder(Dice dice, float distance)
    {
        const float SoundSpeed = 343, Stretch = 9;
        float seconds = 6.5f + distance / 700;
        var sky = Stereo.Silence(seconds);
        var place = new Vector3(0, 0, distance);
        var heading = Vector3.UnitY;
        float soonest = distance * 0.97f / SoundSpeed;
        float[][] waves = [.. Enumerable.Range(0, 8).Select(_ => Wave(dice.Between(0.0016f, 0.006f) + distance * 1e-6f))];
        for (int i = 0; i < 620; i++)
        {
            heading =
                Vector3.Normalize(heading + 0.75f * new Vector3(dice.Noise(), 0.45f * dice.Noise(), dice.Noise()) + 0.14f * Vector3.UnitY);
            place += heading * Stretch;
            float away = place.Length();
            // A stretch is loud across its own direction and almost silent along it.
            float across = 1 - MathF.Abs(Vector3.Dot(heading, place / away));
            sky.Mix(dice.Pick<float[]>(waves), away / SoundSpeed - soonest, across * across * distance / away,
                Math.Clamp(place.X / away * 1.5f, -0.8f, 0.8f));
        }

        float treble = 1_000_000 / (distance + 60);
        sky.Left.LowPass(treble).LowPass(treble * 2);
        sky.Right.LowPass(treble).LowPass(treble * 2);
        return Room.Valley.Around(sky, 0.5f, 1.5f);
    }

    /// <summary>The pressure jumps up, sinks evenly below its rest and jumps back.</summary>
    private static float[] Wave(float seconds)
    {
        float[] wave = Signal.Silence(seconds);
        for (int i = 0; i < wave.Length; i++)
        {
            wave[i] = 1 - 2f * i / (wave.Length - 1);
        }

        return wave;
    }
}
