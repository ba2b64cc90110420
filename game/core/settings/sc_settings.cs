namespace Drel;

/// <summary>Writes the defaults of the options and applies the stored ones to the engine; one stands in every scene.</summary>
public partial class sc_settings : Component
{
    public const int DefaultGraphics = 14;

    /// <summary>Sixty pictures a second.</summary>
    public const int DefaultFpsType = 0;

    /// <summary>The sun's own shadows, at the second finest size.</summary>
    public const int DefaultShadows = 4;
    public const int DefaultShaders = 4;

    private const int AutomaticResolution = -1;

    private static readonly (string Key, int Value)[] Defaults =
    [
        (PrefKey.Graphics, DefaultGraphics),
        (PrefKey.Resolution, AutomaticResolution),
        (PrefKey.FpsCap, DefaultFpsType),
        (PrefKey.Volume, 50),
        (PrefKey.MusicVolume, 50),
        (PrefKey.Shadows, DefaultShadows),
        (PrefKey.StillShadows, 1),
        (PrefKey.Textures, 0),
        (PrefKey.Shaders, DefaultShaders),
        (PrefKey.SwayingPlants, 1),
        (PrefKey.RainEffect, 1),
        (PrefKey.ShowDamage, 1),
        (PrefKey.ShowEnemies, 1),
        (PrefKey.InterfaceAlpha, 100),
        (PrefKey.PostProcessing, 1),
    ];

    /// <summary>A fixed frame rate; below 1 the player's choice decides.</summary>
    public int target_fps;
    public ClassGraphics graphics = new();
    public ClassGameSettings game_settings = new();
    public sc_settings_water? script_water;
    public int[] fps_array = [60, 45, 30];

    // For a scene's author; no rule reads these.
    public ClassLevelSettings[] level_settings = [];
    public int current_level = -1;

    private bool fullScreen;

    public static sc_settings instance { get => Singleton<sc_settings>.Value!; set => Singleton<sc_settings>.Value = value; }

    /// <summary>The graphics profile in force.</summary>
    public static ClassQuality current_quality { get => Stage.Get<Kept>().Quality; set => Stage.Get<Kept>().Quality = value; }

    /// <summary>The first level of detail at which the battlefield's plants and rocks are batched.</summary>
    public static int start_lod_batching { get => Stage.Get<Kept>().FirstBatchedLevel; set => Stage.Get<Kept>().FirstBatchedLevel = value; }

    /// <summary>While set, no immediate-mode widget draws.</summary>
    public static bool gui_disabled { get => Stage.Get<Kept>().GuiDisabled; set => Stage.Get<Kept>().GuiDisabled = value; }

    /// <summary>While set, every press, drag and pinch reads as no input.</summary>
    public static bool gui_input_disabled { get => Stage.Get<Kept>().InputDisabled; set => Stage.Get<Kept>().InputDisabled = value; }

    public static bool is_custom_ads { get => Stage.Get<Kept>().HouseAdvertShown; set => Stage.Get<Kept>().HouseAdvertShown = value; }

    public void DefaultSettings()
    {
        foreach (var (key, value) in Defaults)
        {
            if (!Prefs.Has(key))
            {
                Prefs.SetInt(key, value);
            }
        }
    }

    public void LoadSettings()
    {
        SetFPS(Prefs.GetInt(PrefKey.FpsCap));
        Sound.MasterVolume = Prefs.GetInt(PrefKey.Volume) * 0.01f;
        SetQuality(Prefs.GetInt(PrefKey.Graphics));
        SetShadows(Prefs.GetInt(PrefKey.Shadows));
        FitPicture();
        SetQualityTextures(Prefs.GetInt(PrefKey.Textures));
        SetQualityShaders(Prefs.GetInt(PrefKey.Shaders));
        SetShaderSettingDV(Prefs.GetInt(PrefKey.SwayingPlants) == 1);
        SetShaderSettingRE(Prefs.GetInt(PrefKey.RainEffect) == 1);
        game_settings.visual_damage = Prefs.GetInt(PrefKey.ShowDamage) == 1;
        game_settings.visual_enemy = Prefs.GetInt(PrefKey.ShowEnemies) == 1;
        game_settings.hide_interface = Prefs.GetInt(PrefKey.HideInterface) == 1;

        // Better now than in the first seconds of a battle.
        if (Stage.IsLive)
        {
            GC.Collect();
        }
    }

    public void SetFPS(int type)
    {
        type = Listed(type, fps_array.Length, DefaultFpsType);
        Prefs.SetInt(PrefKey.FpsCap, type);
        Screen.PictureCap = target_fps >= 1 ? target_fps : fps_array[type];
        Log.Trace($"SetFPS: {Screen.PictureCap}");
    }

    /// <summary>A picture for every <paramref name="type"/> + 1 ticks; -1 lifts the cap.</summary>
    public void SetVSync(int type)
    {
        Prefs.SetInt(PrefKey.FpsCap, type);
        Screen.PictureCap = type < 0 ? 0 : Time.TicksPerSecond / (type + 1);
    }

    /// <summary>Selects the graphics profile of that number, here and on the profile object.</summary>
    public void SetQuality(int quality)
    {
        quality = Listed(quality, graphics.quality.Length, DefaultGraphics);
        Prefs.SetInt(PrefKey.Graphics, quality);
        current_quality = graphics.quality[quality];
        var profile = sc_info_simple.instance;
        if (profile.Alive() && quality < profile.quality.Length)
        {
            sc_info_simple.current_quality = profile.quality[quality];
        }

        if (script_water.Alive())
        {
            script_water.SetQuality();
        }

        if (Quality.Level != current_quality.quality)
        {
            Quality.Level = current_quality.quality;
        }
    }

    public ClassQuality GetQuality() => current_quality;

    public int GetQualityInt() => Prefs.GetInt(PrefKey.Graphics);

    public void SetShadows(int quality)
    {
        graphics.shadows = quality;
        Quality.Shadows = quality > 1;
        Prefs.SetInt(PrefKey.Shadows, quality);
    }

    public void SetStaticShadows(int quality) => Prefs.SetInt(PrefKey.StillShadows, quality);

    public void SetQualityTextures(int quality)
    {
        graphics.textures = quality;
        Prefs.SetInt(PrefKey.Textures, quality);
        Quality.TextureLimit = quality;
    }

    /// <summary>Remembers the screen's size; returns its place among the supported ones, or -1.</summary>
    public int InitializeResolution()
    {
        var current = Screen.Desktop;
        Prefs.SetInt("resolution_w", current.Width);
        Prefs.SetInt("resolution_h", current.Height);
        int index = Array.IndexOf(Functions.GetSupportedResolutions(), current);
        Log.Trace(index >= 0 ? $"Cuuurent Resolution Index: {index}" : "Didnt Find Resolution Index");
        return index;
    }

    public void LoadSupportedResolutions() => graphics.resolutions = Functions.GetSupportedResolutions();

    /// <summary>Chooses a screen size, counted from the largest; below 0 leaves the size to the window.</summary>
    public void SetResolution(int resolution)
    {
        if (resolution >= graphics.resolutions.Length)
        {
            return;
        }

        var (width, height) = resolution < 0 ? (Screen.Width, Screen.Height) : graphics.resolutions[^(resolution + 1)];
        Prefs.SetInt(PrefKey.Resolution, Math.Max(resolution, AutomaticResolution));
        Screen.SetResolution(width, height, Screen.Fullscreen);
        FitPicture();
        Log.Trace(resolution < 0 ? "SetResolution: Auto" : $"SetResolution: {(width, height)}");
    }

    public void SetDynamicResolution(float width, float height)
    {
        Quality.RenderScale = new Vector2(width, height);
        Log.Trace($"SetDynamicResolution {width}X{height}");
    }

    public void LoadLevelSettings() => current_level = SceneLoader.ActiveNumber;

    protected override void OnCreate()
    {
        instance = this;
        DefaultSettings();
        LoadSettings();
    }

    protected override void OnFrame()
    {
        // A key changes it too, past all options.
        if (fullScreen != Screen.Fullscreen)
        {
            FitPicture();
        }
    }

    /// <summary>A full screen keeps the monitor's size; a smaller resolution then draws the world with fewer pixels.</summary>
    private void FitPicture()
    {
        fullScreen = Screen.Fullscreen;
        var chosen = Enumerable.Reverse(Functions.GetSupportedResolutions()).ElementAtOrDefault(Prefs.GetInt(PrefKey.Resolution));
        Quality.RenderScale = new Vector2(fullScreen && chosen.Height > 0 ? (float)chosen.Height / Screen.Desktop.Height : 1);
    }

    /// <summary>A stored choice that its list does not have gives way to the default.</summary>
    private static int Listed(int choice, int count, int fallback) =>
        choice >= 0 && choice < count ? choice : Math.Min(fallback, count - 1);

    private sealed class Kept
    {
        public ClassQuality Quality = new() { lod_index = 1 };
        public int FirstBatchedLevel = 1;
        public bool GuiDisabled;
        public bool InputDisabled;
        public bool HouseAdvertShown;
    }
}
