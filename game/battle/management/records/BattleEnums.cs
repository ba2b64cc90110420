/// <summary>The phase of the current round.</summary>
public enum EnumRoundCondition
{
    none = 0,
    buy = 1,
    play = 2,
    cheer = 3,
    clear_scene = 4,
}

/// <summary>What follows when the scene has been cleared.</summary>
public enum EnumGameCondition
{
    play = 0,
    restart_round = 1,
    restart_game = 2,
}

/// <summary>Rows of the battle manager's fixed sound effects.</summary>
public enum EnumSoundEffect
{
    next_level = 0,
    winner_round = 1,
    loser_round = 2,
    add_money = 3,
    next_weapon = 4,
}

/// <summary>The kind of device a participant plays on.</summary>
public enum EnumPlatform
{
    pc = 0,
    android = 1,
    ios = 2,
}

/// <summary>What a vote proposes to do with a player.</summary>
public enum EnumVoteType
{
    none = 0,
    kick = 1,
    ban = 2,
}

/// <summary>The kinds of projectile; the value indexes the battle manager's templates and pools.</summary>
public enum EnumProjectile
{
    none = -1,
    arrow = 0,
    bolt = 1,
    bolt_big = 2,
    stone = 3,
    fire_stone = 4,
    javelin = 5,
    dart = 6,
    axe = 7,
    knife = 8,
}

/// <summary>Whether a soldier stays at his post or only starts there.</summary>
public enum EnumSoldierPoint
{
    hold = 0,
    spawn = 1,
}

/// <summary>Where a weapon hangs while it is stowed.</summary>
public enum EnumWeaponPointType
{
    none = 0,
    sword = 1,
    sword_big = 2,
    axe = 3,
    axe_big = 4,
    bow = 5,
    crossbow = 6,
    throwing_axes = 7,
}
