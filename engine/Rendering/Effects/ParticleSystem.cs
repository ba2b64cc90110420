using System.Runtime.InteropServices;
using Oathfield.Engine.Rendering;

namespace Oathfield.Engine;

public enum ParticleShape : byte
{
    /// <summary>A ragged cloud: smoke, dust, spray.</summary>
    Puff,

    /// <summary>A licking tongue that gives light.</summary>
    Flame,

    /// <summary>A point that gives light.</summary>
    Spark,

    /// <summary>A speck with a sharp edge: blood, clods.</summary>
    Drop,

    /// <summary>A speck with a soft edge: snow, rain.</summary>
    Flake,
}

/// <summary>
/// Sends out particles along its entity's +y. A particle's whole flight follows from its birth, so nothing is worked out
/// until a picture shows it, and the game's luck is never drawn on.
/// </summary>
public sealed class ParticleSystem : Renderer
{
    /// <summary>Smaller than this share of half the picture, it is not worth showing.</summary>
    private const float LeastSize = 0.004f;

    /// <summary>From one copy of a particle to the next, in shares of the area: the step that fills a box most evenly.</summary>
    private static readonly Vector3 CopyStep = new(0.8191725f, 0.6710436f, 0.5497005f);

    private static readonly Mesh Square = Meshes.Square(Shading.Particle);
    private static readonly Mesh GlowingSquare = Meshes.Square(Shading.Glow);

    private readonly List<Particle> particles = [];
    private float startedAt = float.NegativeInfinity;
    private float stoppedAt = float.NegativeInfinity;
    private float emittedUntil;
    private float owed;
    private int burstOwed;
    private int born;
    private Vector3 lastPlace;

    public ParticleSystem() => (SightCentre, SightRadius) = (Vector3.Zero, 5);

    public ParticleShape Shape { get; set; }

    /// <summary>Particles a second while it plays.</summary>
    public float Rate { get; set; }

    /// <summary>Particles at the moment that it begins to play.</summary>
    public int Burst { get; set; }

    public int MaxParticles { get; set; } = 200;

    /// <summary>Seconds after which it stops by itself.</summary>
    public float Duration { get; set; } = float.PositiveInfinity;

    public bool PlaysOnEnable { get; set; } = true;

    /// <summary>Begins as if it had long been playing: a camp fire, rain.</summary>
    public bool Prewarmed { get; set; }

    public float Lifetime { get; set; } = 1;

    /// <summary>The box around the entity in which particles are born.</summary>
    public Vector3 Area { get; set; }

    /// <summary>In the entity's own directions.</summary>
    public Vector3 Velocity { get; set; }

    /// <summary>Speed in a random direction on top of the velocity.</summary>
    public float Scatter { get; set; }

    /// <summary>In the world: weight, buoyancy, wind.</summary>
    public Vector3 Acceleration { get; set; }

    /// <summary>How quickly the starting speed is lost, per second.</summary>
    public float Drag { get; set; }

    /// <summary>Metres that a particle wavers from its path.</summary>
    public float Flutter { get; set; }

    public float StartSize { get; set; } = 0.5f;

    public float EndSize { get; set; } = 0.5f;

    /// <summary>Seconds of its own flight that a particle is drawn out to.</summary>
    public float Streak { get; set; }

    public Color StartColor { get; set; } = Color.White;

    public Color EndColor { get; set; } = Color.White;

    /// <summary>
    /// For weather: each particle is shown this many times, and all are kept within the area around the entity,
    /// so that a camera which carries it never runs out of the rain.
    /// </summary>
    public int Copies { get; set; }

    /// <summary>Whether it sends out particles, or some of them may still be in the air.</summary>
    public bool IsPlaying => IsRunning && Time.Now < stoppedAt + Lifetime;

    /// <summary>Starts it and the systems below it. One that is sending out particles goes on.</summary>
    public void Play() => ForAll(Entity, static system => system.Begin());

    /// <summary>Stops it and the systems below it; what is in the air flies on.</summary>
    public void Stop() => ForAll(Entity, static system => system.stoppedAt = MathF.Min(system.stoppedAt, Time.Now));

    public override void Show(RenderQueue queue)
    {
        var (now, scale) = (Time.Now, RenderQueue.LargestScale(Entity.World));
        if (now > stoppedAt + Lifetime || !queue.View.Shows(Entity.Position, SightRadius * scale, out _)
            || queue.View.SizeOf(Entity.Position, SightRadius * scale) < LeastSize)
        {
            return;
        }

        CatchUp(now, scale);
        foreach (ref readonly var particle in CollectionsMarshal.AsSpan(particles))
        {
            if (now - particle.Birth < particle.Life)
            {
                Show(queue, particle, now - particle.Birth, scale);
            }
        }
    }

    /// <summary>Follows each particle over this tick's way, and ends those that meet a solid collider.</summary>
    internal void Collide(LayerMask mask, List<RayHit> hits)
    {
        var (now, scale) = (Time.Now, RenderQueue.LargestScale(Entity.World));
        CatchUp(now, scale);
        foreach (ref var particle in CollectionsMarshal.AsSpan(particles))
        {
            float age = now - particle.Birth;
            var (from, to) = (PlaceOf(particle, MathF.Max(age - Time.Delta, 0), scale), PlaceOf(particle, age, scale));
            if (age < particle.Life && Physics.Linecast(from, to, out var hit, mask) && !hit.Collider.IsTrigger)
            {
                particle = particle with { Life = 0 };
                hits.Add(hit);
            }
        }
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (PlaysOnEnable)
        {
            Begin();
        }
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        particles.Clear();
        stoppedAt = float.NegativeInfinity;
    }

    private static void ForAll(Entity entity, Action<ParticleSystem> act)
    {
        foreach (var component in entity.Components)
        {
            if (component is ParticleSystem system)
            {
                act(system);
            }
        }

        foreach (var child in entity.Children)
        {
            ForAll(child, act);
        }
    }

    private static Vector3 Chance(int number, int salt) =>
        new Vector3(Noise.At(number, salt), Noise.At(number, salt + 1), Noise.At(number, salt + 2)) - new Vector3(0.5f);

    private void Begin()
    {
        if (Time.Now < stoppedAt && Burst == 0)
        {
            return;
        }

        (startedAt, stoppedAt, burstOwed, owed) = (Time.Now, Time.Now + Duration, Burst, 0);
        emittedUntil = Prewarmed ? startedAt - Lifetime : startedAt;
        lastPlace = new Vector3(float.NaN);
    }

    /// <summary>Gives birth to those that were due since the last picture, spread along the way that the entity has come.</summary>
    private void CatchUp(float now, float scale)
    {
        int gone = 0;
        while (gone < particles.Count && now - particles[gone].Birth >= particles[gone].Life)
        {
            gone++;
        }

        particles.RemoveRange(0, gone);
        var place = Entity.Position;
        if (!lastPlace.Finite)
        {
            born += (int)(Noise.At((int)(place.X * 17), (int)(place.Z * 17), Time.Frame) * 100000);
        }

        for (; burstOwed > 0; burstOwed--)
        {
            Emit(startedAt, place, scale);
        }

        // More than the limit can hold would come out in waves, so the rate is thinned instead.
        float rate = MathF.Min(Rate, MaxParticles / Lifetime);
        var (from, until) = (MathF.Max(emittedUntil, now - Lifetime), MathF.Min(now, stoppedAt));
        var cameFrom = lastPlace.Finite && now - emittedUntil < Lifetime ? lastPlace : place;
        for (owed += MathF.Max(until - from, 0) * rate; owed >= 1 && rate > 0; owed--)
        {
            float birth = until - (owed - 1) / rate;
            Emit(birth, Maths.Lerp(cameFrom, place, Maths.InverseLerp(from, until, birth)), scale);
        }

        (emittedUntil, lastPlace) = (now, place);
    }

    private void Emit(float birth, Vector3 place, float scale)
    {
        if (particles.Count >= MaxParticles)
        {
            return;
        }

        int number = ++born;
        var offset = Entity.Rotation * (Chance(number, 1) * Area * scale);
        var velocity = Entity.Rotation * Velocity * float.Lerp(0.7f, 1.2f, Noise.At(number, 4)) + Chance(number, 5) * 2 * Scatter;
        float life = Lifetime * (Copies > 0 ? 1 : float.Lerp(0.6f, 1, Noise.At(number, 8)));
        particles.Add(new Particle(birth, life, Copies > 0 ? offset : place + offset, velocity * scale, Noise.At(number, 9)));
    }

    private Vector3 PlaceOf(in Particle particle, float age, float scale) => particle.Place
        + particle.Velocity * (Drag > 0 ? (1 - MathF.Exp(-Drag * age)) / Drag : age) + Acceleration * (scale * age * age / 2);

    private void Show(RenderQueue queue, in Particle particle, float age, float scale)
    {
        var (share, slowed) = (age / particle.Life, MathF.Exp(-Drag * age));
        var place = PlaceOf(particle, age, scale);
        var (sin, cos) = MathF.SinCos(age * 2.3f + particle.Seed * 40);
        place += new Vector3(sin, 0, cos) * (Flutter * MathF.Min(age, 1));

        float size = float.Lerp(StartSize, EndSize, MathF.Sqrt(share)) * float.Lerp(0.7f, 1.3f, particle.Seed) * scale;
        var color = Maths.Lerp(StartColor, EndColor, share);
        float shown = color.A * MathF.Min(1, share * 12) * MathF.Min(1, (1 - share) * 3);
        var flight = (particle.Velocity * slowed + Acceleration * age * scale) * Streak;
        if (Copies == 0)
        {
            Add(queue, place, size, flight, color, shown, particle.Seed);
        }

        var (middle, reach) = (Entity.Position, size + flight.Length());
        var within = (place - middle) / Area;
        for (int copy = 0; copy < Copies; copy++)
        {
            within += CopyStep;
            within -= Vector3.Round(within);

            // The camera stands in the middle of its weather, so most of that is behind and beside it.
            if (middle + within * Area is var at && queue.View.Touches(at, reach))
            {
                float edge = MathF.Max(MathF.Abs(within.X), MathF.Abs(within.Z));
                Add(queue, at, size, flight, color, shown * MathF.Min(1, (0.5f - edge) * 8), particle.Seed);
            }
        }
    }

    private void Add(RenderQueue queue, Vector3 place, float size, Vector3 flight, Color color, float shown, float seed)
    {
        var toEye = queue.View.Eye - place;
        float distance = MathF.Max(toEye.Length(), 0.01f);
        toEye /= distance;

        var along = (Streak > 0 ? flight : Vector3.UnitY).OnPlane(toEye);
        var up = along.LengthSquared() > 1e-6f ? Vector3.Normalize(along) : Vector3.UnitX;
        float length = Streak > 0 ? size + along.Length() : Shape == ParticleShape.Flame ? size * 1.5f : size;
        var world = new Matrix4x4
        {
            X = new Vector4(Vector3.Cross(toEye, up) * size, 0),
            Y = new Vector4(up * length, 0),
            Z = new Vector4(-toEye, 0),
            W = new Vector4(place, 1),
        };

        // What is about to pass through the lens would fill the picture.
        shown *= Math.Clamp((distance - 0.5f) / (size + 0.7f), 0, 1);
        var square = Shape is ParticleShape.Flame or ParticleShape.Spark ? GlowingSquare : Square;
        queue.Add(square).Set(world, color, (byte)Shape, BonePalette.Carried, seed, shown);
    }

    private readonly record struct Particle(float Birth, float Life, Vector3 Place, Vector3 Velocity, float Seed);
}
