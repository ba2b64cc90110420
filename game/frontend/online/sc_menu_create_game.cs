/// <summary>The last page before a quick battle or a new room, in its immediate form.</summary>
public class sc_menu_create_game : Component, IMenuWindow
{
    /// <summary>
    /// Selection index of a list with no clan chosen; Play turns it into clan 0, which stands for
    /// none.
    /// </summary>
    private const int NoClan = -1;

    public sc_main_menu script_menu;
    public sc_language script_language;
    public sc_info_simple script_info_simple;
    public gui_mobile_label label_game_name;
    public gui_mobile_label label_password;
    public gui_button2 but_play;
    public gui_tumbler tumbler_bows;
    public gui_slider slider_maxplayers;
    public gui_slider slider_maxbots;
    public gui_slider slider_horses;
    public gui_slider slider_catapults;
    public gui_label label_maxplayers;
    public gui_label label_maxbots;
    public gui_label label_horses;
    public gui_label label_catapults;
    public gui_drop_down drop_landscape;
    public gui_drop_down drop_weather;

    /// <summary>One for each team slot.</summary>
    public gui_drop_down[] drop_clan = [];

    /// <summary>
    /// Null until the first Activate, so a disabling before that leaves the menu's room name alone.
    /// </summary>
    private string? nameAtOpening;

    /// <summary>
    /// Fills the controls from the menu at every opening, so slider and list changes that were not
    /// played are dropped.
    /// </summary>
    public void Activate()
    {
        var menu = script_menu;
        label_game_name.text = nameAtOpening = menu.room_name;
        tumbler_bows.pressed = menu.bows;
        // The top depends on the lobby: RoomProperties.MostBots offline, 50 online, or 10 once the
        // listed rooms hold more than 300 bots together.
        slider_maxbots.max = Lobby.MostBots(menu);
        slider_maxplayers.value = menu.max_players;
        slider_maxbots.value = menu.bots;
        slider_horses.value = menu.max_horses;
        slider_catapults.value = menu.max_catapults;
        (drop_landscape.select_index, drop_weather.select_index) = (menu.landscape, menu.weather);
        drop_landscape.names = [.. FieldChoices.Landscapes(script_language)];
        drop_weather.names = [.. FieldChoices.Weathers(script_language)];

        // Keeps the order of OfferedClans, because Play looks up the selected index in that same
        // array.
        var clans = Array.ConvertAll(menu.OfferedClans, number => script_info_simple.clan[number]);
        foreach (var (slot, list) in drop_clan.Index())
        {
            list.names = [.. clans.Select(clan => script_language.clan_name[clan.name_index])];
            list.colors = [.. clans.Select(clan => WindowKit.OnWood(clan.color))];
            // On a map with 2 teams only slots 0 and 1 can be chosen; the later ones get NoClan.
            list.Enabled = slot < menu.ChosenMap.teams;
            list.select_index = list.Enabled && !list.none ? 0 : NoClan;
        }
    }

    /// <summary>
    /// Name, password and bows reach the menu every frame, whereas sliders and lists are copied
    /// only by Play.
    /// </summary>
    protected override void OnFrame()
    {
        script_menu.room_name = label_game_name.text;
        script_menu.password = label_password.text;
        script_menu.bows = tumbler_bows.pressed;
        label_maxplayers.text = script_language[MenuText.MostPlayers];
        label_maxbots.text = script_language[MenuText.BotCount];
        label_horses.text = script_language[ShelfText.Horses];
        label_catapults.text = script_language[ShelfText.Catapults];
        if (sc_menu_window.Captioned(but_play, script_language[MenuText.Play]))
        {
            Play();
        }
    }

    /// <summary>An empty name, if it were kept, would bar joining and the way back to this page.</summary>
    protected override void OnDisable()
    {
        if (nameAtOpening is not null && string.IsNullOrWhiteSpace(script_menu.room_name))
        {
            script_menu.room_name = nameAtOpening;
        }
    }

    /// <summary>
    /// Copies the remaining choices before StartGame and SaveMainOptions, since the latter stores
    /// what the menu's fields hold.
    /// </summary>
    private void Play()
    {
        var menu = script_menu;
        menu.max_players = slider_maxplayers.value;
        (menu.bots, menu.max_bots) = (slider_maxbots.value, slider_maxbots.max);
        (menu.max_horses, menu.max_catapults) = (slider_horses.value, slider_catapults.value);
        (menu.landscape, menu.weather) = (drop_landscape.select_index, drop_weather.select_index);
        // Needs a list in drop_clan for every entry of current_clans, or the indexing throws.
        for (int slot = 0; slot < menu.current_clans.Length; slot++)
        {
            // With clans 3 and 5 on offer, index 1 stores 5, while -1 is out of range and stores
            // 0.
            menu.current_clans[slot] = menu.OfferedClans.ElementAtOrDefault(drop_clan[slot].select_index);
        }

        menu.StartGame();
        menu.SaveMainOptions();
    }
}
