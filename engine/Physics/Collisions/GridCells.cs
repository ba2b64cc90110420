using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Oathfield.Engine.Collisions;

/// <summary>
/// The colliders that reach into each cell of the grid, oldest first; searches meet the newest first. All cells have their room in
/// one array, boxes included, so that a search of a crowd fetches only those colliders from memory that it overlaps.
/// </summary>
internal sealed class GridCells(int count)
{
    private const int FirstRoom = 4;
    private const int MaskBits = 64;

    /// <summary>Enough for a castle and its besiegers, so that the array need not grow in the middle of a battle.</summary>
    private const int FirstEntries = 24_000;

    private readonly Cell[] cells = new Cell[count];

    /// <summary>Where the rooms that were given up start, by the power of two of their size.</summary>
    private readonly Stack<int>[] spareRooms = [.. Enumerable.Range(0, 32).Select(_ => new Stack<int>())];

    private Entry[] entries = new Entry[FirstEntries];
    private int taken;

    public ReadOnlySpan<Entry> this[int cell] => entries.AsSpan(cells[cell].Start, cells[cell].Count);

    public void Add(int cell, Collider collider)
    {
        ref var own = ref cells[cell];
        if (own.Count == own.Room)
        {
            Rehouse(ref own, Math.Max(FirstRoom, own.Room * 2));
        }

        entries[own.Start + own.Count++] = new Entry { Collider = collider, Place = new(collider.Extent, collider.LayerBit) };
    }

    public void Update(int cell, Collider collider) => entries[IndexOf(cells[cell], collider)].Place.Box = collider.Extent;

    public void Remove(int cell, Collider collider)
    {
        ref var own = ref cells[cell];
        int index = IndexOf(own, collider);
        int last = own.Start + --own.Count;
        Array.Copy(entries, index + 1, entries, index, last - index);
        entries[last] = default;
        if (own.Count == 0)
        {
            GiveUp(own);
            own = default;
        }
    }

    /// <summary>Adds those that reach into the area and were not yet met on this visit.</summary>
    public void Gather(int cell, in Extent area, int mask, int visit, List<Collider> found)
    {
        var all = this[cell];
        for (int end = all.Length; end > 0; end -= MaskBits)
        {
            var some = all[Math.Max(0, end - MaskBits)..end];
            for (ulong hits = Overlapping(some, area, mask); hits != 0; hits &= hits - 1)
            {
                var collider = some[^(BitOperations.TrailingZeroCount(hits) + 1)].Collider;
                if (collider.Visit != visit)
                {
                    collider.Visit = visit;
                    found.Add(collider);
                }
            }
        }
    }

    /// <summary>A bit for each entry, the lowest for the last. It has no branch, as no processor can foresee who touches whom.</summary>
    private static ulong Overlapping(ReadOnlySpan<Entry> some, in Extent area, int mask)
    {
        // With the signs of a box's upper corner turned, one comparison asks about all its six sides.
        const uint Sides = 0b111111;
        var signs = Vector256.Create(0, 0, 0, -0f, -0f, -0f, 0, 0);
        var limits = Vector256.Create(area.Max.X, area.Max.Y, area.Max.Z, -area.Min.X, -area.Min.Y, -area.Min.Z, 0, 0);
        ulong hits = 0;
        foreach (ref readonly var entry in some)
        {
            uint within = Vector256.LessThanOrEqual(entry.Place.Lanes ^ signs, limits).ExtractMostSignificantBits();
            hits = (hits << 1) | (((entry.Place.LayerBit & mask) != 0) & ((within & Sides) == Sides) ? 1ul : 0ul);
        }

        return hits;
    }

    private int IndexOf(in Cell cell, Collider collider)
    {
        int index = cell.Start;
        while (!ReferenceEquals(entries[index].Collider, collider))
        {
            index++;
        }

        return index;
    }

    private void Rehouse(ref Cell cell, int room)
    {
        if (!spareRooms[int.Log2(room)].TryPop(out int start))
        {
            start = taken;
            taken += room;
        }

        if (taken > entries.Length)
        {
            Array.Resize(ref entries, taken * 2);
        }

        if (cell.Room > 0)
        {
            Array.Copy(entries, cell.Start, entries, start, cell.Count);
            GiveUp(cell);
        }

        (cell.Start, cell.Room) = (start, room);
    }

    private void GiveUp(in Cell cell)
    {
        Array.Clear(entries, cell.Start, cell.Count);
        spareRooms[int.Log2(cell.Room)].Push(cell.Start);
    }

    public struct Entry
    {
        public Collider Collider;
        public Place Place;
    }

    [StructLayout(LayoutKind.Sequential, Size = 32)]
    public struct Place(Extent box, int layerBit)
    {
        public Extent Box = box;
        public readonly int LayerBit = layerBit;

        public readonly Vector256<float> Lanes => Vector256.LoadUnsafe(ref Unsafe.As<Place, float>(ref Unsafe.AsRef(in this)));
    }

    private struct Cell
    {
        public int Start;
        public int Count;
        public int Room;
    }
}
