/*
 * Turns a score into one flat list of tones. Of walks through the form part by part, Expand
 * repeats each voice's line until its part is full, and Pitches turns each sign into one or more
 * pitches using the chord of the moment. Times stay in steps, counted from the start of the piece.
 * The list is grouped by part and voice, not sorted by time.
 */
using Oathfield.Art.Sounds.Music.Instruments;

namespace Oathfield.Art.Sounds.Music;

/// <summary>A note of the arrangement, still in steps of the score. Pitch is the stroke for drums.</summary>
public readonly record struct Tone(Voice Voice, float Step, float Length, int Pitch, float Force, bool Turned, int Chord, int Pass);

/// <summary>The score with its parts in playing order and its patterns turned into notes.</summary>
public sealed record Arrangement(Score Score, IReadOnlyList<Tone> Tones, int Bars)
{
    /// <summary>
    /// Each letter stands at the index of its distance in ChordDegrees; the two must change
    /// together. T and F are t and f seven degrees higher.
    /// </summary>
    private const string ChordPlaces = "rtfoTF";
    private static readonly int[] ChordDegrees = [0, 2, 4, 7, 9, 11];

    public static Arrangement Of(Score score)
    {
        var tones = new List<Tone>();
        var passes = new Dictionary<string, int>();
        int bars = 0;
        foreach (string name in score.Form)
        {
            var part = score.Parts[name];
            // Counts from 1 for each name: in the form A B A, the second A is pass 2.
            int pass = passes[name] = passes.GetValueOrDefault(name) + 1;
            foreach (var voice in score.Voices)
            {
                if (part.Lines.TryGetValue(voice.Name, out var line))
                {
                    // AddRange runs the lazy query at once, while bars still holds the start of
                    // this part. Run later, it would see the increased count.
                    tones.AddRange(Expand(score, part, voice, line, pass)
                        .Select(tone => tone with { Step = tone.Step + bars * score.BarSteps }));
                }
            }

            bars += part.Bars;
        }

        return new(score, tones, bars);
    }

    private static IEnumerable<Tone> Expand(Score score, Part part, Voice voice, Line line, int pass)
    {
        float end = part.Bars * score.BarSteps;
        // line.Steps must be above zero, or the loop never moves on.
        for (float start = 0; start < end; start += line.Steps)
        {
            foreach (var sign in line.Signs)
            {
                // A sign is cut at the end of the part: with 32 steps, one of length 4 starting at
                // 30 keeps 2.
                float step = start + sign.Start, length = Math.Min(sign.Length, end - step);
                // Ends the whole line, not just this sign, so signs must stand in order of Start.
                if (length <= 0)
                {
                    yield break;
                }

                int chord = part.ChordAt(step, score.BarSteps);
                float force = part.Force * (sign.Strong ? 1.25f : 1);
                foreach (int pitch in Pitches(score.Key, voice, sign, chord))
                {
                    yield return new(voice, step, length, pitch, force, sign.Turned, chord, pass);
                }
            }
        }
    }

    private static IEnumerable<int> Pitches(Key key, Voice voice, Sign sign, int chord)
    {
        // Drums come first because their letters overlap with the chord letters: t is the edge
        // here but a chord tone below.
        if (voice.IsDrum())
        {
            return [sign.Name switch { 'D' => Drum.Middle, 't' => Drum.Edge, _ => Drum.Touch }];
        }

        int lift = 12 * (voice.Octave + sign.Octave);
        // Digits are degrees of the key and ignore the chord.
        if (char.IsDigit(sign.Name))
        {
            return [key.Pitch(sign.Name - '0') + lift + (sign.Raised ? 1 : 0)];
        }

        // Chords on the upper degrees lie below the ground note, so that the accompaniment stays in one place.
        int root = chord > 4 ? chord - 7 : chord;
        // The sign x sounds the first five chord places together, and b lies an octave below the
        // chord's own degree. Any other letter must occur in ChordPlaces, or the index of -1
        // throws. On chord 5 the root is -2, the fifth degree one octave down.
        return sign.Name switch
        {
            'x' => ChordDegrees[..5].Select(degree => key.Pitch(root + degree) + lift),
            'b' => [key.Pitch(chord - 7) + lift],
            _ => [key.Pitch(root + ChordDegrees[ChordPlaces.IndexOf(sign.Name, StringComparison.Ordinal)]) + lift],
        };
    }
}
