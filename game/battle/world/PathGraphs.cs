/// <summary>One node of a path graph. Its number is its place in the graph's list.</summary>
public class ClassPathPoint
{
    public int index;
    public Vector3 _position;
    public Vector3 _rotation;

    /// <summary>Walkers appear and aim within so much of it along x and z.</summary>
    public float radius;
    public bool tunnel;
    public bool normal;

    /// <summary>Who appears here stands exactly on the node.</summary>
    public bool stop;

    /// <summary>Townspeople may appear here.</summary>
    public bool create = true;

    /// <summary>The kind of townsperson that appears here; 0 for any.</summary>
    public int man;

    /// <summary>The nodes that can be walked to from here. The way back is the other node's to list.</summary>
    public List<int> near_point = [];

    /// <summary>The last target area that was found to hold it.</summary>
    public int target;

    public Vector3 AnySpot() => _position + new Vector3(Rand.Range(-radius, radius), 0, Rand.Range(-radius, radius));
}

/// <summary>A rectangle that walkers make for, by its centre and its half extents along x and z.</summary>
public class ClassTarget
{
    public int index;
    public Vector3 _position;
    public Vector2 size;
}

/// <summary>A town's path graph and its target areas.</summary>
public class sc_path : Component
{
    public const string ObjectName = "Paths";

    /// <summary>Where the graph that an author has drawn for a scene is kept, below the content folder.</summary>
    public static string FileOf(string scene) => $"paths/{scene}.json";

    public List<ClassPathPoint> path = [];
    public List<ClassTarget> target = [];
}

/// <summary>An object that enters itself in a path graph when its scene starts.</summary>
public abstract class PathNode : Component, IAuthored, IOutlined, IOutlinedWhenSelected
{
    /// <summary>Long enough for all nodes of the scene to have started.</summary>
    public const float Moment = 0.001f;

    public float radius = 1;
    public bool tunnel;
    public bool normal;
    public bool stop;
    public Entity[] near_point = [];
    public ClassPathPoint path = new();

    protected abstract bool StandsOut { get; }

    public void FindNearPoint() => path.near_point.AddRange(near_point.Select(neighbour => neighbour.Get<PathNode>()!.path.index));

    public void DrawOutline() => Gizmos.WireSphere(Entity.Position, radius, StandsOut ? Color.Yellow : Color.White);

    public void DrawGizmosSelected()
    {
        foreach (var neighbour in near_point.Where(neighbour => neighbour.Alive()))
        {
            Gizmos.Line(Entity.Position, neighbour.Position, Color.White);
        }
    }

    protected void Join(List<ClassPathPoint> graph)
    {
        (path.index, path._position, path._rotation) = (graph.Count, Entity.Position, Entity.Euler);
        (path.radius, path.tunnel, path.normal, path.stop) = (radius, tunnel, normal, stop);
        graph.Add(path);
        Invoke(nameof(FindNearPoint), Moment);
    }
}

/// <summary>A node of a town's graph.</summary>
public class sc_path_point : PathNode
{
    public int man;
    public sc_path script_path;

    protected override bool StandsOut => stop || tunnel;

    protected override void OnStart()
    {
        script_path = SceneObjects.Find<sc_path>(sc_path.ObjectName)!;
        path.man = man;
        Join(script_path.path);
    }
}

/// <summary>A node of the campaign map's graph.</summary>
public class sc_global_point : PathNode
{
    public sc_global_game script_path;

    protected override bool StandsOut => tunnel;

    protected override void OnStart()
    {
        script_path = SceneObjects.Find<sc_global_game>("GlobalGame")!;
        Join(script_path.path);
    }
}

/// <summary>A target area of a town, which also marks the nodes that lead to it.</summary>
public class sc_target : Component, IAuthored, IOutlined
{
    public Vector2 size;

    /// <summary>The half extents and the offset of the rectangle in which nodes are marked.</summary>
    public Vector2 size_point;
    public Vector3 point_position;
    public ClassTarget target = new();
    public sc_path script_path;

    public void RecPar()
    {
        script_path = SceneObjects.Find<sc_path>(sc_path.ObjectName)!;
        (target.index, target._position, target.size) = (script_path.target.Count, Entity.Position, size);
        script_path.target.Add(target);
    }

    public void FindNearPoint()
    {
        foreach (var node in script_path.path)
        {
            var away = Vector3.Abs(node._position - Entity.Position - point_position);
            if (away.X < size_point.X && away.Z < size_point.Y)
            {
                node.target = target.index;
            }
        }
    }

    public void DrawOutline()
    {
        Gizmos.Rectangle(Entity.Position, size, Color.Blue);
        Gizmos.Rectangle(Entity.Position + point_position, size_point, Color.Yellow);
    }

    protected override void OnStart()
    {
        Invoke(nameof(RecPar), PathNode.Moment);
        Invoke(nameof(FindNearPoint), 2 * PathNode.Moment);
    }
}

/// <summary>Marks a target for a town's author.</summary>
public class sc_target_point : Component, IAuthored, IOutlined
{
    public float radius = 1;

    public void DrawOutline() => Gizmos.WireSphere(Entity.Position, radius, Color.Blue);
}
