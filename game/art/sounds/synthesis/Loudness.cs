namespace Oathfield.Art.Sounds.Synthesis;

/// <summary>
/// How loud a sound seems: its power after the ear's own weighting (less bass, more of the upper middle), over spans
/// of the length that the ear adds up. In decibels below full scale.
/// </summary>
public static class Loudness
{
    private const float Span = 0.2f;
    private const float Silence = -100;

    /// <summary>The loudest moment: right for blows and cries.</summary>
    public static float Moment(ReadOnlySpan<float[]> channels) => Spans(channels).Max();

    /// <summary>The average over everything but the pauses: right for music and for what lies under a scene.</summary>
    public static float Average(ReadOnlySpan<float[]> channels)
    {
        var spans = Spans(channels);
        float gate = spans.Max() - 15;
        return Decibel(spans.Where(span => span > gate).Average(span => MathF.Pow(10, span / 10)));
    }

    private static List<float> Spans(ReadOnlySpan<float[]> channels)
    {
        int length = Signal.Count(Span), hop = length / 8;
        float[] energy = new float[channels[0].Length / hop + 1];
        foreach (float[] channel in channels)
        {
            var bass = new Filter(60, 0.5f);
            var treble = new Filter(1700, 0.707f);
            for (int i = 0; i < channel.Length; i++)
            {
                float full = bass.High(channel[i]);
                float heard = full + 0.58f * treble.High(full);
                energy[i / hop] += heard * heard;
            }
        }

        var spans = new List<float>();
        for (int start = -7; start < energy.Length; start++)
        {
            float sum = 0;
            for (int k = Math.Max(0, start); k < Math.Min(energy.Length, start + 8); k++)
            {
                sum += energy[k];
            }

            spans.Add(Decibel(sum / length));
        }

        return spans;
    }

    public static float Decibel(float power) => power < 1e-10f ? Silence : 10 * MathF.Log10(power);

    public static float Factor(float decibels) => MathF.Pow(10, decibels / 20);
}
