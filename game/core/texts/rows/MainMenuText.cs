/// <summary>The main menu's entries. Rows of <c>menu</c>.</summary>
public enum MainMenuText
{
    NewGame = 0,
    ContinueGame = 1,
    Language = 2,
    Options = 3,
    News = 4,
    OnlineOrSingle = 6,
}
