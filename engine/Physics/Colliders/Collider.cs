using Oathfield.Engine.Collisions;

namespace Oathfield.Engine;

/// <summary>
/// A shape that rays meet and bodies bump into. It follows its object, stands on its object's layer and belongs to the nearest
/// <see cref="Engine.Body"/> at or above it; without one it is scenery.
/// </summary>
public abstract class Collider : Component
{
    // The broad phase reads these for thousands of colliders a step.
    internal Extent Extent = Extent.Empty;
    internal Convex Shape;
    internal CellRange Cells;
    internal int LayerBit;
    internal int Visit;
    internal Collider? NextOnEntity;
    internal Collider? NextOnBody;

    private PhysicsMaterial material = PhysicsMaterial.Default;
    private PhysicsWorld? world;
    private List<Collider>? ignored;
    private Entity? root;
    private bool trigger;
    private Vector3 centerAtStep;
    private int movedAtStep = -1;

    /// <summary>A trigger stops nothing; it reports what is inside it through <c>OnTriggerStay</c> and <c>OnTriggerExit</c>.</summary>
    public bool IsTrigger
    {
        get => trigger;
        set
        {
            if (value != trigger)
            {
                var present = world;
                Leave();
                trigger = value;
                Join(present);
            }
        }
    }

    /// <summary>Setting it also resets both frictions to the material's.</summary>
    public PhysicsMaterial Material
    {
        get => material;
        set
        {
            material = value;
            Friction = value.Friction;
            StaticFriction = value.Friction;
        }
    }

    /// <summary>The material's name as a collider reports it, such as "Wood (Instance)".</summary>
    public string SurfaceName => material.InstanceName;

    /// <summary>The grip while sliding. A pair grips by the geometric mean, so a collider of 0 slides along everything.</summary>
    public float Friction { get; set; } = PhysicsMaterial.Default.Friction;

    public float StaticFriction { get; set; } = PhysicsMaterial.Default.Friction;

    public Body? Body { get; private set; }

    /// <summary>The box around the collider in the world.</summary>
    public Bounds Bounds
    {
        get
        {
            var extent = IsPresent && !IsStale ? Extent : Place(out _);
            return new Bounds(extent.Min, extent.Max);
        }
    }

    /// <summary>Counts up within a stage, so that pairs are met in the same order for the same seed.</summary>
    internal int Id { get; private set; }

    internal bool IsPresent => world != null;

    /// <summary>The collider moved or changed since <see cref="Extent"/> and <see cref="Shape"/> were worked out.</summary>
    internal bool IsStale { get; set; }

    /// <summary>Whether <see cref="Shape"/> is the collider's true form.</summary>
    internal virtual bool IsConvex => true;

    internal bool IsDynamic => Body.Alive() && !Body.IsKinematic;

    /// <summary>The body's velocity, or for what rules move by hand, the way it went in the last tick.</summary>
    internal Vector3 VelocityAt(int step, float delta)
    {
        const float TeleportSpeed = 40;
        if (IsDynamic)
        {
            return Body!.Velocity;
        }

        var velocity = movedAtStep == step ? (Shape.Center - centerAtStep) / delta : default;
        return velocity.LengthSquared() < TeleportSpeed * TeleportSpeed ? velocity : default;
    }

    /// <summary>It is always mutual, which mostly spares a look into the list.</summary>
    internal bool Ignores(Collider other) => ignored != null && other.ignored != null && ignored.Contains(other);

    internal void Ignore(Collider other, bool ignore)
    {
        ignored?.RemoveAll(static collider => !collider.Alive());
        ignored?.Remove(other);
        if (ignore)
        {
            (ignored ??= []).Add(other);
        }
    }

    internal void Invalidate() => world?.Colliders.Invalidate(this);

    /// <summary>Brings the shape up to the object's pose.</summary>
    internal void FollowPose()
    {
        var before = Extent;
        if (!before.IsEmpty && movedAtStep != world!.Step)
        {
            movedAtStep = world.Step;
            centerAtStep = Shape.Center;
        }

        Extent = Place(out Shape);
        world!.NoteChange(this, before);
        if (!ReferenceEquals(root, Entity.Root))
        {
            FindBody();
        }
    }

    internal void FindBody()
    {
        root = Entity.Root;
        var found = IsPresent ? Entity.GetInParents<Body>() : null;
        found = found.Alive() && found.Slot >= 0 ? found : null;
        if (ReferenceEquals(found, Body))
        {
            return;
        }

        world?.NoteChange(this);
        if (Body is { } former)
        {
            former.LinkTo(this) = NextOnBody;
            NextOnBody = null;
        }

        Body = found;
        if (found.Alive())
        {
            found.LinkTo(null) = this;
        }

        world?.NoteChange(this);
    }

    /// <summary>Works out the world's box around the collider, and its convex form or stand-in.</summary>
    internal abstract Extent Place(out Convex shape);

    internal virtual bool Raycast(Vector3 origin, Vector3 direction, float length, out float distance, out Vector3 normal) =>
        Shape.Raycast(origin, direction, length, out distance, out normal);

    /// <summary>Adds where <paramref name="visitor"/> touches this collider, as the visitor sees it.</summary>
    internal virtual void Collide(in Convex visitor, in Extent area, TouchPoints touches) => ShapeTests.Collide(visitor, Shape, touches);

    protected sealed override void OnCreate()
    {
        LinkTo(null) = this;
        Entity.Rearranged += Rejoin;
    }

    protected sealed override void OnEnable() => Join(Stage.Get<PhysicsWorld>());

    protected sealed override void OnDisable() => Leave();

    protected sealed override void OnDestroy()
    {
        LinkTo(this) = NextOnEntity;
        Entity.Rearranged -= Rejoin;
    }

    private protected void Change<T>(ref T measure, T value)
    {
        measure = value;
        Invalidate();
    }

    private protected Vector3 AbsoluteScale => Vector3.Abs(Entity.Scale);

    /// <summary>The link of its object's chain of colliders that leads to the given one, or to none: the chain's end.</summary>
    private ref Collider? LinkTo(Collider? collider)
    {
        ref var link = ref Entity.FirstCollider;
        while (!ReferenceEquals(link, collider))
        {
            link = ref link!.NextOnEntity;
        }

        return ref link;
    }

    private void Rejoin()
    {
        var present = world;
        Leave();
        Join(present);
    }

    private void Join(PhysicsWorld? joined)
    {
        if (joined == null)
        {
            return;
        }

        world = joined;
        Id = Id == 0 ? joined.NextColliderId() : Id;
        LayerBit = 1 << Entity.Layer;
        FindBody();
        joined.Add(this);
    }

    private void Leave()
    {
        if (world == null)
        {
            return;
        }

        world.Remove(this);
        world = null;
        Extent = Extent.Empty;
        movedAtStep = -1;
        FindBody();
    }
}
