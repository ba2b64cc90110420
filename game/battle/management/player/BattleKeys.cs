/// <summary>The keys of a battle. The screen's buttons show them, and the README lists them.</summary>
public static class BattleKeys
{
    public const Key Attack = Key.Mouse0;
    public const Key Block = Key.Mouse1;
    public const Key Use = Key.F;
    public const Key Zoom = Key.LeftShift;
    public const Key Pace = Key.LeftControl;
    public const Key Weapons = Key.E;
    public const Key Voice = Key.R;
    public const Key AimAssist = Key.T;
    public const Key Squads = Key.G;
    public const Key Camera = Key.V;
    public const Key HideScreen = Key.H;
    public const Key Ready = Key.Space;
    public const Key FreeCamera = Key.X;
    public const Key Leave = Key.Backspace;
    public const Key VoteYes = Key.F1;
    public const Key VoteNo = Key.F2;

    /// <summary>While it is held the view stands still and the pointer is free.</summary>
    public const Key FreePointer = Key.Q;

    /// <summary>While it is held the wheel moves the camera in and out.</summary>
    public const Key CameraDistance = Key.C;

    /// <summary>Shows and hides the level's markup, for developers only.</summary>
    public const Key Markup = Key.F10;

    /// <summary>Shows and hides the buttons of the numbered commands, for developers only.</summary>
    public const Key Commands = Key.F9;

    /// <summary>Which of the keys 1 to 9 went down in this tick, counted from 0; else -1.</summary>
    public static int Number()
    {
        for (var key = Key.D1; key <= Key.D9; key++)
        {
            if (Input.Pressed(key))
            {
                return key - Key.D1;
            }
        }

        return -1;
    }
}
