using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
using Raylib_cs;

namespace Oathfield.Engine;

/// <summary>
/// A picture in memory, four bytes a pixel, that goes to the graphics card when it is first drawn and after each
/// <see cref="Apply"/>. <see cref="Pixels"/> begins with the top row; coordinates and colour arrays begin with the bottom row.
/// </summary>
public class Texture
{
    private const int Channels = 4;

    /// <summary>Copies on the card whose textures were collected; only the drawing thread may free them.</summary>
    private static readonly ConcurrentQueue<uint> Abandoned = new();

    private readonly Lazy<byte[]> pixels;
    private CardCopy? copy;
    private int ordered;

    /// <summary>A transparent picture.</summary>
    public Texture(int width, int height)
        : this(width, height, () => new byte[width * height * Channels])
    {
    }

    public Texture(int width, int height, byte[] pixels)
        : this(width, height, () => pixels)
    {
    }

    /// <summary>A picture that is painted when its pixels are first needed.</summary>
    public Texture(int width, int height, Func<byte[]> paint) => (Width, Height, pixels) = (width, height, new(paint));

    public static Texture White { get; } = Filled(2, 2, new Color(1, 1, 1, 1));

    public string Name { get; set; } = "";

    public int Width { get; }

    public int Height { get; }

    /// <summary>Whether it tiles; otherwise its edge is drawn out.</summary>
    public bool Repeats { get; init; }

    /// <summary>For a coat of arms: its charge alone on a transparent ground, as surcoats and horse cloths show it.</summary>
    public Texture? Emblem { get; set; }

    /// <summary>Red, green, blue and alpha of each pixel, top row first.</summary>
    public byte[] Pixels => pixels.Value;

    public bool IsPainted => pixels.IsValueCreated;

    /// <summary>Grows with each <see cref="Apply"/>.</summary>
    public int Version { get; private set; }

    /// <summary>Where it was last found among the coats of arms; only a hint.</summary>
    internal byte ArmsSlot { get; set; }

    /// <summary>The copy on the graphics card, brought up to date. Only while a picture is drawn.</summary>
    internal Texture2D Gpu => (copy ??= new CardCopy()).Of(this);

    public static Texture Filled(int width, int height, Color color) => new(width, height, () =>
    {
        byte[] pixels = new byte[width * height * Channels];
        Write(pixels, color);
        MemoryMarshal.Cast<byte, uint>(pixels.AsSpan()).Fill(BitConverter.ToUInt32(pixels));
        return pixels;
    });

    /// <summary>A picture from a function of u and v (0..1 from the bottom left), painted when first needed.</summary>
    public static Texture Painted(int width, int height, Func<float, float, Color> colorAt, bool repeats = false) =>
        new(width, height, () =>
        {
            byte[] pixels = new byte[width * height * Channels];
            for (int i = 0; i < width * height; i++)
            {
                var (row, column) = Math.DivRem(i, width);
                Write(pixels.AsSpan(i * Channels), colorAt((column + 0.5f) / width, 1 - (row + 0.5f) / height));
            }

            return pixels;
        })
        { Repeats = repeats };

    /// <summary>Has it painted on another core, ahead of its first use, if there is a window to show it.</summary>
    public void Order()
    {
        if (Stage.HasDisplay && !IsPainted && Interlocked.Exchange(ref ordered, 1) == 0)
        {
            Task.Run(() => Pixels);
        }
    }

    /// <summary>Has changed pixels shown.</summary>
    public void Apply() => Version++;

    /// <summary>Places outside the picture read as its nearest edge.</summary>
    public Color GetPixel(int x, int y)
    {
        var pixel = Pixels.AsSpan(Offset(Math.Clamp(x, 0, Width - 1), Math.Clamp(y, 0, Height - 1)), Channels);
        return new Color(pixel[0] / 255f, pixel[1] / 255f, pixel[2] / 255f, pixel[3] / 255f);
    }

    public void SetPixel(int x, int y, Color color)
    {
        if ((uint)x < Width && (uint)y < Height)
        {
            Write(Pixels.AsSpan(Offset(x, y)), color);
        }
    }

    public void SetPixels(ReadOnlySpan<Color> colors)
    {
        for (int i = 0; i < colors.Length; i++)
        {
            SetPixel(i % Width, i / Width, colors[i]);
        }
    }

    /// <summary>An opaque copy of its bottom left corner.</summary>
    public Texture Corner(int width, int height)
    {
        var corner = new Texture(width, height);
        for (int i = 0; i < width * height; i++)
        {
            corner.SetPixel(i % width, i / width, GetPixel(i % width, i / width).WithAlpha(1));
        }

        return corner;
    }

    /// <summary>A smoothly scaled copy.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Texture Resized(int width, int height)
    {
        // Shrinking by much would skip pixels, so it goes in halves.
        if (Width > width * 2 && Height > height * 2)
        {
            return Resized(Width / 2, Height / 2).Resized(width, height);
        }

        byte[] pixels = new byte[width * height * Channels];
        var source = MemoryMarshal.Cast<byte, uint>(Pixels.AsSpan());
        var target = MemoryMarshal.Cast<byte, uint>(pixels.AsSpan());
        var columns = Enumerable.Range(0, width).Select(x => Between(x, width, Width)).ToArray();
        for (int y = 0; y < height; y++)
        {
            var (above, below, down) = Between(y, height, Height);
            for (int x = 0; x < width; x++)
            {
                var (left, right, along) = columns[x];
                var upper = Vector4.Lerp(Weighted(source[above * Width + left]), Weighted(source[above * Width + right]), along);
                var lower = Vector4.Lerp(Weighted(source[below * Width + left]), Weighted(source[below * Width + right]), along);
                target[y * width + x] = Unweighted(Vector4.Lerp(upper, lower, down));
            }
        }

        return new Texture(width, height, pixels) { Name = Name, Repeats = Repeats };
    }

    /// <summary>Without alpha, a file of three bytes a pixel.</summary>
    public unsafe byte[] ToPng(bool alpha = true)
    {
        var format = alpha ? CardCopy.Format : PixelFormat.UncompressedR8G8B8;
        fixed (byte* pixels = alpha ? Pixels : [.. Pixels.Where((_, at) => at % Channels < 3)], kind = ".png"u8)
        {
            var image = new Image { Data = pixels, Width = Width, Height = Height, Mipmaps = 1, Format = format };
            int length;
            byte* file = Raylib.ExportImageToMemory(image, (sbyte*)kind, &length);
            byte[] bytes = new ReadOnlySpan<byte>(file, length).ToArray();
            Raylib.MemFree(file);
            return bytes;
        }
    }

    /// <summary>Frees the copy on the graphics card. The pixels stay, so drawing it again is harmless.</summary>
    public void Release()
    {
        copy?.Abandon();
        copy = null;
    }

    /// <summary>What has been drawn to the screen so far. Only while a picture is drawn.</summary>
    internal static unsafe Texture OfScreen()
    {
        Rlgl.DrawRenderBatchActive();
        var image = Raylib.LoadImageFromScreen();
        byte[] pixels = new ReadOnlySpan<byte>(image.Data, image.Width * image.Height * Channels).ToArray();
        Raylib.UnloadImage(image);
        return new Texture(image.Width, image.Height, pixels);
    }

    internal static void FreeAbandoned()
    {
        while (Abandoned.TryDequeue(out uint id))
        {
            Rlgl.UnloadTexture(id);
        }
    }

    private static (int First, int Second, float Share) Between(int at, int count, int sourceCount)
    {
        float place = Math.Clamp((at + 0.5f) * sourceCount / count - 0.5f, 0, sourceCount - 1);
        return ((int)place, Math.Min((int)place + 1, sourceCount - 1), place - (int)place);
    }

    /// <summary>A pixel weighted by its alpha, so that what is transparent lends no colour to its neighbours.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector4 Weighted(uint pixel)
    {
        var widened = Vector128.WidenLower(Vector128.WidenLower(Vector128.CreateScalar(pixel).AsByte()));
        var channels = Vector128.ConvertToSingle(widened.AsInt32()).AsVector4();
        return (channels with { W = 1 }) * float.MaxNative(channels.W, 0.02f);
    }

    /// <summary>The pixel for a mean of weighted ones.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static uint Unweighted(Vector4 mean)
    {
        var channels = Vector128.ConvertToInt32Native((((mean / mean.W) with { W = mean.W }) + new Vector4(0.5f)).AsVector128());
        var shorts = Vector128.Narrow(channels, channels).AsUInt16();
        return Vector128.Narrow(shorts, shorts).AsUInt32()[0];
    }

    private static void Write(Span<byte> pixel, Color color) =>
        (pixel[0], pixel[1], pixel[2], pixel[3]) = (ToByte(color.R), ToByte(color.G), ToByte(color.B), ToByte(color.A));

    private static byte ToByte(float share) => (byte)(Math.Clamp(share, 0, 1) * 255 + 0.5f);

    private int Offset(int x, int y) => ((Height - 1 - y) * Width + x) * Channels;

    private sealed class CardCopy
    {
        public const PixelFormat Format = PixelFormat.UncompressedR8G8B8A8;

        private Texture2D texture;
        private int version;

        ~CardCopy() => Abandon();

        public Texture2D Of(Texture owner)
        {
            if (texture.Id == 0 || version != owner.Version)
            {
                version = owner.Version;
                Upload(owner);
            }

            return texture;
        }

        public void Abandon()
        {
            if (texture.Id != 0)
            {
                Abandoned.Enqueue(texture.Id);
                texture.Id = 0;
            }
        }

        private unsafe void Upload(Texture owner)
        {
            var (id, levels) = (texture.Id, 1);
            fixed (byte* pixels = owner.Pixels)
            {
                if (id == 0)
                {
                    id = Rlgl.LoadTexture(pixels, owner.Width, owner.Height, Format, 1);
                }
                else
                {
                    Rlgl.UpdateTexture(id, 0, 0, owner.Width, owner.Height, Format, pixels);
                }
            }

            Rlgl.GenTextureMipmaps(id, owner.Width, owner.Height, Format, &levels);
            int wrap = owner.Repeats ? Rlgl.TEXTURE_WRAP_REPEAT : Rlgl.TEXTURE_WRAP_CLAMP;
            Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_S, wrap);
            Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_T, wrap);
            Rlgl.TextureParameters(id, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_MIP_LINEAR);
            Rlgl.TextureParameters(id, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);

            texture = new Texture2D { Id = id, Width = owner.Width, Height = owner.Height, Mipmaps = levels, Format = Format };
        }
    }
}
