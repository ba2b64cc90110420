/// <summary>
/// Numbers the windows by position, from none = 0 to menu_options = 14, so a name inserted midway
/// shifts the later ones.
/// </summary>
public enum EnumWindow { none, level, button_opt, player_list, winner, units, chat, shop, dialog, menu, fight_loss, fight_soldiers, vote, custom_battle, menu_options }
