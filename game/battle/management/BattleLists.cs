/// <summary>The few list operations that the battle's rules repeat.</summary>
public static class BattleLists
{
    public static bool HasIndex<T>(this IReadOnlyList<T> list, int index) => index >= 0 && index < list.Count;

    /// <summary>The element at the index, or the nearest one when the index lies outside.</summary>
    public static T AtOrNearest<T>(this IReadOnlyList<T> list, int index) => list[Math.Clamp(index, 0, list.Count - 1)];

    /// <summary>Removes the element at the index and returns it.</summary>
    public static T TakeAt<T>(this List<T> list, int index)
    {
        var element = list[index];
        list.RemoveAt(index);
        return element;
    }

    public static T TakeAny<T>(this List<T> list) => list.TakeAt(Rand.Range(0, list.Count));

    public static void DropDestroyed<T>(this List<T> list) where T : Component => list.RemoveAll(static entry => !entry.Alive());
}
