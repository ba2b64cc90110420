/// <summary>The command view. Rows of <c>squads</c>.</summary>
public enum SquadText
{
    Groups = 0,
    Kinds = 4,
    Formation = 17,
    Order = 23,
    Target = 29,
    ChooseHint = 34,
    NobodyHint = 35,
    PlaceHint = 36,
    Pad = 37,
    Back = 38,
}
