using Oathfield.Engine.Modelling;

namespace Oathfield.Art.Models.Animals;

/// <summary>The bones of every beast. Its feet stay where they are.</summary>
internal enum BeastBone
{
    Feet,
    Trunk,
    Neck,
    Head,
    Tail,
}

/// <summary>A kind of beast: its shape, where it bends (in z and y, seen from the side) and how it feeds.</summary>
/// <param name="Tilt">Degrees by which its face points down at rest.</param>
/// <param name="Stoop">Degrees by which its neck goes down to feed.</param>
internal sealed record Beast(Action<Anatomy> Shape, Vector2 Shoulder, Vector2 Poll, Vector2 Dock, float Tilt, float Stoop)
{
    /// <summary>Scales the shape and its joints, for kinds that share a build.</summary>
    public float Size { get; init; } = 1;

    /// <summary>Degrees by which the whole trunk tips over the <see cref="Hip"/> to feed, as a bird's does.</summary>
    public float Lean { get; init; }

    public Vector2 Hip { get; init; }

    /// <summary>Small beasts are quicker in all that they do.</summary>
    public float Tempo { get; init; } = 1;

    public static Vector3 InSpace(Vector2 side) => new(0, side.Y, side.X);
}

/// <summary>Pack animals, livestock and game. They look along +z.</summary>
internal static class Beasts
{
    public static readonly Dictionary<string, Beast> Kinds = new()
    {
        ["donkey"] = PackBeasts.Donkey,
        ["mule"] = PackBeasts.Mule,
        ["packhorse"] = PackBeasts.Packhorse,
        ["camel"] = PackBeasts.Camel,
        ["ox"] = Livestock.Ox,
        ["cow"] = Livestock.Cow,
        ["pig"] = Livestock.Pig,
        ["sheep"] = Livestock.Sheep,
        ["goat"] = Livestock.Goat,
        ["boar"] = Quarry.Boar,
        ["deer"] = Quarry.Deer,
        ["hare"] = Quarry.Hare,
        ["hen"] = Fowl.Hen,
        ["goose"] = Fowl.Goose,
    };

    public static void Build(MeshBuilder mesh, Design design)
    {
        var beast = Kinds[design.Kind];
        mesh.Crease = 80;
        beast.Shape(new Anatomy(mesh, design, beast));
        mesh.Rework(0, corner => corner with { Position = corner.Position * beast.Size });
    }
}
