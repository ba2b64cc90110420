/*
 * Renders two outdoor backgrounds in stereo, a daytime wood and a night field. Day and Night
 * scatter short mono songs over a buffer longer than the loop, send it through Room.Valley, wrap
 * it back to the loop length and lay it over a bed of soft noise. The songs are lists of timed
 * whistles, and Whistle turns a contour of (seconds, frequency) points into samples. The same dice
 * is handed down through these calls, so an added or removed draw shifts the random values that
 * later sounds receive.
 */
using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds.Effects;

/// <summary>Small singers: nearly pure whistles whose pitch does all the work. Each species has its own figure.</summary>
public static class Birds
{
    public static Stereo Day(Dice dice, float seconds)
    {
        // The noise is made two seconds longer than the loop because Close is given those two
        // seconds to join the end to the beginning.
        var air = Stereo.Wide(() => Noise.Pink(dice, seconds + 2).BandPass(420, 0.3f)).Close(2);
        air.Left.Level(0.05f);
        air.Right.Level(0.05f);
        // Thrush stands here twice, so two of them sing from different branches with their own
        // timing.
        Func<Dice, float[]>[] singers = [Thrush, Thrush, Titmouse, Finch, Warbler, Cuckoo];
        // The last verse may start just before the end. The longest song buffer is the cuckoo's
        // 4.5 seconds, which leaves at least 3.5 seconds for the valley's echo before Wrap.
        var wood = Stereo.Silence(seconds + 8);
        foreach (var singer in singers)
        {
            // A bird keeps its branch, and leaves a pause after each verse.
            float side = dice.Between(-0.9f, 0.9f), near = dice.Between(0.25f, 1);
            // The step runs from start to start. A cuckoo's last note ends at 2.7 + 0.3 + 0.24 =
            // 3.24 seconds, so even the shortest step of 3.5 leaves a gap.
            for (float at = dice.Between(0, 5); at < seconds; at += dice.Between(3.5f, 8))
            {
                wood.Mix(singer(dice), at, near, side);
            }
        }

        return air.Mix(Room.Valley.Around(wood, 0.14f, 1).Wrap(seconds), 0.3f);
    }

    /// <summary>Crickets near and far, and now and then an owl.</summary>
    public static Stereo Night(Dice dice)
    {
        const float Seconds = 24;
        var field = Stereo.Silence(Seconds + 6);
        for (int cricket = 0; cricket < 7; cricket++)
        {
            // Drawn once per cricket, so each one keeps its place, pitch and tempo through the
            // night.
            float side = dice.Between(-1, 1), near = dice.Between(0.3f, 1), pitch = dice.Between(4100, 4900),
                pause = dice.Between(0.42f, 0.75f);
            // Now and then a cricket falls silent for 2.5 seconds, which keeps the field from
            // ticking like a clock.
            for (float at = dice.Between(0, 2); at < Seconds; at += dice.Chance(0.06f) ? 2.5f : dice.About(pause, 0.05f))
            {
                field.Mix(Chirp(pitch), at, near, side);
            }
        }

        field.Mix(Owl(dice), 4, 0.5f, -0.6f).Mix(Owl(dice), 15.5f, 0.3f, 0.7f);
        var air = Stereo.Wide(() => Noise.Pink(dice, Seconds + 2).LowPass(330)).Close(2);
        air.Left.Level(0.03f);
        air.Right.Level(0.03f);
        return air.Mix(Room.Valley.Around(field, 0.15f, 1).Wrap(Seconds), 0.3f);
    }

    /// <summary>Slow fluted notes that bend into each other, and a high twitter at the end.</summary>
    private static float[] Thrush(Dice dice)
    {
        float[] song = Signal.Silence(3.5f);
        float at = 0;
        // The gaps are added to the note lengths, so notes follow without overlapping, and `at`
        // ends where the twitter must begin.
        for (int note = dice.Below(3) + 4; note > 0; note--)
        {
            float length = dice.Between(0.11f, 0.3f), pitch = dice.Between(1700, 2900);
            song.Mix(Whistle(
                new((0, pitch), (length * 0.4f, pitch * dice.Between(0.85f, 1.2f)), (length, pitch * dice.Between(0.8f, 1.15f)))), at);
            at += length + dice.Between(0.01f, 0.07f);
        }

        // Whistles of 0.045 seconds every 0.055 leave 10 milliseconds of silence between them.
        for (int note = dice.Below(5) + 4; note > 0; note--, at += 0.055f)
        {
            song.Mix(Whistle(new((0, dice.Between(5200, 7000)), (0.045f, dice.Between(4200, 6500)))), at, 0.25f);
        }

        return song;
    }

    /// <summary>
    /// High and low notes in turn. In each pair the high one fills 0 to 0.10 seconds and the low
    /// one 0.14 to 0.29, before the next pair at 0.34.
    /// </summary>
    private static float[] Titmouse(Dice dice)
    {
        float[] song = Signal.Silence(2.5f);
        float high = dice.Between(5200, 6200), low = high * dice.Between(0.66f, 0.76f);
        for (int pair = dice.Below(3) + 3, i = 0; i < pair; i++)
        {
            song.Mix(Whistle(new((0, high * 1.02f), (0.1f, high))), i * 0.34f, 0.7f)
                .Mix(Whistle(new((0, low), (0.15f, low * 0.97f))), i * 0.34f + 0.14f);
        }

        return song;
    }

    /// <summary>A run of hooks that hurries downward and ends in a flourish.</summary>
    private static float[] Finch(Dice dice)
    {
        float[] song = Signal.Silence(2.6f);
        float at = 0, gap = 0.15f, pitch = dice.Between(5000, 5800);
        // Gap and pitch shrink by 5% a note. The last gap is 0.15 * 0.95^11, about 0.085 seconds,
        // still longer than the 0.07 second note.
        for (int note = 0; note < 12; note++)
        {
            song.Mix(Whistle(new((0, pitch * 1.25f), (0.03f, pitch * 0.85f), (0.07f, pitch))), at, 0.5f + note * 0.03f);
            at += gap;
            gap *= 0.95f;
            pitch *= 0.95f;
        }

        return song.Mix(Whistle(new((0, 2600), (0.08f, 4800), (0.16f, 3000), (0.26f, 3900))), at);
    }

    /// <summary>
    /// A fast trill of falling notes that swells from 0.3 to about 0.95.
    /// </summary>
    private static float[] Warbler(Dice dice)
    {
        float[] song = Signal.Silence(1.8f);
        float pitch = dice.Between(4300, 5400);
        for (float at = 0; at < 1.3f; at += 0.042f)
        {
            song.Mix(Whistle(new((0, pitch * 1.35f), (0.032f, pitch))), at, 0.3f + 0.5f * at);
        }

        return song;
    }

    /// <summary>A falling third, soft and far.</summary>
    private static float[] Cuckoo(Dice dice)
    {
        float[] song = Signal.Silence(4.5f);
        float pitch = dice.Between(640, 680);
        for (int call = 0; call < 3; call++)
        {
            song.Mix(Whistle(new((0, pitch * 0.97f), (0.05f, pitch), (0.16f, pitch * 0.98f))), call * 1.35f, 0.5f)
                .Mix(Whistle(new((0, pitch * 0.82f), (0.24f, pitch * 0.8f))), call * 1.35f + 0.3f, 0.45f);
        }

        return song;
    }

    /// <summary>
    /// A long hoot, a pause, then nine growing pulses. The last pulse ends at 1.9 + 0.84 + 0.09 =
    /// 2.83 seconds, just before the closing hoot at 2.86.
    /// </summary>
    private static float[] Owl(Dice dice)
    {
        float pitch = dice.Between(370, 420);
        float[] song = Signal.Silence(4).Mix(Whistle(new((0, pitch * 0.9f), (0.2f, pitch), (0.65f, pitch * 0.93f))));
        for (int i = 0; i < 9; i++)
        {
            song.Mix(Whistle(new((0, pitch * 0.95f), (0.09f, pitch))), 1.9f + i * 0.105f, 0.25f + 0.05f * i);
        }

        return song.Mix(Whistle(new((0, pitch), (0.25f, pitch * 1.03f), (0.6f, pitch * 0.9f))), 2.86f, 0.9f);
    }

    /// <summary>
    /// Three pulses, each louder than the one before. There are no dice here, so one cricket's
    /// chirps are alike.
    /// </summary>
    private static float[] Chirp(float pitch)
    {
        float[] sound = Signal.Silence(0.15f);
        for (int pulse = 0; pulse < 3; pulse++)
        {
            sound.Mix(Whistle(new((0, pitch), (0.022f, pitch * 0.985f))), pulse * 0.036f, 0.6f + 0.2f * pulse);
        }

        return sound;
    }

    private static float[] Whistle(Contour pitch)
    {
        float[] samples = Signal.Silence(pitch.End);
        float phase = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            // Phase is summed in whole turns step by step. Computing it as pitch times time would
            // jump whenever the pitch bends.
            phase += pitch.At(i * Signal.Step) * Signal.Step;
            samples[i] = MathF.Sin(2 * MathF.PI * phase) + 0.06f * MathF.Sin(4 * MathF.PI * phase);
        }

        // Short notes get a shorter ease, so the held part stays positive. For 0.022 seconds it is
        // 0.0077 rise, 0.0035 hold and 0.0108 fall, which add up to the whole note.
        float ease = Math.Min(0.03f, pitch.End * 0.35f);
        return samples.Shape(Envelope.Swell(ease, pitch.End - 2.4f * ease, 1.4f * ease));
    }
}
