/// <summary>A ruler's deeds. Rows of <c>gwn_king</c>.</summary>
public enum KingText
{
    Army = 0,
    DeclareWar = 1,
    MakePeace = 2,
    Abdicate = 3,
    Resign = 4,
    BecomeKing = 5,
    Diplomacy = 6,
    ImposeTribute = 7,
    ImproveRelations = 8,
}
