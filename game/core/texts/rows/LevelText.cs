/// <summary>What a soldier is worth. Rows of <c>window_level</c>.</summary>
public enum LevelText
{
    Level = 0,
    Health = 2,
    Defence = 5,
}
