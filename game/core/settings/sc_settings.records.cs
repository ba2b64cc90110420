namespace Drel;

public partial class sc_settings
{
    /// <summary>The options last applied, and the authored profiles that they choose from.</summary>
    public class ClassGraphics
    {
        public bool sh_dynamic_vegetation;
        public bool sh_rain_effect;
        public int shadows;
        public int textures;
        public int shaders;
        public ClassQuality[] quality = [];
        public ClassShaders[] setting_shaders = [];
        public (int Width, int Height)[] resolutions = [];
    }

    /// <summary>One graphics profile.</summary>
    public class ClassQuality
    {
        public string name = "";
        public bool shadows;
        public bool storm;
        public int index;

        /// <summary>The engine's quality level.</summary>
        public int quality;
        public int water_quality;
        public int rain_snow;
        public int shadows_texture_resolution;

        /// <summary>Scales distances for the levels of detail: the smaller, the farther detail reaches.</summary>
        public float lod_index;
    }

    /// <summary>One shader profile.</summary>
    public class ClassShaders
    {
        public string name = "";
        public int max_lod = 500;
        public bool rain_effect;
        public bool occlusion;
        public bool smoothness;
        public bool metallic;
        public bool normal;
    }

    /// <summary>What the battle screen shows.</summary>
    public class ClassGameSettings
    {
        public bool visual_damage;
        public bool visual_enemy;
        public bool hide_interface;
    }

    /// <summary>Settings of one level; there are none yet.</summary>
    public class ClassLevelSettings;
}

/// <summary>Shows the one of its waters that the graphics profile asks for.</summary>
public class sc_settings_water : Component
{
    public Entity?[] waters = [];

    public void SetQuality()
    {
        if (!sc_settings.instance.Alive())
        {
            return;
        }

        for (int i = 0; i < waters.Length; i++)
        {
            var water = waters[i];
            if (water.Alive())
            {
                water.Active = i == sc_settings.current_quality.water_quality;
            }
        }
    }

    protected override void OnStart()
    {
        if (sc_settings.instance.Alive())
        {
            sc_settings.instance.script_water = this;
        }

        SetQuality();
    }
}
