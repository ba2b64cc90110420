/// <summary>An endless dolly: moves its camera forward and wraps it back.</summary>
public class sc_menu_camera : Component
{
    private const float Length = 200;

    public float speed = 5;

    protected override void OnFrame()
    {
        float z = Entity.Position.Z + Time.Delta * speed;
        Entity.Position = Entity.Position.WithZ(z >= Length ? z - Length : z);
    }
}

/// <summary>Swings its camera slowly to and fro.</summary>
public class sc_menu_camera2 : Component
{
    public bool animate = true;
    public float start_angle;

    /// <summary>Degrees to either side.</summary>
    public float offset = 15;

    /// <summary>Radians of the swing a second.</summary>
    public float speed = 0.2f;

    protected override void OnStart() => start_angle = Entity.LocalEuler.Y;

    protected override void OnFrame()
    {
        if (animate)
        {
            Entity.LocalEuler = Entity.LocalEuler.WithY(start_angle + offset * MathF.Sin(Time.Now * speed));
        }
    }
}

/// <summary>An endless corridor: moves its scenery backwards and brings what has passed to the front again.</summary>
public class sc_menu_location : Component
{
    private const float BlockLength = 50;
    private const float Front = 150;

    public float speed = 10;
    public Entity[] block = [];
    public Entity ground;

    protected override void OnFrame()
    {
        Entity.Position += Vector3.Back * (speed * Time.Delta);
        if (HasPassed(ground))
        {
            ground.Position += Vector3.Forward * BlockLength;
        }

        foreach (var piece in block)
        {
            if (HasPassed(piece))
            {
                piece.Position = new Vector3(0, 0, Front);
            }
        }
    }

    /// <summary>However far: a long step must not let a piece slip through for good.</summary>
    private static bool HasPassed(Entity piece) => piece.Position.Z <= -BlockLength;
}

/// <summary>The menu's ambience: a flickering fire light, and fire and snow as the graphics preset allows them.</summary>
public class sc_menu_controll : Component
{
    private const float FlickerTime = 0.2f;
    private const float BrightestFlicker = 3;
    private const float FlickerSpeed = 10;

    public Light? fire_light;
    public ParticleSystem? particle_snow;
    public Entity? fire;

    /// <summary>Snowflakes for each step of the preset's precipitation.</summary>
    public int max_particles = 8;

    public float target_light_intensity;
    public float timer_light_intensity;

    // For a scene's author; no rule reads these.
    public Light? directional_light;

    /// <summary>The menu's camera.</summary>
    public Camera? post_processing;

    public void SetQuality(ClassQuality quality)
    {
        if (fire.Alive())
        {
            fire.Active = quality.rain_snow > 0;
        }

        if (fire_light.Alive())
        {
            fire_light.Enabled = quality.post_process;
        }

        WindowKit.ShowObjectOf(particle_snow, quality.rain_snow >= 1);
        if (particle_snow.Alive() && quality.rain_snow >= 1)
        {
            particle_snow.MaxParticles = max_particles * quality.rain_snow;
            particle_snow.Rate = quality.rain_snow * (max_particles / 2);
        }
    }

    protected override void OnFrame()
    {
        timer_light_intensity += Time.Delta;
        if (timer_light_intensity > FlickerTime)
        {
            target_light_intensity = Rand.Range(0, BrightestFlicker);
            timer_light_intensity = 0;
        }

        if (fire_light.Alive())
        {
            fire_light.Intensity = Maths.Lerp(fire_light.Intensity, target_light_intensity, Time.Delta * FlickerSpeed);
        }
    }
}
