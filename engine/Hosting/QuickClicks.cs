using Raylib_cs;

namespace Oathfield.Engine.Hosting;

/// <summary>
/// Notices a mouse button that went down and came up again between two pictures, as a tap on a touch pad does. The window library
/// keeps only a button's last state, but it keeps it twice, for the mouse and for a finger. So a finger is laid on every button
/// before the events are read: where it has been lifted afterwards, the button came up.
/// </summary>
internal static class QuickClicks
{
    private const uint LiftFinger = 14;
    private const uint LayFinger = 15;

    public static void Watch(MouseButton button) => Play(LayFinger, button);

    /// <summary>Ends the watch. Only after this does the library tell the button's true state.</summary>
    public static bool CameUp(MouseButton button)
    {
        bool lifted = !Raylib.IsMouseButtonDown(button);
        Play(LiftFinger, button);
        return lifted;
    }

    private static unsafe void Play(uint what, MouseButton button)
    {
        var happening = new AutomationEvent { Type = what };
        happening.Params[0] = (int)button;
        Raylib.PlayAutomationEvent(happening);
    }
}
