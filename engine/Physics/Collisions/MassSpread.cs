namespace Oathfield.Engine.Collisions;

/// <summary>A body's centre of mass and inertia along its own axes, taken as those of the box around its solid colliders.</summary>
internal readonly record struct MassSpread(Vector3 Center, Vector3 Inertia)
{
    private const float LeastSize = 0.1f;

    public static MassSpread Of(Body body)
    {
        var position = body.Position;
        var toBody = Quaternion.Conjugate(body.Rotation);
        var extent = Extent.Empty;
        for (var collider = body.FirstCollider; collider is not null; collider = collider.NextOnBody)
        {
            if (!collider.IsTrigger)
            {
                collider.Place(out var shape);
                shape.Center = Vector3.Transform(shape.Center - position, toBody);
                shape.Rotation = toBody * shape.Rotation;
                shape.Half = shape.IsBox ? shape.Half : Vector3.Transform(shape.Half, toBody);
                extent = extent.With(shape.Extent);
            }
        }

        extent = extent.IsEmpty ? Extent.Around(default, new Vector3(0.5f)) : extent;
        var size = Vector3.Max(extent.Size, new Vector3(LeastSize));
        return new MassSpread(extent.Center, (new Vector3(size.LengthSquared()) - size * size) * (body.Mass / 12));
    }
}
