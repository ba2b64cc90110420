/// <summary>A window in which a figure is dressed: equipment slots beside a grid of what may go into them.</summary>
public abstract class DressingWindow : ItemWindow
{
    /// <summary>"Put on" and "take off".</summary>
    public gui_button2 button_take;
    public gui_button2 button_out;

    /// <summary>By <see cref="EnumUnitArmor"/>.</summary>
    public gui_inventory_button[] button_inventory = [];
    public AudioSource audio_effect;

    /// <summary>The very template: it is changed in place.</summary>
    public ClassGlobalUnit unit = new();

    /// <summary>The highlighted equipment slot.</summary>
    public int current_inventory;

    private readonly DoubleClick slotClicks = new();

    public override ClassGlobalUnit Wearer => unit;

    /// <summary>Shows what the figure wears on the slot buttons.</summary>
    public void UpdatePlayerItems()
    {
        foreach (var (slot, button) in button_inventory.Index())
        {
            button.item = unit.item[slot];
            button.texture = script_info.objects[unit.armor[slot].value[0]].image_res.LoadAsync();
            script_info.CalculateItemPrice(button.item, 1f);
        }
    }

    protected abstract void PutOn(ClassInventoryItem item);

    /// <summary>Empties the highlighted slot, which holds something.</summary>
    protected abstract void TakeOff();

    protected virtual void OpenSlot(int slot)
    {
        current_inventory = slot;
        SetItem(unit.item[slot]);
    }

    protected void ShowStage() => sc_body_screen.instance.ShowStage(banner: script_info.player_global_unit.flag);

    protected void ShowFigure()
    {
        sc_body_screen.instance.ShowArmed(unit);
        UpdatePlayerItems();
    }

    protected override void Poll()
    {
        bool takeOff = WindowKit.TakePress(button_out);
        for (int slot = 0; slot < button_inventory.Length; slot++)
        {
            if (button_inventory[slot].down_pressed)
            {
                button_inventory[slot].down_pressed = false;
                OpenSlot(slot);
                takeOff |= slotClicks.Completes(slot);
            }
        }

        if (TakeChoice())
        {
            SetItem(Chosen);
        }

        if (TakeOrder(button_take) && Chosen.index > 0)
        {
            PutOn(Chosen);
        }

        if (takeOff && unit.armor[current_inventory].value[0] != 0)
        {
            TakeOff();
        }

        for (int slot = 0; slot < button_inventory.Length; slot++)
        {
            button_inventory[slot].pressed = slot == current_inventory;
        }
    }
}

/// <summary>The player's goods beside the equipment of himself or of one of his heroes.</summary>
public class gwn_inventory : DressingWindow
{
    /// <summary>The manager's `apply_index` of the question before an item is thrown away.</summary>
    public const int ThrowAway = 2;

    public gui_button2 button_throw;
    public gui_new_button button_unit_next;
    public gui_new_button button_unit_prev;
    public gui_label label_unit_name;
    public AudioSource audio_lock;

    /// <summary>The player's inventory on show.</summary>
    public int inventory_index;

    /// <summary>The places of the named characters among the army's entries, and which of them is shown.</summary>
    public List<int> units = [];
    public int current_unit;

    /// <summary>The item that was asked about. The grid's choice does not outlast the question.</summary>
    private ClassInventoryItem? unwanted;

    private List<ClassInventoryItem> Goods => script_info.GetInventory(inventory_index);

    private List<ClassGlobalTypeUnit> Army => script_info.player_global_unit.unit;

    public override void Activate()
    {
        if (script_global_windows.back_level == (int)EnumGWN.inventory)
        {
            script_global_windows.back_level = -1;
        }

        script_info.ColculateInventoryMax();
        AddUnits();
        ShowStage();
        SetUnit(script_global_game.player);
        inventory.Reset();
        ShowGoods();
        SetItem(new ClassInventoryItem());
    }

    public override void DeActivate() => script_global_game.FollowHorses();

    public void AddUnits()
    {
        units = [.. Enumerable.Range(0, Army.Count).Where(place => script_info.GetClanUnit(Army[place]).character)];
        button_unit_next.Enabled = button_unit_prev.Enabled = units.Count > 1;
    }

    public void SetUnit(ClassGlobalUnit _unit)
    {
        (current_unit, unit, inventory.unit) = (0, _unit, _unit);
        label_unit_name.text = _unit.name_text;
        ShowFigure();
    }

    public void SetUnit(int _unit)
    {
        SetUnit(script_info.GetClanUnit(Army[units[_unit]]));
        current_unit = _unit;
        SetItem(Goods.Contains(Described) ? Described : new ClassInventoryItem());
    }

    public void UnitNext() => Turn(1);

    public void UnitPrev() => Turn(-1);

    protected override void Poll()
    {
        var manager = script_global_windows;
        if (manager.select_object && SlotFor(manager.object_index) is { } slot)
        {
            (current_inventory, manager.select_object) = (slot, false);
        }

        base.Poll();
        if (manager is { apply: true, apply_index: ThrowAway })
        {
            (manager.apply, manager.apply_index) = (false, 0);
            Goods.RemoveAll(item => item == unwanted);
            ShowGoods();
        }

        if (button_unit_next.down_pressed)
        {
            UnitNext();
        }
        else if (button_unit_prev.down_pressed)
        {
            UnitPrev();
        }

        if (WindowKit.TakePress(button_throw) && Chosen.index > 0)
        {
            AskToThrow(Chosen);
        }
    }

    protected override void PutOn(ClassInventoryItem item)
    {
        if (script_info.CheckSkillPermission(unit, item.index) is { permission: false } refusal)
        {
            script_global_windows.Help(refusal.text);
            audio_lock.Play();
            return;
        }

        if (SlotFor(item.index) is not { } slot)
        {
            return;
        }

        int row = Goods.IndexOf(item);
        if (unit.item[slot].index < 1)
        {
            Goods.RemoveAt(row);
        }
        else
        {
            Goods[row] = unit.item[slot];
        }

        unit.SetItem(item, slot);
        ShowChange();
    }

    protected override void TakeOff()
    {
        if (script_global_windows.LacksRoom(inventory_index))
        {
            return;
        }

        script_info.AddInventory(inventory_index, unit.item[current_inventory]);
        unit.SetItem(new ClassInventoryItem(), current_inventory);
        inventory.SelectObject(Goods.Count - 1, false);
        ShowChange();
    }

    /// <summary>Where an object would be worn; nowhere unless it is equipment.</summary>
    private int? SlotFor(int number) => (EnumUnitArmor)script_info.objects[number].type switch
    {
        EnumUnitArmor.Sword when unit.armor[(int)EnumUnitArmor.Sword].value[0] != 0 => (int)EnumUnitArmor.Sword2,
        >= EnumUnitArmor.Helmet and <= EnumUnitArmor.Horse and var slot => (int)slot,
        _ => null,
    };

    private void Turn(int step)
    {
        if (units.Count > 0)
        {
            SetUnit((current_unit + step + units.Count) % units.Count);
        }
    }

    private void ShowGoods()
    {
        inventory.SetObjects(Goods, null, false);
        inventory.ReScale(script_global_windows.inventory_max);
        inventory.SelectCurrentObject(false);
        inventory.SelectObject();
    }

    private void ShowChange()
    {
        ShowGoods();
        ShowFigure();
        SetItem(Chosen);
        audio_effect.Play();
    }

    private void AskToThrow(ClassInventoryItem item)
    {
        const MessageText NoWords = (MessageText)23;
        SetItem(unwanted = item);
        script_global_windows.help_text_0 = sc_language.Join(button_throw.text, ": ", label_name.text, "?");
        script_global_windows.back_level = (int)EnumGWN.inventory;
        script_global_windows.Ask(NoWords, ThrowAway);
    }
}
