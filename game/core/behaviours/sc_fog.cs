/// <summary>A dome of fog that follows the camera and takes the tint of the time of day.</summary>
public class sc_fog : Component
{
    private const string TintProperty = "_TintColor";
    /// <summary>
    /// Compared with a squared distance between colours, so it stands for a gap of about 0.00001.
    /// </summary>
    private const float SameTint = 1e-10f;

    public int distance = 500;
    public Entity? target;
    public Entity? fog;
    public Entity? fon;
    public Renderer? mesh_renderer;
    public Color day_color;
    public Color morning_color;
    public Color evening_color;
    public Color night_color;
    public Color color;
    public Entity[] fon_mesh = [];
    public Color temp_color;
    public bool color_blend;
    public float blend_speed = 0.1f;

    /// <summary>Takes the tint of a time of day at once: 0 morning, 1 day, 2 evening, 3 night.</summary>
    public void SetColor(int timeOfDay)
    {
        if (!mesh_renderer.Alive())
        {
            return;
        }

        color = TintOf(timeOfDay) ?? color;
        mesh_renderer.OwnMaterial.SetColor(TintProperty, color);
    }

    /// <summary>
    /// Sets only the goal and the pace; OnFrame does the blending. An unknown time of day keeps the
    /// former goal.
    /// </summary>
    public void BlendColor(int timeOfDay, float speed)
    {
        color_blend = true;
        blend_speed = speed;
        temp_color = TintOf(timeOfDay) ?? temp_color;
    }

    /// <summary>
    /// Switches one mesh on and leaves the others as they are. Unless the array is empty, the
    /// number must be a valid index.
    /// </summary>
    public void ActivateFon(int number)
    {
        if (fon_mesh.Length > 0)
        {
            fon_mesh[number].Active = true;
        }
    }

    public void SetFog() => Entity.Active = sc_info_simple.current_quality.fog;

    protected override void OnStart()
    {
        // A distance of 500 gives a scale of 5. The fog keeps its height at 1, while fon grows on
        // all three axes.
        float size = distance * 0.01f;
        (fog.Alive() ? fog : Entity).LocalScale = new Vector3(size, 1, size);
        if (fon.Alive())
        {
            fon.LocalScale = new Vector3(size);
        }

        SetFog();
    }

    protected override void OnFrame()
    {
        if (target.Alive())
        {
            Entity.Position = target.Position;
        }

        if (!color_blend || !mesh_renderer.Alive())
        {
            return;
        }

        // Moves by a share of the remaining gap, so the change slows as it nears the goal. The
        // clamp keeps a high speed from overshooting.
        color = color + (temp_color - color) * Math.Clamp(blend_speed * Time.Delta, 0, 1);
        mesh_renderer.OwnMaterial.SetColor(TintProperty, color);
        // Such easing may never land exactly on the goal, so the blend ends once the gap is
        // negligible.
        color_blend = (color - temp_color).Channels.LengthSquared() >= SameTint;
    }

    private Color? TintOf(int timeOfDay) => timeOfDay switch
    {
        0 => morning_color,
        1 => day_color,
        2 => evening_color,
        3 => night_color,
        _ => null,
    };
}
