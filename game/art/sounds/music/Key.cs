namespace Oathfield.Art.Sounds.Music;

/// <summary>A church mode on its ground note, such as D dorian. Degree 1 is the ground note itself.</summary>
public sealed record Key(string Name, int Ground, int[] HalfTones)
{
    private static readonly Dictionary<string, int[]> Kinds = new()
    {
        ["dorian"] = [0, 2, 3, 5, 7, 9, 10],
        ["mixolydian"] = [0, 2, 4, 5, 7, 9, 10],
        ["aeolian"] = [0, 2, 3, 5, 7, 8, 10],
    };

    /// <summary>Reads "D" and "dorian". The ground note lies in the octave above middle C.</summary>
    public static Key Read(string ground, string kind) =>
        new($"{ground} {kind}", 60 + "C D EF G A B".IndexOf(ground[0], StringComparison.Ordinal) + (ground.EndsWith('b') ? -1 : 0),
            Kinds[kind]);

    /// <summary>The pitch of a degree. Degrees go on beyond 7 and below 1 into the neighbouring octaves.</summary>
    public int Pitch(int degree)
    {
        int octave = (int)MathF.Floor((degree - 1) / 7f);
        return Ground + 12 * octave + HalfTones[degree - 1 - 7 * octave];
    }

    public bool Holds(int pitch) => HalfTones.Contains(((pitch - Ground) % 12 + 12) % 12);
}
