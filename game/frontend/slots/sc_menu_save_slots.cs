/// <summary>The choice of a slot in its immediate form, in which the slot's name is typed beside the list.</summary>
public class sc_menu_save_slots : Component, IMenuWindow
{
    public sc_main_menu script_menu;
    public sc_language script_language;
    public Entity set_params;
    public gui_list slots_list;
    public gui_mobile_label input_label;
    public gui_mobile_label input_name;
    public gui_mobile_label input_clan;
    public gui_label label_info;
    public gui_button2 but_play;
    public gui_button2 but_back;
    public gui_slider slider_difficulty;
    public gui_label lab_difficulty;
    public Texture?[] tex_difficulty = [];
    public bool new_game;

    /// <summary>
    /// Built anew at each use from the selected row, so it follows the selection without being
    /// updated.
    /// </summary>
    private SaveSlot Slot => new(slots_list.select_num);

    void IMenuWindow.Activate() => Activate(false);

    public void Activate(bool _new_game)
    {
        new_game = _new_game;
        SaveSlot.Refresh();
        set_params.Active = !new_game;
        but_play.text = script_language[new_game ? MainMenuText.NewGame : MainMenuText.ContinueGame];
        // The rows come first, because UpdadeInfo reads the name of the selected row, and Slot
        // needs the final selection.
        UpdateSlots();
        UpdadeInfo();
        label_info.text = new_game ? Slot.NewGameHint : "";
        sc_main_menu.Disconnect();
    }

    public void UpdateSlots()
    {
        slots_list.names = [.. Enumerable.Range(0, sc_info.SlotCount).Select(number => new SaveSlot(number).Label)];
        // A new game starts on the first empty slot; a negative answer, when there is none,
        // becomes slot 0.
        slots_list.select_num = new_game ? Math.Max(0, SaveSlot.FirstEmpty(sc_info.SlotCount)) : 0;
    }

    public void UpdadeInfo()
    {
        input_label.text = slots_list.names[slots_list.select_num];
        (input_name.text, input_clan.text, slider_difficulty.value) = (Slot.PlayerName, Slot.ClanName, Slot.Difficulty);
    }

    // A campaign from before there were slots lives on in the first.
    protected override void OnCreate()
    {
        if (!new SaveSlot(0).IsUsed && Prefs.Has(PrefKey.Saved))
        {
            Prefs.SetString(PrefKey.OfSlot(0, PrefKey.SlotName), Prefs.GetString(PrefKey.PlayerName));
        }
    }

    /// <summary>
    /// Handed to Slot.Play. It keeps the mode but picks the starting row again, as on opening.
    /// </summary>
    private void ListAgain() => Activate(new_game);

    protected override void OnFrame()
    {
        if (slots_list.selected)
        {
            // Cleared here so that one choice is handled once.
            slots_list.selected = false;
            // The new row's name must reach the input field before the field is copied into the
            // row further down; otherwise the name of the previous row would overwrite it.
            UpdadeInfo();
            label_info.text = new_game && Slot.IsUsed ? script_language[ButtonText.SlotBusy] : "";
        }

        slots_list.names[slots_list.select_num] = input_label.text;
        slider_difficulty.text = SaveSlot.DifficultyCaption(slider_difficulty.value);
        lab_difficulty.texture = tex_difficulty.ElementAtOrDefault(slider_difficulty.value);
        // Play runs only on a press, since && stops at the first false. It returns null when
        // nothing stands in the way, and otherwise the text to show.
        if (WindowKit.TakePress(but_play)
            && Slot.Play(new_game, input_label.text, input_name.text, input_clan.text, slider_difficulty.value, ListAgain) is { } obstacle)
        {
            label_info.text = obstacle;
        }

        if (WindowKit.TakePress(but_back))
        {
            script_menu.Back();
        }
    }
}
