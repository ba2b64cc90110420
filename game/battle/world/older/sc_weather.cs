/// <summary>The older weather, with a clock of its own: the sky, the fog and the sun follow the hour, and showers come and go.</summary>
public partial class sc_weather : Component
{
    public enum _Time
    {
        morning,
        day,
        evening,
        night,
    }

    /// <summary>One set of the sky's six pictures.</summary>
    public class ClassSkyBox
    {
        /// <summary>Tells the sets apart.</summary>
        public int _index;
        public Texture? tex_front, tex_back, tex_left, tex_right, tex_up, tex_down;
    }

    /// <summary>The strength of a clear day, 0.3, makes a light of about 2.</summary>
    public const float IntensityPerStrength = 7;

    private const int Steady = 0, Soaking = 1, Drying = 2;

    /// <summary>Holds two sets of pictures, the "_Blend" between them, and the tint of the lightning.</summary>
    public Material sky_box;

    /// <summary>The grey of its "_SpecColor" says how wet it is.</summary>
    public Renderer? ground_renderer;
    public Color[] color_thunder = [];
    public Light light_0;
    public Light light_1;
    public AudioSource audio_source;
    public AudioSource audio_source_thunder;
    public AudioClip? sound_rain;
    public AudioClip[] sound_thunder = [];
    public sc_fog? script_fog;
    public _Time _time;
    public ClassSkyBox sky_box_day, sky_box_night, sky_box_evening, sky_box_clouds;

    /// <summary>The hour, the minute and the day of the week.</summary>
    public Vector3 time;

    /// <summary>Minutes a second.</summary>
    public float time_speed;
    public int rain_probability = 50;
    public float blend;
    public float blend_max = 1;
    public float blend_speed = 0.1f;
    public float light_strength;
    public float light_str_max;
    public float light_str_day = 0.3f, light_str_night, light_str_morning = 0.2f, light_str_evening = 0.2f, light_str_clouds = 0.2f;
    public bool rain;
    public bool thunder;
    public bool thunder_light;
    public bool sound_play;

    /// <summary>The share of the minute that has passed.</summary>
    public float timer;

    // Seconds since the last roll for thunder and until the next; since the shower began and until it ends.
    public float rain_timer;
    public float rain_timer_max = 2;
    public float rain_wait_timer;
    public float rain_wtm = 5;
    public int tl_speed = 100;

    /// <summary>Of the set that was last put into the sky.</summary>
    public int index;
    public int rain_particles = 100;
    public int ground = Drying;
    public float ground_color;

    // The sun's strength and the sky's tint that a flash heads for, and those before it.
    public float tls_random = 0.3f;
    public float tls_defuze = 0.3f;
    public Color thunder_color_random;
    public Color color_defuze;
    public float rain_volume = 0.5f;
    public Entity? rain_ob;
    public Entity? camera_ob;

    public void SetTime(float time_x, float time_y, float time_z)
    {
        time = new Vector3(time_x, time_y, time_z);
        if ((time_x is 24 or >= 1 and < 4 ? _Time.night : PeriodAt(time_x)) is { } period)
        {
            (_time, blend, blend_max) = (period, 0, 0);
            light_strength = light_str_max = LookOf(period).Light;
            SetSkyBox1(LookOf(period).Sky);
        }

        if (script_fog.Alive())
        {
            script_fog.SetColor((int)_time);
        }
    }

    public void NextTime()
    {
        if (++time.Y > 60)
        {
            (time.X, time.Y) = (time.X + 1, 0);
            TimeLimits();
        }

        if (time.X > 24)
        {
            (time.X, time.Z) = (1, (time.Z + 1) % 7);
        }
    }

    public void TimeLimits()
    {
        if (PeriodAt(time.X) is { } period)
        {
            if (period != _time)
            {
                _time = period;
                TimeBlend();
            }

            if (LookOf(period) is var (sky, light) && sky._index != index && (!rain || period == _Time.night))
            {
                light_str_max = light;
                SetSkyBox(sky);
            }
        }

        if (blend is 0 or 1 && !rain && Rand.Chance(rain_probability))
        {
            Rain();
        }
    }

    public void TimeBlend()
    {
        if (script_fog.Alive())
        {
            script_fog.BlendColor((int)_time, blend_speed);
        }
    }

    /// <summary>Starts the change to another sky; in the middle of one it does nothing, and must be asked again.</summary>
    public void SetSkyBox(ClassSkyBox sky_box)
    {
        if (blend == 0 && sky_box._index != index)
        {
            SetSkyBox2(sky_box);
            blend_max = 1;
        }
        else if (blend == 1)
        {
            SetSkyBox1(sky_box);
            blend_max = 0;
        }
    }

    public void SetSkyBox1(ClassSkyBox sky_box) => Fill(1, sky_box);

    public void SetSkyBox2(ClassSkyBox sky_box) => Fill(2, sky_box);

    public void SaveTime()
    {
        StoreClock(time, rain);
        Prefs.SetFloat("rain_wtm", rain_wtm);
    }

    public static void DrawText(float x, float y, string text, GuiStyle style)
    {
        Gui.Color = Color.Black;
        Gui.Label(new Rect(x, y, 100, 100), text, style);
        Gui.Color = Color.White;
        Gui.Label(new Rect(x + 2, y + 2, 100, 100), text, style);
    }

    protected override void OnStart()
    {
        rain_probability = 0;
        Prefs.SetInt("rain_volume", 20);
        (time_speed, rain_particles) = (Prefs.GetFloat(PrefKey.TimeSpeed), Prefs.GetInt(PrefKey.RainParticles) * 10);
        audio_source.Volume = audio_source_thunder.Volume = rain_volume = Prefs.GetInt("rain_volume") * 0.01f;
        StoreClock(new Vector3(12, 0, 0), rain = false);
        (camera_ob, rain_ob) = (Entity.FindByName("Camera"), Entity.Find("Rain"));
        if (rain_ob.Alive() && rain_ob.Get<ParticleSystem>() is var drops && drops.Alive())
        {
            drops.Rate = drops.MaxParticles = rain_particles;
        }

        (Sky.Material, color_defuze, blend_speed) = (sky_box, sky_box.Color, time_speed / 100);
        SetSkyBox2(sky_box_evening);
        SetTime(12, 0, 0);
    }

    protected override void OnFrame()
    {
        SoakOrDry();
        if ((timer += Time.Delta * time_speed) >= 1)
        {
            NextTime();
            timer = 0;
        }

        sky_box.SetFloat("_Blend", blend);
        blend = Maths.Clamp01(Maths.MoveTowards(blend, blend_max, Time.Delta * blend_speed));
        light_strength = Maths.Clamp01(Maths.MoveTowards(light_strength, light_str_max, Time.Delta * blend_speed));
        light_0.Intensity = light_strength * IntensityPerStrength;
        light_1.Intensity = light_0.Intensity / 2;
        if (rain)
        {
            RunShower();
        }
    }

    /// <summary>The small hours change nothing.</summary>
    private static _Time? PeriodAt(float hour) => hour switch
    {
        < 4 or >= 24 => null,
        < 9 => _Time.morning,
        < 16 => _Time.day,
        < 21 => _Time.evening,
        _ => _Time.night,
    };

    private static void StoreClock(Vector3 clock, bool raining)
    {
        Prefs.SetInt("time_x", (int)clock.X);
        Prefs.SetInt("time_y", (int)clock.Y);
        Prefs.SetInt("time_z", (int)clock.Z);
        Prefs.SetInt("rain", raining ? 1 : 0);
    }

    private (ClassSkyBox Sky, float Light) LookOf(_Time period) => period switch
    {
        _Time.morning => (sky_box_day, light_str_morning),
        _Time.day => (sky_box_day, light_str_day),
        _Time.evening => (sky_box_evening, light_str_evening),
        _ => (sky_box_night, light_str_night),
    };

    private void Fill(int slot, ClassSkyBox set)
    {
        sky_box.SetTexture($"_FrontTex{slot}", set.tex_front).SetTexture($"_BackTex{slot}", set.tex_back)
            .SetTexture($"_LeftTex{slot}", set.tex_left).SetTexture($"_RightTex{slot}", set.tex_right)
            .SetTexture($"_UpTex{slot}", set.tex_up).SetTexture($"_DownTex{slot}", set.tex_down);
        index = set._index;
    }
}
