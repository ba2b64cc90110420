namespace Oathfield.Art.Sounds.Voices;

/// <summary>A shape of the mouth, as the three lowest resonances it gives a grown man's throat.</summary>
public readonly record struct Vowel(float First, float Second, float Third)
{
    public static readonly Vowel Ah = new(730, 1090, 2440);
    public static readonly Vowel Ae = new(660, 1720, 2410);
    public static readonly Vowel Eh = new(530, 1840, 2480);
    public static readonly Vowel Ee = new(280, 2250, 2950);
    public static readonly Vowel Oh = new(560, 850, 2410);
    public static readonly Vowel Oo = new(310, 870, 2240);
    public static readonly Vowel Uh = new(620, 1190, 2390);
    /// <summary>The tongue drawn back, as in an r: the third resonance drops close to the second.</summary>
    public static readonly Vowel Er = new(430, 1250, 1620);

    public static Vowel Between(Vowel from, Vowel to, float way) => new(
        from.First + (to.First - from.First) * way,
        from.Second + (to.Second - from.Second) * way,
        from.Third + (to.Third - from.Third) * way);
}
