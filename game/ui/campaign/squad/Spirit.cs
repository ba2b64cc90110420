/// <summary>The army's fighting spirit and stamina, with the ways to raise them.</summary>
public class gwn_squad : PolledWindow
{
    public gui_button2 button_back;
    public gui_button2 button_spirit;
    public gui_button2 button_stamina;
    public gui_bar bar_spirit;
    public gui_bar bar_stamina;
    public gui_label lab_spirit;
    public gui_label lab_stamina;
    public gui_label lab_money;

    protected override void OnFrame()
    {
        button_back.text = language.Back;
        button_spirit.text = language[CampaignText.BoostSpirit];
        button_stamina.text = language[CampaignText.SetUpCamp];
        lab_money.text = $"{script_info.money}";
        lab_spirit.text = language[ReportText.Spirit];
        lab_stamina.text = language[ReportText.Stamina];
        button_spirit.Enabled = script_info.GetDifficultyClass().squad_fight_spirit;
        Fill(bar_spirit, script_info.spirit);
        Fill(bar_stamina, script_info.ShownStamina);

        if (WindowKit.TakePress(button_spirit))
        {
            script_windows.OpenWindow(EnumGWN.up_spirit, true);
        }
        else if (WindowKit.TakePress(button_stamina))
        {
            script_windows.OpenWindow(EnumGWN.menu_camp, true);
        }
        else if (WindowKit.TakePress(button_back))
        {
            script_windows.Back();
        }
    }

    private static void Fill(gui_bar bar, int value) =>
        (bar.text, bar.count_1, bar.count_0) = ($"{value}/{sc_info.FullScale}", value, sc_info.FullScale);
}

/// <summary>Buys fighting spirit. The men tire of a treat: each time it cheers them less.</summary>
public class gwn_spiritup : PolledWindow
{
    public gui_button2 button_back;
    public gui_button2 button_buy;
    public gui_label lab_money;
    public gui_label lab_spirit;
    public gui_inventory_simple inventory;

    /// <summary>What each offer's gain is divided by; it grows with every purchase until the map is left.</summary>
    public int[] type = [];

    protected override void OnFrame()
    {
        int offer = inventory.select_num;
        int price = inventory.objects[offer].price;

        // On the easy difficulties the spirit stands still, and above its full height nothing rises.
        bool canRise = script_info.GetDifficultyClass().squad_fight_spirit && script_info.spirit < sc_info.FullScale;
        int gain = type[offer] == 0 || !canRise ? 0 : price / 100 / type[offer];
        button_buy.Enabled = gain > 0;
        button_back.text = language.Back;
        button_buy.text = language[CampaignText.Use];
        lab_money.text = $"{script_info.money}";
        lab_spirit.text = sc_language.Join(language[ReportText.Spirit], " ", $"+{gain}");
        for (int i = 0; i < inventory.objects.Count; i++)
        {
            inventory.objects[i].text_0 = language.gwn_spirit[i];
        }

        if (WindowKit.TakePress(button_back))
        {
            script_windows.Back();
        }
        else if (WindowKit.TakePress(button_buy) && button_buy.Enabled)
        {
            Buy(offer, price, gain);
        }
    }

    private void Buy(int offer, int price, int gain)
    {
        if (script_windows.LacksMoney(price))
        {
            return;
        }

        script_game.AddSpirit(gain);
        script_game.AddMoney(-price, true);
        type[offer]++;
    }
}
