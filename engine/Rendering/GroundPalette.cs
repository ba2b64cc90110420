namespace Oathfield.Engine.Rendering;

/// <summary>The colours that the ground shader blends by slope, height, noise and the terrain's own marks.</summary>
public sealed record GroundPalette(Colour Grass, Colour Shade, Colour Dry, Colour Earth, Colour Rock, Colour Sand)
{
    public static readonly GroundPalette Meadow = new(0x6C8440, 0x4A6636, 0x9C9250, 0x8C7254, 0x88847C, 0xCDB88A);

    /// <summary>The material's properties for the colours, in the shader's order.</summary>
    internal static readonly string[] ColourNames = ["_Grass", "_Shade", "_Dry", "_Earth", "_Rock", "_Sand"];

    /// <summary>Sand lies below this height and bare rock above the next, snow above the last.</summary>
    public Vector3 Heights { get; init; } = new(-1000, 1000, 1000);

    /// <summary>Size of the shader's strokes: 1 for a battlefield, more for a land seen from far above.</summary>
    public float Scale { get; init; } = 1;

    public Material ToMaterial()
    {
        var material = new Material("Ground") { Shading = Shading.Ground };
        Colour[] colours = [Grass, Shade, Dry, Earth, Rock, Sand];
        for (int i = 0; i < colours.Length; i++)
        {
            material.SetColor(ColourNames[i], colours[i].ToColor());
        }

        return material.SetVector("_Heights", new Vector4(Heights, 0)).SetFloat("_Scale", Scale);
    }
}
