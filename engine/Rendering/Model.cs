using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Engine;

/// <summary>
/// One thing at up to three levels of detail. It costs nothing until it is drawn or asked for its meshes; then it is made
/// on another core, and, if it has a name, kept on disk for the next start. Models are shared by all stages.
/// </summary>
public sealed class Model
{
    private static readonly ConcurrentDictionary<Action<MeshBuilder>, Model> Shelf = new();

    private readonly Lazy<Shape> shape;
    private Shape? made;
    private int ordered;

    /// <param name="name">Unique for what <paramref name="build"/> makes: it is the key on disk.</param>
    /// <param name="build">Runs once for each <see cref="Detail"/>; a level at which it builds nothing is not drawn.</param>
    public Model(string name, Action<MeshBuilder> build)
        : this(() => ModelCache.Fetch(name, build.Method.Module, () => Build(build))) => Name = name;

    /// <summary>A model of ready meshes, finest first; the last one serves all further distances.</summary>
    public Model(params Mesh[] levels)
        : this(() => levels) => made = shape.Value;

    /// <summary>A model whose meshes a function makes when they are first needed.</summary>
    public Model(Func<Mesh?[]> make) => shape = new(() => new Shape(make()));

    public string Name { get; } = "";

    public bool IsReady => made is not null;

    /// <summary>The meshes and their extent. Makes them, or waits for them, if they are not there yet.</summary>
    public Shape Geometry => made ??= shape.Value;

    /// <summary>The one model of a building function.</summary>
    public static Model Of(Action<MeshBuilder> build) => Shelf.GetOrAdd(build, static build =>
    {
        // A lambda or an object's method may build something else each time, so its name is no key.
        bool isNamed = build.Target is null && !build.Method.IsDefined(typeof(CompilerGeneratedAttribute), false);
        return isNamed ? new Model($"{build.Method.DeclaringType!.FullName}.{build.Method.Name}", build) : new Model(() => Build(build));
    });

    /// <summary>The meshes if they are ready; otherwise null, and they are ordered.</summary>
    internal Shape? Peek() => made ?? Order();

    private Shape? Order()
    {
        if (Interlocked.Exchange(ref ordered, 1) == 0)
        {
            Task.Run(Make);
        }

        return null;
    }

    private void Make()
    {
        try
        {
            made = shape.Value;
        }
        catch (Exception failure)
        {
            Console.Error.WriteLine($"The model {Name} cannot be made: {failure}");
            made = new Shape([]);
        }
    }

    private static Mesh?[] Build(Action<MeshBuilder> build) => Array.ConvertAll(Enum.GetValues<Detail>(), detail =>
    {
        var builder = new MeshBuilder(detail);
        build(builder);
        return builder.CornerCount > 0 ? MeshFinisher.Finish(builder) : null;
    });

    /// <summary>What a model is made of.</summary>
    public sealed class Shape
    {
        private readonly Mesh?[] levels = new Mesh?[3];

        internal Shape(Mesh?[] levels)
        {
            for (int i = 0; i < this.levels.Length && levels.Length > 0; i++)
            {
                this.levels[i] = levels[Math.Min(i, levels.Length - 1)];
            }

            if (Finest is { Indices.Length: > 0 } mesh)
            {
                (Centre, Size) = ((mesh.Low + mesh.High) / 2, mesh.High - mesh.Low);
                Radius = Size.Length() / 2;
                Shadowless = mesh.Shadowless;
            }
        }

        public Vector3 Centre { get; }

        public Vector3 Size { get; }

        public float Radius { get; }

        public Mesh? Finest => levels[0] ?? levels[1] ?? levels[2];

        public Mesh? Coarsest => levels[2] ?? levels[1] ?? levels[0];

        internal bool Shadowless { get; }

        public Mesh? this[Detail detail] => levels[(int)detail];

        /// <summary>The triangles of one level as plain points and numbers, for colliders and ways.</summary>
        public (Vector3[] Points, int[] Indices) Triangles(Detail detail = Detail.Far)
        {
            var (vertices, indices) = (new List<Vertex>(), new List<int>());
            (this[detail] ?? Coarsest)?.CopyTo(vertices, indices, Matrix4x4.Identity);
            return ([.. vertices.Select(vertex => vertex.Position)], [.. indices]);
        }
    }
}
