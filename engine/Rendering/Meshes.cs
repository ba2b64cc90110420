using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Engine;

/// <summary>Joining of models, and the plain shapes that markers are made of.</summary>
public static class Meshes
{
    /// <summary>A square of one metre in x and y around the origin, seen from -z, for a <see cref="Shading.Flat"/> material.</summary>
    public static Model Quad { get; } = new(Square(Shading.Flat));

    /// <summary>A cube of one metre around the origin, in the material's colour.</summary>
    public static Model Cube { get; } = Model.Of(mesh =>
    {
        mesh.Tinted = true;
        mesh.Box(new Vector3(0, -0.5f, 0), Vector3.One);
    });

    /// <summary>A ball one metre across, in the material's colour.</summary>
    public static Model Sphere { get; } = Model.Of(mesh =>
    {
        (mesh.Tinted, mesh.Crease) = (true, 180);
        mesh.Blob(20, Vector3.Zero, new Vector3(0.5f));
    });

    /// <summary>
    /// One model of what some renderers show, with its corners where they now stand in the world. A renderer that keeps to
    /// one level of detail gives that level. The joining is done when the model is first drawn.
    /// </summary>
    public static Model Combine(IEnumerable<MeshRenderer> sources)
    {
        var parts = sources
            .Where(source => source.Alive() && source.Model is not null)
            .Select(source => (Model: source.Model!, Detail: source.Detail ?? Detail.Near, source.Entity.World))
            .ToArray();
        return new Model(() =>
        {
            var (vertices, indices) = (new List<Vertex>(), new List<int>());
            Mesh? first = null;
            foreach (var (model, detail, world) in parts)
            {
                first ??= model.Geometry[detail];
                model.Geometry[detail]?.CopyTo(vertices, indices, world);
            }

            return first is null ? [] : [Mesh.Of([.. vertices], [.. indices], first.Shading, first.Shadowless)];
        });
    }

    /// <summary>
    /// Declares that some objects will never move. Copies of a model are drawn in one call in any case; what is left to do is
    /// to have their models made before they come into view.
    /// </summary>
    public static void Batch(IEnumerable<Entity> objects)
    {
        foreach (var entity in objects.Where(entity => entity.Alive()))
        {
            var renderer = entity.Get<MeshRenderer>();
            if (Stage.HasDisplay && renderer.Alive())
            {
                renderer.Model?.Peek();
            }
        }
    }

    /// <summary>Gives an entity a renderer with a model.</summary>
    public static MeshRenderer Show(this Entity entity, Model model, Material? material = null) =>
        entity.Add(new MeshRenderer { Model = model, Material = material });

    /// <param name="tint">For the parts that the function paints as tinted.</param>
    /// <param name="arms">The coat of arms on its banners and shields.</param>
    public static MeshRenderer Show(this Entity entity, Action<MeshBuilder> build, Colour? tint = null, Texture? arms = null)
    {
        var material = tint is null && arms is null ? null : new Material { Color = (tint ?? Colour.White).ToColor(), MainTexture = arms };
        return entity.Show(Model.Of(build), material);
    }

    internal static Mesh Square(Shading shading)
    {
        Vector2[] corners = [new(0, 0), new(1, 0), new(1, 1), new(0, 1)];
        var vertices = Array.ConvertAll(corners, corner => new Vertex
        {
            Position = new Vector3(corner - new Vector2(0.5f), 0),
            Normal = Vertex.PackNormal(-Vector3.UnitZ, 0),
            Colour = uint.MaxValue,
            Binding = Vertex.Pack(0, 0, 0, shading == Shading.Flat ? (byte)0 : MeshBuilder.TintedBit),
            Pattern = corner,
        });
        return new Mesh(vertices, [0, 1, 2, 0, 2, 3], shading, shadowless: true);
    }
}
