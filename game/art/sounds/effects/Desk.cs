/*
 * Makes the short sounds that answer the player's actions in menus and windows. Most recipes layer
 * a struck object, a thump or filtered noise over silence, with start times and levels. The wooden
 * knocks share the Button object, the paper sounds share Rustle, and the bell signals share
 * Strike, which takes its pitch as a multiple of one base tone.
 */
using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds.Effects;

/// <summary>The sounds of the interface, made of what lies on a scribe's desk: wood, paper, wax and coins.</summary>
public static class Desk
{
    /// <summary>
    /// Shared by Click, Touch, Seal and Refuse, so retuning it changes all four. They differ by
    /// push, duration and scale.
    /// </summary>
    private static readonly Thing Button = new(980, Shape.Bar, new(0.035f, 60), 0.9f);

    /// <summary>
    /// The low thump lasts only 0.04 seconds and gives the small piece of wood some weight.
    /// </summary>
    public static float[] Click(Dice dice) => Signal.Silence(0.12f)
        .Mix(Button.Sound(dice, Impact.Push(0.5f), 0.09f), 0, 1)
        .Mix(Layers.Thump(dice, 190, 0.04f), 0, 0.4f);

    /// <summary>For moving over things: the same wood, barely touched.</summary>
    public static float[] Touch(Dice dice) => Button.Sound(dice, Impact.Push(1), 0.06f, 0.8f);

    /// <summary>
    /// A leaf lifts, sweeps over and lands. The noise band climbs from 1500 to 5700 while the sine
    /// brings the loudness up from nothing and back, and the wandering contour makes it flutter.
    /// The landing burst comes at 90% of the turn.
    /// </summary>
    public static float[] Page(Dice dice)
    {
        float seconds = dice.Between(0.32f, 0.42f);
        var bend = Contour.Wander(dice, seconds, 0.035f, 0.25f, 1);
        return Signal.Silence(seconds + 0.15f)
            .Mix(Noise.White(dice, seconds).BandPass(time => 1500 + 4200 * time / seconds, 0.6f)
                .Shape(time => bend.At(time) * MathF.Sin(MathF.PI * time / seconds)).Level(), 0, 0.7f)
            .Mix(Rustle(dice, seconds, 300), 0, 0.35f)
            .Mix(Layers.Burst(dice, 700, 0.6f, 0.003f, 0.06f), seconds * 0.9f, 0.5f);
    }

    /// <summary>Parchment unrolled: stiff, so it snaps in many small kinks.</summary>
    public static float[] Scroll(Dice dice) => Rustle(dice, dice.Between(0.5f, 0.65f), 1500).Mix(Gear.Cloth(dice), 0.02f, 0.4f);

    /// <summary>
    /// Strokes last at most 0.09 seconds and start at least 0.09 apart, so they don't run into each
    /// other. The last starts before 0.7 and is over by 0.79, inside the buffer.
    /// </summary>
    public static float[] Quill(Dice dice)
    {
        float[] sound = Signal.Silence(0.9f);
        for (float at = 0; at < 0.7f; at += dice.Between(0.09f, 0.15f))
        {
            // The filter changes the loudness of a stroke, so Level must come after it for the
            // random strength to mean the same each time.
            float stroke = dice.Between(0.05f, 0.09f);
            sound.Mix(Impact.Scrape(dice, stroke, 4500, Envelope.Swell(stroke * 0.4f, 0, stroke * 0.6f))
                .BandPass(dice.Between(2600, 3900), 1.1f).Level(), at, dice.Between(0.4f, 1));
        }

        return sound;
    }

    /// <summary>
    /// The thump carries the press; the wood is scaled to 2 for a heavier stamp than a click, and a
    /// little rustle follows from the paper beneath.
    /// </summary>
    public static float[] Seal(Dice dice) => Signal.Silence(0.3f)
        .Mix(Layers.Thump(dice, 130, 0.09f), 0, 0.9f)
        .Mix(Button.Sound(dice, Impact.Push(1.6f), 0.1f, 2), 0, 0.5f)
        .Mix(Rustle(dice, 0.08f, 300), 0.01f, 0.15f);

    /// <summary>One coin put down, or a purse emptied: each spins down in quicker and quicker touches.</summary>
    public static float[] Coins(Dice dice, int count)
    {
        // The time window grows with the number: one coin gives a buffer of 0.845 seconds, twenty
        // give 1.7. With a count of zero only the closing thump is heard.
        float spread = 0.045f * count;
        float[] sound = Signal.Silence(spread + 0.8f);
        for (int coin = 0; coin < count; coin++)
        {
            // The first coin falls at once, so the sound answers without delay.
            float at = coin == 0 ? 0 : dice.Between(0, spread);
            sound.Mix(Thing.Coin.Sound(dice, Impact.Bounce(dice, 0.07f, dice.Between(0.03f, 0.07f), 0.66f, 7), 0.6f,
                dice.Between(0.8f, 1.25f)), at, dice.Between(0.4f, 1));
        }

        return sound.Mix(Layers.Thump(dice, 210, 0.05f), 0, 0.25f);
    }

    /// <summary>
    /// The iron lifts first, the wooden bar drops 55 milliseconds later, and iron answers it 3
    /// milliseconds after that.
    /// </summary>
    public static float[] Latch(Dice dice) => Signal.Silence(0.35f)
        .Mix(Thing.IronFitting.Sound(dice, Impact.Push(0.25f), 0.15f), 0, 0.5f)
        .Mix(Thing.Stick.Sound(dice, Impact.Push(0.7f), 0.2f), 0.055f, 0.9f)
        .Mix(Thing.IronFitting.Sound(dice, Impact.Push(0.3f), 0.15f, 1.3f), 0.058f, 0.4f);

    /// <summary>No: two dull knocks, the second lower.</summary>
    public static float[] Refuse(Dice dice) => Signal.Silence(0.4f)
        .Mix(Button.Sound(dice, Impact.Push(1.2f), 0.12f, 2.4f), 0, 0.9f)
        .Mix(Button.Sound(dice, Impact.Push(1.2f), 0.14f, 2.9f), 0.11f, 1);

    /// <summary>Something gained: small bells up a fifth and an octave.</summary>
    public static float[] Gain(Dice dice) => Signal.Silence(2.1f)
        .Mix(Strike(dice, 1), 0, 0.6f).Mix(Strike(dice, 1.5f), 0.11f, 0.7f).Mix(Strike(dice, 2), 0.22f, 0.8f);

    /// <summary>News has come.</summary>
    public static float[] Notice(Dice dice) => Signal.Silence(1.9f).Mix(Strike(dice, 0.75f), 0, 0.8f).Mix(Strike(dice, 1), 0.16f, 0.6f);

    /// <summary>
    /// A pitch of 1 is 880, so Gain plays 880, 1320 and 1760. The second mode lies 0.3% above the
    /// first and beats with it, about 2.6 times a second at 880. The upper modes are not whole
    /// multiples and fade sooner, as in a bell.
    /// </summary>
    private static float[] Strike(Dice dice, float pitch)
    {
        float tone = 880 * pitch;
        Mode[] modes = [new(tone, 1.5f, 1), new(tone * 1.003f, 1.4f, 0.4f), new(tone * 2.76f, 0.5f, 0.35f), new(tone * 5.4f, 0.2f, 0.2f)];
        return Impact.Push(dice.Between(0.25f, 0.4f)).Ring(modes, 1.8f).Level();
    }

    /// <summary>
    /// `kinks` is a rate per second that swings between 0.3 and 1.3 times its value, about every
    /// 0.18 seconds, so the paper crackles in waves. For 1500 that is 450 to 1950.
    /// </summary>
    private static float[] Rustle(Dice dice, float seconds, float kinks) =>
        Noise.Grains(dice, seconds, time => kinks * (0.3f + MathF.Abs(MathF.Sin(time * 17))), 4).BandPass(3300, 0.5f)
            .Shape(Envelope.Swell(seconds * 0.2f, seconds * 0.3f, seconds * 0.5f)).Level();
}
