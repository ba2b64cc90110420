/// <summary>Which side of the screen a widget's measures follow.</summary>
public enum EnumGuiAxis
{
    xy = 0,
    x = 1,
    y = 2,
    none = 3,
}

/// <summary>The point of a widget that lies on its position.</summary>
public enum EnumOrintation
{
    center = 0,
    top_left = 1,
    top_right = 2,
    down_left = 3,
    down_right = 4,
    top_center = 5,
    down_center = 6,
    left_center = 7,
    right_center = 8,
}

/// <summary>What an equipment slot's size is measured in.</summary>
public enum EnumOrintationSize
{
    none = 0,
    horizontal = 1,
    vertical = 2,
    hor_ver = 3,
}

/// <summary>A row or a column.</summary>
public enum EnumAxis
{
    horizontal = 0,
    vertical = 1,
}

/// <summary>When a button reports its tap: on release, on touch-down, or never.</summary>
public enum EnumButtonPressType
{
    pressed_up = 0,
    pressed_down = 1,
    pressed = 2,
}

/// <summary>What a touch does on a table.</summary>
public enum EnumPressed
{
    none = 0,
    pressed = 1,
    down_pressed = 2,
    up_pressed = 3,
    moved = 4,
}

/// <summary>The phase of an attention animation: waiting, returning to rest, turning to the second or to the first angle.</summary>
public enum EnumRBCondition
{
    none = 0,
    normal = 1,
    right = 2,
    left = 3,
}
