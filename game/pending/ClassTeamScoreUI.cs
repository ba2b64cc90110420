public partial class ClassTeamScoreUI
{
    /// <summary>
    /// Has no initialiser, so it stays unset until something assigns it.
    /// </summary>
    public UiText count;
    public UiText score;
    public UiImage select;
    public UiImage bar;
}
