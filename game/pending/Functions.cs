public static partial class Functions
{
    /// <summary>
    /// The text comes back unchanged, whichever gender is passed.
    /// </summary>
    public static string GenderText(string text, EnumGender gender)
    {
        NotBuilt("Functions.GenderText");
        return text;
    }
}
