using System.Collections.Concurrent;
using System.Reflection;
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;

namespace Oathfield.Art.Models.Kit;

/// <summary>What a solid is made of.</summary>
public enum Stuff
{
    Stone,
    Wood,

    /// <summary>Unseen: it keeps walkers from an edge and lets arrows by.</summary>
    Guard,
}

/// <summary>A box that stands for part of a piece in the world of bodies and rays.</summary>
public readonly record struct Solid(Vector3 Centre, Vector3 Size, Quaternion Rotation, Stuff Stuff)
{
    public static Solid Box(Vector3 foot, Vector3 size, Stuff stuff = Stuff.Stone, float yaw = 0) =>
        new(foot + new Vector3(0, size.Y / 2, 0), size, Quaternion.FromEuler(0, yaw, 0), stuff);

    /// <summary>A slab whose upper face runs from one point to the other.</summary>
    public static Solid Ramp(Vector3 from, Vector3 to, float width, float thick, Stuff stuff = Stuff.Stone)
    {
        var rotation = Quaternion.Look(to - from);
        var centre = (from + to) / 2 + rotation * Vector3.Down * (thick / 2);
        return new Solid(centre, new Vector3(width, thick, Vector3.Distance(from, to)), rotation, stuff);
    }

    /// <summary>Crossed boxes that together fill a twelve-sided column.</summary>
    public static IEnumerable<Solid> Column(Vector3 foot, float radius, float height) =>
        Enumerable.Range(0, 6).Select(i => Box(foot, new Vector3(radius * 0.536f, height, radius * 2), yaw: i * 30));
}

/// <summary>
/// One thing that levels are built from. Its look follows the land's <see cref="Style"/>; its solids are the same everywhere.
/// It stands on the origin and faces +z.
/// </summary>
/// <param name="name">Unique for the shape: pieces of one name share their models.</param>
public sealed class KitPiece(string name, Action<MeshBuilder, Style> build, params IEnumerable<Solid> solids)
{
    private static readonly ConcurrentDictionary<string, Model> Shelf = new();
    private static readonly ConcurrentDictionary<string, MethodInfo> Makers = new();

    public string Name { get; } = Makers.GetOrAdd(name, build.Method) == build.Method
        ? name
        : throw new ArgumentException($"There is another piece '{name}'.");

    public Solid[] Solids { get; } = [.. solids];

    /// <summary>Where archers stand on it, with their yaw as the fourth value.</summary>
    public Vector4[] Posts { get; init; } = [];

    /// <summary>The top of its chimney, in the lands where houses have one.</summary>
    public Vector3 Chimney { get; init; }

    /// <summary>The threshold of its door, which faces +z.</summary>
    public Vector3? Door { get; init; }

    /// <summary>The colour of its tinted parts where a level gives none.</summary>
    public Func<Style, Colour>? Tint { get; init; }

    /// <summary>Its tinted parts have the colour of its side, where a level gives none.</summary>
    public bool InLivery { get; init; }

    /// <summary>A piece that looks the same in every land.</summary>
    public static KitPiece Of(Action<MeshBuilder> build, params IEnumerable<Solid> solids) =>
        new($"{build.Method.DeclaringType!.Name} {build.Method.Name}", (mesh, _) => build(mesh), solids);

    public Model ModelIn(Style style) => Shelf.GetOrAdd($"Kit.{name}.{style.Name}", key => new Model(key, mesh =>
    {
        mesh.Grounded = true;
        build(mesh, style);
    }));
}
