/// <summary>A grid of slots that follows a list of items, one slot more or less a frame.</summary>
public class ui_inventory : Component
{
    public sc_info script_info;
    public bool number = true;
    public bool price = true;
    public bool select = true;
    public bool health = true;
    public bool condition = true;

    /// <summary>A slot removes itself when its item is used up.</summary>
    public bool destroy = true;

    /// <summary>The caller's list itself.</summary>
    public List<ClassInventoryItem> item = [];
    public List<ui_inventory_item> slot = [];
    public Template prefab_slot;
    public UiRect parent_slot;
    public ClassInventoryItem? select_item;

    /// <summary>Raised by every selection; the owner clears it.</summary>
    public bool selected;
    public int select_index;

    public void SetItems(List<ClassInventoryItem> _item, int _select)
    {
        item = _item;
        CreateSlots();
        // A negative _select marks no slot in the new grid and leaves select_index and select_item
        // as they were.
        if (_select >= 0)
        {
            Select(_select);
        }
    }

    public void CreateSlots()
    {
        Clear();
        for (int i = 0; i < item.Count; i++)
        {
            CreateSlot(item[i], i);
        }
    }

    public void Clear()
    {
        slot.ForEach(WindowKit.DestroyRow);
        slot.Clear();
    }

    /// <summary>
    /// Makes a slot with no item. OnFrame uses it to grow the grid; RefillSlots later sees null
    /// differ from the list's item and fills it.
    /// </summary>
    public void CreateSlot()
    {
        var made = WindowKit.AddRow<ui_inventory_item>(prefab_slot, parent_slot.Entity);
        made.script_inventory = this;
        slot.Add(made);
    }

    public void CreateSlot(ClassInventoryItem _item, int _index)
    {
        CreateSlot();
        SetSlot(slot[^1], _item, _index);
    }

    /// <summary>
    /// Takes the first slot, whichever item has gone. When C leaves A, B, C, slots B and C remain
    /// against items A and B, so RefillSlots rewrites both.
    /// </summary>
    public void RemoveSlot()
    {
        if (slot.Count == 0)
        {
            return;
        }

        WindowKit.DestroyRow(slot[0]);
        slot.RemoveAt(0);
    }

    public void SetSlot(ui_inventory_item _slot, ClassInventoryItem _item, int _index)
    {
        _slot.item = _item;
        _slot.index = _index;
        _slot.destroy = destroy;
        // _item.index picks the catalogue record, whereas _index is the position in the grid.
        _slot.image.Sprite = Functions.CreateSprite(script_info.objects[_item.index].image_res.LoadAsync());
        _slot.price.Text = script_info.CalculateItemPrice(_item, 1f).ToString();
        _slot.number.Text = _index.ToString();
        _slot.image.Enabled = true;
        _slot.price.Enabled = price;
        _slot.number.Enabled = number;
        WindowKit.ShowBar(_slot.health, health);
        WindowKit.ShowBar(_slot.condition, condition);
    }

    public void Select(int _index)
    {
        if (!select || _index < 0 || _index >= slot.Count)
        {
            return;
        }

        selected = true;
        // The old mark goes off before the new one goes on, so selecting the same slot again
        // leaves it marked.
        Mark(select_index, false);
        select_index = _index;
        Mark(select_index, true);
        // Slots can outnumber items for some frames, because OnFrame removes one at a time;
        // choosing a surplus slot keeps the previous select_item.
        if (_index < item.Count)
        {
            select_item = item[_index];
        }

        WindowKit.PlayOwnSound(this);
    }

    protected override void OnFrame()
    {
        // The grid moves one slot a frame towards the list's length and is refilled only at equal
        // counts, so RefillSlots can use one index for both lists. Going from 5 slots to 8 items
        // takes three frames, and the fourth fills the new slots.
        if (slot.Count < item.Count)
        {
            CreateSlot();
        }
        else if (slot.Count > item.Count)
        {
            RemoveSlot();
        }
        else
        {
            RefillSlots();
        }

        select_index = Drel.Functions.Clamp(select_index, 0, slot.Count - 1);
    }

    private void RefillSlots()
    {
        for (int i = 0; i < slot.Count; i++)
        {
            // A slot whose entity destroyed itself can still be in the list and has to be skipped;
            // one that already holds the right item is not loaded again.
            if (slot[i].Alive() && slot[i].item != item[i])
            {
                SetSlot(slot[i], item[i], i);
            }
        }
    }

    private void Mark(int position, bool marked)
    {
        // select_index outlives Clear, so a shorter new list can leave it past the end until
        // OnFrame clamps it.
        if (position < slot.Count && slot[position].Alive())
        {
            slot[position].select.Enabled = marked;
        }
    }
}

/// <summary>A slot of a <see cref="ui_inventory"/>.</summary>
public class ui_inventory_item : Component
{
    public ui_inventory? script_inventory;
    public UiImage image;
    public UiImage select;
    public UiText price;
    public UiText number;
    public UiRect? health;
    public UiRect? condition;
    public ClassInventoryItem? item;
    public int index;
    /// <summary>
    /// Copied from the inventory when the slot is filled, so a later change there reaches it only
    /// at the next SetSlot.
    /// </summary>
    public bool destroy;

    public void Select()
    {
        if (script_inventory.Alive())
        {
            script_inventory.Select(index);
        }
    }

    protected override void OnFrame()
    {
        if (item is null)
        {
            return;
        }

        WindowKit.ScaleBar(health, item.health);
        WindowKit.ScaleBar(condition, item.condition);
        price.Text = item.price.ToString();
        if (destroy && item.health <= 0)
        {
            Entity.Destroy();
        }
    }
}

/// <summary>A slot that its window fills by hand.</summary>
public class ui_inventory_item_simple : Component
{
    public UiImage image;
    public UiImage select;
    public UiText price;

    // For a scene's author; no rule reads this.
    public ClassInventoryItem? item;
}

/// <summary>Marks a slot that lies on its side.</summary>
public class ui_inventory_item_hor : Component;
