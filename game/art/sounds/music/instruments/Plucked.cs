using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds.Music.Instruments;

/// <summary>
/// Plucked strings. The push of the finger runs up and down the string and loses a little at each turn, most of it treble:
/// a delay as long as one swing, fed back through a gentle filter.
/// </summary>
public sealed class Plucked : IInstrument
{
    private const float TrebleTone = 3000;

    /// <summary>Seconds until A at 220 Hz, and until its treble, has fallen by 60 dB.</summary>
    public required float Fade { get; init; }
    public required float TrebleFade { get; init; }
    /// <summary>Milliseconds of the finger's push: flesh is soft, a quill is hard.</summary>
    public required float Finger { get; init; }
    /// <summary>Where the string is plucked, as a part of its length.</summary>
    public required float Place { get; init; }
    /// <summary>How long a note sounds on after its written end, while nothing stops the string.</summary>
    public required float After { get; init; }
    public required Body Body { get; init; }

    public static readonly Plucked Lute = new()
    { Fade = 3.2f, TrebleFade = 0.45f, Finger = 0.36f, Place = 0.15f, After = 0.9f, Body = Body.Lute };
    public static readonly Plucked Psaltery = new()
    { Fade = 5.5f, TrebleFade = 1.6f, Finger = 0.25f, Place = 0.11f, After = 2.2f, Body = Body.Psaltery };

    public float[] Play(IReadOnlyList<Note> notes, float seconds, Dice dice)
    {
        float[] strings = Signal.Silence(seconds);
        foreach (var note in notes)
        {
            // Lute and psaltery have their strings in pairs that are never quite in tune.
            float cents = dice.Between(0.8f, 2.2f) * 0.01f;
            Pluck(strings, note with { Pitch = note.Pitch - cents, Force = note.Force * 0.6f }, dice);
            Pluck(strings, note with
            {
                Pitch = note.Pitch + cents,
                Force = note.Force * 0.45f,
                Start = note.Start + dice.Between(0.001f, 0.004f)
            }, dice);
        }

        return Body.Sound(strings);
    }

    private void Pluck(float[] strings, Note note, Dice dice)
    {
        float frequency = note.Frequency;
        float fade = Fade * MathF.Sqrt(220 / frequency);
        float pass = Dullness(frequency, TrebleFade);
        float keep = MathF.Pow(10, -3 / (frequency * fade));
        float period = Signal.Rate / frequency - pass / (1 - pass);
        int whole = (int)(period - 0.3f);
        float rest = period - whole, tune = (1 - rest) / (1 + rest);

        float[] push = Impact.Push(dice.About(Finger, 0.15f) * (1.4f - 0.5f * note.Force));
        float place = dice.About(Place, 0.12f) * period;
        float[] swing = new float[whole];
        int start = Signal.Count(note.Start), count = Math.Min(Signal.Count(note.Length + After), strings.Length - start);
        int release = Signal.Count(Math.Min(0.12f, After * 0.6f));
        float dull = 0, tuned = 0, before = 0;
        for (int i = 0, turn = 0; i < count; i++)
        {
            dull += (1 - pass) * (swing[turn] - dull);
            tuned = tune * dull + before - tune * tuned;
            before = dull;
            float value = tuned * keep + 1e-18f;
            // The push leaves in both directions; what is turned round at the near end follows upside down.
            if (i < push.Length)
            {
                value += push[i];
            }

            int mirrored = i - (int)place;
            if (mirrored >= 0 && mirrored < push.Length)
            {
                value -= push[mirrored];
            }

            swing[turn] = value;
            if (++turn == whole)
            {
                turn = 0;
            }

            float stop = count - i < release ? (float)(count - i) / release : 1;
            strings[start + i] += value * note.Force * stop * 8;
        }
    }

    /// <summary>The filter share at which a tone of 3 kHz fades in the wanted time, given how often it passes the filter.</summary>
    private static float Dullness(float frequency, float seconds)
    {
        float kept = MathF.Pow(10, -6 / (frequency * seconds));
        float need = (1 / kept - 1) / (2 * (1 - MathF.Cos(2 * MathF.PI * TrebleTone / Signal.Rate)));
        return need < 1e-4f ? need : (2 * need + 1 - MathF.Sqrt(4 * need + 1)) / (2 * need);
    }
}
