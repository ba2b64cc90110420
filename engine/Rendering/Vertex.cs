using System.Runtime.InteropServices;

namespace Oathfield.Engine.Rendering;

/// <summary>32 bytes a corner, the same for everything that is drawn.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 1)]
public readonly record struct Vertex
{
    public const int Size = 32;

    public Vector3 Position { get; init; }

    /// <summary>Direction in three signed bytes; the fourth says how far the wind moves this corner.</summary>
    public uint Normal { get; init; }

    /// <summary>Colour in three bytes; the fourth is how open the corner is to the sky.</summary>
    public uint Colour { get; init; }

    /// <summary>First bone, second bone, share of the second bone, surface number.</summary>
    public uint Binding { get; init; }

    /// <summary>Place on the surface in metres, along and up: the shader lays its pattern by it.</summary>
    public Vector2 Pattern { get; init; }

    public static uint Pack(byte x, byte y, byte z, byte w) => (uint)(x | y << 8 | z << 16 | w << 24);

    public static uint PackNormal(Vector3 normal, float sway) =>
        Pack(Signed(normal.X), Signed(normal.Y), Signed(normal.Z), Signed(sway));

    /// <summary>The same corner after its mesh was moved, turned and scaled.</summary>
    public Vertex Placed(in Matrix4x4 world)
    {
        var normal = new Vector3((sbyte)Normal, (sbyte)(Normal >> 8), (sbyte)(Normal >> 16));
        normal = Vector3.Normalize(Vector3.TransformNormal(normal, world));
        return this with { Position = Vector3.Transform(Position, world), Normal = PackNormal(normal, (sbyte)(Normal >> 24) / 127f) };
    }

    private static byte Signed(float value) => (byte)(sbyte)MathF.Round(Math.Clamp(value, -1, 1) * 127);
}
