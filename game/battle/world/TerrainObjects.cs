namespace Drel;

/// <summary>The templates of one set of terrain objects.</summary>
public class drel_terrain_objects
{
    /// <summary>Its objects come from the pool, a level at a time, instead of being plain copies.</summary>
    public bool pool;

    /// <summary>Parallel to the templates, or empty.</summary>
    public drel_terrain_object_info?[] object_infos = [];

    public ResourcesTransforms objects_old = new();

    /// <summary>The templates' weights; without any, all are alike.</summary>
    public int[]? percent;

    public ResourcesMaterials materials = new();
}

/// <summary>What the terrain needs to know of a template.</summary>
public class drel_terrain_object_info
{
    public ClassTerrainShadow shadow = new();
}

/// <summary>The shade that an object stamps on the ground.</summary>
public class ClassTerrainShadow
{
    public bool activate;
    public bool rotate = true;
    public ResourcesTexture stamp = new();

    /// <summary>The stamp's offset from the object, and its size in x and z.</summary>
    public (Vector3 position, Vector3 scale)? stamp_point;

    public Vector2 pivot = new(0.5f);
    public int offset_angle;
}

/// <summary>A shadow picture with its size and offset.</summary>
public class drel_shadow_sample
{
    public Texture? stamp;
    public float scale = 1;
    public Vector3 offset;
}

/// <summary>Names an object's shadow picture.</summary>
public class drel_terrain_object : Component
{
    // For a scene's author; no rule reads this.
    public drel_shadow_sample? shadow_stamp;
}

/// <summary>A template with what is known of it.</summary>
public class ClassTerrainObject
{
    public ResourcesTransform prefab = new();
    public drel_terrain_object_info? info;
}

/// <summary>A terrain's splat layers at one byte a square metre.</summary>
public class sc_terrain_matrix : Component, IAuthored
{
    public ClassMatrixTexture texture = new();

    /// <summary>-1 outside the table.</summary>
    public int GetTexture(int x, int z) => (uint)x < texture.x.Length && (uint)z < texture.x[x].z.Length ? texture.x[x].z[z] : -1;

    public void Fill(int columns, int rows, Func<int, int, int> layerAt) => texture.x =
        [.. Enumerable.Range(0, columns)
            .Select(x => new ClassMatrixByte { z = [.. Enumerable.Range(0, rows).Select(z => (byte)layerAt(x, z))] })];

    /// <summary>The columns of the table.</summary>
    public class ClassMatrixTexture
    {
        public ClassMatrixByte[] x = [];
    }

    /// <summary>One column.</summary>
    public class ClassMatrixByte
    {
        public byte[] z = [];
    }
}
