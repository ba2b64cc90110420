/// <summary>Every clan, and whom the chosen one is at war with.</summary>
public class gwn_clans : PolledWindow, ICampaignWindow
{
    public gui_button2 button_back;
    public gui_list_box list_0;
    public gui_list_box list_1;
    public gui_box label_0;

    /// <summary>
    /// Looked up anew at each use, so it follows the selection. It counts on list_0 having a chosen
    /// row, as ClanRows.Chosen gives null for an empty list.
    /// </summary>
    private ClassClan Chosen => ClanRows.Chosen(list_0, script_info)!;

    /// <summary>
    /// The first list is filled first because LoadEnemies reads the chosen clan from it.
    /// </summary>
    public void Activate()
    {
        ClanRows.Fill(list_0, script_info.GetAllClans(false));
        LoadEnemies();
    }

    /// <summary>
    /// Rebuilds the second list for the chosen clan, then clears the flag so that OnFrame does not
    /// rebuild it on every frame.
    /// </summary>
    public void LoadEnemies()
    {
        ClanRows.Fill(list_1, script_info.GetAllClans(false).Where(other => script_info.IsClanWar(Chosen, other)));
        script_windows.select_list_0 = false;
    }

    protected override void OnFrame()
    {
        button_back.text = language.Back;
        label_0.text = sc_language.Join(Chosen.name_text, language[CampaignText.IsAtWarWith]);
        if (script_windows.select_list_0)
        {
            LoadEnemies();
        }

        if (WindowKit.TakePress(button_back))
        {
            script_windows.Back();
        }
    }
}

/// <summary>Every clan, and what the chosen one thinks of each other.</summary>
public class gwn_respect_clans : PolledWindow, ICampaignWindow
{
    public gui_button2 button_back;
    public gui_list_box list_0;
    public gui_list_bar list_1;

    public void Activate()
    {
        ClanRows.Fill(list_0, script_info.GetAllClans(false));
        // The row of clan 0 shows name in place of name_text; its index stays the same, so
        // choosing it still finds the clan.
        list_0.element.Find(row => row.index == 0)?.name = script_info.clan[0].name;
        LoadEnemies();
    }

    /// <summary>
    /// Each bar holds the chosen clan's respect for another clan, so the whole list has to be
    /// rebuilt when the choice changes.
    /// </summary>
    public void LoadEnemies()
    {
        var chosen = ClanRows.Chosen(list_0, script_info)!;
        list_1.Reset();
        list_1.element.AddRange(script_info.GetAllClans(false).Where(other => other != chosen).Select(other => new ClassGUIListBar
        {
            name = other.name_text,
            _color = WindowKit.OnWood(other.color),
            icon = ClanRows.Arms(other.index),
            bar_count_0 = 100,
            bar_count_1 = script_info.GetRelation(chosen.index, other.index).respect,
        }));
        script_windows.select_list_0 = false;
    }

    protected override void OnFrame()
    {
        button_back.text = language.Back;
        if (WindowKit.TakePress(button_back))
        {
            script_windows.Back();
        }

        if (script_windows.select_list_0)
        {
            LoadEnemies();
        }
    }
}

/// <summary>Buys the good will of a clan at peace.</summary>
public class gwn_respect_clans_menu : PolledWindow, ICampaignWindow
{
    private const int Thousand = 1000;
    /// <summary>
    /// Also half the length of the bar, which is shifted so that -100 falls on 0: a respect of -40
    /// fills 60 of 200.
    /// </summary>
    private const int BestRespect = 100;

    public gui_button2 button_back;
    public gui_button2 button_pay;
    public gui_label lab_money;
    public gui_label lab_money2;
    public gui_box lab_pay;

    /// <summary>The gift in thousands.</summary>
    public gui_slider slider_money;
    public gui_list_box list_0;
    public gui_bar bar_respect;
    public ClassClan? current_clan;

    /// <summary>The least that the gift improves the relation by.</summary>
    public int LeastGain => (int)(slider_money.value * 0.7f);

    /// <summary>
    /// With no clan at peace current_clan is null, the bar is hidden and a press on the pay button
    /// comes to nothing.
    /// </summary>
    public void Activate()
    {
        ClanRows.Fill(list_0, ClanRows.AtPeace(script_info));
        current_clan = ClanRows.Chosen(list_0, script_info);
        bar_respect.Enabled = current_clan is not null;
    }

    protected override void OnFrame()
    {
        button_back.text = language.Back;
        button_pay.text = language[CampaignText.PayOut];
        lab_pay.text = language[CampaignText.PaymentSize];
        lab_money2.text = language[CampaignText.PaymentAmount];
        lab_money.text = (slider_money.value * Thousand).ToString();
        bool pays = WindowKit.TakePress(button_pay);
        if (current_clan is not null)
        {
            // Read on each frame, so the bar shows the effect of a gift on the next one.
            int respect = script_info.GetRelation(script_info.GetPlayerClanIndex(), current_clan.index).respect;
            bar_respect._color = gui_list_bar.ColorOf(respect);
            (bar_respect.count_0, bar_respect.count_1, bar_respect.text) = (2 * BestRespect, respect + BestRespect, respect.ToString());
            if (pays)
            {
                Pay(current_clan, slider_money.value, respect);
            }
        }

        if (WindowKit.TakePress(button_back))
        {
            script_windows.Back();
        }

        // Handled last, so a payment in this frame goes to the clan whose respect was read above.
        if (list_0.select)
        {
            (current_clan, list_0.select) = (ClanRows.Chosen(list_0, script_info), false);
        }
    }

    /// <summary>
    /// A slider at 5 costs 5000 and draws the gain from Rand.Range(3, 5), as 3.5 is cut to 3.
    /// Nothing is paid or gained when the money is short or respect has reached 100.
    /// </summary>
    private void Pay(ClassClan clan, int thousands, int respect)
    {
        if (!script_windows.LacksMoney(thousands * Thousand) && respect < BestRespect)
        {
            script_game.AddClanRespect(script_info.GetPlayerClanIndex(), clan.index, Rand.Range(LeastGain, thousands));
            script_game.AddMoney(-thousands * Thousand, true);
            Input.HearsDoubleClick = false;
        }
    }
}

/// <summary>Clans as the rows of the diplomacy windows' lists.</summary>
public static class ClanRows
{
    /// <summary>
    /// The picture is found by the number that ArmsOf gives for the clan, not by the clan's own
    /// index.
    /// </summary>
    public static Texture? Arms(int clan) => Resources.Load<Texture>($"arms/{sc_info.instance.ArmsOf(clan)}");

    /// <summary>
    /// Each row keeps its clan's index, which Chosen needs because a row's position can differ from
    /// it once clans are filtered. The sequence is enumerated after Reset, so it must not depend on
    /// the list being filled; gwn_clans filters by list_0 while it fills list_1.
    /// </summary>
    public static void Fill(gui_list_box list, IEnumerable<ClassClan> clans)
    {
        list.Reset();
        list.element.AddRange(clans.Select(clan => new ClassGUIList
        {
            name = clan.name_text,
            index = clan.index,
            _color = WindowKit.OnWood(clan.color),
            icon = Arms(clan.index),
        }));
    }

    /// <summary>The clan of the chosen row; none in an empty list.</summary>
    public static ClassClan? Chosen(gui_list_box list, sc_info info) =>
        list.element.ElementAtOrDefault(list.select_num) is { } row ? info.clan[row.index] : null;

    /// <summary>The other realms that hold land and are at peace with the player's.</summary>
    public static IEnumerable<ClassClan> AtPeace(sc_info info)
    {
        int own = info.GetPlayerClanIndex();
        // The player's own clan is ruled out first, so its relation to itself is never asked for.
        // The query is lazy and runs when Fill goes through it.
        return info.GetClans(true).Where(
            clan => clan.index != own && info.GetRelation(own, clan.index).state == EnumClanRespectType.Peace);
    }
}
