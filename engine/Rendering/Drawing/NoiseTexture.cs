namespace Oathfield.Engine.Rendering;

/// <summary>
/// Smooth random hills that repeat without a seam. Red holds the height, green and blue its slope, alpha a second,
/// coarser height. The shaders read it stretched and scaled for grain, folds, stains, clouds and waves, and its
/// smaller copies make all of them fade with distance instead of flickering.
/// </summary>
internal static class NoiseTexture
{
    private const int Size = 256;

    public static Texture Paint()
    {
        float[] fine = Hills(firstPeriod: 16, octaves: 4, seed: 1);
        float[] coarse = Hills(firstPeriod: 4, octaves: 5, seed: 2);
        byte[] pixels = new byte[Size * Size * 4];
        for (int y = 0; y < Size; y++)
        {
            for (int x = 0; x < Size; x++)
            {
                int i = y * Size + x;
                float right = fine[y * Size + (x + 1) % Size];
                float up = fine[(y + 1) % Size * Size + x];
                pixels[i * 4] = ToByte(fine[i]);
                pixels[i * 4 + 1] = ToByte(0.5f + (right - fine[i]) * 6);
                pixels[i * 4 + 2] = ToByte(0.5f + (up - fine[i]) * 6);
                pixels[i * 4 + 3] = ToByte(coarse[i]);
            }
        }

        return new Texture(Size, Size, pixels) { Repeats = true };
    }

    private static float[] Hills(int firstPeriod, int octaves, int seed)
    {
        float[] heights = new float[Size * Size];
        for (int i = 0; i < heights.Length; i++)
        {
            var (y, x) = Math.DivRem(i, Size);
            int period = firstPeriod;
            float share = 0.5f;
            for (int octave = 0; octave < octaves; octave++)
            {
                float scale = period / (float)Size;
                heights[i] += share * Noise.Tiled(x * scale, y * scale, period, seed + octave);
                period *= 2;
                share /= 2;
            }
        }

        // Stretched to the full range, so that a shader can count on 0..1.
        float low = heights.Min();
        float high = heights.Max();
        return Array.ConvertAll(heights, height => (height - low) / (high - low));
    }

    private static byte ToByte(float value) => (byte)Math.Clamp(value * 255, 0, 255);
}
