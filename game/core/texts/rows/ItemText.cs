/// <summary>Things that captions name. Rows of <c>object_name</c>.</summary>
public enum ItemText
{
    Helmet = 0,
}
