/// <summary>The battle shop: the round's money buys equipment for the player's soldier, slot by slot.</summary>
public class win_shop : Component, IBattleWindow
{
    public windows script_windows;
    public gui_button2 button_play;
    public gui_button2 button_buy;
    public gui_inventory inventory;
    public gui_label money;
    public gui_label price;
    public gui_label info;
    public gui_label label_name;
    public gui_label label_price;
    public gui_label label_timer;

    /// <summary>One for each equipment slot, in their order.</summary>
    public ClassArmorButton[] button_armor = [];
    public ClassGlobalUnit unit = new();

    /// <summary>The equipment slot that is being shopped for.</summary>
    public int current_inventory;

    /// <summary>The item that the labels tell of.</summary>
    public ClassInventoryItem described = new();

    private sc_game Game => script_windows.script_game;

    private sc_info Info => script_windows.script_info;

    public void Activate()
    {
        Input.PointerCaught = false;
        var ranged = button_armor[(int)EnumUnitArmor.Bow].button;
        if (ranged.Alive())
        {
            ranged.blocked = !Game.bows;
        }

        button_play.text = script_windows.language[ButtonText.Play];
        button_buy.text = script_windows.language[TradeText.Buy];
        if (Game.player_info.Alive())
        {
            unit = Game.player_info.unit ?? unit;
        }

        sc_body_screen.instance.ShowStage();
        Preview();
        AddArmor();
        UpdatePlayerItems();
        SetItem(new ClassInventoryItem());
    }

    public void SetItem(ClassInventoryItem _item)
    {
        described = _item;
        script_windows.SetItem(_item, info, label_name, price);
    }

    /// <summary>Lays out the stock of the current slot, dearest first.</summary>
    public void AddArmor()
    {
        inventory.Reset();
        var stock = script_windows.script_info_simple.armor[current_inventory].value;
        inventory.SetObjects(Functions.ReturnInvetoryItem(stock, 100, 100), null, true);
        inventory.Sort();
        script_windows.SelectObject(0, inventory.objects, 0);
    }

    /// <summary>Shows what the soldier wears on the equipment buttons.</summary>
    public void UpdatePlayerItems()
    {
        for (int slot = 0; slot < button_armor.Length; slot++)
        {
            var button = button_armor[slot].button;
            if (!button.Alive())
            {
                continue;
            }

            button.item = Functions.ReturnInvetoryItem(unit.armor[slot].value[0], 100, 100);
            button.texture = Info.objects[button.item.index].image_res.LoadAsync();
            Info.CalculateItemPrice(button.item, 1f);
        }
    }

    protected override void OnFrame()
    {
        label_price.text = script_windows.language[TradeText.Price];
        if (Game.player_info.Alive())
        {
            money.text = Game.player_info.money.ToString();
        }

        if (inventory.selected)
        {
            inventory.selected = false;
            if (ChosenItem() is { } chosen)
            {
                SetItem(chosen);
            }
        }

        PollSlots();

        // Only what the labels describe can be bought, never the item that the grid happens to begin with.
        button_buy.Enabled = described == ChosenItem() && described.index > 0;
        if (WindowKit.TakePress(button_buy) && button_buy.Enabled)
        {
            Buy(described);
        }

        if (WindowKit.TakePress(button_play) || script_windows.EnterIsPressed || win_units.RoundHasBegun(Game))
        {
            sc_body_screen.Hide();
            script_windows.Back();
            Game.SpawnAndPlay(false);
        }

        win_units.ShowCountdown(label_timer, Game);
    }

    private ClassInventoryItem? ChosenItem() => inventory.objects.ElementAtOrDefault(inventory.select_num);

    private void Preview() => win_units.Preview(unit, Game);

    private void PollSlots()
    {
        for (int slot = 0; slot < button_armor.Length; slot++)
        {
            var button = button_armor[slot].button;
            if (!button.Alive())
            {
                continue;
            }

            if (button.down_pressed && !button.blocked)
            {
                OpenSlot(slot, button.item);
            }

            button.down_pressed = false;
            button.pressed = slot == current_inventory;
        }
    }

    private void OpenSlot(int slot, ClassInventoryItem worn)
    {
        current_inventory = slot;
        Info.CalculateItemPrice(worn, 1f);
        SetItem(worn);
        AddArmor();
        if (worn.index > 0)
        {
            script_windows.object_index = worn.index;
        }
    }

    private void Buy(ClassInventoryItem item)
    {
        int cost = Info.objects[item.index].price;
        if (!Game.CheckMoneyInfo(cost))
        {
            script_windows.OpenHelpBox(script_windows.language[WarningText.NoMoney]);
            return;
        }

        Game.AddMoneyInfo(-cost, false);
        unit.armor[current_inventory].value[0] = item.index;
        Preview();
        WindowKit.PlayOwnSound(this);
        UpdatePlayerItems();
    }

    /// <summary>The button of one equipment slot.</summary>
    public class ClassArmorButton
    {
        public int type;
        public gui_inventory_button? button;
    }
}
