using Oathfield.Campaign;

/// <summary>Sets what other clans pay to the player's realm every week. They answer when the window is left.</summary>
public class gwn_tribute : PolledWindow, ICampaignWindow, IEscapeHandler
{
    public gui_button2 button_back;
    public gui_label lab_tribute;
    public gui_box lab_tribute_size;
    public gui_label lab_money;
    public gui_label lab_money2;
    public gui_label lab_info;
    public gui_slider slider_tribute;
    public gui_list_box list_0;

    /// <summary>Each clan's level when the window opened, and as it is set now.</summary>
    public int[] old_tribute = [];
    public int[] current_tribute = [];

    /// <summary>What one level of the chosen clan's tribute brings at most.</summary>
    public int profit;
    public ClassClan? current_clan;

    /// <summary>Some clan is asked for more than it pays.</summary>
    public bool IsRaised => current_tribute.Where((level, clan) => level > old_tribute[clan]).Any();

    public void Activate()
    {
        ClanRows.Fill(list_0, ClanRows.AtPeace(script_info).Where(clan => clan.tribute_my == 0));
        for (int i = 0; i < old_tribute.Length; i++)
        {
            current_tribute[i] = old_tribute[i] = script_info.clan[i].tribute;
        }

        (current_clan, profit, lab_tribute.text) = (null, 0, "");
        CalculateTribute();
    }

    public void CalculateTribute()
    {
        if (list_0.element.Count == 0)
        {
            return;
        }

        current_clan = ClanRows.Chosen(list_0, script_info)!;
        profit = current_clan.building.Sum(place => script_info.global_unit[place].profit / 100);
        list_0.select = false;
        slider_tribute.value = current_tribute[current_clan.index];
    }

    /// <summary>Cancels the chosen clan's tribute, or imposes the slider's.</summary>
    public void Tribute()
    {
        if (current_clan is null)
        {
            return;
        }

        current_tribute[current_clan.index] = current_clan.tribute = current_clan.tribute != 0 ? 0 : slider_tribute.value;
        CalculateTribute();
    }

    /// <summary>Leaving puts the new levels to the clans.</summary>
    public void Escape()
    {
        for (int i = 0; i < old_tribute.Length; i++)
        {
            script_info.clan[i].tribute = Settle(script_info.clan[i], old_tribute[i], current_tribute[i]);
        }

        script_windows.Back();
    }

    protected override void OnFrame()
    {
        button_back.text = language.Back;
        lab_info.text = language[CampaignText.ProfitGrowsWithPlaces];
        lab_money2.text = language[CampaignText.ExpectedProfit];
        lab_tribute_size.text = language[CampaignText.TributeSize];
        lab_money.text = (profit * slider_tribute.value).ToString();
        if (current_clan is not null)
        {
            bool taxed = (current_tribute[current_clan.index] = slider_tribute.value) != 0;
            lab_tribute.text = language[taxed ? CampaignText.PaysTribute : CampaignText.PaysNoTribute];
            lab_tribute.gui_style!.TextColor = WindowKit.OnWood(taxed ? Color.Red : Color.Green);
        }

        if (WindowKit.TakePress(button_back))
        {
            Escape();
        }

        if (list_0.select)
        {
            CalculateTribute();
        }
    }

    /// <summary>The clan takes a change well or badly; gives the level that it pays from now on.</summary>
    private int Settle(ClassClan clan, int before, int asked)
    {
        var own = script_info.GetPlayerClan();
        if (asked <= before)
        {
            if (asked < before)
            {
                script_game.AddClanRespect(own.index, clan.index, (before - asked) / 4);
            }

            return asked;
        }

        script_game.AddClanRespect(own.index, clan.index, -((asked - before) / 2 + 10));
        if (clan.building.Count <= own.building.Count && Rand.Range(0, 100) >= asked)
        {
            return asked;
        }

        script_game.AddDeclareWar(clan.index, own.index, WarReason.TributeImposed, "");
        return before;
    }
}

/// <summary>A stronger clan's demand for tribute.</summary>
public class gwn_tribute_aply : PolledWindow, IEscapeHandler
{
    /// <summary>Refuses.</summary>
    public gui_button2 button_back;
    public gui_button2 button_ok;
    public gui_label label;
    public gui_label lab_money;

    // The level, its weekly amount and who demands it; the campaign sets them before it opens the window.
    public int tribute;
    public int money;
    public int clan;

    /// <summary>Either answer has its price, so no key gives one.</summary>
    public void Escape()
    {
    }

    protected override void OnFrame()
    {
        button_back.text = language[CampaignText.Refuse];
        button_ok.text = language[CampaignText.Agree];
        lab_money.text = money.ToString();
        label.text = $"{script_info.clan[clan].name_text} {language[CampaignText.DemandsTribute]}";
        if (WindowKit.TakePress(button_back))
        {
            Refuse(script_info.GetPlayerClanIndex());
        }
        else if (WindowKit.TakePress(button_ok))
        {
            Agree(script_info.GetPlayerClanIndex());
        }
    }

    private void Refuse(int own)
    {
        script_windows.Back();
        if (Rand.OneIn(3))
        {
            script_game.DeclareWarSingle(clan, own, true, WarReason.TributeRefused, "", true);
        }
        else
        {
            script_game.AddClanRespect(own, clan, -Rand.Range(30, 60));
        }
    }

    private void Agree(int own)
    {
        script_windows.Close();
        script_game.AddClanRespect(own, clan, -Rand.Range(tribute / 4, tribute / 2));
        script_info.clan[clan].tribute_my = tribute;
    }
}
