/// <summary>The last page before a custom battle. It keeps nothing unless the battle is started.</summary>
public class wn_cb_settings : sc_window
{
    public const string CatapultsKey = "fight_catapults";

    public UiSlider slider_fight_scale;
    public UiSlider slider_fight_distance;
    public UiSlider slider_catapults;
    public UiDropDown dropdown_landscape;
    public UiDropDown dropdown_weather;
    public UiToggle toggle_fight_time;
    public UiToggle dropdown_intower;

    /// <summary>On: the player's side holds the gate.</summary>
    public UiToggle dropdown_tactic_team;
    public UiToggle dropdown_ram;
    public UiToggle dropdown_tower;
    public UiToggle dropdown_fire;
    public UiText text_fight_distance;

    private (UiSlider Slider, string Key, int Missing)[] Sliders =>
        [
            (slider_fight_scale, PrefKey.FightScale, 100), (slider_fight_distance, PrefKey.FightDistance, 1),
            (slider_catapults, CatapultsKey, 10),
        ];

    private (UiToggle Toggle, string Key)[] Toggles =>
    [
        (toggle_fight_time, PrefKey.FightTime), (dropdown_intower, PrefKey.MenInTowers),
        (dropdown_ram, PrefKey.Rams), (dropdown_tower, PrefKey.Towers), (dropdown_fire, PrefKey.FireStones),
    ];

    public override void Activate()
    {
        foreach (var (slider, key, missing) in Sliders)
        {
            slider.Value = Prefs.GetInt(key, missing);
        }

        foreach (var (toggle, key) in Toggles)
        {
            toggle.IsOn = Prefs.GetInt(key) == 1;
        }

        dropdown_tactic_team.IsOn = Prefs.GetInt(PrefKey.DefendingTeam) == 0;
        FieldChoices.Show(script_menu, dropdown_landscape, dropdown_weather);
    }

    public void Play()
    {
        foreach (var (slider, key, _) in Sliders)
        {
            Prefs.SetInt(key, (int)slider.Value);
        }

        foreach (var (toggle, key) in Toggles)
        {
            Prefs.SetInt(key, toggle.IsOn ? 1 : 0);
        }

        Prefs.SetInt(PrefKey.DefendingTeam, dropdown_tactic_team.IsOn ? 0 : 1);
        script_info_simple.current_game_mod = EnumGameMod.CustomBattle;
        script_menu.landscape = dropdown_landscape.Value;
        script_menu.weather = dropdown_weather.Value;
        script_menu.SaveMainOptions();
        Prefs.SetInt(PrefKey.MostCatapults, (int)slider_catapults.Value);
        script_menu.PlayGame();
    }

    protected override void OnFrame()
    {
        var texts = language;
        text_fight_distance.Text =
            sc_language.Pair(texts[CampaignText.BattleDistance], texts[CampaignText.BattleDistance + 1 + (int)slider_fight_distance.Value]);
    }
}

/// <summary>The choice of landscape and weather, which both kinds of battle offer.</summary>
public static class FieldChoices
{
    private const int LandscapeCount = 12;
    private const int WeatherCount = 3;

    /// <summary>Fills the lists in the language of the moment and chooses what the menu has.</summary>
    public static void Show(sc_main_menu menu, UiDropDown landscape, UiDropDown weather)
    {
        (landscape.Value, weather.Value) = (menu.landscape, menu.weather);
        landscape.SetOptions(Landscapes(menu.language));
        weather.SetOptions(Weathers(menu.language));
    }

    public static IEnumerable<string> Landscapes(sc_language texts) =>
        Enumerable.Range(0, LandscapeCount).Select(row => texts.landscape[row]).Prepend(texts[MenuText.AnyLandscape]);

    public static IEnumerable<string> Weathers(sc_language texts) =>
        Enumerable.Range((int)MenuText.AnyWeather, WeatherCount).Select(row => texts.menu_window[row]);
}
