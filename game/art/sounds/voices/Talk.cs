using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds.Voices;

/// <summary>
/// Talk without words. What makes it pass for speech is its rhythm and its consonants: a strong syllable and a few weak ones to a
/// word, closures and hisses between the vowels, and a pitch that sinks through the phrase and sometimes rises to ask.
/// </summary>
internal sealed class Talk
{
    /// <summary>The lips, the tip of the tongue and its back, as where the second resonance points while they close.</summary>
    private static readonly Vowel[] Closures = [new(250, 800, 2100), new(260, 1750, 2700), new(270, 2050, 2350)];

    private static readonly Consonant[] Consonants =
    [
        new(0.07f, Voice: 0, Hiss: 0.02f, Hertz: 3200), // t, k
        new(0.05f, Voice: 0.06f, Hiss: 0.012f, Hertz: 1500), // b, d
        new(0.1f, Voice: 0, Hiss: 0.1f, Hertz: 5200), // s
        new(0.09f, Voice: 0, Hiss: 0.09f, Hertz: 2900), // sh
        new(0.06f, Voice: 0.2f), // m, n
        new(0.045f, Voice: 0.26f), // l, w
    ];

    private readonly Dice dice;
    private readonly List<(float, float)> pitch = [], force = [(0, 0)];
    private readonly List<(float, Vowel)> mouth = [];
    private readonly List<(float At, Consonant Kind)> hisses = [];
    private float at = 0.02f;

    private Talk(Dice dice) => this.dice = dice;

    public static float[] Phrase(Throat throat, Dice dice)
    {
        var talk = new Talk(dice);
        int words = dice.Below(4) + 2;
        float pace = dice.About(1, 0.18f), lively = dice.Between(0.12f, 0.4f);
        for (int word = 0; word < words; word++)
        {
            float line = 1.15f - 0.22f * word / words;
            talk.Syllable(0.13f * pace, 0.55f, line, line * (1 + dice.About(lively, 0.6f)));
            for (int weak = dice.Below(3); weak > 0; weak--)
            {
                talk.Syllable(0.065f * pace, 0.34f, line * 1.04f, line * 0.96f);
            }
        }

        talk.Syllable(0.2f * pace, 0.4f, 0.98f, dice.Chance(0.25f) ? 1.45f : 0.72f);
        return talk.Say(throat);
    }

    private void Syllable(float seconds, float strength, float from, float to)
    {
        var consonant = dice.Pick<Consonant>(Consonants);
        var closure = dice.Pick<Vowel>(Closures);
        force.AddRange([(at + 0.015f, consonant.Voice), (at + consonant.Seconds, consonant.Voice)]);
        mouth.AddRange([(at + 0.015f, closure), (at + consonant.Seconds, closure)]);
        at += consonant.Seconds;
        if (consonant.Hiss > 0)
        {
            hisses.Add((at - consonant.Hiss, consonant));
        }

        // A short vowel never gets far from the mouth's rest.
        var vowel = dice.Pick(Vowel.Ah, Vowel.Ae, Vowel.Eh, Vowel.Ee, Vowel.Oh, Vowel.Oo);
        vowel = Vowel.Between(Vowel.Uh, vowel, Math.Min(1, seconds * 8));
        (seconds, strength) = (dice.About(seconds, 0.25f), dice.About(strength, 0.2f));
        pitch.AddRange([(at, from), (at + seconds, to)]);
        force.AddRange([(at + seconds * 0.25f, strength), (at + seconds, strength * 0.7f)]);
        mouth.AddRange([(at + seconds * 0.4f, vowel), (at + seconds * 0.8f, vowel)]);
        at += seconds;
    }

    private float[] Say(Throat throat)
    {
        force.Add((at + 0.07f, 0));
        var air = new Contour((at - 0.2f, 0.12f), (at, 0.5f));
        float[] voice = throat.Utter(dice, new(at + 0.1f, new([.. pitch]), new([.. force]), air, [.. mouth]));
        foreach (var (start, kind) in hisses)
        {
            var swell = Envelope.Swell(kind.Hiss * 0.3f, kind.Hiss * 0.3f, kind.Hiss * 0.4f);
            voice.Mix(Noise.White(dice, kind.Hiss).BandPass(kind.Hertz * throat.Size, 2).Shape(swell).Level(), start, 0.16f);
        }

        return voice;
    }

    /// <param name="Voice">How much of the voice goes on through it.</param>
    /// <param name="Hiss">The seconds of noise at its end.</param>
    private readonly record struct Consonant(float Seconds, float Voice, float Hiss = 0, float Hertz = 0);
}
