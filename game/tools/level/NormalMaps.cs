using Oathfield.Tools;

/// <summary>Bakes the normals of a terrain into a picture in the content folder.</summary>
public class sc_create_normalmap : NormalMapBaker
{
    /// <summary>Without one, that of its own object.</summary>
    public HeightFieldCollider? terrain;
    public string? path = Folder;
    public string? texture_name = "TerrainNormal";

    internal override string? Lack =>
        !Source.Alive() ? "a terrain" : string.IsNullOrEmpty(path) || string.IsNullOrEmpty(texture_name) ? "a folder or a name" : null;

    private HeightFieldCollider? Source => terrain.Alive() ? terrain : Get<HeightFieldCollider>();

    public void CreateNormalMap()
    {
        SaveTexture(CreateNormalTexture(Source), path, texture_name);
        Log.Info(nameof(CreateNormalMap));
    }
}

/// <summary>Tries the baking when its scene starts, and tells in every frame whether an engine is manned.</summary>
public class sc_test_0 : NormalMapBaker
{
    public HeightFieldCollider? terrain;
    public Texture? texture;
    public sc_unit? unit;

    internal override string? Lack => terrain.Alive() ? null : "a terrain";

    public void CreateNT() => SaveTexture(CreateNormalTexture(terrain), Folder, "TerrainNormalTest");

    protected override void OnStart() => texture = CreateNormalTexture(terrain);

    protected override void OnFrame()
    {
        if (unit is sc_siege engine && engine.Alive())
        {
            Log.Info(engine.controlled.ToString());
        }
    }
}

/// <summary>The baking and saving that the tool and its twin share.</summary>
public abstract class NormalMapBaker : ToolComponent
{
    protected const string Folder = "/Data/Terrains/TerrainNormals";

    /// <summary>A pixel for each height sample. Rows, from the bottom, follow x and columns z; green is z and blue is up.</summary>
    public Texture? CreateNormalTexture(HeightFieldCollider? terrain)
    {
        if (!terrain.Alive() || terrain.Field is not { } field)
        {
            return null;
        }

        int side = field.Columns;
        float step = 1f / (side - 1);
        var colors = new Color[side * side];
        for (int i = 0; i < colors.Length; i++)
        {
            var (row, column) = Math.DivRem(i, side);
            var normal = terrain.Entity.DirectionToWorld(SmoothNormal(field, row * step * field.Width, column * step * field.Depth));
            colors[i] = new Color((normal.X + 1) / 2, (normal.Z + 1) / 2, (normal.Y + 1) / 2);
        }

        var picture = new Texture(side, side);
        picture.SetPixels(colors);
        picture.Apply();
        return picture;
    }

    /// <param name="_path">Within the content folder, with a slash in front.</param>
    public void SaveTexture(Texture? _texture, string? _path, string? _name)
    {
        if (_texture is null || string.IsNullOrEmpty(_path) || string.IsNullOrEmpty(_name))
        {
            return;
        }

        byte[] png = _texture.ToPng(alpha: false);
        string folder = ContentFolder.Path + _path;
        Directory.CreateDirectory(folder);
        File.WriteAllBytes($"{folder}/{_name}.png", png);
        Log.Info($"{png.Length / 1024}Kb was saved as: {folder}");
    }

    /// <summary>From the neighbours on both sides: the field's own normal is that of one triangle.</summary>
    private static Vector3 SmoothNormal(HeightField field, float x, float z)
    {
        var (west, east) = (MathF.Max(x - field.Spacing, 0), MathF.Min(x + field.Spacing, field.Width));
        var (south, north) = (MathF.Max(z - field.Spacing, 0), MathF.Min(z + field.Spacing, field.Depth));
        return new Vector3(
            (field.HeightAt(west, z) - field.HeightAt(east, z)) / (east - west),
            1,
            (field.HeightAt(x, south) - field.HeightAt(x, north)) / (north - south)).Normalized;
    }
}
