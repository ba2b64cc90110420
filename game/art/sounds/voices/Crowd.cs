using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds.Voices;

/// <summary>Many people at once: each is a voice of its own with its own moment and place.</summary>
public static class Crowd
{
    public static Stereo Cheers(Dice dice) => Together(dice, 34, 2.6f, Calls.Cheer);

    public static Stereo Charges(Dice dice) => Together(dice, 34, 1.6f, Calls.BattleCry);

    /// <summary>A market or a tavern: talk without words, a few laughs, and the room that blurs them.</summary>
    public static Stereo Murmur(Dice dice, Room room, float seconds, int people, int laughs)
    {
        var place = Stereo.Silence(seconds + 6);
        for (int person = 0; person < people; person++)
        {
            var throat = Someone(dice, 0.4f);
            float side = dice.Between(-1, 1), near = dice.Between(0.15f, 0.8f);
            for (float at = dice.Between(0, 4); at < seconds; at += dice.Between(0.5f, 3.5f))
            {
                float[] talk = Talk.Phrase(throat, dice);
                place.Mix(talk, at, near, side);
                // The same talk half a round later from the other side passes for one more person.
                place.Mix(talk, (at + seconds / 2) % seconds, near * 0.7f, -side);
                at += talk.Seconds();
            }
        }

        for (int i = 0; i < laughs; i++)
        {
            place.Mix(Cries.Laugh(Someone(dice, 0.4f), dice), dice.Between(0, seconds), dice.Between(0.2f, 0.5f), dice.Between(-1, 1));
        }

        place.Left.LowPass(3600);
        place.Right.LowPass(3600);
        return room.Around(place, 0.5f, 1).Wrap(seconds);
    }

    private static Stereo Together(Dice dice, int people, float spread, Func<Throat, Dice, float[]> call)
    {
        var field = Stereo.Silence(spread + 2.4f);
        for (int person = 0; person < people; person++)
        {
            float at = spread * MathF.Pow(dice.Between(0, 1), 1.4f);
            field.Mix(call(Someone(dice, 0.12f), dice), at, dice.Between(0.15f, 0.7f), dice.Between(-0.9f, 0.9f));
        }

        return Room.Valley.Around(field, 0.35f, 1.2f);
    }

    private static Throat Someone(Dice dice, float women) =>
        (dice.Chance(women) ? Throat.Woman : dice.Pick(Throat.Deep, Throat.Plain, Throat.Young)).Relative(dice);
}
