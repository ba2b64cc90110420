/// <summary>Doors of a town. Rows of <c>entrance</c>.</summary>
public enum EntranceText
{
    Exit = 0,
}
