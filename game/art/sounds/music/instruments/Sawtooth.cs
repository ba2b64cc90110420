namespace Oathfield.Art.Sounds.Music.Instruments;

/// <summary>
/// A wave that climbs evenly and falls at once: the motion of a bowed string and of a beating reed.
/// The fall is spread over two samples, or high notes would bring false low tones with them.
/// </summary>
internal struct Sawtooth(float start)
{
    private float phase = start;

    public float Next(float step)
    {
        phase += step;
        if (phase >= 1)
        {
            phase -= 1;
        }

        float value = 2 * phase - 1;
        if (phase < step)
        {
            float after = phase / step;
            value -= 2 * after - after * after - 1;
        }
        else if (phase > 1 - step)
        {
            float before = (phase - 1) / step;
            value -= before * before + 2 * before + 1;
        }

        return value;
    }
}
