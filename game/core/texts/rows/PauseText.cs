/// <summary>The battle's pause menu. Rows of <c>game_menu</c>.</summary>
public enum PauseText
{
    Continue = 0,
    Save = 1,
    NextFight = 4,
    Controls = 5,
    Retreat = 6,
}
