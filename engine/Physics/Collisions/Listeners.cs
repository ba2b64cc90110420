namespace Oathfield.Engine.Collisions;

/// <summary>The components that hear of a collider: those of its own object and those of its body's object.</summary>
internal static class Listeners
{
    public static bool Any(Collider collider, Calls calls) =>
        Any(collider.Entity, calls) || collider.Body.Alive() && Any(collider.Body.Entity, calls);

    public static void Tell(Collider own, Calls call, Collider other, in Contact contact = default)
    {
        var body = own.Body;
        Tell(own.Entity, call, other, contact);
        if (body.Alive() && body.Entity != own.Entity)
        {
            Tell(body.Entity, call, other, contact);
        }
    }

    private static bool Any(Entity entity, Calls calls) => (entity.Overrides & calls) != 0;

    private static void Tell(Entity entity, Calls call, Collider other, in Contact contact)
    {
        if (!Any(entity, call))
        {
            return;
        }

        foreach (var component in entity.Components)
        {
            if ((component.Table.Overrides & call) != 0 && component.Alive() && other.Alive())
            {
                component.Run(call, other, contact);
            }
        }
    }
}
