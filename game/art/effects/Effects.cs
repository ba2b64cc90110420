namespace Oathfield.Art.Effects;

/// <summary>
/// The game's particle effects as templates "effects/...". Each plays whenever its object is switched on, and has a
/// <see cref="ParticleSystem"/> on its root that starts and stops the rest.
/// </summary>
public static class Effects
{
    private static readonly Vector3 Weight = new(0, -9.81f, 0);

    /// <summary>A camp fire; scale it for a larger one.</summary>
    [Resource("effects/fire")]
    public static Entity Fire() => Compose("Fire", Flames(new(0.45f, 0.1f, 0.45f), 0.55f, 34), Fumes(0.5f, 5, 0x5A5450), Embers(7));

    /// <summary>A burning roof or engine.</summary>
    [Resource("effects/blaze")]
    public static Entity Blaze() => Compose("Blaze", Flames(new(2.4f, 0.8f, 2.4f), 1.8f, 50), Fumes(2, 7, 0x2C2826), Embers(16));

    /// <summary>A house on fire, whose smoke is seen from the whole field.</summary>
    [Resource("effects/conflagration")]
    public static Entity Conflagration() =>
        Compose("Conflagration", Flames(new(4, 1, 3.4f), 2, 70), Fumes(3.4f, 9, 0x4A4440), Embers(24));

    /// <summary>For a man, hung at his feet.</summary>
    [Resource("effects/burning")]
    public static Entity Burning() =>
        Raised(Compose("Burning", Flames(new(0.4f, 1.2f, 0.4f), 0.5f, 60), Fumes(0.5f, 7, 0x2C2826), Embers(8)), 0.9f);

    /// <summary>For a torch or a burning arrow.</summary>
    [Resource("effects/torch")]
    public static Entity Torch() => Compose("Torch", Flames(new(0.06f), 0.22f, 50), Fumes(0.16f, 8, 0x4A4440));

    /// <summary>The tail of a burning stone.</summary>
    [Resource("effects/comet")]
    public static Entity Comet()
    {
        var tail = Flames(new(0.3f), 0.85f, 260);
        (tail.Lifetime, tail.Prewarmed, tail.SightRadius) = (0.42f, false, 14);
        return Compose("Comet", tail, Trail(0.7f, 0x34302C, 0.4f));
    }

    /// <summary>The dust behind a plain stone, by which the eye follows it.</summary>
    [Resource("effects/trail")]
    public static Entity StoneTrail() => Compose("Trail", Trail(0.32f, 0xD8D0C0, 0.22f));

    /// <summary>The pitch that burns on where a fire stone has burst.</summary>
    [Resource("effects/pitch")]
    public static Entity Pitch()
    {
        ParticleSystem[] parts = [Flames(new(2.6f, 0.2f, 2.6f), 0.85f, 46), Fumes(1.1f, 6, 0x2C2826), Embers(10)];
        Array.ForEach(parts, part => (part.Duration, part.Prewarmed) = (3.5f, false));
        return Compose("Pitch", parts);
    }

    [Resource("effects/smoke")]
    public static Entity Smoke() => Compose("Smoke", Fumes(1, 5, 0x77726C));

    /// <summary>What a stone throws up from the ground.</summary>
    [Resource("effects/dust")]
    public static Entity Dust() => Compose("Dust", Cloud(22, 1, 4.2f, 5, 2, 0xB9A585), Spray(34, 0.13f, 7, 3.5f, 0x5E4C38));

    /// <summary>What an arrow or a hoof throws up.</summary>
    [Resource("effects/puff")]
    public static Entity Puff() => Compose("Puff", Cloud(5, 0.15f, 0.7f, 1, 0.9f, 0xB9A585));

    /// <summary>What a body throws up as it meets the ground.</summary>
    [Resource("effects/fall")]
    public static Entity Fall()
    {
        var cloud = Cloud(9, 0.35f, 1.3f, 0.9f, 1.3f, 0xB9A585);
        (cloud.Area, cloud.StartColor) = (new Vector3(1.1f, 0.1f, 1.1f), cloud.StartColor.WithAlpha(0.4f));
        return Compose("Fall", cloud);
    }

    /// <summary>The dust behind a galloping horse. It is played anew at each stride.</summary>
    [Resource("effects/hoof-dust")]
    public static Entity HoofDust() => Compose("Hoof dust", new ParticleSystem
    {
        PlaysOnEnable = false, Duration = 0.6f, Rate = 14, MaxParticles = 24, Lifetime = 1.6f, Area = new(0.6f, 0.1f, 1.2f),
        SightRadius = 8, Velocity = new(0, 0.9f, 0), Scatter = 0.4f, Drag = 1.2f,
        StartSize = 0.4f, EndSize = 2, StartColor = Color.Hex(0xB9A585, 0.6f), EndColor = Color.Hex(0xB9A585, 0.15f),
    });

    [Resource("effects/explosion")]
    public static Entity Explosion()
    {
        var ball = Flames(Vector3.One, 3, 0);
        (ball.Burst, ball.Duration, ball.Scatter, ball.Drag, ball.Prewarmed) = (34, 0, 9, 3.5f, false);
        return Compose("Explosion", ball, Cloud(22, 1.5f, 5.5f, 6, 3.4f, 0x38322E), Glints(60, 13, 1.5f));
    }

    [Resource("effects/sparks")]
    public static Entity Sparks() => Compose("Sparks", Glints(14, 3.5f, 0.4f));

    [Resource("effects/blood")]
    public static Entity Blood() => Compose("Blood", Spray(22, 0.022f, 1.2f, 1.5f, 0x560E0C), Cloud(3, 0.1f, 0.45f, 0.6f, 0.45f, 0x6A1410));

    [Resource("effects/splinters")]
    public static Entity Splinters() =>
        Compose("Splinters", Spray(16, 0.05f, 2, 2.4f, 0xB08C5C), Cloud(3, 0.15f, 0.6f, 0.8f, 0.7f, 0xB9A585));

    /// <summary>What a ram knocks out of a gate.</summary>
    [Resource("effects/shivers")]
    public static Entity Shivers()
    {
        var slivers = Spray(46, 0.05f, 3.5f, 5, 0xD2B07C);
        slivers.Streak = 0.05f;
        return Compose("Shivers", slivers, Spray(24, 0.08f, 2.5f, 3.5f, 0x6A4A2C), Cloud(10, 0.5f, 2.2f, 3.4f, 1.1f, 0xB9A585));
    }

    [Resource("effects/splash")]
    public static Entity Splash() => Compose("Splash", Spray(90, 0.14f, 7, 2.2f, 0xE4F0F4), Cloud(14, 0.8f, 2.8f, 3.5f, 1.5f, 0xF0F6F8));

    /// <summary>Boiling oil that pours from a pot for as long as it plays.</summary>
    [Resource("effects/oil")]
    public static Entity Oil() => Compose("Oil", Pouring(new(0.5f, 0.05f, 0.15f), 0.2f, 170, 1.4f), Fumes(0.7f, 8, 0xC8C2B8));

    /// <summary>For a man whom the oil has caught, hung at his feet.</summary>
    [Resource("effects/scalded")]
    public static Entity Scalded() =>
        Raised(Compose("Scalded", Pouring(new(0.45f, 0.9f, 0.45f), 0.04f, 50, 0.5f), Fumes(0.5f, 9, 0xC8C2B8)), 1.2f);

    [Resource("effects/rain")]
    public static Entity Rain() =>
        Compose("Rain", Falling(ParticleShape.Flake, new(1.5f, -13, 0.8f), 0.014f, 0xC9D4DE, 0.5f, 0.5f, 26, streak: 0.04f));

    [Resource("effects/snow")]
    public static Entity Snow() => Compose("Snow", Flakes(new(0.5f, -1.3f, 0.3f), 24));

    /// <summary>Sand on the wind.</summary>
    [Resource("effects/storm")]
    public static Entity Storm() => Compose("Storm", Gusts(0xCDAE7C), Driven(0xD9BE8E, 0.02f));

    [Resource("effects/blizzard")]
    public static Entity Blizzard() => Compose("Blizzard", Gusts(0xE8EEF6), Driven(0xFFFFFF, 0.04f));

    private static Entity Compose(string name, params ParticleSystem[] systems)
    {
        var root = new Entity(name);
        root.Add(systems[0]);
        foreach (var system in systems[1..])
        {
            root.AddChild(system.Shape.ToString()).Add(system);
        }

        return root;
    }

    /// <summary>Puts an effect above a silent root, since whoever places a template sets the root's own position.</summary>
    private static Entity Raised(Entity effect, float height)
    {
        var root = Compose(effect.Name, new ParticleSystem());
        effect.SetParent(root);
        effect.LocalPosition = new Vector3(0, height, 0);
        return root;
    }

    private static ParticleSystem Flames(Vector3 area, float size, float rate) => new()
    {
        Shape = ParticleShape.Flame, Rate = rate, Lifetime = 0.6f + size * 0.25f, Area = area, Prewarmed = true,
        Velocity = new(0, size * 1.1f, 0), Acceleration = new(0, size * 2, 0), Scatter = size * 0.2f,
        StartSize = size * 1.3f, EndSize = size * 0.6f, StartColor = Color.Hex(0xFFA238), EndColor = Color.Hex(0xE03C0C, 0.7f),
    };

    private static ParticleSystem Fumes(float size, float rate, uint colour) => new()
    {
        Rate = rate, Lifetime = 3 + size * 2, Area = new(size * 0.5f), Prewarmed = true, SightRadius = 4 + size * 8,
        Velocity = new(0, 0.8f + size, 0), Acceleration = new(0.14f, 0.05f, 0.07f), Scatter = size * 0.18f,
        StartSize = size * 0.4f, EndSize = size * 4.5f, StartColor = Color.Hex(colour, 0.42f), EndColor = Color.Hex(colour, 0.1f),
    };

    private static ParticleSystem Trail(float size, uint colour, float opacity) => new()
    {
        Rate = 110, Lifetime = 1.1f, SightRadius = 36, Scatter = 0.35f,
        StartSize = size, EndSize = size * 3, StartColor = Color.Hex(colour, opacity), EndColor = Color.Hex(colour, 0.03f),
    };

    private static ParticleSystem Embers(float rate) => new()
    {
        Shape = ParticleShape.Spark, Rate = rate, Lifetime = 2.2f, Area = new(0.4f), Prewarmed = true,
        Velocity = new(0, 1.7f, 0), Scatter = 0.4f, Flutter = 0.2f, Streak = 0.03f,
        StartSize = 0.035f, EndSize = 0.015f, StartColor = Color.Hex(0xFFC060), EndColor = Color.Hex(0xFF5010),
    };

    private static ParticleSystem Cloud(int count, float startSize, float endSize, float speed, float life, uint colour) => new()
    {
        Burst = count, Duration = 0, Lifetime = life, SightRadius = endSize * 2,
        Velocity = new(0, speed * 0.7f, 0), Scatter = speed, Drag = 2.5f,
        StartSize = startSize, EndSize = endSize, StartColor = Color.Hex(colour, 0.75f), EndColor = Color.Hex(colour, 0.1f),
    };

    private static ParticleSystem Spray(int count, float size, float rise, float scatter, uint colour) => new()
    {
        Shape = ParticleShape.Drop, Burst = count, Duration = 0, Lifetime = 0.5f + rise * 0.16f, SightRadius = 1 + rise,
        Velocity = new(0, rise, 0), Scatter = scatter, Acceleration = Weight, Streak = 0.015f,
        StartSize = size, EndSize = size * 0.7f, StartColor = Color.Hex(colour), EndColor = Color.Hex(colour),
    };

    private static ParticleSystem Glints(int count, float speed, float life) => new()
    {
        Shape = ParticleShape.Spark, Burst = count, Duration = 0, Lifetime = life, SightRadius = speed,
        Velocity = new(0, speed * 0.4f, 0), Scatter = speed, Acceleration = Weight, Streak = 0.025f,
        StartSize = speed * 0.007f, EndSize = speed * 0.003f, StartColor = Color.Hex(0xFFF0C0), EndColor = Color.Hex(0xFF7020),
    };

    private static ParticleSystem Pouring(Vector3 area, float size, float rate, float life) => new()
    {
        Shape = ParticleShape.Drop, Rate = rate, MaxParticles = 300, Lifetime = life, Area = area, SightRadius = 10,
        Scatter = 0.3f, Acceleration = Weight, Streak = 0.07f,
        StartSize = size, EndSize = size * 0.7f, StartColor = Color.Hex(0x2E2214), EndColor = Color.Hex(0x1C150E),
    };

    private static ParticleSystem Falling(
        ParticleShape shape, Vector3 velocity, float size, uint colour, float opacity, float life, int copies, float streak = 0) => new()
        {
            Shape = shape, Rate = 500, MaxParticles = 500, Lifetime = life, Prewarmed = true, Copies = copies,
            Area = new(24, 14, 24), SightRadius = 20, Velocity = velocity, Streak = streak,
            StartSize = size, EndSize = size, StartColor = Color.Hex(colour, opacity), EndColor = Color.Hex(colour, opacity),
        };

    private static ParticleSystem Flakes(Vector3 velocity, int copies)
    {
        var flakes = Falling(ParticleShape.Flake, velocity, 0.055f, 0xFFFFFF, 1, 2, copies);
        flakes.Flutter = 0.25f;
        return flakes;
    }

    private static ParticleSystem Driven(uint colour, float size) =>
        Falling(ParticleShape.Flake, new(11, -2.5f, 6), size, colour, 0.8f, 1, 30, streak: 0.014f);

    private static ParticleSystem Gusts(uint colour)
    {
        var gusts = Falling(ParticleShape.Puff, new(11, 0, 6), 13, colour, 0.16f, 2, 1);
        (gusts.Area, gusts.MaxParticles) = (new Vector3(80, 10, 80), 100);
        return gusts;
    }
}
