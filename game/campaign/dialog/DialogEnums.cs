/// <summary>What reaching a node of a conversation does.</summary>
public enum EnumDialogType
{
    Normal = 0,
    Random = 1,
    Condition = 2,
    Back = 3,
    Restart = 4,
    Lords = 5,
    PlayerLifePrices = 6,
    RespondentLifePrices = 7,
    Close = 8,
    Books = 9,
    Heroes = 10,
    Melodies = 11,
    Visitors = 12,
    CloseAsBack = 13,
}

/// <summary>How one of several texts or inserts is chosen.</summary>
public enum EnumDialogElementType
{
    Random = 0,
    Condition = 1,
    Append = 2,
}

/// <summary>Where a text's row is looked up.</summary>
public enum EnumDialogTextType
{
    Text = 0,
    History = 1,
    unit_name = 2,
}

public enum EnumDialogConditionType
{
    All = 0,
    One = 1,
}

/// <summary>An author's mark on a node.</summary>
public enum EnumDialogCommander
{
    None = 0,
    Copy = 1,
    Paste = 2,
}

/// <summary>A side of a conversation.</summary>
public enum EnumInsertUnit
{
    Player = 0,
    Respondent = 1,
}

public enum EnumDialogFunctionReturn
{
    None = 0,
    Stop = 1,
}

/// <summary>What a townsperson is like, and what he remembers during one visit.</summary>
public enum EnumBotTownDialog
{
    Character = 0,
    Mood = 1,
    State = 2,
    RecentDoing = 3,
    Acquaintance = 4,
    Persuasion = 5,
    Price = 6,
}

/// <summary>A condition that compares by one of the last two never holds.</summary>
public enum EnumCompareType
{
    Equal = 0,
    Greater = 1,
    Less = 2,
    GreaterOrEqual = 3,
    LessOrEqual = 4,
}

/// <summary>What a conversation can ask about the campaign.</summary>
public enum EnumAnswerCondition
{
    None = 0,
    Untitled = 1,
    PlayerIsMan = 2,
    PlayerIsWoman = 3,
    PlayerInFirstClan = 4,
    RespondentInFirstClan = 5,
    King = 6,
    Warlord = 7,
    SameClan = 8,
    PlayerClan = 9,
    RespondentClan = 10,
    Memory = 11,
    PlayerHasHoldings = 12,
    RespondentHasHoldings = 13,
    PlayerCaughtUp = 14,
    AtWar = 15,
    AtPeace = 16,
    Allied = 17,

    /// <summary>The other side's power is more than so many percent of the player's, in whole multiples.</summary>
    PowerAbove = 18,
    RoomInSquad = 19,
    HeroInSquad = 20,

    /// <summary>Takes the money when it holds.</summary>
    PlayerPays = 21,
    Townsman = 22,
    BooksellerInTavern = 23,
    TravellerInTavern = 24,
    HeroInTavern = 25,
    SawVisitor = 26,
    PlayerConvinces = 27,
    RespondentConvinces = 28,
    Soldiers = 29,
    Relation = 30,
    InFight = 31,
    SoldiersToMinimum = 32,
    Whim = 33,
    SoldiersToMaximum = 34,
    FameForKing = 35,
    RespectForKing = 36,
    FameForWarlord = 37,
    RespectForWarlord = 38,
    Bandit = 39,
    SoldiersToRetreat = 40,
    InCastle = 41,
    Truce = 42,
}

/// <summary>What a conversation can do.</summary>
public enum EnumDialogFunction
{
    None = 0,
    Back = 1,
    WhereIsLord = 2,
    WhereIsKing = 3,
    Remember = 4,
    SetPlayerClan = 5,
    SetRespondentClan = 6,
    OpenWindow = 7,
    OfferRansom = 8,
    DemandRansom = 9,
    Restart = 10,
    Close = 11,
    HireHero = 12,
    OfferBook = 13,
    BuyBook = 14,
    AskForHero = 15,
    TellOfHero = 16,
    PlayMelody = 17,
    SetTownsman = 18,
    AskForVisitor = 19,
    HireSoldier = 20,
    Escape = 21,
    Fame = 22,
    Respect = 23,
    Spirit = 24,
    SquadStamina = 25,
    ThroneRight = 26,
    LordsSupport = 27,
    DismissSoldiers = 28,
    Swear = 29,
    Renounce = 30,
    FollowPlayer = 31,
    AttackCastle = 32,
    GoToPlace = 33,
    Replenish = 34,
    PersuadeForKing = 35,
    PersuadeForWarlord = 36,
    HeroLeaves = 37,
    HeroStays = 38,
    NoMoney = 39,
}

/// <summary>What can be put in the place of a row's mark. The endings are those of Russian words, by sex.</summary>
public enum EnumAnswerInsert
{
    None = 0,
    PlayerName = 1,
    Stranger = 2,
    SirMadam = 3,
    SirLady = 4,
    RespondentName = 5,
    PlayerTitle = 6,
    RespondentTitle = 7,
    PlayerState = 8,
    RespondentState = 9,
    PlayerHoldings = 10,
    RespondentHoldings = 11,
    PlayerHomeland = 12,
    RespondentHomeland = 13,
    PlayerKing = 14,
    RespondentKing = 15,
    PlayerKingTitled = 16,
    RespondentKingTitled = 17,
    Traitor = 18,
    PastEnding = 19,
    ReflexiveEnding = 20,
    AdjectiveEnding = 21,
    Scoundrel = 22,
    Profession = 23,
    HeroPrice = 24,
    HeroWage = 25,
    SoldierPrice = 26,
    SoldierWage = 27,
    Fame = 28,
    Respect = 29,
    Spirit = 30,
    SquadStamina = 31,
    ThroneRight = 32,
    LordsSupport = 33,
    NounEndingEts = 34,
    NounEndingIk = 35,
    MyLord = 36,
    Sovereign = 37,
    YourMajesty = 38,
}
