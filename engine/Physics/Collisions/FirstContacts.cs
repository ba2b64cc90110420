namespace Oathfield.Engine.Collisions;

/// <summary>Remembers which solid colliders touch, and calls <c>OnContact</c> on both sides when a pair is new.</summary>
internal sealed class FirstContacts
{
    private const float TouchingGap = 0.005f;

    private readonly List<(Collider Own, Contact Contact)> fresh = [];
    private HashSet<long> touching = [];
    private HashSet<long> touchedBefore = [];

    public void Note(Collider collider, Collider other, ReadOnlySpan<TouchPoint> touches, Vector3 relativeVelocity, float delta)
    {
        long key = ColliderPair.Key(collider, other);
        bool known = touchedBefore.Contains(key);
        foreach (var touch in touches)
        {
            float gapAfter = touch.Gap + float.MinNative(0, Vector3.Dot(relativeVelocity, touch.Normal)) * delta;
            if (gapAfter <= (known ? PhysicsWorld.ContactReach : TouchingGap))
            {
                touching.Add(key);
                if (!known)
                {
                    fresh.Add((collider, new Contact(other, touch.Point - touch.Normal * touch.Gap, touch.Normal, -relativeVelocity)));
                }

                return;
            }
        }
    }

    public void Announce()
    {
        (touching, touchedBefore) = (touchedBefore, touching);
        touching.Clear();
        foreach (var (own, contact) in fresh)
        {
            // A stone that hides itself on its first contact has no second one; the thing it struck still hears of it.
            if (own.IsPresent && contact.Collider.IsPresent)
            {
                Listeners.Tell(own, Calls.Contact, contact.Collider, contact);
                var mirrored = new Contact(own, contact.Point, -contact.Normal, -contact.RelativeVelocity);
                Listeners.Tell(contact.Collider, Calls.Contact, own, mirrored);
            }
        }

        fresh.Clear();
    }
}
