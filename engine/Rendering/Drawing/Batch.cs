using System.Runtime.InteropServices;

namespace Oathfield.Engine.Rendering;

/// <summary>Which of the sun's shadow maps a copy falls into. The fine one lies within the wide one.</summary>
internal enum ShadowReach
{
    Fine,
    Wide,
    None,
}

/// <summary>The copies of one mesh with one material in a picture, sorted by the shadows that they throw: one draw call.</summary>
internal sealed class Batch(Mesh mesh, Material? material)
{
    private readonly List<Instance>[] _copies = [[], [], []];

    public Mesh Mesh => mesh;

    public Material? Material => material;

    public Shading Shading => material?.ShadingOf(mesh) ?? mesh.Shading;

    /// <summary>A shadow needs less detail than the thing that throws it.</summary>
    public required Mesh FineShadow { get; init; }

    public required Mesh WideShadow { get; init; }

    /// <summary>The queue that it belongs to, until that lets go of it.</summary>
    public required RenderQueue? Queue { get; set; }

    public int Count { get; private set; }

    /// <summary>Where its copies begin in the shared buffer.</summary>
    public int First { get; private set; }

    /// <summary>The number of the last picture that showed it.</summary>
    public long LastUsed { get; set; }

    public IEnumerable<Instance> All => _copies.SelectMany(copies => copies);

    public int CountWithin(bool fine) => _copies[(int)ShadowReach.Fine].Count + (fine ? 0 : _copies[(int)ShadowReach.Wide].Count);

    /// <summary>Makes room for one more copy.</summary>
    public ref Instance Add(ShadowReach reach)
    {
        var copies = _copies[(int)reach];
        CollectionsMarshal.SetCount(copies, copies.Count + 1);
        Count++;
        return ref CollectionsMarshal.AsSpan(copies)[^1];
    }

    public void CopyTo(Instance[] buffer, int first)
    {
        First = first;
        foreach (var copies in _copies)
        {
            copies.CopyTo(buffer, first);
            first += copies.Count;
        }
    }

    public void Clear()
    {
        Count = 0;
        foreach (var copies in _copies)
        {
            copies.Clear();
        }
    }
}
