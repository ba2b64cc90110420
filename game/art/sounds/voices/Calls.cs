using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds.Voices;

/// <summary>What one person shouts to others. The melody of the voice carries the meaning, as it does in every language.</summary>
public static class Calls
{
    /// <summary>Attack: a short upbeat, then a long high call that rises.</summary>
    public static float[] Attack(Throat throat, Dice dice)
    {
        float high = dice.Between(2.5f, 3), turn = dice.Between(0.2f, 0.25f), length = dice.Between(0.95f, 1.25f);
        return throat.Utter(dice, new(length + 0.12f,
            new((0, high * 0.62f), (turn, high * 0.68f), (turn + 0.1f, high), (length * 0.75f, high * 1.1f), (length, high * 0.8f)),
            new((0, 0), (0.04f, 0.8f), (turn - 0.04f, 0.7f), (turn, 0.22f), (turn + 0.06f, 1), (length * 0.75f, 0.95f), (length, 0)),
            new((0, 0.7f), (0.06f, 0.15f), (length, 0.3f)),
            (0, Vowel.Uh), (turn - 0.06f, Vowel.Uh), (turn, Vowel.Er), (turn + 0.09f, Vowel.Ah), (length, Vowel.Ah))
        { Growl = dice.Between(0.2f, 0.45f) });
    }

    /// <summary>Stand: one firm low call that falls.</summary>
    public static float[] Hold(Throat throat, Dice dice)
    {
        float high = dice.Between(1.9f, 2.2f), length = dice.Between(0.5f, 0.65f);
        return throat.Utter(dice, new(length + 0.1f,
            new((0, high * 0.95f), (0.08f, high), (length, high * 0.66f)),
            new((0, 0), (0.05f, 1), (length * 0.65f, 0.9f), (length, 0)),
            new((0, 0.9f), (0.07f, 0.1f), (length, 0.35f)),
            (0, Vowel.Uh), (0.1f, Vowel.Oh), (length, Vowel.Oo))
        { Growl = 0.2f });
    }

    /// <summary>Come to me: two notes, the second higher and longer.</summary>
    public static float[] Follow(Throat throat, Dice dice)
    {
        float low = dice.Between(1.9f, 2.2f), turn = dice.Between(0.26f, 0.32f), length = turn + dice.Between(0.5f, 0.7f);
        return throat.Utter(dice, new(length + 0.1f,
            new((0, low), (turn, low * 0.98f), (turn + 0.07f, low * 1.34f), (length, low * 1.26f)),
            new((0, 0), (0.05f, 0.9f), (turn - 0.05f, 0.7f), (turn, 0.1f), (turn + 0.06f, 1), (length * 0.8f, 0.8f), (length, 0)),
            new((0, 0.8f), (0.06f, 0.1f), (turn, 0.7f), (turn + 0.06f, 0.1f), (length, 0.3f)),
            (0, Vowel.Eh), (turn - 0.05f, Vowel.Eh), (turn + 0.06f, Vowel.Oh), (length, Vowel.Oh)));
    }

    /// <summary>The cry of one who runs at the enemy: long, torn, and louder toward its end.</summary>
    public static float[] BattleCry(Throat throat, Dice dice)
    {
        float high = dice.Between(2.5f, 3.2f), length = dice.Between(1.3f, 2);
        return throat.Utter(dice, new(length + 0.1f,
            new((0, high * 0.7f), (0.2f, high * 0.95f), (length * 0.7f, high * 1.08f), (length, high * 0.75f)),
            new((0, 0), (0.08f, 0.85f), (length * 0.75f, 1), (length, 0)),
            new((0, 0.4f), (0.1f, 0.12f), (length, 0.3f)),
            (0, Vowel.Uh), (0.15f, Vowel.Ah), (length * 0.7f, dice.Pick(Vowel.Ah, Vowel.Ae)), (length, Vowel.Ah))
        { Growl = dice.Between(0.4f, 0.75f) });
    }

    /// <summary>Joy: a leap up and a happy fall.</summary>
    public static float[] Cheer(Throat throat, Dice dice)
    {
        float high = dice.Between(2.4f, 3.3f), turn = dice.Between(0.1f, 0.22f), length = dice.Between(0.8f, 1.6f);
        return throat.Utter(dice, new(length + 0.1f,
            new((0, high * 0.6f), (turn, high * 0.8f), (turn + 0.15f, high), (length * 0.6f, high * 0.95f), (length, high * 0.6f)),
            new((0, 0), (0.05f, 0.6f), (turn + 0.05f, 1), (length * 0.6f, 0.85f), (length, 0)),
            new((0, 0.7f), (0.08f, 0.12f), (length, 0.45f)),
            (0, dice.Pick(Vowel.Ee, Vowel.Oo, Vowel.Uh)), (turn + 0.1f, dice.Pick(Vowel.Ah, Vowel.Ae, Vowel.Eh)),
                (length, dice.Pick(Vowel.Ah, Vowel.Oh)))
        { Growl = dice.Between(0, 0.35f) });
    }
}
