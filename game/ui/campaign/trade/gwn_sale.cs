/// <summary>Sells the items of one of the player's inventories to the town.</summary>
public class gwn_sale : gwn_c_shop
{
    /// <summary>They move the end of the row of items that are never sold.</summary>
    public gui_button2 button_lock_plus;
    public gui_button2 button_lock_minus;
    public gui_button2 button_sale;
    public gui_button2 button_sale_all;

    /// <summary>While it is on, a click on an item sells it.</summary>
    public gui_tumbler button_sale_mode;
    public gui_label label_money_plus;
    public AudioSource audio_source;

    /// <summary>Earned since the window opened.</summary>
    public int money;
    public int trade_experience;
    public bool buyed_in_this_town;

    /// <summary>The inventory on show. The manager's parameter may name the next one before this is put away.</summary>
    private int kind;

    public override void Activate()
    {
        (money, trade_experience, label_money_plus.text) = (0, 0, "");
        kind = script_global_windows.inventory_index;
        inventory.Reset();
        inventory.SetObjects(script_info.GetInventory(kind), Town, false);
        inventory.ResetSelectObject();
        inventory.ReScale(script_global_windows.inventory_max);
        inventory.not_sell_index = Math.Max(script_info.inventory_not_sell_index[kind], script_info.inventory_not_sell_min[kind]);
        SetItem(Chosen);
    }

    public override void DeActivate()
    {
        base.DeActivate();
        label_money_plus.Enabled = button_sale_mode.pressed = false;
        script_info.inventory_not_sell_index[kind] = inventory.not_sell_index;
        if (kind == (int)EnumInventoryType.Ships)
        {
            script_info.ColculateShips();
        }

        if (trade_experience > 0)
        {
            script_global_game.AddSkillExperience(EnumSkill.Trade, trade_experience, true);
        }

        trade_experience = 0;
    }

    public override void SetItem(ClassInventoryItem _item)
    {
        base.SetItem(_item);
        price_factors.Active = PriceType(_item) != 0;
        buyed_in_this_town = price_factors.Active && Town.HasSold(_item);
        ShowPriceFactors(_item, buy: false);
        if (buyed_in_this_town)
        {
            lab_price_trade.text = language[CampaignText.BoughtHere];
        }
    }

    public void CalculatePrice() => inventory.CalculatePrice(Town, false);

    public void Sell(ClassInventoryItem _item)
    {
        bool sound = _item.condition > SoundCondition;
        if (sound && script_info.GetPriceBuildFactor(Town, PriceType(_item), false) > 1)
        {
            trade_experience += script_info.objects[_item.index].price / 100;
        }

        script_info.GetInventory(kind).Remove(_item);
        script_info.AddMoney(_item.price);
        money += _item.price;
        Town.Deal(_item, _buy: false);
        CalculatePrice();
        if (sound)
        {
            script_info.AddTradeFactor(_item.price);
        }
    }

    public void SellAll()
    {
        var goods = inventory.objects.Skip(inventory.not_sell_index).Where(item => item.index > 0).ToList();
        goods.ForEach(Sell);
        if (goods.Count > 0)
        {
            SellEffect();
        }
    }

    public void SellEffect()
    {
        (label_money_plus.text, label_money_plus.Enabled) = ($"+{money}", true);
        audio_source.Play();
        inventory.SelectCurrentObject(false);
        SetItem(Chosen);
    }

    protected override void Poll()
    {
        bool clicked = TakeChoice();
        if (clicked)
        {
            SetItem(Chosen);
        }

        if (WindowKit.TakePress(button_sale_all))
        {
            SellAll();
        }

        bool ordered = TakeOrder(button_sale) || clicked && button_sale_mode.pressed;
        if (ordered && Chosen.index > 0 && inventory.select_num >= inventory.not_sell_index)
        {
            Sell(Chosen);
            SellEffect();
            Input.HearsDoubleClick = kind != (int)EnumInventoryType.Ships;
        }

        if (WindowKit.TakePress(button_lock_plus) && inventory.not_sell_index < inventory.objects.Count)
        {
            inventory.not_sell_index++;
        }
        else if (WindowKit.TakePress(button_lock_minus) && inventory.not_sell_index > script_info.inventory_not_sell_min[kind])
        {
            inventory.not_sell_index--;
        }
    }
}
