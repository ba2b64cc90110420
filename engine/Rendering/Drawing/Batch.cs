using System.Runtime.CompilerServices;

namespace Oathfield.Engine.Rendering;

/// <summary>Which of the sun's shadow maps a copy falls into. The fine one lies within the wide one.</summary>
internal enum ShadowReach
{
    Fine,
    Wide,
    None,
}

/// <summary>What the copies of one mesh cost in a picture. The draw calls include those for the shadows.</summary>
public readonly record struct MeshLoad(string Name, int Copies, int DrawCalls, long Triangles, long ShadowTriangles);

/// <summary>The copies of one mesh with one material in a picture, sorted by the shadows that they throw: one draw call.</summary>
internal sealed class Batch(Mesh mesh, Material? material)
{
    private const int FirstRoom = 8;

    private InlineArray3<Pile> piles;

    public required string Name { get; init; }

    /// <summary>Solid things are drawn from the finest level on: those stand nearest, and what they hide need not be shaded.</summary>
    public Detail Rank { get; init; } = Detail.Far;

    public Mesh Mesh => mesh;

    public Material? Material => material;

    public Shading Shading => material?.ShadingOf(mesh) ?? mesh.Shading;

    /// <summary>A shadow needs less detail than the thing that throws it.</summary>
    public required Mesh FineShadow { get; init; }

    public required Mesh WideShadow { get; init; }

    public required RenderQueue Queue { get; init; }

    public int Count { get; private set; }

    /// <summary>Where its copies begin in the shared buffer.</summary>
    public int First { get; private set; }

    /// <summary>The number of the last picture that showed it.</summary>
    public long LastUsed { get; set; }

    public IEnumerable<Instance> All => [.. piles[0].Copies, .. piles[1].Copies, .. piles[2].Copies];

    public MeshLoad Load => new(
        Name, Count, 1 + Math.Sign(CountWithin(fine: true)) + Math.Sign(CountWithin(fine: false)), mesh.TriangleCount * Count,
        FineShadow.TriangleCount * CountWithin(fine: true) + WideShadow.TriangleCount * CountWithin(fine: false));

    public int CountWithin(bool fine) => piles[(int)ShadowReach.Fine].Count + (fine ? 0 : piles[(int)ShadowReach.Wide].Count);

    /// <summary>Makes room for one more copy.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public ref Instance Add(ShadowReach reach)
    {
        ref var pile = ref piles[(int)reach];
        if (pile.Room is null || pile.Count == pile.Room.Length)
        {
            Array.Resize(ref pile.Room, Math.Max(pile.Count * 2, FirstRoom));
        }

        Count++;
        return ref pile.Room[pile.Count++];
    }

    public void CopyTo(Instance[] buffer, int first)
    {
        First = first;
        foreach (var pile in piles)
        {
            pile.Copies.CopyTo(buffer.AsSpan(first));
            first += pile.Count;
        }
    }

    public void Clear() => Count = piles[0].Count = piles[1].Count = piles[2].Count = 0;

    /// <summary>The copies of one <see cref="ShadowReach"/>.</summary>
    private struct Pile
    {
        public Instance[]? Room;
        public int Count;

        public readonly ReadOnlySpan<Instance> Copies => Room.AsSpan(0, Count);
    }
}
