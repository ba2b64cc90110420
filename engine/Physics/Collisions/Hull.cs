using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Oathfield.Engine.Collisions;

/// <summary>The smallest convex solid around some points, as it stands in the world.</summary>
internal readonly struct Hull : ISupportMappable
{
    public readonly Vector3 Position;
    public readonly Quaternion Rotation;
    public readonly Extent Extent;
    private readonly Vector3[] corners;
    private readonly Vector3 scale;
    private readonly Vector3 centre;

    public Hull(Vector3[] corners, Entity holder)
    {
        (this.corners, scale, Position, Rotation) = (corners, holder.Scale, holder.Position, holder.Rotation);
        Extent = Extent.Empty;
        foreach (var corner in corners)
        {
            Extent = Extent.With(Position + Vector3.Transform(corner * scale, Rotation));
            centre += corner * scale / corners.Length;
        }
    }

    public void SupportMap(in JVector direction, out JVector result)
    {
        var along = (Vector3)direction * scale;
        int farthest = 0;
        float most = float.MinValue;
        for (int i = 0; i < corners.Length; i++)
        {
            float reach = Vector3.Dot(corners[i], along);
            if (reach > most)
            {
                (farthest, most) = (i, reach);
            }
        }

        result = corners[farthest] * scale;
    }

    public void GetCenter(out JVector point) => point = centre;
}
