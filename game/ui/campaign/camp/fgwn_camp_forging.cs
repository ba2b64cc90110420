/*
 * Turns a saved queue of weapon numbers into finished goods while the army camps. Activate
 * rebuilds the rows from the queue, resumes the saved progress and fills the panel with weapons
 * that the player's skill allows. AddForgeWeapon takes iron and wood and appends to the queue;
 * Work adds progress on each unpaused frame and at 100 percent calls EndForge, which stores the
 * weapon and starts the next. The rows in slot and the entries in Queue stand in the same order,
 * and only the first is worked on.
 */
using Oathfield.Campaign;

/// <summary>The camp's forge: weapons are paid for with iron and wood and forged in turn. The queue is kept in the slot.</summary>
public class fgwn_camp_forging : CampActivity
{
    public const int Iron = 112;
    public const int Wood = 110;

    /// <summary>The shares of the screen's width that the window and its adding panel keep from the map.</summary>
    public const float WindowShare = 0.3f;
    public const float PanelShare = 0.6f;

    private const int Materials = (int)EnumInventoryType.Other;
    private const int FinishedClip = 0;
    private const int QueuedClip = 1;

    public List<ClassInventorySlotSimple> slot = [];
    public List<ClassInventoryItem> add_object = [];
    public List<ClassInventoryItem> inventory_iron = [];
    public List<ClassInventoryItem> inventory_wood = [];
    public UiRect window_add_object;
    public Template prefab_slot;
    public UiRect parent_slot;
    public ui_inventory inv_add_objects;
    public AudioClip?[] audio_clip = [];
    public UiText text_iron;
    public UiText text_wood;

    // What the weapon selected in the panel needs.
    public int iron_count;
    public int wood_count;

    /// <summary>Percent a second, for a smith without skill.</summary>
    public float speed_forge = 1;

    private List<int> Queue => script_info.save_info.camp_forge_object;

    /// <summary>
    /// Returned by reference, so adding to it in Work changes the saved value itself.
    /// </summary>
    private ref float Progress => ref script_info.save_info.camp_forging;

    private int Skill => script_global_game.player.GetSkill(EnumSkill.Forging);

    public override void Activate()
    {
        inv_add_objects.script_info = script_info;
        window_add_object.Entity.Active = false;
        Entitle(language.skills[(int)EnumSkill.Forging], language[CampaignText.ForgingProgress]);
        AddObjects();
        StartForge();
        AddForgeWeapons();
    }

    /// <summary>
    /// Rebuilds the rows from the saved numbers and leaves the queue itself untouched, so it can
    /// follow any change to the queue.
    /// </summary>
    public void AddObjects()
    {
        ClearSlots();
        foreach (int weapon in Queue)
        {
            CreateSlot(Functions.ReturnInvetoryItem(weapon, 100, 100));
        }

        SelectSlot(0);
    }

    public void ClearSlots()
    {
        slot.ForEach(queued => WindowKit.DestroyRow(queued.slot));
        slot.Clear();
    }

    public void CreateSlot(ClassInventoryItem _item)
    {
        var made = WindowKit.AddRow<ui_inventory_item_simple>(prefab_slot, parent_slot.Entity);
        (made.item, made.image.Sprite, made.price.Text) = (_item, PictureOf(_item), $"{script_info.CalculateItemPrice(_item, 1f)}");
        slot.Add(new ClassInventorySlotSimple { item = _item, slot = made });
    }

    public void SelectSlot(int _index)
    {
        if (_index >= slot.Count)
        {
            return;
        }

        for (int i = 0; i < slot.Count; i++)
        {
            slot[i].slot!.select.Enabled = i == _index;
        }
    }

    /// <summary>
    /// Drops a row and the queue entry at the same index, which keeps the two in step; an index
    /// past the end is ignored.
    /// </summary>
    public void RemoveAtSlot(int _index)
    {
        if (_index >= slot.Count)
        {
            return;
        }

        WindowKit.DestroyRow(slot[_index].slot);
        slot.RemoveAt(_index);
        if (_index < Queue.Count)
        {
            Queue.RemoveAt(_index);
        }
    }

    /// <summary>
    /// Progress is not reset here, so a half-forged weapon goes on from the saved value after
    /// reopening, and queueing another does not disturb the one at work.
    /// </summary>
    public void StartForge()
    {
        SelectSlot(0);
        WindowKit.ScaleBar(bar, Progress);
        if (Queue.Count > 0)
        {
            // A dearer weapon takes longer: price 2000 gives 0.5 percent a second, which is 200
            // seconds at skill 0 and 100 seconds at skill 50.
            speed_forge = 1000f / script_info.objects[Queue[0]].price;
        }
    }

    public void AddForgeWeapons()
    {
        var known = script_info_simple.armor[(int)EnumUnitArmor.Sword].value.Where(weapon => CanForge(script_info.objects[weapon]));
        add_object = Functions.SortInvetoryItem(Functions.ReturnInvetoryItem([.. known], 100, 100), script_info);
        inv_add_objects.SetItems(add_object, 0);
        CalculateResources();
    }

    public void CalculateResources()
    {
        inventory_iron = script_info.CheckObjectsInInventory(Materials, Iron);
        inventory_wood = script_info.CheckObjectsInInventory(Materials, Wood);
    }

    public void EndForge()
    {
        // Reset before the room check, so with a full inventory the weapon stays first in the
        // queue and is forged again from zero before the next attempt, and the hint does not
        // return on every frame.
        Progress = 0;
        if (slot.Count == 0)
        {
            return;
        }

        var weapon = slot[0].item;
        if (!script_info.AddInventory(EnumInventoryType.Goods, weapon))
        {
            script_global_windows.Help(HintText.InventoryFull, false);
            return;
        }

        Report(ReportText.ProductReady, InfoColour.Success, gained: 1);
        script_global_game.AddSkillExperience(EnumSkill.Forging, script_info.objects[weapon.index].price / 50, true);
        RemoveAtSlot(0);
        StartForge();
        Functions.PlayAudio(audio_source, audio_clip[FinishedClip], audio_source.Volume);
    }

    public void AddForgeWeapon()
    {
        if (inv_add_objects.select_item is not { } weapon)
        {
            return;
        }

        // Counted afresh: the materials may have been sold or bought in a window in front of this one.
        CountNeeds(weapon);
        CalculateResources();
        if (inventory_iron.Count < iron_count || inventory_wood.Count < wood_count)
        {
            script_global_windows.Help(HintText.BuyResources, false);
            return;
        }

        // Reached only when both materials suffice, so a refusal costs nothing.
        foreach (var used in inventory_iron.Take(iron_count).Concat(inventory_wood.Take(wood_count)))
        {
            script_info.GetInventory(Materials).Remove(used);
        }

        Queue.Add(weapon.index);
        AddObjects();
        StartForge();
        CalculateResources();
        Functions.PlayAudio(audio_source, audio_clip[QueuedClip], audio_source.Volume);
    }

    public void ButtonAddObject()
    {
        window_add_object.Entity.Active = true;
        KeepFromMap(PanelShare);
    }

    public void ButtonAddObjectClose()
    {
        window_add_object.Entity.Active = false;
        // The panel vanishes at once, while the map stays blocked up to PanelShare until the
        // routine narrows the strip to WindowShare.
        StartRoutine(SetTouchLimit());
    }

    /// <summary>Waits, so that the click that closed the panel does not send the army away.</summary>
    public IEnumerator<Wait> SetTouchLimit()
    {
        yield return Wait.RealSeconds(0.01f);
        KeepFromMap(WindowShare);
    }

    /// <summary>
    /// Also reached through CampBroken when the army moves off, so the panel is hidden on either
    /// way out.
    /// </summary>
    public override void ButtonClose()
    {
        window_add_object.Entity.Active = false;
        base.ButtonClose();
    }

    protected override void Work(float seconds)
    {
        WindowKit.ScaleBar(bar, Progress);
        if (Queue.Count > 0 && (Progress += seconds * speed_forge * (Skill / 50f + 1)) >= 100)
        {
            EndForge();
        }

        // The flag is cleared once handled, so the needs are counted per selection and not per
        // frame.
        if (inv_add_objects is { selected: true, select_item: { } weapon })
        {
            inv_add_objects.selected = false;
            CountNeeds(weapon);
        }
    }

    /// <summary>
    /// Skill 30 allows prices up to 6000, and from skill 100 on the price no longer matters.
    /// Weapons that are both WoodWeapon and Wood are left out whatever the skill.
    /// </summary>
    private bool CanForge(ClassObject weapon) => (Skill * 200 >= weapon.price || Skill > 99)
        && weapon is not { physic_material: EnumWeaponMaterialType.WoodWeapon, physic_material2: EnumWeaponMaterial.Wood };

    /// <summary>
    /// Rounded up, so any price above zero needs at least one of each: price 5000 gives 1.25, so 2
    /// iron, and 2.5, so 3 wood.
    /// </summary>
    private void CountNeeds(ClassInventoryItem weapon)
    {
        float price = script_info.objects[weapon.index].price;
        (iron_count, wood_count) = ((int)MathF.Ceiling(price / 4000), (int)MathF.Ceiling(price / 2000));
        (text_iron.Text, text_wood.Text) = ($"{iron_count}", $"{wood_count}");
    }

    private void KeepFromMap(float share)
    {
        var input = script_global_windows.global_input;
        input.SetTouchLimit(new Vector2(share, 0), input.current_touch_limit_y);
    }
}
