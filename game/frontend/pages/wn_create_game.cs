namespace Drel;

/// <summary>The last page before a quick battle or a new room: sides, numbers, rules and weather.</summary>
public class wn_create_game : sc_window
{
    public UiSlider slider_maxplayers;
    public UiSlider slider_maxbots;
    public UiSlider slider_horses;
    public UiSlider slider_catapults;
    public UiDropDown dropdown_landscape;
    public UiDropDown dropdown_weather;

    /// <summary>One for each team slot.</summary>
    public ui_drop_down_controller[] dropdown_clan = [];
    public UiToggle toggle_bows;
    public UiToggle toggle_aim;

    public override void Activate()
    {
        var menu = script_menu;
        slider_maxbots.Max = Lobby.MostBots(menu);
        slider_maxplayers.Value = menu.max_players;
        slider_maxbots.Value = menu.bots;
        slider_horses.Value = menu.max_horses;
        slider_catapults.Value = menu.max_catapults;
        toggle_bows.IsOn = menu.bows;
        toggle_aim.IsOn = menu.aim;
        FieldChoices.Show(menu, dropdown_landscape, dropdown_weather);
        LoadClans();
    }

    /// <summary>Lists the mode's clans. A slot keeps its clan if that is among them; otherwise each begins with another.</summary>
    public void LoadClans()
    {
        int[] offered = script_menu.OfferedClans;
        var clans = Array.ConvertAll(offered, number => script_info_simple.clan[number]);
        for (int slot = 0; slot < dropdown_clan.Length; slot++)
        {
            var list = dropdown_clan[slot];
            list.element.Clear();
            foreach (var clan in clans)
            {
                list.AddElement(WindowKit.OnParchment(clan.color));
            }

            int kept = Array.IndexOf(offered, script_menu.current_clans.ElementAtOrDefault(slot));
            list.dropdown.Value = kept >= 0 ? kept : slot;
            list.dropdown.SetOptions(clans.Select(clan => language.clan_name[clan.name_index]));
            list.UpdateDropDown();
        }
    }

    /// <summary>The clan chosen for a team slot; 0 where the map has no place for that team.</summary>
    public int ClanOf(int slot) => slot < dropdown_clan.Length && slot < script_menu.ChosenMap.teams
        ? script_menu.OfferedClans.ElementAtOrDefault(dropdown_clan[slot].dropdown.Value)
        : 0;

    public void Play()
    {
        var menu = script_menu;
        menu.max_players = (int)slider_maxplayers.Value;
        menu.bots = (int)slider_maxbots.Value;
        menu.max_bots = (int)slider_maxbots.Max;
        menu.max_horses = (int)slider_horses.Value;
        menu.max_catapults = (int)slider_catapults.Value;
        menu.bows = toggle_bows.IsOn;
        menu.aim = toggle_aim.IsOn;
        menu.landscape = dropdown_landscape.Value;
        menu.weather = dropdown_weather.Value;
        for (int slot = 0; slot < menu.current_clans.Length; slot++)
        {
            menu.current_clans[slot] = ClanOf(slot);
        }

        menu.StartGame();
        menu.SaveMainOptions();
    }
}
