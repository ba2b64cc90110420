/// <summary>The outfit of one of the player's own kinds of soldier, chosen from the whole catalogue within a budget.</summary>
public class gwn_cs_inventory : DressingWindow
{
    public gui_label lab_max_money;
    public gui_label lab_end_money;
    public gui_label lab_unit_money;
    public gui_bar bar_money;

    /// <summary>The budget of each kind before any was bought, by the number of its template.</summary>
    public int[] max_moneys = [];

    /// <summary>What the outfit is worth, and what it may be worth.</summary>
    public int money;
    public int max_money;

    public override void Activate()
    {
        int kind = script_global_windows.create_solder_type;
        script_global_windows.inventory_type = EnumGwnInventoryType.shop;
        unit = script_info.clan[0].units[kind];
        max_money = max_moneys[kind] + script_info.max_price_level * (max_moneys[kind] / 5);
        ShowStage();
        ShowFigure();
        Activate2();
        CalculateMoney();
        SetItem(new ClassInventoryItem());
    }

    /// <summary>Lays out all that fits the highlighted slot, dearest first.</summary>
    public void Activate2()
    {
        inventory.Reset();
        inventory.SetObjects(Functions.ReturnInvetoryItem(script_info_simple.armor[current_inventory].value, 100, 100), null, true);
        inventory.Sort();
        inventory.SelectObject();
    }

    public void CalculateMoney()
    {
        money = unit.armor.Sum(slot => script_info.objects[slot.value[0]].price);
        (bar_money.count_0, bar_money.count_1, bar_money.text) = (max_money, money, $"{money} / {max_money}");
        int cost = money / 100 + unit.price_index * unit.level * script_info.info.create_solder_price;
        lab_unit_money.text = sc_language.Pair(sc_language.Capital(language[CampaignText.SoldierCost]), cost);
        lab_max_money.text = sc_language.Pair(sc_language.Capital(language[TradeText.Budget]), max_money);
        lab_end_money.text = sc_language.Pair(sc_language.Capital(language[TradeText.BudgetLeft]), max_money - money);
    }

    /// <summary>The most that a piece in the highlighted slot may cost: the piece that it replaces is given back.</summary>
    public int Room() => max_money - money + script_info.objects[unit.armor[current_inventory].value[0]].price;

    protected override void OpenSlot(int slot)
    {
        base.OpenSlot(slot);
        Activate2();
    }

    protected override void PutOn(ClassInventoryItem item)
    {
        if (!script_global_windows.Refuses(Room() < script_info.objects[item.index].price, HintText.RaiseTheMost))
        {
            Wear(item.index);
        }
    }

    protected override void TakeOff() => Wear(0);

    private void Wear(int number)
    {
        unit.SetItemIndex(current_inventory, number);
        ShowFigure();
        CalculateMoney();
        SetItem(unit.item[current_inventory]);
        audio_effect.Play();
    }
}
