namespace Oathfield.Art.Sounds.Music;

/// <summary>
/// One note as it is played: when, how long, which pitch in half tones (69 is A at 440 Hz), how strongly, and whether it is bound to the
/// one before.
/// </summary>
public readonly record struct Note(float Start, float Length, float Pitch, float Force, bool Bound = false)
{
    public float End => Start + Length;

    public float Frequency => Hertz(Pitch);

    public static float Hertz(float pitch) => 440 * MathF.Pow(2, (pitch - 69) / 12);
}
