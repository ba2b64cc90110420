/// <summary>Keeps its object over another at a fixed height, and turned with it.</summary>
public class sc_mp_object : Component
{
    public Entity? target;
    public bool set_position;
    public bool set_rotation;
    public float angle;
    /// <summary>
    /// A height in the world, not an offset from the target.
    /// </summary>
    public float height = 100;

    protected override void OnFrame()
    {
        if (target.Alive() && set_position)
        {
            // Only X and Z follow the target; its own Y is replaced.
            Entity.Position = target.Position.WithY(height);
        }

        if (target.Alive() && set_rotation)
        {
            // Takes over the turn about the vertical axis alone, so a tilted target does not tilt
            // this object.
            Entity.Euler = new Vector3(0, target.Euler.Y + angle, 0);
        }
    }
}

/// <summary>Makes a thing of the scene destructible. It sleeps, and so shows no bar, until it is first hit.</summary>
public class sc_object : Component
{
    private const float Push = 3000;

    /// <summary>
    /// Overwritten with health_max at the start.
    /// </summary>
    public int health = 100;
    public int health_max = 100;
    public int rigidbody_mass = 10;
    public int health_distance = 10;
    public int health_position = 2;

    /// <summary>The last blow knocks it over.</summary>
    public bool death_rigidbody;
    public bool draw_health;
    public bool detach_parent;
    public AudioClip[] sound_damage = [];
    public AudioClip[] sound_death = [];
    public Texture? tex_health1;
    public Texture? tex_health2;
    public sc_object_score? script_score;
    /// <summary>
    /// Set by the first deadly blow, so that score, death sound and push come once.
    /// </summary>
    public bool death;

    /// <summary>
    /// Wakes the component, takes health, and on the deadly blow scores, sounds and pushes before
    /// destroying itself.
    /// </summary>
    public void Damage(float power, Vector3 force)
    {
        Enabled = true;
        // The cast drops the fraction: a power of 10 costs 10 to about 15 points, and a power of
        // 0.5 costs none.
        health -= (int)Rand.Range(power, power * 1.5f);
        PlayAny(sound_damage);
        if (death || health >= 1)
        {
            return;
        }

        death = true;
        if (script_score.Alive())
        {
            script_score.score++;
        }

        PlayAny(sound_death);
        // Only a thing without a body gets one, and with it the push, which grows with both force
        // and power.
        if (death_rigidbody && !Get<Body>().Alive())
        {
            Entity.Add(new Body { Mass = rigidbody_mass }).AddForce(force * power * Push);
        }

        Destroy();
    }

    protected override void OnStart()
    {
        health = health_max;
        // The score keeper is optional; Damage checks that it is there before counting.
        script_score = SceneObjects.Find<sc_object_score>("ObjectScore");
        if (detach_parent)
        {
            Entity.SetParent(null);
        }

        // Sleeping stops OnGui until Damage enables the component again.
        Enabled = false;
    }

    protected override void OnGui()
    {
        var camera = Camera.Main;
        if (draw_health && camera.Alive() && Vector3.Distance(camera.Entity.Position, Entity.Position) < health_distance)
        {
            // The limits are points and not shares of health_max: 60 of 200 is still green.
            var colour = health >= 60 ? Color.Green : health >= 30 ? Color.Yellow : Color.Red;
            ScreenBar.Draw(
                Entity.Position + Vector3.Up * health_position, health, health_max, tex_health1, tex_health2, colour, slimness: 5);
        }
    }

    private void PlayAny(AudioClip[] clips)
    {
        // An empty list means silence, and Rand.Pick is never asked to choose from nothing.
        if (clips.Length > 0)
        {
            Sound.PlayAt(Rand.Pick(clips), Entity.Position);
        }
    }
}

/// <summary>Materials that change their shader together.</summary>
public class ClassSetShader
{
    public Material[] material = [];
    /// <summary>
    /// Picks an entry of sc_set_shader.shaders by its number.
    /// </summary>
    public sc_set_shader.EnumSetShader hight_shader;
    public sc_set_shader.EnumSetShader low_shader;
}

/// <summary>Gives materials their costly or their cheap shader when the scene starts.</summary>
public class sc_set_shader : Component
{
    /// <summary>
    /// The values are used as indexes into shaders, so both lists must keep the same order.
    /// Unlit_Transparent, for example, is 5 and picks "Unlit/Transparent".
    /// </summary>
    public enum EnumSetShader
    {
        Standard,
        Mobile_Diffuse,
        Transparent_Cutout_Diffuse,
        Mobile_Bumped_Diffuse,
        Mobile_Bumped_Specular,
        Unlit_Transparent,
        Specular,
    }

    public ClassSetShader[] material = [];

    public string[] shaders =
    [
        "Standard", "Light/Diffuse", "Simple/Cutout Diffuse", "Light/Bumped Diffuse", "Light/Bumped Specular", "Unlit/Transparent",
        "Simple/Specular",
    ];

    protected override void OnStart()
    {
        // Any value but 0 selects the costly shaders.
        bool high = Prefs.GetInt("UseHightQuality") != 0;
        foreach (var group in material)
        {
            // When the shader can't be loaded, the group's materials keep the one they have.
            if (Resources.Load<NamedShader>(shaders[(int)(high ? group.hight_shader : group.low_shader)]) is { } shader)
            {
                Array.ForEach(group.material, shader.GiveTo);
            }
        }
    }
}
