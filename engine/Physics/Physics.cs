using Oathfield.Engine.Collisions;

namespace Oathfield.Engine;

/// <summary>Rays, gravity and what may touch what, on the running stage.</summary>
public static class Physics
{
    public const int LayerCount = 32;

    /// <summary>The layer that rays without a mask pass through.</summary>
    public const int IgnoreRaysLayer = 2;

    /// <summary>The seconds for which a force given in one tick acts; the rules' numbers were made for this.</summary>
    public const float ForceTime = 0.05f;

    public static readonly LayerMask DefaultRayLayers = ~LayerMask.Of(IgnoreRaysLayer);

    public static Vector3 Gravity
    {
        get => World.Gravity;
        set => World.Gravity = value;
    }

    private static PhysicsWorld World => Stage.Get<PhysicsWorld>();

    /// <summary>The nearest collider, solid or trigger, that the ray enters. One that it starts inside is not met.</summary>
    public static bool Raycast(Vector3 origin, Vector3 direction, out RayHit hit, float length, LayerMask mask) =>
        World.Colliders.Raycast(origin, direction, length, mask.Bits, out hit);

    public static bool Raycast(Vector3 origin, Vector3 direction, out RayHit hit, float length = float.PositiveInfinity) =>
        Raycast(origin, direction, out hit, length, DefaultRayLayers);

    public static bool Raycast(Ray ray, out RayHit hit, float length, LayerMask mask) =>
        Raycast(ray.Origin, ray.Direction, out hit, length, mask);

    public static bool Raycast(Ray ray, out RayHit hit, float length = float.PositiveInfinity) =>
        Raycast(ray, out hit, length, DefaultRayLayers);

    public static bool Linecast(Vector3 from, Vector3 to, out RayHit hit, LayerMask mask) =>
        Raycast(from, to - from, out hit, Vector3.Distance(from, to), mask);

    public static bool Linecast(Vector3 from, Vector3 to, out RayHit hit) => Linecast(from, to, out hit, DefaultRayLayers);

    /// <summary>Moves a ball out of the solids that it reaches into, each by its nearest way.</summary>
    /// <param name="spared">An object whose own colliders don't count.</param>
    /// <returns>Whether it had to be moved.</returns>
    public static bool PushOut(ref Vector3 center, float radius, LayerMask mask, Entity? spared = null) =>
        World.PushOut(ref center, radius, mask.Bits, spared);

    /// <summary>Whether nothing solid on the layers reaches within <paramref name="radius"/> of the line between the two points.</summary>
    public static bool IsClear(Vector3 from, Vector3 to, float radius, LayerMask mask) =>
        World.IsClear(Convex.Capsule((from + to) / 2, (to - from) / 2, radius), mask.Bits);

    /// <summary>All layers touch each other until told otherwise; the matrix outlives the scene.</summary>
    public static void IgnoreLayers(int first, int second, bool ignore = true) => World.Matrix.Set(first, second, !ignore);

    public static bool LayersTouch(int first, int second) => (World.Matrix[first] & (1 << second)) != 0;

    /// <summary>Keeps two colliders from touching, also after they were switched off and on. Does nothing when one is missing.</summary>
    public static void IgnorePair(Collider? first, Collider? second, bool ignore = true)
    {
        if (first.Alive() && second.Alive())
        {
            first.Ignore(second, ignore);
            second.Ignore(first, ignore);
        }
    }
}
