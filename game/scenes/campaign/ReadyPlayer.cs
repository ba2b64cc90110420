namespace Oathfield.Scenes;

/// <summary>
/// Begins a new campaign without its questions, for whoever wants to try the map. The preference "start_clan" names the land.
/// </summary>
internal sealed class ReadyPlayer : Component
{
    private const int Money = 15_000, Recruits = 12;

    protected override void OnFrame()
    {
        Entity.Destroy();
        var info = sc_info.instance;
        if (sc_global_game.instance.unit.Count > 0)
        {
            return;
        }

        DirectStart.SeedPreferences();
        int clan = Prefs.Has("start_clan") ? Prefs.GetInt("start_clan") : (int)EnumClanName.France;
        info.player_global_unit.friend = info.save_info.player_nation = clan;
        (info.player_name, info.clan[0].name) = ("Godwin", "Oathfield");
        info.StoreNames();
        info.AddMoney(Money);
        info.player_global_unit.unit.Add(new ClassGlobalTypeUnit { clan = clan, type = 1, count = Recruits, count_alive = Recruits });
        info.CreateGlobalUnits();
        global_windows.instance.Close();
    }
}
