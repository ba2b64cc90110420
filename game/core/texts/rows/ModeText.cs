/// <summary>What can be played. Rows of <c>global_mod</c>.</summary>
public enum ModeText
{
    Campaign = 0,
}
