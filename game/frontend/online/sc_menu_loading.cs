/// <summary>The card that tells what a battle holds while its scene is loaded, in its immediate form.</summary>
public class sc_menu_loading : Component, IMenuWindow
{
    public sc_main_menu script_menu;
    public gui_label label_map;
    public gui_label label_game_mod;

    // Marks of what is forbidden.
    public gui_label label_bows;
    public gui_label label_crossbows;

    public gui_box label_players;
    public gui_box label_bots;
    public gui_box label_horses;
    public gui_box label_catapults;
    public gui_list_simple list_clans;

    public void Activate()
    {
        var (battle, texts, lists) = (script_menu.loading_info, script_menu.language, script_menu.script_info_simple);
        label_bows.Enabled = label_crossbows.Enabled = !battle.bows;
        (label_map.text, label_map.texture) = (texts.map[battle.map], lists.map[battle.map].res_image.GetSprite());
        label_game_mod.text = texts.game_mod[battle.game_mod];
        label_game_mod.texture = lists.game_mod[battle.game_mod].res_image.GetSprite();
        (label_players.text, label_bots.text, label_horses.text, label_catapults.text) = battle.Counts(texts);
        list_clans.Reset();
        foreach (var clan in battle.clan.Select(number => lists.clan[number]))
        {
            list_clans.element.Add(new ClassGLS { text = texts.clan_name[clan.name_index], color = WindowKit.OnWood(clan.color) });
        }
    }
}
