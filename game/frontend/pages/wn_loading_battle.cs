namespace Drel;

/// <summary>The card that tells what a battle holds while its scene is loaded.</summary>
public class wn_loading_battle : sc_window
{
    public ResourcesSprites fon_images = new();
    public UiImage img_fon;
    public UiImage img_map;
    public UiImage img_mod;

    // Marks of what is forbidden.
    public UiImage img_aim;
    public UiImage img_bows;
    public UiImage img_crossbows;

    public UiText txt_map;
    public UiText txt_mod;
    public UiText txt_players;
    public UiText txt_bots;
    public UiText txt_horses;
    public UiText txt_catapults;
    public UiText[] txt_clan = [];
    public ui_edit[] ui_edits = [];

    public override void Activate()
    {
        foreach (var edit in ui_edits)
        {
            edit.UpdateUI();
        }

        var battle = script_menu.loading_info;
        img_aim.Enabled = !battle.aim;
        img_bows.Enabled = img_crossbows.Enabled = !battle.bows;
        img_fon.Sprite = fon_images.LoadAsync(Rand.Range(0, fon_images.Lenght()));
        img_map.Sprite = script_info_simple.map[battle.map].res_image.GetSprite();
        img_mod.Sprite = script_info_simple.game_mod[battle.game_mod].res_image.GetSprite();
        txt_map.Text = battle.map_name;
        txt_mod.Text = language.game_mod[battle.game_mod];
        (txt_players.Text, txt_bots.Text, txt_horses.Text, txt_catapults.Text) = battle.Counts(language);
        foreach (var (number, line) in battle.clan.Zip(txt_clan))
        {
            var clan = script_info_simple.clan[number];
            line.Text = language.clan_name[clan.name_index];
            line.Color = WindowKit.OnParchment(clan.color);
        }
    }
}

/// <summary>The choice of the world that a campaign is played in.</summary>
public class wn_global_game_mods : sc_window
{
    public void Play(int _index)
    {
        script_info_simple.current_mod = script_menu.mods[_index].mod;
        script_menu.OpenWindow(sc_main_menu.EnumMenuWindow.save_slot);
    }
}

/// <summary>A menu window that is all layout.</summary>
public class wn_global_mods : sc_window;
