using Oathfield.Engine.Rendering;

namespace Oathfield.Engine.Modelling;

/// <summary>A corner of a triangle while a model is being built.</summary>
/// <param name="Pattern">Place on the surface in metres.</param>
/// <param name="Sway">How far the wind moves it.</param>
/// <param name="Facing">Where it faces for the light; zero leaves that to the triangles around it.</param>
/// <param name="Density">How much smoke hides what is behind it; 1 for all that is solid.</param>
public readonly record struct Corner(
    Vector3 Position, Vector2 Pattern, Colour Colour, Binding Binding, float Sway, Vector3 Facing, float Density = 1);

/// <summary>The bones that move a corner: two at most, with the second one's share.</summary>
public readonly record struct Binding(int First, int Second = 0, float Share = 0)
{
    /// <summary>The first bone up to <paramref name="from"/>, the second beyond <paramref name="to"/>.</summary>
    public static Binding Between(int first, int second, float at, float from, float to) =>
        new(first, second, Noise.Ease((at - from) / (to - from)));
}
