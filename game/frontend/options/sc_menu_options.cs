/// <summary>The options in their immediate form: fewer of them, stored on leaving, and a search for the right preset.</summary>
public class sc_menu_options : Component, IGoesBack
{
    private const int DefaultPreset = 9;
    private const string AdjustedKey = "auto_set_graph";

    // Pictures a second that part the bands of the search.
    private const float Crawling = 28, Slow = 38, Smooth = 45, Ample = 55;

    /// <summary>How far the measured rate may move in a second.</summary>
    private const float RateSpeed = 100;

    // What a frame adds to a timer that fires above 1: a clear case is decided in 51 frames, a doubtful one in 201.
    private const float ClearCase = 0.02f, DoubtfulCase = 0.005f;

    private static readonly (string Key, int Value)[] Defaults =
    [
        (PrefKey.Sensitivity, 50), (PrefKey.Volume, 50), (PrefKey.MusicVolume, 50), (PrefKey.Storm, 20), (PrefKey.FightOptimization, 2),
        (PrefKey.Horses, 1), ("team_points", 1), (PrefKey.ShowFps, 0), (PrefKey.PostProcessing, 0), (PrefKey.Shadows, 1),
        (PrefKey.FightScale, 100), (PrefKey.TimeSpeed, 1), ("thunder", 1), (PrefKey.DefaultsWritten, 1),
    ];

    public sc_main_menu script_menu;
    public sc_language script_language;
    public sc_info_simple info_simple;
    public sc_menu_controll? menu_controll;
    public gui_button2 button_back;
    public gui_button2 button_default;
    public gui_button2? button_auto_set_graph;
    public gui_button2? button_auto_set_graph_back;

    /// <summary>The two headings.</summary>
    public gui_label[] label = [];
    public gui_box label_graphics;
    public gui_box label_fight_opt;
    public gui_box label_storm_blizzard;
    public gui_box label_sensitivity;
    public gui_box label_volume;
    public gui_box label_music_volume;
    public ClassQuality[] quality = [];

    /// <summary>Counts the presets from 1.</summary>
    public gui_slider slider_graphics;
    public gui_slider slider_fight_opt;
    public gui_slider slider_storm_blizzard;
    public gui_slider slider_sensitivity;
    public gui_slider slider_volume;
    public gui_slider slider_music_volume;
    public gui_tumbler tumbler_horses;
    public gui_tumbler tumbler_fps;
    public gui_tumbler tumbler_team_points;
    public gui_tumbler tumbler_post_proc;
    public gui_tumbler tumbler_shadows;

    // The options, and what stands in their place during the search.
    public Entity opt_menu;
    public Entity asg_menu;
    public bool auto_set_graphics;

    /// <summary>This search has stepped down.</summary>
    public bool minus;
    public float fps;
    public float asg_timer;
    public float minus_plus_timer;

    // The slider after the last step down and up.
    public int quality_minus;
    public int quality_plus;

    private (gui_slider Slider, string Key)[] Sliders =>
    [
        (slider_sensitivity, PrefKey.Sensitivity), (slider_volume, PrefKey.Volume), (slider_music_volume, PrefKey.MusicVolume),
        (slider_storm_blizzard, PrefKey.Storm), (slider_fight_opt, PrefKey.FightOptimization),
    ];

    private (gui_tumbler Switch, string Key)[] Switches =>
        [
            (tumbler_horses, PrefKey.Horses), (tumbler_team_points, "team_points"),
            (tumbler_fps, PrefKey.ShowFps), (tumbler_post_proc, PrefKey.PostProcessing),
        ];

    private int Preset => slider_graphics.value - 1;

    /// <summary>The other form of the options counts finer shadows from 2 up; this one's switch must not undo them unasked.</summary>
    private static bool HasShadows => Prefs.GetInt(PrefKey.Shadows) >= 1;

    public void Load()
    {
        slider_graphics.value = Math.Clamp(Prefs.GetInt(PrefKey.Graphics) + 1, 1, quality.Length);
        foreach (var (slider, key) in Sliders)
        {
            slider.value = Prefs.GetInt(key);
        }

        foreach (var (tumbler, key) in Switches)
        {
            tumbler.pressed = Prefs.GetInt(key) == 1;
        }

        tumbler_shadows.pressed = HasShadows;
    }

    public void Save()
    {
        foreach (var (slider, key) in Sliders)
        {
            Prefs.SetInt(key, slider.value);
        }

        foreach (var (tumbler, key) in Switches)
        {
            Store(key, tumbler.pressed);
        }

        if (tumbler_shadows.pressed != HasShadows)
        {
            Store(PrefKey.Shadows, tumbler_shadows.pressed);
        }

        SetGraphics(Preset);
    }

    public void Default()
    {
        SetGraphics(DefaultPreset);
        foreach (var (key, value) in Defaults)
        {
            Prefs.SetInt(key, value);
        }
    }

    public void Back()
    {
        script_menu.Back();
        Save();
    }

    public void SetGraphics(int _graphics)
    {
        var preset = quality[_graphics];
        Prefs.SetInt(PrefKey.Graphics, _graphics);
        Prefs.SetInt("camera_distance", preset.camera_distance);
        Prefs.SetInt("quality", preset.quality);
        Prefs.SetInt(PrefKey.RainParticles, preset.rain_snow);
        Prefs.SetInt("water_quality", preset.water_quality);
        Store("post_process", preset.post_process);
        Store("shadow", preset.shadows);
        Store("fog", preset.fog);
        Store("storm", preset.storm);

        // The battlefield reads it in percent.
        Prefs.SetInt(PrefKey.Trees, preset.trees ? 100 : 0);
        Quality.Level = preset.quality;
        if (menu_controll.Alive())
        {
            menu_controll.SetQuality(preset);
        }
    }

    public void SetAutoSetGraph(bool _activate)
    {
        asg_timer = minus_plus_timer = 0;
        SetSearching(_activate);
        SetGraphics(Preset);
    }

    public void MaxGraphics()
    {
        if (slider_graphics.value > slider_graphics.max)
        {
            StopAt(slider_graphics.max);
        }
    }

    public void MinGraphics()
    {
        if (slider_graphics.value < slider_graphics.min)
        {
            StopAt(slider_graphics.min);
        }
    }

    /// <summary>Starts the search, once for each installation.</summary>
    public void AutoSetGraph()
    {
        if (Prefs.GetInt(AdjustedKey) != 0)
        {
            return;
        }

        Prefs.SetInt(AdjustedKey, 1);
        SetAutoSetGraph(true);
    }

    public void CommandSetGraphics()
    {
        info_simple.quality = [.. quality];
        Log.Info("CommandSetGraphics");
    }

    protected override void OnStart() => Load();

    protected override void OnFrame()
    {
        var texts = script_language;
        ShowCaptions(texts);
        if (sc_menu_window.Captioned(button_back, script_language.Back))
        {
            Back();
        }

        if (sc_menu_window.Captioned(button_default, texts[OptionText.Defaults]))
        {
            Default();
            Load();
        }

        Sound.MasterVolume = slider_volume.value / 100f;
        Entity.Root.Get<AudioSource>()!.Volume = slider_music_volume.value / 100f;
        if (sc_menu_window.Captioned(button_auto_set_graph,
            texts[auto_set_graphics ? OptionText.StopAdjusting : OptionText.AdjustGraphics]))
        {
            SetAutoSetGraph(true);
        }

        if (WindowKit.TakePress(button_auto_set_graph_back))
        {
            SetAutoSetGraph(false);
        }

        if (auto_set_graphics)
        {
            Search();
        }

        if (button_auto_set_graph.Alive())
        {
            button_auto_set_graph.normalColor = auto_set_graphics ? Color.Green : Color.White;
        }
    }

    private static void Store(string key, bool on) => Prefs.SetInt(key, on ? 1 : 0);

    private void ShowCaptions(sc_language texts)
    {
        label_graphics.text = sc_language.Pair(texts[OptionText.Graphics], texts.menu_options[quality[Preset].name_index]);
        (label_storm_blizzard.text, label_fight_opt.text) = (texts[OptionText.Storm], texts[OptionText.BattleOptimization]);
        (label_sensitivity.text, label_volume.text) = (texts[OptionText.Sensitivity], texts[OptionText.Volume]);
        label_music_volume.text = texts[OptionText.MusicVolume];
        (label[0].text, label[1].text) = (texts[OptionText.Game], texts[OptionText.Graphics]);
        (tumbler_team_points.text, tumbler_post_proc.text, tumbler_shadows.text) =
            (texts[OptionText.MarkFriends], texts[OptionText.PostProcessing], texts[OptionText.Shadows]);
        tumbler_horses.text = script_language[ShelfText.Horses];
    }

    private void Search()
    {
        // Ticks always last the same: how the machine fares shows only in the pictures that it manages.
        fps = Maths.MoveTowards(fps, Time.PicturesPerSecond, Time.Delta * RateSpeed);
        asg_timer += fps is >= Slow and < Smooth ? DoubtfulCase : ClearCase;
        if (asg_timer > 1)
        {
            Decide();
        }

        // One step up is too slow and one step down is smooth: it would go to and fro for ever.
        if (quality_minus != 0 && quality_plus != 0 && quality_plus - quality_minus == 1 && (minus_plus_timer += DoubtfulCase) > 1)
        {
            slider_graphics.value = quality_minus;
            SetAutoSetGraph(false);
        }
    }

    private void Decide()
    {
        asg_timer = 0;
        if (fps >= Smooth)
        {
            quality_plus = Step(fps >= Ample ? 2 : 1);
        }
        else if (fps < Slow)
        {
            minus = true;
            quality_minus = Step(fps < Crawling ? -2 : -1);
        }
        else if (minus)
        {
            SetAutoSetGraph(false);
        }
        else
        {
            Step(1);
        }
    }

    private int Step(int presets)
    {
        slider_graphics.value += presets;
        MaxGraphics();
        MinGraphics();
        SetGraphics(Preset);
        return slider_graphics.value;
    }

    private void StopAt(int bound)
    {
        slider_graphics.value = bound;
        SetSearching(false);
    }

    private void SetSearching(bool searching)
    {
        (auto_set_graphics, minus) = (searching, false);
        (opt_menu.Active, asg_menu.Active) = (!searching, searching);
    }
}
