/// <summary>The kinds of object on the campaign map.</summary>
public enum EnumGlobalUnitType
{
    Army = 0,
    TownCastle = 1,
    Village = 2,
    Port = 3,
}

/// <summary>How two clans stand with each other.</summary>
public enum EnumClanRespectType
{
    War = -1,
    Peace = 0,
    Union = 1,
}

/// <summary>The content sets that a campaign can be played in.</summary>
public enum EnumMod
{
    Vorlund_14th = 0,
    World_13th = 1,
}

/// <summary>The clan numbers.</summary>
public enum EnumClanName
{
    Player = 0,
    Rus = 1,
    KonyaSultanate = 2,
    Japan = 3,
    Town = 4,
    Ainu = 5,
    India = 6,
    DelhiSultanate = 7,
    Arena = 8,
    Khwarazm = 9,
    France = 10,
    England = 11,
    Germany = 12,
    Poland = 13,
    Vikings = 14,
    Bandits = 15,
    RomanEmpire = 16,
    SongEmpire = 17,
    Mongols = 18,
    Pirates = 19,
    Rebels = 20,
    Ayyubids = 21,
    JinEmpire = 22,
}

/// <summary>The rules that a battle scene is played by.</summary>
public enum EnumGameMod
{
    Change = -1,
    Empty = 0,
    Battle = 1,
    Standard = 2,
    BattleOfNations = 3,
    WeaponRace = 4,
    Mercenaries = 5,
    CaptureFlag = 6,
    Bomb = 7,
    Dynamic = 8,
    OneKick = 9,
    CustomBattle = 10,
    Arena = 11,
    LevelInterior = 12,
}

/// <summary>Every scene that the game switches to; a scene is registered under the name of its member.</summary>
public enum EnumScene
{
    Menu = 0,
    Loading = 1,
    GlobalMap = 2,
    BattleField = 3,
    BattleSea = 4,
    Town = 5,
    Castle = 6,
    Port = 7,
    Village = 8,
    ArenaEur = 9,
}

/// <summary>The roles that each content set fills with a scene.</summary>
public enum EnumModScene
{
    Menu = 0,
    Loading = 1,
    GlobalMap = 2,
    BattleField = 3,
    BattleSea = 4,
}
