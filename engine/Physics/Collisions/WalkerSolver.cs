using System.Runtime.InteropServices;

namespace Oathfield.Engine.Collisions;

/// <summary>
/// Moves the bodies that never tumble. Contacts first take away the speed that would close them; what overlap is left is then
/// mended by shifting alone, which adds no speed, so a packed crowd stands still.
/// </summary>
internal sealed class WalkerSolver
{
    private const int VelocityPasses = 4;
    private const int ShiftPasses = 3;
    private const float AllowedOverlap = 0.005f;
    private const float PressureKept = 0.98f;
    private const float CrowdEase = 0.3f;

    /// <summary>Metres a second at which walkers that stand in each other part, a pass.</summary>
    private const float PartingSpeed = 1.5f;

    /// <summary>A tumbling body this many times a walker's mass does not give way to it.</summary>
    private const float HeavyShare = 4;

    private readonly List<Push> betweenBodies = [];

    /// <summary>Solved last in every pass, so that no crowd presses a man through a wall.</summary>
    private readonly List<Push> againstScenery = [];

    /// <summary>Each pair starts from the last step's pressure: a few passes could never carry it through a deep crowd anew.</summary>
    private readonly Dictionary<long, float> lastPressure = [];

    public void Add(Collider collider, Collider other, ReadOnlySpan<TouchPoint> touches, Vector3 othersVelocity)
    {
        bool mirrored = !collider.Body!.IsWalker || collider.Body.StandsFirm && other.IsDynamic && other.Body!.IsWalker;
        var walker = mirrored ? other.Body! : collider.Body;
        var obstacle = mirrored ? collider : other;
        var obstacleVelocity = mirrored ? collider.Body.Velocity : othersVelocity;
        bool crowd = obstacle.Body.Alive() && obstacle.Body.IsWalker;
        bool yields = obstacle.IsDynamic && (crowd
            ? !obstacle.Body!.StandsFirm
            : !obstacle.Body!.Hinge.Alive() && obstacle.Body.Mass < walker.Mass * HeavyShare);
        long key = ColliderPair.Key(collider, other);
        foreach (var touch in touches)
        {
            var normal = mirrored ? -touch.Normal : touch.Normal;
            (yields ? betweenBodies : againstScenery).Add(new Push
            {
                Key = key,
                Walker = walker,
                Other = yields ? obstacle.Body! : walker,
                Share = yields ? obstacle.Body!.Mass / (obstacle.Body.Mass + walker.Mass) : 1,
                SceneryVelocity = obstacleVelocity,
                Normal = crowd ? Level(normal, collider.Id + other.Id) : normal,
                Gap = touch.Gap,
                Friction = crowd || yields ? 0 : ColliderPair.Friction(collider, other, walker.Velocity - obstacleVelocity),
            });
        }
    }

    public void Solve(List<Body> bodies, float delta)
    {
        Brake(delta);
        foreach (var body in bodies)
        {
            body.Shift = body.Velocity * delta;
        }

        for (int pass = 0; pass < ShiftPasses; pass++)
        {
            Part(delta);
        }

        foreach (var body in bodies)
        {
            if (body.IsWalker && !body.IsKinematic && body.Shift.LengthSquared() > 1e-10f)
            {
                body.Position += body.Shift;
            }
        }

        betweenBodies.Clear();
        againstScenery.Clear();
    }

    /// <summary>Walkers push each other sideways only, or they would climb on each other's shoulders.</summary>
    private static Vector3 Level(Vector3 normal, int seed)
    {
        var level = new Vector3(normal.X, 0, normal.Z);
        float length = level.Length();
        return length > 0.01f && normal != Vector3.UnitX ? level / length : Scatter(level, seed);
    }

    /// <summary>Walkers in one spot or in one exact file would stay in a line for ever without a nudge to the side.</summary>
    private static Vector3 Scatter(Vector3 level, int seed) =>
        Vector3.Normalize(level + new Vector3(MathF.Cos(seed), 0, MathF.Sin(seed)) * 0.1f);

    private void Brake(float delta)
    {
        var pairs = CollectionsMarshal.AsSpan(betweenBodies);
        foreach (ref var push in pairs)
        {
            push.Resume(lastPressure.GetValueOrDefault(push.Key) * PressureKept);
        }

        BrakeAtScenery(delta);
        for (int pass = 0; pass < VelocityPasses; pass++)
        {
            foreach (ref var push in pairs)
            {
                push.BrakeBoth(delta);
            }

            BrakeAtScenery(delta);
        }

        lastPressure.Clear();
        foreach (ref var push in pairs)
        {
            lastPressure[push.Key] = push.Pressed;
        }
    }

    private void BrakeAtScenery(float delta)
    {
        foreach (ref var push in CollectionsMarshal.AsSpan(againstScenery))
        {
            push.BrakeWalker(delta);
        }
    }

    private void Part(float delta)
    {
        foreach (ref var push in CollectionsMarshal.AsSpan(betweenBodies))
        {
            float overlap = -push.Gap - Vector3.Dot(push.Walker.Shift - push.Other.Shift, push.Normal) - AllowedOverlap;
            if (overlap > 0)
            {
                var way = push.Normal * float.MinNative(overlap * CrowdEase, PartingSpeed * delta);
                push.Walker.Shift += way * push.Share;
                push.Other.Shift -= way * (1 - push.Share);
            }
        }

        foreach (ref var push in CollectionsMarshal.AsSpan(againstScenery))
        {
            const float MostAtOnce = 0.1f;
            float overlap = -push.Gap - Vector3.Dot(push.Walker.Shift - push.SceneryVelocity * delta, push.Normal) - AllowedOverlap;
            if (overlap > 0)
            {
                push.Walker.Shift += push.Normal * float.MinNative(overlap, MostAtOnce);
            }
        }
    }

    /// <summary>One contact of a walker. Impulses are kept as the change of speed that they make between the two sides.</summary>
    private struct Push
    {
        public long Key;
        public Body Walker;
        public Body Other;

        /// <summary>The walker's part of every change.</summary>
        public float Share;

        public Vector3 SceneryVelocity;
        public Vector3 Normal;
        public float Gap;
        public float Friction;
        public float Pressed;
        private Vector3 rubbed;

        public void Resume(float pressure)
        {
            Pressed = pressure;
            Split(Normal * pressure);
        }

        public void BrakeBoth(float delta) => Split(Press(Walker.Velocity - Other.Velocity, delta));

        public void BrakeWalker(float delta)
        {
            Walker.Velocity += Press(Walker.Velocity - SceneryVelocity, delta);
            if (Friction <= 0)
            {
                return;
            }

            var relative = Walker.Velocity - SceneryVelocity;
            var wanted = rubbed - (relative - Normal * Vector3.Dot(relative, Normal));
            float size = wanted.Length();
            wanted *= size > Friction * Pressed ? Friction * Pressed / size : 1;
            Walker.Velocity += wanted - rubbed;
            rubbed = wanted;
        }

        private readonly void Split(Vector3 change)
        {
            Walker.Velocity += change * Share;
            Other.Velocity -= change * (1 - Share);
        }

        private Vector3 Press(Vector3 relative, float delta)
        {
            float before = Pressed;
            Pressed = float.MaxNative(0, before - Vector3.Dot(relative, Normal) - float.MaxNative(0, Gap) / delta);
            return Normal * (Pressed - before);
        }
    }
}
