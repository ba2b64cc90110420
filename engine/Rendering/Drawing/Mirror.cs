namespace Oathfield.Engine.Rendering;

/// <summary>A camera as still water shows it: as far below the surface as the true one is above, and blind to all under water.</summary>
internal readonly struct Mirror
{
    public Mirror(View view, float level)
    {
        var upsideDown = Matrix4x4.CreateReflection(new Plane(Vector3.UnitY, -level));
        Eye = Vector3.Transform(view.Eye, upsideDown);

        // Left and right change places too, so that triangles keep the side that they show.
        var projection = Matrix4x4.Transpose(upsideDown * view.Projection * Matrix4x4.CreateScale(-1, 1, 1));

        // The surface becomes the near plane. The factor keeps the far plane beyond all that the picture holds.
        projection.Z = new Vector4(0, 1, 0, -level) * 0.9f - projection.W;
        Projection = Matrix4x4.Transpose(projection);
    }

    public Vector3 Eye { get; }

    /// <summary>World to clip space.</summary>
    public Matrix4x4 Projection { get; }
}
