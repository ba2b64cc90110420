using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds.Voices;

/// <summary>What one person utters in a fight.</summary>
public static class Cries
{
    /// <summary>The breath pushed out with a blow.</summary>
    public static float[] Effort(Throat throat, Dice dice)
    {
        float length = dice.Between(0.2f, 0.34f), high = dice.Between(1.5f, 2.1f);
        return throat.Utter(dice, new(length + 0.08f,
            new((0, high * 0.8f), (0.05f, high), (length, high * 0.62f)),
            new((0, 0), (0.025f, dice.Between(0.7f, 1)), (length * 0.5f, 0.75f), (length, 0)),
            new((0, 0.15f), (length * 0.5f, 0.2f), (length, 0.9f)),
            (0, dice.Pick(Vowel.Uh, Vowel.Ah, Vowel.Eh)), (length, Vowel.Uh))
        { Growl = dice.Between(0.1f, 0.4f) });
    }

    public static float[] Pain(Throat throat, Dice dice)
    {
        float length = dice.Between(0.35f, 0.6f), high = dice.Between(2.3f, 3.1f);
        return throat.Utter(dice, new(length + 0.1f,
            new((0, high * 0.75f), (0.07f, high), (length * 0.6f, high * 0.85f), (length, high * 0.5f)),
            new((0, 0), (0.02f, 1), (length * 0.55f, 0.85f), (length, 0)),
            new((0, 0.1f), (length * 0.6f, 0.15f), (length, 0.8f)),
            (0, dice.Pick(Vowel.Ah, Vowel.Ae)), (length * 0.4f, Vowel.Ah), (length, Vowel.Uh))
        { Growl = dice.Between(0.15f, 0.5f) });
    }

    /// <summary>A cry that loses its force and sinks into a creak and a last breath.</summary>
    public static float[] Death(Throat throat, Dice dice)
    {
        float length = dice.Between(0.9f, 1.5f), high = dice.Between(2.1f, 3);
        return throat.Utter(dice, new(length + 0.35f,
            new((0, high * 0.8f), (0.1f, high), (length * 0.45f, high * 0.8f), (length * 0.8f, 0.95f), (length, 0.5f)),
            new((0, 0), (0.03f, 1), (length * 0.4f, 0.8f), (length * 0.8f, 0.4f), (length, 0.25f), (length + 0.3f, 0)),
            new((0, 0.1f), (length * 0.4f, 0.2f), (length, 0.6f), (length + 0.15f, 1)),
            (0, Vowel.Ah), (length * 0.5f, dice.Pick(Vowel.Ah, Vowel.Oh)), (length, Vowel.Uh))
        { Growl = dice.Between(0.3f, 0.65f) });
    }

    /// <summary>The long scream of one who burns.</summary>
    public static float[] Scream(Throat throat, Dice dice)
    {
        float length = dice.Between(1.5f, 2.1f), high = dice.Between(3.4f, 4.2f);
        return throat.Utter(dice, new(length + 0.1f,
            new((0, high * 0.7f), (0.15f, high), (length * 0.4f, high * 0.9f), (length * 0.6f, high * 1.08f), (length, high * 0.7f)),
            new((0, 0), (0.04f, 1), (length * 0.8f, 0.9f), (length, 0)),
            new((0, 0.1f), (length, 0.3f)),
            (0, Vowel.Ae), (length * 0.5f, Vowel.Ah), (length, Vowel.Ae))
        { Growl = dice.Between(0.4f, 0.7f) });
    }

    /// <summary>Hard breathing after a run: in through the teeth, out through the open mouth.</summary>
    public static float[] Breath(Throat throat, Dice dice)
    {
        float pace = dice.Between(0.44f, 0.56f);
        return throat.Utter(dice, new(pace * 4,
            new((0, 1)),
            new((0, 0), (pace * 0.4f, 0.5f), (pace * 0.9f, 0), (pace * 1.4f, 0.9f), (pace * 2, 0), (pace * 2.4f, 0.5f), (pace * 2.9f, 0),
                (pace * 3.4f, 0.8f), (pace * 4, 0)),
            new((0, 1)),
            (0, Vowel.Ee), (pace * 0.9f, Vowel.Eh), (pace * 1.1f, Vowel.Ah), (pace * 2, Vowel.Ah), (pace * 2.2f, Vowel.Ee),
                (pace * 2.9f, Vowel.Eh), (pace * 3.2f, Vowel.Ah)));
    }

    /// <summary>
    /// One breath let out in jolts. Each has a little arch of pitch of its own; they sink, slow down and turn to air as the breath
    /// runs out, and then it is drawn in again.
    /// </summary>
    public static float[] Laugh(Throat throat, Dice dice)
    {
        int count = dice.Below(4) + 4;
        float at = 0.05f, pace = dice.Between(0.165f, 0.2f), high = dice.Between(1.8f, 2.4f);
        var vowel = dice.Pick(Vowel.Ah, Vowel.Ah, Vowel.Eh, Vowel.Oh);
        List<(float, float)> pitch = [], force = [(0, 0)], air = [(0, 1)];
        List<(float, Vowel)> mouth = [];
        for (int i = 0; i < count; i++, pace *= dice.Between(1.01f, 1.08f))
        {
            float spent = (float)i / count, voiced = dice.About(i == 0 ? 0.12f : 0.085f, 0.2f), leak = 0.15f + 0.35f * spent;
            float note = dice.About(high * (1 - 0.4f * spent), 0.07f), strength = dice.About(0.8f - 0.33f * spent, 0.15f);
            pitch.AddRange([(at, note * 0.88f), (at + voiced * 0.35f, note), (at + voiced, note * 0.74f)]);
            force.AddRange([(at - 0.02f, 0.14f), (at + 0.02f, strength), (at + voiced * 0.7f, strength * 0.6f), (at + voiced, 0.1f)]);
            air.AddRange([(at - 0.01f, 1), (at + 0.02f, leak), (at + voiced * 0.7f, leak + 0.15f), (at + voiced, 1)]);
            mouth.Add((at, Vowel.Between(vowel, Vowel.Uh, dice.Between(0, 0.4f) + 0.6f * spent)));
            at += voiced + pace - 0.085f;
        }

        force.AddRange([(at, 0), (at + 0.1f, 0), (at + 0.28f, 0.22f), (at + 0.42f, 0)]);
        mouth.Add((at + 0.15f, Vowel.Eh));
        return throat.Utter(dice, new(at + 0.48f, new([.. pitch]), new([.. force]), new([.. air]), [.. mouth]) { Growl = 0.12f });
    }
}
