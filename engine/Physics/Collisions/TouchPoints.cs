namespace Oathfield.Engine.Collisions;

/// <summary>Where a shape meets or nearly meets another: its own point, the way out for it, and the gap (negative when sunk in).</summary>
internal readonly record struct TouchPoint(Vector3 Point, Vector3 Normal, float Gap);

/// <summary>Collects the deepest touches of one pair of colliders.</summary>
internal sealed class TouchPoints
{
    private const int Capacity = 8;

    private readonly TouchPoint[] items = new TouchPoint[Capacity];

    /// <summary>Shapes farther apart than this do not touch.</summary>
    public float Margin { get; private set; }

    public int Count { get; private set; }

    public ReadOnlySpan<TouchPoint> All => items.AsSpan(0, Count);

    public void Begin(float margin)
    {
        Margin = margin;
        Count = 0;
    }

    public void Add(Vector3 point, Vector3 normal, float gap)
    {
        if (!(gap <= Margin))
        {
            return;
        }

        if (Count < Capacity)
        {
            items[Count++] = new TouchPoint(point, normal, gap);
            return;
        }

        int widest = 0;
        for (int i = 1; i < Capacity; i++)
        {
            widest = items[i].Gap > items[widest].Gap ? i : widest;
        }

        if (gap < items[widest].Gap)
        {
            items[widest] = new TouchPoint(point, normal, gap);
        }
    }

    /// <summary>Retells all touches as the other shape sees them.</summary>
    public void Mirror()
    {
        foreach (ref var touch in items.AsSpan(0, Count))
        {
            touch = new TouchPoint(touch.Point - touch.Normal * touch.Gap, -touch.Normal, touch.Gap);
        }
    }
}
