namespace Oathfield.Engine.Collisions;

/// <summary>
/// The physics of one stage. Each step finds what touches what, hands walkers to their own cheap solver and tumbling bodies to
/// Jitter2, and then tells the components about first contacts and triggers.
/// </summary>
internal sealed class PhysicsWorld : StageSystem
{
    /// <summary>Colliders nearer than this are in contact, so that a resting pair does not flicker in and out of it.</summary>
    public const float ContactReach = 0.04f;

    private const float TopSpeed = 300;

    private readonly List<Body> bodies = [];
    private readonly List<Collider> nearby = [];
    private readonly TouchPoints touches = new();
    private readonly FirstContacts firstContacts = new();
    private readonly Triggers triggers = new();
    private WalkerSolver walkers = new();
    private TumblerSolver tumblers = new();
    private int colliderIds;

    /// <summary>Raised when a solid collider that no body carries comes or goes; when it moves, also with where it was.</summary>
    public event Action<Collider, Extent>? SceneryChanged;

    public ColliderGrid Colliders { get; } = new();

    public LayerMatrix Matrix { get; } = new();

    public Vector3 Gravity { get; set; } = new(0, -9.81f, 0);

    /// <summary>The number of the coming step.</summary>
    public int Step { get; private set; }

    /// <summary>Whether two colliders whose layers touch may do so.</summary>
    public static bool MayTouch(Collider first, Collider second) => !ReferenceEquals(first.Body, second.Body) && !first.Ignores(second);

    public int NextColliderId() => ++colliderIds;

    public void Add(Body body)
    {
        body.Slot = bodies.Count;
        bodies.Add(body);
    }

    public void Remove(Body body)
    {
        tumblers.Release(body);
        bodies[body.Slot] = bodies[^1];
        bodies[^1].Slot = body.Slot;
        bodies.RemoveAt(bodies.Count - 1);
        body.Slot = -1;
    }

    public void Add(Collider collider)
    {
        Colliders.Invalidate(collider);
        if (collider.IsTrigger)
        {
            triggers.Add(collider);
        }
    }

    public void Remove(Collider collider)
    {
        NoteChange(collider);
        Colliders.Remove(collider);
        if (collider.IsTrigger)
        {
            triggers.Remove(collider);
        }
    }

    public void NoteChange(Collider collider) => NoteChange(collider, Extent.Empty);

    public void NoteChange(Collider collider, in Extent before)
    {
        if (!collider.Body.Alive() && !collider.IsTrigger && !collider.Extent.IsEmpty && collider.Extent != before)
        {
            SceneryChanged?.Invoke(collider, before);
        }
    }

    public bool PushOut(ref Vector3 center, float radius, int mask, Entity? spared)
    {
        const int mostPushes = 6;
        const float slack = 1e-3f;
        Colliders.Settle(mask);
        for (int pushes = 0; pushes < mostPushes; pushes++)
        {
            var ball = Convex.Capsule(center, default, radius);
            Colliders.Gather(ball.Extent, mask, nearby);
            touches.Begin(0);
            foreach (var other in nearby)
            {
                if (!other.IsTrigger && other.Entity != spared)
                {
                    other.Collide(ball, ball.Extent, touches);
                }
            }

            TouchPoint deepest = default;
            foreach (var touch in touches.All)
            {
                deepest = touch.Gap < deepest.Gap ? touch : deepest;
            }

            if (deepest.Gap > -slack)
            {
                return pushes > 0;
            }

            center -= deepest.Normal * deepest.Gap;
        }

        return true;
    }

    public bool IsClear(in Convex room, int mask)
    {
        Colliders.Settle(mask);
        Colliders.Gather(room.Extent, mask, nearby);
        touches.Begin(0);
        foreach (var collider in nearby)
        {
            if (!collider.IsTrigger)
            {
                collider.Collide(room, room.Extent, touches);
            }
        }

        return touches.Count == 0;
    }

    public override void StepPhysics()
    {
        try
        {
            MakeStep(Time.Delta);
        }
        catch (Exception error) when (Stage.Current.Forgives(error))
        {
            BeginAnew();
        }
    }

    public override void Dispose() => tumblers.Dispose();

    private void MakeStep(float delta)
    {
        Colliders.Settle(LayerMask.All.Bits);
        triggers.Search(Colliders, Matrix, touches);
        foreach (var body in bodies)
        {
            Accelerate(body, delta);
        }

        foreach (var body in bodies)
        {
            if (!body.IsKinematic)
            {
                FindContacts(body, delta);
            }
        }

        Step++;
        walkers.Solve(bodies, delta);
        tumblers.Solve(bodies, Gravity, delta);
        firstContacts.Announce();
        triggers.Announce();
    }

    /// <summary>
    /// A fault leaves the solvers in the middle of a step, and it would come again while the thing stands that caused it.
    /// </summary>
    private void BeginAnew()
    {
        tumblers.Dispose();
        (walkers, tumblers) = (new WalkerSolver(), new TumblerSolver());
        foreach (var body in bodies.ToArray())
        {
            body.Tumbler = null;
            if (body.Hinge.Alive())
            {
                body.Hinge.Joint = null;
            }

            bool isSound = body.Position.Finite && float.IsFinite(body.Rotation.LengthSquared()) && MassSpread.Of(body).Inertia.Finite;
            if (!isSound)
            {
                body.Entity.Active = false;
            }
        }
    }

    private void Accelerate(Body body, float delta)
    {
        if (body.IsKinematic || body.IsWalker)
        {
            tumblers.Release(body);
        }

        if (body.IsKinematic)
        {
            return;
        }

        var velocity = body.Velocity * float.MaxNative(0, 1 - body.Drag * delta);
        float speed = velocity.Length();
        body.Velocity = speed <= TopSpeed ? velocity : float.IsFinite(speed) ? velocity * (TopSpeed / speed) : default;
        if (!body.IsWalker)
        {
            tumblers.Admit(body);
        }
        else if (body.UseGravity)
        {
            body.Velocity += Gravity * delta;
        }
    }

    private void FindContacts(Body body, float delta)
    {
        for (var collider = body.FirstCollider; collider is not null; collider = collider.NextOnBody)
        {
            if (!collider.IsTrigger)
            {
                FindContacts(collider, delta);
            }
        }
    }

    private void FindContacts(Collider collider, float delta)
    {
        // Of two moving bodies the faster one finds the pair, so it looks twice as far as it goes.
        float speedSquared = collider.Body!.Velocity.LengthSquared();
        float reach = MathF.Sqrt(speedSquared) * delta * 2 + ContactReach;
        Colliders.Gather(collider.Extent.Grown(reach), Matrix.Of(collider), nearby);
        foreach (var other in nearby)
        {
            if (other.IsTrigger)
            {
                continue;
            }

            float othersSquared = other.IsDynamic ? other.Body!.Velocity.LengthSquared() : -1;
            bool finds = speedSquared > othersSquared || speedSquared == othersSquared && collider.Id < other.Id;
            if (finds && MayTouch(collider, other))
            {
                Collide(collider, other, delta);
            }
        }
    }

    private void Collide(Collider collider, Collider other, float delta)
    {
        var othersVelocity = other.VelocityAt(Step, delta);
        var relative = collider.Body!.Velocity - othersVelocity;
        touches.Begin(relative.Length() * delta + ContactReach);
        other.Collide(collider.Shape, collider.Extent.Grown(touches.Margin), touches);
        if (touches.Count == 0)
        {
            return;
        }

        firstContacts.Note(collider, other, touches.All, relative, delta);
        if (collider.Body.IsWalker || other.IsDynamic && other.Body!.IsWalker)
        {
            walkers.Add(collider, other, touches.All, othersVelocity);
        }
        else
        {
            tumblers.Add(collider, other, touches.All);
        }
    }
}
