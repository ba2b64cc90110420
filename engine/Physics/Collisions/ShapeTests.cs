using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Oathfield.Engine.Collisions;

/// <summary>Finds where a convex shape touches another shape. Capsules, which crowds are made of, have closed formulas.</summary>
internal static class ShapeTests
{
    private const float Tiny = 1e-5f;

    /// <summary>A corner this near to the other shape helps to carry a resting box.</summary>
    private const float CornerReach = 0.05f;

    public static void Collide(in Convex shape, in Convex other, TouchPoints touches)
    {
        if (shape.IsBox && other.IsBox)
        {
            BoxAndBox(shape, other, touches);
        }
        else if (other.IsBox)
        {
            CapsuleAndBox(shape, other, touches);
        }
        else if (shape.IsBox)
        {
            CapsuleAndBox(other, shape, touches);
            touches.Mirror();
        }
        else
        {
            var (own, others) = Segments.Nearest(shape.EndA, shape.EndB, other.EndA, other.EndB);
            AddRounded(own, others, shape.Radius, other.Radius, touches);
        }
    }

    public static void Collide(in Convex shape, in Triangle triangle, TouchPoints touches)
    {
        if (shape.IsBox)
        {
            BoxAndTriangle(shape, triangle, touches);
        }
        else
        {
            CapsuleAndTriangle(shape, triangle, touches);
        }
    }

    public static void Collide(in Convex shape, in Hull hull, TouchPoints touches)
    {
        if (shape.IsBox)
        {
            Deepest(shape, SupportPrimitives.CreateBox(shape.Half), hull, hull.Rotation, hull.Position, touches, out _);
        }
        else
        {
            Deepest(shape, new Pill(shape.Half, shape.Radius), hull, hull.Rotation, hull.Position, touches, out _);
        }
    }

    private static void AddRounded(Vector3 own, Vector3 other, float radius, float otherRadius, TouchPoints touches)
    {
        float distance = Vector3.Distance(own, other);
        var normal = distance > Tiny ? (own - other) / distance : Vector3.UnitX;
        touches.Add(own - normal * radius, normal, distance - radius - otherRadius);
    }

    private static void CapsuleAndBox(in Convex capsule, in Convex box, TouchPoints touches)
    {
        var from = box.ToLocal(capsule.EndA);
        var to = box.ToLocal(capsule.EndB);
        var nearest = NearestToBox(from, to, box.Half);
        var onBox = Vector3.Clamp(nearest, -box.Half, box.Half);
        if (Vector3.DistanceSquared(nearest, onBox) > Tiny)
        {
            var own = box.Center + Vector3.Transform(nearest, box.Rotation);
            AddRounded(own, box.Center + Vector3.Transform(onBox, box.Rotation), capsule.Radius, 0, touches);
            return;
        }

        // The capsule's very axis is inside: it leaves through the nearest face.
        var upward = box.Half - Vector3.Min(from, to);
        var downward = box.Half + Vector3.Max(from, to);
        var depth = Vector3.Min(upward, downward);
        int axis = depth.X <= depth.Y && depth.X <= depth.Z ? 0 : depth.Y <= depth.Z ? 1 : 2;
        Vector3 normal = default;
        normal[axis] = upward[axis] < downward[axis] ? 1 : -1;
        var point = box.Center + Vector3.Transform(nearest - normal * capsule.Radius, box.Rotation);
        touches.Add(point, Vector3.Transform(normal, box.Rotation), -depth[axis] - capsule.Radius);
    }

    /// <summary>The distance to a box has one valley along a segment, so halving finds its bottom.</summary>
    private static Vector3 NearestToBox(Vector3 from, Vector3 to, Vector3 half)
    {
        const int Halvings = 10;
        var along = to - from;
        for (int i = 0; i < Halvings; i++)
        {
            var middle = (from + to) * 0.5f;
            float slope = Vector3.Dot(middle - Vector3.ClampNative(middle, -half, half), along);
            if (slope == 0)
            {
                return middle;
            }

            (from, to) = slope > 0 ? (from, middle) : (middle, to);
        }

        return (from + to) * 0.5f;
    }

    private static void CapsuleAndTriangle(in Convex capsule, in Triangle triangle, TouchPoints touches)
    {
        var face = triangle.Normal;
        var normal = Vector3.Dot(capsule.Center - triangle.A, face) < 0 ? -face : face;
        var lower = Vector3.Dot(capsule.Half, normal) > 0 ? capsule.EndA : capsule.EndB;
        float height = Vector3.Dot(lower - triangle.A, normal);
        if (height - capsule.Radius > touches.Margin)
        {
            return;
        }

        var inward = capsule.Center - lower;
        var overFace = height >= 0 ? lower : lower - inward * (height / Vector3.Dot(inward, normal));
        if (triangle.Covers(overFace, face))
        {
            touches.Add(lower - normal * capsule.Radius, normal, height - capsule.Radius);
            return;
        }

        var best = Segments.Nearest(capsule.EndA, capsule.EndB, triangle.A, triangle.B);
        best = Closer(best, Segments.Nearest(capsule.EndA, capsule.EndB, triangle.B, triangle.C));
        best = Closer(best, Segments.Nearest(capsule.EndA, capsule.EndB, triangle.C, triangle.A));
        AddRounded(best.OnFirst, best.OnSecond, capsule.Radius, 0, touches);
    }

    private static (Vector3, Vector3) Closer((Vector3 From, Vector3 To) first, (Vector3 From, Vector3 To) second) =>
        Vector3.DistanceSquared(first.From, first.To) <= Vector3.DistanceSquared(second.From, second.To) ? first : second;

    private static void BoxAndBox(in Convex box, in Convex other, TouchPoints touches)
    {
        if (!Deepest(
            box, SupportPrimitives.CreateBox(box.Half), SupportPrimitives.CreateBox(other.Half), other.Rotation, other.Center, touches,
            out var deepest))
        {
            return;
        }

        for (int i = 0; i < 8; i++)
        {
            var corner = box.Corner(i);
            var local = other.ToLocal(corner);
            if (Vector3.Distance(local, Vector3.Clamp(local, -other.Half, other.Half)) < CornerReach)
            {
                AddCorner(corner, deepest, touches);
            }
        }
    }

    private static void BoxAndTriangle(in Convex box, in Triangle triangle, TouchPoints touches)
    {
        if (!Deepest(
            box, SupportPrimitives.CreateBox(box.Half), triangle, Quaternion.Identity, Vector3.Zero, touches, out var deepest))
        {
            return;
        }

        var face = triangle.Normal;
        for (int i = 0; i < 8; i++)
        {
            var corner = box.Corner(i);
            if (MathF.Abs(Vector3.Dot(corner - triangle.A, face)) < CornerReach && triangle.Covers(corner, face))
            {
                AddCorner(corner, deepest, touches);
            }
        }
    }

    private static void AddCorner(Vector3 corner, in TouchPoint deepest, TouchPoints touches) =>
        touches.Add(corner, deepest.Normal, deepest.Gap + Vector3.Dot(corner - deepest.Point, deepest.Normal));

    private static bool Deepest<TOwn, TOther>(
        in Convex shape, in TOwn own, in TOther other, Quaternion rotation, Vector3 position, TouchPoints touches, out TouchPoint touch)
        where TOwn : ISupportMappable
        where TOther : ISupportMappable
    {
        bool solved = NarrowPhase.Collision(
            own, other, (JQuaternion)shape.Rotation, (JQuaternion)rotation, (JVector)shape.Center, (JVector)position,
            out var point, out _, out var normal, out float depth);
        touch = new TouchPoint(point, -(Vector3)normal, -depth);
        if (!solved || !(touch.Gap <= touches.Margin))
        {
            return false;
        }

        touches.Add(touch.Point, touch.Normal, touch.Gap);
        return true;
    }

    /// <summary>A capsule that lies in any direction.</summary>
    private readonly record struct Pill(Vector3 Half, float Radius) : ISupportMappable
    {
        public void SupportMap(in JVector direction, out JVector result)
        {
            Vector3 along = direction;
            result = (Vector3.Dot(along, Half) < 0 ? -Half : Half) + along.Normalized * Radius;
        }

        public void GetCenter(out JVector point) => point = default;
    }
}
