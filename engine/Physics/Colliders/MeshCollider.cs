using Oathfield.Engine.Collisions;

namespace Oathfield.Engine;

/// <summary>A hollow shell of triangles for scenery. On a body that physics moves, the mesh's box bumps in its place.</summary>
public sealed class MeshCollider : Collider
{
    private CollisionMesh? mesh;
    private Matrix4x4 toWorld;
    private Matrix4x4 toLocal;

    public CollisionMesh? Mesh
    {
        get => mesh;
        set => Change(ref mesh, value);
    }

    internal override bool IsConvex => false;

    internal Matrix4x4 ToWorld => toWorld;

    internal Matrix4x4 ToLocal => toLocal;

    internal override Extent Place(out Convex shape)
    {
        var local = mesh?.Extent ?? default;
        toWorld = Entity.World;
        Matrix4x4.Invert(toWorld, out toLocal);
        shape = Convex.Box(Vector3.Transform(local.Center, toWorld), Entity.Rotation, local.Size * AbsoluteScale * 0.5f);
        return shape.Extent;
    }

    internal override bool Raycast(Vector3 origin, Vector3 direction, float length, out float distance, out Vector3 normal)
    {
        distance = 0;
        normal = default;
        var along = Vector3.TransformNormal(direction, toLocal);
        if (mesh == null || !mesh.Raycast(Vector3.Transform(origin, toLocal), along, length, out distance, out var hit))
        {
            return false;
        }

        normal = hit.Transformed(toWorld).NormalAgainst(direction);
        return true;
    }

    internal override void Collide(in Convex visitor, in Extent area, TouchPoints touches)
    {
        if (IsDynamic)
        {
            base.Collide(visitor, area, touches);
        }
        else if (mesh != null)
        {
            foreach (var triangle in mesh.Within(area.Transformed(toLocal)))
            {
                ShapeTests.Collide(visitor, triangle.Transformed(toWorld), touches);
            }
        }
    }
}
