namespace Oathfield.Engine.Widgets;

/// <summary>Tells one control from all others, from pass to pass.</summary>
internal readonly record struct ControlId(object? Owner, int Number)
{
    public bool IsNone => Owner is null;
}

internal enum HitKind
{
    /// <summary>An immediate control: it takes presses and leaves the wheel to the view it lies in.</summary>
    Control,

    /// <summary>An immediate scroll view.</summary>
    View,

    /// <summary>Takes everything.</summary>
    Solid,
}

/// <summary>A place that takes the pointer. Canvas elements carry their object.</summary>
internal readonly record struct Hit(Rect Box, int Depth, HitKind Kind, ControlId Id, Entity? Target = null);

/// <summary>
/// Decides who gets the mouse. It judges by the places of the last pass, which is what the player saw, so exactly one
/// control is under the pointer whatever order the widgets run in.
/// </summary>
internal sealed class Pointer
{
    private readonly CanvasEvents events = new();
    private List<Hit> hits = [];
    private List<Hit> gathered = [];

    /// <summary>Pixels from the top left.</summary>
    public Vector2 Position { get; private set; }

    public bool WentDown { get; private set; }

    public bool WentUp { get; private set; }

    public bool IsHeld { get; private set; }

    public float Wheel { get; private set; }

    /// <summary>The control in front under the pointer.</summary>
    public ControlId Over { get; private set; }

    /// <summary>The control on which the button went down, until it is up again.</summary>
    public ControlId Grabbed { get; set; }

    /// <summary>The scroll view that the wheel turns.</summary>
    public ControlId WheelTarget { get; private set; }

    /// <summary>Where the button last went down, and the scroll view that lay open there.</summary>
    public (Vector2 Position, ControlId View) Press { get; private set; }

    public IEnumerable<Rect> Places => hits.Select(hit => hit.Box);

    public void Add(in Hit hit) => gathered.Add(hit);

    /// <summary>The places of this pass become those that it judges by.</summary>
    public void EndPass()
    {
        (hits, gathered) = (gathered, hits);
        gathered.Clear();
    }

    public void BeginTick()
    {
        bool free = !Input.PointerCaught;
        Position = Input.Pointer;
        WentDown = free && Input.Pressed(Key.Mouse0);
        WentUp = Input.Released(Key.Mouse0);
        IsHeld = Input.Held(Key.Mouse0);
        Wheel = Input.Wheel;

        var front = free ? Front(Position, skipped: null) : default;
        Over = front.Id;
        WheelTarget = free ? Front(Position, HitKind.Control).Id : default;
        if (WentDown)
        {
            (Grabbed, Press) = (Over, (Position, WheelTarget));
        }
        else if (!IsHeld && !WentUp)
        {
            Grabbed = default;
        }

        events.Send(this, front.Target);
    }

    public bool IsCovered(Vector2 point, int depth) => Front(point, HitKind.View) is { Id.IsNone: false } hit && hit.Depth < depth;

    public bool Reaches(Vector2 point, ControlId id) => Front(point, skipped: null).Id == id;

    public Look LookOf(ControlId id)
    {
        if (Grabbed == id && IsHeld)
        {
            return Look.Pressed;
        }

        return Over == id && !IsHeld ? Look.Hovered : Look.Normal;
    }

    private Hit Front(Vector2 point, HitKind? skipped)
    {
        Hit front = default;
        foreach (var hit in hits)
        {
            if (hit.Kind != skipped && hit.Box.Contains(point) && (front.Id.IsNone || hit.Depth <= front.Depth))
            {
                front = hit;
            }
        }

        return front;
    }
}
