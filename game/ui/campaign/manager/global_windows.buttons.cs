using Oathfield.Campaign;

/// <summary>The buttons of the map's head-up display, by the number that each hands to <see cref="global_windows.Button"/>.</summary>
public enum HeadUpButton
{
    Menu,
    Map,
    Squad,
    States,
    Inventory,
    Player,
    Save,
    Title,
    Task,
    Shop,
}

// The head-up buttons, the actions that wait for a yes, the rate prompt and hints.
public partial class global_windows
{
    // Values of `apply_index`.
    public const int ClaimCrown = 4;
    public const int Abdicate = 5;
    public const int ClaimCommand = 6;
    public const int ResignCommand = 7;
    public const int Besiege = 8;
    public const int AwaitAssault = 9;
    public const int LeaveCampaign = 10;

    private const int King = ClassGlobalMapUnit.KingTitle;
    private const int Warlord = ClassGlobalMapUnit.WarlordTitle;

    /// <summary>The standing that the lords of the player's clan ask of one who would lead them.</summary>
    public int BackingNeeded => Math.Min(10 * script_info.clan[script_info.player_global_unit.clan].unit.Count, 1000);

    public void Button(int _button)
    {
        switch ((HeadUpButton)_button)
        {
            case HeadUpButton.Menu:
                OpenWindow(EnumGWN.menu, true);
                break;
            case HeadUpButton.Map:
                OpenMap(Drel.wn_global_map.EnumMod.Map);
                break;
            case HeadUpButton.Squad:
                global_unit = script_info.player_global_unit;
                OpenWindow(EnumGWN.menu_squad, true);
                break;
            case HeadUpButton.States:
                OpenWindow(EnumGWN.clans, true);
                break;
            case HeadUpButton.Inventory:
                shop_sale = false;
                OpenWindow(EnumGWN.menu_inventory, true);
                break;
            case HeadUpButton.Player:
                OpenWindow(EnumGWN.player, true);
                break;
            case HeadUpButton.Save:
                SaveSoon();
                break;
            case HeadUpButton.Title:
                OpenTitle();
                break;
            case HeadUpButton.Task when script_info.save_info.task_info.Length == 0:
                OpenInfo(language[MessageText.NoTask], "", false);
                break;
            case HeadUpButton.Task:
                script_game.ShowTask();
                break;
            case HeadUpButton.Shop:
                OpenWindow(EnumGWN.menu_shop, true);
                break;
        }
    }

    public void CheckTask() => WindowKit.ShowObjectOf(global_input.rect_transform_task, script_info.save_info.task_info.Length > 0);

    public void LoadRate() => (rated, rate) = (Prefs.Has(rate_key), Prefs.GetInt(rate_key));

    public void Rated()
    {
        LoadRate();
        if (rate < script_info.game_info.rate_min)
        {
            script_info.game_info.rate_time = script_info.game_info.rate_time_max;
        }
    }

    public void Help(HintText hint, bool offerMoney = false) => Help((int)hint, offerMoney);

    /// <summary>Shows a row of `gwn_help_simple`; with <paramref name="_money"/> it offers money for an advert, if there is one.</summary>
    public void Help(int _num, bool _money)
    {
        bool offer = _money && M_Ads.sc_ads.instance.Alive() && M_Ads.sc_ads.instance.RewardedAdIsReady() && App.NetworkReachable;
        if (HintsPopUp)
        {
            (offer ? window_help_simple_money : window_help_simple).Open(language.gwn_help_simple[_num]);
        }
        else
        {
            ShowHintLine(offer ? help_simple_money : help_simple, _num, "");
        }
    }

    public void Help(string _text)
    {
        if (HintsPopUp)
        {
            window_help_simple.Open(_text);
            return;
        }

        ShowHintLine(help_simple, 0, _text);
        WindowKit.PlayOwnSound(help_simple.Get<gwn_help_simple>()!);
    }

    /// <summary>Shows a text with up to two symbols replaced.</summary>
    public void Help(string _text, string _r_text_0, string _r_symbol_0, string _r_text_1, string _r_symbol_1)
    {
        Help(Replace(Replace(_text, _r_symbol_0, _r_text_0), _r_symbol_1, _r_text_1));

        static string Replace(string text, string symbol, string by) => symbol == "" || by == "" ? text : text.Replace(symbol, by);
    }

    public void HelpClose()
    {
        help_simple.Active = help_simple_money.Active = false;
        (help_simple_index, help_simple_text, help) = (0, "", false);
    }

    private bool HintsPopUp => window_num <= (int)EnumGWN.menu || window[window_num].UI;

    private void ShowHintLine(Entity line, int row, string text)
    {
        HelpClose();
        line.Active = true;
        (help_simple_index, help_simple_text, help) = (row, text, true);
    }

    private void OpenTitle()
    {
        var player = script_info.player_global_unit;
        if (player.king is not (King or Warlord))
        {
            AskForCommand();
        }
        else if (script_info.clan[player.clan].building.Count == 0)
        {
            OpenInfo(language[MessageText.NoHoldings], language.realm_hints[RealmHint.FoundState], false);
        }
        else
        {
            OpenWindow(player.king == King ? EnumGWN.menu_king : EnumGWN.menu_warlord, true);
        }
    }

    private void AskForCommand()
    {
        if (script_info.fame < script_info.info_warlord_fame)
        {
            Refuse(MessageText.NeedFame, script_info.info_warlord_fame);
        }
        else if (script_info.respect < script_info.info_warlord_respect)
        {
            Refuse(MessageText.NeedRespect, script_info.info_warlord_respect);
        }
        else if (script_info.lord_support < BackingNeeded)
        {
            Refuse(MessageText.NeedSupport, BackingNeeded);
        }
        else
        {
            Ask(MessageText.AskCommand, ClaimCommand);
        }

        void Refuse(MessageText row, int needed) => OpenInfo(
            $"{language[row]} {Functions.GetColorText($"{needed}", Color.Green)}", language.realm_hints[RealmHint.Rise], false);
    }

    private void ShowKingButton()
    {
        if (button_king_ui.Alive() && button_king_ui.Entity.FindBelow("Icon") is var icon && icon.Alive())
        {
            icon.Get<UiImage>()!.Sprite = icons_but_king[script_info.player_global_unit.king == King ? 1 : 0];
        }
    }

    private void CarryOutConfirmed()
    {
        // Other actions belong to the windows that asked.
        if (!apply || apply_index is < ClaimCrown or > LeaveCampaign)
        {
            return;
        }

        int action = apply_index;
        (apply, apply_index) = (false, 0);
        var player = script_game.script_unit;
        switch (action)
        {
            case ClaimCrown:
                script_info.SetKing(player, King);

                // Nobody can hold him to an order any more.
                script_game.ResetTask();
                Notify(MessageText.Crowned);
                break;
            case Abdicate:
                script_info.ResetClanTribute();
                script_info.SetKing(player, ClassGlobalMapUnit.NoTitle);
                break;
            case ClaimCommand:
                script_info.SetKing(player, Warlord);
                Notify(MessageText.CommandGiven);
                break;
            case ResignCommand:
                script_info.SetKing(player, ClassGlobalMapUnit.NoTitle);
                break;
            case Besiege:
                SiegeCamp();
                break;
            case AwaitAssault:
                script_game.script_unit_move.Hide(true, global_unit_1);
                break;
            case LeaveCampaign:
                gwn_menu.LeaveForMainMenu();
                break;
        }
    }

    private void CountDownToRating()
    {
        if (!script_game.Alive() || script_game.pause || script_info.game_info is not { rate_time: > 0 } wait || rate >= wait.rate_min)
        {
            return;
        }

        wait.rate_time -= script_game.DeltaTime;
        if (wait.rate_time > 0)
        {
            return;
        }

        wait.rate_time = wait.rate_time_max;
        OpenWindow(EnumGWN.rate_app, true);
    }
}
