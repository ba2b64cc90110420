/// <summary>The equipment shop: the chosen piece is tried on by a likeness of the player.</summary>
public class gwn_shop : BuyingShop
{
    private const int Unhurt = 99999;

    /// <summary>The likeness; nothing that it wears belongs to anybody.</summary>
    public ClassGlobalUnit unit = new();

    public override int Destination => (int)EnumInventoryType.Goods;

    public override void Activate()
    {
        script_info.ColculateInventoryMax();
        unit = script_info.clan[0].units[0].Clone(true);
        unit.health = Unhurt;
        sc_body_screen.instance.ShowStage(Backdrop.Street);
        ShowFigure(mounted: false);
        inventory.Reset();
        inventory.unit = script_info.player_unit;
        Activate2();
    }

    public override void Activate2()
    {
        var offers = Functions.ReturnInvetoryItemCopy(script_global_windows.sh_objects);
        inventory.SetObjects(offers, script_global_game.all_products ? null : Town, true);
        inventory.Sort();
        inventory.SelectCurrentObject(true);
        SetItem(Chosen);
    }

    public override void SetItem(ClassInventoryItem _item)
    {
        base.SetItem(_item);
        ShowPriceFactors(_item, buy: true);
    }

    protected override void Poll()
    {
        if (TakeChoice())
        {
            TryOn(Chosen);
        }

        if (TakeOrder(button_buy))
        {
            Buy();
            Input.HearsDoubleClick = false;
        }
    }

    private void TryOn(ClassInventoryItem item)
    {
        if (item.index > 0)
        {
            unit.armor[script_info.objects[item.index].type].value = [item.index];
        }

        ShowFigure(mounted: true);
        SetItem(item);
    }

    private void ShowFigure(bool mounted) => sc_body_screen.instance.ShowArmed(unit, mounted);
}

/// <summary>The goods shop. Opened from the baggage, it only shows one of the player's inventories.</summary>
public class gwn_shop2 : BuyingShop
{
    public gui_label label_inventory;

    public override int Destination => script_global_windows.inventory_index;

    public bool IsShop => script_global_windows.inventory_type == EnumGwnInventoryType.shop;

    public override void Activate()
    {
        script_info.ColculateInventoryMax();
        inventory.Reset();
        Activate2();
    }

    public override void Activate2()
    {
        var manager = script_global_windows;
        button_buy.Enabled = IsShop;
        label_inventory.text = sc_language.Capital(IsShop ? language[TownText.Market] : language[TradeText.Inventory]);
        inventory.SetObjects(Functions.ReturnInvetoryItemCopy(manager.sh_objects), Town, true);
        inventory.ReScale(manager.inventory_max);
        if (IsShop)
        {
            inventory.Sort();
        }

        inventory.SelectCurrentObject(true);
        inventory.SelectObject();
        SetItem(Chosen);
    }

    public override void SetItem(ClassInventoryItem _item)
    {
        base.SetItem(_item);
        bool counted = !product || script_info.product[script_global_windows.shop_product_type].add_price_count;
        price_factors.Active = IsShop && counted && PriceType(_item) != 0;
        if (price_factors.Active)
        {
            ShowPriceFactors(_item, buy: true);
        }
    }

    protected override void Poll()
    {
        if (TakeChoice())
        {
            SetItem(Chosen);
        }

        if (TakeOrder(button_buy) && IsShop)
        {
            Buy();
        }
    }
}
