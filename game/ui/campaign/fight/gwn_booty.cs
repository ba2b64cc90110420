/// <summary>Shares out what a battle has won: first the items, then the prisoners.</summary>
public class gwn_booty : sc_window, IEscapeHandler
{
    private const int ItemsTab = 0;
    private const int PrisonersTab = 1;
    private const int SpareCells = 10;
    private const int MostCaptured = 1000;

    /// <summary>The tabs.</summary>
    public Entity[] window = [];
    public Entity window_info;
    public gui_button2 but_back;
    public gui_button2 but_take;
    public gui_button2 but_take_all;
    public gui_button2 but_give;
    public gui_button2 but_give_all;
    public gui_button2 but_take_prisoner;
    public gui_button2 but_take_prisoner_type;
    public gui_button2 but_take_prisoner_all;
    public gui_button2 but_give_prisoner;
    public gui_button2 but_give_prisoner_type;
    public gui_button2 but_give_prisoner_all;
    public gui_label lab_level;
    public gui_label lab_money;
    public gui_label price;
    public gui_label lab_price;

    // Of each pair, 0 is the player's and 1 is what was won.
    public gui_label lab_units_0;
    public gui_label lab_units_1;
    public gui_label lab_inventory_0;
    public gui_label lab_inventory_1;
    public gui_inventory inventory_0;
    public gui_inventory inventory_1;
    public gui_units2 units_list_0;
    public gui_units2 units_list_1;
    public gui_bar bar_squad_0;
    public gui_bar bar_squad_1;
    public sc_global_game script_game;

    /// <summary>The kind of soldier in the preview.</summary>
    public ClassGlobalUnit? unit;
    public int window_index;
    public int max_units_0;
    public int max_units_1;
    public int unit_count_0;
    public int unit_count_1;

    private static ClassBooty Booty => sc_fight_info.instance.booty;

    private static List<ClassGlobalTypeUnit> Captured => sc_fight_info.instance.prisoner;

    private global_windows Manager => script_global_windows;

    private List<ClassInventoryItem> Goods => script_info.inventory[0].item;

    private List<ClassGlobalTypeUnit> Prisoners => script_game.script_unit.global_unit.prisoner;

    public override void Activate()
    {
        Manager.inventory_type = EnumGwnInventoryType.booty;
        ActivateWindow(ItemsTab);
        lab_inventory_0.text = sc_language.Capital(language[TradeText.Inventory]);
        lab_inventory_1.text = sc_language.Capital(language[GearText.Throw]);

        // The purse is emptied, so that a second opening does not pay again.
        script_info.AddMoney(Booty.money);
        lab_money.text = $"+{Booty.money}";
        Booty.money = 0;
        ShowItems(inventory_0, 0, Goods, script_info.inventory_max[0]);
        ShowItems(inventory_1, 1, Booty.objects, Booty.objects.Count + SpareCells);
    }

    public void ActivateWindow(int _index)
    {
        Input.HearsDoubleClick = false;
        window_index = _index;
        for (int i = 0; i < window.Length; i++)
        {
            window[i].Active = i == _index;
        }

        if (_index == PrisonersTab)
        {
            PrisonActivate();
        }
    }

    public void PrisonActivate()
    {
        Manager.unit_price = Drel.wn_squad_units.PrisonerPrice;
        Manager.body_screen_interior = Backdrop.Camp;
        Manager.select_list_0 = Manager.select_list_1 = false;
        units_list_0.Reset();
        units_list_1.Reset();
        units_list_0.unit = Manager.units_0 = Prisoners;
        units_list_1.unit = Manager.units_1 = Captured;

        sc_body_screen.instance.DestroyUnit();
        sc_body_screen.instance.ShowStage(Manager.body_screen_interior);
        var first = Captured.Concat(Prisoners).FirstOrDefault();
        if (first is not null)
        {
            Preview(first);
        }

        window_info.Active = first is not null;
        Manager.SetWindowSettings(true, 1, false, false);
        ColculateSolders();
    }

    public bool CheckMaxPrisoners() => Prisoners.Sum(entry => entry.count) < script_info.GetPrisonersCount();

    public bool AddPrisoner(int _index)
    {
        if (!CheckMaxPrisoners())
        {
            Manager.Help(language[HintText.TooManyPrisoners], $"1/{script_info.GetPrisonerFactor()}", "*", "", "");
            return false;
        }

        Functions.ReplaceGlobalTypeUnit(Prisoners, Captured, _index, true);
        return true;
    }

    public bool AddPrisonerType(int _index)
    {
        Input.HearsDoubleClick = false;
        for (int left = Captured[_index].count; left > 0; left--)
        {
            if (!AddPrisoner(_index))
            {
                return false;
            }
        }

        return true;
    }

    public void AddPrisonerAll()
    {
        for (int left = Captured.Count; left > 0; left--)
        {
            if (!AddPrisonerType(0))
            {
                return;
            }
        }
    }

    public void GivePrisoner(int _index) => Functions.ReplaceGlobalTypeUnit(Captured, Prisoners, _index, true);

    public void GivePrisonerType(int _index)
    {
        Input.HearsDoubleClick = false;
        for (int left = Prisoners[_index].count; left > 0; left--)
        {
            GivePrisoner(_index);
        }
    }

    public void GivePrisonerAll()
    {
        for (int left = Prisoners.Count; left > 0; left--)
        {
            GivePrisonerType(0);
        }
    }

    public void ColculateSolders()
    {
        unit_count_0 = Prisoners.Sum(entry => entry.count);
        unit_count_1 = Captured.Sum(entry => entry.count);
        lab_units_0.text = sc_language.Join(language[TradeText.Your], " ", language[CampaignText.Captives], " ", $"({unit_count_0})");
        lab_units_1.text = sc_language.Join(language[CampaignText.Captives], " ", $"({unit_count_1})");
    }

    /// <summary>On to the prisoners, and from them out of the window.</summary>
    public void Escape()
    {
        if (window_index == ItemsTab)
        {
            ActivateWindow(PrisonersTab);
        }
        else
        {
            Finish();
        }
    }

    protected override void OnFrame()
    {
        but_back.text = language.Back;
        ShowFigures();
        PollItems();
        if (window_index == PrisonersTab)
        {
            PollPrisoners();
        }

        if (WindowKit.TakePress(but_back))
        {
            Escape();
        }
    }

    private static int ChosenRow(gui_units2 list) => Math.Min(list.select_num, list.unit.Count - 1);

    private void ShowItems(gui_inventory grid, int slot, List<ClassInventoryItem> items, int cells)
    {
        grid.Reset();
        grid.SetObjects(items, null, true);
        grid.ReScale(cells);
        Manager.SelectObject(slot, items, 0);
    }

    private void ShowFigures()
    {
        ShowCount(bar_squad_0, unit_count_0, max_units_0 = script_info.GetPrisonersCount());
        ShowCount(bar_squad_1, unit_count_1, max_units_1 = MostCaptured);
        if (unit is null)
        {
            return;
        }

        price.text = (unit.level * unit.price_index * Manager.unit_price).ToString();
        lab_level.text = sc_language.Pair(unit.level.ToString(), language[LevelText.Level]);
        lab_price.text = language[TradeText.Price];
    }

    private void ShowCount(gui_bar bar, int count, int most) =>
        (bar.text, bar.count_1, bar.count_0) = (sc_language.Join(language[HudText.Squad], "  ", $"{count} / {most}"), count, most);

    private void PollItems()
    {
        if ((WindowKit.TakePress(but_take) || inventory_1.TakeDoubleClick()) && Manager.object_index1 != 0)
        {
            inventory_1.SelectObject();
            TakeItem(Manager.select_index1);
            Manager.SelectObject(1, Booty.objects, Manager.select_index1);
            Manager.SelectObject(0, Goods, Manager.select_index);
        }

        if (WindowKit.TakePress(but_take_all))
        {
            TakeAllItems();
        }

        if ((WindowKit.TakePress(but_give) || inventory_0.TakeDoubleClick()) && Manager.object_index != 0)
        {
            inventory_0.SelectObject();
            PutBack(Manager.select_index, 1);
        }

        if (WindowKit.TakePress(but_give_all))
        {
            PutBack(0, Goods.Count);
        }
    }

    private bool TakeItem(int row)
    {
        if (Manager.LacksRoom(0))
        {
            return false;
        }

        script_info.AddInventory(0, Booty.objects[row]);
        Booty.objects.RemoveAt(row);
        return true;
    }

    private void TakeAllItems()
    {
        bool hasRoom = true;
        while (hasRoom && Booty.objects.Count > 0)
        {
            hasRoom = TakeItem(0);
        }

        Manager.SelectObject(0, Goods, Manager.select_index);
        Manager.SelectObject(1, Booty.objects, 0);
    }

    private void PutBack(int row, int count)
    {
        Booty.objects.AddRange(Goods.GetRange(row, count));
        Goods.RemoveRange(row, count);
        Manager.SelectObject(0, Goods, row);
        Manager.SelectObject(1, Booty.objects, Manager.select_index1);
        inventory_1.ReScale(Booty.objects.Count + SpareCells);
    }

    private void PollPrisoners()
    {
        if (Manager.select_list_0)
        {
            Manager.select_list_0 = false;
            Preview(Prisoners[Manager.list_index_0]);
        }
        else if (Manager.select_list_1)
        {
            Manager.select_list_1 = false;
            Preview(Captured[Manager.list_index_1]);
        }

        if (Pressed(but_take_prisoner, Captured))
        {
            AddPrisoner(ChosenRow(units_list_1));
        }
        else if (Pressed(but_take_prisoner_type, Captured))
        {
            AddPrisonerType(ChosenRow(units_list_1));
        }
        else if (Pressed(but_take_prisoner_all, Captured))
        {
            AddPrisonerAll();
        }
        else if (Pressed(but_give_prisoner, Prisoners))
        {
            GivePrisoner(ChosenRow(units_list_0));
        }
        else if (Pressed(but_give_prisoner_type, Prisoners))
        {
            GivePrisonerType(ChosenRow(units_list_0));
        }
        else if (Pressed(but_give_prisoner_all, Prisoners))
        {
            GivePrisonerAll();
        }
        else
        {
            return;
        }

        ColculateSolders();

        static bool Pressed(gui_button2 button, List<ClassGlobalTypeUnit> source) => WindowKit.TakePress(button) && source.Count > 0;
    }

    private void Preview(ClassGlobalTypeUnit entry)
    {
        unit = script_info.GetClanUnit(entry);
        sc_body_screen.instance.ShowArmed(unit);
    }

    private void Finish()
    {
        Booty.active = false;
        script_game.AddInfo();
        Manager.Close();
        sc_body_screen.Hide();
        Save();
        if (script_info.add_level)
        {
            Manager.OpenWindow(EnumGWN.menu_skills, true);
        }
    }
}
