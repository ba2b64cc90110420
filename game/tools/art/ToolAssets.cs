namespace Oathfield.Tools;

/// <summary>Plain ground layers, each in a colour that no other has, and a normal map without bumps.</summary>
public static class SimpleTextures
{
    public const string Stem = "texture_simple_";
    public const string FlatNormals = Stem + "n";

    private const int Side = 4;

    private static readonly uint[] Colors = [0x4C9A3C, 0xD8C84A, 0x2C6C8C, 0xB8482C, 0x9C9C9C, 0x8C4CA8, 0xE8E8E8];

    public static int Count => Colors.Length;

    [Resource(Stem + "*")]
    private static Texture? Make(string name) =>
        Stem + name == FlatNormals ? Plain(new Color(0.5f, 0.5f, 1))
        : uint.TryParse(name, out uint layer) && layer < Count ? Plain(Color.Hex(Colors[layer]))
        : null;

    private static Texture Plain(Color color) => Texture.Painted(Side, Side, (_, _) => color, repeats: true);
}
