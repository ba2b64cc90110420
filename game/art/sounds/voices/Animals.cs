using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds.Voices;

/// <summary>The yard: other throats and other tunes, but made as a human voice is made.</summary>
public static class Animals
{
    private static readonly Throat Cattle = new(100, 1, 0.3f, 0.2f), Fowl = new(400, 1, 0.25f, 0.2f), Hound = new(300, 1, 0.5f, 0.3f);
    private static readonly Vowel Muzzle = new(280, 800, 1500), Moo = new(480, 900, 1800);
    private static readonly Vowel Beak = new(900, 1900, 3000), Jaw = new(850, 1500, 2600);

    public static float[] Cow(Dice dice)
    {
        float length = dice.Between(1.2f, 1.9f), high = dice.Between(1.3f, 1.7f);
        return Cattle.Utter(dice, new(length + 0.1f,
            new((0, high * 0.7f), (length * 0.3f, high), (length * 0.8f, high * 0.95f), (length, high * 0.75f)),
            new((0, 0), (0.2f, 0.5f), (length * 0.6f, 0.9f), (length, 0)),
            new((0, 0.1f), (length, 0.3f)), (0, Muzzle), (length * 0.25f, Muzzle), (length * 0.5f, Moo), (length, Moo)));
    }

    /// <summary>A few idle clucks, now and then drawn out.</summary>
    public static float[] Hen(Dice dice)
    {
        float[] sound = Signal.Silence(2.2f);
        float at = 0;
        for (int cluck = dice.Below(4) + 2; cluck > 0; cluck--)
        {
            float length = dice.Chance(0.25f) ? 0.32f : dice.Between(0.05f, 0.09f), pitch = dice.Between(1, 1.5f);
            sound.Mix(Fowl.Utter(dice, new(length + 0.03f, new((0, pitch * 1.2f), (length, pitch)),
                new((0, 0), (0.012f, 0.8f), (length * 0.7f, 0.6f), (length, 0)), new((0, 0.25f)), (0, Beak))), at, dice.Between(0.5f, 1));
            at += length + dice.Between(0.09f, 0.3f);
        }

        return sound;
    }

    /// <summary>Four notes, the third highest, the last long and falling.</summary>
    public static float[] Cock(Dice dice)
    {
        float pitch = dice.Between(1.5f, 1.8f);
        return Fowl.Utter(dice, new(2.05f,
            new((0, pitch * 0.8f), (0.2f, pitch), (0.34f, pitch * 0.9f), (0.5f, pitch * 1.15f), (0.8f, pitch * 1.35f),
                (1.1f, pitch * 1.25f), (1.95f, pitch * 0.75f)),
            new((0, 0), (0.03f, 0.8f), (0.17f, 0.7f), (0.22f, 0), (0.28f, 0.8f), (0.4f, 0.7f), (0.45f, 0), (0.52f, 1), (1.3f, 0.9f),
                (2, 0)),
            new((0, 0.1f), (2, 0.3f)), (0, Beak))
        { Growl = 0.25f });
    }

    public static float[] Dog(Dice dice)
    {
        float[] sound = Signal.Silence(1.6f);
        float at = 0, pitch = dice.Between(0.9f, 1.5f);
        for (int bark = dice.Below(3) + 1; bark > 0; bark--)
        {
            sound.Mix(Hound.Utter(dice, new(0.2f, new((0, pitch * 0.8f), (0.04f, pitch * 1.4f), (0.16f, pitch * 0.7f)),
                new((0, 0), (0.015f, 1), (0.08f, 0.8f), (0.17f, 0)), new((0, 0.2f), (0.17f, 0.7f)), (0, Muzzle), (0.04f, Jaw),
                    (0.17f, Muzzle))
            { Growl = 0.5f }), at, dice.Between(0.7f, 1));
            at += dice.Between(0.24f, 0.42f);
        }

        return sound;
    }
}
