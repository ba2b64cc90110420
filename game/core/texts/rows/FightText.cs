/// <summary>The arena's window before a fight. Rows of <c>fight</c>.</summary>
public enum FightText
{
    Fight = 0,
}
