using M_LG;

/// <summary>
/// A battlefield of four by four tiles that wrap around like a torus. Building it chooses the two by two in the middle to
/// fight on, dresses the ground for a climate, and plants what was baked into the tiles.
/// </summary>
public partial class drel_terrain : Component
{
    public const int TileSize = 250;
    public const int TilesAcross = 4;

    private const int Kinds = 4;
    private const int SetsPerKind = 5;
    private const float SettleTime = 0.1f;

    public drel_terrain? context_menu_target_terrain;
    public bool draw_info;

    /// <summary>Builds itself when it starts, without a selector.</summary>
    public bool create;

    /// <summary>Otherwise the background ring lies a little lower.</summary>
    public bool seamless;

    public int step = 1;
    public int width_x = 1000;
    public int width_z = 1000;
    public int width_max_x = 1000;
    public int width_max_z = 1000;
    public int camera_height;

    // The choices; below 0 is drawn by the build.
    public int landscape;
    public int variant = -1;
    public int forest;
    public int trees_count = -1;
    public int texture = -1;
    public int tree_area = -1;

    public LayerMask layer_mask;
    public PhysicsMaterial? physic_material;
    public Drel.sc_terrain_matrix? matrix;

    /// <summary>The layouts that it allows, as numbers in <see cref="variant_combinations"/>.</summary>
    public int[] variants = [];

    /// <summary>The <see cref="EnumFootStep"/> of each splat layer.</summary>
    public int[] physic_materials = [];

    /// <summary>Weights of the tree-area variants; the first stands for no areas.</summary>
    public int[] tree_area_percents = [];

    public List<drel_landscape_sample> landscapes = [];
    public List<Entity> trees = [];
    public List<Entity> grass = [];
    public List<Entity> bushes = [];
    public List<Entity> rocks = [];
    public List<ClassObjectsArea> tree_areas = [];
    public List<ClassLandscapeShadowStamp> terrain_shadows = [];
    public ClassTerrainPointInfoX[] point_info_x = [];
    public ClassSettings settings = new();
    public Entity? fon_transform;

    /// <summary>Column and row of the playable square's first tile.</summary>
    public Vector2[] variant_combinations =
        [.. Enumerable.Range(0, TilesAcross * TilesAcross).Select(k => new Vector2(k / TilesAcross, k % TilesAcross))];

    public int[,] create_object_index = new int[Kinds, SetsPerKind];
    public sc_lod_controller.LOD_List?[] lods = new sc_lod_controller.LOD_List?[Kinds];
    public Drel.ClassMeshFiltersArray?[] combine_meshes = new Drel.ClassMeshFiltersArray?[Kinds];
    public Entity?[] combine_parents = new Entity?[Kinds];
    public sc_game? script_game;
    public bool connected;
    public Entity? tree_parent;
    public Entity? grass_parent;
    public Entity? bushes_parent;
    public Entity? rocks_parent;
    public Texture? shadow_map;

    /// <summary>From a place on the built terrain to the same place in the authored order of tiles.</summary>
    public Vector3 variant_offset = new(TileSize, 0, TileSize);

    public List<ClassTerrainObjectInfo> trees_info = [];
    public List<ClassTerrainObjectInfo> grass_info = [];
    public List<ClassTerrainObjectInfo> bushes_info = [];
    public List<ClassTerrainObjectInfo> rocks_info = [];
    public List<MeshRenderer> combine_terrains = [];

    // For a scene's author; no rule reads this.
    public Entity? this_transform;

    /// <summary>The playable tiles' layer tables and where they lie, as they were when the point grid was made.</summary>
    private (int X, int Z, drel_terrain_group.ClassTexturePoints[] Columns)[] layerTables = [];

    /// <summary>Where the first tile lies.</summary>
    private Vector3 layout;

    /// <summary>Where it lay when the matrix was baked, unless that came with the terrain.</summary>
    private Vector3? matrixLayout;

    /// <summary>Background objects that could not be merged, to be cleared away with the rest.</summary>
    private readonly List<Entity> unmerged = [];

    public enum EnumObjectType
    {
        tree,
        grass,
        bush,
        rock,
    }

    /// <summary>The tiles in their authored order: the row advances first.</summary>
    public List<drel_terrain_group> Tiles =>
        [.. Entity.Children.ToArray().Select(child => child.Get<drel_terrain_group>()).OfType<drel_terrain_group>()];

    public drel_landscape_sample? Climate => landscapes.ElementAtOrDefault(landscape);

    public ClassLandscapeTexture? GroundLook => Climate?.textures.ElementAtOrDefault(texture);

    private drel_forest_sample? Forest => Climate?.forest.ElementAtOrDefault(forest);

    public void Create()
    {
        Log.Trace("InstantiateLandscape");
        if (!script_game.Alive())
        {
            Register();
        }

        if (script_game.Alive() && script_game.script_camera.Alive())
        {
            script_game.script_camera.Entity.Position += Vector3.Up * camera_height;
        }

        LoadVariants();
        UpdateLandscape();
        LoadTerrain();
        Invoke(nameof(UpdatePhysics), SettleTime);
    }

    /// <summary>A moment after the build: the ground's shadows, and the game mode's markers back onto the new ground.</summary>
    public void UpdatePhysics()
    {
        GenerateShadows();
        if (script_game.Alive() && script_game.game_setting.update_game_settings)
        {
            script_game.UpdateGameSettings();
        }
    }

    /// <summary>Lays the tiles out so that the one at a column and row comes first.</summary>
    /// <param name="limits">Wraps the others around the playable square; otherwise they keep their authored order.</param>
    public void SetVariant(int column, int row, bool limits)
    {
        variant_offset = new Vector3(column, 0, row) * TileSize;
        foreach (var (number, tile) in Tiles.Index())
        {
            var (x, z) = ((number / TilesAcross - column) * TileSize, (number % TilesAcross - row) * TileSize);
            (x, z) = limits ? (Wrapped(x), Wrapped(z)) : (x, z);
            tile.Entity.LocalPosition = new Vector3(x, 0, z);
            tile.lod = limits && (x is > TileSize or < 0 || z is > TileSize or < 0);
            layout = number == 0 ? tile.Entity.LocalPosition : layout;
        }
    }

    /// <summary>Merges the background ring's coarsest meshes into one.</summary>
    public void ActivateTerrainLods(float height)
    {
        Log.Trace("ActivateTerrainLods");
        var parts = new List<Entity>();
        foreach (var tile in Tiles.Where(tile => tile.lod))
        {
            tile.Entity.Position += Vector3.Up * (seamless ? 0 : height);
            parts.AddRange(tile.Entity.Children);
        }

        // A part that was trimmed to its coarsest mesh is that mesh itself.
        combine_terrains =
            [.. parts.Select(part => (part.ChildCount > 0 ? part.Children[^1] : part).Get<MeshRenderer>()).OfType<MeshRenderer>()];
        Combine(combine_terrains, AddMergeRoot("Combine Terrains"));
        parts.ForEach(part => part.DestroyNow());
    }

    public List<Entity> FindLodMeshes() =>
        [.. Tiles.Where(tile => tile.lod).SelectMany(tile => tile.Entity.Children.ToArray())
            .Where(child => child.Get<MeshRenderer>().Alive())];

    protected override void OnStart()
    {
        Register();
        this_transform = Entity;
        if (create)
        {
            Create();
        }
    }

    protected override void OnDestroy()
    {
        shadow_map?.Release();
        shadow_map = null;
        terrain_shadows.ForEach(shadow => shadow.stamp = null);
    }

    private static int Wrapped(int place)
    {
        place = place > 2 * TileSize ? 2 * TileSize - place : place;
        return place < -TileSize ? place + TilesAcross * TileSize : place;
    }

    /// <summary>A merged mesh lies all around the camera, so no far plane may drop it.</summary>
    private static void Combine(List<MeshRenderer> sources, Entity parent)
    {
        Drel.Functions.CombineMeshes([.. sources], parent);
        var merged = parent.Get<MeshRenderer>();
        if (merged.Alive())
        {
            merged.IsBackdrop = true;
        }
    }

    /// <summary>Merged corners are in the world's space, so their object stays at its origin.</summary>
    private Entity AddMergeRoot(string name)
    {
        var root = new Entity(name);
        root.SetParent(Entity);
        return root;
    }

    private void Register()
    {
        script_game = sc_game.instance;
        if (script_game.Alive())
        {
            script_game.script_terrain = this;
        }
    }

    private void LoadVariants()
    {
        const int lastBatchedLevel = 3;
        if (variants.Length > 0)
        {
            variant = variant < 0 ? Rand.Range(0, variants.Length) : Math.Min(variant, variants.Length - 1);
            var first = variant_combinations[variants[variant]];
            SetVariant((int)first.X, (int)first.Y, limits: true);
            UpdatePointsInfo();
            ActivateTerrainLods(-1);
        }

        Drel.Functions.StaticBatching(Entity, Drel.sc_settings.start_lod_batching, lastBatchedLevel, [.. FindLodMeshes()], false);
    }
}
