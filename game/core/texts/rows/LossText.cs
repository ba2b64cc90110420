/// <summary>What follows the loss of a town. Rows of <c>gwn_town_loss</c>.</summary>
public enum LossText
{
    RecruitingIsFree = 0,
}
