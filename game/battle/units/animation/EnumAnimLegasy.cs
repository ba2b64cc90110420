/// <summary>The named places of the battle manager's table of baked clips. Further clips follow them in the table.</summary>
public enum EnumAnimLegasy
{
    /// <summary>
    /// The numbers are implicit and serve as places in the table, so a name put in or moved shifts
    /// all that follow. Walking takes 2 to 9 and running 10 to 17 in the same order of directions.
    /// </summary>
    none, idle, walk_forward, walk_back, walk_left, walk_right, walk_forward_left, walk_forward_right, walk_back_left,
    walk_back_right, run_forward, run_back, run_left, run_right, run_forward_left, run_forward_right, run_back_left,
    run_back_right,
    shielding, sword_lefttoright, sword_righttoleft, sword_front, sword_up,
    /// <summary>
    /// Idle, walk and run repeat the order of the unarmed set, 22 places on: idle is 1 and
    /// idle_sword 23. The axe set, from 44, does so too.
    /// </summary>
    idle_sword, walk_sword_forward, walk_sword_back, walk_sword_left, walk_sword_right, walk_sword_forward_left,
    walk_sword_forward_right, walk_sword_back_left, walk_sword_back_right, run_sword_forward, run_sword_back, run_sword_left,
    run_sword_right, run_sword_forward_left, run_sword_forward_right, run_sword_back_left, run_sword_back_right,
    /// <summary>
    /// Front, up, left, right, as for the axe at 61; the sword's blows at 19 to 22 are ordered
    /// otherwise.
    /// </summary>
    big_sword_front, big_sword_up, big_sword_left, big_sword_right,
    idle_axe, walk_axe_forward, walk_axe_back, walk_axe_left, walk_axe_right, walk_axe_forward_left, walk_axe_forward_right,
    walk_axe_back_left, walk_axe_back_right, run_axe_forward, run_axe_back, run_axe_left, run_axe_right, run_axe_forward_left,
    run_axe_forward_right, run_axe_back_left, run_axe_back_right,
    axe_front, axe_up, axe_left, axe_right,
    spear_up, bow, cross_bow, hand_front, hand_down, hand_left, hand_right, hit_spine_front, knight_idle, knight_spear_shield,
    throwing_javelin, throwing_axe, run_forward_shield, death_back, death_front, mounting_right, mounting_left, dismounting,
    knight_spear_no_shield,
    /// <summary>
    /// Three blocks of four, from 84, 88 and 92, each front, up, left, right. The last name is 95,
    /// so unnamed clips begin at 96.
    /// </summary>
    defence_front, defence_up, defence_left, defence_right, defence_sword_front, defence_sword_up, defence_sword_left,
    defence_sword_right, defence_axe_front, defence_axe_up, defence_axe_left, defence_axe_right,
}
