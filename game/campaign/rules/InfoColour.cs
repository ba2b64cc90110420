namespace Oathfield.Campaign;

/// <summary>What each of the campaign loop's <c>color_info</c> colours is for.</summary>
public enum InfoColour
{
    Stocks = 0,
    TaskCompleted = 1,
    TaskFailed = 2,
    Relations = 3,
    LordSupport = 4,
    Stamina = 5,
    PlayerRelation = 6,
    NoMoney = 7,
    Products = 8,
    Success = 9,
    Failure = 10,
    SkillExperience = 11,
}
