/*
 * Turns mouse and key input into calls on a marker object. Work refreshes the marker first, then
 * starts drawing on a click, then runs the action of each bound key that is pressed or repeating.
 * The bindings are a table, so a new key needs a row there and a word in Help.
 */
namespace Oathfield.Tools;

/// <summary>The mouse and keys of the marker brush in the scene view.</summary>
internal static class BrushKeys
{
    public const string Help =
        "click: place  |  Enter: end  |  1-8: kind  |  Tab: pick  |  - =: size  |  [ ]: turn  |  H: to ground  |  Del, Backspace: remove";

    /// <summary>
    /// Tab steps through the selection values and wraps from element to the default, so element has
    /// to stay the last. Number keys follow the numeric value of the kind: 0 is on key 1, 7 on key
    /// 8.
    /// </summary>
    private static readonly (Key Key, Action<sm_scene_marker> Do)[] Keys =
    [
        (Key.Enter, markup => markup.EndDraw()),
        (Key.Escape, markup => markup.EndDraw()),
        (Key.Tab, markup => markup.select = markup.select == sm_scene_marker.EnumSelect.element ? default : markup.select + 1),
        (Key.Equal, markup => markup.BrushSizePlus()),
        (Key.Minus, markup => markup.BrushSizeMinus()),
        (Key.RightBracket, markup => markup.BrushRotatePlus()),
        (Key.LeftBracket, markup => markup.BrushRotateMinus()),
        (Key.H, markup => markup.SetPointHeights()),
        (Key.Delete, markup => markup.ClearSelect()),
        (Key.Backspace, markup => markup.ClearEnd()),
        .. Enum.GetValues<sm_scene_marker.EnumMarkerType>().Select(kind =>
            (Key.D1 + (int)kind, (Action<sm_scene_marker>)(markup => markup.marker_type = kind))),
    ];

    public static void Work(sm_scene_marker markup, bool clicks, bool hasKeys)
    {
        markup.UpdateScene();
        if (clicks)
        {
            markup.StartDraw();
        }

        // Without the keys no binding passes, though a click has already been handled.
        foreach (var (_, action) in Keys.Where(binding => hasKeys && Input.Repeated(binding.Key)))
        {
            action(markup);
        }
    }
}
