using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds.Music.Instruments;

/// <summary>
/// Instruments that sound as long as breath or bow drives them. The whole voice is played in one go: pitch slides and pressure
/// swells run on from note to note, as they do under a real hand.
/// </summary>
public abstract class Sustained : IInstrument
{
    private const int ControlStep = 32;

    /// <summary>Seconds in which pressure builds up, and in which the pitch reaches a new note.</summary>
    protected float Attack { get; init; } = 0.03f;
    protected float Glide { get; init; } = 0.012f;
    /// <summary>Depth of the vibrato in half tones, and its speed. It comes in late on long notes.</summary>
    protected float Vibrato { get; init; } = 0.12f;
    protected float VibratoRate { get; init; } = 5;
    /// <summary>How far the pitch starts below the note.</summary>
    protected float Scoop { get; init; }

    public float[] Play(IReadOnlyList<Note> notes, float seconds, Dice dice)
    {
        float[] sound = Signal.Silence(seconds);
        float pitch = notes.Count > 0 ? notes[0].Pitch : 0, pressure = 0, target = 0, shake = 0, unrest = 0, onset = 1;
        var tone = Tone(dice);
        for (int i = 0, next = 0; i < sound.Length; i++)
        {
            if (i % ControlStep == 0)
            {
                float time = i * Signal.Step;
                if (next < notes.Count && time >= notes[next].Start)
                {
                    if (!notes[next].Bound)
                    {
                        (onset, pitch) = (1, notes[next].Pitch - Scoop);
                    }

                    next++;
                }

                var note = next > 0 ? notes[next - 1] : default;
                float age = time - note.Start, left = note.End - time;
                bool bound = next < notes.Count && notes[next].Bound;
                float way = Math.Clamp(age / Math.Max(note.Length, 0.1f), 0, 1);
                float swell = 0.82f + 0.18f * MathF.Sin(MathF.PI * way);
                // A long note before a rest dies away instead of breaking off.
                if (note.Length > 1 && (next == notes.Count || notes[next].Start > note.End + 0.2f))
                {
                    swell *= 1 - 0.85f * way * way;
                }

                target = left > 0 || bound ? note.Force * swell : 0;
                // Without a bond the tongue or the bow's turn parts a note from the next.
                if (!bound && left < 0.025f)
                {
                    target = 0;
                }

                pitch += (note.Pitch - pitch) * (1 - MathF.Exp(-ControlStep * Signal.Step / Glide));
                shake += VibratoRate * (1 + 0.1f * unrest) * ControlStep * Signal.Step;
                unrest = 0.995f * unrest + 0.05f * dice.Noise();
                onset *= 0.975f;
                float depth = Vibrato * Math.Clamp((age - 0.25f) * 2.5f, 0, 1);
                float wave = MathF.Sin(2 * MathF.PI * shake) * depth;
                tone.Tune(Note.Hertz(pitch + wave + 0.02f * unrest), onset, wave);
            }

            float speed = target > pressure ? Attack : 0.035f;
            pressure += (target - pressure) * Signal.Step / speed * 2;
            if (pressure > 1e-4f)
            {
                sound[i] = tone.Sample(pressure);
            }
        }

        return Finish(sound);
    }

    protected abstract ITone Tone(Dice dice);

    protected virtual float[] Finish(float[] sound) => sound;

    /// <summary>The part that makes the waves.</summary>
    protected interface ITone
    {
        /// <summary>
        /// Onset falls from 1 to 0 just after a note has been struck up anew; wave is the vibrato's present lift in half tones.
        /// </summary>
        void Tune(float frequency, float onset, float wave);

        float Sample(float pressure);
    }
}
