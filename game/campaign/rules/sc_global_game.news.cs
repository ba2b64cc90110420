using Oathfield.Campaign;

/// <summary>What the loop tells the player: info lines, changes of money, and that the game is being saved.</summary>
public partial class sc_global_game
{
    private const float SecondsPerLine = 3;
    private const float SecondsOfMoney = 3;

    public void InfoAdd(string text)
    {
        if (list_info.Alive())
        {
            list_info.Enabled = true;
            list_info.element.Add(new ClassGLS { text = text });
        }

        if (script_global_input.Alive())
        {
            script_global_input.info.AddElement(text);
        }

        info_timer = 0;
    }

    /// <summary>Changes the player's money to the sound of coins; changes that follow each other closely are shown as one sum.</summary>
    public void AddMoney(int money, bool visual)
    {
        if (lab_money_add.Alive())
        {
            if (visual)
            {
                ShowMoney(lab_money_add, money);
            }

            // Behind a window the label is hidden, and its source with it.
            if (lab_money_add.Get<AudioSource>() is { } coins)
            {
                Sound.Play(coins.Clip);
            }
        }

        script_info.AddMoney(money);
    }

    /// <summary>The save hides the label again when it is done.</summary>
    public void VisualSave()
    {
        if (!lab_save.Alive())
        {
            return;
        }

        lab_save.text = sc_language.Join(language[TradeText.Saving], "...");
        lab_save.Enabled = true;
    }

    /// <summary>Text with a shadow, at a point whose y counts upwards.</summary>
    public void DrawText(Vector2 position, string text, int style, Color color)
    {
        var look = TextStyleIn(color);
        int shadow = (Screen.Width + Screen.Height) / 1000;
        Gui.Color = Color.Black;
        Gui.Label(new Rect(position.X + shadow, Screen.Height - position.Y + shadow, 0, 0), text, look);
        Gui.Color = Color.White;
        Gui.Label(new Rect(position.X, Screen.Height - position.Y, 0, 0), text, look);
    }

    public void DrawTextSimple(Vector2 position, string text, int style, Color color)
    {
        Gui.Color = Color.White;
        Gui.Label(new Rect(position.X + 2, Screen.Height - position.Y, 100, 100), text, TextStyleIn(color));
    }

    private static string Tinted(string text, Color color) => Functions.GetColorText(text, color);

    private static string NameOf(ClassClan clan) => Tinted(clan.name_text, clan.color);

    private static string Signed(int amount) => amount >= 0 ? Tinted($" +{amount}", Color.Green) : Tinted($" -{-amount}", Color.Red);

    /// <summary>The name of an army or a place in the colour of its clan.</summary>
    private string NameOf(ClassGlobalMapUnit record) => Tinted(record.name_text, script_info.clan[record.clan].color);

    private Color ColourOf(InfoColour topic) => color_info[(int)topic];

    private void Report(ReportText row, Color color) => InfoAdd(Tinted(language[row], color));

    private void Report(ReportText row, Color color, int change) => InfoAdd(Tinted(language[row], color) + Signed(change));

    /// <summary>A warning stops the game, unless the player has switched that off in the options.</summary>
    public void Warn(string preference, MessageText warning)
    {
        if (Prefs.GetInt(preference) == 1)
        {
            script_windows.OpenInfo(language[warning], "", false);
        }
        else
        {
            InfoAdd(Tinted(language[warning], Color.Red));
        }
    }

    private void AgeInfoLines()
    {
        if (!list_info.Alive() || list_info.element.Count == 0 || !HasPassed(ref info_timer, SecondsPerLine))
        {
            return;
        }

        list_info.element.RemoveAt(0);
        if (list_info.element.Count == 0)
        {
            list_info.Enabled = false;
        }
    }

    private void ShowMoney(gui_label label, int change)
    {
        add_money += change;
        (label.text, label.gui_style!.TextColor) = add_money > 0 ? ($"+{add_money}", Color.Yellow) : ($"{add_money}", Color.Red);
        label.Enabled = true;
        RestartRoutine(HideMoney(label));
    }

    private IEnumerator<Wait> HideMoney(gui_label label)
    {
        yield return Wait.RealSeconds(SecondsOfMoney);
        label.Enabled = false;
        label.text = "";
        add_money = 0;
    }

    private GuiStyle TextStyleIn(Color color)
    {
        var look = gui_style.Copy();
        look.TextColor = Functions.GetColorSpace(color);
        return look;
    }
}
