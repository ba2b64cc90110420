/// <summary>The author's tool that scatters trees, grass, bushes and rocks over a surveyed terrain and bakes them into its tiles.</summary>
public partial class sc_nature_creator : Component, IAuthored, IOutlinedWhenSelected
{
    public nc_terrain_info? terrain_info;
    public drel_terrain? target_terrain;
    public LayerMask layer_mask;
    public Entity? parent_trees;
    public Entity? parent_grass;
    public Entity? parent_bushes;
    public Entity? parent_rocks;

    // Which recipe of each kind the commands use.
    public int sample_tree;
    public int sample_grass;
    public int sample_bush;
    public int sample_rock;

    public ClassCreateSample[] tree_samples = [];
    public ClassCreateSample[] grass_samples = [];
    public ClassCreateSample[] bush_samples = [];
    public ClassCreateSample[] rock_samples = [];
    public List<Entity> trees = [];
    public List<Entity> grass = [];
    public List<Entity> bushes = [];
    public List<Entity> rocks = [];

    // Parallel to the objects.
    public List<ClassObjectInfo> trees_info = [];
    public List<ClassObjectInfo> grass_info = [];
    public List<ClassObjectInfo> bushes_info = [];
    public List<ClassObjectInfo> rocks_info = [];

    public List<ClassHelpPoint> help_points = [];

    public enum EnumObjectType
    {
        none = -1,
        tree,
        grass,
        bush,
        rock,
    }

    public static void DeleteObjects(List<Entity> _objects)
    {
        foreach (var entity in Enumerable.Reverse(_objects).Where(entity => entity.Alive()))
        {
            entity.DestroyNow();
        }

        _objects.Clear();
    }

    public static Entity TerrainPartParent(Entity _transform, string _name)
    {
        var found = _transform.Find(_name);
        return found.Alive() ? found : _transform.AddChild(_name);
    }

    /// <summary>Grass keeps its distance from trees, so it goes when they change.</summary>
    public void CreateTrees()
    {
        if (RecipeOf(tree_samples, sample_tree) is { } recipe)
        {
            DeleteGrass();
            CreateObjects(recipe, sample_tree, EnumObjectType.tree, parent_trees);
        }
    }

    public void CreateGrass() => Create(grass_samples, sample_grass, EnumObjectType.grass, parent_grass);

    public void CreateBushes() => Create(bush_samples, sample_bush, EnumObjectType.bush, parent_bushes);

    public void CreateRocks() => Create(rock_samples, sample_rock, EnumObjectType.rock, parent_rocks);

    public void DeleteTrees() => Delete(EnumObjectType.tree, nameof(DeleteTrees));

    public void DeleteGrass() => Delete(EnumObjectType.grass, nameof(DeleteGrass));

    public void DeleteBushes() => Delete(EnumObjectType.bush, nameof(DeleteBushes));

    public void DeleteRocks() => Delete(EnumObjectType.rock, nameof(DeleteRocks));

    public void ClearHelpPoints() => help_points.Clear();

    public void AddHelpPoints(Vector3 _pont, Color _color, int _max_count)
    {
        if (help_points.Count < _max_count)
        {
            help_points.Add(new ClassHelpPoint { pos = _pont, col = _color });
        }
    }

    public void AddObjectInfo(EnumObjectType _object_type, int _object_index, int _prefab_index, int _texture_index, float _distance) =>
        ReturnObjectsInfo(_object_type).Add(new ClassObjectInfo
        {
            objects_index = _object_index,
            prefab_index = _prefab_index,
            texture_index = _texture_index,
            distance = _distance,
        });

    public List<Entity> ReturnObjects(EnumObjectType _object_type, int _index = 0) => OfKind(_object_type, trees, grass, bushes, rocks);

    public List<ClassObjectInfo> ReturnObjectsInfo(EnumObjectType _object_type) =>
        OfKind(_object_type, trees_info, grass_info, bushes_info, rocks_info);

    public void DrawGizmosSelected() => help_points.ForEach(static point => Gizmos.WireSphere(point.pos, 0.5f, point.col));

    private static T OfKind<T>(EnumObjectType kind, params ReadOnlySpan<T> ofEach) => kind == EnumObjectType.none
        ? throw new ArgumentException("A rule must name trees, grass, bushes or rocks.")
        : ofEach[(int)kind];

    private ClassCreateSample? RecipeOf(ClassCreateSample[] recipes, int number) =>
        terrain_info.Alive() && terrain_info.points.Count > 0 ? recipes.ElementAtOrDefault(number) : null;

    private void Create(ClassCreateSample[] recipes, int number, EnumObjectType kind, Entity? parent)
    {
        if (RecipeOf(recipes, number) is { } recipe)
        {
            CreateObjects(recipe, number, kind, parent);
        }
    }

    private void Delete(EnumObjectType kind, string command)
    {
        if (ReturnObjects(kind).Count > 0)
        {
            DeleteObjects(ReturnObjects(kind));
            ReturnObjectsInfo(kind).Clear();
            Log.Info(command);
        }
    }

    /// <summary>A recipe for one kind of object.</summary>
    public class ClassCreateSample
    {
        public string name = "";
        public ClassCreateObject[] objects = [];
        public ClassCheckDistance check_distance = new();
        public ClassCheckDistance check_distance2 = new();
        public int objects_count;
        public float min_distance = 5;

        /// <summary>Above 0, new objects keep this near to others, so that groups form.</summary>
        public float max_distance;

        /// <summary>About so many objects may begin a group of their own.</summary>
        public int max_group_count = 100;
    }

    /// <summary>One rule of a recipe: what grows on which ground.</summary>
    public class ClassCreateObject
    {
        public Template[] prefabs = [];

        /// <summary>Further room that each template wants.</summary>
        public float[] distance = [];

        /// <summary>It leans with the ground.</summary>
        public bool normal = true;

        public int terrain_texture;
        public int terrain_texture2 = -1;
        public int percent = 50;
        public int objects_index;
        public float random_angle = 5;
        public float scale_min = 0.8f;
        public float scale_max = 1.2f;
        public ClassCheckTextureDistance check_texture_distance = new();
    }

    /// <summary>Room to be kept from another kind; 0 keeps none.</summary>
    public class ClassCheckDistance
    {
        public EnumObjectType type_objects;
        public int distance;
    }

    /// <summary>A square of cells around the object that must all be of one or two layers; a side of 0 tests nothing.</summary>
    public class ClassCheckTextureDistance
    {
        public int distance;
        public int terrain_texture;
        public int terrain_texture2;
    }

    /// <summary>What is remembered of a scattered object.</summary>
    public class ClassObjectInfo
    {
        public int objects_index;
        public int prefab_index;
        public int texture_index;
        public float distance;
    }

    /// <summary>A coloured marker.</summary>
    public class ClassHelpPoint
    {
        public Vector3 pos;
        public Color col;
    }
}
