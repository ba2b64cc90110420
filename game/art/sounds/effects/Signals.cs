using Oathfield.Art.Sounds.Music;
using Oathfield.Art.Sounds.Music.Instruments;
using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds.Effects;

/// <summary>
/// Horns and drums that command an army. A horn only has the tones of its own air column, so calls are made of fifths and octaves.
/// </summary>
public static class Signals
{
    private const float Ground = 50;

    public static float[] Attack(Dice dice) => Call(dice, (0, 0.22f), (0, 0.22f), (7, 0.22f), (7, 1.3f));

    public static float[] Retreat(Dice dice) => Call(dice, (7, 0.7f), (0, 0.7f), (7, 0.7f), (0, 1.2f));

    public static float[] Gather(Dice dice) => Call(dice, (0, 0.5f), (7, 0.35f), (12, 1.5f));

    public static float[] Drum(Dice dice) => Music.Instruments.Drum.War.Stroke(dice, Music.Instruments.Drum.Middle);

    /// <summary>Two drummers in front of marching men, one of them never quite with the other.</summary>
    public static float[] March(Dice dice)
    {
        const float Beat = 0.6f;
        float[] loop = Signal.Silence(8 * Beat);
        foreach (float beat in (float[])[0, 1, 2, 2.5f, 3, 4, 5, 6, 6.25f, 6.5f, 7])
        {
            for (int drummer = 0; drummer < 2; drummer++)
            {
                loop.MixAround(Drum(dice), beat * Beat + dice.Between(0, 0.014f), (beat % 4 == 0 ? 1 : 0.65f) * dice.Between(0.7f, 1));
            }
        }

        return loop;
    }

    private static float[] Call(Dice dice, params (float Step, float Length)[] tones)
    {
        var notes = new List<Note>();
        float at = 0, tuning = dice.Between(-0.6f, 0.6f), pace = dice.About(1, 0.06f);
        foreach (var (step, length) in tones)
        {
            notes.Add(new(at, length * pace * 0.94f, Ground + tuning + step, dice.Between(0.8f, 1)));
            at += length * pace;
        }

        return Room.Valley.Around(new Horn().Play(notes, at + 0.1f, dice), 0.3f, 1.8f);
    }
}
