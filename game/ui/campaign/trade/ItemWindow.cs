/// <summary>What shops and inventories share: a grid of items, the panel that describes one of them, the purse and the way back.</summary>
public abstract class ItemWindow : sc_window, IEscapeHandler
{
    public gui_button2 button_back;
    public gui_inventory inventory;
    public gui_label label_money;
    public gui_label label_name;
    public gui_label label_price;
    public gui_label info;
    public gui_bar? bar_health;
    public gui_bar? bar_condition;
    public gui_new_label? lab_skill_factor;

    /// <summary>The item that the panel tells of.</summary>
    public ClassInventoryItem Described { get; private set; } = new();

    /// <summary>Whose skills and equipment the described item is measured against.</summary>
    public virtual ClassGlobalUnit Wearer => script_info.player_unit;

    /// <summary>The item at the grid's chosen position; the empty item in an empty grid.</summary>
    protected ClassInventoryItem Chosen => inventory.Chosen ?? new();

    public virtual void SetItem(ClassInventoryItem _item)
    {
        Described = _item;
        if (bar_condition.Alive() && bar_health.Alive())
        {
            script_global_windows.SetItem(_item, info, label_name, label_price, bar_condition, bar_health);
        }
        else
        {
            script_global_windows.SetItem(_item, info, label_name, label_price);
        }

        if (lab_skill_factor.Alive())
        {
            script_global_windows.CheckSkillPermission(_item, Wearer, lab_skill_factor);
        }
    }

    public virtual void Escape() => script_global_windows.Back();

    /// <summary>The window's own share of a frame.</summary>
    protected abstract void Poll();

    /// <summary>Whether an item was chosen in the grid since the last look.</summary>
    protected bool TakeChoice()
    {
        bool fresh = inventory.selected;
        inventory.selected = false;
        return fresh;
    }

    /// <summary>A double click on an item stands for the window's main button.</summary>
    protected bool TakeOrder(gui_button2 button) => WindowKit.TakePress(button) | inventory.TakeDoubleClick();

    protected sealed override void OnFrame()
    {
        if (WindowKit.TakePress(button_back))
        {
            Escape();
        }
        else
        {
            Poll();
        }

        label_money.text = Phrases.Of($"{script_info.money}");
    }
}
