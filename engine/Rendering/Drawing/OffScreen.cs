using Raylib_cs;

namespace Oathfield.Engine.Rendering;

/// <summary>A picture on the graphics card that can be drawn into.</summary>
internal sealed class OffScreen(bool hasDepth = false)
{
    private const PixelFormat Format = PixelFormat.UncompressedR8G8B8A8;

    public uint Framebuffer { get; private set; }

    public uint Texture { get; private set; }

    public int Width { get; private set; }

    public int Height { get; private set; }

    public unsafe void Resize(int width, int height)
    {
        (width, height) = (Math.Max(width, 1), Math.Max(height, 1));
        if ((width, height) == (Width, Height))
        {
            return;
        }

        if (Framebuffer != 0)
        {
            Rlgl.UnloadFramebuffer(Framebuffer);
            Rlgl.UnloadTexture(Texture);
        }

        (Width, Height) = (width, height);
        Texture = Rlgl.LoadTexture(null, width, height, Format, 1);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
        Framebuffer = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(Framebuffer, Texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        if (hasDepth)
        {
            OpenGl.AttachDepth(Framebuffer, width, height);
        }
    }

    /// <summary>Reads the picture back into memory.</summary>
    public unsafe Texture Read()
    {
        int rowLength = Width * 4;
        byte[] pixels = new byte[rowLength * Height];
        byte* stored = (byte*)Rlgl.ReadTexturePixels(Texture, Width, Height, Format);
        for (int row = 0; row < Height; row++)
        {
            new ReadOnlySpan<byte>(stored + row * rowLength, rowLength).CopyTo(pixels.AsSpan((Height - 1 - row) * rowLength));
        }

        Raylib.MemFree(stored);
        return new Texture(Width, Height, pixels);
    }
}
