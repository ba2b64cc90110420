using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics.X86;

namespace Oathfield.Engine;

/// <summary>
/// Asks the processor for memory that is about to be used. A great army outgrows a core's own cache, and a walk through it would
/// wait for each object in turn. These are mere hints: they read nothing, and a stale or null address does no harm.
/// </summary>
public static class Prefetch
{
    /// <summary>How many steps ahead a walk asks: so many last about as long as memory takes to answer.</summary>
    public const int Lead = 5;

    /// <summary>The bytes that memory hands over at once.</summary>
    public const int Line = 64;

    /// <summary>The fields that class <typeparamref name="T"/> and its bases have; for a class without heirs, the whole object.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static void Whole<T>(T? thing) where T : class => Front(thing, SizeOf<T>.Bytes);

    /// <summary>The first bytes of an object or array; by default enough for the type, the length and a few elements.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static void Front(object? thing, int bytes = Line / 2)
    {
        if (thing is not null)
        {
            Lines(Unsafe.As<object, nint>(ref thing), bytes);
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static unsafe void All<T>(ReadOnlySpan<T> elements) =>
        Lines((nint)Unsafe.AsPointer(ref MemoryMarshal.GetReference(elements)), elements.Length * Unsafe.SizeOf<T>());

    /// <summary>For a step of a walk through a list: fetches a later member, and gives a nearer one whose fields have arrived.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static T? Ahead<T>(List<T> walked, int at) where T : class
    {
        if (at + Lead * 2 >= walked.Count)
        {
            return null;
        }

        Whole(walked[at + Lead * 2]);
        return walked[at + Lead];
    }

    /// <summary>The room that an object of a class takes, but for padding.</summary>
    internal static int BytesOf(Type? type) => type is null
        ? IntPtr.Size
        : BytesOf(type.BaseType) + type.GetFields(CallTable.Own).Sum(field => RuntimeHelpers.SizeOf(field.FieldType.TypeHandle));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static unsafe void Lines(nint start, int bytes)
    {
        for (nint line = start & -Line; Sse.IsSupported && line < start + bytes; line += Line)
        {
            Sse.Prefetch0((void*)line);
        }
    }

    private static class SizeOf<T>
    {
        public static readonly int Bytes = BytesOf(typeof(T));
    }
}
