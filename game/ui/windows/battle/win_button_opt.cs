/// <summary>Lets the player drag the touch buttons about and choose the kind of joystick and of attack control.</summary>
public class win_button_opt : Component, IBattleWindow
{
    public windows script_windows;
    public gui_button2 but_back;
    public gui_button2 but_save;
    public gui_button2 but_default;
    public gui_tumbler tumbler_fire;
    public gui_tumbler tumbler_joystick;
    public gui_tumbler tumbler_attack;
    public gui_box info;
    public Entity[] deactivate_elements = [];
    public UiButton[] deactivate_buttons = [];

    // Which groups of controls were shown when the editor opened.
    public bool activate_input_man;
    public bool activate_input_spectator;
    public bool activate_input_horse;

    // For a scene's author; no rule reads this.
    public bool activate_defence;

    private bool editing;

    private sc_input Controls => script_windows.script_input!;

    public void Activate()
    {
        if (!Controls.Alive())
        {
            return;
        }

        Caption();
        StartSaveButton();
        ActivateInput();
        DeactivateElements(false);
        tumbler_fire.pressed = Prefs.GetInt("fire_static") == 1;
        tumbler_joystick.pressed = Controls.joystick.Alive() && Controls.joystick.statical;
        tumbler_attack.pressed = Controls.but_fire.Alive() && Controls.but_fire.Entity.Active;
    }

    public void DeActivate() => DeActivateInput();

    /// <summary>Stores the places from before any edit, for buttons that have none stored.</summary>
    public void StartSaveButton()
    {
        foreach (var button in script_windows.MovableButtons.Where(button => !script_windows.IsStored(button)))
        {
            script_windows.StorePlace(button);
        }
    }

    public void SaveButton()
    {
        Array.ForEach(script_windows.MovableButtons, script_windows.StorePlace);
        Prefs.SetInt("fire_static", tumbler_fire.pressed ? 1 : 0);
        Prefs.SetInt(windows.JoystickStaticKey, tumbler_joystick.pressed ? 1 : 0);
        Prefs.SetInt(windows.AttackButtonKey, tumbler_attack.pressed ? 1 : 0);
    }

    /// <summary>Shows every movable button and makes it draggable.</summary>
    public void ActivateInput()
    {
        editing = true;
        activate_input_man = IsShown(Controls.input_man);
        activate_input_spectator = IsShown(Controls.input_spectator);
        activate_input_horse = IsShown(Controls.input_horse);
        ShowGroups(man: true, spectator: false, horse: true);
        Controls.ui_but_dismount.SetEnabled(true);
        ActivateButtonComponents(true);
    }

    /// <summary>Gives the controls back as they were.</summary>
    public void DeActivateInput()
    {
        if (!editing)
        {
            return;
        }

        editing = false;
        ShowGroups(activate_input_man, activate_input_spectator, activate_input_horse);
        Controls.ui_but_dismount.SetEnabled(false);
        ActivateButtonComponents(false);
        DeactivateElements(true);
        script_windows.UpdateSwipeHint();
    }

    public void DeactivateElements(bool working)
    {
        foreach (var element in deactivate_elements)
        {
            WindowKit.Show(element, working);
        }

        foreach (var button in deactivate_buttons)
        {
            WindowKit.Enable(button, working);
        }

        WindowKit.Enable(Controls.but_fire, working);
        WindowKit.Enable(Controls.joystick, working);
    }

    /// <summary>While <paramref name="dragging"/>, a touch moves a button instead of pressing it.</summary>
    public void ActivateButtonComponents(bool dragging)
    {
        foreach (var button in script_windows.MovableButtons)
        {
            // A button that this battle has no use for is hidden by its picture, and must not come to life unseen.
            var face = button.Get<UiImage>();
            bool shown = !face.Alive() || face.Enabled;
            WindowKit.Enable(button.Get<gui_move_button>(), shown && dragging);
            WindowKit.Enable(button.Get<UiButton>(), !dragging);
            WindowKit.Enable(button.Get<gui_convas_button>(), shown && !dragging);
            WindowKit.Enable(button.Get<gui_attack_area>(), !dragging);
            WindowKit.Enable(button.Get<gui_button_fire>(), !dragging);
        }
    }

    protected override void OnFrame()
    {
        if (WindowKit.TakePress(but_back))
        {
            script_windows.Back();
        }

        if (WindowKit.TakePress(but_default))
        {
            script_windows.DefaultButtonOpt();
        }

        if (WindowKit.TakePress(but_save))
        {
            SaveButton();
        }

        if (tumbler_joystick.down_pressed && Controls.Alive() && Controls.joystick.Alive())
        {
            Controls.joystick.statical = tumbler_joystick.pressed;
        }

        if (tumbler_attack.down_pressed)
        {
            script_windows.ShowAttackButton(tumbler_attack.pressed);
        }

        tumbler_fire.down_pressed = false;
        tumbler_joystick.down_pressed = false;
        tumbler_attack.down_pressed = false;
    }

    private static bool IsShown(Entity? group) => group.Alive() && group.Active;

    private void Caption()
    {
        var texts = script_windows.language;
        info.text = texts[OptionText.MoveTheButtons];
        but_default.text = texts[OptionText.Reset];
        tumbler_fire.text = texts[OptionText.StaticStrikeButton];
        tumbler_joystick.text = texts[OptionText.StaticJoystick];
        tumbler_attack.text = texts[OptionText.AttackButton];
        but_save.text = texts[PauseText.Save];
    }

    private void ShowGroups(bool man, bool spectator, bool horse)
    {
        WindowKit.Show(Controls.input_man, man);
        WindowKit.Show(Controls.input_spectator, spectator);
        WindowKit.Show(Controls.input_horse, horse);
    }
}
