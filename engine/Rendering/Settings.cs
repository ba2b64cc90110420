namespace Oathfield.Engine;

/// <summary>The scene's sky and air. A new scene begins with a clear, calm and dry day.</summary>
public static class Sky
{
    public static Atmosphere Atmosphere
    {
        get => State.Atmosphere;
        set => State.Atmosphere = value;
    }

    /// <summary>Its float "_Overcast" (0..1) draws clouds over the atmosphere's sky and takes the colour out of it.</summary>
    public static Material? Material
    {
        get => State.Sky;
        set => State.Sky = value;
    }

    private static RenderSettings State => Stage.Get<RenderSettings>();
}

/// <summary>
/// Values that all shaders share. They read the floats "_Rain", "_WindTurbulence" and "_WindTurbulenceSpeed", the integer
/// "_Rain_Effect", and the keywords "_RAINTOGGLE_ON", "_DYNAMIC_VEGETATION_ON", "_NORMALMAPTOGGLE_OFF", "_SMOOTHNESSTOGGLE_OFF",
/// "_METALLICTOGGLE_OFF" and "_OCCLUSIONTOGGLE_OFF".
/// </summary>
public static class Shaders
{
    /// <summary>How costly a shader may be, 100 to 600. Below 200 point lights are left out.</summary>
    public static int MaximumLod
    {
        get => State.MaximumLod;
        set => State.MaximumLod = value;
    }

    private static RenderSettings State => Stage.Get<RenderSettings>();

    public static void SetFloat(string name, float value) => State.Floats[name] = value;

    public static float GetFloat(string name, float absent = 0) => State.Floats.GetValueOrDefault(name, absent);

    public static void SetInt(string name, int value) => SetFloat(name, value);

    public static int GetInt(string name, int absent = 0) => (int)GetFloat(name, absent);

    public static void SetKeyword(string name, bool on) => _ = on ? State.Keywords.Add(name) : State.Keywords.Remove(name);

    public static bool HasKeyword(string name) => State.Keywords.Contains(name);
}

/// <summary>What pictures may cost. None of it changes the game.</summary>
public static class Quality
{
    public const int HighestLevel = 5;

    /// <summary>From 0 to <see cref="HighestLevel"/>: how far away things keep their finer levels of detail.</summary>
    public static int Level
    {
        get => State.Level;
        set => State.Level = value;
    }

    /// <summary>How many times the ground's pictures are halved in size.</summary>
    public static int TextureLimit
    {
        get => State.TextureLimit;
        set => State.TextureLimit = Math.Max(value, 0);
    }

    /// <summary>The world's picture as a share of the window's width and height. The interface keeps all its pixels.</summary>
    public static Vector2 RenderScale
    {
        get => State.RenderScale;
        set => State.RenderScale = Vector2.Clamp(value, new Vector2(0.1f), Vector2.One);
    }

    /// <summary>Allows the sun's shadows at all.</summary>
    public static bool Shadows
    {
        get => State.Shadows;
        set => State.Shadows = value;
    }

    /// <summary>What distances for levels of detail are multiplied by.</summary>
    public static float Fineness => float.Lerp(0.55f, 1.25f, Math.Clamp(Level / (float)HighestLevel, 0, 1));

    private static RenderSettings State => Stage.Get<RenderSettings>();
}

/// <summary>A stage's values behind <see cref="Sky"/>, <see cref="Shaders"/> and <see cref="Quality"/>.</summary>
internal sealed class RenderSettings
{
    public readonly Dictionary<string, float> Floats = [];
    public readonly HashSet<string> Keywords = ["_DYNAMIC_VEGETATION_ON"];
    public Atmosphere Atmosphere = Atmosphere.Day;
    public Material? Sky;
    public int MaximumLod = 600;
    public int Level = Quality.HighestLevel;
    public int TextureLimit;
    public Vector2 RenderScale = Vector2.One;
    public bool Shadows = true;

    public void ClearWeather()
    {
        (Atmosphere, Sky) = (Atmosphere.Day, null);
        Floats.Remove("_Rain");
        Floats.Remove("_WindTurbulence");
        Floats.Remove("_WindTurbulenceSpeed");
    }
}
