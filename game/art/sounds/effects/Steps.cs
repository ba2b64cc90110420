/*
 * Makes one footstep for each kind of ground. A method describes a single touch as a function that
 * mixes the layers of its ground at a given time and weight, and TwoTouches calls it twice on the
 * same buffer, for heel and ball. Because the layers are made inside that function, the second
 * touch gets draws of its own instead of repeating the first. InWater goes without this and uses
 * one splash.
 */
using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds.Effects;

/// <summary>Feet on the ground. A step is two touches, the heel and then the ball of the foot, and the ground decides the rest.</summary>
public static class Steps
{
    private static readonly Thing Stalk = new(1500, Shape.HeldBar, new(0.05f, 120), 0.2f);
    private static readonly Thing IceGrain = new(1250, Shape.Disc, new(0.06f, 160), 0.5f);

    /// <summary>
    /// Swell instead of Hit gives the stalks a soft start, and the thump comes 10 ms later, once
    /// they have begun to bend.
    /// </summary>
    public static float[] OnGrass(Dice dice) => TwoTouches(dice, (sound, at, weight) => sound
        .Mix(Layers.Crunch(dice, 0.14f, 420, Stalk, Envelope.Swell(0.03f, 0.01f, 0.1f)), at, 0.35f * weight)
        .Mix(Layers.Burst(dice, 900, 0.4f, 0.025f, 0.1f), at, 0.6f * weight)
        .Mix(Layers.Thump(dice, 74, 0.08f), at + 0.01f, 0.25f * weight));

    public static float[] OnEarth(Dice dice) => TwoTouches(dice, (sound, at, weight) => sound
        .Mix(Layers.Thump(dice, 82, 0.08f), at, 0.4f * weight)
        .Mix(Layers.Burst(dice, 480, 0.5f, 0.004f, 0.07f), at, 0.6f * weight)
        .Mix(Layers.Crunch(dice, 0.09f, 160, Thing.Pebble, Envelope.Hit(0.01f, 0.09f)), at, 0.1f * weight));

    /// <summary>Snow gives way all the time the foot sinks, so the crunch lasts as long as the step.</summary>
    public static float[] OnSnow(Dice dice) => TwoTouches(dice, (sound, at, weight) => sound
        .Mix(Layers.Crunch(dice, 0.22f, 3200, IceGrain, Envelope.Swell(0.05f, 0.06f, 0.11f)), at, 0.8f * weight)
        .Mix(Layers.Burst(dice, 420, 0.6f, 0.04f, 0.16f), at, 0.35f * weight));

    /// <summary>
    /// The grains are filtered noise and ring no Thing. Level comes after the shaping, so that 0.6
    /// applies to the finished peak.
    /// </summary>
    public static float[] OnSand(Dice dice) => TwoTouches(dice, (sound, at, weight) => sound
        .Mix(Noise.Grains(dice, 0.2f, 9000, 2).BandPass(2300, 0.5f).Shape(Envelope.Swell(0.04f, 0.02f, 0.13f)).Level(), at, 0.6f * weight)
        .Mix(Layers.Burst(dice, 260, 0.6f, 0.02f, 0.1f), at, 0.5f * weight));

    /// <summary>
    /// Two pebble layers, with lowest tones of 2600 and 1500, make the gravel sound like stones of
    /// mixed size.
    /// </summary>
    public static float[] OnGravel(Dice dice) => TwoTouches(dice, (sound, at, weight) => sound
        .Mix(Layers.Crunch(dice, 0.2f, 420, Thing.Pebble, Envelope.Swell(0.01f, 0.03f, 0.16f)), at, 0.7f * weight)
        .Mix(Layers.Crunch(dice, 0.2f, 260, Thing.Pebble with { Lowest = 1500 }, Envelope.Swell(0.01f, 0.03f, 0.16f)), at, 0.7f * weight)
        .Mix(Layers.Thump(dice, 90, 0.07f), at, 0.15f * weight));

    public static float[] OnStone(Dice dice) => TwoTouches(dice, (sound, at, weight) => sound
        .Mix(Thing.Slab.Sound(dice, Impact.Push(0.9f), 0.1f), at, 0.5f * weight)
        .Mix(Layers.Burst(dice, 1700, 0.6f, 0.002f, 0.035f), at, 0.35f * weight)
        .Mix(Layers.Thump(dice, 115, 0.05f), at, 0.25f * weight)
        .Mix(Layers.Burst(dice, 3400, 0.5f, 0.03f, 0.05f), at + 0.01f, 0.08f * weight));

    public static float[] OnWood(Dice dice) => TwoTouches(dice, (sound, at, weight) => sound
        .Mix(Thing.Floor.Sound(dice, Impact.Push(2.2f), 0.28f), at, 0.9f * weight)
        .Mix(Thing.Stick.Sound(dice, Impact.Push(1.1f), 0.1f), at, 0.25f * weight)
        .Mix(Layers.Burst(dice, 1500, 0.6f, 0.002f, 0.03f), at, 0.15f * weight));

    public static float[] OnMetal(Dice dice) => TwoTouches(dice, (sound, at, weight) => sound
        .Mix(Thing.Grating.Sound(dice, Impact.Push(0.8f), 0.5f), at, 0.8f * weight)
        .Mix(Layers.Thump(dice, 100, 0.06f), at, 0.2f * weight));

    /// <summary>
    /// At size 0.35 the splash lasts about 0.79 s, close to the length of the other steps.
    /// </summary>
    public static float[] InWater(Dice dice) => Water.Splash(dice, 0.35f).Mix(Layers.Thump(dice, 90, 0.08f), 0, 0.12f);

    /// <summary>
    /// The function must change the buffer in place, since what its chain of Mix calls returns is
    /// dropped. It must also multiply its gains by weight, or the second touch comes out as loud as
    /// the first.
    /// </summary>
    private static float[] TwoTouches(Dice dice, Action<float[], float, float> touch)
    {
        // Long enough for the slowest ground: metal rings for 0.5 s and its second touch starts at
        // 0.13 s at the latest.
        float[] sound = Signal.Silence(0.75f);
        touch(sound, 0, 1);
        touch(sound, dice.Between(0.085f, 0.13f), dice.Between(0.4f, 0.65f));
        return sound;
    }
}
