namespace Oathfield.Engine;

internal static class Lists
{
    /// <summary>
    /// Searches from the end, as what leaves is mostly what came last, and by address: a list's own search would fetch every
    /// member from memory to ask it whether it is equal.
    /// </summary>
    public static void RemoveSame<T>(this List<T> list, T leaving) where T : class
    {
        for (int i = list.Count - 1; i >= 0; i--)
        {
            if (ReferenceEquals(list[i], leaving))
            {
                list.RemoveAt(i);
                return;
            }
        }
    }
}
