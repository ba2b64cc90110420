namespace Oathfield.Engine.Collisions;

/// <summary>
/// Finds what is inside each trigger and tells both sides. One of the two must belong to a body, and a pair that no component
/// listens to is never tested.
/// </summary>
internal sealed class Triggers
{
    private readonly List<Collider> triggers = [];
    private readonly List<Collider> nearby = [];
    private readonly HashSet<long> insideKeys = [];
    private List<(Collider Trigger, Collider Visitor)> inside = [];
    private List<(Collider Trigger, Collider Visitor)> insideBefore = [];

    public void Add(Collider trigger) => triggers.Add(trigger);

    public void Remove(Collider trigger) => triggers.RemoveSame(trigger);

    public void Search(ColliderGrid grid, LayerMatrix matrix, TouchPoints touches)
    {
        (inside, insideBefore) = (insideBefore, inside);
        inside.Clear();
        insideKeys.Clear();
        foreach (var trigger in triggers)
        {
            bool listens = Listens(trigger);
            grid.Gather(trigger.Extent, matrix.Of(trigger), nearby);
            foreach (var other in nearby)
            {
                bool finds = !other.IsTrigger || trigger.Id < other.Id;
                if (finds && PhysicsWorld.MayTouch(trigger, other) && (listens || Listens(other)) && Overlap(trigger, other, touches))
                {
                    inside.Add((trigger, other));
                    insideKeys.Add(ColliderPair.Key(trigger, other));
                }
            }
        }
    }

    /// <summary>A collider that was switched off or destroyed did not leave: it gets no exit call.</summary>
    public void Announce()
    {
        foreach (var (trigger, visitor) in insideBefore)
        {
            if (!insideKeys.Contains(ColliderPair.Key(trigger, visitor)))
            {
                Tell(trigger, visitor, Calls.TriggerExit);
            }
        }

        foreach (var (trigger, visitor) in inside)
        {
            Tell(trigger, visitor, Calls.TriggerStay);
        }
    }

    private static bool Listens(Collider collider) => Listeners.Any(collider, Calls.TriggerStay | Calls.TriggerExit);

    private static bool Overlap(Collider trigger, Collider other, TouchPoints touches)
    {
        (var visitor, var host) = trigger.IsConvex ? (trigger, other) : (other, trigger);
        touches.Begin(0);
        host.Collide(visitor.Shape, visitor.Extent, touches);
        return touches.Count > 0;
    }

    private static void Tell(Collider trigger, Collider visitor, Calls call)
    {
        if (trigger.IsPresent && visitor.IsPresent)
        {
            Listeners.Tell(trigger, call, visitor);
            Listeners.Tell(visitor, call, trigger);
        }
    }
}
