/// <summary>Lists of a battle. Rows of <c>battle_labels</c>.</summary>
public enum BattleText
{
    Spectators = 0,
    Lords = 1,
}
