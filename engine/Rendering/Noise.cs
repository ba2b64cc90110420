using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Oathfield.Engine.Rendering;

/// <summary>Repeatable randomness: the same place always gives the same value.</summary>
public static class Noise
{
    private const int Endless = int.MaxValue;
    private const uint AcrossFactor = 374761393, UpFactor = 668265263, SeedFactor = 1442695041;
    private const uint FirstMix = 1274126177, SecondMix = 2246822519;

    /// <summary>A value of 0..1 for a pair of whole numbers.</summary>
    public static float At(int x, int y, int seed = 0)
    {
        uint h = (uint)x * AcrossFactor + (uint)y * UpFactor + (uint)seed * SeedFactor;
        h = (h ^ (h >> 13)) * FirstMix;
        h = (h ^ (h >> 16)) * SecondMix;
        return (h ^ (h >> 15)) / (float)uint.MaxValue;
    }

    /// <summary>Smooth noise of 0..1 with hills about one unit wide.</summary>
    public static float Smooth(float x, float y, int seed = 0) => Tiled(x, y, Endless, Endless, seed);

    /// <summary>Smooth noise that repeats after a whole number of units.</summary>
    public static float Tiled(float x, float y, int period, int seed) => Tiled(x, y, period, period, seed);

    /// <summary>The same with a period for each direction.</summary>
    /// <remarks>A land takes tens of millions of these while the player waits, too soon for the compiler to find that out itself.</remarks>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static float Tiled(float x, float y, int periodX, int periodY, int seed)
    {
        var (left, down) = (float.ConvertToIntegerNative<int>(MathF.Floor(x)), float.ConvertToIntegerNative<int>(MathF.Floor(y)));
        var (u, v) = (Ease(x - left), Ease(y - down));
        var ((x0, x1), (y0, y1)) = (Neighbours(left, periodX), Neighbours(down, periodY));

        // What At gives, for the four corners at once.
        var h = Vector128.Create(x0, x1, x0, x1).AsUInt32() * AcrossFactor + Vector128.Create(y0, y0, y1, y1).AsUInt32() * UpFactor
            + Vector128.Create((uint)seed * SeedFactor);
        h = (h ^ (h >> 13)) * FirstMix;
        h = (h ^ (h >> 16)) * SecondMix;
        var corners = Vector128.ConvertToSingle(h ^ (h >> 15)) / uint.MaxValue;
        return float.Lerp(float.Lerp(corners[0], corners[1], u), float.Lerp(corners[2], corners[3], u), v);
    }

    /// <summary>Several layers of smooth noise, each half as wide and half as strong as the one before.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static float Layered(float x, float y, int layers, int seed = 0)
    {
        var (sum, share, total) = (0f, 1f, 0f);
        for (int i = 0; i < layers; i++)
        {
            sum += share * Smooth(x, y, seed + i);
            total += share;
            (x, y, share) = (x * 2.03f, y * 2.03f, share / 2);
        }

        return sum / total;
    }

    /// <summary>Layered noise that repeats when u or v grows by 1, with so many hills across in its widest layer.</summary>
    public static float LayeredTiles(float u, float v, int across, int layers, int seed) =>
        LayeredTiles(u, v, across, across, layers, seed);

    /// <summary>The same with hills that are not round.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static float LayeredTiles(float u, float v, int across, int up, int layers, int seed)
    {
        var (sum, share, total) = (0f, 1f, 0f);
        for (int i = 0; i < layers; i++, across *= 2, up *= 2, share /= 2)
        {
            sum += share * Tiled(u * across + i * 0.37f, v * up + i * 0.61f, across, up, seed + i);
            total += share;
        }

        return sum / total;
    }

    /// <summary>From 0 to 1 with a gentle start and end; flat outside.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static float Ease(float t)
    {
        t = Math.Clamp(t, 0, 1);
        return t * t * (3 - 2 * t);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static (int Own, int Next) Neighbours(int cell, int period)
    {
        if (period == Endless)
        {
            return (cell, cell + 1);
        }

        int rest = cell % period;
        int own = rest < 0 ? rest + period : rest;
        return (own, own + 1 == period ? 0 : own + 1);
    }
}
