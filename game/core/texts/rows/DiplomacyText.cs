/// <summary>What one state does to another; stands between their names. Rows of <c>gwn_war</c>.</summary>
public enum DiplomacyText
{
    DeclaresWar = 0,
    MakesPeace = 1,
}
