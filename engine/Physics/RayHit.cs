namespace Oathfield.Engine;

/// <summary>What a ray met; empty after a miss.</summary>
public readonly record struct RayHit(Collider Collider, Vector3 Point, Vector3 Normal, float Distance)
{
    public Entity Entity => Collider.Entity;

    public Entity Root => Collider.Entity.Root;

    public string SurfaceName => Collider.SurfaceName;
}
