using System.Runtime.Intrinsics;

namespace Oathfield.Engine.Rendering;

/// <summary>A colour as a painter would pick it (sRGB), written as 0xRRGGBB.</summary>
public readonly record struct Colour
{
    public static readonly Colour White = 0xFFFFFF;

    public Colour(byte r, byte g, byte b) => Packed = (uint)(r | (g << 8) | (b << 16));

    private Colour(Vector4 bytes) =>
        Packed = (uint)Vector128.Dot(Vector128.ConvertToInt32Native(bytes.AsVector128()), Vector128.Create(1, 1 << 8, 1 << 16, 0));

    public byte R => (byte)Packed;

    public byte G => (byte)(Packed >> 8);

    public byte B => (byte)(Packed >> 16);

    /// <summary>Red in the lowest byte. One word is much quicker to hand around than three bytes.</summary>
    internal uint Packed { get; }

    public static implicit operator Colour(int hex) => new((byte)(hex >> 16), (byte)(hex >> 8), (byte)hex);

    public static implicit operator Colour(Color color) => new(Vector4.ClampNative(color.Channels, Vector4.Zero, Vector4.One) * 255);

    public Color ToColor(float alpha = 1) => new(R / 255f, G / 255f, B / 255f, alpha);

    public Colour Mix(Colour other, float share) => new(
        (byte)float.Lerp(R, other.R, share),
        (byte)float.Lerp(G, other.G, share),
        (byte)float.Lerp(B, other.B, share));

    public Colour Shade(float factor) => new(Scale(R, factor), Scale(G, factor), Scale(B, factor));

    /// <summary>The amount of light. The shaders work with squared values and take the root at the end.</summary>
    public Vector3 Light(float strength = 1) => new Vector3(R * R, G * G, B * B) * (strength / (255f * 255f));

    private static byte Scale(byte value, float factor) => (byte)Math.Clamp(value * factor, 0, 255);
}
