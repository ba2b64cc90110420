/// <summary>The choice of the slot in which a campaign begins or goes on.</summary>
public class wn_save_slots : sc_window, IGoesBack
{
    public ui_save_slot[] save_slots = [];
    public UiText txt_difficulty;
    public UiText txt_info;
    public UiText txt_button_play;
    public UiSlider slider_difficulty;
    public UiInputField if_name;
    public UiInputField if_clan;
    public UiInputField if_edit_slot;

    /// <summary>Names and difficulty, which a new campaign asks for by itself.</summary>
    public Entity slot_params;
    public Entity slot_edit;
    /// <summary>
    /// Index into save_slots. SelectSlot changes it together with the highlight, and the next new
    /// campaign starts from it.
    /// </summary>
    public int current_slot;

    private SaveSlot Slot => new(current_slot);

    public override void Activate()
    {
        bool isNew = script_menu.new_game;
        SaveSlot.Refresh();
        UpdateSlots();
        // For a new campaign the last choice is selected first, and it stays if no slot is empty;
        // going on starts at slot 0.
        SelectSlot(isNew ? current_slot : 0);
        if (isNew)
        {
            SelectEmptySlot();
        }

        slot_params.Active = !isNew;
        slot_edit.Active = false;
        txt_button_play.Text = language[isNew ? MainMenuText.NewGame : MainMenuText.ContinueGame];
        // Comes after the selection, which writes a message of its own through UpdadeSlotParams;
        // this one replaces it.
        Tell(isNew ? Slot.NewGameHint : "");
        sc_main_menu.Disconnect();
    }

    public void SelectSlot(int _slot)
    {
        // The old mark goes off while current_slot still points to it. Choosing the same slot
        // again leaves it marked, as switching on comes last.
        save_slots[current_slot].img_select.Enabled = false;
        save_slots[current_slot = _slot].img_select.Enabled = true;
        UpdadeSlotParams();
    }

    public void SelectEmptySlot()
    {
        if (SaveSlot.FirstEmpty(save_slots.Length) is >= 0 and var empty)
        {
            SelectSlot(empty);
        }
    }

    public void EditSlot(int _slot)
    {
        SelectSlot(_slot);
        string label = save_slots[_slot].txt_name.Text;
        // A default label is offered as an empty field; ApplySlot turns an empty field back into
        // the default label while the slot is unused.
        if_edit_slot.Text = label == Slot.DefaultLabel ? "" : label;
        slot_edit.Active = true;
        if_edit_slot.Focus();
    }

    /// <summary>The new name is only shown; <see cref="Play"/> stores it.</summary>
    public void ApplySlot()
    {
        save_slots[current_slot].txt_name.Text = if_edit_slot.Text == "" && !Slot.IsUsed ? Slot.DefaultLabel : if_edit_slot.Text;
        slot_edit.Active = false;
    }

    public void UpdateSlots()
    {
        for (int i = 0; i < save_slots.Length; i++)
        {
            save_slots[i].txt_name.Text = new SaveSlot(i).Label;
        }
    }

    public void UpdadeSlotParams()
    {
        (if_name.Text, if_clan.Text, slider_difficulty.Value) = (Slot.PlayerName, Slot.ClanName, Slot.Difficulty);
        // A message appears when mode and slot disagree: a new game on a used slot gives SlotBusy,
        // going on with an unused one gives SlotIsEmpty.
        Tell(script_menu.new_game != Slot.IsUsed ? "" : language[Slot.IsUsed ? ButtonText.SlotBusy : ButtonText.SlotIsEmpty]);
    }

    public void Play()
    {
        // Read from the screen, because that is where ApplySlot leaves a changed name.
        string label = save_slots[current_slot].txt_name.Text;
        if (Slot.Play(script_menu.new_game, label, if_name.Text, if_clan.Text, (int)slider_difficulty.Value, ListAgain) is { } obstacle)
        {
            Tell(obstacle);
        }
    }

    public void Back()
    {
        // With the name editor open, the first step back only closes it and drops what was typed;
        // the next one leaves the window.
        if (slot_edit.Active)
        {
            slot_edit.Active = false;
        }
        else
        {
            script_menu.Back();
        }
    }

    protected override void OnFrame() => txt_difficulty.Text = SaveSlot.DifficultyCaption((int)slider_difficulty.Value);

    /// <summary>
    /// Handed to Slot.Play. It keeps the selected slot, but names that were only shown give way to
    /// each slot's Label.
    /// </summary>
    private void ListAgain()
    {
        UpdateSlots();
        UpdadeSlotParams();
    }

    private void Tell(string text) => (txt_info.Text, txt_info.Enabled) = (text, text.Length > 0);
}
