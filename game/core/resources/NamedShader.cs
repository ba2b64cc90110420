/// <summary>A shader that is asked for by name. Some have a highlight, some give a material more properties.</summary>
public sealed record NamedShader(bool HasSurfaceMaps, bool Shines)
{
    public const string Diffuse = "Simple/Diffuse";
    public const string Specular = "Simple/Specular";
    public const string Legacy = "QR/Legacy/Legacy";
    public const string LegacySpecular = "QR/Legacy/LegacySpecular";

    private Shading Shading { get; init; } = Shading.Plain;

    /// <summary>Where its picture is less opaque than this, a thing has holes.</summary>
    private float Cutoff { get; init; }

    /// <summary>
    /// Shading and the three numbers are written on every call, zeros included, so a material that
    /// had another shader before does not keep that one's values.
    /// </summary>
    public void GiveTo(Material material)
    {
        material.Shading = Shading;
        material.SetFloat("_Shines", Shines ? 1 : 0).SetFloat("_Bumps", HasSurfaceMaps ? 1 : 0).SetFloat("_Cutoff", Cutoff);
        if (HasSurfaceMaps)
        {
            // Writing back what was just read keeps a colour the material already has, and black
            // is the fallback. Without surface maps, neither this property nor the normal map is
            // touched.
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

    /// <summary>
    /// Only the shading differs from Dull, so both flags stay false and GiveTo adds no surface
    /// properties.
    /// </summary>
    [Resource("Standard")]
    private static NamedShader Full() => Dull() with { Shading = Shading.Surface };

    /// <summary>
    /// An opacity of 0.4 makes a hole and 0.6 does not; the default cutoff of 0 makes none.
    /// </summary>
    [Resource("Simple/Cutout Diffuse")]
    private static NamedShader CutOut() => Dull() with { Cutoff = 0.5f };

    [Resource("Unlit/Transparent")]
    private static NamedShader Unlit() => Dull() with { Shading = Shading.Flat };

    /// <summary>
    /// The name has to arrive without its "Light/" prefix, since the arms compare only the rest. An
    /// unlisted name gives null.
    /// </summary>
    [Resource("Light/*")]
    private static NamedShader? Light(string name) => name switch
    {
        "Diffuse" => Dull(),
        "Bumped Diffuse" => DullWithMaps(),
        "Bumped Specular" => ShinyWithMaps(),
        _ => null,
    };
}
