namespace Oathfield.Engine;

/// <summary>Which shader draws a mesh, in the order of drawing.</summary>
public enum Shading
{
    /// <summary>Everything solid. The colour dyes the tinted parts; the main texture is the coat of arms.</summary>
    Surface,

    /// <summary>
    /// A solid thing in its main texture, once a metre; the colour dyes the tinted parts. "_NormalMap" dents it and "_SurfaceColor" is
    /// light of its own. With "_Shines" 1 it has a highlight of "_SpecColor", as sharp as "_Shininess" says.
    /// "_Bumps" 0 leaves the dents out; where the texture is less opaque than "_Cutoff" there are holes.
    /// </summary>
    Plain,

    /// <summary>Land coloured by slope, height and the marks in its corners, from a <c>GroundPalette</c>.</summary>
    Ground,

    /// <summary>
    /// A country seen from high above, with its climates in its corners. The main texture marks roads, rivers and fields over the
    /// square "_Area": the least x and z, and the side.
    /// </summary>
    Country,

    /// <summary>Land of up to eight tiled pictures "_Splat1".., mixed by the channels of "_Control1" and "_Control2".</summary>
    Splat,

    /// <summary>
    /// Grass on such land, drawn with the land's material. "_Grassy1" and "_Grassy2" mark its layers, "_Origin" its place.
    /// </summary>
    Blades,

    /// <summary>"_Shallows" and "_Deeps" colour it, "_Swell" is the height of its waves, "_Mirror" 1 shows the world in it.</summary>
    /// <remarks>"_Refracts" 1 makes its shallows clear, with a play of light on their bed.</remarks>
    Water,

    /// <summary>The main texture times the colour, unlit and see-through, seen from both sides: markers, blob shadows.</summary>
    Flat,

    Mist,
    Particle,

    /// <summary>Particles that give light; no smoke hides them.</summary>
    Glow,

    /// <summary>Like <see cref="Flat"/>, but nothing hides it.</summary>
    Overlay,
}

/// <summary>How a renderer's model looks: a colour, a texture and further values by name. Whoever shares it sees its changes.</summary>
public sealed class Material(string name = "")
{
    private const string ColorName = "_Color";
    private const string TintName = "_TintColor";
    private const string MainTextureName = "_MainTex";

    private Dictionary<string, Vector4>? values;
    private Dictionary<string, Texture?>? textures;

    public string Name { get; set; } = name;

    /// <summary>Takes the place of the mesh's own shader, unless that is <see cref="Engine.Shading.Blades"/>.</summary>
    public Shading? Shading { get; set; }

    /// <summary>The property "_Color", also known as "_TintColor".</summary>
    public Color Color { get; set; } = new(1, 1, 1, 1);

    /// <summary>The property "_MainTex".</summary>
    public Texture? MainTexture { get; set; }

    internal Shading ShadingOf(Rendering.Mesh mesh) => mesh.Shading == Engine.Shading.Blades ? mesh.Shading : Shading ?? mesh.Shading;

    public Material Copy() => new(Name)
    {
        Shading = Shading,
        Color = Color,
        MainTexture = MainTexture,
        values = values is null ? null : new(values),
        textures = textures is null ? null : new(textures),
    };

    public bool Has(string property) => property is ColorName or TintName or MainTextureName
        || values?.ContainsKey(property) == true || textures?.ContainsKey(property) == true;

    public Material SetColor(string property, Color color)
    {
        if (property is not (ColorName or TintName))
        {
            return SetVector(property, new Vector4(color.R, color.G, color.B, color.A));
        }

        Color = color;
        return this;
    }

    /// <summary>A colour that was never set is white.</summary>
    public Color GetColor(string property)
    {
        var value = GetVector(property, Vector4.One);
        return property is ColorName or TintName ? Color : new Color(value.X, value.Y, value.Z, value.W);
    }

    public Material SetFloat(string property, float value) => SetVector(property, new Vector4(value, 0, 0, 0));

    public float GetFloat(string property, float absent = 0) => GetVector(property, new Vector4(absent)).X;

    public Material SetVector(string property, Vector4 value)
    {
        (values ??= [])[property] = value;
        return this;
    }

    public Vector4 GetVector(string property, Vector4 absent = default) =>
        values is not null && values.TryGetValue(property, out var value) ? value : absent;

    public Material SetTexture(string property, Texture? texture)
    {
        if (property == MainTextureName)
        {
            MainTexture = texture;
        }
        else
        {
            // A ground has a dozen, which would else be painted one after another when it is first drawn.
            (textures ??= [])[property] = texture;
            texture?.Order();
        }

        return this;
    }

    public Texture? GetTexture(string property) => property == MainTextureName ? MainTexture : textures?.GetValueOrDefault(property);
}
