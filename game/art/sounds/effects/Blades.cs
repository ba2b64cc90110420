using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds.Effects;

/// <summary>Swords and other steel: through the air, out of the sheath, against other steel.</summary>
public static class Blades
{
    public static float[] Swing(Dice dice) => Layers.Swish(dice, dice.Between(0.26f, 0.34f), dice.About(24, 0.12f), 0.0045f);

    /// <summary>An axe or a two-handed sword: slower and thicker, so lower and longer.</summary>
    public static float[] HeavySwing(Dice dice) => Layers.Swish(dice, dice.Between(0.40f, 0.52f), dice.About(21, 0.12f), 0.009f, 1.4f);

    /// <summary>A spear moves along itself and hardly stirs the air; the sleeve and the grip are heard as much.</summary>
    public static float[] Thrust(Dice dice) => Layers.Swish(dice, dice.Between(0.20f, 0.26f), dice.About(13, 0.12f), 0.007f, 1.1f)
        .Mix(Gear.Cloth(dice), 0, 0.3f);

    public static float[] Clash(Dice dice)
    {
        float[] force = Impact.Bounce(dice, 0.09f, dice.Between(0.004f, 0.011f), 0.55f, dice.Below(3) + 2);
        float[] slide = Impact.Scrape(dice, 0.22f, 900, Envelope.Hit(0.015f, dice.Between(0.08f, 0.2f)));
        force = Signal.Silence(0.3f).Mix(force).Mix(slide, 0.004f, 0.10f);
        return Signal.Silence(1.1f)
            .Mix(Ring(dice, force, dice.Between(0.78f, 0.92f)), 0, 0.8f)
            .Mix(Ring(dice, force, dice.Between(0.86f, 1.02f)), 0.0002f, 0.6f)
            .Mix(Layers.Burst(dice, 3200, 0.6f, 0.0005f, 0.03f), 0, 0.35f)
            .Mix(Layers.Thump(dice, 190, 0.07f), 0, 0.13f);
    }

    /// <summary>The blade leaves wood and leather: a rising scrape, then it rings free for a moment.</summary>
    public static float[] Draw(Dice dice)
    {
        float seconds = dice.Between(0.42f, 0.55f);
        float[] slide =
            Impact.Scrape(dice, seconds, 5200, time => MathF.Pow(time / seconds, 1.5f) * Math.Min(1, (seconds - time) / 0.025f));
        float[] sound = Ring(dice, slide, 0.85f, seconds + 0.9f);
        sound.Mix(Noise.White(dice, seconds).BandPass(time => 1500 + 3800 * time / seconds, 1.2f)
            .Shape(time => time / seconds * Math.Min(1, (seconds - time) / 0.025f)), 0, 0.25f);
        return sound.Mix(Ring(dice, Impact.Push(0.15f), 0.85f), seconds, 0.55f);
    }

    public static float[] Sheathe(Dice dice)
    {
        float seconds = dice.Between(0.32f, 0.42f);
        float[] slide = Impact.Scrape(dice, seconds, 4200, Envelope.Swell(0.06f, 0, seconds * 1.3f));
        return Signal.Silence(seconds + 0.3f)
            .Mix(slide.Ring(Modes(dice, 0.85f, Stuff.Blade.Held(5)), seconds).Level(), 0, 0.7f)
            .Mix(Thing.Stick.Sound(dice, Impact.Push(0.6f), 0.2f), seconds, 0.45f)
            .Mix(Thing.IronFitting.Sound(dice, Impact.Push(0.3f), 0.2f), seconds, 0.3f);
    }

    /// <summary>What a blade of the given length in metres answers to a force.</summary>
    public static float[] Ring(Dice dice, float[] force, float length, float seconds = 1.1f) =>
        force.Ring(Modes(dice, length, Stuff.Blade), seconds).Level();

    /// <summary>
    /// A blade bends in ever shorter waves and also twists. Its slow bending is felt, not heard, so the series starts high up;
    /// thin steel gives off its sound best above some three thousand swings a second. A few tones always stand out,
    /// and which ones they are makes one blow differ from the next.
    /// </summary>
    private static Mode[] Modes(Dice dice, float length, Stuff steel)
    {
        var modes = new List<Mode>();
        float place = dice.Between(0.15f, 0.45f);
        void Add(float frequency, int number)
        {
            if (frequency > 15500)
            {
                return;
            }

            float given = frequency / (frequency + 2600);
            float reach = 0.2f + 0.8f * Math.Abs(MathF.Sin(MathF.PI * number * place));
            modes.Add(new(dice.About(frequency, 0.01f), steel.Decay(frequency), given * reach * MathF.Pow(dice.Between(0.15f, 1), 3)));
        }

        float bending = 21 / (length * length);
        for (int n = 5; n < 36; n++)
        {
            Add(bending * (2 * n + 1) * (2 * n + 1) / 9f, n);
        }

        float twisting = 330 / length;
        for (int n = 2; n < 22; n++)
        {
            Add(twisting * n, n);
        }

        return [.. modes];
    }
}
