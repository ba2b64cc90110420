namespace Drel;

/// <summary>The last stop before the battle scene: the battle's options, and the engines that the player's side brings.</summary>
public class wn_fight_settings : sc_window
{
    private const int UsualScale = 100;
    private const int AverageDistance = 1;

    public UiSlider slider_fight_scale;

    /// <summary>Its parent is the row that is shown or hidden.</summary>
    public UiSlider slider_fight_distance;
    public UiToggle toggle_fight_time;
    public UiToggle toggle_intower;
    public UiToggle toggle_tactic;
    public UiToggle toggle_ambush;
    public UiToggle toggle_catapult;
    public UiToggle toggle_ram;
    public UiToggle toggle_tower;
    public UiToggle toggle_fire;
    public UiText text_fight_distance;
    public UiText text_catapults;
    public UiText text_rams;
    public UiText text_towers;
    public UiText text_stones;

    private (UiToggle Toggle, string Key)[] Options =>
    [
        (toggle_fight_time, PrefKey.FightTime), (toggle_intower, PrefKey.MenInTowers), (toggle_tactic, PrefKey.Tactic),
        (toggle_ambush, PrefKey.Ambush),
        (toggle_catapult, PrefKey.Catapults), (toggle_ram, PrefKey.Rams), (toggle_tower, PrefKey.Towers),
        (toggle_fire, PrefKey.FireStones),
    ];

    public override void Activate()
    {
        slider_fight_scale.Value = Prefs.GetInt(PrefKey.FightScale, UsualScale);
        slider_fight_distance.Value = Prefs.GetInt(PrefKey.FightDistance, AverageDistance);
        foreach (var (toggle, key) in Options)
        {
            toggle.IsOn = Prefs.GetInt(key) == 1;
        }

        var place = script_global_windows.siege_build;
        var level = place.Alive() ? script_info.levels[place.build.level].fight_settings : null;
        CountEngines(sc_fight_info.instance, level);
        ShowOptions(level, attacks: sc_fight_info.instance.team == 1);
    }

    public void Fight()
    {
        if (SceneLoader.IsLoading)
        {
            return;
        }

        var manager = script_global_windows;
        script_global_game.SetLandscapePlayer();
        if (!manager.SaveToLeaveMap())
        {
            return;
        }

        script_global_game.DeclareWar(manager.unit_0[0], manager.unit_1);
        sc_fight_info.instance.fight_messages.Clear();
        Prefs.SetInt(PrefKey.FightScale, (int)slider_fight_scale.Value);
        Prefs.SetInt(PrefKey.FightDistance, (int)slider_fight_distance.Value);
        foreach (var (toggle, key) in Options)
        {
            Prefs.SetInt(key, toggle.IsOn ? 1 : 0);
        }

        sc_fight_info.instance.withheld = [.. Options.Where(option => !option.Toggle.Entity.Active).Select(option => option.Key)];
        if (!slider_fight_distance.Entity.Parent!.Active)
        {
            sc_fight_info.instance.withheld.Add(PrefKey.FightDistance);
        }

        script_info_simple.SetGameMod(EnumGameMod.Battle);
        script_info_simple.LoadScene(manager.scene, true);
    }

    public void Back() => script_global_windows.Back();

    protected override void OnFrame() => text_fight_distance.Text =
        sc_language.Pair(language[CampaignText.BattleDistance], language[CampaignText.Near + (int)slider_fight_distance.Value]);

    private void CountEngines(sc_fight_info handOff, ClassLevelFightSettings? level)
    {
        var own = handOff.team_set[0];
        text_catapults.Text = handOff.siege_weapon_0.Count.ToString();
        text_rams.Text = (own.siege_ram.Count + own.siege_ram2.Count).ToString();
        text_towers.Text = (level is { small_tower: true } ? own.siege_tower2 : own.siege_tower).Count.ToString();
        text_stones.Text = own.fire_stone.ToString();
    }

    private void ShowOptions(ClassLevelFightSettings? level, bool attacks)
    {
        bool ashore = script_global_windows.scene != EnumScene.BattleSea;
        bool field = ashore && level is null;
        var storm = ashore && attacks ? level : null;
        var defence = ashore && !attacks ? level : null;
        WindowKit.Show(slider_fight_distance.Entity.Parent, field);
        WindowKit.ShowObjectOf(toggle_fight_time, field);
        WindowKit.ShowObjectOf(toggle_catapult, field || storm is { catapults: true });
        WindowKit.ShowObjectOf(toggle_fire, field || (storm ?? defence) is { catapults: true });
        WindowKit.ShowObjectOf(toggle_ram, storm is { rams: true });
        WindowKit.ShowObjectOf(toggle_tower, storm is { siege_towers: true });
        WindowKit.ShowObjectOf(toggle_ambush, defence is { ambush: true });

        // No battle reads this option; it only keeps its stored value.
        WindowKit.ShowObjectOf(toggle_intower, false);
    }
}
