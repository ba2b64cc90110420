/// <summary>Warnings of the battle's shop. Rows of <c>helpbox</c>.</summary>
public enum WarningText
{
    NoMoney = 0,
    NoRoom = 1,
}
