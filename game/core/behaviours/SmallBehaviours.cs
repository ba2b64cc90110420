/// <summary>Fixes the frame rate of its scene.</summary>
public class sc_target_fps : Component
{
    public int target_fps;

    protected override void OnStart()
    {
        if (target_fps > 0)
        {
            Screen.PictureCap = target_fps;
        }
    }
}

/// <summary>Floats above its target, turned as it is.</summary>
public class sc_icon_player : Component
{
    private const float Height = 10;

    public Entity? target;

    protected override void OnFrame()
    {
        if (!target.Alive())
        {
            return;
        }

        Entity.Position = target.Position + Vector3.Up * Height;
        Entity.Rotation = target.Rotation;
    }
}

/// <summary>Keeps a sheet of water under the camera.</summary>
public class sc_water_tiling : Component
{
    public Entity? _camera;

    protected override void OnFrame()
    {
        if (_camera.Alive())
        {
            Entity.Position = _camera.Position.WithY(Entity.Position.Y);
        }
    }
}

/// <summary>Turns slowly about the vertical.</summary>
public class sc_place_rotate : Component
{
    public float speed = 5;

    protected override void OnFrame() => Entity.LocalEuler += Vector3.Up * speed * Time.Delta;
}

/// <summary>Spins about its own axes.</summary>
public class sc_rotate_object : Component
{
    public Vector3 axis;
    public float speed = 100;

    protected override void OnFrame() => Entity.Rotate(axis * speed * Time.Delta);
}

/// <summary>Tells whether a camera sees its object.</summary>
public class sc_object_visible : Component
{
    public Renderer? render;

    // For a scene's author; no rule reads this.
    public bool visible;

    protected override void OnStart() => render = Entity.Get<Renderer>();

    protected override void OnFrame() => visible = render.Alive() && render.IsVisible;
}

/// <summary>Shows or hides other objects whenever it is enabled.</summary>
public class sc_onenabled_activate : Component
{
    public Entity?[] targets = [];
    public bool activate;

    protected override void OnEnable()
    {
        foreach (var target in targets)
        {
            if (target.Alive())
            {
                target.Active = activate;
            }
        }
    }
}

/// <summary>Plays one of its sounds, at the music's volume, when it starts.</summary>
public class sc_random_sound : Component
{
    public ClassAudio[] sounds = [];

    protected override void OnStart()
    {
        var source = Entity.Get<AudioSource>();
        if (sounds.Length == 0 || !source.Alive())
        {
            return;
        }

        var sound = sounds[Rand.Range(0, sounds.Length)];
        Functions.PlayAudio(source, sound.audio, Prefs.GetInt(PrefKey.MusicVolume) / 100f * sound.volume);
    }
}

/// <summary>A carried thing that can sound, such as a musician's instrument.</summary>
public class sc_take_object : Component
{
    public AudioSource? audio_source;
    public ClassAudio[] sound = [];

    /// <summary>Plays the sound of that number; -1 draws one.</summary>
    public void PlaySound(int number)
    {
        if (number == -1 && sound.Length > 0)
        {
            number = Rand.Range(0, sound.Length);
        }

        if (audio_source.Alive() && number >= 0 && number < sound.Length)
        {
            Functions.PlayAudio(audio_source, sound[number].audio, sound[number].volume);
        }
    }
}

/// <summary>What an object is worth.</summary>
public class sc_object_score : Component
{
    public int score;
}

/// <summary>Lists the buttons of a canvas.</summary>
public class sc_convas : Component
{
    // For a scene's author; no rule reads this.
    public UiRect[] buttons = [];
}

/// <summary>A rectangle of ground, given by its half widths along the object's x and z.</summary>
public class sc_area : Component, IOutlined
{
    public float width = 50;
    public float height = 50;
    public int height_offset;
    public Color gui_color = new(0, 1, 0, 1);

    /// <summary>Outlines it in this tick's picture, for level tools.</summary>
    public void DrawOutline()
    {
        Vector3 Corner(int i) =>
            Entity.PointToWorld(new Vector3((i & 2) == 0 ? -width : width, height_offset, (i + 1 & 2) == 0 ? -height : height));
        for (int i = 0; i < 4; i++)
        {
            Gizmos.Line(Corner(i), Corner(i + 1), gui_color);
        }
    }
}

/// <summary>Marks a point of a level.</summary>
public class sc_draw_point : Component, IOutlined
{
    /// <summary>Shows it in this tick's picture, for level tools.</summary>
    public void DrawOutline() => Gizmos.WireSphere(Entity.Position, 0.5f, Color.White);
}
