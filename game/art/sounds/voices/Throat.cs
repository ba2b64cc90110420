using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds.Voices;

/// <summary>
/// Whose voice it is: resting pitch in Hz, size of the throat as a factor on its resonances (a woman's is shorter, so higher),
/// and how rough and how breathy it is.
/// </summary>
public sealed record Throat(float Pitch, float Size, float Rasp, float Breath)
{
    public static readonly Throat Deep = new(96, 0.93f, 0.35f, 0.20f);
    public static readonly Throat Plain = new(117, 1.00f, 0.20f, 0.22f);
    public static readonly Throat Hoarse = new(108, 0.97f, 0.75f, 0.40f);
    public static readonly Throat Young = new(141, 1.05f, 0.12f, 0.25f);
    public static readonly Throat Woman = new(208, 1.17f, 0.08f, 0.28f);

    /// <summary>Someone else with a similar voice, for crowds.</summary>
    public Throat Relative(Dice dice) =>
        new(dice.About(Pitch, 0.16f), dice.About(Size, 0.06f), dice.Between(0.1f, 0.7f), dice.About(Breath, 0.5f));
}

/// <summary>
/// What is uttered: pitch as a multiple of the resting pitch, force from 0 (silent) to 1 (shouted), air from 0 (pressed)
/// to 1 (whispered), and the mouth's way through the vowels.
/// </summary>
public sealed record Utterance(float Seconds, Contour Pitch, Contour Force, Contour Air, params (float Time, Vowel Shape)[] Mouth)
{
    /// <summary>Extra roughness of a torn or growled voice.</summary>
    public float Growl { get; init; }

    public Vowel MouthAt(float time)
    {
        int next = 0;
        while (next < Mouth.Length && Mouth[next].Time <= time)
        {
            next++;
        }

        if (next == 0)
        {
            return Mouth[0].Shape;
        }

        if (next == Mouth.Length)
        {
            return Mouth[^1].Shape;
        }

        var (from, to) = (Mouth[next - 1], Mouth[next]);
        return Vowel.Between(from.Shape, to.Shape, (time - from.Time) / (to.Time - from.Time));
    }
}
