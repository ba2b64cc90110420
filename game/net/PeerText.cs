/// <summary>Makes what another player typed fit to be shown.</summary>
public static class PeerText
{
    private const int LongestName = 32;

    /// <summary>The text on one line, cut to length, with nothing left that could open a tag.</summary>
    public static string Plain(string text, int longest = LongestName)
    {
        if (text.Length <= longest && !text.Any(IsUnwanted))
        {
            return text;
        }

        return string.Concat(text.Where(sign => !IsUnwanted(sign)).Take(longest));
    }

    private static bool IsUnwanted(char sign) => sign is '<' or '>' || char.IsControl(sign);
}
