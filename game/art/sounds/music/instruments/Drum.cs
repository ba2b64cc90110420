using Oathfield.Art.Sounds.Effects;
using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds.Music.Instruments;

/// <summary>
/// A skin over a frame. The pitch of a note only tells the stroke: 0 the full sound of the middle, 1 the sharp edge,
/// 2 a light touch. Each stroke exists in a few takes, so that a roll never repeats itself exactly.
/// </summary>
public sealed class Drum(float tone, float depth, float fade) : IInstrument
{
    private const int Takes = 5;

    public const int Middle = 0, Edge = 1, Touch = 2;

    public static readonly Drum Frame = new(92, 0.5f, 0.34f);
    public static readonly Drum War = new(56, 1, 0.75f);

    public float[] Play(IReadOnlyList<Note> notes, float seconds, Dice dice)
    {
        float[][][] strokes =
            [.. new[] { Middle, Edge, Touch }.Select(kind => Enumerable.Range(0, Takes).Select(_ => Stroke(dice, kind)).ToArray())];
        float[] track = Signal.Silence(seconds);
        foreach (var note in notes)
        {
            track.Mix(strokes[(int)note.Pitch][dice.Below(Takes)], note.Start, note.Force);
        }

        return track;
    }

    public float[] Stroke(Dice dice, int kind)
    {
        var skin = Resonance.Of(dice, tone * (kind == Middle ? 1 : 1.9f), Shape.Skin,
            new(0.02f, 6.91f / fade * (kind == Middle ? 1 : 3.5f)), kind == Middle ? 0.6f : 0.25f);
        float[] ring = Impact.Push(kind == Middle ? 3.5f : 0.8f).Ring(skin, fade * 1.3f).Level();
        float[] sound = Signal.Silence(fade * 1.4f).Mix(ring, 0, kind == Middle ? 0.6f : 0.5f);
        return kind switch
        {
            Middle => sound.Mix(Layers.Thump(dice, tone, fade * 0.8f), 0, 0.6f * depth)
                .Mix(Layers.Burst(dice, 800, 0.5f, 0.001f, 0.05f), 0, 0.3f),
            Edge => sound.Mix(Layers.Burst(dice, 2300, 0.6f, 0.0006f, 0.05f), 0, 0.4f),
            _ => sound.Gain(0.55f).Mix(Layers.Burst(dice, 3300, 0.7f, 0.001f, 0.035f), 0, 0.22f),
        };
    }
}
