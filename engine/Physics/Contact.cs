namespace Oathfield.Engine;

/// <summary>The first touch of two solid colliders, as one of them sees it.</summary>
/// <param name="Collider">The other collider.</param>
/// <param name="Point">Where they meet.</param>
/// <param name="Normal">Points away from the other collider.</param>
/// <param name="RelativeVelocity">The other's velocity less the own, before the blow.</param>
public readonly record struct Contact(Collider Collider, Vector3 Point, Vector3 Normal, Vector3 RelativeVelocity)
{
    public Entity Entity => Collider.Entity;

    public Entity Root => Collider.Entity.Root;

    public float RelativeSpeed => RelativeVelocity.Length();
}
