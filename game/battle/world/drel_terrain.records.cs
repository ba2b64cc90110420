// The records that a terrain's template and its climates are written in.
public partial class drel_terrain
{
    /// <summary>The materials that a build dresses.</summary>
    public class ClassSettings
    {
        public bool generate_shadows = true;

        /// <summary>What a fresh shadow map begins as.</summary>
        public Texture? shadow_map;

        public Material[] landscape_materials = [];
        public ClassSetMaterial[] nature_materials = [];
    }

    /// <summary>A material and the properties that take a climate's textures; an empty name takes none.</summary>
    public class ClassSetMaterial
    {
        public string diffuse_name = "";
        public string normal_name = "";
        public Material? material;
    }

    /// <summary>A climate's textures for one of the nature materials.</summary>
    public class ClassSetTexture
    {
        public ResourcesTexture diffuse = new();
        public ResourcesTexture normal = new();
    }

    /// <summary>One look of the ground in a climate.</summary>
    public class ClassLandscapeTexture
    {
        public ResourcesTransform fon = new();
        public Color color = Color.White;
        public Color color_fon = Color.White;
        public float light = 2.5f;
        public float light_random = 1;
        public float noise = 0.3f;
        public drel_landscape_texture_sample[] texture_samples = [];

        /// <summary>The background's layers; without any it takes the ground's.</summary>
        public drel_landscape_texture_sample[] texture_samples_fon = [];

        public ClassGrassInfo[] grass = [];
    }

    /// <summary>A set of objects that can stand for each other.</summary>
    public class ClassLandscapeObject
    {
        /// <summary>Offline, the template is drawn; otherwise the record names it.</summary>
        public bool random = true;

        public Drel.drel_terrain_objects objects_sample = new();
    }

    /// <summary>A forest's kinds of grass and their materials.</summary>
    public class ClassLandscapeObjects
    {
        public ClassLandscapeObject[] objects = [];
        public ClassLandscapeObjectTexture[] textures = [];
    }

    /// <summary>Near and far grass materials, equally many.</summary>
    public class ClassLandscapeObjectTexture
    {
        public Material[] material = [];
        public Material[] material_lod = [];
        public ResourcesTexture texture = new();
    }

    /// <summary>Which grass set of the forest grows, and in what colours.</summary>
    public class ClassGrassInfo
    {
        public int grass_index;
        public Color[] color = [];
    }

    /// <summary>A list of grass looks.</summary>
    public class ClassGrassInfos
    {
        public ClassGrassInfo[] grass_infos = [];
    }

    /// <summary>One shadow on the ground.</summary>
    public class ClassLandscapeShadowStamp
    {
        public Texture? stamp;

        // Where the pivot lands, in percent of the map.
        public float position_x;
        public float position_y;

        // In sixteenths of the map, before the picture's aspect.
        public float width;
        public float height;

        public float angle;
        public float alpha = 1;
        public Vector2 pivot = new(0.5f);
    }
}
