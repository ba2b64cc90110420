/// <summary>The banner shop: the player buys banners and chooses the one that his army carries.</summary>
public class gwn_flags : PolledWindow, ICampaignWindow
{
    public gui_button2 button_back;
    public gui_button2 button_buy;
    public gui_button2 button_use;
    public gui_label lab_money;
    public gui_label lab_fight_spirit;
    public gui_inventory_simple inv_flags;

    public ClassISObject Cell => inv_flags.objects[inv_flags.select_num];

    public ClassFlag Chosen => script_info.flag[Cell.index];

    public void Activate()
    {
        inv_flags.objects = [.. script_info.flag.Select(MakeCell)];
        inv_flags.scale.Y = MathF.Ceiling(script_info.flag.Length / inv_flags.scale.X) + 1;
        inv_flags.Sort2();
        CheckFightSpirit();
    }

    public void CheckFightSpirit()
    {
        lab_fight_spirit.Enabled = Chosen.fight_spirit > 0 && script_info.GetDifficultyClass().squad_fight_spirit;
        lab_fight_spirit.text = sc_language.Join($"+{Chosen.fight_spirit}", " ", language[CampaignText.ToSpirit]);
    }

    protected override void OnFrame()
    {
        if (WindowKit.TakePress(button_back))
        {
            script_windows.Back();
        }

        if (WindowKit.TakePress(button_buy) && ForSale(Chosen))
        {
            Buy();
        }

        if (WindowKit.TakePress(button_use) && !ForSale(Chosen))
        {
            script_info.player_global_unit.flag = Cell.index;
            script_game.unit.ForEach(piece => piece.ActivateFlag());
            Activate();
        }

        lab_money.text = $"{script_info.money}";
        (button_buy.Enabled, button_use.Enabled) = (ForSale(Chosen), !ForSale(Chosen));
        if (inv_flags.select)
        {
            inv_flags.select = false;
            CheckFightSpirit();
        }
    }

    private static bool ForSale(ClassFlag banner) => !banner.buyed && banner.price > 0;

    private ClassISObject MakeCell(ClassFlag banner, int number) => new()
    {
        index = number,
        price = banner.price,
        image = banner.res_image.Load(),
        text_0 = number == 0 ? language[CampaignText.NoFlag]
            : number == script_info.player_global_unit.flag ? language[CampaignText.Used]
            : ForSale(banner) ? "" : language[CampaignText.Bought],
    };

    private void Buy()
    {
        if (script_windows.LacksMoney(Cell.price))
        {
            return;
        }

        Chosen.buyed = true;
        Cell.text_0 = language[CampaignText.Bought];
        script_game.AddMoney(-Cell.price, true);
    }
}
