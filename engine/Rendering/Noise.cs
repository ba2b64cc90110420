namespace Oathfield.Engine.Rendering;

/// <summary>Repeatable randomness: the same place always gives the same value.</summary>
public static class Noise
{
    /// <summary>A value of 0..1 for a pair of whole numbers.</summary>
    public static float At(int x, int y, int seed = 0)
    {
        var h = (uint)((x * 374761393) + (y * 668265263) + (seed * 1442695041));
        h = (h ^ (h >> 13)) * 1274126177;
        h = (h ^ (h >> 16)) * 2246822519;
        return (h ^ (h >> 15)) / (float)uint.MaxValue;
    }

    /// <summary>Smooth noise of 0..1 with hills about one unit wide.</summary>
    public static float Smooth(float x, float y, int seed = 0) => Tiled(x, y, int.MaxValue, seed);

    /// <summary>Smooth noise that repeats after a whole number of units.</summary>
    public static float Tiled(float x, float y, int period, int seed)
    {
        var (left, down) = ((int)MathF.Floor(x), (int)MathF.Floor(y));
        var (u, v) = (Ease(x - left), Ease(y - down));
        var (x0, x1) = (Wrap(left, period), Wrap(left + 1, period));
        var (y0, y1) = (Wrap(down, period), Wrap(down + 1, period));
        return float.Lerp(
            float.Lerp(At(x0, y0, seed), At(x1, y0, seed), u),
            float.Lerp(At(x0, y1, seed), At(x1, y1, seed), u),
            v);
    }

    /// <summary>Several layers of smooth noise, each half as wide and half as strong as the one before.</summary>
    public static float Layered(float x, float y, int layers, int seed = 0)
    {
        var (sum, share, total) = (0f, 1f, 0f);
        for (var i = 0; i < layers; i++)
        {
            sum += share * Smooth(x, y, seed + i);
            total += share;
            (x, y, share) = (x * 2.03f, y * 2.03f, share / 2);
        }

        return sum / total;
    }

    /// <summary>Layered noise that repeats when u or v grows by 1, with so many hills across in its widest layer.</summary>
    public static float LayeredTiles(float u, float v, int across, int layers, int seed)
    {
        var (sum, share, total) = (0f, 1f, 0f);
        for (var i = 0; i < layers; i++, across *= 2, share /= 2)
        {
            sum += share * Tiled((u * across) + (i * 0.37f), (v * across) + (i * 0.61f), across, seed + i);
            total += share;
        }

        return sum / total;
    }

    /// <summary>From 0 to 1 with a gentle start and end; flat outside.</summary>
    public static float Ease(float t)
    {
        t = Math.Clamp(t, 0, 1);
        return t * t * (3 - (2 * t));
    }

    private static int Wrap(int value, int period) => period == int.MaxValue ? value : (value % period + period) % period;
}
