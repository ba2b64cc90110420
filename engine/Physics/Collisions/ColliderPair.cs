namespace Oathfield.Engine.Collisions;

/// <summary>What holds for two colliders together, whichever is named first.</summary>
internal static class ColliderPair
{
    private const float RestingSpeed = 0.3f;

    /// <summary>Mixed so that the two halves of the number do not cancel in a hash.</summary>
    public static long Key(Collider first, Collider second) =>
        (((long)Math.Min(first.Id, second.Id) << 32) | (uint)Math.Max(first.Id, second.Id)) * 0x1E3779B97F4A7C15;

    public static float Friction(Collider first, Collider second, Vector3 relativeVelocity) =>
        relativeVelocity.LengthSquared() < RestingSpeed * RestingSpeed
            ? MathF.Sqrt(MathF.Max(first.StaticFriction, first.Friction) * MathF.Max(second.StaticFriction, second.Friction))
            : MathF.Sqrt(first.Friction * second.Friction);
}
