/// <summary>What items can do. Rows of <c>object_info</c>.</summary>
public enum StatText
{
    Speed = 11,
    Required = 14,
}
