using System.Runtime.InteropServices;

namespace Oathfield.Engine;

/// <summary>A way as its corners, from the start to the end. A walker keeps one and has it filled again and again.</summary>
public sealed class WayPath
{
    /// <summary>Valid until the path is filled anew; the owner may move them.</summary>
    public Span<Vector3> Corners => CollectionsMarshal.AsSpan(Points);

    /// <summary>Whether it ends at the goal.</summary>
    public bool IsComplete { get; internal set; }

    internal List<Vector3> Points { get; } = new(8);

    public void Clear()
    {
        Points.Clear();
        IsComplete = false;
    }
}
