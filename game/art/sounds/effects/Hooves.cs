using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds.Effects;

/// <summary>How often a horse sets its feet down and in which rhythm: moments of the four feet as parts of a stride.</summary>
public sealed record Gait(float Stride, float Weight, params float[] Feet)
{
    public static readonly Gait Walk = new(1.12f, 0.55f, 0, 0.25f, 0.5f, 0.75f);
    /// <summary>Diagonal feet fall almost together.</summary>
    public static readonly Gait Trot = new(0.72f, 0.75f, 0, 0.03f, 0.5f, 0.53f);
    public static readonly Gait Canter = new(0.58f, 0.9f, 0, 0.24f, 0.26f, 0.5f);
    /// <summary>Four quick beats, then all feet are in the air.</summary>
    public static readonly Gait Gallop = new(0.45f, 1, 0, 0.14f, 0.32f, 0.46f);
}

/// <summary>Hooves on soft and hard ground, one by one and as a going horse.</summary>
public static class Hooves
{
    private static readonly Thing Horn = new(620, Shape.HeldBar, new(0.06f, 60), 0.35f);

    public static float[] OnEarth(Dice dice) => Signal.Silence(0.35f)
        .Mix(Layers.Thump(dice, 72, 0.13f), 0, 0.6f)
        .Mix(Layers.Burst(dice, 330, 0.7f, 0.003f, 0.08f), 0, 0.6f)
        .Mix(Layers.Crunch(dice, 0.13f, 240, Thing.Pebble, Envelope.Hit(0.02f, 0.13f)), 0.012f, 0.1f);

    /// <summary>The hollow hoof is a small bell of horn, and the shoe clicks on the paving.</summary>
    public static float[] OnStone(Dice dice) => Signal.Silence(0.3f)
        .Mix(Horn.Sound(dice, Impact.Push(0.5f), 0.12f), 0, 0.9f)
        .Mix(Thing.Slab.Sound(dice, Impact.Push(0.2f), 0.1f), 0, 0.5f)
        .Mix(Thing.IronFitting.Sound(dice, Impact.Push(0.12f), 0.12f, 0.25f), 0, 0.22f)
        .Mix(Layers.Thump(dice, 105, 0.06f), 0, 0.27f);

    /// <summary>Each foot once, on earth: what a horse in battle sounds again and again.</summary>
    public static float[] Stride(Dice dice, Gait gait)
    {
        float[] stride = Signal.Silence(gait.Feet[^1] * gait.Stride + 0.4f);
        foreach (float foot in gait.Feet)
        {
            stride.Mix(OnEarth(dice), foot * gait.Stride + dice.Between(0, 0.014f), dice.Between(0.7f, 1));
        }

        return stride;
    }

    /// <summary>Four strides that repeat, with the saddle's creak and the bridle's small ring in time with them.</summary>
    public static float[] Going(Dice dice, Gait gait, Func<Dice, float[]> hoof)
    {
        const int Strides = 4;
        float[] loop = Signal.Silence(gait.Stride * Strides);
        for (int stride = 0; stride < Strides; stride++)
        {
            foreach (float foot in gait.Feet)
            {
                float at = (stride + foot) * gait.Stride + dice.Between(0, 0.014f);
                loop.MixAround(hoof(dice), at, gait.Weight * dice.Between(0.7f, 1));
            }

            float middle = (stride + 0.4f) * gait.Stride;
            loop.MixAround(Gear.Cloth(dice), middle, 0.07f)
                .MixAround(Thing.Rings.Sound(dice, Impact.Bounce(dice, 0.15f, 0.03f, 0.7f, 4), 0.2f), middle, dice.Between(0.01f, 0.04f));
        }

        return loop;
    }
}
