/*
 * Turns pointer events on a canvas area into state that other code can poll and two callbacks it
 * can subscribe to. A press or release raises its event only while drag is false and its block
 * flag is down. OnDrag stores the filtered, scaled delta and lowers reset_inputs; the next OnFrame
 * raises the flag again, and the one after it zeroes the delta unless another drag event came
 * between.
 */
namespace Drel;

/// <summary>An area of the canvas that turns the pointer into a drag vector and two events.</summary>
public class sc_input_area : Component, IPointerHandler, IDragHandler
{
    public float magnitudeMultiplier = 1;
    public bool invertXOutputValue;
    public bool invertYOutputValue;

    /// <summary>The latest drag delta; it lasts two frame steps.</summary>
    public Vector2 drag_position;
    public Vector2 pressed_position;
    public bool pressed;
    public bool drag;
    public bool block_pressed_down;
    public bool block_pressed_up;
    public Action? event_pressed_down;
    public Action? event_pressed_up;
    public bool reset_inputs;

    public void OnPointerDown(PointerEvent pointer)
    {
        pressed_position = pointer.Position;
        if (!drag && !block_pressed_down)
        {
            // The handler runs before pressed is set, so it still reads the value from before this
            // press.
            event_pressed_down?.Invoke();
        }

        pressed = true;
    }

    public void OnPointerUp(PointerEvent pointer)
    {
        pressed_position = pointer.Position;
        if (!drag && !block_pressed_up)
        {
            event_pressed_up?.Invoke();
        }

        pressed = false;
        ResetInputs();
    }

    public void OnBeginDrag(PointerEvent pointer)
    {
        drag = true;
        Log.Trace("OnBeginDrag");
    }

    public void OnDrag(PointerEvent pointer)
    {
        drag_position = ApplyInversionFilter(pointer.Delta) * magnitudeMultiplier;
        reset_inputs = false;
    }

    public void OnEndDrag(PointerEvent pointer)
    {
        drag = false;
        Log.Trace("OnEndDrag");
    }

    public void ResetInputs() => drag_position = Vector2.Zero;

    public Vector2 ApplyInversionFilter(Vector2 position) =>
        new(invertXOutputValue ? InvertValue(position.X) : position.X, invertYOutputValue ? InvertValue(position.Y) : position.Y);

    /// <summary>
    /// Vectors no longer than 1 pass unchanged, so zero is never divided by its length: (3, 4)
    /// becomes (0.6, 0.8), while (0.3, 0.4) stays.
    /// </summary>
    public Vector2 ClampValuesToMagnitude(Vector2 value) => value.LengthSquared() > 1 ? Vector2.Normalize(value) : value;

    public float InvertValue(float value) => -value;

    protected override void OnFrame()
    {
        if (reset_inputs)
        {
            ResetInputs();
        }

        reset_inputs = true;
    }
}
