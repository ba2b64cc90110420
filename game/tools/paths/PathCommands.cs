using System.Globalization;
using Oathfield.Content;

namespace Oathfield.Tools;

/// <summary>The commands that draw a path graph in a running scene, or on an empty stage, and keep it as a file.</summary>
internal static class PathCommands
{
    private const string CreatorName = "Path creator";

    private static PathCreator Creator
    {
        get
        {
            var creator = Entity.FindComponent<PathCreator>();
            if (!creator.Alive())
            {
                creator = new Entity(CreatorName).Add(new PathCreator { create = true, point_radius = 1 });
            }

            if (!creator.Get<Sketch>().Alive())
            {
                creator.Entity.Add<Sketch>();
            }

            return creator;
        }
    }

    [Command("path-node", "[X Z] [new] [near] [stop] [tunnel] [empty] [r=RADIUS]: adds a node there or under the pointer. \"new\" begins a "
        + "chain, \"near\" ends it at the nearest node, both go on from that node; nobody appears on an \"empty\" one")]
    private static void Node(string[] words)
    {
        bool placed = words is [var along, ..] && float.TryParse(along, CultureInfo.InvariantCulture, out _);
        if (Array.Find(words[(placed ? Math.Min(2, words.Length) : 0)..], word => !IsSetting(word)) is { } unknown)
        {
            throw new ArgumentException($"'{unknown}' says nothing about a node.");
        }

        var creator = Creator;
        creator.create_new |= words.Contains("new");
        (creator.find_near_point, creator.create_point) = (words.Contains("near"), !words.Contains("empty"));
        if (Array.Find(words, word => word.StartsWith("r=", StringComparison.Ordinal)) is { } radius)
        {
            creator.point_radius = float.Parse(radius[2..], CultureInfo.InvariantCulture);
        }

        if (placed)
        {
            var (x, z) = (float.Parse(words[0], CultureInfo.InvariantCulture), float.Parse(words[1], CultureInfo.InvariantCulture));
            creator.PointAt(SceneView.GroundAt(x, z));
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

    private static bool IsSetting(string word) =>
        word is "new" or "near" or "stop" or "tunnel" or "empty" || word.StartsWith("r=", StringComparison.Ordinal);

    [Command("path-undo", "removes the last node")]
    private static void Undo() => Creator.ClearEnd();

    [Command("path-clear", "removes all nodes")]
    private static void Clear() => Creator.Clear();

    [Command("path-export", "[FILE.json]: gives the scene's people the graph, and keeps it with the scene or writes it to the file")]
    private static void Export(string[] words)
    {
        if (Creator.Entity.GetAllInChildren<pc_point>().Count == 0)
        {
            throw new ArgumentException("No node has been drawn.");
        }

        var paths = SceneObjects.Find<sc_path>(sc_path.ObjectName);
        if (!paths.Alive())
        {
            paths = new Entity(sc_path.ObjectName).Add<sc_path>();
        }

        Creator.RecPathes();
        string? file = words is [var named, ..] ? named : SceneLoader.ActiveName is { Length: > 0 } scene ? StoreOf(scene) : null;
        if (file is not null)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
            File.WriteAllText(file, ContentJson.Print(paths.path));
        }

        Log.Info($"{paths.path.Count} nodes{(file is null ? "" : " in " + file)}");
    }

    [Command("path-import", "[FILE.json]: takes up an exported graph, or the one kept with the scene, in place of what is being drawn")]
    private static void Import(string[] words)
    {
        string file = words is [var named, ..] ? named : StoreOf(SceneLoader.ActiveName);
        var records = ContentJson.Parse<List<ClassPathPoint>>(File.ReadAllBytes(file), file);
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

    private static string StoreOf(string scene) => ContentFolder.PathOf(sc_path.FileOf(scene));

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
