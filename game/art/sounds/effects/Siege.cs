/*
 * Builds the sounds of engines, walls and gates by mixing short struck, rubbed and noisy layers
 * into a silent buffer, each at its own start time and gain. The methods keep no state; what
 * differs from call to call comes from the dice handed in. Creak supplies the groaning for the
 * winch, the catapult and the wheels, Falling the debris for stone hits and the explosion, while
 * GateBreaks is put together from GateBlow and WoodBreaks. StoneFlight and Rolling return loops,
 * so they make a little more noise than they need and let Stereo.Close join the ends.
 */
using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds.Effects;

/// <summary>Engines, walls and gates: great masses of wood, rope and stone.</summary>
public static class Siege
{
    /// <summary>Wood or rope under load holds and slips, holds and slips; the slips are what one hears.</summary>
    public static float[] Creak(Dice dice, float seconds, float slow, float fast, Thing thing)
    {
        // This buffer holds only the pushes, not sound. All of them then ring through one thing in
        // a single pass, so the slips share one set of tones as one creaking beam would.
        float[] force = Signal.Silence(seconds);
        // The bounds slow and fast are slips per second, because the gap below is 1 / pace: about
        // 45 ms at 22 and 17 ms at 60. Both must be above zero.
        var pace = Contour.Wander(dice, seconds, 0.12f, slow, fast);
        for (float at = 0; at < seconds; at += dice.About(1 / pace.At(at), 0.12f))
        {
            force.Mix(Impact.Push(0.4f), at, dice.Between(0.3f, 1));
        }

        // The extra 0.1 s lets the last slips ring out, so the result runs longer than the seconds
        // asked for. Its highest point is 1, and callers set the loudness by their gain.
        return thing.Sound(dice, force, seconds + 0.1f);
    }

    /// <summary>The winch: a pawl that drops from tooth to tooth while rope and frame groan.</summary>
    public static float[] Winding(Dice dice)
    {
        float[] sound = Signal.Silence(2.3f).Mix(Creak(dice, 2, 22, 60, Thing.Beam), 0, 0.35f);
        // Some eleven teeth fall in 1.9 s. The last one starts early enough for its 0.2 s of iron
        // to end within the 2.3 s buffer.
        for (float at = 0.05f; at < 1.9f; at += dice.About(0.17f, 0.12f))
        {
            // Iron and wood share the same start, so they are heard as one click.
            sound.Mix(Thing.IronFitting.Sound(dice, Impact.Bounce(dice, 0.3f, 0.012f, 0.4f, 2), 0.2f), at, 0.5f)
                .Mix(Thing.Stick.Sound(dice, Impact.Push(0.6f), 0.15f), at, dice.Between(0.5f, 0.9f));
        }

        return sound;
    }

    /// <summary>The arm is let go, sweeps up, and the crossbeam stops it.</summary>
    public static float[] CatapultShot(Dice dice)
    {
        // Drawn once and used for every layer of the impact. A fresh draw for each layer would
        // pull the crash apart.
        float stop = dice.Between(0.30f, 0.38f);
        float[] sound = Signal.Silence(1.9f)
            .Mix(Thing.IronFitting.Sound(dice, Impact.Push(0.4f), 0.3f), 0, 0.4f)
            .Mix(Layers.Swish(dice, 0.55f, 20, 0.035f, 1), 0.03f, 0.35f)
            .Mix(Thing.Gate.Sound(dice, Impact.Push(3), 1, 0.75f), stop, 1)
            .Mix(Thing.Beam.Sound(dice, Impact.Push(1.2f), 0.7f), stop, 0.7f)
            .Mix(Layers.Thump(dice, 52, 0.35f), stop, 0.48f)
            .Mix(Creak(dice, 0.7f, 18, 40, Thing.Beam).Shape(Envelope.Hit(0.1f, 0.8f)), stop + 0.1f, 0.3f);
        // Loose fittings rattle after the impact, never before it, since their delay is added to
        // stop.
        for (int i = 0; i < 5; i++)
        {
            sound.Mix(Thing.IronFitting.Sound(dice, Impact.Push(0.4f), 0.2f), stop + dice.Between(0.02f, 0.4f), dice.Between(0.05f, 0.2f));
        }

        return sound;
    }

    /// <summary>
    /// A crossbow shot with heavier wood under it. Size 0.8 lifts the beam's lowest tone from 118
    /// to about 148, and the starts lie only a few milliseconds apart, so the layers fuse into one
    /// shot.
    /// </summary>
    public static float[] BoltThrowerShot(Dice dice) => Signal.Silence(1.2f)
        .Mix(Archery.CrossbowShot(dice), 0, 0.8f)
        .Mix(Thing.Beam.Sound(dice, Impact.Push(0.9f), 0.5f, 0.8f), 0.01f, 0.9f)
        .Mix(Layers.Thump(dice, 75, 0.2f), 0.005f, 0.42f)
        .Mix(Layers.Swish(dice, 0.35f, 60, 0.02f, 0.8f), 0.02f, 0.3f);

    /// <summary>A heavy ball that tumbles through the air.</summary>
    public static float[] StoneFlight(Dice dice)
    {
        // The overlap is extra material for closing the loop. At 3.5 swells a second, 2 s hold
        // exactly 7, so the tumbling keeps its rhythm across the seam; keep that product whole
        // when changing either number.
        const float Seconds = 2, Overlap = 0.3f;
        float[] air = Noise.Pink(dice, Seconds + Overlap).BandPass(330, 1.1f)
            .Shape(time => 1 + 0.45f * MathF.Sin(2 * MathF.PI * 3.5f * time));
        return Stereo.Close(air, Overlap);
    }

    /// <summary>Wooden wheels under tons of timber: they rumble over the ground and cry out once in each turn.</summary>
    public static float[] Rolling(Dice dice)
    {
        // Seconds should stay a multiple of the 1.5 s turn used below: 6 s give four even turns,
        // also from the last one back to the first.
        const float Seconds = 6, Overlap = 0.5f;
        float[] ground = Noise.Pink(dice, Seconds + Overlap).BandPass(150, 0.6f).HighPass(55).Level(0.4f)
            .Mix(Layers.Crunch(dice, Seconds, 60, Thing.Pebble, _ => 1), 0, 0.12f);
        // The ground is closed into a loop first and the creaks and knocks are laid on it
        // afterwards, so they are not part of the blending at the seam.
        float[] loop = Stereo.Close(ground, Overlap);
        for (float turn = 0; turn < Seconds; turn += 1.5f)
        {
            // A knock can start as late as 5.7 s and ring for 0.6 s, past the end of the loop,
            // hence MixAround instead of Mix.
            loop.MixAround(Creak(dice, 0.6f, 45, 110, Thing.Beam).Shape(Envelope.Swell(0.15f, 0.2f, 0.3f)), turn + dice.Between(0, 0.2f),
                0.8f)
                .MixAround(Thing.Gate.Sound(dice, Impact.Push(4), 0.6f), turn + dice.Between(0, 1.2f), dice.Between(0.1f, 0.4f));
        }

        return loop;
    }

    /// <summary>
    /// Thump and both bursts start together as the impact. The debris follows 0.08 s later, and its
    /// 1.4 s still fit into the 2 s buffer.
    /// </summary>
    public static float[] StoneOnGround(Dice dice) => Signal.Silence(2)
        .Mix(Layers.Thump(dice, 44, 0.6f), 0, 0.6f)
        .Mix(Layers.Burst(dice, 190, 0.4f, 0.004f, 0.5f), 0, 0.9f)
        .Mix(Layers.Burst(dice, 1400, 0.4f, 0.002f, 0.12f), 0, 0.4f)
        .Mix(Falling(dice, 1.4f, 150), 0.08f, 0.3f);

    /// <summary>Masonry cracks with a bark, then blocks and crumbs come down.</summary>
    public static float[] StoneOnWall(Dice dice)
    {
        // Size 1.8 lowers the slab's tone from 420 to about 233 for the wall itself; the blocks
        // below are mostly smaller and higher.
        float[] sound = Signal.Silence(2.8f)
            .Mix(Thing.Slab.Sound(dice, Impact.Push(0.4f), 0.4f, 1.8f), 0, 1)
            .Mix(Layers.Burst(dice, 900, 0.4f, 0.001f, 0.2f), 0, 1)
            .Mix(Layers.Thump(dice, 50, 0.5f), 0, 0.35f)
            .Mix(Falling(dice, 2.2f, 260), 0.1f, 0.5f);
        // Seven single blocks stand out from the even patter of Falling. Their sizes from 0.8 to 2
        // give lowest tones from about 525 down to 210.
        for (int i = 0; i < 7; i++)
        {
            float at = dice.Between(0.2f, 1.8f);
            sound.Mix(Thing.Slab.Sound(dice, Impact.Push(0.5f), 0.2f, dice.Between(0.8f, 2)), at, dice.Between(0.1f, 0.4f));
        }

        return sound;
    }

    /// <summary>The ram, an axe or a shoulder on a barred gate: boards, beam and iron answer together.</summary>
    public static float[] GateBlow(Dice dice) => Room.Hall.Around(Signal.Silence(1.3f)
        .Mix(Thing.Gate.Sound(dice, Impact.Push(3.5f), 1.1f), 0, 1)
        .Mix(Thing.Floor.Sound(dice, Impact.Push(1.2f), 0.5f), 0, 0.6f)
        .Mix(Layers.Click(dice, 1200), 0, 0.5f)
        .Mix(Layers.Thump(dice, 48, 0.3f), 0, 0.42f)
        .Mix(Thing.IronFitting.Sound(dice, Impact.Bounce(dice, 0.4f, 0.045f, 0.7f, 7), 0.7f), 0.012f, 0.22f)
        .Mix(Layers.Crunch(dice, 0.2f, 120, Thing.Splinter, Envelope.Hit(0.004f, 0.2f)), 0.003f, 0.25f), 0.16f, 0.7f);

    /// <summary>
    /// The wood gives way twice, just after the blow and again 0.2 s in. Each call to WoodBreaks
    /// draws its own snaps, so the second is no echo of the first.
    /// </summary>
    public static float[] GateBreaks(Dice dice)
    {
        float[] sound = Signal.Silence(3.2f).Mix(GateBlow(dice), 0, 0.9f).Mix(WoodBreaks(dice), 0.02f, 0.8f)
            .Mix(WoodBreaks(dice), 0.2f, 0.6f);
        // Broken timbers drop after the crash. The last can start at 1.7 s, which leaves its 0.5 s
        // well inside the 3.2 s.
        for (int i = 0; i < 8; i++)
        {
            sound.Mix(Thing.Beam.Sound(dice, Impact.Push(1.2f), 0.5f, dice.Between(0.4f, 1)), dice.Between(0.3f, 1.7f),
                dice.Between(0.15f, 0.6f));
        }

        return sound;
    }

    /// <summary>Fibres tear in a volley of snaps that thins out, each snap a small bright crack.</summary>
    public static float[] WoodBreaks(Dice dice)
    {
        float[] sound = Signal.Silence(0.9f).Mix(Thing.Beam.Sound(dice, Impact.Push(0.3f), 0.4f, 0.6f), 0, 0.6f);
        // The snaps start at a rate of 70 a second and have thinned to about 15 at 0.42 s. The
        // rate would reach zero near 0.54 s, so the limit of the loop must stay below that.
        for (float at = 0; at < 0.42f; at += dice.Wait(70 - 130 * at))
        {
            // Squaring makes most snaps weak and a few strong: a draw of 0.6 gives 0.36. The
            // second factor lets the volley fade as it goes on.
            float strength = MathF.Pow(dice.Between(0.2f, 1), 2) * (1 - at);
            sound.Mix(Thing.Splinter.Sound(dice, Impact.Push(0.12f), 0.08f, dice.Between(0.5f, 2.2f)), at, strength)
                .Mix(Layers.Burst(dice, 3600, 0.5f, 0.0003f, 0.01f), at, strength * 0.7f);
        }

        return sound.Mix(Layers.Crunch(dice, 0.5f, 160, Thing.Splinter, Envelope.Hit(0.05f, 0.6f)), 0.05f, 0.25f);
    }

    /// <summary>Boiling oil or water, poured from above: a thick gush, then hissing steam.</summary>
    public static float[] Pouring(Dice dice) => Signal.Silence(2.6f)
        .Mix(Water.Stream(dice, 1.8f).Shape(Envelope.Swell(0.15f, 1, 0.6f)), 0, 0.8f)
        .Mix(Noise.White(dice, 2.2f).HighPass(3000).Shape(Envelope.Swell(0.5f, 0.3f, 1.4f)).Level(), 0.35f, 0.25f);

    /// <summary>
    /// The low-pass falls from 5290 at the start to about 150 after half a second, which turns the
    /// bright crack into a rumble.
    /// </summary>
    public static float[] Explosion(Dice dice) => Room.Valley.Around(Signal.Silence(1.6f)
        .Mix(Layers.Thump(dice, 42, 0.9f), 0, 0.5f)
        .Mix(Layers.Click(dice, 1400), 0, 0.8f)
        .Mix(Noise.Pink(dice, 1.5f).LowPass(time => 90 + 5200 * MathF.Exp(-time * 9)).Shape(Envelope.Hit(0.001f, 1.3f)).Level(), 0, 1)
        .Mix(Falling(dice, 1.2f, 130), 0.3f, 0.16f), 0.22f, 1.4f);

    /// <summary>A hammer on a peg, as builders use it.</summary>
    public static float[] Hammer(Dice dice) => Signal.Silence(0.5f)
        .Mix(Thing.Stick.Sound(dice, Impact.Push(0.4f), 0.25f), 0, 0.9f)
        .Mix(Thing.Beam.Sound(dice, Impact.Push(0.8f), 0.35f, 0.6f), 0, 0.7f)
        .Mix(Thing.IronFitting.Sound(dice, Impact.Push(0.12f), 0.2f, 0.35f), 0, 0.25f);

    /// <summary>
    /// Fine crumbs and a thinner stream of blocks: 260 per second gives 260 crumbs and 78 blocks.
    /// The final Level evens out the peak, so callers can set the debris by gain alone, whatever
    /// its density.
    /// </summary>
    private static float[] Falling(Dice dice, float seconds, float perSecond) => Signal.Silence(seconds)
        .Mix(Layers.Crunch(dice, seconds, perSecond, Thing.Pebble with { Lowest = 1300 }, Envelope.Hit(0.08f, seconds * 1.2f)), 0, 0.8f)
        .Mix(Layers.Crunch(dice, seconds, perSecond * 0.3f, Thing.Slab, Envelope.Hit(0.05f, seconds)), 0, 0.7f)
        .Level();
}
