/*
 * Makes the rustle and clink of clothing and armour as short mono layers for other effects. Cloth
 * is the base that Mail and Plates add to, and Fall combines the three with two body thumps.
 */
using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds.Effects;

/// <summary>What a moving man carries: cloth, leather, rings of mail, plates that touch.</summary>
public static class Gear
{
    /// <summary>
    /// The first shape makes the rubbing uneven, the second fades it in and out. The held part is
    /// the length minus 0.15, so the shortest piece, 0.16, holds for 0.01.
    /// </summary>
    public static float[] Cloth(Dice dice)
    {
        float seconds = dice.Between(0.16f, 0.3f);
        var rub = Contour.Wander(dice, seconds, 0.03f, 0.1f, 1);
        return Noise.Pink(dice, seconds).BandPass(dice.Between(700, 1300), 0.5f)
            .Shape(rub.At).Shape(Envelope.Swell(0.05f, seconds - 0.15f, 0.1f)).Level();
    }

    /// <summary>Hundreds of small rings that touch in a quick flurry.</summary>
    public static float[] Mail(Dice dice)
    {
        float seconds = dice.Between(0.18f, 0.3f);
        // Both crunches share this envelope, so small and large rings move together.
        var shake = Envelope.Swell(0.03f, 0.04f, seconds - 0.07f);
        return Signal.Silence(seconds + 0.1f)
            .Mix(Layers.Crunch(dice, seconds, 900, Thing.Rings, shake), 0, 0.6f)
            .Mix(Layers.Crunch(dice, seconds, 500, Thing.Rings with { Lowest = 3700 }, shake), 0, 0.5f)
            .Mix(Cloth(dice), 0, 0.25f);
    }

    /// <summary>
    /// A few light touches at random moments within 0.16 seconds.
    /// </summary>
    public static float[] Plates(Dice dice)
    {
        float[] sound = Signal.Silence(0.5f).Mix(Cloth(dice), 0, 0.2f);
        for (int i = dice.Below(3) + 2; i > 0; i--)
        {
            sound.Mix(Thing.Breastplate.Sound(dice, Impact.Push(0.4f), 0.25f, 0.5f), dice.Between(0, 0.16f), dice.Between(0.2f, 0.8f));
        }

        return sound;
    }

    /// <summary>A man in armour hits the ground: knees, trunk, then the gear settles.</summary>
    public static float[] Fall(Dice dice)
    {
        // The trunk lands after the knees, and the gear must follow it.
        float second = dice.Between(0.12f, 0.2f);
        return Signal.Silence(0.9f)
            .Mix(Layers.Thump(dice, 90, 0.16f), 0, 0.35f)
            .Mix(Layers.Thump(dice, 62, 0.26f), second, 0.7f)
            .Mix(Layers.Burst(dice, 380, 0.5f, 0.006f, 0.18f), second, 0.5f)
            .Mix(Mail(dice), second + 0.02f, 0.22f)
            .Mix(Plates(dice), second + 0.03f, 0.18f)
            .Mix(Cloth(dice), 0, 0.25f);
    }
}
