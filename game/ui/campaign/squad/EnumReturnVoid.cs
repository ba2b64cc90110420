/// <summary>How one step of promotion ended.</summary>
public enum EnumReturnVoid
{
    return_none = 0,

    /// <summary>Promoted, and the entry can promote again.</summary>
    return_true = 1,

    /// <summary>Nobody of this entry can be promoted.</summary>
    return_false = 2,

    /// <summary>The money or the experience has run out.</summary>
    return_break = 3,

    /// <summary>The entry emptied and left the list.</summary>
    return_restart = 4,
}
