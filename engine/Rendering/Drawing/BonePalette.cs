using System.Runtime.InteropServices;
using Raylib_cs;

namespace Oathfield.Engine.Rendering;

/// <summary>What takes a corner from the resting art to its pose: a turn about the model's origin, then a shift. Two texels.</summary>
[StructLayout(LayoutKind.Sequential, Size = 32)]
public readonly record struct BoneMove(Quaternion Turn, Vector3 Shift)
{
    public Matrix4x4 Matrix => Matrix4x4.CreateFromQuaternion(Turn) with { Translation = Shift };
}

/// <summary>The bones of every figure in view, in one float texture that the vertex shader reads.</summary>
public sealed class BonePalette
{
    /// <summary>In place of an offset: a rigid thing that somebody carries, so that no snow settles on it.</summary>
    public const int Carried = -1;

    private const int Width = 1024;
    private const int TexelsPerBone = 2;

    private Vector4[] texels = new Vector4[Width * 16];
    private uint texture;
    private int textureRows;
    private int count;

    /// <summary>In bytes.</summary>
    public int Size => count * sizeof(float) * 4;

    /// <summary>Forgets the last frame. Offset 0 stays free: it marks a rigid instance.</summary>
    public void Clear() => count = TexelsPerBone;

    /// <summary>Makes room for so many bones; returns the offset that the figure's instances carry.</summary>
    public int Add(int bones)
    {
        int offset = count;
        count += bones * TexelsPerBone;
        while (count > texels.Length)
        {
            Array.Resize(ref texels, texels.Length * 2);
        }

        return offset;
    }

    /// <summary>The bones from an offset on.</summary>
    public Span<BoneMove> At(int offset) => MemoryMarshal.Cast<Vector4, BoneMove>(texels.AsSpan(offset..count));

    internal unsafe uint Upload()
    {
        int rows = (count + Width - 1) / Width;
        fixed (Vector4* texels = this.texels)
        {
            if (rows > textureRows)
            {
                Rlgl.UnloadTexture(texture);
                textureRows = this.texels.Length / Width;
                texture = Rlgl.LoadTexture(
                    texels, Width, textureRows, PixelFormat.UncompressedR32G32B32A32, 1);
            }
            else
            {
                Rlgl.UpdateTexture(
                    texture, 0, 0, Width, rows, PixelFormat.UncompressedR32G32B32A32, texels);
            }
        }

        return texture;
    }
}
