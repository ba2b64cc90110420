/// <summary>A state's armies and their orders. Rows of <c>gwn_army</c>.</summary>
public enum ArmyText
{
    Attack = 0,
    AttackCastle = 2,
    LordCount = 4,
    BusyLordsStay = 5,
    DefendCastle = 6,
    LeadershipBringsLords = 8,
    ChooseLords = 9,
    InArmy = 10,
    TooFewSoldiers = 11,
    BadRelations = 12,
    Leader = 13,
    InBattle = 14,
    TimeToDisband = 15,
    Disband = 16,
    GoToPoint = 17,
    BetterLeader = 18,
    Exclude = 19,
    AtRandom = 20,
}
