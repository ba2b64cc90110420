/*
 * Turns a numbered shader profile and two player options into shader state that the whole engine
 * shares: a detail limit, keywords and numbers. The setters for profile, vegetation and rain also
 * keep their choice in graphics and Prefs, from which LoadSettings applies it again. The commands
 * further down change the engine's state alone, so what they do lasts only until a setter writes
 * the same switch again.
 */
namespace Drel;

// The shader profile, the global shader switches and the developer's commands for them.
public partial class sc_settings
{
    /// <summary>
    /// These four keywords switch a feature off, which is why the profile's flags are negated
    /// before they are passed on.
    /// </summary>
    private const string SmoothnessOff = "_SMOOTHNESSTOGGLE_OFF";
    private const string OcclusionOff = "_OCCLUSIONTOGGLE_OFF";
    private const string MetallicOff = "_METALLICTOGGLE_OFF";
    private const string NormalMapOff = "_NORMALMAPTOGGLE_OFF";
    private const string RainOn = "_RAINTOGGLE_ON";
    private const string VegetationOn = "_DYNAMIC_VEGETATION_ON";
    private const string RainStrength = "_Rain";

    /// <summary>
    /// A number outside the list falls back: with three profiles, 9 becomes Math.Min(4, 2) = 2, and
    /// that corrected number is stored. At least one profile must exist.
    /// </summary>
    public void SetQualityShaders(int quality)
    {
        graphics.shaders = Listed(quality, graphics.setting_shaders.Length, DefaultShaders);
        Prefs.SetInt(PrefKey.Shaders, graphics.shaders);
        var profile = graphics.setting_shaders[graphics.shaders];
        Shaders.MaximumLod = profile.max_lod;
        Shaders.SetInt("_Rain_Effect", profile.rain_effect ? 1 : 0);
        SwitchShaderKeyword(!profile.smoothness, SmoothnessOff);
        SwitchShaderKeyword(!profile.occlusion, OcclusionOff);
        SwitchShaderKeyword(!profile.metallic, MetallicOff);
        SwitchShaderKeyword(!profile.normal, NormalMapOff);
    }

    public void SetShaderSettingDV(bool value)
    {
        graphics.sh_dynamic_vegetation = value;
        Prefs.SetInt(PrefKey.SwayingPlants, value ? 1 : 0);
        SwitchShaderKeyword(value, VegetationOn);
    }

    public void SetShaderSettingRE(bool value)
    {
        graphics.sh_rain_effect = value;
        Prefs.SetInt(PrefKey.RainEffect, value ? 1 : 0);
        SwitchShaderKeyword(value, RainOn);
        if (sc_weather_new.instance.Alive())
        {
            sc_weather_new.instance.SetRain(value);
        }
    }

    /// <summary>
    /// Strength and keyword move together: 0 clears both, anything above 0 sets the keyword. The
    /// stored rain option stays as it is.
    /// </summary>
    public void SetRainShader(float value)
    {
        Shaders.SetFloat(RainStrength, value);
        Shaders.SetKeyword(RainOn, value > 0);
    }

    public void _RAINTOGGLE_OFF() => SetRainShader(0);

    public void SwitchShaderKeyword(bool value, string keyword)
    {
        Shaders.SetKeyword(keyword, value);
        Log.Trace(keyword + Shaders.HasKeyword(keyword));
    }

    /// <summary>Nothing needs checking: the weather sets the rain itself.</summary>
    public void CheckRainShader()
    {
    }

    /// <summary>
    /// Clearing the four _OFF keywords turns their features on, whatever the profile says, while
    /// vegetation and rain go off.
    /// </summary>
    public void ResetShaderParams()
    {
        foreach (string keyword in (string[])[SmoothnessOff, OcclusionOff, MetallicOff, NormalMapOff, VegetationOn])
        {
            SwitchShaderKeyword(false, keyword);
        }

        SetRainShader(0);
    }

    public void MaximumLOD_100() => Shaders.MaximumLod = 100;

    public void MaximumLOD_150() => Shaders.MaximumLod = 150;

    public void MaximumLOD_200() => Shaders.MaximumLod = 200;

    public void MaximumLOD_300() => Shaders.MaximumLod = 300;

    public void MaximumLOD_400() => Shaders.MaximumLod = 400;

    public void MaximumLOD_500() => Shaders.MaximumLod = 500;

    public void MaximumLOD_600() => Shaders.MaximumLod = 600;

    /// <summary>
    /// Toggles despite its name: Flip negates the keyword's present state, so a second call undoes
    /// the first.
    /// </summary>
    public void _NORMALMAPTOGGLE_ON() => Flip(NormalMapOff);

    public void _SMOOTHNESSTOGGLE_ON() => Flip(SmoothnessOff);

    public void _DYNAMIC_VEGETATION_ON() => Flip(VegetationOn);

    public void _RAINTOGGLE_ON() => SetRainShader(Shaders.HasKeyword(RainOn) ? 0 : 0.7f);

    public void GetCurrentGraphicsAPI() => Log.Info("Graphics API: OpenGL");

    private void Flip(string keyword) => SwitchShaderKeyword(!Shaders.HasKeyword(keyword), keyword);
}
