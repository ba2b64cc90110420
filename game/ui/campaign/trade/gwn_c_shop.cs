/// <summary>The base of the shops and the sale window: how the town's supply and the player's skill move a price.</summary>
public abstract class gwn_c_shop : ItemWindow
{
    /// <summary>Goods in a worse state than this are no trade to speak of.</summary>
    protected const int SoundCondition = 50;

    public gui_new_label lab_price_procent;
    public gui_new_label lab_price_factor_count;
    public gui_new_label lab_price_factor_trade;
    public gui_new_label lab_price_trade;

    /// <summary>The marks of a raised, an unchanged and a lowered price.</summary>
    public Texture? texture_hp;
    public Texture? texture_mp;
    public Texture? texture_lp;

    /// <summary>Holds the five labels, which are shown and hidden together.</summary>
    public Entity price_factors;

    // For a scene's author; no rule reads this.
    public gui_new_label lab_price_count;

    protected sc_global_build Town => script_global_windows.shop_build;

    protected string SkillCaption => sc_language.Join(language[CampaignText.Skill], " <", language.skills[(int)EnumSkill.Trade], ">");

    public void SetPriceFactor(gui_new_label _label, int _percent, bool _buy)
    {
        _label.texture = _percent > 0 ? texture_hp : _percent < 0 ? texture_lp : texture_mp;
        _label.color_normal = _percent == 0 ? Color.Blue : _percent > 0 == _buy ? Color.Red : Color.Green;
        _label.text = $"{(_percent > 0 ? "+" : "")}{_percent}%";
    }

    public override void DeActivate() => script_info.ColculateInventoryMax();

    protected int PriceType(ClassInventoryItem item) => (int)script_info.objects[item.index].price_type;

    protected void ShowPriceFactors(ClassInventoryItem item, bool buy)
    {
        bool traded = PriceType(item) != 0;
        int supply = traded ? script_info.GetPricePercent(Town, PriceType(item), buy) : 0;
        int trade = traded ? script_info.GetTradePercent(item, Town, buy) : 0;
        SetPriceFactor(lab_price_factor_count, supply, buy);
        SetPriceFactor(lab_price_factor_trade, trade, buy);
        SetPriceFactor(lab_price_procent, supply + trade, buy);
        lab_price_trade.text = SkillCaption;
    }
}

/// <summary>A shop in which the player buys from the manager's list of offers.</summary>
public abstract class BuyingShop : gwn_c_shop
{
    public gui_button2 button_buy;

    /// <summary>The offers are the town's stock, and what is bought leaves it.</summary>
    public bool product = true;

    /// <summary>The player's inventory that purchases go to.</summary>
    public abstract int Destination { get; }

    /// <summary>Builds the grid from the manager's offers.</summary>
    public abstract void Activate2();

    public void CalculatePrice() => inventory.CalculatePrice(Town, true);

    protected void Buy()
    {
        var (manager, offer) = (script_global_windows, Chosen);
        if (offer.index <= 0 || manager.LacksMoney(offer.price, offerMoney: true) || manager.LacksRoom(Destination))
        {
            return;
        }

        // An offer that stays can be bought again, and each purchase must be a thing of its own.
        var item = product ? offer : offer.Clone();
        script_info.AddInventory(Destination, item);
        script_global_game.AddMoney(-item.price, true);
        item.seller = Town.script_unit.index;
        if (item.condition > SoundCondition)
        {
            script_info.AddTradeFactor(item.price);
        }

        Town.Deal(item, _buy: true);
        if (product)
        {
            manager.sh_objects.Remove(item);
        }

        Activate2();
    }
}
