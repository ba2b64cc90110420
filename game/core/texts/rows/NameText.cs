/// <summary>People and places that have no name of their own. Rows of <c>unit_name</c>.</summary>
public enum NameText
{
    Bookseller = 673,
    Traveller = 674,
}
