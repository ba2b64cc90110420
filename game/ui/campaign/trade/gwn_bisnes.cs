/// <summary>Sells, once in each town, a share in each of its trades.</summary>
public class gwn_bisnes : PolledWindow, ICampaignWindow
{
    public gui_button2 button_back;
    public gui_button2 button_buy;
    public gui_label lab_name;
    public gui_label lab_money;
    public gui_label lab_price;
    public gui_label lab_profit;
    public gui_inventory_simple inv_bisnes;
    public sc_global_build script_build;

    public bool ChosenIsOwned => script_build.old_buisness[inv_bisnes.select_num];

    public void Activate()
    {
        script_build = script_windows.global_unit_1.script_build!;
        foreach (var (kind, entry) in inv_bisnes.objects.Index())
        {
            entry.price = script_game.bisnes[kind].price;
            entry.text_0 = script_build.old_buisness[kind] ? language[CampaignText.Bought] : "";
        }

        Describe(inv_bisnes.select_num);
    }

    protected override void OnFrame()
    {
        if (inv_bisnes.select)
        {
            Describe(inv_bisnes.select_num);
        }

        if (WindowKit.TakePress(button_buy))
        {
            Buy(inv_bisnes.select_num);
        }

        lab_money.text = Phrases.Of($"{script_info.money}");
        if (WindowKit.TakePress(button_back))
        {
            script_windows.Back();
        }
    }

    private void Describe(int kind)
    {
        inv_bisnes.select = false;
        lab_name.text = language.gwn_bisnes[kind];
        lab_price.text = sc_language.Pair(sc_language.Capital(language[TradeText.Price]), script_game.bisnes[kind].price);
        lab_profit.text = sc_language.Pair(sc_language.Capital(language[TradeText.Profit]), script_game.bisnes[kind].profit);
    }

    private void Buy(int kind)
    {
        int price = script_game.bisnes[kind].price;
        if (ChosenIsOwned || script_windows.LacksMoney(price))
        {
            return;
        }

        script_build.old_buisness[kind] = true;
        script_game.AddMoney(-price, true);
        Activate();
    }
}

/// <summary>The five premises of a town in which the player may run a production.</summary>
public class gwn_buisnes_empty : sc_window
{
    public UiText[] button_texts = [];

    public ClassBuildBuisnes[] Premises => script_global_windows.global_unit_1.script_build!.create_buisness;

    public override void Activate()
    {
        foreach (var (text, slot) in button_texts.Zip(Premises))
        {
            text.Text = slot.type < 1
                ? $"<< {language[CampaignText.Empty]} >>"
                : language.gwn_bisnes[script_info.buisnese_create[slot.type].name_index];
        }
    }

    public void ButtonPressed(int _index)
    {
        script_global_windows.buisnese_index = _index;
        script_global_windows.OpenWindow(EnumGWN.menu_create_bisnes, true);
    }
}
