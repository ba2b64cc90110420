using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds.Effects;

/// <summary>Bows, crossbows, and what they send.</summary>
public static class Archery
{
    private static readonly Thing Shaft = new(46, Shape.HeldBar, new(0.016f, 9), 0.75f);
    private static readonly Thing Limb = new(240, Shape.HeldBar, Stuff.Wood, 0.05f);

    /// <summary>Wood and sinew under growing load: they give in tiny jerks that come faster as the string nears the ear.</summary>
    public static float[] Draw(Dice dice)
    {
        float seconds = dice.Between(0.55f, 0.75f);
        return Siege.Creak(dice, seconds, 28, 75, Limb).Shape(Envelope.Swell(0.1f, seconds - 0.25f, 0.15f))
            .Mix(Gear.Cloth(dice), 0.05f, 0.5f);
    }

    /// <summary>The string slaps straight, hums low for a moment, and the limbs clack.</summary>
    public static float[] Shot(Dice dice) => Signal.Silence(0.6f)
        .Mix(Twang(dice, dice.Between(84, 104), 0.26f), 0, 0.9f)
        .Mix(Limb.Sound(dice, Impact.Push(0.5f), 0.16f), 0, 0.6f)
        .Mix(Layers.Burst(dice, 1900, 0.5f, 0.0008f, 0.035f), 0, 0.35f)
        .Mix(Layers.Swish(dice, 0.22f, 50, 0.011f, 0.9f), 0.005f, 0.28f);

    public static float[] CrossbowShot(Dice dice) => Signal.Silence(0.6f)
        .Mix(Twang(dice, dice.Between(150, 180), 0.14f), 0, 0.6f)
        .Mix(Thing.Stick.Sound(dice, Impact.Push(0.3f), 0.14f), 0, 0.8f)
        .Mix(Layers.Click(dice), 0, 0.45f)
        .Mix(Thing.IronFitting.Sound(dice, Impact.Push(0.2f), 0.3f), 0.001f, 0.35f)
        .Mix(Layers.Thump(dice, 125, 0.08f), 0, 0.32f);

    /// <summary>Feathers through the air, as heard by one whom the arrow passes: the pitch falls as it goes by.</summary>
    public static float[] PassBy(Dice dice)
    {
        const float Speed = 52, SoundSpeed = 343;
        float seconds = 0.7f, nearest = 0.32f, distance = dice.Between(1.2f, 2.2f);
        float flutter = dice.Between(38, 55);
        float Along(float time) => Speed * (time - nearest);
        float Away(float time) => MathF.Sqrt(Along(time) * Along(time) + distance * distance);
        float Shift(float time) => 1 / (1 + Speed / SoundSpeed * Along(time) / Away(time));
        float Near(float time) => distance / Away(time) * (1 + 0.25f * MathF.Sin(2 * MathF.PI * flutter * time));
        return Signal.Silence(seconds)
            .Mix(Noise.White(dice, seconds).BandPass(time => 2500 * Shift(time), 2.5f).Shape(Near))
            .Mix(Noise.White(dice, seconds).BandPass(time => 5200 * Shift(time), 1.2f).Shape(Near), 0, 0.5f)
            .Shape(Envelope.Swell(0.1f, seconds - 0.3f, 0.2f));
    }

    /// <summary>The same arrow as one that travels along with it would hear it, for a source that moves with the arrow.</summary>
    public static float[] Flight(Dice dice)
    {
        const float Seconds = 1.5f, Overlap = 0.2f;
        float flutter = MathF.Round(dice.Between(38, 55) * Seconds) / Seconds;
        float[] air = Noise.White(dice, Seconds + Overlap).BandPass(2500, 2.5f)
            .Mix(Noise.White(dice, Seconds + Overlap).BandPass(5200, 1.2f), 0, 0.5f)
            .Shape(time => 1 + 0.25f * MathF.Sin(2 * MathF.PI * flutter * time));
        return Stereo.Close(air, Overlap);
    }

    public static float[] IntoWood(Dice dice) => Signal.Silence(0.8f)
        .Mix(Thing.Beam.Sound(dice, Impact.Push(0.45f), 0.3f, 0.55f), 0, 0.9f)
        .Mix(Layers.Burst(dice, 2600, 0.7f, 0.0004f, 0.015f), 0, 0.4f)
        .Mix(Quiver(dice), 0.002f, 0.3f);

    public static float[] IntoEarth(Dice dice) => Signal.Silence(0.5f)
        .Mix(Layers.Thump(dice, 120, 0.07f), 0, 0.41f)
        .Mix(Layers.Burst(dice, 700, 0.5f, 0.002f, 0.07f), 0, 0.6f)
        .Mix(Quiver(dice), 0.002f, 0.18f);

    public static float[] IntoFlesh(Dice dice) => Signal.Silence(0.4f)
        .Mix(Blows.OnFlesh(dice), 0, 0.8f)
        .Mix(Layers.Burst(dice, 1500, 0.8f, 0.0006f, 0.025f), 0, 0.4f);

    public static float[] OnIron(Dice dice) => Signal.Silence(0.6f)
        .Mix(Thing.Helmet.Sound(dice, Impact.Push(0.1f), 0.4f, 0.8f), 0, 0.8f)
        .Mix(Thing.Splinter.Sound(dice, Impact.Bounce(dice, 0.3f, 0.05f, 0.6f, 4), 0.4f), 0.002f, 0.4f);

    public static float[] OnStone(Dice dice) => Signal.Silence(0.6f)
        .Mix(Thing.Slab.Sound(dice, Impact.Push(0.08f), 0.1f, 0.6f), 0, 0.7f)
        .Mix(Thing.IronFitting.Sound(dice, Impact.Push(0.08f), 0.2f, 0.3f), 0, 0.35f)
        .Mix(Thing.Splinter.Sound(dice, Impact.Bounce(dice, 0.3f, 0.07f, 0.65f, 5), 0.5f), 0.01f, 0.5f);

    /// <summary>The shaft swings where it stuck; the tones are too low to ring, they flutter.</summary>
    private static float[] Quiver(Dice dice) => Shaft.Sound(dice, Impact.Push(1.2f), 0.6f).Strain(4).HighPass(190).HighPass(190).Level();

    /// <summary>A slack, heavy string: its overtones stand close to whole multiples and die long before the hum.</summary>
    private static float[] Twang(Dice dice, float frequency, float decay)
    {
        var modes = new Mode[14];
        for (int n = 1; n <= modes.Length; n++)
        {
            modes[n - 1] =
                new(frequency * n * (1 + 0.0012f * n * n), decay / MathF.Pow(n, 0.45f), MathF.Pow(n, -0.7f) * dice.Between(0.6f, 1));
        }

        return Impact.Push(0.5f).Ring(modes, 0.5f).Level();
    }
}
