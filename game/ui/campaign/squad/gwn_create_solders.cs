/// <summary>The player's own kinds of soldiers: the way to their equipment, to their recruits, and to a larger budget.</summary>
public class gwn_create_solders : PolledWindow, ICampaignWindow
{
    public gui_button2 button_back;
    public gui_button2 button_edit;
    public gui_button2 button_recruit;
    public gui_button2 button_up_level;
    public gui_label lab_money;
    public gui_label lab_info;
    public gui_label lab_up_level;
    public gui_label lab_price;
    public gui_list list;
    public UiRect up_level;

    /// <summary>The price of one step of the budget, and how many steps there are.</summary>
    public int price = 30000;
    public int max_price_level = 5;

    /// <summary>The template of the chosen row; the first of the clan is the player himself.</summary>
    public int ChosenKind => list.select_num + 1;

    private bool BudgetCanGrow => script_info.max_price_level < max_price_level;

    public void Activate()
    {
        var own = script_info.clan[0];
        list.names = [.. own.units.Skip(1).Select(kind => sc_language.Join(language.unit_type[(int)kind.soldier_type], "-", own.nation))];
        up_level.Entity.Active = BudgetCanGrow;
    }

    protected override void OnFrame()
    {
        lab_money.text = $"{script_info.money}";
        lab_price.text = sc_language.Pair(language[TradeText.Price], price);
        lab_info.text = language[CampaignText.TooManyOwnSoldiers];
        lab_up_level.text = language[CampaignText.RaiseTheMost];
        button_back.text = language.Back;
        button_edit.text = language[TradeText.Edit];
        button_recruit.text = language[TownText.Recruit];
        button_up_level.text = language[CampaignText.Upgrade];

        if (WindowKit.TakePress(button_back))
        {
            script_windows.Back();
        }
        else if (WindowKit.TakePress(button_edit))
        {
            Edit();
        }
        else if (WindowKit.TakePress(button_recruit))
        {
            Recruit();
        }
        else if (WindowKit.TakePress(button_up_level) && BudgetCanGrow)
        {
            RaiseBudget();
        }
    }

    private void Edit()
    {
        (script_windows.create_solder_type, script_windows.body_screen_interior) = (ChosenKind, Backdrop.Street);
        script_windows.OpenWindow(EnumGWN.inventory_create_solders, true);
    }

    private void Recruit()
    {
        var town = script_windows.unit_1.FirstOrDefault();
        if (!town.Alive() || !town.script_build.Alive() || town.script_build.my_soldiers is not { unit.Count: > 0 } pool)
        {
            script_windows.Notify(MessageText.NoVolunteers);
            return;
        }

        script_windows.OpenUnits(EnumGwnTypeUnits.tavern, pool, pool.unit, script_info.info.create_solder_price, Backdrop.Street);
    }

    private void RaiseBudget()
    {
        if (script_windows.LacksMoney(price))
        {
            return;
        }

        script_info.max_price_level++;
        up_level.Entity.Active = BudgetCanGrow;
        script_windows.script_game.AddMoney(-price, false);
        Input.HearsDoubleClick = false;
    }
}
