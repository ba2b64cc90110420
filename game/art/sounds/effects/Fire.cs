/*
 * Makes a looping fire, a looping fuse and a single flare of ignition. The loops are rendered with
 * some overlap, which Stereo.Close uses to join the ends. Burning adds its crackles only after
 * that join, through Crackle, which writes around the loop.
 */
using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds.Effects;

/// <summary>Fire is three sounds at once: air that the heat drags upward, gas that hisses out, and wood that bursts.</summary>
public static class Fire
{
    public static float[] Burning(Dice dice, float size)
    {
        const float Seconds = 9, Overlap = 1;
        // The modulo repeats the contour's start during the overlap, so loudness agrees where the
        // ends join. The hiss reads it two seconds ahead of the air, so they don't swell together.
        var breath = Contour.Wander(dice, Seconds, 0.35f, 0.4f, 1);
        float[] air = Noise.Pink(dice, Seconds + Overlap).BandPass(220 + 60 * size, 0.45f).HighPass(70)
            .Follow(time => breath.At(time % Seconds)).Level();
        float[] hiss = Noise.White(dice, Seconds + Overlap).BandPass(4200, 0.6f).Follow(time => breath.At((time + 2) % Seconds)).Level();
        float[] fire = Signal.Silence(Seconds + Overlap).Mix(air, 0, 0.12f + 0.3f * size).Mix(hiss, 0, 0.07f);
        float[] loop = Stereo.Close(fire, Overlap);
        // A larger fire crackles more often: the rate is 16 at size 1.
        for (float at = 0; at < Seconds; at += dice.Wait(7 + 9 * size))
        {
            Crackle(dice, loop, at);
        }

        return loop;
    }

    /// <summary>One burst of sap often sets off its neighbours.</summary>
    private static void Crackle(Dice dice, float[] loop, float at)
    {
        // Cubing makes most bursts weak: 0.5 becomes 0.125.
        float strength = MathF.Pow(dice.Between(0.15f, 1), 3);
        float pitch = dice.Between(900, 4200);
        // Counting down through zero gives at least one burst.
        for (int follow = dice.Below(4); follow >= 0; follow--)
        {
            loop.MixAround(Layers.Burst(dice, pitch, 1.5f, 0.0004f, dice.Between(0.006f, 0.022f)), at, strength);
            at += dice.Wait(60);
            strength *= dice.Between(0.3f, 0.9f);
        }
    }

    /// <summary>A burning cord: a thin hiss full of sparks.</summary>
    public static float[] Fuse(Dice dice)
    {
        const float Seconds = 3, Overlap = 0.2f;
        float[] hiss = Noise.White(dice, Seconds + Overlap).BandPass(5200, 0.7f)
            .Mix(Noise.Grains(dice, Seconds + Overlap, 260, 3).BandPass(3400, 0.8f), 0, 5);
        return Stereo.Close(hiss, Overlap);
    }

    /// <summary>
    /// The filter opens to 2800 at 0.18 seconds, then closes toward 200.
    /// </summary>
    public static float[] Ignite(Dice dice) => Signal.Silence(1.4f)
        .Mix(Noise.Pink(dice, 1.3f).LowPass(time => 200 + 2600 * MathF.Exp(-MathF.Pow((time - 0.18f) * 6, 2)), 0.8f)
            .Shape(Envelope.Swell(0.16f, 0.05f, 1)).Level(), 0, 1);
}
