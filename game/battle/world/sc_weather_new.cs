/// <summary>A battle's weather: what falls, what is heard, the sky, the wind and the wet ground.</summary>
public class sc_weather_new : Component
{
    private const float ThunderInterval = 3;
    private const int ParticlesPerStep = 10;

    /// <summary>From the start, every draw gives clear sky.</summary>
    public bool sunny;

    /// <summary>From the start, every draw gives heavy rain.</summary>
    public bool rainy;

    public Entity? camera_transform;
    public ParticleSystem particle_rain;
    public ParticleSystem particle_snow;
    public ParticleSystem? particle_storm;
    public ParticleSystem? particle_storm_snow;
    public ResourcesMaterial res_sunny_mat = new();
    public ResourcesMaterial res_rain_mat = new();
    public AudioSource? audio_source;
    public AudioSource? audio_source_weather;
    public AudioSource? thunder_audio_source;

    // By weather.
    public AudioClip?[] audio_clip = [];
    public AudioClip?[] audio_clip_weather = [];

    public AudioClip[] thunder_clip = [];

    /// <summary>By weather: the turbulence and its speed.</summary>
    public Vector2[] wind = [];

    // Weathers to draw from; the first of each random list is its clear sky.
    public int[] rain_weather_random = [];
    public int[] snow_weather_random = [];
    public int[] desert_weather_random = [];
    public int[] rain_weather_notsunny = [];
    public int[] snow_weather_notsunny = [];
    public int[] desert_weather_notsunny = [];

    /// <summary>Whoever writes it has it applied in the next frame.</summary>
    public EnumWeather weather;

    /// <summary>
    /// The weather last applied. OnFrame compares it with weather to notice a direct write, and
    /// Weather falls back on it when it refuses a value.
    /// </summary>
    public EnumWeather weather_old;
    /// <summary>
    /// With none, the draw in OnStart gets an empty list and applies nothing, so the weather then
    /// has to come from another call or from a write to weather.
    /// </summary>
    public EnumWeatherType start_weather = EnumWeatherType.none;
    public float thunder_timer;
    public float shader_rain_middle = 0.3f;
    public float shader_rain_hight = 0.7f;

    // For a scene's author; no rule reads these.
    public int particle_count = 500;
    public int particle_count_storm = 500;

    /// <summary>
    /// The numbers from sunny to wind_hight are indexes into audio_clip, audio_clip_weather and
    /// wind, and the draw lists hold them as plain ints. Moving or inserting a member shifts all of
    /// these.
    /// </summary>
    public enum EnumWeather
    {
        none = -1,
        sunny,
        rain,
        rain_hight,
        snow,
        snow_hight,
        storm,
        storm_snow,
        wind,
        wind_hight,
    }

    public enum EnumWeatherType
    {
        rain,
        snow,
        desert,
        none,
    }

    public static sc_weather_new instance { get => Singleton<sc_weather_new>.Value!; set => Singleton<sc_weather_new>.Value = value; }

    public void LandScapeWeather(EnumWeatherType type) => Draw(RandomList(type));

    /// <summary>
    /// Take(1) of an empty list is empty too, so a type without weathers draws nothing, where
    /// taking the first entry by index would throw.
    /// </summary>
    public void LandScapeWeatherSunny(EnumWeatherType type) => Draw([.. RandomList(type).Take(1)]);

    public void LandScapeWeatherNotsunny(EnumWeatherType type) => Draw(type switch
    {
        EnumWeatherType.rain => rain_weather_notsunny,
        EnumWeatherType.snow => snow_weather_notsunny,
        EnumWeatherType.desert => desert_weather_notsunny,
        _ => [],
    });

    /// <summary>Draws a battle's weather; in the modes that are started from the menu, of the kind that was chosen there.</summary>
    public void DrawFor(EnumGameMod mode, EnumWeatherType type)
    {
        const int clearSky = 1, badWeather = 2;
        // Three modes ignore the stored choice and draw at random, as 0 does. A stored number
        // other than 0, 1 or 2 matches no case and leaves the weather as it is.
        switch (mode is EnumGameMod.Empty or EnumGameMod.Battle or EnumGameMod.LevelInterior ? 0 : Prefs.GetInt(PrefKey.Weather))
        {
            case 0:
                LandScapeWeather(type);
                break;
            case clearSky:
                LandScapeWeatherSunny(type);
                break;
            case badWeather:
                LandScapeWeatherNotsunny(type);
                break;
        }
    }

    /// <summary>Applies a weather. A value that is none, as a peer might send it, changes nothing.</summary>
    public void Weather(EnumWeather weather)
    {
        if (weather is < EnumWeather.sunny or > EnumWeather.wind_hight)
        {
            // Putting the old value back also ends the difference that OnFrame looks for;
            // otherwise a bad value written to the field would be tried again each frame.
            this.weather = weather_old;
            return;
        }

        Log.Trace("Weather");
        // Both fields are set before the rest because SetRain and SetParticles read the field, not
        // the parameter, and because equal fields keep OnFrame from applying the same weather
        // again.
        this.weather = weather_old = weather;
        // A list too short for this weather gives null, which silences the source.
        Loop(audio_source, audio_clip.ElementAtOrDefault((int)weather));
        Loop(audio_source_weather, audio_clip_weather.ElementAtOrDefault((int)weather));
        // All four go off first because SetParticles returns early for a clear sky and would leave
        // the last weather's particles falling.
        foreach (var system in (ParticleSystem?[])[particle_rain, particle_snow, particle_storm, particle_storm_snow])
        {
            Switch(system, false, 0, 0);
        }

        // Only heavy rain changes the sky; ordinary rain, snow and storms keep the sunny material.
        Sky.Material = (weather == EnumWeather.rain_hight ? res_rain_mat : res_sunny_mat).LoadAsync();
        // Unlike the clips, wind is indexed directly, so it needs an entry for every weather up to
        // wind_hight, nine in all, or this throws.
        Shaders.SetFloat("_WindTurbulence", wind[(int)weather].X);
        Shaders.SetFloat("_WindTurbulenceSpeed", wind[(int)weather].Y);
        SetRain(Prefs.GetInt(PrefKey.RainEffect) == 1);
        SetParticles();
        if (sc_game.instance.Alive())
        {
            sc_game.instance.SetLightWeather();
        }
    }

    /// <summary>
    /// With the effect off, the weather is treated as none and the ground gets 0, as it does in any
    /// weather but the two rains.
    /// </summary>
    public void SetRain(bool value) => Drel.sc_settings.instance.SetRainShader((value ? weather : EnumWeather.none) switch
    {
        EnumWeather.rain_hight => shader_rain_hight,
        EnumWeather.rain => shader_rain_middle,
        _ => 0,
    });

    public void SetParticles()
    {
        if (weather == EnumWeather.sunny)
        {
            return;
        }

        var (quality, stormPercent) = (sc_info_simple.current_quality, Prefs.GetInt(PrefKey.Storm));
        // With rain_snow at 50 and the storm setting at 50 percent, count is 500 and stormCount
        // 250. Light rain then gets at most 250 particles at a rate of 500, heavy rain 500 at
        // 1000, and a storm 250 at 125.
        int count = particle_count = quality.rain_snow * ParticlesPerStep;
        int stormCount = particle_count_storm = (int)(stormPercent * 0.01f * count);
        var (falls, blows) = (count > 0, count > 0 && quality.storm && stormPercent > 0);
        bool isHeavy = weather is EnumWeather.rain_hight or EnumWeather.snow_hight;
        int most = isHeavy ? count : count / 2;

        // The "or" joins the two patterns, not two conditions, so falls guards both rains. Each
        // call settles all four systems, and one that doesn't suit the weather or the settings is
        // switched off. The two wind weathers match none of them.
        Switch(particle_rain, falls && weather is EnumWeather.rain or EnumWeather.rain_hight, most, isHeavy ? count * 2 : count);
        Switch(particle_snow, falls && weather is EnumWeather.snow or EnumWeather.snow_hight, most, isHeavy ? count / 2 : count / 4);
        Switch(particle_storm, blows && weather == EnumWeather.storm, stormCount, stormCount / 2);
        Switch(particle_storm_snow, blows && weather == EnumWeather.storm_snow, stormCount, stormCount / 2);
    }

    public void ResetShaderParams() => SetRainOff();

    /// <summary>
    /// Writes the shader value directly, without regard to the current weather or the RainEffect
    /// setting.
    /// </summary>
    public void SetRainOff() => Shaders.SetFloat("_Rain", 0);

    public void SetRainHight() => Shaders.SetFloat("_Rain", shader_rain_hight);

    public void SetRainMiddle() => Shaders.SetFloat("_Rain", shader_rain_middle);

    protected override void OnCreate() => instance = this;

    protected override void OnStart()
    {
        if (sunny || rainy)
        {
            // This has to precede the draw below. Sunny wins if both flags are set. Only the
            // random lists are replaced; the notsunny lists keep their entries.
            rain_weather_random = snow_weather_random = desert_weather_random = [(int)(sunny ? EnumWeather.sunny : EnumWeather.rain_hight)];
        }

        LandScapeWeather(start_weather);
    }

    protected override void OnFrame()
    {
        if (camera_transform.Alive())
        {
            // Only the position follows the camera; its turning leaves this entity's rotation
            // alone.
            Entity.Position = camera_transform.Position;
        }

        // The timer runs only in heavy rain, since the second operand isn't evaluated otherwise,
        // and it keeps its count until heavy rain returns.
        if (weather == EnumWeather.rain_hight && (thunder_timer += Time.Delta) > ThunderInterval)
        {
            thunder_timer = 0;
            if (Rand.Range(0, 3) == 0)
            {
                // A draw of 0 leaves this interval without thunder. It also puts off the check
                // below to the next frame, when the timer has only just restarted.
                return;
            }

            Thunder();
        }

        // Catches values written straight to the field; Weather itself leaves the two equal.
        if (weather != weather_old)
        {
            Weather(weather);
        }
    }

    protected override void OnDestroy() => instance = null!;

    private static void Loop(AudioSource? source, AudioClip? clip)
    {
        if (!source.Alive())
        {
            return;
        }

        // An old clip left in the source would sound again when the weather's object is switched off and on.
        source.Clip = clip;
        if (clip is null)
        {
            source.Stop();
        }
        else if (source.IsRunning)
        {
            // A source that isn't running only receives the clip and isn't started here.
            source.Play();
        }
    }

    /// <summary>
    /// The limits matter only when switching on; for a system going off they are ignored, so
    /// callers may pass 0. An unassigned system is skipped, which lets a scene do without storms.
    /// </summary>
    private static void Switch(ParticleSystem? system, bool on, int most, int rate)
    {
        if (!system.Alive())
        {
            return;
        }

        system.Entity.Active = on;
        if (on)
        {
            (system.MaxParticles, system.Rate) = (most, rate);
        }
    }

    private int[] RandomList(EnumWeatherType type) => type switch
    {
        EnumWeatherType.rain => rain_weather_random,
        EnumWeatherType.snow => snow_weather_random,
        EnumWeatherType.desert => desert_weather_random,
        _ => [],
    };

    /// <summary>
    /// An empty list keeps the current weather. Entries are cast unchecked, as Weather turns away
    /// numbers outside the enum's range.
    /// </summary>
    private void Draw(int[] weathers)
    {
        if (weathers.Length > 0)
        {
            Weather((EnumWeather)Rand.Pick(weathers));
        }
    }

    private void Thunder()
    {
        if (thunder_audio_source.Alive() && thunder_clip.Length > 0)
        {
            thunder_audio_source.Clip = Rand.Pick(thunder_clip);
            thunder_audio_source.Play();
        }
    }
}
