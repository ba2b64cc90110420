// The ground's materials, the background, the light and the weather of the chosen climate.
public partial class drel_terrain
{
    private const int GroundLayers = 8;
    private const int BackgroundLayers = 4;
    private const int RandomForests = 4;

    /// <summary>
    /// Holds only once climate and texture point at existing entries; UpdateLandscape settles the
    /// texture before it asks for the light.
    /// </summary>
    public float GetLightIntensity() => GroundLook!.light;

    public float GetLightRandom() => GroundLook!.light_random;

    /// <param name="landscape">Below 0 takes the terrain's own.</param>
    public void SetTextures(int texture, int landscape)
    {
        var climate = landscapes[landscape < 0 ? this.landscape : landscape];
        var look = climate.textures[texture];
        // The choice is stored in the field, so that LoadTerrain later plants the same forest that
        // the background shows. A draw of 0 to 3 is cut to what exists: with two forests, 0 gives
        // the first and 1, 2 or 3 the second.
        forest = Math.Clamp(forest < 0 ? Rand.Range(0, RandomForests) : forest, 0, Math.Max(climate.forest.Length - 1, 0));

        foreach (var material in settings.landscape_materials)
        {
            material.SetColor("_Color", look.color).SetFloat("_Noise", look.noise);
            SetLayers(material, look.texture_samples.Take(GroundLayers), isBackground: false);
        }

        DressBackground(look, climate.forest.ElementAtOrDefault(forest));
        // Materials and textures are paired by position, and those without a partner are left
        // alone.
        foreach (var (nature, textures) in settings.nature_materials.Zip(climate.nature_textures))
        {
            if (nature.diffuse_name.Length > 0)
            {
                nature.material?.SetTexture(nature.diffuse_name, textures.diffuse.LoadAsync());
            }

            if (nature.normal_name.Length > 0)
            {
                nature.material?.SetTexture(nature.normal_name, textures.normal.LoadAsync());
            }
        }

        SetShadowMap();
    }

    /// <summary>Bright ground would glow all over, so it takes more light to make snow and sand do so.</summary>
    public void SetPostProcessing()
    {
        var rig = script_game.Alive() ? script_game.script_camera : null;
        var camera = rig.Alive() ? rig.Entity.GetInChildren<Camera>() : null;
        if (camera.Alive())
        {
            camera.BloomThreshold = Climate?.weather_type is sc_weather_new.EnumWeatherType.snow or sc_weather_new.EnumWeatherType.desert
                ? 0.6f
                : 0.365f;
        }
    }

    public void SetWeatherType()
    {
        if (!script_game.Alive() || Climate is not { } climate)
        {
            return;
        }

        // The light is set before the check below, so machines that are not the master get it too.
        script_game.SetLight(GetLightIntensity(), GetLightRandom(), climate.light_color);
        var weather = script_game.script_weather;
        // Online only the master goes on to draw the weather; offline this machine does it itself.
        if (!weather.Alive() || Network.IsConnected && !Network.IsMaster)
        {
            return;
        }

        weather.DrawFor(script_game.game_mod, climate.weather_type);
        script_game.SetLightWeather();
    }

    public static void SetLayers(Material material, IEnumerable<drel_landscape_texture_sample> layers, bool isBackground)
    {
        foreach (var (index, layer) in layers.Index())
        {
            string name = $"_Splat{index + 1}";
            material.SetColor(name + "_Color", layer.color);
            // A layer without a picture leaves the material's earlier texture in place, while its
            // colour is set regardless.
            if (layer.diffuse.Has())
            {
                material.SetTexture(name, layer.diffuse.LoadAsync());
            }

            if (layer.normal.Has() && !isBackground)
            {
                material.SetTexture(name + "_bumpMap", layer.normal.LoadAsync());
            }

            if (layer.tiling > 0)
            {
                // The background repeats its textures half as often: a tiling of 8 becomes 4. Zero
                // or less keeps the scale that the material has.
                material.SetFloat(name + "_uvScale", isBackground ? layer.tiling / 2 : layer.tiling);
            }
        }
    }

    private void UpdateLandscape()
    {
        // Without a climate, or with one that has no textures, nothing is dressed and the texture
        // choice stays open.
        if (Climate is not { textures.Length: > 0 } climate)
        {
            return;
        }

        // Only -1 is drawn by lot. With five textures, 7 becomes 4 and -3 becomes 0.
        texture = Math.Clamp(texture == -1 ? Rand.Range(0, climate.textures.Length) : texture, 0, climate.textures.Length - 1);
        var look = climate.textures[texture];
        // Only entries that both arrays have are overwritten; the length of physic_materials never
        // changes.
        for (int i = 0; i < Math.Min(physic_materials.Length, look.texture_samples.Length); i++)
        {
            physic_materials[i] = (int)look.texture_samples[i].physic_material;
        }

        if (look.fon.Has())
        {
            // The background must exist before SetTextures runs, because DressBackground finds its
            // materials through fon_transform.
            fon_transform = look.fon.LoadAsync()?.Instantiate();
        }
        else
        {
            Log.Error($"Error Instantiate Fon L{landscape} T{texture} patch {look.fon.path}");
        }

        SetTextures(texture, landscape);
        SetWeatherType();
    }

    private void DressBackground(ClassLandscapeTexture look, drel_forest_sample? woods)
    {
        var background = fon_transform.Alive() ? fon_transform.Get<drel_terrain_fon>() : null;
        if (!background.Alive())
        {
            return;
        }

        if (background.mat_terrain is { } ground)
        {
            // A look without background layers of its own lends its ground layers, of which the
            // first four are used.
            var layers = look.texture_samples_fon.Length > 0 ? look.texture_samples_fon : look.texture_samples;
            SetLayers(ground.SetColor("_Color", look.color_fon), layers.Take(BackgroundLayers), isBackground: true);
        }

        if (woods?.landscape_fon_texture.Has() == true)
        {
            background.mat_trees?.SetTexture("_MainTex", woods.landscape_fon_texture.LoadAsync());
        }
    }
}
