using System.Globalization;
using Oathfield.Content;

namespace Oathfield.Tools;

/// <summary>The commands that draw a path graph in a running scene, or on an empty stage, and keep it as a file.</summary>
internal static class PathCommands
{
    private const string CreatorName = "Path creator";

    private static PathCreator Creator => SceneObjects.Find<PathCreator>(CreatorName) is var creator && creator.Alive()
        ? creator
        : new Entity(CreatorName).Add<Sketch>().Entity.Add(new PathCreator { create = true, point_radius = 1 });

    [Command("path-node", "[X Z] [new] [near] [stop] [tunnel] [empty] [r=RADIUS]: adds a node there or under the pointer. \"new\" begins a "
        + "chain, \"near\" ends it at the nearest node, both go on from that node; nobody appears on an \"empty\" one")]
    private static void Node(string[] words)
    {
        const float Above = 500;
        var creator = Creator;
        creator.create_new |= words.Contains("new");
        (creator.find_near_point, creator.create_point) = (words.Contains("near"), !words.Contains("empty"));
        if (Array.Find(words, word => word.StartsWith("r=", StringComparison.Ordinal)) is { } radius)
        {
            creator.point_radius = float.Parse(radius[2..], CultureInfo.InvariantCulture);
        }

        if (words is [var first, var second, ..] && float.TryParse(first, CultureInfo.InvariantCulture, out float x))
        {
            var spot = new Vector3(x, 0, float.Parse(second, CultureInfo.InvariantCulture));
            creator.PointAt(Physics.Raycast(spot.WithY(Above), -Vector3.Up, out var hit) ? hit.Point : spot);
        }
        else
        {
            creator.UpdateScene();
        }

        creator.Create();
        var node = creator.end_point!.Get<pc_point>()!;
        node.stop |= words.Contains("stop");
        node.tunnel |= words.Contains("tunnel");
    }

    [Command("path-undo", "removes the last node")]
    private static void Undo() => Creator.ClearEnd();

    [Command("path-clear", "removes all nodes")]
    private static void Clear() => Creator.Clear();

    [Command("path-export", "[FILE.json]: hands the graph to the scene's \"Paths\", and writes it to a file")]
    private static void Export(string[] words)
    {
        var paths = SceneObjects.Find<sc_path>(sc_path.ObjectName);
        if (!paths.Alive())
        {
            paths = new Entity(sc_path.ObjectName).Add<sc_path>();
        }

        Creator.RecPathes();
        if (words is [var file, ..])
        {
            File.WriteAllText(file, ContentJson.Print(paths.path));
        }

        Log.Info($"{paths.path.Count} nodes");
    }

    [Command("path-import", "FILE.json: takes up an exported graph in place of the one that is being drawn")]
    private static void Import(string[] words)
    {
        var records = ContentJson.Parse<List<ClassPathPoint>>(File.ReadAllBytes(words[0]), words[0]);
        var creator = Creator;
        creator.Clear();
        var nodes = records.ConvertAll(record =>
        {
            var node = creator.Entity.AddChild($"point_{record.index}", record._position);
            node.Euler = record._rotation;
            return node.Add(new pc_point { radius = record.radius, stop = record.stop, tunnel = record.tunnel, create = record.create });
        });
        foreach (var (record, node) in records.Zip(nodes))
        {
            node.point.AddRange(record.near_point.Select(number => nodes[number].Entity));
        }
    }

    /// <summary>Keeps the cursor under the pointer and the graph in sight.</summary>
    private sealed class Sketch : Component
    {
        protected override void OnFrame()
        {
            Get<PathCreator>()!.UpdateScene();
            Get<PathCreator>()!.DrawGizmosSelected();
            Entity.GetAllInChildren<IOutlined>().ForEach(part => part.DrawOutline());
        }
    }
}
