namespace Oathfield.Engine;

/// <summary>The first touch of two colliders, as one of them feels it.</summary>
public readonly record struct Contact(Collider Other, Vector3 Point, Vector3 Normal, Vector3 RelativeVelocity)
{
    public Entity Root => Other.Entity.Root;
}
