/// <summary>Kinds of places, which are also the maps of battles. Rows of <c>map</c>.</summary>
public enum PlaceText
{
    Port = 3,
    Village = 4,
}
