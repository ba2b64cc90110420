// The player's arrangement of the touch buttons.
public partial class windows
{
    public const string JoystickStaticKey = "joystick_static";
    public const string AttackButtonKey = "but_attack";

    /// <summary>The buttons that the player may move.</summary>
    public Entity[] MovableButtons => script_input.Alive() ? script_input.opt_button : [];

    /// <summary>Puts the buttons where the player saved them, and shows the attack control that was chosen.</summary>
    public void LoadButtonOpt()
    {
        default_but_pos = Array.ConvertAll(MovableButtons, PlaceOf);
        foreach (var button in MovableButtons.Where(IsStored))
        {
            Place(button, new Vector3(Prefs.GetFloat(KeyOf(button, "pos_x")), Prefs.GetFloat(KeyOf(button, "pos_y")), 0));
        }

        Prefs.SetInt(JoystickStaticKey, Prefs.GetInt(JoystickStaticKey, 1));
        Prefs.SetInt(AttackButtonKey, Prefs.GetInt(AttackButtonKey, 1));
        if (!script_input.Alive())
        {
            return;
        }

        if (Prefs.GetInt(JoystickStaticKey) == 1 && script_input.joystick.Alive())
        {
            script_input.joystick.statical = true;
        }

        ShowAttackButton(Prefs.GetInt(AttackButtonKey) == 1);
        UpdateSwipeHint();
    }

    public void DefaultButtonOpt()
    {
        for (int i = 0; i < default_but_pos.Length; i++)
        {
            Place(MovableButtons[i], default_but_pos[i]);
        }
    }

    /// <summary>Forgets the saved arrangement.</summary>
    public void ResetSaveButton()
    {
        foreach (var button in MovableButtons)
        {
            Prefs.Delete(KeyOf(button, "pos_x"));
            Prefs.Delete(KeyOf(button, "pos_y"));
            Prefs.Delete(StoredKey(button));
        }
    }

    public bool IsStored(Entity button) => Prefs.Has(StoredKey(button));

    public void StorePlace(Entity button)
    {
        var place = PlaceOf(button);
        Prefs.SetFloat(KeyOf(button, "pos_x"), place.X);
        Prefs.SetFloat(KeyOf(button, "pos_y"), place.Y);
        Prefs.SetInt(StoredKey(button), 1);
    }

    /// <summary>Shows either the attack button or the area to swipe in.</summary>
    public void ShowAttackButton(bool shown)
    {
        if (!script_input.Alive())
        {
            return;
        }

        WindowKit.ShowObjectOf(script_input.but_fire, shown);
        WindowKit.ShowObjectOf(script_input.attack_area, !shown);
    }

    public void UpdateSwipeHint()
    {
        if (script_input.Alive() && script_input.attack_area.Alive())
        {
            script_input.attack_area.draw_help = script_input.attack_area.Entity.Active && Prefs.GetInt(PrefKey.FireHelp) == 0;
        }
    }

    private string StoredKey(Entity button) => $"{button_save_version}button_{button.Name}";

    private string KeyOf(Entity button, string axis) => $"{button_save_version}{button.Name}{axis}";

    private static Vector3 PlaceOf(Entity button)
    {
        var rect = button.Get<UiRect>();
        return rect.Alive() ? new Vector3(rect.AnchorMin, 0) : button.LocalPosition;
    }

    private static void Place(Entity button, Vector3 place)
    {
        var rect = button.Get<UiRect>();
        if (rect.Alive())
        {
            rect.SetAnchor(new Vector2(place.X, place.Y));
        }
        else
        {
            button.LocalPosition = place;
        }
    }
}
