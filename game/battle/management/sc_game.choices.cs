// Which window a player who waits for his soldier has before him: the soldiers' choice or the shop.
public partial class sc_game
{
    /// <summary>Keeps the unit or shop window before a local player who has a choice to make.</summary>
    private void OfferChoiceWindows()
    {
        bool wasBuying = isBuying;
        isBuying = round_condition == EnumRoundCondition.buy && game_mod == EnumGameMod.Standard;
        if (!script_windows.Alive() || !player_info.Alive() || player_info.script_man.Alive() || player_info.team < 0)
        {
            return;
        }

        var open = script_windows.current_window;
        if (wasBuying && round_condition == EnumRoundCondition.play && open is not (EnumWindow.units or EnumWindow.shop))
        {
            EnterRound();
            return;
        }

        bool mayRespawn = round_condition == EnumRoundCondition.play && game_mod.HasRespawn && player_info.ready;
        if (!(mayRespawn || isBuying) || script_windows.IsPlayersOwn)
        {
            return;
        }

        // Without a coin there is nothing to do in the shop, but whoever spends his last one there stays.
        bool hasShop = game_mod is EnumGameMod.Standard or EnumGameMod.Dynamic;
        if (!hasShop || !player_info.chosen || player_info.money < 1 && open != EnumWindow.shop)
        {
            if (open != EnumWindow.units)
            {
                OpenUnitsWindow();
            }
        }
        else if (!player_info.buyed && open != EnumWindow.shop)
        {
            OpenShopWindow();
        }
    }

    /// <summary>Whoever writes or sets something as the round begins takes the field all the same, with what he considered last.</summary>
    private void EnterRound()
    {
        OfferWindow(EnumWindow.none);
        LoadModUnits();
        if (!player_info!.chosen && player_units.Count > 0)
        {
            int row = ConsideredRow;
            SetPIUnit(player_units[row].clan, player_units[row].type, row);
        }

        if (player_info.chosen)
        {
            SpawnMe();
        }
    }
}
