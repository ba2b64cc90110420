// A row by its name, as in language[TownText.Market]. The names of each table's rows stand in the folder rows.
public partial class sc_language
{
    public string this[ArmyText row] => GetText(gwn_army, (int)row);

    public string this[BattleText row] => GetText(battle_labels, (int)row);

    public string this[ButtonText row] => GetText(menu_button, (int)row);

    public string this[CampaignText row] => GetText(gwn_other, (int)row);

    public string this[CaptionText row] => GetText(captions, (int)row);

    public string this[DiplomacyText row] => GetText(gwn_war, (int)row);

    public string this[EngineText row] => GetText(engines, (int)row);

    public string this[EntranceText row] => GetText(entrance, (int)row);

    public string this[FightText row] => GetText(fight, (int)row);

    public string this[GearText row] => GetText(inventory, (int)row);

    public string this[HintText row] => GetText(gwn_help_simple, (int)row);

    public string this[HudText row] => GetText(global_menu, (int)row);

    public string this[ItemText row] => GetText(object_name, (int)row);

    public string this[KingText row] => GetText(gwn_king, (int)row);

    public string this[LevelText row] => GetText(window_level, (int)row);

    public string this[MailText row] => GetText(gwn_mail, (int)row);

    public string this[MainMenuText row] => GetText(menu, (int)row);

    public string this[MapText row] => GetText(map_labels, (int)row);

    public string this[MenuText row] => GetText(menu_window, (int)row);

    public string this[MessageText row] => GetText(gwn_help, (int)row);

    public string this[NameText row] => GetText(unit_name, (int)row);

    public string this[OptionText row] => GetText(menu_options, (int)row);

    public string this[PauseText row] => GetText(game_menu, (int)row);

    public string this[ReportText row] => GetText(gwn_info, (int)row);

    public string this[SquadText row] => GetText(squads, (int)row);

    public string this[TownText row] => GetText(gwn_town, (int)row);

    public string this[TradeText row] => GetText(other, (int)row);

    public string this[WarningText row] => GetText(helpbox, (int)row);

    public string this[WorkshopText row] => GetText(gwn_create_buisnese, (int)row);

    public string this[LossText row] => GetText(gwn_town_loss, (int)row);

    public string this[ModeText row] => GetText(global_mod, (int)row);

    public string this[PageText row] => GetText(gwn_open_windows[(int)row / 100], (int)row % 100);

    public string this[PlaceText row] => GetText(map, (int)row);

    public string this[ShelfText row] => GetText(shop_objects[(int)row / 100], (int)row % 100);

    public string this[StatText row] => GetText(object_info, (int)row);

    public string this[WarReasonText row] => GetText(gwn_war_reason, (int)row);
}
