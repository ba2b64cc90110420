using Raylib_cs;

namespace Oathfield.Engine.Rendering;

/// <summary>The bone matrices of every figure in view, in one float texture that the vertex shader reads.</summary>
public sealed class BonePalette
{
    /// <summary>In place of an offset: a rigid thing that somebody carries, so that no snow settles on it.</summary>
    public const int Carried = -1;

    private const int Width = 1024;
    private const int TexelsPerBone = 3;

    private Vector4[] _texels = new Vector4[Width * 16];
    private uint _texture;
    private int _textureRows;
    private int _count;

    /// <summary>Forgets the last frame. Offset 0 stays free: it marks a rigid instance.</summary>
    public void Clear() => _count = TexelsPerBone;

    /// <summary>Stores matrices from rest to pose; returns the offset that the figure's instances carry.</summary>
    public int Add(ReadOnlySpan<Matrix4x4> bones)
    {
        var offset = _count;
        _count += bones.Length * TexelsPerBone;
        while (_count > _texels.Length)
        {
            Array.Resize(ref _texels, _texels.Length * 2);
        }

        var texels = _texels.AsSpan(offset);
        for (var i = 0; i < bones.Length; i++)
        {
            var rows = Matrix4x4.Transpose(bones[i]);
            texels[i * 3] = rows.X;
            texels[(i * 3) + 1] = rows.Y;
            texels[(i * 3) + 2] = rows.Z;
        }

        return offset;
    }

    internal unsafe uint Upload()
    {
        var rows = (_count + Width - 1) / Width;
        fixed (Vector4* texels = _texels)
        {
            if (rows > _textureRows)
            {
                Rlgl.UnloadTexture(_texture);
                _textureRows = _texels.Length / Width;
                _texture = Rlgl.LoadTexture(
                    texels, Width, _textureRows, PixelFormat.UncompressedR32G32B32A32, 1);
            }
            else
            {
                Rlgl.UpdateTexture(
                    _texture, 0, 0, Width, rows, PixelFormat.UncompressedR32G32B32A32, texels);
            }
        }

        return _texture;
    }
}
