namespace Oathfield.Engine;

/// <summary>The pointer at the moment of an event: pixels from the bottom left, and its movement since the tick before.</summary>
public readonly record struct PointerEvent(Vector2 Position, Vector2 Delta, bool IsDragging);

/// <summary>
/// For components that hear the pointer over their own canvas element or one in it. Events come before the frame's updates.
/// </summary>
public interface IPointerHandler
{
    void OnPointerEnter(PointerEvent pointer)
    {
    }

    void OnPointerExit(PointerEvent pointer)
    {
    }

    void OnPointerDown(PointerEvent pointer)
    {
    }

    /// <summary>Comes wherever the button is released, before the end of a drag.</summary>
    void OnPointerUp(PointerEvent pointer)
    {
    }

    /// <summary>Released over the element that was pressed, without having dragged anything.</summary>
    void OnPointerClick(PointerEvent pointer)
    {
    }
}

/// <summary>For components that are dragged by their canvas element or one in it.</summary>
public interface IDragHandler
{
    void OnBeginDrag(PointerEvent pointer)
    {
    }

    void OnDrag(PointerEvent pointer);

    void OnEndDrag(PointerEvent pointer)
    {
    }
}

/// <summary>For components that hear the wheel over their canvas element; positive notches turn away from the player.</summary>
public interface IWheelHandler
{
    void OnWheel(float notches);
}

/// <summary>Turns the mouse into events. Each goes to the nearest object, from the element hit upwards, that handles its kind.</summary>
internal sealed class CanvasEvents
{
    private const float DragUnits = 8;

    private Entity? hovered;
    private Entity? pressed;
    private Entity? dragged;
    private Vector2 last;
    private Vector2 start;
    private bool isDragging;

    public void Send(Widgets.Pointer pointer, Entity? target)
    {
        var position = new Vector2(pointer.Position.X, Screen.Height - pointer.Position.Y);
        var now = new PointerEvent(position, position - last, isDragging);
        last = position;
        Hover(Nearest<IPointerHandler>(target), now);
        if (pointer.WentDown)
        {
            (pressed, dragged, start) = (hovered, Nearest<IDragHandler>(target), position);
            Tell<IPointerHandler>(pressed, now, static (handler, at) => handler.OnPointerDown(at));
        }
        else if (pointer.IsHeld && dragged.Alive())
        {
            Drag(now);
        }

        if (!pointer.IsHeld && (pressed.Alive() || dragged.Alive() || isDragging))
        {
            Release(now);
        }

        if (pointer.Wheel != 0)
        {
            var turn = now with { Delta = new Vector2(0, pointer.Wheel) };
            Tell<IWheelHandler>(Nearest<IWheelHandler>(target), turn, static (handler, at) => handler.OnWheel(at.Delta.Y));
        }
    }

    private void Hover(Entity? entity, PointerEvent now)
    {
        if (!ReferenceEquals(entity, hovered))
        {
            Tell<IPointerHandler>(hovered, now, static (handler, at) => handler.OnPointerExit(at));
            hovered = entity;
            Tell<IPointerHandler>(hovered, now, static (handler, at) => handler.OnPointerEnter(at));
        }
    }

    private void Drag(PointerEvent now)
    {
        if (!isDragging && Vector2.Distance(now.Position, start) > DragUnits * Gui.Scale)
        {
            isDragging = true;
            Tell<IDragHandler>(dragged, now, static (handler, at) => handler.OnBeginDrag(at));
        }

        if (isDragging && now.Delta != Vector2.Zero)
        {
            Tell<IDragHandler>(dragged, now with { IsDragging = true }, static (handler, at) => handler.OnDrag(at));
        }
    }

    private void Release(PointerEvent now)
    {
        Tell<IPointerHandler>(pressed, now, static (handler, at) => handler.OnPointerUp(at));
        if (isDragging)
        {
            Tell<IDragHandler>(dragged, now, static (handler, at) => handler.OnEndDrag(at));
        }
        else if (ReferenceEquals(pressed, hovered))
        {
            Tell<IPointerHandler>(pressed, now, static (handler, at) => handler.OnPointerClick(at));
        }

        (pressed, dragged, isDragging) = (null, null, false);
    }

    private static Entity? Nearest<T>(Entity? entity)
    {
        for (; entity.Alive() && entity.ActiveInScene; entity = entity.Parent)
        {
            for (int i = 0; i < entity.Components.Length; i++)
            {
                if (entity.Components[i] is T and Component { Enabled: true })
                {
                    return entity;
                }
            }
        }

        return null;
    }

    private static void Tell<T>(Entity? entity, PointerEvent now, Action<T, PointerEvent> tell)
    {
        for (int i = 0; entity.Alive() && entity.ActiveInScene && i < entity.Components.Length; i++)
        {
            if (entity.Components[i] is T handler && entity.Components[i].Enabled)
            {
                Stage.Current.Raise(static call => call.tell(call.handler, call.now), (tell, handler, now));
            }
        }
    }
}
