/// <summary>The ship yard: the port's ships beside the player's.</summary>
public class gwn_shop_ships : PolledWindow, ICampaignWindow, IEscapeHandler
{
    private const int Ships = (int)EnumInventoryType.Ships;

    /// <summary>
    /// The yard's share of its own price that it pays. Trade skill lowers both, so that a fleet never gains from port to port, nor
    /// from waiting for a day on which the skill counts for less.
    /// </summary>
    private const float SecondHand = 0.8f;

    public gui_button2 button_back;
    public gui_button2 button_buy;
    public gui_button2 button_sell;

    /// <summary>The port's ships, and the player's.</summary>
    public gui_inventory inventory_0;
    public gui_inventory inventory_1;
    public gui_label info;
    public gui_label lab_speed;
    public gui_label lab_capacity;
    public gui_label lab_money;

    /// <summary>The prices of the chosen ship of each grid.</summary>
    public gui_label lab_money1;
    public gui_label lab_money2;

    /// <summary>A player always keeps one ship.</summary>
    public bool CanSell => inventory_1.objects.Count > 1;

    private List<ClassInventoryItem> Stock => script_windows.shop_build.product[(int)EnumProduct.Ships].item;

    public void Activate()
    {
        script_info.ColculateInventoryMax();
        script_windows.inventory_type = EnumGwnInventoryType.shop;
        inventory_0.SetObjects(Functions.ReturnInvetoryItemCopy(Stock), script_windows.shop_build, true);
        inventory_0.Sort();
        inventory_0.SelectCurrentObject(true);
        inventory_1.SetObjects(script_info.GetInventory(Ships), script_windows.shop_build, true);
        inventory_1.objects.ForEach(ship => ship.price = (int)(SecondHand * ship.price));
        inventory_1.SelectCurrentObject(true);
        (inventory_0.objects.Count > 0 ? inventory_0 : inventory_1).SelectObject();
        script_info.ColculateShips();
        ShowFleet();
    }

    public void Escape()
    {
        script_info.ColculateShips();
        script_game.script_unit_move.CreateDefaultIcon();
        script_windows.Back();
    }

    protected override void OnFrame()
    {
        if (WindowKit.TakePress(button_buy) | inventory_0.TakeDoubleClick() && inventory_0.Chosen is { index: > 0 } offered)
        {
            Buy(offered);
        }

        if (WindowKit.TakePress(button_sell) | inventory_1.TakeDoubleClick() && CanSell && inventory_1.Chosen is { index: > 0 } own)
        {
            Sell(own);
        }

        lab_money.text = Phrases.Of($"{script_info.money}");
        lab_money1.text = Phrases.Of($"{inventory_0.Chosen?.price ?? 0}");
        lab_money2.text = Phrases.Of($"{inventory_1.Chosen?.price ?? 0}");
        if (script_windows.select_object)
        {
            Describe(script_windows.object_index);
        }

        if (WindowKit.TakePress(button_back))
        {
            Escape();
        }
    }

    private void Buy(ClassInventoryItem ship)
    {
        if (script_windows.LacksMoney(ship.price) || script_windows.LacksRoom(Ships))
        {
            return;
        }

        // The port remembers its ship, or a good trader could sell it at the market next door for more than he paid.
        ship.seller = script_windows.shop_build.script_unit.index;
        Stock.Remove(ship);
        script_info.AddInventory(Ships, ship);
        script_game.AddMoney(-ship.price, true);
        Activate();
        Input.HearsDoubleClick = false;
    }

    private void Sell(ClassInventoryItem ship)
    {
        script_info.GetInventory(Ships).Remove(ship);
        script_game.AddMoney(ship.price, true);
        Activate();
        Input.HearsDoubleClick = false;
    }

    private void ShowFleet()
    {
        string load = $"{script_info.player_global_unit.unit_count} / {script_info.overall_capacity}";
        lab_speed.text = sc_language.Pair(sc_language.Capital(language[TradeText.FleetSpeed]), $"{script_info.overall_speed:F1}");
        lab_capacity.text = sc_language.Pair(sc_language.Capital(language[TradeText.FleetCapacity]), load);
    }

    private void Describe(int ship)
    {
        script_windows.select_object = false;
        info.text = ship > 0 && script_info.objects[ship].info is [var speed, var capacity, ..]
            ? sc_language.Pair(language[StatText.Speed], speed) + "\n" + sc_language.Pair(language[TradeText.Capacity], capacity)
            : "";
    }
}

/// <summary>The older siege shop: three engines and fire projectiles at fixed prices.</summary>
public class gwn_shop_siege : PolledWindow, ICampaignWindow
{
    public const int FireProjectiles = 3;

    public gui_button2 button_back;
    public gui_button2 button_buy;
    public gui_button2[] button_siege = [];
    public gui_label lab_money;
    public gui_label lab_price;
    public gui_label lab_info;
    public int[] price = [];

    /// <summary>The catalogue number of each good.</summary>
    public int[] goods = [];

    /// <summary>The chosen good.</summary>
    public int index;

    public void Activate()
    {
        lab_info.text = language.gwn_siege_shop[index];
        lab_price.text = sc_language.Join(language[TradeText.Price], " ", $"{price[index]}");
        button_siege[FireProjectiles].text = $"{script_game.script_unit.fire_stone}";
        for (int i = 0; i < button_siege.Length; i++)
        {
            button_siege[i].select = i == index;
        }
    }

    protected override void OnFrame()
    {
        lab_money.text = Phrases.Of($"{script_info.money}");
        if (Array.FindIndex(button_siege, WindowKit.TakePress) is >= 0 and var pressed)
        {
            index = pressed;
            Activate();
        }

        if (WindowKit.TakePress(button_buy))
        {
            Buy();
        }

        if (WindowKit.TakePress(button_back))
        {
            script_windows.Back();
        }
    }

    private void Buy()
    {
        const int Engines = (int)EnumInventoryType.SiegeEngines;
        if (script_windows.LacksMoney(price[index]) || index != FireProjectiles && script_windows.LacksRoom(Engines))
        {
            return;
        }

        script_info.AddMoney(-price[index]);
        if (index == FireProjectiles)
        {
            Prefs.SetInt(script_info.SlotKey("fire_stone"), ++script_game.script_unit.fire_stone);
        }
        else
        {
            script_info.AddInventoryOld(Engines, goods[index], 100, 100);
        }

        Activate();
    }
}
