using System.Diagnostics.CodeAnalysis;

namespace Oathfield.Rooms;

/// <summary>Things that wait for their turn in the order of coming, each of them once.</summary>
internal sealed class Turns<T>
{
    private readonly Queue<T> order = [];
    private readonly HashSet<T> waiting = [];

    public bool IsEmpty => order.Count == 0;

    public void Add(T item)
    {
        if (waiting.Add(item))
        {
            order.Enqueue(item);
        }
    }

    public bool TryPeek([MaybeNullWhen(false)] out T item) => order.TryPeek(out item);

    public bool TryTake([MaybeNullWhen(false)] out T item) => order.TryDequeue(out item) && waiting.Remove(item);

    public void Clear()
    {
        order.Clear();
        waiting.Clear();
    }
}
