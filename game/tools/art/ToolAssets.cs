namespace Oathfield.Tools;

/// <summary>A shader that the material helpers ask for by name. Some have a highlight, some give a material more properties.</summary>
public sealed record NamedShader(bool HasSurfaceMaps, bool Shines)
{
    public const string Diffuse = "Simple/Diffuse";
    public const string Specular = "Simple/Specular";
    public const string Legacy = "QR/Legacy/Legacy";
    public const string LegacySpecular = "QR/Legacy/LegacySpecular";

    public void GiveTo(Material material)
    {
        material.Shading = Shading.Plain;
        material.SetFloat("_Shines", Shines ? 1 : 0);
        if (HasSurfaceMaps)
        {
            material.SetVector("_SurfaceColor", material.GetVector("_SurfaceColor", Color.Black.Channels));
            material.SetTexture("_NormalMap", material.GetTexture("_NormalMap"));
        }
    }

    [Resource(Diffuse)]
    private static NamedShader Dull() => new(HasSurfaceMaps: false, Shines: false);

    [Resource(Specular)]
    private static NamedShader Shiny() => new(HasSurfaceMaps: false, Shines: true);

    [Resource(Legacy)]
    private static NamedShader DullWithMaps() => new(HasSurfaceMaps: true, Shines: false);

    [Resource(LegacySpecular)]
    private static NamedShader ShinyWithMaps() => new(HasSurfaceMaps: true, Shines: true);
}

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
