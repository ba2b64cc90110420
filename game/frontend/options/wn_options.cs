using Drel;

/// <summary>The options, for the menu, the battle and the campaign alike: it stores them and applies them to the running scene.</summary>
public class wn_options : sc_window, IGoesBack
{
    private static readonly (string Key, int Value)[] Defaults =
    [
        ("fight_opt", 3), ("storm_blizzard", 20), ("deaths_count", 30), ("trees", 100), ("grass", 100), ("rocks", 100),
        ("sensitivity", 50), ("volume", 50), ("music_volume", 50), ("s_ia", 100),
        ("fps", 0), ("fps_type", sc_settings.DefaultFpsType), ("shadows", sc_settings.DefaultShadows),
        ("s_dyn_veg", 1), ("s_rain_eff", 1), ("s_vd", 1), ("s_ve", 1), ("s_hi", 0), ("s_wds", 1),
        ("tp_player", 0), ("tp_enemy", 1), ("horses", 1), ("k_list_m", 1),
        ("wn_food", 1), ("wn_stamina", 1), ("wn_an_food", 1), ("wn_ships", 1),
    ];

    /// <summary>Counts the presets from 1.</summary>
    public UiSlider slider_graphics;
    public UiSlider slider_fight_optimization;
    public UiSlider slider_storm_blizzard;
    public UiSlider slider_deaths;
    public UiSlider slider_trees;
    public UiSlider slider_grass;
    public UiSlider slider_rocks;
    public UiSlider slider_sensitivity;
    public UiSlider slider_volume;
    public UiSlider slider_music_volume;
    public UiSlider slider_interface_alpha;

    public UiToggle toggle_fps;
    public UiToggle toggle_dynamic_vegetation;
    public UiToggle toggle_rain_effect;
    public UiToggle toggle_tp_player;
    public UiToggle toggle_tp_enemy;
    public UiToggle toggle_horses;
    public UiToggle toggle_kills_list;
    public UiToggle toggle_kills_list_online;
    public UiToggle toggle_weapon_drop_shot;
    public UiToggle toggle_visual_damage;
    public UiToggle toggle_visual_enemy;
    public UiToggle toggle_hide_interface;
    public UiToggle toggle_wn_food;
    public UiToggle toggle_wn_stamina;
    public UiToggle toggle_wn_animal_food;
    public UiToggle toggle_wn_ships;
    public UiToggle toggle_full_screen;

    public UiDropDown dropdown_fps;
    public UiDropDown dropdown_shadows;
    public UiDropDown dropdown_shadows_static;

    /// <summary>Runs from the coarsest to the finest, against the stored number of halvings.</summary>
    public UiDropDown dropdown_textures;
    public UiDropDown dropdown_shaders;

    /// <summary>"AUTO", then the sizes from the largest down.</summary>
    public UiDropDown dropdown_resolution;
    public UiText text_graphics;

    // What is costly to apply is applied only when it differs from these.
    public int start_graphics;
    public int start_shadows_static;
    public int start_textures;
    public int start_shaders;
    public int start_resolution;
    public int start_shadows_resolution;
    public int start_trees;
    public int start_grass;
    public int start_rocks;

    private bool changed;

    private static sc_settings Settings => sc_settings.instance;

    private (UiSlider Slider, string Key)[] Sliders =>
    [
        (slider_fight_optimization, "fight_opt"), (slider_storm_blizzard, "storm_blizzard"), (slider_deaths, "deaths_count"),
        (slider_trees, "trees"), (slider_grass, "grass"), (slider_rocks, "rocks"), (slider_sensitivity, "sensitivity"),
        (slider_volume, "volume"), (slider_music_volume, "music_volume"), (slider_interface_alpha, "s_ia"),
    ];

    private (UiToggle Toggle, string Key)[] Toggles =>
    [
        (toggle_fps, "fps"), (toggle_dynamic_vegetation, "s_dyn_veg"), (toggle_rain_effect, "s_rain_eff"),
        (toggle_tp_player, "tp_player"), (toggle_tp_enemy, "tp_enemy"), (toggle_horses, "horses"),
        (toggle_kills_list, "k_list_s"), (toggle_kills_list_online, "k_list_m"), (toggle_weapon_drop_shot, "s_wds"),
        (toggle_visual_damage, "s_vd"), (toggle_visual_enemy, "s_ve"), (toggle_hide_interface, "s_hi"),
        (toggle_wn_food, "wn_food"), (toggle_wn_stamina, "wn_stamina"), (toggle_wn_animal_food, "wn_an_food"),
        (toggle_wn_ships, "wn_ships"),
    ];

    private int Preset => (int)slider_graphics.Value - 1;

    public override void Activate()
    {
        slider_graphics.Value = Prefs.GetInt("graphics") + 1;
        foreach (var (slider, key) in Sliders)
        {
            slider.Value = Prefs.GetInt(key);
        }

        foreach (var (toggle, key) in Toggles)
        {
            toggle.IsOn = Prefs.GetInt(key) == 1;
        }

        LoadResolutions();
        dropdown_fps.Value = Prefs.GetInt("fps_type");
        dropdown_shadows.Value = Prefs.GetInt("shadows");
        dropdown_shadows_static.Value = Prefs.GetInt("shadows_static");
        dropdown_textures.Value = Mirrored(Prefs.GetInt("textures"));
        dropdown_shaders.Value = Prefs.GetInt("shaders");
        dropdown_resolution.Value = Prefs.GetInt("resolution") + 1;
        Remember();
    }

    /// <summary>A control was moved: the options take effect as soon as the player lets go of it.</summary>
    public void Change() => changed = true;

    public new void Save()
    {
        changed = false;
        foreach (var (slider, key) in Sliders)
        {
            Prefs.SetInt(key, (int)slider.Value);
        }

        foreach (var (toggle, key) in Toggles)
        {
            Prefs.SetInt(key, toggle.IsOn ? 1 : 0);
        }

        ApplySettings();
        if (script_info_simple.Alive())
        {
            script_info_simple.SetFightOpt();
        }

        if (sc_input.instance.Alive())
        {
            sc_input.instance.LoadSettings();
        }

        if (script_global_windows.Alive())
        {
            script_global_windows.SetOptFPS();
        }
        else if (script_windows.Alive())
        {
            ApplyToBattle();
        }
        else if (script_menu.Alive())
        {
            script_menu.ShowGraphics();
        }

        Remember();
        Prefs.Save();
    }

    public void Back()
    {
        BackRoot();
        Save();
    }

    public void DefaultSettings()
    {
        Settings.SetQuality(sc_settings.DefaultGraphics);
        foreach (var (key, value) in Defaults)
        {
            Prefs.SetInt(key, value);
        }

        // The battlefield still stands as it was, whatever the keys say now.
        var standing = (start_trees, start_grass, start_rocks, start_shadows_resolution);
        Activate();
        (start_trees, start_grass, start_rocks, start_shadows_resolution) = standing;
        Change();
    }

    public void LoadResolutions()
    {
        Settings.LoadSupportedResolutions();
        var sizes = Enumerable.Reverse(Settings.graphics.resolutions).Select(size => $"{size.Width} x {size.Height}");
        dropdown_resolution.SetOptions(sizes.Prepend("AUTO"));
    }

    /// <summary>Does nothing: the preset is applied with the rest.</summary>
    public void SetGraphics(int _graphics)
    {
    }

    protected override void OnFrame()
    {
        text_graphics.Text = sc_language.Pair(language[OptionText.Graphics],
            language.menu_options[script_info_simple.quality[Preset].name_index]);
        toggle_full_screen.IsOn = Screen.Fullscreen;
        Sound.MasterVolume = slider_volume.Value / 100;
        musicScript.volume = slider_music_volume.Value / 100;
        if (script_menu.Alive())
        {
            script_menu.audio_source.Volume = musicScript.volume;
        }

        if (changed && !Input.Held(Key.Mouse0))
        {
            Save();
        }
    }

    private int Mirrored(int entry) => dropdown_textures.Options.Count - 1 - entry;

    private void Remember()
    {
        start_graphics = (int)slider_graphics.Value;
        start_shadows_static = dropdown_shadows_static.Value;
        start_textures = dropdown_textures.Value;
        start_shaders = dropdown_shaders.Value;
        start_resolution = dropdown_resolution.Value;
        start_shadows_resolution = sc_settings.current_quality.shadows_texture_resolution;
        start_trees = (int)slider_trees.Value;
        start_grass = (int)slider_grass.Value;
        start_rocks = (int)slider_rocks.Value;
    }

    private void ApplySettings()
    {
        bool newPreset = slider_graphics.Value != start_graphics;
        if (newPreset)
        {
            Settings.SetQuality(Preset);
        }

        if (newPreset || dropdown_shaders.Value != start_shaders)
        {
            Settings.SetQualityShaders(dropdown_shaders.Value);
        }

        if (dropdown_textures.Value != start_textures)
        {
            Settings.SetQualityTextures(Mirrored(dropdown_textures.Value));
        }

        if (dropdown_resolution.Value != start_resolution)
        {
            Settings.SetResolution(dropdown_resolution.Value - 1);
        }

        if (dropdown_shadows_static.Value != start_shadows_static)
        {
            Settings.SetStaticShadows(dropdown_shadows_static.Value);
        }

        Settings.SetFPS(dropdown_fps.Value);
        Settings.SetShadows(dropdown_shadows.Value);
        Settings.SetShaderSettingDV(toggle_dynamic_vegetation.IsOn);
        Settings.SetShaderSettingRE(toggle_rain_effect.IsOn);
        Settings.game_settings.visual_damage = toggle_visual_damage.IsOn;
        Settings.game_settings.visual_enemy = toggle_visual_enemy.IsOn;
        Settings.game_settings.hide_interface = toggle_hide_interface.IsOn;
    }

    private void ApplyToBattle()
    {
        script_windows.SetOptFPS();
        script_windows.SetShadows();
        var game = sc_game.instance;
        if (!game.Alive())
        {
            return;
        }

        if (game.script_weather.Alive())
        {
            game.script_weather.SetParticles();
        }

        if (sc_camera2.instance.Alive())
        {
            sc_camera2.instance.rotation_speed = (int)slider_sensitivity.Value;
        }

        game.ActivateTeamPoints();
        game.SetAnimationParams();
        game.deaths_count = (int)slider_deaths.Value;
        game.offline_kills_list = toggle_kills_list.IsOn;
        game.online_kills_list = toggle_kills_list_online.IsOn;
        game.weapon_drop_shot = toggle_weapon_drop_shot.IsOn;

        // It holds for whoever enters the field from now on; nobody loses the horse under him.
        game.horses_active = toggle_horses.IsOn && game.game_mod.IsCampaignLike;

        // Trees and rocks stand in the way, so online they must not change under one player alone.
        bool newObstacles = !Network.IsConnected && (slider_trees.Value != start_trees || slider_rocks.Value != start_rocks);
        if (newObstacles || slider_grass.Value != start_grass)
        {
            game.SetTerrainOptionsObjects();
        }
        else if (start_shadows_resolution != sc_settings.current_quality.shadows_texture_resolution)
        {
            game.SetTerrainOptionsShadows();
        }
    }
}
