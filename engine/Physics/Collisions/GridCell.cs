namespace Oathfield.Engine.Collisions;

/// <summary>
/// The colliders that reach into one cell of the grid, oldest first; searches meet the newest first. Their boxes lie side by side,
/// so that a search of a crowd fetches only those colliders from memory that it overlaps.
/// </summary>
internal sealed class GridCell
{
    private const int FirstRoom = 4;
    private const int MaskBits = 64;

    private Entry[] entries = new Entry[FirstRoom];
    private int[] ids = new int[FirstRoom];
    private int count;

    public ReadOnlySpan<Entry> Entries => entries.AsSpan(0, count);

    public void Add(Collider collider)
    {
        if (count == entries.Length)
        {
            Array.Resize(ref entries, count * 2);
            Array.Resize(ref ids, count * 2);
        }

        entries[count] = new Entry { Collider = collider, Box = collider.Extent, LayerBit = collider.LayerBit };
        ids[count++] = collider.Id;
    }

    public void Update(Collider collider) => entries[IndexOf(collider)].Box = collider.Extent;

    public void Remove(Collider collider)
    {
        int index = IndexOf(collider);
        count--;
        Array.Copy(entries, index + 1, entries, index, count - index);
        Array.Copy(ids, index + 1, ids, index, count - index);
        entries[count] = default;
    }

    /// <summary>Adds those that reach into the area and were not yet met on this visit.</summary>
    public void Gather(in Extent area, int mask, int visit, List<Collider> found)
    {
        for (int end = count; end > 0; end -= MaskBits)
        {
            ReadOnlySpan<Entry> some = entries.AsSpan(Math.Max(0, end - MaskBits)..end);
            for (ulong hits = Overlapping(some, area, mask); hits != 0; hits &= hits - 1)
            {
                Collider collider = some[^(BitOperations.TrailingZeroCount(hits) + 1)].Collider;
                if (collider.Visit != visit)
                {
                    collider.Visit = visit;
                    found.Add(collider);
                }
            }
        }
    }

    /// <summary>A bit for each entry, the lowest for the last. It has no branch, as no processor can foresee who touches whom.</summary>
    private static ulong Overlapping(ReadOnlySpan<Entry> some, Extent area, int mask)
    {
        ulong hits = 0;
        foreach (ref readonly Entry entry in some)
        {
            hits = (hits << 1) | (((entry.LayerBit & mask) != 0) & entry.Box.Overlaps(area) ? 1ul : 0ul);
        }

        return hits;
    }

    private int IndexOf(Collider collider) => ids.AsSpan(0, count).IndexOf(collider.Id);

    public struct Entry
    {
        public Collider Collider;
        public Extent Box;
        public int LayerBit;
    }
}
