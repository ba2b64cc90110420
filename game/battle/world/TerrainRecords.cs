/// <summary>What a foot or an arrow meets on the ground.</summary>
public enum EnumFootStep
{
    none = -1,
    ground,
    grass,
    snow,
    sand,
    wood,
    metal,
    stone,
    gravel,
}

/// <summary>One tile of a terrain, with all that was baked into it. Its children are the parts of its ground.</summary>
public partial class drel_terrain_group : Component
{
    /// <summary>It belongs to the background ring.</summary>
    public bool lod;

    public bool draw;
    public int draw_index;
    public List<ClassTerrainObjectInfo> trees = [];
    public List<ClassTerrainObjectInfo> grass = [];
    public List<ClassTerrainObjectInfo> bushes = [];
    public List<ClassTerrainObjectInfo> rocks = [];

    /// <summary>A set for each tree-area variant; the first is empty.</summary>
    public List<ClassObjectsAreas> tree_areas = [];

    public ClassTexturePoints[] texture_points_x = [];

    public List<ClassTerrainObjectInfo> Records(drel_terrain.EnumObjectType kind) => kind switch
    {
        drel_terrain.EnumObjectType.tree => trees,
        drel_terrain.EnumObjectType.grass => grass,
        drel_terrain.EnumObjectType.bush => bushes,
        _ => rocks,
    };

    /// <summary>The splat layer of each metre along z.</summary>
    public class ClassTexturePoints
    {
        public int[] texture_points_z = [];
    }
}

/// <summary>The materials of the land beyond the battlefield.</summary>
public class drel_terrain_fon : Component
{
    public Material? mat_terrain;
    public Material? mat_trees;
}

/// <summary>One climate: the looks of its ground, its forests, its weather and its light.</summary>
public class drel_landscape_sample
{
    public int trees_count_max = 4;
    public sc_weather_new.EnumWeatherType weather_type;
    public Color light_color = Color.White;
    public drel_terrain.ClassLandscapeTexture[] textures = [];

    /// <summary>Parallel to the terrain's nature materials.</summary>
    public drel_terrain.ClassSetTexture[] nature_textures = [];

    public drel_forest_sample[] forest = [];
}

/// <summary>One splat layer.</summary>
public class drel_landscape_texture_sample
{
    public EnumFootStep physic_material;

    /// <summary>Repeats over the whole terrain; 0 or less leaves the material's own.</summary>
    public int tiling;

    public Color color = Color.White;
    public ResourcesTexture diffuse = new();
    public ResourcesTexture normal = new();
}

/// <summary>What grows and lies about in one forest of a climate.</summary>
public class drel_forest_sample
{
    public drel_terrain.ClassLandscapeObject[] trees = [];
    public drel_terrain.ClassLandscapeObject[] bushes = [];
    public drel_terrain.ClassLandscapeObject[] rocks = [];
    public drel_terrain.ClassLandscapeObjects[] grass = [];
    public ResourcesTexture landscape_fon_texture = new();
}

/// <summary>A place where a tree, a tuft, a bush or a rock can stand.</summary>
public class ClassTerrainObjectInfo
{
    /// <summary>Which of the forest's sets of its kind.</summary>
    public int objects_index;

    public int prefab_index;
    public int texture_index;
    public Vector3 pos;
    public Vector3 rot;
    public Vector3 scale;

    /// <summary>It stands in the background ring.</summary>
    public bool lod;

    /// <summary>The player's options leave it standing.</summary>
    public bool create;

    public ClassTerrainObjectInfo Clone() => (ClassTerrainObjectInfo)MemberwiseClone();

    public ClassTerrainObjectInfo Moved(Vector3 offset, bool isBackground)
    {
        var moved = Clone();
        (moved.pos, moved.lod) = (pos + offset, isBackground);
        return moved;
    }
}

/// <summary>A round clearing, or, if <see cref="greater"/>, an area where trees are kept.</summary>
public record ClassObjectsArea
{
    public Vector3 position;
    public float radius;
    public bool greater;

    public bool Holds(Vector3 place) => (place - position).Flat.Length() < radius;
}

/// <summary>A tile's areas of one tree-area variant.</summary>
public class ClassObjectsAreas
{
    public List<ClassObjectsArea> areas = [];

    public void Add(float x, float y, float z, float radius, bool greater) =>
        areas.Add(new ClassObjectsArea { position = new Vector3(x, y, z), radius = radius, greater = greater });
}

/// <summary>One point of a terrain's grid.</summary>
public class ClassTerrainPointInfo
{
    /// <summary>Still set if the ray here found no ground.</summary>
    public bool raycast = true;

    public float height;
    public int texture;
    public int x;
    public int z;
}

/// <summary>A column of the grid, sampled when it is first read.</summary>
public class ClassTerrainPointInfoX(Func<ClassTerrainPointInfo[]> sample)
{
    public ClassTerrainPointInfo[] point_info_z => field ??= sample();
}
