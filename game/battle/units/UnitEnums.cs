/// <summary>The one thing a soldier is busy with; anything but <c>none</c> keeps him from fighting.</summary>
public enum EnumDoing
{
    none,
    mounting_pos,
    mounting,
    dismounting,
    mounting_lerp_pos,
    dismounting_lerp_pos,
    force_siege,
    eat_table_left,
    eat_table_right,
    idle_table_left,
    idle_table_right,
    drink_table_left,
    drink_table_right,
    bad_idle,
}

/// <summary>A soldier's pace.</summary>
public enum EnumSpeed
{
    run,
    walk,
}

/// <summary>The bones that things can hang on, in the order of <see cref="sc_man.bone"/>.</summary>
public enum EnumBone
{
    pelvus,
    spine_1,
    spine_2,
    head,
    leg_l,
    leg_r,
    foot_l,
    foot_r,
    fofearm_l,
    fofearm_r,
    hand_l,
    hand_r,
    item_l,
    item_r,
}

/// <summary>What a hurt leaves behind besides the wound.</summary>
public enum EnumDamageType
{
    none,
    fire,
    oil,
    explosion,
}

/// <summary>From which side a hit throws him.</summary>
public enum HitSide
{
    /// <summary>It is worked out from where the hit came.</summary>
    FromPosition = -2,
    FromRight = -1,
    Middle = 0,
    FromLeft = 1,
}

/// <summary>
/// What a floating hit marker speaks of. Each has a picture for a hit and one for its end. The engines stand in the order of
/// <see cref="sc_siege.EnumSiegeType"/>.
/// </summary>
public enum HitMarker
{
    Man = 0,
    Shield = 1,
    Horse = 2,
    Engine = 3,
    Gate = 10,
}

/// <summary>An animal's clips; the member's name is the clip's name.</summary>
public enum EnumAnimAnimal
{
    none,
    idle,
    back,
    left,
    right,
    forward_0,
    forward_1,
    forward_2,
    back_left,
    back_right,
    forward_1_left,
    forward_1_right,
    forward_2_left,
    forward_2_right,
    death_0,
    death_1,
}

/// <summary>Whether a weapon strikes or shoots.</summary>
public enum EnumWeaponType
{
    sword,
    bow,
}

/// <summary>The kind of a weapon: its catalogue record's <c>type2</c> and its row in the table of attack types.</summary>
public enum EnumWeaponLocalType
{
    hand,
    sword,
    sword_big,
    axe,
    axe_big,
    spear,
    spear_big,
    bow,
    crossbow,
    javelin,
    throwing_axes,
}
