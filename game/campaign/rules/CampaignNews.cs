namespace Oathfield.Campaign;

/// <summary>The pictures of the message window.</summary>
public static class NewsPicture
{
    public const int Siege = 1;
    public const int Assault = 2;
    public const int Revolt = 3;
    public const int War = 4;
    public const int Peace = 5;
    public const int Task = 6;
}

/// <summary>Why a war begins or ends: the rows of the text table <c>gwn_war_reason</c>.</summary>
public static class WarReason
{
    public const int Expansion = 0;
    public const int AttackOn = 1;
    public const int TributeImposed = 2;
    public const int TributeRefused = 3;
    public const int Aggression = 4;
    public const int Hatred = 5;
    public const int RebellionIn = 6;
    public const int MutualConsent = 8;
    public const int PaidOff = 9;
    public const int TooLarge = 10;
    public const int Betrayal = 11;
    public const int Caption = 12;
}

/// <summary>The rows of the text table <c>realm_hints</c>.</summary>
public static class RealmHint
{
    public const int SiegeWorks = 0;
    public const int AssaultSeconds = 1;
    public const int WallsMended = 2;
    public const int Defenders = 3;
    public const int FoundState = 4;
    public const int Rise = 5;
    public const int ChooseEnemyPlace = 6;
    public const int ChooseOwnPlace = 7;
    public const int ChooseSpot = 8;
    public const int NoEnemyPlace = 9;
    public const int TooFewWorkers = 10;
    public const int NoOrder = 11;
    public const int PlayerLeads = 12;
    public const int TooWeak = 13;
    public const int StayNear = 14;
    public const int GiveSoldiers = 15;
    public const int VillageMarked = 16;
    public const int SecondsLeft = 17;
}

/// <summary>The kinds of task, as the save's <c>task_type</c> keeps them.</summary>
public enum TaskKind
{
    None = 0,
    Campaign = 1,
    Garrison = 2,
    Village = 3,
    Defence = 4,
}
