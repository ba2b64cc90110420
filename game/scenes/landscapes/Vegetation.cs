using System.Collections.Concurrent;
using Oathfield.Art.Models.Nature;
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

/// <summary>
/// Templates of what stands on a battlefield, at "vegetation/kind/RRGGBB": the colour is that of its leaves or its stone.
/// </summary>
public static class Vegetation
{
    /// <summary>A tree is large and its leaves are small: at full fineness a wood would be millions of triangles below a pixel.</summary>
    public const float TreeFineness = 0.5f;

    /// <summary>The metres that a stamp of size 1 covers.</summary>
    private const float StampUnit = LandForms.Extent / 16f;

    private static readonly Dictionary<string, Kind> Kinds = new()
    {
        ["oak"] = new(Woods.Oak, Shade: 15, Trunk: 0.55f),
        ["old-oak"] = new(Woods.OldOak, Shade: 18, Trunk: 0.75f),
        ["beech"] = new(Woods.Beech, Shade: 13, Trunk: 0.45f),
        ["birch"] = new(Woods.Birch, Shade: 8, Trunk: 0.25f),
        ["spruce"] = new(Woods.Spruce, Shade: 10, Trunk: 0.35f),
        ["pine"] = new(Woods.Pine, Shade: 10, Trunk: 0.35f),
        ["cypress"] = new(Woods.Cypress, Shade: 5, Trunk: 0.4f),
        ["palm"] = new(Woods.Palm, Shade: 7, Trunk: 0.32f),
        ["acacia"] = new(Woods.Acacia, Shade: 11, Trunk: 0.3f),
        ["olive"] = new(Woods.Olive, Shade: 8, Trunk: 0.4f),
        ["bare-oak"] = new(Woods.BareOak, Shade: 5, Trunk: 0.52f),
        ["bare-birch"] = new(Woods.BareBirch, Shade: 3, Trunk: 0.25f),
        ["shrub"] = new(Woods.Shrub, Shade: 3.6f),
        ["thorn"] = new(Woods.Thorn, Shade: 1.8f),
        ["crag"] = new(Woods.Crag, Shade: 6, IsRock: true),
        ["boulder"] = new(Woods.Boulder, Shade: 3, IsRock: true),
        ["stones"] = new(Woods.Stones),
        ["tussock"] = new(Undergrowth.Tussock),
        ["flowers"] = new(Undergrowth.FlowerBed),
    };

    private static readonly ConcurrentDictionary<string, Vector3[][]> Stones = new();

    public static IEnumerable<Model> Models => Kinds.Keys.Select(ModelOf);

    /// <summary>A set of templates that stand for each other, each given as "kind/RRGGBB".</summary>
    public static drel_terrain.ClassLandscapeObject Set(params string[] members) => new()
    {
        objects_sample = new Drel.drel_terrain_objects
        {
            objects_old = new ResourcesTransforms([.. members.Select(member => $"vegetation/{member}")]),
            object_infos =
                [.. members.Select(member => new Drel.drel_terrain_object_info { shadow = ShadowOf(Kinds[member.Split('/')[0]]) })],
        },
    };

    /// <summary>Makes an object as solid as a rock of this kind is seen to be.</summary>
    public static void AddStones(Entity rock, string kind) => rock.Add(new HullCollider
    {
        Parts = Stones.GetOrAdd(kind, static kind => [.. StonesOf(ModelOf(kind))]),
        Material = PhysicsMaterials.Stone,
    });

    public static Model ModelOf(string kind) => Model.Of(Kinds[kind].Build);

    [Resource("vegetation/*")]
    private static Template? Find(string path)
    {
        if (path.Split('/') is not [var name, var colour] || !Kinds.TryGetValue(name, out var kind))
        {
            return null;
        }

        var material = new Material(name) { Color = Color.Hex(Convert.ToUInt32(colour, 16)) };
        return new Template($"vegetation/{path}", () => Build(name, kind, material));
    }

    /// <summary>The renderer chooses its own levels of detail and dissolves between them, so there is no group of levels.</summary>
    private static Entity Build(string name, Kind kind, Material material)
    {
        const float trunkHeight = 6;
        var root = new Entity(name);

        // A terrain gives its grass materials to an object's children.
        var renderer = (name == "tussock" ? root.AddChild("Blades") : root).Show(Model.Of(kind.Build), material);
        if (kind.Trunk > 0)
        {
            (renderer.IsBackdrop, renderer.Fineness) = (true, TreeFineness);
            root.Add(new CapsuleCollider
            {
                Center = new(0, 2, 0), Height = trunkHeight, Radius = kind.Trunk,
                Material = PhysicsMaterials.Wood
            });
        }
        else if (kind.IsRock)
        {
            AddStones(root, name);
        }

        return root;
    }

    private static Drel.ClassTerrainShadow ShadowOf(Kind kind) => new()
    {
        activate = kind.Shade > 0,
        stamp = "ground/shade",
        stamp_point = (Vector3.Zero, new Vector3(kind.Shade / StampUnit)),
    };

    /// <summary>The outermost corners of each stone of a heap. No corner belongs to two stones.</summary>
    private static IEnumerable<Vector3[]> StonesOf(Model heap)
    {
        const int directions = 48;
        var (points, indices) = heap.Geometry.Triangles(Detail.Near);
        var stones = new List<HashSet<Vector3>>();
        foreach (int[] triangle in indices.Chunk(3))
        {
            Vector3[] corners = [.. triangle.Select(index => points[index])];
            var touched = stones.FindAll(stone => stone.Overlaps(corners));
            var whole = touched.FirstOrDefault() ?? [];
            foreach (var other in touched.Skip(1))
            {
                whole.UnionWith(other);
                stones.Remove(other);
            }

            whole.UnionWith(corners);
            if (touched.Count == 0)
            {
                stones.Add(whole);
            }
        }

        // Directions spread evenly over a ball.
        var ways = Enumerable.Range(0, directions).Select(i =>
        {
            float height = 1 - (2 * i + 1f) / directions;
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            return new Vector3(sin, 0, cos) * MathF.Sqrt(1 - height * height) + Vector3.Up * height;
        }).ToList();
        return stones.Select(stone => ways.Select(way => stone.MaxBy(corner => Vector3.Dot(corner, way))).Distinct().ToArray());
    }

    /// <summary>A model with the width of its shade and the radius of its solid trunk, in metres. A rock is solid as it is seen.</summary>
    private sealed record Kind(Action<MeshBuilder> Build, float Shade = 0, float Trunk = 0, bool IsRock = false);
}
